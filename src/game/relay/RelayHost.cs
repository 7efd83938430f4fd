using multiplay.debug;
using multiplay.matchmake.replication.network.message;

namespace multiplay.matchmake.replication.network;

/// <summary>Connects messages to whatever carries bytes; a lobby binds it to its room.</summary>
public sealed class Host
{
    bool initialized_;

    public delegate void SendBinaryEvent(byte[] binary, int binary_length);
    public delegate void OnRecvPacket(byte[] binary, int binary_length);

    public event OnRecvPacket? RecvPacketEvent;

    /// <summary>Where packets go. Without it they are dropped.</summary>
    public SendBinaryEvent? SendBinary { get; set; }

    public bool Init()
    {
        Debug.Assert(!initialized_, "do already initialized");
        initialized_ = true;
        return true;
    }

    public void Term() => initialized_ = false;

    public bool GetBinary(Message message, out byte[] binary, out int binary_length)
    {
        Debug.Assert(initialized_, "not initialized");
        binary = message.ToBinary();
        binary_length = binary.Length;
        return true;
    }

    /// <summary>Sends the message as one packet.</summary>
    /// <param name="name">The receiver, which is ignored: every packet goes to the whole room.</param>
    public bool SendMessage(Message message, string name)
    {
        GetBinary(message, out var binary, out var binary_length);
        SendBinary?.Invoke(binary, binary_length);
        return true;
    }

    public void NotifyRecvPacket(byte[] binary, int binary_length) => RecvPacketEvent?.Invoke(binary, binary_length);
}
