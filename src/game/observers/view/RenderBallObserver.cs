using com.tessarunvald.command;

namespace com.tessarunvald.observer;

/// <summary>Lets the characters act out what happens to their balls.</summary>
public sealed class RenderBall() : TableObserver(COMs.RenderASM, COMs.RenderBall)
{
    protected override void Subscribe()
    {
        On<SimulationBallPlayAbility>(ability => slide_pad?.NotifyPlayAbility(ability.ball_index, ability.ability_id));
        On<SimulationBallStopAbility>(ability => slide_pad?.NotifyStopAbility());
        On<SimulationBallEndAbility>(ability => slide_pad?.NotifyStopAbility());
        On<SimulationBallCancelAbility>(ability =>
        {
            slide_pad?.NotifyCancelAbility(ability.ball_index, ability.ability_id);
            sounds?.NotifyBallCancelAbility(ability.ball_index);
        });
    }
}
