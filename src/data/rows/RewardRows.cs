using kx.gameplay.database;

namespace dna.database;

// Rewards are bundles of gifts; the other tables point to them.

/// <summary>Rewards (gift bundles) referred to by other tables.</summary>
public class MCommonReward : CommonInfo
{
    public int commonRewardId, giftMessageTextId, giftLimitDays;
}

public readonly record struct MCommonRewardInfoKey(int commonRewardId);

/// <summary>The gifts of a reward.</summary>
public class MCommonRewardDetail : CommonInfo
{
    public int commonRewardId, giftType, giftId, count, orderNo;
}

public readonly record struct MCommonRewardDetailInfoKey(int commonRewardId, int giftType, int giftId)
{
    public override int GetHashCode() => commonRewardId ^ giftType ^ giftId;
}

/// <summary>Rewards that can be received again after an interval.</summary>
public class MIntervalReward : CommonInfo
{
    public int intervalRewardId, intervalRewardType, titleTextId, descriptionTextId;
    public long startDatetime, endDatetime;
    public uint intervalTimeMin;
}

public readonly record struct MIntervalRewardInfoKey(int intervalRewardId);

/// <summary>The rewards an interval reward draws from, with weights.</summary>
public class MIntervalRewardProbability : CommonInfo
{
    public int intervalRewardId, commonRewardId, probabilityWeight;
}

public readonly record struct MIntervalRewardProbabilityInfoKey(int intervalRewardId, int commonRewardId)
{
    public override int GetHashCode() => intervalRewardId ^ commonRewardId;
}

/// <summary>Rewards that can be received a limited number of times.</summary>
public class MNumberLimitReward : CommonInfo
{
    public int numberLimitRewardId, numberLimitRewardType;
    public long startDatetime, endDatetime;
    public int limitCount;
}

public readonly record struct MNumberLimitRewardInfoKey(int numberLimitRewardId);

/// <summary>The rewards a limited reward draws from, with weights.</summary>
public class MNumberLimitRewardProbability : CommonInfo
{
    public int numberLimitRewardId, commonRewardId, probabilityWeight;
}

public readonly record struct MNumberLimitRewardProbabilityInfoKey(int numberLimitRewardId, int commonRewardId)
{
    public override int GetHashCode() => numberLimitRewardId ^ commonRewardId;
}

/// <summary>Coin thresholds at which the roulette is recommended.</summary>
public class MRouletteAppeal : CommonInfo
{
    public int appealId, thresholdCoin;
}

public readonly record struct MRouletteAppealInfoKey(int appealId);
