namespace Zarvo.Engine;

public readonly record struct Vec4(float X, float Y, float Z, float W)
{
    public Vec4(Vec3 xyz, float w) : this(xyz.X, xyz.Y, xyz.Z, w) { }

    public Vec3 Xyz => new(X, Y, Z);

    public override string ToString() => $"({X}, {Y}, {Z}, {W})";

    public static float Dot(Vec4 a, Vec4 b) => a.X * b.X + a.Y * b.Y + a.Z * b.Z + a.W * b.W;

    public static Vec4 operator +(Vec4 a, Vec4 b) => new(a.X + b.X, a.Y + b.Y, a.Z + b.Z, a.W + b.W);
    public static Vec4 operator -(Vec4 a, Vec4 b) => new(a.X - b.X, a.Y - b.Y, a.Z - b.Z, a.W - b.W);
    public static Vec4 operator *(Vec4 a, float f) => new(a.X * f, a.Y * f, a.Z * f, a.W * f);
}
