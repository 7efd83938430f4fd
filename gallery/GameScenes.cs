/*
 * Builds the gallery scenes for the game's figures, motions, effects, cups, shadows and sea. A
 * scene's method sets up content, camera and ground, then places its objects; Stand supplies posed
 * characters and Plates a labelled grid for comparing things side by side. What has to go on over
 * time lives in behaviours: Stage loads a model through the game's own request path and plays
 * chains of motions, Sea scrolls materials, and Fireworks replays effects. GameContent.Add comes
 * before the assets are loaded.
 */
using kx.lowlevelrender;
using kx.resource;
using Zarvo.Content;
using Zarvo.Engine;
using Model = kx.lowlevelrender.Model;

namespace Zarvo.Gallery;

/// <summary>What the game is made of: its characters, effects, cups and shadows.</summary>
static class GameScenes
{
    /// <summary>
    /// The names go to the animator exactly as spelled here and are also printed on the plates. The
    /// ending matters too: Stand replays a motion whose name does not end in "loop".
    /// </summary>
    static readonly string[] motions =
    [
        "idle00_loop", "appearance", "win_loop", "001_yell", "ready_loop", "ball_loop", "guide_l_loop", "guide_jump",
        "damage_little", "damage_very", "fatigue_little", "fatigue_very", "skiped_loop", "wake_up", "lose_loop",
    ];

    public static IEnumerable<Scene> All =>
    [
        new("characters", () => Friends(0), PictureStep: 40),
        new("characters behind", () => Friends(180), PictureStep: 40),
        new("character", Chain, PictureStep: 50),
        new("motions", Motions, PictureStep: 20),
        new("effects", Effects, PictureStep: 9),
        new("cup", Cup, PictureStep: 20),
        new("game shadow", Shadows, PictureStep: 20),
        new("waterfall", () => World.Add(new Node("sea")).Add<Sea>(), PictureStep: 20),
    ];

    /// <summary>
    /// Characters 0 to 5 stand in three rows of two, each row 1.15 higher and 2.1 farther back.
    /// With a turn of 0 they face the camera, at 190 and 170 degrees in each row; 180 shows their
    /// backs. Different start times, from 0 to 0.77, keep them from moving in unison.
    /// </summary>
    static void Friends(float turn)
    {
        GameContent.Add();
        Toys.Camera("camera", new(0, 4.9f, -12.5f), new(0, 1.25f, 0));
        for (var row = 0; row < 3; row++)
        {
            var step = World.Add(Toys.Course($"step {row}", 4, 1.5f));
            step.Position = new(0, row * 1.15f, row * 2.1f - 2);
            for (var i = 0; i < 2; i++)
                Stand(row * 2 + i, new(i * 1.7f - 0.85f, row * 1.15f, row * 2.1f - 2), 180 + turn - (i * 2 - 1) * 10, "idle00_loop", row * 0.3f + i * 0.17f);
        }
    }

    /// <summary>A motion leads to the next one. A tap begins another chain.</summary>
    static void Chain()
    {
        GameContent.Add();
        Toys.Camera("camera", new(0, 2.6f, -7), new(0, 0.7f, 0));
        World.Add(Toys.Course("course", 4, 4));
        World.Add(Toys.Shadow(0.5f));
        World.Add(new Node("stage")).Add<Stage>();
    }

    /// <summary>All motions side by side.</summary>
    static void Motions()
    {
        var places = Plates(motions);
        // The six characters take turns, so the seventh motion is shown by character 0 again.
        for (var i = 0; i < motions.Length; i++) Stand(i % 6, places[i], 180, motions[i], motions[i] == "ready_loop" ? 0.3f : 0);
    }

    static void Effects()
    {
        string[] names = ["outgame/alp_paper_firework", "outgame/flash", "outgame/spot_light", "ingame/dust", "ingame/bound_ground", "ingame/bound_bumper", "ingame/bound_pole", "ingame/get_hoop", "ingame/splash", "ingame/burn"];
        // The plate shows only the part after the slash, such as "dust" for "ingame/dust". Names
        // and places stay paired by index.
        var places = Plates([.. names.Select(name => name.Split('/')[1])]);
        World.Add(new Node("effects")).Add(new Fireworks(names, places));
    }

    /// <summary>Rows of three pieces of turf, each with its name, seen without perspective.</summary>
    static Vec3[] Plates(string[] names)
    {
        GameContent.Add();
        var camera = Toys.Camera("camera", new(0, 3, -12), default, hasSky: false);
        (camera.IsParallel, camera.HalfHeight, camera.Background) = (true, 7.1f, Shades.SkyTop);
        var places = new Vec3[names.Length];
        // Surfaces that point sideways or down keep the first colour, and from a normal height of
        // one third upwards the turf has the second colour in full.
        var turf = Toys.Rounded(new(2.1f, 0.34f, 1.7f), 0.16f, (_, normal) => Colour.Lerp("#F3D9A8", "#72C94E", Math.Clamp(normal.Y * 3, 0, 1)));
        for (var i = 0; i < names.Length; i++)
        {
            // Fills rows from left to right and from the top down. Index 4 is in column 1 of row
            // 1, so it lies at x = 0 and y = 4.9 - 2.65 = 2.25. The plate is lowered by half its
            // height of 0.34, so that the returned place lies on top of it.
            places[i] = new(i % 3 * 2.6f - 2.6f, 4.9f - i / 3 * 2.65f, 0);
            World.Add(new Node("plate") { Position = places[i] - new Vec3(0, 0.17f, 0) }).Add(new MeshDrawer { Mesh = turf, Material = new(Shader.Lit) });
            // The label's position is computed once from the camera set up above, so it would not
            // follow if the camera moved later. With both anchors at zero, the projected point
            // counts from the lower left corner of the canvas.
            var at = camera.WorldToScreen(places[i] - new Vec3(0, 0.95f, 0));
            var label = Kit.Label("name", names[i], size: 23, width: 212, bold: true);
            (label.AnchorMin, label.AnchorMax, label.Anchored) = (Vec2.Zero, Vec2.Zero, at.Xy);
            World.Add(new RectNode("label").With(new Canvas { Order = 9000 }).Holding(label));
        }
        return places;
    }

    static void Cup()
    {
        GameContent.Add();
        Toys.Camera("camera", new(0, 6.5f, -12.5f), new(0, 0.6f, 0));
        World.Add(Toys.Course("course", 5, 6));
        Open("cup", -1.2f);
        Open("vacuumcup", 1.2f);
        Stand(0, new(-1.6f, 0, -1.8f), 150, "win_loop", 0.4f);
        Stand(3, new(1.5f, 0, -1.9f), 200, "idle00_loop", 0.4f);

        static void Open(string name, float x)
        {
            // The quarter turn about X makes the model's own Z axis the vertical one. The scale
            // therefore widens the cup by 1.6 and leaves its height as it is.
            var cup = Assets.LoadNow<Template>("model/gimmick/cup/" + name).Create();
            (cup.Position, cup.Scale, cup.Angles) = (new(x, 0.012f, 0.6f), new(1.6f, 1.6f, 1), new(-90, 0, 20));
            foreach (var node in cup.Children)
                if (node.Name.StartsWith("col_") || node.Name == "bb_pass") node.Active = false;
        }
    }

    /// <summary>The balls' own shadows over steps, and a ball behind a wall.</summary>
    static void Shadows()
    {
        GameContent.Add();
        Toys.Camera("camera", new(0, 8, -14), new(0, 1.2f, 0));
        for (var step = 0; step < 4; step++)
            World.Add(Toys.Course($"step {step}", 4.6f, 1.4f)).Position = new(0, step * 0.35f, step * 1.7f - 2.6f);
        var tint = Assets.LoadNow<Material>("Material/character/silhouette");
        var passes = Enumerable.Range(0, 3).Select(pass => Assets.LoadNow<Material>($"Material/tessarunvald/stencil_shadow_pass{pass}")).ToArray();
        // The first ball stands at ground level behind the wall added below. The others float at
        // heights 1.5 and 2.1, so that their shadows fall on the steps from above.
        for (var i = 0; i < 3; i++)
        {
            var ball = Stand(i + 2, new(i * 1.5f - 1.5f, i == 0 ? 0 : 0.9f + i * 0.6f, i - 2.2f), 180, "idle00_loop", i * 0.3f, hasShadow: false);
            // The silhouette is added as a second material after the drawer's own, which stays in
            // place.
            foreach (var drawer in ball.All<MeshDrawer>()) drawer.Materials = [drawer.Material!, tint];
            var (points, triangles) = Column();
            var shadow = new gpu.StencilShadow();
            // The column is one unit deep and is stretched to four. Stand puts a ball 0.5 above
            // its place, so the column starts 0.1 above that place and ends 3.9 below it. For the
            // last ball it runs from 2.2 down to -1.8, which reaches through the steps.
            shadow.CreateMesh("ball_shadow", 0, points, triangles, passes);
            (shadow.shadow_mesh!.gameobject!.Position, shadow.shadow_mesh.gameobject.Scale) = (ball.Position - new Vec3(0, 0.4f, 0), new(1, 4, 1));
        }
        var wall = Toys.Rounded(new(1.5f, 0.8f, 0.4f), 0.15f, (at, normal) => Colour.Lerp("#F3D9A8", "#FFF6E3", Math.Clamp(normal.Y + 0.3f, 0, 1)));
        World.Add(new Node("wall") { Position = new(-1.6f, 0.4f, -3) }).Add(new MeshDrawer { Mesh = wall, Material = Assets.LoadNow<Material>("Material/tessarunvald/fix/gimmick_nonhigh") });
    }

    /// <summary>What is inside of it lies in shadow.</summary>
    static (Vec3[], int[]) Column()
    {
        // The first 16 points form the upper ring, and the 16 after them the lower ring, so adding
        // the number of sides leads to the point straight below.
        const int sides = 16;
        var points = new Vec3[sides * 2];
        List<int> triangles = [];
        for (var i = 0; i < sides; i++)
        {
            var (sine, cosine) = MathF.SinCos(i * MathF.Tau / sides);
            (points[i], points[i + sides]) = (new(0.5f * cosine, 0, 0.5f * sine), new(0.5f * cosine, -1, 0.5f * sine));
            // The remainder joins the last side to the first and closes the ring.
            var next = (i + 1) % sides;
            triangles.AddRange([i, next, i + sides, next + sides, i + sides, next]);
            // Both ends are fans around their ring's first point. The first and last sides are
            // left out because their triangles would use that point twice, which leaves 14
            // triangles for each end. The two ends run in opposite order so that both face
            // outwards, like the sides; the volume has to be closed for the stencil shadow.
            if (i is > 0 and < sides - 1) triangles.AddRange([0, next, i, sides, i + sides, next + sides]);
        }
        return (points, [.. triangles]);
    }

    /// <summary>
    /// Places a character above a ground point and starts a motion at the given time. Character 0
    /// uses model 0001001 and controller 0000001, so both numbers follow from the same index. The
    /// returned node lies 0.5 above the point passed in, which callers have to allow for.
    /// </summary>
    public static Node Stand(int character, Vec3 at, float turn, string motion, float time, bool hasShadow = true)
    {
        var node = Assets.LoadNow<Template>($"model/character/{1001 + character:D7}").Create();
        (node.Position, node.Angles) = (at + new Vec3(0, 0.5f, 0), new(0, turn, 0));
        if (hasShadow) World.Add(Toys.Shadow(0.5f)).Position += at;
        // The copy gives each figure a controller of its own, since a scene can show the same
        // character several times with different motions.
        var animator = node.Add(new Animator { Controller = Assets.LoadNow<AnimatorController>($"motion/character/{character + 1:D7}/controller").Copy() });
        animator.Play(motion, 0, time);
        // A motion that does not loop is started over from 0 once its state time reaches 1.5. The
        // start time passed in counts only for the first run.
        if (!motion.EndsWith("loop"))
            animator.Layers[0].StateUpdated += (_, state, _) => { if (state.Time >= 1.5f) animator.Play(motion, 0, 0); };
        return node;
    }

    /// <summary>A model as the game loads it, and what it plays.</summary>
    sealed class Stage : Behaviour
    {
        static readonly string[][] chains =
        [
            ["appearance", "idle00_loop"], ["win_loop"], ["001_yell", "ball_loop"], ["damage_very", "idle00_loop"], ["skiped_start", "skiped_loop"],
            ["wake_up", "idle00_loop"], ["fatigue_very", "idle00_loop"],
        ];

        readonly Model model = new();
        readonly ModelMotion motion = new();
        Instance<Node> figure = null!;
        Instance<AnimatorController> controller = null!;
        /// <summary>
        /// Counts the chains started so far. At 0 the first chain starts without a tap; the
        /// remainder leads back to it after the seventh.
        /// </summary>
        int turn;

        protected override void OnCreated()
        {
            // The manager has to exist before the two requests below, and Update then has to
            // process it until they finish.
            Manager.CreateResourceManager(16);
            figure = Api.LoadRequest<Node>("model/character/0001004", ResourceErrorAction.Title, null)!;
            controller = Api.LoadRequest<AnimatorController>("motion/character/0000004/controller", ResourceErrorAction.Title, null)!;
        }

        protected override void OnDestroyed()
        {
            model.DisposeModel();
            Manager.DisposeResourceManager();
        }

        protected override void Update()
        {
            Manager.GetInstance()!.Process();
            if (model.model == null)
            {
                // Waits for both resources and tries again in the next step if the model cannot be
                // created yet. The motion is initialised only once, right after the model exists,
                // and the first chain starts one step later.
                if (!figure.load_finish || !controller.load_finish || !model.CreateModelWithResource(figure, controller, 0)) return;
                (model.model!.Position, model.model.Angles) = (new(0, 0.5f, 0), new(0, 180, 0));
                motion.Init(model.model);
            }
            else if (turn == 0 || Touches.All.Any(touch => touch.Phase == TouchPhase.Began)) motion.PlayMotions(chains[turn++ % chains.Length]);
            motion.Process();
        }
    }

    /// <summary>A sea that ends, moved as in a game.</summary>
    sealed class Sea : Behaviour
    {
        /// <summary>
        /// Loaded in the constructor, after the content is added and before OnCreated places the
        /// models. Update changes these materials directly, without a copy.
        /// </summary>
        readonly Material water, fall, splash;

        public Sea()
        {
            GameContent.Add();
            (water, fall, splash) = (Load("waterhazard"), Load("waterfall"), Load("watersplash"));

            static Material Load(string name) => Assets.LoadNow<Material>("Material/tessarunvald/fix/" + name);
        }

        protected override void OnCreated()
        {
            var camera = World.Add(new Node("camera") { Position = new(-27, 25, -76) }).Add(new Camera { FieldOfView = 40, Far = 2000 });
            camera.Node.LookAt(new(0, -3.5f, 0));
            Assets.LoadNow<Template>("model/tessarunvald/background").Create().Scale = new(200, 200, 200);
            Assets.LoadNow<Template>("model/tessarunvald/sea_water_fall").Create().Scale = new(30, 30, 30);
            World.Add(Toys.Course("course", 9, 14)).Position = new(0, 1.4f, 0);
        }

        protected override void Update()
        {
            var time = (float)Time.Now;
            // The wave time is kept below one full turn, so it stays small however long the scene
            // runs: a time of 7 becomes about 0.72. A wave with that period goes on without a
            // jump.
            water.Set("_WaveTime", time % MathF.Tau);
            fall.SetOffset("_MainTex", new(0, -time));
            splash.SetOffset("_MainTex", new(time * 0.5f, -time * 0.6f));
            splash.SetScale("_MainTex", new(18, 12));
        }
    }

    /// <summary>Plays all effects again and again.</summary>
    sealed class Fireworks(string[] names, Vec3[] places) : Behaviour
    {
        readonly List<Effect> effects = [];

        protected override void OnCreated()
        {
            for (var i = 0; i < names.Length; i++)
            {
                // An effect is only bound to its node here; Update starts it. Each name needs a
                // place at the same index, which Plates provides.
                var effect = new Effect();
                var node = Assets.LoadNow<Template>("effect/" + names[i]).Create();
                node.Position = places[i] + new Vec3(0, 0.1f, 0);
                effect.Create(node);
                effects.Add(effect);
            }
        }

        protected override void Update()
        {
            // Plays at steps 2, 77, 152 and so on. The scene's picture at step 9 thus shows the
            // effects seven steps after their first start.
            if (Time.Steps % 75 != 2) return;
            foreach (var effect in effects) effect.Play();
        }
    }
}
