using kx.core.math;
using Zarvo.Engine;
using Bodies = com.tessarunvald.ui.game.hud.Body.Bodies;

namespace com.tessarunvald.ui.game.hud01;

/// <summary>
/// A finger that shows the pull towards the next target to a player who aims without touching anything, and at once when a tutorial waits for
/// a pull. Version 0 has no pull, and there it rests.
/// </summary>
public sealed class SupportGadgetsFinger : hud00.Component
{
    /// <summary>Seconds from one showing to the next while a tutorial waits.</summary>
    const double kTaughtInterval = 2.2;

    readonly Animator _animator = new();
    bool _enabled = true;
    /// <summary>The direction of the shot that a tutorial waits for.</summary>
    Vec3? _taught;
    Image? _fingerImage, _arrowImage;
    /// <summary>Turns the way of the finger; its top is the direction of the shot.</summary>
    Node? _way;
    Action<double>? _followProcess;
    double _followTime;

    public enum FingerAnimations { Unknown, In, Out, Max }

    public void NotifyStartAiming()
    {
        _taught = null;
        PlayFollow();
    }

    /// <param name="angle">In degrees.</param>
    public void NotifyRequestSelectPull(int angle)
    {
        _taught = ScreenAngles.Direction(Scalar.Radians(angle)).ToEngine();
        PlayFollow();
        _followTime = Interval;
    }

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

    double Interval => _taught == null ? gameplay.support_gadgets_finger_interval : kTaughtInterval;

    /// <summary>Starts the wait after which the finger appears.</summary>
    public void PlayFollow()
    {
        if (!_enabled && _taught == null) return;
        _followTime = 0;
        _followProcess = Wait;
    }

    public void StopFollow()
    {
        ClearFollowProcess();
        OutFinger();
    }

    public void InFinger()
    {
        PointAtTarget();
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
        Find<Node>(Bodies.Pull, "pull/way", out _way) &&
        Find<Image>(Bodies.Pull, "pull/way/finger/hand", out _fingerImage) && Find<Image>(Bodies.Pull, "pull/way/arrow", out _arrowImage) &&
        _animator.Initialize(animator) && _animator.AddAnimation((int)FingerAnimations.In, "pull_finger", "ui_in") &&
        _animator.AddAnimation((int)FingerAnimations.Out, "pull_finger", "ui_out");

    void Wait(double time_step)
    {
        // Nobody can pull in the other player's turn, in a pause, and after giving up there.
        if (IsOthersTurn || Ready<tessarunvald.game.FSM>(COMs.GameFSM)?.state is not (null or tessarunvald.game.FSM.States.Aiming)) return;
        if (_followTime < Interval)
        {
            _followTime += time_step;
            return;
        }
        _followTime = 0;
        InFinger();
    }

    void PointAtTarget()
    {
        if (_way == null || (_taught ?? DirectionToTarget()) is not { } direction) return;
        ScreenAngles.PointAlong(_way, direction, game_camera);
        // The hand itself stays upright.
        _fingerImage!.Node.Parent!.Angles = -_way.Angles;
    }

    Vec3? DirectionToTarget() =>
        ball?.GetAimingPositionForActive(out Vector3 place) == true &&
        Ready<simulation.Target>(COMs.SimulationTarget)?.FindNearestTargetPosition(place, out var target) == true
            ? (target - place).ToEngine() : null;
}
