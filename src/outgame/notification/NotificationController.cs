using apinetwork;
using apinetwork.enums;
using com.popup.notification;
using scene;

namespace com.outgame.popup.notification;

/// <summary>Announces achieved missions on whatever screen is shown, and leads to the place where their rewards are collected.</summary>
public partial class NotificationController : Component
{
    readonly kx.gameplay.com.Set<COM> _comSet = new();
    PopupNotification? notificationPop_;

    public enum COM { NotificationPop, ShareManager, Max }

    /// <summary>The session's controller; the first call creates it.</summary>
    public static NotificationController? Current => basic.Utility.GetComponent<NotificationController>(rna.GlobalCOM.Type.PopupNotiController);

    public Func<IDs, bool>? OnRequestReplaceScene { get; set; }

    /// <summary>False when nothing was shown. Missions that cannot be announced now are kept for the next call.</summary>
    public bool OpenMissionNotificationPopup(Action? onPointerDown = null)
    {
        var mission = ActiveSession.System.mission;
        if (notificationPop_ is not { IsCompletedLoad: true, IsCompletionOpen: false } banner
            || mission.GetAchievedMissionInfos() is not { } achieved)
            return false;
        var target = achieved.Exists(info => info.missionType == (int)MissionType.eTour) ? IDs.kTourTop : IDs.kHome;
        banner.MissionOpen(achieved, () =>
        {
            mission.NeedsOpenMissionPopup = true;
            onPointerDown?.Invoke();
            if (OnRequestReplaceScene?.Invoke(target) != true) kernel.SceneManager.ResetButtonControl();
        });
        return true;
    }

    protected override bool BeforeLoad()
    {
        _comSet.Init((int)COM.Max);
        notificationPop_ = _comSet.Add<PopupNotification>(COM.NotificationPop, true);
        shareManager_ = _comSet.Add<share.ShareManager>(COM.ShareManager, true)!;
        return true;
    }

    protected override bool WaitLoading()
    {
        _comSet.Process();
        return _comSet.IsAllComponentsInitialized();
    }

    protected override void Process() => _comSet.Process();
    protected override void LateProcess() => _comSet.LateProcess();

    protected override void Term()
    {
        _comSet.Term();
        notificationPop_ = null;
    }
}
