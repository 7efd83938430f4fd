/*
 * Starts the model play of the stage given to SetPlayStageId, which must be called before the tap.
 * Play looks the stage up in the session, records course, order number and stage id as the
 * selection, and then asks for the play.
 */
using com.gui;
using view;

namespace com.popup;

/// <summary>After a stage was failed several times, offers to show how it is played.</summary>
public sealed class ModelPlay() : ViewContent<PopupModelPlayView>(PrefabName)
{
    public const string PrefabName = "ui/popup/content/model_play/content_model_play";

    int _currentStageId;

    public void SetPlayStageId(int stageId) => _currentStageId = stageId;

    protected override void InitializeView(PopupModelPlayView view) => view.PlayBtn.Clicked += Play;

    void Play()
    {
        _view.PlayBtn.Interactable = false;
        var single = apinetwork.ActiveSession.System.single;
        var course = single.GetStageInfo(_currentStageId);
        // A missing course, a missing list and an unknown stage all give null here and end in the
        // error branch.
        if (course?.infoList?.Find(info => info.mSoloStage.soloStageId == _currentStageId) is not { } stage)
        {
            UiLog.Error("stageInfo is null");
            kernel.SceneManager.ResetButtonControl();
            return;
        }
        single.SelectSuperPlayStageInAreaInfo = course;
        single.SelectSuperPlayStageOrderNo = stage.mSoloStage.orderNo;
        single.SelectSuperPlaySoloStageId = _currentStageId;
        if (!single.ExecuteModelPlay(_currentStageId, scene.IDs.kSuperPlayList)) kernel.SceneManager.ResetButtonControl();
    }
}
