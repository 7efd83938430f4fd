using Zarvo.Engine;

namespace Zarvo.Content;

/// <summary>How a piece moves while its screen rests: up and down by 4 units in 3 s, once around in 30 s, or 3 % larger every 2 s.</summary>
public enum Idle { Bob, Turn, Swell }

/// <summary>Plays an <see cref="Content.Idle"/> motion as long as it is enabled.</summary>
public sealed class IdleMotion : Behaviour
{
    const float SwellSeconds = 0.4f;

    float time;

    public Idle Idle { get; set; }

    protected override void LateStep()
    {
        time = (time + Time.Step) % 30;
        var node = (RectNode)Node;
        // The pivot is moved, so that clips and code can still set the position.
        if (Idle == Idle.Bob) node.Pivot = node.Pivot with { Y = 0.5f + MathF.Sin(time / 3 * MathF.Tau) * 4 / node.Area.Height };
        else if (Idle == Idle.Turn) node.Angles = new(0, 0, -time / 30 * 360);
        else node.Scale = Vec3.One * (1 + 0.03f * MathF.Sin(MathF.Max(0, time % 2 - 2 + SwellSeconds) / SwellSeconds * MathF.PI));
    }
}
