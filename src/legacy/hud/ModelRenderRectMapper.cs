namespace com.ingame.hud;

/// <summary>Hangs its model on a rectangle, just behind it, and scales it to the rectangle's height.</summary>
public sealed class ModelRenderRectMapper : Behaviour
{
    float unit_;
    Camera? camera_;
    CanvasMode render_mode_;
    RectNode? rect_transform_;

    /// <param name="unit">The height, in the model's own units, that fills the rectangle.</param>
    public bool Init(Camera? camera, RectNode? rect_transform, CanvasMode render_mode, float unit)
    {
        if (camera == null || rect_transform == null || unit <= 0) return false;
        camera_ = camera;
        rect_transform_ = rect_transform;
        render_mode_ = render_mode;
        unit_ = unit;
        Node.SetParent(rect_transform, keepWorld: false);
        Node.Position = Vec3.Zero;
        return true;
    }

    /// <summary>Measures the rectangle; the model is touched only when its place or scale must change.</summary>
    public bool CalcModelScale()
    {
        if (camera_ == null || rect_transform_ == null) return false;
        float height;
        switch (render_mode_)
        {
            case CanvasMode.Overlay:
                Span<Vec3> corners = stackalloc Vec3[4];
                rect_transform_.WorldCorners(corners);
                height = Vec2.Distance(camera_.WorldToScreen(corners[0]).Xy, camera_.WorldToScreen(corners[1]).Xy);
                break;
            // Corners taken to the screen and back into the rectangle's plane are its own corners again.
            case CanvasMode.Camera or CanvasMode.World:
                height = rect_transform_.Area.Height;
                break;
            default:
                return Error("not support render mode");
        }
        var scale = height / unit_;
        Vec3 size = Vec3.One * scale, place = new(0, 0, 0.5f * scale);
        if (Node.Scale != size || Node.Position != place)
        {
            Node.Scale = size;
            Node.Position = place;
        }
        return true;
    }

    public void Shutdown()
    {
        camera_ = null;
        rect_transform_ = null;
    }

    protected override void OnDestroyed() => Shutdown();
}
