namespace Zarvo.Engine;

/// <summary>Done in phase 1 of the next step at the earliest.</summary>
public sealed class AssetRequest<T> : Request where T : class
{
    internal AssetRequest(string path) => Path = path;

    public string Path { get; }

    /// <summary>Null until it is done, and when it failed.</summary>
    public T? Value { get; private set; }

    /// <summary>At once when it is done, for those who cannot wait for their own turn.</summary>
    public event Action? Finished;

    internal void Finish(T? value)
    {
        (Value, Done, Failed) = (value, true, value is null);
        Guard.Raise(Finished, Path);
    }
}
