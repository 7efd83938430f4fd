/*
 * Builds the mission popup, whose list begins where the head above it ends. The head stacks the
 * tabs, an end text and the recommended mission, and StartsBelow moves the top of the table to the
 * head's lower edge at each late step, so hiding a part of the head gives the list more room.
 * Mission builds both the recommended card and the row of the table, in different widths. The
 * footer with the button for receiving in bulk is added to the finished body.
 */
using view;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;
using static Zarvo.Content.Kit;
using Role = com.hud.ButtonAttribute.Attribute;

namespace Zarvo.Content;

/// <summary>The mission popup: tabs, the recommended mission and the list.</summary>
static class MissionContent
{
    /// <summary>
    /// RowHeight is taken from the table controller, so the cards and the table agree on it.
    /// </summary>
    const float Height = 764, RowHeight = PopupMissionTableViewController.RowHeight;

    [Template(com.outgame.popup.mission.PopupMission.PrefabName)]
    public static Node Make()
    {
        var tabs = Tabs("", 544, onCream: true,
            ("TabLeft", TypeMission.e_MissionTabAlways), ("TabCenter", TypeMission.e_MissionTabDaily), ("TabRight", TypeMission.e_MissionTabLimited));
        // Badge names are made from the tab names, so TabLeft gets ImageBadgeTabLeft. Renaming a
        // tab renames its badge too.
        foreach (var tab in tabs.Children.OfType<RectNode>()) tab.WithChildren(Badge($"ImageBadge{tab.Name}"));
        // The ring has a negative inset and so stands out 5 beyond the card on each side.
        var recommended = Mission("RecommendedMissionCell", 544, new("#FFFDF2", "#F3D9A8")).WithChildren(
            Area("").Inset(-5).With(IgnoreTouches(Sliced(Shapes.Ring(29, 6), Tone.Gold.Face))),
            Tag("", TypeMission.e_MissionRecommended, 136).AtTopRight(14, -22).Tilted(-3));
        // The recommended mission gets RowHeight + 38: 18 above the card and 20 below. The same
        // sum is the padding of the table further down, so change both together.
        var head = Stack("", SimpleWidth, 0,
            Area("TabRoot", SimpleWidth, 88).WithChildren(tabs.AtTop(0)),
            Area("", SimpleWidth, 44).WithChildren(Label("EndText", "", Regular(24).Muted, 544)).Hidden(),
            Area("RecommendedMissionLayoutElement", SimpleWidth, RowHeight + 38).WithChildren(recommended.AtTop(18))).Padded(22, 0);
        // With the pivot on the upper edge, the head grows and shrinks at its lower edge.
        head.Pivot = new(0.5f, 1);

        // The row is 532 wide, 12 less than the recommended card, and Mission adapts its texts to
        // that.
        var table = TableList<PopupMissionTableViewController>(
            "TableViewController", SimpleWidth, Height, Mission("cell", 532, Tone.OnCream), gap: 10);
        // Without a recommended mission the window gets higher, but only a step after the rows were laid out. So more rows are prepared.
        table.Get<PopupMissionTableViewController>().visibleRectPadding = new(0, RowHeight + 38, 0, 0);
        var empty = Stack("EmptyNotice", 480, 16, Sticker("", "calendar-blank", Palette.Attention, 120),
            Paragraph("", TypeMission.e_MissionEmpty, Regular(28), 480)).Hidden();

        // The table fills the body at first, and StartsBelow then lowers its upper edge: a head
        // 200 high sets OffsetMax.Y to -200. StartsBelow reads Stack without a null check, so it
        // must be set here.
        return PopupBody(SimpleWidth, Height, table.Inset().With(new StartsBelow { Stack = head }), head.AtTop(0), empty)
            .WithFooter(136, PushButton("ButtonBulkReceive", "", Tone.Green, 464, size: 30).TextNamed("BulkReceiveText").Sounds(Role.AchievedMission))
            .WithView<PopupMissionComponent>();
    }

    /// <summary>
    /// The detail button, the achieved button and the completed icon share one place at the right,
    /// centred 88 from the edge, and the detail button is the one visible at first.
    /// </summary>
    static RectNode Mission(string name, float width, Tone tone)
    {
        // The 200 is made up of 22 at the left, 8 more for the title, a gap of 10, the button of
        // 144 and 16 at the right. For a width of 544 the room is 344, so the title ends at 374
        // and the button starts at 384.
        var room = width - 200;
        return Card(name, width, RowHeight, tone).WithChildren(
            Label("TextTitle", "", Heavy(28).Left, room + 8).At(22, 10),
            Treasure("", "gift", 28).At(21, 52), NameLabel("TextReward", Heavy(22).Left.In("#B86A0C"), room - 30).At(57, 50),
            Progress("SliderProgressBar", room).TextNamed("TextConditionCount").At(22, 88),
            PushButton("ButtonDetail", TypeMission.e_Mission_Details_Text, Tone.OnCard, 144, 88, 28).AtRight(16).Shifted(down: -2),
            PushButton("ButtonAchieved", TypeMission.e_Mission_Get_Text, Tone.Gold, 144, 88, 28).Sounds(Role.AchievedMission)
                .AtRight(16).Shifted(down: -2).Hidden(),
            Icon("ButtonCompleted", "seal-check-fill", Palette.Sea, 84).AtRight(46).Shifted(down: -2).Hidden(),
            TimerPill("countdown", 144).TextNamed("TextCountdownTimer").AtBottomRight(16, 0).Hidden())
            .WithView<PopupMissionTableViewCell>();
    }
}
