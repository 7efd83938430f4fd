/*
 * Builds one Clip component for each ClipType and plays them by type. The setup phases create the
 * component set, add a clip for each file name, and process the set until all clips are
 * initialized. Failures are logged through Refuse, except a request made before initialization,
 * which just returns false.
 */
namespace com.sound;

/// <summary>The eight interface sounds.</summary>
public sealed class ClipSet : Component
{
    const string kFolder = "sound/se/common/";

    // In the order of ClipType.
    static readonly string[] kFiles =
        ["se_ui_select_ok", "se_ui_select_no", "se_cancel", "se_select", "se_play", "outin_go", "se_missionclear", "se_paging"];

    kx.gameplay.com.Set<ClipType>? _clipSet;

    public bool PlayClip(ClipType clipType)
    {
        if (!CheckInitialized()) return false;
        if (!GetClip(clipType, out var clip)) return Refuse($"Failed to get the clip: {clipType}");
        return clip.Play() || Refuse($"Failed to play the clip: {clipType}");
    }

    /// <summary>
    /// False when the set is gone, the type has no entry, or the entry is not a Clip.
    /// </summary>
    public bool GetClip(ClipType clipType, [NotNullWhen(true)] out Clip? clip) => (clip = _clipSet?.coms.GetValueOrDefault(clipType) as Clip) != null;

    public bool AddClip(ClipType clipType, string filePath)
    {
        if (_clipSet?.Add<Clip>(clipType, process: false) is not { } clip) return Refuse("Failed to add the clip");
        // Hands over the path that the clip's own first phase waits for.
        return clip.Initialize(new(filePath)) || Refuse("Failed to init the clip");
    }

    public void TermClipSet()
    {
        _clipSet?.Term();
        _clipSet = null;
    }

    protected override bool SetupPhase() =>
        AddPhase(PhaseCategories.Initialize, InitializeClipSetPhase) && AddPhase(PhaseCategories.Initialize, SetupClipPhase) &&
        AddPhase(PhaseCategories.Initialize, WaitInitializeClipPhase);

    protected override void Term() => TermClipSet();

    bool InitializeClipSetPhase(float time_step, out bool completed) => completed = (_clipSet = new()).Init((int)ClipType.Max);

    bool SetupClipPhase(float time_step, out bool completed) =>
        completed = kFiles.Index().All(file => AddClip((ClipType)file.Index, kFolder + file.Item)) || Refuse("Failed to add clips");

    bool WaitInitializeClipPhase(float time_step, out bool completed)
    {
        // Advances the clips through their own phases while this phase waits for them.
        _clipSet!.Process();
        completed = _clipSet.IsAllComponentsInitialized();
        return true;
    }

    /// <summary>
    /// Returns false in every case, so that callers can log and fail in one expression after ||.
    /// </summary>
    static bool Refuse(string message)
    {
        kx.Log.Error(dna.LogChannel.kCOM, message);
        return false;
    }
}
