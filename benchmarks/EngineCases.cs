/*
 * Measures work that the engine repeats in each step, and the copying of a template. Idle and
 * Animators fill the world for Measure.Steps, which runs the app and steps it. Copy has its own
 * app, because it measures a copy made and destroyed rather than a step alone.
 */
using Zarvo.Engine;

namespace Zarvo.Benchmarks;

/// <summary>Steps without a window, with one case for each kind of work that is done all the time.</summary>
static class EngineCases
{
    public static IEnumerable<Case> All =>
    [
        .. Measure.Steps("idle, 2,000 active nodes", 0.2, Idle),
        .. Measure.Steps("100 animators with 10 curves each", 0.3, Animators),
        new("engine", "copying a template of 100 nodes", 1, "ms", Copy),
    ];

    /// <summary>
    /// A behaviour without an update, with a node, a number and a text to copy. Tree points Partner
    /// at its root, so the template holds a reference within itself.
    /// </summary>
    sealed class Part : Behaviour
    {
        public Node? Partner { get; set; }
        public float Weight { get; set; } = 1;
        public string Title { get; set; } = "";
    }

    // Most things in a game are waiting for something.
    sealed class Waiting : Behaviour
    {
        public bool Go { get; set; }

        protected override void Update()
        {
            // Go is never set in these cases, so each update costs one check and the nodes stay
            // active.
            if (Go) Node.Active = false;
        }
    }

    static void Idle()
    {
        // Every fourth node waits, so 500 nodes have an update to run and 1,500 have none.
        for (var i = 0; i < 2000; i++) World.Add(new Node("idle").With(i % 4 == 0 ? new Waiting() : new Part()));
    }

    static void Animators()
    {
        var clip = new Clip(1);
        var root = new Node("animated");
        // Five parts with two curves each give the ten curves. The clip finds nodes by path, so
        // "part0/inner" must match the names given here.
        for (var i = 0; i < 5; i++)
        {
            root.WithChildren(new Node($"part{i}").WithChildren(new Node("inner")));
            clip.Move($"part{i}", Animated.Position, (0, Vec3.Zero), (0.3f, Vec3.One), (0.6f, Vec3.Right, Ease.Back), (1, Vec3.Zero));
            clip.Move($"part{i}/inner", Animated.AngleZ, (0, 0), (0.5f, 90), (1, 0));
        }
        root.Add(new Animator { Controller = new() { Layers = { new("Base Layer") { new AnimatorState("move", clip) { Loop = true } } } } });
        // Made last, when the tree and its animator are complete. A hundred copies play 1,000
        // curves.
        var template = new Template(root);
        for (var i = 0; i < 100; i++) template.Create();
    }

    static double Copy()
    {
        using var app = App.WithoutWindow();
        var template = Tree();
        return Measure.Milliseconds(() =>
        {
            // The copy is destroyed too, because copies would pile up otherwise.
            template.Create().Destroy();
            app.Step();
        });
    }

    static Template Tree()
    {
        var root = new Node("root");
        // Every tenth node goes under the root and the others under the root's latest child. Node
        // 1 finds no child yet and goes under the root too, so ten groups hold the 99 nodes.
        for (var i = 1; i < 100; i++)
            new Node("node").With(new Part { Partner = root, Title = "title" }, new Part())
                .SetParent(i % 10 == 0 ? root : root.Children.LastOrDefault() ?? root);
        return new(root);
    }
}
