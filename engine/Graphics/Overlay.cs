/*
 * Lets developers' handlers draw boxes, pictures and text on top of a finished picture. Draw
 * raises the event with one shared pen, which handlers call back into. Boxes and pictures become a
 * quad in coordinates from -1 to 1, while text is laid out afresh for each call and sent as
 * triangles in virtual pixels. All of them reuse one material, so each call sets its texture and
 * colour before drawing.
 */
using System.Runtime.InteropServices;

namespace Zarvo.Engine;

/// <summary>Draws over everything else, for developers. Rectangles are in pixels of the virtual screen.</summary>
public interface IOverlay
{
    void Box(Rectangle area, Colour colour);
    void Text(Rectangle area, string text, Colour colour, float size = 16);
    void Picture(Rectangle area, Texture texture);
}

public static class Overlay
{
    static readonly OverlayPen pen = new();

    /// <summary>Called once a picture, after everything else has been drawn.</summary>
    public static event Action<IOverlay>? DrawOverlay;

    internal static void Draw() => Guard.Raise(DrawOverlay, pen);
    /// <summary>
    /// Drops all handlers at once, since a static event would otherwise keep them and their targets
    /// alive.
    /// </summary>
    internal static void Forget() => DrawOverlay = null;

    sealed class OverlayPen : IOverlay
    {
        readonly Material material = new(Shader.Flat) { Blend = Blend.Alpha };
        readonly Text letters = new() { Align = TextAlign.TopLeft, Wrap = true };
        readonly List<UiVertex> triangles = [];

        public OverlayPen() => new RectNode("overlay").With(letters);

        public void Box(Rectangle area, Colour colour) => Draw(area, null, colour);
        public void Picture(Rectangle area, Texture texture) => Draw(area, texture, Colour.White);

        // At this point the device draws in pixels of the virtual screen.
        public void Text(Rectangle area, string text, Colour colour, float size)
        {
            letters.Rect.Size = area.Size;
            letters.Content = text;
            letters.Colour = colour;
            letters.Size = size;
            // Real pixels per virtual pixel; the cast keeps the fraction, so 1080 over 720 gives
            // 1.5 and not 1.
            letters.Show(Screen.RealHeight / (float)Screen.Height);
            letters.MarkDirty();
            letters.Refresh(App.Current.Layout.Atlas);
            triangles.Clear();
            // The laid-out vertices lie around the rectangle's centre, so adding the centre moves
            // them into place.
            foreach (var vertex in letters.Triangles) triangles.Add(vertex with { Position = vertex.Position + area.Centre });
            material.Texture = letters.Source;
            // The letters have their own colour, so this replaces whatever tint an earlier box
            // left in the material.
            material.Colour = Colour.White;
            Graphics.Device.Draw(CollectionsMarshal.AsSpan(triangles), material);
        }

        void Draw(Rectangle area, Texture? texture, Colour colour)
        {
            material.Texture = texture;
            material.Colour = colour;
            Vec2 screen = new(Screen.Width, Screen.Height);
            // On a screen 800 wide, x = 200 becomes 200 / 800 * 2 - 1 = -0.5. The size below is
            // only scaled, as a length has no origin to shift.
            var corner = area.Min / screen * 2 - Vec2.One;
            Graphics.DrawQuad(material, new(corner, area.Size / screen * 2), Rectangle.Unit);
        }
    }
}
