namespace Zarvo.Engine;

/// <summary>Plays one clip, and any number of short sounds beside it. It falls silent when it is switched off.</summary>
public sealed class AudioSource : Behaviour
{
    // The mixer may run on another thread, so whatever it reads here is only changed within the mixer's lock.
    readonly List<Voice> voices = [];
    Voice? main;
    AudioClip? clip;
    float volume = 1;

    static Mixer Mixer => App.Current.Mixer;

    /// <summary>The clip to play. Setting another one stops the sound.</summary>
    public AudioClip? Clip
    {
        get => clip;
        set
        {
            if (value == clip) return;
            Stop();
            clip = value;
        }
    }

    /// <summary>The loudness, from 0 to 1.</summary>
    public float Volume { get => volume; set => volume = Math.Clamp(value, 0, 1); }
    public float Pitch { get; set; } = 1;
    public bool Loop { get; set; }

    /// <summary>True from the call that starts a sound, even if that waits for its time; false while paused.</summary>
    public bool IsPlaying => !IsPaused && voices.Exists(static voice => !voice.HasEnded);

    /// <summary>How far the clip has been played, in seconds.</summary>
    [NotCopied]
    public double Position
    {
        get => main?.Position ?? 0;
        set
        {
            if (main is null) return;
            lock (Mixer.Gate) main.Position = value;
        }
    }

    internal bool IsPaused { get; private set; }

    public void Play() => PlayClip(time: null);

    /// <summary>
    /// Starts the clip at a time of <see cref="Audio.Clock"/>, exact to the sample. If that time has just passed, the part that was missed
    /// is skipped.
    /// </summary>
    public void PlayAt(double time) => PlayClip(time);

    public void PlayOnce(AudioClip clip, float volume = 1)
    {
        if (CanPlay) Start(clip, volume, time: null, isMain: false);
    }

    public void Stop()
    {
        IsPaused = false;
        main = null;
        if (voices.Count == 0) return;
        lock (Mixer.Gate)
            foreach (var voice in voices) voice.HasEnded = true;
        voices.Clear();
    }

    public void Pause()
    {
        if (!IsPlaying) return;
        lock (Mixer.Gate) IsPaused = true;
    }

    public void Resume()
    {
        if (!IsPaused) return;
        lock (Mixer.Gate) IsPaused = false;
    }

    private protected override void OnSwitched()
    {
        if (!IsRunning) Stop();
    }

    bool CanPlay => !Missing.Report(this) && IsRunning;

    void PlayClip(double? time)
    {
        if (clip is null || !CanPlay) return;
        Stop();
        main = Start(clip, 1, time, isMain: true);
    }

    Voice Start(AudioClip clip, float volume, double? time, bool isMain)
    {
        IsPaused = false;
        voices.RemoveAll(static voice => voice.HasEnded);
        var voice = new Voice(this, clip, volume, isMain);
        voices.Add(voice);
        Mixer.Add(voice, time);
        return voice;
    }
}
