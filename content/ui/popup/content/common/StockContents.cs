/*
 * Builds popup bodies that are not tied to one screen, along with a film icon. DialogParts makes
 * fresh nodes at each call, and both Dialog here and CanvasDialog stack them, so a change to those
 * parts shows in both dialogs. Names built from a number or a kind, as in Thumbnail and Rewards,
 * tell repeated parts apart. Optional parts start hidden.
 */
using com.gui;
using view;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>The popup contents that any screen may open: dialog, message, reward list and choices.</summary>
static class StockContents
{
    /// <summary>
    /// Five cards of 94 with four gaps of 6 take 494 in width. The cards are numbered from 1, so
    /// the names run from ThumbViewList1 to ThumbViewList5.
    /// </summary>
    const int Thumbnails = 5;

    /// <summary>
    /// The names given to WithView belong to parts that this body does not build: a title and two
    /// answers. CanvasDialog builds them itself and attaches the same view without such names.
    /// </summary>
    [Template(com.popup.Dialog.PrefabName)]
    public static Node Dialog() => PopupStack(CuteWidth, 16, DialogParts()).Padded(16, 36)
        .WithView<PopupDialogView>("TextTitle", "BtnL", "BtnR", "TextBtnL", "TextBtnR");

    [Template(PopupMessage.PrefabName)]
    public static Node Message() => PopupStack(SimpleWidth, 0, Paragraph("TextMessage", "", Regular(28), 512)).Padded(36, 44)
        .WithView<PopupMessageView>();

    /// <summary>
    /// The first argument of Rewards is the prefix of two names, so "Skin" gives SkinTitleTxt and
    /// SkinContentTxt. The sections start hidden, so a kind without rewards takes no part unless it
    /// is shown.
    /// </summary>
    [Template(PopupRewardList.PrefabName)]
    public static Node RewardList() => PopupBody(SimpleWidth, 620,
        ScrollArea("rewards", SimpleWidth, 592, 12,
            Rewards("Skin", "star", TypeCommon.e_Common_Footer_Character), Rewards("Item", "gift", TypeCommon.e_CommonItems),
            Rewards("Ruby", "gem", TypeCommon.e_CommonGem), Rewards("Coin", "coin", TypeCommon.e_CommonCoin),
            Rewards("Life", "heart", TypeCommon.e_CommonLife)))
        .Renamed(("rewards_bar", "Scrollbar"))
        .WithView<PopupRewardListView>();

    /// <summary>
    /// The one cell starts hidden and carries its own view, which is attached before the view of
    /// the whole popup. Its icon has no picture yet.
    /// </summary>
    [Template(PopupSelected.PrefabName)]
    public static Node Choices() => PopupStack(CuteWidth, 12,
        Area("CellBase", 480, 96).Hidden()
            .WithChildren(BlankButton("CellButton", Tone.Blue, 480, 96, 24,
                Picture("CellIcon", null, 52, 52).AtLeft(20), Label("CellTxt", "", Heavy(30).On(Tone.Blue), 330)))
            .WithView<PopupDialogSelectedCellBaseView>())
        .WithView<PopupDialogSelectedView>();

    [Template("texture/icon_movie")]
    public static Sprite FilmIcon() => Art.Sticker("film-slate", Palette.Attention);

    /// <summary>The parts of a dialog, to be stacked: the message, the thumbnails and their caption.</summary>
    public static Node[] DialogParts() =>
    [
        Stack("RTFRootMessageText", CuteWidth, 0, Paragraph("TextMessage", "", Regular(28), 456)),
        Row("RootThumbnailObject", 6, [.. Enumerable.Range(1, Thumbnails).Select(Thumbnail)]).Hidden(),
        Stack("RootThumbnailCaptionObject", CuteWidth, 0, Paragraph("TextThumbnailCaption", "", Heavy(28), 456)).Hidden(),
    ];

    /// <summary>
    /// The number goes into the name of the card alone. The slot and the label have the same names
    /// in each card, so they must be looked up below their card and not from the root.
    /// </summary>
    static RectNode Thumbnail(int number) => Card($"ThumbViewList{number}", 94, 128, Tone.OnCream)
        .WithChildren(TextureSlot("RawImageThumbnail", 86, 86).AtTop(4), Label("TextCountInThumbnail", "", Heavy(26), 86).AtBottom(4))
        .WithView<PopupDialogThumbBaseView>();

    // The text ends with a line feed. The empty line after that is the lower margin of the card.
    static RectNode Rewards(string kind, string treasure, Words title) =>
        Stack("", 532, 6,
            Treasure("", treasure, 48).At(20, 14).Floating(), Label($"{kind}TitleTxt", title, Heavy(28).Left, 372),
            Paragraph($"{kind}ContentTxt", "", Regular(26).Left, 372))
            .Padded(18, -10).With(Sliced(Shapes.Slab(Tone.OnCream), Colour.White)).Hidden();
}
