/*
 * Gives a button and a switch their movement. Pointer events and disabling all pass through Set,
 * which compares the new state with isDown and shifts the children only when it changes, while
 * Update keeps the alpha of the texts. SlidingKnob jumps to its side when enabled and glides there
 * in LateStep.
 */
using Zarvo.Engine;

namespace Zarvo.Content;

/// <summary>The button goes down under the finger, and what lies on it goes along. It fades when the button can't be used.</summary>
public sealed class Sinking : Behaviour, IPointerDown, IPointerUp, IPointerEnter, IPointerExit
{
    bool isPressed, isInside, isDown;

    public void OnPointerDown(PointerEvent e) => Set(true, isInside);
    public void OnPointerUp(PointerEvent e) => Set(false, isInside);
    public void OnPointerEnter(PointerEvent e) => Set(isPressed, true);
    public void OnPointerExit(PointerEvent e) => Set(isPressed, false);

    protected override void OnDisabled() => Set(false, false);

    protected override void Update()
    {
        var alpha = Get<Button>().Interactable ? 1 : 0.45f;
        foreach (var child in Node.Children)
            if (child.TryGet<Text>(out var text) && text.Tint.A != alpha) text.Tint = Colour.White.WithAlpha(alpha);
    }

    void Set(bool pressed, bool inside)
    {
        (isPressed, isInside) = (pressed, inside);
        var down = pressed && inside && Get<Button>() is { Interactable: true, Enabled: true };
        // The shift below is relative, so it must run once per change; a repeated press would
        // otherwise move the children twice.
        if (down == isDown) return;
        isDown = down;
        Get<Image>().Override = down ? Shapes.PressedButton : null;
        foreach (var child in Node.Children)
            if (child is RectNode rect) rect.Anchored += new Vec2(0, down ? 2 - Shapes.Rise : Shapes.Rise - 2);
    }
}

/// <summary>Moves the knob of a switch to the side that is on.</summary>
public sealed class SlidingKnob : Behaviour
{
    const float Way = 22;

    public RectNode? Knob { get; set; }

    protected override void OnEnabled() => Move(1);
    protected override void LateStep() => Move(0.4f);

    void Move(float part)
    {
        if (Knob is null) return;
        var target = Get<Toggle>().IsOn ? Way : -Way;
        var way = target - Knob.Anchored.X;
        // At 0.4, a knob going from −22 to 22 first covers 17.6 of 44 and stands at −4.4. Under
        // 0.5 it snaps, because such steps alone would only creep closer.
        if (way != 0) Knob.Anchored = new(MathF.Abs(way) < 0.5f ? target : Knob.Anchored.X + way * part, 0);
    }
}
