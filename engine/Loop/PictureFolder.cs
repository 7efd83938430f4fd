namespace Zarvo.Engine;

/// <summary>Saves pictures of the screen, for scripts and tests.</summary>
/// <param name="folder">Null when the program was started without one.</param>
sealed class PictureFolder(string? folder)
{
    readonly List<string> names = [];

    /// <summary>Whether a picture of this step is to be saved.</summary>
    public bool AreWanted => names.Count > 0;

    public void Add(string name) => names.Add(name);

    /// <summary>Saves the pictures that were asked for in this step. Called after the screen has been drawn.</summary>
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
