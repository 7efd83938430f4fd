namespace Zarvo.Tests;

/// <summary>An empty folder that is deleted at the end of the test.</summary>
sealed class TemporaryFolder : IDisposable
{
    public string Path { get; } = Directory.CreateTempSubdirectory("zarvo-test-").FullName;

    public string File(string name) => System.IO.Path.Combine(Path, name);

    public void CopyFrom(string folder)
    {
        foreach (var file in Directory.GetFiles(folder, "*", SearchOption.AllDirectories))
        {
            var copy = new FileInfo(File(System.IO.Path.GetRelativePath(folder, file)));
            copy.Directory!.Create();
            System.IO.File.Copy(file, copy.FullName);
        }
    }

    public void Dispose() => Directory.Delete(Path, true);
}
