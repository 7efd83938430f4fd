/*
 * Builds a PlayParam for each effect and passes it to the shared Play of SoundBase. onDone
 * receives it right after the sound is handed over, not when it ends. Jingles use the same
 * category, so category-wide calls such as StopAll or ChangeMasterVolume reach both.
 */
namespace kx.gameplay.sound;

/// <summary>Plays sound effects.</summary>
public sealed class SE() : SoundBase(Settings.CategoryId.eSE, fadeTime: 0)
{
    /// <summary>Loads the clip, plays it once and releases it.</summary>
    public void Play(string? filePath, float subVolume = 1, Action<PlayParam>? onDone = null, PlayComplete? onComplete = null)
    {
        if (!Require(filePath, "filePath is empty")) return;
        ResourceControl.GetAudioClip(filePath, (clip, preload) =>
        {
            if (SoundSystem.Exists) Play(CreatePlayParam(clip, filePath, preload, false, loop: false, oneShot: true, subVolume, onComplete), onDone);
        });
    }

    public void Play(AudioClipBuffer? clip, float subVolume = 1, Action<PlayParam>? onDone = null, PlayComplete? onComplete = null) =>
        Play(clip, loop: false, subVolume, onDone, onComplete);

    /// <summary>
    /// Keep the PlayParam from onDone to stop this very loop, since a stop by clip or path goes by
    /// file name and may hit another sound of that name.
    /// </summary>
    public void PlayLoop(AudioClipBuffer? clip, float subVolume = 1, Action<PlayParam>? onDone = null, PlayComplete? onComplete = null) =>
        Play(clip, loop: true, subVolume, onDone, onComplete);

    void Play(AudioClipBuffer? clip, bool loop, float subVolume, Action<PlayParam>? onDone, PlayComplete? onComplete)
    {
        if (Require(clip != null, "clip is empty") && clip!.GetName(out var path))
            Play(CreatePlayParam(clip, path, preload: true, stopOther: false, loop, oneShot: !loop, subVolume, onComplete), onDone);
    }
}
