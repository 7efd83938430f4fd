namespace Zarvo.Engine;

/// <summary>Shows a texture or render target. Without one it is a rectangle in its colour.</summary>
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
        AddRectangle(triangles, rect.Min, rect.Max, from, to);
    }
}
