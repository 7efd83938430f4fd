using com.tutorial;
using kx.core;
using Zarvo.Engine;

namespace com.hud.popup;

/// <summary>
/// Opens and closes the modal popups, one step at a time, and blocks touches meanwhile. Up to nine are open at once, and only the top one
/// can be closed. Callers go through <see cref="kernel.Popup"/>. Before it has started every operation is false.
/// </summary>
public partial class Manager : Component
{
    public const string RootName = "popup_manager";
    public const int CountOverPopup = 9, CountFrame = 9, CountHeader = 9;

    public enum COMType { HeaderSet, FrameSet, ContentSet, Stack, Filter, ScreenFilter, Max }

    public readonly record struct OpeningPopupRequest(FrameType Frame, HeaderType Header, Popup Popup);

    readonly kx.gameplay.com.Set<COMType> _comSet = new();
    readonly Queue<OpeningPopupRequest> _openingRequestQueue = [];
    readonly Stack _stack = new(CountOverPopup);
    Node? _root;
    HeaderSet _headerSet = null!;
    FrameSet _frameSet = null!;
    ContentSet _contentSet = null!;
    Filter _filter = null!;
    RectangleFilter _screenFilter = null!;
    bool _isRunning, _isWaiting, _requestPlayOutAll;
    Action? _afterPlayOutAll;

    /// <summary>Creates a content, which starts loading at once and lives until it is deleted.</summary>
    public bool AddContent<T>([NotNullWhen(true)] out T? content) where T : Content, new()
    {
        content = null;
        return _isRunning && _contentSet.AddContent(out content);
    }

    public bool DeleteContent(Content? content) => _isRunning && _contentSet.DeleteContent(content);

    /// <summary>Queues a popup for an existing content. When it has to be dropped later, none of its callbacks runs.</summary>
    /// <param name="onCompletedLoadContent">Comes just before it plays in: the place to set title, labels and buttons.</param>
    public bool RequestPlayIn(
        FrameType frameType, HeaderType headerType, Content? content, Action? onCompletedLoadContent, Action? onCompletedPlayIn,
        Action? onCompletedPlayOut, [NotNullWhen(true)] out Popup? popup)
    {
        popup = _isRunning ? new() : null;
        if (popup == null || content == null || !popup.Initialize(content)) return false;
        popup.BeforePlayInEvent = _ => OnBeforePlayIn(content, onCompletedLoadContent);
        popup.CompletedPlayInEvent = opened => OnCompletedPlayInPopup(opened, onCompletedPlayIn);
        popup.CompletedPlayOutEvent = closed => OnCompletedPlayOutPopup(closed, onCompletedPlayOut);
        popup.ClickPositiveButtonEvent = _ => content.NotifyClickPositiveButton();
        popup.ClickNegativeButtonEvent = _ =>
        {
            if (!content.IsWaitingForServer) content.NotifyClickNegativeButton();
        };
        popup.ClickCancelButtonEvent = _ =>
        {
            if (content.IsWaitingForServer) return;
            content.NotifyClickCancelButton();
            RequestPlayOut();
        };
        _openingRequestQueue.Enqueue(new(frameType, headerType, popup));
        return true;
    }

    /// <summary>Queues a popup for a new content, which is deleted when the popup has played out.</summary>
    public bool RequestPlayIn<T>(
        FrameType frameType, HeaderType headerType, Action? onCompletedLoadContent, Action? onCompletedPlayIn, Action? onCompletedPlayOut,
        [NotNullWhen(true)] out Popup? popup) where T : Content, new()
    {
        popup = null;
        if (!AddContent<T>(out var content)
            || !RequestPlayIn(frameType, headerType, content, onCompletedLoadContent, onCompletedPlayIn, onCompletedPlayOut, out popup)) return false;
        popup.MarkDeletingAfterPlayOut = true;
        return true;
    }

    /// <summary>Closes the top popup. While one opens or closes, the request is dropped.</summary>
    public bool RequestPlayOut()
    {
        if (_isRunning) SendRequest(Events.RequestClosingPopup);
        return _isRunning;
    }

    /// <summary>
    /// Closes the popup that shows this content, as soon as it is the top one; false when it is not open. This is for whoever has waited,
    /// as for an answer of the server: meanwhile the player may have closed it or opened another.
    /// </summary>
    public bool RequestPlayOut(Content content)
    {
        if (!_isRunning || _stack.Find(content) is not { } popup) return false;
        popup.MustClose = true;
        return true;
    }

    /// <summary>Closes the open popups from the top down and then runs the action; at once when none is open.</summary>
    public bool RequestPlayOutAll(Action? onCompleted)
    {
        if (!_isRunning) return false;
        if (_stack.Count == 0 && !_requestPlayOutAll)
        {
            onCompleted?.Invoke();
            return true;
        }
        _afterPlayOutAll += onCompleted;
        if (!_requestPlayOutAll) RequestPlayOut();
        _requestPlayOutAll = true;
        return true;
    }

    public bool HasOpenPopup => TopPopup != null;
    public Popup? TopPopup => _isRunning ? _stack.Top : null;

    /// <summary>Whether nothing opens or closes. A request counts from the next update on.</summary>
    public bool IsWaiting(out bool isWaiting)
    {
        isWaiting = _isWaiting;
        return _isRunning;
    }

    public bool IsClosable(out bool isClosable) => IsWaiting(out isClosable);

    protected override bool SetupPhase() =>
        AddPhase(PhaseCategories.Initialize, InitializeCOMSetPhase) && AddPhase(PhaseCategories.Initialize, WaitInitializeCOMSetPhase)
        && AddPhase(PhaseCategories.RealtimeUpdate, ProcessPhase) && AddPhase(PhaseCategories.RealtimeUpdate, ProcessRequestPhase);

    protected override void Term()
    {
        _isRunning = false;
        _isWaiting = false;
        _afterPlayOutAll = null;
        _openingRequestQueue.Clear();
        _requestQueue.Clear();
        Display.UpdateScreenOrientationEvent -= OnUpdateScreenOrientation;
        _comSet.Term();
        _root?.Destroy();
    }

    // The contents come first, so that they end before the frames in which they lie.
    bool InitializeCOMSetPhase(float time_step, out bool completed)
    {
        _root = World.Add(new Node(RootName));
        _comSet.Init((int)COMType.Max);
        _contentSet = _comSet.Add<ContentSet>(COMType.ContentSet, true)!;
        _frameSet = _comSet.Add<FrameSet>(COMType.FrameSet, false)!;
        _headerSet = _comSet.Add<HeaderSet>(COMType.HeaderSet, false)!;
        _filter = _comSet.Add<Filter>(COMType.Filter, false)!;
        _screenFilter = _comSet.Add<RectangleFilter>(COMType.ScreenFilter, true)!;
        _frameSet.Initialize(CountFrame, _root);
        _headerSet.Initialize(CountHeader, _root);
        return completed = true;
    }

    bool WaitInitializeCOMSetPhase(float time_step, out bool completed)
    {
        _comSet.Process();
        completed = _isRunning = _comSet.IsAllComponentsInitialized();
        if (!completed) return !_comSet.IsFailed(out _);
        SetupTransitions();
        Display.UpdateScreenOrientationEvent += OnUpdateScreenOrientation;
        return true;
    }

    void OnUpdateScreenOrientation(ScreenOrientation previous, ScreenOrientation current) => _stack.NotifyUpdateScreenOrientation(current);
}
