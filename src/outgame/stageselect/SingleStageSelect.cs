/*
 * Runs the stage list from loading to leaving. The scene creates its components and starts the
 * first model, processes them until both are ready, then builds the view, selects a stage and
 * starts the result of a finished play. After that a pressed cell leads to
 * UpdateSelectStageDisplay, which brings view, store and model to the same stage. A position in
 * the sorted stage list is also the index given to the stage viewer. The selected stage and the
 * play's result are kept in the session, and a finished play ends with the scene unless it is
 * handed on.
 */
using apinetwork;
using apinetwork.enums;
using com.gui;
using com.outgame.basic;
using com.outgame.gui;
using com.outgame.popup.mission;
using com.outgame.single.stageselect;
using com.outgame.stagepreview;
using com.popup.item;
using com.popup.life;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;
using static state.Single;
using Store = com.outgame.single.stageselect.Store;

namespace scene;

/// <summary>The stages of one course, with a model of the selected one. Every single play starts here and comes back here with its result.</summary>
public partial class SingleStageSelect : outgame.Base
{
    public const string PrefabName = "ui/single/single_stage_list/single_stage_list";

    /// <summary>The stage stands between the course's panel, the buttons at the right and the records.</summary>
    static readonly Border kStageMargins = new(Left: 20, Bottom: 444, Right: 144, Top: 296);

    /// <summary>
    /// Keys of the component set. Max goes to Init as a number, so it has to stay behind the real
    /// keys.
    /// </summary>
    public enum COM
    {
        PrefabLoader, SceneView, StageViewer, Store, CharaThumbnailRender, GiftThumbnailStore, ResultPlayer, Review, ItemSelection, LifeRecovery,
        LifeInfineteTimer, ResultManager, ShareManager, Max,
    }

    readonly kx.gameplay.com.Set<COM> _comSet = new();
    /// <summary>
    /// Null until InitializeUI has passed its last check, which is why the other methods test it
    /// before use.
    /// </summary>
    View? _view;
    Store _store = null!;
    StageViewer _stageViewer = null!;
    ItemSelection _itemSelection = null!;
    LifeRecovery _lifeRecovery = null!;
    /// <summary>
    /// Ordered by orderNo. The stage viewer got its paths and ids in this order, so a list read
    /// again after a result must keep the same positions.
    /// </summary>
    List<SingleStageInfo> _sortedStageInfos = [];
    /// <summary>
    /// Starts at -1 so that the first selection is not mistaken for a stage already on show.
    /// </summary>
    int _currentPreviewSoloStageId = -1;
    /// <summary>
    /// Set by the viewer's callback for the first model; SceneBaseWaitLoading holds the scene back
    /// until then.
    /// </summary>
    bool _initStagePreview;

    static global::state.Single Solo => ActiveSession.System.single;

    /// <summary>The last stage that is open, or else the first.</summary>
    public static SingleStageInfo? GetNextPlayStageInfo(List<SingleStageInfo> stageInfos) =>
        stageInfos.FindLast(stage => stage.state != StageState.eLock) ?? stageInfos.FirstOrDefault();

    /// <summary>
    /// A number that is not in the list falls back to the first stage, and an empty list gives
    /// null. With stages 1 to 9, orderNo 12 gives stage 1.
    /// </summary>
    public static SingleStageInfo? GetNextPlayStageInfoFromOrderNo(int orderNo, List<SingleStageInfo> stageInfos) =>
        stageInfos.Find(stage => stage.mSoloStage.orderNo == orderNo) ?? stageInfos.FirstOrDefault();

    protected override bool SceneBaseBeforeLoad()
    {
        _comSet.Init((int)COM.Max);
        _store = Add<Store>(COM.Store);
        Add<com.character.ThumbnailRender>(COM.CharaThumbnailRender).SetKernelThumbnailFactory();
        Add<GiftThumbnailStore>(COM.GiftThumbnailStore);
        Add<com.outgame.share.ShareManager>(COM.ShareManager);
        Add<PrefabLoader>(COM.PrefabLoader).LoadInstance(PrefabName, null);
        _sortedStageInfos = _store.GetStageInfos();
        _stageViewer = Add<StageViewer>(COM.StageViewer);
        _stageViewer.Margins = kStageMargins;
        _stageViewer.SetupStageViewer(
            camera, _sortedStageInfos.Select(stage => stage.mStage?.resourcePath), _sortedStageInfos.Select(stage => stage.mSoloStage.soloStageId));
        // An empty list or an unknown stage gives -1. No model is requested then and no callback
        // would come, so the flag is set directly; otherwise loading would wait forever.
        if (IndexOf(GetFirstSelection()) is var index and >= 0) _stageViewer.ShowSingleStage(index, () => _initStagePreview = true);
        else _initStagePreview = true;
        Add<com.review.Review>(COM.Review);
        _itemSelection = Add<ItemSelection>(COM.ItemSelection);
        _lifeRecovery = Add<LifeRecovery>(COM.LifeRecovery);
        Add<com.outgame.playresult.Manager>(COM.ResultManager);
        Add<CountdownTimer>(COM.LifeInfineteTimer);
        return true;
    }

    protected override bool SceneBaseWaitLoading()
    {
        _comSet.Process();
        return _initStagePreview && _comSet.IsAllComponentsInitialized();
    }

    /// <summary>
    /// InitializeUI has to come first: selection and result reach the view through a null check and
    /// would silently leave it unfilled.
    /// </summary>
    protected override bool SceneBaseAfterLoad()
    {
        InitializeUI();
        // The model was already requested during loading, but _currentPreviewSoloStageId is still
        // -1, so this call runs in full and also fills the view and the session.
        UpdateSelectStageDisplay(GetFirstSelection());
        _itemSelection.UpdatedUserStatusEvent = _lifeRecovery.CompletedRecoveredLifeEvent = _header.UpdateHeaderInfo;
        _itemSelection.CompletedSelectedItemEvent = PlayTessarunvald;
        AddTutorialFunction(kWaitResult, OnTutorialWaitResult);
        if (HasPlayResult) PlayGameResult(Solo.PlayResultInfo);
        return true;
    }

    protected override void PlayIn(Action? onCompleted)
    {
        if (_view == null) onCompleted?.Invoke();
        else _view.PlayIn(() =>
        {
            (_footer.GetCurrentFooterCenterButtonContent() as SingleFooterCenterButtonContent)
                ?.SetTimer(_comSet.Get<CountdownTimer>(COM.LifeInfineteTimer));
            // During a result the play button stays unarmed. GiveControlBack arms it later, and
            // OnFinishedResult opens the mission popup.
            if (!_isShowingResult)
            {
                ArmPlayButton();
                com.outgame.popup.notification.NotificationController.Current?.OpenMissionNotificationPopup();
            }
            onCompleted?.Invoke();
        });
    }

    protected override void PlayOut(Action? onCompleted)
    {
        // OnFinishedResult may have opened the share popup for a new record, and it could still be
        // up when the player leaves.
        com.outgame.popup.notification.NotificationController.Current?.CloseSharePopup();
        if (_view == null) onCompleted?.Invoke();
        else _view.PlayOut(onCompleted);
    }

    protected override void Process() => _comSet.Process();

    protected override void SceneBaseTerm()
    {
        // A play must also end when the screen is left during its result, or by a maintenance during its sending.
        if (!_handsPlayOn && HasPlayResult)
        {
            // OnFinishedResult normally disposes of the capture or passes it on for sharing, then
            // clears the reference. If the screen closes before that, the capture is released
            // here.
            Solo.PlayResultInfo.ingameResult?.DisposeCapture();
            Solo.ResultEnd();
        }
        _comSet.Term();
    }

    T Add<T>(COM key) where T : kx.gameplay.com.Component, new() => _comSet.Add<T>(key, true)!;

    /// <summary>
    /// Compares ids, not references, so a stage from an earlier read of the session is still found.
    /// A null info matches nothing and gives -1.
    /// </summary>
    int IndexOf(SingleStageInfo? info) => _sortedStageInfos.FindIndex(stage => stage.mSoloStage.soloStageId == info?.mSoloStage.soloStageId);

    /// <summary>
    /// The stage just played, else the one whose number is the scene's state, else the one that was selected when the player left to choose a
    /// friend or to see a ranking, else the one to play next.
    /// </summary>
    SingleStageInfo? GetFirstSelection() => HasPlayResult ? Solo.SelectStageInfo
        : rna.OutGame.IsValidOrderNo(state) ? GetNextPlayStageInfoFromOrderNo(state, _sortedStageInfos)
        : _sortedStageInfos.ElementAtOrDefault(IndexOf(Solo.SelectStageInfo)) ?? GetNextPlayStageInfo(_sortedStageInfos);

    // Without a view the screen stays empty, and header and footer lead away from it.
    void InitializeUI()
    {
        var selection = _store.GetSelectedStageInAreaInfo();
        if (_comSet.Get<PrefabLoader>(COM.PrefabLoader)!.instance is not { } root) UiLog.Fatal("Failed prefab load.");
        else if (!root.TryGet<OutGameSingleStageSelectView>(out var ui)) UiLog.Fatal("OutGameSingleStageSelectView not attached.");
        else if (selection is not { areaInfo: { } area, courseInfo: { } course }) UiLog.Fatal("course_info is null.");
        else if (Add<View>(COM.SceneView) is var list && !list.Initialize(ui)) UiLog.Fatal("Failed view initialize.");
        else
        {
            _view = list;
            list.SetRenderModeScreenSpaceCamera(camera, (int)rna.OutGame.Priority.StartContents, camera!.Near + rna.OutGame.PlaneDistanceOffset);
            list.SetAreaInfo(area);
            // The stage just opened is passed along so that its cell still looks locked until
            // StayAfterResult plays the unlocking. After GoOnUnsent it is null and no cell is held
            // back.
            list.SetStageInfos(_sortedStageInfos, Solo.PlayResultInfo.openStageInfo);
            ShowCourse(list, course, (SoloAreaType)area.mSoloArea.areaType);
            list.OnPressedCell = stage => UpdateSelectStageDisplay(stage);
            list.OnPressedButtonScoreboard = () => OpenPopupScoreboard(course);
            list.OnPressedButtonItemSelectToggle = ResetButtonControl;
            list.OnPressedButtonRanking = () => RequestReplaceScene(IDs.kSingleRanking, course.mSoloCourse.soloCourseId);
            list.OnPressedButtonSuperPlayList = OpenSuperPlayList;
            list.OnPressedButtonTour = () =>
                kernel.Popup.RequestPlayInDialog(TypeSingle.e_StageOnTourTitle, TypeSingle.e_StageOnTourText,
                    default, () => RequestReplaceScene(IDs.kTourTop), null);
        }
    }

    /// <summary>Shows the course at once, and again when the server has told the player's rank.</summary>
    static void ShowCourse(View list, SingleCourseInfo course, SoloAreaType areaType)
    {
        list.SetCourseInfo(course, areaType);
        // The server has just failed to take a play. Without a connection this request would repeat its message over the result.
        if (com.data.SoloResultStore.LoadPlayData() != null) return;
        com.outgame.ranking.Store ranking = new();
        ranking.SetRankingType(RankingFunctionType.eSoloCourse);
        ranking.FetchAroundUserRankingInfo(course.mSoloCourse.soloCourseId, rows =>
        {
            // With upper and lower at 0 the first row is taken as the player's own. An empty
            // answer leaves the rank as it was. The rank is stored before the view is tested,
            // since the answer may arrive after the screen has gone.
            if (rows is [var own, ..]) course.rank = own.ranking;
            if (list.IsAlive) list.SetCourseInfo(course, areaType);
        }, upper: 0, lower: 0);
    }

    void OpenPopupScoreboard(SingleCourseInfo course) => com.outgame.single.scoreboard.PopupScoreboard.Open(
        global::state.User.GetUserId(), course.mSoloCourse.soloCourseId, _comSet.Get<com.character.ThumbnailRender>(COM.CharaThumbnailRender)!,
        IDs.kSingleStageSelect, id => RequestReplaceScene(id));

    void OpenSuperPlayList()
    {
        // The session carries the course and the previewed stage to the next scene, so both are
        // set before the scene is requested.
        Solo.SelectSuperPlayStageInAreaInfo = _store.GetSelectedStageInAreaInfo();
        Solo.SelectSuperPlaySoloStageId = _currentPreviewSoloStageId;
        RequestReplaceScene(IDs.kSuperPlayList);
    }

    /// <param name="onLoadComplete">Runs when the stage's model is shown; at once when there is nothing new to show.</param>
    void UpdateSelectStageDisplay(SingleStageInfo? info, Action? onLoadComplete = null)
    {
        // Appended after the caller's action, so the buttons are reset last, for example after
        // GiveControlBack. It also makes the delegate non-null when the caller passed none.
        onLoadComplete += ResetButtonControl;
        var index = IndexOf(info);
        // The index is tested first, which protects the access to a null info. The callback still
        // has to run here, because StayAfterResult relies on it to give control back.
        if (index < 0 || info!.mSoloStage.soloStageId == _currentPreviewSoloStageId)
        {
            onLoadComplete();
            return;
        }
        // Taken from the list instead of the argument, which may come from an older read and hold
        // an outdated state.
        var stage = _sortedStageInfos[index];
        // Recorded before the model has loaded, so pressing the same cell again meanwhile does not
        // request it twice.
        _currentPreviewSoloStageId = stage.mSoloStage.soloStageId;
        _view?.UpdateSelectedStageInfo(stage);
        _store.SetSelectStageInfo(stage);
        _stageViewer.ShowSingleStage(index, onLoadComplete);
    }
}
