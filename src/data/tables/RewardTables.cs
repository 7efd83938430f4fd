/*
 * Keeps the reward tables in memory and on disk, each class giving TableBase its key rule and a
 * typed getter. The getter goes through Manager, which builds the table on the first request; the
 * base constructor then reads the file, so that first call can touch the disk. Tables refer to
 * each other by plain ids: commonRewardId leads from a probability row to the reward and its
 * details.
 */
using dna.database;
using kx.gameplay.database;

namespace database.table;

public sealed class MCommonRewardData() : TableBase<MCommonReward, MCommonRewardInfoKey>(row => new(row.commonRewardId))
{
    public static MCommonRewardData GetMCommonRewardData() => Get<MCommonRewardData>();
}

/// <summary>
/// One reward may have several gifts, so all three values form the key: (5, 1, 10) and (5, 1, 11)
/// are both kept. Listing a reward's gifts means walking GetDNAInfoDict, since a lookup needs the
/// full key.
/// </summary>
public sealed class MCommonRewardDetailData() : TableBase<MCommonRewardDetail, MCommonRewardDetailInfoKey>(
    row => new(row.commonRewardId, row.giftType, row.giftId))
{
    public static MCommonRewardDetailData GetMCommonRewardDetailData() => Get<MCommonRewardDetailData>();
}

public sealed class MIntervalRewardData() : TableBase<MIntervalReward, MIntervalRewardInfoKey>(row => new(row.intervalRewardId))
{
    public static MIntervalRewardData GetMIntervalRewardData() => Get<MIntervalRewardData>();
}

/// <summary>
/// A second row with the same pair replaces the first; their probabilities are not added up.
/// </summary>
public sealed class MIntervalRewardProbabilityData() : TableBase<MIntervalRewardProbability, MIntervalRewardProbabilityInfoKey>(
    row => new(row.intervalRewardId, row.commonRewardId))
{
    public static MIntervalRewardProbabilityData GetMIntervalRewardProbabilityData() => Get<MIntervalRewardProbabilityData>();
}

public sealed class MNumberLimitRewardData() : TableBase<MNumberLimitReward, MNumberLimitRewardInfoKey>(
    row => new(row.numberLimitRewardId))
{
    public static MNumberLimitRewardData GetMNumberLimitRewardData() => Get<MNumberLimitRewardData>();
}

public sealed class MNumberLimitRewardProbabilityData() : TableBase<MNumberLimitRewardProbability, MNumberLimitRewardProbabilityInfoKey>(
    row => new(row.numberLimitRewardId, row.commonRewardId))
{
    public static MNumberLimitRewardProbabilityData GetMNumberLimitRewardProbabilityData() => Get<MNumberLimitRewardProbabilityData>();
}

public sealed class MRouletteAppealData() : TableBase<MRouletteAppeal, MRouletteAppealInfoKey>(row => new(row.appealId))
{
    public static MRouletteAppealData GetMRouletteAppealData() => Get<MRouletteAppealData>();
}
