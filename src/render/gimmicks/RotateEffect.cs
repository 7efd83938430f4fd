using kx.core.math;
using Zarvo.Engine;

namespace com.tessarunvald.renderer.level;

/// <summary>Spins the pieces of an obstacle whose names contain "rotate_" about their up axis.</summary>
public sealed class RotateEffect : ObstacleEffect
{
    /// <param name="orientation">That of the untouched piece.</param>
    /// <param name="start">The orientation at the latest hit: a piece stays as it was left by the one before.</param>
    /// <param name="angle">Degrees a second.</param>
    record struct Part(Node transform, Quaternion orientation, Quaternion start = default, float angle = 0);

    Part[] _parts = [];

    protected override bool SetupPhase() =>
        AddPhase(PhaseCategories.Initialize, SetupRotatePartsPhase) && AddPhase(PhaseCategories.TurnbaseIndependentUpdate, PlayPhase);

    protected override void Shutdown()
    {
        _parts = [];
        base.Shutdown();
    }

    protected override void ImpactParts(Vec3 position, Vector3 impact)
    {
        foreach (ref var part in _parts.AsSpan())
        {
            part.start = part.transform.Rotation;
            part.angle = RandomRange(45, 90);
        }
    }

    protected override void ProcessParts(float time, float time_step)
    {
        foreach (var part in _parts) part.transform.Rotation = part.start * Quaternion.About(Vec3.Up, part.angle * time);
    }

    protected override void ResetParts()
    {
        foreach (var part in _parts) part.transform.Rotation = part.orientation;
    }

    bool SetupRotatePartsPhase(double time_step, out bool completed)
    {
        completed = _obstacle_transform != null;
        if (completed)
            _parts = [.. _obstacle_transform!.Children.Where(piece => piece.Name.Contains("rotate_"))
                .Select(piece => new Part(piece, piece.Rotation))];
        return true;
    }
}
