namespace Zarvo.Engine;

/// <summary>Which depth buffer the next things are tested against and written to.</summary>
enum DepthUse
{
    /// <summary>The depth of the target, used as each material says.</summary>
    Shared,
    /// <summary>A second depth buffer, which starts empty: the things hide only each other.</summary>
    Own,
    /// <summary>The depth of the target, tested but not written.</summary>
    TestOnly,
    None,
}

/// <summary>Where one of several equal meshes or particles stands, as the first three rows of its matrix, and its colour.</summary>
readonly record struct Place(Vec4 Row0, Vec4 Row1, Vec4 Row2, Colour Colour)
{
    public bool IsMirrored => Vec3.Dot(Vec3.Cross(Row0.Xyz, Row1.Xyz), Row2.Xyz) < 0;

    public Place(in Matrix m) : this(
        new(m.M00, m.M01, m.M02, m.M03), new(m.M10, m.M11, m.M12, m.M13), new(m.M20, m.M21, m.M22, m.M23), Colour.White)
    { }

    public Matrix ToMatrix() => new(
        Row0.X, Row0.Y, Row0.Z, Row0.W, Row1.X, Row1.Y, Row1.Z, Row1.W, Row2.X, Row2.Y, Row2.Z, Row2.W, 0, 0, 0, 1);
}

/// <summary>
/// Draws the pictures. <see cref="OpenGlDevice"/> does so with OpenGL, which nothing outside of its folder calls. This base class serves
/// programs that do not draw: it accepts every call and does nothing.
/// </summary>
class GraphicsDevice(int samples) : IDisposable
{
    public const int UsualSamples = 4;

    /// <summary>The samples for each pixel of the screen, which smooth the edges.</summary>
    public int Samples { get; protected init; } = samples;
    public virtual bool CanDraw => false;
    public virtual string Name => "none";

    /// <summary>How many draw calls the newest picture has taken.</summary>
    public int Calls { get; protected set; }

    // These stay in force until they are set again.
    public Matrix View { get; set; } = Matrix.Identity;
    public Matrix Projection { get; set; } = Matrix.Identity;
    public Vec3 CameraPosition { get; set; }
    public Vec3 LightDirection { get; set; }
    public Colour LightColour { get; set; } = Colour.White;
    public DepthUse Depth { get; set; }

    /// <summary>The picture that goes to the window, in real pixels.</summary>
    public RenderTarget Picture => picture ??= NewPicture();
    RenderTarget? picture;

    /// <summary>Starts the picture of a step with a black screen.</summary>
    public virtual void Begin()
    {
        if ((Picture.Width, Picture.Height) == (Screen.RealWidth, Screen.RealHeight)) return;
        Picture.Destroy();
        picture = NewPicture();
    }

    /// <summary>Puts the screen into the window.</summary>
    public virtual void End() { }

    /// <param name="colour">Where colours go; null is the screen.</param>
    /// <param name="depth">Where depth goes; null takes the depth of the colour target.</param>
    /// <param name="viewport">The part that is drawn to, in fractions of the target from the bottom left.</param>
    public virtual void SetTarget(RenderTarget? colour, RenderTarget? depth, Rectangle viewport) { }

    /// <summary>Clears the viewport: the colour if one is given, and depth and stencil together if asked.</summary>
    public virtual void Clear(Colour? colour, bool depth) { }

    /// <summary>Clears the depth buffer of <see cref="DepthUse.Own"/>.</summary>
    public virtual void ClearOwnDepth() { }

    /// <param name="bones">Lead from the mesh to the world. With bones only the colour of the places is used.</param>
    public virtual void Draw(Mesh mesh, int part, Material material, Shader shader, ReadOnlySpan<Place> places, ReadOnlySpan<Matrix> bones) { }
    public virtual void Draw(CanvasPicture picture, int batch, in Matrix toWorld) { }
    public virtual void Draw(ReadOnlySpan<UiVertex> triangles, Material material) { }

    /// <summary>Reads pixels; without a target from the screen. What lies outside of it is transparent.</summary>
    public virtual Texture Read(RenderTarget? target, Rectangle area) => new(Math.Max(1, (int)area.Width), Math.Max(1, (int)area.Height));

    public virtual void Dispose() { }

    RenderTarget NewPicture() => new(Screen.RealWidth, Screen.RealHeight, 24, samples: Samples) { Name = "screen" };
}
