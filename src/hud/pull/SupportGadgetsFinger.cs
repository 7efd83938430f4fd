using Zarvo.Engine;
using Bodies = com.tessarunvald.ui.game.hud.Body.Bodies;

namespace com.tessarunvald.ui.game.hud01;

/// <summary>A finger that shows the pull to a player who aims without touching anything. Version 0 has no pull, and there it rests.</summary>
public sealed class SupportGadgetsFinger : hud00.Component
{
    readonly Animator _animator = new();
    bool _enabled = true;
    Image? _fingerImage, _arrowImage;
    Action<double>? _followProcess;
    double _followTime;

    public enum FingerAnimations { Unknown, In, Out, Max }

    public void NotifyStartAiming() => PlayFollow();
    public void NotifyCancelShoot() => PlayFollow();
    public void NotifyEndedRotateCamera() => PlayFollow();
    public void NotifyEndedTranslationCamera() => PlayFollow();
    public void NotifyEndedPinchCamera() => PlayFollow();

    public void NotifyReadyShoot() => StopFollow();
    public void NotifyRecognizedRotateCamera() => StopFollow();
    public void NotifyBeganTranslationCamera() => StopFollow();
    public void NotifyBeganPinchCamera() => StopFollow();

    public void NotifyBeforePlayTutorial() => SetEnabled(false);
    public void NotifyPullFingerLock() => SetEnabled(false);
    public void NotifyPullFingerUnlock() => SetEnabled(true);

    public bool IsEnabled() => _enabled;

    public void SetEnabled(bool enabled)
    {
        if (!enabled) StopFollow();
        _enabled = enabled;
    }

    /// <summary>Starts the wait after which the finger appears.</summary>
    public void PlayFollow()
    {
        if (_enabled)
        {
            _followTime = 0;
            _followProcess = Wait;
        }
    }

    public void StopFollow()
    {
        ClearFollowProcess();
        OutFinger();
    }

    public void InFinger()
    {
        EnableFingerImage();
        EnableArrowImage();
        PlayFingerAnimation(FingerAnimations.In);
    }

    public void OutFinger()
    {
        DisableFingerImage();
        DisableArrowImage();
    }

    public void PlayFingerAnimation(FingerAnimations animation) => _animator.Play((int)animation);
    public void EnableFingerImage() => _fingerImage?.Enabled = true;
    public void DisableFingerImage() => _fingerImage?.Enabled = false;
    public void EnableArrowImage() => _arrowImage?.Enabled = true;
    public void DisableArrowImage() => _arrowImage?.Enabled = false;
    public void SetFollowProcess(Action<double>? process) => _followProcess = process;
    public void ClearFollowProcess() => _followProcess = null;

    protected override bool InternalSetupPhase() =>
        AddSetup(FindNodes) && AddUpdate(PhaseCategories.TurnbaseIndependentUpdate, time_step => _followProcess?.Invoke(time_step));

    protected override void InternalShutdown() => _animator.Terminate();

    bool FindNodes() => !_body.GetAnimator(Bodies.Pull, out var animator) ||
        Find<Image>(Bodies.Pull, "pull/finger", out _fingerImage) && Find<Image>(Bodies.Pull, "pull/arrow", out _arrowImage) &&
        _animator.Initialize(animator) && _animator.AddAnimation((int)FingerAnimations.In, "pull_finger", "ui_in") &&
        _animator.AddAnimation((int)FingerAnimations.Out, "pull_finger", "ui_out");

    void Wait(double time_step)
    {
        if (_followTime < gameplay.support_gadgets_finger_interval)
        {
            _followTime += time_step;
            return;
        }
        _followTime = 0;
        InFinger();
    }
}
