using kx.core;
using multiplay.debug;

namespace multiplay.matchmake.replication.network.message;

/// <summary>
/// What a client and the relay say to each other, and what a command log holds: a key word, a type and the payload of that type.
/// No length is stored, so only a reader that knows every type can walk a packet.
/// </summary>
public abstract class Message(Message.TType type)
{
    public const uint kHeaderKey = 0xDEADC0DE;
    public const int kHeaderSize = 8;

    public enum TType
    {
        kConnectComplete = -256, kConnectionLost = -255,
        kInvalid = 0, kServerHandshake, kClientHandshake, kServerHandshakeResponse, kAuthenticate, kAuthenticateResult, kChat, kReady,
        kGameSetup = 8, kUserAssignment, kFileTransferRequest, kFileTransferResponse, kFileTransferData, kFileTransferAck,
        kJoinSyncStart = 14, kLoadedGame, kGameStart, kEndCommandBatch, kSyncCheck, kSyncError,
        kSimulationMessage = 20, kJoin, kLeave, kRoomInformation,
        kSetGameOfFixTurn = 24, kStartATurnOfFixTurn, kEndATurnOfFixTurn, kSimulationMessageOfFixTurn,
        kStartARejoinOfFixTurn = 28, kEndARejoinOfFixTurn, kStartRejoinSimulationOfFixTurn, kRejoinSimulationMessageOfFixTurn,
        kTakeoverOfFixTurn = 32, kLast,
    }

    public TType type { get; private set; } = type;

    /// <summary>Reads the next message. Null for a wrong key word; throws for an unknown type and for a message that is cut short.</summary>
    public static Message? CreateMessage(BinaryStream? reader)
    {
        if (reader == null || reader.TakeUInt32() != kHeaderKey) return null;
        var message = Create((TType)reader.TakeInt32());
        message.OriginReadBinary(reader);
        return message;
    }

    public bool WriteBinary(BinaryStream? writer)
    {
        if (writer == null) return false;
        writer.WriteUInt32(kHeaderKey);
        writer.WriteInt32((int)type);
        OriginWriteBinary(writer);
        return true;
    }

    public bool ReadBinary(BinaryStream? reader)
    {
        if (reader == null) return false;
        reader.TakeUInt32();
        type = (TType)reader.TakeInt32();
        OriginReadBinary(reader);
        return true;
    }

    /// <summary>The length of the whole message, in bytes.</summary>
    public bool GetSize(out int size)
    {
        size = kHeaderSize + GetOriginSize();
        return true;
    }

    /// <summary>The whole message in an array of exactly its length.</summary>
    public byte[] ToBinary()
    {
        var binary = new byte[kHeaderSize + GetOriginSize()];
        var writer = new BinaryStream();
        writer.SetBinary(binary);
        WriteBinary(writer);
        return binary;
    }

    // The payload, which many types do not have.
    protected virtual int GetOriginSize() => 0;
    protected virtual void OriginWriteBinary(BinaryStream writer) { }
    protected virtual void OriginReadBinary(BinaryStream reader) { }

    /// <summary>Reads values whose count stood earlier in the message, after checking it against the bytes left.</summary>
    protected static T[] Take<T>(BinaryStream reader, int count, int width, Func<T> take)
    {
        Debug.Assert(count <= (reader.binary!.Length - reader.position) / width, "fatal!!!!!!!!!");
        var values = new T[Math.Max(count, 0)];
        for (var i = 0; i < values.Length; i++) values[i] = take();
        return values;
    }

    static Message Create(TType type) => type switch
    {
        TType.kServerHandshake => new ServerHandshake(),
        TType.kClientHandshake => new ClientHandshake(),
        TType.kServerHandshakeResponse => new ServerHandshakeResponse(),
        TType.kAuthenticate => new Authenticate(),
        TType.kAuthenticateResult => new AuthenticateResult(),
        TType.kChat => new Chat(),
        TType.kReady => new Ready(),
        TType.kGameSetup => new GameSetup(),
        TType.kUserAssignment => new UserAssignment(),
        TType.kJoinSyncStart => new JoinSyncStart(),
        TType.kLoadedGame => new LoadedGame(),
        TType.kGameStart => new GameStart(),
        TType.kEndCommandBatch => new EndCommandBatch(),
        TType.kSyncCheck => new SyncCheck(),
        TType.kSyncError => new SyncError(),
        TType.kSimulationMessage => new SimulationMessage(),
        TType.kRoomInformation => new RoomInformation(),
        TType.kSetGameOfFixTurn => new fix.SetGame(),
        TType.kStartATurnOfFixTurn => new fix.StartATurn(),
        TType.kEndATurnOfFixTurn => new fix.EndATurn(),
        TType.kSimulationMessageOfFixTurn => new fix.SimulationMessage(),
        TType.kStartARejoinOfFixTurn => new fix.StartARejoin(),
        TType.kEndARejoinOfFixTurn => new fix.EndARejoin(),
        TType.kStartRejoinSimulationOfFixTurn => new fix.StartRejoinSimulation(),
        TType.kRejoinSimulationMessageOfFixTurn => new fix.RejoinSimulationMessage(),
        TType.kTakeoverOfFixTurn => new fix.Takeover(),
        _ => throw new InvalidDataException("not support!!!!!!!!!"),
    };
}
