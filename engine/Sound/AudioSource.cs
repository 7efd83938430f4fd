namespace Zarvo.Engine;

/// <summary>Plays one clip, and one-shots beside it.</summary>
public sealed class AudioSource : Behaviour
{
    /// <summary>Setting another one cuts the old sound.</summary>
    public AudioClip? Clip { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    /// <summary>0 to 1.</summary>
    public float Volume { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public float Pitch { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public bool Loop { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    /// <summary>From the start call on, also while a start at a set time waits; false while paused.</summary>
    public bool IsPlaying => throw new NotImplementedException();
    /// <summary>Seconds into the clip.</summary>
    [NotCopied] public double Position { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public void Play() => throw new NotImplementedException();
    public void PlayOnce(AudioClip clip, float volume = 1) => throw new NotImplementedException();
    /// <summary>At a time of <see cref="Audio.Clock"/>, exact to the sample; what a time just past has missed is skipped.</summary>
    public void PlayAt(double time) => throw new NotImplementedException();
    public void Stop() => throw new NotImplementedException();
    public void Pause() => throw new NotImplementedException();
    public void Resume() => throw new NotImplementedException();
}
