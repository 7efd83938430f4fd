using apinetwork.enums;
using com.advertisement;
using com.data;
using com.outgame.gui;
using com.outgame.share;
using com.popup;
using static kx.gameplay.language.MessageDefine;

namespace scene;

// The daily present: a video, a gift box to open, and a reward that the server has drawn.
public partial class Home
{
    const float kRewardPlaneDistance = 15;

    readonly Movie adsRewardMovie_ = new();
    readonly CountdownTimer rewardCountdownTimer_ = new();
    readonly com.outgame.dailybonus.Content dailyBonusContent_ = new();
    readonly ShareManager shareManager_ = new();
    IntervalRewardStore intervalRewardStore_ = null!;
    com.outgame.reward.cutin.Result? resultReward_;

    /// <summary>Counts down to the next present. It drops the callbacks of an earlier call.</summary>
    public void StartIntervalRewardTimer(Action<DateTime>? update, Action? finished)
    {
        rewardCountdownTimer_.Initialize(Clock.GetNowTime() + adsRewardMovie_.GetAvailableTime());
        rewardCountdownTimer_.OnUpdate = left =>
        {
            // Once the clock has been set back, the wait ends earlier.
            intervalRewardStore_.LimitWait();
            if (adsRewardMovie_.GetResetTime() < rewardCountdownTimer_.FinishUnixTime) StartIntervalRewardTimer(update, finished);
            else update?.Invoke(left);
        };
        rewardCountdownTimer_.OnFinished = finished;
        rewardCountdownTimer_.Start();
    }

    /// <summary>Closes the popup that offered the video, and plays it.</summary>
    public void StartAdVideo()
    {
        if (adsRewardMovie_.PlayAdMovie()) UIOut();
        kernel.Popup.RequestPlayOut();
    }

    /// <summary>Presents a reward. Header and footer come back afterwards, even when it cannot be shown.</summary>
    public void PlayResult(int commonRewardId)
    {
        var cutIn = new com.outgame.reward.cutin.Result { OnFailed = Finish, OnPressShareButton = shareManager_.OnPressedShare };
        shareManager_.Initialize(new ShareManager.SkinGetByRewardShareParam(commonRewardId));
        cutIn.OnPlayAfterLoad = () => cutIn.In(Finish);
        cutIn.SetRenderModeScreenSpaceCamera(camera, rna.OutGame.Priority.OverPopup, kRewardPlaneDistance, "Default");
        resultReward_ = cutIn;
        comList_.Add(cutIn);
        if (!cutIn.InitializeReward(commonRewardId)) Finish();

        void Finish()
        {
            if (resultReward_ == null) return;
            UIIn();
            ResetButtonControl();
            comList_.Remove(resultReward_);
            resultReward_.Shutdown();
            resultReward_ = null;
        }
    }

    public void UIOut()
    {
        _header.PlayOut();
        _footer.PlayOut();
    }

    public void UIIn()
    {
        _header.PlayIn();
        _footer.PlayIn();
        ui_.UpdateFooter();
    }

    void SetupDailyBonus()
    {
        intervalRewardStore_ = new(IntervalRewardType.eRandomReward);
        adsRewardMovie_.InitializeAdsMovie();
        adsRewardMovie_.AddLimits(new LimitRewardData(intervalRewardStore_, LimitType.Interval));
        adsRewardMovie_.OnReceivedSuccess = OfferGiftBox;
        adsRewardMovie_.OnReceivedFail = adsRewardMovie_.OnLoadAdFailed = UIIn;
        ui_.OnDailyBonusPopOpen = EventDailyBonusOpen;
        ShowBonusCountdown();
    }

    // The popup takes the timer over while it is open.
    void EventDailyBonusOpen() => PopupOpener.Simple<DailyBonus>(TypeEtc.e_DailyRewardsTitle, (_, offer) =>
    {
        offer.Initialized(adsRewardMovie_, intervalRewardStore_.GetMIntervalRewardProbabilityData(IntervalRewardType.eRandomReward) ?? []);
        offer.StartIntervalRewardTimer = StartIntervalRewardTimer;
        offer.StartAdVideo = StartAdVideo;
    }, onClosed: ShowBonusCountdown);

    void OfferGiftBox(int commonRewardId)
    {
        dailyBonusContent_.Play(true);
        dailyBonusContent_.OnCompletePlayAnimation = () =>
        {
            PlayResult(commonRewardId);
            ShowBonusCountdown();
        };
    }

    void ShowBonusCountdown()
    {
        if (adsRewardMovie_.IsAvailable()) ui_.OnFinishDailyBonusIntervalTime();
        else StartIntervalRewardTimer(ui_.OnUpdateDailyBonusIntervalTime, ui_.OnFinishDailyBonusIntervalTime);
    }
}
