/*
 * Runs one status request at a time, driven by the phases of the component. Request packs the body
 * and sends it; TransferPhase then polls the transfer and either waits, sends the same body again
 * or passes the answer to Read, which ends in CompletedEvent or in Fail. A transfer_ that is not
 * null marks a request under way. Initialize has to supply the serializer before the first phase
 * can complete.
 */
using kx.gameplay.apinetwork;
using rna.zarvoserver;

namespace apinetwork.serverstatus.v1;

/// <summary>Sends one status request outside the request manager. It sends again after a time-out, but not after an error.</summary>
public sealed class Client : com.Component
{
    /// <summary>How long to wait for an answer before asking again, in seconds.</summary>
    const float kTimeoutTime = 3;
    /// <summary>
    /// Counts the repeats after the first sending: a server that stays silent is asked 4 times, and
    /// the failure is reported after a little more than 4 x 3 = 12 seconds.
    /// </summary>
    const int kRetry = 3;

    Serializer? serializer_;
    IHttpRequest? transfer_;
    /// <summary>
    /// Packed once in Request and kept, so that a repeat after a time-out sends the same bytes.
    /// </summary>
    byte[] body_ = [];
    float elapsed_;
    int retry_;

    public event Action<Status>? CompletedEvent;
    public event Action? FailedEvent;

    /// <summary>Whether the latest request has failed because the server has no room left on its disk.</summary>
    public bool found_full_disk { get; private set; }

    /// <summary>False when it has a serializer already.</summary>
    public bool Initialize(Serializer serializer)
    {
        if (serializer_ != null) return false;
        serializer_ = serializer;
        return true;
    }

    /// <summary>False before the component has started and while a request is under way.</summary>
    public bool Request(Request request)
    {
        if (!IsInitialized() || transfer_ != null || serializer_ == null || !serializer_.Serialize(request, out var body)) return false;
        body_ = body;
        retry_ = kRetry;
        Send();
        return true;
    }

    protected override bool SetupPhase() =>
        AddPhase(PhaseCategories.Initialize, WaitForSerializerPhase) && AddPhase(PhaseCategories.RealtimeUpdate, TransferPhase);

    protected override void Finish()
    {
        CompletedEvent = null;
        FailedEvent = null;
        serializer_ = null;
        DropTransfer();
    }

    bool WaitForSerializerPhase(float time_step, out bool completed)
    {
        // Stays incomplete until Initialize has been called, because sending and reading both use
        // the serializer without a null check.
        completed = serializer_ != null;
        return true;
    }

    void Send()
    {
        var format = serializer_!.GetContentType();
        var headers = new Dictionary<string, string> { [RequestJob.kHttpHeaderContetType] = format, [RequestJob.kHttpHeaderAccept] = format };
        transfer_ = EngineRequest.Send(Define.createApiUrl(Define.kAPIServerStatus), headers, body_);
        elapsed_ = 0;
    }

    bool TransferPhase(float time_step, out bool completed)
    {
        completed = false;
        if (transfer_ is not { } transfer) return true;
        // Asked before the time is judged, so an answer that arrives in the very step of the
        // time-out is still read.
        var isDone = transfer.IsDone();
        if (!isDone) elapsed_ += time_step;
        if (!isDone && elapsed_ <= kTimeoutTime) return true;
        // Clears the field before the outcome is reported, since Request refuses while it is set
        // and a listener may ask again from inside the event, as ServerStatus does for a review
        // version.
        DropTransfer();
        if (isDone) Read(transfer);
        else if (retry_-- > 0) Send();
        else Fail("Request error: no answer");
        return true;
    }

    void Read(IHttpRequest transfer)
    {
        var status = new Status();
        // Set ahead of the checks, so that a listener of FailedEvent already reads the value for
        // this answer.
        found_full_disk = transfer.GetResponseCode() == kx.gameplay.apinetwork.HttpClient.kFullDiskCode;
        if (transfer.IsError() || transfer.GetResponseCode() != kx.gameplay.apinetwork.HttpClient.kSuccessCode)
            Fail($"Request error: {transfer.GetError() ?? $"HTTP {transfer.GetResponseCode()}"}");
        else if (!serializer_!.Deserialize<Response>(transfer.GetReceivedData(), out var response)) Fail("Failed to deserialize response");
        else if (!status.Initialize(response)) Fail($"Request error: status {response.statusCodeType}");
        else if (com.error.Handler.Current?.NotifyCheckUpdate(status.AppVersion, Complete) != true) Complete();

        // Called at once when there is no error handler or it does not return true; otherwise the
        // event waits until the handler calls it.
        void Complete() => CompletedEvent?.Invoke(status);
    }

    void Fail(string reason)
    {
        kx.Log.Error(dna.LogChannel.kAPINetwork, reason);
        FailedEvent?.Invoke();
    }

    void DropTransfer()
    {
        transfer_?.Dispose();
        transfer_ = null;
    }
}
