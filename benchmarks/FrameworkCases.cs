/*
 * Measures the component set and the command subject on their own, without an app. Turn and
 * Commands do their preparation when called and return an action, and that action alone is
 * measured.
 */
using com.tessarunvald;
using com.tessarunvald.command;

namespace Zarvo.Benchmarks;

public static class FrameworkCases
{
    const double Step = Zarvo.Engine.Time.Step;

    public static IEnumerable<Case> All =>
    [
        new("core", "one turn over 171 components that do nothing", 0.1, "ms", () => Measure.Milliseconds(Turn())),
        new("core", "one turn over 171 components that do nothing, garbage", 0, "bytes", () => Measure.Garbage(Turn())),
        new("core", "100 commands with two callbacks each", 0.1, "ms", () => Measure.Milliseconds(Commands())),
        new("core", "100 commands with two callbacks each, garbage: the records alone", 2400, "bytes", () => Measure.Garbage(Commands())),
    ];

    // Updates the components as a game does, one key after the other.
    static Action Turn()
    {
        var set = new Set();
        set.Initialize(new(), null, null, null, null);
        for (var key = 0; key < 171; key++) set.Add<Idle>((COMs)key);
        // Takes the components through their first phase before the measurement. One call is
        // enough, because Idle completes a phase at once.
        set.Process(Step);
        return () =>
        {
            // Goes through the whole range of keys and passes over those without a component.
            for (var key = COMs.Unknown; key < COMs.Max; key++)
                if (set.TryGet(key, out var com)) com.RealtimeUpdate(Step);
        };
    }

    static Action Commands()
    {
        var heard = 0;
        var subject = new Subject();
        subject.Initialize();
        subject.Process(Step);
        for (var i = 0; i < 2; i++) subject.PushObserverCommand(IDs.GameStart, _ => heard++);
        return () =>
        {
            // Each command is a new object. At 24 bytes, the smallest size in a 64-bit process, a
            // hundred of them make the limit of 2,400. The callbacks must add nothing.
            for (var i = 0; i < 100; i++) subject.OnDispatchCommand(new GameStart());
        };
    }

    sealed class Idle : COM
    {
        protected override bool SetupPhase() =>
            AddPhase(PhaseCategories.Initialize, Done) && AddPhase(PhaseCategories.RealtimeUpdate, Done);
        /// <summary>
        /// The assignment is also the return value, so the phase succeeds and completes in one
        /// call.
        /// </summary>
        static bool Done(double time_step, out bool completed) => completed = true;
    }
}
