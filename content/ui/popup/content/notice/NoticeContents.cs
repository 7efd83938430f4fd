/*
 * Lays out the list of notices under three tabs, and the page for a single notice. List passes the
 * node from Cell to its table as the row, and both Cell and Page take their pair of tags from
 * Marks. Labels with an empty text have no words until something fills them, while the buttons and
 * tags get theirs from message keys.
 */
using com.popup.info;
using view;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>The list of notices, and the page that shows one of them.</summary>
static class NoticeContents
{
    /// <summary>
    /// The tabs start at 16 and the table at 108; with its height of 684 the table ends at 792,
    /// just inside the body of 800.
    /// </summary>
    [Template(Info.PrefabName)]
    public static Node List() => PopupBody(SimpleWidth, 800,
        Tabs("", 544, onCream: true, ("lBtn", TypeInfo.e_News_Update), ("cBtn", TypeInfo.e_News_Event), ("rBtn", TypeInfo.e_News_Bugs)).AtTop(16),
        TableList<InfoTableViewController>("tableViewController", SimpleWidth, 684, Cell(), gap: 0).AtTop(108),
        GiftContents.Empty("noData", Sticker("", "megaphone", Palette.Stop, 130), Label("", TypeInfo.e_News_Empty, Regular(28), 480, lines: 2)))
        .WithView<PopupNoticeView>();

    /// <summary>
    /// The scroll area is given no height of its own, since Inset stretches it: 56 stay free above
    /// for the small line with the tags, and 144 below for the two buttons.
    /// </summary>
    [Template(InfoContent.PrefabName)]
    public static Node Page() => PopupBody(SimpleWidth, 860,
        Label("contentTxt", "", Heavy(22).Muted.Left, 528).AtTop(14), Marks().AtTopRight(32, 10),
        ScrollArea("scrollRect", SimpleWidth, 0, 16,
            Picture("bannerRootImage", null, 528, 138),
            Paragraph("bodyTitleTxt", "", Heavy(36).Left, 528), Paragraph("bodyContentTxt", "", Regular(28).Left, 528)).Inset(0, 56, 0, 144),
        Row("", 16, PushButton("returnBtn", TypeCommon.e_Common_Screen_Close, Tone.OnCream, 220),
            PushButton("buttonSceneTransition", TypeInfo.e_News_SceneBtn, Tone.Green, 300))
            .AtBottom(24))
        .WithView<PopupNoticeContentView>();

    /// <summary>
    /// The height is that of a cell without a picture. The banner is hidden and starts at 108,
    /// below the texts, so a cell that shows it must become taller; the card stretches along
    /// because it is inset and has no fixed size. The banner's 500 by 131 is the size that
    /// NoticeBanners draws.
    /// </summary>
    static RectNode Cell() => Area("popupNoticeCell", SimpleWidth, InfoTableViewController.WithoutImgSize).With(new InfoTableViewCell())
        .WithChildren(Card("cellBtn", 0, 0, Tone.OnCream).AsButton().Inset(24, 0, 36, 12).WithChildren(
            Label("titleTxt", "", Heavy(22).Muted.Left, 250).At(24, 14), Marks().AtTopRight(12, 10),
            Label("cellTxt", "", Heavy(28).Left, 450).At(24, 54), Icon("", "caret-right", "#A9BAD2", 26).AtTopRight(20, 60),
            Picture("cellBannerImage", null, 500, 131).AtTop(108).Hidden()))
        .WithStates(new("resting"), new("ui_in", Motions.Fade(0, 1, Motions.OutSeconds)) { Next = "resting" })
        .WithView<PopupNoticeCellView>();

    /// <summary>
    /// The width of 224 holds both tags side by side: 132 at the right and 86 at the left leave a
    /// gap of 6.
    /// </summary>
    static RectNode Marks() => Area("", 224, 38).WithChildren(
        Tag("importantBaseImage", TypeInfo.e_News_Important, 132, Tone.Gold).AtRight(0), Tag("newBaseImage", TypeInfo.e_News_New, 86).AtLeft(0));
}
