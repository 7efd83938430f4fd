/*
 * Leads from the footer's centre button to the game scene through a chain of callbacks. The tap
 * handler turns away closed areas and locked stages, then sends the stored plays behind a loading
 * fade. OnSentStoredPlays goes on to life recovery, the item selection or straight to
 * PlayTessarunvald, which sets up the game, records the start and replaces the scene. The later
 * steps read the selected stage from Solo again.
 */
using apinetwork;
using com.data;
using com.fade;
using com.gui;
using static com.applicationtext.ApplicationText;
using static kx.gameplay.language.MessageDefine;
using static state.Single;

namespace scene;

// From the play button to the game: area open, stage open, stored plays sent, lives, items.
public partial class SingleStageSelect
{
    /// <summary>
    /// The tap handler has this called again on its ways back to the screen: directly, or through
    /// the callback of the message or the fade.
    /// </summary>
    void ArmPlayButton() => _footer.ResetPressCenterButtonAction(OnPressedButtonFooterCenter);

    void OnPressedButtonFooterCenter()
    {
        if (Solo is not { SelectStageInfo: { } stage, SelectAreaInfo.mSoloArea: { } area })
        {
            UiLog.Fatal("SelectStageInfoがセットされていない");
            ArmPlayButton();
            ResetButtonControl();
        }
        else if (!kx.gameplay.unixtime.Manager.GetInstance().IsBetweenNowTime(area.areaStartDatetime, area.areaEndDatetime))
            PopupMessage.Open(TypeSingle.e_AreaClosedTitle, TypeSingle.e_AreaClosedText, ArmPlayButton);
        else if (stage.state == StageState.eLock) PopupMessage.Open(TypeSingle.e_StageLockedTitle, WhyLocked(stage), ArmPlayButton);
        else kernel.Global.fademanager!.RequestPlayOut(FadeTypes.LoadingCenter, () => SoloResultStore.RequestSync(false, OnSentStoredPlays));
    }

    static TextMessage WhyLocked(SingleStageInfo stage)
    {
        // With 30 stars needed and 24 earned the message names both; with 30 earned the lock has
        // another cause and gets the plain text. An area without a result counts as 0 stars.
        var needed = stage.mSoloStage.unlockStarCount;
        var earned = Solo.SelectAreaInfo!.iUserSoloAreaResult?.totalStarCount ?? 0;
        return earned < needed ? new(TypeSingle.e_StageLockedByStars, needed, earned) : new(TypeSingle.e_StageLockedText);
    }

    void OnSentStoredPlays(SoloResultStore.ResultType resultType)
    {
        kernel.Global.fademanager?.RequestPlayIn(FadeTypes.LoadingCenter, ArmPlayButton);
        // A play that was kept has earned its stars only now.
        ReadStagesAgain(null);
        // If the item selection does not open, the play starts without items. A missing preview
        // counts as having gimmicks, because null != false holds.
        if (resultType != SoloResultStore.ResultType.Success) ResetButtonControl();
        else if (!Solo.CanPlayStart())
        {
            if (!_lifeRecovery.RequestOpen()) ResetButtonControl();
        }
        else if (ActiveSession.User.IsItemSelectSkip() ||
            !_itemSelection.RequestOpen(withAutoClose: false, _stageViewer.GetPreview(IndexOf(Solo.SelectStageInfo))?.has_gimmicks != false))
            PlayTessarunvald([]);
    }

    void PlayTessarunvald(List<int> selectedItemIds)
    {
        // Once the state has left eNoPlay, a further call starts nothing.
        if (Solo is not { PlayResultInfo.state: ResultState.eNoPlay, SelectStageInfo: { } stage }) return;
        if (!ActiveSession.User.IsItemSelectSkip()) kernel.Popup.RequestPlayOut();
        // Nothing is spent on a game that cannot be set up.
        if (!ActiveSession.System.ingame_gameplay.InitSingle(stage.mSoloStage.soloStageId, [.. selectedItemIds]))
        {
            com.popup.PopupOpener.TellFailure();
            return;
        }
        Solo.PlayStart(stage);
        RunningPlay.Prepare(stage.mSoloStage.soloStageId, [.. selectedItemIds]);
        _comSet.Get<com.outgame.playresult.Manager>(COM.ResultManager)!.StartPlaying();
        RequestReplaceScene(IDs.kTessarunvald);
    }
}
