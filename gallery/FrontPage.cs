using Zarvo.Content;
using Zarvo.Engine;
using static Zarvo.Content.Kit;

namespace Zarvo.Gallery;

/// <summary>
/// What everybody sees first: a hole to play, and below it all that there is to look at. Escape and a small button come back to it.
/// </summary>
public sealed class FrontPage : Behaviour
{
    const float Sheet = 690, Heading = 84, Side = 190, Height = 282, Gap = 12;

    /// <summary>Of scenes that share their first word, one is here.</summary>
    static readonly (string Title, (string Scene, string Caption)[] Entries)[] groups =
    [
        ("Courses", [("course", "All around"), ("tee", "From the tee"), ("cup", "Cups")]),
        ("Characters",
        [
            ("characters", "Six friends"), ("motions", "Moves"), ("character", "Moods"),
            ("thumbnails", "Portraits"), ("offscreen", "Close-up"), ("gif", "Little film"),
        ]),
        ("Effects",
        [
            ("effects", "Sparkles"), ("waterfall", "World's end"), ("particles", "Confetti"),
            ("shadow", "Shadows"), ("silhouette", "Hide and seek"), ("light", "Day and night"),
        ]),
        ("Interface",
        [
            ("pieces", "Pieces"), ("list", "Long list"), ("text", "Letters"),
            ("animator", "Panels"), ("svg", "Drawings"), ("touches", "Fingers"),
        ]),
        ("Engine",
        [
            ("sound", "Sound"), ("sequence", "One hop"), ("model", "Chicks"), ("layers", "Layers"),
            ("mesh", "Meshes"), ("target", "Photos"), ("split", "Two views"), ("missing", "Stand-ins"),
        ]),
    ];

    readonly RectNode back = new RectNode("way back").With(new Canvas { Scaling = CanvasScale.Expand, Order = 10_000 });
    readonly bool hasBackButton;
    Scene? open;
    RectNode? list;

    FrontPage(Scene? open, bool hasBackButton) => (this.open, this.hasBackButton) = (open, hasBackButton);

    /// <param name="open">A scene to begin with.</param>
    /// <param name="hasBackButton">Not for pictures.</param>
    public static void Show(Scene? open = null, bool hasBackButton = true) =>
        World.Add(new Node("gallery")).Add(new FrontPage(open, hasBackButton));

    protected override void OnCreated()
    {
        Assets.AddFolder(Path.Combine(AppContext.BaseDirectory, "pictures"));
        var arrow = Area("arrow", 36, 36, 5, 2).With(IgnoreTouches(new Image { Sprite = Shapes.Down, Colour = Palette.Ink }));
        arrow.Angles = new(0, 0, -90);
        var button = Area("back", 44, 92, 14, -66).With(Sliced(Shapes.Card, Colour.White), new Button()).WithChildren(arrow);
        (button.AnchorMin, button.AnchorMax) = (new(0, 1), new(0, 1));
        button.Get<Button>().Clicked += () => Open(null);
        back.WithChildren(button).SetParent(Node, keepWorld: false);
        Open(open);
    }

    protected override void Update()
    {
        if (open is not null && Keys.Released(KeyCode.Escape)) Open(null);
    }

    /// <param name="scene">Null for the page itself.</param>
    void Open(Scene? scene)
    {
        foreach (var root in World.Roots)
            if (root != Node) root.Destroy();
        open = scene;
        back.Active = scene is not null && hasBackButton;
        (scene ?? new("front", Build)).Start();
    }

    void Build()
    {
        Toys.Camera("camera", new(0, 4.4f, -15.3f), new(0, -1.65f, 0));
        World.Add(Toys.Course("course", 4.6f, 5));
        var cup = World.Add(Props.Flag());
        (cup.Position, cup.Scale) = (new(0.75f, 0.012f, 1.3f), Vec3.One * 0.8f);
        Toys.Friend(0, new(0, 0, -1.2f), motion: "win_loop");
        Toys.Friend(3, new(-1.5f, 0, -0.3f), -10, time: 0.3f);
        Toys.Friend(4, new(1.5f, 0, -0.5f), 10, time: 0.6f);

        // Where it was when a scene was opened.
        list = new("scenes") { AnchorMin = new(0, 1), AnchorMax = Vec2.One, Pivot = new(0.5f, 1), Anchored = list?.Anchored ?? default };
        Fill(list);
        World.Add(new RectNode("front").With(new Canvas { Scaling = CanvasScale.Expand }).WithChildren(
            Stretch("view").With(new Image { Colour = Colour.Clear }, new ScrollView { Content = list }).WithChildren(list)));
    }

    void Fill(RectNode list)
    {
        var play = PushButton("shot", "Play a hole", width: 420, height: 124);
        play.FindAny<Text>("label").Size = 46;
        var sheet = Stretch("sheet").With(Sliced(Shapes.Card, Palette.SkyLow));
        // It goes on below the end, for those who pull further.
        (sheet.OffsetMin, sheet.OffsetMax) = (new(0, -600), new(0, -Sheet));
        var name = Label("title", "Zarvo", size: 150, colour: Colour.White, width: 640, bold: true);
        name.With(new Outline { Copies = 24, Width = 9, Bottom = "#FFE27A" });
        list.WithChildren(AtTop(name, 0, 120), Opening(play, 0, Sheet - 108), sheet);
        var top = Sheet;
        foreach (var (title, entries) in groups)
        {
            list.WithChildren(AtTop(Label("group", title, size: 38, width: 560, align: TextAlign.Left, bold: true), 0, top + Heading / 2 + 6));
            top += Heading;
            foreach (var (i, (scene, caption)) in entries.Index())
                list.WithChildren(Opening(Tile(scene, caption), (i % 3 - 1) * (Side + Gap), top + i / 3 * (Height + Gap) + Height / 2));
            top += (entries.Length + 2) / 3 * (Height + Gap);
        }
        list.Size = new(0, top + 24);
    }

    static RectNode Tile(string scene, string caption)
    {
        var tile = PushButton(scene, caption, width: Side, height: Height, tone: Tone.White);
        var label = tile.FindAny<Text>("label");
        label.Size = 24;
        label.Rect.Anchored = new(0, 30 - Height / 2);
        var picture = Area("picture", Side - 16, Height - 64, 0, 24)
            .With(IgnoreTouches(new TextureImage { Texture = Assets.LoadNow<Texture>(scene) }));
        return tile.WithChildren(picture.WithChildren(Stretch("frame").With(IgnoreTouches(Sliced(Shapes.Frame, Colour.White)))));
    }

    RectNode Opening(RectNode button, float x, float y)
    {
        button.Get<Button>().Clicked += () => Open(Gallery.Scenes.First(scene => scene.Name == button.Name));
        return AtTop(button, x, y);
    }

    static RectNode AtTop(RectNode node, float x, float y)
    {
        (node.AnchorMin, node.AnchorMax, node.Anchored) = (new(0.5f, 1), new(0.5f, 1), new(x, -y));
        return node;
    }
}
