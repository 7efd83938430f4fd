using com.tessarunvald.renderer.game;
using kx.core.math;

namespace com.tessarunvald.game;

/// <summary>Stages the cup's appearance: the camera swings to its place, the cup comes up, the camera swings back. It counts in turns.</summary>
public class AppearCup : COM
{
    // How long each part takes, in seconds of game time.
    const double kSwingTime = 1, kShowTime = 1.5, kReturnTime = 1.25;

    RenderCup? render_cup_;
    CameraWorkAim? camerawork_aim_;
    Action? process_;
    double dummy_timer_;
    Vector3 appear_cup_position_, appear_cup_normal_, backup_start_target_;
    bool wait_completed_appear_cup_, requested_appear_, follow_shoot_simulate_;

    public Action? CompletedAppearCupEvent { get; set; }

    public bool NotifyRequestAppearCup(Vector3 position, Vector3 normal)
    {
        if (!IsInitialized()) return false;
        appear_cup_position_ = position;
        appear_cup_normal_ = normal;
        requested_appear_ = true;
        After(0, SwingToCup);
        return true;
    }

    /// <summary>Leads the camera back when the cup has appeared. A cup item that ends later is reported here too, and gives false.</summary>
    public bool NotifyCompletedAppearCup()
    {
        if (!wait_completed_appear_cup_) return false;
        wait_completed_appear_cup_ = false;
        After(0, () => After(kShowTime, SwingBack));
        return true;
    }

    public void NotifyStartAiming() => follow_shoot_simulate_ = false;
    public void NotifyStartSimulate() => follow_shoot_simulate_ = true;

    public bool GetAppearCupPosition(out Vector3 position)
    {
        position = requested_appear_ ? appear_cup_position_ : Vector3.zero;
        return requested_appear_;
    }

    public override bool InitialState()
    {
        wait_completed_appear_cup_ = false;
        process_ = null;
        requested_appear_ = false;
        return true;
    }

    protected override bool SetupPhase() =>
        AddPhase(PhaseCategories.Initialize, WaitForInitializationPhase) && AddPhase(PhaseCategories.RealtimeUpdate, ProcessPhase);

    protected override void Shutdown() => CompletedAppearCupEvent = null;

    bool WaitForInitializationPhase(double time_step, out bool completed) =>
        completed = coms.TryGet(COMs.RenderCup, out render_cup_) && coms.TryGet(COMs.GameCameraWorkAim, out camerawork_aim_);

    bool ProcessPhase(double time_step, out bool completed)
    {
        completed = true;
        if (process_ is not { } step) return true;
        dummy_timer_ -= time_step;
        if (dummy_timer_ > 0) return true;
        // Cleared first: the step, or what it sets off, may name the next one.
        process_ = null;
        step();
        return true;
    }

    void After(double seconds, Action step)
    {
        dummy_timer_ = seconds;
        process_ = step;
    }

    void SwingToCup()
    {
        camerawork_aim_!.GetActiveTarget(out backup_start_target_);
        camerawork_aim_.StopShootSimulate();
        camerawork_aim_.PlayTarget(appear_cup_position_, kSwingTime);
        After(kSwingTime, Raise);
    }

    void Raise()
    {
        // Set first: the cup may report its completion inside the call.
        wait_completed_appear_cup_ = true;
        render_cup_!.AppearCup(appear_cup_position_, appear_cup_normal_);
    }

    void SwingBack()
    {
        camerawork_aim_!.PlayTarget(backup_start_target_, kReturnTime);
        After(kReturnTime, Complete);
    }

    void Complete()
    {
        if (follow_shoot_simulate_) camerawork_aim_!.PlayShootSimulate();
        CompletedAppearCupEvent?.Invoke();
    }
}
