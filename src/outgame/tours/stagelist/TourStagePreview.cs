/*
 * Shows the selected stage of a tour as a model, followed by its caption and, where the stage has
 * a solo counterpart, a button that leads there. SetupStagePreview comes first, since it creates
 * the viewer and the two animation players that ShowStage uses. ShowStage keeps the solo stage's
 * id and lock flag in fields, which the button's handler reads when it is tapped.
 */
using apinetwork;
using com.gui;
using com.outgame.gui;
using com.outgame.stagepreview;
using com.outgame.tour.common;
using kx.frontend.gui;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine.TypeTour;

namespace com.outgame.tour.stagelist;

/// <summary>Shows the selected stage of a tour as a model, and offers the way to the same stage in single play.</summary>
public class StagePreview : Component
{
    /// <summary>The model stands between the totals, the buttons at the right and the name of the stage.</summary>
    static readonly Border kStageMargins = new(Left: 20, Bottom: 416, Right: 144, Top: 304);

    public enum COM { UIAnimationPlayer, UIAnimationPlayerSingleButton, StageViewer, Max }

    readonly kx.gameplay.com.Set<COM> _com_set = new();
    StageViewer _stage_viewer = null!;
    UIAnimationPlayer _stage_root_player = null!, _single_button_player = null!;
    /// <summary>
    /// The preview id starts at -1, for no stage shown yet, so that the first ShowStage is not
    /// taken for a repeat.
    /// </summary>
    int _solo_stage_id, _current_preview_stage_id = -1;
    bool _is_single_stage_locked;

    /// <summary>The landscape of a stage of the day that was fetched last.</summary>
    public static int GetMotifId(int index, int default_value) =>
        ActiveSession.System.tour.LastFetchTourStageDetail?.tourStageInfoList?.ElementAtOrDefault(index) is { } stage
        && state.ingame.GamePlay.GetStageMotifId(stage.stageOptionId, out var motif) ? motif : default_value;

    public void SetupStagePreview(
        List<TourStageInfo> tourStageInfoList, Camera? camera, Animator stage_root_animator, Animator single_button_animator, Button single_button)
    {
        // An empty list returns before any component is made, so ShowStage must not be called
        // after it.
        if (tourStageInfoList.Count == 0)
        {
            UiLog.Error("tourStageInfoList is null or empty.");
            return;
        }
        _com_set.Init((int)COM.Max);
        _stage_viewer = _com_set.Add<StageViewer>(COM.StageViewer, true)!;
        _stage_viewer.Margins = kStageMargins;
        _stage_viewer.SetupStageViewer(
            camera, tourStageInfoList.Select(stage => data.Stage.GetFileName(stage.stageId)), tourStageInfoList.Select(stage => stage.stageId));
        (_stage_root_player = _com_set.Add<UIAnimationPlayer>(COM.UIAnimationPlayer, false)!).Initialize(stage_root_animator);
        (_single_button_player = _com_set.Add<UIAnimationPlayer>(COM.UIAnimationPlayerSingleButton, false)!).Initialize(single_button_animator);
        GuiUtility.AddButtonClickEvent(single_button, AskForSingleStage);
    }

    public void ShowStage(TourStageInfo stage_info, int tap_index)
    {
        // Choosing the shown stage again ends here, so its animations do not start over.
        if (stage_info.stageId == _current_preview_stage_id) return;
        _current_preview_stage_id = stage_info.stageId;
        _solo_stage_id = stage_info.soloStageId;
        _is_single_stage_locked = stage_info.soloStageLockFlag;
        // Each step starts in the callback of the one before: model, caption, button. The solo id
        // is read when the caption is in, and an id of 0 plays the button out.
        _stage_viewer.ShowTourStage(tap_index, () => _stage_root_player.PlayIn(() => _single_button_player.Play(is_in: _solo_stage_id > 0)));
    }

    protected override void Process() => _com_set.Process();
    protected override void Term() => _com_set.Term();

    void AskForSingleStage()
    {
        // The flag belongs to the stage shown last. A locked stage gets only a notice; otherwise
        // the scene changes from the dialog's callback.
        if (_is_single_stage_locked) PopupMessage.Open(e_Tour_Stage_Play_Alert_Screen_Not_Been_Released_Title, e_TourStageSelectSingleLocked);
        else kernel.Popup.RequestPlayInDialog(
            e_TourStageSelectSingleTitle, e_TourStageSelectSingleText, default,
            () => single.JumpToStage.RequestReplaceStageSelectScene(_solo_stage_id), null);
    }
}
