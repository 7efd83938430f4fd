namespace Zarvo.Engine;

/// <summary>What a clip can move. Colours and vectors go by component.</summary>
public enum Animated
{
    PositionX, PositionY, PositionZ, AngleX, AngleY, AngleZ, ScaleX, ScaleY, ScaleZ,
    /// <summary>All four parts of a rotation, from models.</summary>
    RotationX, RotationY, RotationZ, RotationW,
    Active, Enabled,
    AnchoredX, AnchoredY, Width, Height,
    Red, Green, Blue, Alpha,
    GroupAlpha, GroupTouches,
    /// <summary>A value of the node's own material, by name.</summary>
    Material,
}

public enum Ease { Linear, Step, In, Out, InOut, Back, Spring }

/// <param name="Ease">The way from this key to the next.</param>
public readonly record struct Key(float Time, float Value, Ease Ease = Ease.InOut);

/// <param name="Path">From the animator's node, as in "panel/title"; empty is the node itself.</param>
public sealed record Curve(string Path, Animated Property, Key[] Keys)
{
    /// <summary>For <see cref="Animated.Material"/>: the value's name, with ".x" to ".w" for a part of a vector.</summary>
    public string Value { get; init; } = "";
    /// <summary>For <see cref="Animated.Enabled"/>: the class of the behaviour.</summary>
    public Type? Behaviour { get; init; }
}

/// <param name="Argument">Null, int, float, text or an object.</param>
public readonly record struct ClipEvent(float Time, string Name, object? Argument = null);

/// <summary>A motion: values by node path over time, and events on the way.</summary>
public sealed class Clip(string name, float length) : Asset
{
    public float Length => length;
    public List<Curve> Curves { get; } = [];
    /// <summary>In order of time.</summary>
    public List<ClipEvent> Events { get; } = [];

    public new string Name { get; } = name;

    // For clips written as one expression.
    public Clip Move(string path, Animated property, params Key[] keys)
    {
        Curves.Add(new(path, property, keys));
        return this;
    }

    public Clip Tell(float time, string name, object? argument = null)
    {
        Events.Add(new(time, name, argument));
        return this;
    }
}
