using kx.gameplay.language;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;
using static Zarvo.Engine.Animated;
using Colour = Zarvo.Engine.Colour;

namespace Zarvo.Content;

/// <summary>
/// The large words of the scenes in the player's language, each with its entrance and exit. They appear at the given time and leave when
/// their recipe ends.
/// </summary>
static class SceneWords
{
    const string Words = "canvas/words";
    const float Tilt = 6;
    /// <summary>The width of a word without its outline, in canvas units. An upright screen has 640.</summary>
    const float Widest = 560;

    static readonly (float X, float Y, float Size)[] sparkles =
        [(-210, 110, 48), (250, 130, 56), (150, 150, 28), (-250, -120, 50), (-170, -165, 28), (220, -100, 38)];

    static readonly (float X, float Y, float Size)[] stars = [(-250, 130, 104), (258, 165, 84), (-255, -165, 72), (258, -160, 104)];

    /// <summary>A band shoots in from the left, the word follows and overshoots, and both leave to the right.</summary>
    public static Recipe StartWords(this Recipe recipe, float at, TypeIngame text) => recipe
        .Canvas(Group(-375, Tilt, Band("#1F9FE6", "#1379B8"), Word("word", text, 118, y: 8, foot: "#FFE36E", rim: false)))
        .Show(Words, at, at + 1.25f)
        .Move(Words + "/band", AnchoredX, (at, -2600), (at + 0.2f, 0, Ease.Out), (at + 1.1f, 0), (at + 1.25f, 2600, Ease.In))
        .Move(Words + "/word", AnchoredX, (at + 0.1f, -1400), (at + 0.3f, 46, Ease.Out),
            (at + 0.42f, 0), (at + 1.1f, 0), (at + 1.25f, 1400, Ease.In));

    /// <summary>A sentence on a coral band, which the game shows only where it is true.</summary>
    public static Recipe LostBallNotice(this Recipe recipe, float at, TypeIngame text)
    {
        const string notice = com.tessarunvald.renderer.scene.Player.kLostBallNoticeName;
        return recipe
            .Canvas(Kit.Pill(notice, 592, 76, Colour.White).Shifted(down: 375).WithShadow()
                .WithChildren(Kit.Pill("", 0, 0, Palette.Stop).Inset(5), Kit.Label("", text, Kit.Heavy(32).On(Tone.Coral), 540)))
            .Move("canvas/" + notice, Scale, (at, 0), (at + 0.3f, 1, Ease.Back), (recipe.Length - 0.15f, 1), (recipe.Length, 0, Ease.In));
    }

    /// <summary>A dark band opens and the word sinks onto it.</summary>
    public static Recipe GameOverWords(this Recipe recipe, float at, TypeIngame text) => recipe
        .Canvas(Group(300, -Tilt / 2, Band("#51638A", "#34436A"), Word("word", text, 100, y: 8, foot: "#C3D2E6", rim: false)))
        .Show(Words, at).Leaves()
        .Move(Words + "/band", ScaleY, (at, 0), (at + 0.25f, 1, Ease.Back))
        .Move(Words + "/word", AnchoredY, (at + 0.15f, 420), (at + 0.9f, 8, Ease.Spring));

    /// <summary>The word grows before turning rays.</summary>
    public static Recipe CupInWords(this Recipe recipe, float at, TypeIngame text) => recipe
        .Canvas(Group(350, Tilt, [Kit.StillRays("rays", 760), .. Scatter("sparkle", sparkles), Word("word", text, 140)]))
        .Show(Words, at).Rays(at).Pops("sparkle", sparkles.Length, at + 0.2f).Leaves()
        .Move(Words + "/word", Scale, (at, 0), (at + 0.2f, 1.2f, Ease.Out), (at + 0.3f, 1));

    /// <summary>A ring spins in, two lines drop onto it, then stars pop up.</summary>
    public static Recipe HoleInOneWords(this Recipe recipe, float at, TypeIngame upper, TypeIngame lower) => recipe
        .Canvas(Group(325, Tilt,
        [
            Kit.StillRays("rays", 900), Ring(), .. Scatter("star", stars),
            Word("upper", upper, 100, -25, 82), Word("lower", lower, 196, 0, -48, foot: "#FFC233"),
        ]))
        .Show(Words, at).Rays(at).Drops("upper", at + 0.25f).Drops("lower", at + 0.45f).Pops("star", stars.Length, at + 0.7f).Leaves()
        .Move(Words + "/ring", Scale, (at, 0), (at + 0.3f, 1, Ease.Back))
        .Move(Words + "/ring", AngleZ, (at, 270), (at + 0.3f, 0, Ease.Out));

    /// <param name="size">The height of the font. A word that is too wide gets smaller.</param>
    static RectNode Word(string name, TypeIngame text, float size, float x = 0, float y = 0, string foot = "#FFD24A", bool rim = true)
    {
        var word = AppText.GetText(text);
        var width = Text.Measure(word, new(Size: size, Bold: true)).X;
        return Lettering.Word(name, word, size * MathF.Min(1, Widest / width), x, y, foot, rim);
    }

    static Recipe Rays(this Recipe recipe, float at) => recipe
        .Move(Words + "/rays", Alpha, (at, 0), (at + 0.3f, 1))
        .Move(Words + "/rays", AngleZ, (0, 0), (recipe.Length, -20 * recipe.Length, Ease.Linear));

    static Recipe Drops(this Recipe recipe, string name, float at) => recipe
        .Move($"{Words}/{name}", Alpha, (at, 0), (at + 0.08f, 1))
        .Move($"{Words}/{name}", Scale, (at, 2), (at + 0.14f, 1, Ease.In),
            (at + 0.2f, new Vec3(1.14f, 0.8f, 1), Ease.Out), (at + 0.4f, 1, Ease.Back));

    static Recipe Pops(this Recipe recipe, string name, int count, float at)
    {
        for (var i = 0; i < count; i++)
        {
            var path = $"{Words}/{name}_{i}";
            var start = at + i * 0.06f;
            var side = i % 2 * 2 - 1;
            recipe.Move(path, Scale, (start, 0), (start + 0.25f, 1, Ease.Back), (start + 0.7f, 0.8f), (start + 1.15f, 1.05f), (start + 1.6f, 0.9f));
            recipe.Move(path, AngleZ, (start, side * 30), (recipe.Length, side * -14, Ease.Out));
        }
        return recipe;
    }

    static Recipe Leaves(this Recipe recipe) => recipe.Move(Words, GroupAlpha, (recipe.Length - 0.25f, 1), (recipe.Length - 0.08f, 0));

    static RectNode Group(float y, float tilt, params ReadOnlySpan<Node> children) =>
        new RectNode("words") { Anchored = new(0, y), Angles = new(0, 0, tilt), Active = false }.WithChildren(children);

    static IEnumerable<Node> Scatter(string drawing, (float X, float Y, float Size)[] places) => places.Select((place, i) =>
    {
        var picture = Kit.Drawing($"{drawing}_{i}", drawing, place.Size);
        picture.Anchored = new(place.X, place.Y);
        return picture;
    });

    /// <summary>A band that is wide enough for a window in landscape. Its transparent upper and lower rim keeps the tilted edges smooth.</summary>
    static RectNode Band(string face, string edge)
    {
        var drawing = Shapes.Draw($"""
            <rect y="170" width="16" height="22" fill="#22304A" fill-opacity="0.22"/><rect y="150" width="16" height="28" fill="{edge}"/>
            <rect y="2" width="16" height="158" fill="#FFFFFF"/><rect y="9" width="16" height="144" fill="{face}"/>
            """, 16, 194);
        drawing.Border = new(4, 44, 4, 12);
        return new RectNode("band", 2600, 194) { Anchored = new(0, -8) }.With(new Image { Sprite = drawing, Kind = ImageKind.Sliced });
    }

    static RectNode Ring() => new RectNode("ring", 400, 400).With(new Image
    {
        Sprite = Shapes.Draw("""
            <linearGradient id="gold" x1="0" y1="0" x2="0" y2="1"><stop stop-color="#FFE98F"/><stop offset="1" stop-color="#FFAE2B"/></linearGradient>
            <circle cx="200" cy="200" r="190" fill="url(#gold)" stroke="#22304A" stroke-width="9"/>
            <circle cx="200" cy="200" r="148" fill="#FF5E5B" stroke="#22304A" stroke-width="9"/>
            <path d="M82 78 A170 170 0 0 1 140 41" fill="none" stroke="#FFFFFF" stroke-opacity="0.8" stroke-width="9" stroke-linecap="round"/>
            """, 400, 400),
    });
}
