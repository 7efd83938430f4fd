namespace Zarvo.Engine;

/// <summary>The base of what is loaded by path and may have many users: pictures, sounds, models and so on.</summary>
public abstract class Asset
{
    public string Name { get; set; } = "";

    /// <summary>Whether it is shown in place of something that is missing.</summary>
    public bool IsStandIn { get; internal set; }

    /// <summary>Whether it was loaded by path, and so may have other users: <see cref="Destroy"/> leaves it alone.</summary>
    public bool IsShared { get; internal set; }

    /// <summary>Frees an asset that was copied or made by code.</summary>
    public void Destroy()
    {
        if (!IsShared) Free();
    }

    protected virtual void Free() { }
}

/// <summary>The contents of a file, unchanged.</summary>
public sealed class Bytes(byte[] data) : Asset
{
    public byte[] Data => data;
}
