namespace com.ingame;

/// <summary>The angles of both steering wheels, in radians from −π to π: anticlockwise from screen up, or from the world's front.</summary>
static class HandleAngles
{
    /// <summary>The zero vector gives π/2.</summary>
    public static double Of(Vec2 offset)
    {
        var angle = Scalar.Acos(Math.Clamp(offset.Normalized.Y, -1, 1));
        return offset.X > 0 ? -angle : angle;
    }

    public static double Of(Vector3 direction) => Of(new Vec2((float)direction.x, (float)direction.z));

    /// <summary>Turns a rectangle about the screen's normal to this angle.</summary>
    public static void TurnTo(Node rect, double radians) => rect.Angles = rect.Angles with { Z = (float)Scalar.Degrees(radians) };
}
