/*
 * Keeps the single sound system and joins its two halves: source control picks an audio source and
 * master volume for a sound, and play control then runs it. CreateSoundSystem comes first and Init
 * second, because Init makes the sources; until then Play and PlayConsecutive log an error and
 * start nothing. Stops, pauses, fades and queries go straight to play control. Dispose clears the
 * static instance, after which CreateSoundSystem can build a new one.
 */
using Zarvo.Engine;

namespace kx.gameplay.sound;

/// <summary>The layer below the sound manager: it gives each sound a source and hands it to play control.</summary>
public sealed class SoundSystem
{
    static SoundSystem? system_;

    readonly SoundBehaviourCreator soundBehaviour_ = new();
    readonly PlayControl playCtrl_;
    readonly Predicate<AudioSource> isBusy_;
    SourceControl? sourceCtrl_;

    SoundSystem()
    {
        // A clip that was asked for while there was no sound system may have been left loading, and would never arrive.
        ResourceControl.Forget();
        // The behaviour has to exist before play control is made, which receives it.
        soundBehaviour_.Init();
        playCtrl_ = new(soundBehaviour_.behaviour);
        isBusy_ = playCtrl_.IsBusy;
    }

    /// <summary>Whether there is a sound system whose node still stands.</summary>
    public static bool Exists => system_ != null && system_.soundBehaviour_.behaviour.Exists();

    public static SoundSystem CreateSoundSystem()
    {
        // The instance can outlive its node. Exists is then false while system_ is still set, so
        // the old system is disposed, which sets system_ to null and lets the next line make a new
        // one.
        if (!Exists) system_?.Dispose();
        return system_ ??= new();
    }

    public static SoundSystem? GetInstance()
    {
        if (system_ == null) Log.Fatal(Log.kGameplayChannel, "system_ is null");
        return system_;
    }

    public void Init(OrderedDictionary<int, SourceSettings>? categories)
    {
        sourceCtrl_ = new(categories, soundBehaviour_.behaviour?.Node);
        foreach (var id in sourceCtrl_.categories) playCtrl_.AddCategory(id);
    }

    /// <summary>Ends all sounds, fades and loads without reporting them.</summary>
    public void Dispose()
    {
        // Stopped first, so that no fade or waiting load runs on while sounds, clips and sources
        // are taken away below.
        soundBehaviour_.StopAllRoutines();
        playCtrl_.Dispose();
        // The resource manager ends too, and would never answer the loads that are under way.
        ResourceControl.ReleaseAll();
        sourceCtrl_?.Dispose();
        soundBehaviour_.Dispose();
        sourceCtrl_ = null;
        system_ = null;
    }

    public void Play(PlayParam param)
    {
        if (sourceCtrl_ == null)
        {
            Log.Error(Log.kGameplayChannel, "sourceCtrl_ is null");
            return;
        }
        param.sourceParam = sourceCtrl_.GetNextSource(param.categoryId, isBusy_);
        playCtrl_.Play(param, 0, intro: true);
    }

    public void PlayConsecutive(IReadOnlyList<PlayParam>? playList)
    {
        if (sourceCtrl_ == null || playList == null)
        {
            Log.Error(Log.kGameplayChannel, "sourceCtrl_ or playList is null");
            return;
        }
        foreach (var param in playList)
        {
            // The list starts only after this loop, so sources already given to its entries must
            // count as busy too. With five sources of which only 0 is free, the first sound takes
            // 0; the second looks from 1 on, finds all five taken and gets 1.
            param.sourceParam = sourceCtrl_.GetNextSource(param.categoryId,
                source => isBusy_(source) || playList.Any(other => other.sourceParam.source == source));
        }
        playCtrl_.PlayConsecutive(playList);
    }

    public void Stop(PlayParam? param) => playCtrl_.Stop(param);
    public void StopCategory(PlayStopParam? param) => playCtrl_.StopCategory(param);
    public void Pause(PlayParam? param) => playCtrl_.Pause(param);
    public void PauseCategory(PlayStopParam param) => playCtrl_.PauseCategory(param);
    public void UnPause(PlayParam? param) => playCtrl_.UnPause(param);
    public void UnPauseCategory(PlayStopParam param) => playCtrl_.UnPauseCategory(param);
    public PlayParam? GetPlayParam(string fileName, int categoryID) => playCtrl_.GetPlayParam(fileName, categoryID);
    public bool BGMContain(string fileName) => playCtrl_.BGMContain(fileName);
    public List<string> GetPlayingSoundList(int categoryID) => playCtrl_.GetPlayingSoundList(categoryID);

    public void FadeOut(PlayParam param, float fadeTime, float decreaseValue, Action? onEnd) =>
        playCtrl_.FadeOutVolume(param.source, fadeTime, decreaseValue, onEnd);

    public void FadeIn(PlayParam param, float fadeTime, float increaseValue, Action? onEnd) =>
        playCtrl_.FadeInVolume(param.source, fadeTime, increaseValue, onEnd);

    public void FadeCategory(int categoryId, float fadeTime, float factor, Action? onEnd) =>
        playCtrl_.FadeCategory(categoryId, fadeTime, factor, onEnd);

    public void ChangeMasterVolume(int categoryId, float volume)
    {
        // Source control keeps the volume for sounds that start later. Play control is told as
        // well, because a SourceParam already handed out holds a copy of the old volume.
        sourceCtrl_?.ChangeMasterVolume(categoryId, volume);
        playCtrl_.ChangeMasterVolume(categoryId, volume);
    }

    /// <summary>
    /// Answers 0 until Init has made the categories.
    /// </summary>
    public float GetMasterVolume(int categoryId) => sourceCtrl_?.GetMasterVolume(categoryId) ?? 0;
}
