namespace Zarvo.Engine;

/// <summary>A zip file of content.</summary>
public sealed class Bundle
{
    internal Bundle() { }

    public IReadOnlyList<string> Names => throw new NotImplementedException();
    public AssetRequest<T> Load<T>(string name) where T : class => throw new NotImplementedException();

    /// <summary>What was loaded lives on.</summary>
    public void Close() => throw new NotImplementedException();
}

public sealed class BundleRequest : Request
{
    internal BundleRequest() { }

    public Bundle? Value { get; internal set; }
    public string? Error { get; internal set; }
    public float Progress { get; internal set; }
}

/// <summary>Fetches bundles by address and 128-bit hash and keeps them on disk.</summary>
public static class BundleCache
{
    public static bool Ready => throw new NotImplementedException();
    /// <summary>In bytes; the oldest bundles make room.</summary>
    public static long Limit { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public static long Free => throw new NotImplementedException();

    public static bool Holds(string address, UInt128 hash) => throw new NotImplementedException();
    public static BundleRequest Fetch(string address, UInt128 hash) => throw new NotImplementedException();
    public static bool Clear() => throw new NotImplementedException();
}
