using com.hud;
using Zarvo.Engine;
using Role = com.hud.ButtonAttribute.Attribute;

namespace Zarvo.Content;

public static partial class Kit
{
    const float SmallestTouch = 88;

    /// <summary>A button with a label called "NAME_text", and with a bold icon before it if one is given.</summary>
    public static RectNode PushButton(string name, Words words, Tone tone, float width = 260, float height = 96, float size = 32, string? icon = null)
    {
        var style = Heavy(size).On(tone);
        var room = icon == null ? 0 : size + 12;
        var label = Label(TextOf(name), words, style, width - 28 - room).Shifted(right: room / 2);
        if (icon != null) label.WithChildren(Icon("", icon, style.Colour, size + 2).With(new LeadingIcon()));
        return BlankButton(name, tone, width, height, 24, label);
    }

    /// <summary>The large green button of the footer, with its white rim. It swells every 2 seconds.</summary>
    public static RectNode MainButton(string name, Words words, float width = 320) =>
        Plate($"{name}_rim", width + 16, 132, 40, Colour.White).WithShadow().Idles(Idle.Swell).Enters(Entrance.Last).WithChildren(
            BlankButton(name, Tone.Green, width, 116, 32, Label(TextOf(name), words, Heavy(48).On(Tone.Green), width - 40)).Sounds(Role.Play));

    /// <summary>A button with a sticker or treasure above a caption.</summary>
    public static RectNode Tile(string name, RectNode picture, Words caption, Tone? tone = null, float width = 112, float height = 116)
    {
        tone ??= Tone.White;
        return BlankButton(name, tone, width, height, 24, picture.Shifted(down: -15),
            Label(TextOf(name), caption, Heavy(22), width - 6).AtBottom(10));
    }

    /// <summary>A round button with a bold icon. Sizes are 72 for arrows, 96 in the footer and 64 in the header.</summary>
    public static RectNode RoundButton(string name, string icon, float size = 72, Tone? tone = null) =>
        RoundButton(name, Icon("", icon, tone?.Outline == null ? Palette.Sea : Colour.White, size * 0.5f), size, tone);

    public static RectNode RoundButton(string name, RectNode picture, float size, Tone? tone = null) =>
        BlankButton(name, tone ?? Tone.White, size, size + Shapes.ButtonEdge, size / 2, picture);

    /// <summary>The round button that turns a page.</summary>
    public static RectNode Arrow(string name, bool pointsRight) => RoundButton(name, pointsRight ? "caret-right" : "caret-left").Sounds(Role.Paging);

    /// <summary>The coral button on the upper right corner of its parent.</summary>
    public static RectNode CloseButton(string name)
    {
        var rim = Surface("", 0, 0, Shapes.Ring(42, 5), Colour.White).Inset(-4).Floating();
        return BlankButton(name, Tone.Coral, 76, 76, 38, Icon("", "x", Colour.White, 38))
            .WithChildren(rim).Sounds(Role.Cancel).AtTopRight(-4, -14);
    }

    /// <summary>A row of a menu in a popup, with sticker, title and a small arrow. The whole row is a button.</summary>
    public static RectNode MenuRow(string name, string icon, Colour tint, Words words, float width = 532) =>
        Card(name, width, 102, Tone.OnCream).AsButton().WithChildren(
            StickerPlate("", icon, tint).At(12, 11), Label(TextOf(name), words, Heavy(28).Left, width - 160).At(106, 29),
            Icon("", "caret-right", "#A9BAD2", 26).AtRight(20).Shifted(down: -2));

    /// <summary>A card with a picture at the left, lines of text beside it, and a button or a mark at the right.</summary>
    public static RectNode ListRow(string name, float width, float height, Tone tone, RectNode picture, RectNode right, params RectNode[] lines)
    {
        var texts = Stack("", lines.Max(line => line.Size.X), 0, [.. lines.Select(line => line.AtLeft(0))]);
        return Card(name, width, height, tone).WithChildren(
            picture.AtLeft(16).Shifted(down: -2), texts.AtLeft(picture.Size.X + 32).Shifted(down: -2), right.AtRight(14).Shifted(down: -2));
    }

    /// <summary>A button that sinks when it is pressed, together with everything on its face.</summary>
    public static RectNode BlankButton(string name, Tone tone, float width, float height, float corner, params RectNode[] face)
    {
        var button = Area(name, width, height).With(Sliced(Shapes.Button(tone, height, corner), Colour.White));
        if (tone != Tone.OnCream) button.WithShadow(4);
        return button.AsButton(new() { Tone = tone, Corner = corner }).Sounds(tone == Tone.Green ? Role.Positive : Role.Normal)
            .WithChildren([.. face.Select(part => part.Shifted(down: -Shapes.ButtonEdge / 2))]);
    }

    /// <summary>Turns any piece into a button, with tap lock and tap sound, that moves when it is pressed.</summary>
    public static RectNode AsButton(this RectNode node) => node.AsButton(new());

    /// <summary>Turns an image over the screen into a button that never changes its look and does not lock the other buttons.</summary>
    public static RectNode AsTapArea(this RectNode node) =>
        node.With(new Button { PressedTint = Colour.White, DisabledTint = Colour.White }, new ButtonAttribute());

    /// <summary>Chooses the tap sound of a button.</summary>
    public static RectNode Sounds(this RectNode button, Role role)
    {
        button.All<ButtonAttribute>()[0].Role = role;
        return button;
    }

    /// <summary>
    /// Keeps a button from locking the others after a tap. Needed when its action does not end in ResetButtonControl, a popup or a change of scene.
    /// </summary>
    public static RectNode WithoutLock(this RectNode button)
    {
        button.All<ButtonTrigger>()[0].Destroy();
        return button;
    }

    static RectNode AsButton(this RectNode node, Sinking look)
    {
        if (!node.TryGet<Widget>(out var target)) target = node.Add(TouchArea());
        target.TakesTouches = true;
        target.MinTouchSize = SmallestTouch;
        var button = new Button { PressedTint = Colour.White, DisabledTint = Colour.White };
        return node.With(button, new ButtonTrigger(), new ButtonAttribute(), look);
    }
}
