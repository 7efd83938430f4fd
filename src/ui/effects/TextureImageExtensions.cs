using Zarvo.Engine;

namespace com.gui;

/// <summary>Fills the places for pictures that arrive later.</summary>
public static class TextureImageExtensions
{
    /// <summary>Shows the texture in its own colours, or nothing for null.</summary>
    public static void Show(this TextureImage image, Texture? texture)
    {
        image.Texture = texture;
        image.Colour = texture == null ? Colour.Clear : Colour.White;
    }
}
