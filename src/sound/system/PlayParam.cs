using Zarvo.Engine;

namespace kx.gameplay.sound;

/// <summary>Called once when a sound has ended or was stopped, up to a second late.</summary>
public delegate void PlayComplete();

/// <summary>Names a category of sounds, for requests that concern all of it.</summary>
public class PlayStopParam
{
    public int categoryId;
    /// <summary>How long stopped sounds fade out, in seconds.</summary>
    public float fadeOutTime;
}

/// <summary>One sound, from its start to the report of its end.</summary>
public sealed class PlayParam : PlayStopParam
{
    public AudioClipBuffer? clip;
    /// <summary>The last part of the clip's path, by which the sound is found.</summary>
    public string fileName = "";
    public float subVolume = 1;
    public bool oneShot, loop, stopOther;
    public SourceParam sourceParam;
    /// <summary>Whether the sound owns one reference on its clip, and releases it at its end.</summary>
    public bool autoUnload;
    public bool is_pause;
    /// <summary>Whether the end of the sound is kept from being reported.</summary>
    public bool disabled;
    public PlayComplete? onComplete;

    /// <summary>The volume factor of the sound's own fades.</summary>
    internal float fade = 1;

    /// <summary>The source while it belongs to this sound; null before and after.</summary>
    public AudioSource? source { get; internal set; }

    /// <summary>Whether the end has been reported.</summary>
    public bool is_completed { get; internal set; }
}
