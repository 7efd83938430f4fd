/*
 * Scrolls through ten thousand rows with a handful of cells. Show builds the view and hands its
 * content to the behaviour; OnCreated makes enough cells to cover the view and fills them with the
 * first rows. After that each scroll event calls Recycle, which refills just the cells whose row
 * has changed. The name of a cell records which row it shows.
 */
using Zarvo.Content;
using Zarvo.Engine;
using static Zarvo.Content.Kit;

namespace Zarvo.Gallery;

/// <summary>A list of ten thousand players, which only has as many cells as are visible.</summary>
sealed class PlayerList : Behaviour
{
    const int Rows = 10_000;
    /// <summary>
    /// The distance from one row to the next. A cell is 12 lower than this, which leaves the gap
    /// between cards.
    /// </summary>
    const float Height = 124;

    static readonly string[] names = ["Mika", "Haru", "Lena", "そら", "Otto", "ゆき", "Ines", "Noa", "はると", "Emil", "あおい", "Tove"];
    static readonly Colour[] colours = [Palette.Heart, Palette.Coin, Palette.Gem, Palette.Go, Palette.Shallows, Palette.Stop];

    readonly List<RectNode> cells = [];
    RectNode content = null!;

    public static void Show()
    {
        // The content has the full height of all rows although few cells exist, so that scrolling
        // and the bar work as for a complete list. The extra 16 makes room for the offset of 8
        // above the first row.
        var content = new RectNode("content", -32, Rows * Height + 16) { AnchorMin = new(0, 1), AnchorMax = Vec2.One, Pivot = new(0.5f, 1) };
        var bar = new RectNode("bar", 12, -32) { AnchorMin = new(1, 0), AnchorMax = Vec2.One, Anchored = new(-12, 0) };
        var handle = Stretch("handle").With(IgnoreTouches(Sliced(Shapes.Pill, Palette.Muted.WithAlpha(0.5f))));
        var view = new ScrollView { Content = content, VerticalBar = new ScrollBar { Handle = handle } };
        bar.With(new Image { Colour = Colour.Clear }, view.VerticalBar).WithChildren(handle);
        UiScenes.Screenful(
            Card("head", 592, 108, y: 490).WithChildren(
                Label("title", "Ranking", x: -136, size: 40, width: 260, align: TextAlign.Left, bold: true),
                Label("count", $"{Rows:N0} players", x: 120, size: 26, width: 300, colour: Palette.Muted, align: TextAlign.Right)),
            Area("list", 624, 980, y: -78).With(new Image { Colour = Colour.Clear }, view, new PlayerList { content = content })
                .WithChildren(content, bar));
    }

    protected override void OnCreated()
    {
        // One extra cell makes up for the rounding down and one for a row that is cut off at the
        // top. A height of 980 gives 7 + 2 = 9 cells, and 9 × 124 = 1116 still covers the view
        // with almost a whole row scrolled away.
        var live = (int)(((RectNode)Node).Area.Height / Height) + 2;
        for (var i = 0; i < live; i++)
        {
            var cell = new RectNode("cell", 0, Height - 12) { AnchorMin = new(0, 1), AnchorMax = Vec2.One, Pivot = new(0.5f, 1) };
            cell.With(Sliced(Shapes.Card, Colour.White), new Button()).WithChildren(
                Label("place", x: -236, size: 30, width: 100, colour: Palette.Muted, bold: true),
                Area("face", 72, 72, -150).With(IgnoreTouches(Sliced(Shapes.Pill, Colour.White))).WithChildren(
                    Area("left", 10, 16, -12, 6).With(IgnoreTouches(Sliced(Shapes.Pill, Palette.Ink))),
                    Area("right", 10, 16, 12, 6).With(IgnoreTouches(Sliced(Shapes.Pill, Palette.Ink)))),
                Label("name", x: 10, size: 32, width: 220, align: TextAlign.Left),
                Label("points", x: 180, size: 32, width: 160, align: TextAlign.Right, bold: true));
            content.WithChildren(cell);
            cells.Add(cell);
            Fill(cell, i);
        }
        Get<ScrollView>().Scrolled += _ => Recycle();
    }

    // A cell that has left the list at one end shows the next row at the other end.
    void Recycle()
    {
        // The clamp keeps the window within the list when the content is pulled past either end.
        // With nine cells the last possible first row is 9991.
        var first = Math.Clamp((int)(content.Anchored.Y / Height), 0, Rows - cells.Count);
        for (var row = first; row < first + cells.Count; row++)
        {
            // Consecutive rows fall on different cells, and a row keeps its cell while it stays in
            // the window. When first goes from 0 to 2, rows 9 and 10 take over cells 0 and 1, and
            // the other seven stay untouched.
            var cell = cells[row % cells.Count];
            if (cell.Name != RowName(row)) Fill(cell, row);
        }
    }

    static void Fill(RectNode cell, int row)
    {
        cell.Name = RowName(row);
        cell.Anchored = new(0, -8 - row * Height);
        cell.FindAny<Text>("place").Content = $"{row + 1}";
        // The step of 7 shares no factor with the twelve names, so all of them appear before one
        // repeats: indices 0, 7, 2, 9 and so on. The step of 5 does the same for the six colours.
        cell.FindAny<Text>("name").Content = names[row * 7 % names.Length];
        cell.FindAny<Text>("points").Content = $"{98_765 - row * 9:N0}";
        cell.FindAny<Image>("face").Colour = colours[row * 5 % colours.Length];
    }

    static string RowName(int row) => $"row{row}";
}
