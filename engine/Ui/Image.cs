namespace Zarvo.Engine;

public enum ImageKind { Simple, Sliced }

/// <summary>A sprite. A new one is a plain rectangle in its colour; with its sprite set to null it draws nothing.</summary>
public sealed class Image : Widget
{
    public Sprite? Sprite { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    /// <summary>Shown over the own sprite.</summary>
    public Sprite? Override { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public ImageKind Kind { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    /// <summary>Takes the size of the sprite.</summary>
    public void FitSprite() => throw new NotImplementedException();

    protected internal override void Build(List<UiVertex> triangles) => throw new NotImplementedException();
}

/// <summary>A texture or render target; without one a rectangle in its colour.</summary>
public sealed class TextureImage : Widget
{
    public Texture? Texture { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public Rectangle Uv { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    protected internal override void Build(List<UiVertex> triangles) => throw new NotImplementedException();
}
