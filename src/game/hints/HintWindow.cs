using com.tessarunvald.game;
using hid.touch;
using kx.core.math;
using Zarvo.Engine;
using Model = com.hint.Render;

namespace com.tessarunvald.ui.game;

/// <summary>
/// The window in which a short animation explains a gimmick. It opens when the player, while aiming, holds a finger still on an
/// obstacle, a conveyor or a target with an ability. Each model is loaded when it is first asked for, and then kept.
/// </summary>
public class Hint : renderer.AssetRender<Hint.Resources>, Interface
{
    const string kFrameCloseButtonName = "close_btn";
    const float kWindowSide = 512;
    /// <summary>The window's distance from the HUD's camera: in front of all of the HUD, and just behind the near plane.</summary>
    const float kFrameDistance = 5.5f;

    readonly Dictionary<(Hints, uint), Model> _renderers = [];
    HID? _hid;
    Node? _frame;
    Canvas? _frame_canvas;
    Animator? _frame_animator;
    hud00.ImageButton? _close_button;
    Camera? _camera;
    /// <summary>The model that loads, and the one that is shown; at most one of the two is set.</summary>
    Model? _initialize_render, _active_render;
    States _state = States.AllHints;
    /// <summary>A tutorial waits for a hint to be opened.</summary>
    bool _is_awaited;

    public enum Hints { Obstacle, TargetAbility }
    public enum Resources { Frame, Max }

    [Flags]
    public enum States { Enabled = 1, Obstacle = 2, Target = 4, TouchedObstacle = 8, TouchedTarget = 16, AllHints = Obstacle | Target }

    public Action? OpendEvent { get; set; }
    public Action? ClosedEvent { get; set; }
    public Action? ClosedObstacleHintEvent { get; set; }
    public Action? ClosedTargetHintEvent { get; set; }

    bool IsOpen => _initialize_render != null || _active_render != null;
    bool IsPulling => coms.TryGet<hud01.Pull>(COMs.UIGameHUD01Pull, out var pull) && pull.IsPulling;

    public void NotifyStartAiming() => _state = _state & States.AllHints | States.Enabled;

    /// <summary>Closes the window, which would cover the shot: a friend who plays does not wait for it.</summary>
    public void NotifyStartShootSimulate()
    {
        _state &= ~States.Enabled;
        if (IsOpen) Close();
    }

    // For the rest of the game only this kind opens.
    public void NotifyRequestLockAtObstacleHint() => Await(States.Obstacle);
    public void NotifyRequestLockAtTargetHint() => Await(States.Target);

    public bool In() => true;
    public bool In(Vec2 position) => true;
    public bool Out() => IsInitialized();
    public bool IsEnabled() => _state.HasFlag(States.Enabled);

    public bool PlayObstacleHint(uint id) => PlayHint(Hints.Obstacle, id);
    public bool PlayTargetAbilityHint(uint id) => PlayHint(Hints.TargetAbility, id);

    /// <summary>Finds the first obstacle along a ray, or else a conveyor, and gives its row.</summary>
    public bool TestObstacle(Vector3 position, Vector3 direction, out bool test, out uint obstacle_id)
    {
        test = false;
        obstacle_id = rna.UniqueObject.kInvalidID;
        if (!IsInitialized() || !coms.TryGet<simulation.Obstacle>(COMs.SimulationObstacle, out var obstacles)) return false;
        obstacles.TestHintObstacles(position, direction, out obstacle_id);
        if (obstacle_id == rna.UniqueObject.kInvalidID && coms.TryGet<renderer.level.ConveyorRender>(COMs.RendererLevelConveyor, out var belts))
        {
            belts.TestHintConveyors(position, direction, out var hit);
            if (!hit && coms.TryGet<level.Preview>(COMs.LevelPreview, out var preview)) preview.TestHintConveyors(position, direction, out hit);
            if (hit && belts.rna_obstacle is { } row) obstacle_id = row.id;
        }
        test = obstacle_id != rna.UniqueObject.kInvalidID;
        return true;
    }

    public bool TestTargetAbility(Vector3 position, Vector3 direction, out bool test, out uint target_id)
    {
        test = false;
        target_id = rna.UniqueObject.kInvalidID;
        if (!IsInitialized() || !coms.TryGet<simulation.Target>(COMs.SimulationTarget, out var targets)) return false;
        targets.TestHintTargetAbility(position, direction, out target_id);
        test = target_id != rna.UniqueObject.kInvalidID;
        return true;
    }

    /// <summary>Does what the close button does; false when no hint is open.</summary>
    public bool PlayBackKey()
    {
        if (!IsOpen) return false;
        OnClickCloseButton(0);
        return true;
    }

    public static float GetScreenScaleFactor() => hud.ScaleFactor.GetUprightScale();

    /// <summary>The square of the window, in pixels.</summary>
    public static bool GetPixelRect(out Rectangle rect)
    {
        var middle = ScreenSize() * 0.5f;
        var side = kWindowSide * GetScreenScaleFactor();
        rect = new(middle.X - side / 2, middle.Y - side / 2, side, side);
        return true;
    }

    public override bool UpdateScreenRotate(ScreenOrientation prev_orientation, ScreenOrientation now_orientation)
    {
        FitCamera();
        return true;
    }

    /// <summary>Closes the window for a retry.</summary>
    public override bool InitialState()
    {
        if (IsOpen) Close();
        return true;
    }

    protected override bool RequestResources() => Load<Node>(Resources.Frame, "ui/tessarunvald/hint/frame");

    protected override bool SetupPhase() =>
        AddInitializePhases(WaitForInitializationPhase) && AddLoadPhases() && AddInitializePhases(CreateFramePhase, SetupCameraPhase)
        && AddPhase(PhaseCategories.TurnbaseIndependentUpdate, ProcessHintRenderPhase);

    protected override void Shutdown()
    {
        OpendEvent = ClosedEvent = ClosedObstacleHintEvent = ClosedTargetHintEvent = null;
        _hid?.BeganWaitPanEvent -= OnBeganWaitPan;
        DisposeGameObject(_frame);
        DisposeGameObject(_camera?.Node);
        foreach (var model in _renderers.Values) model.Shutdown();
        _renderers.Clear();
        _hid = null;
        _frame = null;
        _frame_canvas = null;
        _frame_animator = null;
        _close_button = null;
        _camera = null;
        _initialize_render = _active_render = null;
        base.Shutdown();
    }

    static Vec2 ScreenSize()
    {
        CameraWork.GetScreenOrientationSize(out var width, out var height);
        return new(width, height);
    }

    bool WaitForInitializationPhase(double time_step, out bool completed)
    {
        completed = coms.TryGet(COMs.UIHID, out _hid);
        _hid?.BeganWaitPanEvent += OnBeganWaitPan;
        return true;
    }

    bool CreateFramePhase(double time_step, out bool completed)
    {
        _frame = GetResource<Node>(Resources.Frame)?.CreateGenericInstance();
        completed = _frame != null && _frame.TryGet(out _frame_canvas) && _frame.TryGet(out _frame_animator) &&
            _frame.TryFindAny(kFrameCloseButtonName, out _close_button);
        if (!completed) return Error("failed to create the frame of the hints");
        _close_button!.ClickEvent += OnClickCloseButton;
        // Through the camera of the HUD: a canvas without one would cover the picture of the hint.
        _frame_canvas!.Camera = hud_camera;
        _frame_canvas.Distance = kFrameDistance;
        _frame_canvas.Enabled = false;
        return true;
    }

    bool SetupCameraPhase(double time_step, out bool completed)
    {
        completed = CreateGameObject("camera-hint", gpu.Layers.overlay, out var node);
        if (!completed) return false;
        node!.Active = false;
        _camera = node.Add(new Camera
        {
            Clear = CameraClear.Colour, Near = 0.1f, Far = 100, FieldOfView = 30, LayerMask = 1 << gpu.Layers.overlay,
            // Over the course and the HUD.
            Depth = 2,
        });
        return true;
    }

    bool ProcessHintRenderPhase(double time_step, out bool completed)
    {
        completed = true;
        if (_initialize_render is not { } model) return true;
        model.Process((float)time_step);
        if (model.IsFailed()) Close();
        else if (model.IsInitialized()) Show(model);
        return true;
    }

    void Await(States kind)
    {
        _state = _state & ~States.AllHints | kind;
        _is_awaited = true;
    }

    void OnBeganWaitPan(GestureWaitPan pan)
    {
        // A long press in the circle around the ball is a shot, and so is one after a double click, anywhere. But the gimmick that a
        // tutorial waits for may lie within that circle.
        if (IsOpen || !pan.is_still || !IsEnabled() || !coms.TryGet<simulation.Ball>(COMs.SimulationBall, out var ball) ||
            !ball.TestTouchBallForActiveUser(pan.start_position, out var on_ball) || (on_ball || IsPulling) && !_is_awaited ||
            !coms.TryGet<CameraWork>(COMs.GameCameraWorkAim, out var view) ||
            !view.ScreenToRay(pan.start_position, out Vector3 start, out Vector3 direction)) return;

        if (_state.HasFlag(States.Obstacle) && TestObstacle(start, direction, out var hit, out var id) && hit)
            Open(Hints.Obstacle, id, States.TouchedObstacle);
        else if (_state.HasFlag(States.Target) && TestTargetAbility(start, direction, out hit, out id) && hit)
            Open(Hints.TargetAbility, id, States.TouchedTarget);
    }

    void Open(Hints kind, uint id, States touched)
    {
        if (!PlayHint(kind, id)) return;
        _state |= touched;
        _is_awaited = false;
        OpendEvent?.Invoke();
    }

    bool PlayHint(Hints kind, uint id)
    {
        if (!IsInitialized() || IsOpen) return false;
        if (!_renderers.TryGetValue((kind, id), out var model))
        {
            model = new();
            if (!model.InitializeRender(GetHintFilename(kind, id), gpu.Layers.overlay) || !model.InitializeComponent()) return false;
            _renderers[(kind, id)] = model;
        }
        if (model.IsFailed()) return false;
        if (model.IsInitialized()) Show(model);
        else _initialize_render = model;
        _frame_canvas!.Enabled = true;
        _close_button!.SetActive();
        _frame_animator!.Trigger("ui_in");
        return true;
    }

    string? GetHintFilename(Hints kind, uint id)
    {
        var tables = gameplay_parameter.database;
        var sequence = kind == Hints.Obstacle
            ? tables.obstacle?.table?.GetValueOrDefault(id)?.asm_hint : tables.target?.table?.GetValueOrDefault(id)?.asm_hint;
        return tables.asm?.parameters?.table?.GetValueOrDefault(sequence ?? rna.UniqueObject.kInvalidID)?.filepath is { } path
            ? kx.core.StringOperation.GetName(path) : null;
    }

    void Show(Model model)
    {
        model.GetCameraNode(out var eye);
        var node = _camera!.Node;
        node.SetParent(eye, keepWorld: false);
        node.Position = Vec3.Zero;
        node.Rotation = Quaternion.Identity;
        node.Scale = Vec3.One;
        node.Active = true;
        FitCamera();
        model.Play();
        _initialize_render = null;
        _active_render = model;
    }

    void FitCamera()
    {
        GetPixelRect(out var square);
        var screen = ScreenSize();
        _camera?.Viewport = new(square.X / screen.X, square.Y / screen.Y, square.Width / screen.X, square.Height / screen.Y);
    }

    void OnClickCloseButton(int id)
    {
        if (!IsEnabled()) return;
        Close();
        if (_state.HasFlag(States.TouchedObstacle) && ClosedObstacleHintEvent != null) ClosedObstacleHintEvent();
        else if (_state.HasFlag(States.TouchedTarget)) ClosedTargetHintEvent?.Invoke();
    }

    void Close()
    {
        _camera!.Node.Active = false;
        _active_render?.Stop();
        _initialize_render = _active_render = null;
        _frame_animator!.Trigger("ui_out");
        _frame_canvas!.Enabled = false;
        _close_button!.SetDeactive();
        ClosedEvent?.Invoke();
    }
}
