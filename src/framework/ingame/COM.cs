using kx.gameplay;
using rna.tessarunvald;
using Zarvo.Engine;

namespace com.tessarunvald;

/// <summary>
/// One component of a running game. It starts in phases: those of its children first, then its own, each repeated until it
/// completes; false ends the start for good. Once started, its update phases run whenever the owner of the registry asks.
/// A component with children needs a starting phase of its own, or the children never start.
/// </summary>
public abstract class COM
{
    static readonly int[] kCapacities = [32, 8, 8, 8, 4, 4, 4];

    Set? coms_;
    int child_com_count_;
    COM?[]? child_coms_;
    bool check_setup_phase_;
    List<Phase>[]? phases_;
    int initialize_phase_index_;
    bool initialized_, failed_, released_;
    ProcessFunc? process_;
    GameplayParameter? gameplay_parameter_;
    Node? root_, root_child_;
    Camera? hud_camera_, game_camera_;
    FSM? _fsm;

    public enum PhaseCategories
    {
        Initialize, FixedUpdate, RealtimeUpdate, LateUpdate,
        TurnbaseIndependentFixedUpdate, TurnbaseIndependentUpdate, TurnbaseIndependentLateUpdate,
    }

    /// <summary>
    /// One phase of a component. In a starting phase, false is a failure, and completed goes on to the next phase; later both are
    /// ignored.
    /// </summary>
    public delegate bool Phase(double time_step, out bool completed);
    public delegate void ProcessFunc(double time_step);

    // Set in every component of a registry. Only a camera may be missing, until the game has got it.
    public Set coms => coms_!;
    public GameplayParameter gameplay_parameter => gameplay_parameter_!;
    public Node root => root_!;
    public Camera hud_camera => hud_camera_!;
    public Camera game_camera => game_camera_!;

    /// <summary>Initializes a component that belongs to no registry.</summary>
    public bool Initialize() => Initialize(null, null, null, null, null);

    public bool Initialize(Set? coms, GameplayParameter? gameplay_parameter, Node? root, Camera? hud_camera, Camera? game_camera)
    {
        if (phases_ != null) return false;
        coms_ = coms;
        gameplay_parameter_ = gameplay_parameter;
        root_ = root_child_ = root;
        hud_camera_ = hud_camera;
        game_camera_ = game_camera;
        initialized_ = failed_ = released_ = false;

        if (GetCapacityChild() is var capacity and > 0)
        {
            child_coms_ = new COM?[capacity];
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

        if (phases_[0].Count == 0) initialized_ = true;
        else process_ = child_com_count_ > 0 ? InitializeProcessForChild : InitializeProcess;

        if (WithFSM()) CreateFSM();
        return true;
    }

    public bool IsInitialized() => initialized_;
    public bool CheckInitialized() => initialized_;

    /// <summary>Whether a starting phase has failed, here or in a child. Such a component is never initialized.</summary>
    public bool IsFailed() => failed_ || Array.Exists(child_coms_ ?? [], child => child?.IsFailed() ?? false);

    public void Terminate()
    {
        _fsm?.TermFSM();
        _fsm = null;
        foreach (var child in child_coms_ ?? []) child?.Terminate();
        child_coms_ = null;
        child_com_count_ = 0;
        Release();
        check_setup_phase_ = false;
        // Emptied first: a component may end itself from inside one of these phases.
        foreach (var phases in phases_ ?? []) phases.Clear();
        phases_ = null;
        process_ = null;
        coms_ = null;
        gameplay_parameter_ = null;
        root_ = root_child_ = null;
        hud_camera_ = game_camera_ = null;
    }

    /// <summary>Goes on with the start, if it is not finished.</summary>
    public void Process(double time_step) => process_?.Invoke(time_step);

    public void FixedUpdate(double time_step) => Run(PhaseCategories.FixedUpdate, time_step);
    public void RealtimeUpdate(double time_step) => Run(PhaseCategories.RealtimeUpdate, time_step);
    public void LateUpdate(double time_step) => Run(PhaseCategories.LateUpdate, time_step);
    public void TurnbaseIndependentFixedUpdate(double time_step) => Run(PhaseCategories.TurnbaseIndependentFixedUpdate, time_step);
    public void TurnbaseIndependentUpdate(double time_step) => Run(PhaseCategories.TurnbaseIndependentUpdate, time_step);
    public void TurnbaseIndependentLateUpdate(double time_step) =>
        Run(PhaseCategories.TurnbaseIndependentLateUpdate, time_step);

    // The phases of children count, too.
    public int GetFixedUpdatePhaseCount() => Count(PhaseCategories.FixedUpdate);
    public int GetRealtimeUpdatePhaseCount() => Count(PhaseCategories.RealtimeUpdate);
    public int GetLateUpdatePhaseCount() => Count(PhaseCategories.LateUpdate);
    public int GetTurnbaseIndependentFixedUpdatePhaseCount() => Count(PhaseCategories.TurnbaseIndependentFixedUpdate);
    public int GetTurnbaseIndependentUpdatePhaseCount() => Count(PhaseCategories.TurnbaseIndependentUpdate);
    public int GetTurnbaseIndependentLateUpdatePhaseCount() => Count(PhaseCategories.TurnbaseIndependentLateUpdate);

    /// <summary>Sets the node that children added later get as their root.</summary>
    public void SetRootChild(Node? root) => root_child_ = root;

    /// <summary>Resets the component to the start of a game.</summary>
    public virtual bool InitialState() => true;
    /// <summary>Takes over the saved state when an interrupted game is resumed. False when that is not possible.</summary>
    public virtual bool InitialLatestTurnState() => true;
    public virtual bool ResetLatestTurnState() => true;
    public virtual bool Continue() => true;
    public virtual bool Pause() => true;
    public virtual bool Retry() => true;
    public virtual void NotifyLowMemoryWarning() { }
    public virtual bool UpdateScreenRotate(ScreenOrientation prev_orientation, ScreenOrientation now_orientation) => true;

    /// <summary>Registers the phases; the only place where <see cref="AddPhase"/> works.</summary>
    protected abstract bool SetupPhase();
    /// <summary>Releases what the component holds. It runs once, when other components may have ended already.</summary>
    protected virtual void Shutdown() { }
    protected virtual int GetCapacityChild() => 0;
    /// <summary>Adds the children, each to its slot.</summary>
    protected virtual bool AddChildPhase() => false;
    /// <summary>Returning true delays the start until the next call.</summary>
    protected virtual bool IsWaitInitialize() => false;
    /// <summary>
    /// Returning true gives the component a state machine. It exists only after <see cref="SetupPhase"/>: add transitions in a starting phase.
    /// </summary>
    protected virtual bool WithFSM() => false;
    /// <summary>True for what only decorates: when its start fails, that is logged, and the game goes on without it.</summary>
    protected virtual bool IsDecoration() => false;
    /// <summary>The component without which this one does not start; Unknown for none.</summary>
    protected virtual COMs GetCOMKey() => COMs.Unknown;

    /// <summary>False when the category is full.</summary>
    protected bool AddPhase(PhaseCategories category, Phase? phase)
    {
        if (phase == null || phases_ == null || !check_setup_phase_) return false;
        if (category is < PhaseCategories.Initialize or > PhaseCategories.TurnbaseIndependentLateUpdate) return true;
        var phases = phases_[(int)category];
        if (phases.Count == kCapacities[(int)category])
        {
            kx.Log.Error(dna.LogChannel.kCOM, $"{GetType()} has no room for {phase.Method.Name}: {category} holds {phases.Count} phases");
            return false;
        }
        phases.Add(phase);
        return true;
    }

    protected T? AddChild<T>(int key) where T : COM, new()
    {
        if (child_coms_ == null || child_coms_[key] != null) return null;
        var child = new T();
        if (!child.Initialize(coms_, gameplay_parameter_, root_child_, hud_camera_, game_camera_)) return null;
        child_coms_[key] = child;
        child_com_count_++;
        return child;
    }

    protected bool CreateFSM()
    {
        _fsm = new();
        if (!_fsm.Init()) return false;
        _fsm.SetSecurityLevel(FSM.SecurityLevels.Low);
        return true;
    }

    /// <summary>Sends an event to the state machine. True whenever there is one, even if it ignored the event.</summary>
    protected bool UpdateFSM(int ev, object? param = null)
    {
        _fsm?.Update(ev, param);
        return _fsm != null;
    }

    protected bool SetupFirstFSMState(int state)
    {
        _fsm?.ResetState();
        _fsm?.SetFirstState(state);
        return _fsm != null;
    }

    protected bool AddFSMTransition(int state, int ev, int nextState, FSM.OnAction? action)
    {
        _fsm?.AddTransition(state, ev, nextState, action, null);
        return _fsm != null;
    }

    /// <summary>Adds a transition whose action needs no parameter and cannot fail.</summary>
    protected bool AddFSMStep(int state, int ev, int nextState, Action? action) => AddFSMTransition(state, ev, nextState, (_, _) =>
    {
        action?.Invoke();
        return true;
    });

    protected int GetFSMCurrentState() => _fsm!.current_state;

    protected void SetFSMLevel(FSM.SecurityLevels level) => _fsm?.SetSecurityLevel(level);

    protected static bool CreateGameObject(string? name, int layer, [NotNullWhen(true)] out Node? gameobject)
    {
        gameobject = string.IsNullOrEmpty(name) ? null : World.Add(new Node(name) { Layer = layer });
        return gameobject != null;
    }

    protected static bool CreateGameObjectWithGameLayer(string? name, [NotNullWhen(true)] out Node? gameobject) =>
        CreateGameObject(name, gpu.Layers.game, out gameobject);

    protected static void DisposeGameObject(Node? gameobject) => kx.resource.Api.BehaviourDestroy(gameobject);

    /// <summary>The component that this one needs for its start, but that the game does not have. Unknown for none.</summary>
    internal virtual COMs GetMissingCOM() =>
        initialized_ || coms_ == null || coms_.TryGet(GetCOMKey(), out _) ? COMs.Unknown : GetCOMKey();

    /// <summary>Names the class and phase, or the child, that keeps this component from being ready.</summary>
    internal string DescribeStart()
    {
        var child = Array.Find(child_coms_ ?? [], child => child is { initialized_: false });
        if (child != null) return $"{GetType()} > {child.DescribeStart()}";
        var missing = GetMissingCOM();
        return missing != COMs.Unknown ? $"{GetType()} without {missing}" : $"{GetType()} / {initialize_phase_index_}";
    }

    internal void Run(PhaseCategories category, double time_step)
    {
        if (!initialized_ || phases_ == null) return;
        var phases = phases_[(int)category];
        for (var i = 0; i < phases.Count; i++) phases[i](time_step, out _);
        if (child_coms_ is not { } children) return;
        foreach (var child in children) child?.Run(category, time_step);
    }

    internal int Count(PhaseCategories category)
    {
        var count = phases_?[(int)category].Count ?? 0;
        foreach (var child in child_coms_ ?? []) count += child?.Count(category) ?? 0;
        return count;
    }

    void InitializeProcess(double time_step)
    {
        if (IsWaitInitialize()) return;
        while (process_ != null)
        {
            var phase = phases_![0][initialize_phase_index_];
            if (!Start(phase, time_step, out var completed))
            {
                Fail(initialize_phase_index_);
                kx.Log.Error(dna.LogChannel.kCOM, $"that phase is {phase.Method.Name}");
                Release();
                if (IsDecoration()) GiveUp();
                return;
            }
            if (!completed || process_ == null) return;
            if (++initialize_phase_index_ < phases_[0].Count) continue;
            initialized_ = true;
            process_ = null;
        }
    }

    /// <summary>Runs a starting phase. One that throws counts as failed, because it would throw again in every step.</summary>
    bool Start(Phase phase, double time_step, out bool completed)
    {
        try { return phase(time_step, out completed); }
        catch (Exception e)
        {
            Guard.Report(e, this, phase.Method.Name);
            return completed = false;
        }
    }

    void InitializeProcessForChild(double time_step)
    {
        if (IsWaitInitialize()) return;
        var ready = 0;
        foreach (var child in child_coms_!)
        {
            if (child == null) continue;
            child.Process(time_step);
            if (child.initialized_) ready++;
        }
        if (ready == child_com_count_) process_ = InitializeProcess;
        else if (IsDecoration() && IsFailed()) GiveUp();
    }

    /// <summary>Ends a failed decoration: it counts as started, but has no children and phases any more.</summary>
    void GiveUp()
    {
        foreach (var child in child_coms_ ?? []) child?.Terminate();
        Release();
        foreach (var phases in phases_!) phases.Clear();
        child_coms_ = null;
        child_com_count_ = 0;
        process_ = null;
        failed_ = false;
        initialized_ = true;
    }

    void Fail(object phase)
    {
        failed_ = true;
        process_ = null;
        kx.Log.Error(dna.LogChannel.kCOM, $"failed to Component : {GetType()} / {phase}");
    }

    void Release()
    {
        if (released_) return;
        released_ = true;
        Shutdown();
    }
}
