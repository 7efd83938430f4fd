/*
 * Plays the game as a whole through Journey, whose actions step the program until they are
 * possible, and checks the outcome, the order of commands, pausing, items, hints and the way out
 * after a failed start. Most tests begin with Start, which opens stage 1, and pull the ball until
 * the stage selection is reached. Root looks into the running game and Result into the state that
 * is left when its scene has gone; both read the program's global objects, so they need a started
 * Journey. One test runs the program as a process of its own instead and can judge it only by its
 * exit code, its log and a picture.
 */
using System.Diagnostics;
using apinetwork.enums;
using com.tessarunvald;
using Zarvo.Engine;
using Commands = com.tessarunvald.command.IDs;
using IDs = scene.IDs;

namespace Zarvo.Tests.journeys;

/// <summary>The first stage, played by touch.</summary>
public sealed class HoleTests
{
    /// <summary>
    /// Null unless the active scene is a HostScene, so it is looked up anew at each use and can be
    /// waited for.
    /// </summary>
    static cinematic.Tessarunvald? Root => (kernel.Global.scenemanager?.active_scene as scene.HostScene)?.game.root;
    static dna.ingame.Result Result => kernel.Global.statesystem!.ingame_result.GetData()!;

    [Fact]
    public void Two_strokes_win_the_hole_and_the_commands_come_in_their_order()
    {
        using var player = Start();
        // Listens before every observer, so that a command is recorded before those that it causes.
        player.Until(() => Root?.subject?.IsInitialized() == true);
        List<Commands> commands = [];
        // Enum.GetValues returns a value once for each name that it has. Without Distinct, a
        // command with two names would get two observers and be recorded twice.
        foreach (var id in Enum.GetValues<Commands>().Distinct()) Root!.subject!.PushObserverCommand(id, command => commands.Add(command.id));

        player.Pull(degrees: 0, power: 0.6f);
        // Pull only waits for a circle that does not move. The circle of the first stroke has to
        // go first, or the second pull could begin on it.
        player.SeesNo("pull/circle");
        player.Pull(degrees: 0, power: 0.6f);
        player.Reaches(IDs.kSingleStageSelect);
        Assert.Equal((PlayResultType.eSuccess, true, 2), (Result.resultType, Result.clearFlg, Result.shotCount));
        Commands[] opening =
        [
            Commands.ModeSelection, Commands.GameStart, Commands.CompletedGameStart, Commands.GameReallyStart, Commands.GameRequestStartATurn,
            Commands.GameStartATurn, Commands.SimulationBallRequestFirstAppear, Commands.CompletedFirstAppearCharacter,
        ];
        Commands[] stroke =
        [
            Commands.GameStartAiming, Commands.SimulationBallShootPowerRatio, Commands.SimulationBallStartShoot, Commands.GameStartSimulate,
            Commands.SimulationBallPlayAbility, Commands.SimulationBallUpdateStrokeCount,
        ];
        // The first stroke takes the last ring, which brings the cup, so these commands stand
        // between the first stroke and the next turn.
        Commands[] lastRing =
        [
            Commands.SimulationTargetRequestAppearCup, Commands.SimulationTargetAcquired, Commands.GameCupCompletedAppear,
            Commands.SimulationCompletedAppearCup, Commands.GameCupCompletedAppearedCup,
        ];
        Commands[] nextTurn =
        [
            Commands.SimulationBallEveryoneStopped, Commands.GameCompletedSimulate, Commands.GameRequestStartATurn, Commands.GameStartATurn,
            Commands.SimulationBallCompletedWakeup,
        ];
        Commands[] cupIn =
        [
            Commands.SimulationBallEveryoneStopped, Commands.GameRequestPlayCupin, Commands.CompletedGameCompleted, Commands.GameRequestSaveGame,
            Commands.CompletedGame,
        ];
        Commands[] hole = [.. opening, .. stroke, .. lastRing, .. nextTurn, .. stroke, .. cupIn];
        // Commands that are in none of the lists are left out before comparing. One that is listed
        // anywhere counts at each occurrence, so a command added to a list above has to be added
        // wherever else it is sent.
        Assert.Equal(hole, commands.Where(hole.Contains));

        player.Tap("Play again");
        player.Sees("pull/circle");
    }

    [Fact]
    public void The_program_plays_from_the_logo_to_a_won_hole_in_its_window_by_a_script_of_touches()
    {
        using var data = new TemporaryFolder();
        var script = Path.Combine(AppContext.BaseDirectory, "journeys", "first_hole.touches");
        string[] words = [Path.Combine(AppContext.BaseDirectory, "zarvo.dll"), "--fast", "--data", data.Path, "--touches", script];
        using var program = Process.Start(new ProcessStartInfo("dotnet", [.. words, "--png", data.Path]) { RedirectStandardError = true })!;
        // This returns when the program closes its error stream. It has to come before
        // WaitForExit, because a program that fills the pipe while nobody reads would never end.
        var log = program.StandardError.ReadToEnd();
        program.WaitForExit();
        Assert.True(program.ExitCode == 0 && !log.Contains("Error: "), log);
        Assert.True(File.Exists(Path.Combine(data.Path, "cup_in.png")));
    }

    [Fact]
    public void A_pause_holds_the_ball_in_mid_shot_and_giving_up_needs_a_yes()
    {
        using var player = Start();
        player.Pull(degrees: 0, power: 0.6f);
        // Half a second into the shot the ball is still rolling, so a pause that did not hold it
        // would show in the exact comparison below.
        player.Wait(0.5f);
        player.Tap("pause_button/button_root/button");
        player.Sees("continue_btn");
        var held = BallPosition();
        player.Wait(2);
        Assert.Equal(held, BallPosition());
        player.Tap("continue_btn");
        player.Until(() => !BallPosition().Equals(held));

        player.Sees("pull/circle");
        player.Key(KeyCode.Escape);
        player.Tap("retire_btn");
        // A no must lead back to the pause menu with the game still running; only then can
        // retire_btn be tapped a second time.
        player.Tap("popup_common_btn_no");
        player.Tap("retire_btn");
        player.Tap("popup_common_btn_yes");
        player.Reaches(IDs.kSingleStageSelect);
        Assert.Equal((PlayResultType.eGiveUp, false), (Result.resultType, Result.clearFlg));
    }

    [Fact]
    public void An_item_is_chosen_in_its_popup_and_counts_as_used()
    {
        const int BigCup = 2, PowerShot = 4;
        using var player = Start([PowerShot, BigCup]);
        player.Tap("item/item_root/button");
        // The items are listed in the order given to Start, 4 and then 2, so the second entry is
        // the big cup. Sorted by number it would be the power shot, and the last check would fail.
        player.Tap("content_02/btn");
        player.Tap("Use");
        player.SeesNo("Use");
        player.Sees("item/item_root/button");
        // The ball cannot be pulled while the item flies to it.
        player.Wait(2);
        player.Pull(degrees: 0, power: 0.6f);
        player.SeesNo("pull/circle");
        player.Pull(degrees: 0, power: 0.6f);
        player.Reaches(IDs.kSingleStageSelect);
        Assert.Equal([BigCup], Result.usedItemIds!);
    }

    [Fact]
    public void A_hint_opens_in_a_square_over_the_course_and_closes_again()
    {
        using var player = Start();
        player.Sees("pull/circle");
        var hint = Root!.Find<com.tessarunvald.ui.game.Hint>(COMs.UIGameHint)!;
        var dash = (uint)ID.ScrambleID(2);
        Assert.True(hint.PlayObstacleHint(dash));
        // While the hint is open, a second request is refused, and the return value says so.
        Assert.False(hint.PlayObstacleHint(dash));
        player.Wait(1.5f);
        com.tessarunvald.ui.game.Hint.GetPixelRect(out var window);
        // The width is measured against the height of the screen, 865.35 / 1920 = 0.4507, so the
        // check does not depend on the resolution.
        Assert.Equal(865.35 / 1920, window.Width / Screen.Height, precision: 4);
        player.Tap("close_btn");
        player.SeesNo("close_btn");
    }

    [Fact]
    public void A_hint_opens_under_a_resting_finger_and_covers_neither_a_pull_nor_a_shot()
    {
        using var player = Start();
        player.Sees("pull/circle");
        player.Wait(1);
        var view = Root!.Find<com.tessarunvald.game.CameraWork>(COMs.GameCameraWorkAim)!;
        var obstacles = Root.Find<com.tessarunvald.simulation.Obstacle>(COMs.SimulationObstacle)!;
        var place = FindObstacle();
        // A finger that drags slowly turns the view.
        Rest(opensHint: false, drift: 40);
        // The drag has turned the view, so the obstacle is at another point of the screen now.
        // Rest uses this same variable and follows the change.
        place = FindObstacle();
        Rest(opensHint: true);
        player.Key(KeyCode.Escape);
        player.SeesNo("close_btn");
        // The back key may only close the hint. It must not open the pause menu too, as it does
        // when no hint is shown.
        Assert.False(kernel.Popup.HasOpenPopup);

        // After a double click the finger pulls, wherever it is.
        player.Tap(place);
        Rest(opensHint: false);

        // Lets the time for a double click pass, so that the next touch counts as a single one
        // again.
        player.Wait(1);
        Rest(opensHint: true);
        // The command is sent past the touch input, so that it meets the hint while that is still
        // open.
        Root.subject!.OnDispatchCommand(new com.tessarunvald.command.SimulationBallShootPowerRatio(0.6));
        player.SeesNo("close_btn");
        player.Sees("pull/circle");

        // Takes the first obstacle that is on the screen with no widget above it, since a widget
        // would catch the touch. First throws when there is none.
        Vec2 FindObstacle() =>
            Enumerable.Range(0, 20).Select(PlaceOf).First(place => Screen.SafeArea.Contains(place) && player.App.Layout.Top(place) == null);

        Vec2 PlaceOf(int index)
        {
            obstacles.GetPosition(index, out var position);
            // A point that cannot be projected becomes (-1, -1), which lies outside the safe area
            // and is therefore passed over.
            return view.WorldToScreen(new Vec3((float)position.x, (float)position.y, (float)position.z), out Vec2 place) ? place : -Vec2.One;
        }

        // A drift of 40 is spread over 40 / 3 = 13 moves, about 3 for each step; without drift the
        // finger only rests. The check runs before the finger is lifted, because the hint has to
        // open under it.
        void Rest(bool opensHint, float drift = 0) => player.Drag(
            place, place + new Vec2(drift, 0), (int)drift / 3, restingSteps: 25,
            beforeLifting: () => Assert.Equal(opensHint, player.IsShown("close_btn")));
    }

    [Fact]
    public void The_caption_of_the_free_play_waits_for_a_tap()
    {
        using var player = Journey.Start(() =>
        {
            var game = kernel.Global.statesystem!.ingame_gameplay;
            // The lesson has to be set up before its free play is activated, and both before the
            // scene is requested that plays it.
            Assert.True(game.InitTutorial(101, 5, IDs.kHome));
            game.ActivateTutorialFreePlay();
            kernel.SceneManager.RequestReplaceScene(IDs.kTessarunvald);
        });
        player.Sees("Click to go on");
        var hasClosed = false;
        Root!.subject!.PushObserverCommand(Commands.GameTutorialFreePlayClosedTelop, _ => hasClosed = true);
        // The caption must not close by itself, so time passes first without a touch.
        player.Wait(3);
        Assert.False(hasClosed);
        player.Tap("Click to go on");
        player.Until(() => hasClosed);
    }

    [Theory]
    [InlineData("ui/tessarunvald/hud/hud_game01")]
    [InlineData("ui/popup/content/tessarunvald/content_pause")]
    [InlineData("ui/popup/content/tessarunvald/content_ingame_item")]
    [InlineData("model/tessarunvald/gui/arrow")]
    public void A_game_that_lacks_a_template_says_so_and_leads_out(string template)
    {
        using var player = Start();
        // Start has not run a step yet, so the template is replaced before the game asks for it.
        Assets.Add<Template>(template, () => null!);
        player.Expect("");
        player.Logs("The game cannot start");
        player.Tap("CancelButton");
        player.Reaches(IDs.kSingleStageSelect);
    }

    /// <summary>
    /// The name is handed on, because Journey.Start would otherwise take "Start" as its caller and
    /// put the pictures of all these tests into one folder.
    /// </summary>
    static Journey Start(int[]? items = null, [System.Runtime.CompilerServices.CallerMemberName] string name = "") =>
        Journey.Start(() => StageLauncher.Open(1, items ?? []), name);

    static kx.core.math.Vector3 BallPosition()
    {
        Assert.True(Root!.Find<com.tessarunvald.simulation.Ball>(COMs.SimulationBall)!.GetPosition(0, out kx.core.math.Vector3 position));
        return position;
    }
}
