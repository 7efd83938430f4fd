using System.Text;

/// <summary>Writes reports into the cache folder.</summary>
public static class OutputText
{
    /// <summary>False without a name or a text.</summary>
    public static bool Write(string? filename, string? text)
    {
        if (string.IsNullOrEmpty(filename) || string.IsNullOrEmpty(text)) return false;
        sample.FileUtility.SaveFile(Encoding.UTF8.GetBytes(text), kx.core.Path.GetRootPath(kx.core.Path.PathType.eTemporaryCache) + filename);
        return true;
    }
}
