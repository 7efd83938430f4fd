namespace Zarvo.Engine;

/// <summary>Where files go. The first two lie below the data folder of <see cref="StartOptions.Data"/>.</summary>
public static class Folders
{
    public static string Persistent => throw new NotImplementedException();
    /// <summary>Survives a restart of the computer: it holds tables and courses.</summary>
    public static string Cache => throw new NotImplementedException();
    /// <summary>What came with the program.</summary>
    public static string Package => throw new NotImplementedException();
}
