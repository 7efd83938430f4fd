using multiplay.matchmake.replication.network.message;
using multiplay.matchmake.replication.network.simulation;

namespace multiplay.turnmanager.fix.turnbased;

/// <summary>The turn manager of a game played alone: it grants every turn to itself and keeps its batches in a log.</summary>
public sealed class Local : Manager
{
    uint end_rejoin_turn_;

    public Logger logger { get; } = new();

    public override bool Init(ISystem? simulation, IGenerator? command_generator, uint default_turn_length, long clientid) =>
        base.Init(simulation, command_generator, default_turn_length, clientid) && logger.Init();

    public override void Term()
    {
        logger.Term();
        base.Term();
    }

    public override bool PostCommand(Command command) => !IsRejoin() && PostActiveClientCommand(command);

    public override bool PostSetGameMessage()
    {
        StartATurn(current_turn + 1, clientid, false, false);
        return true;
    }

    public override bool PostEndATurnMessage() => PostSetGameMessage();

    /// <summary>Goes on with the log of an interrupted game. Its turns do not run again: snapshots restore the game.</summary>
    public bool SetupRejoin(Logger? logger)
    {
        if (logger == null) return false;
        foreach (var batch in logger.batches)
        {
            this.logger.AddMessage(batch);
            end_rejoin_turn_ = batch.end_turn;
        }
        SetRejoinUpdate(false, end_rejoin_turn_ + 1);
        return true;
    }

    /// <summary>Whether the counter is still inside the restored log, which takes no more commands.</summary>
    public bool IsRejoin() => current_turn < end_rejoin_turn_;

    protected override void NotifyRetry()
    {
        logger.Clear();
        end_rejoin_turn_ = 0;
    }

    protected override bool SendMessage(Message message)
    {
        logger.AddMessage(message as SimulationMessage);
        return true;
    }
}
