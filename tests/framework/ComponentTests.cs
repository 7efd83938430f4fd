/*
 * Steps single components by hand and checks how far each call takes them. A test gives a Staged
 * its phases as scripts, calls InitializeComponent, then UpdateCOM as often as needed, and
 * compares condition with the letters collected in Calls. The order and number of those letters
 * show whether phases ran, waited or were left out.
 */
using kx.gameplay.com;
using static kx.gameplay.com.Component.PhaseCategories;

namespace Zarvo.Tests.framework;

public class ComponentTests
{
    [Fact]
    public void A_component_without_phases_runs_within_its_first_call()
    {
        // A fresh component already answers true here, so IsInitialized does not tell whether
        // InitializeComponent has run. It is false after a failed phase.
        var com = new Staged();
        Assert.True(com.IsInitialized());
        Assert.True(com.InitializeComponent());
        Assert.False(com.InitializeComponent());
        com.Update();
        Assert.Equal("", com.Calls);
        com.UpdateCOM();
        Assert.Equal(Component.Conditions.Process, com.condition);
        Assert.Equal("P", com.Calls);
    }

    [Fact]
    public void Phases_wait_for_each_other_and_done_load_steps_follow_in_the_same_call()
    {
        // The script a.. needs three calls, so two UpdateCOM calls leave the condition unchanged;
        // the third ends it and runs b and c at once, giving aaabc.
        var com = new Staged { Phases = { (Initialize, "a.."), (Initialize, "b"), (Initialize, "c"), (RealtimeUpdate, "u") }, LoadCalls = 2 };
        com.InitializeComponent();
        com.UpdateCOM();
        com.UpdateCOM();
        Assert.Equal(Component.Conditions.NewAarchitectProcess, com.condition);
        com.UpdateCOM();
        Assert.Equal((Component.Conditions.WaitLoading, "aaabc"), (com.condition, com.Calls));
        com.UpdateCOM();
        com.Update();
        Assert.Equal("aaabcPPu", com.Calls);
    }

    [Fact]
    public void A_failed_phase_ends_the_component_once()
    {
        using var log = new LogLines();
        var com = new Staged { Phases = { (Initialize, "a"), (Initialize, "!"), (RealtimeUpdate, "u") } };
        var told = 0;
        com.InitializeComponent();
        com.FailedInitializingEvent += () => told++;

        com.UpdateCOM();
        com.UpdateCOM();
        com.RealtimeUpdate(Component.kFPS);
        com.Shutdown();

        Assert.Equal("a!FT", com.Calls);
        Assert.Equal(1, told);
        Assert.True(com.IsFailed() && !com.IsInitialized());
        // The phase is named by the generated name of its lambda, so adding or moving lambdas in
        // SetupPhase of Staged can change the expected text.
        Assert.Equal(["Error: failed to Component : Zarvo.Tests.framework.Staged / 1", "Error: that phase is <SetupPhase>b__1"], log.Take());
    }

    [Fact]
    public void A_failed_set_up_counts_as_failed()
    {
        using var log = new LogLines();
        var com = new Staged { Phases = { (Initialize, "refuse") } };
        Assert.False(com.InitializeComponent());
        com.UpdateCOM();
        Assert.Equal(Component.Conditions.NewAarchitectProcess, com.condition);
        Assert.True(com.IsFailed());
    }

    [Theory]
    [InlineData(Initialize, 16), InlineData(FixedUpdate, 8), InlineData(RealtimeUpdate, 8),
        InlineData(LateUpdate, 8), InlineData((Component.PhaseCategories)4, 20)]
    public void Each_category_has_a_fixed_number_of_phases(Component.PhaseCategories category, int accepted)
    {
        var com = new Staged();
        // Twenty offers exceed the limits of 16 and 8, so the surplus must be refused; for
        // category 4 all twenty are accepted.
        for (var i = 0; i < 20; i++) com.Phases.Add((category, "a"));
        com.InitializeComponent();
        Assert.Equal(accepted, com.Accepted);
    }

    [Fact]
    public void Children_are_ready_one_call_before_their_parent_starts_and_only_finish()
    {
        var parent = new Staged { Phases = { (Initialize, "p"), (FixedUpdate, "f") }, Children = 2 };
        parent.InitializeComponent();
        parent.UpdateCOM();
        Assert.Equal("", parent.Calls);
        parent.UpdateCOM();
        Assert.Equal("pP", parent.Calls);
        parent.FixedUpdate();

        var child = parent.FirstChild!;
        // The child has gone no further than P after the parent's FixedUpdate. Shutdown then
        // reaches it too, adding F but no T.
        Assert.Equal("P", child.Calls);
        parent.Shutdown();
        Assert.Equal(("pPfFT", "PF"), (parent.Calls, child.Calls));
    }
}
