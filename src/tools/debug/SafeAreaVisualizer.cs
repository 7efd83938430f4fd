using Zarvo.Engine;

namespace com.debug;

/// <summary>Shows the safe area of the screen as a translucent red rectangle over everything.</summary>
public sealed class SafeAreaVisualizer : Component
{
    const int kSortingOrder = 11001;

    Canvas? _canvas;
    Image? _image;

    /// <summary>The anchors with which a rectangle covers an area of the screen; both are in pixels from the bottom left.</summary>
    public static (Vec2 Min, Vec2 Max) GetAnchors(Rectangle area, Vec2 screen) => (area.Min / screen, area.Max / screen);

    /// <summary>Shows the safe area as it is at this moment.</summary>
    public bool PlayIn()
    {
        if (_image == null || !Resize(_image.Rect)) return false;
        _image.Enabled = true;
        return true;
    }

    public bool PlayOut()
    {
        _image?.Enabled = false;
        return _image != null;
    }

    public bool PlayToggle() => _image?.Enabled == true ? PlayOut() : PlayIn();

    protected override bool SetupPhase() =>
        AddPhase(PhaseCategories.Initialize, SetupCanvasPhase) && AddPhase(PhaseCategories.Initialize, SetupSafeAreaImagePhase);

    protected override void Term()
    {
        kx.resource.Api.BehaviourDestroy(_canvas?.Node);
        _canvas = null;
        _image = null;
    }

    static bool Resize(RectNode rect)
    {
        if (!kx.core.Display.GetScreenSafeArea(out var safe_area)) return false;
        (rect.AnchorMin, rect.AnchorMax) = GetAnchors(safe_area, new(Screen.Width, Screen.Height));
        return true;
    }

    bool SetupCanvasPhase(float time_step, out bool completed)
    {
        if (_canvas != null) return completed = false;
        _canvas = World.Add(new RectNode("safe_area_visualizer")).Add(new Canvas { Order = kSortingOrder });
        return completed = true;
    }

    bool SetupSafeAreaImagePhase(float time_step, out bool completed)
    {
        if (_canvas == null || _image != null) return completed = false;
        var rect = new RectNode("image", 0, 0);
        rect.SetParent(_canvas.Node, keepWorld: false);
        _image = rect.Add(new Image { Colour = new(1, 0, 0, 0.3f), TakesTouches = false, Enabled = false });
        return completed = true;
    }
}
