namespace kx.gameplay.sound;

/// <summary>Plays music. A request for music that plays or loads already does nothing, and only the newest request may start.</summary>
public sealed class BGM() : SoundBase(Settings.CategoryId.eBGM, fadeTime: 1)
{
    public const string kIntroSuffix = "_intro", kLoopSuffix = "_loop";

    // The file names of the request that is still loading. The array also identifies the request.
    string[] loading_ = [];

    public void Play(string? filePath, bool stopOther, float subVolume = 1, Action<PlayParam>? onDone = null)
    {
        if (!Require(filePath, "filePath is empty") || !Begin(stopOther, out var request, filePath)) return;
        ResourceControl.GetAudioClip(filePath, (clip, preload) =>
        {
            if (!Keep(request, clip)) return;
            loading_ = [];
            Play(CreatePlayParam(clip, filePath, preload, stopOther, loop: true, oneShot: false, subVolume, null), onDone);
        });
    }

    public void Play(AudioClipBuffer? clip, bool stopOther, float subVolume = 1, Action<PlayParam>? onDone = null)
    {
        if (!Require(clip != null, "clip is empty") || !clip!.GetName(out var path) || !Begin(stopOther, out _, path)) return;
        loading_ = [];
        Play(CreatePlayParam(clip, path, preload: true, stopOther, loop: true, oneShot: false, subVolume, null), onDone);
    }

    public void PlayIntroLoop(string basePath, bool stopOther, float subVolume = 1, Action<PlayParam>? onDone = null) =>
        PlayIntroLoop(basePath + kIntroSuffix, basePath + kLoopSuffix, stopOther, subVolume, onDone);

    /// <summary>Plays the intro once, then the loop from the very next sample.</summary>
    /// <param name="onDone">Called twice: with the intro while nothing plays yet, and with the loop when both have started.</param>
    public void PlayIntroLoop(string? introPath, string? loopPath, bool stopOther, float subVolume = 1, Action<PlayParam>? onDone = null)
    {
        if (!Require(introPath, "introPath is empty") || !Require(loopPath, "loopPath is empty")) return;
        if (!Begin(stopOther, out var request, introPath, loopPath)) return;
        ResourceControl.GetAudioClip(introPath, (introClip, _) =>
        {
            if (!Keep(request, introClip)) return;
            var intro = CreatePlayParam(introClip, introPath, preload: false, stopOther, loop: false, oneShot: false, subVolume, null);
            onDone?.Invoke(intro);
            ResourceControl.GetAudioClip(loopPath, (loopClip, _) =>
            {
                if (!Keep(request, introClip, loopClip)) return;
                loading_ = [];
                var loop = CreatePlayParam(loopClip, loopPath, preload: false, stopOther, loop: true, oneShot: false, subVolume, null);
                Sounds?.PlayConsecutive([intro, loop]);
                onDone?.Invoke(loop);
            });
        });
    }

    public override void Stop(string? filePath)
    {
        if (filePath != null && loading_.Contains(FileNameOf(filePath))) loading_ = [];
        else base.Stop(filePath);
    }

    public override void StopAll()
    {
        loading_ = [];
        base.StopAll();
    }

    /// <summary>Makes this the newest request; false when the music plays or loads already.</summary>
    bool Begin(bool stopOther, out string[] request, params string[] paths)
    {
        request = Array.ConvertAll(paths, FileNameOf);
        if (Sounds is not { } sounds || request.Any(name => loading_.Contains(name) || sounds.BGMContain(name))) return false;
        if (stopOther) StopAll();
        loading_ = request;
        return true;
    }

    /// <summary>Whether the request is still the newest. If not, its clips are released.</summary>
    bool Keep(string[] request, params ReadOnlySpan<AudioClipBuffer?> clips)
    {
        if (request == loading_ && SoundSystem.Exists) return true;
        foreach (var clip in clips) Unload(clip);
        return false;
    }
}
