using apinetwork;
using apinetwork.enums;
using com.data.tour;
using com.gui;
using com.result;
using com.tessarunvald.game;
using dna.ingame;
using dna.tessarunvald.game;
using static apinetwork.enums.StatusDefines;
using static com.applicationtext.ApplicationText;
using static kx.gameplay.language.MessageDefine;
using static kx.gameplay.language.MessageDefine.TypeHome;
using Result = dna.ingame.Result;
using Rules = state.ingame.GamePlay.Rules;

namespace com.outgame.playresult;

/// <summary>
/// Settles a play that was interrupted: it offers to go on with it, or sends its result, which is a give-up when the player declines.
/// Its owner updates it once a frame.
/// </summary>
public class Manager : Component
{
    readonly RejoinFile game_rejoinfile_ = new();
    readonly kx.gameplay.com.Set<COMType> comset_ = new();
    readonly kx.gameplay.Phase phase_ = new();
    RejoinImporter game_rejoinimpoter_ = null!;
    SingleResult single_result_ = null!;
    TourResult tour_result_ = null!;
    /// <summary>The rule of the play that is being settled; its record is gone once its result is stored.</summary>
    Rules rule_;

    public enum COMType { kRejoinImporter, kSingleResult, kTourResult, kMax }
    public enum Status { kNone, kSuccess, kSuccessRejoining, kInvalidRejoinVersion, kNotPlayableTourResult, kInternalError }

    /// <summary>Raised when the player goes on with a play that was running. Gets its record and the bytes of its file.</summary>
    public Action<Rejoin, byte[]>? ProceedToRejoinEvent { get; set; }
    /// <summary>Raised when the player goes on with a play that was prepared but had not begun.</summary>
    public Action<GameplayParameter>? ProceedToStartGameEvent { get; set; }
    /// <summary>The check has ended, whatever its outcome.</summary>
    public Action? FinishedProcessingEvent { get; set; }

    static state.Config Config => ActiveSession.Config;
    static UserPlayState PlayState => Config.GetUserPlayState(out var state) ? state : UserPlayState.Unknown;

    /// <summary>Looks for an interrupted play in the next update. False before it has started.</summary>
    public bool StartChecking()
    {
        if (IsInitialized()) phase_.RequestPhase(CheckUserPlayStatusPhase);
        return IsInitialized();
    }

    /// <summary>Deletes the rejoin file of the play before. False before it has started.</summary>
    public bool StartPlaying()
    {
        if (IsInitialized()) game_rejoinfile_.DeleteCache();
        return IsInitialized();
    }

    /// <summary>Drops a tour play that the owner could not prepare for going on.</summary>
    public void OnFatalErrorTourRejoin()
    {
        Tell(e_RejoinPlaydataVersionTitle, e_ReJoinPlayDataErrorText, null);
        FinishedChecking(Status.kSuccess);
    }

    protected override bool SetupPhase() =>
        AddPhase(PhaseCategories.Initialize, InitializeCOMSetPhase) && AddPhase(PhaseCategories.Initialize, WaitForLoadingPhase);

    protected override void Process()
    {
        comset_.Process();
        phase_.Process();
    }

    protected override void Term()
    {
        ProceedToRejoinEvent = null;
        ProceedToStartGameEvent = null;
        FinishedProcessingEvent = null;
        phase_.RequestPhase(null);
        game_rejoinfile_.Shutdown();
        comset_.Term();
    }

    bool InitializeCOMSetPhase(float time_step, out bool completed)
    {
        comset_.Init((int)COMType.kMax);
        game_rejoinfile_.Initialize();
        if (game_rejoinfile_.IsExistFile(out var exists) && exists) game_rejoinfile_.Load();
        game_rejoinimpoter_ = comset_.Add<RejoinImporter>(COMType.kRejoinImporter, true)!;
        single_result_ = comset_.Add<SingleResult>(COMType.kSingleResult, true)!;
        tour_result_ = comset_.Add<TourResult>(COMType.kTourResult, true)!;
        single_result_.CompletedSendingResultEvent = () => FinishedChecking(Status.kSuccess);
        // The player has been told why, and the play waits in the outbox.
        single_result_.FailedSendingResultEvent = _ => FinishedChecking(Status.kSuccess);
        tour_result_.CompletedSendingResultEvent = () => FinishedChecking(Status.kSuccess);
        tour_result_.FailedSendingResultEvent = OnFailedSavingTourResult;
        return completed = true;
    }

    bool WaitForLoadingPhase(float time_step, out bool completed)
    {
        comset_.Process();
        var canRead = game_rejoinfile_.IsLoading(out var isLoading);
        completed = !isLoading && comset_.IsAllComponentsInitialized();
        return canRead;
    }

    void CheckUserPlayStatusPhase()
    {
        phase_.RequestPhase(null);
        Config.GetGameRule(out rule_);
        if (PlayState == UserPlayState.Completed) SendGameResultPhase();
        else if (PlayState is UserPlayState.PrePlaying or UserPlayState.ReallyPlaying) AskWhetherToGoOn();
        else NotifyFinished(true);
    }

    void AskWhetherToGoOn()
    {
        // A tour's stage that is given up counts as played, unless its day is over.
        var question = rule_ == Rules.EventTour && !Entry.IsDayFinish(FindTourDetail()?.tourInfo)
            ? new TextMessage(TypeTour.e_TourRejoin, Config.GetTourFailureShotCount()) : TypeCommon.e_CommonRejoinDetail;
        if (HasExtras()) question = new(TypeCommon.e_CommonRejoinLoss, question);
        kernel.Popup.RequestPlayInDialog(
            TypeCommon.e_CommonRejoinTitle, question, com.popup.Dialog.Options.MustChoose,
            () => phase_.RequestPhase(IsIslandGone() ? TellIslandGonePhase : GoOnPhase), () => phase_.RequestPhase(SendGameResultPhase));
    }

    /// <summary>Whether hearts were added to the play, or items used.</summary>
    bool HasExtras() => CreateResult(out var rejoin, out var result) && (result is { continueCount: > 0 } or { usedItemIds.Length: > 0 }
        || rejoin?.gameplay.count_of_ads_played?.Sum() > 0);

    /// <summary>Whether the play belongs to an event that has left the map since. There would be no list of stages to come back to.</summary>
    bool IsIslandGone() => rule_ == Rules.SingleTour && CreateResult(out _, out var result)
        && ActiveSession.System.single.GetStageInfo(result.placementStageId) is { areaInfo: null };

    void TellIslandGonePhase()
    {
        phase_.RequestPhase(null);
        PopupMessage.Open(TypeSingle.e_AreaClosedTitle, TypeSingle.e_AreaClosedText, () => phase_.RequestPhase(SendGameResultPhase));
    }

    void GoOnPhase()
    {
        phase_.RequestPhase(null);
        // A stage counts only on its day. The number of the day does not tell that, since each tour begins again with day 1.
        if (rule_ == Rules.EventTour && FindTourDetail()?.tourInfo is { } tour && Entry.IsDayFinish(tour))
        {
            if (Entry.IsNowBeingHeld(tour)) PopupMessage.Open(TypeTour.e_TourHeadsUpDialog1Title, TypeTour.e_TourHeadsUpDialog1Text, DropPlay);
            else FinishedChecking(Status.kNotPlayableTourResult);
        }
        else if (Config.GetGameplayParameter(out var parameter))
        {
            ProceedToStartGameEvent?.Invoke(parameter);
            FinishedChecking(Status.kSuccessRejoining);
        }
        else if (!CreateResult(out var rejoin, out _) || rejoin == null) FinishedChecking(WhyUnreadable);
        else if ((Rules)rejoin.gameplay.rule == Rules.EventTour
            && tour_result_.CheckTodayTourDates(rejoin.gameplay.date, out var isToday) && !isToday)
            FinishedChecking(Status.kSuccess);
        else
        {
            ProceedToRejoinEvent?.Invoke(rejoin, game_rejoinfile_.load_binary!);
            // The owner may have dropped the play, and with that ended the check.
            if (PlayState != UserPlayState.Unknown) FinishedChecking(Status.kSuccessRejoining);
        }
    }

    void SendGameResultPhase()
    {
        phase_.RequestPhase(null);
        var hasResult = CreateResult(out _, out var result);
        // The player is not asked again. A second answer would give the play another time, by which the server knows it, and it would count twice.
        if (hasResult && PlayState != UserPlayState.Completed) RunningPlay.End(result);
        var isSent = hasResult && rule_ switch
        {
            Rules.SingleTour => single_result_.SetData(result) && single_result_.Send(),
            Rules.EventTour => tour_result_.SetData(FindTourDetail(), result) && tour_result_.Send(),
            _ => false,
        };
        if (!isSent) FinishedChecking(WhyUnreadable);
    }

    static APITourStageDetailGetResponse? FindTourDetail() =>
        Config.GetTourGameplayParameter(out var detail) ? detail
        : ActiveSession.System.tour.LoadTourStageDetail() ? ActiveSession.System.tour.LastFetchTourStageDetail : null;

    Status WhyUnreadable => game_rejoinimpoter_.has_other_tables ? Status.kInvalidRejoinVersion : Status.kInternalError;

    /// <summary>The result of the stored play as it stands; for one that was running, also its record.</summary>
    bool CreateResult(out Rejoin? rejoin, [NotNullWhen(true)] out Result? result)
    {
        rejoin = null;
        result = null;
        if (PlayState == UserPlayState.Completed) return Config.GetGameResult(out result);
        if (PlayState == UserPlayState.ReallyPlaying)
            return game_rejoinfile_.load_binary is { } binary && game_rejoinimpoter_.CreateDNA(binary, out rejoin)
                && rna.tessarunvald.game.Rejoin.DNAToResult(rejoin, out result) && result.Valid();
        if (!Config.GetGameplayParameter(out var parameter)) return false;
        result = new()
        {
            resultType = PlayResultType.eGiveUp, playDateTime = ActiveSession.Now, charaId = ActiveSession.User.PlayCharacterId,
            placementStageId = (Rules)parameter.Rule == Rules.EventTour ? parameter.UserTourInfo?.nextTourStageId ?? 0 : parameter.SingleStageId,
            technicalPoint = Integer.kInvalid, technicalPointInfos = [], continueIdList = [], usedItemIds = [],
        };
        return true;
    }

    void OnFailedSavingTourResult(int errorStatus)
    {
        var status = (StatusCodeType)errorStatus;
        if (status == StatusCodeType.TOUR_STAGE_UPLOAD_URL_CREAT_AND_RESULT_SAVE_OUT_OF_PERIOD) FinishedChecking(Status.kSuccess);
        else if (status is StatusCodeType.MAINTENANCE_ALL or StatusCodeType.MAINTENANCE_FUNCTION)
            Tell(e_ReJoinTourResultErrorTitle, e_ReJoinTourResultErrorText, null);
        else Tell(e_ReJoinTourResultErrorTitle, e_ReJoinTourResultErrorText, () => phase_.RequestPhase(RequestSendTourResultFromCachePhase));
    }

    void RequestSendTourResultFromCachePhase()
    {
        phase_.RequestPhase(null);
        // A result that the server has refused for good is gone.
        if (!new data.tour.Result().HasLocalData()) FinishedChecking(Status.kSuccess);
        else Tell(e_RejoinTourResultTitle, e_RejoinTourResultText, () =>
        {
            if (tour_result_.SetDataFromLocalCache()) tour_result_.Send();
        });
    }

    void FinishedChecking(Status status)
    {
        switch (status)
        {
            case Status.kInvalidRejoinVersion: Tell(e_RejoinPlaydataVersionTitle, e_RejoinPlaydataVersionText, DropPlay); break;
            case Status.kNotPlayableTourResult: Tell(e_RejoinTourFinishedTitle, e_RejoinTourFinishedText, DropPlay); break;
            case Status.kInternalError: com.popup.PopupOpener.TellFailure(DropPlay); break;
            default: NotifyFinished(status != Status.kSuccessRejoining); break;
        }
    }

    // An unsent tour result has nothing to do with a single play that went wrong.
    void DropPlay()
    {
        if (rule_ == Rules.EventTour) new data.tour.Result().ResetLocalData();
        NotifyFinished(true);
    }

    void NotifyFinished(bool finished_gameplay)
    {
        if (finished_gameplay) RunningPlay.Forget();
        FinishedProcessingEvent?.Invoke();
    }

    static void Tell(TypeHome title, TypeHome text, Action? onClosed) =>
        PopupMessage.Open(title, text, onClosed);
}
