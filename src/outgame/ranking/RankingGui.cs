/*
 * Loads a ranking screen, shows its rows in a scrolling list and supplies the rows with player
 * data and pictures on demand. Four loading phases create the components and fetch the first list,
 * and AfterLoad then wires the view and shows it. Changing the tab fetches a new list behind the
 * loading cover, and both routes end in SetScrollViewContents. Rows ask through the callbacks
 * given to the scroll view, and the answers are shared between rows. A subclass decides which
 * scoreboard a row opens.
 */
using apinetwork;
using apinetwork.enums;
using com.character;
using com.gui;
using com.outgame.gui;
using com.popup;
using kx.frontend.gui;
using view;
using Zarvo.Engine;

namespace com.outgame.ranking;

/// <summary>The ranking of a course or tour, with a tab for its top and one for the part around the player.</summary>
public abstract class Gui : CanvasBase
{
    public const string PrefabName = "ui/ranking/ranking";

    public enum COM { UIAnimationPlayer, Store, UserBasicInfoStore, ThumbnailRender, Max }
    public enum TabPositionType { Left = 0, Right = 2 }
    public enum PositionType { Top, AroundSelf }

    /// <summary>The id of the course or the tour.</summary>
    protected int _courseId;
    protected ThumbnailRender _thumbnailRender = null!;
    protected OutGameRankingView? _rankingView;

    readonly kx.gameplay.com.Set<COM> _comSet = new();
    // By character id: each is requested once, however many rows show it.
    readonly Dictionary<int, Texture> _thumbnails = [];
    /// <summary>
    /// The callbacks of rows waiting for a picture that is still being made, by character id. An
    /// entry exists only while its request is running.
    /// </summary>
    readonly Dictionary<int, HashSet<Action<Texture?>>> _thumbnailWaiters = [];
    RankingFunctionType _rankingType;
    Store _store = null!;
    UserBasicInfoStore _userInfoStore = null!;
    UIAnimationPlayer? _animationPlayer;
    OutGameRankingTableViewController _scrollView = null!;
    /// <summary>
    /// Carries the first list from the fetching phase to AfterLoad; lists fetched by a tab go
    /// directly to the view.
    /// </summary>
    List<ScoreRankingInfo>? _currentRankingList;
    /// <summary>
    /// Set by the answer even when its list is null, so a failed request does not hold up loading.
    /// </summary>
    bool _initialFetchComplete;

    /// <summary>Called when a scoreboard starts a replay.</summary>
    public Action<scene.IDs> OnRequestReplaceScene { get; set; } = _ => { };

    /// <summary>Call it before the screen loads.</summary>
    public void SetRankingConditions(RankingFunctionType rankingType, int courseId)
    {
        _rankingType = rankingType;
        _courseId = courseId;
    }

    public void PlayIn(Action? onCompleted) => _animationPlayer?.PlayIn(onCompleted);
    public void PlayOut(Action? onCompleted) => _animationPlayer?.PlayOut(onCompleted);
    public void EnableInteraction(bool enable) => _rankingView?.canvasGroup.TakesTouches = enable;

    /// <summary>May change the text that stands in place of an empty list.</summary>
    protected virtual void SetContentsText() { }
    protected abstract void OpenPopupScoreboard(int userId);

    /// <summary>
    /// The order matters: the store must be ready before the first fetch, and the fetch must be
    /// answered before AfterLoad shows its list.
    /// </summary>
    protected override bool SetupPhase() =>
        AddPhase(PhaseCategories.Initialize, InitialLoadPhase) && AddPhase(PhaseCategories.Initialize, WaitInitialLoadPhase)
        && AddPhase(PhaseCategories.Initialize, FetchRankingPhase) && AddPhase(PhaseCategories.Initialize, WaitFetchRankingPhase);

    protected override bool AfterLoad()
    {
        if (canvas_base_canvas_ == null) return false;
        _animationPlayer ??= _comSet.Add<UIAnimationPlayer>(COM.UIAnimationPlayer, false)!;
        if (!_animationPlayer.Initialize(canvas_base_animator_)) return false;
        // This sets the ranking view and the scroll view, which the next call needs.
        SetupContent();
        SetScrollViewContents(_currentRankingList, PositionType.Top);
        canvas_base_canvas_.SetVisible(true);
        return true;
    }

    // All players whom the rows asked for in the last frame are fetched together.
    protected override void Process()
    {
        base.Process();
        _comSet.Process();
        _userInfoStore.SendRequest();
    }

    protected override void Term()
    {
        // With its entry gone, a picture that arrives after this point finds no one to call.
        _thumbnailWaiters.Clear();
        _comSet.Term();
        _rankingView = null;
        _animationPlayer = null;
        _currentRankingList = null;
        base.Term();
    }

    bool InitialLoadPhase(float time_step, out bool completed)
    {
        canvas_base_prefab_path_ = PrefabName;
        _comSet.Init((int)COM.Max);
        _store = _comSet.Add<Store>(COM.Store, true)!;
        _store.SetRankingType(_rankingType);
        _userInfoStore = _comSet.Add<UserBasicInfoStore>(COM.UserBasicInfoStore, true)!;
        _thumbnailRender = _comSet.Add<ThumbnailRender>(COM.ThumbnailRender, true)!;
        // The result serves as both success and completion, so without the thumbnail factory the
        // phase fails instead of waiting.
        return completed = _thumbnailRender.SetKernelThumbnailFactory();
    }

    bool WaitInitialLoadPhase(float time_step, out bool completed)
    {
        // The components get ready only by being processed, and the normal Process is not relied
        // on during this phase.
        _comSet.Process();
        completed = _comSet.IsAllComponentsInitialized();
        return true;
    }

    bool FetchRankingPhase(float time_step, out bool completed)
    {
        FetchRankingInfo(TabPositionType.Left, list =>
        {
            _currentRankingList = list;
            _initialFetchComplete = true;
        });
        // Completes at once; the next phase does the waiting for the answer.
        return completed = true;
    }

    bool WaitFetchRankingPhase(float time_step, out bool completed)
    {
        completed = _initialFetchComplete;
        return true;
    }

    void SetupContent()
    {
        if (!canvas_base_instance_!.TryGet(out _rankingView))
        {
            UiLog.Fatal("SetupContent OutGameTourRankingView is null");
            return;
        }
        SetContentsText();
        SetToggle(_rankingView.lBtn, TabPositionType.Left);
        SetToggle(_rankingView.rBtn, TabPositionType.Right);
        _scrollView = _rankingView.tableViewController;
        // Rows that were refused player data during fast scrolling ask again through this refresh.
        _scrollView.OnSlowDown(_scrollView.UpdateContents);
        _scrollView.SetContext(new()
        {
            OnRequestOpenScoreboard = OpenPopupScoreboard,
            OnRequestOpenProfile = userId => com.popup.profile.UserProfile.Open(userId),
            OnRequestGetUserBasicInfo = GetUserBasicInfo,
            OnRequestGetCharaThumbnail = GetCharacterThumbnail,
        });
    }

    void SetToggle(Toggle toggle, TabPositionType type) => GuiUtility.AddToggleValueChangedEvent(toggle, isOn =>
    {
        // The toggle being turned off reports as well and must not start a second fetch.
        if (isOn) SwitchTab(type);
    });

    void SwitchTab(TabPositionType type)
    {
        // Both the old list and the notice for an empty one are hidden, so neither is seen while
        // the new list is loading.
        _rankingView!.scrollBaseRt.Active = _rankingView.noDataRt.Active = false;
        LoadingCover.While<List<ScoreRankingInfo>?>(
            done => FetchRankingInfo(type, done),
            list => SetScrollViewContents(list, type == TabPositionType.Right ? PositionType.AroundSelf : PositionType.Top));
    }

    void FetchRankingInfo(TabPositionType type, Action<List<ScoreRankingInfo>?> onComplete)
    {
        if (type == TabPositionType.Right) _store.FetchAroundUserRankingInfo(_courseId, onComplete);
        else _store.FetchRankingInfo(_courseId, onComplete);
    }

    /// <param name="list">Null, after a failed request, is shown as an empty one.</param>
    void SetScrollViewContents(List<ScoreRankingInfo>? list, PositionType positionType)
    {
        // A list may arrive after Term has cleared the view.
        if (_rankingView == null) return;
        list ??= [];
        _rankingView.scrollBaseRt.Active = list.Count > 0;
        _rankingView.noDataRt.Active = list.Count == 0;
        _scrollView.UpdateData(list);
        // In a few full batches now, so that no row is nameless when it scrolls into view.
        foreach (var row in list) _userInfoStore.Stocking(row.userId);
        // The index is -1 when the player is not in the list.
        var ownIndex = list.FindIndex(row => row.userId == state.User.GetUserId());
        // Touches are off while the list moves to its start row, and the callback of MoveTo turns
        // them on again.
        EnableInteraction(false);
        _scrollView.MoveTo(positionType == PositionType.AroundSelf ? ownIndex : 0, () => EnableInteraction(true));
        _scrollView.Focus(ownIndex);
    }

    /// <summary>Rows that rush past do not wait for unknown players; they ask again when the list slows down.</summary>
    void GetUserBasicInfo(int userId, Action<UserBasicInfo> onCompleted)
    {
        // A known player is answered at any speed. For an unknown one scrolling faster than the
        // threshold, onCompleted is not called at all.
        if (_userInfoStore.Has(userId) || _scrollView.Velocity < OutGameRankingTableViewController.SlowDownVelocityThreshold)
            _userInfoStore.Fetch(userId, onCompleted);
    }

    /// <summary>
    /// A finished picture is returned at once, a running request takes one more waiter, and only an
    /// unknown character starts a request. Ten rows with the same character thus cause one request.
    /// </summary>
    void GetCharacterThumbnail(int charaId, Action<Texture?> onCompleted)
    {
        if (_thumbnails.TryGetValue(charaId, out var texture)) onCompleted(texture);
        else if (_thumbnailWaiters.TryGetValue(charaId, out var waiters)) waiters.Add(onCompleted);
        else RequestThumbnail(charaId, onCompleted);
    }

    void RequestThumbnail(int charaId, Action<Texture?> onCompleted)
    {
        // The waiter is entered before the request is made, so Finish finds it even if it is
        // called right away.
        _thumbnailWaiters[charaId] = [onCompleted];
        // A request that is turned down is finished by hand, so its waiters get null and the entry
        // does not block later attempts.
        if (!_thumbnailRender.RequestCreatingThumbnail(charaId, Finish)) Finish(false, null);

        void Finish(bool success, Texture? texture)
        {
            // Taking the entry out ends the request, and a second call for the same one does
            // nothing. It also lets a waiter ask again from within its callback without changing
            // the set being walked through.
            if (!_thumbnailWaiters.Remove(charaId, out var waiters)) return;
            // Only successes are kept, so after a failure the next row that asks starts a new
            // request.
            if (success) _thumbnails[charaId] = texture!;
            foreach (var waiter in waiters) waiter(success ? texture : null);
        }
    }
}
