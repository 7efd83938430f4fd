using kx.core;

namespace multiplay.matchmake.replication.network.simulation;

/// <summary>The game as a turn manager sees it.</summary>
public interface ISystem
{
    /// <summary>Advances the game by one turn, after that turn's commands have been handed out.</summary>
    void Update(uint turn_length);
}

/// <summary>Makes the game's commands from their bytes.</summary>
public interface IGenerator
{
    Command[]? CreateCommands(byte[]? binary, int binary_length);
}

/// <summary>What every turn command begins with: what it is, when it runs and who posted it.</summary>
public class Command
{
    public int type { get; set; } = -1;
    public uint turn { get; set; }
    public long clientid { get; set; }
    public long userid { get; set; }

    public virtual bool WriteBinary([NotNullWhen(true)] BinaryStream? writer)
    {
        if (writer == null) return false;
        writer.WriteInt32(type);
        writer.WriteUInt32(turn);
        writer.WriteInt64(clientid);
        writer.WriteInt64(userid);
        return true;
    }

    public virtual bool ReadBinary([NotNullWhen(true)] BinaryStream? reader)
    {
        if (reader == null) return false;
        type = reader.TakeInt32();
        turn = reader.TakeUInt32();
        clientid = reader.TakeInt64();
        userid = reader.TakeInt64();
        return true;
    }

    public virtual int GetBinaryLength() => 24;

    /// <summary>Copies this command into the other one, which must be of the same class.</summary>
    public void CopyFrom(Command other)
    {
        if (other.GetType() != GetType()) throw new InvalidCastException($"{GetType()} cannot be copied into {other.GetType()}");
        var stream = new BinaryStream();
        stream.SetBinary(new byte[GetBinaryLength()]);
        WriteBinary(stream);
        stream.Seek(0, BinaryStream.SeekOrigins.Begin);
        other.ReadBinary(stream);
    }
}
