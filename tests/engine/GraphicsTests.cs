/*
 * Checks materials, textures, meshes, render targets, cameras, canvases and particles. Tests about
 * pixels build their scene inside Picture.Of and then examine the picture it returns or the
 * textures read while it ran. Others use an app without a window, or no app at all, and look only
 * at state. Pixels are indexed as row times width plus column with the bottom row first, and a
 * picture is 640 wide.
 */
using Zarvo.Engine;

namespace Zarvo.Tests.engine;

public class GraphicsTests
{
    [Fact]
    public void Own_materials_change_one_node_and_assets_change_all()
    {
        using var app = App.WithoutWindow();
        Material turf = new(Shader.Lit);
        var a = World.Add(new Node("a")).Add(new MeshDrawer { Material = turf });
        var b = World.Add(new Node("b")).Add(new MeshDrawer { Material = turf });
        // Both drawers refer to this one material, so a change to it shows on both nodes.
        turf.Colour = new(0, 1, 0);
        Assert.Equal(a.Material!.Colour, b.Material!.Colour);
        // Asking for OwnMaterial gives this drawer a material of its own, which Material returns
        // from then on. The shared one and the other node stay green.
        a.OwnMaterial!.Colour = new(1, 0, 0);
        Assert.Equal(new(1, 0, 0), a.Material.Colour);
        Assert.Equal(new(0, 1, 0), b.Material.Colour);
        // Only the first access makes a material. If each one did, changes made through an earlier
        // reference would be lost.
        Assert.Same(a.OwnMaterial, a.OwnMaterial);

        var image = a.Node.Add(new Image());
        image.OwnMaterial.Colour = new(1, 0, 0);
        var copy = a.Node.Copy();
        // Own materials must be copied along with the node: turning the originals blue leaves the
        // copies red.
        foreach (var (own, its) in new[] { (a.OwnMaterial, copy.Get<MeshDrawer>().Material), (image.OwnMaterial, copy.Get<Image>().Material) })
        {
            own.Colour = new(0, 0, 1);
            Assert.Equal(new(1, 0, 0), its!.Colour);
        }
        // The copy already has its own material, so asking for it must not make another.
        Assert.Same(copy.Get<Image>().Material, copy.Get<Image>().OwnMaterial);
    }

    [Fact]
    public void A_png_has_the_bottom_row_last()
    {
        Texture texture = new(2, 3);
        // Index 0 is the lower left pixel and 5 the upper right one, of two columns and three
        // rows.
        texture[0] = new(0, 0, 1);
        texture[5] = new(1, 0.5f, 0, 0.5f);
        using var decoded = SkiaSharp.SKBitmap.Decode(texture.ToPng());
        // The decoder counts rows from the top, so the lower left pixel is in its row 2.
        Assert.Equal(new(0, 0, 255), decoded.GetPixel(0, 2));
        Assert.Equal(texture.Pixels, Texture.FromPng(texture.ToPng())!.Pixels);
        // Data that is no PNG gives null instead of an exception.
        Assert.Null(Texture.FromPng([1, 2, 3]));
    }

    [Fact]
    public void Bounds_and_normals_follow_the_points()
    {
        // The order of the corners decides which way the face looks. The edge (0, 0, 2) crossed
        // with the diagonal (3, 0, 2) gives (0, 6, 0), which points up.
        Mesh floor = new() { Positions = [new(0, 0, 0), new(0, 0, 2), new(3, 0, 2), new(3, 0, 0)] };
        floor.SetIndices(0, [0, 1, 2, 3], MeshShape.Quads);
        floor.MakeNormals();
        Assert.Equal(Vec3.Up, floor.Normals[0]);
        Assert.Equal((Vec3.Zero, new Vec3(3, 0, 2)), floor.Bounds);
        // Bounds were already read once, so this shows that setting new positions renews them
        // without a further call.
        floor.Positions = [new(0, 0, 0), new(0, 0, 2), new(3, 5, 2), new(3, 0, 0)];
        Assert.Equal(5, floor.Bounds.Max.Y);
    }

    [Fact]
    public void Reading_without_a_window_gives_transparent_pixels_of_the_right_size()
    {
        using var app = App.WithoutWindow();
        Assert.True(Graphics.Supports(PixelFormat.Depth));
        var read = new RenderTarget(8, 6, 24).Read(new(0, 0, 4, 2));
        // The size is that of the rectangle asked for, 4 by 2, and not of the target. Index 7 is
        // its last pixel.
        Assert.Equal((4, 2, Colour.Clear), (read.Width, read.Height, read[7]));
    }

    [Fact]
    public void A_target_keeps_what_was_drawn_lower_left_first()
    {
        Texture? whole = null, part = null;
        Picture.Of(() =>
        {
            RenderTarget target = new(4, 4, 24, samples: Screen.Samples);
            // Read before anything is drawn: a new target starts out transparent.
            Assert.Equal(Colour.Clear, target.Read()[0]);
            Graphics.Target = target;
            Graphics.Clear(new(1, 0, 0));
            // The target runs from −1 to 1 each way, so a quad of 0.5 from the lower left corner
            // covers a quarter of each side, exactly one of the 4 × 4 pixels. The other fifteen
            // stay red.
            Graphics.DrawQuad(new(Shader.Flat) { Colour = new(0, 0, 1) }, new(-1, -1, 0.5f, 0.5f), Rectangle.Unit);
            whole = target.Read();
            // Reads from the current target, so it has to come before Target is set back to null.
            // Column 1 is just right of the blue pixel, so the first pixel read is red.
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
            // LayerMask 1 has only bit 0 set, which shows layer 0 and hides "hidden" on layer 1.
            World.Add(new Node("camera")).Add(new Camera { IsParallel = true, HalfHeight = 4, Background = new(1, 1, 1), LayerMask = 1 });
            var square = Square();
            Material red = new(Shader.Flat) { Colour = new(1, 0, 0) };
            // Two equal squares, one of them mirrored. Whether or not they are drawn in one call, both must be visible.
            World.Add(new Node("left") { Position = new(-1, 0, 5) }).Add(new MeshDrawer { Mesh = square, Material = red });
            World.Add(new Node("right") { Position = new(1, 0, 5), Scale = new(-1, 1, 1) }).Add(new MeshDrawer { Mesh = square, Material = red });
            World.Add(new Node("hidden") { Position = new(0, 2, 5), Layer = 1 }).Add(new MeshDrawer { Mesh = square, Material = red });

            var bent = square.Copy();
            // Ties all four corners fully to bone 1, the node "moved".
            bent.Weights = [.. Enumerable.Repeat(new BoneWeights(1, 0, 0, 0, new(1, 0, 0, 0)), 4)];
            bent.BindPoses = [Matrix.Identity, Matrix.Identity];
            Node still = new("still"), moved = new("moved") { Position = new(0, -2, 5) };
            World.Add(new Node("skinned") { Position = new(9, 9, 9) }.WithChildren(still, moved))
                .Add(new MeshDrawer { Mesh = bent, Material = new(Shader.Flat) { Colour = new(0, 0, 1) }, Bones = [still, moved] });
            // Adding "moved" below "skinned" turned its position into a local one, offset by (9,
            // 9, 9), so the world position is set again. The square must appear where the bone is,
            // and not at the drawer's own node.
            moved.WorldPosition = new(0, -2, 5);
        });
        Assert.Equal(new(1, 0, 0), At(-1, 0));
        Assert.Equal(new(1, 0, 0), At(1, 0));
        Assert.Equal(new(1, 1, 1), At(0, 2));
        Assert.Equal(new(0, 0, 1), At(0, -2));

        // The view is 8 units high on 1136 pixels, which makes 142 pixels per unit, counted from
        // the middle (320, 568). The point (0, −2) is thus read in row 284, column 320.
        Colour At(float x, float y) => picture[(int)(568 + y * 142) * 640 + (int)(320 + x * 142)];
    }

    [Fact]
    public void Equal_models_and_widgets_with_shared_pictures_need_few_draw_calls()
    {
        var calls = 0;
        Picture.Of(() =>
        {
            World.Add(new Node("camera")).Add<Camera>();
            var square = Square();
            var lit = new Material(Shader.Lit);
            for (var i = 0; i < 100; i++)
                World.Add(new Node("model") { Position = new(i, 0, i) }).Add(new MeshDrawer { Mesh = square, Material = lit });

            // Eight separate textures are used in turn, so neighbouring pictures never share one,
            // and drawing them together requires joining the textures in some way.
            Texture[] pictures = [.. Enumerable.Range(0, 8).Select(_ => new Texture(64, 64))];
            var screen = World.Add(new RectNode("screen").With(new Canvas()));
            for (var i = 0; i < 250; i++)
            {
                screen.WithChildren(
                    new RectNode("picture", 40, 40) { Anchored = new(i, 0) }.With(new Image { Sprite = new(pictures[i % 8]) }),
                    new RectNode("price", 60, 20) { Anchored = new(0, i) }.With(new Text { Content = $"{i} G", Size = 14 }));
            }
        }, after: () => calls = Graphics.Device.Calls);
        // A hundred models, 250 pictures and 250 texts must fit into thirty calls. The lower limit
        // catches a run in which almost nothing was drawn.
        Assert.InRange(calls, 2, 30);
    }

    [Fact]
    public void The_world_hides_canvases_behind_it_but_never_the_models_on_them()
    {
        Colour red = new(1, 0, 0), green = new(0, 1, 0), blue = new(0, 0, 1), white = new(1, 1, 1);
        var picture = Picture.Of(() =>
        {
            var camera = World.Add(new Node("camera")).Add(new Camera { IsParallel = true, HalfHeight = 4 });
            // Covers x = −1 to 0, nearer to the camera than the first canvas.
            World.Add(Model("world", red, new(-0.5f, 0, 5), new(1, 8, 1)));
            var lower = Canvas(1000, 10, blue);
            // Both models are behind the world's square. Of the two, the nearer one is visible.
            lower.WithChildren(Model("near", green, new(0, 0, -10), new(600, 200, 1)), Model("far", white, new(0, 0, 10), new(600, 200, 1)));
            // The filling is stretched over the whole canvas, so the size of −1036 leaves 1136 −
            // 1036 = 100 in height: a strip from −50 to 50 around the middle.
            Canvas(5000, 3, white).Size = new(0, -1036);

            RectNode Canvas(int order, float distance, Colour colour)
            {
                var filling =
                    new RectNode("filling") { AnchorMin = Vec2.Zero, AnchorMax = Vec2.One, Size = Vec2.Zero }.With(new Image { Colour = colour });
                World.Add(new RectNode($"{order}").With(new Canvas { Mode = CanvasMode.Camera, Camera = camera, Order = order, Distance = distance })
                    .WithChildren(filling));
                return filling;
            }
        });
        // From the middle upwards: the upper canvas, the model, and the world in front of the lower canvas.
        Assert.Equal([white, green, red, blue], [At(-50, 0), At(-50, 90), At(-50, 300), At(50, 300)]);

        // Offsets are in pixels from the middle. The models on the canvas reach 100 up and down,
        // so 90 is above the strip but still on the model, and 300 is above both.
        Colour At(int x, int y) => picture[(568 + y) * 640 + 320 + x];
        static Node Model(string name, Colour colour, Vec3 at, Vec3 scale) => new Node(name) { Position = at, Scale = scale }
            .With(new MeshDrawer { Mesh = Square(), Material = new(Shader.Flat) { Colour = colour } });
    }

    [Fact]
    public void A_camera_can_draw_into_two_targets_and_with_a_shader_of_its_own()
    {
        Texture? read = null, replaced = null;
        Picture.Of(() =>
        {
            // The first target has no depth of its own and relies on the separate depth target;
            // the third brings its own.
            RenderTarget colour = new(16, 16), depth = new(16, 16, 24, PixelFormat.Depth), small = new(16, 16, 24);
            Shader tagged = new(Shader.Flat.Source) { Tag = "solid" };
            Square(new(1, 0, 0), 5, tagged);
            // This one is behind the first, but is drawn later.
            Square(new(0, 1, 0), 9, Shader.Flat).Get<MeshDrawer>().Material!.Group = MaterialGroup.Character;
            var camera = World.Add(new Node("camera")).Add(new Camera { IsParallel = true, HalfHeight = 1, Background = Colour.Clear });
            camera.Target = colour;
            camera.DepthTarget = depth;
            camera.Render();
            read = colour.Read();
            // Draws only models whose shader has the same tag, and inverts their colour: red (1,
            // 0, 0) becomes (0, 1, 1). The green square has no such tag and is left out.
            camera.Replacement = new("""
                #ifdef VERTEX
                void main() { gl_Position = ToClip(Position); }
                #endif
                #ifdef FRAGMENT
                void main() { Pixel = vec4(1.0 - _Color.rgb, 1.0); }
                #endif
                """) { Tag = "solid" };
            camera.Target = small;
            // Without this the second drawing would go on using the first one's depth target
            // instead of the depth in "small".
            camera.DepthTarget = null;
            camera.Render();
            replaced = small.Read();
            camera.Destroy();
        });
        // The view spans −1 to 1 and the square −0.5 to 0.5, so pixel 0 is background and row 8,
        // column 8 lies on the square.
        Assert.Equal([Colour.Clear, new(1, 0, 0)], [read![0], read[8 * 16 + 8]]);
        Assert.Equal([Colour.Clear, new(0, 1, 1)], [replaced![0], replaced[8 * 16 + 8]]);

        static Node Square(Colour colour, float z, Shader shader) => World.Add(new Node("square") { Position = new(0, 0, z) }
            .With(new MeshDrawer { Mesh = GraphicsTests.Square(), Material = new(shader) { Colour = colour } }));
    }

    [Fact]
    public void A_burst_lives_on_when_its_system_is_stopped_and_a_paused_one_for_ever()
    {
        using var app = App.WithoutWindow();
        var moving = NewSystem();
        var paused = NewSystem();
        // At speed 0 the particles do not age, so they are still alive after all the steps below.
        paused.Speed = 0;
        // An effect that plays on start, but is stopped before the particles first move, shows nothing.
        ParticleSystem never = new() { Bursts = [new(0, 5)] };
        World.Add(new Node("never").With(never));
        never.Stop();
        // The burst is alive before each of the thirty steps and gone after the last, which uses
        // up its life time of 1.
        for (var step = 0; step < 30; step++)
        {
            Assert.True(moving.IsAlive());
            app.Step();
            Assert.False(never.IsAlive());
        }
        Assert.False(moving.IsAlive());
        app.Step(100);
        Assert.True(paused.IsAlive());

        // Play followed at once by Stop still releases the burst. PlayOnStart is off, so that this
        // call of Play is the only start.
        static ParticleSystem NewSystem()
        {
            ParticleSystem system = new() { Bursts = [new(0, 20)], LifeTime = 1, PlayOnStart = false };
            World.Add(new Node("burst").With(system));
            system.Play();
            system.Stop();
            return system;
        }
    }

    [Fact]
    public void Particles_can_be_put_to_any_time()
    {
        using var app = App.WithoutWindow();
        var stream = World.Add(new Node("stream")).Add(new ParticleSystem { Rate = 30, LifeTime = 9 });
        // Goes back from 2 to 1 before going on to 3, so setting an earlier time has to work as
        // well.
        foreach (var seconds in (float[])[2, 1, 3])
        {
            stream.Time = seconds;
            Assert.Equal(seconds, stream.Time, 0.001f);
            // At 30 a second, 2 seconds give about 60 particles. None has died yet, as the life
            // time of 9 is longer than any time set here.
            Assert.InRange(stream.Count, seconds * 30 - 1, seconds * 30 + 1);
        }
    }

    /// <summary>
    /// A square of side 1 around the origin. By the same corner rule as for the floor above it
    /// looks towards −z, which faces a camera that looks along +z.
    /// </summary>
    static Mesh Square()
    {
        Mesh square = new() { Positions = [new(-0.5f, -0.5f, 0), new(-0.5f, 0.5f, 0), new(0.5f, 0.5f, 0), new(0.5f, -0.5f, 0)] };
        square.SetIndices(0, [0, 1, 2, 3], MeshShape.Quads);
        return square;
    }
}
