using System.Collections;

namespace Zarvo.Engine;

/// <summary>Something that a node is or does. Derived classes override the hooks that they need; only those are visited.</summary>
public abstract class Behaviour
{
    Node? node;
    bool isEnabled = true;
    bool isCreated, isStarted, awaitsStart, isDoomed;
    /// <summary>OnEnabled was called, and OnDisabled not yet.</summary>
    bool isTold;

    public Node Node => node ?? throw new InvalidOperationException($"This {GetType().Name} is on no node yet.");

    /// <summary>Its own switch, apart from the node's <see cref="Node.Active"/>.</summary>
    public bool Enabled
    {
        get => isEnabled;
        set
        {
            if (value == isEnabled || Missing.Report(this)) return;
            isEnabled = value;
            Tree.Version++;
            Switch();
            CallHooks();
        }
    }

    /// <summary>Enabled, on a node that is active in the tree, and not destroyed.</summary>
    public bool IsRunning { get; private set; }

    public T Get<T>() where T : class => Node.Get<T>();
    public bool TryGet<T>([NotNullWhen(true)] out T? found) where T : class => Node.TryGet(out found);

    /// <summary>Does the first part at once and one more in each later step. Ends with its host, not while the host is inactive.</summary>
    public Routine Run(IEnumerator steps) => App.Current.Routines.Start(this, steps);

    public void StopRoutines() => App.Current.Routines.StopAll(this);

    /// <summary>Stops it at once; it leaves at the end of the step.</summary>
    public void Destroy()
    {
        if (isDoomed || IsGone) return;
        isDoomed = true;
        Tree.Version++;
        Switch();
        if (App.IsRunning) App.Current.Tree.Leave(this);
        else Leave();
    }

    /// <summary>Once, when the node first becomes active in the tree.</summary>
    protected virtual void OnCreated() { }
    protected virtual void OnEnabled() { }
    /// <summary>Before the first update of any kind.</summary>
    protected virtual void OnStarted() { }
    protected virtual void Update() { }
    /// <summary>Exactly once a step, after every Update.</summary>
    protected virtual void FixedStep() { }
    /// <summary>After animators and particles.</summary>
    protected virtual void LateStep() { }
    protected virtual void OnDisabled() { }
    /// <summary>Only after OnCreated.</summary>
    protected virtual void OnDestroyed() { }

    /// <summary>An event of a clip that an animator on this node plays.</summary>
    protected virtual void OnClipEvent(ClipEvent e) { }

    /// <summary>For behaviours on a camera's node: what is set here holds for this very picture.</summary>
    protected virtual void BeforeRender(Camera camera) { }
    protected virtual void AfterRender(Camera camera) { }

    /// <summary>
    /// For the engine's own classes: <see cref="IsRunning"/> has changed. Comes before any hook, and at once when something is
    /// destroyed. A derived class of the game that overrides the hooks cannot lose it.
    /// </summary>
    private protected virtual void OnSwitched() { }

    internal bool IsGone { get; private set; }
    internal bool IsDoomed => isDoomed;
    internal bool IsLeaving => isDoomed || IsGone || node is { IsLeaving: true };
    /// <summary>The visit during which it was switched on.</summary>
    internal int RunsSince { get; private set; }
    public override string ToString() => $"{GetType().Name} on {Place}";

    internal string Place => node?.Path ?? "no node";

    internal void PlaceOn(Node place)
    {
        if (node is not null) throw new InvalidOperationException($"This {GetType().Name} is on {node.Path} already.");
        node = place;
    }

    // Every hook is called from here, so that a faulty one stops nothing else.

    internal void Do(Visit visit)
    {
        try
        {
            if (visit == Visit.Update) Update();
            else if (visit == Visit.FixedStep) FixedStep();
            else LateStep();
        }
        catch (Exception e) { Guard.Report(e, this, visit.ToString()); }
    }

    internal void RaiseClipEvent(ClipEvent clipEvent)
    {
        try { OnClipEvent(clipEvent); }
        catch (Exception e) { Guard.Report(e, this, nameof(OnClipEvent)); }
    }

    internal void TellBeforeRender(Camera camera)
    {
        try { BeforeRender(camera); }
        catch (Exception e) { Guard.Report(e, this, nameof(BeforeRender)); }
    }

    internal void TellAfterRender(Camera camera)
    {
        try { AfterRender(camera); }
        catch (Exception e) { Guard.Report(e, this, nameof(AfterRender)); }
    }

    /// <summary>Called on a copy that has taken over all values, to replace those that it must not share, such as own materials.</summary>
    internal virtual void CopyOwn(Behaviour original) { }

    internal void CopySwitch(Behaviour from) => isEnabled = from.isEnabled;

    /// <summary>Brings <see cref="IsRunning"/> up to date.</summary>
    internal void Switch()
    {
        var runs = isEnabled && node is { ActiveInTree: true } && !IsLeaving;
        if (runs == IsRunning) return;
        IsRunning = runs;
        if (runs) RunsSince = App.Current.Tree.Visits;
        OnSwitched();
    }

    /// <summary>Calls the hooks that are due. What a hook switches calls its own, so this may find nothing left to do.</summary>
    internal void CallHooks()
    {
        if (!isCreated && node is { ActiveInTree: true } && !IsLeaving)
        {
            isCreated = true;
            var hooks = BehaviourClass.HooksOf(GetType());
            App.Current.Tree.Register(this, hooks);
            isStarted = (hooks & Hooks.OnStarted) == 0;
            try { OnCreated(); }
            catch (Exception e)
            {
                Guard.Report(e, this, nameof(OnCreated));
                Enabled = false;
            }
        }
        // Of what is destroyed, OnDisabled waits for the end of the step.
        if (!isCreated || IsRunning == isTold || IsLeaving) return;
        isTold = IsRunning;
        if (isTold && !isStarted && !awaitsStart)
        {
            awaitsStart = true;
            App.Current.Tree.AwaitStart(this);
        }
        try
        {
            if (isTold) OnEnabled();
            else OnDisabled();
        }
        catch (Exception e) { Guard.Report(e, this, isTold ? nameof(OnEnabled) : nameof(OnDisabled)); }
    }

    internal void CallOnStarted()
    {
        awaitsStart = false;
        if (isStarted || !IsRunning) return;
        isStarted = true;
        try { OnStarted(); }
        catch (Exception e) { Guard.Report(e, this, nameof(OnStarted)); }
    }

    /// <summary>The last hooks, then it is gone.</summary>
    internal void Leave()
    {
        if (IsGone) return;
        CallLastHooks();
        node?.Forget(this);
        IsGone = true;
    }

    internal void CallLastHooks()
    {
        if (isTold)
        {
            isTold = false;
            try { OnDisabled(); }
            catch (Exception e) { Guard.Report(e, this, nameof(OnDisabled)); }
        }
        if (!isCreated) return;
        isCreated = false;
        try { OnDestroyed(); }
        catch (Exception e) { Guard.Report(e, this, nameof(OnDestroyed)); }
    }

    internal void SetGone() => IsGone = true;
}
