using com.services;

namespace com.notification;

public enum PushEnvironment { Unknown, Development, Production }

/// <summary>What the game needs of a service that sends push notifications.</summary>
public interface IPushSdk
{
    void Initialize(string applicationId, string credentialId, PushEnvironment environment);
    void RequestDeviceToken(string senderId);
    /// <summary>Empty while there is none.</summary>
    string GetDeviceToken();
    void ClearBadge();
    void TrackEvent(string name, string? value);
    void SetTag(string name, string? value);
}

/// <summary>Push on a desktop: it reports events and tags, but has no token to receive with and no badge.</summary>
sealed class DesktopPush : IPushSdk
{
    readonly ServiceChannel channel = new("push: address");

    public void Initialize(string applicationId, string credentialId, PushEnvironment environment) =>
        channel.Post("initialize", ("app", applicationId), ("credential", credentialId), ("environment", $"{environment}"));

    public void RequestDeviceToken(string senderId) { }
    public string GetDeviceToken() => "";
    public void ClearBadge() { }
    public void TrackEvent(string name, string? value) => channel.Post("event", ("name", name), ("value", value));
    public void SetTag(string name, string? value) => channel.Post("tag", ("name", name), ("value", value));
}
