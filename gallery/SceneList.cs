/*
 * Fills a scrolling list with one button for each scene and switches between that list and the
 * scene that was opened. A tap clears the world, hides the list and starts the scene; Escape
 * clears the world again and shows the list. Both ways rely on Clear sparing this behaviour's own
 * node, which holds the list and keeps receiving updates while a scene runs.
 */
using Zarvo.Engine;
using static Zarvo.Content.Kit;

namespace Zarvo.Gallery;

/// <summary>The names of all scenes; a tap opens one, Escape comes back.</summary>
public sealed class SceneList : Behaviour
{
    const float Row = 108, Head = 150;

    public static void Show() => World.Add(new Node("gallery")).Add<SceneList>();

    RectNode list = null!;

    protected override void OnCreated()
    {
        var rows = new RectNode("rows") { AnchorMin = new(0, 1), AnchorMax = Vec2.One, Pivot = new(0.5f, 1) };
        var count = 0;
        foreach (var scene in Gallery.Scenes) rows.Holding(Entry(scene, count++));
        // The integer division rounds up to whole rows: 5 scenes give 3 rows, so 3 * 108 + 24 =
        // 348.
        rows.Size = new(0, (count + 1) / 2 * Row + 24);
        var view = Filling("view").With(new Image { Colour = Colour.Clear }, new ScrollView { Content = rows }).Holding(rows);
        view.OffsetMax = new(0, -Head);
        var title = Label("title", "Gallery", size: 60, colour: Colour.White, width: 600, bold: true).With(new Outline { Copies = 16, Width = 5 });
        (title.AnchorMin, title.AnchorMax, title.Anchored) = (new(0.5f, 1), new(0.5f, 1), new(0, -Head / 2));

        list = new RectNode("scenes").With(new Canvas { Scaling = CanvasScale.Expand }).Holding(
            Filling("sky").With(new Image(), new Sky()), view, title);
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
        var entry = QuietButton(scene.Name, scene.Name, width: 288);
        (entry.AnchorMin, entry.AnchorMax, entry.Pivot) = (new(0.5f, 1), new(0.5f, 1), new(0.5f, 1));
        // The division truncates towards zero, so numbers 2 and 3 both give -1 and share the row
        // at -108.
        entry.Anchored = new(number % 2 == 0 ? -152 : 152, -number / 2 * Row);
        entry.Get<Image>().Colour = Colour.White;
        entry.FindAny<Text>("label").Size = 26;
        entry.Get<Button>().Clicked += () =>
        {
            // Clearing comes first because a scene is built in an empty world.
            Clear();
            list.Active = false;
            scene.Start();
        };
        return entry;
    }

    void Clear()
    {
        foreach (var root in World.Roots)
            if (root != Node) root.Destroy();
    }
}
