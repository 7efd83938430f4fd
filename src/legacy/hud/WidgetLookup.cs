using com.hud.component;
using kx.gameplay.language;

namespace com.ingame.hud;

/// <summary>
/// Wraps the nodes of a canvas for a widget. The canvas wraps each node only once and outlives its widgets, so a widget that is set up
/// a second time gets the wrappers that exist.
/// </summary>
static class WidgetLookup
{
    public static com.hud.component.Image? FindImage(this com.hud.Canvas canvas, string name) =>
        canvas.TryGetComponent(ComponentType.Image, name, out com.hud.component.Image? image) ? image : canvas.SetupImage(name);

    public static com.hud.component.Animator? FindAnimator(this com.hud.Canvas canvas, string name) =>
        canvas.TryGetComponent(ComponentType.Animator, name, out com.hud.component.Animator? animator) ? animator : canvas.SetupAnimator(name);

    public static com.hud.component.Text? FindText(this com.hud.Canvas canvas, string name, string content)
    {
        if (!canvas.TryGetComponent(ComponentType.Text, name, out com.hud.component.Text? text))
            return canvas.SetupText(name, (MessageDefine.TypeDefine)TextDefine.kUnknownTextType, TextDefine.kUnknownTextId, content);
        text.SetContent(content);
        return text;
    }

    /// <summary>A button outside the tap lock.</summary>
    public static ImageButton? FindButton(this com.hud.Canvas canvas, string name, Action? pressed, Action? released = null)
    {
        if (!canvas.TryGetComponent(ComponentType.ImageButton, name, out ImageButton? button))
            return canvas.SetupImageButton(name, pressed, released);
        button.SetClickDownEvent(pressed);
        button.SetClickUpEvent(released);
        return button;
    }

    public static void AttachAll(params ReadOnlySpan<ImageButton?> buttons)
    {
        foreach (var button in buttons) button?.AttachEvent();
    }

    public static void DetachAll(params ReadOnlySpan<ImageButton?> buttons)
    {
        foreach (var button in buttons) button?.DetachEvent();
    }
}
