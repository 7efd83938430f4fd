using kx.gameplay.sound;

namespace com.tessarunvald.sound;

/// <summary>The file of an in-game sound, and how many plays of it may overlap.</summary>
public sealed class ClipParameter
{
    public const int InvalidBufferLength = 0;

    public int Length { get; private set; }
    public string ClipName { get; private set; } = "";
    public bool Loop { get; private set; }

    public bool Setup(int bufferLength, string? clipName, bool loop)
    {
        if (bufferLength <= InvalidBufferLength || string.IsNullOrEmpty(clipName)) return false;
        Length = bufferLength;
        ClipName = clipName;
        Loop = loop;
        return true;
    }

    public bool Valid() => Length > InvalidBufferLength;
}

/// <summary>One preloaded in-game sound, with a limit on overlapping plays and an optional pitch.</summary>
public sealed class Clip
{
    // Each play counts until it is stopped or its end is reported, so the late report of a stopped one never ends a newer one.
    readonly List<PlayParam> _plays = [];
    ClipParameter? _parameter;
    HeldClip? _clip;

    public sealed class PlayParameter
    {
        public float pitch;

        public void InitializeDefault() => pitch = 1;
    }

    /// <summary>Starts the load and returns at once.</summary>
    public bool Initialize(ClipParameter? parameter)
    {
        if (parameter == null || !parameter.Valid()) return false;
        _parameter = parameter;
        _clip = new(parameter.ClipName);
        Reset();
        return true;
    }

    /// <summary>Releases the clip. A loop stops; other plays run out.</summary>
    public void Shutdown()
    {
        if (_parameter is { Loop: true }) AllStop();
        _clip?.Release();
        _parameter = null;
        _clip = null;
    }

    /// <summary>Plays the sound. False while its clip loads, and when it already plays as often as it may.</summary>
    public bool Play(PlayParameter? playParameter = null)
    {
        if (!CheckEmptyBuffer(out var empty) || !empty || kernel.Global.soundmanager?.SE is not { } effects) return false;
        if (_parameter!.Loop) effects.PlayLoop(_clip!.buffer, 1, _plays.Add);
        else effects.Play(_clip!.buffer, 1, _plays.Add);
        if (playParameter != null) SetPitch(playParameter.pitch);
        return true;
    }

    /// <summary>Stops the oldest play.</summary>
    public void AllStop()
    {
        if (!IsPlaying()) return;
        kernel.Global.soundmanager?.SE.Stop(_plays[0]);
        _plays.RemoveAt(0);
    }

    /// <summary>Sets the pitch of the latest play; 2 is an octave higher.</summary>
    public void SetPitch(float pitch)
    {
        if (_plays is [.., { source: { } source }]) source.Pitch = pitch;
    }

    public bool IsPlaying() => CountPlays() > 0;
    public bool Valid() => _clip?.buffer != null;
    public void Reset() => _plays.Clear();

    /// <param name="empty">Whether there is room for another play.</param>
    public bool CheckEmptyBuffer(out bool empty)
    {
        empty = Valid() && CountPlays() < _parameter!.Length;
        return Valid();
    }

    int CountPlays()
    {
        _plays.RemoveAll(static play => play.is_completed);
        return _plays.Count;
    }
}
