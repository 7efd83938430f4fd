namespace Zarvo.Engine;

/// <summary>A rectangle. X and Y are its lower left corner.</summary>
public readonly record struct Rectangle(float X, float Y, float Width, float Height)
{
    public static readonly Rectangle Unit = new(0, 0, 1, 1);

    public Rectangle(Vec2 corner, Vec2 size) : this(corner.X, corner.Y, size.X, size.Y) { }

    public Vec2 Min => new(X, Y);
    public Vec2 Max => new(X + Width, Y + Height);
    public Vec2 Size => new(Width, Height);
    public Vec2 Centre => new(X + Width * 0.5f, Y + Height * 0.5f);

    public bool Contains(Vec2 p) => p.X >= X && p.Y >= Y && p.X < X + Width && p.Y < Y + Height;
}
