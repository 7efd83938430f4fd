/*
 * Lays out the popup with the rules of a tour, which is a text table in a stretched container, and
 * the popup with its rewards. Rewards shows the player's own rank on a button above a scrolling
 * list, and puts one hidden node from Band into that list as a template. Band holds the range of
 * ranks at the left and one Gift for each reward slot at the right.
 */
using com.outgame.tour.common;
using view;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;
using static kx.gameplay.language.MessageDefine.TypeTour;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>The popups with the rules and with the rewards of a tour.</summary>
static class TourContents
{
    /// <summary>
    /// The pitch includes the gap between rows: the card is 20 lower than the pitch, so 116 high.
    /// </summary>
    const float RowWidth = 532, RowPitch = 136;

    [Template(PopupRule.PrefabName)]
    public static Node Rules() => PopupBody(SimpleWidth, 600,
        Stretch(PopupRule.ContentView).WithChildren(TextTable(PopupRule.WebViewRoot, SimpleWidth, 0).Inset(0, 24, 0, 24)));

    /// <summary>
    /// The height follows from the pitch: 124 above the list, three rows of 136 and 28 below make
    /// 560. The list is 4 higher than its three rows and ends at 536.
    /// </summary>
    [Template(PopupReward.PrefabName)]
    public static Node Rewards() => PopupBody(SimpleWidth, 124 + 3 * RowPitch + 28,
        BlankButton("BtnChange", Tone.Blue, RowWidth, 88, 24,
            Sticker("", "ranking", Palette.Attention, 56).AtLeft(20),
            Label("", e_Tour_Reward_Screen_Your_Order, Heavy(32).On(Tone.Blue).Left, 260).AtLeft(92),
            Label("TextRankNum", "", Heavy(40).On(Tone.Blue).Right, 150).AtRight(28)).AtTop(20),
        ScrollArea("bands", SimpleWidth, 3 * RowPitch + 4, 0, Band("RTFScrollCellContainer").Hidden()).AtTop(124))
        .Renamed(("bands_content", "RTFScrollRootContainer"))
        .WithView<OutGameTourPopupRewardView>();

    /// <summary>
    /// The content sits inside AnimatorCellRoot, so an animation of that node affects the whole
    /// row. The ring comes last in the card and is drawn over the gifts.
    /// </summary>
    static RectNode Band(string name) => Area(name, RowWidth, RowPitch).WithChildren(
        Area("AnimatorCellRoot", RowWidth, RowPitch).WithAnimator(Motions.InOut()).WithChildren(
            Card("", RowWidth, RowPitch - 20, Tone.OnCream).WithChildren(
                Label("", TypeTour.e_TourTopPlace, Heavy(22).Muted.Left, 140).At(20, 14),
                Area("", 150, 50).At(20, 46).With(new Sentence()).WithChildren(
                    Label("TextStartRankingNum", "", Heavy(36), 70), Label("TextEndRankingNum", "", Heavy(36), 90)),
                Stretch("").WithChildren([.. Enumerable.Range(1, RewardCell.MaxRewardCount).Select(Gift)]),
                SelectionRing("AnimatorCellFocusEf").WithAnimator(Motions.InOut()))))
        .WithView<OutGameTourPopupRewardCellView>();

    /// <summary>
    /// Slots are counted from the right edge: slot 1 is 12 away from it, slot 2 is 84 and slot 3 is
    /// 156, with gaps of 4 between plates of 68. More slots grow towards the ranks, whose area ends
    /// 362 from the right; a fifth would reach 368 and overlap it.
    /// </summary>
    static RectNode Gift(int slot) => Plate($"RTFRewardIconBGs{slot}", 68, 88, 18, "#FFF1C4").AtTopRight(72 * slot - 60, 12).WithChildren(
        TextureSlot($"ImageRewardIcons{slot}", 68, 68).Shifted(down: -8),
        Label($"TextRewardNums{slot}", "", Heavy(26).Outlined, 68).AtBottom(-2));
}
