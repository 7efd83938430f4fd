using apinetwork;
using apinetwork.enums;
using com.advertisement;
using com.fade;
using com.hud.popup;
using kx.gameplay.apinetwork;
using static kx.gameplay.language.MessageDefine;
using Text = com.applicationtext.ApplicationText.TextMessage;

namespace com.tessarunvald.game;

/// <summary>Asks a player who has run out of lives how to go on: for gems, for a reward video, from the start, or not at all.</summary>
public class Continue : COM
{
    const int kGemLife = 4, kAdvertisementLife = 1;

    ingame.hud.popup.Continue? com_popup_continue_;
    Movie? ingame_ads_movie_;
    int ball_index_ = -1;
    bool valid_continue_, open_, request_close_, canceled_, is_over_;
    /// <summary>The game has got lives that were paid for, and has not been saved since.</summary>
    bool has_unsaved_lives_;

    /// <summary>The player goes on; true for gems, false for a video.</summary>
    public event Action<bool>? ChooseContinueGameEvent;
    /// <summary>The player has given up, and the popup has closed.</summary>
    public event Action? ChooseCancelGameEvent;
    /// <summary>The index of the ball, its lives, the id of the payment and the token that it was made with.</summary>
    public event Action<int, int, string, string>? SuccessContinueEvent;
    /// <summary>The index of the ball and its lives.</summary>
    public event Action<int, int>? SuccessAdvertisementContinueEvent;

    public Action? RequestRetryEvent { get; set; }

    static State.System session => kernel.Global.statesystem!;
    static fade.Manager fades => kernel.Global.fademanager!;
    static int price => session.config.GetAmountOfGemForIngameContinue();

    /// <summary>
    /// The token of the latest payment until its lives are saved with the game; empty when there is none. The answer may have been lost, or the
    /// program may have ended, so the server is asked about it before another payment.
    /// </summary>
    static string unsettled_token
    {
        get => session.userAuth.GetData().continueToken ?? "";
        set => ActiveSession.ChangeLogin(login => login.continueToken = value);
    }

    public void NotifyEnableUserPlay() => valid_continue_ = true;

    /// <summary>Opens the popup; false before the player may play.</summary>
    public bool PlayAppear(int ball_index)
    {
        if (!IsInitialized() || !valid_continue_) return false;
        // In the editor nobody is asked to pay for trying a course: the play is over, and starts again.
        is_over_ = gameplay_parameter.IsEditMode();
        if (is_over_) return true;
        ball_index_ = ball_index;
        canceled_ = false;
        open_ = kernel.Popup.RequestPlayIn(FrameType.Tessarunvald, HeaderType.Continue, com_popup_continue_, Fill, null, OnClosed, out _);
        return open_;
    }

    /// <summary>Closes the popup, if it is open, for a game that starts again.</summary>
    public void NotifyRequestPlayRetry() => request_close_ = open_;

    /// <summary>The game or its result has been saved, with the lives that were paid for.</summary>
    public void NotifySavedLives()
    {
        if (has_unsaved_lives_) unsettled_token = "";
        has_unsaved_lives_ = false;
    }

    protected override bool SetupPhase() =>
        AddPhase(PhaseCategories.Initialize, WaitForInitializationPhase) && AddPhase(PhaseCategories.Initialize, CreatePopupContinuePhase) &&
        AddPhase(PhaseCategories.Initialize, CreateAdvertisementPhase) && AddPhase(PhaseCategories.TurnbaseIndependentUpdate, ClosePhase);

    protected override void Shutdown()
    {
        ChooseContinueGameEvent = null;
        ChooseCancelGameEvent = null;
        SuccessContinueEvent = null;
        SuccessAdvertisementContinueEvent = null;
        if (com_popup_continue_ != null) kernel.Popup.DeleteContent(com_popup_continue_);
        ingame_ads_movie_?.Term();
        RequestRetryEvent = null;
        com_popup_continue_ = null;
        ingame_ads_movie_ = null;
        ball_index_ = -1;
    }

    bool WaitForInitializationPhase(double time_step, out bool completed)
    {
        completed = kernel.Global.fademanager != null && kernel.Global.statesystem != null;
        return true;
    }

    bool CreatePopupContinuePhase(double time_step, out bool completed)
    {
        completed = kernel.Popup.AddContent(out com_popup_continue_);
        if (!completed) return false;
        com_popup_continue_!.ClickContinueEvent += with_gems => Choose(with_gems ? ConfirmGems : () => ingame_ads_movie_!.PlayAdMovie());
        com_popup_continue_.ClickRetryEvent += () => Choose(() => EndPlay(TypeIngame.e_InGameRetryTitle, RequestRetryEvent));
        com_popup_continue_.ClickCancelEvent +=
            () => Choose(() => EndPlay(TypeIngame.e_InGameRetireTitle, () => canceled_ = request_close_ = true));
        return true;
    }

    bool CreateAdvertisementPhase(double time_step, out bool completed)
    {
        var movie = ingame_ads_movie_ = new();
        completed = movie.InitializeAdsMovie();
        movie.AddLimits(
        [
            new(new data.NumberLimitRewardStore(NumberLimitRewardType.eVideoAdsRemainingShotRecovery), LimitType.NumberLimit),
            new(new ingame.PlayLimitCount(gameplay_parameter), LimitType.PlayCount),
        ]);
        movie.OnReceivedSuccess = _ => OnVideoWatched();
        movie.OnNotAvailable = () => ShowMessage(TypeIngame.e_InGameNoVideo);
        movie.OnReceivedFail = () => ShowMessage(TypeCommon.e_CommonVideoFailed);
        return completed;
    }

    bool ClosePhase(double time_step, out bool completed)
    {
        if (is_over_)
        {
            is_over_ = false;
            ChooseCancelGameEvent?.Invoke();
        }
        if (request_close_ && kernel.Popup.RequestPlayOut(com_popup_continue_!))
        {
            request_close_ = false;
            open_ = false;
        }
        return completed = true;
    }

    void Fill()
    {
        com_popup_continue_!.SetPrice(price);
        com_popup_continue_.SetEnableAds(new ingame.PlayLimitCount(gameplay_parameter).IsAvailable());
        kernel.Tessarunvald.CheckEnergyToRetry(out var enough);
        com_popup_continue_.ShowRetry(enough && gameplay_parameter.ShouldRetry());
    }

    /// <summary>Runs what the player has chosen. Once that is done, the buttons do nothing more.</summary>
    void Choose(Action? choice)
    {
        if (open_ && !request_close_) choice?.Invoke();
    }

    /// <summary>Asks first when items were used, which a player who goes on keeps. Hearts that were added are used up by now.</summary>
    void EndPlay(TypeIngame question, Action? end)
    {
        if (coms.TryGet(COMs.SimulationBall, out simulation.Ball? ball) && ball.GetUsedItemIds(ball_index_, out var items) && items != null)
            kernel.Popup.RequestPlayInDialog(question, TypeIngame.e_InGameExtrasLost, default, () => Choose(end), null);
        else end?.Invoke();
    }

    void OnClosed()
    {
        open_ = false;
        request_close_ = false;
        if (canceled_) ChooseCancelGameEvent?.Invoke();
    }

    void OnVideoWatched()
    {
        gameplay_parameter.user.ads_continue_count?[ball_index_] += 1;
        SuccessAdvertisementContinueEvent?.Invoke(ball_index_, kAdvertisementLife);
        ChooseContinueGameEvent?.Invoke(false);
        request_close_ = true;
    }

    // The life for a video may arrive while the question is open. Then nothing is left to pay for.
    void ConfirmGems() => kernel.Popup.RequestPlayInDialog(
        TypeIngame.e_InGameContinueTitle, TypeIngame.e_InGameContinueText, default, () => Choose(OnClickPositiveButton), null);

    void OnClickPositiveButton()
    {
        // The life for a video is on its way, and with it the game goes on. Lives that are paid for meanwhile would come too late.
        if (ingame_ads_movie_!.IsPlaying) return;
        // A play with a lesson is never saved. Whoever pays once more has used up the lives from before.
        NotifySavedLives();
        if (unsettled_token != "") fades.RequestPlayOut(FadeTypes.LoadingCenter, CheckLostPayment);
        else if (CheckBalance()) fades.RequestPlayOut(FadeTypes.LoadingCenter, RequestContinue);
    }

    /// <summary>Whether the player has enough gems. If not, a dialog says so.</summary>
    static bool CheckBalance()
    {
        session.user.GetGem(out var gems, out _, out _);
        if (gems < price)
            kernel.Popup.RequestPlayInDialog(
                TypeCommon.e_CommonGemShortageTitle, TypeCommon.e_CommonGemShortageText, default, com.popup.gem.Gem.Open, null);
        return gems >= price;
    }

    void RequestContinue()
    {
        var request = new APISoloIngameContinueRequest { soloStageId = gameplay_parameter.level.level_id, useGemCount = price };
        new APISoloIngameContinue { OnSending = KeepToken }.Send(request, response => OnPaid(response.gemContinueId, request.common?.token), status =>
        {
            if (status != HttpParam.NETWORK_ERROR) unsettled_token = "";
            Uncover();
        });
    }

    /// <summary>The token must be on the disk before the server can take the gems.</summary>
    static void KeepToken(string token)
    {
        unsettled_token = token;
        Zarvo.Engine.Files.Finish();
    }

    void CheckLostPayment() => new APISoloIngameContinueCheck().Send(new() { token = unsettled_token }, response =>
    {
        if (response.continuedFlag)
        {
            OnPaid(response.gemContinueId, unsettled_token);
            return;
        }
        unsettled_token = "";
        if (CheckBalance()) RequestContinue();
        else Uncover();
    }, _ => Uncover());

    void OnPaid(string continue_id, string? token)
    {
        has_unsaved_lives_ = true;
        SuccessContinueEvent?.Invoke(ball_index_, kGemLife, continue_id, token ?? "");
        ChooseContinueGameEvent?.Invoke(true);
        request_close_ = true;
        Uncover();
    }

    static void Uncover() => fades.RequestPlayIn(FadeTypes.LoadingCenter, null);

    static void ShowMessage(Text text) => gui.PopupMessage.Open(TypeCommon.e_CommonMessage, text, null, null, null);
}
