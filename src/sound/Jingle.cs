/*
 * Counts the jingles under way in fadeCount_, so that overlapping ones lower and raise the music
 * just once. Both public Play methods end in the private one, which raises the count and hands
 * OnComplete to the sound. The count holds only if OnComplete runs once per sound.
 */
namespace kx.gameplay.sound;

/// <summary>Plays short pieces of music as effects, and lowers the music from the first one's start to the last one's end.</summary>
public sealed class Jingle() : SoundBase(Settings.CategoryId.eSE, fadeTime: 0)
{
    /// <summary>
    /// The rate is the share taken away: 0.7 leaves 1 - 0.7 = 0.3 of the music's volume.
    /// </summary>
    public const float kFadeTime = 0.3f, kDecreaseRate = 0.7f;

    int fadeCount_;

    public void Play(string? filePath, float subVolume = 1, Action<PlayParam>? onDone = null)
    {
        if (!Require(filePath, "filePath is empty")) return;
        ResourceControl.GetAudioClip(filePath, (clip, preload) =>
        {
            if (SoundSystem.Exists) Play(clip, filePath, preload, subVolume, onDone);
        });
    }

    public void Play(AudioClipBuffer? clip, float subVolume = 1, Action<PlayParam>? onDone = null)
    {
        if (Require(clip != null, "clip is empty") && clip!.GetName(out var path)) Play(clip, path, preload: true, subVolume, onDone);
    }

    void Play(AudioClipBuffer? clip, string path, bool preload, float subVolume, Action<PlayParam>? onDone)
    {
        if (fadeCount_++ == 0) kernel.Global.soundmanager?.BGM.FadeStart(kFadeTime, kDecreaseRate);
        Play(CreatePlayParam(clip, path, preload, stopOther: false, loop: false, oneShot: true, subVolume, OnComplete), onDone);
    }

    void OnComplete()
    {
        // With two overlapping jingles the count goes 1, 2, 1, 0, and only the last step raises
        // the music.
        if (--fadeCount_ == 0) kernel.Global.soundmanager?.BGM.FadeEnd(kFadeTime);
    }
}
