using System.Threading.Channels;

namespace Zarvo.Server;

/// <summary>The frames that wait for one player's socket, limited in number and in bytes. One thread at a time may add.</summary>
sealed class Backlog
{
    /// <summary>The limits. They are large enough for the whole history of a battle.</summary>
    public const int MostFrames = 4096, MostBytes = 5 << 20;

    readonly Channel<byte[]> frames = Channel.CreateBounded<byte[]>(MostFrames);
    /// <summary>
    /// The lengths of the waiting frames in bytes, oldest first. Frames that were sent since the last call of Add are still counted.
    /// </summary>
    readonly Queue<int> lengths = [];
    int bytes;

    public ChannelReader<byte[]> Reader => frames.Reader;

    /// <summary>Adds a frame. When it exceeds a limit, the backlog is closed instead.</summary>
    public void Add(byte[] frame)
    {
        while (lengths.Count > frames.Reader.Count) bytes -= lengths.Dequeue();
        if (bytes + frame.Length > MostBytes || !frames.Writer.TryWrite(frame))
        {
            Close();
            return;
        }
        lengths.Enqueue(frame.Length);
        bytes += frame.Length;
    }

    /// <summary>Takes no more frames. Those that wait are still sent.</summary>
    public void Close() => frames.Writer.TryComplete();
}
