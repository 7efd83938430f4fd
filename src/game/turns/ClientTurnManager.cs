using kx.core;
using multiplay.debug;
using multiplay.matchmake.replication.network.message;
using multiplay.matchmake.replication.network.message.fix;
using multiplay.matchmake.replication.network.simulation;
using Batch = multiplay.matchmake.replication.network.message.fix.SimulationMessage;

namespace multiplay.turnmanager.fix.turnbased;

/// <summary>The turn manager of a battle: the relay grants the turns, and batches go to the other clients and come from them.</summary>
/// <remarks>What comes from others is checked with Debug.Assert of multiplay.debug, which throws in every build.</remarks>
public sealed class Client : Manager
{
    readonly Dictionary<long, long> userids_ = [];
    /// <summary>The client whose turn the history has reached; null before the first batch, which no start of a turn precedes.</summary>
    long? history_clientid_;

    public event Action<Message>? SendMessageRequired;

    /// <summary>Registers the user of a client. The client's commands may name no other.</summary>
    public void AddUser(long clientid, long userid) => userids_[clientid] = userid;

    public override void Term()
    {
        SendMessageRequired = null;
        base.Term();
    }

    public override bool PostCommand(Command command) => PostActiveClientCommand(command);
    public override bool PostSetGameMessage() => !rejoin && SendMessage(new SetGame());
    public override bool PostStartARejoinMessage() => SendMessage(new StartARejoin());

    public override bool PostEndATurnMessage()
    {
        if (SendMessageRequired == null || rejoin) return false;
        PostActiveClientCommandRemaining();
        // First, because the next grant may come back inside the call.
        NotifyEndATurn();
        return SendMessage(new EndATurn());
    }

    /// <summary>Takes a batch of the active client. Any other one throws and changes nothing.</summary>
    public void OnSimulationMessage(Batch batch)
    {
        CheckBatch(batch, active_clientid);
        AddReadySimulationMessage(batch);
    }

    public bool NotifyStartRejoinSimulationMessage(StartRejoinSimulation? message)
    {
        if (message != null) SetRejoinUpdate(true, message.end_turn);
        return message != null;
    }

    /// <summary>Queues a piece of the game's history. It throws at the first message that does not belong there.</summary>
    public bool NotifyRejoinSimulationMessage(RejoinSimulationMessage? message)
    {
        if (message == null) return false;
        var reader = new BinaryStream();
        reader.SetBinary(message.binary);
        while (reader.position < message.binary_message_length)
        {
            var nested = Message.CreateMessage(reader);
            Debug.Assert(nested is StartATurn _ or Batch, "the history holds something else than turns and batches");
            if (nested is StartATurn start) history_clientid_ = start.clientid;
            else if (nested is Batch batch)
            {
                // No start of a turn precedes the first batch.
                history_clientid_ ??= batch.clientid;
                CheckBatch(batch, history_clientid_.Value);
            }
            QueingRejoinMessage(nested);
        }
        return true;
    }

    protected override bool SendMessage(Message message)
    {
        var send = SendMessageRequired;
        send?.Invoke(message);
        return send != null;
    }

    /// <summary>
    /// Shots, tricks and yells do, so that nobody can take a bad one back by closing the window. So does the ball in the cup, which wins the battle
    /// even if this program ends in the next moment.
    /// </summary>
    protected override bool LeavesAtOnce(Command command) =>
        command is com.ingame.command.UserShotCommand or com.ingame.command.UseComeOnCommand
            or com.ingame.command.CompletedUserShot { completed_game: true };

    void CheckBatch(Batch batch, long sender)
    {
        Debug.Assert(batch.clientid == sender, $"client {batch.clientid} moves in the turn of client {sender}");
        Debug.Assert(userids_.TryGetValue(sender, out var user) && batch.userid == user, $"client {sender} moves for user {batch.userid}");
        foreach (var command in command_generator?.CreateCommands(batch.command_binary, batch.command_binary_length) ?? [])
            Debug.Assert(batch.Fits(command), $"a command of client {sender} does not belong to its batch");
    }
}
