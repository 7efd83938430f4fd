/*
 * Treats the children of the obstacle's node as its pieces and remembers how each one starts.
 * ImpactParts gives them a velocity and a spin, ProcessParts moves them, and ResetParts puts them
 * back. Positions are worked out afresh from the time passed, while rotations add up step by step.
 */
using kx.core.math;
using Zarvo.Engine;

namespace com.tessarunvald.renderer.level;

/// <summary>Throws the pieces of an obstacle outward, and lets them fall and tumble.</summary>
public sealed class BrokenEffect : ObstacleEffect
{
    const float kMaxImpact = 15, kLift = 14.7f, kFall = 9.8f;

    /// <param name="rotation">Degrees a second about the piece's own axes.</param>
    record struct Part(Node transform, Vec3 start_position, Quaternion start_orientation, Vec3 velocity = default, Vec3 rotation = default);

    Part[] _parts = [];

    protected override bool SetupPhase() =>
        AddPhase(PhaseCategories.Initialize, SetupBrokenPartsPhase) && AddPhase(PhaseCategories.RealtimeUpdate, PlayPhase);

    protected override void Shutdown()
    {
        _parts = [];
        base.Shutdown();
    }

    protected override void ImpactParts(Vec3 position, Vector3 impact)
    {
        // An impact of 7.5 gives a ratio of 0.5, thus a push of 3 away from the hit and a lift of
        // 7.35. Anything above 15 counts as 15.
        var ratio = Math.Clamp((float)impact.Length(), 0, kMaxImpact) / kMaxImpact;
        foreach (ref var part in _parts.AsSpan())
        {
            var away = Direction(part.start_position + _obstacle_transform!.Position - position);
            part.velocity = Direction(part.start_position) + away * (1 + 4 * ratio) + Vec3.Up * (kLift * ratio);
            part.rotation = new(RandomRange(90, 180), RandomRange(90, 180), RandomRange(90, 180));
        }

        // Too short a vector has no usable direction, so forward is taken.
        static Vec3 Direction(Vec3 way) => way.Length < 1e-4f ? Vec3.Forward : way.Normalized;
    }

    protected override void ProcessParts(float time, float time_step)
    {
        // At full impact the lift alone returns a piece to its starting height after 14.7 / 9.8 =
        // 1.5 seconds.
        var fall = Vec3.Up * (kFall * time * time);
        foreach (var part in _parts)
        {
            part.transform.Position = part.start_position + part.velocity * time - fall;
            part.transform.Rotation *= Quaternion.Euler(part.rotation * time_step - fall);
        }
    }

    protected override void ResetParts()
    {
        foreach (var part in _parts)
        {
            part.transform.Position = part.start_position;
            part.transform.Rotation = part.start_orientation;
        }
    }

    bool SetupBrokenPartsPhase(double time_step, out bool completed)
    {
        completed = _obstacle_transform != null;
        if (completed) _parts = [.. _obstacle_transform!.Children.Select(piece => new Part(piece, piece.Position, piece.Rotation))];
        return true;
    }
}
