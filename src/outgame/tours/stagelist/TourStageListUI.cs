/*
 * Runs the canvas of a tour's day from the request for its stages to the change of scene. Setup
 * hands over the store, CanvasWaitLoading sends the request, and PlayIn acts on the answer:
 * without a day it leads to the tour top, otherwise OnFetchStageDetailAfter shows the day, a
 * result or a message. The session's Tour carries the previous answer and the mark of a play from
 * one visit to the next, so the order in which they are read and replaced matters. Scene changes
 * go through RequestReplaceScene, which lets one pass.
 */
using apinetwork;
using com.data.tour;
using com.gui;
using com.outgame.basic;
using com.outgame.gui;
using com.outgame.ranking;
using com.outgame.tour.common;
using kx.frontend.gui;
using scene;
using view;
using static apinetwork.enums.StatusDefines;
using static kx.gameplay.language.MessageDefine;
using static kx.gameplay.language.MessageDefine.TypeTour;

namespace com.outgame.tour.stagelist;

/// <summary>The canvas of a tour's day: its stages in a row, a model of the selected one, and the day's totals.</summary>
public partial class UI : CanvasBase
{
    public const string PrefabName = "ui/tour/tourstagelist/tour_stage_list";

    public enum COM { StageScrollView, StagePreview, ThumbnailRender, UIAnimationPlayer, ResultPlayer, ResultManager, Max }

    readonly kx.gameplay.com.Set<COM> _com_set = new();
    OutGameTourStageListView _view = null!;
    FooterController _footer = null!;
    Store? _store;
    StageScrollView _scroll_view = null!;
    UIAnimationPlayer _animation_player = null!;
    /// <summary>The day of the tour; null when the request has failed.</summary>
    APITourStageDetailGetResponse? _detail;
    /// <summary>
    /// _is_requested keeps the polled loading from sending twice, and _is_answered is set on
    /// success and failure alike. The skip and timeout flags come from SkipResult and are read when
    /// the screen plays in.
    /// </summary>
    bool _is_requested, _is_answered, _is_skip_result, _is_timeout_tour_result, _sent_transition_request;

    static state.Tour Tour => ActiveSession.System.tour;

    /// <summary>Sets the store. The screen counts as loaded only when it has fetched the day from there.</summary>
    public void Setup(Store store, FooterController footer)
    {
        _store = store;
        _footer = footer;
    }

    /// <summary>The last play could not be saved, so its result is not shown.</summary>
    public void SkipResult(int errorState)
    {
        _is_skip_result = true;
        // Each error hides the result, but only this one also makes the screen tell that the day
        // is over and leave.
        _is_timeout_tour_result = errorState == (int)StatusCodeType.TOUR_STAGE_UPLOAD_URL_CREAT_AND_RESULT_SAVE_OUT_OF_PERIOD;
    }

    /// <summary>Plays the screen in, then starts what the player has come back to: a result, a message, or the way to the tour top.</summary>
    public void PlayIn(Action? onCompleted)
    {
        if (_detail is { tourInfo: { } tour })
        {
            OnFetchStageDetailAfter(_detail, tour);
            _animation_player.PlayIn(onCompleted);
        }
        else
        {
            // No animation runs without a day, so the caller is told at once, before the scene is
            // replaced.
            onCompleted?.Invoke();
            OnInvalidAPIResponse();
        }
    }

    // A maintenance leads home while the screen is still loading.
    public void PlayOut(Action? onCompleted)
    {
        // Both ways must call onCompleted, because RequestReplaceScene changes the scene from
        // there.
        if (condition == Conditions.Process) _animation_player.PlayOut(onCompleted);
        else onCompleted?.Invoke();
    }

    protected override bool BeforeLoad()
    {
        canvas_base_prefab_path_ = PrefabName;
        if (_com_set.Init((int)COM.Max))
        {
            _com_set.Add<character.ThumbnailRender>(COM.ThumbnailRender, true);
            _com_set.Add<StagePreview>(COM.StagePreview, true);
            _scroll_view = _com_set.Add<StageScrollView>(COM.StageScrollView, true)!;
            _com_set.Add<cutin.ResultPlayer>(COM.ResultPlayer, true);
            _com_set.Add<playresult.Manager>(COM.ResultManager, true);
            _animation_player = _com_set.Add<UIAnimationPlayer>(COM.UIAnimationPlayer, false)!;
        }
        return _com_set.Get<character.ThumbnailRender>(COM.ThumbnailRender)!.SetKernelThumbnailFactory();
    }

    protected override bool CanvasWaitLoading()
    {
        // The scene calls Setup only after its attempt to save the last play has ended, so waiting
        // for the store makes the fetched day include a play that was saved.
        if (_store != null && !_is_requested)
        {
            _is_requested = true;
            _store.FetchStageDetail(Tour.LatestTourId, detail =>
            {
                _detail = detail;
                // A failure counts as an answer too and leaves _detail null. Loading can then end,
                // and PlayIn leads away.
                _is_answered = true;
            }, () => _is_answered = true);
        }
        _com_set.Process();
        return _is_answered && _com_set.IsAllComponentsInitialized();
    }

    protected override bool AfterLoad()
    {
        _view = canvas_base_instance_!.Get<OutGameTourStageListView>();
        // The player needs the animator of the loaded canvas, so it is initialized here and not
        // where it is added.
        return _animation_player.Initialize(canvas_base_animator_);
    }

    protected override void CanvasProcess() => _com_set.Process();

    protected override void CanvasTerm()
    {
        if (kernel.COM.TryGetCOM<cache.Resource>(rna.GlobalCOM.Type.CacheResource, out var cached)) cached.AllDelete();
        _com_set.Term();
        // Disposed while the session still holds it, then cleared so that the next visit finds no
        // old result.
        ActiveSession.System.ingame_result.GetData()?.Dispose();
        ActiveSession.System.ingame_result.SetData(null);
    }

    void OnFetchStageDetailAfter(APITourStageDetailGetResponse response, TourInfo tour)
    {
        // The answer of the previous visit gives the standing before the play. It is read here,
        // ahead of its replacement below, and the mark of a play is cleared at once so that a
        // result is handled only once.
        var previous = Tour.LastFetchTourStageDetail;
        var hasResult = Tour.HasGameResult;
        Tour.HasGameResult = false;
        // Without an earlier answer the new standing is compared with itself, which makes no new
        // record. With no standing at all both values are 0, which IsBetterDay takes as no best
        // day yet.
        var before = previous?.userTourInfo ?? response.userTourInfo;
        Tour.BeforeTotalBestTechnicalPoint = before?.totalBestTechnicalPoint ?? 0;
        Tour.BeforeTotalBestShotCount = before?.totalBestShotCount ?? 0;
        // The row is not built and the play button not armed on this way, since the message leads
        // to the tour top.
        if (_is_timeout_tour_result)
        {
            TellDayIsOver();
            Entry.WritePlayDayFinish(tour.tourId, false);
            return;
        }
        // Tests the day on which the stage was played, because the new answer may already describe
        // the next one. The result is shown with the old day's data, and the message follows it.
        if (hasResult && Entry.IsDayFinish(previous?.tourInfo))
        {
            ShowGameResult(previous!.tourInfo!, response.userTourInfo, is_day_finish: true, TellDayIsOver);
            return;
        }

        // Read before a cell is selected, which changes the id. A play that the server has not counted clears no cell.
        var results = response.userTourDatesResultInfo?.userTourDatesStageResultInfoList ?? [];
        var isNewlyPlayed = hasResult && results.LastOrDefault()?.tourStageId == Tour.PlayingTourStageId;
        Tour.LastFetchTourStageDetail = response;
        ShowDay(response.tourStageInfoList ?? [], response.userTourDatesResultInfo ?? new());
        // With stages 0 to 2 played before and a new play counted, there are 4 results and index
        // is 3: cell 3 first shows as next, then is stamped after the result, and cell 4 opens.
        // Without a new play, 3 results also give 3, the stage to play. When all are played, index
        // is one past the end and SetSelected takes the last cell.
        var index = isNewlyPlayed ? results.Count - 1 : results.Count;
        _scroll_view.PlayCellShooted(index);
        _scroll_view.PlayCellNext(index);
        // After a won play the screen begins with the music of its result, which may not count.
        if (!isNewlyPlayed || _is_skip_result) kernel.Global.soundmanager?.BGM.Play(bgm.Transition.kTourBGM, stopOther: true);
        // After a new play the button is armed only when the result has been shown and the cell
        // stamped, so the next stage cannot be started during the result.
        if (!isNewlyPlayed) ArmPlayButton();
        else ShowGameResult(tour, response.userTourInfo, is_day_finish: false, () =>
        {
            _scroll_view.PlayCellStageClear(index);
            ArmPlayButton();
        });
    }

    void ShowDay(List<TourStageInfo> stages, UserTourDatesResultInfo day)
    {
        var preview = _com_set.Get<StagePreview>(COM.StagePreview)!;
        preview.SetupStagePreview(stages, camera_, _view.StageRoot, _view.TourButtomRoot, _view.SingleStageBtn);
        _scroll_view.InitializeCell(stages, day.userTourDatesStageResultInfoList, day.tourDates, canvas_base_canvas_!, _view.StageBtnContainer);
        // Must be set before PlayCellNext makes the first selection, or the stage number and the
        // model would miss it.
        _scroll_view.OnChangedSelectStage = (stage, index) =>
        {
            _view.StageNumber.Content = $"{stage.orderNo}";
            preview.ShowStage(stage, index);
        };
        _view.ScoreNumber.Content = ScoreText.Of(day.totalTechnicalPoint);
        _view.ShotNumber.Content = ScoreText.Of(day.totalShotCount);
        _view.CourseNum.Content = $"{day.tourDates}";
        GuiUtility.AddButtonClickEvent(_view.ScoreboardBtn, OnPressedButtonOpenScoreboard);
        canvas_base_canvas_!.SetVisible(true);
    }

    /// <summary>
    /// ShowDay wires this button and runs only with a fetched day, so _detail and its tourInfo are
    /// set here.
    /// </summary>
    void OnPressedButtonOpenScoreboard() => PopupScoreboard.Open(
        state.User.GetUserId(), Tour.LatestTourId, _detail!.tourInfo!.todaysTourDates,
        _com_set.Get<character.ThumbnailRender>(COM.ThumbnailRender)!, IDs.kTourList, id => RequestReplaceScene(id));

    void TellDayIsOver() => OnPopupReplaceSceneTourTop(e_TourHeadsUpDialog1Title, e_TourHeadsUpDialog1Text);

    /// <summary>
    /// The play data is cleared and the scene left only when the player closes the message.
    /// </summary>
    void OnPopupReplaceSceneTourTop(TypeTour title, TypeTour description) => TourTexts.Tell(title, description, () =>
    {
        Tour.ClearInGameData();
        RequestReplaceScene(IDs.kTourTop, Tour.LatestTourId);
    });

    void OnInvalidAPIResponse()
    {
        Tour.ClearInGameData();
        // No tour id is passed here, so the state stays at -1.
        RequestReplaceScene(IDs.kTourTop);
    }

    void RequestReplaceScene(IDs scene_id, int state = -1)
    {
        // The flag is set before PlayOut because the change waits for the animation, and a second
        // press during it would otherwise send another request.
        if (_sent_transition_request || canvas_base_instance_ == null) return;
        _sent_transition_request = true;
        PlayOut(() => kernel.SceneManager.RequestReplaceScene(scene_id, state));
    }
}
