namespace kx.gameplay.sound;

/// <summary>The table of clip buffers, one for each path.</summary>
public sealed class AudioClipControl
{
    readonly Dictionary<string, AudioClipBuffer> _clips = [];

    /// <summary>Takes one reference on the buffer of the path.</summary>
    public bool AddBuffer(string? path, [NotNullWhen(true)] out AudioClipBuffer? buffer)
    {
        buffer = null;
        if (string.IsNullOrEmpty(path)) return false;
        if (!_clips.TryGetValue(path, out var found))
        {
            _clips[path] = found = new();
            found.RequestTerminateEvent += OnBufferRequestTerminate;
        }
        if (found.Initialize(path)) buffer = found;
        else OnWillDisposeAudioClip(path);
        return buffer != null;
    }

    /// <summary>Releases one reference.</summary>
    public void DeleteBuffer(string? path) => _clips.GetValueOrDefault(path ?? "")?.Terminate();

    public void DeleteBuffer(AudioClipBuffer? buffer)
    {
        if (buffer != null && buffer.GetName(out var path)) DeleteBuffer(path);
    }

    public void OnBufferRequestTerminate(string path) => DeleteBuffer(path);
    public void OnWillDisposeAudioClip(string path) => _clips.Remove(path);

    /// <summary>Drops every clip, whoever still holds it.</summary>
    public void Terminate()
    {
        foreach (var buffer in _clips.Values)
            while (buffer.IsInitialized()) buffer.Terminate();
        _clips.Clear();
    }
}
