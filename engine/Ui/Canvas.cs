namespace Zarvo.Engine;

public enum CanvasMode
{
    /// <summary>It fills the screen, over everything else. One unit is one pixel of the virtual screen, from the bottom left.</summary>
    Overlay,
    /// <summary>It fills the view of a camera, at <see cref="Canvas.Distance"/> from it.</summary>
    Camera,
    /// <summary>It stands in the world, where its node is.</summary>
    World,
}

public enum CanvasScale { Constant, Match, Expand }

/// <summary>Draws the widgets below it, in tree order.</summary>
public sealed class Canvas : Behaviour
{
    int? order;
    (Vec2 Extent, float Scale) placed;

    public Canvas()
    {
        Places = new(this);
        Picture = new(this);
    }

    public CanvasMode Mode { get; set; }
    public Camera? Camera { get; set; }
    public float Distance { get; set; } = 100;

    /// <summary>
    /// The order of drawing; of equal orders the one set last is on top. Inside another canvas it may be null, to be drawn with that one.
    /// </summary>
    public int? Order
    {
        get => order;
        set
        {
            order = value;
            OrderSet = Renderer.NextTurn();
            Tree.Version++;
        }
    }

    /// <summary>When false, touches pass through to what lies below.</summary>
    public bool TakesTouches { get; set; } = true;

    public CanvasScale Scaling { get; set; }
    public float ScaleFactor { get; set; } = 1;
    public Vec2 Reference { get; set; } = new(640, 1136);
    /// <summary>Whether the scale follows the width of the screen (0), its height (1) or both.</summary>
    public float Match { get; set; }

    /// <summary>The present scale, in pixels per unit.</summary>
    public float Scale
    {
        get
        {
            var root = Root;
            if (root.Mode == CanvasMode.World) return root.ScaleFactor;
            var ratio = root.Pixels / root.Reference;
            return root.Scaling switch
            {
                CanvasScale.Match => MathF.Pow(ratio.X, 1 - root.Match) * MathF.Pow(ratio.Y, root.Match),
                CanvasScale.Expand => MathF.Min(ratio.X, ratio.Y),
                _ => root.ScaleFactor,
            };
        }
    }

    /// <summary>The outermost canvas above this one, or itself.</summary>
    public Canvas Root => Over(Node.Parent)?.Root ?? this;

    /// <summary>Every canvas that is switched on, the oldest first.</summary>
    public static ReadOnlySpan<Canvas> Running => System.Runtime.InteropServices.CollectionsMarshal.AsSpan(App.Current.Layout.Canvases);

    /// <summary>The first running canvas whose node has this name. It does not search the tree, so it is fast enough for every step.</summary>
    public static Canvas? Find(string name)
    {
        foreach (var canvas in Running)
            if (canvas.Node.Name == name) return canvas;
        return null;
    }

    /// <summary>Updates the layout at once instead of at the end of the step.</summary>
    public static void LayoutNow() => App.Current.Layout.Settle();

    // For drawing. In overlay mode the world that a canvas stands in is the virtual screen: one unit is one pixel.

    /// <summary>The visible canvases that are drawn on their own: outermost ones, and those with an order.</summary>
    internal static List<Canvas> Drawn => App.Current.Layout.Drawn;
    internal CanvasPlaces Places { get; }
    internal CanvasPicture Picture { get; }
    /// <summary>Rises each time that an order is set: of equal orders the higher one is on top.</summary>
    internal long OrderSet { get; private set; } = Renderer.NextTurn();

    /// <summary>The nearest canvas, on this node or above it.</summary>
    internal static Canvas? Over(Node? node)
    {
        for (; node is not null; node = node.Parent)
            if (node.TryGet<Canvas>(out var canvas)) return canvas;
        return null;
    }

    internal bool IsOutermost => Over(Node.Parent) is null;
    internal bool DrawsItself => order is not null || IsOutermost;
    /// <summary>The canvas that draws the widgets of this one: itself, or one above.</summary>
    internal Canvas Drawing => DrawsItself ? this : Over(Node.Parent)!.Drawing;
    /// <summary>Whether it and all canvases above it are switched on, with a running camera where one is needed.</summary>
    internal bool IsVisible => IsRunning &&
        (Over(Node.Parent) is { } above ? above.IsVisible : Mode != CanvasMode.Camera || Camera is { IsRunning: true });

    /// <summary>The camera through which it is seen; null for an overlay, and when there is none.</summary>
    public Camera? Viewer
    {
        get
        {
            var root = Root;
            if (root.Mode == CanvasMode.Overlay) return null;
            if (root.Mode == CanvasMode.Camera || root.Camera.Exists()) return root.Camera;
            Camera? top = null;
            foreach (var camera in App.Current.Renderer.Cameras)
                if ((camera.LayerMask & 1 << Node.Layer) != 0 && camera.Target is null && !(camera.Depth < top?.Depth)) top = camera;
            return top;
        }
    }

    internal bool PlacesNode => Mode != CanvasMode.World && IsOutermost;

    /// <summary>The size of the canvas in its units, when it places its own node.</summary>
    internal Vec2 Extent => Pixels / Scale * new Vec2(Stretch, 1);

    /// <summary>Real pixels per unit of the canvas.</summary>
    internal float Density => Scale * Screen.RealHeight / Screen.Height;

    Vec2 Pixels => Mode == CanvasMode.Camera && Camera.Exists()
        ? new Vec2(Screen.Width, Screen.Height) * Camera.Viewport.Size
        : new Vec2(Screen.Width, Screen.Height);

    /// <summary>
    /// How much wider, compared with the height, the camera's view is than its viewport. A projection set by code can make them differ.
    /// </summary>
    float Stretch
    {
        get
        {
            if (Mode != CanvasMode.Camera || !Camera.Exists()) return 1;
            var (min, max) = ViewAt(Camera.Projection);
            var stretch = (max.X - min.X) / (max.Y - min.Y) * Pixels.Y / Pixels.X;
            return MathF.Abs(stretch - 1) < 0.001f || !float.IsFinite(stretch) ? 1 : stretch;
        }
    }

    /// <summary>Gives the node of an outermost canvas its place and size, except in <see cref="CanvasMode.World"/>.</summary>
    internal void Fit()
    {
        if (Node is not RectNode node || !PlacesNode || Mode == CanvasMode.Camera && !Camera.Exists()) return;
        var pixels = Pixels;
        var scale = Scale;
        var extent = Extent;
        Vec3 position = pixels * 0.5f;
        var rotation = Quaternion.Identity;
        if (Mode == CanvasMode.Camera)
        {
            var (min, max) = ViewAt(Camera!.Projection);
            var middle = (min + max) * 0.5f;
            var eye = Camera.Node;
            position = eye.WorldPosition + eye.Right * middle.X + eye.Up * middle.Y + eye.Forward * Distance;
            rotation = eye.WorldRotation;
            scale *= (max.Y - min.Y) / pixels.Y;
        }
        if (!float.IsFinite(scale) || scale <= 0) return;

        if (placed != (extent, scale))
        {
            placed = (extent, scale);
            // Kept in the node, so that the canvas has this size when it is switched to the world later.
            node.Pivot = new(0.5f, 0.5f);
            node.Size = extent;
            node.Refit();
        }
        var size = new Vec3(scale, scale, scale);
        if (node.Parent is { } parent)
        {
            var above = parent.WorldScale;
            if (above.X == 0 || above.Y == 0 || above.Z == 0) return;
            size = new(scale / above.X, scale / above.Y, scale / above.Z);
        }
        if (node.Scale != size) node.Scale = size;
        if (node.WorldRotation != rotation) node.WorldRotation = rotation;
        if (node.WorldPosition != position) node.WorldPosition = position;
    }

    private protected override void OnSwitched()
    {
        if (IsRunning)
        {
            App.Current.Layout.Canvases.Add(this);
            Fit();
        }
        else App.Current.Layout.Canvases.Remove(this);
    }

    /// <summary>The part of the canvas's plane that a projection shows, in the axes of the camera.</summary>
    (Vec2 Min, Vec2 Max) ViewAt(Matrix projection)
    {
        var w = projection.M33 - projection.M32 * Distance;
        float x = projection.M03 - projection.M02 * Distance, y = projection.M13 - projection.M12 * Distance;
        return (new((-w - x) / projection.M00, (-w - y) / projection.M11), new((w - x) / projection.M00, (w - y) / projection.M11));
    }
}
