/*
 * Builds the scenes that show text, vector pictures, a list and touches. All names the scenes;
 * Text and Svg are built here, the others in classes of their own. Each puts its nodes on the
 * canvas from Screenful, which other scenes of the gallery share.
 */
using Zarvo.Content;
using Zarvo.Engine;
using static Zarvo.Content.Kit;

namespace Zarvo.Gallery;

static class UiScenes
{
    public static IEnumerable<Scene> All =>
    [
        new("text", Text),
        new("list", PlayerList.Show),
        new("svg", Svg),
        new("touches", Rings.Show, 24, "touches.touches"),
    ];

    /// <summary>A canvas in the colours of the sky.</summary>
    public static RectNode Screenful(params Node[] children)
    {
        // The sky comes before the other children, so that it lies behind them, and it ignores
        // touches.
        var sky = Stretch("sky").With(IgnoreTouches(new Image()), new Sky());
        // The nodes are in the world only from here on, so callers use World.Find for them after
        // this call.
        return World.Add(new RectNode("screen").With(new Canvas { Scaling = CanvasScale.Expand }).WithChildren(sky).WithChildren(children));
    }

    static void Text()
    {
        var title = Label("title", "Hole in one!", Heavy(76).Shining, 640).AtTop(36);
        var japanese = Label("japanese", "ホールインワン！", Heavy(56).On(Tone.Green), 640).AtTop(140);

        var panel = Card("nine", 592, 330, y: 150);
        // Each alignment gets a cell where its own text should sit. This relies on the values
        // running from 0 to 8, row by row: 0 goes to (−188, 106) at the top left, 4 to (0, 4) in
        // the middle and 8 to (188, −98) at the bottom right.
        foreach (var align in Enum.GetValues<TextAlign>())
        {
            var column = (int)align % 3 - 1;
            var row = (int)align / 3 - 1;
            panel.WithChildren(Area(align.ToString(), 176, 92, column * 188, 4 - row * 102)
                .With(IgnoreTouches(Sliced(Shapes.Hollow, Colour.White))).WithChildren(
                Stretch("text", 10)
                    .With(new Text { Content = $"{align}\nそろえ", Size = 22, Colour = Palette.Ink, Align = align, TakesTouches = false })));
        }

        // The English part can wrap at its spaces. The Japanese part has none, so its lines must
        // break between characters.
        var story = Card("story", 592, 250, y: -168).WithChildren(Stretch("text", 30).With(new Text
        {
            Content = "The ball rolls over the bridge, past the windmill and into the cup. "
                + "ボールは橋をわたり、風車をこえて、カップへころがります。長い文は、ことばの切れ目で折り返します。",
            Size = 28, Colour = Palette.Ink, Wrap = true, Align = TextAlign.Left, TakesTouches = false,
        }));

        var reveal = Card("reveal", 592, 106, y: -372).WithChildren(
            Label("letters", size: 28, width: 540, align: TextAlign.Left)
                .With(new COMGuiTextMessage()));
        // The label starts out empty, because its text is given to Play, which reveals it.
        reveal.FindAny<COMGuiTextMessage>("letters").Play("One letter after the other, up to here.");
        Screenful(
            title, japanese, panel, story, reveal,
            Label("plain", "Regular 0123", x: -170, y: -476, width: 300), Label("heavy", "Heavy 0123", x: 60, y: -476, width: 300, bold: true),
            Area("italic", 200, 50, 230, -476).With(new Text { Content = "Slanted", Colour = Palette.Ink, Italic = true }));
    }

    static void Svg()
    {
        // One sprite drawn at 128 × 128 serves all the pictures, so that sizes below and above its
        // own can be compared.
        var flag = Shapes.Draw("""
            <path d="M40 112 V12" stroke="#9A6A3C" stroke-width="6" stroke-linecap="round"/>
            <path d="M43 14 C62 4 78 26 104 14 V58 C78 70 62 48 43 58 Z" fill="#FF5E5B"/>
            <ellipse cx="42" cy="112" rx="30" ry="8" fill="#63BA42"/>
            <circle cx="74" cy="106" r="10" fill="#FFFFFF" stroke="#DCE6F2" stroke-width="2"/>
            """, 128, 128);
        // The scale comes on top of the size, so the card still says 148 × 72 but covers 296 ×
        // 144.
        var twice = Named(148, 72, 0, -410);
        twice.Scale = new(2, 2, 1);
        Screenful(
            Named(160, 100, -216, 440), Named(400, 100, 96, 440), Named(592, 280, 0, 230),
            Picture(48, -252, 10), Picture(110, -150, 10), Picture(300, 110, -70), twice);

        // The card prints the width and height it was made with, which makes a stretched corner or
        // edge easy to relate to its size.
        static RectNode Named(float width, float height, float x, float y) =>
            Card("card", width, height, x, y).WithChildren(Label("size", $"{width} × {height}", size: 24, width: width, colour: Palette.Muted));

        RectNode Picture(float size, float x, float y) => Area($"flag{size}", size, size, x, y).With(IgnoreTouches(new Image { Sprite = flag }));
    }
}
