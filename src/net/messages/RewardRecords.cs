using dna.database;

namespace apinetwork;

/// <summary>The result of receiving one reward.</summary>
public class ReceivedIntervalRewardResultInfo
{
    public int commonRewardId;
    public IUserStatus? iUserStatus;
    public IUserMoney? iUserMoney;
    public IUserMoneyOsSpecific? iUserMoneyOsSpecific;
    public List<IUserCharacter>? iUserCharacterList;
    public List<IUserItem>? iUserItemList;
    public bool excessPossessionLimitFlag;
}

public class ReceivedNumberLimitRewardResultInfo : ReceivedIntervalRewardResultInfo;

public class ReceivedMissionRewardResultInfo : ReceivedIntervalRewardResultInfo;

/// <summary>The result of receiving several mission rewards at once.</summary>
public class BulkReceivedMissionRewardResultInfo
{
    public List<int>? commonRewardIdList;
    public IUserStatus? iUserStatus;
    public IUserMoney? iUserMoney;
    public IUserMoneyOsSpecific? iUserMoneyOsSpecific;
    public List<IUserCharacter>? iUserCharacterList;
    public List<IUserItem>? iUserItemList;
    public bool excessPossessionLimitFlag;
}

/// <summary>One page of the gift box.</summary>
public class ViewGiftInfo
{
    public int maxPageIndex, pageIndex;
    public List<UserGift>? giftList;
    public int unopenedLimitedGiftCount, unopenedUnlimitedGiftCount;
}

/// <summary>One gift in the gift box.</summary>
public class UserGift
{
    public string userGiftId = "";
    public int giftId, giftType, count;
    public long giftDatetime;
    public int giftMessageTextId;
}

/// <summary>A substitute for a character gift: the character, the kind of substitute and its amount.</summary>
public class SubstituteInfo
{
    public int charaId, substituteType, count;
}

/// <summary>One roulette offered to the user with the user's state.</summary>
public class UserRouletteInfo
{
    public int rouletteId, titleTextId;
    public long startDateTime, endDateTime;
    public int purchaseType, price;
    public string resourcePath = "";
    public int rouletteType;
    public bool supportCoinTargetFlag;
    public int supportCoinReward, supportCoinReceiveLimitCount, userSupportCoinRewardStatus, userSupportCoinReceivedCount;
    public UserRouletteDiscountInfo? userRouletteDiscountInfo;
    public List<RouletteContentInfo>? mainRouletteContentInfoList, subRouletteContentInfoList;
}

/// <summary>A discount running on a roulette.</summary>
public class UserRouletteDiscountInfo
{
    public long startDateTime, endDateTime;
    public int discountPrice;
    public bool purchaseLimitTargetFlag;
    public int purchaseLimitCount, userPurchasedCount;
}

/// <summary>One reward on a roulette wheel with its probability.</summary>
public class RouletteContentInfo
{
    public int commonRewardId;
    public double probability;
}
