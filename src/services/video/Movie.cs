using com.device;
using com.fade;
using com.popup;
using Korvexal.Library.Advertisement;
using static com.applicationtext.ApplicationText;
using static kx.gameplay.language.MessageDefine;

namespace com.advertisement;

/// <summary>One screen's reward video: checks its limits, covers the screen, plays, uncovers, and has the reward received.</summary>
public sealed class Movie
{
    public const long EmptyTime = 0;

    readonly List<LimitRewardData> _limitRewardList = [];
    string _zoneId = "";
    bool _isPlayingMovie, _isComplete;

    /// <summary>Receives the reward; bound to the limit that has a time.</summary>
    public Action<Action<int>, Action>? OnRequestRewardReceive { get; set; }
    /// <summary>Called after a whole video with the continuation that requests the reward. Until that has run, no other video plays.</summary>
    public Action<Action>? OnCompleteWatchMovie { get; set; }
    /// <summary>Called with the id of the reward.</summary>
    public Action<int>? OnReceivedSuccess { get; set; }
    /// <summary>The video was closed early, or the server refused the reward.</summary>
    public Action? OnReceivedFail { get; set; }
    public Action? OnNotAvailable { get; set; }
    /// <summary>Called while the viewing still counts as running.</summary>
    public Action? OnLoadAdFailed { get; set; }

    /// <summary>True from the request for a video until its reward has been dealt with.</summary>
    public bool IsPlaying => _isPlayingMovie;

    IEnumerable<LimitReward> RewardingLimits => _limitRewardList.Where(data => data.LimitType != LimitType.PlayCount).Select(data => data.AdsLimit);

    /// <summary>Chooses the zone and sets the default callbacks; the screen then adds its limits and its own callbacks.</summary>
    public bool InitializeAdsMovie()
    {
        _zoneId = new DeviceLocale().GetCountryCode() == DeviceLocale.CountryCode.JP ? AdVideoSettings.kJpZone : AdVideoSettings.kForeignZone;
        OnCompleteWatchMovie = requestReward => requestReward();
        OnNotAvailable ??= () => Tell(new(TypeSingle.e_NoMoreVideosToday, PopupTimes.Format(GetResetTime(), PopupTimes.kTimeFormat)));
        return true;
    }

    /// <summary>Adds limits that the video has to respect. Only one of them may have a time.</summary>
    public void AddLimits(params LimitRewardData[] limitRewards)
    {
        foreach (var data in limitRewards)
        {
            if (data.IsUseLimitTime && OnRequestRewardReceive != null) Fail($"制限時間があるTypeはすでに登録されています。LimitType: {data.LimitType}");
            else if (_limitRewardList.Contains(data)) Fail($"報酬制限が重複しています。LimitType: {data.LimitType}");
            else
            {
                _limitRewardList.Add(data);
                if (data.IsUseLimitTime) OnRequestRewardReceive = data.AdsLimit.RequestRewardReceive;
            }
        }
    }

    public bool IsAvailable() => _limitRewardList.TrueForAll(data => data.AdsLimit.IsAvailable());
    /// <summary>Seconds from now until the video is available again.</summary>
    public long GetAvailableTime() => RewardingLimits.FirstOrDefault()?.GetAvailableTime() ?? EmptyTime;
    /// <summary>The same moment in seconds since 1970.</summary>
    public long GetResetTime() => RewardingLimits.FirstOrDefault()?.GetResetTime() ?? EmptyTime;

    /// <summary>False when a limit forbids it, while a viewing runs, and when the screen cannot be covered.</summary>
    public bool PlayAdMovie()
    {
        if (!IsAvailable())
        {
            if (OnNotAvailable == null) Fail("OnNotAvailable が nullです");
            OnNotAvailable?.Invoke();
            return false;
        }
        if (_isPlayingMovie) return Fail("再生中です");
        _isPlayingMovie = kernel.Fade.GetManager(out var fade) && fade.RequestPlayOut(FadeTypes.LoadingCenter, Play);
        return _isPlayingMovie;
    }

    public void RequestRewardReceive(Action<int>? onSuccess, Action? onFail)
    {
        foreach (var limit in RewardingLimits) limit.RequestRewardReceive(onSuccess, onFail);
    }

    /// <summary>Drops the limits and callbacks, and ends a video that this movie has started.</summary>
    public void Term()
    {
        var video = AdVideo.Instance;
        if (video.OnClose == OnClosed)
        {
            if (video.IsPlaying) Uncover(null);
            video.ApplicationQuit();
            video.OnFail = video.OnComplete = video.OnClose = null;
        }
        _limitRewardList.Clear();
        OnRequestRewardReceive = null;
        OnCompleteWatchMovie = null;
        OnReceivedSuccess = null;
        OnReceivedFail = null;
        _isPlayingMovie = false;
    }

    static void Tell(TextMessage message) => gui.PopupMessage.Open(TypeCommon.e_CommonMessage, message);

    static void Uncover(Action? then) => kernel.Global.fademanager?.RequestPlayIn(FadeTypes.LoadingCenter, then);

    static bool Fail(string message)
    {
        kx.Log.Error(dna.LogChannel.kCOM, message);
        return false;
    }

    // The movie that starts a video owns its events.
    void Play()
    {
        var video = AdVideo.Instance;
        if (!_isPlayingMovie) Uncover(null);
        else if (video.IsPlaying) OnFailedToLoad(_zoneId);
        else
        {
            video.OnFail = OnFailedToLoad;
            video.OnComplete = _ => _isComplete = true;
            video.OnClose = OnClosed;
            _isComplete = false;
            video.LoadAndPlay(_zoneId);
        }
    }

    void OnFailedToLoad(string zoneId)
    {
        Tell(TypeError.e_ErrorText);
        Uncover(() => _isPlayingMovie = false);
        OnLoadAdFailed?.Invoke();
    }

    void OnClosed(string zoneId) => Uncover(() =>
    {
        if (_isComplete && OnCompleteWatchMovie != null) OnCompleteWatchMovie(RequestReward);
        else End(OnReceivedFail);
    });

    void RequestReward()
    {
        if (OnRequestRewardReceive == null) End(null);
        else OnRequestRewardReceive(rewardId => End(() => OnReceivedSuccess?.Invoke(rewardId)), () => End(OnReceivedFail));
    }

    void End(Action? report)
    {
        report?.Invoke();
        _isPlayingMovie = false;
    }
}
