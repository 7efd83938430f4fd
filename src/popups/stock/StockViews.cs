/*
 * Holds the widgets that the stock popups write to. A popup fetches its view while it is set up,
 * then sets texts, images and visibility through these properties. The IsValid methods list the
 * parts a view must have. PopupDialogView also switches its own message area, which serves both
 * Dialog and PopupDialog.
 */
using com.applicationtext;
using Zarvo.Engine;
using static kx.frontend.Utility;

namespace view;

/// <summary>The widgets of a dialog. Title, buttons and their labels are optional.</summary>
public class PopupDialogView : Behaviour
{
    public ApplicationText? TextTitle { get; set; }
    public ApplicationText TextMessage { get; set; } = null!;
    /// <summary>
    /// The position in this array is the index that DialogWithThumbnails takes for textures and
    /// counts.
    /// </summary>
    public PopupDialogThumbBaseView[] ThumbViewList { get; set; } = [];
    public ApplicationText TextThumbnailCaption { get; set; } = null!;
    public Node RootThumbnailObject { get; set; } = null!;
    public Node RootThumbnailCaptionObject { get; set; } = null!;
    public RectNode RTFRootMessageText { get; set; } = null!;
    /// <summary>
    /// PopupDialog uses the left button for no and the right one for yes.
    /// </summary>
    public Button? BtnL { get; set; }
    public Button? BtnR { get; set; }
    public ApplicationText? TextBtnL { get; set; }
    public ApplicationText? TextBtnR { get; set; }

    /// <summary>
    /// Title, buttons and button labels are not checked because they may be absent. At least one
    /// thumbnail slot is required, even for a dialog that shows no thumbnails.
    /// </summary>
    public bool IsValid() =>
        IsNotNull(TextMessage, TextThumbnailCaption, RootThumbnailObject, RootThumbnailCaptionObject, RTFRootMessageText) && ThumbViewList.Length > 0;

    /// <summary>Shows the message, or hides its area when there is none.</summary>
    public void ShowMessage(ApplicationText.TextMessage? message)
    {
        // Hiding leaves the old text in the widget until the next message replaces it.
        RTFRootMessageText.Active = message != null;
        if (message != null) TextMessage.SetText(message);
    }
}

/// <summary>One thumbnail of a dialog, with its count.</summary>
public class PopupDialogThumbBaseView : Behaviour
{
    public TextureImage RawImageThumbnail { get; set; } = null!;
    public Text TextCountInThumbnail { get; set; } = null!;

    public bool IsValid() => IsNotNull(RawImageThumbnail, TextCountInThumbnail);
}

/// <summary>The text of a message popup.</summary>
public class PopupMessageView : Behaviour
{
    public ApplicationText TextMessage { get; set; } = null!;

    public bool IsValid() => IsNotNull(TextMessage);
}

/// <summary>A title and a text for each kind of reward.</summary>
public class PopupRewardListView : Behaviour
{
    /// <summary>
    /// Heads the rewards of kind kAvatar.
    /// </summary>
    public ApplicationText SkinTitleTxt { get; set; } = null!;
    public ApplicationText ItemTitleTxt { get; set; } = null!;
    /// <summary>
    /// Heads the rewards of kind kGem.
    /// </summary>
    public ApplicationText RubyTitleTxt { get; set; } = null!;
    public ApplicationText CoinTitleTxt { get; set; } = null!;
    public ApplicationText LifeTitleTxt { get; set; } = null!;
    public Text SkinContentTxt { get; set; } = null!;
    public Text ItemContentTxt { get; set; } = null!;
    public Text RubyContentTxt { get; set; } = null!;
    public Text CoinContentTxt { get; set; } = null!;
    public Text LifeContentTxt { get; set; } = null!;
    public ScrollBar Scrollbar { get; set; } = null!;

    /// <summary>
    /// PopupRewardList picks a title and text by the reward's kind, so a new kind needs a pair
    /// here, in this check and in the switch of Append.
    /// </summary>
    public bool IsValid() => IsNotNull(
        SkinTitleTxt, ItemTitleTxt, RubyTitleTxt, CoinTitleTxt, LifeTitleTxt,
        SkinContentTxt, ItemContentTxt, RubyContentTxt, CoinContentTxt, LifeContentTxt, Scrollbar);
}

/// <summary>A list of choices, made from one cell.</summary>
public class PopupDialogSelectedView : Behaviour
{
    /// <summary>
    /// PopupSelected copies this cell once per choice and switches each copy on; the cell itself is
    /// only the pattern.
    /// </summary>
    public PopupDialogSelectedCellBaseView CellBase { get; set; } = null!;

    public bool IsValid() => IsNotNull(CellBase);
}

/// <summary>One choice.</summary>
public class PopupDialogSelectedCellBaseView : Behaviour
{
    /// <summary>
    /// PopupSelected hides it for a choice without an icon path but still assigns its sprite, so it
    /// must exist in either case.
    /// </summary>
    public Image CellIcon { get; set; } = null!;
    public ApplicationText CellTxt { get; set; } = null!;
    public Button CellButton { get; set; } = null!;

    public bool IsValid() => IsNotNull(CellIcon, CellTxt, CellButton);
}
