/*
 * Builds the editor's dials, each a sheet with two middle discs and a set of icons. Make lists the
 * icons, and Dial turns each list into nodes. The icons are children of an area enlarged by Unit,
 * so that they can be placed in units of the arc, and Scaled undoes the enlargement for what is
 * drawn.
 */
using com.tessarunvald.ui;
using Zarvo.Engine;
using static Zarvo.Content.EditorKit;
using static Zarvo.Content.Kit;
using static Zarvo.Content.Palette;
using T = com.tessarunvald.ui.EditorText;

namespace Zarvo.Content;

/// <summary>The four dials of the editor. Their icons are listed in the order in which they stand on the arc.</summary>
static class EditorDials
{
    /// <summary>How many pixels one unit of the arc is. Its radius is 1.5 units, so this is the widest dial that fits on the screen.</summary>
    const float Unit = 160;

    /// <summary>
    /// The names come from constants of the dial classes, so that a renamed icon is renamed here
    /// too. Moving an entry moves its icon along the arc.
    /// </summary>
    public static RectNode[] Make() =>
    [
        Dial("dial_game", (DialGame.kPlay, "play", Go, T.Play), (DialGame.kEdit, "pencil-simple", Attention, T.Edit),
            (DialGame.kFile, "folder-open", Muted, T.Files), (DialGame.kSetting, "gear-six", Muted, T.Settings)),
        Dial("dial_edit", (DialLevelEdit.kPlay, "play", Go, T.Play), (DialLevelEdit.kFile, "folder-open", Coin, T.Files),
            (DialLevelEdit.kLand, "cube", Turf, T.Land), (DialLevelEdit.kTarget, "star", Attention, T.Target),
            (DialLevelEdit.kObstacle, "tree", Go, T.Obstacle), (DialLevelEdit.kSelect, "selection", Gem, T.Select),
            (DialLevelEdit.kRedo, "arrow-u-up-right", Shallows, T.Redo), (DialLevelEdit.kUndo, "arrow-u-up-left", Shallows, T.Undo),
            (DialLevelEdit.kBall, "golf", Heart, T.Ball)),
        Dial("dial_ball_transform", (DialBallTransformer.kRotation, "crosshair", Heart, T.Aim),
            (DialBallTransformer.kTranslation, "hand-grabbing", Heart, T.Move), (DialBallTransformer.kEdit, "pencil-simple", Attention, T.Edit),
            (DialBallTransformer.kFirstDefault, "navigation-arrow", Gem, T.KeepAim), (DialBallTransformer.kFirstShoot, "compass", Gem, T.KeepShot),
            (DialBallTransformer.kGimmickGuide, "path", Shallows, T.GimmickGuide),
            (DialBallTransformer.kLongGuide, "binoculars", Shallows, T.LongGuide)),
        Dial("dial_level_transform", (DialLevelTransformer.kRotate, "arrows-clockwise", Shallows, T.Rotate),
            (DialLevelTransformer.kExtrude, "stack", Turf, T.Height), (DialLevelTransformer.kScale, "resize", Gem, T.Size),
            (DialLevelTransformer.kLandStep, "mountains", Coin, T.Steepness), (DialLevelTransformer.kGimmickHeight, "elevator", Attention, T.Height),
            (DialLevelTransformer.kBumper, "barricade", Stop, T.Bumper), (DialLevelTransformer.kConveyor, "fast-forward", Attention, T.Conveyor),
            (DialLevelTransformer.kWay, "road-horizon", Coin, T.Way)),
    ];

    /// <summary>
    /// Each icon is an empty node named after its entry, with the pill, sticker and caption below
    /// it. All of them start in the middle, as no place on the arc is set here.
    /// </summary>
    static RectNode Dial(string name, params (string Name, string Icon, Colour Tint, T Caption)[] icons)
    {
        // The scales 160 and 1/160 cancel out, so a pill of 96 is drawn 96 wide, while a distance
        // of 1.5 units becomes 240 pixels. Unit has to stay a float: with whole numbers 1 / Unit
        // would be 0 and the icons would vanish.
        var arc = Scaled(Area("icons", 0, 0), Unit).WithChildren([.. icons.Select(icon => Area(icon.Name, 0, 0).WithChildren(
            Scaled(Pill("", 96, 96, Colour.White).WithShadow(), 1 / Unit).WithChildren(
                Sticker("", icon.Icon, icon.Tint, 60).Shifted(down: -6), Label("", Say(icon.Caption), Heavy(22).Outlined, 140).AtBottom(-12))))]);
        // Both discs are made visible here, 120 wide for the active dial and 72 for the inactive
        // one.
        return Sheet(name, Area("root", 0, 0).WithChildren(
            Pill("dial_active", 120, 120, Attention.WithAlpha(0.7f)), Pill("dial_deactive", 72, 72, Colour.White.WithAlpha(0.6f)), arc));
    }

    /// <summary>
    /// Changes the node it is given and returns the same one, so that calls can be chained. Depth
    /// keeps its scale of 1.
    /// </summary>
    static RectNode Scaled(RectNode node, float scale)
    {
        node.Scale = new(scale, scale, 1);
        return node;
    }
}
