using System.Threading.Channels;

namespace Zarvo.Server;

/// <summary>The frames that wait for one player's socket, limited in number and in bytes. One thread at a time may add.</summary>
sealed class Backlog
{
    /// <summary>The whole history of a battle fits.</summary>
    public const int MostFrames = 4096, MostBytes = 5 << 20;

    readonly Channel<byte[]> frames = Channel.CreateBounded<byte[]>(MostFrames);
    /// <summary>Of the frames that were still waiting at the last look, oldest first.</summary>
    readonly Queue<int> lengths = [];
    int bytes;

    public ChannelReader<byte[]> Reader => frames.Reader;

    /// <summary>A frame that does not fit closes the backlog instead.</summary>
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

    /// <summary>The reader ends after the frames that wait.</summary>
    public void Close() => frames.Writer.TryComplete();
}
