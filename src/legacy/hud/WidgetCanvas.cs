using kx.frontend.asm;

namespace com.ingame.hud;

/// <summary>The canvas that the widgets of the older HUD share. It keeps their orientation and the player's dominant hand.</summary>
public sealed class Canvas : Component
{
    const float kDistanceFromNearPlane = 0.5f;

    Vec2 vertical_reference_resolution_, horizontal_reference_resolution_;
    ASM? asm_;
    Zarvo.Engine.Canvas? canvas_scaler_;

    /// <summary>The canvas's sequence has played an event of this name.</summary>
    public event Action<string>? PlayCustomEvent;

    public com.hud.Canvas? canvas { get; private set; }
    public Node? root => canvas?.root;
    public Camera? camera { get; private set; }
    public bool is_vertical { get; private set; }
    public bool is_left_hand { get; private set; }
    public IReadOnlyList<StateMachineBase>? state_machine_base_list => asm_?.state_machine_base_list;

    internal CanvasMode render_mode => canvas_scaler_?.Mode ?? CanvasMode.Overlay;

    [MemberNotNullWhen(true, nameof(canvas), nameof(canvas_scaler_))]
    bool IsSetUp => camera != null && asm_ != null && canvas_scaler_ != null && canvas != null;

    /// <summary>Creates the canvas. It counts as portrait and right-handed, but only the first update of the orientation applies that.</summary>
    /// <param name="parent">Not used: the canvas is a root of the world.</param>
    public bool Init(resource.Resource<Node>? canvas_resource, Camera? camera, Node? parent)
    {
        if (canvas_resource == null || camera == null || IsSetUp) return false;
        this.camera = camera;
        if (!BuildCanvas(canvas_resource, camera)) return Error("failed to init canvas");
        is_vertical = true;
        is_left_hand = false;
        vertical_reference_resolution_ = gpu.Display.GetPortraitReferenceResolution();
        horizontal_reference_resolution_ = gpu.Display.GetLandscapeReferenceResolution();
        return true;
    }

    public bool SetVisible(bool is_visible) => IsSetUp && canvas.SetEnabled(is_visible);

    /// <param name="name">A path below the root.</param>
    public Node? FindGameObject(string name) => IsSetUp ? root?.Find(name) : null;

    public bool SetCanvasOrientation(bool is_vertical, bool with_update)
    {
        this.is_vertical = is_vertical;
        return !with_update || UpdateOrientation();
    }

    public bool SetDominantHand(bool is_left_hand, bool with_update)
    {
        this.is_left_hand = is_left_hand;
        return !with_update || UpdateOrientation();
    }

    /// <summary>Sets a trigger of the canvas's animator.</summary>
    internal void Play(string trigger) => canvas?.PlayAnimation(trigger);

    protected override void Term()
    {
        asm_?.PlayEventEvent -= RelayEvent;
        canvas?.Shutdown();
        canvas_scaler_ = null;
        camera = null;
        asm_ = null;
        canvas = null;
    }

    bool BuildCanvas(resource.Resource<Node> canvas_resource, Camera camera)
    {
        canvas?.Shutdown();
        canvas = new();
        if (!canvas.Initialize(canvas_resource, null)) return Error("failed to init canvas");
        if (!canvas.root!.TryGet(out asm_)) return Error("asm not found");
        asm_.PlayEventEvent += RelayEvent;
        if (!canvas.root.TryGet(out canvas_scaler_)) return Error("canvas scaler not found");
        return canvas.root_canvas!.SetRenderModeScreenSpaceCamera(camera, 0, camera.Near + kDistanceFromNearPlane, "Default") ||
            Error("Failed to set camera");
    }

    bool UpdateOrientation()
    {
        if (!IsSetUp) return false;
        canvas_scaler_.Reference = is_vertical ? vertical_reference_resolution_ : horizontal_reference_resolution_;
        Play(!is_vertical && is_left_hand ? "position_ui_L_in" : "position_ui_L_out");
        Play(!is_vertical && !is_left_hand ? "position_ui_R_in" : "position_ui_R_out");
        return true;
    }

    void RelayEvent(ASM sequence, string name) => PlayCustomEvent?.Invoke(name);
}
