/*
 * Drives one animator, taken from the HUD body during setup, in two ways: by state, through a hash
 * table indexed with States, and by trigger, through a name built from the Triggers member. Until
 * setup has found the animator, and again after Shutdown, the play methods do nothing and return
 * false.
 */
using System.Text.RegularExpressions;
using Zarvo.Engine;

namespace com.tessarunvald.ui.game.hud00;

/// <summary>Plays states and triggers on the HUD's main animator.</summary>
public sealed class AnimatorController : HudCOM
{
    /// <summary>
    /// Indexed by States, so the order must match: Unknown is 0, In is 1, Out is 2. Max has no
    /// entry and would throw.
    /// </summary>
    static readonly int[] kStateHashes = [0, Animator.Hash("ui_in"), Animator.Hash("ui_out")];

    Animator? _animator;

    public enum States { Unknown, In, Out, Max }

    /// <summary>
    /// NameOf derives the animator's trigger names from these members, so renaming one changes the
    /// trigger that is fired.
    /// </summary>
    public enum Triggers
    {
        Unknown, Ability01In, Ability01Out, Ability02In, Ability02Out, Ability03In, Ability03Out, AbilityCharacterIn, AbilityCharacterOut,
        AbilityReturn, AbilitySpread, AbilitySpreadOut, AbilityUiIn, AbilityUiOut, AdjustLPress, AdjustLRelease, AdjustRPress, AdjustRRelease,
        FrontSpinIn, FrontSpinOut, FrontSpinPosition, FrontSpinPress, FrontSpinRelease, GoalUpdate, HandleIn, HandleOut, HandleToShot,
        ItemIn, ItemOut, ItemPress, ItemRelease, ItemUpdate, OitemIn, PauseIn, PauseOut, PausePress, PauseRelease, PizzaIn, PizzaOut,
        ScoreIn, ScoreOut, SpinIn, SpinOut, ShotEffect, ShotNumberUiIn, ShotNumberUiOut, ShotToHandle, SelectAbilitiesIn, SelectAbilitiesOut,
        ShotUiDecision, ShotUiIn, ShotUiOut, SideSpinIn, SideSpinOut, SideSpinPosition, SideSpinPress, SideSpinRelease, SlidepadIn, SlidepadOut,
        StaminaIn, StaminaOut, TargetIn, TargetOut, TargetUpdate, TpUpdate, WindUiIn, WindUiOut, WindUpdate, YaleUiIn, YaleUiOut,
        ZoomUiIn, ZoomUiOut, Max,
    }

    /// <summary>Plays a state from its beginning.</summary>
    public bool ForcePlayWithState(int layer_index, States state)
    {
        _animator?.Play(kStateHashes[(int)state], layer_index, 0);
        return _animator != null;
    }

    /// <summary>Plays a state from the pose that its opposite has reached, so that showing and hiding meet half way.</summary>
    public bool BlendPlayWithState(int layer_index, States state)
    {
        if (_animator == null) return false;
        var now = _animator.State(layer_index);
        // With "ui_out" at 0.3, a call for In starts "ui_in" at 0.7. A time past 1 counts as 1, so
        // a finished opposite gives a start at 0, as does any unrelated state. The wanted state
        // itself is left running.
        var opposite = kStateHashes[(int)(state == States.In ? States.Out : States.In)];
        if (now.Hash != kStateHashes[(int)state])
            _animator.Play(kStateHashes[(int)state], layer_index, now.Hash == opposite ? 1 - MathF.Min(now.Time, 1) : 0);
        return true;
    }

    public bool ForcePlayWithTrigger(Triggers trigger)
    {
        // ScoreIn becomes TpIn first and so fires "tp_in".
        _animator?.Trigger(NameOf(trigger));
        return _animator != null;
    }

    /// <summary>The trigger's name in the animator, such as "ability_01_in" for Ability01In.</summary>
    public static string NameOf(Triggers trigger) =>
        Regex.Replace(trigger.ToString().Replace("Score", "Tp"), @"(?<!^)([A-Z]|\d+)", "_$1").ToLowerInvariant();

    /// <summary>
    /// The wait's condition stays false while the body is not ready or yields no animator.
    /// </summary>
    protected override bool SetupPhase() => AddWait(() => Ready<hud.Body>(COMs.UIGameHUDBody)?.GetAnimator(out _animator) ?? false);

    protected override void Shutdown() => _animator = null;
}
