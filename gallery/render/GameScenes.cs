/*
 * Builds small worlds to look at: an entry of All pairs a name with a delegate that adds a camera
 * and the things to show. Where something has to react to taps or repeat, the delegate also adds a
 * Behaviour, whose Update carries on from there. Motions and Effects share Plates, which lays out
 * labelled pieces of turf and returns their places in the order of the names, so both arrays are
 * read with the same index.
 */
using kx.lowlevelrender;
using kx.resource;
using Zarvo.Content;
using Zarvo.Engine;
using Model = kx.lowlevelrender.Model;

namespace Zarvo.Gallery;

/// <summary>Scenes with the things of the game: characters, effects, cups and water.</summary>
static class GameScenes
{
    /// <summary>
    /// Each name serves both as the motion to play and as the label under its plate.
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
        new("waterfall", () => World.Add(new Node("sea")).Add<Sea>(), PictureStep: 20),
    ];

    /// <summary>All characters. A tap turns them around.</summary>
    static void Friends(float turn)
    {
        List<Node> friends = [];
        Toys.Camera("camera", new(0, 4.9f, -12.5f), new(0, 1.25f, 0));
        for (var row = 0; row < 3; row++)
        {
            var step = World.Add(Toys.Course($"step {row}", 4, 1.5f));
            step.Position = new(0, row * 1.15f, row * 2.1f - 2);
            for (var i = 0; i < 2; i++)
            {
                Vec3 place = new(i * 1.7f - 0.85f, row * 1.15f, row * 2.1f - 2);
                // The two of a row are turned 10 degrees in opposite directions: with turn 0, the
                // left one gets 10 and the right one -10. The differing times keep them from
                // moving in unison; the last one starts at 2 * 0.3 + 0.17 = 0.77.
                friends.Add(Toys.Friend(row * 2 + i, place, turn - (i * 2 - 1) * 10, time: row * 0.3f + i * 0.17f));
            }
        }
        World.Add(new Node("turn")).Add(new Turn(friends));
    }

    /// <summary>A character whose motions follow each other. A tap begins another sequence of them.</summary>
    static void Chain()
    {
        Toys.Camera("camera", new(2.7f, 3.5f, -8.4f), new(0, 0.3f, 0));
        World.Add(Toys.Course("course", 2.4f, 2.4f));
        World.Add(Toys.Shadow(0.5f));
        World.Add(new Node("stage")).Add<Stage>();
    }

    /// <summary>All motions of a character, side by side.</summary>
    static void Motions()
    {
        var places = Plates(motions, columns: 3);
        // Characters repeat after six, so the motion at index 7 is shown by character 1.
        for (var i = 0; i < motions.Length; i++) Toys.Friend(i % 6, places[i], motion: motions[i], time: motions[i] == "ready_loop" ? 0.3f : 0);
    }

    static void Effects()
    {
        string[] names =
        [
            "outgame/alp_paper_firework", "outgame/spot_light", "outgame/flash", "ingame/get_hoop", "ingame/bound_ground",
            "ingame/bound_bumper", "ingame/bound_pole", "ingame/splash", "ingame/dust", "ingame/burn",
        ];
        // The label is the part after the slash, "flash" for "outgame/flash". A name without a
        // slash would fail here.
        var places = Plates([.. names.Select(name => name.Split('/')[1])], columns: 2);
        World.Add(new Node("effects")).Add(new Fireworks(names, places));
    }

    /// <summary>Lays out pieces of turf in rows, each with its name, and looks at them without perspective.</summary>
    static Vec3[] Plates(string[] names, int columns)
    {
        var camera = Toys.Camera("camera", new(0, 3, -12), default, hasSky: false);
        camera.IsParallel = true;
        // There is room for five rows, which is what 15 motions in three columns and 10 effects in
        // two columns need. A sixth row would lie at y = 4.9 - 5 * 2.65 = -8.35, outside the view.
        // Both camera settings must be made before WorldToScreen is used below.
        camera.HalfHeight = 7.1f;
        World.Add(new RectNode("paper").With(new Canvas { Mode = CanvasMode.Camera, Camera = camera, Order = -1, Distance = 60 }).WithChildren(
            Kit.Stretch("sky").With(Kit.IgnoreTouches(new Image()), new Sky())));
        var places = new Vec3[names.Length];
        // One mesh serves all plates. Its colour follows the normal: faces that point sideways or
        // down get the wall colour, and from an upward part of 1/3 on it is pure turf.
        var turf = Toys.Rounded(new(2.1f, 0.34f, 1.7f), 0.16f, (_, normal) =>
            Colour.Lerp(Palette.WallBand, Palette.Turf, Math.Clamp(normal.Y * 3, 0, 1)));
        for (var i = 0; i < names.Length; i++)
        {
            // Columns are centred on x = 0 and share a width of 7.8. With three columns, index 4
            // is column 1 of row 1, thus x = 0 and y = 4.9 - 2.65 = 2.25; with two columns, x is
            // -1.95 or 1.95.
            places[i] = new((i % columns - (columns - 1) / 2f) * 7.8f / columns, 4.9f - i / columns * 2.65f, 0);
            // The plate is lowered by half of its thickness of 0.34, so that a character put at
            // the place stands on top of it and not inside it.
            World.Add(new Node("plate") { Position = places[i] - new Vec3(0, 0.17f, 0) })
                .Add(new MeshDrawer { Mesh = turf, Material = new(Shader.Lit) });
            // The label belongs to a canvas of its own, so its place is found by projecting a
            // point below the plate onto the screen. With both anchors at zero, that point can be
            // used as the position directly.
            var at = camera.WorldToScreen(places[i] - new Vec3(0, 0.95f, 0));
            var label = Label("name", names[i], size: 23, width: 630f / columns, bold: true);
            label.AnchorMin = Vec2.Zero;
            label.AnchorMax = Vec2.Zero;
            label.Anchored = at.Xy;
            World.Add(new RectNode("label").With(new Canvas { Order = 9000 }).WithChildren(label));
        }
        return places;
    }

    static void Cup()
    {
        Toys.Camera("camera", new(0, 7.6f, -15), new(0, 0.6f, 0));
        World.Add(Toys.Course("course", 5, 6));
        Open("cup", -1.2f);
        Open("vacuumcup", 1.2f);
        Toys.Friend(0, new(-1.6f, 0, -1.8f), -30, "win_loop", 0.4f);
        Toys.Friend(3, new(1.5f, 0, -1.9f), 20, time: 0.4f);

        static void Open(string name, float x)
        {
            var cup = Assets.LoadNow<Template>("model/gimmick/cup/" + name).Create();
            cup.Position = new(x, 0.012f, 0.6f);
            cup.Scale = new(1.6f, 1.6f, 1);
            cup.Angles = new(-90, 0, 20);
            // These parts of the model are not meant to be seen here, so they are switched off by
            // name.
            foreach (var node in cup.Children)
                if (node.Name.StartsWith("col_") || node.Name == "bb_pass") node.Active = false;
        }
    }

    /// <summary>Shows a model as the game loads it. Each tap plays the next sequence of motions.</summary>
    sealed class Stage : Behaviour
    {
        static readonly string[][] chains =
        [
            ["appearance", "idle00_loop"], ["win_loop"], ["001_yell", "ball_loop"], ["damage_very", "idle00_loop"], ["skiped_start", "skiped_loop"],
            ["wake_up", "idle00_loop"], ["fatigue_very", "idle00_loop"],
        ];

        /// <summary>
        /// Its inner model stays null until both resources have arrived, which is how Update tells
        /// loading from playing.
        /// </summary>
        readonly Model model = new();
        readonly ModelMotion motion = new();
        Instance<Node> figure = null!;
        Instance<AnimatorController> controller = null!;
        /// <summary>
        /// Counts the sequences begun so far. Zero means that none has been played, and the
        /// remainder by the number of chains picks the next one.
        /// </summary>
        int turn;

        protected override void OnCreated()
        {
            // The resource manager has to exist before anything is requested from it.
            Manager.CreateResourceManager(16);
            figure = Api.LoadRequest<Node>("model/character/0001004", ResourceErrorAction.Title, null)!;
            controller = Api.LoadRequest<AnimatorController>("motion/character/0000004/controller", ResourceErrorAction.Title, null)!;
        }

        protected override void OnDestroyed()
        {
            // The model is disposed while the manager that supplied its resources still exists.
            model.DisposeModel();
            Manager.DisposeResourceManager();
        }

        protected override void Update()
        {
            // The requests only advance through this call, so it must run in every step, also
            // while there is nothing to show.
            Manager.GetInstance()!.Process();
            if (model.model == null)
            {
                // Until both are loaded and the model can be created, the step ends here and the
                // next one tries again. The first sequence begins one step after the creation,
                // without a tap, because turn is still 0.
                if (!figure.load_finish || !controller.load_finish || !model.CreateModelWithResource(figure, controller, 0)) return;
                model.model!.Position = new(0, 0.5f, 0);
                model.model.Angles = new(0, 180, 0);
                motion.Init(model.model);
            }
            else if (turn == 0 || Touches.All.Any(touch => touch.Phase == TouchPhase.Began)) motion.PlayMotions(chains[turn++ % chains.Length]);
            motion.Process();
        }
    }

    sealed class Turn(List<Node> friends) : Behaviour
    {
        /// <summary>
        /// Degrees still to turn. A tap adds 180 and a step uses up at most 15, so a half turn
        /// takes 12 steps; taps during a turn add up instead of being lost.
        /// </summary>
        float left;

        protected override void Update()
        {
            if (Touches.All.Any(touch => touch.Phase == TouchPhase.Began)) left += 180;
            var way = MathF.Min(left, 15);
            left -= way;
            foreach (var friend in friends) friend.Angles += new Vec3(0, way, 0);
        }
    }

    /// <summary>The sea that ends in waterfalls, animated as in a game.</summary>
    sealed class Sea : Behaviour
    {
        readonly Material water, fall, splash;

        public Sea()
        {
            water = Load("waterhazard");
            fall = Load("waterfall");
            splash = Load("watersplash");

            static Material Load(string name) => Assets.LoadNow<Material>("Material/tessarunvald/fix/" + name);
        }

        protected override void OnCreated()
        {
            var camera = World.Add(new Node("camera") { Position = new(-36, 34, -92) }).Add(new Camera { FieldOfView = 42, Far = 2000 });
            camera.Node.LookAt(new(2, -4, 0));
            Surroundings.Sky(default, layer: 0);
            Assets.LoadNow<Template>("model/tessarunvald/sea_water_fall").Create().Scale = new(30, 30, 30);
            World.Add(Toys.Course("course", 9, 14)).Position = new(0, 1.4f, 0);
            Toys.Friend(4, new(0, 1.4f, -2), size: 3);
        }

        protected override void Update()
        {
            var time = (float)Time.Now;
            // The phase wraps after a full turn. It stays small however long the scene runs, and a
            // function with that period shows no jump.
            water.Set("_WaveTime", time % MathF.Tau);
            // Texture offsets move with time, so the pattern slides; the splash also drifts
            // sideways at half speed.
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
            // Effect i stands on plate i, so there must be at least as many places as names.
            for (var i = 0; i < names.Length; i++)
            {
                var effect = new Effect();
                var node = Assets.LoadNow<Template>("effect/" + names[i]).Create();
                node.Position = places[i] + new Vec3(0, 0.1f, 0);
                effect.Create(node);
                effects.Add(effect);
            }
        }

        protected override void Update()
        {
            // Restarts all effects together at steps 2, 77, 152 and so on.
            if (Time.Steps % 75 != 2) return;
            foreach (var effect in effects) effect.Play();
        }
    }
}
