/*
 * Builds the widget trees of the level editor, one template method per tree. The largest gathers
 * the editor's tool panels, made from the shared toolbar, tool and help pieces, and hides each of
 * them until it is switched on. Private builders make the panels that recur or whose widgets refer
 * to each other. No state is kept and no click handlers are set, so the node names are the
 * contract with the code that drives the panels.
 */
using Zarvo.Engine;
using static Zarvo.Content.EditorKit;
using static Zarvo.Content.Kit;
using T = com.tessarunvald.ui.EditorText;

namespace Zarvo.Content;

/// <summary>The panels of the level editor.</summary>
static class EditorPanels
{
    /// <summary>So many letters of a course's name fit into its field and its label.</summary>
    const int LongestName = 24;

    /// <summary>
    /// The final Select hides each panel, so one added to the list also starts hidden. The cast
    /// gives the list a type, without which Select could not be called on it. A row of tools has to
    /// fit the card's 592: five of 108 with four gaps of 6 take 564. Refusals start at 84 because
    /// the help line covers 24 to 72.
    /// </summary>
    [Template(Folder + "edit")]
    public static Node Edit() => new Node().WithChildren([.. ((RectNode[])
    [
        CameraPinch(),
        Sheet("hold_hint", Label("", Say(T.HoldForMenu), Heavy(22).Outlined, Width).AtBottom(172),
            Label("no_start", Say(T.NoStart), Heavy(22).Outlined, Width).AtBottom(202).Hidden()),
        Sheet("level_selection", Plate("panel", 0, 0, 4, Palette.Attention.WithAlpha(0.35f))),
        Sheet("filter", Card("", Width, 148).AtTopRight(Margin, 84).WithChildren(Row("", 12,
            Option("land", "cube", Palette.Turf, T.Land), Option("obstacle", "tree", Palette.Go, T.Obstacle),
            Option("target", "star", Palette.Attention, T.Target), Option("bumper", "barricade", Palette.Stop, T.Bumper)))),
        Sheet("level_selector", Help(T.SelectHelp), Toolbar("selection", Palette.Gem, T.Select,
            Tool("transformer", "hand-grabbing", Palette.Shallows, T.Move, 108), Tool("duplicate", "copy", Palette.Go, T.Duplicate, 108),
            Tool("remove", "trash", Palette.Stop, T.Remove, 108), Tool("cancel", "selection-slash", Palette.Gem, T.Deselect, 108),
            Tool("goal", "flag-pennant", Palette.Attention, T.Goal, 108))),
        Sheet("level_viewer", Help(T.ViewerHelp), Help(T.NoCloud, "refusal", top: 84, Palette.Stop).Hidden(),
            Toolbar("binoculars", Palette.Shallows, T.Browse,
                Area("", 316, 88).WithChildren(SliderBar("slider", 250, 0)), Tool("update", "cloud-arrow-down", Palette.Shallows, T.Refresh),
                Tool("craft", "pencil-simple", Palette.Attention, T.Open))),
        Filer(),
        Sheet("level_rotation", Toolbar("arrows-clockwise", Palette.Shallows, T.Rotate,
            [.. TurnButtons(), Option("simple", "square", Palette.Gem, T.Each), Option("collect", "squares-four", Palette.Gem, T.Together)])),
        Stepper("level_scale", "resize", Palette.Gem, T.Size),
        Stepper("land_extrude", "stack", Palette.Turf, T.Height),
        Stepper("land_step", "mountains", Palette.Coin, T.Steepness),
        Stepper("gimmick_height", "elevator", Palette.Attention, T.Height),
        Sheet("level_bumper", Help(T.EndsHelp), Toolbar("barricade", Palette.Stop, T.Bumper)),
        Sheet("level_conveyor", Help(T.EndsHelp), Toolbar("fast-forward", Palette.Attention, T.Conveyor)),
        Sheet("level_way", Help(T.EndsHelp), Toolbar("road-horizon", Palette.Coin, T.Way)),
        Sheet("ball_translation", Help(T.MoveHelp), Toolbar("hand-grabbing", Palette.Heart, T.Move)),
        Sheet("ball_rotation", Help(T.AimHelp), Toolbar("crosshair", Palette.Heart, T.Aim, TurnButtons())),
        .. EditorDials.Make(),
    ]).Select(panel => panel.Hidden())]);

    /// <summary>
    /// Unlike the panels of Edit, this sheet starts visible; only its refusal line is hidden.
    /// </summary>
    [Template(Folder + "check")]
    public static Node Check() => Sheet("", Help(T.PlaceHelp), Help(T.NoRoom, "refusal", top: 84, Palette.Stop).Hidden(), Row("", 16,
        PushButton("cancel", Say(T.Cancel), Tone.White, icon: "x").WithoutLock(),
        PushButton("ok", Say(T.Ok), Tone.Green, icon: "check").WithoutLock()).AtBottom(Margin));

    /// <summary>
    /// Both offsets count from the right edge: redo covers 24 to 128 and undo 144 to 248, which
    /// leaves 16 between them.
    /// </summary>
    [Template(Folder + "redo_undo")]
    public static Node RedoUndo() => Sheet("",
        PictureButton("undo", "arrow-u-up-left", Palette.Shallows, 104).AtTopRight(Margin + 120, Margin),
        PictureButton("redo", "arrow-u-up-right", Palette.Shallows, 104).AtTopRight(Margin, Margin));

    /// <summary>
    /// The pill hangs 40 below a root of no size, so moving that root moves the whole tag.
    /// </summary>
    [Template(Folder + "info_level")]
    public static Node InfoLevel() => Area("").With(new Canvas()).WithChildren(
        Area("bg", 0, 0).WithChildren(Pill("", 360, 44, Palette.Ink).Shifted(down: 40).WithChildren(Label("name", "", Heavy(24).White, 340))));

    /// <summary>The background of a palette. Touches pass through it, so that the strip of samples can be moved.</summary>
    [Template(Folder + "selector_bg")]
    public static Node SelectorBackground()
    {
        var shelf = Plate("", 0, 0, 24, Palette.WallLip).Inset(0, 0, 0, -40);
        var band = Area("", 0, 320).AtBottom(0).WithChildren(shelf, CloseButton("close").WithoutLock().Shifted(right: -28, down: -16));
        // Anchored from the lower left to the lower right corner, the band follows the width of
        // its parent, which is why its own width is 0. The anchors are set after AtBottom, so
        // these values stand.
        band.AnchorMin = Vec2.Zero;
        band.AnchorMax = new(1, 0);
        return Area("").With(new Canvas()).WithChildren(band, Help(T.PaletteHelp));
    }

    /// <summary>
    /// Makes new buttons at each call, since a node can sit under only one parent and two panels
    /// use the pair. The names are the same in both, so look a button up from its panel.
    /// </summary>
    static RectNode[] TurnButtons() => [StepButton("levorotation", "arrow-counter-clockwise"), StepButton("clockwise", "arrow-clockwise")];

    static RectNode Stepper(string name, string icon, Colour tint, T title) =>
        Sheet(name, Toolbar(icon, tint, title, StepButton("minus", "minus"), StepButton("plus", "plus")));

    static RectNode Filer()
    {
        var name = Field("InputField", Say(T.NameHint), 544);
        name.Get<TextField>().Limit = LongestName;
        // The rows are as wide as the name field: three tools of 176 with two gaps of 8 make 544.
        // The question comes after the card in the sheet, so that its dimmer lies over the card.
        return Sheet("filer", Card("", Width, 500).AtBottom(Margin).WithChildren(
            Sticker("", "folder-open", Palette.Coin, 48).At(20, 16), Label("", Say(T.Files), Heavy(32).Left, 400).At(80, 17),
            CloseButton("close").WithoutLock(), name.AtTop(80),
            Label("outcome", "", Heavy(22), 560).AtTop(176),
            Row("", 8, Tool("save_local", "floppy-disk", Palette.Go, T.Save, 176), Tool("load_local", "folder-open", Palette.Coin, T.Load, 176),
                Tool("viewer", "binoculars", Palette.Shallows, T.Browse, 176)).AtTop(224),
            Row("", 8, Tool("save_cloud", "cloud-arrow-up", Palette.Shallows, T.Upload, 176),
                Tool("load_cloud", "cloud-arrow-down", Palette.Shallows, T.Download, 176),
                Tool("update_replay", "film-strip", Palette.Gem, T.Example, 176)).AtTop(352)),
        Dimmer("yesno_filter", 0.7f).Hidden().WithChildren(Panel("popup", CuteWidth, 300).WithChildren(
            Label("text", "", Regular(28), 480, lines: 2).AtTop(44),
            PushButton("no", Say(T.No), Tone.OnCream, 200).WithoutLock().AtBottomLeft(24, 40),
            PushButton("yes", Say(T.Yes), Tone.Green, 264).WithoutLock().AtBottomRight(24, 40))));
    }

    static RectNode CameraPinch()
    {
        // The fill and the handle are made first because the Slider needs the same nodes that are
        // hung into the tree below.
        var fill = Bar("Fill", Tone.Blue).Inset();
        var handle = Picture("Handle", Shapes.Knob, 44, 44);
        return Sheet("camera_pinch",
            Area("slider", 48, 320).AtLeft(0)
                .With(TouchArea(), new Slider { Direction = Direction.Up, Fill = fill, Handle = handle, Value = 0.2f })
                .WithChildren(Bar("Background", Tone.White), Area("Fill Area", 20, 320).WithChildren(fill),
                    Stretch("Handle Slide Area").WithChildren(handle)));

        // Ignores touches so that they reach the strip that carries the Slider, which is 48 wide
        // where the bar is 20.
        static RectNode Bar(string name, Tone tone) => Area(name, 20, 320).With(IgnoreTouches(Sliced(Shapes.Slab(tone, 10, 2), Colour.White)));
    }
}
