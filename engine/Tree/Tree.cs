namespace Zarvo.Engine;

enum Visit { Update, FixedStep, LateStep }

/// <summary>The roots of the world, and the phases in which the hooks of behaviours are called.</summary>
sealed class Tree
{
    // The behaviours that override each of these hooks, in order of creation.
    readonly List<Behaviour> updates = [], fixedSteps = [], lateSteps = [];
    readonly List<Behaviour> starts = [];
    readonly List<Behaviour> starting = [];
    readonly List<Node> leavingNodes = [];
    readonly List<Behaviour> leavingBehaviours = [];
    readonly Stack<List<Behaviour>> lists = [];

    public List<Node> Roots { get; } = [];

    /// <summary>Changes whenever a node or behaviour was added, removed, moved in the tree or switched.</summary>
    public static int Version { get; set; }

    /// <summary>Counts the calls of a hook for all behaviours. One that is switched on during such a call is left out until the next.</summary>
    public int Visits { get; private set; }

    public void Update() => Call(Visit.Update, updates);
    public void FixedStep() => Call(Visit.FixedStep, fixedSteps);
    public void LateStep() => Call(Visit.LateStep, lateSteps);

    public void Register(Behaviour behaviour, Hooks hooks)
    {
        if ((hooks & Hooks.Update) != 0) updates.Add(behaviour);
        if ((hooks & Hooks.FixedStep) != 0) fixedSteps.Add(behaviour);
        if ((hooks & Hooks.LateStep) != 0) lateSteps.Add(behaviour);
    }

    public void AwaitStart(Behaviour behaviour) => starts.Add(behaviour);

    void Call(Visit visit, List<Behaviour> behaviours)
    {
        Visits++;
        if (starts.Count > 0) Start();
        var count = behaviours.Count;
        for (var i = 0; i < count; i++)
        {
            var behaviour = behaviours[i];
            if (behaviour.IsRunning && behaviour.RunsSince != Visits) behaviour.Do(visit);
        }
    }

    void Start()
    {
        starting.AddRange(starts);
        starts.Clear();
        foreach (var behaviour in starting) behaviour.CallOnStarted();
        starting.Clear();
    }

    public void Leave(Node node) => leavingNodes.Add(node);
    public void Leave(Behaviour behaviour) => leavingBehaviours.Add(behaviour);

    /// <summary>Phase 9: removes what was destroyed, and also what is destroyed meanwhile.</summary>
    public void Leave()
    {
        if (leavingNodes.Count == 0 && leavingBehaviours.Count == 0) return;
        for (int n = 0, b = 0; n < leavingNodes.Count || b < leavingBehaviours.Count;)
        {
            if (b < leavingBehaviours.Count) leavingBehaviours[b++].Leave();
            else leavingNodes[n++].Leave();
        }
        leavingNodes.Clear();
        leavingBehaviours.Clear();
        updates.RemoveAll(static b => b.IsGone);
        fixedSteps.RemoveAll(static b => b.IsGone);
        lateSteps.RemoveAll(static b => b.IsGone);
    }

    /// <summary>Removes everything at the end of the program.</summary>
    public void Clear()
    {
        while (Roots.Count > 0)
        {
            foreach (var root in Roots.ToArray()) root.Destroy();
            Leave();
        }
    }

    public List<Behaviour> Rent() => lists.TryPop(out var list) ? list : [];

    public void Return(List<Behaviour> list)
    {
        list.Clear();
        lists.Push(list);
    }
}
