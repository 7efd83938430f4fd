/*
 * Checks the promises of the engine's Animator about which step it enters and leaves states in,
 * which notices it sends, and which values its clips write. Place builds a node with an Animator
 * and an Ear, and the Ear writes down each notice with the number of its step. The tests run an
 * App without a window step by step, 30 steps to a second, and compare that list or the values on
 * the node. A trigger given between two steps takes effect in the next one, with the new state at
 * time zero, and the expected step numbers rest on that.
 */
using Zarvo.Engine;

namespace Zarvo.Tests.engine;

public class AnimatorTests
{
    /// <summary>
    /// Lets a test run its own code in Update or LateStep without a class for each case. Both hooks
    /// can be exchanged while the app runs, and null means that nothing happens.
    /// </summary>
    class Acting : Behaviour
    {
        public Action? Updated, Late;

        protected override void Update() => Updated?.Invoke();
        protected override void LateStep() => Late?.Invoke();
    }

    /// <summary>Writes down what an animator reports, and in which step.</summary>
    sealed class Ear : Acting
    {
        static readonly string[] names = ["hidden", "shown", "ui_ready", "ui_in", "ui_out", "loop", "once", "leaving"];

        public readonly List<string> Heard = [];
        public Action<string>? Told;
        public int Destroyed;

        protected override void OnCreated()
        {
            // Looks up the animator on the same node and listens to its first layer only. That is
            // why Place hands over the animator before the ear.
            var layer = Get<Animator>().Layers[0];
            layer.StateEntered += (_, state, _) => Note("in " + NameOf(state));
            layer.StateLeft += (_, state, _) => Note("out " + NameOf(state));
            layer.MachineLeft += (_, _) => Note("machine left");
        }

        protected override void OnClipEvent(ClipEvent e) => Note(e.Name);
        protected override void OnDestroyed() => Destroyed++;

        void Note(string what)
        {
            Heard.Add($"{Time.Steps} {what}");
            // Runs inside the animator's own notice, after the line has been written down. A test
            // can thus trigger, switch off or destroy in the middle of a change of state, where
            // the order matters most.
            Told?.Invoke(what);
        }

        /// <summary>
        /// A StateInfo can only be asked whether it is a given state, so the known names are tried
        /// in turn. A state that is not in the list is written as "?".
        /// </summary>
        static string NameOf(StateInfo state) => names.FirstOrDefault(state.Is) ?? "?";
    }

    /// <summary>
    /// Builds a new controller for each animator. A clip of 0.3 seconds lasts nine steps and one of
    /// 0.1 seconds three, which explains distances such as 10 to 19 in the expected lists.
    /// </summary>
    static AnimatorController Controller() => new()
    {
        Layers =
        {
            new("Base Layer", start: "hidden")
            {
                new AnimatorState("hidden"), new AnimatorState("shown"), new AnimatorState("ui_ready"),
                new AnimatorState("ui_in", new Clip(0.3f).Move("", Animated.GroupAlpha, (0, 0), (0.3f, 1)).AddEvent(0.3f, "end")) { Next = "shown" },
                new AnimatorState("ui_out", new Clip(0.3f)) { Next = "hidden" },
                new AnimatorState("loop", new Clip(0.1f).AddEvent(0.05f, "tick")) { Loop = true, Speed = 4 },
                new AnimatorState("once", new Clip(0.3f).Move("part", Animated.X, (0, 0, Ease.Linear), (0.3f, 9, Ease.Linear))),
                new AnimatorState("all", new Clip(0.3f).Move("part", Animated.Position, (0, Vec3.Zero), (0.3f, new Vec3(3, 4, 5)))),
                new AnimatorState("leaving", new Clip(0.1f)) { Next = AnimatorState.Exit },
            },
        },
    };

    static (Animator, Ear) Place(bool active = true)
    {
        var ear = new Ear();
        var animator = new Animator { Controller = Controller() };
        // The group takes the alpha of "ui_in", and the child "part" is the path that "once" and
        // "all" move. An inactive node is passed through to test what happens before the animator
        // is ready.
        var node = new Node("animated") { Active = active }.With(animator, ear, new WidgetGroup()).WithChildren(new Node("part"));
        World.Add(node);
        return (animator, ear);
    }

    /// <summary>Does something to an animator in the Update of step 10, and returns what it reports up to step 40.</summary>
    static List<string> Hear(Action<Animator, Ear> doIt)
    {
        using var app = App.WithoutWindow();
        var (animator, ear) = Place();
        ear.Updated = () => { if (Time.Steps == 10) doIt(animator, ear); };
        app.Step(40);
        // Leaves out the first entry, the entry into "hidden" that comes before any case has
        // acted.
        return ear.Heard[1..];
    }

    /// <summary>
    /// Each case names the notices expected from one action in step 10. Triggers given together are
    /// worked off in one step, so a state can be entered and left with the same number. A
    /// "ui_ready" given a second time while the first still waits adds nothing. Unknown names and a
    /// layer of -1 produce no notice.
    /// </summary>
    [Fact]
    public void States_follow_each_other_in_the_promised_steps()
    {
        (string[] Expected, Action<Animator, Ear> Done)[] cases =
        [
            (["10 out hidden", "10 in ui_in", "19 end", "19 out ui_in", "19 in shown"], (animator, _) => animator.Trigger("ui_in")),
            (["10 out hidden", "10 in ui_in", "19 end", "19 out ui_in", "19 in shown",
                "19 out shown", "19 in ui_out", "28 out ui_out", "28 in hidden"],
                (animator, ear) =>
                {
                    animator.Trigger("ui_in");
                    // This trigger comes while "ui_in" is just being left. It does not replace the
                    // next state: "shown" is still entered and then left within the same step 19.
                    ear.Told = what => { if (what == "out ui_in") animator.Trigger("ui_out"); };
                }),
            (["10 out hidden", "10 in ui_ready", "10 out ui_ready", "10 in ui_in", "19 end", "19 out ui_in", "19 in shown"],
                (animator, _) => { animator.Trigger("ui_ready"); animator.Trigger("ui_in"); animator.Trigger("ui_ready"); }),
            // A trigger for the current state starts it again, without reporting that it was left.
            (["10 out hidden", "10 in ui_in", "12 in ui_in", "15 out ui_in", "15 in ui_out", "24 out ui_out", "24 in hidden"],
                (animator, ear) =>
                {
                    animator.Trigger("ui_in");
                    ear.Updated = () => { if (Time.Steps is 12 or 15) animator.Trigger(Time.Steps == 12 ? "ui_in" : "ui_out"); };
                }),
            // The same trigger again, once the next state rests.
            (["10 out hidden", "10 in ui_in", "19 end", "19 out ui_in", "19 in shown", "25 out shown",
                "25 in ui_in", "34 end", "34 out ui_in", "34 in shown"],
                (animator, ear) =>
                {
                    animator.Trigger("ui_in");
                    ear.Updated = () => { if (Time.Steps == 25) animator.Trigger("ui_in"); };
                }),
            (["10 out hidden", "10 in leaving", "13 out leaving", "13 machine left", "13 in hidden"], (animator, _) => animator.Trigger("leaving")),
            ([], (animator, _) => { animator.Trigger("nothing"); animator.Play("nothing"); animator.Play("ui_in", -1); }),
            // When a listener plays another state, the remaining notices of the old one are dropped.
            (["10 out hidden", "10 in ui_in", "19 end", "19 out ui_in", "19 in ui_ready"],
                (animator, ear) =>
                {
                    animator.Trigger("ui_in");
                    ear.Told = what => { if (what == "end") animator.Play("ui_ready"); };
                }),
            // An animator that its own last notice switches off continues from there when it is switched on again.
            (["10 out hidden", "10 in ui_in", "19 end", "19 out ui_in", "30 in shown"],
                (animator, ear) =>
                {
                    animator.Trigger("ui_in");
                    // The wake-up comes from a second node, because the ear sits on the node that
                    // is switched off and cannot wake it itself.
                    World.Add(new Node("late")).Add(new Acting { Updated = () => { if (Time.Steps == 30) animator.Node.Active = true; } });
                    ear.Told = what => { if (what == "out ui_in") animator.Node.Active = false; };
                }),
        ];
        foreach (var (expected, done) in cases) Assert.Equal(expected, Hear(done));
    }

    [Fact]
    public void A_fade_covers_all_when_its_end_is_reported_and_the_rest_counts_on_from_its_end()
    {
        using var app = App.WithoutWindow();
        var (animator, ear) = Place();
        var alpha = 0f;
        // Reads the alpha within the notice itself. The last frame of the clip must be applied
        // before the notice goes out, or a listener would see a fade that is not quite finished.
        ear.Told = what => { if (what == "out ui_in") alpha = animator.Get<WidgetGroup>().Alpha; };
        animator.Trigger("ui_in");
        // The state starts in step 1 and lasts nine steps, so it is left in step 10.
        app.Step(10);
        Assert.Equal(1, alpha);
        app.Step(15);
        Assert.True(animator.State().Is("Base Layer.shown") && animator.State().Time >= 1);
    }

    [Fact]
    public void Playing_at_a_time_reports_nothing_within_the_state()
    {
        using var app = App.WithoutWindow();
        var (animator, ear) = Place();
        animator.Trigger("once");
        app.Step(1);
        animator.Play("once", 0, 1.25f);
        // Play acts at once, without a step, and the time counts in lengths of the clip, so it may
        // go beyond 1.
        Assert.Equal(1.25f, animator.State().Time);
        ear.Heard.Clear();

        animator.Trigger("once");
        Assert.Equal(0, animator.State().Time);
        animator.Play("once", 0, 0.25f);
        app.Step();
        // One step is 1/30 of a second and the clip lasts 0.3, so each step adds 1/9. The five
        // further steps below bring this to 6/9.
        Assert.Equal(0.25f + 1 / 9f, animator.State().Time, 0.001f);
        Assert.Empty(ear.Heard);

        // Playing the current state again in every step does not restart it.
        for (var i = 0; i < 5; i++, app.Step()) animator.Play("once");
        Assert.Equal(0.25f + 6 / 9f, animator.State().Time, 0.001f);
        animator.Speed = 0;
        // With a speed of zero the time stands still, but the pose is still applied: half of the
        // way from 0 to 9 is 4.5.
        animator.Play("once", 0, 0.5f);
        app.Step();
        Assert.Equal(4.5f, animator.Node.Find("part")!.Position.X, 0.001f);
    }

    [Fact]
    public void A_short_loop_tells_each_event_of_a_step()
    {
        using var app = App.WithoutWindow();
        var (animator, ear) = Place();
        animator.Trigger("loop");
        app.Step();
        ear.Heard.Clear();
        app.Step(3);
        // At speed 4 a step covers one and a third loops of the clip, with a tick at the middle of
        // each loop. Step 2 goes from 0 to 1.33 and passes 0.5, step 3 goes on to 2.67 and passes
        // 1.5 and 2.5, and step 4 passes 3.5.
        Assert.Equal(["2 tick", "3 tick", "3 tick", "4 tick"], ear.Heard);
    }

    [Fact]
    public void Only_a_late_step_overrules_a_running_clip_and_a_state_at_rest_leaves_the_values_alone()
    {
        using var app = App.WithoutWindow();
        var (animator, ear) = Place();
        var part = animator.Node.Find("part")!;
        animator.Trigger("once");
        ear.Updated = () => part.Position = new(-5, 0, 0);
        app.Step(4);
        // Update writes -5 in each step, but the clip is applied after it. The first step starts
        // the state at zero and three more bring it to 3/9 of 9, which is 3.
        Assert.Equal(3, part.Position.X, 0.001f);
        ear.Late = () => part.Position = new(7, 0, 0);
        app.Step();
        Assert.Equal(7, part.Position.X);
        ear.Late = null;
        app.Step(10);
        // By now the nine steps of the clip are over. A state at rest writes nothing, so the value
        // from Update stays.
        Assert.Equal(-5, part.Position.X);
    }

    [Fact]
    public void A_reset_puts_back_what_clips_have_moved()
    {
        using var app = App.WithoutWindow();
        var (animator, _) = Place();
        var part = animator.Node.Find("part")!;
        part.Position = new(2, 0, 0);
        // Two clips that move the same value in different ways.
        foreach (var name in (string[])["once", "all", "once"])
        {
            animator.Trigger(name);
            app.Step(5);
        }
        animator.Trigger("ui_in");
        // The trigger just given is still waiting. The reset drops it too, so the next step is in
        // "hidden" and not in "ui_in".
        animator.Reset();
        Assert.Equal(new(2, 0, 0), part.Position);
        app.Step();
        Assert.True(animator.State().Is("hidden"));
    }

    [Fact]
    public void A_trigger_is_lost_on_an_inactive_node_and_waits_for_a_switched_off_animator()
    {
        using var app = App.WithoutWindow();
        var (animator, ear) = Place(active: false);
        Assert.False(animator.IsReady);
        animator.Trigger("ui_in");
        animator.Node.Active = true;
        Assert.True(animator.IsReady);
        app.Step();
        Assert.Equal(["1 in hidden"], ear.Heard);

        // Switching off the animator is different from an inactive node: the trigger from before
        // step 2 is kept and takes effect in step 3, the first step after it is enabled again.
        animator.Enabled = false;
        animator.Trigger("ui_in");
        app.Step();
        animator.Enabled = true;
        app.Step();
        Assert.Equal(["1 in hidden", "3 out hidden", "3 in ui_in"], ear.Heard);
    }

    [Fact]
    public void Nothing_is_told_after_a_node_destroyed_itself_and_it_leaves_with_the_step()
    {
        using var app = App.WithoutWindow();
        var (animator, ear) = Place();
        List<bool> exists = [];
        World.Add(new Node("other")).With(new Acting { Late = () => exists.Add(animator.Exists()) });
        ear.Told = what => { if (what == "out ui_in") animator.Node.Destroy(); };
        animator.Trigger("ui_in");
        app.Step(11);
        Assert.Equal("10 out ui_in", ear.Heard[^1]);
        // Index 9 is step 10, in which the node destroys itself. It still exists in the late step
        // of that step and is gone in step 11.
        Assert.Equal([true, false], exists[9..]);
        Assert.Equal(1, ear.Destroyed);
    }

    [Fact]
    public void Later_layers_win_until_they_leave()
    {
        using var app = App.WithoutWindow();
        // Both keys of the clip have the same value, so the position does not depend on the time
        // and shows only which layer wrote last.
        AnimatorLayer Moving(string name, float to) => new(name, "rest")
        {
            new AnimatorState("rest"),
            new AnimatorState("move" + name, new Clip(1).Move("", Animated.X, (0, to), (1, to))) { Next = "rest" },
        };
        var animator = new Animator { Controller = new() { Layers = { Moving("A", 1), Moving("B", 2) } } };
        World.Add(new Node("animated").With(animator));
        animator.Trigger("moveB");
        app.Step(10);
        animator.Trigger("moveA");
        app.Step(10);
        // Both clips last 30 steps. B runs from step 1 and A from step 11, so at step 20 both
        // write and the later layer wins. At step 35 B has been back at rest since step 31, and A
        // still runs.
        Assert.Equal(2, animator.Node.Position.X);
        app.Step(15);
        Assert.Equal(1, animator.Node.Position.X);
    }

    [Fact]
    public void What_stands_in_for_a_template_calls_back_whoever_waits()
    {
        using var lines = new LogLines();
        using var app = App.WithoutWindow();
        // A hundred requests for the same missing template may produce only one line in the log,
        // which is counted at the end.
        for (var i = 0; i < 100; i++) Assets.Load<Template>("no/where");
        app.Step();
        var node = Assets.LoadNow<Template>("no/where").Create();
        var animator = node.Get<Animator>();
        long left = 0;
        var machines = 0;
        animator.Layers[0].StateLeft += (_, state, _) => { if (state.Is("Base Layer.ui_in")) left = Time.Steps; };
        animator.Layers[0].MachineLeft += (_, _) => machines++;
        animator.Trigger("ui_in");
        app.Step(20);
        // One step has already passed, so "ui_in" starts in step 2 and is left nine steps later,
        // in step 11. Code that waits for the state or the machine to be left therefore goes on
        // even though the template is missing.
        Assert.Equal((11, 1), (left, machines));
        Assert.Single(lines);
        Assert.Contains("no/where", node.All<Text>()[0].Content);
    }
}
