/*
 * Connects one click action to an engine button and changes the button's text, state and input.
 * Initialize only stores the button and the action; clicks arrive after AttachEvent, which
 * subscribes OnClick. Term unsubscribes and forgets both, so the wrapper can then be initialized
 * again.
 */
using com.applicationtext;
using Engine = Zarvo.Engine;

namespace com.hud.component;

/// <summary>A button with one action.</summary>
public class Button() : Component(ComponentType.Button)
{
    Engine.Button? button_;
    Action? click_event_;

    public bool Initialize(Engine.Button? button, Action? click_event)
    {
        if (button_ != null || button == null) return false;
        button_ = button;
        click_event_ = click_event;
        return true;
    }

    public bool AttachEvent()
    {
        DetachEvent();
        button_?.Clicked += OnClick;
        return button_ != null;
    }

    public void DetachEvent() => button_?.Clicked -= OnClick;

    public bool PlayAnimation(string? trigger)
    {
        // A button without an animator still gives true; false means only that there is no button
        // or no trigger.
        if (button_ == null || trigger == null) return false;
        if (button_.TryGet<Engine.Animator>(out var animator)) animator.Trigger(trigger);
        return true;
    }

    /// <summary>A button that is not interactable also lets touches pass.</summary>
    public bool SetInteractable(bool interactable)
    {
        if (button_ == null) return false;
        button_.Interactable = interactable;
        if (button_.TryGet<Engine.Widget>(out var target)) target.TakesTouches = interactable;
        return true;
    }

    /// <summary>Writes into the first text below the button.</summary>
    public bool SetText(ApplicationText.TextMessage? text)
    {
        // Without a button the left side is null, which fails the list pattern just as an empty
        // list does.
        if (text == null || button_?.Node.All<Engine.Text>() is not [var label, ..]) return false;
        label.Content = text.ToString();
        return true;
    }

    public bool SetActive(bool is_active)
    {
        button_?.Node.Active = is_active;
        return button_ != null;
    }

    public override void Term()
    {
        // Must run while button_ is still set; otherwise OnClick would stay subscribed.
        DetachEvent();
        button_ = null;
        click_event_ = null;
    }

    void OnClick() => click_event_?.Invoke();
}
