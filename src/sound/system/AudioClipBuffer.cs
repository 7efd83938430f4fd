using kx.resource;
using Zarvo.Engine;

namespace kx.gameplay.sound;

/// <summary>One audio clip with the count of its users. It loads with the first reference and is dropped with the last.</summary>
public sealed class AudioClipBuffer
{
    string? _name;
    int _referenceCount;
    States _state;
    Instance<AudioClip>? _resource;
    AudioClip? _clip;

    public enum States { Unknown, InvalidResource, Completed }

    public event Action<string>? WillDisposeAudioClipEvent, RequestTerminateEvent;

    public int referenceCount => _referenceCount;

    /// <summary>How often the clip was dropped; tells a waiting request that its load is over.</summary>
    internal int drops { get; private set; }

    /// <summary>Takes one reference, and starts the load if it is the first.</summary>
    public bool Initialize(string path)
    {
        if (!IsInitialized() && !CreateResource(path)) return false;
        IncrementReferenceCount();
        return true;
    }

    /// <summary>Releases one reference.</summary>
    public void Terminate()
    {
        if (!IsInitialized()) return;
        DecrementReferenceCount();
        if (IsInitialized()) return;
        if (_name != null) WillDisposeAudioClipEvent?.Invoke(_name);
        ReleaseResource();
        _clip = null;
        _name = null;
        _state = States.Unknown;
        drops++;
    }

    public bool CreateResource(string path)
    {
        _resource = Api.LoadRequest<AudioClip>(path, ResourceErrorAction.Title, OnCompletedLoadResource);
        if (_resource != null) _name = path;
        return _resource != null;
    }

    public void OnCompletedLoadResource()
    {
        if (_resource == null) return;
        var asset = _resource.load_failed ? null : _resource.resource_object?.asset;
        if (asset is not (null or AudioClip)) Log.Critical(Log.kGameplayChannel, "not support resource format");
        _clip = asset as AudioClip;
        SetState(_clip != null ? States.Completed : States.InvalidResource);
        ReleaseResource();
    }

    /// <summary>Asks the table of buffers to release one reference.</summary>
    public void NotifyRequestTerminate()
    {
        if (_name != null) RequestTerminateEvent?.Invoke(_name);
    }

    public void RequestTerminate() => NotifyRequestTerminate();

    public bool GetClip([NotNullWhen(true)] out AudioClip? clip) => (clip = _clip) != null;
    public bool GetName([NotNullWhen(true)] out string? name)
    {
        name = _name;
        return !string.IsNullOrEmpty(name);
    }

    public bool IsDone() => _state != States.Unknown;
    public bool IsInitialized() => _referenceCount > 0;
    public bool IsSureWantDelete() => _referenceCount == 0;

    public void IncrementReferenceCount() => _referenceCount++;
    public void DecrementReferenceCount() => _referenceCount = Math.Max(0, _referenceCount - 1);
    public void SetState(States state) => _state = state;

    void ReleaseResource()
    {
        _resource?.RemoveDelegate(OnCompletedLoadResource);
        Api.DisposeInstance(_resource);
        _resource = null;
    }
}
