namespace Zarvo.Engine;

/// <summary>Phase 10: lets every camera draw what it sees, and then draws the overlay canvases.</summary>
sealed class Renderer
{
    const float OverlayDepth = 10_000;

    static long turns;

    readonly DrawList list = new();
    readonly List<Camera> sorted = [];
    readonly Brush brush = new();

    /// <summary>The next number in the order in which things were made and orders set. Of equal orders the higher number is on top.</summary>
    public static long NextTurn() => ++turns;

    // Everything that is switched on. Lights stay here when they are switched off, since their layers are then dark.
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

    /// <summary>Draws what one camera sees, between the BeforeRender and AfterRender of the behaviours on its node.</summary>
    public void Draw(Camera camera)
    {
        var device = Graphics.Device;
        var target = Graphics.Target;
        var view = device.View;
        var projection = device.Projection;
        var position = device.CameraPosition;
        var tree = App.Current.Tree;
        var told = tree.Rent();
        var behaviours = camera.Node.Behaviours;
        for (var i = 0; i < behaviours.Count; i++)
            if (behaviours[i].IsRunning) told.Add(behaviours[i]);
        foreach (var behaviour in told) behaviour.TellBeforeRender(camera);
        try
        {
            // Set after the BeforeRender calls, because these may have drawn elsewhere.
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
        // What an AfterRender draws goes to the whole target, not only to the viewport.
        Graphics.Target = camera.Target;
        // Every behaviour whose BeforeRender was called gets its AfterRender, even if it was switched off in between.
        foreach (var behaviour in told) behaviour.TellAfterRender(camera);
        tree.Return(told);
        Graphics.Target = target;
        device.View = view;
        device.Projection = projection;
        device.CameraPosition = position;
    }

    // Runs between BeforeRender and AfterRender, so a camera that is made to draw inside one of those may use the same list.
    void Draw(Camera? camera, Shader? replacement)
    {
        list.Collect(this, camera);
        if (Graphics.Device.CanDraw) brush.Draw(list.Items, replacement, Lights);
    }
}
