using kx.core;
using Zarvo.Engine;

namespace Korvexal.Library.Advertisement;

public enum AdEvent { Loaded, Started, Rewarded, FailedToLoad, Closed }

/// <summary>What the game needs of a network that plays reward videos.</summary>
public interface IAdNetwork
{
    /// <summary>Loads the video of a zone. All its events go to the listener, until <see cref="DisposeAd"/>.</summary>
    void Load(string zoneId, Action<AdEvent> listener);
    void Show();
    void DisposeAd();
}

/// <summary>The network's zones for devices in Japan and elsewhere.</summary>
public static class AdVideoSettings
{
    public static readonly string kJpZone = Settings.Get("video: zone in Japan"), kForeignZone = Settings.Get("video: zone elsewhere");
}

/// <summary>Plays one reward video at a time, and turns the network's events into callbacks that take the zone.</summary>
public sealed class AdVideo
{
    bool _playing;
    string _zoneId = "";

    public static AdVideo Instance { get; } = new();

    public IAdNetwork Network { get; set; } = new VideoCard();

    /// <summary>The video has begun.</summary>
    public Action<string>? OnLoad { get; set; }
    /// <summary>It was watched to the point of its reward.</summary>
    public Action<string>? OnComplete { get; set; }
    public Action<string>? OnFail { get; set; }
    public Action<string>? OnClose { get; set; }

    public bool IsPlaying => _playing;

    public void LoadAndPlay(string zoneId)
    {
        Log.Debug($"LoadAndPlay : {zoneId} : {_playing}");
        _zoneId = zoneId;
        if (_playing)
        {
            Log.Warning("Already Playing");
            OnFail?.Invoke(zoneId);
            return;
        }
        _playing = true;
        Network.Load(zoneId, OnEvent);
    }

    /// <summary>Ends the video without a callback.</summary>
    public void ApplicationQuit()
    {
        _playing = false;
        Network.DisposeAd();
    }

    void OnEvent(AdEvent adEvent)
    {
        if (adEvent == AdEvent.Loaded) Network.Show();
        if (adEvent is AdEvent.FailedToLoad or AdEvent.Closed) ApplicationQuit();
        var callback = adEvent switch
        {
            AdEvent.Started => OnLoad,
            AdEvent.Rewarded => OnComplete,
            AdEvent.FailedToLoad => OnFail,
            AdEvent.Closed => OnClose,
            _ => null,
        };
        callback?.Invoke(_zoneId);
    }
}
