using downloader;

namespace kx.resource;

/// <summary>What the error handler does when an asset cannot be loaded.</summary>
public enum ResourceErrorAction { Nothing = 0, Title = 1, Reload = 2, Default = Title }

/// <summary>One asset, shared by all handles on its path and type. A slot of the manager's pool, free while it has no loader.</summary>
public sealed class Object
{
    ResourceErrorAction errorAction_ = ResourceErrorAction.Title;
    string filename_ = "";
    DLObject? object_;
    int reference_count_;
    Type type_ = typeof(int);
    Action? done_callback_;

    public Type type => type_;
    public int reference_count => reference_count_;
    public string filename => filename_;
    public ResourceErrorAction ErrorAction => errorAction_;
    public object? asset => object_?.asset;

    public bool RequestLoadAsync<T>(string filename, ResourceErrorAction errorAction) where T : class
    {
        Morsk.Assert(object_ == null, "Do already initialized");
        object_ = DLObject.LoadResource<T>(filename);
        errorAction_ = errorAction;
        type_ = typeof(T);
        filename_ = filename;
        return true;
    }

    internal static Object Unusable(string filename, ResourceErrorAction errorAction) => new() { filename_ = filename, errorAction_ = errorAction };

    public void Term()
    {
        done_callback_ = null;
        filename_ = "";
        object_?.Term();
        object_ = null;
        reference_count_ = 0;
    }

    public void CancelDownload() => object_?.Cancel();

    public bool IsFree() => object_ == null;
    public bool IsObjectDone() => object_?.isDone ?? true;
    public bool IsFailed() => object_?.isLoadFailed ?? true;
    public bool IsDownloading() => false;
    internal bool IsFetchingBundle => object_?.isDownloading ?? false;
    public bool CompareFilename(string filename) => filename_ == filename;

    public void AddReference() => reference_count_++;
    public void RemoveReference() => reference_count_--;

    /// <summary>Adds a callback for the end of the load. It is called once, in the manager's next step, even when the load ended long ago.</summary>
    public void AddDelegate(Action? callback)
    {
        if (callback == null) return;
        done_callback_ += callback;
        if (IsObjectDone()) Manager.GetInstance()?.NotifyLateCallback(this);
    }

    public void RemoveDelegate(Action? callback) => done_callback_ -= callback;

    public void DispatchEvents()
    {
        if (!IsObjectDone()) return;
        var callbacks = done_callback_;
        done_callback_ = null;
        callbacks?.Invoke();
    }
}
