namespace Zarvo.Engine;

/// <summary>Which depth the things to come test and write.</summary>
enum DepthUse
{
    /// <summary>That of the target, as their materials say.</summary>
    Shared,
    /// <summary>A second one that starts far: things see only each other.</summary>
    Own,
    /// <summary>That of the target, tested but not written.</summary>
    TestOnly,
    None,
}

/// <summary>Where one of several equal things stands, and its colour.</summary>
readonly record struct Place(Vec4 Row0, Vec4 Row1, Vec4 Row2, Colour Colour)
{
    public bool IsMirrored => Vec3.Dot(Vec3.Cross(Row0.Xyz, Row1.Xyz), Row2.Xyz) < 0;

    public Place(in Matrix m) : this(
        new(m.M00, m.M01, m.M02, m.M03), new(m.M10, m.M11, m.M12, m.M13), new(m.M20, m.M21, m.M22, m.M23), Colour.White)
    { }
}

/// <summary>
/// What draws: OpenGL, or nothing at all. Nothing else calls OpenGL. This base is the device "none": it accepts every call
/// and does nothing.
/// </summary>
class GraphicsDevice(int samples) : IDisposable
{
    public const int UsualSamples = 4;

    /// <summary>For each pixel of the screen.</summary>
    public int Samples { get; protected init; } = samples;
    public virtual bool CanDraw => false;
    public virtual string Name => "none";

    /// <summary>Draw calls of the newest picture.</summary>
    public int Calls { get; protected set; }

    // Hold until they are set again.
    public Matrix View { get; set; } = Matrix.Identity;
    public Matrix Projection { get; set; } = Matrix.Identity;
    public Vec3 CameraPosition { get; set; }
    public Vec3 LightDirection { get; set; }
    public Colour LightColour { get; set; } = Colour.White;
    public DepthUse Depth { get; set; }

    /// <summary>Starts the picture of a step with a black screen.</summary>
    public virtual void Begin() { }
    /// <summary>Puts the screen into the window.</summary>
    public virtual void End() { }

    /// <param name="colour">Null is the screen.</param>
    /// <param name="depth">Null takes the depth of the colour target.</param>
    /// <param name="viewport">In fractions, from the bottom left.</param>
    public virtual void SetTarget(RenderTarget? colour, RenderTarget? depth, Rectangle viewport) { }

    /// <summary>Within the viewport; the stencil goes with the depth.</summary>
    public virtual void Clear(Colour? colour, bool depth) { }

    /// <summary>Empties what <see cref="DepthUse.Own"/> means.</summary>
    public virtual void ClearOwnDepth() { }

    /// <param name="bones">From the mesh to the world; the places then only bring the colour.</param>
    public virtual void Draw(Mesh mesh, int part, Material material, Shader shader, ReadOnlySpan<Place> places, ReadOnlySpan<Matrix> bones) { }
    public virtual void Draw(CanvasPicture picture, int batch, in Matrix toWorld) { }
    public virtual void Draw(ReadOnlySpan<UiVertex> triangles, Material material) { }

    /// <summary>Null is the screen. Parts outside are transparent.</summary>
    public virtual Texture Read(RenderTarget? target, Rectangle area) => new(Math.Max(1, (int)area.Width), Math.Max(1, (int)area.Height));

    public virtual void Dispose() { }
}
