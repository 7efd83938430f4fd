namespace Zarvo.Engine;

/// <summary>The values that a clip can move.</summary>
public enum Animated
{
    Position, X, Y, Z,
    /// <summary>Rotation in degrees; to turn a picture use <see cref="AngleZ"/>.</summary>
    Angles, AngleX, AngleY, AngleZ,
    /// <summary>Rotation as a quaternion, as models have it.</summary>
    Rotation,
    Scale, ScaleX, ScaleY, ScaleZ,
    Active,
    /// <summary>Whether a behaviour of the class <see cref="Curve.Behaviour"/> is enabled.</summary>
    Enabled,
    Anchored, AnchoredX, AnchoredY, Size, Width, Height,
    /// <summary>Colour and opacity of the widget on the node.</summary>
    Colour, Alpha,
    /// <summary>Opacity and touches of the <see cref="WidgetGroup"/> on the node. The group is added where there is none.</summary>
    GroupAlpha, GroupTouches,
    /// <summary>The number named <see cref="Curve.Value"/> in the node's own material.</summary>
    MaterialNumber,
}

/// <summary>How a value goes from one key to the next. Back overshoots the new value once and Spring twice before they settle.</summary>
public enum Ease { Linear, Step, In, Out, InOut, Back, Spring }

/// <summary>A value at a time in seconds. Written as <c>(0.3f, 1)</c> or <c>(0.3f, 1, Ease.Back)</c>; a single number counts for all axes.</summary>
/// <param name="Ease">How the value gets from the previous key to this one.</param>
public readonly record struct Key(float Time, Vec4 Value, Ease Ease = Ease.InOut)
{
    public static implicit operator Key((float Time, float Value) key) => new(key.Time, All(key.Value));
    public static implicit operator Key((float Time, float Value, Ease Ease) key) => new(key.Time, All(key.Value), key.Ease);
    public static implicit operator Key((float Time, Vec2 Value) key) => new(key.Time, new(key.Value, 0));
    public static implicit operator Key((float Time, Vec2 Value, Ease Ease) key) => new(key.Time, new(key.Value, 0), key.Ease);
    public static implicit operator Key((float Time, Vec3 Value) key) => new(key.Time, new(key.Value, 0));
    public static implicit operator Key((float Time, Vec3 Value, Ease Ease) key) => new(key.Time, new(key.Value, 0), key.Ease);
    public static implicit operator Key((float Time, Colour Value) key) => new(key.Time, key.Value);
    public static implicit operator Key((float Time, bool Value) key) => new(key.Time, All(key.Value ? 1 : 0), Ease.Step);

    static Vec4 All(float value) => new(value, value, value, value);
}

/// <param name="Path">The path from the animator's node to the node that is moved, as in "panel/title"; empty for its own.</param>
public sealed record Curve(string Path, Animated Property, Key[] Keys)
{
    /// <summary>The name of the number that <see cref="Animated.MaterialNumber"/> moves.</summary>
    public string Value { get; init; } = "";
    /// <summary>The class of the behaviour that <see cref="Animated.Enabled"/> switches.</summary>
    public Type? Behaviour { get; init; }

    internal Vec4 At(float time)
    {
        var keys = Keys;
        if (time <= keys[0].Time) return keys[0].Value;
        int low = 0, high = keys.Length;
        while (high - low > 1)
        {
            var middle = (low + high) >>> 1;
            if (keys[middle].Time <= time) low = middle;
            else high = middle;
        }
        if (high == keys.Length) return keys[low].Value;
        ref readonly var from = ref keys[low];
        ref readonly var to = ref keys[high];
        var way = to.Value - from.Value;
        // A quaternion and its negative are the same rotation; the nearer one of the two gives the shorter way.
        if (Property == Animated.Rotation && Vec4.Dot(from.Value, to.Value) < 0) way = (to.Value + from.Value) * -1;
        return from.Value + way * Part(to.Ease, (time - from.Time) / (to.Time - from.Time));
    }

    static float Part(Ease ease, float t)
    {
        var rest = 1 - t;
        return ease switch
        {
            Ease.Step => 0,
            Ease.In => t * t,
            Ease.Out => 1 - rest * rest,
            Ease.InOut => t * t * (3 - 2 * t),
            Ease.Back => 1 - rest * rest * (2.7f * rest - 1.7f),
            Ease.Spring => 1 - rest * rest * Elementary.Cos(t * 3.5f * MathF.PI),
            _ => t,
        };
    }
}

/// <param name="Argument">Null, an int, a float, a text or an object.</param>
public readonly record struct ClipEvent(float Time, string Name, object? Argument = null);

/// <summary>An animation: values of nodes over time, and the events that it raises on the way.</summary>
/// <remarks>Animators prepare a clip when they first play it; later changes to its curves do not reach them.</remarks>
public sealed class Clip : Asset
{
    readonly List<Curve> curves = [];
    readonly List<ClipEvent> events = [];

    /// <param name="length">In seconds; a clip of length 0 is a still pose.</param>
    public Clip(float length = 0, string name = "")
    {
        Length = length;
        Name = name;
    }

    public float Length { get; }
    public IReadOnlyList<Curve> Curves => curves;
    /// <summary>The events, sorted by time.</summary>
    public IReadOnlyList<ClipEvent> Events => events;

    // These return the clip itself, so that a clip can be written as one expression.

    public Clip Move(string path, Animated property, params Key[] keys) => Add(new(path, property, keys));

    /// <summary>Keeps a value the same from the beginning to the end.</summary>
    public Clip Hold(string path, Animated property, float value) => Add(new(path, property, [(0, value)]));

    public Clip MoveMaterial(string path, string value, params Key[] keys) => Add(new(path, Animated.MaterialNumber, keys) { Value = value });
    public Clip Switch<T>(string path, params Key[] keys) where T : Behaviour => Add(new(path, Animated.Enabled, keys) { Behaviour = typeof(T) });

    public Clip AddEvent(float time, string name, object? argument = null)
    {
        var place = events.FindIndex(e => e.Time > time);
        events.Insert(place < 0 ? events.Count : place, new(time, name, argument));
        return this;
    }

    public Clip Add(Curve curve)
    {
        if (curve.Keys.Length == 0) throw new ArgumentException($"The {curve.Property} of \"{curve.Path}\" has no key.", nameof(curve));
        curves.Add(curve);
        return this;
    }
}
