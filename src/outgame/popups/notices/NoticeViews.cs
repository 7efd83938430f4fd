using Zarvo.Engine;

namespace view;

/// <summary>The widgets of the list of notices.</summary>
public sealed class PopupNoticeView : Behaviour
{
    public com.popup.info.InfoTableViewController tableViewController = null!;
    public Toggle lBtn = null!, cBtn = null!, rBtn = null!;
    public Node noData = null!;
}

/// <summary>The widgets of a notice in that list.</summary>
public sealed class PopupNoticeCellView : Behaviour
{
    /// <summary>The date.</summary>
    public Text titleTxt = null!;
    /// <summary>The title.</summary>
    public Text cellTxt = null!;
    public Button cellBtn = null!;
    public Animator popupNoticeCell = null!;
    public Image newBaseImage = null!, importantBaseImage = null!, cellBannerImage = null!;
}

/// <summary>The widgets of the popup that shows one notice.</summary>
public sealed class PopupNoticeContentView : Behaviour
{
    public Text bodyTitleTxt = null!, bodyContentTxt = null!;
    /// <summary>Type and date.</summary>
    public Text contentTxt = null!;
    public Image bannerRootImage = null!, newBaseImage = null!, importantBaseImage = null!;
    public ScrollView scrollRect = null!;
    public Button returnBtn = null!, buttonSceneTransition = null!;
}
