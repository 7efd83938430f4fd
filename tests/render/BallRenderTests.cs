/*
 * Plays a real stage up to the first aim and then checks what the characters, their effects and
 * the scene player show in the live world. The constructor waits until the appearance scene has
 * begun and ended, so each test starts from the same quiet state. No turns run during the aim, so
 * a test moves things on itself, by stepping the journey or by calling an update directly. Results
 * are mostly read from world nodes, animators and particle systems. The squash test and the
 * ability test build their own objects but place them in the world of the journey.
 */
using com.tessarunvald;
using com.tessarunvald.renderer;
using kx.core.math;
using Zarvo.Engine;
using Zarvo.Tests.journeys;
using ScenePlayer = com.tessarunvald.renderer.scene.Player;

namespace Zarvo.Tests.render;

/// <summary>The characters of a real game during the first aim.</summary>
public sealed class BallRenderTests : IDisposable
{
    /// <summary>
    /// The field initialiser runs before the constructor body, so the journey already exists when
    /// the waiting begins. xUnit makes a new instance for each test, which gives every test its own
    /// journey.
    /// </summary>
    readonly Journey player = Journey.Start(() => StageLauncher.Open(1));
    readonly ScenePlayer scenes;
    readonly RenderBall balls;

    public BallRenderTests()
    {
        player.Reaches(scene.IDs.kTessarunvald);
        var root = ((scene.HostScene)kernel.Global.scenemanager!.active_scene!).game!.root!;
        balls = root.Find<RenderBall>(COMs.RenderBall)!;
        scenes = root.Find<ScenePlayer>(COMs.RenderScenePlayer)!;
        // Both waits are needed, in this order. Unknown says that the appearance is over only once
        // FirstAppearCharacter has been seen.
        player.Until(() => scenes.active_scene == ScenePlayer.Scenes.FirstAppearCharacter);
        player.Until(() => scenes.active_scene == ScenePlayer.Scenes.Unknown);
        player.Wait(1);
    }

    public void Dispose() => player.Dispose();

    /// <summary>Updates the renderer as turns would do. While the player aims there are no turns.</summary>
    void Turns(int count)
    {
        // The step sits in the loop's increment, so each turn first updates the renderer and then
        // advances the world once.
        for (var turn = 0; turn < count; turn++, player.Step()) balls.RealtimeUpdate(Time.Step);
    }

    /// <summary>
    /// A ball that is not there throws here, so a wrong index stops the test instead of passing as
    /// a motion that does not play.
    /// </summary>
    Node Model(int index) => balls.GetRenderBall(index, out var render) ? render!.model!.model! : throw new InvalidOperationException();
    bool Plays(int index, string motion) => Model(index).Get<Animator>().State().Is(motion);
    /// <summary>
    /// Names are matched by their beginning. Only the first particle system of the first effect is
    /// looked at, and only after the name has matched.
    /// </summary>
    static bool Emits(string name) =>
        World.All<kx.frontend.asm.ASM>(activeOnly: true)
            .Exists(one => one.root.Name.StartsWith(name) && one.effects[0].All<ParticleSystem>()[0].IsPlaying);

    [Fact]
    public void Each_ball_plays_its_own_motions_and_one_that_is_added_again_is_whole()
    {
        var created = 0;
        balls.CreatedRenderBallEvent += (_, _) => created++;
        for (var round = 1; round <= 2; round++)
        {
            // Each round must raise the event once and leave two shadows, one for each ball. A
            // third would mean that the deleted ball left its shadow behind.
            Assert.True(balls.DeleteBall(1) && balls.AddBall(1));
            Turns(5);
            Assert.Equal((round, 2), (created, World.All<MeshDrawer>().Count(drawer => drawer.Node.Name == "ball_shadow")));
        }
        Assert.True(balls.GuideTurnBall(1, Quat.identity, jump: false, left: true, life: 1));
        // The steps add up: the motions are checked 2, 22 and 62 steps after the guide turn. Ball
        // 0 may idle as well, so the last motion is not required to be missing there.
        foreach (var (motion, steps) in new[] { ("guide_l_loop", 2), ("fatigue_very", 20), ("idle00_loop", 40) })
        {
            player.Step(steps);
            Assert.True(Plays(1, motion), motion);
            Assert.True(motion == "idle00_loop" || !Plays(0, motion), motion);
        }
        Assert.False(balls.LoseBall(1));
    }

    [Theory]
    [InlineData(CommonAbilityPlayer.kFlyShot, 0, 1, "fly_top_spin_loop"), InlineData(CommonAbilityPlayer.kGroundShot, -1, 0, "goro_spin_l_loop")]
    public void A_shot_rolls_the_character_up_and_leaves_the_trail_of_its_spin(uint ability, sbyte horizontal, sbyte vertical, string trail)
    {
        balls.NotifyPreStartShoot();
        balls.NotifyUpdateAimingDirection(0, Vector3.front, 1, false, false, 4);
        player.Step(10);
        Assert.True(Plays(0, "ready_loop"));
        // The time shows how far the loop has come after ten steps, which the name of the motion
        // alone would not tell.
        Assert.InRange(Model(0).Get<Animator>().State().Time, 0.4f, 0.5f);

        Assert.True(balls.PlayAbility(0, ability, horizontal, vertical));
        player.Step(2);
        Assert.True(Plays(0, "ball_loop") && Emits(trail));
        // There is no step between the end and the check, so the trail must stop emitting within
        // EndAbility itself.
        balls.EndAbility(0, ability);
        Assert.False(Emits(trail));
    }

    [Fact]
    public void A_squash_flattens_only_the_ball_that_was_hit_and_leaves_it_as_it_was()
    {
        var squash = new BallSoftBody();
        squash.Initialize();
        Node[] models = [Ball(), Ball()];
        for (var index = 0; index < 2; index++) Assert.True(squash.InitializeBall(index, models[index], 0.5));
        List<int> ended = [];
        squash.CompletedImpactEvent = ended.Add;
        squash.NotifyImpact(0, Vector3.up, 0.5, 0.2);
        // Two updates of 0.1 reach the full squash. The height 0.4 is halved to 0.2 and lowered by
        // 0.25, which gives -0.05, while 0.3 moves out by 0.25 to 0.55. The third update ends the
        // squash.
        for (var step = 0; step < 2; step++) squash.RealtimeUpdate(0.1);
        // Half way to the plane, a quarter outwards, and half the radius down.
        Assert.Equal([new(0.55f, -0.05f, 0), new(0.3f, 0.4f, 0)], models.Select(Bone), (a, b) => Vec3.Distance(a, b) < 1e-5f);
        Assert.Equal((true, false), (squash.IsSquashed(0), squash.IsSquashed(1)));
        squash.RealtimeUpdate(0.1);
        Assert.Equal((new Vec3(0.3f, 0.4f, 0), true), (Bone(models[0]), models[0].Get<Animator>().Enabled));
        Assert.Equal([0], ended);

        // The bone lies on the surface of the ball: 0.3 and 0.4 give a distance of 0.5, the radius
        // that InitializeBall receives.
        static Node Ball() =>
            World.Add(new Node().With(new Animator())
                .WithChildren(new Node("root").WithChildren(new Node("bone") { Position = new(0.3f, 0.4f, 0) })));
        static Vec3 Bone(Node model) => model.Find("root/bone")!.Position;
    }

    [Theory, InlineData(6, true), InlineData(4, false)]
    public void Only_a_contact_with_a_plain_wall_plays_the_effect(int attribute, bool plays)
    {
        balls.coms.TryGet<RenderBallImpact>(COMs.RenderBallImpact, out var impacts);
        // The contact is reported with the id of a user, not with the index of a ball.
        impacts!.NotifyBallContactAttribute(balls.gameplay_parameter.user.user_ids![0], attribute);
        player.Step(2);
        Assert.Equal(plays, Emits("bound_ground"));
    }

    [Fact]
    public void The_sequences_of_the_ability_of_a_character_play_for_that_ability_alone()
    {
        var game = balls.gameplay_parameter;
        var render = new com.tessarunvald.renderer.game.Ability();
        render.Initialize(balls.coms, game, null, null, null);
        // This renderer belongs to no set that would process it, so the condition does so itself,
        // once for each check, until loading is done.
        player.Until(() =>
        {
            render.Process(Time.Step);
            return render.IsInitialized();
        });
        Assert.True(game.database.character!.GetCharacterByServerId((int)game.user.character_ids![0], out var character));
        var before = Playing();
        // The ability of character 0 is refused for ball 1. A common shot is accepted for ball 0
        // but starts no sequence, so the count stays the same.
        Assert.True(!render.PlayAbility(1, character.ability) && render.PlayAbility(0, CommonAbilityPlayer.kFlyShot));
        Assert.Equal(before, Playing());
        Assert.True(render.PlayAbility(0, character.ability));
        Assert.Equal(before + 1, Playing());
        render.Terminate();

        static int Playing() => World.All<kx.frontend.asm.ASM>(activeOnly: true).Count;
    }

    [Fact]
    public void A_scene_holds_the_camera_after_its_end_and_an_interrupted_one_reports_none()
    {
        var game_overs = 0;
        var introductions = 0;
        scenes.CompletedGameoverEvent += () => game_overs++;
        scenes.CompletedTargetIntroductionEvent += () => introductions++;
        // The aim interrupts the game over at once, so the long update that follows must not
        // report a completed game over.
        Assert.True(scenes.PlayGameover() && scenes.PlayAim());
        scenes.LateUpdate(10);
        scenes.NotifyRequestTargetIntroduction(0);
        scenes.LateUpdate(10);
        // The introduction has ended and was reported once, yet the scene still refuses the game
        // start. Only the message that follows releases it.
        Assert.Equal((0, 1, false), (game_overs, introductions, scenes.PlayGameStart()));
        scenes.NotifyCompletedTargetIntroductionMessage();
        Assert.True(scenes.PlayGameStart());

        // When a key is repeated the last value wins. An unknown direction and a time that is no
        // number give Unknown and 0 instead of an exception.
        Assert.Equal((ScenePlayer.EventFades.Out, 0.5), ScenePlayer.ReadFade("fade=in:fade=out:time=0.5"));
        Assert.Equal((ScenePlayer.EventFades.Unknown, 0), ScenePlayer.ReadFade("fade=up:time=soon"));
    }
}
