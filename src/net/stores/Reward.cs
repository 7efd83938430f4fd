using database.table;
using dna.database;
using static apinetwork.APIGiftListGet;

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

    /// <summary>The characters that the player has.</summary>
    public static List<int> GetOwnedCharacters() =>
        [.. IUserCharacterData.GetIUserCharacterData().GetDNAInfoDict().Values.Select(row => row.charaId)];

    /// <summary>What rewards have paid: coins or gems in place of each character that the player had by then.</summary>
    /// <param name="ownedCharacters">The characters that the player had before.</param>
    public static List<MCommonRewardDetail> GetPaidGifts(IEnumerable<int> commonRewardIds, IEnumerable<int> ownedCharacters)
    {
        HashSet<int> owned = [.. ownedCharacters];
        return
        [
            .. commonRewardIds.SelectMany(GetRewards)
                .Select(gift => gift.giftType != (int)GiftType.kAvatar || owned.Add(gift.giftId) ? gift : GetSubstitute(gift)),
        ];
    }

    public static MCommonReward? GetReward(int commonRewardId) => MCommonRewardData.GetMCommonRewardData().GetDNAInfo(new(commonRewardId));

    public static int CompareByOrderNo(MCommonRewardDetail a, MCommonRewardDetail b) => a.orderNo - b.orderNo;

    static MCommonRewardDetail GetSubstitute(MCommonRewardDetail gift) =>
        MCharacterData.GetMCharacterData().GetDNAInfo(new(gift.giftId)) is not { } character ? gift : new()
        {
            commonRewardId = gift.commonRewardId, orderNo = gift.orderNo, count = character.substituteCount,
            giftType = (int)(character.substituteType == (int)reward.SubstituteType.kCoin ? GiftType.kCoin : GiftType.kGem),
        };
}
