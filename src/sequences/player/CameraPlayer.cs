using Zarvo.Engine;

namespace asm;

/// <summary>Moves a camera with the "camera" node of a player's sequences. It blends in from the place where the camera stood.</summary>
public sealed class CameraPlayer
{
    Camera? camera_;
    bool initialized_, enabled_ = true;
    // One player at a time; its current sequence has the node to follow.
    Player? player_;
    Interpolation interpolation_;

    struct Interpolation
    {
        public float interpolation_time, calc_time;
        public Vec3 start_camera_position;
        public Quaternion start_camera_orientation;
    }

    /// <summary>The pose that was computed last. It is there even without a camera.</summary>
    public Vec3 active_position { get; private set; }
    public Quaternion active_orientation { get; private set; } = Quaternion.Identity;

    public bool Initialize(Camera? camera)
    {
        camera_ = camera;
        player_ = null;
        ResetInterpolation();
        initialized_ = true;
        return true;
    }

    public void Shutdown()
    {
        camera_ = null;
        player_ = null;
        initialized_ = false;
    }

    /// <summary>A disabled player leaves the camera where it is.</summary>
    public void SetEnabled(bool enabled) => enabled_ = enabled;

    public bool IsEnabled() => enabled_;
    public bool IsInitialized() => initialized_;
    public bool CheckInitialized() => initialized_;

    /// <summary>Follows a player's sequences. False for a player that was not started, and while another one is attached.</summary>
    /// <param name="interpolation_time">Seconds of the blend.</param>
    public bool AttachPlayer(Player? player, float interpolation_time = 0)
    {
        if (!initialized_ || player_ != null || player == null || !player.GetCurrentSource(out _)) return false;
        player_ = player;
        interpolation_ = new()
        {
            interpolation_time = kx.core.math.Scalar.FuzzyZero(interpolation_time) ? 0 : interpolation_time,
            start_camera_position = camera_?.Node.WorldPosition ?? Vec3.Zero,
            start_camera_orientation = camera_?.Node.WorldRotation ?? Quaternion.Identity,
        };
        return true;
    }

    public bool DetachPlayer(Player? player) => player != null && player == player_ && DetachPlayers();

    public bool DetachPlayers()
    {
        player_ = null;
        return initialized_;
    }

    public void ResetInterpolation() => interpolation_.interpolation_time = interpolation_.calc_time = 0;

    /// <param name="time_step">Seconds.</param>
    public bool LateUpdate(float time_step)
    {
        if (!enabled_ || player_ == null || !player_.GetCurrentSource(out var source) || source.camera?.transform is not { } aim) return initialized_;
        ref var blend = ref interpolation_;
        blend.calc_time = MathF.Min(blend.calc_time + time_step, blend.interpolation_time);
        var t = blend.interpolation_time > 0 ? blend.calc_time / blend.interpolation_time : 1;

        active_position = t < 1 ? Vec3.Lerp(blend.start_camera_position, aim.WorldPosition, t) : aim.WorldPosition;
        active_orientation = t < 1 ? Lerp(blend.start_camera_orientation, aim.WorldRotation, t) : aim.WorldRotation;
        if (camera_.Exists())
        {
            camera_.Node.WorldPosition = active_position;
            camera_.Node.WorldRotation = active_orientation;
        }
        return true;
    }

    /// <summary>Normalised linear interpolation along the shorter way.</summary>
    static Quaternion Lerp(Quaternion a, Quaternion b, float t)
    {
        var u = 1 - t;
        var v = a.X * b.X + a.Y * b.Y + a.Z * b.Z + a.W * b.W < 0 ? -t : t;
        return new Quaternion(a.X * u + b.X * v, a.Y * u + b.Y * v, a.Z * u + b.Z * v, a.W * u + b.W * v).Normalized;
    }
}
