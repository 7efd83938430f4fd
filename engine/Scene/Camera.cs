namespace Zarvo.Engine;

public enum CameraClear { Colour, Depth, Nothing }

/// <summary>
/// Draws what lies along its node's +z. Cameras draw in ascending <see cref="Depth"/>, those with equal depth in order of creation. A
/// camera only sees the layers in its mask.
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
    /// <summary>Half the height of what a parallel view shows, in world units.</summary>
    public float HalfHeight { get; set; } = 5;
    public float Near { get; set; } = 0.3f;
    public float Far { get; set; } = 1000;

    /// <summary>The part of the screen or target that the camera fills, in fractions from the bottom left.</summary>
    public Rectangle Viewport { get; set; } = Rectangle.Unit;

    /// <summary>The width of the viewport divided by its height.</summary>
    public float Aspect
    {
        get
        {
            var size = Target is null ? new Vec2(Screen.Width, Screen.Height) : new(Target.Width, Target.Height);
            return Viewport.Height <= 0 ? 1 : size.X * Viewport.Width / (size.Y * Viewport.Height);
        }
    }

    /// <summary>Where the camera draws; null is the screen.</summary>
    public RenderTarget? Target { get; set; }
    /// <summary>When set, depth is taken from this target, while colours go to <see cref="Target"/>.</summary>
    public RenderTarget? DepthTarget { get; set; }

    /// <summary>Leads from the world to the view, which looks along −z.</summary>
    public Matrix View
    {
        get
        {
            // The inverse of a rotation is its transpose. View space is right-handed, so its z is reversed.
            var x = Node.Right;
            var y = Node.Up;
            var z = Node.Forward;
            var at = Node.WorldPosition;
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

    /// <summary>Sets a projection that stays, whatever field of view or planes are set later, until <see cref="ResetProjection"/>.</summary>
    public void SetProjection(Matrix matrix) => projection = matrix;
    public void ResetProjection() => projection = null;

    /// <summary>When set, everything is drawn with this shader, and only materials whose shader has the same tag are drawn.</summary>
    public Shader? Replacement { get; set; }

    /// <summary>The order of creation: of cameras with equal depth the older one draws first.</summary>
    internal long Age { get; } = Renderer.NextTurn();

    /// <summary>Draws at once, in addition to the regular drawing.</summary>
    public void Render()
    {
        Canvas.LayoutNow();
        App.Current.Renderer.Draw(this);
    }

    // Points on the screen are in pixels of the virtual screen. Their z is the distance from the camera along the view.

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

    /// <summary>The ray through a point of the screen. It starts on the near plane.</summary>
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

    // Two points that are seen at one pixel, in view space. The first is on the near plane. The second is in the middle of the depth range,
    // because a projection set by the program may have no far plane.
    (Vec3, Vec3) Sight(Vec2 screen)
    {
        var area = Area;
        Vec2 flat = new((screen.X - area.X) / area.Width * 2 - 1, (screen.Y - area.Y) / area.Height * 2 - 1);
        var back = Projection.Inverse;
        return (back.Project(new(flat.X, flat.Y, -1)), back.Project(new(flat.X, flat.Y, 0)));
    }
}
