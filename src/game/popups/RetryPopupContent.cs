/*
 * Finds the two buttons of the template in the Initialize phase, and passes their clicks on as
 * events until TermContent unhooks them.
 */
using Zarvo.Engine;

namespace com.tessarunvald.ui.game.hud;

/// <summary>The two buttons of the <see cref="RetryPopup"/>.</summary>
public class RetryPopupContent : com.hud.popup.Content
{
    Button? _retryButton, _retireButton;

    public event Action? ClickRetryButtonEvent, ClickRetireButtonEvent;

    /// <summary>A disabled button is not shown.</summary>
    public bool SetEnabledRetry(bool enabled)
    {
        if (_retryButton == null) return false;
        _retryButton.Enabled = enabled;
        // Disabling the button alone would leave the widgets under its node showing, so they are
        // switched along with it.
        foreach (var widget in _retryButton.Node.All<Widget>()) widget.Enabled = enabled;
        return true;
    }

    protected override string GetContentResourcePath() => "ui/popup/content/tessarunvald/content_retry";
    protected override bool SetupContentPhase() => AddPhase(PhaseCategories.Initialize, SetupButtonsPhase);

    protected override void TermContent()
    {
        ClickRetryButtonEvent = ClickRetireButtonEvent = null;
        _retryButton?.Clicked -= OnClickRetry;
        _retireButton?.Clicked -= OnClickRetire;
        _retryButton = _retireButton = null;
    }

    bool SetupButtonsPhase(float time_step, out bool completed)
    {
        // When the retry button is missing, the other is not searched for. When only the second is
        // missing, the phase still fails, but the first is hooked up below and stays so until
        // TermContent.
        completed = _root!.TryFindAny("retry_btn", out _retryButton) && _root.TryFindAny("negative_btn", out _retireButton);
        _retryButton?.Clicked += OnClickRetry;
        _retireButton?.Clicked += OnClickRetire;
        return completed;
    }

    void OnClickRetry() => ClickRetryButtonEvent?.Invoke();
    void OnClickRetire() => ClickRetireButtonEvent?.Invoke();
}
