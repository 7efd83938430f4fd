using System.Runtime.CompilerServices;

namespace Zarvo.Engine;

// Directions of nodes feed the simulation of the ball. So everything here is plain float arithmetic in a fixed order, with the same bits on
// every machine.

/// <summary>A point or direction in a left-handed system: x is right, y is up, z is forward.</summary>
public readonly record struct Vec3(float X, float Y, float Z)
{
    public static readonly Vec3 Zero = default, One = new(1, 1, 1);
    public static readonly Vec3 Right = new(1, 0, 0), Up = new(0, 1, 0), Forward = new(0, 0, 1);

    public Vec2 Xy => new(X, Y);
    public float Length => MathF.Sqrt(Dot(this, this));
    public Vec3 Normalized => Length is > 0 and var length ? this / length : Zero;

    // The text that records get by themselves would include Normalized, and in it the Normalized of that, without end.
    public override string ToString() => $"({X}, {Y}, {Z})";

    public static float Dot(Vec3 a, Vec3 b) => a.X * b.X + a.Y * b.Y + a.Z * b.Z;

    /// <summary>The cross product. Up × forward is right.</summary>
    public static Vec3 Cross(Vec3 a, Vec3 b) => new(a.Y * b.Z - a.Z * b.Y, a.Z * b.X - a.X * b.Z, a.X * b.Y - a.Y * b.X);

    public static float Distance(Vec3 a, Vec3 b) => (a - b).Length;
    public static Vec3 Lerp(Vec3 a, Vec3 b, float t) => a + (b - a) * t;
    public static Vec3 Min(Vec3 a, Vec3 b) => new(MathF.Min(a.X, b.X), MathF.Min(a.Y, b.Y), MathF.Min(a.Z, b.Z));
    public static Vec3 Max(Vec3 a, Vec3 b) => new(MathF.Max(a.X, b.X), MathF.Max(a.Y, b.Y), MathF.Max(a.Z, b.Z));

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Vec3 operator +(Vec3 a, Vec3 b) => new(a.X + b.X, a.Y + b.Y, a.Z + b.Z);
    public static Vec3 operator -(Vec3 a, Vec3 b) => new(a.X - b.X, a.Y - b.Y, a.Z - b.Z);
    public static Vec3 operator -(Vec3 a) => new(-a.X, -a.Y, -a.Z);
    public static Vec3 operator *(Vec3 a, Vec3 b) => new(a.X * b.X, a.Y * b.Y, a.Z * b.Z);
    public static Vec3 operator *(Vec3 a, float f) => new(a.X * f, a.Y * f, a.Z * f);
    public static Vec3 operator *(float f, Vec3 a) => a * f;
    public static Vec3 operator /(Vec3 a, float f) => new(a.X / f, a.Y / f, a.Z / f);
}
