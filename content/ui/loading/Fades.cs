using com.applicationtext;
using kx.frontend.asm;
using Zarvo.Engine;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>The animations that cover the screen while the next one loads. "ui_in" covers it, "ui_out" uncovers it.</summary>
static class Fades
{
    const float WipeSeconds = 0.35f, ScreenHeight = 1136, EdgeHeight = 60, TileWidth = 320;
    /// <summary>So many tiles side by side are as wide as the widest screen.</summary>
    const int Tiles = 9;

    /// <summary>Turf that rolls up over the screen, and leaves it at the top.</summary>
    [Template("ui/loading/loading_wipe_to_ingame")]
    public static Node WipeToInGame() => Wipe(leavesAt: 1, Palette.Turf, Palette.WallLip, Tufts());

    /// <summary>The sea, which floods the screen and drains away.</summary>
    [Template("ui/loading/loading_wipe_to_outgame")]
    public static Node WipeToOutGame() => Wipe(leavesAt: -1, Tone.Blue.Face, Palette.Foam, Ripples());

    [Template("ui/loading/loading_fade_under")]
    public static Node InTheCorner() => Fade(0.15f, Area("", 96, 96).AtBottomRight(24, 24).WithChildren(
        Pill("", 96, 96, Colour.White), Hopper("monkey", 64, height: 0.25f).AtBottom(14)));

    [Template("ui/loading/loading_fade_center")]
    public static Node InTheMiddle() => Fade(0.15f, Dimmer("", 0.45f), Card("", 300, 170).WithChildren(Hoppers(72).AtBottom(28)));

    [Template("ui/loading/loading_fade_with_tips")]
    public static Node WithTips() => Fade(0.25f,
        Stretch("").With(new Image { Sprite = Sea }),
        Ripples(),
        Row("", -1, [.. Enumerable.Range(0, 3).Select(_ => Drawing("", "shore", 700))]).AtBottom(0),
        Hoppers(104).AtBottom(40),
        Panel("", 544, 640).AtTop(200).WithChildren(
            Picture("BannerImage", null, TipPictures.Width, TipPictures.Height).AtTop(20),
            Arrow("LeftButton", pointsRight: false).WithoutLock().AtTop(152).Shifted(-260),
            Arrow("RightButton", pointsRight: true).WithoutLock().AtTop(152).Shifted(260),
            Bound(Label("Title", "", Heavy(40), 496)).AtTop(392),
            Bound(Label("Desc", "", Regular(28), 460, lines: 4)).AtTop(452)))
        .WithView<com.fade.COMFadeFadeWithTipsView>();

    /// <summary>The canvas of the two fades that their owners run themselves.</summary>
    [Template("work/sample/Fade/wipe")]
    public static Node Sample() => CanvasRoot(Dimmer("", 1)).WithAnimator(new()
    {
        Layers =
        {
            new("Base Layer")
            {
                new AnimatorState("hidden", Motions.Hidden), new AnimatorState("shown"),
                new AnimatorState("in", Motions.Fade(0, 1, WipeSeconds)) { Next = "shown" },
                new AnimatorState("out", Motions.Fade(1, 0, WipeSeconds)) { Next = "hidden" },
            },
        },
    });

    static Sprite Sea => Shapes.Draw("""
        <linearGradient id="sea" x2="0" y2="1"><stop stop-color="#3CC3EA"/><stop offset="1" stop-color="#1690CF"/></linearGradient>
        <rect x="-8" y="-8" width="80" height="80" fill="url(#sea)"/>
        """, 64, 64);

    static RectNode Fade(float seconds, params Node[] children) => Root(Motions.Fade(0, 1, seconds), Motions.Fade(1, 0, seconds), children);

    static RectNode Root(Clip covers, Clip uncovers, params Node[] children) =>
        CanvasRoot(children).WithAnimator(Motions.InOut(covers, uncovers)).With(new ASM());

    /// <summary>A sheet with wavy edges that covers the screen from below.</summary>
    /// <param name="leavesAt">Where it leaves the screen: 1 for the top, −1 for the bottom.</param>
    static RectNode Wipe(int leavesAt, Colour colour, Colour rim, RectNode pattern)
    {
        const float away = ScreenHeight + EdgeHeight;
        var edge = Shapes.Draw($"""
            <path d="M-160 16q40 -24 80 0t80 0t80 0t80 0t80 0t80 0t80 0V70H-160Z" fill="{Shapes.Hex(rim)}"/>
            <path d="M-160 38q40 -24 80 0t80 0t80 0t80 0t80 0t80 0t80 0V70H-160Z" fill="{Shapes.Hex(colour)}"/>
            """, TileWidth, EdgeHeight);
        var sheet = Stretch("sheet").With(new Image { Colour = colour })
            .WithChildren(pattern).WithChildren(Edge().AtTop(2 - EdgeHeight), Edge().Tilted(180).AtBottom(2 - EdgeHeight), Hoppers(120));
        return Root(Slide(-away, 0, Ease.Out), Slide(0, leavesAt * away, Ease.In), sheet);

        RectNode Edge() => Area("", TileWidth, EdgeHeight)
            .WithChildren([.. Enumerable.Range(-Tiles / 2, Tiles).Select(i => Picture("", edge, TileWidth + 2, EdgeHeight).Shifted(i * TileWidth))]);

        static Clip Slide(float from, float to, Ease ease) =>
            Motions.Fade(1, 1, WipeSeconds).Move("sheet", Animated.AnchoredY, (0, from), (WipeSeconds, to, ease));
    }

    static RectNode Ripples() => Scattered(Shapes.Draw("""
        <path d="M3 5q8 8 16 0q8 8 16 0q8 8 16 0" fill="none" stroke="#FFFFFF" stroke-opacity="0.35" stroke-width="3" stroke-linecap="round"/>
        """, 54, 14), 54, 14);

    /// <summary>Grass. A wide window goes on beside the screen in the colour of its edges, where stripes would break off.</summary>
    static RectNode Tufts() => Scattered(Shapes.Draw($"""
        <path d="M24 39Q20 20 4 15Q24 12 33 39ZM32 39Q28 20 42 3Q42 20 44 39ZM43 39Q46 22 70 20Q56 27 53 39Z" fill="{Shapes.Hex(Palette.TurfStripe)}"
        stroke="{Shapes.Hex(Palette.TurfStripe)}" stroke-width="3" stroke-linejoin="round"/>
        """, 74, 42), 74, 42);

    static RectNode Scattered(Sprite piece, float width, float height)
    {
        (float X, float Y)[] places = [(70, -540), (-130, -460), (250, -500), (160, -410), (-240, -380), (-160, 320), (130, 290), (-260, 390)];
        // Five copies side by side, every other one upside down, are wide enough for a screen in landscape. The edges of an upright one cut none.
        return Area("").WithChildren([.. Enumerable.Range(-2, 5).SelectMany(tile => places.Select(place =>
            Picture("", piece, width, height).Shifted(place.X + tile * 640, tile % 2 == 0 ? place.Y : -place.Y)))]);
    }

    static RectNode Hoppers(float size) => Area("", size * 3, size).WithChildren(
        Hopper("mayo", size * 0.8f).AtBottom(0).Shifted(-size * 1.1f),
        Hopper("monkey", size, delay: 0.15f).AtBottom(0),
        Hopper("rabbit", size * 0.8f, delay: 0.3f).AtBottom(0).Shifted(size * 1.1f));

    static RectNode Hopper(string drawing, float width, float delay = 0, float height = 0.55f)
    {
        var figure = Drawing("", drawing, width).With(new Hopping { Delay = delay, Height = height });
        figure.AnchorMin = new(0.5f, 0);
        figure.AnchorMax = new(0.5f, 0);
        figure.Pivot = new(0.5f, 0);
        return Area("", width, width).WithChildren(
            Pill("", width * 0.6f, width * 0.14f, Palette.Ink.WithAlpha(0.18f)).AtBottom(-width * 0.04f), figure);
    }

    static RectNode Bound(RectNode label) => label.TryGet<ApplicationText>(out _) ? label : label.With(new ApplicationText());
}
