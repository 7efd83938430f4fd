/*
 * Posts a drawn wind to turnbase and applies it only when it is dispatched back as a
 * ChangeWindCommand. Then wind takes it over, and SimulationPlayWind brings it to the renderer,
 * the HUD and the sounds.
 */
using com.ingame.command;
using com.tessarunvald.command;
using TurnCommand = multiplay.matchmake.replication.network.simulation.Command;

namespace com.tessarunvald.observer;

/// <summary>Sends a drawn wind through the turns, so that every client and every replay has the same wind in the same turn.</summary>
public sealed class SimulationWind() : TableObserver(COMs.GameTurnbase, COMs.SimulationWind, COMs.RendererGameWind), IDispatchTurnbaseCommand
{
    protected override void Subscribe()
    {
        On<GameRequestWind>(drawn => turnbase?.PushRequestWind(drawn.direction, drawn.power, drawn.max_power));
        On<SimulationPlayWind>(blowing =>
        {
            render_wind?.AllStop();
            // The renderer takes power before direction, the reverse of the calls below.
            render_wind?.PlayWind(blowing.power, blowing.direction);
            hud_wind?.NotifyPlayWind(blowing.direction, blowing.power, blowing.visible);
            hud?.NotifyPlayWind(blowing.direction, blowing.power, blowing.visible);
            sounds?.NotifyPlayWind(blowing.direction, blowing.power);
        });
    }

    public void OnDispatchCommands(TurnCommand command)
    {
        // The type is tested first, so IsReadyFor is asked only about wind changes.
        if (command is not ChangeWindCommand change || !IsReadyFor(command)) return;
        wind?.PlayWind(change.direction, change.power, change.max_power);
        turnbase?.NotifyPlayWind();
    }
}
