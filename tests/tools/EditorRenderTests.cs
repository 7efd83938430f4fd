/*
 * Drives the character and obstacle renderers and the animation controls directly, inside a
 * running developer journey. Most character tests follow one path: Create loads the models and
 * hooks the end events, a Play call starts an action, and Run steps the game while it collects
 * motion names. The end events write to the shared list of ends, which the tests use both as a
 * stop condition and as the expected order. Create has to succeed before Run or Model can find a
 * character.
 */
using com.ingame;
using kx.core.math;
using kx.frontend.asm;
using kx.resource;
using resource;
using rna.ingame.database.gimmick;
using Zarvo.Engine;
using Zarvo.Tests.journeys;
using Flags = state.ingame.Character.States;
using Motions = com.character.Render.Motions;
using Obstacle = rna.ingame.database.gimmick.Obstacle;

namespace Zarvo.Tests.tools;

/// <summary>The renderers with which the animation editor shows its models, in the empty scene of the developer menu.</summary>
public sealed class EditorRenderTests : IDisposable
{
    /// <summary>
    /// Initializers run from top to bottom, so the journey has started before the renderer and the
    /// material are made. xUnit builds a new instance for each test, so the states and the list of
    /// ends start fresh.
    /// </summary>
    readonly Journey developer = Journey.StartAsDeveloper();
    readonly CharacterRender render = new();
    /// <summary>
    /// Two characters: index 0 can be given sequences through Create, index 1 has none and plays
    /// its motions by name.
    /// </summary>
    readonly state.ingame.Character[] states = [new(), new()];
    readonly Material material = new(Shader.Flat);
    /// <summary>
    /// Entries such as "appear 1", in the order in which the events were raised.
    /// </summary>
    readonly List<string> ended = [];

    public EditorRenderTests() => developer.Sees("Developer tools");

    public void Dispose() => developer.Dispose();

    [Fact]
    public void Without_sequences_the_named_motions_play_and_tell_their_ends_also_after_a_yell()
    {
        Assert.True(Create());
        render.PlayAppear(1);
        Assert.Equal(["appearance", "idle00_loop"], Run(1, until: () => ended.Count > 0));
        render.PlayYale(1, state.ingame.User.States.HasGroundSpin, -3);
        // A yell has no end entry of its own here. Its end shows as state Unknown and is told
        // through the guide turn event, hence "turn 1" in the list below.
        Assert.Equal("001_yell", Run(1, until: () => states[1].state == Flags.Unknown)[0]);
        render.PlayReturn(1, stamina: 1);
        // Two ends are already in the list, so a count above 2 waits for the end of the return.
        Assert.Equal(["fatigue_very", "appearance", "idle00_loop"], Run(1, until: () => ended.Count > 2));
        Assert.Equal(["appear 1", "turn 1", "return 1"], ended);
    }

    [Fact]
    public void The_rarer_actions_play_their_motions_and_tell_their_ends()
    {
        Assert.True(Create());
        render.PlaySkipped(1);
        Assert.Equal(["skiped_start", "skiped_loop"], Run(1, until: () => ended.Count > 0));
        render.PlayLose(1);
        // One "skipped" entry is there already, so a count above 2 waits for two "lose" entries:
        // this action tells its end twice.
        Assert.Contains("lose_loop", Run(1, until: () => ended.Count > 2));
        render.PlayDamage(1, state.ingame.User.States.Unknown, 0);
        // Damage also reports through the guide turn event, which is why the list closes with
        // "turn 1".
        Assert.Contains("damage_very", Run(1, until: () => states[1].state == Flags.Unknown));
        Assert.Equal(["skipped 1", "lose 1", "lose 1", "turn 1"], ended);
        render.PlayMovingPoint(1);
        Assert.Contains("guide_jump", Run(1, until: () => Model(1).Get<Animator>().State().Is("ball_loop")));
        render.PlayReady(1);
        Run(1, until: () => Model(1).Get<Animator>().State().Is("ready_loop"));
    }

    [Fact]
    public void With_sequences_the_first_end_settles_the_action_and_a_jump_waits_for_it()
    {
        Assert.True(Create(new()
        {
            [Motions.FatigueLittle] = Sequence("fatigue_little"), [Motions.Idle] = Sequence("idle00_loop"),
            [Motions.Appearance] = Sequence("appearance")
        }));
        render.PlayAppear(0);
        render.PlayGuideJump(0);
        // The state is Unknown right after the two calls, before any step has run. The next wait
        // therefore has to watch the list of ends, since a wait for this state would stop at once.
        Assert.Equal(Flags.Unknown, states[0].state);
        Assert.Contains("appearance", Run(0, until: () => ended.Count > 0));
        render.PlayWakeUp(0, stamina: 2);
        developer.Wait(0.3f);
        // Stamina 2 leads to fatigue_little, which is among the sequences given above.
        Assert.True(Model(0).Get<Animator>().State().Is("fatigue_little"));
        // When a sequence is missing in the list, all of them are played by name instead.
        render.PlayGuideTurn(0, left: true, stamina: 0);
        Assert.Contains("guide_l_loop", Run(0, until: () => states[0].state == Flags.Unknown));
        Assert.Equal(["appear 0", "turn 0"], ended);

        Resource<ASM> Sequence(string motion) => Load<ASM>("asm/character/0000001/asm_" + motion);
    }

    [Fact]
    public void A_failed_creation_leaves_nothing_and_a_placed_character_has_a_closed_cylinder_below_it()
    {
        developer.Expect("invalid variables");
        // The first character is complete and the second lacks its model. The whole creation must
        // fail, so neither a registered character 0 nor a node may remain.
        Assert.False(Create(isSecondMissing: true));
        Assert.False(kernel.Global.asmmanager!.GetCharacter(0, out _) || World.Find("character") != null);

        Assert.True(Create());
        // Index 2 is just past the two characters and must be refused.
        Assert.False(render.SetTransform(2, Vector3.one, Quat.identity, 2));
        Assert.True(render.SetTransform(1, Vector3.one, Quat.identity, 2));
        render.SetVisible(1, true);
        var shadow = World.Find("shadow_cylinder")!;
        // The scale argument 2 widens the shadow in x and z and leaves its height at 1.
        Assert.Equal((Vec3.One, new Vec3(2, 1, 2)), (shadow.Position, shadow.Scale));
        var mesh = shadow.Get<MeshDrawer>().Mesh!;
        var indices = mesh.Indices(0).ToArray();
        // The 40 positions are two rings of 20. Index 20 opens the lower ring, at radius 0.5 and
        // 10 below the upper one.
        Assert.Equal((40, new Vec3(0.5f, -10, 0)), (mesh.Positions.Length, mesh.Positions[20]));
        // The side has 20 quads of 6 indices, 0 to 119, so 114 starts the last quad, which joins
        // points 19 and 39 back to 0 and 20. Then come 18 triangles for each cap, upper and lower
        // in turn, up to index 227. The lower ones run in reverse order (20, 22, 21 against 0, 1,
        // 2) so that they face the other way.
        Assert.Equal([19, 39, 0, 20, 0, 39, 0, 1, 2, 20, 22, 21, 0, 18, 19, 20, 39, 38], [.. indices[114..126], .. indices[222..]]);
    }

    [Fact]
    public void An_obstacle_of_a_block_map_grows_from_its_corner_and_turns_in_every_update()
    {
        const string path = "model/gimmick/obstacle/obstacle_crate";
        // The template needs a child named "root", because the renderer puts the scale and the
        // corner offset on that child and the rotation on the model.
        Assets.Add("test/rooted", () => new Template(new Node().WithChildren(new Node("root"))));
        var tile = new rna.map.Tile();
        var map = new rna.map.Set();
        var rows = new rna.UniqueObjectList<Obstacle>();
        var row = new Obstacle { id = 7, type = ObstacleTypes.HasTileCollision | ObstacleTypes.AttachRenderRotationSpeed, rotate_speed = 2 };
        // Id 7 ties together the block, the table row and the entries of both dictionaries below.
        var block = new rna.map.Obstacle { obstacle_id = 7, database_obstacle = row, obstacle_scale = 3, yaw = 90 };
        Assert.True(tile.Init(2, 0.5f, 2) && map.Init(1, 0, 0, 1, 0, null) && block.Init(tile) && map.AddBlock(block));
        Assert.True(rows.Init() && rows.AddObject(row));

        var gimmicks = new com.gimmick.Render();
        gimmicks.InitRender(new Dictionary<uint, Resource<Node>> { [7] = Load<Node>("test/rooted") },
            new Dictionary<uint, Resource<AnimatorController>> { [7] = Load<AnimatorController>(path + "/controller") }, material, null, null);
        Assert.True(gimmicks.CreateObstacleRender(tile, map, rows) && gimmicks.InitializeComponent());
        for (var i = 0; i < 5; i++) gimmicks.UpdateCOM();

        var model = gimmicks.models![0].model!;
        Assert.Equal((new Vec3(-2, 0, -2), Vec3.One * 3), (model.Child("root")!.Position, model.Child("root")!.Scale));
        // The yaw of 90 plus 5 updates at speed 2 gives 100 degrees.
        Assert.Equal(100, model.Angles.Y, 0.01f);
    }

    [Fact]
    public void Controls_that_lack_a_button_are_made_once_and_destroyed()
    {
        const string missing = "object name : stop";
        developer.Expect(missing);
        // Renaming the node in the loaded asset makes the search for "stop" fail. It must happen
        // before Init, which builds the controls from this path.
        Load<Node>(com.asmeditor.hud.Operation.kPath).GetAsset()!.FindAny<Node>("stop").Name = "other";
        var set = new kx.gameplay.com.Set<int>();
        set.Init(2);
        var holder = set.Add<com.asmeditor.Resource>(0, process: true)!;
        holder.CreateResourceSet();
        set.Add<com.asmeditor.hud.Operation>(1, process: true)!.Init(null, World.Cameras[0], holder, new(), new(), new());
        for (var i = 0; i < 10; i++)
        {
            set.Process();
            developer.Step();
        }
        // Ten rounds with one logged line show that the failed creation is not tried again.
        Assert.Single(developer.Lines, line => line.Contains(missing));
        Assert.Null(World.Find("operation"));
    }

    /// <summary>
    /// Gives null when no such character is registered, so callers must have created it first.
    /// </summary>
    static Node Model(int index) => kernel.Global.asmmanager!.GetCharacter(index, out var character) ? character.GetTransform()! : null!;

    Resource<T> Load<T>(string path) where T : class
    {
        var loaded = new Resource<T>();
        loaded.LoadRequest(path, ResourceErrorAction.Title);
        // Waits for loading to end and does not check its outcome; the caller gets the resource
        // either way.
        developer.Until(() => !loaded.IsLoading());
        return loaded;
    }

    /// <param name="sequences">The sequences of the first character.</param>
    bool Create(Dictionary<Motions, Resource<ASM>>? sequences = null, bool isSecondMissing = false)
    {
        var users = new rna.ingame.UserSet();
        users.Init(states.Length);
        var model = Load<Node>("model/character/0001001");
        var motion = Load<AnimatorController>("motion/character/0000001/controller");
        // A failed creation returns before the events are hooked. A later success on the same
        // renderer therefore records each end once.
        if (!render.CreateCharacterRender(users, states, [model, isSecondMissing ? null : model], [motion, motion],
            new() { character = [sequences, null] }, material, material, [material, material, material], null)) return false;
        render.EndAppearEvent += index => ended.Add($"appear {index}");
        render.EndReturnEvent += index => ended.Add($"return {index}");
        render.EndSkippedEvent += index => ended.Add($"skipped {index}");
        render.EndLoseEvent += index => ended.Add($"lose {index}");
        render.EndGuideTurnEvent += index => ended.Add($"turn {index}");
        render.InitializeComponent();
        render.UpdateCOM();
        return true;
    }

    /// <summary>Steps until the condition holds. Returns the motions that the character has played.</summary>
    List<string> Run(int index, Func<bool> until)
    {
        // The animator is fetched once, so the character must stay the same for the whole run.
        var animator = Model(index).Get<Animator>();
        List<string> seen = [];
        developer.Step();
        developer.Until(() =>
        {
            var motion = animator.Controller!.Clips.Keys.First(name => animator.State().Is(name));
            // Drops repeats in a row but keeps returns: A, A, B, A becomes A, B, A.
            if (seen.LastOrDefault() != motion) seen.Add(motion);
            render.FixedUpdate();
            // Asked after FixedUpdate, so an end raised in this round stops the run in the same
            // round.
            return until();
        });
        return seen;
    }
}
