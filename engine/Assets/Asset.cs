namespace Zarvo.Engine;

/// <summary>Something with a path that many may share.</summary>
public abstract class Asset
{
    public string Name { get; set; } = "";

    /// <summary>Shown in place of something that is missing.</summary>
    public bool IsStandIn { get; internal set; }

    /// <summary>Loaded by path, and so shared: <see cref="Destroy"/> leaves it alone.</summary>
    public bool IsShared { get; internal set; }

    /// <summary>Frees a copy or anything made by code.</summary>
    public void Destroy()
    {
        if (!IsShared) Free();
    }

    protected virtual void Free() { }
}

/// <summary>A file as it is.</summary>
public sealed class Bytes(byte[] data) : Asset
{
    public byte[] Data => data;
}
