using apinetwork;
using apinetwork.enums;
using com.outgame.single.areaselect;
using com.tutorial;
using kx.gameplay.com;
using static state.Single;

namespace scene;

/// <summary>The world map of single play. It shows either the normal or the event areas, and is replaced by itself to show the others.</summary>
public class SingleAreaSelect : outgame.Base, IBeforePlayReceiver
{
    readonly Set<COM> _comSet = new();
    ViewLoader? _viewLoader;
    Controller? _controller;
    ScrollView? _scrollView;
    int _waitFrameForGuiBuild = 1;

    public enum COM { ViewLoader, Controller, ScrollView, Max }

    public BeforePlayReceiverType GetTutorialType() => BeforePlayReceiverType.SceneSingleAreaSelecting;

    /// <summary>Stops the scrolling for the rest of this scene's life.</summary>
    public bool BeforeTutorialPlay()
    {
        _scrollView?.SetEnable(false);
        return true;
    }

    protected override bool SceneBaseBeforeLoad()
    {
        var single = ActiveSession.System.single;
        single.LoadLocalData();
        // First, because the end of a play can bring hidden areas into the lists.
        var unlockAreaInfos = Controller.GetUnlockAreaInfos();
        var normalAreaInfos = GetStartedAreas(SoloAreaType.eNormalArea);
        var eventAreaInfos = GetStartedAreas(SoloAreaType.eEventArea);
        if (eventAreaInfos.Count == 0) single.AreaSelectCurrentAreaType = SoloAreaType.eNormalArea;
        var isEvent = single.AreaSelectCurrentAreaType == SoloAreaType.eEventArea;

        _comSet.Init((int)COM.Max);
        _viewLoader = _comSet.Add<ViewLoader>(COM.ViewLoader, true)!;
        _viewLoader.InitializeArea(isEvent ? eventAreaInfos : normalAreaInfos, isEvent, camera);
        _scrollView = _comSet.Add<ScrollView>(COM.ScrollView, true);
        _controller = _comSet.Add<Controller>(COM.Controller, true)!;
        _controller.SetAreaInfos(normalAreaInfos, eventAreaInfos, isEvent);
        _controller.SetUnlockAreaInfos(unlockAreaInfos);
        _controller.OnRequestReplaceScene = RequestReplaceScene;
        return true;
    }

    protected override bool SceneBaseWaitLoading()
    {
        _comSet.Process();
        if (!_comSet.IsAllComponentsInitialized() || _waitFrameForGuiBuild-- > 0) return false;
        _controller!.Initialize(_viewLoader!.SceneView, _viewLoader.AreaViews, _viewLoader.RouteViews, _scrollView, camera);
        return true;
    }

    protected override void PlayIn(Action? onCompleted)
    {
        if (_controller == null) onCompleted?.Invoke();
        else _controller.PlayIn(() =>
        {
            _scrollView?.InitializeTouchManager();
            onCompleted?.Invoke();
        });
    }

    protected override void PlayOut(Action? onCompleted)
    {
        if (_controller == null) onCompleted?.Invoke();
        else _controller.PlayOut(onCompleted);
    }

    protected override void Process() => _comSet.Process();
    protected override void LateProcess() => _comSet.LateProcess();

    protected override void SceneBaseTerm()
    {
        _comSet.Term();
        _viewLoader = null;
        _controller = null;
        _scrollView = null;
    }

    static List<SingleAreaInfo> GetStartedAreas(SoloAreaType type) => ActiveSession.System.single.GetAreaInfo()
        .FindAll(info => info.mSoloArea.areaType == (int)type && info.mSoloArea.areaStartDatetime <= ActiveSession.Now);
}
