using apinetwork.enums;
using com.gui;

namespace com.outgame.popup.mission;

/// <summary>The mission popup without tabs, for the missions of one tour.</summary>
public class PopupTourMission : PopupMission
{
    int? _tourId;

    protected override MissionPopupType PopupType => MissionPopupType.Tour;
    protected override int TourId => _tourId ?? 0;

    /// <summary>Call it before the popup has played in.</summary>
    public void SetTourId(int tourId) => _tourId = tourId;

    public override void NotifyCompletedPlayIn()
    {
        if (_tourId is not { } tourId) UiLog.Error("tourId is not initialize");
        else if (Store is { } store) Request((done, failed) => store.FetchTourMissionInfo(tourId, done, failed), ShowFromTop);
    }

    protected override MissionType GetMissionType() => MissionType.eTour;
    protected override void ShowSelectedTab(Tab tab) { }
    protected override bool HasMissionRewardReceiveableInfo(MissionListData data) => data.IsExistsDataCanBeReceived();
}
