using apinetwork;
using com.data.reward;

namespace com.popup.gift;

/// <summary>One gift of the player.</summary>
/// <param name="giftDatetime">Its deadline (0 for none), or in the history the time of its receipt; seconds since 1970.</param>
public sealed record GiftInfo(string userGiftId, int giftId, int giftType, int count, long giftDatetime, int giftMessageTextId)
{
    public string TitleText => Utility.GetRewardCount(giftType, giftId, count);
    /// <summary>Whether the deadline of an unopened gift has passed.</summary>
    public bool HasExpired => giftDatetime > 0 && giftDatetime <= ActiveSession.Now;
    public string ContentText => Utility.GetRewardDescription(giftMessageTextId).ToString();

    public static GiftInfo From(UserGift gift) =>
        new(gift.userGiftId, gift.giftId, gift.giftType, gift.count, gift.giftDatetime, gift.giftMessageTextId);
}

/// <summary>One line of the history.</summary>
public sealed record GiftHistoryInfo(string titleText, string contentText, string acceptTimeText, int giftType, int giftId);

/// <summary>The page that is shown, from 1, and the number of pages.</summary>
public readonly record struct GiftPagerIndex(int pageIndex, int maxPageCount)
{
    public bool HasPrevious => maxPageCount > 1 && pageIndex > 1;
    public bool HasNext => maxPageCount > 1 && pageIndex < maxPageCount;
}
