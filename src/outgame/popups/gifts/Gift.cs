/*
 * Shows the player's gifts page by page, under one tab for those with a deadline and one for the
 * rest, and opens them singly or together. Requests go through giftStore_ under a loading cover;
 * Show then gives the answer to the store and redraws tabs, cells and arrows from it. Once gifts
 * are opened, a message lists them and the current page is loaded again. The history popup borrows
 * the store and the picture loader through callbacks.
 */
using apinetwork;
using apinetwork.enums;
using com.gui;
using com.outgame.popup;
using com.outgame.popup.mission;
using kx.frontend.gui;
using view;
using Zarvo.Engine;
using static com.applicationtext.ApplicationText;
using static kx.gameplay.language.MessageDefine;

namespace com.popup.gift;

/// <summary>The gift box: the gifts that the server holds for the player, with a deadline and without.</summary>
public sealed class Gift : GiftPages
{
    readonly GiftStore giftStore_ = new();
    readonly GiftThumbnailStore _thumbnails = new();
    /// <summary>The gift that each picture was last asked to show; a thumbnail may arrive when its cell shows another.</summary>
    readonly Dictionary<TextureImage, (int Type, int Id)> _wantedThumbnails = [];
    /// <summary>
    /// _hasAnswer turns true with the first list that arrives. Until then the close action in Open
    /// reports the count from ActiveSession instead of the store's.
    /// </summary>
    bool _enableRecommendation = true, _hasAnswer;

    public GiftViewType GiftViewType { get; private set; } = GiftViewType.eLimited;

    GiftPagerIndex StorePager => new(giftStore_.PageIndex, giftStore_.MaxPageCount);

    /// <param name="onClosed">Gets the number of gifts that are still unopened.</param>
    public static void Open(bool enableRecommendation, Action<int>? onClosed)
    {
        // Filled in by the setup action, so that the close action can reach the popup's counts. If
        // it is still null by then, the session's count is used.
        Gift? box = null;
        PopupOpener.Simple<Gift>(TypeGift.e_GiftTitle, (_, gift) => (box = gift).SetEnableRecommendation(enableRecommendation),
            onClosed: () => onClosed?.Invoke(box is { _hasAnswer: true } ? box.GetNotiCount() : ActiveSession.User.HavingNotReceivedGiftCount));
    }

    /// <summary>The time to a deadline: days rounded up, and within the last day hours or minutes.</summary>
    public static TextMessage GetRemainingTime(long deadline, long now) => TimeSpan.FromSeconds(Math.Max(0, deadline - now)) switch
    {
        { Ticks: 0 } => new(TypeCommon.e_Common_Not_Yet_Play_Hyphen),
        { Days: > 0 } left => new(TypeGift.e_GiftDays, left.Days + 1),
        { Hours: > 0 } left => new(TypeGift.e_GiftHours, left.Hours),
        var left => new(TypeGift.e_GiftMinutes, left.Minutes),
    };

    public int GetNotiCount() => giftStore_.UnopenedLimitedGiftCount + giftStore_.UnopenedUnlimitedGiftCount;

    /// <summary>Whether received coins may bring up the invitation to the roulette.</summary>
    public void SetEnableRecommendation(bool enableRecommendation) => _enableRecommendation = enableRecommendation;

    // It opens on the gifts without a deadline only when there are no others.
    public override void NotifyCompletedLoadContent() => LoadingCover.Show(() => Request(GiftViewType.eLimited, limited =>
    {
        // One cover spans both requests, because only Show hides it. When both lists are empty,
        // the limited answer is shown and its tab stays selected.
        if (HasGifts(limited)) Show(limited);
        else Request(GiftViewType.eUnlimited, unlimited =>
        {
            // Set before Show, since UpdateTabs selects the tab from it.
            if (HasGifts(unlimited)) GiftViewType = GiftViewType.eUnlimited;
            Show(HasGifts(unlimited) ? unlimited : limited);
        });
    }));

    protected override void InitializeView(PopupGiftView view)
    {
        InitializePages(isHistory: false);
        view.CenterBtn.Clicked += ReceiveAll;
        view.HistoryBtn.Clicked += OpenHistoryPopup;
        foreach (var (tab, type) in new[] { (view.LBtn, GiftViewType.eLimited), (view.RBtn, GiftViewType.eUnlimited) })
            GuiUtility.AddToggleValueChangedEvent(tab, isOn =>
            {
                // UpdateTabs sets tabs from code as well. By then GiftViewType already matches the
                // tab, so an event raised by that starts no request; a player's click finds the
                // other type and loads its first page.
                if (isOn && GiftViewType != type) LoadPage(type, GiftStore.kFirstPage);
            });
        UpdateTabs();
    }

    protected override void LoadPage(int pageIndex) => LoadPage(GiftViewType, pageIndex);

    protected override void ProcessContent()
    {
        base.ProcessContent();
        _thumbnails.UpdateCOM();
    }

    /// <summary>
    /// The base method calls the overridden ProcessContent, so the thumbnail store is updated
    /// during the wait too. It has to stand first, or the &amp;&amp; could skip that update.
    /// </summary>
    protected override bool WaitLoadingContent() => base.WaitLoadingContent() && _thumbnails.condition == Conditions.Process;

    protected override void TermContent()
    {
        // Emptied before the shutdown, so that a thumbnail failing from then on finds no entry and
        // is not logged.
        _wantedThumbnails.Clear();
        _thumbnails.Shutdown();
        base.TermContent();
    }

    static bool HasGifts(APIGiftListGetResponse response) => response.viewGiftInfo?.giftList is { Count: > 0 };

    void LoadPage(GiftViewType type, int pageIndex) => LoadingCover.Show(() => Request(type, response =>
    {
        // Changed only once the answer is there. If a click on the other tab fails, the old type
        // remains and UpdateTabs selects the old tab again.
        GiftViewType = type;
        Show(response);
    }, pageIndex));

    // After a failure the page and the tab stay those that the store holds.
    void Request(GiftViewType type, Action<APIGiftListGetResponse> onDone, int pageIndex = GiftStore.kFirstPage) =>
        giftStore_.RequestData(pageIndex, type, onDone, () => Show(null));

    void Show(APIGiftListGetResponse? response)
    {
        // A failure passes null, which must not undo an earlier answer.
        _hasAnswer |= response != null;
        // Comes before the redraw, which reads the counts, the list and the page numbers from the
        // store.
        giftStore_.SetupGiftData(response);
        LoadingCover.Hide();
        UpdateTabs();
        var gifts = giftStore_.InfoList;
        if (HasView) GuiUtility.ShowQuiet(_view.CenterBtn, gifts.Count == 0);
        ShowPage(StorePager, gifts.Count, (cell, i) => Fill(cell, gifts[i]));
    }

    void UpdateTabs()
    {
        if (!HasView) return;
        (GiftViewType == GiftViewType.eLimited ? _view.LBtn : _view.RBtn).IsOn = true;
        _view.NotiIconWithDeadline.Node.Active = giftStore_.UnopenedLimitedGiftCount > 0;
        _view.NotiIconNoLimit.Node.Active = giftStore_.UnopenedUnlimitedGiftCount > 0;
    }

    void Fill(PopupGiftCellView cell, GiftInfo gift)
    {
        CreateOrGetTexture(gift.giftType, gift.giftId, cell.ThumbIconImage);
        cell.TitleTxt.Content = gift.TitleText;
        cell.ContentTxt.Content = gift.ContentText;
        // 90,000 seconds left are one day and one hour, shown as 2 days; 7,200 give 2 hours, 300
        // give 5 minutes, and a deadline that has passed gives the hyphen.
        cell.Number.Content = GetRemainingTime(gift.giftDatetime, ActiveSession.Now).ToString();
        // The cell may have shown another gift before; with its old listener still there, one
        // click would ask for both gifts.
        cell.Btn.RemoveListeners();
        cell.Btn.Clicked += () =>
        {
            // indexNum is the cell's place on the page, set by ShowPage. From kLimit on, a click
            // only resets the button control.
            if (cell.indexNum < GiftStore.kLimit) Receive([gift]);
            else kernel.SceneManager.ResetButtonControl();
        };
    }

    void CreateOrGetTexture(int giftType, int giftId, TextureImage icon)
    {
        // Noted before the request, as the callback compares against it. If an image is asked for
        // gift 1:10 and then 1:20, a texture for 1:10 that arrives late is ignored.
        _wantedThumbnails[icon] = (giftType, giftId);
        // Hides the previous picture until the wanted texture arrives.
        icon.Colour = Colour.Clear;
        _thumbnails.CreateOrGetTexture(giftType, giftId, texture =>
        {
            if (_wantedThumbnails.GetValueOrDefault(icon) == (giftType, giftId))
            {
                icon.Texture = texture;
                icon.Colour = Colour.White;
            }
        }, () =>
        {
            if (_wantedThumbnails.ContainsKey(icon)) UiLog.Error($"failed to create the thumbnail of gift {giftType}:{giftId}");
        });
    }

    void ReceiveAll()
    {
        if (giftStore_.InfoList.Count == 0) PopupMessage.Open(TypeError.e_Gift_Failed_Opening_Title, TypeError.e_Gift_Failed_Opening_Message);
        else Receive(giftStore_.GetOpenLimitInfo());
    }

    /// <summary>
    /// The requested gifts travel on to OpenRecievedPopup, which needs their types and counts. A
    /// failure hides the cover here; after success the reload ends in Show, which hides it.
    /// </summary>
    void Receive(List<GiftInfo> gifts) => LoadingCover.Show(() => giftStore_.RequestOpenGift(
        gifts.ConvertAll(gift => gift.userGiftId), GiftViewType, response => OpenRecievedPopup(response, gifts), () => LoadingCover.Hide()));

    void OpenRecievedPopup(APIGiftListOpenResponse response, List<GiftInfo> gifts)
    {
        // Adds up the coin gifts among those asked for: 500 and 300 beside a character make 800.
        var coins = gifts.Where(gift => gift.giftType == (int)APIGiftListGet.GiftType.kCoin).Sum(gift => gift.count);
        // The coins are counted for the roulette only when the message has closed, so an
        // invitation cannot cover it.
        GiftReceivedMessage.Open(
            message => message.UpdateText(response, gifts), () => RouletteRecommendController.CountCoins(coins, _enableRecommendation));
        // Starts while the message is open and keeps the page index, so the list behind it is
        // renewed in place.
        LoadPage(Pager.pageIndex);
    }

    void OpenHistoryPopup() => PopupOpener.Simple<GiftHistory>(TypeGift.e_GiftReceiptHistory, (_, history) =>
    {
        history.OnUpdateHistoryList = DisplayRequestHistoryData;
        history.OnCreateOrGetTexture = CreateOrGetTexture;
        // The store holds a page of the history by now, which must not stay if this request fails.
        history.OnClosePopup = () =>
        {
            giftStore_.ClearInfoList();
            LoadPage(GiftStore.kFirstPage);
        };
    });

    /// <summary>
    /// Serves the history from this box's store. The box's own Pager and cells stay untouched, and
    /// StorePager is read only after the answer, when it describes the history's pages.
    /// </summary>
    void DisplayRequestHistoryData(int pageIndex, Action<List<GiftHistoryInfo>, GiftPagerIndex> onComplete) =>
        LoadingCover.Show(() => giftStore_.RequestOpenedGift(pageIndex, gifts =>
        {
            LoadingCover.Hide();
            UpdateTabs();
            onComplete(gifts.ConvertAll(gift => new GiftHistoryInfo(
                gift.TitleText, gift.ContentText, PopupTimes.Format(gift.giftDatetime, PopupTimes.kDayFormat), gift.giftType, gift.giftId)),
                    StorePager);
        }, () => LoadingCover.Hide()));
}
