/*
 * Puts four loads on the user interface: idle widgets, widgets that change colour, outlined text
 * and a long scrolling list. Each builder sets up its screen once and returns an action that makes
 * the change for one step. The action keeps its state, such as a step counter, in captured
 * variables, so successive calls continue from each other.
 */
using Zarvo.Engine;

namespace Zarvo.Benchmarks;

static class UiCases
{
    public static IEnumerable<Case> All =>
    [
        .. Measure.Steps("500 widgets, nothing changes", 0.2, () => Widgets(changing: 0)),
        .. Measure.Steps("500 widgets, 50 change colour", 0.5, () => Widgets(changing: 50)),
        .. Measure.Steps("200 letters with 8 outline copies", 0.5, Letters),
        .. Measure.Steps("scrolling 10,000 rows with 12 live cells", 0.1, List),
    ];

    static RectNode Screenful() => World.Add(new RectNode("screen").With(new Canvas()));

    static Action Widgets(int changing)
    {
        var screen = Screenful();
        var images = new Image[500];
        for (var i = 0; i < images.Length; i++)
        {
            // Makes 20 columns and 25 rows centred on the screen: the first widget is at (-285,
            // -480), the last at (285, 480).
            var node = new RectNode("widget", 24, 24) { Anchored = new(i % 20 * 30 - 285, i / 20 * 40 - 480) };
            images[i] = node.Add<Image>();
            screen.WithChildren(node);
        }
        var step = 0;
        return () =>
        {
            step++;
            // Every tenth widget changes, up to number 490 for 50 changes; more than 50 would run
            // past the array. The colour differs from that of the step before, even when the cycle
            // restarts after 30 steps.
            for (var i = 0; i < changing; i++) images[i * 10].Colour = new(step % 30 / 30f, 1, 1);
        };
    }

    static Action Letters()
    {
        // The phrase has 20 characters with its spaces, so ten of them make 200.
        var text = new Text { Content = string.Concat(Enumerable.Repeat("Fairway to the cup, ", 10)), Wrap = true };
        var outline = new CustomOutline();
        Screenful().WithChildren(new RectNode("text", 600, 600).With(text, outline));
        var step = 0;
        return () =>
        {
            outline.rightProperty = new(step++ % 30 / 30f, 0.5f, 1);
            text.MarkDirty();
        };
    }

    /// <summary>A long list. Cells that have left it at one end show new rows at the other end.</summary>
    static Action List()
    {
        // A list 1,000 high shows parts of at most 11 rows of 100, so 12 cells cover it with one
        // to spare.
        const int rows = 10_000, live = 12;
        const float height = 100;
        string[] names = [.. Enumerable.Range(0, rows).Select(i => $"Player {i}")];
        var content = new RectNode("content", 600, rows * height) { AnchorMin = new(0.5f, 1), AnchorMax = new(0.5f, 1), Pivot = new(0.5f, 1) };
        var view = new ScrollView { Content = content };
        Screenful().WithChildren(new RectNode("list", 600, 1000).With(view).WithChildren(content));
        var cells = new (RectNode Node, Text Text)[live];
        for (var i = 0; i < live; i++)
        {
            var text = new Text();
            var cell = new RectNode("cell", 600, height - 4) { AnchorMin = new(0.5f, 1), AnchorMax = new(0.5f, 1), Pivot = new(0.5f, 1) };
            content.WithChildren(cell.With(new Image(), new Button())
                .WithChildren(new RectNode("name", 400, 40).With(text), new RectNode("icon", 40, 40).With(new Image())));
            cells[i] = (cell, text);
            Fill(i);
        }
        view.Scrolled += _ =>
        {
            // At an offset of 115 the first row is 1 and the last is 12. Row 12 belongs to cell 12
            // % 12 = 0, which still holds the name of row 0, so only that cell is filled again.
            var first = (int)(content.Anchored.Y / height);
            for (var row = first; row < first + live; row++)
                if (cells[row % live].Text.Content != names[row]) Fill(row);
        };
        // The offset stays below 9,988 * 100, so the first row is at most 9,987 and the last
        // 9,998, within the names. At 23 a step, a new row comes in every four or five steps.
        return () => content.Anchored = new(0, (content.Anchored.Y + 23) % ((rows - live) * height));

        void Fill(int row)
        {
            var (node, text) = cells[row % live];
            node.Anchored = new(0, -row * height);
            text.Content = names[row];
        }
    }
}
