/*
 * Drives the home canvas: it binds the widgets of OutgameHomeView after loading, turns taps into
 * the callbacks given by the scene, and shows the current page with its badge and footer.
 * AfterLoad must have found the view before Start can show anything; until then, and after
 * CanvasTerm, homeView_ is null and most updates do nothing. Taps pass through ActionUtil, which
 * honours DisableAllBtn: it is on from construction, goes off when PlayIn ends and comes on again
 * in PlayOut. The page, badge list and timers are kept in fields so that texts and footer can be
 * refreshed at any time.
 */
using com.gui;
using com.outgame.basic;
using com.outgame.gui;
using kx.gameplay.language;
using scene;
using view;
using Zarvo.Engine;
using static com.applicationtext.ApplicationText;
using static kx.gameplay.language.MessageDefine.TypeHome;
using static scene.Home;
using static view.OutgameHomeView;

namespace com.outgame.home;

/// <summary>The canvas of home: a carousel of two pages, the five menu buttons, the roulette and the daily present.</summary>
/// <param name="onChangeMainMenu">An arrow was tapped; true for the right one.</param>
/// <param name="onChangeMainMenuUnder">The toggle of a page has turned on.</param>
public class UI(
    MainMenuNo page, FooterController footer, Action<IDs> onSceneRequest, Action<bool> onChangeMainMenu, Action<MainMenuNo> onChangeMainMenuUnder)
    : CanvasBase
{
    public const string PrefabName = "ui/home/outgame_home";

    /// <summary>
    /// Each page that can be shown needs an entry here; SetCurrentMenu logs a fatal error for a
    /// page without one and leaves the old page standing.
    /// </summary>
    static readonly Dictionary<MainMenuNo, Content> contentDict_ = new()
    {
        [MainMenuNo.eSingle] = new(kContentAnimSingleIn, e_Home_Main_SingleTitle, e_Home_Main_SingleMessage),
        [MainMenuNo.eTour] = new(kContentAnimTourIn, e_Home_Main_TourTitle, e_Home_Main_TourMessage),
    };

    readonly UIAnimationPlayer animationPlayer_ = new();
    readonly AnimationPlayer contentAnimationPlayer_ = new(), centerBadgeAnimationPlayer_ = new();
    OutgameHomeView? homeView_;
    /// <summary>
    /// The index counts for ChangeToggle: 0 is the single page, 1 the tour.
    /// </summary>
    Toggle[] toggleList_ = [];
    MainMenuNo mainMenuNo_ = page;
    List<TextMessage>? badgeStrList_;
    BadgeState badgeState_;
    CountdownTimer? tourCountdownTimer_, lifeInfiniteCountdownTimer_;
    long tourEndDatetime_;
    /// <summary>
    /// The time last written to the label, or null when the countdown is not shown.
    /// </summary>
    DateTime? shownBonusTime_;
    bool isLeaving_;
    Action? onPlayedOut_;

    public enum BadgeState { eFirst, eNone, eAlert, eCalendar }

    readonly record struct Content(string animTrigger, MessageDefine.TypeHome title, MessageDefine.TypeHome description);

    /// <summary>While it is set, a tap only releases the tap lock.</summary>
    public bool DisableAllBtn { get; set; } = true;

    public Action? OnInfoPopOpen { get; set; }
    public Action? OnMissionPopOpen { get; set; }
    public Action? OnProfilePopOpen { get; set; }
    public Action? OnOptionPopOpen { get; set; }
    public Action? OnGiftPopOpen { get; set; }
    public Action? OnDailyBonusPopOpen { get; set; }

    /// <summary>
    /// Needs the loaded view to show the page. Without it only the badge list is kept.
    /// </summary>
    public void Start(List<TextMessage>? badgeStrList)
    {
        badgeStrList_ = badgeStrList;
        UpdateText();
    }

    /// <summary>Shows all texts in the current language.</summary>
    public void UpdateText()
    {
        if (homeView_ is not { } view) return;
        foreach (var label in (applicationtext.ApplicationText[])
            [view.SubMenuInfoBtnTxt, view.SubMenuMissionBtnTxt, view.SubMenuProfileBtnTxt, view.SubMenuRemunerationBtnTxt, view.SubMenuOptionBtnTxt])
            label.LoadFromSerialization();
        // Title, description and badges are set by code, so the page is shown again with the kept
        // list; this replays its animations too.
        SetCurrentMenu(mainMenuNo_, badgeStrList_);
    }

    /// <summary>Shows a page with up to two badge texts, and releases the tap lock.</summary>
    public void SetCurrentMenu(MainMenuNo page, List<TextMessage>? badgeStrList)
    {
        // Stands before the check so that the tap lock is released even when the page cannot be
        // shown.
        ResetButtonControl();
        if (homeView_ == null || !contentDict_.TryGetValue(page, out var content))
        {
            UiLog.Fatal(homeView_ == null ? "homeView_ is null" : "contentDict_ Error");
            return;
        }
        // Set before ShowBadge and UpdateFooter, since both read the page from this field.
        mainMenuNo_ = page;
        badgeStrList_ = badgeStrList;
        contentAnimationPlayer_.Play(content.animTrigger);
        homeView_.TitleTxt.Content = AppTextUtility.GetTextHome(content.title);
        homeView_.ContentTxt.Content = AppTextUtility.GetTextHome(content.description);
        ShowBadge(homeView_, badgeStrList ?? []);
        UpdateFooter();
    }

    /// <summary>Tells the footer's centre button the page and the countdowns.</summary>
    public void UpdateFooter()
    {
        // The footer may be showing another kind of centre button, which has no use for these
        // values. The timers may still be null here, as the scene sets them only after the
        // play-in.
        if (footer.GetCurrentFooterCenterButtonContent() is not HomeFooterCenterButtonContent centre) return;
        centre.SwitchMenu(mainMenuNo_);
        centre.SetLifeInfiniteTimer(lifeInfiniteCountdownTimer_);
        centre.SetTourEndTimer(tourCountdownTimer_, tourEndDatetime_);
    }

    /// <summary>
    /// Five booleans in a row: a swapped pair would compile and light the wrong badge. Option comes
    /// before profile here, unlike the order of the buttons in the view.
    /// </summary>
    public void SetSubMenuBudge(bool info, bool mission, bool option, bool profile, bool gift)
    {
        if (homeView_ is not { } view) return;
        view.CommonSubMenuNotificationInfoImage.Node.Active = info;
        view.CommonSubMenuNotificationMissionImage.Node.Active = mission;
        view.CommonSubMenuNotificationOptionImage.Node.Active = option;
        view.CommonSubMenuNotificationProfileImage.Node.Active = profile;
        view.CommonSubMenuNotificationRemunerationImage.Node.Active = gift;
    }

    /// <summary>Turns the toggle of a page on, which then reports its page.</summary>
    public void ChangeToggle(int index) => toggleList_.ElementAtOrDefault(index)?.IsOn = true;

    public void ResetButton() => DisableAllBtn = false;

    /// <summary>The action is dropped when the screen is left before it has played in.</summary>
    public void PlayIn(Action? onCompleted) => animationPlayer_.PlayIn(() =>
    {
        // PlayOut has locked the buttons by then; going on would unlock them on a screen that is
        // leaving. Nothing here sets isLeaving_ back, so an instance plays out for good.
        if (isLeaving_) return;
        ResetButton();
        onCompleted?.Invoke();
    });

    /// <summary>Always reports its end, also during the play-in and when it has played out before. Only the latest action counts.</summary>
    public void PlayOut(Action? onCompleted)
    {
        DisableAllBtn = isLeaving_ = true;
        onPlayedOut_ = onCompleted;
        // The inner callback reads the field when the second animation ends, not the parameter. If
        // PlayOut(a) is followed by PlayOut(b) while the animation runs, b is invoked.
        animationPlayer_.PlayOut(() => contentAnimationPlayer_.Play(kUiOut, () => onPlayedOut_?.Invoke()));
    }

    /// <param name="remaining">The time that is left, given as a time since 1970.</param>
    public void OnUpdateDailyBonusIntervalTime(DateTime remaining)
    {
        // Skips the formatting and layout work while the value is unchanged. A null
        // shownBonusTime_ equals no time, so the first update gets through.
        if (homeView_ == null || remaining == shownBonusTime_) return;
        shownBonusTime_ = remaining;
        homeView_.PresentBtnTxt.Node.Parent!.Active = true;
        homeView_.PresentBtnTxt.Content = kx.gameplay.unixtime.Manager.GetInstance().GetHHmmss(remaining);
    }

    public void OnFinishDailyBonusIntervalTime()
    {
        // Forgetting the time lets the next countdown show its label even if it starts at the very
        // value that was shown last.
        shownBonusTime_ = null;
        homeView_?.PresentBtnTxt.Node.Parent!.Active = false;
    }

    public void SetTourCountdownInfo(CountdownTimer timer, long endDatetime)
    {
        tourCountdownTimer_ = timer;
        tourEndDatetime_ = endDatetime;
        UpdateFooter();
    }

    public void SetLifeInfineteCountdownInfo(CountdownTimer timer)
    {
        lifeInfiniteCountdownTimer_ = timer;
        UpdateFooter();
    }

    protected override bool BeforeLoad()
    {
        canvas_base_prefab_path_ = PrefabName;
        return true;
    }

    protected override bool AfterLoad()
    {
        // Returning false here leaves the view unbound. A missing view, in contrast, is logged and
        // loading still counts as done.
        if (!animationPlayer_.Initialize(canvas_base_animator_)) return false;
        canvas_base_canvas_!.SetVisible(true);
        if (!canvas_base_canvas_.TryGet(out homeView_)) UiLog.Fatal("homeView_ is null");
        else Bind(homeView_);
        return true;
    }

    protected override void CanvasTerm()
    {
        animationPlayer_.Shutdown();
        contentAnimationPlayer_.Shutdown();
        centerBadgeAnimationPlayer_.Shutdown();
        // Late calls, such as a timer tick after the end, now meet null and return; the empty
        // toggle list does the same for ChangeToggle.
        homeView_ = null;
        toggleList_ = [];
    }

    void Bind(OutgameHomeView view)
    {
        // The single | is deliberate: with || a failure of the first animator would keep the
        // second from being set.
        if (!contentAnimationPlayer_.SetAnimator(view.ContentXx) | !centerBadgeAnimationPlayer_.SetAnimator(view.BadgeBase))
            UiLog.Error("Invalid animator.");
        view.HomeArrowL.Clicked += () => ActionUtil(() => onChangeMainMenu(false));
        view.HomeArrowR.Clicked += () => ActionUtil(() => onChangeMainMenu(true));
        view.RouletteBtn.Clicked += () => ActionUtil(() => onSceneRequest(IDs.kRoulette));
        // The property is read at the tap, not at binding, so the scene may assign its popup
        // actions after the canvas has loaded.
        view.PresentBtn.Clicked += () => ActionUtil(OnDailyBonusPopOpen);
        view.CommonSubMenuInfoBtn.Clicked += () => ActionUtil(OnInfoPopOpen);
        view.CommonSubMenuMissionBtn.Clicked += () => ActionUtil(OnMissionPopOpen);
        view.CommonSubMenuProfileBtn.Clicked += () => ActionUtil(OnProfilePopOpen);
        view.CommonSubMenuRemunerationBtn.Clicked += () => ActionUtil(OnGiftPopOpen);
        view.CommonSubMenuOptionBtn.Clicked += () => ActionUtil(OnOptionPopOpen);

        // Must list the toggles in the same order as the pages in the Zip below, which pairs them
        // by position.
        toggleList_ = [view.HomeSelectBtn01, view.HomeSelectBtn02];
        foreach (var (toggle, menu) in toggleList_.Zip([MainMenuNo.eSingle, MainMenuNo.eTour]))
            toggle.Changed += isOn =>
            {
                // Switching pages turns one toggle off and another on; only the one turned on
                // reports, so the page changes once.
                if (isOn && !isLeaving_) onChangeMainMenuUnder(menu);
            };
    }

    void ActionUtil(Action? action)
    {
        // A tap that is refused, or has no action, must still release the tap lock, or the next
        // taps would stay blocked.
        if (DisableAllBtn || action == null) ResetButtonControl();
        else action();
    }

    void ShowBadge(OutgameHomeView view, List<TextMessage> texts)
    {
        if (texts.Count == 0)
        {
            // The out animation has to match the in animation that was played: eCalendar leaves by
            // calendar_out, the rest by alert_out. The initial eFirst also counts as not hidden,
            // so an empty first list plays alert_out once; after that eNone plays nothing.
            if (badgeState_ != BadgeState.eNone)
                centerBadgeAnimationPlayer_.Play(badgeState_ == BadgeState.eCalendar ? kBadgeCalendarOut : kBadgeAlertOut);
            badgeState_ = BadgeState.eNone;
            return;
        }
        // Further texts are only logged; the first two are shown.
        if (texts.Count > 2) UiLog.Error("No Support");
        view.Badge1Txt.SetText(texts[0]);
        view.Badge2Txt.Node.Parent!.Active = texts.Count > 1;
        view.Badge2Txt.SetText(texts.ElementAtOrDefault(1));
        // Follows the page, not the texts. On the tour page two texts give eCalendar and
        // calendar_in, on the single page eAlert and alert_in.
        badgeState_ = mainMenuNo_ == MainMenuNo.eTour ? BadgeState.eCalendar : BadgeState.eAlert;
        centerBadgeAnimationPlayer_.Play(badgeState_ == BadgeState.eCalendar ? kBadgeCalendarIn : kBadgeAlertIn);
    }
}
