using com.tessarunvald.command;

namespace com.tessarunvald.observer;

/// <summary>Plays the sequences of abilities. A composition that wants them adds this observer and its renderer.</summary>
public sealed class GameAbility() : TableObserver(COMs.RendererGameAbility)
{
    protected override void Subscribe()
    {
        On<SimulationBallPlayAbility>(ability => render_ability?.PlayAbility(ability.ball_index, ability.ability_id));
        On<SimulationBallBound>(bounce => render_ability?.NotifyBound(bounce.ball_index, bounce.ability_id));
    }
}
