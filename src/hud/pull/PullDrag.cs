using kx.core.math;
using Zarvo.Engine;

namespace com.tessarunvald.ui.game;

/// <summary>The zones around the start of a pull, in pixels: void, then aiming without power, then power from 0 to 1.</summary>
public readonly record struct PullRanges(float cancel, float pre_power, float power)
{
    public float full => cancel + pre_power + power;
}

/// <summary>Turns the samples of one pull into an angle and a power.</summary>
sealed class PullDrag
{
    /// <summary>The finger has not yet left the void zone.</summary>
    public bool first_update { get; private set; } = true;
    /// <summary>The latest sample was the first outside of the void zone.</summary>
    public bool first_update_direction { get; private set; }
    /// <summary>The finger is in the void zone.</summary>
    public bool cancel { get; private set; }
    /// <summary>The finger is far enough out for a shot.</summary>
    public bool really { get; private set; }
    /// <summary>The direction of the shot on the screen, in radians, rounded to whole degrees.</summary>
    public double rotation { get; private set; }
    public double power { get; private set; }

    public void Reset()
    {
        first_update = true;
        cancel = false;
        really = false;
        rotation = 0;
    }

    /// <summary>Takes the finger's offset from the start; true when angle, power or zone have changed.</summary>
    public bool Sample(Vec2 offset, PullRanges ranges)
    {
        var length = offset.Length;
        var is_void = length < ranges.cancel;
        if (first_update && is_void) return false;

        var beyond = length - ranges.cancel - ranges.pre_power;
        var angle = simulation.Math.RoundRadians(ScreenAngles.Wrap(ScreenAngles.Of(is_void ? Vec2.Zero : -offset.Normalized)));
        var new_power = Math.Clamp(beyond / (double)ranges.power, 0, 1);
        var changed = first_update || is_void != cancel || beyond >= 0 != really || !Scalar.FuzzyZero(angle - rotation) ||
            !Scalar.FuzzyZero(new_power - power);
        first_update_direction = first_update;
        first_update = false;
        if (changed)
        {
            cancel = is_void;
            really = beyond >= 0;
            rotation = angle;
            power = new_power;
        }
        return changed;
    }
}
