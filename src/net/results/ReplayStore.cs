using apinetwork;

namespace com.data;

/// <summary>Uploads the replay of a play to an address that the server hands out.</summary>
public sealed class ReplayStore
{
    public void RequestSingleReplayUpload(SoloPlayDataInfo? soloPlayDataInfo, byte[]? data, Action<bool> onDone)
    {
        if (soloPlayDataInfo == null || data == null) Refuse("soloPlayDataInfo or data is null", onDone);
        else RequestSingleReplayUploadUrl(soloPlayDataInfo, url => Uploader.RequestUpload(url, data, onDone));
    }

    /// <summary>Reports null when the server does not want the replay.</summary>
    public void RequestSingleReplayUploadUrl(SoloPlayDataInfo soloPlayDataInfo, Action<string?> onDone) =>
        new APISoloReplayUploadUrlGet()
            .Send(new() { playDataInfo = soloPlayDataInfo }, response => onDone(response.replayUploadURL), _ => onDone(null));

    public void RequestTourReplayUpload(APITourReplayUploadUrlGetRequest? tourPlayDataInfo, byte[]? data, Action<bool> onDone)
    {
        if (tourPlayDataInfo == null || data == null) Refuse("tourPlayDataInfo or data is null", onDone);
        else RequestTourReplayUploadUrl(tourPlayDataInfo, url => Uploader.RequestUpload(url, data, onDone));
    }

    /// <summary>Reports null when the server does not want the replay.</summary>
    public void RequestTourReplayUploadUrl(APITourReplayUploadUrlGetRequest tourPlayDataInfo, Action<string?> onDone) =>
        new APITourReplayUploadUrlGet().Send(tourPlayDataInfo, response => onDone(response.replayUploadURL), _ => onDone(null));

    static void Refuse(string reason, Action<bool> onDone)
    {
        kx.Log.Error(dna.LogChannel.kCOM, reason);
        onDone(false);
    }
}
