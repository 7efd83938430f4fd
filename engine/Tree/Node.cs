namespace Zarvo.Engine;

/// <summary>A place in the tree. Its behaviours decide what it shows and does.</summary>
public partial class Node
{
    readonly List<Node> children = [];
    readonly List<Behaviour> behaviours = [];
    Node? parent;
    bool isActive = true;
    /// <summary>Whether it is a root of the world. A tree below any other root is a template, or still being built.</summary>
    bool isPlaced;

    public Node(string name = "") => Name = name;

    public string Name { get; set; }

    /// <summary>The layer, from 0 to 31, by which cameras and lights choose. Children do not inherit it.</summary>
    public int Layer { get; set; }

    /// <summary>Switches this node and all below it. <see cref="ActiveInTree"/> tells whether those above are active too.</summary>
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

    /// <summary>Whether it is part of the world, and it and all its parents are active.</summary>
    public bool ActiveInTree { get; private set; }

    public Node? Parent => parent;
    public IReadOnlyList<Node> Children => children;
    public IReadOnlyList<Behaviour> Behaviours => behaviours;

    /// <summary>Its position among its siblings, from 0 on.</summary>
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

    /// <summary>The names from the root to this node, separated by slashes.</summary>
    public string Path => parent is null ? Name : parent.Path + "/" + Name;

    public override string ToString() => Path;

    public T Add<T>() where T : Behaviour, new() => Add(new T());

    /// <summary>Adds a behaviour. On an active node its OnCreated and OnEnabled run before this returns.</summary>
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

    /// <summary>Moves the node below another one. Without a parent, a node of the world becomes one of its roots.</summary>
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

    /// <summary>Stops the node and all below it at once, and removes them at the end of the step.</summary>
    public void Destroy()
    {
        if (IsDoomed || IsGone) return;
        IsDoomed = true;
        Refresh();
        if (App.IsRunning) App.Current.Tree.Leave(this);
        else Leave();
    }

    /// <summary>Whether it was itself destroyed. It keeps its place in the tree until the end of the step.</summary>
    internal bool IsDoomed { get; private set; }
    /// <summary>Whether it or one of its parents was destroyed.</summary>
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
    /// Updates the flags here and below, and then calls the hooks of the behaviours, parents first. A hook may change anything, even what
    /// comes after it in the list, so each behaviour compares its state with the one that its hooks were last called for.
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
        ActiveInTree = ShouldBeActive;
        IsLeaving = ShouldLeave;
        touched.AddRange(behaviours);
        foreach (var child in children) child.Update(touched);
    }

    internal void Forget(Behaviour behaviour) => behaviours.Remove(behaviour);

    /// <summary>
    /// Calls the last hooks of everything here and below, and removes it. The removed tree keeps its shape, so it can still be read.
    /// </summary>
    internal void Leave()
    {
        if (IsGone) return;
        CallLastHooks();
        SetGone();
        Siblings?.Remove(this);
        parent = null;
        isPlaced = false;
        Tree.Version++;
    }

    void CallLastHooks()
    {
        // Loops by index, because a last hook may still add behaviours or children.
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
