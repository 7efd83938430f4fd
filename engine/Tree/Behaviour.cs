using System.Collections;

namespace Zarvo.Engine;

/// <summary>Something that a node is or does. Derived classes override the hooks that they need; only those are visited.</summary>
public abstract class Behaviour
{
    public Node Node => throw new NotImplementedException();

    /// <summary>Its own switch, apart from the node's <see cref="Node.Active"/>.</summary>
    public bool Enabled { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    /// <summary>Enabled, on a node that is active in the tree.</summary>
    public bool IsRunning => throw new NotImplementedException();

    public T Get<T>() where T : class => Node.Get<T>();
    public bool TryGet<T>([NotNullWhen(true)] out T? found) where T : class => Node.TryGet(out found);

    /// <summary>Does the first part at once and one more in each later step. Ends with its host, not while the host is inactive.</summary>
    public Routine Run(IEnumerator steps) => throw new NotImplementedException();

    public void Destroy() => throw new NotImplementedException();

    /// <summary>Once, when the node first becomes active in the tree.</summary>
    protected internal virtual void OnCreated() { }
    protected internal virtual void OnEnabled() { }
    /// <summary>Before the first update of any kind.</summary>
    protected internal virtual void OnStarted() { }
    protected internal virtual void Update() { }
    /// <summary>Exactly once a step, after every Update.</summary>
    protected internal virtual void FixedStep() { }
    /// <summary>After animators and particles.</summary>
    protected internal virtual void LateStep() { }
    protected internal virtual void OnDisabled() { }
    /// <summary>Only after OnCreated.</summary>
    protected internal virtual void OnDestroyed() { }

    /// <summary>An event of a clip that an animator on this node plays.</summary>
    protected internal virtual void OnClipEvent(ClipEvent e) { }

    /// <summary>For behaviours on a camera's node: what is set here holds for this very picture.</summary>
    protected internal virtual void BeforeRender(Camera camera) { }
    protected internal virtual void AfterRender(Camera camera) { }
}
