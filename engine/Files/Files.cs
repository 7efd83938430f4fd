namespace Zarvo.Engine;

/// <summary>Reads and writes whole files on another thread. Every call is answered in phase 1 of a later step, even when it failed.</summary>
public static class Files
{
    /// <summary>Reads a file; the answer is null when there is none, or when it could not be read.</summary>
    public static void Read(string path, Action<byte[]?> done) => Worker.Run(() =>
    {
        var data = SafeFile.Read(path);
        App.Post(() => done(data));
    });

    /// <summary>
    /// Writes a file as <see cref="SafeFile.Write"/> does. The data must not change until the answer. The program finishes waiting writes
    /// before it ends.
    /// </summary>
    public static void Write(string path, byte[] data, Action<bool>? done = null) => Worker.Run(() =>
    {
        var isWritten = true;
        try
        {
            SafeFile.Write(path, data);
        }
        catch (Exception e)
        {
            Log.Error($"{path} could not be written: {e.Message}");
            isWritten = false;
        }
        if (done != null) App.Post(() => done(isWritten));
    });

    /// <summary>
    /// Waits until everything that was asked for so far has been read or written. The answers still come in a later step. Returns whether
    /// the disk has taken all saved files.
    /// </summary>
    public static bool Finish()
    {
        Worker.Finish();
        return SafeFile.HoldsNothing;
    }
}
