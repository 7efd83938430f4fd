namespace Zarvo.Engine;

/// <summary>A place in the tree. What it shows and does are its behaviours.</summary>
public partial class Node
{
    readonly List<Node> children = [];
    readonly List<Behaviour> behaviours = [];
    Node? parent;
    bool isActive = true;
    /// <summary>A root of the world. Whatever hangs on no such root is a template, or is still being built.</summary>
    bool isPlaced;

    public Node(string name = "") => Name = name;

    public string Name { get; set; }

    /// <summary>0 to 31; cameras and lights choose by it. Not inherited.</summary>
    public int Layer { get; set; }

    /// <summary>Its own flag; see <see cref="ActiveInTree"/>.</summary>
    public bool Active
    {
        get => isActive;
        set
        {
            if (value == isActive || Missing.Report(this)) return;
            isActive = value;
            Refresh();
        }
    }

    /// <summary>Part of the world, and active like all its parents.</summary>
    public bool ActiveInTree { get; private set; }

    public Node? Parent => parent;
    public IReadOnlyList<Node> Children => children;
    public IReadOnlyList<Behaviour> Behaviours => behaviours;

    /// <summary>Place among its siblings.</summary>
    public int Index
    {
        get => Siblings?.IndexOf(this) ?? 0;
        set
        {
            if (Siblings is not { } siblings || Missing.Report(this)) return;
            siblings.Remove(this);
            siblings.Insert(Math.Clamp(value, 0, siblings.Count), this);
            Tree.Version++;
        }
    }

    /// <summary>The names from the root down, with slashes.</summary>
    public string Path => parent is null ? Name : parent.Path + "/" + Name;

    public override string ToString() => Path;

    public T Add<T>() where T : Behaviour, new() => Add(new T());

    /// <summary>On an active node OnCreated and OnEnabled run before this returns.</summary>
    public T Add<T>(T behaviour) where T : Behaviour
    {
        if (Missing.Report(this)) return behaviour;
        behaviour.PlaceOn(this);
        behaviours.Add(behaviour);
        Tree.Version++;
        behaviour.Switch();
        behaviour.CallHooks();
        return behaviour;
    }

    /// <summary>Without a parent, a node of the world becomes one of its roots.</summary>
    public void SetParent(Node? parent, bool keepWorld = true)
    {
        if (Missing.Report(this) || (parent is not null && Missing.Report(parent)) || parent == this.parent) return;
        for (var above = parent; above is not null; above = above.parent)
            if (above == this) throw new ArgumentException($"{parent!.Path} is below {Path}.", nameof(parent));

        var place = keepWorld ? ToWorld : default;
        var rotation = keepWorld ? WorldRotation : default;
        var isInWorld = IsInWorld;
        Siblings?.Remove(this);
        this.parent = parent;
        isPlaced = parent is null && isInWorld;
        Siblings?.Add(this);
        Moved();
        if (keepWorld) StandAt(place, rotation);
        Refresh();
    }

    public void SetLayer(int layer, bool all = false)
    {
        Layer = layer;
        if (!all) return;
        foreach (var child in children) child.SetLayer(layer, all);
    }

    /// <summary>Stops everything here at once; the node leaves at the end of the step.</summary>
    public void Destroy()
    {
        if (IsDoomed || IsGone) return;
        IsDoomed = true;
        Refresh();
        if (App.IsRunning) App.Current.Tree.Leave(this);
        else Leave();
    }

    /// <summary>Destroyed itself; it still stands in its place until the end of the step.</summary>
    internal bool IsDoomed { get; private set; }
    /// <summary>Destroyed, by itself or with a parent.</summary>
    internal bool IsLeaving { get; private set; }
    internal bool IsGone { get; private set; }

    internal bool IsInWorld => parent?.IsInWorld ?? isPlaced;

    List<Node>? Siblings => parent?.children ?? (isPlaced ? App.Current.Tree.Roots : null);

    internal void Place()
    {
        if (isPlaced || Missing.Report(this)) return;
        isPlaced = true;
        App.Current.Tree.Roots.Add(this);
        Refresh();
    }

    /// <summary>
    /// Brings the flags here and below up to date, and then tells the behaviours, parents first. A hook may change anything,
    /// also what comes after it in the list: each behaviour compares its state with what it was told last.
    /// </summary>
    void Refresh()
    {
        Tree.Version++;
        if (!IsOutdated) return;
        var tree = App.IsRunning ? App.Current.Tree : null;
        var touched = tree?.Rent() ?? [];
        Update(touched);
        foreach (var behaviour in touched) behaviour.Switch();
        foreach (var behaviour in touched) behaviour.CallHooks();
        tree?.Return(touched);
    }

    bool IsOutdated => ActiveInTree != ShouldBeActive || IsLeaving != ShouldLeave;
    bool ShouldBeActive => isActive && (parent?.ActiveInTree ?? isPlaced);
    bool ShouldLeave => IsDoomed || parent is { IsLeaving: true };

    void Update(List<Behaviour> touched)
    {
        if (!IsOutdated) return;
        (ActiveInTree, IsLeaving) = (ShouldBeActive, ShouldLeave);
        touched.AddRange(behaviours);
        foreach (var child in children) child.Update(touched);
    }

    internal void Forget(Behaviour behaviour) => behaviours.Remove(behaviour);

    /// <summary>
    /// The last hooks of everything here and below, then all of it is gone. What has gone keeps its shape, so that reading it does no harm.
    /// </summary>
    internal void Leave()
    {
        if (IsGone) return;
        CallLastHooks();
        SetGone();
        Siblings?.Remove(this);
        (parent, isPlaced) = (null, false);
        Tree.Version++;
    }

    void CallLastHooks()
    {
        // By number: a last hook may still add to what it leaves.
        for (var i = 0; i < behaviours.Count; i++) behaviours[i].CallLastHooks();
        for (var i = 0; i < children.Count; i++) children[i].CallLastHooks();
    }

    void SetGone()
    {
        IsGone = true;
        ActiveInTree = false;
        foreach (var behaviour in behaviours) behaviour.SetGone();
        foreach (var child in children) child.SetGone();
    }
}
