using apinetwork.enums;
using com.advertisement;
using com.data;
using com.outgame.gui;

namespace scene;

// The daily present: a video, a gift box to open, and a reward that the server has drawn.
public partial class Home
{
    readonly Movie adsRewardMovie_ = new();
    readonly CountdownTimer rewardCountdownTimer_ = new();
    readonly com.outgame.dailybonus.Content dailyBonusContent_ = new();
    IntervalRewardStore intervalRewardStore_ = null!;

    /// <summary>Counts down to the next present. It drops the callbacks of an earlier call.</summary>
    public void StartIntervalRewardTimer(Action<DateTime>? update, Action? finished)
    {
        rewardCountdownTimer_.Initialize(Clock.GetNowTime() + adsRewardMovie_.GetAvailableTime());
        (rewardCountdownTimer_.OnUpdate, rewardCountdownTimer_.OnFinished) = (update, finished);
        rewardCountdownTimer_.Start();
    }

    /// <summary>Closes the popup that offered the video, and plays it.</summary>
    public void StartAdVideo()
    {
        if (adsRewardMovie_.PlayAdMovie()) UIOut();
        kernel.Popup.RequestPlayOut();
    }

    public void PlayResult(int commonRewardId) => UIIn();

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
        ShowBonusCountdown();
    }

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
