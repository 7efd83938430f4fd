namespace Zarvo.Engine;

/// <summary>The folders of the program. Saved and cached files lie in the data folder, which <see cref="StartOptions.Data"/> can name.</summary>
public static class Folders
{
    /// <summary>How many bytes must be free on the disk before a player begins.</summary>
    const int LeastRoom = 1 << 20;

    static string? data;
    static bool isPassing;
    static FolderLock? folderLock;

    /// <summary>The data folder, with everything that the program has saved.</summary>
    public static string Data => data ?? throw new InvalidOperationException("No app is running.");

    /// <summary>The data folder that is used when no start option names one: the system's place for this user's programs.</summary>
    public static string UsualData =>
        Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "zarvo");

    public static string Persistent => Path.Combine(Data, "saved");
    /// <summary>Holds tables and courses, and survives a restart of the computer.</summary>
    public static string Cache => Path.Combine(Data, "cache");
    /// <summary>
    /// Where the player finds pictures that the program has saved: among the system's pictures, or in the data folder if a start option has put
    /// that elsewhere.
    /// </summary>
    public static string Pictures => !IsWithin(Data, UsualData) ? Path.Combine(Data, "pictures")
        : Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.MyPictures, Environment.SpecialFolderOption.DoNotVerify), "Zarvo");

    /// <summary>The folder of the program itself, with the files that came with it.</summary>
    public static string Package => Path.TrimEndingDirectorySeparator(AppContext.BaseDirectory);

    /// <summary>Whether this is a folder that the program keeps for its own files, or lies in one.</summary>
    public static bool IsOwn(string folder) => IsWithin(folder, Data) || IsWithin(folder, Pictures);

    /// <summary>
    /// Opens the data folder: the one that a start option names, or <see cref="UsualData"/>. Without a player it is a new, empty folder for
    /// each run, so that all runs are equal and nobody's saved game is touched.
    /// </summary>
    internal static void Open(string? folder, bool hasPlayer)
    {
        isPassing = folder == null && !hasPlayer;
        if (isPassing) folder = Directory.CreateTempSubdirectory("zarvo-").FullName;
        folder ??= UsualData;
        try
        {
            folderLock = new(Path.GetFullPath(folder));
            if (hasPlayer) TestRoom(Path.Combine(folder, "room~"));
        }
        catch (Exception e) when (SafeFile.IsDiskError(e) && e is not FolderInUseException)
        {
            folderLock?.Dispose();
            throw new IOException($"Nothing can be saved in {folder}, so the program cannot start: {e.Message}");
        }
        data = Path.GetFullPath(folder);
    }

    internal static void Close()
    {
        folderLock?.Dispose();
        if (isPassing) Directory.Delete(Data, recursive: true);
        data = null;
    }

    static void TestRoom(string path)
    {
        using FileStream test = new(path, FileMode.Create, FileAccess.Write, FileShare.None, 0, FileOptions.DeleteOnClose);
        try { test.Write(new byte[LeastRoom]); }
        catch (IOException) { throw new IOException("The disk is full. Please make some room on it first."); }
    }

    static bool IsWithin(string folder, string outer)
    {
        // On Windows there is no relative path to another drive.
        var way = Path.GetRelativePath(outer, folder);
        return !Path.IsPathRooted(way) && way.Split(Path.DirectorySeparatorChar)[0] != "..";
    }
}
