using kx.core.math;
using Zarvo.Engine;

namespace com.tessarunvald.ui;

/// <summary>Angles between the screen and the course, in radians: clockwise from screen up, and from the world's front to its right.</summary>
static class ScreenAngles
{
    /// <summary>The angle of a unit vector on the screen, from −π to π.</summary>
    public static double Of(Vec2 direction) => simulation.Math.DirectionToRadians(new Vec3(direction.X, 0, direction.Y));

    /// <summary>The angle of a direction in the world, whatever its height and length.</summary>
    public static double Yaw(Vec3 direction) => Of(new Vec2(direction.X, direction.Z).Normalized);

    /// <summary>The angle at which a camera looks; 0 without one.</summary>
    public static double Heading(Camera? camera) => camera == null ? 0 : Yaw(camera.Node.Forward);

    /// <summary>The same angle, wrapped to the range from 0 up to 2π.</summary>
    public static double Wrap(double radians) => radians - Math.Floor(radians / Scalar.k2PI) * Scalar.k2PI;

    /// <summary>The horizontal unit vector of an angle.</summary>
    public static Vector3 Direction(double radians) => new(Scalar.Sin(radians), 0, Scalar.Cos(radians));

    /// <summary>Turns a picture whose top is its front so that it points along a direction of the course.</summary>
    public static void PointAlong(Node picture, Vec3 direction, Camera camera) =>
        picture.Angles = new(0, 0, (float)Scalar.Degrees(Heading(camera) - Yaw(direction)));

    /// <summary>Whether a point lies within <paramref name="range"/> pixels of an edge of the screen, or outside of it.</summary>
    public static bool IsNearEdge(Vec2 point, float range) =>
        point.X < range || point.X > Screen.Width - range || point.Y < range || point.Y > Screen.Height - range;
}
