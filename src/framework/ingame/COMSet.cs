using kx.gameplay;
using rna.tessarunvald;
using Zarvo.Engine;
using static com.tessarunvald.COM;

namespace com.tessarunvald;

/// <summary>
/// All components of one game, one for each key. They start, hear broadcasts and end in the order of their keys,
/// so no Shutdown may rely on another component.
/// </summary>
public partial class Set
{
    COM?[]? coms_;
    Action<COM>? add_com_;
    GameplayParameter? gameplay_parameter_;
    Node? root_;
    Camera? hud_camera_, game_camera_;
    Patience patience_;
    // The keys that have realtime phases, ascending; null after a component has come or gone.
    COMs[]? turn_keys_;
    /// <summary>Whether some component may not have finished its start.</summary>
    bool is_starting_;

    // One list for each category. That of the starting phases stays empty, because the start runs by key.
    readonly UpdateList[] updates_ = Array.ConvertAll(Enum.GetValues<PhaseCategories>(), category => new UpdateList(category));

    /// <param name="add_com">Hears of every component right after it was added, and wires it to the command bus.</param>
    public bool Initialize(
        GameplayParameter? gameplay_parameter, Node? root, Camera? hud_camera, Camera? game_camera, Action<COM>? add_com)
    {
        gameplay_parameter_ = gameplay_parameter;
        root_ = root;
        hud_camera_ = hud_camera;
        game_camera_ = game_camera;
        add_com_ = add_com;
        coms_ = new COM?[(int)COMs.Max];
        return true;
    }

    public void Terminate()
    {
        foreach (var list in updates_) list.Clear();
        add_com_ = null;
        foreach (ref var slot in coms_.AsSpan())
        {
            slot?.Terminate();
            slot = null;
        }
        coms_ = null;
        gameplay_parameter_ = null;
        root_ = null;
        hud_camera_ = game_camera_ = null;
        patience_.Reset();
    }

    // Both are given to the components that are added afterwards.
    public void SetHUDCamera(Camera? camera) => hud_camera_ = camera;
    public void SetGameCamera(Camera? camera) => game_camera_ = camera;

    /// <summary>Null for a taken key, and for a component whose set-up fails.</summary>
    public T? Add<T>(COMs key) where T : COM, new() => coms_ != null && coms_[(int)key] == null ? Add(key, new T()) as T : null;

    internal COM? Add(COMs key, COM com)
    {
        if (coms_ == null || coms_[(int)key] != null) return null;
        if (!com.Initialize(this, gameplay_parameter_, root_, hud_camera_, game_camera_)) return null;
        coms_[(int)key] = com;
        turn_keys_ = null;
        is_starting_ = true;
        add_com_?.Invoke(com);
        foreach (var list in updates_) list.Add(com);
        return com;
    }

    public bool Delete(COMs key)
    {
        if (!TryGet(key, out var com)) return false;
        com.Terminate();
        foreach (var list in updates_) list.Remove(com);
        coms_![(int)key] = null;
        turn_keys_ = null;
        return true;
    }

    public bool TryGet(COMs key, [NotNullWhen(true)] out COM? com) => (com = coms_?[(int)key]) != null;

    /// <summary>False also when the component is of another class.</summary>
    public bool TryGet<T>(COMs key, [NotNullWhen(true)] out T? com) where T : COM => (com = coms_?[(int)key] as T) != null;

    /// <summary>Goes on with the start of every component.</summary>
    public void Process(double time_step)
    {
        if (!is_starting_) return;
        is_starting_ = false;
        foreach (var com in coms_ ?? [])
        {
            if (com == null) continue;
            com.Process(time_step);
            is_starting_ |= !com.IsInitialized();
        }
        if (is_starting_) NotifyWaiting(time_step);
        else patience_.Reset();
    }

    /// <summary>Counts a step spent waiting for components, and after a while logs which ones.</summary>
    public void NotifyWaiting(double time_step)
    {
        if (patience_.IsOver(time_step)) patience_.LogWaiting(dna.LogChannel.kCOM, "The game", Unready());
    }

    /// <summary>Runs the realtime phases of one turn. They go in the order of the keys, on which the course of a game depends.</summary>
    /// <param name="driver">The component that runs the turn, which is left out.</param>
    public void RealtimeUpdateTurn(double time_step, COMs driver)
    {
        foreach (var key in turn_keys_ ??= FindTurnKeys())
            if (key != driver) coms_?[(int)key]?.RealtimeUpdate(time_step);
    }

    // These run the components in the order in which they were added.
    public void RealtimeUpdate(double time_step) => Run(PhaseCategories.RealtimeUpdate, time_step);
    public void FixedUpdate(double time_step) => Run(PhaseCategories.FixedUpdate, time_step);
    public void LateUpdate(double time_step) => Run(PhaseCategories.LateUpdate, time_step);
    public void TurnbaseIndependentUpdate(double time_step) => Run(PhaseCategories.TurnbaseIndependentUpdate, time_step);
    public void TurnbaseIndependentLateUpdate(double time_step) => Run(PhaseCategories.TurnbaseIndependentLateUpdate, time_step);
    public void TurnbaseIndependentFixedUpdate(double time_step) => Run(PhaseCategories.TurnbaseIndependentFixedUpdate, time_step);

    /// <summary>False also when a component cannot take its state from the saved turn: such a game must not go on.</summary>
    public bool InitialLatestTurnState()
    {
        var whole = coms_ != null;
        CallAll(com =>
        {
            if (com.InitialLatestTurnState()) return;
            kx.Log.Error(dna.LogChannel.kCOM, $"{com.GetType()} cannot restore its turn");
            whole = false;
        });
        return whole;
    }

    // These call every component. They are false only when there is no game: what the components return does not count.
    public bool InitialState() => CallAll(static com => com.InitialState());
    public bool ResetLatestTurnState() => CallAll(static com => com.ResetLatestTurnState());
    public bool Continue() => CallAll(static com => com.Continue());
    public bool Pause() => CallAll(static com => com.Pause());
    public bool Retry() => CallAll(static com => com.Retry());
    public bool NotifyLowMemoryWarning() => CallAll(static com => com.NotifyLowMemoryWarning());
    public bool UpdateScreenRotate(ScreenOrientation prev_orientation, ScreenOrientation now_orientation) =>
        CallAll(com => com.UpdateScreenRotate(prev_orientation, now_orientation));

    public bool IsAllInitialized() => coms_ != null && !Array.Exists(coms_, com => com is { } c && !c.IsInitialized());

    /// <summary>
    /// Whether the game can never be ready, and why: a component failed, or it needs one that is not there.
    /// </summary>
    /// <param name="is_complete">False while more components are to be added.</param>
    public bool IsFailed([NotNullWhen(true)] out string? reason, bool is_complete = true)
    {
        reason = null;
        for (var key = COMs.Unknown; key < COMs.Max && reason == null; key++)
            if (TryGet(key, out var com) && (com.IsFailed() || is_complete && com.GetMissingCOM() != COMs.Unknown))
                reason = $"{key} ({com.DescribeStart()})";
        return reason != null;
    }

    protected bool IsInitialized() => coms_ != null;

    void Run(PhaseCategories category, double time_step) => updates_[(int)category].Run(time_step);

    COMs[] FindTurnKeys() =>
        [.. Enumerable.Range(0, coms_?.Length ?? 0).Where(key => coms_![key]?.GetRealtimeUpdatePhaseCount() > 0).Select(key => (COMs)key)];

    bool CallAll(Action<COM> call)
    {
        foreach (var com in coms_ ?? [])
            if (com != null) call(com);
        return coms_ != null;
    }

    IEnumerable<string> Unready()
    {
        for (var key = COMs.Unknown; key < COMs.Max; key++)
            if (TryGet(key, out var com) && !com.IsInitialized()) yield return $"{key} ({com.DescribeStart()})";
    }

    /// <summary>
    /// The components with phases of one category, in the order in which they were added. They may come and go while the list runs: new
    /// ones wait for the next run, and gaps close between runs.
    /// </summary>
    sealed class UpdateList(PhaseCategories category)
    {
        readonly List<COM?> coms = [];
        int running;

        public void Add(COM com)
        {
            if (category != PhaseCategories.Initialize && com.Count(category) > 0) coms.Add(com);
        }

        public void Remove(COM com)
        {
            var index = coms.IndexOf(com);
            if (index >= 0) coms[index] = null;
        }

        public void Clear() => coms.Clear();

        public void Run(double time_step)
        {
            if (running == 0) coms.RemoveAll(static com => com == null);
            running++;
            try
            {
                var count = coms.Count;
                for (var i = 0; i < count && i < coms.Count; i++)
                {
                    var com = coms[i];
                    try { com?.Run(category, time_step); }
                    // A turn that was only partly computed must not go on. What runs beside the turns can do without the component that failed.
                    catch (Exception e) when (category != PhaseCategories.RealtimeUpdate) { Guard.Report(e, com, category.ToString()); }
                }
            }
            finally
            {
                running--;
            }
        }
    }
}
