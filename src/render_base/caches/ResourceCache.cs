using kx.resource;
using resource;

namespace com.cache;

/// <summary>Assets that stay loaded from screen to screen, by their path.</summary>
public sealed class Resource : Component
{
    Set<string>? set_;

    public bool IsLoading() => set_?.IsLoading() ?? false;

    /// <summary>Loads an asset and keeps it. False when it is there already.</summary>
    public bool Add<U>(string? filename) where U : class =>
        filename != null && set_ != null && !set_.resources.ContainsKey(filename)
            && set_.Add<U>(filename, filename, ResourceErrorAction.Title) != null;

    public bool GetResource<U>(string filename, [NotNullWhen(true)] out Resource<U>? dst_resource) where U : class
    {
        dst_resource = null;
        return set_?.TryGet(filename, out dst_resource) ?? false;
    }

    public bool Delete(string? filename) => filename != null && (set_?.Delete(filename) ?? false);
    public bool AllDelete() => set_?.AllDelete() ?? false;

    protected override bool BeforeLoad()
    {
        set_ = new();
        return set_.Init();
    }

    protected override void Process() => set_?.Process();

    protected override void Term()
    {
        set_?.Term();
        set_ = null;
    }
}
