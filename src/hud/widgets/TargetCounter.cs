/*
 * Writes the number of rings still to collect, and turns an arrow from the ball towards the cup.
 * The notifications only set the text, the flags and the cup's position; TurnArrow reads these in
 * every update and does the turning. The arrow needs both _follow_arrow and a known phase, and the
 * phase also selects which position of the ball counts. Once _change_cup is set, the number is no
 * longer written until InitialState clears the flag.
 */
using kx.core.math;
using Zarvo.Engine;
using Triggers = com.tessarunvald.ui.game.hud00.AnimatorController.Triggers;

namespace com.tessarunvald.ui.game.hud00;

/// <summary>Counts the rings that are left before the cup appears, and then points to the cup.</summary>
public sealed class Target : Component
{
    static readonly int kScroll = Shader.Id("_Scroll");

    Text _target_text = null!;
    Node _arrow_object = null!;
    Image _gradation = null!;
    bool _change_cup, _follow_arrow;
    Vector3 _cup_position;
    FollowPhases _follow_phase;
    float _gradation_velocity;

    public enum FollowPhases { Unknown, Aiming, ShootSimulate }

    public void NotifyStartAiming()
    {
        if (!IsInitialized()) return;
        DispatchTargetCount();
        // This alone does not start the arrow: _follow_arrow is first set by a simulation or by
        // ResetLatestTurnState.
        _follow_phase = FollowPhases.Aiming;
    }

    public void NotifyStartSimulate()
    {
        if (IsInitialized())
        {
            _follow_arrow = true;
            _follow_phase = FollowPhases.ShootSimulate;
        }
    }

    public void NotifyAcquiredTarget(int target_count)
    {
        // The argument is not used; the count is read from the simulation, as it is at the start
        // of aiming.
        if (IsInitialized()) DispatchTargetCount();
    }

    /// <summary>
    /// Only stores the position. The animation and the end of the count come with NotifyChangedCup.
    /// </summary>
    public void NotifyRequestAppearCup(Vector3 position, Vector3 normal) => _cup_position = position;

    public void NotifyChangedCup()
    {
        if (!IsInitialized()) return;
        Play("goal_in");
        _change_cup = true;
    }

    /// <summary>Where the counter stands in the world; collected rings fly there.</summary>
    public bool GetArrowWorldPoint(out Vec3 point)
    {
        point = IsInitialized() ? _target_text.Node.WorldPosition : Vec3.Zero;
        return IsInitialized();
    }

    public override bool InitialState()
    {
        _follow_arrow = false;
        _change_cup = false;
        _follow_phase = FollowPhases.Unknown;
        return true;
    }

    /// <summary>
    /// Brings the widget back to the state after the cup's appearance, taking the position from the
    /// rendered cup instead of a notification. Gives false while there is no rendered cup to ask,
    /// and changes nothing if the cup has not appeared.
    /// </summary>
    public override bool ResetLatestTurnState()
    {
        if (!coms.TryGet<renderer.game.RenderCup>(COMs.RenderCup, out var cup)) return false;
        if (!cup.appeared) return true;
        NotifyChangedCup();
        cup.GetCupPosition(out _cup_position);
        _follow_arrow = true;
        _follow_phase = FollowPhases.Aiming;
        return true;
    }

    protected override bool InternalSetupPhase() =>
        AddSetup(() => SetAnimationInfo("target_bar", Triggers.TargetIn, Triggers.TargetOut), FindNodes) &&
        AddUpdate(PhaseCategories.TurnbaseIndependentUpdate, _ => TurnArrow()) &&
        AddUpdate(PhaseCategories.TurnbaseIndependentUpdate, ScrollGradation);

    bool FindNodes() => Find("target_bar/target_bar_root/content_root", out Node content) && Find(content, "number", out _target_text) &&
        Find(content, "rotation", out _arrow_object) && Find(content, "rotation/gradation", out _gradation);

    void Play(string state) => _main_animator.Play(state, _main_animator.LayerOf("target_update"));

    void DispatchTargetCount()
    {
        if (_change_cup || Ready<simulation.Target>(COMs.SimulationTarget) is not { } targets ||
            !targets.GetTerritoryCountOfUpToCup(out var count)) return;
        // A count below zero is shown as 0.
        _target_text.Content = Math.Max(count, 0).ToString();
        Play("ui_in");
    }

    void TurnArrow()
    {
        if (!_follow_arrow || _follow_phase == FollowPhases.Unknown || ball is not { } balls || !balls.IsValidActiveBall()) return;
        Vector3 position;
        // While aiming, the arrow starts from the aiming position; during the shot it follows the
        // ball itself.
        if (_follow_phase == FollowPhases.Aiming) balls.GetAimingPositionForActive(out position);
        else balls.GetPositionForActive(out position);
        ScreenAngles.PointAlong(_arrow_object, (_cup_position - position).ToEngine(), game_camera);
    }

    void ScrollGradation(double time_step)
    {
        // The offset falls by one for each second, and is set before the step, so the first update
        // draws it at 0.
        _gradation.OwnMaterial.Set(kScroll, _gradation_velocity);
        _gradation_velocity -= (float)time_step;
    }
}
