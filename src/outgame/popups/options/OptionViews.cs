using com.applicationtext;
using view.common;
using Zarvo.Engine;

namespace view.popup
{
    /// <summary>The widgets of a popup that is one menu.</summary>
    public sealed class PopupOptionScrollView : Behaviour
    {
        public ScrollBar Scrollbar = null!;
        public PopupOptionTableViewController TableViewController = null!;
    }
}

namespace view.popup.option
{
    /// <summary>The widgets of a row in a menu or in the list of languages.</summary>
    public sealed class PopupOptionCellView : Behaviour
    {
        const float kTextMargin = 28, kTextMarginBesideIcon = 106;

        public ApplicationText CellApplicationText = null!;
        public Button CellButton = null!;
        public Image Icon = null!;
        public Animator? FocusAnim;

        /// <summary>Without an icon the text takes its place.</summary>
        public void ShowIcon(Sprite? icon)
        {
            Icon.Sprite = icon;
            Icon.Node.Active = icon != null;
            var text = (RectNode)CellApplicationText.Node;
            text.OffsetMin = text.OffsetMin with { X = icon == null ? kTextMargin : kTextMarginBesideIcon };
        }
    }

    /// <summary>The widgets of a menu whose rows are part of its template.</summary>
    public sealed class PopupOptionView : Behaviour
    {
        public PopupOptionCellView[] PopupOptionCellViewList = [];
        public ScrollBar Scrollbar = null!;
    }

    /// <summary>The widgets of the sound and language settings.</summary>
    public sealed class PopupConfigView : Behaviour
    {
        public Animator NotificationBtnRoot = null!;
        public Button PopupCommonLbtn = null!, PopupCommonRbtn = null!, PopupPushToggleBtn = null!, BtnLanguage = null!;
        public Node BGMBase = null!, SeBase = null!, ObjLanguage = null!, NotificationRoot = null!;
    }

    /// <summary>The widgets with which the player sets name and country.</summary>
    public sealed class PopupProfileView : Behaviour
    {
        public Button PopupCommonBtn = null!;
        public Node NameRoot = null!, LeftRoot = null!;
        public Image CountryIcon = null!;
    }

    /// <summary>The widgets of the list of flags.</summary>
    public sealed class OptionNationalFlagPopupView : Behaviour
    {
        public ScrollView NationalFlagScrollView = null!;
        public OptionNationalFlagCellView TemplateCellView = null!;
    }

    /// <summary>The widgets of one flag in that list.</summary>
    public sealed class OptionNationalFlagCellView : Behaviour
    {
        public Button choose_button = null!;
        public Animator selected_animator = null!;
        public NationalFlagView national_flag_view = null!;
        public ApplicationText country_name = null!;
    }
}

namespace view.popup.language
{
    /// <summary>The widgets of the list of languages.</summary>
    public sealed class PopupLanguageListView : Behaviour
    {
        public option.PopupOptionCellView CellTemplate = null!;
        public Node CellRoot = null!;
    }
}
