namespace Zarvo.Engine;

/// <summary>Takes pictures of the screen, for scripts and tests.</summary>
/// <param name="folder">Null when the program was started without one.</param>
sealed class PictureFolder(string? folder)
{
    readonly List<string> names = [];

    /// <summary>Of this step.</summary>
    public bool AreWanted => names.Count > 0;

    public void Add(string name) => names.Add(name);

    /// <summary>Once the screen is drawn.</summary>
    public void Write()
    {
        if (names.Count == 0) return;
        var png = Graphics.Read(new(0, 0, Screen.RealWidth, Screen.RealHeight)).ToPng();
        foreach (var name in names)
        {
            if (folder is null || !SafeFile.TryResolve(folder, name + ".png", out var path))
            {
                Log.Error($"There is no folder for the picture \"{name}\".");
                continue;
            }
            try
            {
                Directory.CreateDirectory(Path.GetDirectoryName(path)!);
                File.WriteAllBytes(path, png);
            }
            catch (Exception e) when (SafeFile.IsDiskError(e)) { Log.Error($"{path} could not be written: {e.Message}"); }
        }
        names.Clear();
    }
}
