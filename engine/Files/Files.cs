namespace Zarvo.Engine;

/// <summary>Whole files, read and written on a worker. Every call is answered, in phase 1 of a later step, also on failure.</summary>
public static class Files
{
    /// <summary>Null when there is no such file, or it could not be read.</summary>
    public static void Read(string path, Action<byte[]?> done) => throw new NotImplementedException();

    /// <summary>Goes to a new file, is flushed and then renamed. Waiting writes are finished before the program ends.</summary>
    public static void Write(string path, byte[] data, Action<bool>? done = null) => throw new NotImplementedException();
}
