/*
 * Plays sequences through the manager and checks their events, models, cameras and the scenes
 * built on them. WithSequences sets up the app, the manager and a driver node, and derived tests
 * use Add to register a sequence and Play to start it. After that the manager advances as the app
 * is stepped, because the driver passes each fixed and late step on to kernel.ASM. The last two
 * tests step a thumbnail scene and a battle view themselves.
 */
using kx.frontend.asm;
using Zarvo.Content;
using Zarvo.Engine;
using static Zarvo.Engine.Animated;

namespace Zarvo.Tests.sequences;

/// <summary>Tests with a manager of sequences that is updated as in the program.</summary>
public abstract class WithSequences : IDisposable
{
    /// <summary>
    /// Field initialisers run from top to bottom, so the app exists before the manager and before
    /// loading starts.
    /// </summary>
    private protected readonly App app = App.WithoutWindow(GameContent.Add);
    private protected readonly asm.Manager manager = new();
    private protected readonly LogLines log = [];
    readonly Loading loading = Loading.Start();

    protected WithSequences()
    {
        gpu.Layers.Init();
        manager.Init();
        // kernel.ASM is static and outlives a test, so Dispose has to take this manager out again.
        kernel.ASM.SetManager(manager);
        World.Add(new Node("driver")).Add<Driver>();
    }

    public void Dispose()
    {
        // The manager goes first, while the app it played in still exists. The log goes last and
        // is there while the others shut down.
        kernel.ASM.DisposeActiveManager();
        loading.Dispose();
        app.Dispose();
        log.Dispose();
    }

    protected ASM Add(Template template)
    {
        var sequence = template.Create().Get<ASM>();
        // Added as inactive, so that nothing plays until a test asks for it.
        manager.AddASM(sequence, active: false);
        return sequence;
    }

    /// <summary>
    /// Several sequences share one player.
    /// </summary>
    protected asm.Player Play(params ASM[] sequences)
    {
        Assert.True(manager.RequestPlayASM(sequences, null, out var player));
        return player;
    }

    /// <summary>
    /// Without this node in the world app.Step would not advance any sequence.
    /// </summary>
    sealed class Driver : Behaviour
    {
        protected override void FixedStep() => kernel.ASM.FixedProcess();
        protected override void LateStep() => kernel.ASM.LateProcess();
    }
}

public sealed class SequenceTests : WithSequences
{
    [Fact]
    public void A_player_reports_each_start_and_end_once_however_often_it_is_played()
    {
        // Three sequences of 0.2 seconds in one player, each with an event "e" at 0.1 seconds.
        manager.CreatePlayASM([.. Enumerable.Range(0, 3).Select(_ => Add(new Recipe(0.2f).Event(0.1f, "e").Build()))], null, out var player);
        var told = "";
        player!.StartPlayEvent += (_, _) => told += "s";
        player.PlayEventEvent += (_, _, text) => told += text;
        player.FinishedPlayEvent += (_, _) => told += "f";
        player.CompletedPlayEvent += _ => told += "c";
        for (var run = 0; run < 3; run++)
        {
            told = "";
            manager.PlayASM(player);
            app.Step(60);
            // The last sequence reports "c" for the whole player in place of its own "f". Handlers
            // that are added once must not be told twice in later runs.
            Assert.Equal("sefsefsec", told);
        }
        told = "";
        manager.PlayASM(player);
        app.Step();
        Assert.True(manager.RequestStopASM(player.id));
        app.Step(60);
        // After a stop neither the event at 0.1 seconds nor an end is reported, and there is no
        // player left to dispose of.
        Assert.Equal(("s", false), (told, manager.DisposePlayASM(player.id)));
    }

    [Fact]
    public void Everything_after_the_first_at_sign_is_the_parameter_and_a_stop_ends_effects_and_models()
    {
        var sequence = Add(Recipe.Loop(1).Trigger(0, "lamp", "a@b").Effect(0, "effect/ingame/burn")
            .Model(0, "friend", "model/character/0001001", "win_loop", controller: "motion/character/0000001/controller").Build());
        List<string> played = [];
        sequence.PlaySourceEvent += (_, source, parameter) => played.Add($"{source.GetName()} {parameter}");
        var player = Play(sequence);
        app.Step(3);
        // The effect has no parameter, so its entry ends in a space. The parameter of the model is
        // the name of its motion.
        Assert.Equal(["lamp a@b", "effect_0 ", "friend win_loop"], played);
        Assert.True(sequence.models[0].Get<Animator>().State().Is("win_loop"));
        player.Stop();
        // Both parts must be false: the model is hidden, and no particle system under the root
        // still plays.
        Assert.False(sequence.models[0].Active || sequence.root.All<ParticleSystem>().Exists(particles => particles.IsPlaying));
    }

    [Fact]
    public void The_camera_blends_to_the_sequence_and_then_follows_it_exactly()
    {
        var camera = World.Add(new Node("camera")).Add<Camera>();
        var flight = new asm.CameraPlayer();
        flight.Initialize(camera);
        // The key looks at (4, 2, 0) from a distance of 10, so the camera belongs at (4, 2, -10).
        // After 0.25 of the 0.5 seconds it is half way there from the origin, at (2, 1, -5).
        Assert.True(flight.AttachPlayer(Play(Add(new Recipe(1).Camera(new CameraKey(0, new(4, 2, 0), 0, 0, 10)).Build())), 0.5f));
        flight.LateUpdate(0.25f);
        Assert.Equal(new(2, 1, -5), camera.Node.WorldPosition);
        flight.LateUpdate(0.25f);
        Assert.Equal(new(4, 2, -10), camera.Node.WorldPosition);
    }

    [Fact]
    public void A_placeholder_carries_its_model_above_itself_until_that_is_detached()
    {
        var model = new kx.lowlevelrender.Model();
        model.CreateModel(World.Add(new Node("ball")), "Default");
        var player = Play(Add(Recipe.Loop(1).Placeholder("character_01").Move("character_01/trans", X, (0, 3)).Build()));
        // The number comes from the name, "character_01", so 1 has a place and 0 has none.
        Assert.False(player.AttachCharacter(0, model));
        Assert.True(player.AttachCharacter(1, model) && player.SetCharacterRadius(1, 0.5f));
        app.Step(2);
        // The move puts x at 3, and the radius of 0.5 lifts the model by as much, so that it rests
        // on the placeholder.
        Assert.Equal(new(3, 0.5f, 0), model.model!.Position);
        Assert.Equal((true, false), (player.DetachCharacter(1), player.DetachCharacter(1)));
    }

    /// <summary>
    /// Names the asset that the scene loads; all else is inherited.
    /// </summary>
    sealed class Photo(string path) : com.thumbnail.RenderScene
    {
        protected override string GetSceneFilename() => path;
    }

    [Fact]
    public void A_thumbnail_scene_offers_the_last_pose_of_its_camera_once_its_sequence_has_ended()
    {
        Assets.Add("asm/photo", () => new Recipe(0.2f).Camera(new(0, default, 0, 0, 1), new(0.2f, default, 0, 0, 7)).Build());
        var scene = new Photo("asm/photo");
        scene.InitializeComponent();
        // Play answers false until the scene has loaded, so updates and steps alternate until it
        // starts, ten times at most.
        for (var step = 0; step < 10 && !scene.Play(); step++, app.Step()) scene.UpdateCOM();
        // The result tells whether the question could be answered, and the out value whether the
        // pose may be used. While the sequence plays that is true and false.
        Assert.True(scene.IsValidCameraTransform(out var valid) && !valid);
        app.Step(10);
        Assert.True(scene.IsValidCameraTransform(out valid) && valid && scene.GetTarget(out var target) && target.Layer == gpu.Layers.offscreen);
        scene.GetCameraTransform(out var position, out _);
        // The last key has a distance of 7, so the camera ends at z = -7. The first key would give
        // -1.
        Assert.Equal(new(0, 0, -7), position);
        scene.Shutdown();
        Assert.Empty(World.All<ASM>());
    }

    [Fact]
    public void The_winner_of_a_battle_gains_six_percent_of_the_screen_in_a_second()
    {
        var finished = 0;
        var border = 0f;
        var view = new act.outgame.battle.Common3D
        {
            win = 0, set_view_port_move = true, on_change_view_port_ = (line, _) => border = line, on_change_view_port_finish_ = () => finished++,
        };
        for (var step = 0; step < 40; step++) view.UpdateCOM();
        var upper = World.Find("CameraUpper")!.Get<Camera>();
        var lower = World.Find("CameraLower")!.Get<Camera>();
        float[] seen = [upper.Viewport.Y, upper.Viewport.Height, upper.FieldOfView, lower.FieldOfView, border / Screen.Height, finished];
        // The border moves from 0.5 to 0.44, which gives the upper half 0.56 of the height. The
        // fields of view are 6 percent above and below 45: 47.7 and 42.3. The final 1 shows that
        // the finish is told once, although the updates go on after it.
        Assert.Equal([0.44f, 0.56f, 47.7f, 42.3f, 0.44f, 1], seen.Select(value => MathF.Round(value, 3)));
        Assert.True(view.SetLoseLight() && !World.Find("LightLower")!.Get<Light>().Enabled);
    }
}
