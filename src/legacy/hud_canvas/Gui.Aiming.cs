/*
 * Handles the aiming controls: a wheel that is dragged, two guide buttons that make steps, and the
 * button that switches the shot type. Drags and presses go out as events, while directions set
 * from outside turn the wheel without one, so a listener can set the direction without being
 * called again. The Setup methods have to find the images before the Update methods can move
 * anything. UpdateGuideRepeat and UpdateShootTypeButton are meant for one call a frame, the first
 * because it counts calls, the second because it moves by Time.Step.
 */
using Motions = dna.ingame.Avatar.Motions;

namespace com.ingame.hud.legacy;

// The wheel, the two buttons that nudge the direction, and the row of buttons with the one for the shot type.
public sealed partial class Gui
{
    /// <summary>The frames after which a held guide button repeats.</summary>
    public const int GuideRepeatCount = 8;
    /// <summary>How fast the arrows beside the shot type move, in canvas units a second, and how far, in canvas units.</summary>
    public const float ShootTypeMoveSpeed = 8, ShootTypeMoveRange = 4;
    public const string kHandleHandle = "handle", kHandleShoot = "handle_shoot", GuideLeft = "guide_left", GuideRight = "guide_right";
    public const string ShootTypeFlyButton = "shoot_type_fly", ShootTypeGoroButton = "shoot_type_goro";
    public const string ShootTypeLeft = "shoot_type_left", ShootTypeRight = "shoot_type_right";

    readonly GuideButton guide_left_ = new(), guide_right_ = new();
    /// <summary>
    /// Both are absolute angles; the wheel shows the first less the second.
    /// </summary>
    double handle_angle_, handle_camera_angle_;
    Image? handle_handle_, handle_shoot_;
    Image? shoot_button_, shoot_type_fly_, shoot_type_goro_, shoot_type_left_, shoot_type_right_;
    Image? spin_button_, spin_off_, camera_mode_button_, camera_mode_off_, on_shoot_button_, back_button_;
    Sprite? spin_fly_sprite_, spin_goro_sprite_;
    /// <summary>
    /// The arrows' places at setup, from which their sliding is measured.
    /// </summary>
    float shoot_type_left_origin_x_, shoot_type_right_origin_x_;
    bool fly_mode_;

    /// <summary>One of the two buttons that nudge the direction, and how long it has been held.</summary>
    sealed class GuideButton
    {
        public Image? image;
        bool down_;
        int repeat_counter_;

        /// <summary>
        /// It stays true after Lift, until Press or Release clears the counter.
        /// </summary>
        public bool IsRepeating => repeat_counter_ >= GuideRepeatCount;

        public void Press()
        {
            down_ = true;
            repeat_counter_ = 0;
        }

        /// <summary>Ends the repeating. The click that may follow still sees whether there was any.</summary>
        public void Lift() => down_ = false;

        public void Release()
        {
            // Unlike Lift, this also forgets the repeating, so a following click would count as a
            // single step.
            down_ = false;
            repeat_counter_ = 0;
        }

        /// <summary>Counts a frame, and says whether the button makes a step in it.</summary>
        public bool CountFrame()
        {
            // The counter stops at 8. A held button makes no step in its first seven frames, then
            // one in the eighth and in each frame after it.
            if (down_ && !IsRepeating) repeat_counter_++;
            return down_ && IsRepeating;
        }

        public void ReleaseIfOutside(PointerEvent e)
        {
            // The test takes the local origin as the middle of the rect, so one 100 wide ends at
            // 50 on either side. A missing rect, or a point that cannot be converted, counts as
            // outside.
            if (image?.Rect is not { } rect || !rect.ScreenToLocal(e.Position, e.Camera, out var local) ||
                MathF.Abs(local.X) > rect.Size.X / 2 || MathF.Abs(local.Y) > rect.Size.Y / 2)
                Release();
        }
    }

    /// <summary>Turns the wheel by the angle between two points of the screen, in pixels, around its middle.</summary>
    public void RotateHandle(Vec2 start_point, Vec2 end_point)
    {
        if (handle_handle_ == null) return;
        // On an overlay canvas, positions in the world are pixels.
        var centre = handle_handle_.Node.WorldPosition.Xy;
        // Just the difference of the two angles is added, so it does not matter where on the wheel
        // the drag began. The sum is not brought back into one turn here.
        handle_angle_ += HandleAngles.Of(end_point - centre) - HandleAngles.Of(start_point - centre);
        UpdateHandleRotation(true);
    }

    public void SetHandleDirection(Vector3 direction)
    {
        handle_angle_ = HandleAngles.Of(direction);
        UpdateHandleRotation(false);
    }

    /// <summary>The wheel shows its direction as seen from this one.</summary>
    public void SetHandleCameraDirection(Vector3 direction)
    {
        handle_camera_angle_ = HandleAngles.Of(direction);
        UpdateHandleRotation(false);
    }

    bool SetupHandle()
    {
        Morsk.Assert(Find(kHandleHandle, out handle_handle_) && Find(kHandleShoot, out handle_shoot_), "no such image");
        Morsk.Assert(handle_handle_.Node is RectNode && handle_shoot_.Node is RectNode, "no such rect transform");
        handle_handle_.Node.Add<EventDragBase>().on_drag_ = e =>
        {
            // Position less Delta is where the pointer was before this event, so each event adds
            // its own part of the turn.
            if (e.Dragging) RotateHandle(e.Position - e.Delta, e.Position);
        };
        // This image and the shoot button both lead to OnShoot, which ignores clicks outside guide
        // and spin mode.
        OnClick(handle_shoot_, OnShoot);
        return true;
    }

    void UpdateHandleRotation(bool update_guide)
    {
        // The callers have stored their angle by now, so one given before setup still counts at
        // the first update after it.
        if (handle_handle_ == null) return;
        HandleAngles.TurnTo(handle_handle_.Node, handle_angle_ - handle_camera_angle_);
        // An aim of 30 with the camera at 10 turns the wheel and the spin display to 20.
        UpdateSpinUIRotation(handle_angle_ - handle_camera_angle_);
        // Listeners get the absolute angle, 30 in that example, whatever the camera does.
        if (update_guide) update_guide_event_?.Invoke((float)handle_angle_);
    }

    bool SetupGuide() => SetupGuide(GuideLeft, guide_left_) && SetupGuide(GuideRight, guide_right_);

    bool SetupGuide(string name, GuideButton guide)
    {
        if (!Find(name, out guide.image)) return false;
        var press = guide.image.Node.Add<EventPointerUpDownBase>();
        press.on_pointer_down_ = _ => guide.Press();
        press.on_pointer_up_ = _ => guide.Lift();
        var drag = guide.image.Node.Add<EventDragBase>();
        // Checked during the drag and at its end, so a finger that slides off the button stops the
        // repeating.
        drag.on_drag_ = drag.on_end_ = guide.ReleaseIfOutside;
        return OnButton(name, () =>
        {
            // A short tap makes its one step here. After a long hold the repeating has made the
            // steps already, and the click must not add another.
            if (!guide.IsRepeating) adjust_guide_event_?.Invoke(guide == guide_left_);
            guide.Release();
        });
    }

    void UpdateGuideRepeat()
    {
        // Both buttons are counted before an event goes out, so a listener that resets the
        // repeating cannot change the other button's count for this frame.
        var turns_left = guide_left_.CountFrame();
        var turns_right = guide_right_.CountFrame();
        if (turns_left) adjust_guide_event_?.Invoke(true);
        if (turns_right) adjust_guide_event_?.Invoke(false);
    }

    void ResetGuideRepeat()
    {
        // SetTransition and a starting pause call this; a finger that is still down makes no
        // further steps until it presses anew.
        guide_left_.Release();
        guide_right_.Release();
    }

    void SetGuideVisible(bool visible) => Show(visible, guide_left_.image, guide_right_.image);

    bool SetupButton()
    {
        // The chain stops at the first missing image, before a sprite is read or a handler is
        // added.
        if (!(Find(ShootButton, out shoot_button_) && Find(ShootTypeFlyButton, out shoot_type_fly_) &&
            Find(ShootTypeGoroButton, out shoot_type_goro_) && Find(ShootTypeLeft, out shoot_type_left_) &&
            Find(ShootTypeRight, out shoot_type_right_) && Find(SpinButton, out spin_button_) && Find(SpinOff, out spin_off_) &&
            Find(CameraModeButton, out camera_mode_button_) && Find(CameraModeOff, out camera_mode_off_) &&
            Find(OnShootButton, out on_shoot_button_) && Find(BackButton, out back_button_)))
            return false;
        // Both pictures are kept because the shared button overwrites its own sprite when the type
        // changes.
        spin_fly_sprite_ = shoot_type_fly_.Sprite;
        spin_goro_sprite_ = shoot_type_goro_.Sprite;
        if (spin_fly_sprite_ == null || spin_goro_sprite_ == null) return false;

        // The second image only carries its picture; the first is the button for both types.
        shoot_type_goro_.Enabled = false;
        SetSpinTypeButton(fly_mode_);
        // The origins have to be read before UpdateShootTypeButton moves the arrows for the first
        // time.
        shoot_type_left_origin_x_ = shoot_type_left_.Rect.Anchored.X;
        shoot_type_right_origin_x_ = shoot_type_right_.Rect.Anchored.X;
        OnPress(on_shoot_button_, OnConfirm);
        return OnButton(ShootButton, OnShoot) && OnButton(ShootTypeFlyButton, OnShootType) && OnButton(SpinButton, OnSpinMode) &&
            OnButton(CameraModeButton, OnCameraMode) && OnButton(BackButton, OnBack);
    }

    void OnShootType()
    {
        // The flag flips first, since the event and the sprite below are taken from its new value.
        fly_mode_ = !fly_mode_;
        update_shoot_type_event_?.Invoke(fly_mode_ ? Motions.Fly : Motions.Golo);
        SetSpinTypeButton(fly_mode_);
        UpdateSpinType();
        OnUpdateSpinEvent();
    }

    void SetSpinTypeButton(bool fly) => shoot_type_fly_?.Sprite = fly ? spin_fly_sprite_ : spin_goro_sprite_;

    void UpdateShootTypeButton()
    {
        Slide(shoot_type_left_, shoot_type_left_origin_x_, 1);
        Slide(shoot_type_right_, shoot_type_right_origin_x_, -1);

        // An arrow that has reached its origin jumps back.
        static void Slide(Image? arrow, float origin, float direction)
        {
            if (arrow?.Rect is not { } rect) return;
            var x = rect.Anchored.X + direction * Time.Step * ShootTypeMoveSpeed;
            // Multiplying by direction lets one test serve both arrows. A left arrow with origin
            // 10 jumps to 6 and takes half a second back to 10; a right one with origin 50 jumps
            // to 54 and returns to 50.
            rect.Anchored = rect.Anchored with { X = (x - origin) * direction >= 0 ? origin - direction * ShootTypeMoveRange : x };
        }
    }

    void SetButtonVisible(bool visible)
    {
        Show(visible, shoot_button_, shoot_type_fly_, shoot_type_left_, shoot_type_right_, spin_button_, camera_mode_button_);
        // spin_off_ and camera_mode_off_ are shown just while their own mode is on.
        Show(visible && spin_mode_, spin_off_);
        Show(visible && camera_mode, camera_mode_off_);
    }

    void ResetButton(bool visible)
    {
        // Cleared before SetButtonVisible, which reads spin_mode_ and camera_mode. The type button
        // keeps its picture until SetSpinTypeButton runs again.
        fly_mode_ = spin_mode_ = camera_mode = false;
        click_guard_camera_mode_button_ = 0;
        SetButtonVisible(visible);
    }

    void TermButton()
    {
        // SetupButton reads the sprites after it has found all its images, so sprites that are set
        // prove that both images are too.
        if (spin_fly_sprite_ != null && spin_goro_sprite_ != null)
        {
            // The button may be showing the goro picture. A later setup on the same image would
            // otherwise take that for the fly one.
            shoot_type_fly_!.Sprite = spin_fly_sprite_;
            shoot_type_goro_!.Sprite = spin_goro_sprite_;
        }
        spin_fly_sprite_ = spin_goro_sprite_ = null;
        shoot_button_ = shoot_type_fly_ = shoot_type_goro_ = shoot_type_left_ = shoot_type_right_ = null;
        spin_button_ = spin_off_ = camera_mode_button_ = camera_mode_off_ = on_shoot_button_ = back_button_ = null;
    }
}
