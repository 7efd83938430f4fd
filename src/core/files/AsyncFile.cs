using System.Text;
using Zarvo.Engine;

namespace kx.platform.io;

/// <summary>
/// Reads or writes a whole file while the game goes on. The answer comes on the main thread at the start of a later step, whatever
/// becomes of the file, and the flags are cleared after it.
/// </summary>
public sealed class File
{
    bool reading_, writing_;

    public bool IsReading() => reading_;
    public bool IsWriting() => writing_;
    /// <summary>Whether the last write has reached the disk.</summary>
    public bool IsWritten { get; private set; }

    /// <summary>False for a file that is missing or empty: then no answer comes. The answer has no bytes when the file could not be read.</summary>
    public bool ReadAsync(string filename, Action<byte[]?> on_read_complete)
    {
        Morsk.Assert(filename != null, "invalid variables");
        var info = new FileInfo(filename);
        if (info.Exists ? info.Length == 0 : !SafeFile.Exists(filename)) return false;
        Morsk.Assert(!info.Exists || info.Length <= Array.MaxLength, "out of range");
        reading_ = true;
        Files.Read(filename, bytes =>
        {
            try { on_read_complete(bytes); }
            finally { reading_ = false; }
        });
        return true;
    }

    public bool WriteAsync(string filename, string text, Action? on_write_complete) =>
        WriteAsync(filename, Encoding.UTF8.GetBytes(text), on_write_complete);

    /// <summary>The answer also comes after a failure, whose reason is in the log.</summary>
    public bool WriteAsync(string filename, byte[] binary, Action? on_write_complete)
    {
        Morsk.Assert(filename != null && binary is { Length: > 0 }, "invalid variables");
        writing_ = true;
        Files.Write(filename, binary, written =>
        {
            IsWritten = written;
            try { on_write_complete?.Invoke(); }
            finally { writing_ = false; }
        });
        return true;
    }
}
