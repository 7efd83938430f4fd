using multiplay.matchmake.replication.network.simulation;

namespace multiplay.turnmanager.fix.turnbased;

/// <summary>The turn manager of a replay: only the commands of a log reach the game, as if another client played.</summary>
public sealed class Replay(Logger logger) : Manager
{
    /// <summary>The turn at which the log ends.</summary>
    public uint end_turn { get; } = logger.batches.LastOrDefault()?.end_turn ?? 0;
    /// <summary>Every turn of the log has run.</summary>
    public bool is_over => current_turn >= end_turn;

    public override bool ResetState(uint new_current_turn, uint new_ready_turn)
    {
        base.ResetState(new_current_turn, new_ready_turn);
        // A batch that was cut before the first turn ends at 0 and holds nothing.
        foreach (var batch in logger.batches)
            if (batch.end_turn > 0) AddReadySimulationMessage(batch);
        return true;
    }

    public override bool PostCommand(Command command) => false;

    public override bool PostSetGameMessage()
    {
        StartATurn(current_turn + 1, clientid, false, true);
        return true;
    }

    public override bool PostEndATurnMessage() => PostSetGameMessage();
}
