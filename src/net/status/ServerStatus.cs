using com.data.update;
using database.table;
using kx.gameplay.apinetwork;
using rna.zarvoserver;
using Services = rna.GlobalCOM.Type;

namespace apinetwork.serverstatus.v1;

/// <summary>Asks the server for its status before the log-in, and applies the answer: update dialog, maintenance, storage addresses.</summary>
public sealed class ServerStatus : com.Component
{
    Client? client_;
    bool isRequesting_;

    public enum COMType { Serializer, APIClient, Max }

    /// <summary>Raised when an answer has been applied; not while the dialog of a forced update stands.</summary>
    public event Action<Status>? CompletedEvent;
    public event Action? FailedEvent;

    /// <inheritdoc cref="Client.found_full_disk"/>
    public bool found_full_disk => client_?.found_full_disk == true;

    /// <summary>False before the component has started and while a request is under way.</summary>
    public bool RequestGetStatus()
    {
        if (!IsInitialized() || client_ == null || isRequesting_) return false;
        isRequesting_ = client_.Request(new()
        {
            userAppVersion = Define.AppVersion,
            userOsType = Define.kOsType,
            userLanguage = kx.gameplay.language.AppText.GetLanguage(),
            userId = state.User.GetUserId(),
        });
        return isRequesting_;
    }

    protected override int GetCapacityChild() => (int)COMType.Max;

    protected override bool AddChildPhase()
    {
        if (AddChild<Serializer>((int)COMType.Serializer) is not { } serializer || AddChild<Client>((int)COMType.APIClient) is not { } client)
            return false;
        client_ = client;
        client.CompletedEvent += OnCompleted;
        client.FailedEvent += OnFailed;
        return client.Initialize(serializer);
    }

    protected override void Finish()
    {
        CompletedEvent = null;
        FailedEvent = null;
        client_ = null;
        isRequesting_ = false;
    }

    void OnCompleted(Status status)
    {
        isRequesting_ = false;
        // Only once: the review host may set the flag too.
        if (status.ReviewFlag && !Manager.GetInstance().IsReview)
        {
            Manager.GetInstance().IsReview = true;
            if (!RequestGetStatus()) OnFailed();
            return;
        }
        com.error.Handler.Current?.NotifyRefreshServerStatus(status);
        MBaseUrlData.GetMBaseUrlData().WriteAllData(status.BaseUrlList);
        var isTaken = kernel.COM.TryGetCOM<VersionUpdateHandler>(Services.VersionUpdateHandler, out var handler) &&
            handler.NotifyUpdateMasterVersion(_ => CompletedEvent?.Invoke(status));
        if (!isTaken) CompletedEvent?.Invoke(status);
    }

    void OnFailed()
    {
        isRequesting_ = false;
        FailedEvent?.Invoke();
    }
}
