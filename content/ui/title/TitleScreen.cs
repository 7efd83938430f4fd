/*
 * Builds the title screen from back to front: the painted scenery, a button over the whole screen,
 * the stage with logo and characters, and last the small buttons and texts inside the safe area.
 * The art is composed for 640 by 1136, and the scenery and the logo are drawn as vector text put
 * together in code. Make then hands the root's animator to the view, which takes over from there.
 */
using view;
using Zarvo.Engine;
using static System.FormattableString;
using static kx.gameplay.language.MessageDefine;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>The title screen: the logo above the six characters on their island, and four small buttons below.</summary>
static class TitleScreen
{
    /// <summary>
    /// The y of the waterline in a picture 1136 high. The sky is painted one unit further, to 641,
    /// so that the sea, which starts at 640, overlaps it and no seam can show between them.
    /// </summary>
    const float Horizon = 640;
    /// <summary>
    /// Three relative curves, each 16 wide, make a wave of 48. The string has no starting point, so
    /// a move command has to stand before it.
    /// </summary>
    const string Ripple = "q8 8 16 0q8 8 16 0q8 8 16 0";

    [Template(com.outgame.title.UI.PrefabName)]
    public static Node Make()
    {
        // Order matters: BgMat takes a tap anywhere, and the tools come after it so that they lie
        // above it and get their own touches. On the stage, an outer area makes the entrance and
        // an inner node the idle motion, as with the logo, so the two don't drive the same node.
        var root = ScreenRoot(
            Stretch("").With(IgnoreTouches(new Image { Sprite = Scenery() })),
            Stretch("BgMat").With(TouchArea()).AsButton().Sounds(com.hud.ButtonAttribute.Attribute.Positive),
            Area("stage", 640, 1136).Enters(Entrance.None).WithChildren(
                Rays("", 1000).AtTop(-190),
                Sparkle(226, 140, 34), Sparkle(120, 430, 26), Sparkle(596, 420, 26),
                Friends().Enters(Entrance.Rise),
                Area("logo", 640, 310).AtTop(88).Enters(Entrance.Drop, 0.15f).WithChildren(
                    Drawing("", "flag", 104).At(499, 0), Logo().AtTop(80).Idles(Idle.Bob)),
                Area("prompt", 560, 70).AtTop(922).Enters(Entrance.Last).WithChildren(
                    Label("start", TypeTitle.e_TapStartBtn, Heavy(48).Outlined, 560).Idles(Idle.Swell))),
            SafeArea("",
                Label("VersionText", "", Heavy(22).Left, 300).At(24, 24),
                UserId().AtTopRight(24, 24),
                Row("tools", 12,
                    Tool("LeftBtn", "broom", Palette.Attention, TypeTitle.e_CacheClearTitle),
                    Tool("CenterBtn", "envelope-simple", Palette.Shallows, TypeTitle.e_TitleSupportBtn),
                    Tool("RightBtn", "globe", "#72C94E", TypeTitle.e_LangBtn).TextNamed("Language"),
                    Tool("AccountBtn", "cloud-arrow-up", "#B7A2FF", TypeTitle.e_TitleBackupBtn)).AtBottom(16).Enters(Entrance.Rise)));
        // The view needs the animator that belongs to the finished root, so it is attached last.
        return root.WithView(new TitleView { Title = root.Get<Animator>() });
    }

    /// <summary>
    /// Four tiles of 139 with three gaps of 12 make 592, which leaves 24 at either side of the
    /// screen.
    /// </summary>
    static RectNode Tool(string name, string icon, Colour tint, Words caption) =>
        Tile(name, Sticker("", icon, tint), caption, width: 139, height: 112);

    /// <summary>
    /// Takes the centre of the sparkle: 226, 140 with a size of 34 puts its corner at 209, 123.
    /// </summary>
    static RectNode Sparkle(float x, float y, float size) => Treasure("", "sparkle", size).At(x - size / 2, y - size / 2).Idles(Idle.Bob);

    static RectNode UserId()
    {
        // Kept in a variable because its TextField writes into the Text of the same node. The
        // field isn't interactable, so the player can't type into it.
        var number = Label("UserId", "", Heavy(22), 132);
        return Area("UserIdContainer", 170, 31).With(new Sentence { Alignment = 1 }).WithChildren(
            Label("", "ID", Heavy(22), 36), number.With(new TextField { Label = number.Get<Text>(), Interactable = false }));
    }

    /// <summary>
    /// Drawn from back to front: the feet go down from 292 to 470, so a character nearer to the
    /// viewer covers those behind. Those at the left and right turn by opposite angles. The delays
    /// spread the six over steps of 0.15, beginning with the large one in front.
    /// </summary>
    static RectNode Friends() => Area("friends", 640, 600).AtTop(370).WithChildren(
        Drawing("", "island", 770).AtTop(264),
        Drawing("", "palm", 270).Mirrored().At(-62, 16), Drawing("", "palm", 240).At(466, 46),
        Standing(1003, 320, 292, 118, 0, 0.3f), Standing(1004, 186, 336, 118, 14, 0.15f), Standing(1006, 458, 336, 118, -14, 0.45f),
        Standing(1002, 122, 430, 120, 22, 0.6f), Standing(1005, 520, 430, 120, -22, 0.75f), Standing(1001, 320, 470, 170, 0, 0));

    /// <summary>
    /// Converts the middle and the foot line into the upper left corner: 320 and 470 with a
    /// diameter of 170 give 235, 300.
    /// </summary>
    static RectNode Standing(int modelId, float x, float feet, float diameter, float turn, float delay) =>
        Character(modelId, diameter, turn, delay).At(x - diameter / 2, feet - diameter);

    /// <summary>The logo: five thick letters in five colours, with a white rim and a dark outline.</summary>
    internal static RectNode Logo()
    {
        (string Letter, float Size, float X, float Y, float Tilt, Tone Tone)[] letters =
        [
            ("Z", 210, 102, 108, -6, Tone.Coral), ("a", 176, 232, 132, 3, Tone.Gold), ("r", 176, 328, 118, -4, new("#72C94E", "#3F9A2C")),
            ("v", 176, 424, 124, 4, Tone.Blue), ("o", 176, 532, 128, -3, Tone.Purple),
        ];
        // Each entry holds attributes for a path element, not a whole element. The transforms act
        // from right to left: the letter's box is centred on the origin, tilted, then moved, so X
        // and Y name its centre. Invariant keeps decimal points whatever the culture, as SVG
        // demands. ToArray stops each Layer call from tracing the font again.
        var shapes = letters.Select(letter =>
        {
            var (path, box) = Font.Default.Trace(letter.Letter, letter.Size, bold: true);
            return Invariant($"""
                d="{path}" transform="translate({letter.X} {letter.Y}) rotate({letter.Tilt}) translate({-box.Centre.X} {-box.Centre.Y})"
                """);
        }).ToArray();
        // One gradient per letter, from a face colour lightened by 0.3 at the top to the plain
        // one. The ids face0 to face4 must match those the last layer refers to.
        var shades = letters.Select((letter, i) => $"""
            <linearGradient id="face{i}" x2="0" y2="1"><stop stop-color="{Shapes.Hex(Colour.Lerp(letter.Tone.Face, Colour.White, 0.3f))}"/>
            <stop offset="1" stop-color="{Shapes.Hex(letter.Tone.Face)}"/></linearGradient>
            """);
        // Layers are painted from back to front, each for all letters at once, so that no letter's
        // outline covers its neighbour's face. A stroke lies half outside its path: 52 reaches out
        // 26 and 36 reaches 18, so 8 of the dark rim stay visible around the white. The copies
        // shifted further down give the letters their thickness.
        return Picture("", Shapes.Draw(string.Concat(shades)
            + Layer(_ => "#22304A", 52, 16) + Layer(_ => "#22304A", 52, 2) + Layer(_ => "#FFFFFF", 36, 8) + Layer(_ => "#FFFFFF", 36, 2)
            + Layer(i => Shapes.Hex(letters[i].Tone.Edge), 9, 8) + Layer(i => $"url(#face{i})", 9, 0), 640, 240), 640, 240);

        string Layer(Func<int, string> paint, int rim, int down) => string.Concat(shapes.Select((shape, i) => $"""
            <g transform="translate(0 {down})" stroke-linejoin="round"><path {shape} fill="{paint(i)}" stroke="{paint(i)}" stroke-width="{rim}"/></g>
            """));
    }

    /// <summary>The background, with more sky than on the other screens.</summary>
    static Sprite Scenery() => Shapes.Draw(Invariant($"""
        <linearGradient id="sky" x2="0" y2="1"><stop stop-color="#5EC2FA"/><stop offset=".55" stop-color="#A5E0FF"/>
        <stop offset="1" stop-color="#F0FBFF"/></linearGradient>
        <linearGradient id="sea" x2="0" y2="1"><stop stop-color="#8FE0F6"/><stop offset=".2" stop-color="#3CC3EA"/>
        <stop offset="1" stop-color="#1690CF"/></linearGradient>
        <rect width="640" height="{Horizon + 1}" fill="url(#sky)"/>
        <g fill="#9AD9B4"><ellipse cx="30" cy="{Horizon}" rx="80" ry="26"/><ellipse cx="600" cy="{Horizon}" rx="64" ry="20"/></g>
        <rect y="{Horizon}" width="640" height="{1136 - Horizon}" fill="url(#sea)"/>
        <path d="M8 910{Ripple}M528 982{Ripple}M230 928{Ripple}M584 748{Ripple}" fill="none" stroke="#FFFFFF" stroke-opacity=".35" stroke-width="4"
              stroke-linecap="round"/>
        """), 640, 1136);
}
