using System.Collections;

namespace Zarvo.Engine;

/// <summary>Something that a node shows or does. Derived classes override the hooks they need; only those are called.</summary>
public abstract class Behaviour
{
    Node? node;
    bool isEnabled = true;
    bool isCreated, isStarted, awaitsStart, isDoomed;
    /// <summary>True between OnEnabled and OnDisabled.</summary>
    bool isTold;

    public Node Node => node ?? throw new InvalidOperationException($"This {GetType().Name} is on no node yet.");

    /// <summary>Switches this behaviour alone, while <see cref="Node.Active"/> switches its whole node.</summary>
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

    /// <summary>Whether it is enabled, not destroyed, and on a node that is active in the tree.</summary>
    public bool IsRunning { get; private set; }

    public T Get<T>() where T : class => Node.Get<T>();
    public bool TryGet<T>([NotNullWhen(true)] out T? found) where T : class => Node.TryGet(out found);

    /// <summary>
    /// Runs the first part of a routine at once, and one more in each later step. The routine ends when the behaviour is destroyed, but
    /// goes on while it is inactive.
    /// </summary>
    public Routine Run(IEnumerator steps) => App.Current.Routines.Start(this, steps);

    public void StopRoutines() => App.Current.Routines.StopAll(this);

    /// <summary>Stops the behaviour at once, and removes it from its node at the end of the step.</summary>
    public void Destroy()
    {
        if (isDoomed || IsGone) return;
        isDoomed = true;
        Tree.Version++;
        Switch();
        if (App.IsRunning) App.Current.Tree.Leave(this);
        else Leave();
    }

    /// <summary>Called once, when the node first becomes active in the tree.</summary>
    protected virtual void OnCreated() { }
    protected virtual void OnEnabled() { }
    /// <summary>Called once, before the first Update, FixedStep or LateStep.</summary>
    protected virtual void OnStarted() { }
    protected virtual void Update() { }
    /// <summary>Called exactly once a step, after every Update.</summary>
    protected virtual void FixedStep() { }
    /// <summary>Called once a step, after animators and particles have moved.</summary>
    protected virtual void LateStep() { }
    protected virtual void OnDisabled() { }
    /// <summary>Called before it is removed, but only if OnCreated was called.</summary>
    protected virtual void OnDestroyed() { }

    /// <summary>Called for an event of a clip that an animator on this node plays.</summary>
    protected virtual void OnClipEvent(ClipEvent e) { }

    /// <summary>Called on the behaviours of a camera's node before it draws: what is set here already holds for that picture.</summary>
    protected virtual void BeforeRender(Camera camera) { }
    protected virtual void AfterRender(Camera camera) { }

    /// <summary>
    /// Tells the engine's own classes that <see cref="IsRunning"/> has changed. It is called before any hook, and at once when something is
    /// destroyed. Classes of the game cannot override it by mistake, as they could a hook.
    /// </summary>
    private protected virtual void OnSwitched() { }

    internal bool IsGone { get; private set; }
    internal bool IsDoomed => isDoomed;
    internal bool IsLeaving => isDoomed || IsGone || node is { IsLeaving: true };
    /// <summary>The <see cref="Tree.Visits"/> during which it was switched on. It is left out until the next one.</summary>
    internal int RunsSince { get; private set; }
    public override string ToString() => $"{GetType().Name} on {Place}";

    internal string Place => node?.Path ?? "no node";

    internal void PlaceOn(Node place)
    {
        if (node is not null) throw new InvalidOperationException($"This {GetType().Name} is on {node.Path} already.");
        node = place;
    }

    // Every hook is called from here, so that an exception in one stops nothing else.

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

    /// <summary>Called on a copy that has taken over all values, to replace those that it must not share, such as materials of its own.</summary>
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

    /// <summary>
    /// Calls the hooks that are due. A hook may switch others, whose hooks are then called within it, so nothing may be left to do here.
    /// </summary>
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
        // For a destroyed behaviour OnDisabled is called at the end of the step.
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

    /// <summary>Calls the last hooks and removes the behaviour.</summary>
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
