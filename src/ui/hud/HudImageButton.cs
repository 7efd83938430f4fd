/*
 * Turns a wrapped image into a button by adding a pointer component to its node. After Initialize
 * the owner calls AttachEvent; from then on press and release both pass through OnPointer, which
 * runs the matching action or, when a trigger exists, hands over to it. Image and animator are
 * only borrowed: Term drops them without terminating them.
 */
using kx.frontend.gui;

namespace com.hud.component;

/// <summary>An image that acts on press and release. Under the tap lock it has one action: that of the press, else that of the release.</summary>
public class ImageButton() : Component(ComponentType.ImageButton)
{
    Action? click_down_event_, click_up_event_;
    ImageButtonTrigger? button_trigger_;
    EventPointerUpDownBase? click_;

    public Image? image { get; private set; }
    public Animator? animator { get; private set; }

    /// <param name="isEnableControl">Whether it takes part in the tap lock.</param>
    public bool Initialize(Image? image, Animator? animator = null, bool isEnableControl = false)
    {
        if (this.image != null || image?.image == null) return false;
        this.image = image;
        this.animator = animator;
        click_ = image.image.Node.Add<EventPointerUpDownBase>();
        if (isEnableControl) (button_trigger_ = new()).Initialize(this);
        return true;
    }

    public bool AttachEvent()
    {
        // Assigned, not added, so a repeated call does not double the handlers. The lambdas read
        // the action fields when the event comes, so a later SetClickDownEvent needs no new
        // AttachEvent.
        click_?.on_pointer_down_ = _ => OnPointer(click_down_event_);
        click_?.on_pointer_up_ = _ => OnPointer(click_up_event_);
        return click_ != null;
    }

    /// <summary>
    /// The right side is evaluated only when click_ is set, so click_ cannot be null there.
    /// </summary>
    public void DetachEvent() => click_?.on_pointer_down_ = click_.on_pointer_up_ = null;

    /// <summary>Does not restart a state that is playing.</summary>
    public bool PlayAnimation(string? trigger) => animator != null && (animator.IsState(trigger) || animator.PlayAnimation(trigger));

    public bool Reset()
    {
        PlayAnimation("Normal");
        return image != null;
    }

    public bool SetEnabled(bool is_enabled) => image?.SetEnabled(is_enabled) ?? false;

    public bool IsEnabled(out bool enabled)
    {
        // The wrapper can still be held after its own Term, so its inner image is checked too.
        enabled = image?.image?.Enabled ?? false;
        return image?.image != null;
    }

    public void SetClickDownEvent(Action? action) => click_down_event_ = action;
    public void SetClickUpEvent(Action? action) => click_up_event_ = action;
    public void ExecuteEvent() => (click_down_event_ ?? click_up_event_)?.Invoke();

    public override void Term()
    {
        DetachEvent();
        button_trigger_?.Destroy();
        image = null;
        animator = null;
        click_ = null;
        button_trigger_ = null;
        click_down_event_ = null;
        click_up_event_ = null;
    }

    void OnPointer(Action? action)
    {
        if (button_trigger_ != null) button_trigger_.OnButtonExecute();
        else action?.Invoke();
    }
}
