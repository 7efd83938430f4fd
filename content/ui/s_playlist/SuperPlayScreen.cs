/*
 * Builds the screen with the best plays of a stage: a switch between stages, a scrolling table and
 * a card for when there are none, which starts hidden. Play makes the row that Make passes to the
 * table as its template. There are two animators, one for the whole screen and one for the list
 * alone, so that the list can come in again by itself.
 */
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>The list of a stage's best plays.</summary>
static class SuperPlayScreen
{
    [Template(scene.SuperPlayList.PrefabName)]
    public static Node Make()
    {
        var table = TableList<OutGameSuperPlayListTableViewController>("TableViewController", 640, 680, Play()).Inset();
        // Extra space inside the list lets its outermost rows scroll clear of what lies over its
        // edges.
        table.Get<OutGameSuperPlayListTableViewController>().padding = new(0, 60, 0, 14);
        // The list slides in through "rows", a layer between the animated node and the table. The
        // outer node keeps the insets that hold the list between the switch and the bottom, and
        // the table keeps its own scrolling. "ui_in" returns to "shown", which has no clip, so the
        // list then rests.
        var root = ScreenRoot(Stretch("CanvasGroup").With(new WidgetGroup()).WithChildren(
            Pennant("", TypeSingle.e_SuperPlayTitle, 290),
            PushButton("ButtonModelPlay", TypeSingle.e_ModelPlayTitle, Tone.White, 304, 88, 24).AtTopRight(24, 104).Enters(Entrance.Rise),
            Area("", 592, 96).AtTop(204).Enters(Entrance.Rise).WithChildren(
                Card("", 416, 96).WithChildren(
                    Label("TextAreaName", "", Heavy(22).Muted.Left, 220).At(24, 8),
                    Label("TextCourse", "", Heavy(22).Muted.Right, 150).AtTopRight(24, 8),
                    Label("TextStage", "", Heavy(36), 380).AtBottom(8)),
                Arrow("ButtonLeft", pointsRight: false).AtLeft(0), Arrow("ButtonRight", pointsRight: true).AtRight(0)),
            Stretch("AnimatorScrollView").Inset(0, 306, 0, 100).WithChildren(Stretch("rows").WithChildren(table)).WithStates(
                new("shown"),
                new("ui_in",
                    Motions.Fade(0, 1, 0.15f, length: 0.3f).Move("rows", Animated.AnchoredY, (0, -24), (0.3f, 0, Ease.Back)))
                { Next = "shown" }),
            Card("NoPlayRoot", 592, 280).AtTop(320).Hidden().WithChildren(
                Sticker("", "monitor-play", Palette.Shallows, 120).AtTop(28), Label("TextNoPlayRoot", "", Regular(28), 520, lines: 2).AtBottom(32))));
        // The animator is given explicitly because the tree holds a second one, on
        // "AnimatorScrollView"; this one belongs to the root.
        return root.WithView(new OutGameSuperPlayListView { AnimatorRoot = root.Get<Animator>() });
    }

    /// <summary>
    /// Takes its height from the controller, so the card and the cell of the table agree. The
    /// positions fit each other: the wells end at 318 and 572 of 592, and the scoreboard button is
    /// 256 from the right, which is 12 beyond the play button of 20 + 224. If a width changes, its
    /// neighbour must move too.
    /// </summary>
    static RectNode Play() => Card("", 592, OutGameSuperPlayListTableViewController.CellHeight).WithChildren(
        PlayerButton("ButtonUserProfile", 112).At(20, 16),
        NameLabel("TextUserName", Heavy(28).Left, 300).At(152, 16),
        Tag("GameObjectBadgeNewRoot", TypeSingle.e_SuperPlayNewBadge, 84).AtTopRight(16, -10).Tilted(-6),
        Well("", 170, 60).At(148, 64).WithChildren(Figure("TextShotCount", 36, TypeCommon.e_Common_Shot_Count)),
        Well("", 242, 60).At(330, 64).WithChildren(Figure("TextTechnicalPoint", 36, TypeCommon.e_Common_Tech_Point)),
        Label("TextComment", "", Regular(22).Left, 544, lines: 2).AtTop(136),
        Icon("", "eye-fill", Palette.Muted, 32).AtBottomLeft(24, 46), Label("TextViewCount", "", Heavy(26).Muted.Left, 140).AtBottomLeft(64, 44),
        BlankButton("ButtonScoreboard", Tone.OnCard, 104, 88, 24, Sticker("", "list-numbers", Palette.Shallows, 52)).AtBottomRight(256, 18),
        PushButton("ButtonPlay", TypeSingle.e_SuperPlayWatchBtn, Tone.Blue, 224, 88, icon: "play-fill").AtBottomRight(20, 18))
        .WithView<OutGameSuperPlayListTableViewCell>();
}
