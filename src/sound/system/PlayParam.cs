using Zarvo.Engine;

namespace kx.gameplay.sound;

/// <summary>Called once when a sound has ended or was stopped, up to a second late.</summary>
public delegate void PlayComplete();

/// <summary>A request that concerns a whole category.</summary>
public class PlayStopParam
{
    public int categoryId;
    /// <summary>Seconds.</summary>
    public float fadeOutTime;
}

/// <summary>One sound, from its start to the report of its end.</summary>
public sealed class PlayParam : PlayStopParam
{
    public AudioClipBuffer? clip;
    /// <summary>The last part of the path, by which the sound is looked up.</summary>
    public string fileName = "";
    public float subVolume = 1;
    public bool oneShot, loop, stopOther;
    public SourceParam sourceParam;
    /// <summary>The sound owns one reference on its clip and releases it at its end.</summary>
    public bool autoUnload;
    public bool is_pause;
    /// <summary>Its end is never reported.</summary>
    public bool disabled;
    public PlayComplete? onComplete;

    /// <summary>The factor of the sound's own fades.</summary>
    internal float fade = 1;

    /// <summary>The source while it belongs to this sound; null before and after.</summary>
    public AudioSource? source { get; internal set; }

    /// <summary>The end has been reported.</summary>
    public bool is_completed { get; internal set; }
}
