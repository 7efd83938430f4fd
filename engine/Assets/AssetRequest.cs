namespace Zarvo.Engine;

public sealed class AssetRequest<T> : Request where T : class
{
    internal AssetRequest(string path) => Path = path;

    public string Path { get; }

    /// <summary>Null until it is done, and when it failed.</summary>
    public T? Value { get; internal set; }
}
