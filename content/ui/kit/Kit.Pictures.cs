using Zarvo.Engine;

namespace Zarvo.Content;

public static partial class Kit
{
    static readonly Lazy<Sprite> rays = new(() =>
    {
        var drawing = Art.Drawing("rays");
        drawing.MostPixels = 760;
        return drawing.Unhurried();
    });

    public static RectNode Picture(string name, Sprite? sprite, float width, float height, Colour? colour = null) =>
        Area(name, width, height).With(new Image { Sprite = sprite, Colour = colour ?? Colour.White, KeepsAspect = true, TakesTouches = false });

    /// <summary>A drawing from ui/art in its own proportions, such as "palm", "flag", "cloud" or "shore".</summary>
    public static RectNode Drawing(string name, string file, float width)
    {
        var sprite = Art.Drawing(file);
        return Picture(name, sprite, width, width * sprite.Size.Y / sprite.Size.X);
    }

    /// <param name="file">"heart", "coin", "gem", "star", "star_empty", "trophy_gold", "trophy_silver", "gift", "wheel" or "padlock".</param>
    public static RectNode Treasure(string name, string file, float size = 64) => Picture(name, Art.Drawing(file), size, size);

    /// <param name="icon">The name of any Phosphor icon, such as "megaphone".</param>
    public static RectNode Sticker(string name, string icon, Colour tint, float size = 60) => Picture(name, Art.Sticker(icon, tint), size, size);

    /// <summary>A sticker on a pale square of its tint, for the left end of a row.</summary>
    public static RectNode StickerPlate(string name, string icon, Colour tint, float size = 76) =>
        Plate(name, size, size, 18, Colour.Lerp(tint, Colour.White, 0.75f)).WithChildren(Sticker("", icon, tint, size * 0.72f));

    /// <summary>A Phosphor icon in one colour: in bold lines like "x", or filled like "house-fill".</summary>
    public static RectNode Icon(string name, string icon, Colour colour, float size = 36) => Picture(name, Art.Icon(icon), size, size, colour);

    /// <summary>A place for a texture that code renders or downloads. It is invisible until code sets its colour.</summary>
    public static RectNode TextureSlot(string name, float width, float height) =>
        Area(name, width, height).With(new TextureImage { Colour = Colour.Clear, TakesTouches = false });

    /// <summary>A rectangle of one colour.</summary>
    public static RectNode Plate(string name, float width, float height, float corner, Colour colour) =>
        Surface(name, width, height, Shapes.Rounded(corner), colour);

    public static RectNode Pill(string name, float width, float height, Colour colour) => Surface(name, width, height, Shapes.Pill, colour);

    /// <param name="tone">The look of the card: plain unless given, or <see cref="Tone.OnCream"/>, <see cref="Tone.Complete"/> or
    /// <see cref="Tone.Locked"/>.</param>
    public static RectNode Card(string name, float width, float height, Tone? tone = null)
    {
        var card = Area(name, width, height).With(Sliced(Shapes.Slab(tone ?? Tone.Plain), Colour.White));
        return tone == Tone.OnCream ? card : card.WithShadow();
    }

    /// <summary>A hollow in which a value stands: blue-grey on a card, sand-coloured on cream.</summary>
    public static RectNode Well(string name, float width, float height, bool onCream = false) =>
        Surface(name, width, height, onCream ? Shapes.Well("#F6E6C3", "#EBD3A0") : Shapes.Hollow, Colour.White);

    /// <summary>The gold ring around a selected card; make it a child of the card.</summary>
    public static RectNode SelectionRing(string name, float corner = 24) =>
        Surface(name, 0, 0, Shapes.Ring(corner + 9, 9), Colour.White).Inset(-9)
            .WithChildren(Surface("", 0, 0, Shapes.Ring(corner + 6, 6), Tone.Gold.Face).Inset(3));

    /// <summary>The cream body of a popup. Its lower edges take 16 units of its height.</summary>
    public static RectNode Panel(string name, float width, float height) => Area(name, width, height).With(Sliced(Shapes.Panel, Colour.White));

    /// <summary>Darkens the whole screen and takes its touches.</summary>
    public static RectNode Dimmer(string name, float alpha = 0.85f) =>
        Stretch(name).With(new Image { Colour = ((Colour)"#0F3568").WithAlpha(alpha) });

    /// <summary>A round island that moves up and down on the sea.</summary>
    public static RectNode Island(string name, float width = 530) => Drawing(name, "island", width).Idles(Idle.Bob);

    /// <summary>Rays that turn slowly behind the main picture of a screen.</summary>
    public static RectNode Rays(string name, float size = 600) => StillRays(name, size).Idles(Idle.Turn);

    /// <summary>Rays that do not move. All of them share one picture, so that a celebration does not stall while it is drawn.</summary>
    public static RectNode StillRays(string name, float size) => Picture(name, rays.Value, size, size);

    /// <summary>Draws the node's image once more below itself, as a soft shadow.</summary>
    public static RectNode WithShadow(this RectNode node, float distance = 5) =>
        node.With(new CustomOutline { outlineCount = 1, effectDistance = new(0, -distance), effectColor = Palette.Ink.WithAlpha(0.13f) });

    static RectNode Surface(string name, float width, float height, Sprite sprite, Colour colour) =>
        Area(name, width, height).With(IgnoreTouches(Sliced(sprite, colour)));
}
