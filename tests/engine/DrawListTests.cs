/*
 * Checks the order in which a DrawList puts models, canvases and particles, for one camera or for
 * none. Each test builds a scene on a one-triangle mesh, steps the app and calls Order, which
 * collects a fresh list and turns it into names. The asserts compare whole lists, so they also
 * prove what is left out.
 */
using Zarvo.Engine;

namespace Zarvo.Tests.engine;

public class DrawListTests
{
    /// <summary>
    /// One part with one triangle. The test framework makes a new instance of the class for each
    /// test, so no test sees another's mesh.
    /// </summary>
    readonly Mesh mesh = new() { Positions = [new(0, 0, 0), new(0, 1, 0), new(1, 0, 0)] };

    public DrawListTests() => mesh.SetIndices(0, [0, 1, 2]);

    [Fact]
    public void The_world_comes_first_then_higher_orders_with_canvases_before_the_rest()
    {
        using var app = App.WithoutWindow();
        var camera = NewCamera();
        var particles = World.Add(new Node("particles 6000")).Add(new ParticleSystem
        {
            Order = 6000, Bursts = [new(0, 1)], Material = new(Shader.Flat) { Blend = Blend.Alpha },
        });
        var panel = NewCanvas("canvas 1000", 1000, 20);
        // Hung on the canvas with its position taken as local. It is then listed right after that
        // canvas and no longer sorted among the world's models.
        Model("model", 0, SeeThrough()).SetParent(panel, keepWorld: false);
        NewCanvas("canvas 5000", 5000, 30);
        // Order 0 takes part in the world's sorting from back to front: at distance 7 it comes
        // between "far" at 9 and "near" at 5. Order −1 comes before the world, whatever its
        // distance.
        NewCanvas("canvas 0", 0, 7);
        NewCanvas("canvas -1", -1, 50);
        World.Add(Model("near", 5, SeeThrough()));
        World.Add(Model("far", 9, SeeThrough()));
        World.Add(Model("solid", 8, new(Shader.Flat)));
        particles.Play();
        app.Step();
        Assert.Equal(
            ["canvas -1", "solid", "far", "canvas 0", "near", "canvas 1000", "model", "canvas 5000", "particles 6000"], Order(camera));
        // Disabling only the canvas, not its node, also removes the model that hangs on it.
        panel.Get<Canvas>().Enabled = false;
        app.Step();
        Assert.Equal(["canvas -1", "solid", "far", "canvas 0", "near", "canvas 5000", "particles 6000"], Order(camera));

        RectNode NewCanvas(string name, int order, float distance) =>
            World.Add(new RectNode(name).With(new Canvas { Mode = CanvasMode.Camera, Camera = camera, Order = order, Distance = distance }));
    }

    [Fact]
    public void Of_equal_orders_the_one_set_last_is_on_top()
    {
        using var app = App.WithoutWindow();
        var first = World.Add(new Node("first")).Add(new MeshDrawer { Mesh = mesh, Material = SeeThrough(), Order = 9001 });
        World.Add(new Node("second")).Add(new MeshDrawer { Mesh = mesh, Material = SeeThrough(), Order = 9001 });
        Canvas lower = new() { Order = 9001 }, upper = new() { Order = 9001 };
        World.Add(new RectNode("lower").With(lower));
        World.Add(new RectNode("upper").With(upper));
        var camera = NewCamera();
        app.Step();
        Assert.Equal(["first", "second"], Order(camera));
        // Without a camera the list holds the two canvases that were given none.
        Assert.Equal(["lower", "upper"], Order(null));
        // The value does not change, yet setting it counts: the drawer moves behind the others of
        // its order and is drawn on top. A setter that returned early on equal values would break
        // this.
        first.Order = 9001;
        lower.Order = 9001;
        app.Step();
        Assert.Equal(["second", "first"], Order(camera));
        Assert.Equal(["upper", "lower"], Order(null));
    }

    [Fact]
    public void Groups_come_in_order_and_shadows_pass_by_pass()
    {
        using var app = App.WithoutWindow();
        var camera = NewCamera();
        // The mesh has one part, so each node draws it three times. The shadows must come out pass
        // by pass over both nodes, not node by node.
        Material[] passes = [.. Enumerable.Range(0, 3).Select(i => new Material(Shader.Flat) { Name = $"pass{i}", Group = MaterialGroup.Shadow })];
        World.Add(Model("character", 2, new(Shader.Flat) { Group = MaterialGroup.Character }));
        World.Add(new Node("a")).Add(new MeshDrawer { Mesh = mesh, Materials = passes });
        World.Add(new Node("b")).Add(new MeshDrawer { Mesh = mesh, Materials = passes });
        World.Add(Model("far", 9, new(Shader.Flat)));
        World.Add(Model("near", 4, new(Shader.Flat)));
        World.Add(Model("sky", 99, new(Shader.Flat) { Group = MaterialGroup.Background }));
        app.Step();
        // Groups outweigh distance: the sky at 99 is first and the character at 2 is last. Within
        // the plain group, solid models run from near to far, 4 before 9.
        Assert.Equal(
            ["sky", "near", "far", "a pass0", "b pass0", "a pass1", "b pass1", "a pass2", "b pass2", "character"], Order(camera));
    }

    [Fact]
    public void Materials_beyond_the_last_part_draw_it_again_in_order()
    {
        using var app = App.WithoutWindow();
        var camera = NewCamera();
        Material[] three = [.. Enumerable.Range(0, 3).Select(i => new Material(Shader.Flat) { Name = $"{i}" })];
        World.Add(new Node("one")).Add(new MeshDrawer { Mesh = mesh, Materials = three });
        // Without a material there is nothing to draw, so this node must not appear.
        World.Add(new Node("none")).Add(new MeshDrawer { Mesh = mesh });
        World.Add(new Node("elsewhere") { Layer = 3 }).Add(new MeshDrawer { Mesh = mesh, Materials = three });
        // Clears bit 3 alone, so the camera sees every layer but that of "elsewhere".
        camera.LayerMask = ~(1 << 3);
        app.Step();
        Assert.Equal(["one 0", "one 1", "one 2"], Order(camera));
    }

    static Camera NewCamera() => World.Add(new Node("camera")).Add<Camera>();
    static Material SeeThrough() => new(Shader.Flat) { Group = MaterialGroup.SeeThrough, Blend = Blend.Alpha, DepthWrite = false };
    /// <summary>
    /// Leaves the node outside the world, so that the caller can add it there or hang it on a
    /// canvas.
    /// </summary>
    Node Model(string name, float z, Material material) =>
        new Node(name) { Position = new(0, 0, z) }.With(new MeshDrawer { Mesh = mesh, Material = material });

    /// <summary>
    /// A new list for each call keeps earlier results out. A material's name is added if it is not
    /// empty, as in "a pass0"; otherwise the node's name stands alone.
    /// </summary>
    static string[] Order(Camera? camera)
    {
        DrawList list = new();
        list.Collect(App.Current.Renderer, camera);
        return [.. list.Items.ToArray()
            .Select(item => item.Material is { Name: not "" } m ? $"{item.Source.Node.Name} {m.Name}" : item.Source.Node.Name)];
    }
}
