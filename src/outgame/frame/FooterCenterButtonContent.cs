/*
 * Puts a screen's caption and action on the footer's shared centre button. AttachContent takes the
 * button over, and DetachContent or Term releases it and removes the click handler. In between, a
 * tap runs the current action once. Subclasses use the protected helpers for a countdown, whose
 * animation is tracked by _isShowCountdownTimer so that it plays only on a change.
 */
using com.gui;
using com.outgame.gui;
using Zarvo.Engine;
using static com.applicationtext.ApplicationText;

namespace com.outgame.basic;

/// <summary>What a screen puts on the footer's centre button.</summary>
public interface IFooterCenterButtonContent
{
    void AttachContent(COMOutGameBasicFooterCenterButtonView centerButtonView, TextMessage centerButtonText);
    /// <summary>Plays the button out and ends the content.</summary>
    void DetachContent();
    /// <summary>Sets what the next tap does. The tap clears it.</summary>
    void SetCenterButtonAction(Action? onPressCenterButton);
    void SetInteractableButtonCenter(bool interactable);
    void Term();
}

/// <summary>A caption and an action; subclasses add a countdown, whose timer the scene owns and updates.</summary>
public class FooterCenterButtonContent : IFooterCenterButtonContent
{
    COMOutGameBasicFooterCenterButtonView? _centerButtonView;
    Action? _onPressCenterButton;
    bool _isShowCountdownTimer;
    DateTime? _shownTime;

    public virtual void AttachContent(COMOutGameBasicFooterCenterButtonView centerButtonView, TextMessage centerButtonText)
    {
        // One content holds one button: a second attach is logged and ignored until Term has
        // cleared the view.
        if (_centerButtonView != null)
        {
            UiLog.Error("Do already AttachContent");
            return;
        }
        _centerButtonView = centerButtonView;
        centerButtonView.ButtonCenter.Clicked += OnClick;
        ShowInfiniteIcon(false);
        SetText(centerButtonText);
        // The screen before may have left the shared button disabled.
        SetInteractableButtonCenter(true);
        centerButtonView.AnimatorButtonCenter.Play("ui_in");
    }

    public virtual void DetachContent()
    {
        // Must come before Term, which drops the view that the animation needs.
        _centerButtonView?.AnimatorButtonCenter.Play("ui_out");
        Term();
    }

    public virtual void Term()
    {
        // Comes first for the same reason: the countdown can only be played out while the view is
        // still set.
        PlayOutCountdownAnimation();
        _centerButtonView?.ButtonCenter.Clicked -= OnClick;
        _centerButtonView = null;
        _onPressCenterButton = null;
    }

    public void SetCenterButtonAction(Action? onPressCenterButton) => _onPressCenterButton = onPressCenterButton;

    public void SetInteractableButtonCenter(bool interactable)
    {
        if (_centerButtonView?.ButtonCenter is not { } button) return;
        button.Interactable = interactable;
        // The image follows the button, so a disabled button doesn't take touches either.
        if (button.TryGet<Image>(out var image)) image.TakesTouches = interactable;
    }

    protected void SetText(TextMessage message) => _centerButtonView?.ApplicationTextButtonCenter.SetText(message);
    protected void SetTextTimeNumber(string text) => _centerButtonView?.TextTimeNumber.Content = text;
    protected void ShowInfiniteIcon(bool isShown) => _centerButtonView?.EnergyInfiniteIcon.Active = isShown;
    protected void PlayInCountdownAnimation() => PlayCountdown(true);
    protected void PlayOutCountdownAnimation() => PlayCountdown(false);

    /// <summary>Starts the timer and shows its time until <paramref name="endTime"/>, in Unix seconds.</summary>
    protected void StartCountdown(CountdownTimer timer, long endTime, Action onFinished)
    {
        timer.Initialize(endTime);
        // The callbacks are set before the timer starts, and the scene has to keep processing the
        // timer for the text to move.
        timer.OnUpdate = ShowTime;
        timer.OnFinished = onFinished;
        timer.Start();
        PlayInCountdownAnimation();
    }

    protected void EndLifeInfinite()
    {
        PlayOutCountdownAnimation();
        ShowInfiniteIcon(false);
    }

    void PlayCountdown(bool isShown)
    {
        // Hiding a countdown that was never shown plays nothing, so Term can call this in every
        // case.
        if (isShown != _isShowCountdownTimer) _centerButtonView?.AnimatorCountDown.Play(isShown ? "ui_in" : "ui_out");
        _isShowCountdownTimer = isShown;
    }

    void ShowTime(DateTime remaining)
    {
        // The text is formatted only when the time differs from the last one shown.
        if (remaining != _shownTime) SetTextTimeNumber(kx.gameplay.unixtime.Manager.GetInstance().GetHHmmss(remaining));
        _shownTime = remaining;
    }

    /// <summary>
    /// Passed by reference so that the field can be emptied: a second tap finds no action until
    /// SetCenterButtonAction sets one.
    /// </summary>
    void OnClick() => Utility.UseUp(ref _onPressCenterButton);
}
