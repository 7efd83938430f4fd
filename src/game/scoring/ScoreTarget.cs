/*
 * Links the keys in the table of technical points to the slots in which Score keeps its rules.
 * AddTechnicalPoint looks up the key of a rule through GetTargetId and files the rule under the
 * number of the kind; Evaluate later uses the same number to find the rules of an event. A new
 * kind therefore needs a member before Max, a key in the map and an event that evaluates it.
 */
using static com.tessarunvald.game.ScoreTargets;

namespace com.tessarunvald.game;

/// <summary>The kinds of event that a scoring rule can listen to. Snapshots hold one row for each, in this order.</summary>
public enum ScoreTargets
{
    /// <summary>
    /// The numbers are slot indexes: a rule with the key quickshoot lands in slot 1. Unknown is 0,
    /// the value a failed lookup leaves, and has no key, so its slot stays empty.
    /// </summary>
    Unknown, QuickShoot, PlayAbility, PlayCharacterAbility, PlayComboAbility, PlayAbilityCount, PlayTechnicalAbility, CancelSpin,
    PlayGroundYale, PlayAirYale, PlayBoundYale, TechnicalAcquiredTarget, AcquiredTarget, AcquiredTargetSmall, AcquiredTargetMiddle,
    AcquiredTargetBig, ComboAcquiredTarget, AllAcquiredTarget, ComboContactBumper, DestroyGimmick, ComboDestroyGimmick,
    ComboActivateGimmick, ActivateGimmick, ActivateGimmickForSpin, PlayItem, PlayContinue, PlayCupinCount, PlayCupinTime,
    PlayRemainingAbility, PlayRemainingLife, PlayDirectCupin, PlayStrongestBoundSpinCupin, PlayBoundCupin, PlayMixBoundSpinCupin,
    PlayGrounderSpinCupin, PlayWindFlyCupin, PlayAbilityCupin, PlayTopCupin, PlayTechnicalCupin, PlayOnlyAbility, PlayAllSpin, WeakShoot,
    /// <summary>
    /// Max must stay last, as it sizes the array of slots: LongTimeAbility is 47, so there are 48.
    /// </summary>
    FastAndFurious, LongShoot, LongTimeShoot, JumpOBArea, Climbing, LongTimeAbility, Max,
}

/// <summary>The keys by which the table of technical points names the kinds of event.</summary>
public static class ScoreTarget
{
    /// <summary>
    /// Each kind between Unknown and Max has one key. The index form of the initializer does not
    /// throw on a repeated key; the later entry would silently replace the earlier.
    /// </summary>
    static readonly Dictionary<string, ScoreTargets> map_ = new()
    {
        ["quickshoot"] = QuickShoot, ["playabi"] = PlayAbility, ["playchabi"] = PlayCharacterAbility, ["playcmbabi"] = PlayComboAbility,
        ["playabicount"] = PlayAbilityCount, ["playtecabi"] = PlayTechnicalAbility, ["cancelspin"] = CancelSpin,
        ["groundyale"] = PlayGroundYale, ["airyale"] = PlayAirYale, ["boundyale"] = PlayBoundYale,
        ["gettectarget"] = TechnicalAcquiredTarget, ["gettarget"] = AcquiredTarget, ["gettargets"] = AcquiredTargetSmall,
        ["gettargetm"] = AcquiredTargetMiddle, ["gettargetb"] = AcquiredTargetBig, ["getcmbtarget"] = ComboAcquiredTarget,
        ["getalltarget"] = AllAcquiredTarget, ["cmbcontactbmpr"] = ComboContactBumper, ["breakgimmick"] = DestroyGimmick,
        ["cmbbreakgimmick"] = ComboDestroyGimmick, ["cmbactgimmick"] = ComboActivateGimmick, ["actgimmick"] = ActivateGimmick,
        ["actgimmickspin"] = ActivateGimmickForSpin, ["playitem"] = PlayItem, ["continue"] = PlayContinue,
        ["goalshootcount"] = PlayCupinCount, ["goaltime"] = PlayCupinTime, ["remainabi"] = PlayRemainingAbility,
        ["remainlife"] = PlayRemainingLife, ["directgoal"] = PlayDirectCupin, ["powflyspingoal"] = PlayStrongestBoundSpinCupin,
        ["boundgoal"] = PlayBoundCupin, ["mixspingoal"] = PlayMixBoundSpinCupin, ["groundspingoal"] = PlayGrounderSpinCupin,
        ["windflygoal"] = PlayWindFlyCupin, ["abigoal"] = PlayAbilityCupin, ["topgoal"] = PlayTopCupin, ["tecgoal"] = PlayTechnicalCupin,
        ["onlyabi"] = PlayOnlyAbility, ["allspin"] = PlayAllSpin, ["allweakshoot"] = WeakShoot, ["wildspeed"] = FastAndFurious,
        ["longshoot"] = LongShoot, ["longtimeshoot"] = LongTimeShoot, ["jumpob"] = JumpOBArea, ["climbing"] = Climbing,
        ["longtimeabi"] = LongTimeAbility,
    };

    /// <summary>False, with a line in the log, for an unknown key. Case matters.</summary>
    public static bool GetTargetId(string? key, out ScoreTargets id)
    {
        // TryGetValue throws on a null key, so null is replaced before the lookup.
        if (map_.TryGetValue(key ?? "", out id)) return true;
        kx.Log.Error(dna.LogChannel.kCOM, $"failed to GetTargetId: {key}");
        return false;
    }
}
