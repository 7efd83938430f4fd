/*
 * Tests Set, which holds the components of a game by key and starts, updates, pauses and ends them
 * together. The constructor initializes the set with added.Add as its callback, so added lists the
 * components the set took in. Process carries the starts forward, RealtimeUpdate and LateUpdate
 * run the phases of started components, and Terminate ends them. Noted components write to a
 * shared journal, Scripted ones to their own Calls.
 */
using com.tessarunvald;

namespace Zarvo.Tests.framework;

public class SetTests
{
    const double Step = Zarvo.Engine.Time.Step;
    readonly List<COM> added = [];
    readonly Set set = new();

    public SetTests()
    {
        Noted.Journal.Clear();
        set.Initialize(new(), null, null, null, added.Add);
    }

    [Fact]
    public void A_key_belongs_to_its_first_component()
    {
        var first = set.Add<Noted<A>>(COMs.GameFSM)!;
        Assert.Null(set.Add<Noted<B>>(COMs.GameFSM));
        Assert.Equal([first], added);
        Assert.True(set.TryGet<Noted<A>>(COMs.GameFSM, out _));
        Assert.False(set.TryGet<Noted<B>>(COMs.GameFSM, out var other));
        Assert.Null(other);
        // A set that was not initialized takes in nothing.
        Assert.Null(new Set().Add<Noted<A>>(COMs.GameFSM));
    }

    [Fact]
    public void A_component_that_cannot_be_set_up_leaves_its_key_free()
    {
        using var log = new LogLines();
        Assert.Null(set.Add<Broken>(COMs.GameFSM));
        Assert.Empty(added);
        Assert.False(set.TryGet(COMs.GameFSM, out _));
        Assert.Contains("Broken / SetupPhase", Assert.Single(log.Take()));
    }

    [Fact]
    public void Components_start_by_key_run_by_addition_and_end_by_key()
    {
        set.Add<Noted<A>>(COMs.GameTurn);
        set.Add<Noted<B>>(COMs.SimulationBall);
        Assert.False(set.IsAllInitialized());
        set.Process(Step);
        Assert.True(set.IsAllInitialized());
        set.RealtimeUpdate(Step);
        set.Pause();
        set.Terminate();
        Assert.False(set.Pause());
        // A was added first, but GameTurn comes after SimulationBall by key, so only the runs have
        // A in front.
        Assert.Equal("B starts, A starts, A runs, B runs, B pauses, A pauses, B ends, A ends", string.Join(", ", Noted.Journal));
    }

    [Fact]
    public void A_deleted_component_is_gone_at_once_even_from_a_running_update()
    {
        set.Add<Noted<A>>(COMs.GameItem)!.WhenRunning = () =>
        {
            // Deleting B keeps it from running in this same update, and the key of A is free at
            // once; C has to wait for the next Process to start.
            set.Delete(COMs.GameItem);
            set.Delete(COMs.GameFSM);
            set.Add<Noted<C>>(COMs.GameItem);
        };
        set.Add<Noted<B>>(COMs.GameFSM);
        set.Process(Step);
        Noted.Journal.Clear();

        set.RealtimeUpdate(Step);
        set.Process(Step);
        set.RealtimeUpdate(Step);
        Assert.Equal("A runs, A ends, B ends, C starts, C runs", string.Join(", ", Noted.Journal));
    }

    [Fact]
    public void A_start_that_does_not_go_on_names_what_it_waits_for()
    {
        using var log = new LogLines();
        // Delay 1000 outlasts the 159 calls below. The wait is logged once, not in each call, and
        // does not count as a failure.
        set.Add<Noted<A>>(COMs.GameFSM)!.Delay = 1000;
        set.Add<Noted<B>>(COMs.GameTurn);
        for (var i = 0; i < 59; i++) set.Process(Step);
        Assert.Empty(log.Take());
        for (var i = 0; i < 100; i++) set.Process(Step);
        var line = Assert.Single(log.Take());
        Assert.Contains("GameFSM (", line);
        Assert.DoesNotContain("GameTurn", line);
        Assert.False(set.IsFailed(out _));
    }

    [Fact]
    public void What_a_component_throws_ends_its_own_start_and_keeps_no_other_from_running()
    {
        using var log = new LogLines();
        var starting = set.Add<ThrowsAtStart>(COMs.GameBGM)!;
        var running = set.Add<ThrowsInUpdates>(COMs.GameFSM)!;
        var last = set.Add<Updated>(COMs.GameTurn)!;
        for (var i = 0; i < 2; i++)
        {
            // Over two rounds the throwing start is not tried again, the throwing LateUpdate is
            // called each time, and Updated still gets its own calls.
            set.Process(Step);
            set.LateUpdate(Step);
        }
        Assert.Equal(("?", true, "??", "ll"), (starting.Calls, set.IsFailed(out _), running.Calls, last.Calls));
        Assert.Contains(log.Take(), line => line.Contains("thrown"));
        // In a turn the exception is passed on, because a turn that has only run in part must not count.
        Assert.Throws<InvalidOperationException>(() => set.RealtimeUpdate(Step));
        Assert.Equal("ll", last.Calls);
    }

    class A; class B; class C;

    sealed class ThrowsAtStart : Scripted
    {
        /// <summary>
        /// Set.Add makes the component itself, so the phases must be in place when the constructor
        /// ends.
        /// </summary>
        public ThrowsAtStart() => Phases.Add((PhaseCategories.Initialize, "?"));
    }

    sealed class ThrowsInUpdates : Scripted
    {
        public ThrowsInUpdates() => Phases = [(PhaseCategories.LateUpdate, "?"), (PhaseCategories.RealtimeUpdate, "?")];
    }

    sealed class Updated : Scripted
    {
        public Updated() => Phases = [(PhaseCategories.LateUpdate, "l"), (PhaseCategories.RealtimeUpdate, "r")];
    }

    sealed class Broken : COM
    {
        protected override bool SetupPhase() => false;
    }
}

/// <summary>Writes into a shared journal when it starts, runs and ends.</summary>
abstract class Noted : COM
{
    /// <summary>
    /// Lies in the non-generic base, because a static field in the generic subclass would exist
    /// once per type argument and the order between components would be lost.
    /// </summary>
    public static readonly List<string> Journal = [];
    public Action? WhenRunning;
    public int Delay;

    protected abstract string Name { get; }

    protected override bool SetupPhase() => AddPhase(PhaseCategories.Initialize, Start) && AddPhase(PhaseCategories.RealtimeUpdate, Run);
    protected override void Shutdown() => Journal.Add($"{Name} ends");

    public override bool Pause()
    {
        Journal.Add($"{Name} pauses");
        // False does not stop the set from pausing the next component.
        return false;
    }

    bool Start(double step, out bool completed)
    {
        // Delay is the number of calls that end unfinished: 0 starts on the first call, 2 on the
        // third.
        completed = Delay-- <= 0;
        if (completed) Journal.Add($"{Name} starts");
        return true;
    }

    bool Run(double step, out bool completed)
    {
        Journal.Add($"{Name} runs");
        WhenRunning?.Invoke();
        return completed = true;
    }
}

sealed class Noted<T> : Noted
{
    protected override string Name => typeof(T).Name;
}
