/*
 * Joins a child banner with the game's camera to show an out-of-bounds ball. PlayOB starts both at
 * once, or leaves a request that InitializePhase serves when the camera components are ready. The
 * banner's end is passed on as CompletedOBEvent.
 */
using kx.core.math;
using rna.tessarunvald;

namespace com.tessarunvald.game;

/// <summary>Shows that the ball has left the course: a banner, and the whole course from above.</summary>
public class OB : COM
{
    const double kOverviewDistance = 50;

    CutinOB? cutin_ob_;
    CameraChanger? camera_changer_;
    CameraWork? camera_work_;
    /// <summary>
    /// A flag, not a counter: two calls during the start give one play.
    /// </summary>
    bool request_ob_;

    public enum Childs { CutinOB, Max }

    public event Action? CompletedOBEvent;

    /// <summary>A call during the start is kept until that has finished.</summary>
    public bool PlayOB()
    {
        if (IsInitialized()) Play();
        else request_ob_ = true;
        return true;
    }

    protected override int GetCapacityChild() => (int)Childs.Max;
    protected override bool AddChildPhase() => (cutin_ob_ = AddChild<CutinOB>((int)Childs.CutinOB)) != null;
    protected override bool SetupPhase() => AddPhase(PhaseCategories.Initialize, InitializePhase);

    protected override void Shutdown()
    {
        CompletedOBEvent = null;
        cutin_ob_ = null;
        camera_changer_ = null;
        camera_work_ = null;
        request_ob_ = false;
    }

    bool InitializePhase(double time_step, out bool completed)
    {
        // Returning true with completed false keeps the phase waiting until both camera components
        // exist and are initialized.
        completed = coms.TryGet(COMs.GameCameraWorkAim, out camera_work_) && camera_work_.IsInitialized() &&
            coms.TryGet(COMs.GameCameraChanger, out camera_changer_) && camera_changer_.IsInitialized();
        if (!completed) return true;
        // Subscribed only after the wait, since doing so on each waiting run would report one
        // banner several times.
        cutin_ob_!.CompletedCutinEvent += () => CompletedOBEvent?.Invoke();
        if (request_ob_) Play();
        request_ob_ = false;
        return true;
    }

    void Play()
    {
        cutin_ob_!.PlayAppear();
        camera_changer_!.PlayMode(GameplayParameter.Modes.Game);
        // Normalized, this is about (0.577, -0.577, -0.577), so a distance of 50 spans about 28.9
        // on each axis.
        Vector3.Normalize(new(1, -1, -1), out var direction);
        camera_work_!.PlayTargetAndDirection(gameplay_parameter.level.center, direction, kOverviewDistance, 0);
    }
}
