namespace kx.gameplay.sound;

/// <summary>
/// What music, effects and jingles have in common: loading, stopping, pausing and volume. A playing sound is found by its file
/// name alone; the folder does not count.
/// </summary>
public abstract class SoundBase
{
    readonly int categoryID_;
    readonly float fadeTime_;

    /// <param name="fadeTime">Seconds over which a stopped sound fades out.</param>
    private protected SoundBase(Settings.CategoryId category, float fadeTime)
    {
        categoryID_ = (int)category;
        fadeTime_ = fadeTime;
    }

    /// <summary>Takes one reference on each clip; give them back with <see cref="Unload(IReadOnlyList{string})"/>.</summary>
    public void PreLoad(IReadOnlyList<string>? pathList, ResourceControl.PreLoadDelegeate? onDone = null)
    {
        if (Require(pathList != null, "pathList is empty")) ResourceControl.PreLoad(pathList, onDone);
    }

    /// <summary>Takes one reference on the clip. The buffer is null when the clip could not be requested.</summary>
    public void PreLoad(string? path, Action<AudioClipBuffer?>? onDone = null)
    {
        if (Require(path, "path is empty")) ResourceControl.PreLoad(path, onDone);
    }

    public void Unload(IReadOnlyList<string>? pathList)
    {
        if (Require(pathList != null, "pathList is empty")) ResourceControl.Unload(pathList);
    }

    public void Unload(string? path)
    {
        if (Require(path, "path is empty")) ResourceControl.Unload(path);
    }

    public void Unload(AudioClipBuffer? clip) => ResourceControl.RemoveAudioClip(clip);

    public void Stop(PlayParam? param)
    {
        if (Require(param?.fileName, "filename is empty")) Sounds?.Stop(param);
    }

    /// <summary>Stops the first sound with this file name.</summary>
    public virtual void Stop(string? filePath)
    {
        if (!Require(filePath, "filePath is empty")) return;
        if (Find(filePath) is { } param) Stop(param);
        else Log.Fatal(Log.kGameplayChannel, "Not found:" + filePath);
    }

    public void Stop(AudioClipBuffer? clip)
    {
        if (Require(clip != null, "clip is empty") && clip!.GetName(out var path)) Stop(path);
    }

    public virtual void StopAll() => Sounds?.StopCategory(Category);

    public void Pause(PlayParam? param)
    {
        if (Require(param?.fileName, "filename is empty")) Sounds?.Pause(param);
    }

    public void Pause(string? filePath)
    {
        if (Require(filePath, "filePath is empty")) Sounds?.Pause(Find(filePath));
    }

    public void Pause(AudioClipBuffer? clip)
    {
        if (Require(clip != null, "clip is empty") && clip!.GetName(out var path)) Pause(path);
    }

    public void PauseAll() => Sounds?.PauseCategory(Category);

    public void UnPause(PlayParam? param)
    {
        if (Require(param?.fileName, "filename is empty")) Sounds?.UnPause(param);
    }

    public void UnPause(string? filePath)
    {
        if (Require(filePath, "filePath is empty")) Sounds?.UnPause(Find(filePath));
    }

    public void UnPause(AudioClipBuffer? clip)
    {
        if (Require(clip != null, "clip is null") && clip!.GetName(out var path)) UnPause(path);
    }

    public void UnPauseAll() => Sounds?.UnPauseCategory(Category);

    public void ChangeMasterVolume(float volume) => Sounds?.ChangeMasterVolume(categoryID_, volume);
    public float GetMasterVolume() => Sounds?.GetMasterVolume(categoryID_) ?? 0;

    /// <summary>Lowers the whole category by a share of its volume, sounds that start later included, until <see cref="FadeEnd"/>.</summary>
    public void FadeStart(float fadeTime, float decreaseRate, Action? onEnd = null)
    {
        if (decreaseRate is < 0 or > 1 || fadeTime < 0) Log.Error(Log.kGameplayChannel, "Please check the value of the argument");
        else Sounds?.FadeCategory(categoryID_, fadeTime, 1 - decreaseRate, onEnd);
    }

    /// <summary>Raises the category back to its full volume.</summary>
    public void FadeEnd(float fadeTime, Action? onEnd = null) => FadeStart(fadeTime, 0, onEnd);

    private protected static SoundSystem? Sounds => SoundSystem.GetInstance();

    /// <param name="preload">The caller keeps the reference on the clip; otherwise the sound releases it at its end.</param>
    private protected PlayParam CreatePlayParam(
        AudioClipBuffer? clip, string path, bool preload, bool stopOther, bool loop, bool oneShot, float subVolume, PlayComplete? onComplete) => new()
        {
            categoryId = categoryID_, fadeOutTime = fadeTime_, clip = clip, fileName = FileNameOf(path), subVolume = subVolume,
            oneShot = oneShot, loop = loop, stopOther = stopOther, autoUnload = !preload, onComplete = onComplete,
        };

    private protected static void Play(PlayParam param, Action<PlayParam>? onDone)
    {
        Sounds?.Play(param);
        onDone?.Invoke(param);
    }

    private protected static string FileNameOf(string path) => path[(path.LastIndexOf('/') + 1)..];

    /// <summary>Logs the message when the text is empty.</summary>
    private protected static bool Require([NotNullWhen(true)] string? text, string message) => Require(!string.IsNullOrEmpty(text), message);

    private protected static bool Require(bool condition, string message)
    {
        if (!condition) Log.Fatal(Log.kGameplayChannel, message);
        return condition;
    }

    PlayStopParam Category => new() { categoryId = categoryID_, fadeOutTime = fadeTime_ };

    PlayParam? Find(string path) => Sounds?.GetPlayParam(FileNameOf(path), categoryID_);
}
