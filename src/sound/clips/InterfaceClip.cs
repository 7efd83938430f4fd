/*
 * Preloads one interface sound and restarts it on each Play. Initialize has to supply the path
 * first; the setup phases then create the HeldClip and wait for its arrival. Term gives the clip
 * back and clears the parameter.
 */
using kx.gameplay.sound;

namespace com.sound;

/// <summary>
/// ClipSet casts the position of a file name to this type, so a new member needs its file at the
/// same position. Max is only the count.
/// </summary>
public enum ClipType { Proceed, Retire, Cancel, Focus, Play, PlayTessarunvald, AchievedMission, Paging, Max }

/// <summary>The file of an interface sound.</summary>
public sealed record ClipParameter(string FilePath);

/// <summary>One preloaded interface sound, which never overlaps itself.</summary>
public sealed class Clip : Component
{
    ClipParameter? _parameter;
    HeldClip? _audioClip;
    PlayParam? _played;

    public bool Initialize(ClipParameter? parameter)
    {
        // A second call is refused until TermParameter has cleared the first parameter.
        if (parameter == null || _parameter != null) return false;
        _parameter = parameter;
        return true;
    }

    /// <summary>Plays the sound from its start. False while it loads.</summary>
    public bool Play()
    {
        if (!CheckInitialized() || _audioClip == null) return false;
        // True although nothing is heard: a sound that has no clip or no sound manager is skipped
        // quietly, whereas false makes ClipSet log an error.
        if (kernel.Global.soundmanager?.SE is not { } effects || _audioClip.buffer == null) return true;
        if (_played != null) effects.Stop(_played);
        effects.Play(_audioClip.buffer, 1, param => _played = param);
        return true;
    }

    public void TermAudioClip()
    {
        // If the load is still running, HeldClip gives the clip back on its arrival.
        _audioClip?.Release();
        _audioClip = null;
    }

    public void TermParameter() => _parameter = null;

    protected override bool SetupPhase() =>
        AddPhase(PhaseCategories.Initialize, InitializeClipSetPhase) && AddPhase(PhaseCategories.Initialize, WaitPreLoadingPhase);

    protected override void Term()
    {
        TermAudioClip();
        TermParameter();
    }

    bool InitializeClipSetPhase(float time_step, out bool completed)
    {
        // A missing parameter leaves the phase uncompleted without failing it; an empty path fails
        // it.
        completed = _parameter != null;
        if (_parameter == null) return true;
        if (string.IsNullOrEmpty(_parameter.FilePath)) return false;
        _audioClip = new(_parameter.FilePath);
        return true;
    }

    bool WaitPreLoadingPhase(float time_step, out bool completed)
    {
        // Tests the arrival and not the buffer, because the load may end with a null buffer, which
        // would never complete the phase.
        completed = _audioClip!.has_arrived;
        return true;
    }
}
