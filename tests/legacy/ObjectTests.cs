/*
 * Checks the objects of a hole one by one: teams and the cup, the closing banner, items, the guide
 * line, gestures, targets and the camera. OnStage supplies the stage to which components are added
 * and the app whose Step moves time on, so results that take time are read after a number of
 * steps. Events are written into the shared list heard, and its content is compared in order.
 * Assets are loaded first and awaited with WaitUntilReady before a component is set up with them.
 */
using com.ingame;
using kx.core.math;
using Zarvo.Engine;
using Zarvo.Gallery;
using Board = debug.MultiplayScoreBoard;
using Condition = rna.ingame.database.rule.Parameter.CupAppearanceConditions;
using DatabaseType = state.ingame.Database.DatabaseType;
using Directions = hid.touch.GestureSwipe.Directions;
using Loss = rna.ingame.database.rule.Parameter.CupLossConditions;
using Sequence = kx.frontend.asm.ASM;

namespace Zarvo.Tests.legacy;

public class ObjectTests : OnStage
{
    /// <summary>
    /// xUnit makes a new instance for each test case, so the list starts empty without being
    /// cleared.
    /// </summary>
    readonly List<string> heard = [];

    /// <summary>
    /// A tie under Winner gives both teams the cup. Shared extends a cup that one team has earned
    /// to the other, but gives nothing when no team meets the condition, and scores do not count
    /// for the territory rules.
    /// </summary>
    [Theory]
    [InlineData(Condition.TeamScore, 4, 5, false, true)]
    [InlineData(Condition.Winner, 3, 3, true, true)]
    [InlineData(Condition.Winner, 4, 2, true, false)]
    [InlineData(Condition.Winner | Condition.Shared, 4, 2, true, true)]
    [InlineData(Condition.LastTerritory | Condition.Shared, 4, 2, false, false)]
    [InlineData(Condition.TerritoryCount, 9, 9, false, false)]
    public void The_rule_decides_which_teams_have_the_cup(Condition asks, int first, int second, bool firstHas, bool secondHas)
    {
        var teams = new Team();
        var records = new state.ingame.Team[2];
        teams.InitTeam(new() { cup_appear_cup = true }, records);
        teams.AddScore(0, first);
        // A negative score must not pull the team below zero: if -7 stayed in the sum, the 5 of
        // the first case would become -2 and team 1 would miss the cup.
        teams.AddScore(1, -7);
        teams.AddScore(1, second);
        teams.StepTeamProcess(new() { cup_apperance_condition = asks });
        Assert.Equal([firstHas, secondHas], records.Select(team => team.state.HasFlag(state.ingame.Team.States.HasCup)));
    }

    [Theory]
    [InlineData(false, false, true)]
    [InlineData(true, false, false)]
    [InlineData(true, true, true)]
    public void A_cup_is_lost_to_any_miss_or_only_to_one_that_touched_it(bool asksForTouch, bool hasTouched, bool isLost)
    {
        var teams = new Team();
        var records = new state.ingame.Team[1];
        teams.InitTeam(new(), records);
        teams.HasCup(0, true);
        state.ingame.User user = new() { now_physical = { state = hasTouched ? state.ingame.User.States.TouchedCup : 0 } };
        Assert.Equal(isLost, teams.LossCup(0, new() { cup_loss_condition = asksForTouch ? Loss.CouldNotCupIn : 0 }, [user]));
        // The returned answer and the flag in the record must agree: a lost cup is also taken out
        // of the team's state.
        Assert.NotEqual(isLost, records[0].state.HasFlag(state.ingame.Team.States.HasCup));
    }

    [Fact]
    public void A_third_team_stays_off_the_score_board()
    {
        Team teams = new();
        teams.InitTeam(new(), new state.ingame.Team[3]);
        Board.Init(1);
        try
        {
            // Adding to the third team succeeds, with 3 points; it is the board that has room for
            // two, and shows 1 and 2.
            for (var team = 0; team < 3; team++) Assert.True(teams.AddScore(team, team + 1) && teams.AddCupScore(team, 1));
            Assert.True(teams.StepTeamProcess(new()));
            Assert.Equal([1, 2], Board.team_score!);
        }
        finally
        {
            // The board is static, so it is shut down even after a failed assertion, or its scores
            // would leak into other tests.
            Board.Shutdown();
        }
    }

    [Fact]
    public void The_end_of_the_closing_banner_is_reported_once()
    {
        var ending = stage.Add<GameCompleted>();
        ending.Init(stage.HudCamera);
        ending.CompletedGameCompletedEvent += () => heard.Add("over");
        // Steps before PlayAppear show that the banner does not start by itself, since the event
        // is still unheard after ten more.
        app.Step(10);
        ending.PlayAppear(true);
        app.Step(10);
        Assert.Contains("hole_in_one", Assert.Single(World.All<Canvas>(), canvas => canvas.Enabled).Node.Name);
        Assert.Empty(heard);
        app.Step(60);
        Assert.Equal(["over"], heard);
    }

    [Fact]
    public void Items_are_announced_one_by_one_and_used_once()
    {
        var items = new ItemForTessarunvald();
        var factory = new com.item.Factory();
        var game = new rna.tessarunvald.GameplayParameter();
        factory.Initialize();
        game.user.user_count = 1;
        // The unknown item 99 is dropped, which leaves 3, 4, 3 at the indices 0, 1 and 2. The
        // calls below use these indices and not the IDs.
        game.user.taken_item_ids = [[3, 99, 4, 3]];
        Assert.True(items.InitializeForTessarunvald(game, factory) && items.GetUserItems(0, out var list) && list.Count == 3);
        items.UseItemEvent += (_, id) => heard.Add($"{id}");
        items.FinishedUseAllItemEvent += () => heard.Add("done");

        // Index 0 is asked for twice: the repeat is reported as an error, yet the rest goes on.
        // Item 3 is announced at once, item 4 after the first notification, and the second
        // notification ends the row.
        Assert.True(items.UseItem(0, [0, 0, 1], turn: 5));
        Assert.Equal(["3"], heard);
        Assert.Equal(["Error: this item already used"], TakeErrors());
        Assert.True(items.NotifyFinishedUseItem() && items.NotifyFinishedUseItem());
        Assert.Equal(["3", "4", "done"], heard);
        // Index 0 is used up; index 2 is free but barred in turn 5, in which items were already
        // used, and allowed again in turn 6.
        Assert.Equal([false, false, true], [items.CanUse(0, 0, 6), items.CanUse(0, 2, 5), items.CanUse(0, 2, 6)]);
        // Turn 0 is accepted without using the item, while index 3 lies past the end of the list
        // and is refused.
        Assert.True(items.UseItem(0, [2], turn: 0) && !items.IsUsed(0, 2) && !items.UseItem(0, [3], 6));
    }

    Guideline NewGuide(int rows)
    {
        var guide = stage.Add<Guideline>();
        var material = stage.Load<Material>("Material/tessarunvald/gui/guideline_for_simulate_ball");
        WaitUntilReady();
        // The buffer is sized for 300 points, the number that the long mode is expected to take.
        Assert.True(guide.CreatePointBuffer(300) && guide.CreateMesh(null, rows, material, [new(Shader.Flat)]));
        return guide;
    }

    [Fact]
    public void The_rows_of_the_guide_are_spread_evenly_over_uneven_points()
    {
        var guide = NewGuide(rows: 5);
        // The path is 10 long and has 5 rows, so a row is due every 10 / 5 = 2, at 0, 2, 4, 6 and
        // 8. The doubled point makes a piece of length zero, which must not upset the spacing.
        foreach (var z in new[] { 0, 0.5, 0.5, 4, 10 }) guide.AddPoint(new(0, 1, z));
        Assert.True(guide.UpdateGuideline());
        var ribbon = Named<MeshDrawer>("draw_guideline").Mesh!;
        var shadow = Named<MeshDrawer>("shadow_guideline").Mesh!;
        Assert.Equal(
            from row in Enumerable.Range(0, 5) from x in new[] { -0.15, 0.15 } select (x, 2.0 * row),
            ribbon.Positions.ToArray().Select(vertex => (Math.Round(vertex.X, 4), Math.Round(vertex.Z, 4))));
        // The shadow has four vertices a row, 20 in all. At a height of 1 its upper edge lies 0.25
        // below the points and its lower edge 20 below them.
        Assert.Equal((20, 0.75f, -19), (shadow.Positions.Length, shadow.Positions[18].Y, shadow.Positions[19].Y));
        // Five rows leave four gaps. The ribbon takes 6 indices a gap, 24 in all; the shadow takes
        // 24 a gap for four sides and 12 for its two ends, 4 * 24 + 12 = 108.
        Assert.Equal((24, 108), (ribbon.Indices(0).Length, shadow.Indices(0).Length));
    }

    [Fact]
    public void The_short_guide_takes_128_points_and_an_update_leaves_no_garbage()
    {
        var guide = NewGuide(rows: 100);
        foreach (var (mode, count) in new[] { (Guideline.GuideModes.Short, 128), (Guideline.GuideModes.Long, 300) })
        {
            guide.ResetPoint();
            Assert.True(guide.SetGuideMode(mode));
            // AddPoint returns false once the mode's limit is reached, so counting the successes
            // among 400 tries gives the limit.
            Assert.Equal(count, Enumerable.Range(0, 400).Count(i => guide.AddPoint(new(i, i % 7, 0))));
        }
        // The first update is left out of the measurement, because first-time work may allocate;
        // the second must not allocate at all.
        guide.UpdateGuideline();
        var before = GC.GetAllocatedBytesForCurrentThread();
        guide.UpdateGuideline();
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }

    [Fact]
    public void The_hub_reports_sideways_swipes_and_slow_pans_until_a_second_Init_tears_it_down()
    {
        var hub = stage.Add<HID>();
        Assert.True(hub.Init());
        hub.RecognizedSwipeEvent += direction => heard.Add($"{direction}");
        hub.BeganPanEvent += (_, _) => heard.Add("pan");
        hub.EndedPanEvent += (_, _) => heard.Add("end");
        // A vertical stroke, a quick sideways one and a sideways one after a rest of 12 steps: the
        // first is not reported, the second is a swipe, the third a pan. The stroke after the
        // second Init must be met with silence.
        Stroke(new(0, 300), rest: 0);
        Stroke(new(300, 0), rest: 0);
        Stroke(new(300, 0), rest: 12);
        Assert.False(hub.Init());
        Stroke(new(300, 0), rest: 0);
        Assert.Equal(["Right", "pan", "end"], heard);
        Assert.Equal(["Error: Do already initialized", "Error: failed to setup comset"], TakeErrors());

        void Stroke(Vec2 way, int rest)
        {
            Vec2 start = new(100, 400);
            Touch(TouchPhase.Began, start);
            app.Step(rest);
            Touch(TouchPhase.Moved, start + way);
            Touch(TouchPhase.Ended, start + way);
            app.Step();
        }
    }

    [Fact]
    public void Targets_are_found_taken_and_turned_into_the_cup()
    {
        var table = LegacyStage.Table<rna.ingame.database.Gimmick>(DatabaseType.Gimmick);
        uint IdOf(string name) => table.target!.table!.Values.First(row => row.name == name).id;
        state.ingame.Target At(string name, double x) => new() { rna_id = IdOf(name), position = new(x, 0, 0) };
        // Positions on the x axis are chosen for ties: the rings at 3 and -3 are equally far from
        // the origin, and the return point at 1 is nearer than any ring but must not count as a
        // target.
        state.ingame.Target[] records = [At("ring", 5), At("ring", 3), At("ring", -3), At("return", 1)];

        var model = stage.Load<Node>("model/gimmick/hoop/hoop");
        var idle = stage.Load<Sequence>("asm/gimmick/target/asm_target_idle_loop");
        var controller = stage.Load<AnimatorController>("model/gimmick/hoop/controller");
        var targets = stage.Add<Target>();
        var models = stage.Add<com.gimmick.Render>();
        WaitUntilReady();
        models.InitRender(new Dictionary<uint, resource.Resource<Node>> { [0] = model },
            new Dictionary<uint, resource.Resource<AnimatorController>> { [0] = controller }, new(Shader.Flat), null, null);
        // Added in the order of the records, so that a model and its target have the same index.
        foreach (var record in records) models.AddGimmick(0, 0, record.position, 0, 1, false, out _);
        // Subscribed before the targets are set up, so that the start of their idle motions is
        // heard: three rings play, and the return point has no motion.
        kernel.Global.asmmanager!.PlayedASMEvent += _ => heard.Add("play");
        kernel.Global.asmmanager.StopedASMEvent += _ => heard.Add("stop");
        Assert.True(targets.InitTarget(table, records, 0.5, [], models, new() { [IdOf("ring")] = new() { [Target.MotionType.Idle] = idle } }, null));
        Assert.True(targets.InitialState());
        int Nearest() => targets.FindNearestTarget(Vector3.zero, out var index) ? index : -1;

        Assert.Equal(2, Nearest());
        Assert.True(targets.Test(new(2, 0, 0), 0.5, out var touched) && touched == 1);
        // A target can be taken once. With index 2 gone, the ring at 3 becomes the nearest.
        Assert.True(targets.AcquiredTarget(2) && !targets.AcquiredTarget(2) && Nearest() == 1);
        Assert.Equal(["play", "play", "play", "stop"], heard);
        // Once index 0 is the cup it is found as nearest, although the ring at 3 is closer than
        // its own distance of 5.
        Assert.True(targets.ChangedCupTarget(0) && Nearest() == 0);
        Assert.True(targets.FindNearestReturnPoint(new(9, 0, 0), out var point) && point.x == 1);
        // The list must have one entry for each target, so a single one is refused. In the second
        // call index 2 gets false and returns from taken to Idle, index 1 gets true and becomes
        // taken, while the cup and the return point keep their states.
        Assert.True(!targets.SetupTarget([true]) && targets.SetupTarget([true, true, false, true]));
        Assert.Equal("Cup Catcing Idle Idle", string.Join(' ', records.Select(record => record.state)));
    }

    com.ingame.camera.Aim NewCamera()
    {
        var camera = stage.Add<com.ingame.camera.Aim>();
        camera.Init(new()
        {
            portrait_display_of_camera_min_distance = 15, portrait_display_of_camera_max_distance = 50,
            landscape_display_of_camera_min_distance = 20, landscape_display_of_camera_max_distance = 60,
        });
        app.Step();
        // The camera starts at the portrait minimum and is then sent to 30, the distance from
        // which the tests go on.
        Assert.Equal(15, camera.target_to_camera_distance);
        camera.PlayAbsDistance(30);
        app.Step();
        return camera;
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_change_of_orientation_keeps_the_zoom_also_during_a_move(bool isMoving)
    {
        var camera = NewCamera();
        if (isMoving) camera.PlayTargetToranslation(new(1, 0, 0));
        camera.SetDisplayOrientation(ScreenOrientation.Landscape);
        app.Step(5);
        // The zoom is kept as a share of the range: (30 - 15) / (50 - 15) = 0.4286 in portrait,
        // and 20 + 0.4286 * (60 - 20) = 37.14 in landscape.
        Assert.Equal(37.14, Vector3.Distance(camera.position, camera.target), 0.01);
        Assert.Equal(isMoving ? 1 : 0, camera.target.x);

        // The second request is refused, and does not change the first one.
        camera.PlayPinch(0.5);
        camera.PlayAbsDistance(100);
        app.Step(2);
        Assert.Equal(37.14 - 6.5, camera.target_to_camera_distance, 0.01);
    }

    [Fact]
    public void An_upward_swipe_starts_an_operation_that_only_a_later_turn_ends()
    {
        var camera = NewCamera();
        camera.StartOperateEvent += () => heard.Add("start");
        camera.EndOperateEvent += () => heard.Add("end");
        camera.PlayOperateSwipe(Directions.Up);
        app.Step(10);
        // Ten steps are enough for the swipe itself to finish, so the missing "end" shows that the
        // operation stays open until the turn.
        Assert.Equal(["start"], heard);
        camera.PlayOperateSwipe(Directions.Right);
        app.Step(4);
        Assert.Equal(["start", "end"], heard);
        // The expected direction is divided by the root of 3 to give it length 1; its y is then
        // about -0.577.
        Assert.True(Vector3.FuzzyEqual(new Vector3(-1, -1, -1) / Math.Sqrt(3), camera.direction, 0.001));

        camera.PlayScreenRotation(new(0, 80));
        // No step is taken in between, so the rotation must act at once. It flattens the view from
        // -0.577 to about -0.1.
        Assert.InRange(camera.direction.y, -0.11, -0.09);
    }
}
