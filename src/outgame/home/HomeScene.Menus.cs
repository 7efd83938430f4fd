/*
 * Connects the menu buttons of home to their popups and keeps the set of badges shown on them.
 * SetupSubMenu hands the popup actions to the UI and derives the first badges from the home
 * response; later changes go through ShowBadge, which alters the set and redraws the whole row.
 * Whether a notice is unread comes from comparing the server's update time with the one stored at
 * the last look. OpenEntryPopup uses the same comparison to choose what greets the player.
 */
using com.outgame.popup.notification;
using com.popup.info;

namespace scene;

// The five menu buttons: their badges and their popups.
public partial class Home
{
    /// <summary>The badges that are shown.</summary>
    readonly HashSet<SubMenuBadge> subMenuBadges_ = [];

    public enum SubMenuBadge { eInfo, eMission, eOption, eProfile, eGift }

    /// <summary>
    /// The arguments are plain booleans matched by position, so their order must stay that of
    /// SetSubMenuBudge: info, mission, option, profile, gift.
    /// </summary>
    public void SetSubMenuBadge() => ui_.SetSubMenuBudge(
        subMenuBadges_.Contains(SubMenuBadge.eInfo), subMenuBadges_.Contains(SubMenuBadge.eMission), subMenuBadges_.Contains(SubMenuBadge.eOption),
        subMenuBadges_.Contains(SubMenuBadge.eProfile), subMenuBadges_.Contains(SubMenuBadge.eGift));

    /// <summary>Remembers that the player has seen the notices as they are now.</summary>
    void UpdateLatestTapInformationDatetime()
    {
        ShowBadge(SubMenuBadge.eInfo, false);
        // Without a response, or with an update time of 0, the badge is hidden but the stored time
        // stays as it was.
        if (homeStore_.response is not { informationUpdateDatetime: > 0 and var updated }) return;
        var versions = Session.serverVer.GetData();
        versions.latestTapInfomationDatetime = updated;
        Session.serverVer.SetData(versions);
    }

    void SetupSubMenu()
    {
        ui_.OnMissionPopOpen = EventMissionPopOpen;
        ui_.OnInfoPopOpen = EventInfoPopOpen;
        ui_.OnProfilePopOpen = () => com.popup.profile.UserProfile.Open(global::state.User.GetUserId());
        ui_.OnOptionPopOpen = () => com.popup.option.List.Open(ToTitle);
        ui_.OnGiftPopOpen = () => com.popup.gift.Gift.Open(enableRecommendation: !Session.home.HasTutorialPlay, ShowGiftCount);
        ShowBadge(SubMenuBadge.eInfo, HasUnreadInfo());
        // The notice badge is set before this exit because HasUnreadInfo copes with a missing
        // response; the other two need its data.
        if (homeStore_.response is not { } home) return;
        ShowBadge(SubMenuBadge.eMission, home.missionBadgeInfoList?.Exists(missions => missions.missionRewardCount > 0) ?? false);
        ShowGiftCount(home.unopenedGiftCount);
    }

    /// <summary>Greets the player with the newest notice, or with the missions that have been achieved.</summary>
    void OpenEntryPopup()
    {
        if (Session.home.HasTutorialPlay) return;
        if (IsGameStart && HasUnreadInfo()) EventInfoContentPopOpen();
        else
        {
            if (Session.mission.NeedsOpenMissionPopup) EventMissionPopOpen();
            else NotificationController.Current?.OpenMissionNotificationPopup();
            // Cleared only on this path, so a mission popup that was due stays due when a notice
            // is shown instead.
            Session.mission.NeedsOpenMissionPopup = false;
        }
    }

    void EventInfoPopOpen()
    {
        Info.Open(RequestReplaceScene);
        UpdateLatestTapInformationDatetime();
    }

    /// <summary>
    /// The notice arrives later through a callback, so it is dropped if there is none or the player
    /// has left home. In both cases the stored time is untouched and the notice still counts as
    /// unread.
    /// </summary>
    void EventInfoContentPopOpen() => new InfoStore().FetchInformation(information =>
    {
        if (information is not { newInformationDetail: { } notice } || !IsInFront) return;
        InfoContent.Open(notice, null, RequestReplaceScene);
        UpdateLatestTapInformationDatetime();
    });

    /// <summary>
    /// A missing response makes the comparison with null false. With 100 stored and 200 from the
    /// server the notice is unread; after a look 200 is stored, and 200 &lt; 200 is false.
    /// </summary>
    bool HasUnreadInfo() => Session.serverVer.GetData().latestTapInfomationDatetime < homeStore_.response?.informationUpdateDatetime;

    /// <summary>
    /// Also passed to the gift popup as its callback. The push tag is set for a count of 0 too, so
    /// that an old number does not remain.
    /// </summary>
    void ShowGiftCount(int count)
    {
        ShowBadge(SubMenuBadge.eGift, count > 0);
        if (kernel.COM.TryGetCOM<com.notification.PushNotificationManager>(rna.GlobalCOM.Type.PushNotificationManager, out var push))
            push.SetGiftLeftTag(count);
    }

    void EventMissionPopOpen() => com.outgame.popup.mission.PopupMission.Open(
        enableRecommendation: !Session.home.HasTutorialPlay, () => ShowBadge(SubMenuBadge.eMission, false));

    void ShowBadge(SubMenuBadge badge, bool isShown)
    {
        _ = isShown ? subMenuBadges_.Add(badge) : subMenuBadges_.Remove(badge);
        SetSubMenuBadge();
    }
}
