namespace Zarvo.Engine;

/// <summary>Phase 10: every camera draws its list, then the overlay canvases.</summary>
sealed class Renderer
{
    const float OverlayDepth = 10_000;

    static long turns;

    readonly DrawList list = new();
    readonly List<Camera> sorted = [];
    readonly Brush brush = new();

    /// <summary>Rises with each order that is set and each thing that is made: the later one is on top.</summary>
    public static long NextTurn() => ++turns;

    // Everything that is switched on. Lights that are off stay, since they darken their layers.
    public List<Camera> Cameras { get; } = [];
    public List<MeshDrawer> Drawers { get; } = [];
    public List<Light> Lights { get; } = [];

    public void Draw()
    {
        var device = Graphics.Device;
        device.Begin();
        sorted.Clear();
        sorted.AddRange(Cameras);
        sorted.Sort(static (a, b) => a.Depth != b.Depth ? a.Depth.CompareTo(b.Depth) : a.Age.CompareTo(b.Age));
        foreach (var camera in sorted)
            if (camera.IsRunning) Draw(camera);

        Graphics.Target = null;
        device.View = new(1, 0, 0, 0, 0, 1, 0, 0, 0, 0, -1, 0, 0, 0, 0, 1);
        device.Projection = Matrix.Parallel(0, Screen.Width, 0, Screen.Height, -OverlayDepth, OverlayDepth);
        device.CameraPosition = new(Screen.Width * 0.5f, Screen.Height * 0.5f, -OverlayDepth);
        Draw(camera: null, replacement: null);
        Overlay.Draw();
        device.End();
    }

    /// <summary>Draws now what one camera sees, between its notices.</summary>
    public void Draw(Camera camera)
    {
        var device = Graphics.Device;
        var (target, view, projection, position) = (Graphics.Target, device.View, device.Projection, device.CameraPosition);
        var tree = App.Current.Tree;
        var told = tree.Rent();
        var behaviours = camera.Node.Behaviours;
        for (var i = 0; i < behaviours.Count; i++)
            if (behaviours[i].IsRunning) told.Add(behaviours[i]);
        foreach (var behaviour in told) behaviour.TellBeforeRender(camera);
        try
        {
            // A picture that is under way keeps its target, whatever the notices do.
            Graphics.Target = camera.Target;
            device.SetTarget(camera.Target, camera.DepthTarget, camera.Viewport);
            device.View = camera.View;
            device.Projection = camera.Projection;
            device.CameraPosition = camera.Node.WorldPosition;
            if (camera.Clear != CameraClear.Nothing)
                device.Clear(camera.Clear == CameraClear.Colour ? camera.Background : (Colour?)null, depth: true);
            Draw(camera, camera.Replacement);
        }
        catch (Exception e) { Guard.Report(e, camera, nameof(Draw)); }
        // Drawing in a notice goes to the whole target.
        Graphics.Target = camera.Target;
        // Whoever was told of the beginning waits for the end, even if it was switched off in between.
        foreach (var behaviour in told) behaviour.TellAfterRender(camera);
        tree.Return(told);
        Graphics.Target = target;
        (device.View, device.Projection, device.CameraPosition) = (view, projection, position);
    }

    // Between the notices, so a camera that draws in the middle of another one's notice may use the same list.
    void Draw(Camera? camera, Shader? replacement)
    {
        list.Collect(this, camera);
        if (Graphics.Device.CanDraw) brush.Draw(list.Items, replacement, Lights);
    }
}
