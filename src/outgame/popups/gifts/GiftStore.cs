using apinetwork;
using apinetwork.enums;

namespace com.popup.gift;

/// <summary>Fetches pages of gifts, keeps the last one, and opens gifts on the server.</summary>
public sealed class GiftStore
{
    /// <summary>The most gifts that one request opens.</summary>
    public const int kLimit = 10;
    public const int kFirstPage = 1;

    public List<GiftInfo> InfoList { get; private set; } = [];
    public int MaxPageCount { get; private set; } = 1;
    public int PageIndex { get; private set; } = kFirstPage;
    public int UnopenedLimitedGiftCount { get; private set; }
    public int UnopenedUnlimitedGiftCount { get; private set; }

    /// <summary>Fetches a page without keeping it; see <see cref="SetupGiftData"/>.</summary>
    public void RequestData(int pageIndex, GiftViewType giftViewType, Action<APIGiftListGetResponse> onDone, Action? onError) =>
        new APIGiftListGet().Send(
            new() { pageIndex = pageIndex, giftViewType = (int)giftViewType, sortType = (int)APIGiftListGet.GiftSortType.kNewer },
            onDone, _ => onError?.Invoke());

    public void SetupGiftData(APIGiftListGetResponse? response)
    {
        if (response?.viewGiftInfo is not { } page) return;
        MaxPageCount = page.maxPageIndex;
        PageIndex = page.pageIndex;
        InfoList = page.giftList?.ConvertAll(GiftInfo.From) ?? [];
        UnopenedLimitedGiftCount = page.unopenedLimitedGiftCount;
        UnopenedUnlimitedGiftCount = page.unopenedUnlimitedGiftCount;
        kernel.Global.statesystem?.user.HavingNotReceivedGiftCount = UnopenedLimitedGiftCount + UnopenedUnlimitedGiftCount;
    }

    public void ClearInfoList() => InfoList = [];
    public List<GiftInfo> GetOpenLimitInfo() => [.. InfoList.Take(kLimit)];

    /// <summary>Writes what was received into the user's tables. The list stays as it is, so the caller loads the page again.</summary>
    public void RequestOpenGift(List<string> userGiftIds, GiftViewType viewType, Action<APIGiftListOpenResponse> onDone, Action? onError) =>
        new APIGiftListOpen().Send(new() { giftViewType = (int)viewType, pageIndex = PageIndex, userGiftIdList = userGiftIds }, response =>
        {
            UserRows.Write(response.iUserStatus, response.iUserMoney, response.iUserMoneyOsSpecific,
                response.iUserItemList, response.iUserCharacterList);
            onDone(response);
        }, _ => onError?.Invoke());

    /// <summary>Takes a page of the history into the store.</summary>
    public void RequestOpenedGift(int pageIndex, Action<List<GiftInfo>> onDone, Action? onError) =>
        RequestData(pageIndex, GiftViewType.eOpened, response =>
        {
            SetupGiftData(response);
            onDone(InfoList);
        }, onError);

    public void RequestCharacterGiftOpen(string userGiftId, GiftViewType viewType, Action<APICharacterGiftOpenResponse> onDone, Action? onFailed) =>
        new APICharacterGiftOpen().Send(new() { giftViewType = (int)viewType, userGiftId = userGiftId }, response =>
        {
            UserRows.Write(response.iUserCharacter);
            onDone(response);
        }, _ => onFailed?.Invoke());
}
