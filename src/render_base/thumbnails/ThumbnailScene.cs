using Zarvo.Engine;

namespace com.thumbnail;

/// <summary>
/// Something to take a picture of. It loads, plays until everything stands in its place, and then tells what to look at and from where.
/// Used once.
/// </summary>
public abstract class RenderScene : Component
{
    public const int kFallbackVersion = 1;

    /// <summary>No name: the picture is not kept as a file.</summary>
    public virtual bool GetCacheFilename(out string? filename)
    {
        filename = null;
        return true;
    }

    /// <summary>Of its content: with another one the picture is taken anew.</summary>
    public virtual bool GetVersion(out int version)
    {
        version = kFallbackVersion;
        return true;
    }

    /// <summary>False to be asked again in the next frame.</summary>
    public abstract bool Play();
    public abstract bool GetTarget([NotNullWhen(true)] out Node? target);
    public abstract bool GetCameraTransform(out Vec3 position, out Quaternion orientation);
    /// <summary>Valid from the end of the play on.</summary>
    public abstract bool IsValidCameraTransform(out bool isValid);
}
