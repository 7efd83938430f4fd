namespace kx.gameplay.com;

/// <summary>
/// The components of one owner, by key. Each pass starts the new ones, drives those that are starting, and then updates the
/// running ones in the order in which they became ready. Components may be added and removed at any time, also by themselves.
/// </summary>
public class Set<TKey> where TKey : notnull
{
    static readonly Dictionary<TKey, Component> kNone = [];

    Dictionary<TKey, Component>? coms_;
    // In order of addition, which a dictionary forgets.
    readonly List<Entry> entries_ = [];
    readonly List<Entry> reserve_init_coms_ = [], init_coms_ = [], run_coms_ = [];
    Action<Component>? add_com_;
    int walking_;
    Patience patience_;

    sealed class Entry(TKey key, Component com, bool process)
    {
        public readonly TKey key = key;
        public readonly Component com = com;
        public readonly bool process = process;
        public bool removed;
    }

    /// <summary>All components by key. Look here first when a key may be absent.</summary>
    public IReadOnlyDictionary<TKey, Component> coms => coms_ ?? kNone;

    /// <param name="com_capacity">The initial capacity; the set grows beyond it.</param>
    public bool Init(int com_capacity)
    {
        if (coms_ != null) return false;
        coms_ = new(Math.Max(com_capacity, 0));
        return true;
    }

    public void Term()
    {
        if (coms_ == null) return;
        // Searched anew each time, because a component that ends may remove others.
        while (entries_.Find(static entry => !entry.removed) is { } entry)
        {
            entry.removed = true;
            entry.com.Shutdown();
        }
        coms_ = null;
        patience_.Reset();
        CloseGaps();
    }

    /// <summary>Creates a component, which starts in the next pass. Null when the key is taken.</summary>
    /// <param name="process">Whether the set updates it once it runs; otherwise its owner does.</param>
    public virtual U? Add<U>(TKey key, bool process) where U : Component, new()
    {
        if (coms_ == null || coms_.ContainsKey(key)) return null;
        var com = new U();
        Morsk.Assert(com.InitializeComponent(), "failed to initialize component");
        coms_.Add(key, com);
        var entry = new Entry(key, com, process);
        entries_.Add(entry);
        reserve_init_coms_.Add(entry);
        add_com_?.Invoke(com);
        return com;
    }

    public void Process()
    {
        if (coms_ == null) return;
        init_coms_.AddRange(reserve_init_coms_);
        reserve_init_coms_.Clear();

        Walk(init_coms_, static com => com.UpdateCOM(), static com => com.FailStart());
        foreach (var entry in init_coms_)
            if (entry is { process: true, removed: false, com.condition: Component.Conditions.Process }) run_coms_.Add(entry);
        init_coms_.RemoveAll(static entry => entry.com.condition == Component.Conditions.Process);

        Walk(run_coms_, static com => com.Update());

        if (init_coms_.Count == 0) patience_.Reset();
        else if (patience_.IsOver(Component.kFPS))
            patience_.LogWaiting(kx.Log.kGameplayChannel, $"A set of {typeof(TKey)}", init_coms_.Select(Describe));
    }

    public void FixedProcess() => Walk(run_coms_, static com => com.FixedUpdate());
    public void LateProcess() => Walk(run_coms_, static com => com.LateUpdate());
    public void ApplicationDidEnterBackground() => Walk(entries_, static com => com.ApplicationDidEnterBackground());
    public void ApplicationWillEnterForeground() => Walk(entries_, static com => com.ApplicationWillEnterForeground());

    /// <summary>Removes a component and shuts it down.</summary>
    public bool Delete(TKey key)
    {
        if (!Rem(key, out var component)) return false;
        component.Shutdown();
        return true;
    }

    /// <summary>Removes a component without shutting it down.</summary>
    public bool Rem(TKey key) => Rem(key, out _);

    public bool Rem(TKey key, [NotNullWhen(true)] out Component? component)
    {
        component = null;
        if (coms_ == null || !coms_.Remove(key, out component)) return false;
        var removed = component;
        entries_.Find(entry => entry.com == removed)!.removed = true;
        CloseGaps();
        return true;
    }

    // All four throw when the key is absent.
    public Component? Get(TKey key) => coms_?[key];
    public bool TryGet(TKey key, [NotNullWhen(true)] out Component? com) => (com = Get(key)) != null;
    public U? Get<U>(TKey key) where U : Component => Get(key) as U;
    /// <summary>True with null when the component is of another class.</summary>
    public bool TryGet<U>(TKey key, out U? com) where U : Component
    {
        com = Get<U>(key);
        return coms_ != null;
    }

    /// <summary>Whether every component has finished its start.</summary>
    public bool IsAllComponentsInitialized() => reserve_init_coms_.Count == 0 && init_coms_.Count == 0;

    /// <summary>Whether some component can never run, and which.</summary>
    public bool IsFailed([NotNullWhen(true)] out string? reason)
    {
        var failed = entries_.Find(static entry => !entry.removed && entry.com.IsFailed());
        reason = failed == null ? null : Describe(failed);
        return failed != null;
    }

    public void SetAddComponentCallback(Action<Component>? callback) => add_com_ = callback;

    static string Describe(Entry entry) => $"{entry.key} ({entry.com.DescribeStart()})";

    // An exception in one component must not keep the others from running.
    void Walk(List<Entry> list, Action<Component> call, Action<Component>? failed = null)
    {
        walking_++;
        try
        {
            var count = list.Count;
            for (var i = 0; i < count; i++)
            {
                if (list[i].removed) continue;
                var com = list[i].com;
                try { call(com); }
                catch (Exception e)
                {
                    Zarvo.Engine.Guard.Report(e, com);
                    failed?.Invoke(com);
                }
            }
        }
        finally
        {
            walking_--;
            CloseGaps();
        }
    }

    // Removes the entries of deleted components, unless a list is being walked.
    void CloseGaps()
    {
        if (walking_ > 0) return;
        foreach (var list in (ReadOnlySpan<List<Entry>>)[entries_, reserve_init_coms_, init_coms_, run_coms_])
            list.RemoveAll(static entry => entry.removed);
    }
}
