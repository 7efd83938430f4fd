using com.services;

namespace com.adtracking;

/// <summary>How the tracking service knows the game on one platform.</summary>
public sealed record TrackingApp(string Id, string Key, string Salt);

/// <summary>An event of the player's life, with the service's number for it.</summary>
public sealed record TrackingEvent(string Name, int LtvPointId)
{
    /// <summary>A business user id; the game sends none.</summary>
    public string? buid { get; init; }
    public List<(string Name, string Value)> Parameters { get; } = [];
    /// <summary>The parameters once more, as JSON.</summary>
    public string? EventInfo { get; set; }
}

/// <summary>What the game needs of a service that measures its advertising.</summary>
public interface ITrackingSdk
{
    void Activate(TrackingApp ios, TrackingApp android);
    void TrackInstall();
    void TrackSession();
    void SetUserInfo(string json);
    void Track(TrackingEvent trackingEvent);
    /// <summary>The service's id of this device; empty when it has none.</summary>
    string GetUniqueId();
}

/// <summary>Tracking on a desktop, which has no device id.</summary>
sealed class DesktopTracking : ITrackingSdk
{
    readonly ServiceChannel channel = new("tracking: address");

    public void Activate(TrackingApp ios, TrackingApp android) => channel.Post("activate", ("app", android.Id), ("key", android.Key));
    public void TrackInstall() => channel.Post("install");
    public void TrackSession() => channel.Post("session");
    public void SetUserInfo(string json) => channel.Post("user", ("info", json));
    public void Track(TrackingEvent e) =>
        channel.Post("event", ("name", e.Name), ("point", $"{e.LtvPointId}"), ("buid", e.buid), ("info", e.EventInfo));
    public string GetUniqueId() => "";
}
