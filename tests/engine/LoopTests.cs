/*
 * Checks the order of the phases in a step, how routines go on, how faults are contained and how
 * steps follow the clock. Small behaviours do the work: Recorder logs its callbacks, and Acting
 * runs a delegate in each Update, which At limits to one step. Most checks step an app without a
 * window by hand, so that step numbers are exact. The last test runs a hidden window in real time
 * and therefore compares with some tolerance.
 */
using System.Collections;
using Zarvo.Engine;

namespace Zarvo.Tests.engine;

public class LoopTests
{
    sealed class Recorder(List<string> log) : Behaviour, IPointerDown
    {
        protected override void OnCreated() => log.Add("created");
        protected override void OnEnabled() => log.Add("enabled");
        protected override void OnStarted() => log.Add("started");

        protected override void Update()
        {
            log.Add("update");
            // Run does the first part at once, inside this Update. Later parts come after
            // FixedStep, which is why the expected order differs between the two steps.
            if (Time.Steps == 1) Run(Parts());
        }

        protected override void FixedStep() => log.Add("fixed");
        protected override void OnClipEvent(ClipEvent e) => log.Add("clip");

        protected override void LateStep()
        {
            log.Add("late");
            // Starts the clip again, so its event must still come in this step, between the late
            // phase and drawing.
            Get<Animator>().Trigger("again");
        }

        protected override void BeforeRender(Camera camera) => log.Add("drawn");
        public void OnPointerDown(PointerEvent e) => log.Add("touched");
        protected override void OnDisabled() => log.Add("disabled");
        protected override void OnDestroyed() => log.Add("destroyed");

        IEnumerator Parts()
        {
            while (true)
            {
                log.Add("part");
                yield return null;
            }
        }
    }

    [Fact]
    public void Phases_come_in_their_order()
    {
        List<string> log = [];
        using var app = App.WithoutWindow();
        var motions =
            new AnimatorController { Layers = { new() { new AnimatorState("start"), new AnimatorState("again", new Clip(9).AddEvent(0, "now")) } } };
        // Canvas and Image let the node be touched, Camera gives it a drawing call, and Animator
        // sends the clip events. Adding it logs "created" and "enabled" at once, before any step.
        var node = World.Add(new RectNode("a", 640, 1136).With(
            new Canvas(), new Image(), new Camera(), new Animator { Controller = motions }, new Recorder(log)));
        App.Post(() => log.Add("posted"));
        // The touch and the posted call only wait in line here. The first step takes the posted
        // call first, then the touch, and both before OnStarted.
        app.Touch(0, TouchPhase.Began, new(320, 568));
        node.Get<Animator>().Trigger("again");
        app.Step(2);
        node.Destroy();
        app.Step();
        // The first "clip" comes from the trigger set before the steps. In the second step only
        // the trigger from LateStep is left, so there is one "clip".
        Assert.Equal(
            "created enabled posted touched started update part fixed clip late clip drawn update fixed part late clip drawn disabled destroyed",
            string.Join(' ', log));
    }

    sealed class Acting(Action<Acting> update) : Behaviour
    {
        protected override void Update() => update(this);
    }

    /// <summary>
    /// Puts a node of its own into the world whose Update calls act in the given step only. Steps
    /// count from 1.
    /// </summary>
    static void At(long step, Action<Acting> act) => World.Add(new Node("at")).Add(new Acting(self =>
    {
        if (Time.Steps == step) act(self);
    }));

    [Fact]
    public void Routines_do_one_part_a_step_and_wait_for_times_requests_and_each_other()
    {
        List<string> log = [];
        using var app = App.WithoutWindow();
        At(5, self =>
        {
            self.Run(Thrice());
            self.Run(Second());
            self.Run(Outer(self));
        });
        app.Step(40);
        // Each null waits one step, so Inner ends in step 7, and Outer goes on in that same step.
        // One second is 30 steps: 5 + 30 = 35.
        Assert.Equal(["thrice 5", "second 5", "inner 5", "thrice 6", "thrice 7", "inner 7", "outer 7", "second 35"], Sorted());

        // Sorts by step number. The sort is stable, so lines from the same step keep the order in
        // which they were logged.
        List<string> Sorted() => [.. log.OrderBy(line => int.Parse(line.Split(' ')[1]))];

        IEnumerator Thrice()
        {
            for (var i = 0; i < 3; i++)
            {
                log.Add($"thrice {Time.Steps}");
                yield return null;
            }
        }

        IEnumerator Second()
        {
            log.Add($"second {Time.Steps}");
            yield return Wait.Seconds(1);
            log.Add($"second {Time.Steps}");
        }

        IEnumerator Outer(Acting self)
        {
            yield return self.Run(Inner());
            log.Add($"outer {Time.Steps}");
        }

        IEnumerator Inner()
        {
            log.Add($"inner {Time.Steps}");
            yield return null;
            yield return null;
            log.Add($"inner {Time.Steps}");
        }
    }

    [Fact]
    public void A_routine_outlasts_a_switched_off_host_and_ends_with_a_destroyed_one()
    {
        var parts = 0;
        var cleanedUp = false;
        using var app = App.WithoutWindow();
        var host = World.Add(new Node("host")).Add(new Acting(_ => { }));
        var routine = host.Run(Count());
        host.Node.Active = false;
        app.Step(3);
        // One part ran at once in Run and three more in the steps, although the host's node was
        // inactive.
        Assert.Equal(4, parts);
        host.Destroy();
        app.Step();
        // Ending the routine also disposes of its iterator. Otherwise the finally block would not
        // run, as the loop has no end.
        Assert.Equal((4, true, true), (parts, cleanedUp, routine.Done));

        IEnumerator Count()
        {
            try
            {
                while (true)
                {
                    parts++;
                    yield return null;
                }
            }
            finally { cleanedUp = true; }
        }
    }

    [Fact]
    public void One_faulty_call_is_logged_and_stops_no_other()
    {
        using var lines = new LogLines();
        using var app = App.WithoutWindow();
        var calls = 0;
        Action count = () => calls++, fail = () => throw new InvalidOperationException("broken");
        // A plain call of this combined delegate would end at the exception. The second count is
        // reached only if the handlers are called one by one.
        Platform.LowMemory += count + fail + count;
        At(1, _ => Platform.RaiseLowMemory());
        At(1, _ => calls++);
        app.Step();
        // Two calls come from the handlers around the faulty one, the third from the other node in
        // the same step.
        Assert.Equal(3, calls);
        Assert.Contains("broken", Assert.Single(lines));
    }

    [Fact]
    public void The_same_fault_is_logged_at_its_1st_10th_and_100th_time()
    {
        using var lines = new LogLines();
        using var app = App.WithoutWindow();
        World.Add(new Node("top")).Add(new Acting(_ => throw new InvalidOperationException("again")));
        app.Step(150);
        // The fault occurs once a step, so 150 steps pass the 1st, 10th and 100th time, and the
        // third line names step 100.
        Assert.Equal(3, lines.Count);
        Assert.Contains("Update of Acting on top failed in step 100", lines[2]);
    }

    [Fact]
    public void Options_are_read_and_the_rest_is_left()
    {
        var options = StartOptions.Parse(["gallery", "--fast", "--png", "out", "list", "--samples", "2"]);
        // "out" and "2" belong to the options before them, so only "gallery" and "list" are left,
        // in their order.
        Assert.Equal((true, "out", 2, "gallery list"), (options.Fast, options.Pictures, options.Samples, string.Join(' ', options.Rest)));
        Assert.Throws<ArgumentException>(() => StartOptions.Parse(["--png"]));
        Assert.Contains("missing.crt", Assert.Throws<ArgumentException>(() => StartOptions.Parse(["--trust", "missing.crt"])).Message);
    }

    [Fact]
    public void A_window_steps_with_the_clock_and_never_ahead_of_it()
    {
        List<double> ahead = [];
        var code = App.Run(new() { Hidden = true }, () => World.Add(new Node("clock")).Add(new Acting(_ =>
        {
            ahead.Add(Time.Now - Time.SinceStart);
            // The program is now 18 steps late. It catches up with four of them and drops the others. On a busy machine it was late before,
            // and first runs up to four steps that were due then.
            if (Time.Steps == 10) Thread.Sleep(600);
            if (Time.Steps == 40) App.Quit(3);
        })));
        // Run returns only after Quit and hands back its code. No further Update comes after the
        // one that quits.
        Assert.Equal((3, 40), (code, ahead.Count));
        Assert.True(ahead.Max() <= 0.001, $"{ahead.Max()} s ahead");
        // 18 late steps less the four made up for leave 14, about 0.47 s. The limit of 0.2 s gives
        // room for timing.
        Assert.True(ahead[^1] < -0.2, $"{ahead[^1]} s: dropped time was made up for");
    }
}
