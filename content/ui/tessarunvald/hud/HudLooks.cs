using com.tessarunvald.ui.game.hud00;
using Zarvo.Engine;

namespace Zarvo.Content;

// Small behaviours that only change how the HUD looks.

/// <summary>Lets a button of the HUD react when it is pressed.</summary>
public sealed class HudPress : Behaviour
{
    protected override void LateStep()
    {
        var way = (Get<ImageButton>().IsPressed ? 0.92f : 1) - Node.Scale.X;
        if (way != 0) Node.Scale = Vec3.One * (Node.Scale.X + (MathF.Abs(way) < 0.005f ? way : way * 0.6f));
    }
}

/// <summary>Makes a number paler while it is 0.</summary>
public sealed class FaintZero : Behaviour
{
    protected override void LateStep() => Get<Text>().Tint = Colour.White.WithAlpha(Get<Text>().Content == "0" ? 0.45f : 1);
}

/// <summary>Keeps its node at the same place as another node, but on a smaller scale.</summary>
public sealed class SmallCopyOfPlace : Behaviour
{
    public RectNode? Original { get; set; }
    public float Factor { get; set; }

    protected override void LateStep() => Get<RectNode>().Anchored = Original!.Anchored * Factor;
}

/// <summary>Turns the top of its node towards a sibling.</summary>
public sealed class PointsAtSibling : Behaviour
{
    public RectNode? Sibling { get; set; }

    protected override void LateStep()
    {
        var degrees = float.RadiansToDegrees(MathF.Atan2(-Sibling!.Anchored.X, Sibling.Anchored.Y));
        if (degrees != Node.Angles.Z) Node.Angles = new(0, 0, degrees);
    }
}
