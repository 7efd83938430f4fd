/*
 * Keeps the server's list of roulettes and answers questions about it by roulette id.
 * FetchRouletteShopList fills the list; until then, and after Term, lookups find nothing and the
 * checks say no. A purchase or a receipt of support coins writes the returned user rows and swaps
 * in the returned list before it calls on_success, so the callback already sees the new money and
 * counts.
 */
using apinetwork;
using apinetwork.enums;
using com.gui;
using SupportStatus = apinetwork.enums.UserRouletteSupportCoinRewardStatus;

namespace com.outgame.roulette;

/// <summary>Holds the roulettes on offer and buys their spins. Every successful answer replaces the list; a failure leaves it.</summary>
public class Store : Component
{
    List<UserRouletteInfo>? _userRouletteInfoList;

    /// <summary>The times of a sale do not count: the server sends a discount only while it runs.</summary>
    public static bool CanDisplaySale([NotNullWhen(true)] UserRouletteInfo? userRouletteInfo) => userRouletteInfo == null
        ? UiLog.Fail("userRouletteInfo is null.")
        : userRouletteInfo.userRouletteDiscountInfo is { } sale
            && (!sale.purchaseLimitTargetFlag || sale.userPurchasedCount < sale.purchaseLimitCount);

    public List<UserRouletteInfo>? GetUserRouletteInfoList() => _userRouletteInfoList;
    public UserRouletteInfo? GetUserRouletteInfo(int rouletteId) => _userRouletteInfoList?.Find(info => info.rouletteId == rouletteId);
    public List<RouletteContentInfo>? GetRouletteContentInfoList(int rouletteId) => GetUserRouletteInfo(rouletteId)?.mainRouletteContentInfoList;

    /// <summary>
    /// With 90 coins, a price of 100 and a discount price of 80 on sale this is true, since PriceOf
    /// gives 80; without the sale it is false.
    /// </summary>
    public bool CanPlayRoulette(int rouletteId) => GetUserRouletteInfo(rouletteId) is { } info && MoneyFor(info) >= PriceOf(info);

    public bool CanReciveRewardSupport(int rouletteId) =>
        GetUserRouletteInfo(rouletteId) is { supportCoinTargetFlag: true, userSupportCoinRewardStatus: (int)SupportStatus.eReceivingPossibility };

    /// <summary>
    /// For an unknown roulette the lookup gives null, the nullable cast keeps it null, and the
    /// fallback status applies.
    /// </summary>
    public SupportStatus GetUserRouletteSupportCoinRewardStatus(int rouletteId) =>
        (SupportStatus?)GetUserRouletteInfo(rouletteId)?.userSupportCoinRewardStatus ?? SupportStatus.eReceivingImpossibilityUnsupported;

    /// <summary>How many times support coins can still be received today.</summary>
    public int GetUserSupportCoinReceivedCount(int rouletteId) =>
        GetUserRouletteInfo(rouletteId) is { } info ? Math.Max(0, info.supportCoinReceiveLimitCount - info.userSupportCoinReceivedCount) : 0;

    public void FetchRouletteShopList(Action? on_success, Action? on_failed) => new APIRouletteShopListGet().Send(new(), answer =>
    {
        // An answer without a list keeps the old one, yet it counts as a failure and goes to
        // on_failed.
        _userRouletteInfoList = answer.userRouletteInfoList ?? _userRouletteInfoList;
        if (answer.userRouletteInfoList == null) UiLog.Error("APIRouletteShopListGet userRouletteInfoList is null.");
        (answer.userRouletteInfoList != null ? on_success : on_failed)?.Invoke();
    }, _ => on_failed?.Invoke());

    /// <summary>Buys one spin, whose prize the server draws. An unknown roulette fails without a request.</summary>
    public void FetchRouletteShopPurchase(int rouletteId, Action<APIRouletteShopPurchaseResponse> on_success, Action? on_failed)
    {
        if (GetUserRouletteInfo(rouletteId) is not { } info)
        {
            on_failed?.Invoke();
            return;
        }
        // The price and the discount flag both follow CanDisplaySale on the same record, so they
        // agree with each other. CanPlayRoulette uses the same PriceOf; a change to one rule has
        // to reach the other.
        var request = new APIRouletteShopPurchaseRequest
        {
            rouletteId = rouletteId, purchaseType = info.purchaseType, price = PriceOf(info), useDiscountPriceFlag = CanDisplaySale(info),
        };
        new APIRouletteShopPurchase().Send(request, answer =>
        {
            UserRows.Write(answer.iUserMoney, answer.iUserMoneyOsSpecific, answer.iUserCharacterList);
            _userRouletteInfoList = answer.userRouletteInfoList;
            on_success(answer);
        }, _ => on_failed?.Invoke());
    }

    /// <param name="on_failed">Gets the status code.</param>
    public void FetchRouletteShopSupportCoinRewardReceive(
        int rouletteId, int supportCoinRewardCount, Action<APIRouletteShopSupportCoinRewardReceiveResponse> on_success, Action<int>? on_failed) =>
        new APIRouletteShopSupportCoinRewardReceive().Send(
            new() { rouletteId = rouletteId, supportCoinRewardCount = supportCoinRewardCount }, answer =>
            {
                UserRows.Write(answer.iUserMoney);
                _userRouletteInfoList = answer.userRouletteInfoList;
                on_success(answer);
            }, on_failed);

    protected override void Term() => _userRouletteInfoList = null;

    /// <summary>
    /// With a price of 100, a discount price of 80 and a purchase limit of 3, a player who has
    /// bought 2 pays 80 and one who has bought 3 pays 100. Without the limit flag the count does
    /// not matter.
    /// </summary>
    static int PriceOf(UserRouletteInfo info) => CanDisplaySale(info) ? info.userRouletteDiscountInfo!.discountPrice : info.price;

    static int MoneyFor(UserRouletteInfo info)
    {
        ActiveSession.User.GetGem(out var gems, out _, out _);
        // A purchase type other than gem or coin counts as no money, so CanPlayRoulette refuses it
        // at a price above zero.
        return (RoulettePurchaseType)info.purchaseType switch
        {
            RoulettePurchaseType.eGem => gems,
            RoulettePurchaseType.eCoin => ActiveSession.User.GetCoin(),
            _ => 0,
        };
    }
}
