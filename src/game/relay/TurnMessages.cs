using kx.core;

namespace multiplay.matchmake.replication.network.message.fix;

// The messages of a game in which one client at a time is active. Payloads are written in the order of the fields.

/// <summary>A client is ready for the first turn.</summary>
public sealed class SetGame() : Message(TType.kSetGameOfFixTurn);

/// <summary>A client has seen the end of the shot and waits for the next turn.</summary>
public sealed class EndATurn() : Message(TType.kEndATurnOfFixTurn);

/// <summary>A returning client has caught up.</summary>
public sealed class EndARejoin() : Message(TType.kEndARejoinOfFixTurn);

/// <summary>Makes a client the active one from the given turn on.</summary>
public sealed class StartATurn() : Message(TType.kStartATurnOfFixTurn)
{
    public long clientid;
    public uint turn;
    public bool skip;

    protected override int GetOriginSize() => 13;

    protected override void OriginWriteBinary(BinaryStream writer)
    {
        writer.WriteInt64(clientid);
        writer.WriteUInt32(turn);
        writer.WriteBool(skip);
    }

    protected override void OriginReadBinary(BinaryStream reader)
    {
        clientid = reader.TakeInt64();
        turn = reader.TakeUInt32();
        skip = reader.TakeBool();
    }
}

/// <summary>A batch of the active client's commands. Its receivers may run the turns below <see cref="end_turn"/>.</summary>
public sealed class SimulationMessage() : message.SimulationMessage(TType.kSimulationMessageOfFixTurn)
{
    public uint end_turn;

    /// <summary>Whether a command comes from the player of this batch and runs within its turns.</summary>
    public bool Fits(simulation.Command command) =>
        (command.clientid, command.userid) == (clientid, userid) && command.turn >= turn && command.turn <= end_turn;

    protected override int GetOriginSize() => base.GetOriginSize() + 4;

    protected override void OriginWriteBinary(BinaryStream writer)
    {
        base.OriginWriteBinary(writer);
        writer.WriteUInt32(end_turn);
    }

    protected override void OriginReadBinary(BinaryStream reader)
    {
        base.OriginReadBinary(reader);
        end_turn = reader.TakeUInt32();
    }
}

/// <summary>A returning client asks for the history of the game.</summary>
public sealed class StartARejoin() : Message(TType.kStartARejoinOfFixTurn)
{
    public uint start_turn;

    protected override int GetOriginSize() => 4;
    protected override void OriginWriteBinary(BinaryStream writer) => writer.WriteUInt32(start_turn);
    protected override void OriginReadBinary(BinaryStream reader) => start_turn = reader.TakeUInt32();
}

/// <summary>Tells a returning client up to which turn it has to catch up.</summary>
public sealed class StartRejoinSimulation() : Message(TType.kStartRejoinSimulationOfFixTurn)
{
    public uint start_turn, end_turn;

    protected override int GetOriginSize() => 8;

    protected override void OriginWriteBinary(BinaryStream writer)
    {
        writer.WriteUInt32(start_turn);
        writer.WriteUInt32(end_turn);
    }

    protected override void OriginReadBinary(BinaryStream reader)
    {
        start_turn = reader.TakeUInt32();
        end_turn = reader.TakeUInt32();
    }
}

/// <summary>A piece of the game's history, written by the relay: starts of turns and batches, as whole messages back to back.</summary>
public sealed class RejoinSimulationMessage() : Message(TType.kRejoinSimulationMessageOfFixTurn)
{
    public uint start_turn, end_turn;
    /// <summary>How many bytes of <see cref="binary"/> hold messages.</summary>
    public ushort binary_message_length;
    public byte[] binary = [];

    protected override int GetOriginSize() => 12 + binary.Length;

    protected override void OriginWriteBinary(BinaryStream writer)
    {
        writer.WriteUInt32(start_turn);
        writer.WriteUInt32(end_turn);
        writer.WriteUInt16(checked((ushort)binary.Length));
        writer.WriteUInt16(binary_message_length);
        foreach (var value in binary) writer.WriteByte(value);
    }

    protected override void OriginReadBinary(BinaryStream reader)
    {
        start_turn = reader.TakeUInt32();
        end_turn = reader.TakeUInt32();
        var binary_length = reader.TakeUInt16();
        binary_message_length = reader.TakeUInt16();
        binary = Take(reader, binary_length, 1, reader.TakeByte);
    }
}

/// <summary>Tells a client at which turn it goes on for the active one, who has left.</summary>
public sealed class Takeover() : Message(TType.kTakeoverOfFixTurn)
{
    public uint last_turn;

    protected override int GetOriginSize() => 4;
    protected override void OriginWriteBinary(BinaryStream writer) => writer.WriteUInt32(last_turn);
    protected override void OriginReadBinary(BinaryStream reader) => last_turn = reader.TakeUInt32();
}
