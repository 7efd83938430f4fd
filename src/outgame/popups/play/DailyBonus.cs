using System.Globalization;
using com.gui;
using dna.database;
using view;

namespace com.popup;

/// <summary>Offers a reward for watching a video, or counts down to the next one.</summary>
public sealed class DailyBonus() : ViewContent<PopupDailyBonusView>(PrefabName)
{
    public const string PrefabName = "ui/popup/content/present/content_daily";
    const string kCountdownFormat = "HH:mm:ss";

    advertisement.Movie? _adsRewardMovie;
    List<PopupRewardList.ListData> _listData = [];

    /// <summary>Starts the opener's timer, with an action for the time that is left and one for its end.</summary>
    public Action<Action<DateTime>, Action>? StartIntervalRewardTimer { get; set; }
    public Action? StartAdVideo { get; set; }

    /// <param name="rows">The rewards that the video can give.</param>
    public void Initialized(advertisement.Movie movie, IEnumerable<MIntervalRewardProbability> rows)
    {
        _adsRewardMovie = movie;
        _listData = [.. rows.SelectMany(row => data.reward.Utility.GetPopupRewardListData(row.commonRewardId, 0))];
    }

    public override void NotifyCompletedLoadContent() => ShowCountdown(_adsRewardMovie?.IsAvailable() != true);

    protected override void InitializeView(PopupDailyBonusView view)
    {
        view.RewardListBtn.Clicked += () => PopupRewardList.OpenPrizes(_listData);
        view.PlayAdVideoBtn.Clicked += () =>
        {
            view.PlayAdVideoBtn.Interactable = false;
            StartAdVideo?.Invoke();
        };
    }

    protected override void TermContent()
    {
        _adsRewardMovie = null;
        _listData = [];
        StartIntervalRewardTimer = null;
        StartAdVideo = null;
    }

    void ShowCountdown(bool isCounting)
    {
        if (!HasView) return;
        _view.PlayAdVideoBtn.Interactable = !isCounting;
        _view.CountDownObj.Active = isCounting;
        _view.CountDownTxt.Content = "";
        if (isCounting) StartIntervalRewardTimer?.Invoke(ShowTime, () => ShowCountdown(false));
    }

    void ShowTime(DateTime left)
    {
        if (HasView) _view.CountDownTxt.Content = left.ToString(kCountdownFormat, CultureInfo.InvariantCulture);
    }
}
