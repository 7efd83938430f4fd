namespace Zarvo.Engine;

public enum ImageKind { Simple, Sliced }

/// <summary>Shows a sprite. A new image is a plain rectangle in its colour; after its sprite was set to null it draws nothing.</summary>
public sealed class Image : Widget
{
    Sprite? sprite, over;
    ImageKind kind;
    bool isPlain = true, keepsAspect;
    Sharpness sharpness;
    AtlasSpot spot;
    int version;

    public Sprite? Sprite
    {
        get => sprite;
        set
        {
            Set(ref sprite, value);
            IsPlain = false;
        }
    }

    /// <summary>Whether it is a rectangle in its colour. Setting a sprite ends that.</summary>
    public bool IsPlain { get => isPlain; set => Set(ref isPlain, value); }

    /// <summary>Shown instead of its own sprite while it is set.</summary>
    public Sprite? Override { get => over; set => Set(ref over, value); }
    public ImageKind Kind { get => kind; set => Set(ref kind, value); }
    /// <summary>Whether a simple sprite keeps its proportions, as large as fits, instead of filling the rectangle.</summary>
    public bool KeepsAspect { get => keepsAspect; set => Set(ref keepsAspect, value); }

    Sprite? Shown => over ?? sprite;

    // A shader of its own may do anything with the texture coordinates, so the picture then needs a texture of its own.
    bool IsPacked => Material is null && Shown is { IsPacked: true };

    internal override Texture? Source => Shown is not { } shown ? base.Source : IsPacked ? spot.Page : shown.Texture;

    internal override void Show(float density)
    {
        if (IsPacked && (sharpness.Needs(density) || Shown!.Version != version)) MarkDirty();
    }

    protected internal override void Build(List<UiVertex> triangles)
    {
        var rect = Rect.Area;
        if (Shown is not { } shown)
        {
            if (isPlain) AddRectangle(triangles, rect.Min, rect.Max, default, PlainUv);
            return;
        }
        var size = shown.Size;
        var isSliced = kind == ImageKind.Sliced && shown.Border != default;
        if (keepsAspect && !isSliced)
        {
            var fitting = size * MathF.Min(rect.Width / size.X, rect.Height / size.Y);
            rect = new(rect.Centre - fitting * 0.5f, fitting);
        }
        var border = shown.Border;
        // When the rectangle is too small for the borders, these are drawn smaller.
        var fit = !isSliced ? 1 : MathF.Min(1, MathF.Min(rect.Width / (border.Left + border.Right), rect.Height / (border.Bottom + border.Top)));
        var uv = UvOf(shown, isSliced ? size * fit : rect.Size);
        if (isSliced) Slice(triangles, rect, uv, shown, fit);
        else AddRectangle(triangles, rect.Min, rect.Max, uv.Min, uv.Max);
    }

    Rectangle UvOf(Sprite shown, Vec2 size)
    {
        version = shown.Version;
        if (IsPacked) return (spot = shown.In(App.Current.Layout.Atlas, size * sharpness.Density)).Uv;
        var texture = shown.Texture;
        var area = shown.Area;
        return new(area.X / texture.Width, area.Y / texture.Height, area.Width / texture.Width, area.Height / texture.Height);
    }

    void Slice(List<UiVertex> triangles, Rectangle rect, Rectangle uv, Sprite shown, float fit)
    {
        var border = shown.Border;
        var size = shown.Size;
        Span<float> x = [rect.X, rect.X + border.Left * fit, rect.X + rect.Width - border.Right * fit, rect.X + rect.Width];
        Span<float> y = [rect.Y, rect.Y + border.Bottom * fit, rect.Y + rect.Height - border.Top * fit, rect.Y + rect.Height];
        Span<float> u = [uv.X, uv.X + uv.Width * border.Left / size.X, uv.X + uv.Width * (1 - border.Right / size.X), uv.X + uv.Width];
        Span<float> v = [uv.Y, uv.Y + uv.Height * border.Bottom / size.Y, uv.Y + uv.Height * (1 - border.Top / size.Y), uv.Y + uv.Height];
        for (var row = 0; row < 3; row++)
            for (var column = 0; column < 3; column++)
                if (x[column + 1] > x[column] && y[row + 1] > y[row])
                    AddRectangle(triangles,
                        new(x[column], y[row]), new(x[column + 1], y[row + 1]), new(u[column], v[row]), new(u[column + 1], v[row + 1]));
    }
}
