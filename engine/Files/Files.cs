namespace Zarvo.Engine;

/// <summary>Whole files, read and written on a worker. Every call is answered, in phase 1 of a later step, also on failure.</summary>
public static class Files
{
    /// <summary>Null when there is no such file, or it could not be read.</summary>
    public static void Read(string path, Action<byte[]?> done) => Worker.Run(() =>
    {
        var data = SafeFile.Read(path);
        App.Post(() => done(data));
    });

    /// <summary>
    /// See <see cref="SafeFile.Write"/>. The data must not change until the answer. Waiting writes are finished before the
    /// program ends.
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

    /// <summary>Waits until the disk has everything that was asked for so far. The answers still come in a later step.</summary>
    public static void Finish() => Worker.Finish();
}
