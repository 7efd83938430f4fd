/*
 * Takes the program through starts, restarts and ends, including those that go wrong. Journey
 * begins with the usual opening, while PlainScene opens at a chosen scene. Faults are planted
 * before the step that meets them: a stored maintenance, an emptied asset, or one of the private
 * classes at the end, which stand in for a scene or a service. The outcome is read from the screen
 * reached, from what is left in the world and the globals, or from the exit code that Ends
 * returns.
 */
using scene;
using Zarvo.Engine;
using Zarvo.Tests.shell;

namespace Zarvo.Tests.journeys;

public class StartTests
{
    [Fact]
    public void The_program_starts_restarts_and_quits_and_leaves_nothing_alive()
    {
        using var player = Journey.Start();
        player.Reaches(IDs.kStartingLogo);
        var session = kernel.Global.statesystem;
        var nodes = World.All<Node>().Count;

        // Switched off on purpose: the restart has to bring input back, which Pointer.Enabled
        // shows below.
        kx.frontend.gui.EventSystemUtility.SetEnableExistingEventSystems(false);
        kernel.Global.entrypoint!.RequestRestart();
        // The old session must be seen to go first, or the logo of the run before the restart
        // would satisfy the next wait.
        player.Until(() => kernel.Global.statesystem == null);
        player.Reaches(IDs.kStartingLogo);
        Assert.NotSame(session, kernel.Global.statesystem);
        Assert.Equal((nodes, true), (World.All<Node>().Count, Pointer.Enabled));

        kernel.Global.entrypoint!.RequestShutdown();
        player.Until(() => player.App.ExitCode != null);
        Assert.Equal(["logger", "server", "entry point"], World.Roots.Select(root => root.Name));
        // GetProperties yields the public slots of the globals, so a service added later is
        // checked here without a change to the test.
        Assert.All(typeof(kernel.Global).GetProperties(), slot => Assert.Null(slot.GetValue(null)));
        Assert.Equal(0, player.Ends());
    }

    [Fact]
    public void The_window_may_be_closed_in_any_step_of_the_start()
    {
        using var player = PlainScene.Start(IDs.kHome);
        // Each round runs one step longer than the last, from 0 to 29, before the program is ended
        // and started anew, so the end falls on a different point of the start.
        for (var steps = 0; steps < 30; steps++)
        {
            player.Step(steps);
            player.StartAgain(() => PlainScene.Open(IDs.kHome));
        }
        player.Reaches(IDs.kHome);
    }

    [Fact]
    public void A_stored_maintenance_leads_from_the_logo_to_a_board_that_only_the_servers_word_closes()
    {
        using var player = Journey.Start();
        new rna.localdata.MaintenanceInfo().SaveData(new() { enabled = true, outlineTextId = 101, descriptionTextId = 101 });
        player.Reaches(IDs.kMaintenance);
        // Escape must not close the board, so its text is looked for again after a pause.
        player.Key(KeyCode.Escape);
        player.Wait(1);
        player.Sees("We'll be back soon.");

        // This works even for a player who has never registered.
        player.Tap("Look again");
        player.Reaches(IDs.kTitle);
    }

    [Theory, InlineData(false), InlineData(true)]
    public void A_scene_that_cannot_start_says_so_over_its_fade_and_the_game_starts_over(bool throws)
    {
        using var player = PlainScene.Start(IDs.kTitle);
        player.Reaches(IDs.kTitle);
        // Registered under the ID of the home scene, so the tap on "home" below runs into it.
        if (throws) kernel.Global.scenemanager!.AddSceneCreator<ThrowingScene>(IDs.kHome);
        else kernel.Global.scenemanager!.AddSceneCreator<BrokenScene>(IDs.kHome);
        player.Expect(throws ? nameof(ThrowingScene) : nameof(BrokenScene));
        player.Tap("home");
        player.Tap("OK");
        player.Reaches(IDs.kTitle);
    }

    [Theory]
    [InlineData("ui/filter/filter")]
    [InlineData("ui/loading/loading_fade_center")]
    public void A_start_that_fails_says_so_and_ends_with_code_1(string broken)
    {
        using var player = Journey.Start();
        // An empty node takes the place of the asset, so whatever the start looks for inside it is
        // missing.
        Assets.Add(broken, () => new Template(new Node()));
        player.Expect("");
        Assert.Equal(1, player.Ends());
        Assert.Contains(player.Lines, line => line.Contains("Failed to start entry point."));
    }

    [Theory, InlineData(false), InlineData(true)]
    public void A_session_that_throws_at_its_end_still_ends_the_program(bool restarts)
    {
        using var player = PlainScene.Start(IDs.kTitle);
        player.Reaches(IDs.kTitle);
        kernel.COM.Add<ThrowingService>(rna.GlobalCOM.Type.PopupBase, true);
        player.Expect(nameof(ThrowingService));
        if (restarts) kernel.Global.entrypoint!.RequestRestart();
        else kernel.Global.entrypoint!.RequestShutdown();
        // A restart that breaks down cannot go on and ends with 1; a shutdown was meant to end the
        // program and keeps 0.
        Assert.Equal(restarts ? 1 : 0, player.Ends());
    }

    sealed class ThrowingScene : Scene
    {
        /// <summary>
        /// Fails by an exception while the scene waits for its loading, the harsher of the two
        /// ways.
        /// </summary>
        protected override bool SceneBaseWaitLoading() => throw new InvalidOperationException();
    }

    sealed class ThrowingService : com.Component
    {
        protected override void Term() => throw new InvalidOperationException();
    }

    sealed class BrokenScene : Scene
    {
        /// <summary>
        /// Fails without an exception: the scene reports that its setup did not succeed.
        /// </summary>
        protected override bool SetupPhase() => false;
    }
}
