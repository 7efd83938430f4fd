/*
 * Gives each room message its payload on top of Message, which writes the key word and the type
 * and then calls OriginWriteBinary. GetOriginSize has to equal the number of bytes written,
 * because ToBinary allocates its array from it beforehand. OriginReadBinary has to take the fields
 * in the order of writing, because nothing in the packet marks where a field begins. When a packet
 * is read, Message.Create picks the class by its type, so a new class needs an arm there besides
 * its TType value. SimulationMessage is also the base of the batch used in turn games, so changing
 * its payload changes that one too.
 */
using kx.core;

namespace multiplay.matchmake.replication.network.message;

// The messages that every room of the relay knows, whatever its way of taking turns. Payloads are written in the order of the fields.

public sealed class ServerHandshake() : Message(TType.kServerHandshake);
/// <summary>
/// Overrides no payload method, so the whole packet is the 8 header bytes and the type alone
/// carries the meaning.
/// </summary>
public sealed class ClientHandshake() : Message(TType.kClientHandshake);
public sealed class ServerHandshakeResponse() : Message(TType.kServerHandshakeResponse);
public sealed class Authenticate() : Message(TType.kAuthenticate);
public sealed class AuthenticateResult() : Message(TType.kAuthenticateResult);
public sealed class Chat() : Message(TType.kChat);
public sealed class Ready() : Message(TType.kReady);
public sealed class JoinSyncStart() : Message(TType.kJoinSyncStart);
public sealed class LoadedGame() : Message(TType.kLoadedGame);
public sealed class GameStart() : Message(TType.kGameStart);
public sealed class SyncCheck() : Message(TType.kSyncCheck);
public sealed class SyncError() : Message(TType.kSyncError);

/// <summary>Tells the order in which the clients play.</summary>
public sealed class GameSetup() : Message(TType.kGameSetup)
{
    public long[] order { get; set; } = [];

    /// <summary>
    /// 4 bytes for the element count and 8 for each id: an order of 3 clients takes 28.
    /// </summary>
    protected override int GetOriginSize() => 4 + 8 * order.Length;
    protected override void OriginWriteBinary(BinaryStream writer) => writer.WriteInt64(order);
    protected override void OriginReadBinary(BinaryStream reader) => order = reader.TakeInt64Array();
}

/// <summary>Introduces the player of one client to the room.</summary>
public sealed class UserAssignment() : Message(TType.kUserAssignment)
{
    public string name = "";
    public long clientid;
    /// <summary>
    /// userid takes 4 bytes here, while SimulationMessage carries its userid in 8.
    /// </summary>
    public int userid, characterid, teamid, rank;
    public short rating;
    public byte grade, nationalflag;
    public int temporary1, temporary2, temporary3, temporary4;

    /// <summary>
    /// 44 bytes of numbers, plus 4 for the string's own overhead and 2 for each character: the name
    /// "Anna" gives 56, and 64 with the header.
    /// </summary>
    protected override int GetOriginSize() => 48 + 2 * name.Length;

    protected override void OriginWriteBinary(BinaryStream writer)
    {
        writer.WriteString(name);
        writer.WriteInt64(clientid);
        foreach (var value in (ReadOnlySpan<int>)[userid, characterid, teamid, rank]) writer.WriteInt32(value);
        writer.WriteInt16(rating);
        writer.WriteByte(grade);
        writer.WriteByte(nationalflag);
        foreach (var value in (ReadOnlySpan<int>)[temporary1, temporary2, temporary3, temporary4]) writer.WriteInt32(value);
    }

    protected override void OriginReadBinary(BinaryStream reader)
    {
        name = reader.TakeString();
        clientid = reader.TakeInt64();
        userid = reader.TakeInt32();
        characterid = reader.TakeInt32();
        teamid = reader.TakeInt32();
        rank = reader.TakeInt32();
        rating = reader.TakeInt16();
        grade = reader.TakeByte();
        nationalflag = reader.TakeByte();
        temporary1 = reader.TakeInt32();
        temporary2 = reader.TakeInt32();
        temporary3 = reader.TakeInt32();
        temporary4 = reader.TakeInt32();
    }
}

/// <summary>Describes a room and its members; both lists have one entry for each of them.</summary>
public sealed class RoomInformation() : Message(TType.kRoomInformation)
{
    public string name = "";
    public int playermax, playercnt, battleid, stage, seed;
    public long[] clientidlist = [];
    /// <summary>
    /// Each state is a set of flags; the client worker tests one of them to notice players who lost
    /// the connection.
    /// </summary>
    public byte[] userstate = [];

    /// <summary>
    /// 20 bytes for the five numbers, 4 for the string's overhead, and 9 for each member: 8 for the
    /// id and 1 for the state. A negative playercnt adds nothing, just as the loops below then
    /// write nothing.
    /// </summary>
    protected override int GetOriginSize() => 24 + 2 * name.Length + 9 * Math.Max(playercnt, 0);

    protected override void OriginWriteBinary(BinaryStream writer)
    {
        writer.WriteString(name);
        foreach (var value in (ReadOnlySpan<int>)[playermax, playercnt, battleid, stage, seed]) writer.WriteInt32(value);
        // playercnt rules here, not the array lengths: both lists need at least that many entries
        // or the indexing throws, and entries beyond it are not sent.
        for (var i = 0; i < playercnt; i++) writer.WriteInt64(clientidlist[i]);
        for (var i = 0; i < playercnt; i++) writer.WriteByte(userstate[i]);
    }

    protected override void OriginReadBinary(BinaryStream reader)
    {
        name = reader.TakeString();
        playermax = reader.TakeInt32();
        playercnt = reader.TakeInt32();
        battleid = reader.TakeInt32();
        stage = reader.TakeInt32();
        seed = reader.TakeInt32();
        // playercnt has to be read before the lists, which carry no count of their own. Each Take
        // checks it against the bytes left at that moment: with 3 members and 27 bytes left, 27 /
        // 8 allows 3 ids, and the remaining 3 bytes allow 3 states.
        clientidlist = Take(reader, playercnt, 8, reader.TakeInt64);
        userstate = Take(reader, playercnt, 1, reader.TakeByte);
    }
}

/// <summary>Says that all commands below a turn have been sent.</summary>
public sealed class EndCommandBatch() : Message(TType.kEndCommandBatch)
{
    public long clientid;
    public uint turn, turn_length;

    /// <summary>
    /// 8 bytes for clientid and 4 for each of the two turn numbers.
    /// </summary>
    protected override int GetOriginSize() => 16;

    protected override void OriginWriteBinary(BinaryStream writer)
    {
        writer.WriteInt64(clientid);
        writer.WriteUInt32(turn);
        writer.WriteUInt32(turn_length);
    }

    protected override void OriginReadBinary(BinaryStream reader)
    {
        clientid = reader.TakeInt64();
        turn = reader.TakeUInt32();
        turn_length = reader.TakeUInt32();
    }
}

/// <summary>Carries the commands of one client, back to back, from the given turn on.</summary>
public class SimulationMessage : Message
{
    public long clientid, userid;
    public uint turn;
    public byte[] command_binary = [];

    public SimulationMessage() : base(TType.kSimulationMessage) { }
    /// <summary>
    /// Lets a derived batch travel under its own type while it reuses this payload.
    /// </summary>
    protected SimulationMessage(TType type) : base(type) { }

    public int command_binary_length => command_binary.Length;

    /// <summary>
    /// 20 bytes for the ids and the turn, 4 for the count that precedes the commands, then the
    /// commands. The derived batch adds its own 4 bytes to this and writes them after this payload.
    /// </summary>
    protected override int GetOriginSize() => 24 + command_binary.Length;

    protected override void OriginWriteBinary(BinaryStream writer)
    {
        writer.WriteInt64(clientid);
        writer.WriteInt64(userid);
        writer.WriteUInt32(turn);
        writer.WriteByte(command_binary);
    }

    protected override void OriginReadBinary(BinaryStream reader)
    {
        clientid = reader.TakeInt64();
        userid = reader.TakeInt64();
        turn = reader.TakeUInt32();
        command_binary = reader.TakeByteArray();
    }
}
