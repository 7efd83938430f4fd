/*
 * Builds test scenes for the renderer, each by a method that All lists under a name and that runs
 * when its scene is started. The methods follow one pattern: set up a camera, add a course or
 * other ground, then add the things to be looked at. Scenes with two stages, or with an off-screen
 * picture, give each stage a layer of its own and pass that layer to the camera that shows it.
 * Column, Sparks and Pause supply a shadow mesh, a material and a behaviour to single scenes.
 */
using Zarvo.Content;
using Zarvo.Engine;

namespace Zarvo.Gallery;

/// <summary>Scenes with models, light, shadows, particles and off-screen pictures.</summary>
static class DrawingScenes
{
    public static IEnumerable<Scene> All =>
    [
        new("layers", LayersInOrder, PictureStep: 24),
        new("light", Light),
        new("mesh", Meshes),
        new("shadow", Shadow),
        new("silhouette", Silhouette),
        new("particles", Particles, PictureStep: 40),
        new("target", Target),
        new("split", Split),
    ];

    /// <summary>
    /// Shows the order of drawing, from back to front: a canvas with order −1, the world with a sign of order 0 in its middle, a card of
    /// order 1000 with a model on it, a banner of order 5000, and confetti of order 6000.
    /// </summary>
    static void LayersInOrder()
    {
        // Kept in a variable because NewCanvas below hands it to each canvas, which then lies at
        // its own distance in front of this camera.
        var camera = Toys.Camera("camera", new(0, 4.5f, -13), new(0, 0.4f, 0), hasSky: false);
        var sky = NewCanvas(-1, 60).WithChildren(Kit.Stretch("sky").With(new Image(), new Sky()));
        // Odd clouds stand to the right, and each is 90 lower than the one before: the first is at
        // (-150, 480), the second at (168, 390).
        for (var i = 0; i < 6; i++)
            sky.WithChildren(Kit.Area("cloud", 260, 90, i % 2 * 330 - 150 - i * 12, 480 - i * 90).With(Kit.Sliced(Shapes.Pill, new(1, 1, 1, 0.55f))));
        sky.WithChildren(Label("order", "−1", y: 470, size: 72, colour: Palette.Sea, bold: true));

        World.Add(Toys.Course("course", 6, 7));
        Toys.Friend(4, new(-0.9f, 0, 2), size: 1.9f);
        Toys.Friend(2, new(1.3f, 0, -1.6f), size: 1.9f);
        NewCanvas(0, 13.6f).WithChildren(Sign("0", 300, 190, -90, 60));

        var card = Sign("1000", 540, 240, 0, -330);
        // Becomes a child of the card, so position and size count in canvas units: 200 here,
        // against 1.9 for the figures in the world.
        var model = Toys.Friend(3, new(-140, -90, 0), size: 200, hasShadow: false);
        NewCanvas(1000, 10).WithChildren(card.WithChildren(model));
        NewCanvas(5000, 10).WithChildren(PushButton("banner", "5000", 0, -440, 420));

        // With no starting speed the pieces only fall by gravity. A rate of 90 and a life of 2
        // keep about 180 of them alive.
        ParticleSystem confetti = new()
        {
            Order = 6000, Start = ParticleStart.Box, StartExtent = new(5, 0.5f, 1), Rate = 90, LifeTime = 2, StartSpeed = 0, Gravity = 0.25f,
            StartSize = (0.1f, 0.2f), StartRotation = (0, 360), Spin = (-400, 400), Mesh = Toys.Confetti,
            Material = new(Shader.Lit) { Colour = Palette.Attention },
        };
        World.Add(new Node("confetti") { Position = new(0, 0.4f, -4) }.With(confetti));

        RectNode NewCanvas(int order, float distance) => World.Add(new RectNode($"canvas {order}").With(
            new Canvas { Mode = CanvasMode.Camera, Camera = camera, Order = order, Distance = distance }));

        // The number's offset grows with the sign: a width of 300 gives 0, and 540 gives 60, which
        // moves it away from the model on the left of that card.
        static RectNode Sign(string text, float width, float height, float x, float y) =>
            Card(text, width, height, x, y).WithChildren(Label("order", text, width / 4 - 75, 6, size: 72, width: width, bold: true));
    }

    /// <summary>Two stages, one in each half of the screen, each with its own light. The lower light is off.</summary>
    static void Light()
    {
        for (var half = 0; half < 2; half++)
        {
            // Camera, course, figures and lamp of one half share this layer, so neither half shows
            // in the other or is lit by its lamp.
            var layer = half + 1;
            var air = half == 0 ? "#33458C" : Colour.White;
            Toys.Camera($"camera {half}", new(0, 3.4f, -10), new(0, 0.6f, 0), layer, new(0, half * 0.5f, 1, 0.5f), air: air);
            World.Add(Toys.Course("course", 6, 5)).SetLayer(layer, all: true);
            // Characters 0 and 1 stand in the lower half, 2 and 3 in the upper one, at x = -1.4
            // and 1.4.
            for (var i = 0; i < 2; i++) Toys.Friend(half * 2 + i, new(i * 2.8f - 1.4f, 0, 0), size: 1.8f).SetLayer(layer, all: true);
            // The mask has one bit for each layer, so layer 1 gives 2 and layer 2 gives 4.
            World.Add(new Node("lamp") { Angles = new(55, 25, 0) }).Add(new Light { LayerMask = 1 << layer, Enabled = half == 1 });
        }
    }

    static void Meshes()
    {
        Toys.Camera("camera", new(0, 6, -17), new(0, 0.6f, 0));
        // Far ground with marks that lie exactly on it.
        var ground = World.Add(new Node("ground") { Scale = new(3.4f, 1, 330), Position = new(0, 0, 155) });
        ground.Add(new MeshDrawer { Mesh = Toys.Floor(), Material = new(Shader.Flat) { Colour = Palette.Turf } });
        // The marks have the same height as the ground, so their depths tie. The bias of -1 pulls
        // them towards the camera and decides the tie for them, even far away where depth is
        // coarse.
        Material mark = new(Shader.Flat) { Colour = Palette.WallLip, Group = MaterialGroup.Decal, DepthBias = -1, DepthWrite = false };
        for (var z = 4; z < 300; z += 8)
            World.Add(new Node("mark") { Position = new(0, 0, z), Scale = new(2, 1, 3) })
                .Add(new MeshDrawer { Mesh = Toys.Floor(), Material = mark });

        // Each corner has its own colour, and the quad blends between them. The material sets no
        // colour of its own.
        Mesh colours = new()
        {
            Positions = [new(-1, 0, 0), new(-1, 2, 0), new(1, 2, 0), new(1, 0, 0)],
            Colours = [Palette.Heart, Palette.Attention, Palette.Shallows, Palette.Gem],
        };
        colours.SetIndices(0, [0, 1, 2, 3], MeshShape.Quads);
        World.Add(new Node("colours") { Position = new(-1.6f, 0.6f, -2), Angles = new(0, -20, 0) })
            .Add(new MeshDrawer { Mesh = colours, Material = new(Shader.Flat) });

        // One mesh with a part for each shape: cage, ring, and dots that lie on it.
        List<Vec3> points = [];
        List<int> cage = [], ring = [], dots = [];
        // The bits of i choose the corner: bit 0 is x, bit 1 is y, bit 2 is z. So 5 gives (1, 0,
        // 1).
        for (var i = 0; i < 8; i++) points.Add(new((i & 1) * 2 - 1, (i >> 1 & 1) * 2, (i >> 2) * 2 - 1));
        // Two corners share an edge when their numbers differ in one bit. Starting only from the
        // corner where that bit is clear gives each of the 12 edges once.
        for (var i = 0; i < 8; i++)
            for (var bit = 1; bit < 8; bit <<= 1)
                if ((i & bit) == 0) cage.AddRange([i, i | bit]);
        // Step 48 repeats the place of step 0, since a line strip does not close by itself. The
        // dots reuse each fourth point of the ring.
        for (var i = 0; i <= 48; i++)
        {
            ring.Add(points.Count);
            if (i % 4 == 0) dots.Add(points.Count);
            points.Add(new(MathF.Cos(i * MathF.Tau / 48) * 0.8f, 1 + MathF.Sin(i * MathF.Tau / 48) * 0.8f, 0));
        }
        Mesh wires = new() { Positions = points.ToArray() };
        // The number of a part is also the place of its material in the Materials list below:
        // cage, ring, dots.
        wires.SetIndices(0, cage.ToArray(), MeshShape.Lines);
        wires.SetIndices(1, ring.ToArray(), MeshShape.LineStrip);
        wires.SetIndices(2, dots.ToArray(), MeshShape.Points);
        World.Add(new Node("wires") { Position = new(1.6f, 0.6f, -2), Angles = new(0, 25, 0) }).Add(new MeshDrawer
        {
            Mesh = wires, Materials = [Ink(Palette.Ink), Ink(Palette.Stop), Ink(Colour.White, Compare.Always)],
        });

        // The dots use Compare.Always because they lie exactly on the ring and must not lose the
        // depth test to it.
        static Material Ink(Colour colour, Compare test = Compare.LessOrEqual) => new(Shader.Flat) { Colour = colour, DepthTest = test };
    }

    /// <summary>The shadows of two balls fall over steps. Where they overlap it is no darker.</summary>
    static void Shadow()
    {
        Toys.Camera("camera", new(0, 9, -14.5f), new(0, 1.5f, 0));
        // Each step is 0.35 higher and 1.7 further back than the one before, which makes a
        // staircase for the shadows to fall over.
        for (var step = 0; step < 4; step++) World.Add(Toys.Course($"step {step}", 4.6f, 1.4f)).Position = new(0, step * 0.35f, step * 1.7f - 2.6f);
        var passes = Enumerable.Range(0, 3).Select(pass => Assets.LoadNow<Material>($"Material/tessarunvald/stencil_shadow_pass{pass}")).ToArray();
        var (points, triangles) = Column();
        for (var i = 0; i < 2; i++)
        {
            var friend = Toys.Friend(3 + i, new(i * 1.5f - 0.75f, 2.6f, i * 0.9f - 0.5f), size: 1.5f, hasShadow: false);
            var shadow = new gpu.StencilShadow();
            shadow.CreateMesh("shadow", 0, points, triangles, passes);
            // The column reaches from y = 0 down to -1. Placed at the ball and stretched by 4.2,
            // it runs from 2.6 down to -1.6 and so passes through the steps.
            shadow.shadow_mesh!.gameobject!.Position = friend.Position;
            shadow.shadow_mesh.gameobject.Scale = new(1.1f, 4.2f, 1.1f);
        }
    }

    /// <summary>The mesh for a shadow: everything inside of it is darkened.</summary>
    static (Vec3[], int[]) Column()
    {
        const int sides = 40;
        List<Vec3> points = [];
        List<int> triangles = [];
        for (var i = 0; i < sides; i++)
        {
            Vec3 at = new(MathF.Cos(i * MathF.Tau / sides), 0, MathF.Sin(i * MathF.Tau / sides));
            // Points come in pairs, so even indices are on the upper rim and the odd one after
            // each is right below it.
            points.AddRange([at, at with { Y = -1 }]);
            // The remainder joins the last side to the first: for i = 39, a is 78 and b is 0.
            int a = i * 2, b = (i + 1) % sides * 2;
            triangles.AddRange([a, b, a + 1, b, b + 1, a + 1]);
            // Closes both ends with fans around points 0 and 1. The first and last sides already
            // touch those points and would give triangles without area. The lower fan runs the
            // other way round, which keeps the winding consistent over the closed mesh.
            if (i is > 0 and < sides - 1) triangles.AddRange([0, b, a, 1, a + 1, b + 1]);
        }
        return ([.. points], [.. triangles]);
    }

    /// <summary>A ball behind a wall, which shows as a silhouette.</summary>
    static void Silhouette()
    {
        Toys.Camera("camera", new(1.6f, 6, -16.5f), new(0, 0.4f, 0));
        World.Add(Toys.Course("course", 5.4f, 5));
        var tint = Assets.LoadNow<Material>("Material/character/silhouette");
        // Both balls stand at z = 0.6, behind the wall at z = -1.3 as the camera sees it, but the
        // wall is in line with the left one.
        for (var i = 0; i < 2; i++)
            foreach (var drawer in Toys.Friend(i * 5, new(i * 2.5f - 1.25f, 0, 0.6f), size: 1.8f).Find("figure")!.All<MeshDrawer>())
                drawer.Materials = [drawer.Material!, tint];
        // Upright sides have normal.Y = 0 and take 0.3 of the lip colour; from 0.7 upwards it is
        // the lip colour alone.
        var wall = Toys.Rounded(new(2.6f, 1.2f, 0.7f), 0.2f, (_, normal) =>
            Colour.Lerp(Palette.WallBand, Palette.WallLip, Math.Clamp(normal.Y + 0.3f, 0, 1)));
        World.Add(new Node("wall") { Position = new(-1.1f, 0.6f, -1.3f) }).Add(new MeshDrawer { Mesh = wall, Material = new(Shader.Lit) });
    }

    /// <summary>Three particle systems: a burst, a stream, and one that is paused in the middle.</summary>
    static void Particles()
    {
        Toys.Camera("camera", new(0, 5, -20), new(0, 1.8f, 0));
        World.Add(Toys.Course("course", 6.6f, 4));
        var names = new[] { "burst", "stream", "paused" };
        var colours = new[] { Palette.Heart, Palette.Attention, Palette.Go };
        for (var i = 0; i < 3; i++)
        {
            var node = World.Add(new Node(names[i]) { Position = new(i * 2.2f - 2.2f, 0.2f, 0), Angles = new(-90, 0, 0) });
            // These values serve all three systems; the branches below then replace some of them
            // for the stream, so they have to come later.
            ParticleSystem particles = new()
            {
                Start = ParticleStart.Cone, ConeAngle = i == 1 ? 9 : 16, LifeTime = (1.1f, 1.6f), Gravity = 0.7f,
                StartSpeed = i == 1 ? (5, 6) : (3.5f, 7),
                StartSize = (0.14f, 0.26f), StartRotation = (0, 360), Spin = (-300, 300), SizeOverLife = [0.3f, 1, 1, 0.8f, 0],
                StartColour = colours[i], Material = new(Shader.Lit) { Cull = Cull.None }, Mesh = i == 1 ? null : Toys.Confetti,
            };
            if (i == 1)
            {
                particles.Rate = 60;
                // The last colour ends in alpha 00, so sparks fade out instead of vanishing at
                // once.
                particles.ColourOverLife = [Colour.White, "#FFFFFF", "#FF8A4C", "#FF5A7F00"];
                particles.Material = Sparks();
                particles.StartSize = (0.3f, 0.55f);
            }
            else
            {
                particles.Bursts = [new(0, 70)];
                particles.Loop = false;
                // The paused system starts without delay, so its pieces are already in flight when
                // Pause stops them.
                particles.Delay = i == 0 ? 0.7f : 0;
            }
            node.Add(particles);
            if (i == 2) node.Add(new Pause());
            Toys.Note(names[i], 118 + i * 202, 150, 180);
        }
    }

    sealed class Pause : Behaviour
    {
        protected override void Update()
        {
            // Speed 0 holds the particles where they are and leaves them visible, which removing
            // the system would not.
            if (Time.Steps == 18) Get<ParticleSystem>().Speed = 0;
        }
    }

    /// <summary>
    /// Sparks overlap and are blended, so they write no depth; otherwise a near one could cut out
    /// those behind it.
    /// </summary>
    static Material Sparks() => new(Shader.Flat)
    {
        Texture = Toys.Spot, Group = MaterialGroup.SeeThrough, Blend = Blend.Alpha, DepthWrite = false,
    };

    /// <summary>Draws into an off-screen target. One frame shows the target itself, the other one the pixels that were read back.</summary>
    static void Target()
    {
        Toys.Camera("camera", new(0, 6, -16), new(0, 2.5f, 0));
        World.Add(Toys.Course("course", 6, 5));

        // A layer apart keeps the posing figure out of the main camera's picture and the course
        // out of the photographer's.
        const int studio = 5;
        RenderTarget target = new(480, 480, 24, samples: Screen.Samples);
        var photographer = Toys.Camera("photographer", new(1.2f, 1.6f, -4.2f), new(0, 0.1f, 0), studio);
        photographer.Target = target;
        Toys.Friend(5, new(0, -0.9f, 0), turn: -14, size: 1.8f, hasShadow: false).SetLayer(studio, all: true);
        // Draws once, right now, because Read below needs finished pixels. The camera is then
        // switched off, so the target keeps this picture.
        photographer.Render();
        photographer.Enabled = false;

        var canvas = World.Add(new RectNode("album").With(new Canvas()));
        Frame("target", target, new(-64, 266), 5);
        Frame("read back", target.Read(), new(64, -262), -4);

        void Frame(string name, Texture picture, Vec2 at, float turn)
        {
            // The picture area is square like the target, 352 against 480, so the image is scaled
            // without distortion.
            var frame = Card(name, 400, 480, at.X, at.Y).WithChildren(
                Kit.Area("picture", 352, 352, 0, 42).With(new TextureImage { Texture = picture }),
                    Label("text", name, y: -184, size: 34, bold: true));
            frame.Angles = new(0, 0, turn);
            canvas.WithChildren(frame);
        }
    }

    /// <summary>Two cameras that share the screen, 56 to 44.</summary>
    static void Split()
    {
        for (var half = 0; half < 2; half++)
        {
            var layer = half + 1;
            // The lower part ends at 0.44, where the upper one begins with a height of 0.56, so
            // together they fill the screen without a gap.
            Rectangle part = half == 0 ? new(0, 0, 1, 0.44f) : new(0, 0.44f, 1, 0.56f);
            Toys.Camera($"camera {half}", new(half * 3 - 1.5f, 3.2f, -8), new(0, 0.6f, 0), layer, part);
            World.Add(Toys.Course("course", 6, 6)).SetLayer(layer, all: true);
            Toys.Friend(half * 4, default, size: 2.2f).SetLayer(layer, all: true);
        }
        // Notes count their height from the bottom, so 1070 falls in the upper part and 440 in the
        // lower one.
        Toys.Note("56 %", 110, 1070, 150);
        Toys.Note("44 %", 110, 440, 150);
    }
}
