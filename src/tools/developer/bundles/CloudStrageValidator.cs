/// <summary>Lists the files of a folder in the cloud storage, and says whether a file is among them.</summary>
public sealed class CloudStrageValidator
{
    com.directory.CloudStrage? _strage;
    bool _initialized, _success;
    string _rootDirectory = "";

    public delegate void CompletedInitializedDelegate(bool success, CloudStrageValidator validator);

    public event CompletedInitializedDelegate? CompletedInitializedEvent;

    IEnumerable<string> Paths => _strage?.paths?.Where(path => !string.IsNullOrEmpty(path)) ?? [];

    /// <summary>False when the storage refuses, and until <see cref="Shutdown"/> after an earlier call.</summary>
    public bool GetCloudStrageFiles(apinetwork.enums.BaseUrlType bucketType, string rootDirectory)
    {
        if (_strage != null) return false;
        _strage = new();
        _rootDirectory = rootDirectory;
        _strage.InitializedEvent += OnInitialized;
        return _strage.Init($"{bucketType}", rootDirectory);
    }

    /// <summary>Finds the first listed path of which the name is a part. False without a name or a listing.</summary>
    public bool Contains(string? filename, out bool contains, out string? containsCloudFilename)
    {
        contains = false;
        containsCloudFilename = null;
        if (string.IsNullOrEmpty(filename) || !_success) return false;
        containsCloudFilename = Paths.FirstOrDefault(path => path.Contains(filename));
        contains = containsCloudFilename != null;
        return true;
    }

    public bool IsSuccess() => _success;
    public bool IsInitialized() => _strage != null && _initialized;

    public void Shutdown()
    {
        _strage?.Term();
        CompletedInitializedEvent = null;
        _strage = null;
        _rootDirectory = "";
        _initialized = false;
        _success = false;
    }

    /// <summary>A line for each path. False without a listing.</summary>
    public bool ToText(out string text)
    {
        text = _success ? string.Concat(Paths.Select(path => path + "\n")) : "";
        return _success;
    }

    public void OutputCloudStrageLog()
    {
        if (ToText(out var text)) OutputText.Write("cloud_strage_text.txt", text);
    }

    void OnInitialized(bool success)
    {
        _initialized = true;
        _success = success;
        if (success)
        {
            _strage!.Open(_rootDirectory);
            OutputCloudStrageLog();
        }
        CompletedInitializedEvent?.Invoke(success, this);
    }
}
