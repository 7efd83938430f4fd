using Zarvo.Engine;

namespace Qon.Library.Platform;

/// <summary>Where a capture goes when there is no network to post it to.</summary>
public static class CaptureFolder
{
    /// <summary>Writes it to the player's pictures. False when that fails.</summary>
    public static bool Save(PostDataType type, byte[] bytes)
    {
        var path = Path.Combine(Folders.Pictures, $"zarvo-{DateTime.Now:yyyyMMdd-HHmmss-fff}.{type.ToExtension()}");
        try
        {
            SafeFile.Write(path, bytes);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            kx.Log.Error(dna.LogChannel.kFile, $"{path} was not written: {e.Message}");
            return false;
        }
    }
}
