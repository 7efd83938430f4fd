/*
 * Runs the world map on views that are loaded elsewhere. SetAreaInfos comes first, because loading
 * already reads the event list; Initialize then takes the views and prepares each area, and PlayIn
 * starts the entrance and ends in an unlock sequence or a first selection. Taps go to
 * OnPointerDownAreaCell, which selects an area or asks for the course scene through
 * OnRequestReplaceScene. The selected id and the animation flag are shared by these paths and
 * decide what a tap means.
 */
using apinetwork;
using apinetwork.enums;
using com.data;
using com.gui;
using view.outgame.single.areaselect;
using view.outgame.single.areaselect.area;
using view.outgame.single.areaselect.route;
using Zarvo.Engine;
using static com.applicationtext.ApplicationText;
using static kx.gameplay.language.MessageDefine;
using static kx.gameplay.language.MessageDefine.TypeDefine;
using static state.Single;

namespace com.outgame.single.areaselect;

/// <summary>The logic of the world map: how each area looks, which one is selected, and what a tap does.</summary>
public partial class Controller : Component
{
    const float kFirstMoveSeconds = 0.6f, kMoveSeconds = 0.5f;

    OutGameSingleAreaSelectView? _sceneView;
    IReadOnlyDictionary<int, OutGameSingleAreaSelectAreaView> _areaViews = new Dictionary<int, OutGameSingleAreaSelectAreaView>();
    IReadOnlyDictionary<int, OutGameSingleAreaSelectRouteView> _routeViews = new Dictionary<int, OutGameSingleAreaSelectRouteView>();
    ScrollView? _scrollView;
    List<SingleAreaInfo> _normalAreaInfos = [], _eventAreaInfos = [];
    int _currentSelectedAreaId = -1;
    bool _isEvent, _isPlayingAreaSelectAnimation;

    public Action<scene.IDs, int>? OnRequestReplaceScene { get; set; }

    static state.Single Single => ActiveSession.System.single;

    /// <summary>Call it before the component loads.</summary>
    public void SetAreaInfos(List<SingleAreaInfo> normalAreaInfos, List<SingleAreaInfo> eventAreaInfos, bool isEvent)
    {
        _normalAreaInfos = normalAreaInfos;
        _eventAreaInfos = eventAreaInfos;
        _isEvent = isEvent;
    }

    /// <summary>The areas of the map that is shown.</summary>
    public List<SingleAreaInfo> GetSelectedAreaInfos() => _isEvent ? _eventAreaInfos : _normalAreaInfos;
    /// <summary>The areas of the other map.</summary>
    public List<SingleAreaInfo> GetNotSelectedAreaInfos() => _isEvent ? _normalAreaInfos : _eventAreaInfos;

    public void Initialize(
        OutGameSingleAreaSelectView? sceneView, IReadOnlyDictionary<int, OutGameSingleAreaSelectAreaView>? areaViews,
        IReadOnlyDictionary<int, OutGameSingleAreaSelectRouteView>? routeViews, ScrollView? scrollView, Camera? camera)
    {
        // One missing part leaves every field as it was, so after a failed first call PlayIn still
        // finds no scene view and takes its error path.
        if (sceneView == null || areaViews == null || routeViews == null || scrollView == null || camera == null)
        {
            UiLog.Error("Any component is null.");
            return;
        }
        _sceneView = sceneView;
        _areaViews = areaViews;
        _routeViews = routeViews;
        _scrollView = scrollView;

        sceneView.AddOnPointerDownEventToggleButton(ToggleEvent);
        sceneView.EventNotificationRoot.Active = GetNotSelectedAreaInfos().Exists(area => area.newArea);
        sceneView.TextTitle.SetTextId(_isEvent ? TypeSingle.e_AreaEvents : TypeSingle.e_AreaIslands);
        sceneView.TextButtonToggleEvent.SetTextId(_isEvent ? TypeSingle.e_AreaIslands : TypeSingle.e_AreaEvents);
        sceneView.InitializeMapRectangle();
        sceneView.SetVisible(true);

        foreach (var route in routeViews.Values) route.InstantiateDots();
        foreach (var area in GetSelectedAreaInfos()) InitializeAreaView(area);

        // This has to precede SetPosition, which does nothing while the scroll view has no
        // content.
        scrollView.Initialize(sceneView.Get(RectTransforms.MapViewport), sceneView.Get(RectTransforms.MapContent), camera);
        scrollView.SetPosition(Vec2.Zero);
        scrollView.SetOnChangedScaleEventListener(OnChangedScale);
        // Comes last, because the timer callbacks write through _areaViews to labels whose colours
        // InitializeAreaView has just chosen.
        StartTimers();
    }

    /// <param name="onCompleted">Comes after the last unlock animation, but does not wait for the move to the selected area.</param>
    public void PlayIn(Action? onCompleted)
    {
        // True before a successful Initialize and after Term. The callback still runs, so a caller
        // waiting for the entrance goes on.
        if (_sceneView == null)
        {
            UiLog.Error("_scene_view is null.");
            onCompleted?.Invoke();
            return;
        }
        _sceneView.PlayIn(() =>
        {
            com.outgame.popup.notification.NotificationController.Current?.OpenMissionNotificationPopup();
            if (_unlockAreaInfos.Count > 0) ShowUnlockedAreas(onCompleted);
            else
            {
                SelectInitialArea();
                onCompleted?.Invoke();
            }
        });
    }

    public void PlayOut(Action? onCompleted)
    {
        if (_sceneView == null) onCompleted?.Invoke();
        else _sceneView.PlayOut(onCompleted);
    }

    public void RequestReplaceScene(scene.IDs sceneId, int state) => OnRequestReplaceScene?.Invoke(sceneId, state);
    public void ResetButtonControl() => kernel.SceneManager.ResetButtonControl();

    /// <summary>Selects an area, or opens its courses when it is selected already. False when the tap is ignored.</summary>
    public bool OnPointerDownAreaCell(int areaId)
    {
        // A drag, a pinch and a travelling map all count as control. The select animation has a
        // length of its own, so its flag is asked as well.
        var isBusy = _scrollView == null || _scrollView.IsControllingMap() || _isPlayingAreaSelectAnimation;
        if (!isBusy && areaId == _currentSelectedAreaId)
        {
            Single.SetSelectAreaInfo(FindArea(areaId), skipSelect: false);
            RequestReplaceScene(scene.IDs.kSingleCourseSelect, areaId);
            return true;
        }
        // An ignored tap and a plain selection both reset the button control below; the branch
        // above, which asks for another scene, does not.
        if (!isBusy) SelectArea(areaId, null);
        ResetButtonControl();
        return !isBusy;
    }

    public void OnChangedScale(float scale)
    {
        foreach (var view in _areaViews.Values) view.SetScale(scale);
    }

    /// <summary>The area selected last, unless it is cleared and others are not; else the easiest open one; else the hardest cleared one.</summary>
    public static SingleAreaInfo? GetInitialSelectAreaInfo(List<SingleAreaInfo> areas, int lastAreaId)
    {
        // A missing result compares false both ways: it keeps areAllCleared false and also keeps
        // that area from being returned as the last one. Example: level 1 is cleared and past
        // eOpen, level 2 is eOpen with an uncleared result. If level 1 was selected last, it is
        // cleared while areAllCleared is false, so the search by level gives level 2. An empty
        // list gives null.
        const int completed = (int)SoloUserAreaStatus.eCompleted;
        var last = areas.Find(area => area.mSoloArea.soloAreaId == lastAreaId);
        var areAllCleared = areas.TrueForAll(area => area.iUserSoloAreaResult?.userAreaStatus >= completed);
        if (last != null && (areAllCleared || last.iUserSoloAreaResult?.userAreaStatus < completed)) return last;
        var byLevel = areas.OrderBy(area => area.mSoloArea.level).ToList();
        return byLevel.Find(area => area.state == AreaState.eOpen) ?? byLevel.FindLast(area => area.state > AreaState.eOpen);
    }

    /// <summary>
    /// Without a scroll view OnPointerDownAreaCell counts as busy, so late taps are ignored after
    /// this, and without a scene view PlayOut completes at once.
    /// </summary>
    protected override void Term()
    {
        _eventTimerComSet.Term();
        OnRequestReplaceScene = null;
        _sceneView = null;
        _scrollView = null;
    }

    static TextMessage NameOf(SingleAreaInfo area) => new(e_Single, area.mSoloArea.nameTextId);

    /// <summary>
    /// Looks only in the map that is shown, so an id from the other map gives null.
    /// </summary>
    SingleAreaInfo? FindArea(int areaId) => GetSelectedAreaInfos().Find(area => area.mSoloArea.soloAreaId == areaId);

    void InitializeAreaView(SingleAreaInfo area)
    {
        var id = area.mSoloArea.soloAreaId;
        // An area needs both a view and a route; with one missing it gets no tap listener, no
        // texts and no visibility here.
        if (!_areaViews.TryGetValue(id, out var view) || !_routeViews.TryGetValue(id, out var route)) return;
        view.AddPointerDownEventListener(() => OnPointerDownAreaCell(id));
        view.InitState(area.state);
        view.InitEvent(_isEvent);
        if (_isEvent) ShowEventPeriod(area.mSoloArea, view.TextCountdownTimer);

        // An area in state eOpen that is also in _unlockAreaInfos gives true here.
        // PlayUnlockAnimation releases it later, which is why SetUnlockAreaInfos has to come
        // before Initialize.
        var isLocked = area.state == AreaState.eLock || _unlockAreaInfos.Exists(opened => opened.mSoloArea.soloAreaId == id);
        view.InitLocked(isLocked);
        route.InitLocked(isLocked);

        view.TextAreaName.SetText(NameOf(area));
        view.TextLevelNamber.SetTextId(TypeSingle.e_Area_Level, area.mSoloArea.level);
        if (FindArea(area.mSoloArea.precedenceAreaId) is { } before)
            view.TextUnlockCondition.SetTextId(TypeSingle.e_AreaLockedText, NameOf(before));
        view.SetVisibleBadgeTour(area.tourArea);
        view.SetVisibleBadgeSuperPlay(area.newReplay);
        view.SetActiveNewIcon(area.newArea);
        view.SetVisible(true);
    }

    void SelectInitialArea()
    {
        // An extra area is not on the map: the normal area of its group stands for it.
        var isExtra = Single.SelectAreaInfo?.mSoloArea.areaType == (int)SoloAreaType.eExtraArea;
        var paired = isExtra ? Single.GetSelectedRelationArea(SoloAreaType.eNormalArea) : null;
        // The paired island replaces the stored id only for an extra area that has one; otherwise
        // Single.SelectAreaId is used.
        var area = GetInitialSelectAreaInfo(GetSelectedAreaInfos(), paired?.mSoloArea.soloAreaId ?? Single.SelectAreaId);
        if (area == null || !_areaViews.TryGetValue(area.mSoloArea.soloAreaId, out var view)) return;
        _scrollView?.MoveToWorldPosition(view.GetWorldPosition(), kFirstMoveSeconds, null);
        SelectArea(area.mSoloArea.soloAreaId, null);
    }

    /// <param name="onExtraAreaOpen">Runs when the map has arrived at the area.</param>
    void SelectArea(int areaId, Action? onExtraAreaOpen)
    {
        if (areaId != _currentSelectedAreaId) _areaViews.GetValueOrDefault(_currentSelectedAreaId)?.PlayDeselectAnimation(null);
        _currentSelectedAreaId = areaId;

        // Without a view or a scroll view nothing moves, but the callback still runs, so a popup
        // that waits for it appears. The music is requested in either case.
        if (_areaViews.TryGetValue(areaId, out var view) && _scrollView != null)
        {
            // The animation and the travel start together and end separately: this flag covers the
            // first, the scroll view's mode the second. Only the end of the animation removes the
            // new icon and reports the area to Single.
            _isPlayingAreaSelectAnimation = true;
            view.PlaySelectAnimation(() =>
            {
                view.SetActiveNewIcon(false);
                Single.SetAreaSelected(areaId);
                _isPlayingAreaSelectAnimation = false;
            });
            _scrollView.MoveToWorldPosition(view.GetWorldPosition(), kMoveSeconds, onExtraAreaOpen);
        }
        else onExtraAreaOpen?.Invoke();
        kernel.Global.soundmanager?.BGM.Play(SoloAreaStore.GetBGM(areaId), stopOther: true);
    }

    void ToggleEvent()
    {
        if (!_isEvent && _eventAreaInfos.Count == 0)
        {
            PopupMessage.Open(TypeSingle.e_NoEventTitle, TypeSingle.e_NoEventText);
            return;
        }
        // _isEvent is not switched here. The chosen map is left in Single before the area scene is
        // requested anew.
        Single.AreaSelectCurrentAreaType = _isEvent ? SoloAreaType.eNormalArea : SoloAreaType.eEventArea;
        RequestReplaceScene(scene.IDs.kSingleAreaSelect, scene.Scene.kFirstSetupState);
    }
}
