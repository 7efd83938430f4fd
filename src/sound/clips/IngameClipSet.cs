/*
 * Maps each in-game sound id to a file, an overlap limit and a loop flag, and keeps the resulting
 * Clip objects in an array indexed by id. Initialize sends each row of the table through AddClip,
 * and one failing row releases the whole set. GetClip then serves the lookups until Shutdown drops
 * the array.
 */
using static com.tessarunvald.sound.Clips;

namespace com.tessarunvald.sound;

/// <summary>The sounds of a game. The two gauge sounds and the handle have no clip and stay silent.</summary>
public enum Clips
{
    /// <summary>
    /// The order carries meaning: Unknown must stay 0, and GetAbility1 to GetAbility7 must stay 1
    /// to 7, because kRows casts those numbers to ids and ClipPlayer adds offsets to GetAbility1.
    /// </summary>
    Unknown, GetAbility1, GetAbility2, GetAbility3, GetAbility4, GetAbility5, GetAbility6, GetAbility7, GetAbility8,
    PlayAbility, PlayYell, PlayActionFlySpin, PlayIdleFlySpin, PlayIdleGroundSpin, PlayShoot, CupIn, InWarp, InConveyor, OutConveyor,
    PlayWindLow, PlayWindMid, PlayWindHigh, UnapproachedCup, ReturnOB, HUDPowerGaugeUp, HUDPowerGaugeDown, HUDOutHeart, HUDPlayHandle,
    CancelPull, Guideline, ReadyPull, ReleasePull, ReplaceAbility, SelectPull, Max,
}

/// <summary>The loaded sounds of a game, by id.</summary>
public sealed class ClipSet
{
    const string kFolder = "sound/se/ingame/";

    /// <param name="Length">How many plays may overlap.</param>
    readonly record struct Row(Clips Id, string Name, int Length = 1, bool Loop = false);

    /// <summary>
    /// Ids must be unique, since AddClip refuses a second row for the same id and that fails the
    /// whole set. The order of the rows is free.
    /// </summary>
    static readonly Row[] kRows =
    [
        .. Enumerable.Range(1, 7).Select(note => new Row((Clips)note, $"ability_get{note}")),
        new(GetAbility8, "ability_get8", 4),
        new(PlayAbility, "ability_use"),
        new(PlayYell, "shot_yell", 4),
        new(PlayActionFlySpin, "shot_fly_spin"),
        new(PlayIdleFlySpin, "shot_fly_spin_effect", Loop: true),
        new(PlayIdleGroundSpin, "shot_spin_effect", Loop: true),
        new(PlayShoot, "hud/shot"),
        new(CupIn, "cup_in_golo"),
        new(InWarp, "obstacle_warp_in"),
        new(InConveyor, "obstacle_conveyor_inside"),
        new(OutConveyor, "obstacle_conveyor_out"),
        new(PlayWindLow, "wind1"),
        new(PlayWindMid, "wind2"),
        new(PlayWindHigh, "wind3"),
        new(UnapproachedCup, "cup_in_failed"),
        new(ReturnOB, "ob_return"),
        new(HUDOutHeart, "lost_stamina"),
        new(CancelPull, "hud/se_cancel_pull"),
        new(Guideline, "hud/aiming_one", 16),
        new(ReadyPull, "hud/se_ready_pull"),
        new(ReleasePull, "hud/se_release_pull"),
        new(ReplaceAbility, "hud/se_replace_ability"),
        new(SelectPull, "hud/se_select_pull"),
    ];

    /// <summary>
    /// Null before Initialize and after Shutdown. Slots of ids without a row stay null.
    /// </summary>
    Clip?[]? _clips;

    /// <summary>Starts the loads of all clips.</summary>
    public bool Initialize() => SetupClips();

    public void Shutdown()
    {
        foreach (var clip in _clips ?? []) clip?.Shutdown();
        _clips = null;
    }

    public bool AddClip(Clips clipId, int bufferLength, string clipname, bool loop, Clip?[]? clips)
    {
        // An occupied slot is refused, because overwriting it would lose a Clip that Shutdown
        // still has to release.
        if (!ValidClipId(clipId) || clips == null || clips[(int)clipId] != null) return false;
        var parameter = new ClipParameter();
        var clip = new Clip();
        if (!parameter.Setup(bufferLength, kFolder + clipname, loop) || !clip.Initialize(parameter)) return false;
        clips[(int)clipId] = clip;
        return true;
    }

    /// <summary>
    /// A valid id is not enough: HUDPlayHandle passes the range check, but its slot is empty, so
    /// the result is false.
    /// </summary>
    public bool GetClip(Clips clipId, [NotNullWhen(true)] out Clip? clip) => (clip = ValidClipId(clipId) ? _clips?[(int)clipId] : null) != null;

    /// <summary>
    /// Excluding Max keeps the index inside the array, which has Max slots.
    /// </summary>
    public static bool ValidClipId(Clips clipId) => clipId is > Unknown and < Max;

    bool SetupClips()
    {
        _clips = new Clip?[(int)Max];
        // All stops at the first row that fails; Shutdown then releases the clips added before it.
        if (kRows.All(row => AddClip(row.Id, row.Length, row.Name, row.Loop, _clips))) return true;
        Shutdown();
        return false;
    }
}
