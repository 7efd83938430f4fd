/*
 * Checks how COM components start, update, fail and end by comparing the order in which their
 * phases were called. Initialize collects the phases, Process runs the starting ones, and the
 * update methods have an effect once starting is finished. Scripted plays phases from a short text
 * and notes each call as a letter. Parent and Child instead write to one shared list, which shows
 * the order between components.
 */
using com.tessarunvald;
using static com.tessarunvald.COM.PhaseCategories;

namespace Zarvo.Tests.framework;

public class COMTests
{
    const double Step = Zarvo.Engine.Time.Step;

    [Fact]
    public void Starting_phases_follow_each_other_at_once_and_the_unfinished_one_is_asked_again()
    {
        var com = new Scripted { Phases = { (Initialize, "a"), (Initialize, "b..."), (Initialize, "c"), (RealtimeUpdate, "u") } };
        com.Initialize();

        for (var i = 0; i < 2; i++)
        {
            com.Process(Step);
            com.RealtimeUpdate(Step);
        }
        // The first Process calls a and then b, which is not finished, and the second asks b
        // again. The updates in between do nothing because starting is still going on.
        Assert.Equal("abb", com.Calls);
        com.Process(Step);
        com.Process(Step);
        com.RealtimeUpdate(Step);
        // "b..." finishes at its fourth call, and c follows in that same Process. The question
        // mark would show a component that is not initialized.
        Assert.Equal("abbbbcu", com.Calls + (com.IsInitialized() ? "" : "?"));
    }

    [Fact]
    public void A_failed_start_is_logged_shut_down_once_and_never_goes_on()
    {
        using var log = new LogLines();
        var com = new Scripted { Phases = { (Initialize, "a"), (Initialize, "!"), (Initialize, "c"), (LateUpdate, "u") } };
        com.Initialize();

        com.Process(Step);
        com.Process(Step);
        com.LateUpdate(Step);

        Assert.Equal("a!", com.Calls);
        Assert.True(com.IsFailed() && !com.IsInitialized());
        // The 1 is the place of the failed phase, counted from 0.
        Assert.Equal(["Error: failed to Component : Zarvo.Tests.framework.Scripted / 1", "Error: that phase is <SetupPhase>b__1"], log.Take());
        com.Terminate();
        // The failure has already shut the component down, so Terminate must not do it a second
        // time.
        Assert.Equal(1, com.Shutdowns);
    }

    [Theory]
    [InlineData(Initialize, 32), InlineData(FixedUpdate, 8), InlineData(RealtimeUpdate, 8), InlineData(LateUpdate, 8)]
    [InlineData(TurnbaseIndependentFixedUpdate, 4), InlineData(TurnbaseIndependentUpdate, 4), InlineData(TurnbaseIndependentLateUpdate, 4)]
    public void Each_category_has_a_fixed_number_of_phases(COM.PhaseCategories category, int capacity)
    {
        var com = new Scripted();
        // 40 is more than the largest capacity, 32, so each category has to turn some away.
        for (var i = 0; i < 40; i++) com.Phases.Add((category, "a"));
        com.Initialize();
        Assert.Equal(capacity, com.Accepted);
        Assert.False(com.Initialize());
    }

    [Fact]
    public void Children_start_first_and_are_updated_after_their_parent()
    {
        var calls = new List<string>();
        var parent = new Parent { Log = calls };
        parent.Initialize();
        // The parent adds no FixedUpdate phase of its own, so the 2 comes from its children, one
        // each.
        Assert.Equal(2, parent.GetFixedUpdatePhaseCount());

        parent.Process(Step);
        // The first Process gets no further than the children. The parent's own start waits for
        // the next one.
        Assert.Equal(["child start", "child start"], calls);
        parent.Process(Step);
        parent.FixedUpdate(Step);
        Assert.Equal(["parent start", "child", "child"], calls[2..]);

        parent.Terminate();
        parent.FixedUpdate(Step);
        // The update after Terminate adds nothing, so just the three endings follow, children
        // before parent.
        Assert.Equal(["child end", "child end", "parent end"], calls[5..]);
    }

    sealed class Parent : COM
    {
        public required List<string> Log;

        protected override int GetCapacityChild() => 3;
        protected override bool AddChildPhase()
        {
            // AddChild makes the children itself, so the list reaches them through a static field,
            // which has to be set before the first one is added.
            Child.Log = Log;
            // There is room for three, so the last call gives null because place 1 is taken and
            // not because the parent is full.
            return AddChild<Child>(0) != null && AddChild<Child>(1) != null && AddChild<Child>(1) == null;
        }
        protected override bool SetupPhase() =>
            AddPhase(PhaseCategories.Initialize, (double _, out bool completed) => completed = Add("parent start"));
        protected override void Shutdown() => Add("parent end");
        /// <summary>
        /// Gives true so that a phase can note its call, complete and report success in one
        /// expression.
        /// </summary>
        bool Add(string text) { Log.Add(text); return true; }
    }

    sealed class Child : COM
    {
        public static List<string> Log = [];

        protected override bool SetupPhase() =>
            AddPhase(PhaseCategories.Initialize, (double _, out bool completed) => completed = Add("child start")) &&
            AddPhase(PhaseCategories.FixedUpdate, (double _, out bool completed) => completed = Add("child"));
        protected override void Shutdown() => Add("child end");
        static bool Add(string text) { Log.Add(text); return true; }
    }
}
