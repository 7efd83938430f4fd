/*
 * Plays one of two closing banners, for a goal or a hole in one, and reports its end through an
 * event. Init supplies the camera, BeforeLoad creates both banners and AfterLoad hands them the
 * camera. The end callback only sets a flag; Process updates both banners, then turns the flag
 * into the event.
 */
using com.ingame.hud.cutin;

namespace com.ingame;

/// <summary>Plays the closing banner of a game and says when it is over.</summary>
public sealed class GameCompleted : Component
{
    Camera? camera_;
    CutIn? cutin_goal_, cutin_hio_;
    bool request_complete_;

    public event Action? CompletedGameCompletedEvent;

    /// <summary>Names the camera of the banners. Loading waits for it.</summary>
    public bool Init(Camera? camera)
    {
        // A null camera passes, but AfterLoad then returns false until another Init, still
        // possible here only before the banners exist, names one.
        if (cutin_goal_ != null || camera_ != null) return false;
        camera_ = camera;
        return true;
    }

    public void PlayAppear(bool hole_in_one)
    {
        (hole_in_one ? cutin_hio_ : cutin_goal_)?.PlayAppear(OnCompletedEnd);
        request_complete_ = false;
    }

    public void OnCompletedEnd() => request_complete_ = true;

    public bool SetCamera(Camera? camera)
    {
        cutin_goal_?.SetCamera(camera);
        cutin_hio_?.SetCamera(camera);
        return cutin_goal_ != null;
    }

    protected override bool BeforeLoad()
    {
        cutin_goal_ = new Goal();
        cutin_hio_ = new HoleInOne();
        return true;
    }

    protected override bool AfterLoad() => camera_ != null && SetCamera(camera_);

    protected override void Process()
    {
        cutin_goal_?.UpdateCOM();
        cutin_hio_?.UpdateCOM();
        if (!request_complete_) return;
        // Cleared before the event, so a completion signalled from within a handler is kept for
        // the next Process.
        request_complete_ = false;
        CompletedGameCompletedEvent?.Invoke();
    }

    protected override void Term()
    {
        cutin_goal_?.Shutdown();
        cutin_hio_?.Shutdown();
        cutin_goal_ = null;
        cutin_hio_ = null;
        CompletedGameCompletedEvent = null;
        camera_ = null;
    }
}
