using kx.core;
using multiplay.debug;
using multiplay.matchmake.replication.network.message;
using static multiplay.matchmake.replication.network.message.Message.TType;

namespace multiplay.matchmake.replication.network;

public interface IClientWorker;

/// <summary>The states through which a room of the relay goes.</summary>
public static class Server
{
    public enum TState { kUnconnected, kPreGame, kLoading, kInGame, kPostGame }
}

/// <summary>Reads the packets of the relay and follows a room up to the start of its game. One worker serves one battle.</summary>
public class ClientWorker : Fsm, IClientWorker
{
    /// <summary>The longest packet that is read, in bytes: a full piece of history fits.</summary>
    public const int kCapacityPacket = 128 * 1024;
    protected const int kPreGameState = 5, kInGameState = 8;

    matchmake.network.session.Client? session_;

    public event Action<GameSetup>? OnGameSetup;
    public event Action? OnGameStart;
    public event Action<UserAssignment>? UserAssignmentReceived;
    public event Action<RoomInformation>? RoomInformationReceived;

    public ClientWorker()
    {
        On<GameSetup>(kPreGameState, kGameSetup, message => OnGameSetup?.Invoke(message));
        On<UserAssignment>(kPreGameState, kUserAssignment, message => UserAssignmentReceived?.Invoke(message));
        On<GameStart>(kPreGameState, kGameStart, _ => OnGameStart?.Invoke(), kInGameState);
        On<RoomInformation>(kPreGameState, kRoomInformation, message => RoomInformationReceived?.Invoke(message));
        SetFirstState(kPreGameState);
    }

    public Host? networkhost { get; private set; }

    public virtual bool Init(Host? networkhost)
    {
        Debug.Assert(networkhost != null, "invalid variables");
        Debug.Assert(session_ == null, "Do already initialized");
        this.networkhost = networkhost;
        networkhost.RecvPacketEvent += OnRecvPacket;
        session_ = new() { networkhost = networkhost };
        return session_.Init(this);
    }

    public virtual bool Term()
    {
        networkhost?.RecvPacketEvent -= OnRecvPacket;
        session_?.Term();
        networkhost = null;
        session_ = null;
        return true;
    }

    public override bool SendMessage(Message message)
    {
        Debug.Assert(session_ != null);
        Logging.Log($"SendMessage: type = {message.type}");
        return session_.SendMessage(message);
    }

    public void PostReady() => SendMessage(new Ready());

    /// <summary>Throws for a message that has no place in the current state.</summary>
    public bool HandleMessage(Message message)
    {
        Logging.Log($"HandleMessageReceive: {message.type} / {current_state}");
        return Update((int)message.type, message);
    }

    /// <summary>Handles the messages of a packet in order. The first bad one is logged and ends the packet.</summary>
    public void OnRecvPacket(byte[] binary, int binary_length)
    {
        try
        {
            Debug.Assert(binary_length is > 0 and <= kCapacityPacket, "invalid variables");
            var reader = new BinaryStream();
            reader.SetBinary(binary[..binary_length]);
            while (reader.position < binary_length)
                HandleMessage(Message.CreateMessage(reader) ?? throw new InvalidDataException("wrong key word"));
        }
        catch (Exception error)
        {
            kx.Log.Error(kx.Log.kMultiplayChannel, $"A packet of the relay was dropped: {error.Message}");
        }
    }

    /// <summary>Adds the transition for one type of message; without a next state, the state stays.</summary>
    protected void On<T>(int state, Message.TType type, Action<T> handle, int? next_state = null) where T : Message =>
        AddTransition(state, (int)type, next_state ?? state, (_, ev) =>
        {
            handle((T)ev.param!);
            return true;
        });
}
