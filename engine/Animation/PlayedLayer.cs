namespace Zarvo.Engine;

public delegate void StateNotice(Animator animator, StateInfo state, int layer);
public delegate void MachineNotice(Animator animator, int layer);

// A change of state takes effect at once; the notices about it are only noted, and raised in the next round. Any listener may play another
// state, switch the animator off or destroy it. Then raising stops, and the remaining notices stay noted: an animator that is switched on
// again raises them, so nobody waits for one in vain.

/// <summary>Plays one layer of one animator, and raises its notices.</summary>
public sealed class PlayedLayer
{
    /// <summary>Seconds by which times may differ. 1/30 s is not exact, and a clip of k/30 s should last exactly k steps.</summary>
    const double Tolerance = 0.0001;

    readonly Animator animator;
    readonly AnimatorLayer plan;
    readonly bool knowsAll;
    readonly List<(int Hash, AnimatorState Next)> triggers = [];

    AnimatorState state;
    /// <summary>Seconds of the clip since the state began. It goes on past the clip's end.</summary>
    double time;
    /// <summary>The second of the clip whose pose was last written. While it stays the same nothing is written, so code may set the values.</summary>
    double posed = double.NaN;
    int nextEvent, lap;
    bool isFresh = true;
    /// <summary>
    /// Counts the calls of <see cref="Play"/> and <see cref="Reset"/>. When a listener makes one, no further notices are raised in that
    /// round.
    /// </summary>
    int plays;

    // What the next round has to raise notices about.
    StateInfo? left;
    bool leavesMachine, entersMachine = true, entersState = true;

    internal PlayedLayer(Animator animator, AnimatorLayer plan, int index, bool knowsAll)
    {
        this.animator = animator;
        this.plan = plan;
        Index = index;
        this.knowsAll = knowsAll;
        foreach (var each in plan)
            if (each.Next is { } next and not AnimatorState.Exit) Find(next);
        state = Find(plan.Start);
    }

    public event StateNotice? StateEntered;
    public event StateNotice? StateUpdated;
    public event StateNotice? StateLeft;
    public event MachineNotice? MachineEntered;
    public event MachineNotice? MachineLeft;

    internal string Name => plan.Name;
    internal int Index { get; }
    internal Motion Motion { get; private set; } = Motion.None;
    internal bool IsWaiting => triggers.Count > 0 || entersState || left is not null;

    internal StateInfo State => triggers.Count > 0 ? InfoOf(triggers[^1].Next, 0) : InfoOf(state, time);

    internal bool Has(int hash) => plan.FindState(hash) is not null || knowsAll;

    internal void Trigger(int hash)
    {
        if (Triggered(hash) is { } next && !triggers.Contains((hash, next))) triggers.Add((hash, next));
    }

    internal void ResetTrigger(int hash) => triggers.RemoveAll(trigger => trigger.Hash == hash);

    internal void Play(int hash, float? normalized)
    {
        if ((knowsAll ? Triggered(hash) : plan.FindState(hash)) is not { } next) return;
        triggers.Clear();
        if (next == state && normalized is null) return;
        plays++;
        isFresh = false;
        if (leavesMachine) leavesMachine = entersMachine = false;
        if (next != state) Enter(next, 0);
        if (normalized is not null) Jump(normalized.Value * next.Seconds);
    }

    internal void Reset()
    {
        triggers.Clear();
        left = null;
        leavesMachine = false;
        plays++;
        isFresh = true;
        Begin(Find(plan.Start), 0);
    }

    internal void PoseAnew() => posed = double.NaN;

    internal void Move(float seconds)
    {
        // In its first step a state shows its beginning, whether it is the start state or was triggered.
        if (isFresh) seconds = 0;
        isFresh = false;
        if (!RaiseDueEvents()) return;
        if (triggers.Count > 0)
        {
            var next = triggers[0].Next;
            triggers.RemoveAt(0);
            seconds = 0;
            if (next == state) Begin(next, 0);
            else Enter(next, 0);
            if (!RaiseDueEvents()) return;
        }

        var before = plays;
        time = Math.Max(0, time + seconds * (double)animator.Speed * state.Speed);
        while (true)
        {
            var length = state.Seconds;
            var hasEnded = !state.Loop && time >= length - Tolerance;
            if (hasEnded) time = Math.Max(time, length);
            Pose(state.Loop ? time % length : Math.Min(time, length));
            if (IsStopped(before) || !TellEvents(hasEnded, length)) return;
            if (!hasEnded || state.Next is null) break;
            GoOn(length);
            if (!RaiseDueEvents()) return;
            seconds = 0;
        }
        if (seconds > 0) Raise(StateUpdated, InfoOf(state, time));
    }

    void Pose(double position)
    {
        if (position == posed) return;
        posed = position;
        if (Motion == Motion.None && state.Clip is { } clip)
        {
            Motion = animator.MotionOf(clip);
            animator.ShareOut();
        }
        Motion.Pose((float)position, Index);
    }

    /// <summary>Goes to the state that follows by itself, and gives it the time that was left.</summary>
    void GoOn(double length)
    {
        var rest = state.Speed > 0 ? (time - length) / state.Speed : 0;
        var leaves = state.Next == AnimatorState.Exit;
        var next = Find(leaves ? plan.Start : state.Next!);
        // A still state counts as ended at once, for code that waits for its end.
        Enter(next, (next.IsStill && next.Next is null ? next.Seconds : 0) + rest * next.Speed);
        if (leaves) leavesMachine = entersMachine = true;
    }

    /// <summary>Leaves the present state for another one.</summary>
    void Enter(AnimatorState next, double at)
    {
        // When the entering of a state was never reported, its leaving is not reported either.
        if (!entersState) left = InfoOf(state, time);
        Begin(next, at);
    }

    void Begin(AnimatorState next, double at)
    {
        if (next != state)
        {
            Motion = Motion.None;
            animator.ShareOut();
        }
        state = next;
        time = at;
        posed = double.NaN;
        nextEvent = 0;
        lap = 0;
        entersState = true;
    }

    /// <summary>Sets the time within the state, and skips the events up to there.</summary>
    void Jump(double to)
    {
        time = Math.Max(0, to);
        posed = double.NaN;
        if (entersState && time == 0) return;
        lap = state.Loop ? (int)(time / state.Seconds) : 0;
        nextEvent = 0;
        if (state.Clip is not { } clip) return;
        while (nextEvent < clip.Events.Count && clip.Events[nextEvent].Time <= time - lap * state.Seconds + Tolerance) nextEvent++;
    }

    /// <summary>Raises the waiting notices in order. False when a listener has stopped or changed the animation.</summary>
    bool RaiseDueEvents()
    {
        var before = plays;
        if (left is { } info)
        {
            left = null;
            Raise(StateLeft, info);
            if (IsStopped(before)) return false;
        }
        if (leavesMachine)
        {
            leavesMachine = false;
            Raise(MachineLeft);
            if (IsStopped(before)) return false;
        }
        if (entersMachine)
        {
            entersMachine = false;
            Raise(MachineEntered);
            if (IsStopped(before)) return false;
        }
        if (entersState)
        {
            entersState = false;
            Raise(StateEntered, InfoOf(state, time));
            if (IsStopped(before)) return false;
        }
        return true;
    }

    /// <summary>Raises each event once and in order, even when a short clip loops several times in one step.</summary>
    bool TellEvents(bool hasEnded, double length)
    {
        if (state.Clip is not { Events: { Count: > 0 } events }) return true;
        var before = plays;
        while (true)
        {
            if (nextEvent == events.Count)
            {
                if (!state.Loop) return true;
                nextEvent = 0;
                lap++;
            }
            // An event that was set past the end comes at the end, so that nobody waits for it in vain.
            if (!hasEnded && lap * length + Math.Min(events[nextEvent].Time, length) > time + Tolerance) return true;
            var due = events[nextEvent++];
            var behaviours = animator.Node.Behaviours;
            for (var i = 0; i < behaviours.Count; i++)
                if (!behaviours[i].IsLeaving) behaviours[i].RaiseClipEvent(due);
            if (IsStopped(before)) return false;
        }
    }

    bool IsStopped(int before) => plays != before || !animator.IsRunning;

    void Raise(StateNotice? listeners, StateInfo info) =>
        Guard.Raise(listeners, (animator, info, Index), static (listener, a) => listener(a.animator, a.info, a.Index), animator, "State notice");

    void Raise(MachineNotice? listeners) =>
        Guard.Raise(listeners, (animator, Index), static (listener, a) => listener(a.animator, a.Index), animator, "Machine notice");

    StateInfo InfoOf(AnimatorState state, double time) => new(
        state.Hash, Animator.Join(plan.Hash, state.Hash),
        (float)(time / state.Seconds), (float)(state.Seconds / Math.Max(state.Speed, 1e-6)), state.Loop);

    AnimatorState Find(string name) => plan.FindState(Animator.Hash(name))
        ?? throw new InvalidOperationException($"The layer \"{plan.Name}\" has no state \"{name}\".");

    /// <summary>
    /// The state that a trigger enters. A stand-in makes one for every trigger and leaves it after 0.3 s, so that whoever waits for the end
    /// of the animation is called back.
    /// </summary>
    AnimatorState? Triggered(int hash)
    {
        if (plan.FindTriggered(hash) is { } known || !knowsAll) return plan.FindTriggered(hash);
        known = new(hash, new(0.3f)) { Next = AnimatorState.Exit };
        plan.Add(known);
        return known;
    }
}
