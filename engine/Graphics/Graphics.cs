namespace Zarvo.Engine;

public enum PixelFormat { Colour, Depth }

/// <summary>What code can draw and ask for itself, in camera notices and elsewhere.</summary>
public static class Graphics
{
    /// <summary>That of the running program, which sets it at its start.</summary>
    internal static GraphicsDevice Device { get; set; } = new NoDevice();

    /// <summary>False without a window. Every call is still accepted.</summary>
    public static bool CanDraw => throw new NotImplementedException();

    public static bool Supports(PixelFormat format) => throw new NotImplementedException();

    /// <summary>Where drawing goes; null is the screen.</summary>
    public static RenderTarget? Target { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    /// <summary>Corners in clip space and in the material's texture.</summary>
    public static void DrawQuad(Material material, Rectangle corners, Rectangle uv) => throw new NotImplementedException();
    public static void DrawMesh(Mesh mesh, int part, Material material, Matrix toWorld) => throw new NotImplementedException();
    public static void Clear(Colour? colour, bool depth = true) => throw new NotImplementedException();

    /// <summary>Reads from the current target, bottom row first.</summary>
    public static Texture Read(Rectangle area) => throw new NotImplementedException();
}
