namespace kx.gameplay.com;

/// <summary>
/// A service, a screen or a part of one. It starts in phases (its children first, then its own, each repeated until it
/// completes), loads, and then runs. Construct → <see cref="InitializeComponent()"/> → <see cref="UpdateCOM"/> once a frame
/// until <see cref="condition"/> is Process → <see cref="Update()"/> → <see cref="Shutdown"/>.
/// </summary>
public class Component
{
    /// <summary>The time step that every phase gets, in seconds, whatever the real frame time.</summary>
    public const float kFPS = Zarvo.Engine.Time.Step;

    static readonly int[] kCapacities = [16, 8, 8, 8];

    Conditions condition_;
    Set<ID>? coms_;
    int child_com_count_;
    Component?[]? child_coms_;
    bool check_setup_phase_;
    List<Phase>[]? phases_;
    int initialize_phase_index_;
    /// <summary>False while the starting phases run, and for good when one has failed. A component that was never started counts as ready.</summary>
    bool initialized_ = true;
    bool failed_, released_;
    ProcessFunc? process_;

    public enum Conditions { Unknown, NewAarchitectProcess, BeforeLoad, LoadRequest, WaitLoading, AfterLoad, Process, Term }
    public enum PhaseCategories { Initialize, FixedUpdate, RealtimeUpdate, LateUpdate }

    /// <summary>
    /// One phase of a component. In a starting phase, false is a failure, and completed goes on to the next phase; later both are
    /// ignored.
    /// </summary>
    public delegate bool Phase(float time_step, out bool completed);
    public delegate void ProcessFunc(float time_step);
    public delegate void FailedInitializingDelegate();

    /// <summary>Raised when a starting phase has failed.</summary>
    public event FailedInitializingDelegate? FailedInitializingEvent;

    public Conditions condition => condition_;

    public bool InitializeComponent() => InitializeComponent(null);

    /// <summary>False on a second call, and when the set-up fails.</summary>
    public bool InitializeComponent(Set<ID>? coms)
    {
        if (phases_ != null) return false;
        coms_ = coms;
        failed_ = released_ = false;

        if (GetCapacityChild() is var capacity and > 0)
        {
            child_coms_ = new Component?[capacity];
            if (!AddChildPhase())
            {
                Fail("AddChildPhase");
                Terminate();
                return false;
            }
        }

        phases_ = Array.ConvertAll(kCapacities, _ => new List<Phase>());
        initialize_phase_index_ = 0;
        check_setup_phase_ = true;
        if (!SetupPhase())
        {
            Fail("SetupPhase");
            return false;
        }
        check_setup_phase_ = false;

        initialized_ = false;
        if (child_com_count_ > 0) process_ = InitializeChildren;
        else StartOwnPhases();
        return true;
    }

    /// <summary>Goes on with the start until a step has to wait. Once everything is loaded, it calls <see cref="Process()"/>.</summary>
    public void UpdateCOM()
    {
        if (failed_ && condition_ > Conditions.NewAarchitectProcess) return;
        if (condition_ == Conditions.Unknown) condition_ = Conditions.NewAarchitectProcess;
        Conditions before;
        do
        {
            before = condition_;
            switch (condition_)
            {
                case Conditions.NewAarchitectProcess:
                    process_?.Invoke(kFPS);
                    if (initialized_) condition_ = Conditions.BeforeLoad;
                    break;
                case Conditions.BeforeLoad:
                    if (BeforeLoad()) condition_ = Conditions.LoadRequest;
                    break;
                case Conditions.LoadRequest:
                    if (LoadRequest()) condition_ = Conditions.WaitLoading;
                    break;
                case Conditions.WaitLoading:
                    if (WaitLoading()) condition_ = Conditions.AfterLoad;
                    break;
                case Conditions.AfterLoad:
                    if (AfterLoad()) condition_ = Conditions.Process;
                    break;
                case Conditions.Process:
                    Process();
                    break;
            }
        }
        while (condition_ != before);
    }

    public void Update()
    {
        if (condition_ != Conditions.Process) return;
        Process();
        RealtimeUpdate(kFPS);
    }

    public void FixedUpdate()
    {
        if (condition_ != Conditions.Process) return;
        FixedProcess();
        FixedUpdate(kFPS);
    }

    public void LateUpdate()
    {
        if (condition_ != Conditions.Process) return;
        LateProcess();
        LateUpdate(kFPS);
    }

    // These only run the phases of this component and its children. They work from the moment it is initialized.
    public void RealtimeUpdate(float time_step) => Run(PhaseCategories.RealtimeUpdate, time_step);
    public void FixedUpdate(float time_step) => Run(PhaseCategories.FixedUpdate, time_step);
    public void LateUpdate(float time_step) => Run(PhaseCategories.LateUpdate, time_step);

    /// <summary>Goes on with the starting phases, if they are not finished.</summary>
    public void Process(float time_step) => process_?.Invoke(time_step);

    /// <summary>Whether nothing is left to start: true also before <see cref="InitializeComponent()"/>, false until its phases are done.</summary>
    public bool IsInitialized() => initialized_;
    public bool CheckInitialized() => initialized_;

    /// <summary>Whether the set-up or a starting phase has failed, here or in a child. Such a component never runs.</summary>
    public bool IsFailed() => failed_ || Array.Exists(child_coms_ ?? [], child => child?.IsFailed() ?? false);

    public void Shutdown()
    {
        if (released_) return;
        released_ = true;
        Terminate();
        Term();
    }

    public void ApplicationDidEnterBackground() => OnApplicationDidEnterBackground();
    public void ApplicationWillEnterForeground() => OnApplicationWillEnterForeground();

    /// <summary>Resets the component to its first state. Only owners call it.</summary>
    public virtual bool InitialState() => true;

    // Loading: true when done, false to be asked again.
    protected virtual bool BeforeLoad() => true;
    protected virtual bool LoadRequest() => true;
    protected virtual bool WaitLoading() => true;
    protected virtual bool AfterLoad() => true;

    // Called every frame once the component runs. Children are not called: they work in phases.
    protected virtual void Process() { }
    protected virtual void FixedProcess() { }
    protected virtual void LateProcess() { }

    /// <summary>Called at the end of <see cref="Shutdown"/>, but not for children, which release what they hold in <see cref="Finish"/>.</summary>
    protected virtual void Term() { }
    /// <summary>Registers the phases; the only place where <see cref="AddPhase"/> works.</summary>
    protected virtual bool SetupPhase() => true;
    /// <summary>Releases what this component holds. It is also called for children.</summary>
    protected virtual void Finish() { }
    protected virtual bool OnContinue() => true;
    protected virtual bool OnPause() => true;
    protected virtual void OnApplicationDidEnterBackground() { }
    protected virtual void OnApplicationWillEnterForeground() { }
    protected virtual int GetCapacityChild() => 0;

    /// <summary>Adds the children, from slot 0 without gaps.</summary>
    protected virtual bool AddChildPhase()
    {
        kx.Log.Error(kx.Log.kGameplayChannel, "not impl");
        return false;
    }

    protected Set<ID>? coms => coms_;

    /// <summary>Ends the loading for good and returns false; <see cref="IsFailed"/> tells the owner.</summary>
    protected bool FailLoading()
    {
        Fail(condition_);
        return false;
    }

    /// <summary>False when the category is full.</summary>
    protected bool AddPhase(PhaseCategories category, Phase? phase)
    {
        if (phase == null || phases_ == null) return false;
        if (!check_setup_phase_)
        {
            kx.Log.Fatal(kx.Log.kGameplayChannel, "fatal!!!!!!!!!");
            return false;
        }
        if (category is < PhaseCategories.Initialize or > PhaseCategories.LateUpdate) return true;
        var phases = phases_[(int)category];
        if (phases.Count == kCapacities[(int)category])
        {
            kx.Log.Error(kx.Log.kGameplayChannel, $"{GetType()} has no room for {phase.Method.Name}: {category} holds {phases.Count} phases");
            return false;
        }
        phases.Add(phase);
        return true;
    }

    protected T? AddChild<T>(int key) where T : Component, new()
    {
        if (child_coms_ == null || child_coms_[key] != null) return null;
        var child = new T();
        if (!child.InitializeComponent(coms_)) return null;
        child_coms_[key] = child;
        child_com_count_++;
        return child;
    }

    protected T? GetChild<T>(int key) where T : Component => child_coms_?[key] as T;

    protected bool TryGetChild<T>(int key, [NotNullWhen(true)] out T? com) where T : Component =>
        (com = GetChild<T>(key)) != null;

    /// <summary>Names the class and step, or the child, that keeps this component from running.</summary>
    internal string DescribeStart()
    {
        var child = Array.Find(child_coms_ ?? [], child => child is { initialized_: false });
        if (child != null) return $"{GetType()} > {child.DescribeStart()}";
        object step = condition_ > Conditions.NewAarchitectProcess ? condition_ : initialize_phase_index_;
        return $"{GetType()} / {step}";
    }

    void InitializeChildren(float time_step)
    {
        var ready = 0;
        for (var i = 0; i < child_com_count_; i++)
        {
            if (child_coms_?[i] is not { } child) continue;
            child.UpdateCOM();
            if (child.initialized_) ready++;
        }
        if (ready == child_com_count_) StartOwnPhases();
    }

    void StartOwnPhases()
    {
        initialized_ = phases_![0].Count == 0;
        process_ = initialized_ ? null : InitializeProcess;
    }

    void InitializeProcess(float time_step)
    {
        while (process_ != null)
        {
            var phase = phases_![0][initialize_phase_index_];
            if (!phase(time_step, out var completed))
            {
                Fail(initialize_phase_index_);
                kx.Log.Error(kx.Log.kGameplayChannel, $"that phase is {phase.Method.Name}");
                FailedInitializingEvent?.Invoke();
                Shutdown();
                return;
            }
            if (!completed || process_ == null) return;
            if (++initialize_phase_index_ < phases_[0].Count) continue;
            initialized_ = true;
            process_ = null;
        }
    }

    void Run(PhaseCategories category, float time_step)
    {
        if (!initialized_ || phases_ == null) return;
        var phases = phases_[(int)category];
        for (var i = 0; i < phases.Count; i++) phases[i](time_step, out _);
        foreach (var child in child_coms_ ?? []) child?.Run(category, time_step);
    }

    /// <summary>Ends a start that has thrown, and would throw again in every frame.</summary>
    internal void FailStart()
    {
        Fail(DescribeStart());
        process_ = null;
    }

    void Fail(object phase)
    {
        failed_ = true;
        initialized_ = false;
        kx.Log.Error(kx.Log.kGameplayChannel, $"failed to Component : {GetType()} / {phase}");
    }

    void Terminate()
    {
        FailedInitializingEvent = null;
        foreach (var child in child_coms_ ?? []) child?.Finish();
        child_coms_ = null;
        child_com_count_ = 0;
        Finish();
        check_setup_phase_ = false;
        // Emptied first: a component may end itself from inside one of these phases.
        foreach (var phases in phases_ ?? []) phases.Clear();
        phases_ = null;
        coms_ = null;
        process_ = null;
    }
}
