using System.Collections;
using Zarvo.Engine;

namespace kx.gameplay.sound;

// A sound's volume is always master × own volume × the category's factor × its own fade, so fades and settings never undo each other.
// A sound ends in two steps: Release gives up source, list entry and clip reference; Complete tells the requester.

/// <summary>Starts, stops, pauses and fades sounds, and notices their end.</summary>
public sealed class PlayControl(Behaviour host)
{
    /// <summary>Seconds between two checks whether a sound has ended.</summary>
    public const float kRemoveUpdateTime = 1;

    static readonly Wait kNextCheck = Wait.Seconds(kRemoveUpdateTime);

    readonly Dictionary<int, Category> playingDict_ = [];
    // Also holds the sounds that are fading out and no longer listed.
    readonly Dictionary<AudioSource, PlayParam> owners_ = [];

    sealed class Category
    {
        public readonly List<PlayParam> playing = [];
        public float factor = 1;
        /// <summary>Counts the fades of the category's volume. A newer fade ends the older one.</summary>
        public int fades;
    }

    public void AddCategory(int categoryId) => playingDict_.Add(categoryId, new());

    /// <summary>Whether a sound plays or is paused on the source.</summary>
    public bool IsBusy(AudioSource source) => source.IsPlaying || owners_.GetValueOrDefault(source) is { is_pause: true };

    /// <param name="delay">The start on the audio clock, in seconds; 0 or less is now.</param>
    /// <param name="intro">Only the first sound of a group stops the others.</param>
    public void Play(PlayParam? param, double delay, bool intro)
    {
        if (param == null) return;
        var source = param.sourceParam.source;
        while (owners_.TryGetValue(source, out var previous)) Complete(previous);

        param.source = source;
        owners_[source] = param;
        source.Loop = param.loop;
        source.Pitch = 1;
        ApplyVolume(param);
        if (param.clip != null && param.clip.GetClip(out var clip))
        {
            source.Clip = clip;
            if (param.oneShot) source.PlayOnce(clip);
            else if (delay <= 0) source.Play();
            else source.PlayAt(delay);
        }

        if (param.stopOther && intro) StopCategory(param);
        playingDict_[param.categoryId].playing.Add(param);
        host.Run(RemoveListTimer(param));
    }

    /// <summary>Starts each sound exactly where the one before ends.</summary>
    public void PlayConsecutive(IReadOnlyList<PlayParam>? playList)
    {
        var time = Audio.Clock;
        for (var i = 0; i < playList?.Count; i++)
        {
            Play(playList[i], time, intro: i == 0);
            time += playList[i].source?.Clip?.Length ?? 0;
        }
    }

    public void Stop(PlayParam? param)
    {
        if (param != null) Stop(param, param.fadeOutTime);
    }

    public void StopCategory(PlayStopParam? param)
    {
        if (param == null) return;
        var playing = playingDict_[param.categoryId].playing;
        while (playing.Count > 0) Stop(playing[0], param.fadeOutTime);
    }

    public void Pause(PlayParam? param)
    {
        if (param == null) return;
        if (param.sourceParam.source == null) Log.Error(Log.kGameplayChannel, "Cannnot Pause");
        param.is_pause = param.source != null;
        param.source?.Pause();
    }

    public void UnPause(PlayParam? param)
    {
        if (param is not { is_pause: true }) return;
        param.source?.Resume();
        param.is_pause = false;
    }

    public void PauseCategory(PlayStopParam param) => playingDict_[param.categoryId].playing.ForEach(Pause);
    public void UnPauseCategory(PlayStopParam param) => playingDict_[param.categoryId].playing.ForEach(UnPause);

    public void ChangeMasterVolume(int categoryId, float volume)
    {
        foreach (var param in owners_.Values)
            if (param.categoryId == categoryId) param.sourceParam = param.sourceParam with { MasterVolume = volume };
        ApplyVolumes();
    }

    /// <summary>Fades the volume factor of a category to a new value, in equal steps, one a frame.</summary>
    public void FadeCategory(int categoryId, float fadeTime, float factor, Action? onEnd) =>
        host.Run(FadeFactor(playingDict_[categoryId], fadeTime, factor, onEnd));

    public void FadeOutVolume(AudioSource? source, float fadeTime, float decreaseValue, Action? onEnd) =>
        FadeVolume(source, fadeTime, -decreaseValue, onEnd, "Cannnot FadeOut");

    public void FadeInVolume(AudioSource? source, float fadeTime, float increaseValue, Action? onEnd) =>
        FadeVolume(source, fadeTime, increaseValue, onEnd, "Cannnot FadeIn");

    public PlayParam? GetPlayParam(string fileName, int categoryID) => playingDict_[categoryID].playing.Find(param => param.fileName == fileName);

    public bool BGMContain(string fileName) => GetPlayParam(fileName, (int)Settings.CategoryId.eBGM) != null;

    /// <summary>The file names of the category's sounds, in the order of their starts.</summary>
    public List<string> GetPlayingSoundList(int categoryID) => playingDict_[categoryID].playing.ConvertAll(param => param.fileName);

    /// <summary>Silences everything at once; no end is reported.</summary>
    public void ForceStopAll()
    {
        foreach (var param in owners_.Values.ToArray())
        {
            param.disabled = true;
            Release(param);
        }
    }

    public void Dispose() => ForceStopAll();

    static int FramesIn(float fadeTime) => Math.Max(1, (int)(fadeTime * Time.Rate));

    float FullVolume(PlayParam param) => param.sourceParam.MasterVolume * param.subVolume * playingDict_[param.categoryId].factor;

    void ApplyVolume(PlayParam param) => param.source?.Volume = FullVolume(param) * param.fade;

    void ApplyVolumes()
    {
        foreach (var param in owners_.Values) ApplyVolume(param);
    }

    void Stop(PlayParam param, float fadeTime)
    {
        if (!playingDict_[param.categoryId].playing.Remove(param)) return;
        if (fadeTime > 0 && param.source is { IsPlaying: true }) host.Run(Fade(param, fadeTime, -param.fade, () => Release(param)));
        else Release(param);
    }

    void FadeVolume(AudioSource? source, float fadeTime, float change, Action? onEnd, string refusal)
    {
        if (source is { IsPlaying: true } && owners_.TryGetValue(source, out var param))
        {
            host.Run(Fade(param, fadeTime, FullVolume(param) is > 0 and var full ? change / full : 0, onEnd));
            return;
        }
        Log.Error(Log.kGameplayChannel, refusal);
        onEnd?.Invoke();
    }

    IEnumerator Fade(PlayParam param, float fadeTime, float change, Action? onEnd)
    {
        var frames = FramesIn(fadeTime);
        for (var frame = 0; frame < frames; frame++)
        {
            param.fade += change / frames;
            ApplyVolume(param);
            yield return null;
        }
        onEnd?.Invoke();
    }

    IEnumerator FadeFactor(Category category, float fadeTime, float factor, Action? onEnd)
    {
        var fade = ++category.fades;
        var frames = FramesIn(fadeTime);
        var start = category.factor;
        for (var frame = 1; frame <= frames && fade == category.fades; frame++)
        {
            category.factor = float.Lerp(start, factor, (float)frame / frames);
            ApplyVolumes();
            yield return null;
        }
        onEnd?.Invoke();
    }

    IEnumerator RemoveListTimer(PlayParam param)
    {
        while (param.source is { } source && IsBusy(source)) yield return kNextCheck;
        Complete(param);
    }

    void Release(PlayParam param)
    {
        if (param.source is not { } source) return;
        source.Stop();
        source.Clip = null;
        owners_.Remove(source);
        param.source = null;
        param.is_pause = false;
        playingDict_[param.categoryId].playing.Remove(param);
        if (param.autoUnload) param.clip?.NotifyRequestTerminate();
    }

    void Complete(PlayParam param)
    {
        Release(param);
        if (param.is_completed || param.disabled) return;
        param.is_completed = true;
        param.onComplete?.Invoke();
    }
}
