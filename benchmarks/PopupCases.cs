/*
 * Measures the popup manager from its construction until it waits for work, then its idle updates,
 * and separately the scrolling of a long table. WithManager brings the manager up in a windowless
 * app, passes it on together with its start-up time, and shuts it down afterwards. The table case
 * goes through the shared step measurement and is relabelled to belong to the same part as the
 * others.
 */
using System.Diagnostics;
using com.hud.popup;
using com.table;
using Zarvo.Content;
using Zarvo.Engine;

namespace Zarvo.Benchmarks;

/// <summary>The popup manager while it starts and while it rests, and a long table.</summary>
static class PopupCases
{
    public static IEnumerable<Case> All =>
    [
        new("ui", "making 36 frames and 45 headers", 200, "ms", () => WithManager((_, start) => start)),
        new("ui", "an idle step of the popup manager", 0.02, "ms", () => WithManager((manager, _) => Measure.Milliseconds(manager.Update))),
        new("ui", "garbage of that", 0, "bytes", () => WithManager((manager, _) => Measure.Garbage(manager.Update))),
        .. Measure.Steps("scrolling a table of 10,000 rows", 0.1, ScrollTable).Select(each => each with { Part = "ui" }),
    ];

    static double WithManager(Func<Manager, double, double> measure)
    {
        using var app = App.WithoutWindow(GameContent.Add);
        kx.resource.Manager.CreateResourceManager(512);
        var watch = Stopwatch.StartNew();
        var manager = new Manager();
        manager.InitializeComponent();
        // The manager becomes ready over several rounds: resources are processed, the manager
        // updates, and the app steps, until it reports that it is waiting.
        for (; !manager.IsWaiting(out _); app.Step())
        {
            kx.resource.Manager.GetInstance()!.Process();
            manager.UpdateCOM();
        }
        // The watch is read before measure is called, so the start-up time leaves out the
        // measuring itself.
        var figure = measure(manager, watch.Elapsed.TotalMilliseconds);
        manager.Shutdown();
        kx.resource.Manager.DisposeResourceManager();
        return figure;
    }

    static Action ScrollTable()
    {
        // The card's height of 100 must agree with CellSizeAtIndex, from which the table takes the
        // size of a row.
        var cell = Kit.Card("", 532, 100).With(new Row()).WithChildren(Kit.Label("", "", Kit.Heavy(28), 400));
        var table = World.Add(Kit.CanvasRoot(Kit.TableList<Table>("", 592, 1000, cell))).All<Table>()[0];
        table.Show(Enumerable.Range(0, 10_000).Select(row => $"Player {row}"));
        var content = table.CachedScrollRect.Content!;
        // Moving 23 units a step crosses into a new row about every fourth or fifth step. The
        // remainder starts the table over before the view of 1,000 units passes the end of the
        // content.
        return () => content.Anchored = new(0, (content.Anchored.Y + 23) % (content.Size.Y - 1000));
    }

    sealed class Row : TableViewCell<string, object>
    {
        public override void UpdateContent(string itemData) => Node.Children[0].Get<Text>().Content = itemData;
    }

    sealed class Table : TableViewController<string, object>
    {
        public void Show(IEnumerable<string> names)
        {
            tableData = [.. names];
            UpdateContents(true);
        }

        protected override float CellSizeAtIndex(int index) => 100;
    }
}
