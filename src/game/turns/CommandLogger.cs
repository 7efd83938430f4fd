using kx.core;
using kx.core.file;
using multiplay.debug;
using multiplay.matchmake.replication.network.message;
using Batch = multiplay.matchmake.replication.network.message.fix.SimulationMessage;

namespace multiplay.turnmanager.fix.turnbased;

/// <summary>The command history of a game. Its batches are all that a replay needs to show the game again.</summary>
public sealed class Logger
{
    const string kFormat = "REPLAY";

    List<Message>? messages_;
    int position_;

    public enum Keys { Message }

    /// <summary>The batches of commands among the messages, in order.</summary>
    public IEnumerable<Batch> batches => messages_?.OfType<Batch>() ?? [];

    public bool Init()
    {
        if (messages_ != null) return false;
        messages_ = [];
        return true;
    }

    public void Term() => messages_ = null;

    public bool AddMessage(Message? message)
    {
        if (message == null || messages_ == null) return false;
        messages_.Add(message);
        return true;
    }

    /// <summary>Rewinds <see cref="TakeMessage"/> to the first message.</summary>
    public void StartLogging() => position_ = 0;

    public Message? TakeMessage() => position_ < messages_?.Count ? messages_[position_++] : null;

    public void Clear()
    {
        position_ = 0;
        messages_?.Clear();
    }

    /// <summary>Writes the batches; other messages are left out.</summary>
    public bool CreateBinary([NotNullWhen(true)] out byte[]? binary)
    {
        binary = null;
        if (messages_ == null) return false;
        var exporter = new BinaryExporter();
        exporter.Init();
        exporter.SetHeader(kFormat, 0);
        foreach (var batch in batches)
        {
            var image = batch.ToBinary();
            exporter.AddByteArray((short)Keys.Message, image, image.Length);
        }
        return exporter.CreateBinary(out binary);
    }

    /// <summary>Replaces the log. False for bytes that are no log, whatever is wrong with them.</summary>
    public bool ImportBinary(byte[]? binary)
    {
        if (binary == null || messages_ == null) return false;
        Clear();
        return com.file.BinaryImporter.TryImport(kFormat, binary, OnReadBinaryElement);
    }

    bool OnReadBinaryElement(short tag, BinaryStream stream)
    {
        Debug.Assert(tag == (short)Keys.Message, "not support!!!!!!!!!");
        var reader = new BinaryStream();
        reader.SetBinary(stream.TakeByteArray());
        return AddMessage(Message.CreateMessage(reader) as SimulationMessage);
    }
}
