namespace Zarvo.Engine;

/// <param name="Left">In pixels, like the others: the parts of a sliced picture that keep their size.</param>
public readonly record struct Border(float Left, float Bottom, float Right, float Top);

/// <summary>A rectangle of a texture, or a drawing that is rasterised at the size in which it is shown.</summary>
public sealed class Sprite : Asset
{
    /// <param name="area">Pixels, counted from the lower left corner.</param>
    public Sprite(Texture texture, Rectangle? area = null) => throw new NotImplementedException();

    public Vec2 Size => throw new NotImplementedException();
    public Texture Texture => throw new NotImplementedException();
    public Rectangle Area => throw new NotImplementedException();
    public Vec2 Pivot { get; set; } = new(0.5f, 0.5f);
    public Border Border { get; set; }

    /// <summary>Null when it is no SVG.</summary>
    public static Sprite? FromSvg(ReadOnlySpan<byte> svg) => throw new NotImplementedException();
}
