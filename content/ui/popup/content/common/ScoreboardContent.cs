/*
 * Builds the scoreboard from top to bottom: tabs, an optional subtitle, the player's totals and
 * the list of stages. Make first creates the scroll list around one hidden row from Stage, then
 * stacks the parts, and at last fills the view from the finished root. Player and Stage use Figure
 * for shots and points in the same way, in different sizes.
 */
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>A player's results stage by stage.</summary>
static class ScoreboardContent
{
    /// <summary>
    /// ListHeight is used for the list and for the area around it, so the notice for an empty list
    /// lies within the same space and the popup keeps its height.
    /// </summary>
    const float Width = 544, ListHeight = 444;

    /// <summary>
    /// WithView comes last since its initializer searches the finished tree and also adds the
    /// WidgetGroup to the root. The suffix node it looks for is not named in this class, so the
    /// lookup depends on how Figure names the parts of "TextTotalTechnicalPoint".
    /// </summary>
    [Template(com.outgame.scoreboard.PopupScoreboard.PrefabName)]
    public static Node Make()
    {
        // The rename gives the content node of the list the name RectTransformCellContainer, built
        // from the list's own name, so a new list name must be changed here twice.
        var list = ScrollArea("ScrollRect", SimpleWidth, ListHeight, 12, Stage()).Renamed(("ScrollRect_content", "RectTransformCellContainer"));
        var root = PopupStack(SimpleWidth, 16,
            Tabs("TabRoot", Width, onCream: true,
                ("ToggleTabLeft", TypeCommon.e_ScoreboardToday), ("ToggleTabRight", TypeCommon.e_ScoreboardBestDay)),
            Area("SubtitleRoot", Width, 40).Hidden().WithChildren(Label("TextSubtitle", TypeCommon.e_ScoreboardTodayTotal, Heavy(26), Width)),
            Player(),
            Area("", SimpleWidth, ListHeight).WithChildren(list, Area("NoDataRoot", Width, 260).Hidden().WithChildren(
                Sticker("", "golf", Palette.Go, 120).AtTop(12),
                Label("ScoreNoshingTxt", TypeCommon.e_ScoreboardEmpty, Regular(28), 500, lines: 2).AtBottom(32))));
        return root.WithView(new OutGamePopupScoreboardView
        {
            CanvasGroupRoot = root.Add(new WidgetGroup()), TextTechnicalPoint = root.FindAny<Text>("TextTotalTechnicalPointSuffix"),
        });
    }

    /// <summary>
    /// The two wells take 156 + 208 = 364 of the 372 in their area, which leaves a gap of 8.
    /// </summary>
    static RectNode Player() => Card("", Width, 164, Tone.OnCream).WithChildren(
        PlayerButton("ButtonUserProfile", 120).At(18, 20), NameLabel("TextUserName", Heavy(36).Left, 366).At(162, 14),
        Area("RectTransformRootTotalScore", 372, 64).At(156, 78).WithChildren(
            Well("", 156, 64, onCream: true).AtLeft(0).WithChildren(Figure("TextTotalShotCount", 40, TypeCommon.e_Common_Shot_Count)),
            Well("", 208, 64, onCream: true).AtRight(0).WithChildren(Figure("TextTotalTechnicalPoint", 40, TypeCommon.e_Common_Tech_Point))));

    /// <summary>
    /// The row starts hidden. Its wells end at 296 and 448, and the replay button begins at 544 -
    /// 14 - 68 = 462.
    /// </summary>
    static RectNode Stage()
    {
        // Kept in a local because the slot has no name and the view needs its TextureImage.
        var character = TextureSlot("", 76, 76).At(92, 10);
        return Card("RectTransformCell", Width, 102, Tone.OnCream).Hidden().WithChildren(
            Label("TextStage", "", Heavy(22).Muted, 96).At(4, 8), Label("TextStageNumber", "", Heavy(40), 80).At(12, 34), character,
            Well("", 124, 56).At(172, 21).WithChildren(Figure("TextShotCount", 32, TypeCommon.e_Common_Shot_Count)),
            Well("", 144, 56).At(304, 21).WithChildren(Figure("TextTechnicalPoint", 27, TypeCommon.e_Common_Tech_Point)),
            RoundButton("ButtonReplay", "play-fill", 68, Tone.Blue).AtTopRight(14, 11))
            .WithView(new OutGamePopupScoreboardCellView { RawImageUserIcon = character.Get<TextureImage>() });
    }
}
