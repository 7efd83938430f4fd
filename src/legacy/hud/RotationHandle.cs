/*
 * Keeps the angle of a shot and turns the wheel's image to show it as seen from the camera. Drags
 * and the two buttons change the same angle and end in UpdateHandleRotation, which turns the image
 * and raises the event when asked to. Init finds the widgets, places the character through a
 * ModelRender and attaches the listeners; when a step fails, Term clears up. DetachEvent,
 * SetVisible and Term close a drag in progress, so that its listeners hear an end.
 */
using com.hud.component;
using resource;
using static com.ingame.hud.Defines.AnimationTrigger;
using static com.ingame.hud.WidgetLookup;

namespace com.ingame.hud;

/// <summary>The wheel that sets the direction of a shot, by dragging or with two buttons. The player's character stands in its middle.</summary>
public sealed class Handle : Component
{
    const string kHandleName = "controller_guide";
    const string kHandleCharacter = "footer_hundle_root/controller_guide/controller_guide_character";
    const string kLeftRotationButtonName = "footer_hundle_root/controller_L_root/controller_L/controller_L_btn";
    const string kRightRotationButtonName = "footer_hundle_root/controller_R_root/controller_R/controller_R_btn";
    const string kPlayAppearTriggerName = "handle_only_ui_in", kPlayLeaveTriggerName = "handle_only_ui_out";

    /// <summary>
    /// is_adjusting_ holds from the start of a drag until EndAdjust, so EndAdjustEvent is raised
    /// only after a drag has begun.
    /// </summary>
    bool is_enabled_, is_adjusting_;
    /// <summary>
    /// Both are in radians. The image shows angle_ - camera_angle_, while listeners get angle_
    /// alone: with 1.5 and 0.5 the image is turned to 1 and the event carries 1.5.
    /// </summary>
    double angle_, camera_angle_;
    Camera? camera_;
    RectNode? handle_rect_, handle_rect_character_;
    EventDragBase? handle_drag_;
    ImageButton? left_button_, right_button_;
    ModelRender? model_render_;
    /// <summary>
    /// While this is kInvalidId, the place in the wheel is free and SetCharacter may fill it.
    /// </summary>
    uint render_character_id_;
    kx.lowlevelrender.Model? model_character_;
    kx.gameplay.com.Set<COMs>? com_set_;
    Canvas? com_canvas_;
    Node? root_;

    /// <summary>The angle in radians. It is never wrapped, and jumps by a full turn when a drag passes straight below the middle.</summary>
    public event Action<float>? UpdateHandleRotationEvent;
    public event Action? StartAdjustEvent, EndAdjustEvent;

    [MemberNotNullWhen(true, nameof(handle_drag_), nameof(model_render_), nameof(com_canvas_))]
    bool IsSetUp => handle_drag_ != null && model_render_ != null && com_canvas_ != null;

    /// <param name="camera">The one that draws the canvas.</param>
    public bool Init(Canvas? com_canvas, Camera? camera, Resource<Node>? model, Resource<AnimatorController>? motion, Resource<Material>? material)
    {
        if (com_canvas == null || camera == null || model == null || motion == null || material == null || IsSetUp) return false;
        com_canvas_ = com_canvas;
        camera_ = camera;
        (com_set_ = new()).Init(0);
        // The components come first, because the character is hung on handle_rect_character_,
        // which is found there.
        if ((SetupComponents(com_canvas.canvas) || Error("Failed to setup components")) &&
            (SetupCharacter(camera, model, motion, material) || Error("Failed to setup character")))
            return SetEnabled(true);
        // Leaves IsSetUp false, so the guard above does not refuse a second attempt.
        Term();
        return false;
    }

    /// <summary>
    /// Listeners are not told of this. It fails while the wheel's image has not been found.
    /// </summary>
    public override bool InitialState() =>
        (SetHandleDirection(Vector3.zero) || Error("failed to set handle direction")) &&
        (SetCameraDirection(Vector3.zero) || Error("failed to set camera direction"));

    public bool SetHandleDirection(Vector3 direction)
    {
        // The angle is stored even when there is no image to turn and the result is false.
        angle_ = HandleAngles.Of(direction);
        return UpdateHandleRotation(false);
    }

    /// <summary>The wheel shows its direction as seen from this one.</summary>
    public bool SetCameraDirection(Vector3 direction)
    {
        // Only the picture turns; angle_, and with it the direction of the shot, stays as it is.
        camera_angle_ = HandleAngles.Of(direction);
        return UpdateHandleRotation(false);
    }

    public bool RotateHandle(double degree, bool with_notification)
    {
        // Added to a running total that is not wrapped: two turns of 180 degrees from 0 give about
        // 6.28, not 0.
        angle_ += Scalar.Radians(degree);
        return UpdateHandleRotation(with_notification);
    }

    public bool GetHandleAngle(out double radian)
    {
        radian = IsSetUp ? angle_ : 0;
        return IsSetUp;
    }

    public bool SetEnabled(bool is_enabled)
    {
        if (!IsSetUp) return false;
        // Stored before AttachEvent is called, which attaches nothing while this is false.
        is_enabled_ = is_enabled;
        if (is_enabled) AttachEvent();
        else DetachEvent();
        return true;
    }

    public bool AttachEvent()
    {
        if (!IsSetUp) return false;
        // Being switched off is no failure; SetEnabled(true) attaches the listeners later.
        if (!is_enabled_) return true;
        // Keeps each drag handler subscribed once, however often this is called. It also ends a
        // drag in progress.
        DetachEvent();
        AttachAll(left_button_, right_button_);
        handle_drag_.on_drag_ += OnDrag;
        handle_drag_.on_begin_ += OnBeginDrag;
        handle_drag_.on_end_ += OnEndDrag;
        return true;
    }

    public void DetachEvent()
    {
        if (!IsSetUp) return;
        EndAdjust();
        DetachAll(left_button_, right_button_);
        handle_drag_.on_drag_ -= OnDrag;
        handle_drag_.on_begin_ -= OnBeginDrag;
        handle_drag_.on_end_ -= OnEndDrag;
    }

    public bool PlayAppear()
    {
        if (!IsSetUp) return false;
        // CreateModel leaves the character switched off, so it has to be switched on here.
        if (!model_render_.SetActive(render_character_id_, true)) return Fatal("failed to set active");
        if (!model_render_.PlayMotions(render_character_id_, ["idle00_loop"])) return Fatal("failed to play motion");
        com_canvas_.Play(kPlayAppearTriggerName);
        return true;
    }

    public bool PlayLeave()
    {
        if (!IsSetUp) return false;
        // The character vanishes at once, without waiting for the canvas's leave animation.
        if (!model_render_.SetActive(render_character_id_, false)) return Fatal("failed to set inactive");
        com_canvas_.Play(kPlayLeaveTriggerName);
        return true;
    }

    /// <summary>Puts a character into the wheel. False when there is one already, as after <see cref="Init"/>.</summary>
    public bool SetCharacter(Resource<Node>? model, Resource<AnimatorController>? motion)
    {
        if (model == null || motion == null || camera_ == null) return Fatal("invalid variables passed");
        if (model_render_ == null) return Fatal("do not initialize yet");
        if (render_character_id_ != ModelRender.kInvalidId) return Fatal("character already set");
        // With a unit of 1, a model one unit high fills the rectangle. A failure gives back
        // kInvalidId, so another character can still be tried.
        if (!model_render_.CreateModel(handle_rect_character_, model, motion, 1, out render_character_id_)) return Fatal("failed to set character");
        model_character_ = model_render_.models![render_character_id_];
        return true;
    }

    public bool SetVisible(bool visible)
    {
        if (!IsInitialized() || root_ == null) return false;
        root_.Active = visible;
        if (!visible) EndAdjust();
        return true;
    }

    /// <summary>
    /// Repeated at each Process, so the character follows a rectangle whose size changes.
    /// </summary>
    protected override void Process() => model_render_?.RefreshModelScale();

    protected override void Term()
    {
        // Has to come first, while IsSetUp still holds and EndAdjustEvent still has its listeners.
        // Later, a drag in progress could no longer be closed, nor the handlers taken off.
        DetachEvent();
        handle_drag_?.Destroy();
        model_render_?.Shutdown();
        com_set_?.Term();
        UpdateHandleRotationEvent = null;
        StartAdjustEvent = null;
        EndAdjustEvent = null;
        handle_rect_ = null;
        handle_rect_character_ = null;
        handle_drag_ = null;
        left_button_ = null;
        right_button_ = null;
        model_render_ = null;
        render_character_id_ = ModelRender.kInvalidId;
        // Only a reference is dropped here; the model belongs to the ModelRender, whose Term
        // disposes of it.
        model_character_ = null;
        com_set_ = null;
        com_canvas_ = null;
    }

    bool SetupComponents(com.hud.Canvas? canvas)
    {
        if (canvas == null) return false;
        root_ = canvas.GetEngineComponent<Node>("footer_hundle_root");
        handle_rect_ = canvas.FindImage(kHandleName)?.image?.Rect;
        // The field is read at the click, when it has long been assigned. The left button adds one
        // degree and the right one takes one away.
        left_button_ = canvas.FindButton(kLeftRotationButtonName, () => Nudge(left_button_, 1));
        right_button_ = canvas.FindButton(kRightRotationButtonName, () => Nudge(right_button_, -1));
        if (canvas.HasSetupError()) return false;
        handle_rect_character_ = canvas.GetEngineComponent<RectNode>(kHandleCharacter);
        // Added to the wheel's image by this class, which is why Term destroys it.
        handle_drag_ = handle_rect_?.Add<EventDragBase>();
        return handle_drag_ != null && handle_rect_character_ != null || Error("failed to get component");
    }

    bool SetupCharacter(Camera camera, Resource<Node> model, Resource<AnimatorController> motion, Resource<Material> material)
    {
        model_render_ = new();
        if (!model_render_.Init(null, camera, material, com_canvas_!.render_mode)) return Error("failed to init");
        // Relies on camera_ and model_render_, both of which are set by now.
        if (!SetCharacter(model, motion)) return false;
        // Seen from above, facing the top of the wheel.
        var turn = Quaternion.About(camera.Node.Forward, (float)Scalar.Degrees(angle_ - camera_angle_));
        // The character looks along the camera's up direction and is then turned about its line of
        // sight. With equal angles the turn is 0 and it faces straight up the screen.
        model_character_!.model!.WorldRotation = turn * Quaternion.Look(camera.Node.Up);
        return true;
    }

    bool UpdateHandleRotation(bool with_notification)
    {
        if (handle_rect_ == null) return false;
        HandleAngles.TurnTo(handle_rect_, angle_ - camera_angle_);
        if (with_notification) UpdateHandleRotationEvent?.Invoke((float)angle_);
        return true;
    }

    void Nudge(ImageButton? button, double degree)
    {
        // The button is animated only when the wheel could be turned.
        if (RotateHandle(degree, true)) button?.animator?.PlayAnimation(kPointerUp);
    }

    void OnBeginDrag(PointerEvent e)
    {
        is_adjusting_ = true;
        StartAdjustEvent?.Invoke();
    }

    void OnEndDrag(PointerEvent e) => EndAdjust();

    /// <summary>A drag also ends when the wheel is switched off or hidden, because its real end will not be heard.</summary>
    void EndAdjust()
    {
        if (!is_adjusting_) return;
        is_adjusting_ = false;
        EndAdjustEvent?.Invoke();
    }

    void OnDrag(PointerEvent e)
    {
        if (!e.Dragging) return;
        // Worked out at each move in screen coordinates, like the pointer's position, so it holds
        // even when the wheel has moved.
        var centre = camera_!.WorldToScreen(handle_rect_!.WorldPosition).Xy;
        // Adds the angle that the pointer has swept around the middle since its last position, so
        // the wheel does not jump to the pointer when it is grabbed. With angle_ at 2, a sweep
        // from 0.5 to 0.7 gives 2.2.
        angle_ = HandleAngles.Of(e.Position - centre) + angle_ - HandleAngles.Of(e.Position - e.Delta - centre);
        UpdateHandleRotation(true);
    }
}
