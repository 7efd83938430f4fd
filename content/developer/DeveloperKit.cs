using System.Text.RegularExpressions;
using sample;
using Zarvo.Engine;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>The pieces of the developer screens, and the menu that leads to them. Their buttons do not lock the others after a tap.</summary>
static class DeveloperKit
{
    /// <summary>The heights that the menu takes above and below a page, and the width between the margins, in canvas units.</summary>
    public const float BarHeight = 104, ConsoleHeight = 220, Width = 592;
    public const float Gap = 12, HalfWidth = (Width - Gap) / 2;

    const int ConsoleLines = 7;

    [Template(DeveloperMenu.kPrefabName)]
    public static Node Menu()
    {
        var rows = DeveloperTool.All.Select(tool => Card(tool.Title, HalfWidth, 88).AsButton().WithoutLock().WithChildren(
            StickerPlate("", tool.Icon, Tone.Blue.Face, 60).At(12, 12), Label("", tool.Title, Heavy(24).Left, 200, lines: 2).At(84, 8)));
        var lines = Enumerable.Range(0, ConsoleLines).Select(i => Label($"Line{i + 1}", "", Regular(22).White.Left, 616).At(12, 8 + i * 29));
        var console = Plate("Console", 640, ConsoleHeight, 0, Palette.Ink).AtBottom(0).WithChildren([.. lines]).Hidden().WithView<ConsoleView>();
        console.Clips = true;
        var root = CanvasRoot(
            ScrollArea("List", 640, 0, Gap, Grid(2, rows)).Between(BarHeight, 0).Hidden(),
            Area("Bar", 640, BarHeight).AtTop(0).Hidden().WithChildren(
                Pill("", 400, 64, Palette.Ink).WithChildren(Label("TitleText", "", Heavy(32).White, 368)),
                RoundButton("Back", "arrow-left").WithoutLock().AtLeft(24)),
            console);
        return root.Above(10).WithView<DeveloperMenu>();
    }

    /// <summary>A screen whose rows scroll between the menu's bar and its console.</summary>
    public static RectNode Page(params Node[] rows) => CanvasRoot(ScrollArea("page", 640, 0, Gap, rows).Between(BarHeight, ConsoleHeight + Gap));

    /// <summary>A button. The node of its caption is called "Text".</summary>
    public static RectNode Action(string name, string caption, Tone? tone = null, int columns = 2)
    {
        var width = (Width + Gap) / columns - Gap;
        tone ??= Tone.White;
        return BlankButton(name, tone, width, 88, 20, Label("Text", caption, Heavy(24).On(tone), width - 20, lines: 2)).WithoutLock();
    }

    public static IEnumerable<RectNode> Actions(params (string Name, string Caption)[] buttons) => Actions(2, buttons);

    public static IEnumerable<RectNode> Actions(int columns, params (string Name, string Caption)[] buttons) =>
        buttons.Select(button => Action(button.Name, button.Caption, columns: columns));

    /// <summary>Puts blanks between the words of a name: "BGMFadeEnd" gives "BGM Fade End".</summary>
    public static string Spaced(string name) => Regex.Replace(name, @"(?<=\w)(?=[A-Z][a-z])|(?<=[a-z])(?=[A-Z])", " ");

    /// <summary>Sets the order of a canvas, counted from that of the developer tools.</summary>
    public static RectNode Above(this RectNode root, int places)
    {
        root.Get<Canvas>().Order = DebugBehaviourBase.kSortingOrder + places;
        return root;
    }

    /// <summary>Arranges pieces in rows with this number of columns.</summary>
    public static Node[] Grid(int columns, IEnumerable<RectNode> pieces) =>
    [
        .. pieces.Chunk(columns).Select(row => Area("", Width, row.Max(piece => piece.Size.Y))
            .WithChildren([.. row.Select((piece, i) => piece.AtLeft(i * (Width + Gap) / columns))])),
    ];

    /// <summary>Stretches a node between these distances from the top and the bottom of its parent. Its width stays the same.</summary>
    public static RectNode Between(this RectNode node, float top, float bottom)
    {
        var half = node.Size.X / 2;
        node.AnchorMin = new(0.5f, 0);
        node.AnchorMax = new(0.5f, 1);
        node.OffsetMin = new(-half, bottom);
        node.OffsetMax = new(half, -top);
        return node;
    }
}
