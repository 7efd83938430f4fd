namespace Zarvo.Engine;

/// <summary>Where files go. The first two lie below the data folder of <see cref="StartOptions.Data"/>.</summary>
public static class Folders
{
    static string data = "";

    /// <summary>What a start option names; otherwise the place that the system has for this user's programs.</summary>
    internal static string? Data
    {
        set => data = Path.GetFullPath(value ?? Path.Combine(
            Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "zarvo"));
    }

    static Folders() => Data = null;

    public static string Persistent => Path.Combine(data, "saved");
    /// <summary>Survives a restart of the computer: it holds tables and courses.</summary>
    public static string Cache => Path.Combine(data, "cache");
    /// <summary>What came with the program.</summary>
    public static string Package => Path.TrimEndingDirectorySeparator(AppContext.BaseDirectory);
}
