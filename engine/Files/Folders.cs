namespace Zarvo.Engine;

/// <summary>Where files go. The first two lie below the data folder of <see cref="StartOptions.Data"/>.</summary>
public static class Folders
{
    static string? data;
    static bool isPassing;
    static FolderLock? folderLock;

    static string Data => data ?? throw new InvalidOperationException("No app is running.");

    /// <summary>The data folder that the system has for this user, where no start option names another.</summary>
    public static string UsualData =>
        Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "zarvo");

    public static string Persistent => Path.Combine(Data, "saved");
    /// <summary>Survives a restart of the computer: it holds tables and courses.</summary>
    public static string Cache => Path.Combine(Data, "cache");
    /// <summary>What came with the program.</summary>
    public static string Package => Path.TrimEndingDirectorySeparator(AppContext.BaseDirectory);

    /// <summary>
    /// The folder that a start option names, or the place that the system has for this user's programs. Without a player there
    /// is a new, empty one for each run, so that runs are equal and nobody's game is touched.
    /// </summary>
    internal static void Open(string? folder, bool hasPlayer)
    {
        isPassing = folder == null && !hasPlayer;
        if (isPassing) folder = Directory.CreateTempSubdirectory("zarvo-").FullName;
        folder ??= UsualData;
        folderLock = new(Path.GetFullPath(folder));
        data = Path.GetFullPath(folder);
    }

    internal static void Close()
    {
        folderLock?.Dispose();
        if (isPassing) Directory.Delete(Data, recursive: true);
        data = null;
    }
}
