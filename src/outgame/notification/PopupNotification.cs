/*
 * Slides in a banner for achieved missions and slides it out when its seconds have run down.
 * InitializeUI has to find the view first; until then MissionOpen returns without effect.
 * InitializeUI, CanvasProcess and PopupBaseTerm serve the share banner as well, which has its own
 * animation player and countdown.
 */
using com.gui;
using com.outgame.gui;
using kx.gameplay.apinetwork;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;

namespace com.popup.notification;

/// <summary>Banners above the screens, which block nothing around them. One announces achieved missions for a moment and can be tapped.</summary>
public partial class PopupNotification : PopupBase
{
    public const string PrefabName = "ui/popup/common/popup_completion";
    const float CompletionSeconds = 3;

    readonly AnimationPlayer _completionAnimationPlayer = new();
    PopupNotificationUIComponent? _view;
    Action? _on_pointer_down;
    float _completionSecondsLeft;

    /// <summary>
    /// The remaining time doubles as the open flag, so this turns false when the closing animation
    /// starts, not when it ends.
    /// </summary>
    public bool IsCompletionOpen => _completionSecondsLeft > 0;

    /// <summary>Names the first mission and counts the others. Nothing happens while the banner shows.</summary>
    public void MissionOpen(List<AchievedMissionInfo>? achieved_mission_infos, Action? on_pointer_down)
    {
        if (achieved_mission_infos == null) UiLog.Error("achieved_mission_infos is null.");
        // The list pattern fails for null and for an empty list alike, so first exists from here
        // on.
        if (_view == null || IsCompletionOpen || achieved_mission_infos is not [var first, ..]) return;
        _completionSecondsLeft = CompletionSeconds;
        _on_pointer_down = on_pointer_down;
        // One mission gives 0 and the plain text; three give 2 and the text with a count.
        var others = achieved_mission_infos.Count - 1;
        var line = others > 0 ? TypeMission.e_MissionNotificationCount : TypeMission.e_MissionNotification;
        _view.AchievementText.SetTextId(TypeDefine.e_Mission, (int)line, others);
        _view.TitleText.SetTextId(TypeDefine.e_Mission, first.missionTitleTextId, first.targetValue);
        canvas_base_canvas_!.SetVisible(true);
        _completionAnimationPlayer.Play(OpenTriggerName);
    }

    protected override string GetPrefabName() => PrefabName;

    protected override bool InitializeUI()
    {
        if (!canvas_base_canvas_!.TryGet(out _view)) return UiLog.Fail("view is null.");
        // The lambda reads the field at the moment of the tap, so this one subscription serves
        // each later MissionOpen.
        _view.ButtonRoot.Clicked += () => outgame.basic.Utility.UseUp(ref _on_pointer_down);
        return _completionAnimationPlayer.SetAnimator(_view.CompletionAnimator) && InitializeShare(_view);
    }

    protected override void CanvasProcess()
    {
        if (IsCompletionOpen)
        {
            _completionSecondsLeft -= Time.Step;
            // With steps of 0.5 the sixth call brings 3 down to 0 and starts the closing; the next
            // call skips this block, so it starts once.
            if (_completionSecondsLeft <= 0) _completionAnimationPlayer.Play(CloseTriggerName);
        }
        ProcessShare();
    }

    protected override void PopupBaseTerm()
    {
        _completionAnimationPlayer.Shutdown();
        _shareAnimationPlayer.Shutdown();
        ReleaseCapture();
        _view = null;
        _on_pointer_down = null;
        _shareManager = null;
    }
}
