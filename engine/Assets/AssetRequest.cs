namespace Zarvo.Engine;

/// <summary>An asset that is being loaded. It is done in phase 1 of the next step at the earliest.</summary>
public sealed class AssetRequest<T> : Request where T : class
{
    internal AssetRequest(string path) => Path = path;

    public string Path { get; }

    /// <summary>The asset; null until the request is done, and when it failed.</summary>
    public T? Value { get; private set; }

    /// <summary>Raised as soon as the request is done.</summary>
    public event Action? Finished;

    internal void Finish(T? value)
    {
        Value = value;
        Done = true;
        Failed = value is null;
        Guard.Raise(Finished, Path);
    }
}
