/*
 * Opens one showground for each thing to be shown, or, for hints, a sequence in a square view.
 * Most scenes follow one pattern: a delegate lays out the course, Look places the camera, and Play
 * is then given the step number, from which the remainder by Round decides when to reset and when
 * to act. The renderers are driven directly through their notifications, without a game being
 * played. Fair is the full course that the motif and wind scenes share, while Lawn is the plain
 * ground under single things.
 */
using com.tessarunvald;
using com.tessarunvald.level;
using com.tessarunvald.renderer;
using com.tessarunvald.renderer.game;
using com.tessarunvald.renderer.level;
using kx.core.math;
using rna.ingame.database.rule;
using Zarvo.Content;
using Zarvo.Engine;
using ASM = kx.frontend.asm.ASM;

namespace Zarvo.Gallery;

/// <summary>Scenes for every obstacle, target, item, hint and motif. Those that can act do so every three seconds.</summary>
public static class GimmickScenes
{
    /// <summary>
    /// Round is the length of a cycle in steps and Acts the step within it at which the thing acts.
    /// Height is the level of the ground in the course's own units.
    /// </summary>
    const int Round = 90, Acts = 60, Height = 5;

    /// <summary>
    /// The world position of tile (24, 24) on the lawn: a tile measures 2 units, so 24 becomes 48,
    /// and a level is half a unit, so height 5 becomes 2.5.
    /// </summary>
    static readonly Vec3 middle = new(48, Height / 2f, 48);

    static readonly string[] obstacles =
    [
        "conveyor", "dash", "jump", "curve", "air curtain", "bunker", "red warp", "blue warp", "newtree", "ice", "crate", "thorns", "whirl", "jet",
        "cannon", "gate", "puddle", "drum", "mushroom", "ramp", "mound", "hut", "flowers", "pinwheel", "bumper", "way",
    ];

    /// <summary>
    /// The order matters, because the index plus one is the kind of target: "start" is 1, "ring" is
    /// 2 and "echo" is 16. A name inserted in between would shift all that follow.
    /// </summary>
    static readonly string[] targets =
    [
        "start", "ring", "small ring", "big ring", "return", "spare", "rocket", "parasol", "hammer", "twist",
        "hop", "charge", "flutter", "plop", "swim", "echo",
    ];

    /// <summary>
    /// Items and hints are found among the sequence paths, so a new one gets its scene by itself.
    /// For "asm/item/x/asm_item_popup_idle", the third part, "x", is the item's name.
    /// </summary>
    public static IEnumerable<Scene> All =>
    [
        .. Motif.All.Select(motif => new Scene($"motif {motif.Id}", () => Showground.Open(Fair, motif.Id).Look(middle, 50, 12), 50)),
        .. Motif.All.Select(motif => new Scene($"motif {motif.Id} sky", () => Showground.Open(Fair, motif.Id).Look(middle, 80, 35, 9), 50)),
        new("motif waterfall",
            () => Showground.Open(Fair, 1, ground => ground.Game.rna_rule!.game_rule = GameRules.GameoverByOB)
                .Look(new Vec3(48, -10, -205), 260, 35), 50),
        new("motif wind", Breeze, 80),
        .. obstacles.Select(name => new Scene("obstacle " + name, () => Obstacle(name), 50)),
        .. targets.Index().Select(target => new Scene("ring " + target.Item, () => Target((uint)target.Index + 1), 50)),
        new("item cups", CupItems, 40),
        .. Sequences.Paths.Where(path => path.EndsWith("/asm_item_popup_idle")).Select(path => path.Split('/')[2])
            .Select(name => new Scene("item " + name, () => Item(name), 70)),
        .. Sequences.Paths.Where(path => path.StartsWith("asm/hint/"))
            .Select(path => new Scene("hint " + Path.GetFileName(path), () => Hint(path), 44)),
    ];

    /// <summary>A course with as many things on it as the fullest one of the game.</summary>
    public static void Fair(Ground ground) => ground
        .Flat(20, 16, 28, 33, Height).Flat(20, 34, 28, 34, Height + 3).Flat(19, 20, 19, 28, Height + 2)
        .Obstacle("dash", 24, 20).Obstacle("jump", 22, 21).Obstacle("mushroom", 26, 21).Obstacle("bunker", 22, 24).Obstacle("red warp", 26, 24)
        .Obstacle("whirl", 25, 28).Obstacle("crate", 21, 27, size: 3).Obstacle("cannon", 23, 30)
            .Obstacle("thorns", 25, 22).Obstacle("ramp", 23, 27, Directions.South)
        .Obstacle("newtree", 27, 31).Obstacle("newtree", 20, 30).Obstacle("hut", 26, 33, size: 2)
            .Obstacle("flowers", 23, 18).Obstacle("flowers", 26, 19)
        .Obstacle("pinwheel", 21, 19).Obstacle("gate", 21, 32).Obstacle("air curtain", 28, 27)
        .Conveyor((27, 20), (27, 25)).Bumper((20, 17), (20, 25)).Way((24, 17), (24, 19))
        .Target(Ground.Start, 24, 17).Target(Ground.Ring, 24, 23).Target(7, 25, 25).Target(Ground.Ring, 23, 32, isGoal: true);

    static Ground Lawn(Ground ground) => ground.Flat(21, 20, 27, 28, Height);

    static void Obstacle(string name)
    {
        // Conveyors, bumpers and ways are drawn along a line of corner tiles, whereas the others
        // stand on the middle tile. The crate alone takes size 3.
        var ground = Showground.Open(course => _ = name switch
        {
            "conveyor" => Lawn(course).Conveyor((24, 22), (24, 25), (26, 25)),
            "bumper" => Lawn(course).Bumper((24, 22), (24, 25), (26, 25)).Obstacle(name, 23, 24),
            "way" => Lawn(course).Way((24, 22), (24, 25), (26, 25)).Obstacle(name, 23, 24),
            _ => Lawn(course).Obstacle(name, 24, 24, size: name == "crate" ? 3 : 1),
        }).Look(middle + Vec3.Up, 22, 25);
        // The renderer is reset at steps 0, 180 and so on, and the contact comes at 60 and 150, so
        // each reset is followed by two contacts. Nothing is notified unless the course has
        // exactly one obstacle tile.
        ground.Play = step =>
        {
            var render = ground.Get<ObstacleRender>(COMs.RendererLevelObstacle);
            if (step % (2 * Round) == 0) render.InitialState();
            if (step % Round != Acts || ground.ObstacleTiles is not [var tile]) return;
            render.NotifyContactBall(tile);
            render.NotifyContactEffectObstacle((Vector3)(middle - Vec3.Forward), Vector3.front * 8, tile);
            if (name == "crate") render.NotifyDestroyObstacle(tile);
        };
    }

    static void Target(uint kind)
    {
        var ground = Showground.Open(course => Lawn(course).Target(kind, 24, 24)).Look(middle + Vec3.Up, 15);
        // Within each round, the target is reset at step 0, announced as nearly taken at 45 and
        // acquired at 60. Index 0 is right because the lawn has a single target.
        ground.Play = step =>
        {
            var render = ground.Get<TargetRender>(COMs.RendererLevelTarget);
            if (step % Round == 0) render.InitialState();
            else if (step % Round == Acts - 15) render.PlayPreOccupiedTarget(0);
            else if (step % Round == Acts) render.PlayAcquiredTarget(0);
        };
    }

    static void Breeze()
    {
        var ground = Showground.Open(Fair).Look(middle, 40);
        ground.Play = step =>
        {
            var wind = ground.Get<Wind>(COMs.RendererGameWind);
            // The strength goes 5, 3, 1 and then 5 again, changing with each round. New wind
            // starts only if AllStop succeeds, and its direction has length 1.
            if (step % Round == 0 && wind.AllStop()) wind.PlayWind(5 - step / Round % 3 * 2, new(0.8, 0, 0.6));
        };
    }

    /// <summary>The items that change the cup: it gets wider, becomes a vacuum cup, and closes.</summary>
    static void CupItems()
    {
        // The cup asks for its effects through events, so they are connected once, while the
        // showground is prepared. The big cup reports its end back to the cup.
        var ground = Showground.Open(course => Lawn(course), prepare: ground =>
        {
            var cup = ground.Get<RenderCup>(COMs.RenderCup);
            var big = ground.Set.Add<Bigcup>(COMs.RendererBigcup)!;
            var vacuum = ground.Set.Add<VacuumCup>(COMs.RendererVacuumCup)!;
            cup.RequestPlayBigCupEvent += () => big.Play();
            cup.RequestPlayVacuumCupEvent += () => vacuum.Play();
            big.FinishedPlayEvent += cup.NotifyCompeltedBigCup;
        }).Look(middle + Vec3.Up, 15);
        // A cycle lasts two rounds: at step 0 everything is reset, both changes are requested and
        // only then the cup appears; at step 150 it closes.
        ground.Play = step =>
        {
            var cup = ground.Get<RenderCup>(COMs.RenderCup);
            if (step % (2 * Round) == Round + Acts) cup.NotifyRequestGoalInCupScale();
            if (step % (2 * Round) != 0) return;
            ground.Set.InitialState();
            cup.NotifyRequestBigCup();
            cup.NotifyRequestVacuumCup();
            cup.AppearCup((Vector3)middle, Vector3.up);
        };
    }

    /// <summary>An item: large as in the popup, and small as it appears and floats beside a ball.</summary>
    static void Item(string name)
    {
        var ground = Showground.Open(course => Lawn(course)).Look(middle + Vec3.Up * 2, 15);
        World.Add(Toys.Friend(0, middle, 0)).SetLayer(gpu.Layers.game, all: true);
        var popup = Load("popup_idle", new(0, 4, 0))!;
        var appearance = Load("appearance", new(1, 0.5f, 0))!;
        var idle = Load("idle_loop", new(1, 0.5f, 0));
        popup.root.Scale = Vec3.One * 0.02f;
        // The appearance hands over to the idle loop when it ends. An item without such a loop
        // shows nothing afterwards.
        appearance.OnEndAnimation += _ => idle?.Play();
        popup.Play();
        ground.Play = step =>
        {
            if (step % Round != 0) return;
            // The loop of the last round is hidden first, or it would overlap the new appearance.
            idle?.SetActive(false);
            appearance.Play();
        };

        // Gives null if the item has no such sequence. The root starts inactive, so that nothing
        // is seen before its turn.
        ASM? Load(string moment, Vec3 at)
        {
            var path = $"asm/item/{name}/asm_item_{moment}";
            if (!Assets.Has<Template>(path)) return null;
            var sequence = Assets.LoadNow<Template>(path).Create().Get<ASM>();
            sequence.SetLayer(gpu.Layers.game);
            sequence.root.Position = middle + at;
            sequence.root.Active = false;
            return sequence;
        }
    }

    /// <summary>A hint, in a square as in the hint window.</summary>
    static void Hint(string path)
    {
        var film = Assets.LoadNow<Template>(path).Create();
        // On an upright screen of 720 by 1280 this is 0.5625. Used as the height of the viewport
        // it gives 720 pixels, hence a square, and (1 - 0.5625) / 2 centres it.
        var share = (float)Screen.Width / Screen.Height;
        // This camera draws no layer and only fills the whole screen with ink, since the camera of
        // the film covers just the square.
        World.Add(new Node("backdrop")).Add(new Camera { LayerMask = 0, Background = Palette.Ink });
        film.FindAny<Node>("camera").Add(new Camera { FieldOfView = 30, Far = 100, Depth = 1, Viewport = new(0, (1 - share) / 2, 1, share) });
        film.Get<ASM>().Play();
    }
}
