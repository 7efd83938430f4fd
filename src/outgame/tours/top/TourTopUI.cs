/*
 * Runs the tour top's canvas: it joins the menu, the pages and the footer's centre button, and
 * reaches outside services only through its events. Initialize must come before loading ends,
 * since AfterLoad uses the footer. Loading is complete when the menu is ready and the first page
 * has been loaded or has failed. PlayIn then brings in the menu, the page and any cut-ins, in that
 * order. Every change of scene passes through RequestReplaceScene, which plays the screen out
 * first.
 */
using apinetwork;
using com.data.tour;
using com.gui;
using com.outgame.basic;
using com.outgame.ranking;
using com.outgame.tour.common;
using kx.frontend.gui;
using scene;
using view;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine.TypeTour;

namespace com.outgame.tour.top;

/// <summary>The canvas of the tour top: a page for each tour, the menu around it, and the player's best totals.</summary>
public partial class UI : CanvasBase
{
    public const string PrefabName = "ui/tour/tourtop/tourtop";

    public enum COM { Menu, Max }

    public delegate void FetchPage(Action<PickupData> on_success, Action on_failed);

    readonly kx.gameplay.com.Set<COM> _com_set = new();
    OutGameTourTopView _tourtop_view = null!;
    Menu _menu = null!;
    FooterController _footer = null!;
    character.ThumbnailRender _chara_thumb = null!;
    /// <summary>
    /// _sent_transition_request is not lowered again in this class, so one canvas asks for one
    /// change of scene at most.
    /// </summary>
    bool _is_complete_menu, _is_complete_first_pickup, _is_first_page_requested, _sent_transition_request;
    /// <summary>The tour of the page was over when the page appeared, and the footer's button leads to the latest one.</summary>
    bool _is_over;

    /// <summary>The first page is asked for as soon as this has a handler and the canvas has loaded.</summary>
    public event Action<int, Action<PickupData>, Action>? OnFetchTourInfo;
    public event FetchPage? OnFetchNextTourInfo, OnFetchPrevTourInfo, OnFetchLatestTourInfo;
    public event Func<Action<bool, Texture?>, bool>? OnRequestUserThumbnail;
    public event Action<Action<UserBasicInfo>>? OnRequestUser;
    public event Action<IDs, int>? OnRequestReplaceSceneEvent;
    public event Action<int>? OnPlayCutInEntry;
    public event Action<TourInfo, Action>? OnPlayCutInDayFinish;

    /// <summary>Also true when the first page could not be fetched; <see cref="PlayIn"/> then leads home.</summary>
    public bool IsCompletedLoad => _is_complete_menu && _is_complete_first_pickup;

    static state.Tour Tour => ActiveSession.System.tour;

    public void Initialize(int first_page_tour_id, character.ThumbnailRender chara_thumb, FooterController footer)
    {
        // A negative id leaves the page's tour as the state already has it.
        if (first_page_tour_id >= 0) Tour.CurrentPageTourId = first_page_tour_id;
        _chara_thumb = chara_thumb;
        _footer = footer;
    }

    public void PlayIn(Action? on_completed)
    {
        if (_current_page is not { } page)
        {
            // The caller's PlayIn is completed before the change to the home scene is asked for.
            on_completed?.Invoke();
            OnInvalidAPIResponse();
            return;
        }
        // Done ahead of the animation, so the footer's button already has its text and _is_over is
        // set when the menu comes in.
        UpdateFooterButton(page.Data.TourInfo);
        _menu.PlayInAnimation(() =>
        {
            on_completed?.Invoke();
            page.PlayIn(null);
            // The menu gets its first page only now, after its own animation; this call also
            // brings in the arrows that have a page behind them.
            _menu.SetPickupData(page.Data);
            PlayCutIn(page.Data.TourInfo);
        });
    }

    // A maintenance leads home while the screen is still loading.
    public void PlayOut(Action? on_completed)
    {
        // Without a page there is nothing to play out, and completion is immediate. Otherwise the
        // menu leaves first and the page follows.
        if (_current_page == null) on_completed?.Invoke();
        else _menu.PlayOutAnimation(() => _current_page.PlayOut(on_completed));
    }

    protected override bool BeforeLoad()
    {
        canvas_base_prefab_path_ = PrefabName;
        _com_set.Init((int)COM.Max);
        return true;
    }

    protected override bool AfterLoad()
    {
        _tourtop_view = canvas_base_instance_!.Get<OutGameTourTopView>();
        GuiUtility.AddButtonClickEvent(_tourtop_view.ScoreboardBtn, OnPressedButtonOpenScoreboard);
        _menu = _com_set.Add<Menu>(COM.Menu, true)!;
        _menu.Setup(_tourtop_view);
        // Set after Setup, but before the menu is first processed in CanvasProcess, which is where
        // its loading can finish.
        _menu.OnCompleteAfterLoad = () => _is_complete_menu = true;
        _menu.OnRequestTransitionToRanking = tour_id => RequestReplaceScene(IDs.kTourRanking, tour_id);
        _menu.OnRequestNextPage = () => TransitionTo(OnFetchNextTourInfo);
        _menu.OnRequestPrevPage = () => TransitionTo(OnFetchPrevTourInfo);
        _footer.OnPressedButtonCenter(OnPressedButtonFooterCenter);
        canvas_base_canvas_!.SetVisible(true);
        return true;
    }

    protected override void CanvasProcess()
    {
        // Checked on each pass, because the scene attaches the handler at its own time, perhaps
        // only after a stored result has been sent.
        if (!_is_first_page_requested && OnFetchTourInfo != null) RequestFirstPage();
        _com_set.Process();
        // Pages off screen are driven as well, and a new page loads only through this call.
        // Nothing called from here may add a page, because adding to a Dictionary during its
        // enumeration makes the loop throw.
        foreach (var page in _pickupContents.Values) page.UpdateCOM();
    }

    protected override void CanvasTerm()
    {
        _com_set.Term();
        // The pages are not part of _com_set, so they need their own shutdown.
        foreach (var page in _pickupContents.Values) page.Shutdown();
        _pickupContents.Clear();
        // Clearing the events lets go of the scene's handlers, so a late callback finds nobody to
        // call.
        OnFetchTourInfo = null;
        OnFetchNextTourInfo = null;
        OnFetchPrevTourInfo = null;
        OnFetchLatestTourInfo = null;
        OnRequestUserThumbnail = null;
        OnRequestUser = null;
        OnRequestReplaceSceneEvent = null;
        OnPlayCutInEntry = null;
        OnPlayCutInDayFinish = null;
    }

    void UpdateBestScoreUI(UserTourInfo best)
    {
        var view = _tourtop_view;
        // The picture and the user's name arrive by callback and may come after the totals, which
        // are written at once. If the picture fails, the icon is left as it was.
        OnRequestUserThumbnail?.Invoke((success, texture) =>
        {
            if (success) view.UserIcon.Show(texture);
            else UiLog.Error("サムネイルがロードできませんでした。");
        });
        OnRequestUser?.Invoke(user =>
        {
            view.UserNameTxt.Content = ScoreText.NameOf(user);
            view.CountryIcon.SetId(user.countryId);
        });
        view.ShotNumber.Content = ScoreText.Of(best.totalBestShotCount);
        view.ScoreNumber.Content = ScoreText.Of(best.totalBestTechnicalPoint);
        view.RankNumber.Content = ScoreText.Of(best.ranking);
    }

    /// <summary>The end of a day that the player left unfinished, then the welcome to a tour that is new to them.</summary>
    void PlayCutIn(TourInfo tour)
    {
        if (!Entry.IsNeedPlayCutInDayFinish(tour)) Welcome();
        else
        {
            // Welcome is handed over as the callback, so the second cut-in starts only when the
            // first has ended.
            OnPlayCutInDayFinish?.Invoke(tour, Welcome);
            // Recorded when the cut-in is requested, without waiting for its end.
            Entry.WritePlayDayFinish(tour.tourId, true);
        }

        void Welcome()
        {
            if (Entry.IsNeedPlayCutInEntry(tour)) OnPlayCutInEntry?.Invoke(tour.tourId);
        }
    }

    void UpdateFooterButton(TourInfo tour)
    {
        // Kept in a field so that the button's text and its action agree even if the tour ends
        // while the page is open.
        _is_over = TourTexts.IsOver(tour);
        (_footer.GetCurrentFooterCenterButtonContent() as TourFooterCenterButtonContent)?.SetTextByTour(_is_over);
    }

    void OnPressedButtonFooterCenter() => OnFetchLatestTourInfo?.Invoke(latest =>
    {
        // The store answers from the pages it keeps. If the shown tour is over, the way leads to
        // the latest one. If not, and the latest is being held, the list opens for the tour of the
        // page. Otherwise a notice comes first.
        if (_is_over) OpenLatestTour();
        else if (Entry.IsNowBeingHeld(latest.TourInfo)) RequestReplaceScene(IDs.kTourList, Tour.CurrentPageTourId);
        else TourTexts.Tell(e_TourHeadsUpDialog3Title, e_TourHeadsUpDialog3Text, OpenLatestTour);
    }, OnInvalidAPIResponse);

    // A new tour may have begun since, of which only this answer tells. None has after a clock that was ahead has ended this one early.
    void OpenLatestTour() => new com.data.HomeStore().RequestHomeAPI(home =>
    {
        // With a latest tour of 12 and a page of 11, the tour top opens anew on 12; it does so too
        // when home gives no answer. If both are 12, a notice is shown and the centre button gets
        // its action back.
        if (home == null || Tour.LatestTourId != Tour.CurrentPageTourId) RequestReplaceScene(IDs.kTourTop, Tour.LatestTourId);
        else TourTexts.Tell(
            e_TourHeadsUpDialog2Title, e_TourHeadsUpDialog4Text, () => _footer.ResetPressCenterButtonAction(OnPressedButtonFooterCenter));
    });

    void OnPressedButtonOpenScoreboard()
    {
        // Relies on a first page being there. The scoreboard opens on that tour's current day.
        var tour = _current_page!.Data.TourInfo;
        PopupScoreboard.Open(state.User.GetUserId(), tour.tourId, tour.todaysTourDates, _chara_thumb, IDs.kTourTop, id => RequestReplaceScene(id));
    }

    void OnInvalidAPIResponse() => RequestReplaceScene(IDs.kHome);

    void RequestReplaceScene(IDs scene_id, int state = -1)
    {
        // The first request wins. Later ones are dropped, as are those that arrive after the
        // canvas has gone.
        if (_sent_transition_request || canvas_base_instance_ == null) return;
        _sent_transition_request = true;
        // The event is raised only once the menu and the page are out; a state of -1 is passed
        // where the caller names none.
        PlayOut(() => OnRequestReplaceSceneEvent?.Invoke(scene_id, state));
    }
}
