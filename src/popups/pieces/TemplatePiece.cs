using com.gui;
using kx.resource;
using Zarvo.Engine;

namespace com.hud.popup;

/// <summary>What frames, headers, contents and the filter share: each starts by loading one template and making a copy of it.</summary>
public abstract class TemplatePiece : Component
{
    protected Node? _root;

    Instance<Node>? _template;

    /// <summary>Its key in the set that owns it.</summary>
    public uint Id { get; set; }

    /// <summary>Where the copy lies while no popup shows it; null is the top of the world.</summary>
    internal Node? Shelf { get; set; }

    /// <summary>Whether it has started and has not ended.</summary>
    internal bool IsReady => _root != null && IsInitialized();

    private protected abstract string TemplatePath { get; }

    /// <summary>Takes what it needs from the new copy; false fails the start.</summary>
    private protected abstract bool InitializeView(Node root);

    private protected bool Require<T>([NotNullWhen(true)] out T? part, string message) where T : class =>
        _root!.TryGet(out part) || UiLog.Fail($"{message}: {typeof(T).Name} in {TemplatePath}");

    /// <summary>Moves the copy into a place of a frame.</summary>
    private protected bool Connect(RectNode? locale)
    {
        if (!IsReady) return false;
        if (locale == null) return UiLog.Fail("Failed to get the locale");
        _root!.SetParent(locale, keepWorld: false);
        return true;
    }

    private protected bool Disconnect()
    {
        if (IsReady && _root.Exists()) _root.SetParent(Shelf, keepWorld: false);
        return IsReady;
    }

    protected override bool SetupPhase() =>
        AddPhase(PhaseCategories.Initialize, LoadResourcePhase) && AddPhase(PhaseCategories.Initialize, InitializeRootPhase);

    protected override void Term()
    {
        Api.BehaviourDestroy(_root);
        Api.DisposeInstance(_template);
        _root = null;
        _template = null;
    }

    bool LoadResourcePhase(float time_step, out bool completed)
    {
        _template ??= Api.LoadRequest<Node>(TemplatePath, ResourceErrorAction.Title, null);
        completed = _template is { load_finish: true };
        return _template != null || UiLog.Fail($"failed to load resource: {TemplatePath}");
    }

    bool InitializeRootPhase(float time_step, out bool completed)
    {
        _root = (_template!.resource_object?.asset as Node)?.Copy(Shelf);
        return completed = _root == null ? UiLog.Fail($"failed to load resource: {TemplatePath}") : InitializeView(_root);
    }
}
