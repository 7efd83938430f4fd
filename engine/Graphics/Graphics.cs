namespace Zarvo.Engine;

public enum PixelFormat { Colour, Depth }

/// <summary>Lets code draw by itself, for example in a behaviour's BeforeRender.</summary>
public static class Graphics
{
    static RenderTarget? target;

    /// <summary>The device of the running program, which sets it at its start.</summary>
    internal static GraphicsDevice Device
    {
        get;
        set
        {
            field = value;
            target = null;
        }
    } = new(4);

    /// <summary>False without a window. Drawing calls are accepted even then, and do nothing.</summary>
    public static bool CanDraw => Device.CanDraw;

    /// <summary>How many draw calls the last picture took.</summary>
    public static int Calls => Device.Calls;

    // The answer is the same without a window, so that a program behaves alike with and without one.
    public static bool Supports(PixelFormat format) => format is PixelFormat.Colour or PixelFormat.Depth;

    /// <summary>Where drawing goes; null is the screen.</summary>
    public static RenderTarget? Target
    {
        get => target;
        set
        {
            target = value;
            Device.SetTarget(value, null, Rectangle.Unit);
        }
    }

    /// <summary>What has been drawn to the screen so far, for whoever wants to draw it once more elsewhere.</summary>
    public static RenderTarget Picture => Device.Picture;

    /// <summary>Draws a rectangle with its corners given in clip space, and in the coordinates of the material's texture.</summary>
    public static void DrawQuad(Material material, Rectangle corners, Rectangle uv)
    {
        var view = Device.View;
        var projection = Device.Projection;
        var depth = Device.Depth;
        Device.View = Matrix.Identity;
        Device.Projection = Matrix.Identity;
        Device.Depth = DepthUse.None;
        UiVertex a = Corner(0, 0), b = Corner(0, 1), c = Corner(1, 1), d = Corner(1, 0);
        Device.Draw([a, b, c, a, c, d], material);
        Device.View = view;
        Device.Projection = projection;
        Device.Depth = depth;

        UiVertex Corner(int x, int y) => new(
            new(corners.X + corners.Width * x, corners.Y + corners.Height * y, 0), Colour.White,
            new(uv.X + uv.Width * x, uv.Y + uv.Height * y));
    }

    public static void Clear(Colour? colour, bool depth = true) => Device.Clear(colour, depth);

    /// <summary>Reads pixels from the current target; the bottom row comes first.</summary>
    public static Texture Read(Rectangle area) => Device.Read(target, area);
}
