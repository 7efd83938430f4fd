/*
 * Runs the fixed frame of the tour top, whose buttons act on the tour handed over last by
 * SetPickupData. Setup wires the buttons and animators, and PlayInAnimation brings the frame in. A
 * tap on an arrow slides the page out and then calls the owner's request; the owner fetches the
 * page and calls SetPickupData, which slides the frame back. Until the first SetPickupData there
 * is no tour, and the four menu buttons do nothing but reset the button control.
 */
using apinetwork;
using com.outgame.gui;
using com.outgame.popup.mission;
using com.outgame.ranking;
using com.outgame.tour.common;
using com.popup;
using kx.frontend.gui;
using view;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine.TypeTour;

namespace com.outgame.tour.top;

/// <summary>The frame around the pages of the tour top: rules, missions, rewards, ranking, and the two arrows that turn the page.</summary>
public class Menu : Component
{
    public const string TriggerSlideOutR = "slide_out_R", TriggerSlideOutL = "slide_out_L", TriggerSlideBack = "slide_back";

    public enum COM { UIAnimationPlayerForButtonPrevPage, UIAnimationPlayerForButtonNextPage, AnimationPlayer, Max }

    readonly kx.gameplay.com.Set<COM> _com_set = new();
    OutGameTourTopView _view = null!;
    AnimationPlayer _animation_player = null!;
    UIAnimationPlayer _prev_page_player = null!, _next_page_player = null!;
    /// <summary>
    /// Null until the first page is set. SetPickupData and the menu buttons both take that as the
    /// sign that no page has been shown.
    /// </summary>
    TourInfo? _tour_info;
    /// <summary>
    /// The entry inside the page's own list, not a copy, so a change to its count is still there
    /// when the player turns back to this page.
    /// </summary>
    TourMissionBadgeInfo? _badge_info;
    bool _is_shown;

    // Called when the page has slid out; SetPickupData brings the new one.
    public Action? OnRequestNextPage { get; set; }
    public Action? OnRequestPrevPage { get; set; }

    /// <summary>Called with the tour's id by the next tap on the ranking button. The tap clears it.</summary>
    public Action<int>? OnRequestTransitionToRanking { get; set; }
    public Action? OnCompleteAfterLoad { get; set; }

    public void Setup(OutGameTourTopView view)
    {
        _view = view;
        _com_set.Init((int)COM.Max);
        (_animation_player = _com_set.Add<AnimationPlayer>(COM.AnimationPlayer, false)!).SetAnimator(view.Tourtop);
        (_next_page_player = _com_set.Add<UIAnimationPlayer>(COM.UIAnimationPlayerForButtonNextPage, true)!).Initialize(view.PagerRight);
        (_prev_page_player = _com_set.Add<UIAnimationPlayer>(COM.UIAnimationPlayerForButtonPrevPage, true)!).Initialize(view.PagerLeft);
        // The request property is read at the tap, not here, so the owner may set it after Setup.
        GuiUtility.AddButtonClickEvent(view.RightBtn, () => TurnPage(view.PagerRight, TriggerSlideOutR, OnRequestNextPage));
        GuiUtility.AddButtonClickEvent(view.LeftBtn, () => TurnPage(view.PagerLeft, TriggerSlideOutL, OnRequestPrevPage));
        Connect(view.RuleBtn, OnPressedButtonRule);
        Connect(view.MissionBtn, OnPressedButtonMission);
        Connect(view.RewardBtn, OnPressedButtonReward);
        Connect(view.RankingBtn, OnPressedButtonRanking);
    }

    public void SetPickupData(PickupData pickup_data)
    {
        // The first page has no slide-out before it, so only later calls slide back.
        if (_tour_info != null) _animation_player.Play(TriggerSlideBack);
        _tour_info = pickup_data.TourInfo;
        var place = pickup_data.UserTourInfo.ranking;
        _view.RankingNumber.Content = $"{place}";
        // A ranking of 0 hides the tag, though the number is still written.
        _view.RankingTag.Active = place > 0;
        _next_page_player.Play(is_in: pickup_data.HasNextPage);
        _prev_page_player.Play(is_in: pickup_data.HasPrevPage);
        _badge_info = pickup_data.TourMissionBadgeInfoList?.Find(badge => badge.tourId == _tour_info.tourId);
        // Without a list, or without an entry for this tour, the comparison is null > 0, which is
        // false, and the icon is hidden.
        _view.MissionNotiIconRTF.Active = _badge_info?.missionRewardCount > 0;
    }

    public void PlayInAnimation(Action? on_completed)
    {
        _is_shown = true;
        _animation_player.Play(UIAnimationPlayer.TriggerNameIn, () =>
        {
            // The callback goes first because the owner sets the first page in it, and
            // OfferMissions needs that page's tour to open the missions.
            on_completed?.Invoke();
            OfferMissions();
        });
    }

    /// <summary>
    /// Completion hangs on the left arrow's player alone; the frame's own animation is not waited
    /// for. A frame that never came in skips that animation but still completes.
    /// </summary>
    public void PlayOutAnimation(Action? on_completed)
    {
        if (_is_shown) _animation_player.Play(UIAnimationPlayer.TriggerNameOut);
        _is_shown = false;
        _next_page_player.PlayOut();
        _prev_page_player.PlayOut(on_completed);
    }

    protected override bool WaitLoading()
    {
        // The components are driven from here while the menu loads, and from Process afterwards.
        _com_set.Process();
        return _com_set.IsAllComponentsInitialized();
    }

    protected override bool AfterLoad()
    {
        OnCompleteAfterLoad?.Invoke();
        return true;
    }

    protected override void Process() => _com_set.Process();
    protected override void Term() => _com_set.Term();

    static void OnPressedButtonRule(TourInfo tour)
    {
        // Filled by the first callback and used by the second, so the content has to exist before
        // the address is loaded into it.
        PopupRule? rules = null;
        PopupOpener.Simple<PopupRule>(e_Tour_Top_Screen_Menu_Rule, (_, content) => rules = content,
            () => rules!.LoadUrl(ActiveSession.System.baseUrl.GetResourceBaseUrl() + tour.rulePageUrl));
    }

    static void OnPressedButtonReward(TourInfo tour) =>
        PopupOpener.Simple<PopupReward>(e_Tour_Top_Screen_Menu_Reward, (_, rewards) => rewards.SetupRewardInfo(tour.tourId));

    /// <summary>The button works once a page is shown.</summary>
    void Connect(Button button, Action<TourInfo> action) => GuiUtility.AddButtonClickEvent(button, () =>
    {
        if (_tour_info == null) kernel.SceneManager.ResetButtonControl();
        else action(_tour_info);
    });

    // An arrow that is out, or still coming in, is smaller.
    void TurnPage(Animator pager, string trigger, Action? request)
    {
        // With Scale.Y at 0.8, for example, the tap turns no page and only resets the button
        // control.
        if (request == null || pager.Node.Scale.Y < 1) kernel.SceneManager.ResetButtonControl();
        else _animation_player.Play(trigger, request);
    }

    void OnPressedButtonMission(TourInfo tour) => PopupOpener.Simple<PopupTourMission>(e_Tour_Top_Screen_Menu_Mission, (_, missions) =>
    {
        missions.SetTourId(tour.tourId);
        missions.OnAllRewardReceive = () =>
        {
            // Both the count and the icon are changed: the icon for now, the count for the next
            // SetPickupData with this page.
            _badge_info?.missionRewardCount = 0;
            _view.MissionNotiIconRTF.Active = false;
        };
    });

    void OnPressedButtonRanking(TourInfo tour)
    {
        var request = OnRequestTransitionToRanking;
        // Cleared before the request runs, so a second tap finds null and cannot ask for the
        // ranking twice.
        OnRequestTransitionToRanking = null;
        if (request == null) kernel.SceneManager.ResetButtonControl();
        else request(tour.tourId);
    }

    /// <summary>Opens the missions for a player who came here to collect one; else announces those achieved.</summary>
    void OfferMissions()
    {
        var state = ActiveSession.System.mission;
        if (state.NeedsOpenMissionPopup && _tour_info != null)
        {
            // Lowered before the popup opens, so the next time the frame comes in it does not open
            // again.
            state.NeedsOpenMissionPopup = false;
            OnPressedButtonMission(_tour_info);
        }
        else popup.notification.NotificationController.Current?.OpenMissionNotificationPopup();
    }
}
