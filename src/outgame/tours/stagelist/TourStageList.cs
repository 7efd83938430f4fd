using apinetwork;
using apinetwork.enums;
using com.data.tour;
using com.outgame.basic;
using com.outgame.gui;
using com.outgame.popup.notification;
using com.outgame.tour.stagelist;

namespace scene;

/// <summary>One day of a tour. Every tour stage starts here and comes back here, and its result is saved before the screen loads.</summary>
public class TourStageList : outgame.Base
{
    public enum COM { UI, TourResult, CountdownTimer, Max }

    readonly kx.gameplay.com.Set<COM> _com_set = new();
    readonly Store _store = new();
    UI _ui = null!;
    Result _tour_result = null!;
    CountdownTimer _countdown_timer = null!;

    static global::state.Tour Tour => ActiveSession.System.tour;

    protected override bool SceneBaseBeforeLoad()
    {
        _com_set.Init((int)COM.Max);
        _ui = _com_set.Add<UI>(COM.UI, true)!;
        _ui.SetRenderModeScreenSpaceCamera(camera, rna.OutGame.Priority.StartContents, camera!.Near + rna.OutGame.PlaneDistanceOffset, "Default");
        _tour_result = _com_set.Add<Result>(COM.TourResult, false)!;
        _countdown_timer = _com_set.Add<CountdownTimer>(COM.CountdownTimer, true)!;

        // The session's last result may be that of another game, played since a tour stage was broken off.
        var last = ActiveSession.System.ingame_result;
        if (!Tour.HasGameResult || last.GetData()?.placementStageId != Tour.PlayingTourStageId) last.SetData(null);
        if (last.GetData() is { } played && played.Valid()) SaveInGameResult(played);
        else if (_tour_result.HasLocalData()) _tour_result.SaveInGameResultFromLocalData(SetupUI, OnInvalidAPIResponse, true);
        else SetupUI();
        return true;
    }

    protected override bool SceneBaseWaitLoading()
    {
        _com_set.Process();
        return _com_set.IsAllComponentsInitialized();
    }

    protected override void PlayIn(Action? onCompleted) => _ui.PlayIn(() =>
    {
        NotificationController.Current?.OpenMissionNotificationPopup();
        if (Tour.LastTourInfo is { } tour)
            (_footer.GetCurrentFooterCenterButtonContent() as TourFooterCenterButtonContent)?.SetTimer(_countdown_timer, tour.tourEndDateTime);
        onCompleted?.Invoke();
    });

    protected override void PlayOut(Action? onCompleted)
    {
        NotificationController.Current?.CloseSharePopup();
        _ui.PlayOut(onCompleted);
    }

    protected override void Process() => _com_set.Process();
    protected override void LateProcess() => _com_set.LateProcess();
    protected override void SceneBaseTerm() => _com_set.Term();

    void SaveInGameResult(dna.ingame.Result ingame_result)
    {
        // The server takes results of earlier days, which may have been on their way for long. This one has just ended, and too late.
        if (Entry.IsDayFinish(Tour.LastFetchTourStageDetail?.tourInfo))
        {
            RunningPlay.Forget();
            OnInvalidAPIResponse((int)StatusDefines.StatusCodeType.TOUR_STAGE_UPLOAD_URL_CREAT_AND_RESULT_SAVE_OUT_OF_PERIOD);
            return;
        }
        TourResultData stage = new()
        {
            tourId = Tour.LatestTourId, tourStageId = Tour.PlayingTourStageId, tourDates = Tour.PlayingTourDates, clearFlag = ingame_result.clearFlg,
        };
        _tour_result.SaveInGameResult(ingame_result, stage, SetupUI, OnInvalidAPIResponse, maintenanceFunctionToHome: true);
    }

    void SetupUI() => _ui.Setup(_store, _footer);

    void OnInvalidAPIResponse(int errorState)
    {
        SetupUI();
        _ui.SkipResult(errorState);
    }
}
