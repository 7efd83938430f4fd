namespace Zarvo.Engine;

/// <summary>A texture or render target; without one a rectangle in its colour.</summary>
public sealed class TextureImage : Widget
{
    Texture? texture;
    Rectangle uv = Rectangle.Unit;

    public Texture? Texture { get => texture; set => Set(ref texture, value); }
    public Rectangle Uv { get => uv; set => Set(ref uv, value); }

    internal override Texture? Source => texture ?? base.Source;

    protected internal override void Build(List<UiVertex> triangles)
    {
        var rect = Rect.Area;
        var (from, to) = texture is null ? (Vec2.Zero, PlainUv) : (uv.Min, uv.Max);
        AddQuad(triangles, Colour,
            rect.Min, new(rect.X, rect.Y + rect.Height), rect.Max, new(rect.X + rect.Width, rect.Y),
            from, new(from.X, to.Y), to, new(to.X, from.Y));
    }
}
