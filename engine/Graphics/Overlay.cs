namespace Zarvo.Engine;

/// <summary>Over everything, for developers. Rectangles are pixels of the virtual screen.</summary>
public interface IOverlay
{
    void Box(Rectangle area, Colour colour);
    void Text(Rectangle area, string text, Colour colour, float size = 16);
    void Picture(Rectangle area, Texture texture);
}

public static class Overlay
{
    /// <summary>Called at the end of each drawing.</summary>
    public static event Action<IOverlay>? DrawOverlay;
}
