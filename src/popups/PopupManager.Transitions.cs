using com.gui;
using kx.gameplay;
using Zarvo.Engine;
using Step = kx.gameplay.Phase.PhaseCallback;

namespace com.hud.popup;

// Every step of opening and closing is an event in one queue, and one event is taken each frame. Do not shorten this: the end of an
// entrance is queued before the caller's code runs, so a close that this code asks for comes after it and is accepted.
public partial class Manager
{
    /// <summary>The sorting order of the first popup. Each lies 2 above the one below it, with the filter between them.</summary>
    const int FirstSortingOrder = (int)rna.OutGame.Priority.PopupBase + 1;

    public enum States { Waiting, PrepareOpeningPopup, OpeningPopup, ClosingPopup, ClosingFilter, AfterPlayOutPopup }

    public enum Events
    {
        RequestOpeningFilter, CompletedOpeningFilter, CompletedLoadingContent, CompletedOpeningPopup, RequestClosingPopup,
        CompletedPlayOutPopup, CompletedClosingFilter, DroppedPopup,
    }

    /// <param name="Phase">What runs each frame once the event is accepted.</param>
    readonly record struct EventRequest(Events Event, Step? Phase);

    readonly Queue<EventRequest> _requestQueue = [];
    readonly FSM _fsm = new();
    readonly kx.gameplay.Phase _phase = new();
    Patience _patience;
    bool _needSkip;

    void SetupTransitions()
    {
        (States From, Events Event, States To, Func<bool> Action)[] transitions =
        [
            (States.Waiting, Events.RequestOpeningFilter, States.PrepareOpeningPopup, RequestOpeningFilter),
            (States.PrepareOpeningPopup, Events.CompletedOpeningFilter, States.PrepareOpeningPopup, () => true),
            (States.PrepareOpeningPopup, Events.CompletedLoadingContent, States.OpeningPopup, OpenPopup),
            (States.PrepareOpeningPopup, Events.DroppedPopup, States.ClosingFilter, ProcessFilterAfterPlayingOut),
            (States.OpeningPopup, Events.CompletedOpeningPopup, States.Waiting, () => true),
            (States.Waiting, Events.RequestClosingPopup, States.ClosingPopup, ClosePopup),
            (States.ClosingPopup, Events.CompletedPlayOutPopup, States.ClosingFilter, ProcessFilterAfterPlayingOut),
            (States.ClosingFilter, Events.CompletedClosingFilter, States.Waiting, ReleaseTapLock),
        ];
        _fsm.Init();
        _fsm.SetSecurityLevel(FSM.SecurityLevels.Low);
        foreach (var (from, ev, to, action) in transitions) _fsm.AddTransition((int)from, (int)ev, (int)to, (_, _) => action(), null);
        _fsm.SetFirstState((int)States.Waiting);
        _phase.RequestPhase(WaitingPhase);
        _filter.CompletedPlayInEvent = () => SendRequest(Events.CompletedOpeningFilter, WaitingPlayablePopupPhase);
        _filter.CompletedPlayOutEvent = () => SendRequest(Events.CompletedClosingFilter, WaitingPhase);
    }

    void SendRequest(Events ev, Step? phase = null)
    {
        _requestQueue.Enqueue(new(ev, phase));
        _needSkip = true;
        _isWaiting = false;
        _screenFilter.FilteringScreen();
    }

    // A phase runs only once the events are taken, so that it never acts on a state that is about to change.
    bool ProcessPhase(float time_step, out bool completed)
    {
        _comSet.Process();
        if (_requestQueue.Count == 0) _phase.Process();
        return completed = true;
    }

    bool ProcessRequestPhase(float time_step, out bool completed)
    {
        completed = true;
        if (!_requestQueue.TryDequeue(out var request)) return true;
        if (_fsm.Update((int)request.Event)) _phase.RequestPhase(request.Phase);
        else if (request.Event == Events.RequestClosingPopup) ReleaseTapLock();
        return true;
    }

    void WaitingPhase()
    {
        if (_needSkip) _needSkip = false;
        else if (_requestPlayOutAll) ContinuePlayOutAll();
        else if (_stack.Top is { MustClose: true }) RequestPlayOut();
        else if (_openingRequestQueue.TryDequeue(out var request)) StartOpening(request);
        else if (!_isWaiting)
        {
            _isWaiting = true;
            _screenFilter.DetachFilter();
        }
    }

    void ContinuePlayOutAll()
    {
        if (_stack.Count > 0)
        {
            RequestPlayOut();
            return;
        }
        var actions = _afterPlayOutAll;
        _requestPlayOutAll = false;
        _afterPlayOutAll = null;
        actions?.Invoke();
    }

    void StartOpening(OpeningPopupRequest request)
    {
        var popup = request.Popup;
        popup.MinSortingOrder = _stack.Top?.SortingOrder + 2 ?? 0;
        if (RequestOpeningPopup(request) && _stack.PushPopup(popup))
        {
            SendRequest(Events.RequestOpeningFilter);
            return;
        }
        UiLog.Error("Failed to request");
        ReleasePopup(popup);
        ReleaseTapLock();
        // The filter has stayed up only for this popup.
        if (_stack.Count == 0 && _openingRequestQueue.Count == 0) _filter.PlayOut();
    }

    bool RequestOpeningPopup(OpeningPopupRequest request)
    {
        if (_stack.Count == CountOverPopup) return UiLog.Fail("upper-limited over popup size");
        if (!_frameSet.BorrowFrame(request.Frame, out var frame)) return UiLog.Fail("failed to borrow a frame");
        request.Popup.SetFrame(frame);
        frame.SetSortingOrderEvent = order =>
        {
            _filter.SetSortingOrder(order - 1);
            _filter.SetDimming(frame.Dimming);
        };
        frame.SetRenderModeAsScreenSpaceOverlayEvent = () => _filter.SetRenderModeAsOverlay();
        frame.SetRenderModeAsCameraSpaceEvent = (camera, _) => _filter.SetRenderModeAsCameraSpace(camera);
        return _headerSet.BorrowHeader(request.Header, out var header) ? request.Popup.SetHeader(header) : UiLog.Fail("failed to borrow a header");
    }

    // A filter that is shown already reports its entrance at once.
    bool RequestOpeningFilter()
    {
        _patience.Reset();
        return _stack.Top!.SetSortingOrder(FirstSortingOrder + 2 * (_stack.Count - 1))
            && (_filter.PlayIn() || UiLog.Fail("failed to play in the filter"));
    }

    void WaitingPlayablePopupPhase()
    {
        var popup = _stack.Top!;
        if (popup.Content!.HasFailed) DropTop("its content failed");
        else if (popup.IsPlayable(out var isPlayable) && isPlayable)
        {
            popup.SetRenderAsScreenSpaceOverlay();
            SendRequest(Events.CompletedLoadingContent);
        }
        else if (_patience.IsOver(kFPS))
        {
            // All popups close for a change of scene, and the scene that ends may be the one that would have brought this popup's data.
            if (_requestPlayOutAll) DropTop("all popups close, and it is not ready");
            else _patience.LogWaiting(dna.LogChannel.kCOM, "A popup", [popup.Content.DescribeStart()]);
        }
    }

    bool OpenPopup()
    {
        var isPlaying = false;
        UiLog.Try(() => isPlaying = _stack.Top!.PlayIn());
        if (!isPlaying) DropTop("failed to play in the popup");
        return isPlaying;
    }

    void DropTop(string reason)
    {
        var popup = _stack.Top!;
        UiLog.Error($"The popup of {popup.Content!.GetType()} was dropped: {reason}");
        _stack.PopPopup(out _);
        ReleasePopup(popup);
        SendRequest(Events.DroppedPopup);
    }

    void OnBeforePlayIn(Content content, Action? onCompletedLoadContent)
    {
        onCompletedLoadContent?.Invoke();
        ReleaseTapLock();
        _stack.NotifyUpdateScreenOrientation(Screen.Orientation);
        content.NotifyCompletedLoadContent();
    }

    void OnCompletedPlayInPopup(Popup popup, Action? onCompletedPlayIn)
    {
        SendRequest(Events.CompletedOpeningPopup, WaitingPhase);
        // Whatever the caller or the content throws, the player must be able to close the popup.
        UiLog.Try(onCompletedPlayIn);
        popup.Frame!.NotifyCompletedPlayIn();
        UiLog.Try(popup.Content!.NotifyCompletedPlayIn);
        if (!kernel.SceneManager.AddBackkeyHandler(popup.Content)) UiLog.Error("failed to add as backkey handler");
    }

    bool ClosePopup()
    {
        if (!_stack.PopPopup(out var popup)) return false;
        if (!kernel.SceneManager.RemoveBackkeyHandler(popup.Content!)) UiLog.Error("failed to remove as backkey handler");
        return popup.PlayOut();
    }

    void OnCompletedPlayOutPopup(Popup popup, Action? onCompletedPlayOut)
    {
        SendRequest(Events.CompletedPlayOutPopup);
        popup.Frame!.NotifyCompletedPlayOut();
        UiLog.Try(popup.Content!.NotifyCompletedPlayOut);
        UiLog.Try(onCompletedPlayOut);
        ReleasePopup(popup);
    }

    void ReleasePopup(Popup popup)
    {
        popup.Footer?.DisconnectFrame();
        popup.Content!.DisconnectPopup();
        _headerSet.ReturnHeader(popup.Header);
        _frameSet.ReturnFrame(popup.Frame);
        popup.ForgetPieces();
        if (popup.MarkDeletingAfterPlayOut) _contentSet.DeleteContent(popup.Content);
    }

    // The filter stays up for a popup that is about to open, so that it does not flicker.
    bool ProcessFilterAfterPlayingOut()
    {
        if (_stack.Count == 0 && _openingRequestQueue.Count == 0) return _filter.PlayOut();
        if (_stack.Top?.ApplyCurrentRenderMode() == false) UiLog.Error("failed to set sorting layer");
        SendRequest(Events.CompletedClosingFilter, WaitingPhase);
        return true;
    }

    static bool ReleaseTapLock()
    {
        kernel.SceneManager.ResetButtonControl();
        return true;
    }
}
