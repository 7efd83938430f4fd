/*
 * Gives the home UI typed access to the widgets and animation names of its canvas. It has no
 * logic: the UI looks it up on the loaded canvas, subscribes to its buttons and toggles once, and
 * then writes texts and switches nodes through it. The properties start as null, so they must be
 * filled before the UI binds them.
 */
using com.applicationtext;
using Zarvo.Engine;

namespace view;

/// <summary>The widgets of the home screen. "Remuneration" is the gift box, "present" the daily bonus.</summary>
public class OutgameHomeView : Behaviour
{
    /// <summary>
    /// Played on ContentXx. The names must match those in its animator, as they are passed on as
    /// plain strings.
    /// </summary>
    public const string kContentAnimSingleIn = "single_in", kContentAnimTourIn = "tour_in", kUiOut = "ui_out";
    /// <summary>
    /// These and the calendar pair are played on BadgeBase.
    /// </summary>
    public const string kBadgeAlertIn = "alert_in", kBadgeAlertOut = "alert_out";
    public const string kBadgeCalendarIn = "calendar_in", kBadgeCalendarOut = "calendar_out";

    public Text TitleTxt { get; set; } = null!;
    public Text ContentTxt { get; set; } = null!;
    public Animator ContentXx { get; set; } = null!;
    public Button HomeArrowL { get; set; } = null!;
    public Button HomeArrowR { get; set; } = null!;
    /// <summary>
    /// Stands for the single page and HomeSelectBtn02 for the tour, by their order in the UI's
    /// toggle list.
    /// </summary>
    public Toggle HomeSelectBtn01 { get; set; } = null!;
    public Toggle HomeSelectBtn02 { get; set; } = null!;

    public Animator BadgeBase { get; set; } = null!;
    public ApplicationText Badge1Txt { get; set; } = null!;
    /// <summary>Its parent is hidden when there is only one text.</summary>
    public ApplicationText Badge2Txt { get; set; } = null!;

    public Button RouletteBtn { get; set; } = null!;
    public Button PresentBtn { get; set; } = null!;
    /// <summary>Shown and hidden with its parent.</summary>
    public Text PresentBtnTxt { get; set; } = null!;

    public Button CommonSubMenuInfoBtn { get; set; } = null!;
    public Button CommonSubMenuMissionBtn { get; set; } = null!;
    public Button CommonSubMenuProfileBtn { get; set; } = null!;
    public Button CommonSubMenuRemunerationBtn { get; set; } = null!;
    public Button CommonSubMenuOptionBtn { get; set; } = null!;

    /// <summary>
    /// These five labels reload their own text when the language is refreshed, whereas TitleTxt and
    /// ContentTxt are given theirs by the UI.
    /// </summary>
    public ApplicationText SubMenuInfoBtnTxt { get; set; } = null!;
    public ApplicationText SubMenuMissionBtnTxt { get; set; } = null!;
    public ApplicationText SubMenuProfileBtnTxt { get; set; } = null!;
    public ApplicationText SubMenuRemunerationBtnTxt { get; set; } = null!;
    public ApplicationText SubMenuOptionBtnTxt { get; set; } = null!;

    /// <summary>
    /// A badge is shown by activating the node of its image, so the button beneath is not affected.
    /// </summary>
    public Image CommonSubMenuNotificationInfoImage { get; set; } = null!;
    public Image CommonSubMenuNotificationMissionImage { get; set; } = null!;
    public Image CommonSubMenuNotificationProfileImage { get; set; } = null!;
    public Image CommonSubMenuNotificationRemunerationImage { get; set; } = null!;
    public Image CommonSubMenuNotificationOptionImage { get; set; } = null!;
}
