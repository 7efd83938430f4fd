namespace Zarvo.Engine;

public readonly record struct Vec2(float X, float Y)
{
    public static readonly Vec2 Zero = default, One = new(1, 1);

    public float Length => MathF.Sqrt(X * X + Y * Y);
    public Vec2 Normalized => Length is > 0 and var length ? this / length : Zero;

    public static float Dot(Vec2 a, Vec2 b) => a.X * b.X + a.Y * b.Y;
    public static float Distance(Vec2 a, Vec2 b) => (a - b).Length;
    public static Vec2 Lerp(Vec2 a, Vec2 b, float t) => a + (b - a) * t;
    public static Vec2 Min(Vec2 a, Vec2 b) => new(MathF.Min(a.X, b.X), MathF.Min(a.Y, b.Y));
    public static Vec2 Max(Vec2 a, Vec2 b) => new(MathF.Max(a.X, b.X), MathF.Max(a.Y, b.Y));

    public static Vec2 operator +(Vec2 a, Vec2 b) => new(a.X + b.X, a.Y + b.Y);
    public static Vec2 operator -(Vec2 a, Vec2 b) => new(a.X - b.X, a.Y - b.Y);
    public static Vec2 operator -(Vec2 a) => new(-a.X, -a.Y);
    public static Vec2 operator *(Vec2 a, Vec2 b) => new(a.X * b.X, a.Y * b.Y);
    public static Vec2 operator *(Vec2 a, float f) => new(a.X * f, a.Y * f);
    public static Vec2 operator *(float f, Vec2 a) => a * f;
    public static Vec2 operator /(Vec2 a, Vec2 b) => new(a.X / b.X, a.Y / b.Y);
    public static Vec2 operator /(Vec2 a, float f) => new(a.X / f, a.Y / f);

    // The text that records get by themselves would include Normalized, and in it the Normalized of that, without end.
    public override string ToString() => $"({X}, {Y})";

    public static implicit operator Vec3(Vec2 v) => new(v.X, v.Y, 0);
}
