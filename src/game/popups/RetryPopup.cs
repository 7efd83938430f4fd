/*
 * Creates the content as a child, subscribes to its two buttons in the Initialize phase, and opens
 * it through the popup kernel. A click only records the answer and asks the popup to close;
 * OnClosed then raises the matching callback. When the popup closes without a click, neither is
 * raised.
 */
using com.hud.popup;

namespace com.tessarunvald.ui.game.hud;

/// <summary>Asks whether to try again or to give up, and reports the answer when its popup has closed.</summary>
public class RetryPopup : Component
{
    RetryPopupContent? _retryPopupContent;
    bool _decidedRetry, _decidedRetire;

    enum COMType { PopupContent, Max }

    public Action? DecidedRetryEvent { get; set; }
    public Action? DecidedRetireEvent { get; set; }

    public bool RequestOpen()
    {
        if (!IsInitialized() || _retryPopupContent == null) return false;
        // Drops the answer of the previous opening, which OnClosed would otherwise report again.
        _decidedRetry = _decidedRetire = false;
        return kernel.Popup.RequestPlayIn(FrameType.Tessarunvald, HeaderType.Continue, _retryPopupContent, null, null, OnClosed, out _);
    }

    public bool SetEnabledRetry(bool enabled) => IsInitialized() && _retryPopupContent?.SetEnabledRetry(enabled) == true;

    protected override int GetCapacityChild() => (int)COMType.Max;
    protected override bool AddChildPhase() => (_retryPopupContent = AddChild<RetryPopupContent>((int)COMType.PopupContent)) != null;
    protected override bool SetupPhase() => AddPhase(PhaseCategories.Initialize, SubscribePhase);

    protected override void Finish()
    {
        DecidedRetryEvent = DecidedRetireEvent = null;
        _retryPopupContent?.Shutdown();
        _retryPopupContent = null;
    }

    bool SubscribePhase(float time_step, out bool completed)
    {
        _retryPopupContent!.ClickRetryButtonEvent += () => Decide(out _decidedRetry);
        _retryPopupContent.ClickRetireButtonEvent += () => Decide(out _decidedRetire);
        return completed = true;
    }

    /// <summary>
    /// The out parameter writes straight into the field that is passed, so the answer is stored
    /// before the closing is requested.
    /// </summary>
    static void Decide(out bool decision)
    {
        decision = true;
        kernel.Popup.RequestPlayOut();
    }

    void OnClosed()
    {
        if (_decidedRetry) DecidedRetryEvent?.Invoke();
        if (_decidedRetire) DecidedRetireEvent?.Invoke();
    }
}
