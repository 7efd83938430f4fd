/*
 * Lays out the popup with the stars collected in an area and a scrolling list of its rewards.
 * Popup puts one hidden row from RewardRow into the list as a template. In the row, the progress
 * bar and the achievement count take the same place and the count starts hidden, so only one of
 * them should be visible at a time. Item draws a reward with its picture and amount, large for
 * slot 1 and small for slots 2 to 5.
 */
using view;
using Zarvo.Engine;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>The popup with the rewards of an area, and the row for one reward.</summary>
static class AreaRewards
{
    /// <summary>
    /// RowHeight covers only the first line of a row. The second line adds 72, so a row with
    /// further items is 208 high.
    /// </summary>
    public const float RowWidth = 532, RowHeight = 136;

    /// <summary>
    /// The list starts at 104, below the star line that ends at 88, and ends at 744 of 760. Its
    /// content node is named after the list with _content added, and Renamed turns that into
    /// RTFScrollRootContainer.
    /// </summary>
    [Template(com.outgame.single.PopupReward.PrefabName)]
    public static Node Popup() => PopupBody(SimpleWidth, 760,
        Well("", RowWidth, 76, onCream: true).AtTop(12).WithChildren(
            Treasure("", "star", 52).AtLeft(16), Label("TextCurrentStarCount", "", Heavy(40).Right, 56).AtLeft(68),
            Label("", "/", Heavy(26).Muted, 20).AtLeft(130).Shifted(down: 4),
            Label("TextMaxStarCount", "", Heavy(26).Muted.Left, 50).AtLeft(152).Shifted(down: 4),
            Progress("SliderProgressBar", 300, Tone.Gold).AtRight(20)),
        ScrollArea("rewards", SimpleWidth, 640, 12, RewardRow("RTFScrollCellContainer").Hidden()).AtTop(104))
        .Renamed(("rewards_content", "RTFScrollRootContainer"))
        .WithView<OutGameSingleCoursePopupRewardView>();

    /// <summary>One reward: its first item, the goal, a progress bar and a stamp. Further items are on a second line.</summary>
    public static RectNode RewardRow(string name) => Stack(name, RowWidth, 0,
        Area("RectTransformRewardContainer", RowWidth, RowHeight).WithChildren(
            Item("TransformCellRoot1", 1, 104).At(14, 14),
            Label("TextRewardType", "", Heavy(26).Left, 384).At(134, 20),
            Area("RectTransformProgressBar", 296, 32).At(134, 76).WithChildren(
                Progress("SliderProgressBar", 296),
                Label("TextProgress", "", Heavy(22).Outlined.Right, 80).Shifted(right: -50), Label("", "/", Heavy(22).Outlined, 20),
                Label("TextProgressMax", "", Heavy(22).Outlined.Left, 80).Shifted(right: 50)),
            Area("RectTransformAchievementCount", 296, 36).At(134, 74).Hidden().WithChildren(Label("TextAchievementCount", "", Heavy(26).Left, 296)),
            Sticker("RectTransformStamp", "seal-check", Palette.Go, 72).AtBottomRight(14, 10).Tilted(8)),
        // The slots are filled in order, so the whole second line is hidden together with slot 2.
        Area("TransformCellRoot2", RowWidth, 72).WithChildren(
            [.. Enumerable.Range(2, 4).Select(slot => Item(slot == 2 ? "" : $"TransformCellRoot{slot}", slot, 68).At(134 + (slot - 2) * 76, -14))]),
        Area("AnimatorCellRoot").Floating().WithAnimator(Motions.InOut()))
        .With(Sliced(Shapes.Slab(Tone.OnCream), Colour.White))
        .WithView<OutGameSingleCoursePopupRewardCellView>();

    /// <summary>
    /// The slot number goes into the names of picture and amount, while the plate takes the
    /// separate name. Slot 2 passes an empty one, because TransformCellRoot2 already names its
    /// whole line. The small plates of 68 stand 76 apart, at 134, 210, 286 and 362, which leaves
    /// gaps of 8.
    /// </summary>
    static RectNode Item(string name, int slot, float size) => Plate(name, size, size, 18, "#FFF1C4").WithChildren(
        TextureSlot($"RawImageRewardIcon{slot}", size - 8, size - 8),
        Label($"TextRewardCount{slot}", "", Heavy(26).Outlined.Right, size).AtBottomRight(6, -2));
}
