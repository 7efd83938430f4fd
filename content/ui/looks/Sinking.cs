using Zarvo.Engine;

namespace Zarvo.Content;

/// <summary>
/// Shows the state of the button on its node. With a tone, the button sinks when it is pressed, together with what is on it, and is grey
/// while it cannot be used. Without one it only shrinks a little.
/// </summary>
public sealed class Sinking : Behaviour
{
    const float PressedScale = 0.96f;

    readonly Dictionary<Text, Colour> textColours = [];
    ButtonState shown;

    public Tone? Tone { get; set; }
    public float Corner { get; set; }

    protected override void OnDisabled() => Show(ButtonState.Normal);
    protected override void LateStep() => Show(Get<Button>().State);

    void Show(ButtonState state)
    {
        if (state == shown) return;
        var isDown = state == ButtonState.Pressed;
        var isOff = state == ButtonState.Disabled;
        if (isDown != (shown == ButtonState.Pressed)) Press(isDown);
        if (isOff != (shown == ButtonState.Disabled)) Mute(isOff);
        shown = state;
        if (Tone == null) return;
        var height = ((RectNode)Node).Area.Height;
        Get<Image>().Override = isDown || isOff ? Shapes.Button(isOff ? Tone.Off : Tone, height, Corner, isPressed: isDown) : null;
    }

    void Press(bool isDown)
    {
        if (Tone == null)
        {
            Node.Scale *= isDown ? PressedScale : 1 / PressedScale;
            return;
        }
        var way = new Vec2(0, (isDown ? -1 : 1) * (Shapes.ButtonEdge - Shapes.PressedEdge));
        foreach (var child in Node.Children)
            if (child is RectNode rect && !(rect.TryGet<LayoutItem>(out var item) && item.Ignored)) rect.Anchored += way;
    }

    void Mute(bool isOff)
    {
        if (Tone == null) return;
        foreach (var text in Node.All<Text>())
        {
            if (isOff) textColours[text] = text.Colour;
            text.Colour = isOff ? Palette.Muted : textColours.GetValueOrDefault(text, text.Colour);
            if (text.TryGet<CustomOutline>(out var outline)) outline.Enabled = !isOff;
        }
    }
}
