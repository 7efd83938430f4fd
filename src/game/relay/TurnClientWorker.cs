using multiplay.matchmake.replication.network;
using multiplay.matchmake.replication.network.message;
using multiplay.matchmake.replication.network.message.fix;
using multiplay.turnmanager.fix.turnbased;
using static kx.multiplay.relay.RelayCodes;
using static multiplay.matchmake.replication.network.message.Message.TType;
using Batch = multiplay.matchmake.replication.network.message.fix.SimulationMessage;

namespace multiplay.turnmanager.fix;

/// <summary>Owns the turn manager and the command log of one battle, and passes the relay's messages on to them.</summary>
public sealed class ClientWorker : matchmake.replication.network.ClientWorker
{
    public ClientWorker()
    {
        UserAssignmentReceived += user => client_turnmanager?.AddUser(user.clientid, user.userid);
        On<Batch>(kInGameState, kSimulationMessageOfFixTurn, batch =>
        {
            client_turnmanager!.OnSimulationMessage(batch);
            logger!.AddMessage(batch);
        });
        On<EndCommandBatch>(kInGameState, kEndCommandBatch, end =>
        {
            client_turnmanager!.FinishedAllCommands(end.turn, end.turn_length);
            logger!.AddMessage(end);
        });
        On<StartATurn>(kInGameState, kStartATurnOfFixTurn, start => client_turnmanager!.StartATurn(start.turn, start.clientid, start.skip, false));
        On<StartRejoinSimulation>(kInGameState, kStartRejoinSimulationOfFixTurn,
            start => client_turnmanager!.NotifyStartRejoinSimulationMessage(start));
        On<RejoinSimulationMessage>(kInGameState, kRejoinSimulationMessageOfFixTurn,
            history => client_turnmanager!.NotifyRejoinSimulationMessage(history));
        On<Takeover>(kInGameState, kTakeoverOfFixTurn, takeover => client_turnmanager!.NotifyTakeover(takeover));
        // Members come and go during a game, but its players are settled.
        RoomInformationReceived += NoteLostPlayers;
        On<RoomInformation>(kInGameState, kRoomInformation, NoteLostPlayers);
        AddTransition(kInGameState, (int)kUserAssignment, kInGameState);
    }

    /// <summary>Whether another player has lost the connection. Their game may still come back.</summary>
    public bool has_lost_player { get; private set; }

    public Client? client_turnmanager { get; private set; }
    /// <summary>The batches and end notices received in the game; own batches are in it only when the relay echoes them.</summary>
    public Logger? logger { get; private set; }

    public override bool Init(Host? networkhost)
    {
        if (networkhost == null || !base.Init(networkhost)) return false;
        client_turnmanager = new();
        client_turnmanager.SendMessageRequired += OnSendMessageRequired;
        logger = new();
        return logger.Init();
    }

    public override bool Term()
    {
        logger?.Term();
        client_turnmanager?.Term();
        logger = null;
        client_turnmanager = null;
        return base.Term();
    }

    void NoteLostPlayers(RoomInformation room) => has_lost_player = room.userstate.Any(state => (state & kStateDisconnected) != 0);

    void OnSendMessageRequired(Message message) => SendMessage(message);
}
