/*
 * Offers one notification for each interface sound and passes it through Play to a ClipSet. That
 * ClipSet lives as the single component of a set, which the setup phases create, fill and process
 * until it is ready. Term drops the shortcut to the ClipSet before it ends the component set.
 */
namespace com.sound;

/// <summary>Plays the interface sounds for the whole session. Until all are loaded, requests are dropped.</summary>
public sealed class Player : Component
{
    kx.gameplay.com.Set<COMType>? _comSet;
    /// <summary>
    /// A shortcut to the component held by _comSet; clearing it mutes the player but does not end
    /// the ClipSet.
    /// </summary>
    ClipSet? _clipSet;

    public enum COMType { ClipSet, Max }

    public void NotifyProceed() => Play(ClipType.Proceed);
    public void NotifyRetire() => Play(ClipType.Retire);
    public void NotifyCancel() => Play(ClipType.Cancel);
    public void NotifyFocus() => Play(ClipType.Focus);
    public void NotifyPlay() => Play(ClipType.Play);
    public void NotifyPlayTessarunvald() => Play(ClipType.PlayTessarunvald);
    public void NotifyAchievedMission() => Play(ClipType.AchievedMission);
    public void NotifyPaging() => Play(ClipType.Paging);

    public void TermClipSet() => _clipSet = null;

    protected override bool SetupPhase() =>
        AddPhase(PhaseCategories.Initialize, InitializeCOMSetPhase) && AddPhase(PhaseCategories.Initialize, InitializeClipSetPhase) &&
        AddPhase(PhaseCategories.Initialize, WaitInitializeCOMSetPhase);

    protected override void Term()
    {
        TermClipSet();
        _comSet?.Term();
        _comSet = null;
    }

    void Play(ClipType clipType)
    {
        // The result is ignored because ClipSet logs its own failures.
        if (CheckInitialized()) _clipSet?.PlayClip(clipType);
    }

    bool InitializeCOMSetPhase(float time_step, out bool completed) => completed = (_comSet = new()).Init((int)COMType.Max);

    /// <summary>
    /// Needs the _comSet that InitializeCOMSetPhase creates.
    /// </summary>
    bool InitializeClipSetPhase(float time_step, out bool completed) =>
        completed = (_clipSet = _comSet!.Add<ClipSet>(COMType.ClipSet, process: true)) != null;

    bool WaitInitializeCOMSetPhase(float time_step, out bool completed)
    {
        // Drives the ClipSet, whose last phase in turn drives its clips, so this completes only
        // after all eight loads have ended.
        _comSet!.Process();
        completed = _comSet.IsAllComponentsInitialized();
        return true;
    }
}
