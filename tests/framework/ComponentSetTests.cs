/*
 * Checks how a component set starts, updates, finds and ends its components, also when they change
 * the set or throw while it runs. Process makes one pass over the set and Term ends what is left
 * in it. Staged notes its calls as letters, so a test can compare whole histories, while Ending
 * and Throwing each cover one special moment. The test class is created anew for each test, so no
 * test sees another's components.
 */
using kx.gameplay.com;

namespace Zarvo.Tests.framework;

public class ComponentSetTests
{
    readonly Set<int> set = new();

    public ComponentSetTests() => set.Init(4);

    [Fact]
    public void A_new_component_starts_in_the_next_pass_and_is_updated_in_the_same_one()
    {
        var updated = set.Add<Staged>(1, true)!;
        var started = set.Add<Staged>(2, false)!;
        Assert.Null(set.Add<Staged>(1, true));
        Assert.False(set.IsAllComponentsInitialized());

        set.Process();
        // Both start with one P in this pass. The one added with true is updated in the same pass
        // as well, which gives its second P.
        Assert.Equal(("PP", "P"), (updated.Calls, started.Calls));
        Assert.True(set.IsAllComponentsInitialized());
        set.Process();
        Assert.Equal(("PPP", "P"), (updated.Calls, started.Calls));
    }

    [Fact]
    public void Components_may_remove_themselves_and_others_while_they_run()
    {
        var first = set.Add<Staged>(1, true)!;
        var second = set.Add<Staged>(2, true)!;
        var third = set.Add<Staged>(3, true)!;
        set.Process();
        second.WhenRunning = () =>
        {
            set.Delete(2);
            set.Delete(1);
            set.Add<Staged>(2, true);
        };
        set.Process();
        // All three had PP after the first pass. The first ran before it was deleted and the
        // second deleted itself while running, so both have a third P and then their end, and the
        // third is still updated in that pass.
        Assert.Equal(("PPPFT", "PPPFT", "PPP"), (first.Calls, second.Calls, third.Calls));

        set.Process();
        // The new component under key 2 was added during the last pass but starts in this one. The
        // variable still holds the old one, so it is looked up again.
        Assert.Equal("PP", ((Staged)set.Get(2)!).Calls);
        Assert.Equal("PPPP", third.Calls);
    }

    [Fact]
    public void A_component_that_ends_may_take_another_with_it()
    {
        var ended = "";
        for (var key = 1; key <= 3; key++) set.Add<Ending>(key, false);
        foreach (var (key, com) in set.coms) ((Ending)com).WhenEnded = () =>
        {
            ended += key;
            // Key 2 ends inside the ending of key 1. Term then has to pass over it, or it would be
            // noted twice.
            if (key == 1) set.Delete(2);
        };
        set.Term();
        Assert.Equal("123", ended);
    }

    [Fact]
    public void A_component_that_throws_keeps_no_other_from_running()
    {
        using var log = new LogLines();
        set.Add<Staged>(1, true)!.WhenRunning = () => throw new InvalidOperationException();
        set.Add<Staged>(2, true)!.Phases.Clear();
        var starting = set.Add<Throwing>(3, true)!;
        for (var i = 0; i < 3; i++) set.Process();
        // One call for the start and three updates in three passes, in spite of the neighbours
        // that throw.
        Assert.Equal("PPPP", ((Staged)set.Get(2)!).Calls);
        // Throwing while loading marks the component as failed, and it is not asked again in the
        // later passes.
        Assert.Equal((1, true), (starting.Calls, starting.IsFailed()));
    }

    [Fact]
    public void They_end_in_the_order_of_addition()
    {
        var ended = new List<int>();
        foreach (var key in new[] { 5, 1, 3 }) set.Add<Ending>(key, false);
        set.Delete(5);
        set.Add<Ending>(9, false);
        foreach (var (key, com) in set.coms) ((Ending)com).WhenEnded = () => ended.Add(key);
        set.Term();
        // Key 5 was deleted before the callbacks were set. Key 9 comes last although a place had
        // become free before it was added.
        Assert.Equal([1, 3, 9], ended);
        Assert.Null(set.Add<Ending>(1, false));
    }

    [Fact]
    public void Lookups_of_another_class_and_of_absent_keys_differ()
    {
        set.Add<Staged>(1, true);
        // A key that exists with another class gives true and null, while an absent key throws.
        // Rem just answers false for an absent key.
        Assert.True(set.TryGet<Ending>(1, out var com));
        Assert.Null(com);
        Assert.Throws<KeyNotFoundException>(() => set.TryGet(2, out _));
        Assert.False(set.Rem(2));
    }

    [Fact]
    public void After_two_seconds_the_log_names_who_is_waited_for()
    {
        using var log = new LogLines();
        // 1000 calls are more than the 159 passes below, so the component is still loading at the
        // end.
        set.Add<Staged>(7, true)!.LoadCalls = 1000;
        // Two seconds are 60 passes at 30 a second, so 59 must stay silent. The next 100 bring
        // exactly one line, so the message is not repeated.
        for (var i = 0; i < 59; i++) set.Process();
        Assert.Empty(log.Take());
        for (var i = 0; i < 100; i++) set.Process();
        Assert.EndsWith("waits for 7 (Zarvo.Tests.framework.Staged / WaitLoading)", Assert.Single(log.Take()));
    }

    sealed class Throwing : Component
    {
        public int Calls;

        protected override bool WaitLoading()
        {
            Calls++;
            throw new InvalidOperationException();
        }
    }

    sealed class Ending : Component
    {
        public Action? WhenEnded;
        protected override void Term() => WhenEnded?.Invoke();
    }
}
