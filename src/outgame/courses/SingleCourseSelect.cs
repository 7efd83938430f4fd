/*
 * Runs the scene that lists an area's courses. Its phases first add the components and request the
 * course ranks, then wait for both, then build the view and one CellView per container, and
 * finally wait for the view to load. SelectCell handles taps: the first selects a course, the next
 * on the same course goes to CourseDecision, which the footer's button also reaches. Choices are
 * stored in the session state before the next scene is requested, and that state is also how this
 * scene knows which course to select when the player returns.
 */
using apinetwork;
using apinetwork.enums;
using com.gui;
using com.hud.popup;
using com.outgame.basic;
using com.outgame.gui;
using com.outgame.single;
using com.outgame.single.courseselect;
using kx.gameplay.com;
using view.outgame.single.courseselect;
using Zarvo.Engine;
using static com.applicationtext.ApplicationText;
using static kx.gameplay.language.MessageDefine;
using static kx.gameplay.language.MessageDefine.TypeDefine;
using static state.Single;
using SingleState = state.Single;

namespace scene;

/// <summary>Lists the courses of the selected area. A tap selects one; a second tap or the footer's button opens its stages.</summary>
public class SingleCourseSelect : outgame.Base
{
    public const string PrefabName = "ui/single/single_course_list/single_course_list";

    readonly Set<COM> _comSet = new();
    /// <summary>
    /// Cells by course id. A course without a container is missing here, so lookups must allow for
    /// null.
    /// </summary>
    readonly Dictionary<int, CellView> _cellViewTable = [];
    View? _view;
    Store _store = null!;
    List<SingleCourseInfo> _courseInfos = [];
    SingleCourseInfo? _currentSelectCourseInfo;
    /// <summary>
    /// _unlockedCourseId stays -1 unless a play that has just ended opened a course.
    /// </summary>
    int _areaId, _unlockedCourseId = -1;
    /// <summary>
    /// _finishGetRanking is set by the ranking callback and releases the first wait.
    /// _inSelectAnimation is true while the previous cell plays its deselection, and taps select
    /// nothing during that time.
    /// </summary>
    bool _finishGetRanking, _inSelectAnimation;

    public enum COM { PrefabLoader, SceneView, Store, LifeInfineteTimer, Max }

    static SingleState Single => ActiveSession.System.single;

    /// <summary>
    /// The order is fixed: the view is built from the prefab, and the cells from the courses, that
    /// the first two phases provide. A view added in the third phase needs a wait of its own.
    /// </summary>
    protected override bool SetupPhase() =>
        AddPhase(PhaseCategories.Initialize, InitialLoadPhase) && AddPhase(PhaseCategories.Initialize, WaitInitialLoadPhase)
        && AddPhase(PhaseCategories.Initialize, AfterInitialLoadPhase) && AddPhase(PhaseCategories.Initialize, WaitViewLoadPhase);

    protected override void Process() => _comSet.Process();

    protected override void PlayIn(Action? onCompleted)
    {
        if (_view == null)
        {
            // Completion is reported even without a view, so that whoever waits for the animation
            // isn't held up.
            onCompleted?.Invoke();
            UiLog.Error($"{typeof(View).FullName} is null");
            return;
        }
        _view.PlayIn(() =>
        {
            com.outgame.popup.notification.NotificationController.Current?.OpenMissionNotificationPopup();
            // The timer is handed over only if the footer shows the single-player content. It was
            // loaded during the phases.
            if (_footer.GetCurrentFooterCenterButtonContent() is SingleFooterCenterButtonContent center)
                center.SetTimer(_comSet.Get<CountdownTimer>(COM.LifeInfineteTimer));
            // With -1 there is no cell to find, so the unlock animation plays only for a course
            // that has just been opened.
            _cellViewTable.GetValueOrDefault(_unlockedCourseId)?.PlayUnlockAnimation(null);
            onCompleted?.Invoke();
        });
    }

    protected override void PlayOut(Action? onCompleted)
    {
        if (_view == null) onCompleted?.Invoke();
        else _view.PlayOut(onCompleted);
    }

    protected override void SceneBaseTerm()
    {
        _comSet.Term();
        _view = null;
    }

    bool InitialLoadPhase(float time_step, out bool completed)
    {
        // Before the courses and their ranks are read: the end of a play builds the lists anew.
        if (Single.PlayResultInfo is { state: ResultState.ePlayEnd } play)
        {
            // Only the id is kept, because the cells work with the course objects read further
            // down.
            _unlockedCourseId = play.openCouseInfo?.mSoloCourse.soloCourseId ?? -1;
            Single.ResultEnd();
        }
        _footer.OnPressedButtonCenter(DecideSelectedCourse);
        _comSet.Init((int)COM.Max);
        _store = _comSet.Add<Store>(COM.Store, true)!;
        _comSet.Add<PrefabLoader>(COM.PrefabLoader, true)!.LoadInstance(PrefabName, null);
        _comSet.Add<CountdownTimer>(COM.LifeInfineteTimer, true);
        // Null means that no area is selected. The assignment in the return below reports failure
        // and leaves the phase incomplete.
        if (_store.GetCourseInfos() is not { } courseInfos)
        {
            UiLog.Fatal("_course_infos is null.");
            return completed = false;
        }
        _courseInfos = courseInfos;
        _areaId = Single.SelectAreaId;
        FetchCourseRanks();
        return completed = true;
    }

    bool WaitInitialLoadPhase(float time_step, out bool completed)
    {
        _comSet.Process();
        // Waits for the ranks as well as the components, so the cells are created after
        // SetCourseRank has run.
        completed = _finishGetRanking && _comSet.IsAllComponentsInitialized();
        return true;
    }

    bool AfterInitialLoadPhase(float time_step, out bool completed)
    {
        InitializeUI();
        // Has to follow InitializeUI, since the initial choice looks for a course that has a cell.
        SelectCell(GetInitialSelectCourseInfo());
        var areaType = (SoloAreaType)Single.SelectAreaInfo!.mSoloArea.areaType;
        var relation = Single.GetRelationArea();
        // The notification appears only in a normal area, and only while its related area is both
        // new and open.
        _view?.SetModeChangeButton(areaType, areaType == SoloAreaType.eNormalArea && relation is { newArea: true, state: AreaState.eOpen });
        if (relation == null) _view?.HideModeChangeButton();
        return completed = true;
    }

    bool WaitViewLoadPhase(float time_step, out bool completed)
    {
        _comSet.Process();
        completed = _comSet.IsAllComponentsInitialized();
        return true;
    }

    void FetchCourseRanks()
    {
        var ranking = new com.outgame.ranking.Store();
        ranking.SetRankingType(RankingFunctionType.eSoloCourse);
        ranking.FetchSoloCourseRankingList(_areaId, rows =>
        {
            // A null result counts as an empty list. The flag is set regardless, otherwise the
            // loading phase would wait forever.
            foreach (var row in rows ?? []) Single.SetCourseRank(row.soloCourseId, row.ranking);
            _finishGetRanking = true;
            ranking.Shutdown();
        });
    }

    /// <summary>
    /// Each failure is logged and leaves _view null. That is why later calls use a null check and
    /// PlayIn has a branch for it.
    /// </summary>
    void InitializeUI()
    {
        if (_comSet.Get<PrefabLoader>(COM.PrefabLoader)!.instance is not { } root) UiLog.Fatal("Failed prefab load.");
        else if (!root.TryGet<OutGameSingleCourseSelectView>(out var ui)) UiLog.Fatal("OutGameSingleCourseSelectView not attached.");
        else if (_comSet.Add<View>(COM.SceneView, true) is not { } view || !view.Initialize(ui, Single.SelectAreaInfo, _courseInfos))
            UiLog.Fatal("Failed view initialize.");
        else
        {
            _view = view;
            view.OnPressedButtonReward(OpenPopupReward);
            view.OnPressedButtonChangeMode(ChangeMode);
            InstantiateCourseCells(view.GetCellTemplate()!, view.GetCellContainers()!);
        }
    }

    // Courses beyond the last container get no cell.
    void InstantiateCourseCells(OutGameSingleCourseSelectCellView template, RectNode[] containers)
    {
        foreach (var (course, container) in _courseInfos.Zip(containers))
        {
            var id = course.mSoloCourse.soloCourseId;
            var ui = template.Copy(container);
            ui.Node.Active = true;
            var cell = _cellViewTable[id] = new();
            // The last argument marks the course that has just been opened, the same one whose
            // unlock animation PlayIn starts later.
            cell.Initialize(ui, _store.GetStageInAreaInfo(id), id == _unlockedCourseId);
            cell.OnPressedCell(SelectCell);
            cell.OnPressedButtonRanking(RequestTransitionRanking);
        }
        // Only after the loop, as each cell is copied from this node.
        template.Node.Destroy();
    }

    /// <summary>The course that a play has opened, else the one from whose stages or ranking the player comes back, else the last open one.</summary>
    SingleCourseInfo? GetInitialSelectCourseInfo()
    {
        // Who comes back arrives without a state; the map gives one.
        var leftCourseId = state == kFirstSetupState ? Single.SelectCourseId : -1;
        // In order of preference. An id of -1 stands for no course, so that entry comes out null
        // and the next one is tried.
        SingleCourseInfo?[] choices =
        [
            _courseInfos.Find(course => course.mSoloCourse.soloCourseId == _unlockedCourseId),
            _courseInfos.Find(course => course.mSoloCourse.soloCourseId == leftCourseId),
            _courseInfos.FindLast(course => course.state != CourseState.eLock),
        ];
        // Takes the first choice that has a cell: if the newly opened course lies beyond the last
        // container, the course left earlier is next. If none qualifies it falls back to the first
        // course, and to null for an empty list.
        return choices.FirstOrDefault(course => CellOf(course) != null) ?? _courseInfos.FirstOrDefault();
    }

    CellView? CellOf(SingleCourseInfo? course) => course == null ? null : _cellViewTable.GetValueOrDefault(course.mSoloCourse.soloCourseId);

    /// <summary>
    /// Courses are compared by id, so a second tap is recognised even if another object describes
    /// the same course. A null course, or a tap during the animation, only resets the button
    /// control.
    /// </summary>
    void SelectCell(SingleCourseInfo? courseInfo)
    {
        if (!_inSelectAnimation && courseInfo != null)
        {
            if (courseInfo.mSoloCourse.soloCourseId == _currentSelectCourseInfo?.mSoloCourse.soloCourseId)
            {
                CourseDecision(courseInfo);
                return;
            }
            var previous = CellOf(_currentSelectCourseInfo);
            _currentSelectCourseInfo = courseInfo;
            // Set only if there is a previous cell, since its callback is what clears the flag. It
            // is set before the animation starts, so a callback that comes at once still has the
            // last word.
            _inSelectAnimation = previous != null;
            previous?.PlaySelectAnimation(false, () => _inSelectAnimation = false);
            CellOf(courseInfo)?.PlaySelectAnimation(true, null);
        }
        ResetButtonControl();
    }

    void DecideSelectedCourse() => CourseDecision(_currentSelectCourseInfo);

    void CourseDecision(SingleCourseInfo? courseInfo)
    {
        if (courseInfo == null || CellOf(courseInfo) is not { } cell)
        {
            UiLog.Error(courseInfo == null ? "course_info is null" : "cell_view not found : " + courseInfo.mSoloCourse.soloCourseId);
            // A tap uses up the action of the footer's button, so it is registered again here.
            // Without this the button would do nothing after a failed decision.
            _footer.ResetPressCenterButtonAction(DecideSelectedCourse);
            ResetButtonControl();
            return;
        }
        // Stops further taps between the decision and the change of scene.
        _view?.EnableInteraction(false);
        cell.PlayDecisionAnimation(null);
        // The course and its stages are stored before the scene is requested. The course is also
        // what GetInitialSelectCourseInfo finds when the player comes back.
        Single.SetSelectCourseInfo(courseInfo);
        Single.SetStageListInSelectCourse(_store.GetStageInAreaInfo(courseInfo.mSoloCourse.soloCourseId).infoList);
        RequestReplaceScene(IDs.kSingleStageSelect);
    }

    void RequestTransitionRanking(SingleCourseInfo? courseInfo)
    {
        if (courseInfo == null) return;
        _view?.EnableInteraction(false);
        // Stored here too, so that a return from the ranking selects the same course again.
        Single.SetSelectCourseInfo(courseInfo);
        RequestReplaceScene(IDs.kSingleRanking);
    }

    void OpenPopupReward() => kernel.Popup.RequestPlayIn<PopupReward>(FrameType.Simple, HeaderType.Simple, (popup, content) =>
    {
        popup.Header!.SetTitle(GetAreaName(_areaId));
        content.SetupAreaReward(_areaId);
    });

    /// <summary>Goes from a normal area to the extra area of its group, or back.</summary>
    void ChangeMode()
    {
        var relation = Single.GetRelationArea();
        // An unlocked counterpart becomes the selected area and this same scene is loaded anew.
        // Its area id is passed as the state, so the course left earlier is not preselected there.
        if (relation is { state: not AreaState.eLock })
        {
            Single.SetSelectAreaInfo(relation, skipSelect: false);
            RequestReplaceScene(IDs.kSingleCourseSelect, relation.mSoloArea.soloAreaId);
        }
        else if (relation != null && GetAreaName(relation.mSoloArea.precedenceAreaId) is { } name)
            PopupMessage.Open(TypeSingle.e_AreaLockedTitle, new(TypeSingle.e_AreaLockedText, name));
        else ResetButtonControl();
    }

    /// <summary>
    /// Null when the area is not in the session's list.
    /// </summary>
    static TextMessage? GetAreaName(int areaId) =>
        Single.GetAreaInfo().Find(info => info.mSoloArea.soloAreaId == areaId) is { } area ? new(e_Single, area.mSoloArea.nameTextId) : null;
}
