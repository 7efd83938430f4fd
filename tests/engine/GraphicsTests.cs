using Zarvo.Engine;

namespace Zarvo.Tests.engine;

public class GraphicsTests
{
    [Fact]
    public void Own_materials_change_one_node_and_assets_change_all()
    {
        using var app = App.WithoutWindow();
        Material turf = new(Shader.Lit);
        MeshDrawer a = World.Add(new Node("a")).Add(new MeshDrawer { Material = turf }), b = World.Add(new Node("b")).Add(new MeshDrawer { Material = turf });
        turf.Colour = new(0, 1, 0);
        Assert.Equal(a.Material!.Colour, b.Material!.Colour);
        a.OwnMaterial!.Colour = new(1, 0, 0);
        Assert.Equal(new(1, 0, 0), a.Material.Colour);
        Assert.Equal(new(0, 1, 0), b.Material.Colour);
        Assert.Same(a.OwnMaterial, a.OwnMaterial);
    }

    [Fact]
    public void A_png_has_the_bottom_row_last()
    {
        Texture texture = new(2, 3);
        texture[0] = new(0, 0, 1);
        texture[5] = new(1, 0.5f, 0, 0.5f);
        using var decoded = SkiaSharp.SKBitmap.Decode(texture.ToPng());
        Assert.Equal(new(0, 0, 255), decoded.GetPixel(0, 2));
        Assert.Equal(texture.Pixels, Texture.FromPng(texture.ToPng())!.Pixels);
        Assert.Null(Texture.FromPng([1, 2, 3]));
    }

    [Fact]
    public void Bounds_and_normals_follow_the_points()
    {
        Mesh floor = new() { Positions = [new(0, 0, 0), new(0, 0, 2), new(3, 0, 2), new(3, 0, 0)] };
        floor.SetIndices(0, [0, 1, 2, 3], MeshShape.Quads);
        floor.MakeNormals();
        Assert.Equal(Vec3.Up, floor.Normals[0]);
        Assert.Equal((Vec3.Zero, new Vec3(3, 0, 2)), floor.Bounds);
        floor.Positions = [new(0, 0, 0), new(0, 0, 2), new(3, 5, 2), new(3, 0, 0)];
        Assert.Equal(5, floor.Bounds.Max.Y);
    }

    [Fact]
    public void Reading_without_a_window_gives_transparent_pixels_of_the_right_size()
    {
        using var app = App.WithoutWindow();
        Assert.True(Graphics.Supports(PixelFormat.Depth));
        var read = new RenderTarget(8, 6, 24).Read(new(0, 0, 4, 2));
        Assert.Equal((4, 2, Colour.Clear), (read.Width, read.Height, read[7]));
    }

    [Fact]
    public void A_target_keeps_what_was_drawn_lower_left_first()
    {
        Texture? whole = null, part = null;
        Picture.Of(() =>
        {
            RenderTarget target = new(4, 4, 24, samples: Screen.Samples);
            Assert.Equal(Colour.Clear, target.Read()[0]);
            Graphics.Target = target;
            Graphics.Clear(new(1, 0, 0));
            Graphics.DrawQuad(new(Shader.Flat) { Colour = new(0, 0, 1) }, new(-1, -1, 0.5f, 0.5f), Rectangle.Unit);
            whole = target.Read();
            part = Graphics.Read(new(1, 0, 2, 2));
            Graphics.Target = null;
        });
        Assert.Equal(new(0, 0, 1), whole![0]);
        Assert.Equal(15, Enumerable.Range(0, 16).Count(i => whole[i] == new Colour(1, 0, 0)));
        Assert.Equal(new(1, 0, 0), part![0]);
    }

    [Fact]
    public void Cameras_draw_equal_models_skinned_ones_and_their_own_layers()
    {
        var picture = Picture.Of(() =>
        {
            World.Add(new Node("camera")).Add(new Camera { IsParallel = true, HalfHeight = 4, Background = new(1, 1, 1), LayerMask = 1 });
            var square = Square();
            Material red = new(Shader.Flat) { Colour = new(1, 0, 0) };
            // Two equal ones, one of them mirrored, are drawn together or apart, and both are seen.
            World.Add(new Node("left") { Position = new(-1, 0, 5) }).Add(new MeshDrawer { Mesh = square, Material = red });
            World.Add(new Node("right") { Position = new(1, 0, 5), Scale = new(-1, 1, 1) }).Add(new MeshDrawer { Mesh = square, Material = red });
            World.Add(new Node("hidden") { Position = new(0, 2, 5), Layer = 1 }).Add(new MeshDrawer { Mesh = square, Material = red });

            var bent = square.Copy();
            bent.Weights = [.. Enumerable.Repeat(new BoneWeights(1, 0, 0, 0, new(1, 0, 0, 0)), 4)];
            bent.BindPoses = [Matrix.Identity, Matrix.Identity];
            Node still = new("still"), moved = new("moved") { Position = new(0, -2, 5) };
            World.Add(new Node("skinned") { Position = new(9, 9, 9) }.Holding(still, moved))
                .Add(new MeshDrawer { Mesh = bent, Material = new(Shader.Flat) { Colour = new(0, 0, 1) }, Bones = [still, moved] });
            moved.WorldPosition = new(0, -2, 5);
        });
        Assert.Equal(new(1, 0, 0), At(-1, 0));
        Assert.Equal(new(1, 0, 0), At(1, 0));
        Assert.Equal(new(1, 1, 1), At(0, 2));
        Assert.Equal(new(0, 0, 1), At(0, -2));

        Colour At(float x, float y) => picture[(int)(568 + y * 142) * 640 + (int)(320 + x * 142)];
    }

    [Fact]
    public void A_burst_lives_on_when_its_system_is_stopped_and_a_paused_one_for_ever()
    {
        using var app = App.WithoutWindow();
        var moving = NewSystem();
        var paused = NewSystem();
        paused.Speed = 0;
        // Stopped before its first round, an effect that plays on start shows nothing.
        ParticleSystem never = new() { Bursts = [new(0, 5)] };
        World.Add(new Node("never").With(never));
        never.Stop();
        for (var step = 0; step < 30; step++)
        {
            Assert.True(moving.IsAlive());
            app.Step();
            Assert.False(never.IsAlive());
        }
        Assert.False(moving.IsAlive());
        app.Step(100);
        Assert.True(paused.IsAlive());

        static ParticleSystem NewSystem()
        {
            ParticleSystem system = new() { Bursts = [new(0, 20)], LifeTime = 1, PlayOnStart = false };
            World.Add(new Node("burst").With(system));
            system.Play();
            system.Stop();
            return system;
        }
    }

    static Mesh Square()
    {
        Mesh square = new() { Positions = [new(-0.5f, -0.5f, 0), new(-0.5f, 0.5f, 0), new(0.5f, 0.5f, 0), new(0.5f, -0.5f, 0)] };
        square.SetIndices(0, [0, 1, 2, 3], MeshShape.Quads);
        return square;
    }
}
