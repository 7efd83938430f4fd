namespace scene;

// The five menu buttons: their badges and their popups.
public partial class Home
{
    /// <summary>The badges that are shown.</summary>
    readonly HashSet<SubMenuBadge> subMenuBadges_ = [];

    public enum SubMenuBadge { eInfo, eMission, eOption, eProfile, eGift }

    public void SetSubMenuBadge() => ui_.SetSubMenuBudge(
        subMenuBadges_.Contains(SubMenuBadge.eInfo), subMenuBadges_.Contains(SubMenuBadge.eMission), subMenuBadges_.Contains(SubMenuBadge.eOption),
        subMenuBadges_.Contains(SubMenuBadge.eProfile), subMenuBadges_.Contains(SubMenuBadge.eGift));

    /// <summary>Remembers that the player has seen the notices as they are now.</summary>
    public void UpdateLatestTapInformationDatetime()
    {
        ShowBadge(SubMenuBadge.eInfo, false);
        if (homeStore_.response is not { informationUpdateDatetime: > 0 and var updated }) return;
        var versions = Session.serverVer.GetData();
        versions.latestTapInfomationDatetime = updated;
        Session.serverVer.SetData(versions);
    }

    void SetupSubMenu()
    {
        ui_.OnMissionPopOpen = EventMissionPopOpen;
        ShowBadge(SubMenuBadge.eInfo, HasUnreadInfo());
        if (homeStore_.response is not { } home) return;
        ShowBadge(SubMenuBadge.eMission, home.missionBadgeInfoList?.Exists(missions => missions.missionRewardCount > 0) ?? false);
        ShowGiftCount(home.unopenedGiftCount);
    }

    bool HasUnreadInfo() => Session.serverVer.GetData().latestTapInfomationDatetime < homeStore_.response?.informationUpdateDatetime;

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
