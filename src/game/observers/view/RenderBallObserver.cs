/*
 * Carries events of the simulated balls over to render_ball, which is addressed by ball index. The
 * handlers for abilities also keep the slide pad in step, so that it follows the same start, stop,
 * end or cancel as the character. Scenes and sounds join in only for the first appearance and for
 * a cancelled ability.
 */
using com.tessarunvald.command;

namespace com.tessarunvald.observer;

/// <summary>Lets the characters act out what happens to their balls.</summary>
public sealed class RenderBall() : TableObserver(COMs.RenderASM, COMs.RenderBall)
{
    protected override void Subscribe()
    {
        // Registers the new ball with the sequences under its index; render_ball itself is not
        // called.
        On<RenderCreatedBall>(created => render_sequences?.AddBall(created.ball_index, created.render_ball));
        On<RenderVisibleBall>(shown => render_ball?.SetVisible(shown.ball_index, shown.visible));
        On<SimulationBallPlayAbility>(ability =>
        {
            render_ball?.PlayAbility(ability.ball_index, ability.ability_id, ability.horizontal_spin, ability.vertical_spin);
            slide_pad?.NotifyPlayAbility(ability.ball_index, ability.ability_id);
        });
        // Stopping and ending are different acts for the character, but the slide pad gets the
        // same call for both.
        On<SimulationBallStopAbility>(ability =>
        {
            render_ball?.StopAbility(ability.ball_index, ability.ability_id);
            slide_pad?.NotifyStopAbility();
        });
        On<SimulationBallEndAbility>(ability =>
        {
            render_ball?.EndAbility(ability.ball_index, ability.ability_id);
            slide_pad?.NotifyStopAbility();
        });
        On<SimulationBallCancelAbility>(ability =>
        {
            // The character needs only the ball to cancel, while the slide pad is also told which
            // ability it was.
            render_ball?.CancelAbility(ability.ball_index);
            slide_pad?.NotifyCancelAbility(ability.ball_index, ability.ability_id);
            sounds?.NotifyBallCancelAbility(ability.ball_index);
        });
        On<SimulationWakeupBall>(act => render_ball?.WakeupBall(act.ball_index));
        On<SimulationBallPlayLose>(act => render_ball?.LoseBall(act.ball_index));
        On<SimulationBallRequestFirstAppear>(act =>
        {
            // The character is notified before its scene starts, so that the scene finds it
            // prepared.
            render_ball?.NotifyRequestFirstAppear(act.ball_index);
            scenes?.PlayFirstAppearForCharacter();
        });
        On<SimulationBallDamage>(act => render_ball?.Damage(act.ball_index));
        On<SimulationBallResetVelocity>(stop => render_ball?.NotifyResetVelocity(stop.ball_id));
        Always<SimulationBallUpdateAimingDirection>(aim =>
            render_ball?.NotifyUpdateAimingDirection(aim.BallIndex, aim.Direction, aim.Power, aim.Jump, aim.Left, aim.Life));
    }
}
