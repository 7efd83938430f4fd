/*
 * Checks the life of nodes and behaviours: the order of the hooks, delayed destruction, searches
 * and copies. Watcher writes each hook call to a shared log, which Take returns and empties, so a
 * test compares just what happened since the last Take. Destroy only marks a node, and app.Step
 * carries it out, which is why many checks come in pairs around a step.
 */
using Zarvo.Engine;

namespace Zarvo.Tests.engine;

public class TreeTests
{
    sealed class Watcher : Behaviour
    {
        /// <summary>
        /// Static, so it outlives a test. Tests that compare the log call Take first to drop what
        /// earlier ones left.
        /// </summary>
        public static readonly List<string> Log = [];

        public Action? Created { get; set; }

        protected override void OnCreated()
        {
            Log.Add($"{Node.Name} created");
            Created?.Invoke();
        }
        protected override void OnEnabled() => Log.Add($"{Node.Name} on");
        protected override void OnDisabled() => Log.Add($"{Node.Name} off");
        protected override void OnDestroyed() => Log.Add($"{Node.Name} destroyed");

        public static string Take()
        {
            var text = string.Join(", ", Log);
            Log.Clear();
            return text;
        }
    }

    static Node Watched(string name, params Node[] children) => new Node(name).With(new Watcher()).WithChildren(children);

    [Fact]
    public void Hooks_follow_what_is_active_parents_first()
    {
        Watcher.Take();
        using var app = App.WithoutWindow();
        var child = Watched("child");
        var parent = Watched("parent", child, Watched("asleep"));
        parent.Child("asleep")!.Active = false;
        Assert.Equal("", Watcher.Take());

        World.Add(parent);
        // The hooks run inside World.Add, and a node is switched on before its children are
        // created. The inactive one gets no call.
        Assert.Equal("parent created, parent on, child created, child on", Watcher.Take());
        parent.Active = false;
        Assert.Equal("parent off, child off", Watcher.Take());
        child.Get<Watcher>().Enabled = false;
        parent.Active = true;
        Assert.Equal("parent on", Watcher.Take());

        parent.Destroy();
        parent.Destroy();
        Assert.Equal("", Watcher.Take());
        app.Step();
        // The second Destroy adds nothing. The child has no "off" because it was disabled before,
        // and the sleeping node has no "destroyed" because it was never created.
        Assert.Equal("parent off, parent destroyed, child destroyed", Watcher.Take());
    }

    [Fact]
    public void A_behaviour_that_fails_to_start_is_switched_off()
    {
        using var lines = new LogLines();
        using var app = App.WithoutWindow();
        // The node is already in the world, so OnCreated runs within Add. The exception does not
        // reach the caller: it costs the watcher its Enabled and leaves one log line.
        var watcher = World.Add(new Node("a")).Add(new Watcher { Created = () => throw new InvalidOperationException() });
        Assert.False(watcher.Enabled);
        Assert.Single(lines);
    }

    [Fact]
    public void What_is_destroyed_stands_until_the_end_of_the_step_but_is_not_found()
    {
        using var app = App.WithoutWindow();
        var root = World.Add(new Node("root").WithChildren(Watched("a", new Node("inner")), new Node("b")));
        var a = root.Child("a")!;
        var watcher = a.Get<Watcher>();
        a.Destroy();
        Assert.True(a.Exists() && watcher.Exists());
        Assert.False(watcher.IsRunning);
        Assert.Equal(2, root.Children.Count);
        // Searches from outside skip the marked node and all below it, although it still counts
        // among the children. A search that starts at the node itself still works.
        Assert.Null(root.Find("a/inner"));
        Assert.Null(World.Find("inner"));
        Assert.NotNull(a.Find("inner"));

        app.Step();
        Assert.False(a.Exists() || watcher.Exists());
        Assert.Single(root.Children);

        using var lines = new LogLines();
        // Once the step has passed, neither call changes the tree, and the two together leave one
        // log line.
        a.SetParent(root);
        a.Active = false;
        Assert.Single(root.Children);
        Assert.Single(lines);
    }

    [Fact]
    public void A_child_moved_out_in_time_survives()
    {
        Watcher.Take();
        using var app = App.WithoutWindow();
        var child = Watched("child");
        var parent = World.Add(new Node("parent").WithChildren(child));
        parent.Destroy();
        // The step destroys what is still below the parent when it comes. The child has left by
        // then, and its log shows no "off" in between.
        child.SetParent(null);
        app.Step();
        Assert.True(child.Exists() && child.ActiveInTree && child.Get<Watcher>().IsRunning);
        Assert.Equal("child created, child on", Watcher.Take());
    }

    [Fact]
    public void Searches_go_depth_first_and_include_what_is_switched_off()
    {
        using var app = App.WithoutWindow();
        var off = Watched("off", Watched("x"));
        off.Active = false;
        var root = World.Add(Watched("root", off, Watched("y", Watched("x"))));
        Assert.Equal("root off x y x", Names(root.All<Watcher>()));
        Assert.Equal("root y x", Names(root.All<Watcher>(activeOnly: true)));
        root.Active = false;
        // activeOnly leaves out branches switched off below the starting node, but not the
        // starting node itself.
        Assert.Equal("root y x", Names(root.All<Watcher>(activeOnly: true)));
        Assert.Same(off.Children[0], root.FindAny<Watcher>("x").Node);
        Assert.Null(root.Child("x"));
        // The search of the world does respect an inactive root. Once root is active again, it
        // passes over the x below "off" and finds the one below y.
        Assert.Null(World.Find("x"));
        root.Active = true;
        Assert.Same(root.Find("y/x"), World.Find("x"));

        static string Names(List<Watcher> found) => string.Join(' ', found.Select(w => w.Node.Name));
    }

    /// <summary>
    /// Holds one member for each way a copy can meet a reference: property, field, array, tuples in
    /// a list, an event and a value marked NotCopied.
    /// </summary>
    sealed class Cell : Behaviour
    {
        public event Action? Clicked;
        public Handle? Handle { get; set; }
        public Node? Outside;
        public Handle[] Handles { get; set; } = [];
        public List<(string Name, Node Node)> Rows { get; set; } = [];
        [NotCopied] public int Id { get; set; }
        public void Click() => Clicked?.Invoke();
    }

    sealed class Handle : Behaviour
    {
        public float Value { get; set; }
    }

    [Fact]
    public void A_copy_refers_to_itself_and_has_no_listener_of_the_original()
    {
        using var app = App.WithoutWindow();
        var outside = new Node();
        var button = new Node("button").With(new Handle { Value = 3 });
        var handle = button.Get<Handle>();
        var cell = new Cell { Handle = handle, Outside = outside, Handles = [handle], Rows = [("one", button)], Id = 7 };
        var list = World.Add(new Node("list").WithChildren(new Node("cell") { Position = new(1, 2, 3) }.With(cell).WithChildren(button)));
        var clicks = 0;
        cell.Clicked += () => clicks++;

        // Copies the whole node with its children and returns the Cell of the new node. The
        // original cell must keep its own handle, so the array may not be shared.
        var copy = cell.Copy();
        copy.Click();
        var inner = copy.Node.Child("button")!;
        // No click is counted because the listener stayed with the original, and Id is 0 instead
        // of 7 because of NotCopied.
        Assert.Equal(("cell(Clone)", 0, 0, 3f), (copy.Node.Name, clicks, copy.Id, copy.Handle!.Value));
        Assert.Same(inner.Get<Handle>(), copy.Handle);
        Assert.Same(copy.Handle, copy.Handles[0]);
        Assert.Same(inner, copy.Rows[0].Node);
        // Outside does not lie below the copied node, so the copy refers to the same object, while
        // references to the button now lead to the copied button.
        Assert.Same(outside, copy.Outside);
        Assert.Same(handle, cell.Handles[0]);
        Assert.Equal((list, 1, new Vec3(1, 2, 3)), (copy.Node.Parent, copy.Node.Index, copy.Node.Position));
    }
}
