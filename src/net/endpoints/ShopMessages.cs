/*
 * Holds the data of the roulette, character, gift, bonus and item shop calls. A caller fills a
 * class derived from RequestBase, and the answer comes back in the matching class derived from
 * ResponseBase. Nothing here checks or changes a value. Rows and lists have no initial value, so
 * they are null until something sets them. Where one line declares several fields, their order
 * within that line counts as well.
 */
using dna.database;
using kx.gameplay.apinetwork;

namespace apinetwork;

// Shared with the server. The order of the fields is the form on the wire: append new ones, never move any.

public class APIRouletteShopListGetRequest : RequestBase;

public class APIRouletteShopListGetResponse : ResponseBase
{
    public List<UserRouletteInfo>? userRouletteInfoList;
}

public class APIRouletteShopContentListGetRequest : RequestBase
{
    public int rouletteId;
}

public class APIRouletteShopContentListGetResponse : ResponseBase
{
    public int rouletteId;
    public List<RouletteContentInfo>? mainRouletteContentInfoList, subRouletteContentInfoList;
}

public class APIRouletteShopPurchaseRequest : RequestBase
{
    /// <summary>
    /// These share a type, so swapping two of them still compiles, but the price could then go out
    /// in the place of the purchase type.
    /// </summary>
    public int rouletteId, purchaseType, price;
    public bool useDiscountPriceFlag;
}

public class APIRouletteShopPurchaseResponse : ResponseBase
{
    public int rouletteId, rouletteRewardId;
    public bool subRouletteRewardFlag;
    /// <summary>
    /// An int cannot be null, so 0 here may only mean that nothing was set. Read
    /// subRouletteRewardFlag first.
    /// </summary>
    public int subRouletteRewardId;
    public IUserMoney? iUserMoney;
    public IUserMoneyOsSpecific? iUserMoneyOsSpecific;
    public List<IUserCharacter>? iUserCharacterList;
    public bool rewardGiftSendFlag;
    public List<UserRouletteInfo>? userRouletteInfoList;
}

public class APIRouletteShopSupportCoinRewardReceiveRequest : RequestBase
{
    public int rouletteId, supportCoinRewardCount;
}

public class APIRouletteShopSupportCoinRewardReceiveResponse : ResponseBase
{
    public int rouletteId, supportCoinRewardCount;
    /// <summary>
    /// Unlike the answer to a roulette purchase, this one has no IUserMoneyOsSpecific row, so code
    /// shared by the two must cope without it.
    /// </summary>
    public IUserMoney? iUserMoney;
    public List<UserRouletteInfo>? userRouletteInfoList;
}

public class APICharacterDisplayListGetRequest : RequestBase;

public class APICharacterDisplayListGetResponse : ResponseBase
{
    public List<UserCharaDisplayInfo>? userCharaDisplayList;
    public List<IUserCharacter>? iUserCharacterList;
}

public class APICharacterUserCharaPurchaseRequest : RequestBase
{
    public int charaId, purchaseType, price;
}

public class APICharacterUserCharaPurchaseResponse : ResponseBase
{
    public IUserCharacter? iUserCharacter;
    public IUserMoney? iUserMoney;
    public IUserMoneyOsSpecific? iUserMoneyOsSpecific;
}

public class APICharacterGiftOpenRequest : RequestBase
{
    public int giftViewType;
    public string userGiftId = "";
}

public class APICharacterGiftOpenResponse : ResponseBase
{
    public IUserCharacter? iUserCharacter;
}

public class APIGiftListGetRequest : RequestBase
{
    public int giftViewType, pageIndex, sortType;
}

public class APIGiftListGetResponse : ResponseBase
{
    public ViewGiftInfo? viewGiftInfo;
}

public class APIGiftListOpenRequest : RequestBase
{
    public int giftViewType, pageIndex;
    /// <summary>
    /// Starts as null, not as an empty list: assign a list before adding ids, or Add throws.
    /// </summary>
    public List<string>? userGiftIdList;
}

public class APIGiftListOpenResponse : ResponseBase
{
    public IUserStatus? iUserStatus;
    public IUserMoney? iUserMoney;
    public IUserMoneyOsSpecific? iUserMoneyOsSpecific;
    public List<IUserItem>? iUserItemList;
    public List<IUserCharacter>? iUserCharacterList;
    /// <summary>
    /// Two lists, so a caller need not take every id it sent as opened. If it sent A, B and C, the
    /// answer can name A and B in the first list and C in the second.
    /// </summary>
    public List<string>? openUserGiftIdList, unOpenUserGiftIdList;
    public List<SubstituteInfo>? substituteInfoList;
    public ViewGiftInfo? viewGiftInfo;
}

public class APIBonusIntervalRewardReceiveRequest : RequestBase
{
    public int intervalRewardType;
}

public class APIBonusIntervalRewardReceiveResponse : ResponseBase
{
    public IUserIntervalRewardStatus? iUserIntervalRewardStatus;
    public ReceivedIntervalRewardResultInfo? receivedRewardResultInfo;
}

public class APIBonusNumberLimitRewardReceiveRequest : RequestBase
{
    public int numberLimitRewardType;
}

public class APIBonusNumberLimitRewardReceiveResponse : ResponseBase
{
    public IUserNumberLimitRewardStatus? iUserNumberLimitRewardStatus;
    /// <summary>
    /// Has the same name as the field in the interval answer but another type, so the two answers
    /// cannot share a reader.
    /// </summary>
    public ReceivedNumberLimitRewardResultInfo? receivedRewardResultInfo;
}

public class APIItemShopPurchaseRequest : RequestBase
{
    public int productItemId, count, priceGem;
}

public class APIItemShopPurchaseResponse : ResponseBase
{
    /// <summary>
    /// The row types are those of the other purchases, but the names here lack the leading i.
    /// </summary>
    public IUserPurchaseCount? userPurchaseCount;
    public List<IUserItem>? userItemList;
    public IUserMoney? userMoney;
    public IUserMoneyOsSpecific? userMoneyOsSpecific;
}
