using Zarvo.Engine;

namespace sampleAB;

/// <summary>Uploads files group by group and counts them. No storage takes bundles, so the screen's three ways to start end at once.</summary>
public sealed class AssetBundleUpload
{
    /// <summary>Files in a group.</summary>
    public const int UploadUnit = 10;

    int _requestCount, _completeFileCountInGroup, _completeGroupCount;
    Action? _onComplete;
    List<List<string>>? _uploadFilePathGroups;

    public void UploadAssetBundle(Action onComplete) => ReportNotAvailable(onComplete);
    public void UploadAssetBundleFromHistory(Action onComplete) => ReportNotAvailable(onComplete);
    public void UploadAllAssetBundle(Action onComplete) => ReportNotAvailable(onComplete);

    /// <summary>Announces the files of the first group. Whoever transfers them reports each to <see cref="OnCompleteFile"/>.</summary>
    public void UploadFilePathGroups(IEnumerable<string> paths, Action onComplete)
    {
        _uploadFilePathGroups = [.. paths.Chunk(UploadUnit).Select(group => group.ToList())];
        _onComplete = onComplete;
        UploadGroup(0);
    }

    public void UploadGroup(int groupIndex)
    {
        if (_uploadFilePathGroups?.ElementAtOrDefault(groupIndex) is { } group) group.ForEach(UploadFile);
        else OnFailed();
    }

    public void UploadFile(string path)
    {
        _requestCount++;
        Log.Info($"<color=cyan>uploadPath : {path}</color>");
    }

    public void RequestUpload(string url, byte[] data, string path) => apinetwork.Uploader.RequestUpload(url, data, success =>
    {
        if (success) OnCompleteFile(path, success);
        else OnFailed();
    });

    public void OnCompleteFile(string path, bool success)
    {
        Log.Info($"<color=cyan>requestCount : {--_requestCount}</color>");
        Log.Info(success ? $"<color=cyan>OnCompleteFile success : {path}</color>" : $"<color=red>OnCompleteFile error : {path}</color>");
        if (_uploadFilePathGroups?.ElementAtOrDefault(_completeGroupCount) is not { } group)
        {
            OnFailed();
            return;
        }
        var percentage = Math.Round(++_completeFileCountInGroup * 100.0 / group.Count);
        Log.Info($"<color=cyan>グループ{_completeGroupCount + 1}/{_uploadFilePathGroups.Count}個目: {percentage}% 完了</color>");
        if (_completeFileCountInGroup < group.Count) return;
        _completeFileCountInGroup = 0;
        OnCompleteGroup();
    }

    public void OnCompleteGroup()
    {
        if (_uploadFilePathGroups == null) OnFailed();
        else if (++_completeGroupCount < _uploadFilePathGroups.Count) UploadGroup(_completeGroupCount);
        else
        {
            _completeGroupCount = 0;
            _onComplete?.Invoke();
            Log.Info("<color=cyan>アセットバンドルのアップロードが完了しました</color>");
        }
    }

    public void OnFailed() => Log.Error("アセットバンドルアップロードに失敗しました。もう一度やり直してください。");

    /// <summary>Hands over the question to ask before an upload.</summary>
    public void CheckUploadFile(Action<string> onDone) =>
        onDone("アップロードしますか？\n" + System.Text.Json.JsonSerializer.Serialize(_uploadFilePathGroups));

    static void ReportNotAvailable(Action onComplete)
    {
        Log.Warning("Uploading bundles is not available.");
        onComplete();
    }
}
