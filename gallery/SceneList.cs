using Zarvo.Engine;

namespace Zarvo.Gallery;

/// <summary>The names of all scenes; a tap opens one, Escape comes back.</summary>
sealed class SceneList : Behaviour
{
    const float Row = 96, Gap = 12;

    public static void Show() => World.Add(new Node("gallery")).Add<SceneList>();

    RectNode list = null!;

    protected override void OnCreated()
    {
        list = new RectNode("list").With(new Canvas(), new Image { Colour = "#3CC3EA" });
        var rows = new RectNode("rows", 0, 0) { AnchorMin = new(0, 1), AnchorMax = new(1, 1), Pivot = new(0.5f, 1) };
        var count = 0;
        foreach (var scene in Gallery.Scenes) rows.Holding(Entry(scene, count++));
        rows.Size = new(0, (count + 1) / 2 * (Row + Gap) + Gap);
        list.Holding(new RectNode("view", 0, 0) { AnchorMin = Vec2.Zero, AnchorMax = Vec2.One }.With(new ScrollView { Content = rows }).Holding(rows));
        list.SetParent(Node, keepWorld: false);
    }

    protected override void Update()
    {
        if (list.Active || !Keys.Released(KeyCode.Escape)) return;
        Clear();
        list.Active = true;
    }

    /// <summary>Two to a row.</summary>
    RectNode Entry(Scene scene, int number)
    {
        var button = new Button();
        button.Clicked += () =>
        {
            Clear();
            list.Active = false;
            scene.Start();
        };
        var side = number % 2 * 0.5f;
        return new RectNode(scene.Name, -2 * Gap, Row)
        {
            AnchorMin = new(side, 1), AnchorMax = new(side + 0.5f, 1), Pivot = new(0.5f, 1),
            Anchored = new(0, -Gap - number / 2 * (Row + Gap)),
        }.With(new Image(), button).Holding(
            new RectNode("name", 0, 0) { AnchorMin = Vec2.Zero, AnchorMax = Vec2.One }
                .With(new Text { Content = scene.Name, Size = 34, Colour = "#22304A", Align = TextAlign.Middle }));
    }

    void Clear()
    {
        foreach (var root in World.Roots)
            if (root != Node) root.Destroy();
    }
}
