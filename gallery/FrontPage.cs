using Zarvo.Content;
using Zarvo.Engine;
using static Zarvo.Content.Kit;

namespace Zarvo.Gallery;

/// <summary>A plain list of all scenes. Escape and a small button come back to it.</summary>
public sealed class FrontPage : Behaviour
{
    readonly RectNode back = new RectNode("way back").With(new Canvas { Scaling = CanvasScale.Expand, Order = 10_000 });
    readonly bool hasBackButton;
    Scene? open;
    /// <summary>The content of the list, which keeps its place while a scene is open.</summary>
    RectNode? list;

    FrontPage(Scene? open, bool hasBackButton)
    {
        this.open = open;
        this.hasBackButton = hasBackButton;
    }

    /// <param name="open">A scene to begin with.</param>
    /// <param name="hasBackButton">Whether a small button leads back to the list. Pictures are taken without it.</param>
    public static void Show(Scene? open = null, bool hasBackButton = true) =>
        World.Add(new Node("gallery")).Add(new FrontPage(open, hasBackButton));

    protected override void OnCreated()
    {
        var arrow = Area("arrow", 36, 36, 5, 2).With(IgnoreTouches(new Image { Sprite = Shapes.Down, Colour = Palette.Ink }));
        arrow.Angles = new(0, 0, -90);
        var button = Area("back", 44, 92, 14, -66).With(Sliced(Shapes.Card, Colour.White), new Button()).WithChildren(arrow);
        button.AnchorMin = new(0, 1);
        button.AnchorMax = new(0, 1);
        button.Get<Button>().Clicked += () => Open(null);
        back.WithChildren(button).SetParent(Node, keepWorld: false);
        Open(open);
    }

    protected override void Update()
    {
        if (open is not null && Keys.Released(KeyCode.Escape)) Open(null);
    }

    /// <param name="scene">The scene to open; null opens the list.</param>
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
        Toys.Camera("camera", Vec3.Zero, new(0, 0, 1));
        var sheet = ScrollArea("sheet", 640, 1136, 8, [.. Gallery.Scenes.Select(Entry)]);
        var before = list?.Anchored;
        list = sheet.Get<ScrollView>().Content!.Padded(24, 24);
        if (before is { } place) list.Anchored = place;
        World.Add(new RectNode("front").With(new Canvas { Scaling = CanvasScale.Expand }).WithChildren(sheet));
    }

    RectNode Entry(Scene scene)
    {
        var row = Area(scene.Name, 592, 72).With(Sliced(Shapes.Card, Colour.White), new Button())
            .WithChildren(Kit.Label("", scene.Name, Heavy(28).Left, 540));
        row.Get<Button>().Clicked += () => Open(scene);
        return row;
    }
}
