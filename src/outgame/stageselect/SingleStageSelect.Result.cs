using apinetwork;
using apinetwork.enums;
using com.data;
using com.gui;
using com.outgame.popup.mission;
using com.outgame.single.stageselect.cutin;
using static state.Single;

namespace scene;

// Back from the game: the play is ended and sent before anything loads, and its result is shown over the list.
public partial class SingleStageSelect
{
    public const string ReleaseStageSE = "sound/se/single/se_release_stage", kWaitResult = "WaitResult";

    /// <summary>The waits before the second and third attempt to send. After that the play stays in the outbox, and the screen opens.</summary>
    static readonly float[] kSecondsBeforeResending = [1, 3];

    int _failedSends;
    float? _secondsToResend;
    bool _onCompletedSyncResult, _isShowingResult;
    /// <summary>The play is handed on to the map or the course list, which shows what it has opened and ends it.</summary>
    bool _handsPlayOn;
    /// <summary>True from the start of a result until its next stage has been unlocked.</summary>
    bool _holdsControl;
    com.tutorial.Player? _currentTutorialPlayer;

    static bool HasPlayResult => Solo.PlayResultInfo.state == ResultState.ePlayEnd;

    protected override bool SetupPhase() =>
        AddPhase(PhaseCategories.Initialize, SyncResultDataPhase) && AddPhase(PhaseCategories.Initialize, WaitSyncResultDataPhase);

    bool SyncResultDataPhase(float time_step, out bool completed)
    {
        completed = true;
        if (Solo.PlayResultInfo.state == ResultState.ePlayStart)
        {
            if (Solo.PlayEnd(ActiveSession.System.ingame_result.GetData()))
            {
                SyncResultData();
                return true;
            }
            UiLog.Error("The play has no result and is dropped");
            Solo.ResultEnd();
            RunningPlay.Forget();
        }
        SoloResultStore.RequestSync(false, _ => _onCompletedSyncResult = true);
        return true;
    }

    bool WaitSyncResultDataPhase(float time_step, out bool completed)
    {
        _secondsToResend -= time_step;
        if (_secondsToResend <= 0) SyncResultData();
        completed = _onCompletedSyncResult;
        return true;
    }

    void SyncResultData()
    {
        _secondsToResend = null;
        Solo.RequestSyncResultData(_ => _onCompletedSyncResult = true, () =>
        {
            if (_failedSends < kSecondsBeforeResending.Length) _secondsToResend = kSecondsBeforeResending[_failedSends++];
            else GoOnUnsent();
        }, onMaintenance: GoOnUnsent);
    }

    /// <summary>What the play would open stays locked until the server has the play, so no screen celebrates it.</summary>
    void GoOnUnsent()
    {
        var play = Solo.PlayResultInfo;
        play.openStageInfo = null;
        play.openCouseInfo = null;
        play.openAreaInfoList = null;
        _onCompletedSyncResult = true;
    }

    void PlayGameResult(ResultInfo result)
    {
        var review = _comSet.Get<com.review.Review>(COM.Review)!;
        var isReviewPopupShow = review.ShouldRequestByResultInfo(result);
        if (isReviewPopupShow) review.Request();

        _isShowingResult = _holdsControl = true;
        _view?.EnableInteraction(false);
        var player = Add<ResultPlayer>(COM.ResultPlayer);
        player.SetCamera(camera);
        player.SetGiftThumbnailStore(_comSet.Get<GiftThumbnailStore>(COM.GiftThumbnailStore));
        player.SetEnableRecommendation(!ActiveSession.System.home.HasTutorialPlay);
        player.Play(result, _comSet.Get<com.outgame.share.ShareManager>(COM.ShareManager), isReviewPopupShow, () => OnFinishedResult(result));
    }

    void OnFinishedResult(ResultInfo result)
    {
        _isShowingResult = false;
        if (result.networkInfo?.playResultType == (int)PlayResultType.eSuccess)
            kernel.Global.soundmanager?.BGM.Play(SoloAreaStore.GetBGM(Solo.SelectAreaId), stopOther: true);
        var banners = com.outgame.popup.notification.NotificationController.Current;
        banners?.OpenMissionNotificationPopup();
        if (result is { recordInfo: { updateCourseRecourd: true, newCourseResult: { } record }, openCouseInfo: null }
            and not { openAreaInfoList.Count: > 0 })
            banners?.OpenSharePopupForNewRecord(result.ingameResult, record.courseShotCount, record.courseTechnicalPoint);
        else result.ingameResult?.DisposeCapture();
        result.ingameResult = null;

        _handsPlayOn = result.openAreaInfoList is { Count: > 0 } || result.openCouseInfo != null;
        if (result.openAreaInfoList is { Count: > 0 })
        {
            RequestReplaceScene(IDs.kSingleAreaSelect);
            if (kernel.COM.TryGetCOM<com.notification.PushNotificationManager>(rna.GlobalCOM.Type.PushNotificationManager, out var push))
                push.SetAreaClearTag();
        }
        else if (result.openCouseInfo != null) RequestReplaceScene(IDs.kSingleCourseSelect);
        else StayAfterResult(result.openStageInfo);
        ResetButtonControl();
    }

    /// <summary>Ends the play, if there is one, and shows the stages as they are now.</summary>
    /// <returns>The stage after the cleared one, which is left looking locked; null when it still lacks stars.</returns>
    SingleStageInfo? ReadStagesAgain(SingleStageInfo? next)
    {
        Solo.ResultEnd();
        _sortedStageInfos = _store.GetStageInfos();
        var unlocked = _sortedStageInfos.ElementAtOrDefault(IndexOf(next)) is { state: not StageState.eLock } stage ? stage : null;
        _view?.SetStageInfos(_sortedStageInfos, unlocked);
        return unlocked;
    }

    void StayAfterResult(SingleStageInfo? next)
    {
        if (ReadStagesAgain(next) is not { } unlocked || _view == null)
        {
            GiveControlBack();
            return;
        }
        kernel.Global.soundmanager?.SE.Play(ReleaseStageSE);
        _view.PlayUnlockAnimation(unlocked.mSoloStage.orderNo,
            () => UpdateSelectStageDisplay(GetNextPlayStageInfo(_sortedStageInfos), GiveControlBack));
    }

    void GiveControlBack()
    {
        _view?.EnableInteraction(true);
        ArmPlayButton();
        _currentTutorialPlayer?.FilteringScreen();
        _currentTutorialPlayer?.Resume();
        _holdsControl = false;
        _currentTutorialPlayer = null;
    }

    void OnTutorialWaitResult(com.tutorial.Player player, string[]? arguments)
    {
        if (!_holdsControl)
        {
            player.Resume();
            return;
        }
        // The player clicks through the result first.
        player.DetachFilter();
        _currentTutorialPlayer = player;
    }
}
