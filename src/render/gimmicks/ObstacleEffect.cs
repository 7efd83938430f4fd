using kx.core.math;
using Zarvo.Engine;

namespace com.tessarunvald.renderer.level;

/// <summary>Moves the pieces of an obstacle's model for three seconds after a ball has struck it.</summary>
public abstract class ObstacleEffect : COM
{
    const double kPlayTime = 3;

    protected Node? _obstacle_transform;
    bool _playing;
    double _play_time;

    public bool InitializeObstacleObject(Node? obstacle_object) => (_obstacle_transform = obstacle_object) != null;

    /// <summary>Starts the effect. Ignored while it plays.</summary>
    /// <param name="impact">The direction of the hit. Its length is the strength.</param>
    public bool Play(Vector3 position, Vector3 impact)
    {
        if (!IsInitialized() || _playing) return false;
        ImpactParts(position.ToEngine(), impact);
        _play_time = 0;
        _playing = true;
        return true;
    }

    public override bool InitialState()
    {
        ResetParts();
        _playing = false;
        return true;
    }

    protected abstract void ImpactParts(Vec3 position, Vector3 impact);
    /// <param name="time">Seconds since the hit.</param>
    protected abstract void ProcessParts(float time, float time_step);
    protected abstract void ResetParts();

    protected override void Shutdown() => _obstacle_transform = null;

    protected bool PlayPhase(double time_step, out bool completed)
    {
        completed = true;
        if (!_playing) return true;
        ProcessParts((float)_play_time, (float)time_step);
        _playing = _play_time < kPlayTime;
        _play_time += time_step;
        return true;
    }

    protected static float RandomRange(float from, float to) => float.Lerp(from, to, Random.Shared.NextSingle());
}
