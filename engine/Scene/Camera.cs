namespace Zarvo.Engine;

public enum CameraClear { Colour, Depth, Nothing }

/// <summary>
/// Looks along its node's +z. Cameras draw in ascending <see cref="Depth"/>, equal ones in order of creation, and only the
/// layers in their mask.
/// </summary>
public sealed class Camera : Behaviour
{
    Matrix? projection;

    public float Depth { get; set; }
    public CameraClear Clear { get; set; }
    public Colour Background { get; set; } = Colour.Black;
    public int LayerMask { get; set; } = Layers.All;

    /// <summary>Vertical field of view in degrees.</summary>
    public float FieldOfView { get; set; } = 60;
    public bool IsParallel { get; set; }
    /// <summary>Half the height of a parallel view.</summary>
    public float HalfHeight { get; set; } = 5;
    public float Near { get; set; } = 0.3f;
    public float Far { get; set; } = 1000;

    /// <summary>Fractions of the screen or target, from the bottom left.</summary>
    public Rectangle Viewport { get; set; } = Rectangle.Unit;
    /// <summary>Width by height of the viewport.</summary>
    public float Aspect
    {
        get
        {
            var size = Target is null ? new Vec2(Screen.Width, Screen.Height) : new(Target.Width, Target.Height);
            return Viewport.Height <= 0 ? 1 : size.X * Viewport.Width / (size.Y * Viewport.Height);
        }
    }

    /// <summary>Null is the screen.</summary>
    public RenderTarget? Target { get; set; }
    /// <summary>Takes depth from another target than colour.</summary>
    public RenderTarget? DepthTarget { get; set; }

    /// <summary>View space looks along −z; clip depth runs from −w to w.</summary>
    public Matrix View
    {
        get
        {
            // The inverse of a turn is its transpose. View space is right-handed: its z is turned round.
            var (x, y, z, at) = (Node.Right, Node.Up, Node.Forward, Node.WorldPosition);
            return new(
                x.X, x.Y, x.Z, -Vec3.Dot(x, at),
                y.X, y.Y, y.Z, -Vec3.Dot(y, at),
                -z.X, -z.Y, -z.Z, Vec3.Dot(z, at),
                0, 0, 0, 1);
        }
    }

    public Matrix Projection
    {
        get
        {
            if (projection is { } own) return own;
            if (!IsParallel) return Matrix.Perspective(FieldOfView, Aspect, Near, Far);
            var halfWidth = HalfHeight * Aspect;
            return Matrix.Parallel(-halfWidth, halfWidth, -HalfHeight, HalfHeight, Near, Far);
        }
    }

    /// <summary>Stays in force, whatever field of view or planes are set later, until <see cref="ResetProjection"/>.</summary>
    public void SetProjection(Matrix matrix) => projection = matrix;
    public void ResetProjection() => projection = null;

    /// <summary>Draws everything with one shader: materials whose shader has the same tag.</summary>
    public Shader? Replacement { get; set; }

    /// <summary>Of cameras with equal depth the older one draws first.</summary>
    internal long Age { get; } = Renderer.NextTurn();

    /// <summary>Draws at once, besides the regular drawing.</summary>
    public void Render()
    {
        Canvas.LayoutNow();
        App.Current.Renderer.Draw(this);
    }

    // Screen points are pixels of the virtual screen; z is the distance along the view.

    public Vec3 WorldToScreen(Vec3 point)
    {
        var seen = View.Point(point);
        var flat = Projection.Project(seen);
        var area = Area;
        return new(area.X + (flat.X * 0.5f + 0.5f) * area.Width, area.Y + (flat.Y * 0.5f + 0.5f) * area.Height, -seen.Z);
    }

    public Vec3 ScreenToWorld(Vec3 point)
    {
        var (near, far) = Sight(point.Xy);
        var t = (-point.Z - near.Z) / (far.Z - near.Z);
        return View.Inverse.Point(Vec3.Lerp(near, far, t));
    }

    /// <summary>Starts on the near plane.</summary>
    public Ray RayThrough(Vec2 screenPoint)
    {
        var (near, far) = Sight(screenPoint);
        var toWorld = View.Inverse;
        return new(toWorld.Point(near), toWorld.Direction(far - near).Normalized);
    }

    private protected override void OnSwitched()
    {
        if (IsRunning) App.Current.Renderer.Cameras.Add(this);
        else App.Current.Renderer.Cameras.Remove(this);
    }

    Rectangle Area => new(
        Viewport.X * Screen.Width, Viewport.Y * Screen.Height, Viewport.Width * Screen.Width, Viewport.Height * Screen.Height);

    // Two points behind one pixel, in view space: on the near plane, and in the middle of the depth, since a matrix of the
    // program's own may have no far plane.
    (Vec3, Vec3) Sight(Vec2 screen)
    {
        var area = Area;
        Vec2 flat = new((screen.X - area.X) / area.Width * 2 - 1, (screen.Y - area.Y) / area.Height * 2 - 1);
        var back = Projection.Inverse;
        return (back.Project(new(flat.X, flat.Y, -1)), back.Project(new(flat.X, flat.Y, 0)));
    }
}
