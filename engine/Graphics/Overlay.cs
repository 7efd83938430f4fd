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
    static readonly OverlayPen pen = new();

    /// <summary>Called at the end of each drawing.</summary>
    public static event Action<IOverlay>? DrawOverlay;

    internal static void Draw() => Guard.Raise(DrawOverlay, pen);

    sealed class OverlayPen : IOverlay
    {
        readonly Material material = new(Shader.Flat) { Blend = Blend.Alpha };

        public void Box(Rectangle area, Colour colour) => Draw(area, null, colour);
        public void Picture(Rectangle area, Texture texture) => Draw(area, texture, Colour.White);

        public void Text(Rectangle area, string text, Colour colour, float size) => throw new NotImplementedException();

        void Draw(Rectangle area, Texture? texture, Colour colour)
        {
            (material.Texture, material.Colour) = (texture, colour);
            Vec2 screen = new(Screen.Width, Screen.Height);
            var corner = area.Min / screen * 2 - Vec2.One;
            Graphics.DrawQuad(material, new(corner, area.Size / screen * 2), Rectangle.Unit);
        }
    }
}
