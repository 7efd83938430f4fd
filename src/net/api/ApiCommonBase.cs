using Korvexal.Library.Cryptography;

namespace kx.gameplay.apinetwork;

/// <summary>What the request manager needs of the game: who asks, what an answer means, and how to recover.</summary>
public abstract class CommonBase
{
    public delegate void SetOnlineFinish();

    public abstract void SetCommonRequest(string url, RequestBase request, bool versionCheckFlg);
    public abstract ErrorRecoveryType ReadCommonResponse(HttpParam httpParam);

    /// <summary>Sends a Refresh request that opens a new session.</summary>
    public abstract void Reauthentication();

    public abstract bool IsVersionUpdating();
    public abstract void VersionUpdate(int version, Action<bool> onDone);

    /// <summary>Fetches the lists of the downloads that the answers have named as new.</summary>
    public abstract void UpdateResourceVersions(Action onDone);

    public abstract void OnFatalError(HttpParam httpParam, Action onFatalError);

    /// <summary>Handles a failure. In the end the continuation runs, the request is handed in again, or all requests are cancelled.</summary>
    public abstract void OnError(HttpParam httpParam, Action onError);

    public abstract bool IsNeedSetOnline();

    /// <summary>Whether a log-in is running.</summary>
    public abstract bool IsSettingOnline();

    /// <summary>Logs in, or joins the log-in that is running, and reports its end whatever the result.</summary>
    public abstract void SetOnline(SetOnlineFinish onDone);

    /// <summary>All requests were cancelled, so a log-in or version update that was running will never end.</summary>
    public abstract void NotifyCancelledAll();

    public abstract IEncript? GetEncript();
}
