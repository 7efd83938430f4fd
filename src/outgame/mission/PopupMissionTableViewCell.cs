/*
 * Fills a mission cell, in the table or in the recommended place, and keeps its countdown running.
 * SetContext connects the buttons to the popup's actions, and UpdateContent stores the mission
 * that those buttons pass on. UpdateCountdown runs after a fill and from LateStep, and touches the
 * widgets only when the shown second changes.
 */
using apinetwork;
using apinetwork.enums;
using com.applicationtext;
using com.gui;
using com.outgame.popup.mission;
using com.table;
using dna.database;
using Zarvo.Engine;
using static apinetwork.APIGiftListGet;
using static com.applicationtext.ApplicationText;
using static kx.gameplay.language.MessageDefine;
using static kx.gameplay.language.MessageDefine.TypeDefine;

namespace view;

/// <summary>One mission: its title, first reward and progress, and a button or a mark for its state.</summary>
public class PopupMissionTableViewCell : TableViewCell<MissionData, PopupMissionTableViewContext>
{
    /// <summary>
    /// Holds 0 to 23 hours and no days, so only spans below a day fit: 86399 seconds give 23:59:59.
    /// </summary>
    public const string CountdownDateTimeFormat = @"hh\:mm\:ss";

    const int kSecondsPerDay = 24 * 3600;

    MissionData? _current_item_data;
    /// <summary>
    /// Null while the countdown is hidden.
    /// </summary>
    long? _shown_seconds;

    public ApplicationText TextTitle { get; set; } = null!;
    public Text TextReward { get; set; } = null!;
    public Text TextConditionCount { get; set; } = null!;
    /// <summary>Its parent is shown during the last day of a limited-time mission.</summary>
    public Text TextCountdownTimer { get; set; } = null!;
    public Button ButtonAchieved { get; set; } = null!;
    public Button ButtonDetail { get; set; } = null!;
    public Node ButtonCompleted { get; set; } = null!;
    public Slider SliderProgressBar { get; set; } = null!;

    public override void SetContext(PopupMissionTableViewContext context)
    {
        // The handlers read the mission at the time of the press, so a refilled cell passes its
        // new one. They are added, not replaced: a second SetContext would make one press act
        // twice.
        ButtonAchieved.Clicked += () => Pass(context.OnRequestReceiveReward);
        ButtonDetail.Clicked += () => Pass(context.OnRequestOpenDetail);

        void Pass(Action<MissionData>? action)
        {
            if (action != null && _current_item_data != null) action(_current_item_data);
            else kernel.SceneManager.ResetButtonControl();
        }
    }

    public override void UpdateContent(MissionData data)
    {
        // Invalid data leaves the earlier mission in place, both on screen and for the buttons.
        if (data == null || !data.IsValid())
        {
            UiLog.Error("data is null or invalid.");
            return;
        }
        _current_item_data = data;
        var target = data.DetailInfo.targetValue;
        // Capped at the target: 12 of 10 shows as 10 / 10 with a full bar.
        var current = Math.Min(data.ConditionInfo.userCurrentValue, target);
        TextTitle.SetText(new(e_Mission, data.ConditionInfo.missionTitleTextId, target));
        TextReward.Content = Describe(data.RewardDetailList);
        TextConditionCount.Content = $"{current} / {target}";
        // The cast keeps the fraction, so 3 of 4 gives 0.75; a target of 0 gives an empty bar
        // without dividing.
        SliderProgressBar.Value = target > 0 ? (float)current / target : 0;
        // At most one of the three is shown; an unknown status hides them all.
        ButtonAchieved.Node.Active = data.Status == UserMissionStatus.eAchieved;
        ButtonDetail.Node.Active = data.Status == UserMissionStatus.eUnachieved;
        ButtonCompleted.Active = data.Status == UserMissionStatus.eCompleted;
        UpdateCountdown();
    }

    protected override void LateStep() => UpdateCountdown();

    static string Describe(List<MCommonRewardDetail> gifts)
    {
        if (gifts is not [var first, ..]) return "";
        var others = gifts.Count > 1 ? $"{new TextMessage(TypeCommon.e_CommonComma)} {new TextMessage(TypeCommon.e_CommonOther)}" : "";
        // There is only one of each character.
        var reward = first.giftType == (int)GiftType.kAvatar
            ? com.data.reward.Utility.GetRewardCharaName(first.giftId)
            : com.data.reward.Utility.GetRewardCount(first.giftType, first.giftId, first.count);
        return reward + others;
    }

    void UpdateCountdown()
    {
        // Null hides the countdown: for other mission types, and with a day or more left. An end
        // that has passed stays at 00:00:00.
        long? seconds = _current_item_data is { MissionType: MissionType.eLimitedTime, EndDateTime: var end }
            && end - ActiveSession.Now is < kSecondsPerDay and var left ? Math.Max(left, 0) : null;
        if (seconds == _shown_seconds) return;
        _shown_seconds = seconds;
        TextCountdownTimer.Node.Parent!.Active = seconds != null;
        TextCountdownTimer.Content = TimeSpan.FromSeconds(seconds ?? 0).ToString(CountdownDateTimeFormat);
    }
}
