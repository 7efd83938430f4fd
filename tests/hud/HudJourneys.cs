/*
 * Plays holes in the running program through touches, a key and the wheel, and judges them by the
 * game's state, its events and the nodes on the screen. Open launches a stage with a given HUD
 * version and items, and hands over the journey once WaitForAim has returned. Win then repeats
 * finding a goal, shooting and waiting until the ball is in the cup; the way of shooting is passed
 * in, so the pull and the dial share one loop. Root, State and Session read the global kernel, so
 * they have a meaning only after a journey has started.
 */
using apinetwork.enums;
using com.tessarunvald;
using com.tessarunvald.game;
using com.tessarunvald.ui.game.hud00;
using kx.core.math;
using scene;
using Zarvo.Engine;
using Zarvo.Tests.journeys;
using static Zarvo.Fixtures.HudRig;
using Ball = com.tessarunvald.simulation.Ball;
using Pause = com.tessarunvald.ui.game.hud00.Pause;

namespace Zarvo.Tests.hud;

/// <summary>The HUD in the real program, used only by touch.</summary>
public sealed class HudJourneys
{
    /// <summary>
    /// Looked up afresh at each use, so it follows a change of scene. While no HostScene is active
    /// it is null, and so is State, which then equals none of the states that a wait asks for.
    /// </summary>
    static cinematic.Tessarunvald? Root => (kernel.Global.scenemanager?.active_scene as HostScene)?.game?.root;
    static FSM.States? State => Root?.Find<FSM>(COMs.GameFSM)?.state;
    static global::State.System Session => kernel.Global.statesystem!;

    [Fact]
    public void A_hole_is_won_with_the_pull_and_its_replay_is_paused_hurried_explained_turned_and_closed()
    {
        using var player = Open(version: 1, 1);
        List<string> ringsLeft = [];
        player.AfterStep = () =>
        {
            // Notes the number at each step of the first stroke's simulation, so the same text is
            // added many times. Distinct leaves the sequence, which must be 1 and then 0.
            if (State == FSM.States.Simulate && Root!.Find<Ball>(COMs.SimulationBall)!.GetStrokeCount(0, out var strokes) && strokes == 1)
                ringsLeft.Add(World.Find("target_bar")!.Find("target_bar_root/content_root/number")!.Get<Text>().Content);
        };
        var result = Win(player, player.Pull);
        // Taken away before the replay starts, because its shot passes through Simulate too and
        // would run the check again.
        player.AfterStep = null;
        Assert.Equal(["1", "0"], ringsLeft.Distinct());
        player.StartAgain(() =>
        {
            // The session holds the recorded replay before the scene that plays it is requested.
            Session.replay.Set(result.replayData);
            kernel.SceneManager.RequestReplaceScene(IDs.kTessarunvaldForReplay);
        });
        // A viewer of the replay can use neither the buttons nor the ball of the recorded player.
        player.Sees("item_root");
        player.Wait(0.3f);
        player.Tap(PlaceOf("item_root"));
        var pulls = 0;
        // Both handlers feed one counter: dragging the ball must not raise this event, and tapping
        // the middle during the shot must not raise the one that is attached below.
        Root!.Find<com.tessarunvald.ui.game.hud01.Pull>(COMs.UIGameHUD01Pull)!.PreStartShootEvent += () => pulls++;
        player.Drag(PlaceOf("circle"), PlaceOf("circle") + new Vec2(100, -100));
        Assert.Equal(0, pulls);
        player.Until(() => State == FSM.States.Simulate);
        Root.Find<com.tessarunvald.ui.game.SlidePad>(COMs.UIGameSlidePad)!.RequestYaleEvent += () => pulls++;
        player.Tap(new Vec2(Screen.Width, Screen.Height) / 2);
        Assert.Equal(0, pulls);
        Assert.False(kernel.Popup.HasOpenPopup);
        var playback = Root!.Find<Player>(COMs.GamePlayer)!;
        player.Tap("pause_btn");
        player.Until(playback.IsPause);
        player.Tap("speed_btn");
        player.Sees("×2");
        player.Tap(PlaceOf("mark_img"));
        player.Wait(0.5f);
        Assert.Equal("Roll", World.Find("shot_txt")!.Get<Text>().Content);
        player.Tap("info_close_btn");
        MovesTheFreeCamera(player);
        player.Tap("pause_btn");
        // Both must hold at the same time: the rate of 2 that was chosen during the pause has to
        // survive when the playback goes on.
        player.Until(() => !playback.IsPause() && playback.GetSpeedRate(out var rate) && rate == 2);
        var closes = 0;
        Root.Find<com.tessarunvald.ui.replay.Player>(COMs.UIReplayPlayer)!.CloseEvent += () => closes++;
        player.Tap("replay_close_btn");
        player.Until(() => closes == 1);
    }

    /// <summary>
    /// Needs an open replay. One finger switches the free camera on, two fingers then change its
    /// distance and its direction, and the reset button has to switch it off again before the
    /// method returns.
    /// </summary>
    static void MovesTheFreeCamera(Journey player)
    {
        var camera = Root!.Find<CameraWorkReplay>(COMs.GameCameraWorkReplay)!;
        var middle = new Vec2(Screen.Width, Screen.Height) / 2;
        player.Drag(middle, middle + new Vec2(200, 0));
        Assert.True(camera.IsEnabled());
        camera.GetActiveDistance(out var before);
        TwoFingers(TouchPhase.Began, new(40, 0));
        // The fingers mirror each other about the middle. Their offset grows from 40 to 160, so
        // the gap goes from 80 to 320 and the camera must come nearer. They lift where the last
        // move left them, which adds no movement.
        for (var i = 1; i <= 8; i++) TwoFingers(TouchPhase.Moved, new(40 + 15 * i, 0));
        TwoFingers(TouchPhase.Ended, new(160, 0));
        camera.GetActiveDistance(out var after);
        Assert.True(after < before, $"{before} -> {after}");

        camera.GetActiveDirection(out var old);
        TwoFingers(TouchPhase.Began, new(150, 0));
        // The radius stays 150, so the gap does not change and the gesture is a pure turn of 0.8
        // radians, about 46 degrees. For unit vectors, a dot product below 0.95 asks for a turn of
        // at least 18 degrees.
        for (var i = 1; i <= 8; i++) TwoFingers(TouchPhase.Moved, 150 * new Vec2(MathF.Cos(i * 0.1f), MathF.Sin(i * 0.1f)));
        TwoFingers(TouchPhase.Ended, 150 * new Vec2(MathF.Cos(0.8f), MathF.Sin(0.8f)));
        camera.GetActiveDirection(out var turned);
        player.Photograph("turned");
        Assert.True(Vector3.Dot(old, turned) < 0.95, $"{old} -> {turned}");

        player.Tap("reset_btn");
        player.Until(() => !camera.IsEnabled());

        void TwoFingers(TouchPhase phase, Vec2 fromMiddle)
        {
            // Both fingers are placed before the one step, so the program meets them together and
            // not as one finger after the other.
            player.App.Touch(0, phase, middle + fromMiddle);
            player.App.Touch(1, phase, middle - fromMiddle);
            player.Step();
        }
    }

    [Fact]
    public void A_hole_is_won_with_dial_menu_and_gauge()
    {
        using var player = Open(version: 0);
        Win(player, (degrees, power) =>
        {
            Root!.Find<Ball>(COMs.SimulationBall)!.GetAimingDirectionForActiveUser(out Vector3 aim);
            var dial = PlaceOf("handle");
            // The dial is turned by what is missing, not to the wanted angle itself: with 30
            // degrees wanted and an aim that shows at 10, the finger goes 20 degrees round the
            // dial.
            var turn = float.DegreesToRadians(degrees - OnScreen(aim));
            // The finger also moves outwards, because a small rotation alone would count as a tap.
            player.Drag(dial + new Vec2(0, 110), dial + new Vec2(MathF.Sin(turn), MathF.Cos(turn)) * 200, restingSteps: 2);
            var gauge = Root.Find<Gauge>(COMs.UIGameHUD00Gauge)!;
            player.App.Touch(0, TouchPhase.Began, dial);
            player.Wait(0.5f);
            player.Photograph("menu");
            player.App.Touch(0, TouchPhase.Moved, dial + new Vec2(0, -150));
            player.Step(3);
            // The wait ends at the first ratio it sees that is not below the wanted power, so the
            // shot may become a little stronger than asked. The finger stays down until then,
            // because lifting it is what shoots.
            player.Until(() => gauge.GetPowerRatio() >= power);
            player.Photograph("gauge");
            player.App.Touch(0, TouchPhase.Ended, dial + new Vec2(0, -150));
        });
    }

    [Fact]
    public void Two_requests_open_one_pause_and_giving_up_is_told_once_the_popup_has_gone()
    {
        using var player = Open(version: 1);
        var pause = Root!.Find<Pause>(COMs.UIGameHUD00Pause)!;
        var opens = 0;
        var retires = 0;
        pause.RequestOpenPauseEvent += () => opens++;
        // A request that comes while the button is still shown counts 100. A final count of 1
        // therefore proves both that it came once and that the popup had gone.
        pause.RequestRetireEvent += () => retires += player.IsShown("retire_btn") ? 100 : 1;
        // Two calls with no step between them, so the second comes before the program has had a
        // step to open the pause.
        pause.NotifyPlayBackKey();
        pause.NotifyPlayBackKey();
        player.Until(() => State == FSM.States.PauseAiming);
        // The finger that shows how to pull waits until that is possible again.
        var finger = World.Find("pull")!.Find("way/finger")!.Get<WidgetGroup>();
        player.AfterStep = () => Assert.Equal(0, finger.Alpha);
        player.Wait(16);
        player.AfterStep = null;
        player.Tap("continue_btn");
        player.Until(() => State == FSM.States.Aiming);
        Assert.Equal(1, opens);

        player.Tap("pause_button/button_root/button");
        player.Until(() => State == FSM.States.PauseAiming);
        player.Tap("retire_btn");
        player.Tap("Yes");
        player.Until(() => retires > 0);
        // One more second gives a surplus request the time to show up before the count is
        // compared.
        player.Wait(1);
        Assert.Equal(1, retires);
    }

    [Fact]
    public void An_item_is_chosen_and_used_with_no_pause_meanwhile_and_of_two_alike_only_one_can_be_chosen()
    {
        // Items 1 and 1 are the two alike, and 2 is the other one. Both of the first slots are
        // tapped later, yet just one use, of id 1, may be reported.
        using var player = Open(version: 1, 1, 1, 2);
        var button = Root!.Find<com.tessarunvald.ui.game.hud00.Item>(COMs.UIGameHUD00Item)!;
        var finished = false;
        List<int> used = [];
        button.UseItemEvent += (_, id, _) => used.Add(id);
        button.FinishedUseAllItemEvent += () => finished = true;
        player.Tap("item_root/button");
        player.Wait(1);
        player.Tap("Not now");
        // The button must be back in its state after the refusal, or the next tap could come too
        // early.
        player.Until(button.IsInState);
        player.Tap("item_root/button");
        player.Wait(1);
        player.Photograph("items");
        var slot = PlaceOf("content_03/btn");
        // Start and end are the same place, so this is a finger that rests for 15 steps. The
        // description is looked for before lifting.
        player.Drag(slot, slot, restingSteps: 15, beforeLifting: () => player.Sees("Big cup"));
        player.Wait(0.5f);
        player.Tap(PlaceOf("content_01/btn"));
        player.Tap(PlaceOf("content_02/btn"));
        player.Tap("Use");
        player.Until(button.IsLock);
        // Pressed while the button is locked. That the state is still Aiming once the item has
        // finished shows that no pause came of it.
        player.Key(KeyCode.Escape);
        // Who grasps the ball while the item plays pulls it afterwards, and does not turn the view.
        var ball = PlaceOf("circle");
        player.App.Touch(0, TouchPhase.Began, ball);
        player.Until(() => finished);
        Assert.Equal(FSM.States.Aiming, State);
        Assert.Equal([1], used);
        player.App.Touch(0, TouchPhase.Moved, ball + new Vec2(40, -150));
        player.Step(10);
        player.App.Touch(0, TouchPhase.Ended, ball + new Vec2(40, -150));
        player.Until(() => State == FSM.States.Simulate);
    }

    [Theory]
    [InlineData(640, 1136)]
    [InlineData(1136, 640)]
    public void Spin_shot_type_and_camera_answer_the_mouse_and_the_edge_cancels_a_pull(int width, int height)
    {
        // The journey is named after the version and the number of items, so the different lists
        // also keep the names of the two sizes apart.
        using var player = Open(version: 1, width == 640 ? [1, 2] : [1]);
        Screen.Resize(width, height);
        player.Wait(1);
        var ball = Root!.Find<Ball>(COMs.SimulationBall)!;
        var camera = Root.Find<Ball>(COMs.SimulationBall)!.game_camera.Node;
        player.Tap("select_abilities_root/button");
        player.Until(() => ball.GetSelectedAimingAbilityForActiveUser(out var shot) && shot == rna.tessarunvald.simulation.Ball.BaseAbility.Ability2);
        player.Drag(PlaceOf("spin"), PlaceOf("spin") + new Vec2(-39, 26), restingSteps: 15, beforeLifting: () =>
        {
            player.Photograph("spin");
            Assert.True(player.IsShown("-3"));
        });

        var circle = PlaceOf("circle");
        // The pull ends 10 from the left edge and rests there. The hint must be visible before the
        // finger lifts, and the state must still be Aiming afterwards, so no shot was made.
        player.Drag(circle, new(10, circle.Y - 100), restingSteps: 10, beforeLifting: () => player.Sees("Let go to cancel"));
        player.Wait(1);
        Assert.Equal(FSM.States.Aiming, State);

        var forward = camera.Forward;
        var position = camera.WorldPosition;
        player.App.Touches.Turn(circle, -3);
        player.Wait(1);
        // The movement is measured along the view as it was before the wheel turned: a value below
        // -1 means that the camera went back by more than 1.
        Assert.True(Vec3.Dot(camera.WorldPosition - position, forward) < -1);
        // Starts 100 to the left of the ball and 200 below it, so that the drag turns the view and
        // is not taken for a pull.
        player.Drag(circle + new Vec2(-100, -200), circle + new Vec2(100, -200), restingSteps: 20);
        Assert.True(Vec3.Dot(camera.Forward, forward) < 0.9f);
        player.Photograph("turned");
    }

    static Journey Open(int version, params int[] items)
    {
        var player = Journey.Start(() =>
        {
            // The version is written before the stage is launched, so the stage starts with it
            // already in the database.
            Session.ingame_database.GetDatabase<rna.ingame.database.GamePlay>(state.ingame.Database.DatabaseType.GamePlay)!.WITH_GUI_VERSION =
                version;
            StageLauncher.Open(1, items);
        }, $"hud{version}-{items.Length}");
        WaitForAim(player);
        return player;
    }

    /// <summary>
    /// Returns true when the player can aim again and false when the ball is in the cup. Aiming
    /// alone is not enough: the pause button must be in its state too, while Cupin ends the wait by
    /// itself. The state is read again after the extra second.
    /// </summary>
    static bool WaitForAim(Journey player)
    {
        player.Until(() => State == FSM.States.Cupin || State == FSM.States.Aiming && Root!.Find<Pause>(COMs.UIGameHUD00Pause)!.IsInState());
        player.Wait(1);
        player.Photograph("aim");
        return State == FSM.States.Aiming;
    }

    /// <summary>Rolls the ball straight at the nearest ring, or at the cup, until it is in the cup.</summary>
    /// <param name="shoot">Shoots. It gets the direction on the screen, in degrees clockwise from up, and the power.</param>
    static dna.ingame.Result Win(Journey player, Action<float, float> shoot)
    {
        dna.ingame.Result? result = null;
        // Subscribed before the first shot, so that the result cannot be missed. It may come later
        // than the Cupin state, which is why there is a wait for it after the loop.
        Root!.Find<FSM>(COMs.GameFSM)!.RequestSaveGameEvent += _ => result = Session.ingame_result.GetData();
        do
        {
            Root.Find<Ball>(COMs.SimulationBall)!.GetAimingPosition(0, out Vector3 from);
            var cup = Root.Find<com.tessarunvald.renderer.game.RenderCup>(COMs.RenderCup)!;
            // The cup is the goal only once it has appeared and gives its position; until then it
            // is the ring nearest to the ball.
            if (!cup.appeared || !cup.GetCupPosition(out var to))
                Root.Find<com.tessarunvald.simulation.Target>(COMs.SimulationTarget)!.FindNearestTargetPosition(from, out to);
            // The power grows with the root of the distance and stops at 1: a distance of 0.825
            // gives the root of 1.825 / 7.3, which is 0.5, and from 6.3 on it is full.
            shoot(OnScreen(to - from), (float)Math.Min(1, Math.Sqrt(((to - from).Length() + 1) / 7.3)));
            // Without this wait WaitForAim could still find the Aiming state from before the shot
            // and take the turn for finished.
            player.Until(() => State == FSM.States.Simulate);
            player.Wait(0.6f);
            player.Photograph("shot");
        }
        while (WaitForAim(player));
        player.Until(() => result != null);
        Assert.Equal(PlayResultType.eSuccess, result!.resultType);
        return result;
    }

    /// <summary>
    /// Subtracts the camera's heading from that of the direction, both measured in the ground
    /// plane, so height plays no part. With the camera looking along z, a direction along x gives
    /// 90. The difference is not wrapped and can leave the range of -180 to 180.
    /// </summary>
    static float OnScreen(Vector3 direction)
    {
        var forward = Root!.Find<Ball>(COMs.SimulationBall)!.game_camera.Node.Forward;
        return (float)Scalar.Degrees(Math.Atan2(direction.x, direction.z) - Math.Atan2(forward.X, forward.Z));
    }

    /// <summary>
    /// Throws if no middle is found for the node, so a missing node fails the test here and not at
    /// a later assertion.
    /// </summary>
    internal static Vec2 PlaceOf(string node) => Pointer.MiddleOf(node)!.Value;
}
