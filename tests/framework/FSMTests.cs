/*
 * Tests FSM, which moves between numbered states on numbered events, and Phase, which runs a
 * requested step. Machine builds an FSM from triples of state, event and next state; the tests
 * attach conditions and actions to single transitions and call Update. Several actions call Update
 * again on the same machine, which shows what happens to an event raised while another is being
 * handled.
 */
using kx.gameplay;

namespace Zarvo.Tests.framework;

public class FSMTests
{
    [Fact]
    public void An_event_raised_by_an_action_is_handled_in_the_new_state_and_a_second_one_is_lost()
    {
        using var log = new LogLines();
        var fsm = Machine(1, (1, 10, 2), (2, 11, 3), (2, 12, 4));
        // The single | evaluates both calls, and | true lets the action succeed whatever they
        // return. Event 11 takes the one free place and later moves 2 to 3; event 12 finds it
        // taken and only leaves the log line.
        fsm.GetTransition(1, 10)!.RegisterAction((_, _) => fsm.Update(11) | fsm.Update(12) | true, null);

        Assert.Equal(-1, fsm.current_state);
        Assert.True(fsm.Update(10));

        Assert.Equal(3, fsm.current_state);
        Assert.Equal(["Error: do already update event"], log.Take());
    }

    [Fact]
    public void A_queued_event_keeps_its_parameter()
    {
        var fsm = Machine(1, (1, 10, 2), (2, 11, 3));
        object? heard = null;
        fsm.GetTransition(1, 10)!.RegisterAction((_, _) => fsm.Update(11, "second") | true, null);
        fsm.GetTransition(2, 11)!.RegisterAction((_, ev) => (heard = ev.param) != null, null);
        fsm.Update(10, "first");
        Assert.Equal("second", heard);
    }

    [Fact]
    public void Every_condition_and_action_runs_even_after_one_has_said_no()
    {
        var calls = "";
        var fsm = Machine(1, (1, 10, 2), (1, 11, 2));
        foreach (var (name, answer) in new[] { ("a", true), ("b", false), ("c", true) })
        {
            fsm.GetTransition(1, 10)!.RegisterCondition(_ => { calls += name; return answer; }, null);
            fsm.GetTransition(1, 11)!.RegisterAction((_, _) => { calls += name.ToUpperInvariant(); return answer; }, null);
        }

        Assert.False(fsm.Update(10));
        Assert.False(fsm.Update(11));
        Assert.Equal("abcABC", calls);
        Assert.Equal(1, fsm.current_state);
    }

    [Fact]
    public void An_event_queued_by_a_refused_action_waits_for_the_next_transition()
    {
        var fsm = Machine(1, (1, 10, 2), (1, 11, 3), (3, 12, 4));
        // Update returns false while an action is running, so this action refuses its own
        // transition and the state stays 1. Event 12 still waits, and once event 11 has led to 3
        // it moves on to 4.
        fsm.GetTransition(1, 10)!.RegisterAction((_, _) => fsm.Update(12), null);

        Assert.False(fsm.Update(10));
        Assert.True(fsm.Update(11));
        Assert.Equal(4, fsm.current_state);
    }

    [Fact]
    public void An_exception_in_an_action_leaves_the_machine_usable()
    {
        var fsm = Machine(1, (1, 10, 2), (1, 11, 3));
        fsm.GetTransition(1, 10)!.RegisterAction((_, _) => throw new InvalidOperationException(), null);

        Assert.Throws<InvalidOperationException>(() => fsm.Update(10));
        // Event 11 leaves state 1 only, so its success shows that the failed transition did not
        // move the machine.
        Assert.True(fsm.Update(11));
        Assert.Equal(3, fsm.current_state);
    }

    [Fact]
    public void A_missing_transition_is_logged_only_at_high_security()
    {
        using var log = new LogLines();
        var fsm = Machine(1, (1, 10, 2), (2, 11, 3), (1, 10, 3));

        Assert.False(fsm.Update(7));
        Assert.Equal(-1, fsm.current_state);
        log.Take();
        Assert.False(fsm.Update(11));
        Assert.Equal(["Error: Not found transition: current_state = 1 / event type = 11"], log.Take());
        fsm.SetSecurityLevel(FSM.SecurityLevels.Low);
        Assert.False(fsm.Update(11));
        Assert.Empty(log.Take());

        Assert.True(fsm.Update(10));
        // The third triple repeats state 1 and event 10; the first one stays in force.
        Assert.Equal(2, fsm.current_state);
    }

    [Fact]
    public void Steps_that_request_the_next_run_in_one_call()
    {
        var calls = "";
        var phase = new Phase();
        void A() { calls += "a"; phase.RequestPhase(B); }
        void B() { calls += "b"; phase.RequestPhase(C); }
        void C() => calls += "c";

        phase.RequestPhase(A);
        phase.Process();
        phase.Process();
        // C requests nothing, so it stays the current step and the second Process runs it alone.
        Assert.Equal("abcc", calls);

        phase.SetLoopProcess(false);
        phase.RequestPhase(A);
        phase.Process();
        // Without looping, one Process runs one step, so B is requested but has not run.
        Assert.Equal("abcca", calls);
        Assert.True(phase.IsPhase(B));

        phase.RequestPhase(null);
        phase.Process();
        Assert.Equal("abcca", calls);
    }

    static FSM Machine(int first, params (int state, int ev, int next)[] transitions)
    {
        var fsm = new FSM();
        fsm.Init();
        foreach (var (state, ev, next) in transitions) fsm.AddTransition(state, ev, next);
        fsm.SetFirstState(first);
        return fsm;
    }
}
