using Zarvo.Engine;

namespace Zarvo.Gallery;

/// <summary>
/// The player's aim. A finger pulls back from the ball, anywhere on the screen, and lets go; a short pull changes nothing.
/// Or by keys: arrows for direction and power, A and D for side spin, W and S for forward and back spin, Tab for the kind of shot,
/// Space to shoot.
/// </summary>
sealed class Hand
{
    const float Shortest = 36, Longest = 330;

    Vec2 start;
    int? finger;

    public bool IsPulling => finger != null;
    /// <summary>From the first touch or key on.</summary>
    public bool HasPlayed { get; set; }

    /// <summary>True in the step in which the player shoots.</summary>
    /// <param name="ahead">Where the camera looks, in degrees from north: a pull towards the player shoots there.</param>
    public bool Aim(ref Stroke stroke, double ahead)
    {
        var before = stroke;
        var shoots = Pull(ref stroke, ahead) | Press(ref stroke);
        HasPlayed |= shoots || IsPulling || stroke != before;
        return shoots;
    }

    bool Pull(ref Stroke stroke, double ahead)
    {
        // By number: the enumerator of an interface would be garbage.
        for (var i = 0; i < Touches.All.Count; i++)
        {
            var touch = Touches.All[i];
            if (finger == null && touch.Phase == TouchPhase.Began && !Pointer.IsOver(touch.Id)) (finger, start) = (touch.Id, touch.Position);
            if (touch.Id != finger) continue;
            var way = start - touch.Position;
            var power = Math.Clamp((way.Length - Shortest) / (Longest - Shortest), 0, 1);
            stroke = stroke with { Degrees = power > 0 ? ahead + MathF.Atan2(way.X, way.Y) * 180 / MathF.PI : stroke.Degrees, Power = power };
            if (touch.Phase is not (TouchPhase.Ended or TouchPhase.Canceled)) return false;
            finger = null;
            return power > 0 && touch.Phase == TouchPhase.Ended;
        }
        return false;
    }

    static bool Press(ref Stroke stroke)
    {
        stroke = stroke with
        {
            Degrees = stroke.Degrees + Step(KeyCode.Left, KeyCode.Right),
            Power = Math.Clamp(stroke.Power + Step(KeyCode.Down, KeyCode.Up) * 0.02, 0, 1),
            Side = Spin(stroke.Side, KeyCode.A, KeyCode.D),
            Top = Spin(stroke.Top, KeyCode.S, KeyCode.W),
        };
        if (Keys.Pressed(KeyCode.Tab)) stroke = stroke.Switch();
        return Keys.Pressed(KeyCode.Space);

        static int Step(KeyCode less, KeyCode more) => (Keys.Down(more) ? 1 : 0) - (Keys.Down(less) ? 1 : 0);

        static sbyte Spin(sbyte spin, KeyCode less, KeyCode more) =>
            (sbyte)Math.Clamp(spin + (Keys.Pressed(more) ? 2 : 0) - (Keys.Pressed(less) ? 2 : 0), -6, 6);
    }
}
