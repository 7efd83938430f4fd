using Zarvo.Engine;

namespace Zarvo.Content;

/// <summary>The button goes down under the finger, and what lies on it goes along. It fades when the button can't be used.</summary>
public sealed class Sinking : Behaviour
{
    ButtonState shown;

    protected override void OnDisabled() => Show(ButtonState.Normal);
    protected override void LateStep() => Show(Get<Button>().State);

    void Show(ButtonState state)
    {
        if (state == shown) return;
        var (wasDown, isDown) = (shown == ButtonState.Pressed, state == ButtonState.Pressed);
        shown = state;
        if (isDown != wasDown) Get<Image>().Override = isDown ? Shapes.PressedButton : null;
        var way = new Vec2(0, isDown == wasDown ? 0 : isDown ? 2 - Shapes.Rise : Shapes.Rise - 2);
        var tint = Colour.White.WithAlpha(state == ButtonState.Disabled ? 0.45f : 1);
        foreach (var child in Node.Children)
        {
            if (child is RectNode rect) rect.Anchored += way;
            if (child.TryGet<Text>(out var text)) text.Tint = tint;
        }
    }
}
