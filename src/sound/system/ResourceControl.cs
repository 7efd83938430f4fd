using System.Collections;

namespace kx.gameplay.sound;

/// <summary>Loads and releases audio clips by path. Each request takes one reference.</summary>
public static class ResourceControl
{
    static AudioClipControl _audioClips = new();

    public delegate void GetAudioClipDelegeate(AudioClipBuffer? clip, bool preload);
    public delegate void PreLoadDelegeate();

    /// <summary>
    /// Loads a clip, and answers at once when it is there. The buffer is null when it cannot be requested or is released while it loads.
    /// </summary>
    public static void GetAudioClip(string path, GetAudioClipDelegeate? onDone)
    {
        if (AddAudioClip(path, out var buffer) && !buffer.IsDone()) EngineContext.instance.GetBehaviour().Run(WaitForClip(buffer, onDone));
        else CallDone(onDone, buffer, preload: false);
    }

    public static void PreLoad(string path, Action<AudioClipBuffer?>? onDone) => GetAudioClip(path, (clip, _) => onDone?.Invoke(clip));

    /// <summary>Loads several clips, and answers once, when all loads have ended.</summary>
    public static void PreLoad(IReadOnlyList<string>? pathlist, PreLoadDelegeate? onDone)
    {
        if (!IsList(pathlist)) return;
        var waiting = pathlist.Count;
        if (waiting == 0) onDone?.Invoke();
        foreach (var path in pathlist)
        {
            PreLoad(path, _ =>
            {
                if (--waiting == 0) onDone?.Invoke();
            });
        }
    }

    public static void Unload(string? path) => RemoveAudioClip(path);

    public static void Unload(IReadOnlyList<string>? pathlist)
    {
        if (!IsList(pathlist)) return;
        foreach (var path in pathlist) Unload(path);
    }

    public static bool AddAudioClip(string path, [NotNullWhen(true)] out AudioClipBuffer? buffer) => _audioClips.AddBuffer(path, out buffer);
    public static void RemoveAudioClip(string? path) => _audioClips.DeleteBuffer(path);
    public static void RemoveAudioClip(AudioClipBuffer? buffer) => _audioClips.DeleteBuffer(buffer);

    public static void CallDone(GetAudioClipDelegeate? onDone, AudioClipBuffer? buffer, bool preload) => onDone?.Invoke(buffer, preload);

    internal static void ReleaseAll() => _audioClips.Terminate();

    /// <summary>Drops the table of clips without releasing any, because their resource manager has ended already.</summary>
    internal static void Forget() => _audioClips = new();

    static IEnumerator WaitForClip(AudioClipBuffer buffer, GetAudioClipDelegeate? onDone)
    {
        var drops = buffer.drops;
        while (!buffer.IsDone() && buffer.drops == drops) yield return null;
        CallDone(onDone, buffer.drops == drops ? buffer : null, preload: false);
    }

    static bool IsList([NotNullWhen(true)] IReadOnlyList<string>? pathlist)
    {
        if (pathlist == null) Log.Fatal(Log.kGameplayChannel, "pathlist is null");
        return pathlist != null;
    }
}
