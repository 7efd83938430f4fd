/*
 * Builds the ranking screen: two tabs, a scrolling table and a card for an empty ranking, which
 * starts hidden. Make passes the row from Rank to the table as its template, then adjusts the
 * table before it goes into the screen. In a row, the medals for the first three places appear by
 * themselves, depending on the text of the rank.
 */
using view;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>The ranking of a course or tour.</summary>
static class RankingScreen
{
    /// <summary>
    /// In the order of the places: the index plus 1 is the text of the rank that shows the medal.
    /// </summary>
    static readonly Tone[] medals =
        [new("#FFD23F", "#E0921A", "#9A5A0C"), new("#DDE6F3", "#8FA1BD", "#5B6B88"), new("#F0AF7A", "#B9733A", "#7A4518")];

    [Template(com.outgame.ranking.Gui.PrefabName)]
    public static Node Make()
    {
        // The gap is 0 because a row brings its own space: its card starts 9 below the top of the
        // cell.
        var table = TableList<OutGameRankingTableViewController>("tableViewController", 640, 750, Rank(), gap: 0).Inset();
        // The list continues below the shore. With this padding, its last row can be scrolled above the back button.
        table.Get<OutGameRankingTableViewController>().padding = new(0, 56, 0, 0);
        // Moves the scroll bar towards the edge, into the margin of 24 that rows of 592 leave on
        // each side of a table of 640.
        table.FindAny<RectNode>("tableViewController_bar").Shifted(right: 8);
        return ScreenRoot(Stretch("canvasGroup").With(new WidgetGroup()).WithChildren(
            Pennant("", TypeCommon.e_RankingTitle, 252),
            Tabs("", 592, onCream: false, ("lBtn", TypeCommon.e_RankingTop100), ("rBtn", TypeCommon.e_RankingAroundYou))
                .AtTop(200).Enters(Entrance.Rise),
            Stretch("scrollBaseRt").Inset(0, 285, 0, 84).WithChildren(table),
            Card("noDataRt", 592, 280).AtTop(294).Hidden().WithChildren(
                Sticker("", "ranking", Palette.Attention, 120).AtTop(28),
                Label("noDataText", TypeCommon.e_ScoreboardEmpty, Regular(28), 520, lines: 2).AtBottom(32))))
            .WithView<OutGameRankingView>();
    }

    /// <summary>
    /// Makes one row. The focus card lies over the normal card and its wells, so it draws the wells
    /// again in the colours for its own ground. The texts and buttons come after it and stay
    /// visible on both.
    /// </summary>
    static RectNode Rank()
    {
        var rank = Label("TextRanking", "", Heavy(40).In("#5B6B88"), 84).AtLeft(10);
        var card = Card("", 592, 146).AtTop(9).WithChildren(
            Wells(onCream: false),
            Card("FocusEffect", 592, 146, Tone.Complete).Hidden().WithChildren(Wells(onCream: true), SelectionRing("")),
            rank, PlayerButton("ButtonOpenProfile", 100).At(98, 20),
            NameLabel("TextUserName", Heavy(28).Left, 284).At(220, 18),
            Area("", 128, 56).At(216, 68).WithChildren(Figure("TextShotCount", 32, TypeCommon.e_Common_Shot_Count)),
            Area("", 152, 56).At(352, 68).WithChildren(Figure("TextTechnicalPoint", 27, TypeCommon.e_Common_Tech_Point)),
            BlankButton("ButtonOpenScoreboard", Tone.OnCard, 64, 96, 20, Sticker("", "list-numbers", Palette.Shallows, 44)).AtTopRight(12, 28));
        // Each medal compares the text of the rank with its own number, so a rank of "2" shows
        // only the second one. The medal is centred at 17 + 35 = 52, like the label at 10 + 42,
        // and so covers the number below it. The comparing behaviour is on the card because the
        // medal itself starts hidden.
        foreach (var (index, tone) in medals.Index())
        {
            var medal = Medal($"{index + 1}", tone).At(17, 32).Hidden();
            card.WithChildren(medal).With(new ShownByText { Source = rank.Get<Text>(), Content = $"{index + 1}", WhenEqual = true, Piece = medal });
        }
        return Area("", 592, OutGameRankingTableViewController.CellHeight).WithChildren(card).WithView<OutGameRankingTableViewCell>();
    }

    /// <summary>
    /// The positions and sizes must stay equal to those of the two areas with figures in Rank.
    /// </summary>
    static RectNode Wells(bool onCream) =>
        Stretch("").WithChildren(Well("", 128, 56, onCream).At(216, 68), Well("", 152, 56, onCream).At(352, 68));

    /// <summary>
    /// The ribbons are drawn first so that the disc covers their upper ends. The centre of the disc
    /// is at 34 and that of the picture at 45, so the number is raised to sit on the disc.
    /// </summary>
    static RectNode Medal(string place, Tone tone) => Picture("", Shapes.Draw($"""
        <path d="M16 54L7 83L19 79L26 88L35 62L44 88L51 79L63 83L54 54Z" fill="#FF5E5B"/>
        <circle cx="35" cy="34" r="32" fill="{Shapes.Hex(tone.Face)}" stroke="{Shapes.Hex(tone.Edge)}" stroke-width="3"/>
        <circle cx="35" cy="34" r="24" fill="none" stroke="{Shapes.Hex(tone.Edge)}" stroke-opacity="0.6" stroke-width="2"/>
        """, 70, 90), 70, 90).WithChildren(Label("", place, Heavy(36).On(tone), 60).Shifted(down: -13));
}
