using com.applicationtext;
using kx.frontend.gui;
using Zarvo.Engine;

namespace view;

/// <summary>The widgets of the popup in which items are chosen.</summary>
public class OutGamePopupItemSelectView : Behaviour
{
    /// <summary>The three slots.</summary>
    public RectNode[] RectTransformSelectItemCell = [];
    /// <summary>Copied for each item.</summary>
    public RectNode RectTransformItemCell = null!;
    public Button ButtonGO = null!, ButtonHelp = null!;

    public HeldCaption Caption => Node.FindAny<HeldCaption>("held_caption");
}

/// <summary>The widgets of an item or a slot in that popup.</summary>
public class OutGamePopupItemSelectCellView : Behaviour
{
    public TextureImage RawImageThumbnail = null!;
    public Button ButtonCell = null!;
    /// <summary>Slots have none.</summary>
    public Text? TextCount;
    /// <summary>Only slots have one.</summary>
    public Animator? CellAnimator;
}

/// <summary>The widgets of the popup in which an item is bought.</summary>
public class OutGamePopupItemPurchaseView : Behaviour
{
    public ApplicationText TextItemName = null!, TextItemDescription = null!;
    public Text TextGemCount = null!, TextItemPurchaseCount = null!;
    public TextureImage RawImageItemThumbnail = null!;
    public Button ButtonPlus = null!, ButtonMinus = null!;

    public EventPointerUpDownBase PointerUpDownButtonPlus => ButtonPlus.Get<EventPointerUpDownBase>();
    public EventPointerUpDownBase PointerUpDownButtonMinus => ButtonMinus.Get<EventPointerUpDownBase>();
}

/// <summary>The widgets of the popup that explains the items.</summary>
public class PopupItemExplanationView : Behaviour
{
    public PopupItemExplanationCellTableViewController TableViewController = null!;
}

/// <summary>The widgets of the popup that refills the lives.</summary>
public class OutGameSingleCommonPopupLifeRecoverView : Behaviour
{
    public Text TextRecoverGem = null!;
    public Button ButtonWatchCM = null!, ButtonGem = null!;
}
