using database.table;
using dna.database;

namespace com.data;

/// <summary>Looks up what a reward consists of.</summary>
public static class Reward
{
    /// <summary>The gifts of a reward, in their order.</summary>
    public static List<MCommonRewardDetail> GetRewards(int commonRewardId) =>
    [
        .. MCommonRewardDetailData.GetMCommonRewardDetailData().GetDNAInfoDict().Values.Where(row => row.commonRewardId == commonRewardId)
            .Order(Comparer<MCommonRewardDetail>.Create(CompareByOrderNo)),
    ];

    public static MCommonReward? GetReward(int commonRewardId) => MCommonRewardData.GetMCommonRewardData().GetDNAInfo(new(commonRewardId));

    public static int CompareByOrderNo(MCommonRewardDetail a, MCommonRewardDetail b) => a.orderNo - b.orderNo;
}
