/*
 * Drives the game's components one by one, calling the Notify and request methods that the command
 * bus would otherwise reach, and checks states, raised events, scores and camera positions. Every
 * test case gets its own match from the constructor, and Dispose takes it down together with the
 * global state. Add puts a component into the match and processes the set once, so that it is
 * initialized before use. StartTurns builds a running turn base with it, and StartMachine and
 * StartScore build on StartTurns, so a test calls just one of the three.
 */
using System.Reflection;
using com.ingame.command;
using com.tessarunvald;
using com.tessarunvald.game;
using com.tessarunvald.game.result;
using kx.core.math;
using rna.ingame.database.rule;
using rna.tessarunvald;
using Zarvo.Tests.simulation;
using Camera = Zarvo.Engine.Camera;
using Methods = com.tessarunvald.game.TechnicalPoint.Methods;

namespace Zarvo.Tests.game;

/// <summary>The components that control the flow of a game, on a flat course and without the command bus that connects them.</summary>
public sealed class GameFlowTests : IDisposable
{
    readonly Match match = new();

    public GameFlowTests()
    {
        // The course consists of one start point and two targets, at x 5 and x 7 on z 45. Level
        // and targets are set before InitialState, which the loop's indices 0 and 1 must precede
        // as well.
        match.Game.level.start_points = [new(11, 0, 5)];
        match.AddTarget(1, 0);
        for (var i = 0; i < 2; i++) Assert.True(match.Target.AddTarget(i, 1, 0, new(5 + 2 * i, 1, 45)));
        match.Set.InitialState();
        kernel.Global.multiplayer = new();
        match.Game.matchmake.mode = GameplayParameter.MatchmakeModes.Local;
        match.Game.user.mine_user_id = 100;
    }

    public void Dispose()
    {
        // The multiplayer object and the database are reached through static members, which
        // outlive this instance. Left in place, they would leak into the next test.
        kernel.Global.multiplayer = null;
        database.Manager.Dispose();
        match.Dispose();
    }

    /// <summary>
    /// Each row names the events sent after the first aim, the state they must end in and the names
    /// raised on the way, in order. The two OB rows differ in the order of CompletedOB and
    /// CompletedSimulate alone: the shot is posted when CompletedOB comes first, and not when it
    /// comes second.
    /// </summary>
    [Theory]
    [InlineData("", "Aiming", "")]
    [InlineData("StartShoot EveryoneStoppedBalls", "Simulate", "StartSimulate posted")]
    [InlineData("StartShoot OBBalls CompletedOB CompletedSimulate", "StartATurn", "StartSimulate PlayOB CompletedSimulate posted")]
    [InlineData("StartShoot OBBalls CompletedSimulate CompletedOB", "StartATurn", "StartSimulate PlayOB CompletedSimulate")]
    [InlineData("StartShoot OBBalls CompletedOB CompletedGameOver QuitGame", "OB", "StartSimulate PlayOB PlayGameOver lost QuitGame", true)]
    [InlineData("FailedGame SuccessContinue CompletedContinue", "Aiming", "offer recovery StartAiming")]
    [InlineData("FailedGame CancelContinue CompletedGameOver QuitGame", "Gameover", "offer PlayGameOver lost QuitGame")]
    [InlineData("RequestPause Pause RequestPause Pause", "Aiming", "RequestOpenPause RequestClosePause")]
    [InlineData("RequestPause Pause RequestPause StartShoot Pause", "Simulate", "RequestOpenPause RequestClosePause StartSimulate")]
    [InlineData("StartShoot Cupin CompletedGame QuitGame", "Cupin", "StartSimulate PlayCupin won QuitGame")]
    [InlineData("RequestTryRetry RequestPlayRetry SuccessToSaveResult", "Retry", "RequestTryRetry PlayRetry RequestReallyPlayRetry")]
    public void From_the_first_aim_events_lead_to_a_state(string events, string state, string raised, bool ob_ends_game = false)
    {
        // The rule is set before the machine starts. With GameoverByOB the completed OB leads to
        // PlayGameOver, with 0 it leads on to the next turn.
        match.Game.rna_rule!.game_rule = ob_ends_game ? GameRules.GameoverByOB : 0;
        var (fsm, heard) = StartMachine();
        // The start itself raises three events. They are checked here and cleared, so that the
        // expected text of a row begins with the first event of that row.
        Assert.Equal(["StartGame", "ReallyStartGame", "StartAiming"], heard);
        heard.Clear();

        // Update takes the payload as an object, and two events need a particular type: a bool for
        // EveryoneStoppedBalls and a Continue for SuccessContinue. Its answer is not checked here,
        // so a refused event shows up only in the final state or in the raised names.
        foreach (var ev in events.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(Enum.Parse<FSM.Events>))
            fsm.Update(ev, ev switch
            {
                FSM.Events.EveryoneStoppedBalls => false,
                FSM.Events.SuccessContinue => new rna.tessarunvald.game.Continue(),
                _ => (object)0,
            });
        // The turn base gets two more updates after the last event, so that a command it
        // dispatches then is still part of the compared text. It is looked up in the set because
        // StartMachine does not return it.
        match.Set.TryGet(COMs.GameTurnbase, out Turnbase? turns);
        for (var i = 0; i < 2; i++) turns!.UpdateTurnbase(Match.Step);
        Assert.Equal((state, raised), ($"{fsm.state}", string.Join(' ', heard)));
    }

    /// <summary>
    /// The machine is already aiming when the pause is requested, and NotifyCompletedStartATurn
    /// arrives once more between the request to close and the close itself. Closing must still lead
    /// back to Aiming. The joined conditions stop at the first refused call, so every step has to
    /// be accepted in this order.
    /// </summary>
    [Fact]
    public void A_pause_that_closes_after_the_aiming_has_begun_leaves_the_game_aiming()
    {
        var (fsm, _) = StartMachine();
        Assert.True(fsm.NotifyRequestOpenPause() && fsm.NotifyOpenPause() && fsm.NotifyRequestClosePause());
        Assert.True(fsm.NotifyCompletedStartATurn() && fsm.NotifyClosePause());
        Assert.Equal(FSM.States.Aiming, fsm.state);
    }

    /// <summary>
    /// Ball 1 belongs to the other player, so its OB is refused: the state stays Simulate and the
    /// last raised name is still StartSimulate, which shows that nothing was raised after it. The
    /// same call for ball 0 ends the shot.
    /// </summary>
    [Fact]
    public void A_shot_goes_on_when_the_resting_ball_of_the_other_player_leaves_the_course()
    {
        const int other = 1;
        var (fsm, heard) = StartMachine();
        fsm.NotifyUserShoot();
        Assert.False(fsm.NotifyOBBall(other));
        Assert.Equal((FSM.States.Simulate, "StartSimulate"), (fsm.state, heard[^1]));
        Assert.True(fsm.NotifyOBBall(0));
        Assert.Equal((FSM.States.OB, "PlayOB"), (fsm.state, heard[^1]));
    }

    [Fact]
    public void In_the_editor_a_game_that_ends_starts_again()
    {
        // Both flags are needed: Edit is what the test is about, and StartMachine passes on the
        // mode of the match with Game added.
        match.Game.mode = GameplayParameter.Modes.Game | GameplayParameter.Modes.Edit;
        var (fsm, heard) = StartMachine();
        // The machine only raises the event, and its listener has to start the game again. The
        // handler calls PlayMode from inside the notification, so StartGame is already the last
        // name heard when NotifyQuitGame returns.
        fsm.RetryGameEvent += () => fsm.PlayMode(GameplayParameter.Modes.Game);
        Assert.True(fsm.NotifyRetire() && fsm.NotifyQuitGame());
        Assert.Equal((FSM.States.StartGame, "StartGame"), (fsm.state, heard[^1]));
    }

    [Fact]
    public void The_play_rate_becomes_whole_steps_and_while_aiming_only_requested_ones_run()
    {
        var player = Add<Player>(COMs.GamePlayer);
        // Fractions are carried over between frames: 2, 3, 2, 3 makes 10 steps in 4 frames, which
        // is 2.5 each. A rate of 5 yields 3 steps in its frame, so a frame does not run as many as
        // the rate asks for.
        player.SetSpeedRate(2.5);
        Assert.Equal([2, 3, 2, 3], Frames(4));
        player.SetSpeedRate(5);
        Assert.Equal([3], Frames(1));

        player.SetSpeedRate(1);
        player.NotifyStartAiming();
        // Three steps are requested during the aim, then the game is paused. The pause holds them
        // back without losing them: four frames run nothing, and after the resume they come one
        // per frame until the fourth frame has none left.
        player.AdvanceStep(3);
        player.PauseGame();
        Assert.Equal([0, 0, 0, 0], Frames(4));
        player.ResumeGame();
        Assert.Equal([1, 1, 1, 0], Frames(4));

        // The order matters: the player is processed, then the steps of the frame are counted,
        // then the count is read. Each call advances the player, so successive calls continue from
        // one another.
        int[] Frames(int count) => [.. Enumerable.Range(0, count).Select(_ =>
        {
            player.DoProcess();
            player.StepSimulateCount();
            player.GetSimulateCount(out var steps);
            return steps;
        })];
    }

    [Fact]
    public void The_last_view_of_the_opening_stays_until_the_first_turn()
    {
        var camera = Zarvo.Engine.World.Add(new Zarvo.Engine.Node("camera") { Position = new(3, 20, -5), Angles = new(30, 0, 0) }).Add(new Camera());
        match.Set.SetGameCamera(camera);
        var work = match.Set.Add<CameraWorkAim>(COMs.GameCameraWorkAim)!;
        work.SetCamera(camera);
        match.Set.Process(Match.Step);
        List<Zarvo.Engine.Vec3> shown = [];
        work.SetCallbackUpdateTransform((position, _, _) => shown.Add(position.ToEngine()));

        work.TakeOver();
        for (var i = 0; i < 30; i++) match.Set.TurnbaseIndependentUpdate(Match.Step);
        // Assert.All passes on an empty list, so this line makes sure that the callback has
        // reported positions at all.
        Assert.NotEmpty(shown);
        Assert.All(shown, position => Assert.True(Zarvo.Engine.Vec3.Distance(camera.Node.Position, position) < 0.01f));
    }

    [Fact]
    public void The_view_stands_still_when_the_player_may_pull_however_soon_that_is()
    {
        match.StartTurn();
        var camera = Zarvo.Engine.World.Add(new Zarvo.Engine.Node("camera")).Add(new Camera());
        match.Set.SetGameCamera(camera);
        var work = match.Set.Add<CameraWorkAim>(COMs.GameCameraWorkAim)!;
        work.SetCamera(camera);
        match.Set.Process(Match.Step);
        work.InitialState();

        Assert.True(work.PlayStartATurn());
        // PositionAfter moves the camera on before it reads the position, so the calls build on
        // each other: three frames into the start of the turn, then one frame after aiming has
        // begun. A gap of more than 1 between them shows that the view was still far from its
        // place and got there in a single frame.
        var early = PositionAfter(3);
        Assert.True(work.PlayStartAiming());
        var unlocked = PositionAfter(1);
        Assert.True(Vector3.Distance(early, unlocked) > 1);
        // The current distance is requested again as the new one. It asks for no change, so any
        // movement in the next ten frames would be a remainder of the opening move.
        work.GetActiveDistance(out var distance);
        work.PlayDistance(distance, 1);
        Assert.True(Vector3.Distance(unlocked, PositionAfter(10)) < 0.01);

        Vector3 PositionAfter(int frames)
        {
            for (var i = 0; i < frames; i++) match.Set.TurnbaseIndependentUpdate(Match.Step);
            work.GetActiveTransform(out var position, out _, out _, out _);
            return position;
        }
    }

    [Fact]
    public void The_camera_eases_by_a_share_in_each_frame_and_returns_from_a_cancelled_pull()
    {
        match.Game.database.gameplay!.aiming_camera_distance = 35;
        match.StartTurn();
        var work = match.Set.Add<CameraWorkAim>(COMs.GameCameraWorkAim)!;
        work.SetCamera(Zarvo.Engine.World.Add(new Zarvo.Engine.Node("camera")).Add(new Camera()));
        match.Set.Process(Match.Step);
        work.InitialState();

        // Each frame covers 70 percent of the way that is left: from 35 to 45 that gives 35 + 7 =
        // 42, then 42 + 2.1 = 44.1, then 44.1 + 0.63 = 44.73.
        work.PlayDistance(45, 100);
        Assert.Equal([42, 44.1, 44.73], [After(1), After(1), After(1)]);
        work.PlayShootAiming();
        Assert.Equal(35, After(20));
        work.CancelShootAiming();
        After(1);
        // The second pull begins one frame after the first was cancelled, while the camera is
        // still on its way back. Cancelling it must lead to the 45 from before the first pull, not
        // to the distance at which the second one began.
        work.PlayShootAiming();
        work.CancelShootAiming();
        Assert.Equal(45, After(20));
        work.PlayUIUpdatePinchCamera(2);
        Assert.Equal(15, After(20));

        // This camera has not been turned, so the horizon is in the middle of its screen.
        Assert.False(work.ScreenToWorldPoint(new(Zarvo.Engine.Screen.Width / 2, Zarvo.Engine.Screen.Height / 2), out Vector3 _));

        double After(int frames)
        {
            for (var i = 0; i < frames; i++) match.Set.TurnbaseIndependentUpdate(Match.Step);
            work.GetActiveDistance(out var distance);
            // Easing by a share only approaches its goal, so the distance is rounded to three
            // decimals, which lets 20 frames count as arrived.
            return Math.Round(distance, 3);
        }
    }

    /// <summary>
    /// Null means that the rule does not pay. Combo pays ten points per count, and 1.5 counts as 2.
    /// Just tolerates a difference of 0.00005 but not 0.0002, and Less includes its limit. The
    /// rules with an id compare y with 7, so 6 fails although 2 is over 1. Multiple pays the added
    /// part of the score: 1000 × 1.5 - 1000 = 500.
    /// </summary>
    [Theory]
    [InlineData(Methods.Combo, 1, 3, 0, 30)]
    [InlineData(Methods.Combo, 1, 1.5, 0, 20)]
    [InlineData(Methods.Combo, 1, 0.5, 0, null)]
    [InlineData(Methods.Just, 2, 2.00005, 0, 10)]
    [InlineData(Methods.Just, 2, 2.0002, 0, null)]
    [InlineData(Methods.Less, 45, 45, 0, 10)]
    [InlineData(Methods.OverAndId, 1, 2, 6, null)]
    [InlineData(Methods.ComboAndId, 1, 3, 7, 10)]
    [InlineData(Methods.Multiple, 1.5, 0, 0, 500)]
    public void A_rule_of_ten_points_pays(Methods method, double value, double x, double y, int? points) => Assert.Equal(points,
        new TechnicalPoint { target = "", method = method, point = 10, purpose_value1 = value, purpose_value2 = 7 }.Calculate(1000, x, y));

    [Fact]
    public void A_rule_scores_until_it_is_used_up_and_feeds_the_counters_of_missions_beyond_that()
    {
        var (score, counters) = StartScore();
        List<int> totals = [];
        score.UpdateScoreEvent += (_, total, _) => totals.Add(total);
        // All five calls are accepted, but the total rises only three times. An unknown item, 999,
        // is refused and leaves the total alone.
        for (var i = 0; i < 5; i++) Assert.True(score.NotifyPlayYale(100, rna.tessarunvald.simulation.Ball.PhysicalStates.Ground));
        Assert.False(score.NotifyPlayItem(999));
        Assert.Equal([100, 200, 300], totals);

        Assert.True(score.CreateTechnicalPoints(0, out var lines));
        Assert.Equal([(Masked(40), Masked(3), 300)], lines!.Select(line => (line.technicalPointId, line.achieveNum, line.score.GetComposite())));
        Assert.True(counters.CreateResult(out var details));
        // Counter 19 goes on to 5, beyond the three paid times, while counter 51 stays at 3.
        Assert.Equal([(Masked(19), Masked(5)), (Masked(51), Masked(3))], details!.Select(detail => (detail.inGameDetailId, detail.achieveNum)));
    }

    [Fact]
    public void A_cup_in_pays_each_rule_once_and_a_bad_rule_is_left_out()
    {
        using var log = new LogLines();
        var (score, _) = StartScore();
        Assert.False(score.AddTechnicalPoint(new() { target = "QuickShoot" }));
        Assert.Contains("QuickShoot", Assert.Single(log.Take()));
        // Seven points make this rule recognizable in the total. While the other payments are
        // multiples of 50, the remainder is 7 only if it was paid once, since twice would leave
        // 14.
        score.AddTechnicalPoint(new() { target = "powflyspingoal", pass_count = 9, point = 7 });
        match.Shoot(Match.Fly, new(11, 0.501, 5), Vector3.front);
        Assert.True(score.NotifyCupin(100));

        score.GetScore(0, out var total);
        Assert.True(score.CreateTechnicalPoints(0, out var lines));
        Assert.Equal(total, lines!.Sum(line => line.score.GetComposite()));
        Assert.Equal(7, total % 50);
    }

    [Fact]
    public void Points_that_are_held_back_are_paid_at_a_rate()
    {
        var (score, _) = StartScore();
        // 3029 is the last value that still pays and 3030 is refused, whereas 479 and 480 are both
        // accepted by the check of the first shot.
        Assert.True(score.AddShotScore(0, 3029) && !score.AddShotScore(0, 3030));
        Assert.True(score.CheckAddFirstShootScore(0, 479) && score.CheckAddFirstShootScore(0, 480));
        Assert.True(score.AddTechnicalPointMulScore(0, rna.TechnicalPoints.ComboTargets, 3, immediately: false));
        Assert.False(score.AddTechnicalPointScore(0, rna.TechnicalPoints.Max, immediately: true));
        Assert.Equal(75, Total());
        // The rate applies to the held points alone and the fraction is dropped: 30 × 1.25 = 37.5
        // adds 37, and the 75 paid at once stay as they are. The second settling adds nothing,
        // because the held points are used up.
        Assert.True(score.SetRate(0, 1.25) && score.SettleScore());
        Assert.Equal(75 + 37, Total());
        Assert.True(score.SettleScore());
        Assert.Equal(75 + 37, Total());

        // A missing score becomes -1, which none of the expected totals can match.
        int Total() => score.GetScore(0, out var total) ? total : -1;
    }

    /// <summary>
    /// The sum must be exact and the count must equal the number of lines. In the last row two
    /// times int.MinValue wraps round to 0 in 32 bits, so the lines seem to match a total of 0 and
    /// must be refused all the same.
    /// </summary>
    [Theory]
    [InlineData(300, 2, new[] { 100, 200 }, true)]
    [InlineData(301, 2, new[] { 100, 200 }, false)]
    [InlineData(300, 1, new[] { 100, 200 }, false)]
    [InlineData(0, 2, new[] { int.MinValue, int.MinValue }, false)]
    public void The_validator_wants_lines_that_add_up(int total, int count, int[] points, bool valid) =>
        Assert.Equal(valid, com.technicalpoint.Validator.ValidationTechnicalPoint(Masked(total), count, Array.ConvertAll(points, Masked)) != 0);

    [Fact]
    public void Items_are_handed_out_one_at_a_time_and_keep_their_places_behind_an_unknown_id()
    {
        // The slots 0 to 3 hold an unknown id, two items 4 and one item 2. The request for the
        // slots 0, 3 and 1 passes over 77 and starts with 2, so slot 3 has not moved up. The call
        // answers false although that item has started.
        match.Game.user.taken_item_ids = [[77, 4, 4, 2]];
        Add<ItemFactory>(COMs.GameItemFactory);
        var items = Add<Item>(COMs.GameItem);
        List<int> heard = [];
        items.UseItemEvent += (_, id, _) => heard.Add(id);
        items.FinishedUseAllItemEvent += () => heard.Add(0);

        Assert.False(items.UseItem(0, 3, [0, 3, 1], turn: 1));
        Assert.Equal([2], heard);
        // Each finished item starts the next, and the 0 in the list marks the event after the last
        // one. Slot 1 is used up, and slot 2 has to wait for another turn.
        Assert.True(items.NotifyFinishedUseItem() && items.NotifyFinishedUseItem());
        Assert.Equal([2, 4, 0], heard);
        Assert.Equal((false, false, true), (items.CanUse(0, 1, turn: 2), items.CanUse(0, 2, turn: 1), items.CanUse(0, 2, turn: 2)));
    }

    [Fact]
    public void The_turns_wait_for_chosen_items_until_the_first_one_starts()
    {
        var turns = StartTurns();
        Assert.True(turns.NotifyRequestPlaySelectedItem(1, [0]));
        // The two calls run one after the other. The turn still advances during the first five
        // updates, then stands still for thirty.
        Assert.Equal((true, false), (Runs(5), Runs(30)));
        turns.NotifyStartedItem();
        Assert.True(Runs(5));

        bool Runs(int updates)
        {
            var before = turns.manager!.running_turn;
            for (var i = 0; i < updates; i++) turns.UpdateTurnbase(Match.Step);
            return turns.manager.running_turn > before;
        }
    }

    /// <summary>
    /// Results hold their ids and counts in this raw form. Equal numbers give equal raw values, so
    /// expected values can be compared without unmasking the actual ones.
    /// </summary>
    static int Masked(int value) => new Integer(value).GetRaw();

    /// <summary>
    /// The component must be ready after a single Process of the set. The assertion stops a test
    /// here, before it would use one that is not.
    /// </summary>
    T Add<T>(COMs key) where T : COM, new()
    {
        var com = match.Set.Add<T>(key)!;
        match.Set.Process(Match.Step);
        Assert.True(com.IsInitialized());
        return com;
    }

    Turnbase StartTurns()
    {
        match.StartTurn();
        Add<Shoot>(COMs.GameShoot);
        var turns = Add<Turnbase>(COMs.GameTurnbase);
        turns.NotifyReallyStartGame();
        turns.UpdateTurnbase(Match.Step);
        return turns;
    }

    (Score, PlayCollection) StartScore()
    {
        StartTurns();
        var counters = Add<PlayCollection>(COMs.GameResultPlayCollection);
        return (Add<Score>(COMs.GameScore), counters);
    }

    /// <summary>Makes a state machine at the first aim. The list gets the names of the events that it raises.</summary>
    (FSM, List<string>) StartMachine()
    {
        List<string> heard = [];
        // Commands of the turn base and events of the machine go into the same list, so their
        // common order can be checked.
        StartTurns().SetDispatchCommandsCallback(command => heard.Add(command is CompletedUserShot ? "posted" : $"{command.type}"));
        var fsm = Add<FSM>(COMs.GameFSM);
        // Only events of the plain Action type can share this handler, which drops the ending of
        // the name: StartAimingEvent is heard as StartAiming. Events with an argument are
        // connected by hand below, and a new one needs its own line there to be heard.
        foreach (var ev in typeof(FSM).GetEvents(BindingFlags.Instance | BindingFlags.Public).Where(ev => ev.EventHandlerType == typeof(Action)))
            ev.AddEventHandler(fsm, () => heard.Add(ev.Name[..^"Event".Length]));
        fsm.RequestSaveGameEvent += won => heard.Add(won ? "won" : "lost");
        fsm.FailedGameEvent += _ => heard.Add("offer");
        fsm.ContinueRecoveryLifeEvent += _ => heard.Add("recovery");
        // The handlers are connected before this point, so the list also holds the events of the
        // start. Each call must be accepted before the next is made, and the last one brings the
        // machine to Aiming.
        Assert.True(fsm.PlayMode(match.Game.mode | GameplayParameter.Modes.Game) && fsm.NotifyCompletedStartGame());
        Assert.True(fsm.NotifyRequestStartATurn(default) && fsm.NotifyCompletedStartATurn());
        return (fsm, heard);
    }
}
