using com.applicationtext;
using Zarvo.Engine;

namespace view
{
    /// <summary>The widgets of the gift box and of its history.</summary>
    public sealed class PopupGiftView : Behaviour
    {
        public Text MinNumber = null!, MaxNumber = null!;
        public Button ArrowLeftBtn = null!, ArrowRightBtn = null!, CenterBtn = null!, HistoryBtn = null!;
        public Toggle LBtn = null!, RBtn = null!;
        public ScrollBar Scrollbar = null!;
        public Node TabRoot = null!, Scrollbase = null!, NoData = null!, UnderFrame = null!, UnderFrameWide = null!;
        public ApplicationText NoDataText = null!;
        public Image NotiIconWithDeadline = null!, NotiIconNoLimit = null!;
    }

    /// <summary>The widgets of one gift.</summary>
    public sealed class PopupGiftCellView : com.table.legacy.CellInfoBase
    {
        /// <summary>The time that is left, and the time of the receipt.</summary>
        public Text Number = null!, HistoryNumber = null!;
        public Text TitleTxt = null!, ContentTxt = null!;
        public Button Btn = null!;
        public Image RibonImage = null!, HistoryRibonImage = null!;
        public TextureImage ThumbIconImage = null!;
    }

    /// <summary>The texts that say what was received.</summary>
    public sealed class PopupMessageGetView : Behaviour
    {
        public ApplicationText ContentMainTxt = null!, ContentErrorTxt = null!;
        public Text ContentListTxt = null!;
    }

    /// <summary>The counts of bought and free gems.</summary>
    public sealed class GemDetailPopComponent : Behaviour
    {
        public ApplicationText PurchaseGemNumberText = null!, FreeGemNumberText = null!;
    }
}

namespace view.outgame.popup.gem
{
    /// <summary>The widgets of the gem balance.</summary>
    public sealed class GemPopComponent : Behaviour
    {
        public Text GemNumber = null!;
        public Button HistoryBtn = null!, LeftBtn = null!, CenterBtn = null!, RightBtn = null!;
    }
}
