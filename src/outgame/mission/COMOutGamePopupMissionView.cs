/*
 * Keeps the widgets of a mission popup in step with the mission list last given to it. Initialize
 * must come first, since it stores the widgets and ties the tabs to their toggles and badges, on
 * which the other instance methods work. Toggles report a newly selected tab to the one registered
 * callback, and Show spreads a list over the table, the recommended cell, the end text and the
 * badges.
 */
using apinetwork;
using apinetwork.enums;
using com.popup;
using kx.frontend.gui;
using view;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;

namespace com.outgame.popup.mission;

/// <summary>Shows the tabs, badges, recommended mission and rows of a mission popup.</summary>
public class COMOutGamePopupMissionView : Component
{
    const int kSecondsPerDay = 24 * 3600;
    const string kDayFormat = "M/d";

    PopupMissionComponent _ui = null!;
    (Tab Tab, Toggle Toggle, Image Badge)[] _tabs = [];
    Action<Tab>? _on_changed_selected_tab;

    /// <summary>The first tab that is on, or None.</summary>
    public Tab SelectedTab => _tabs.FirstOrDefault(tab => tab.Toggle.IsOn).Tab;

    /// <summary>
    /// None falls to the resident type along with Left.
    /// </summary>
    public static MissionType TypeOf(Tab tab) => tab switch
    {
        Tab.Center => MissionType.eDaily,
        Tab.Right => MissionType.eLimitedTime,
        _ => MissionType.eResident,
    };

    public void Initialize(PopupMissionComponent ui, MissionPopupType type)
    {
        _ui = ui;
        _tabs =
        [
            (Tab.Left, ui.TabLeft, ui.ImageBadgeTabLeft), (Tab.Center, ui.TabCenter, ui.ImageBadgeTabCenter),
            (Tab.Right, ui.TabRight, ui.ImageBadgeTabRight),
        ];
        ui.TabRoot.Active = type == MissionPopupType.Single;
        foreach (var (tab, toggle, badge) in _tabs)
        {
            badge.Node.Active = false;
            GuiUtility.AddToggleValueChangedEvent(toggle, isOn =>
            {
                // A change of tab also switches a toggle off; that is ignored, or the tab being
                // left would be reported too.
                if (isOn) _on_changed_selected_tab?.Invoke(tab);
            });
        }
        SetRecommendedMissionData(null);
        ShowEnd(null);
    }

    /// <summary>
    /// Replaces the previous callback; null stops the reports.
    /// </summary>
    public void AddEventListenerOnChangedSelectedTab(Action<Tab>? callback) => _on_changed_selected_tab = callback;

    /// <summary>None switches all tabs off.</summary>
    public void SelectTab(Tab selected)
    {
        foreach (var (tab, toggle, _) in _tabs) toggle.IsOn = tab == selected;
    }

    public void Show(MissionListData data)
    {
        // The recommended mission stands above the rows, not among them again.
        _ui.TableViewController.UpdateData(
            [.. (data.MissionList ?? []).Where(mission => mission.DetailInfo?.missionId != data.PickupMissionDetail?.DetailInfo?.missionId)]);
        // A list that holds only the recommended mission leaves the table empty, yet the notice
        // stays hidden.
        _ui.EmptyNotice.Active = data is { MissionList: null or [], PickupMissionDetail: null };
        SetRecommendedMissionData(data.PickupMissionDetail);
        // The first row speaks for the list, because merged periods are sorted by their end.
        // Resident missions, an empty list and an end already reached show no time.
        ShowEnd(data.MissionList is [{ MissionType: not MissionType.eResident, EndDateTime: var end }, ..] && end > ActiveSession.Now ? end : null);
        UpdateVisibleBadges(data.BadgeInfoList);
    }

    /// <summary>Types that the list does not name keep their badge.</summary>
    void UpdateVisibleBadges(List<MissionBadgeInfo>? badge_infos)
    {
        foreach (var (tab, _, badge) in _tabs)
            if (badge_infos?.Find(info => info.missionType == (int)TypeOf(tab)) is { } info) badge.Node.Active = info.missionRewardCount > 0;
    }

    /// <summary>Says until when the rewards can be collected: until a day, and on that until a time.</summary>
    void ShowEnd(long? time)
    {
        // With 86400 seconds left the text gives a time of day; with 86401 it still gives a date.
        _ui.EndText.Node.Parent!.Active = time != null;
        if (time is { } end)
            _ui.EndText.SetText(end - ActiveSession.Now <= kSecondsPerDay
                ? new(TypeMission.e_MissionEndTime, PopupTimes.Format(end, PopupTimes.kTimeFormat))
                : new(TypeMission.e_MissionLastDay, PopupTimes.FormatLast(end, kDayFormat)));
    }

    void SetRecommendedMissionData(MissionData? mission)
    {
        _ui.RecommendedMissionLayoutElement.Active = mission != null;
        if (mission != null) _ui.RecommendedMissionCell.UpdateContent(mission);
    }
}
