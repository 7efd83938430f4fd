namespace Zarvo.Tests;

/// <summary>An empty folder that is deleted at the end of the test.</summary>
sealed class TemporaryFolder : IDisposable
{
    public string Path { get; } = Directory.CreateTempSubdirectory("zarvo-test-").FullName;

    public string File(string name) => System.IO.Path.Combine(Path, name);

    public void CopyFrom(string folder) => Copy(folder, Path);

    /// <summary>Copies these files of a folder, or all except for the locks of a running program.</summary>
    public static void Copy(string folder, string to, IEnumerable<string>? files = null)
    {
        foreach (var file in files ?? Directory.GetFiles(folder, "*", SearchOption.AllDirectories))
        {
            if (file.EndsWith("lock")) continue;
            var copy = new FileInfo(System.IO.Path.Combine(to, System.IO.Path.GetRelativePath(folder, file)));
            copy.Directory!.Create();
            System.IO.File.Copy(file, copy.FullName, overwrite: true);
        }
    }

    public void Dispose() => Directory.Delete(Path, true);
}
