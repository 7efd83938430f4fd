namespace kx.gameplay.apinetwork;

// The server accepts each token once, and knows a repeated request by the token that it carried before. So requests that use the token
// go strictly one at a time, and while one of them waits for the player to let it try again, no other may spend the token: the server
// might have carried it out already, and would then do so twice.
//
// A job is in the table from its acceptance until just before its outcome is reported. Meanwhile it is queued, running, or set aside
// until a log-in or a version update has ended. Queues may hold the ids of cancelled jobs; those are skipped.

/// <summary>The one way by which requests reach the game server: queues them, recovers what can be recovered, and reports the rest.</summary>
public sealed class Manager
{
    public const int kDefaultRetryCount_ = 2, kParallelRequestConcurrencyLimit_ = 3;
    /// <summary>How long one attempt may take, in seconds.</summary>
    public const float kDefaultTimeOut_ = 10;

    static Manager? manager_;

    readonly LinkedList<uint> serialRequestIdQueue_ = [], parallelRequestIdQueue_ = [];
    readonly List<uint> runningParallelRequestIdList_ = [];
    readonly Dictionary<uint, RequestJob> requestJobTable_ = [];
    readonly List<RequestJob> waitingForVersion_ = [];
    uint requestId_;
    RequestJob? currentWorkingSerialJob_;
    /// <summary>The Validate request that got no answer and is with the error handler.</summary>
    HttpParam? unanswered_;
    CommonBase? commonInterface_;

    /// <summary>Whether requests go to the review host.</summary>
    public bool IsReview { get; set; }

    /// <summary>While it is set nothing is sent: every request succeeds at once, without an answer.</summary>
    public bool OfflineMode
    {
        get;
        set
        {
            field = value;
            if (value) CancelRequestAll();
        }
    }

    public static Manager GetInstance() => manager_ ??= new();

    /// <summary>Cancels all requests and forgets the instance. False when there was none.</summary>
    public static bool Dispose()
    {
        var manager = manager_;
        manager_ = null;
        manager?.CancelRequestAll();
        return manager != null;
    }

    public void SetCommonInterface(CommonBase? commonInterface) => commonInterface_ = commonInterface;
    public CommonBase? GetCommonInterface() => commonInterface_;

    /// <summary>Accepts a request. The endpoint hears its outcome later, unless it is cancelled.</summary>
    public void RequestHttpAPI(HttpParam httpParam, PackInterface packInterface,
        float timeOut = kDefaultTimeOut_, int retryCount = kDefaultRetryCount_)
    {
        if (httpParam.isCancelled) return;
        if (OfflineMode)
        {
            httpParam.error = "offline mode";
            httpParam.responseParam = null;
            packInterface.NotifySuccess(httpParam);
            return;
        }
        httpParam.requestId = ++requestId_;
        httpParam.packInterFace = packInterface;
        var job = requestJobTable_[requestId_] = new(httpParam, packInterface, commonInterface_, timeOut, retryCount);
        Enqueue(job, isFirst: Settle(httpParam));
        StartJobs();
    }

    /// <summary>Whether any request is queued or under way.</summary>
    public bool IsRequesting(out bool requesting)
    {
        requesting = requestJobTable_.Count > 0;
        return true;
    }

    public void CancelRequest(uint id)
    {
        if (requestJobTable_.TryGetValue(id, out var job)) CancelRequest(job.HttpParam);
    }

    /// <summary>Cancels a request; the error handler cannot send it again either.</summary>
    public void CancelRequest(HttpParam httpParam)
    {
        httpParam.isCancelled = true;
        Settle(httpParam);
        if (requestJobTable_.TryGetValue(httpParam.requestId, out var job) && job.HttpParam == httpParam) Remove(job);
        StartJobs();
    }

    public void CancelRequestAll()
    {
        foreach (var job in requestJobTable_.Values.ToList()) Remove(job);
        waitingForVersion_.Clear();
        unanswered_ = null;
        commonInterface_?.NotifyCancelledAll();
    }

    void Enqueue(RequestJob job, bool isFirst = false)
    {
        var queue = job.TokenControlType == TokenControlType.None ? parallelRequestIdQueue_ : serialRequestIdQueue_;
        if (isFirst || job.TokenControlType == TokenControlType.Refresh) queue.AddFirst(job.RequestId);
        else queue.AddLast(job.RequestId);
    }

    void StartJobs()
    {
        // The requests of a log-in keep the serial slot busy. So the jobs that wait for it are set aside here, before it is their turn.
        if (commonInterface_?.IsSettingOnline() == true)
        {
            foreach (var id in serialRequestIdQueue_.ToList())
                if (requestJobTable_.TryGetValue(id, out var job) && WaitsForLogin(job)) serialRequestIdQueue_.Remove(id);
        }
        while (currentWorkingSerialJob_ == null && Head(serialRequestIdQueue_) is { } job)
        {
            if (unanswered_ != null && job.TokenControlType == TokenControlType.Validate) break;
            serialRequestIdQueue_.RemoveFirst();
            if (WaitsForLogin(job)) continue;
            currentWorkingSerialJob_ = job;
            job.Run(Complete);
        }
        while (runningParallelRequestIdList_.Count < kParallelRequestConcurrencyLimit_ && Head(parallelRequestIdQueue_) is { } job)
        {
            parallelRequestIdQueue_.RemoveFirst();
            if (WaitsForLogin(job)) continue;
            runningParallelRequestIdList_.Add(job.RequestId);
            job.Run(Complete);
        }
    }

    RequestJob? Head(LinkedList<uint> queue)
    {
        for (; queue.First is { } first; queue.RemoveFirst())
            if (requestJobTable_.TryGetValue(first.Value, out var job)) return job;
        return null;
    }

    /// <summary>Sets a job aside until the player is logged in. When the log-in does not help, the job ends as a network error.</summary>
    bool WaitsForLogin(RequestJob job)
    {
        if (commonInterface_ is not { } common || job.HttpParam.skipOnlineCheck) return false;
        if (common.IsSettingOnline() ? job.HttpParam.isPartOfLogin : !common.IsNeedSetOnline()) return false;
        common.SetOnline(() =>
        {
            if (common.IsNeedSetOnline()) job.GiveUp(Complete);
            else Enqueue(job);
            StartJobs();
        });
        return true;
    }

    void Complete(ErrorRecoveryType type, RequestJob job)
    {
        if (!requestJobTable_.ContainsKey(job.RequestId)) return;
        FreeSlot(job);
        try
        {
            if (type == ErrorRecoveryType.Unrecoverable) FailFatally(job);
            else if (type == ErrorRecoveryType.RetryAfterReauthentication) Reauthenticate(job);
            else if (type == ErrorRecoveryType.RetryAfterVersionUpdate) UpdateVersion(job);
            else
            {
                Remove(job);
                if (type == ErrorRecoveryType.Error) Fail(job);
                else job.OnFinishAPI();
            }
        }
        finally
        {
            // A callback that throws must not stall the other requests.
            StartJobs();
        }
    }

    void Reauthenticate(RequestJob job)
    {
        // Jobs without a token come here too: the authentication then goes to the head of this queue, and so before them.
        serialRequestIdQueue_.AddFirst(job.RequestId);
        commonInterface_!.Reauthentication();
    }

    void UpdateVersion(RequestJob job)
    {
        waitingForVersion_.Add(job);
        if (commonInterface_!.IsVersionUpdating()) return;
        commonInterface_.VersionUpdate(job.HttpParam.responseParam!.common!.latestMasterVersion, success =>
        {
            if (!success)
            {
                FailFatally(job);
                return;
            }
            for (var i = waitingForVersion_.Count - 1; i >= 0; i--) Enqueue(waitingForVersion_[i], isFirst: true);
            waitingForVersion_.Clear();
            StartJobs();
        });
    }

    void Fail(RequestJob job)
    {
        var param = job.HttpParam;
        param.isFatalError = false;
        if (param is { tokenControlType: TokenControlType.Validate, Status: HttpParam.NETWORK_ERROR }) unanswered_ ??= param;
        commonInterface_!.OnError(param, () =>
        {
            Settle(param);
            if (!param.isCancelled) job.OnError();
            StartJobs();
        });
    }

    void FailFatally(RequestJob job)
    {
        CancelRequestAll();
        job.HttpParam.isFatalError = true;
        if (commonInterface_ != null) commonInterface_.OnFatalError(job.HttpParam, job.OnFatalError);
        else job.OnFatalError();
    }

    /// <summary>Lets Validate requests go on if they waited for this one, and says whether they did.</summary>
    bool Settle(HttpParam param)
    {
        if (unanswered_ != param) return false;
        unanswered_ = null;
        return true;
    }

    void Remove(RequestJob job)
    {
        job.Cancel();
        requestJobTable_.Remove(job.RequestId);
        FreeSlot(job);
    }

    void FreeSlot(RequestJob job)
    {
        runningParallelRequestIdList_.Remove(job.RequestId);
        if (currentWorkingSerialJob_ == job) currentWorkingSerialJob_ = null;
    }
}
