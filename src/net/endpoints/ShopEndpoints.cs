/*
 * Declares the calls that list, buy and receive things: roulettes, characters, gifts, bonus
 * rewards and items. Each class passes a path, a token control and its status entries to Endpoint,
 * whose Start lays those entries over the default mapping for each request. Calls that spend or
 * grant something use Validate. A mismatch in count or price is Fatal and restarts the program, a
 * shortage of coins or tickets is an ordinary error, and a shortage of gems also opens the gem
 * popup. No class here overrides Apply, so new balances reach the program through the callbacks.
 */
using static apinetwork.enums.StatusDefines.StatusCodeType;
using static kx.gameplay.apinetwork.TokenControlType;

namespace apinetwork;

/// <summary>Reads the roulettes on offer.</summary>
public sealed class APIRouletteShopListGet() : Endpoint<APIRouletteShopListGetRequest, APIRouletteShopListGetResponse>(
    Define.kAPIRouletteShopListGet, None);

/// <summary>Reads the contents of a roulette's two wheels.</summary>
public sealed class APIRouletteShopContentListGet() : Endpoint<APIRouletteShopContentListGetRequest, APIRouletteShopContentListGetResponse>(
    Define.kAPIRouletteShopContentListGet, None, Fatal(ROULETTE_NOT_EXISTS));

/// <summary>Spins a roulette for coins or gems.</summary>
public sealed class APIRouletteShopPurchase() : Endpoint<APIRouletteShopPurchaseRequest, APIRouletteShopPurchaseResponse>(
    Define.kAPIRouletteShopPurchase, Validate, NeedsGems(GEM_SHORTAGE_ERROR), Fatal(GEM_COUNT_MISMATCH), Error(COIN_SHORTAGE_ERROR),
    Fatal(COIN_COUNT_MISMATCH), Fatal(ROULETTE_NOT_EXISTS), Error(ROULETTE_INVALID_PURCHASE_PARAMETER));

/// <summary>Receives the support coins of a roulette.</summary>
public sealed class APIRouletteShopSupportCoinRewardReceive()
    : Endpoint<APIRouletteShopSupportCoinRewardReceiveRequest, APIRouletteShopSupportCoinRewardReceiveResponse>(
    Define.kAPIRouletteShopSupportCoinRewardReceive, Validate, Fatal(ROULETTE_NOT_EXISTS), Fatal(ROULETTE_NOT_SUPPORTING_SUPPORT_COIN_REWARD),
    Fatal(ROULETTE_SUPPORT_COIN_REWARD_COUNT_MISMATCH), Error(ROULETTE_USER_STATUS_CAN_NOT_RECEIVE_SUPPORT_COIN_REWARD));

/// <summary>Reads all characters and how each can be obtained.</summary>
public sealed class APICharacterDisplayListGet() : Endpoint<APICharacterDisplayListGetRequest, APICharacterDisplayListGetResponse>(
    Define.kAPICharacterDisplayListGet, None);

/// <summary>Buys a character.</summary>
public sealed class APICharacterUserCharaPurchase() : Endpoint<APICharacterUserCharaPurchaseRequest, APICharacterUserCharaPurchaseResponse>(
    Define.kAPICharacterUserCharaPurchase, Validate, NeedsGems(GEM_SHORTAGE_ERROR), Fatal(GEM_COUNT_MISMATCH), Error(COIN_SHORTAGE_ERROR),
    Fatal(COIN_COUNT_MISMATCH), Error(CHARATICKET_SHORTAGE_ERROR), Fatal(CHARATICKET_COUNT_MISMATCH), Error(CHARA_PURCHASE_CAN_NOT_BUY),
    Error(CHARA_PURCHASE_CHARA_ACQUIRED));

/// <summary>Opens the gift that holds a character.</summary>
public sealed class APICharacterGiftOpen() : Endpoint<APICharacterGiftOpenRequest, APICharacterGiftOpenResponse>(
    Define.kAPICharacterGiftOpen, Validate, Error(GIFT_FAILED_OPENING));

/// <summary>Reads a page of the gift box.</summary>
public sealed class APIGiftListGet() : Endpoint<APIGiftListGetRequest, APIGiftListGetResponse>(Define.kAPIGiftListGet, Validate)
{
    /// <summary>
    /// The numbers follow from the order: kNon is 0, kNewer 1, kOlder 2 and kMaxSortType 3. The
    /// first and last only mark the ends and are no valid sort order, so Check rejects them.
    /// </summary>
    public enum GiftSortType { kNon, kNewer, kOlder, kMaxSortType }
    public enum GiftFilterType { kNon, kAll, kMaxFilterType }
    /// <summary>
    /// Runs from kLife as 1 to kAvatar as 5, with kMaxGiftType as 6. Add a new kind just before
    /// kMaxGiftType, so that the existing kinds keep their numbers.
    /// </summary>
    public enum GiftType { kNon, kLife, kCoin, kGem, kItem, kAvatar, kMaxGiftType }

    /// <summary>
    /// Start calls this before it builds the HttpParam, so a request that throws here is not
    /// queued, and requestId_ and CancelAPI still refer to the earlier one. Casting a number to an
    /// enum does not fail in C#, so the pattern does the range check: 1 and 2 pass, while 0, 3 or
    /// an unnamed value such as 7 fail. The Japanese message says that the value is out of range. A
    /// new sort order must be added to this pattern as well as to the enum.
    /// </summary>
    protected override void Check(APIGiftListGetRequest request) => Morsk.Assert(
        (GiftSortType)request.sortType is GiftSortType.kNewer or GiftSortType.kOlder, $"GiftSortValue: {request.sortType} GiftSortTypeの値が範囲外です");
}

/// <summary>Opens gifts.</summary>
public sealed class APIGiftListOpen() : Endpoint<APIGiftListOpenRequest, APIGiftListOpenResponse>(
    Define.kAPIGiftListOpen, Validate, Error(GIFT_FAILED_OPENING));

/// <summary>Receives a reward that returns after a waiting time.</summary>
public sealed class APIBonusIntervalRewardReceive() : Endpoint<APIBonusIntervalRewardReceiveRequest, APIBonusIntervalRewardReceiveResponse>(
    Define.kAPIBonusIntervalRewardReceive, Validate, Error(INTERVAL_REWARD_BEFORE_AVAILABLE_TIME), Error(INTERVAL_REWARD_ERROR));

/// <summary>Receives a reward that is limited to a number of times.</summary>
public sealed class APIBonusNumberLimitRewardReceive() : Endpoint<APIBonusNumberLimitRewardReceiveRequest, APIBonusNumberLimitRewardReceiveResponse>(
    Define.kAPIBonusNumberLimitRewardReceive, Validate, Error(NUMBER_LIMIT_REWARD_RECEIVED_COUNT_ERROR), Error(NUMBER_LIMIT_REWARD_ERROR));

/// <summary>Buys items for gems.</summary>
public sealed class APIItemShopPurchase() : Endpoint<APIItemShopPurchaseRequest, APIItemShopPurchaseResponse>(
    Define.kAPIItemShopPurchase, Validate, Error(ITEM_SHOP_NOT_FOUND), Error(ITEM_SHOP_OUT_OF_TERM), Error(ITEM_SHOP_PURCHASE_LIMIT),
    NeedsGems(ITEM_SHOP_LUCK_OF_MONEY), Fatal(ITEM_SHOP_MISMATCH_PRICE), Error(ITEM_POSSESSION_COUNT_LIMIT_OVER));
