/*
 * Checks the classes that put models, motions, meshes, stencil shadows and particle effects on top
 * of engine nodes. Assets are registered first and fetched with Load, which returns a handle that
 * is ready for use. Whatever a test disposes of leaves the world only in the next app.Step, so a
 * step comes before each check that a node is gone.
 */
using kx.lowlevelrender;
using kx.resource;
using Zarvo.Engine;
using Mesh = kx.lowlevelrender.Mesh;

namespace Zarvo.Tests.render_base;

public class ModelTests : IDisposable
{
    readonly App app = App.WithoutWindow();
    readonly Loading loading = Loading.Start();

    public void Dispose()
    {
        loading.Dispose();
        app.Dispose();
    }

    Instance<T> Load<T>(string path) where T : class
    {
        var handle = Api.LoadRequest<T>(path, default, null)!;
        // Three steps are enough for an asset from Assets, so callers need not wait.
        app.Step(3);
        return handle;
    }

    [Fact]
    public void A_model_knows_its_parts_and_an_animator_comes_with_its_motions()
    {
        Assets.Add("hero", () => new Template(new Node().WithChildren(
            new Node("arm").WithChildren(new Node("hand").With(new MeshDrawer())), new Node("leg").With(new MeshDrawer()))));
        // The same path serves both types; the type asked for decides which asset is loaded.
        Assets.Add("hero", () => new AnimatorController { Layers = { new() { new AnimatorState("idle") } } });
        var template = Load<Node>("hero");
        var motions = Load<AnimatorController>("hero");
        var model = new Model();
        Assert.True(model.CreateModel(template, motions, 5));
        // CreateModel leaves the node inactive, unlike CreateModelWithResource further down, and
        // adds an animator because motions are given.
        Assert.Equal((false, 5, true), (model.model!.Active, model.model.Layer, model.animator != null));
        // SetVisible works on the list that CreateNodes fills, so it reports false until that list
        // exists.
        Assert.False(model.SetVisible(false));
        model.CreateNodes();
        // The list goes depth first, with each parent before its children. That puts "hand" at
        // index 2, where the partial name "han" finds it.
        Assert.Equal("hero(Clone) arm hand leg", string.Join(" ", model.nodes!.Select(node => node.Name)));
        Assert.Same(model.nodes![2], model.GetNodeContainName("han"));
        Assert.True(model.SetVisible(false) && !model.GetNode("leg")!.Get<MeshDrawer>().Enabled);

        var turf = new Material(Shader.Flat);
        var gold = new Material(Shader.Flat);
        model.SetMaterial(turf);
        model.SetMaterial(gold, "");
        model.SetMaterial(gold, "hand");
        // Without a name the material goes to each drawer, with a name only to that node: "hand"
        // ends up gold and "leg" keeps turf.
        Assert.Equal([gold, turf], model.model.All<MeshDrawer>().Select(drawer => drawer.Material));
        model.SetMaterialColor(Colour.Black);
        // The colour must not reach the material that was passed in, since other models may use it
        // too.
        Assert.Equal(Colour.White, turf.Colour);
        var node = model.model;
        model.DisposeModel();
        app.Step();
        Assert.False(node.Exists());

        var other = new Model();
        Assert.True(other.CreateModelWithResource(template, null, 0) && other.model!.Active && other.animator == null);
        Assert.False(other.CreateModelWithGameObject(null, 0));
    }

    [Fact]
    public void Motions_end_loop_and_follow_each_other()
    {
        // Clips of 0.1 s last 3 steps.
        AnimatorController controller = new() { Layers = { new() { new("rest"), new("appear", new Clip(0.1f)), new("idle", new Clip(0.1f)) } } };
        var node = World.Add(new Node("hero").With(new Animator { Controller = controller }));
        var motion = new ModelMotion();
        motion.Init(node);
        List<string> ends = [];
        motion.EndMotionEvent += ends.Add;
        Assert.True(motion.IsTrigger("idle") && !motion.IsTrigger("jump"));

        motion.PlayMotion("appear");
        Steps(10);
        // Ten steps are over three lengths of the clip, but a motion that does not loop reports
        // its end once.
        Assert.Equal(["appear"], ends);

        ends.Clear();
        motion.PlayMotions(["appear", "idle"]);
        Steps(12);
        // "appear" takes about 3 of the 12 steps, which leaves 9 for "idle", or about three
        // rounds. Only the last motion of the row loops and reports its ends.
        Assert.InRange(ends.Count, 2, 3);
        Assert.DoesNotContain("appear", ends);

        ends.Clear();
        motion.PlayLoopMotion("idle");
        app.Step();
        // A time of 1.25 is one full round and a quarter. Process reports the round as an end and
        // leaves the animator at 0.25.
        motion.SetMotionNormalizedTime(1.25f);
        motion.Process();
        Assert.Equal(["idle"], ends);
        Assert.Equal(0.25f, node.Get<Animator>().State().Time, 0.001f);

        void Steps(int count)
        {
            for (var i = 0; i < count; i++)
            {
                // Process comes before the step, so it sees the state that the previous step has
                // left.
                motion.Process();
                app.Step();
            }
        }
    }

    /// <summary>
    /// The rows keep the picture undistorted: at 4 by 2 the ratio 2 / 4 = 0.5 goes to u, at 2 by 4
    /// the ratio 4 / 2 = 2 goes to v, and a square repeats equally both ways.
    /// </summary>
    [Theory]
    [InlineData(4, 2, 1, 0.5f, 1)]
    [InlineData(2, 4, 1, 1, 2)]
    [InlineData(2, 2, 3, 3, 3)]
    public void Rectangles_repeat_their_picture(float width, float height, float repeat, float u, float v)
    {
        var material = new Material(Shader.Flat);
        var mesh = Primitive.CreateRect("floor", width, height, repeat, material, xy_plane: false)!.Get<MeshDrawer>().Mesh!;
        // Corner 3 is the one with the largest coordinates. With xy_plane false the rectangle lies
        // flat, so its height runs along z and its normals point up.
        Assert.Equal(new(u, v), mesh.Uvs[3]);
        Assert.Equal(new(width / 2, 0, height / 2), mesh.Positions[3]);
        Assert.Equal(Vec3.Up, mesh.Normals[0]);
        Assert.Null(Primitive.CreateRect("floor", width, height, repeat, null, xy_plane: false));
    }

    [Fact]
    public void A_mesh_has_a_part_for_each_material_and_a_shadow_three()
    {
        Vec3[] corners = [new(0, 0, 0), new(0, 0, 1), new(1, 0, 0)];
        var bare = new Mesh();
        bare.Create("bare", 0, (Material?)null, corners, [0, 1, 2], MeshShape.Triangles);
        // Without a material there is no part to draw, even though triangles were given.
        Assert.Equal(0, bare.mesh!.Parts);
        Assert.Throws<Exception>(() => bare.Create("again", 0));

        Material[] passes = [new(Shader.Flat), new(Shader.Flat), new(Shader.Flat)];
        var shadow = new gpu.StencilShadow();
        // An update before CreateMesh is accepted although there is no mesh to change yet.
        shadow.UpdateMesh(corners, [0, 1, 2]);
        shadow.CreateMesh("shadow", 3, corners, [0, 1, 2], passes[0], passes[1], passes[2]);
        shadow.UpdateMesh(corners, [2, 1, 0]);
        var mesh = shadow.shadow_mesh!.mesh!;
        Assert.Equal(3, mesh.Parts);
        // Each pass has a part of its own over the same triangle, so the reversed order must
        // arrive in all three.
        for (var i = 0; i < 3; i++) Assert.Equal([2, 1, 0], mesh.Indices(i));
        Assert.Throws<Exception>(() => shadow.CreateMesh("shadow", 3, corners, [0, 1, 2], passes));
        var node = shadow.shadow_mesh.gameobject;
        shadow.DisposeMesh();
        app.Step();
        Assert.False(node.Exists());
        // CreateMesh throws while a mesh exists, but DisposeMesh makes room for a new one.
        Assert.True(shadow.CreateMesh("shadow", 3, corners, [0, 1, 2], passes));
    }

    [Fact]
    public void An_effect_plays_the_first_particles_on_each_branch()
    {
        Assets.Add("sparks", () => new Template(new Node().WithChildren(
            new Node("a").With(new ParticleSystem { Rate = 30 }).WithChildren(new Node("inner").With(new ParticleSystem())),
            new Node("b").WithChildren(new Node("deep").With(new ParticleSystem { Rate = 30 })))));
        Assets.Add("empty", () => new Template(new Node()));
        var effect = new Effect();
        Assert.False(effect.IsAlive(out _));
        Assert.True(effect.Create(Load<Node>("sparks")));
        // The search stops at the first particle system on each way down: "a" hides "inner", while
        // "b" has none itself and leads on to "deep".
        Assert.Equal(["a", "deep"], effect.emitters!.Select(emitter => emitter.Node.Name));
        // The result tells whether the effect has been created, and the out value whether it is at
        // rest, so a new effect gives true for both.
        Assert.True(effect.IsAlive(out var stopped) && stopped);
        effect.Play();
        app.Step(3);
        Assert.True(effect.IsAlive(out stopped) && !stopped);
        effect.SetPlaybackSpeed(2);
        effect.Pause();
        Assert.Equal(0, effect.emitters![0].Speed);
        effect.Resume();
        // Pausing sets the speed to 0, so the chosen speed has to be remembered: Resume returns to
        // 2, not to 1.
        Assert.Equal(2, effect.emitters[0].Speed);
        Assert.StartsWith("Not found particle system", Assert.Throws<Exception>(() => new Effect().Create(Load<Node>("empty"))).Message);
    }
}
