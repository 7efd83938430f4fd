using Zarvo.Engine;

namespace Qon.Library.Platform;

/// <summary>Where a capture goes when there is no network to post it to.</summary>
public static class CaptureFolder
{
    /// <summary>Writes it to the player's folder and returns its path; null when that fails.</summary>
    public static string? Save(PostDataType type, byte[] bytes)
    {
        var path = Path.Combine(Folders.Persistent, "captures", $"zarvo-{DateTime.Now:yyyyMMdd-HHmmss-fff}.{type.ToExtension()}");
        try
        {
            SafeFile.Write(path, bytes);
            return path;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            kx.Log.Error(dna.LogChannel.kFile, $"{path} was not written: {e.Message}");
            return null;
        }
    }
}
