/*
 * Builds the bodies of the gift box, its rows, the receipt and the two gem popups. Box holds the
 * tabs, an empty scroll list with its notice, and the lower bands with the pager, while Cell is a
 * template of its own for a row of gifts. Gems shows one balance and three menu rows, and
 * GemCounts shows two balances through GemCount. Empty is open to other classes, since any list
 * can use such a notice.
 */
using com.popup.gem;
using com.popup.gift;
using view;
using view.outgame.popup.gem;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>The gift box with its cells and its receipt, and the balance of gems.</summary>
static class GiftContents
{
    /// <summary>
    /// The tabs are completed first, because the badges are added to them by name before they are
    /// placed in the stack.
    /// </summary>
    [Template(GiftPages.PrefabName)]
    public static Node Box()
    {
        // The names given here are the ones the next two lines search for, so they must change
        // together.
        var tabs = Tabs("", 544, onCream: true, ("LBtn", TypeGift.e_GiftTabLimited), ("RBtn", TypeGift.e_GiftTabNoLimit));
        // The badge becomes a child of the tab and so moves with it. It starts hidden.
        tabs.FindAny<RectNode>("LBtn").WithChildren(Badge("NotiIconWithDeadline").Hidden());
        tabs.FindAny<RectNode>("RBtn").WithChildren(Badge("NotiIconNoLimit").Hidden());
        // The pager floats over the bands instead of taking a place in the stack. It reaches from
        // 12 to 92, which fits the low band of 104 and stays in the upper part of the high one.
        // Its labels leave even gaps: the current number ends at -14, the slash spans -12 to 12,
        // and the last number starts at 14.
        return PopupStack(SimpleWidth, 0,
            Area("TabRoot", SimpleWidth, 92).WithChildren(tabs.AtTop(0)),
            ScrollArea("list", SimpleWidth, 564, 0)
                .WithChildren(Empty("NoData", Treasure("", "gift", 140), Label("NoDataText", "", Regular(28), 480, lines: 3))),
            Stack("", SimpleWidth, 0,
                Band("UnderFrameWide", 216).WithChildren(
                    PushButton("HistoryBtn", TypeGift.e_GiftHistoryBtn, Tone.OnCream, 176, size: 28).AtBottomLeft(24, 16),
                    PushButton("CenterBtn", TypeGift.e_GiftOpenAllBtn, Tone.Green, 352).AtBottomRight(24, 16)),
                Band("UnderFrame", 104),
                Area("", 280, 80).AtTop(12).Floating().WithChildren(
                    Arrow("ArrowLeftBtn", pointsRight: false).AtLeft(0), Arrow("ArrowRightBtn", pointsRight: true).AtRight(0),
                    Label("MinNumber", "", Heavy(30).Right, 48).Shifted(right: -38), Label("", "/", Heavy(30).In(Palette.WallFoot), 24),
                    Label("MaxNumber", "", Heavy(30).In(Palette.WallFoot).Left, 48).Shifted(right: 38))))
            .Padded(16, 0)
            .Renamed(("list_bar", "Scrollbar"), ("list_content", "Scrollbase"))
            .WithView<PopupGiftView>();

        // Both bands share this look and the full width, and differ in height and content.
        static RectNode Band(string name, float height) =>
            Area(name, SimpleWidth, height).With(IgnoreTouches(Sliced(Shapes.FooterBand, Colour.White)));
    }

    /// <summary>
    /// The area is 12 higher than the card, which keeps rows apart in the list of Box, where the
    /// gap is 0. The two ribbons share one place, and the one for the history starts hidden. It
    /// reaches to 128 + 290 = 418, past the button's left edge at 532 - 16 - 144 = 372, so showing
    /// it together with the button makes them overlap.
    /// </summary>
    [Template(GiftPages.CellPrefabName)]
    public static Node Cell() => Area("", SimpleWidth, 152).WithChildren(Card("", 532, 140, Tone.OnCream).At(24, 0).WithChildren(
        Plate("", 96, 96, 18, "#FFF0C2").At(16, 20).WithChildren(TextureSlot("ThumbIconImage", 88, 88)),
        Label("TitleTxt", "", Heavy(28).Left, 236).At(128, 10), Label("ContentTxt", "", Regular(22).Left, 236).At(128, 46),
        Pill("RibonImage", 200, 36, Tone.Locked.Face).At(128, 86).WithChildren(Label("Number", "", Heavy(22).In("#5B6B88"), 184)),
        Pill("HistoryRibonImage", 290, 36, Tone.Locked.Face).At(128, 86).Hidden()
            .WithChildren(Label("HistoryNumber", "", Heavy(22).In("#5B6B88"), 274)),
        PushButton("Btn", TypeGift.e_GiftOpenBtn, Tone.Gold, 144, 88, 28).AtRight(16).Shifted(down: -2)))
        .WithView<PopupGiftCellView>();

    // The list ends with a line feed. The empty line after that is the lower margin of the card.
    [Template(GiftReceivedMessage.PrefabName)]
    public static Node Receipt() => PopupStack(CuteWidth, 16,
        Paragraph("ContentMainTxt", "", Heavy(28), 456),
        Stack("", 480, 0, Paragraph("ContentListTxt", "", Heavy(26).Left, 400)).Padded(22, -6).With(Sliced(Shapes.Slab(Tone.OnCream), Colour.White)),
        Paragraph("ContentErrorTxt", "", Regular(26), 456))
        .WithView<PopupMessageGetView>();

    /// <summary>
    /// In the card the gem ends at 136, the number spans 152 to 352, and the button begins at 544 -
    /// 20 - 164 = 360. A longer number or a wider button has 8 to spare.
    /// </summary>
    [Template(Gem.PrefabName)]
    public static Node Gems() => PopupStack(SimpleWidth, 12,
        Card("", 544, 168, Tone.OnCream).WithChildren(
            Treasure("", "gem", 112).AtLeft(24).Idles(Idle.Bob), Label("GemNumber", "", Heavy(56).Like(Tone.Purple).Left, 200).AtLeft(152),
            PushButton("HistoryBtn", TypeGem.e_GemDetailBtn, Tone.OnCard, 164, 88, 28).AtRight(20)),
        Stack("", SimpleWidth, 0, Paragraph("", TypeGem.e_GemText, Regular(26), 512)).Padded(8, 8),
        MenuRow("LeftBtn", "book-open-text", Palette.Gem, TypeOption.e_ServiceCurrencyGuidelinesTitle, 544),
        MenuRow("CenterBtn", "storefront", Palette.Stop, TypeOption.e_NotationOfSpecifiedCommercialTransactionsTitle, 544),
        MenuRow("RightBtn", "scales", Palette.Attention, TypeOption.e_WageSettlementRawtitle, 544))
        .WithView<GemPopComponent>();

    /// <summary>
    /// The two cards differ in the name of their label alone, and nothing else here says which
    /// balance is which.
    /// </summary>
    [Template(GemDetail.PrefabName)]
    public static Node GemCounts() => PopupStack(SimpleWidth, 12, GemCount("PurchaseGemNumberText"), GemCount("FreeGemNumberText"))
        .WithView<GemDetailPopComponent>();

    /// <summary>The notice that a list shows while it has no rows.</summary>
    public static RectNode Empty(string name, RectNode picture, RectNode text) =>
        Area(name, 480, 280).Hidden().WithChildren(picture.AtTop(0), text.AtTop(150));

    /// <summary>
    /// The name goes to the label, not to the card, so a lookup by that name yields the text
    /// itself.
    /// </summary>
    static RectNode GemCount(string name) =>
        Card("", 544, 102, Tone.OnCream).WithChildren(Treasure("", "gem").AtLeft(24), Label(name, "", Heavy(32).Left, 400).AtLeft(108));
}
