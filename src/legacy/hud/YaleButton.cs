/*
 * Shows and hides an image of the HUD that raises ClickEvent when pressed. Init finds the image
 * and adds a pointer component to it; PlayAppear attaches the handler, shows the node and starts
 * the animation, and PlayLeave hides and detaches again. The enabled flag is read when the handler
 * is attached, so a disabled button cannot appear through PlayAppear.
 */
namespace com.ingame.hud;

/// <summary>The button with which the player cheers a moving ball on.</summary>
public sealed class Yale : Component
{
    const string kPlayAppearTriggerName = "yale_ui_in", kPlayLeaveTriggerName = "yale_ui_out";

    bool enabled_;
    Node? root_;
    EventPointerDownBase? image_click_;
    Canvas? com_hud_;

    public event Action? ClickEvent;

    public bool Init(Canvas? com_canvas)
    {
        if (com_canvas == null) return Error("Invalid variables");
        // com_hud_ is set once the image is found, so a failed Init can be repeated but a
        // successful one cannot.
        if (com_hud_ != null) return Error("do already initialized");
        if (com_canvas.canvas?.root_canvas?.GetImage("mat_root") is not { } image)
        {
            Error("components not found");
            return Error("failed to setup components");
        }
        com_hud_ = com_canvas;
        root_ = image.Node;
        image_click_ = image.Node.Add<EventPointerDownBase>();
        enabled_ = true;
        return true;
    }

    public override bool InitialState() => SetActive(false) && DetachHUDEvents();

    /// <summary>Whether the button may appear. One that is shown goes on working.</summary>
    public bool SetEnabled(bool enabled)
    {
        enabled_ = enabled;
        return true;
    }

    public bool SetActive(bool is_active)
    {
        root_?.Active = is_active;
        return root_ != null || Error("do not initialized");
    }

    /// <summary>Replaces all other handlers of the button.</summary>
    public bool AttachHUDEvents()
    {
        if (image_click_ == null) return Error("do not initialized");
        // The lambda reads ClickEvent at the moment of the press, so listeners added after
        // attaching are called too.
        if (enabled_) image_click_.on_pointer_down_ = _ => ClickEvent?.Invoke();
        return enabled_;
    }

    public bool DetachHUDEvents()
    {
        image_click_?.on_pointer_down_ = null;
        return image_click_ != null || Error("do not initialized");
    }

    public bool PlayAppear()
    {
        if (com_hud_ == null) return Error("failed to setup components");
        // Attaching comes first: if it fails, the node is not shown and no animation starts.
        if (!AttachHUDEvents()) return Error("failed to attach event");
        SetActive(true);
        com_hud_.Play(kPlayAppearTriggerName);
        return true;
    }

    public bool PlayLeave()
    {
        if (com_hud_ == null) return Error("failed to setup components");
        SetActive(false);
        // Presses stop counting here, before the leaving animation is triggered.
        DetachHUDEvents();
        com_hud_.Play(kPlayLeaveTriggerName);
        return true;
    }

    protected override void Term()
    {
        // The handler has to go while image_click_ is still set. Clearing com_hud_ below allows a
        // new Init.
        DetachHUDEvents();
        image_click_?.Destroy();
        ClickEvent = null;
        root_ = null;
        image_click_ = null;
        com_hud_ = null;
    }
}
