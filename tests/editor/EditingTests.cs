using com.tessarunvald;
using com.tessarunvald.command;
using com.tessarunvald.level;
using com.tessarunvald.level.collision;
using com.tessarunvald.message;
using com.tessarunvald.ui;
using Zarvo.Content;
using Zarvo.Engine;
using Zarvo.Tests.game;
using Vector3 = kx.core.math.Vector3;

namespace Zarvo.Tests.editor;

/// <summary>The rules of editing, tested with commands in the running editor.</summary>
public sealed class EditingTests
{
    static readonly TilePoint East = TilePoint.right;

    [Fact]
    public void A_thousand_random_edits_are_undone_and_redone_to_the_byte()
    {
        using var designer = Designer.StartEditing();
        var course = designer.Course;
        var tool = designer.Transformer;
        var messages = designer.Messages;
        var obstacles = designer.Get<ObstacleSelector>(COMs.UIObstacleSelector).rows;
        var targets = designer.Get<TargetSelector>(COMs.UITargetSelector).rows;
        var dice = new Random(22);
        var first = designer.Bytes();

        for (var tries = 0; messages.undo_count < 1000; tries++)
        {
            Assert.InRange(tries, 0, 3000);
            TilePoint tile = new(dice.Next(22, 27), 0, dice.Next(20, 27));
            designer.Send(dice.Next(12) switch
            {
                < 3 => new PostedLand(tile, (ShapeTypes)dice.Next(2, 10), (Directions)dice.Next(4), 1, dice.Next(5, 8)),
                < 5 => new PostedObstacle(tile, Directions.North, obstacles[dice.Next(1, obstacles.Count - 2)].id),
                5 => new PostedTarget(tile, Directions.North, targets[dice.Next(targets.Count)].id, default),
                6 => dice.Next(3) switch { 0 => new PostedBumper(tile), 1 => new PostedConveyor(tile), _ => new PostedWay(tile) },
                < 10 => new PostedLevel(duplicate: dice.Next(3) == 0, Around(tile)),
                _ => new RemovedLevel(Around(tile)),
            });
            if (designer.Workspace.IsEmpty()) continue;
            var count = designer.Workspace.GetPieces().count;
            _ = dice.Next(6) switch
            {
                0 => tool.SafeDoRotationLevel((LevelRotation.Modes)dice.Next(2), 1.57),
                1 => tool.SafeDoExtrudeLand(1),
                2 => tool.SafeDoStepLand(1) | tool.DoStageScaleLevel(1),
                3 => tool.SafeDoHeightGimmick(TilePoint.up),
                _ => tool.DoTranslationLevel(TilePoint.directions[dice.Next(4)]),
            };
            Assert.Equal(count, designer.Workspace.GetPieces().count);
            designer.Send(new CompletedLevelTransformer());
            if (!designer.Workspace.IsEmpty()) designer.Send(new CanceledLevelTransformer(undo: false));
            if (tries % 50 == 0) designer.Player.Step();
        }

        var last = designer.Bytes();
        while (messages.undo_count > 0) Assert.True(messages.Undo());
        Assert.Equal(first, designer.Bytes());
        while (messages.redo_count > 0) Assert.True(messages.Redo());
        Assert.Equal(last, designer.Bytes());
        Assert.NotEqual(first, last);

        PieceSet Around(TilePoint tile)
        {
            var all = course.GetPieces();
            bool IsNear(TilePoint point) => point.x - tile.x is 0 or 1 && point.z - tile.z is 0 or 1;
            return new()
            {
                lands = [.. all.lands.Where(land => IsNear(land.point) && dice.Next(2) == 0)],
                obstacles = [.. all.obstacles.Where(obstacle => IsNear(obstacle.point))],
                targets = [.. all.targets.Where(target => IsNear(target.point))],
                bumpers = [.. all.bumpers.Where(chain => IsNear(chain.center))],
                conveyors = [.. all.conveyors.Where(chain => IsNear(chain.center))], ways = [.. all.ways.Where(chain => IsNear(chain.center))],
            };
        }
    }

    [Fact]
    public void The_stacks_count_edits_and_one_that_does_not_fit_changes_nothing()
    {
        using var designer = Designer.StartEditing();
        var course = designer.Course;
        var messages = designer.Messages;
        var updates = 0;
        course.UpdateLevelEvent += () => updates++;
        Assert.True(Push(5) && updates == 4 && Push(6) && messages.Undo() && messages.Undo() && messages.Redo());
        Assert.Equal((true, false, 1), (Stands(5), Stands(6), messages.redo_count));
        Assert.True(Push(7) && !messages.Redo());
        Assert.Equal((true, false), (messages.Undo(), Stands(7)));
        Assert.True(messages.Redo());

        foreach (var (duplicate, steps) in new[] { (true, 1), (false, 2) })
        {
            var before = messages.undo_count;
            var stood = (Stands(5), Stands(8));
            designer.Send(new PostedLevel(duplicate, course.GetWearsPieces(Lands(5))));
            designer.Transformer.DoTranslationLevel(East * 3);
            designer.Send(new CompletedLevelTransformer());
            Assert.Equal((steps, duplicate, true), (messages.undo_count - before, Stands(5), Stands(8)));
            // One step back puts what was moved where it came from.
            Assert.True(messages.Undo());
            Assert.Equal(stood, (Stands(5), Stands(8)));
            Assert.True(messages.Redo());
            Assert.Equal((steps, duplicate, true), (messages.undo_count - before, Stands(5), Stands(8)));
        }

        // The empty workspace is updated last. It must not change the height below which a ball is lost.
        designer.Send(new RemovedLevel(course.GetWearsPieces(Lands(8))));
        Assert.Equal(0, course.gameplay_parameter.level.min.y);

        for (var i = 0; i < course.capacity_way; i++)
        {
            designer.Send(new PostedWay(new(3 + i, 0, 9)));
            designer.Send(new CompletedLevelTransformer());
        }
        var full = designer.Bytes();
        var count = messages.undo_count;
        var way = course.GetPieces().ways[0];
        designer.Send(new PostedLevel(duplicate: true, Lands(7) with { ways = [way] }));
        designer.Transformer.DoTranslationLevel(new(17, 0, 17));
        designer.Send(new CompletedLevelTransformer());
        designer.Player.Sees("There is no room");
        Assert.Equal((count, 2, new Vector3(6, 0, 18)), (messages.undo_count, designer.Workspace.GetPieces().count, way.points![0]));
        designer.Player.Tap("cancel");
        Assert.Equal(full, designer.Bytes());

        // The records are copies, so a change to one does not change the course.
        course.GetPieces().ways[0].points![0].x += 2;
        designer.Player.Expect("");
        Assert.False(designer.Filer.LoadBinary(full[..100]));
        Assert.Equal(full, designer.Bytes());
        Assert.Equal(count, messages.undo_count);

        bool Push(int x) => messages.PushMessage(new EditLevel(PieceSet.kEmpty, Lands(x)));
        bool Stands(int x) => course.GetLand(new TilePoint(x, 0, 5), out _);
    }

    [Theory]
    [InlineData(LevelRotation.Modes.Simple, 1.57), InlineData(LevelRotation.Modes.Simple, -1.57)]
    [InlineData(LevelRotation.Modes.Collect, 1.57), InlineData(LevelRotation.Modes.Collect, -1.57)]
    public void Four_quarter_turns_leave_a_course_as_it_was_and_one_can_be_undone(LevelRotation.Modes mode, double angle)
    {
        using var designer = Designer.StartEditing("carousel");
        var before = designer.Bytes();
        foreach (var turns in (int[])[4, 1])
        {
            designer.Send(new PostedLevel(duplicate: false, designer.Course.GetPieces()));
            for (var i = 0; i < turns; i++) Assert.True(designer.Transformer.SafeDoRotationLevel(mode, angle));
            designer.Send(new CompletedLevelTransformer());
            Assert.Equal(turns == 4, before.SequenceEqual(designer.Bytes()));
        }
        Assert.True(designer.Messages.Undo() && designer.Messages.Undo());
        Assert.Equal(before, designer.Bytes());
    }

    /// <summary>What stands on the ground has to move with it in the simulation too, or an example play fails in the game.</summary>
    [Theory]
    [InlineData(3), InlineData(-1)]
    public void A_play_on_ground_of_another_height_goes_as_in_the_game_of_the_saved_course(int rows)
    {
        const string name = "broadside";
        var strokes = Solution.Shipped.First(solution => solution.Course == name && solution.Case == Solution.Par).Strokes;
        using var designer = Designer.StartEditing(name);
        var player = designer.Player;
        designer.Send(new PostedLevel(duplicate: false, new() { lands = designer.Course.GetPieces().lands }));
        Assert.True(designer.Transformer.SafeDoExtrudeLand(rows));
        designer.Send(new CompletedLevelTransformer());
        var file = designer.Bytes();
        designer.Send(new ModeSelection(rna.tessarunvald.GameplayParameter.Modes.Game));
        var edited = Play();
        player.StartAgain(() =>
        {
            StageLauncher.Open(1);
            kernel.Global.statesystem!.ingame_gameplay.InitStage(file);
        });
        // The editor counts no flights over water.
        Play().AssertSameAs(edited, except: "score");

        StateTrace Play()
        {
            player.Step(2);
            player.Sees("pull/circle");
            Golfer golfer = new(player);
            player.Step(20);
            foreach (var stroke in strokes)
            {
                golfer.Shoot(stroke);
                golfer.Aims();
            }
            Assert.Equal(com.tessarunvald.game.FSM.States.Cupin, golfer.State);
            return golfer.Trace;
        }
    }

    [Fact]
    public void The_tools_fit_what_was_posted_and_keep_within_their_limits()
    {
        using var designer = Designer.StartEditing();
        var tool = designer.Transformer;
        var workspace = designer.Workspace;
        var dash = Id("dash");
        var ring = designer.Get<TargetSelector>(COMs.UITargetSelector).rows[1].id;
        TilePoint tile = new(24, 0, 22);
        Obstacle[] two = [.. ((int[])[3, 4]).Select(x => new Obstacle { point = new(x, 0, 5), obstacle_id = dash, stage_scale = 1 })];
        (Command Posting, string Icons)[] cases =
        [
            (new PostedLand(tile, ShapeTypes.Flat, Directions.North, 1, 5), "rotate extrude"),
            (new PostedLand(tile, ShapeTypes.Slope, Directions.North, 1, 5), "rotate extrude land_step"),
            (new PostedObstacle(tile, Directions.North, dash), "rotate scale"),
            (new PostedObstacle(tile, Directions.North, Id("mound")), "rotate"),
            (new PostedTarget(tile, Directions.North, ring, default), "gimmick_height"),
            (new PostedBumper(tile), "rotate bumper"), (new PostedConveyor(tile), "rotate conveyor"), (new PostedWay(tile), "rotate way"),
            (new PostedLevel(true, new() { obstacles = two }), "rotate"),
            (new PostedLevel(true, Lands(3, 4) with { obstacles = two }), "rotate extrude"),
        ];
        foreach (var (posting, icons) in cases)
        {
            Post(posting);
            Assert.Equal(icons, string.Join(' ', tool.dial.icons.Select(icon => icon.Name)));
        }

        // A gimmick stands on the course or, if the workspace has lands too, on those.
        Post(new PostedObstacle(tile, Directions.North, dash));
        Assert.True(tool.SafeDoRotationLevel(LevelRotation.Modes.Simple, tool.GetRotationAngle(LevelRotation.Modes.Simple)));
        Assert.Equal((2.5, 45), (workspace.GetPieces().obstacles[0].world_position.y, workspace.GetPieces().obstacles[0].local_rotate));
        Post(new PostedObstacle(tile, Directions.North, Id("ramp")));
        Assert.True(tool.SafeDoRotationLevel(LevelRotation.Modes.Simple, tool.GetRotationAngle(LevelRotation.Modes.Simple)));
        Assert.Equal(Directions.East, workspace.GetPieces().obstacles[0].direction);
        Post(new PostedLevel(true, Lands(3, 4) with { obstacles = two }));
        Assert.True(tool.SafeDoExtrudeLand(1));
        Assert.Equal(3, workspace.GetPieces().obstacles[0].world_position.y);
        // Nothing can be built on the outermost ring of the grid.
        Assert.False(tool.DoTranslationLevel(East * -3));
        Assert.Equal(4, workspace.GetPieces().count);

        // Two of them on one tile are copied together.
        for (var i = 0; i < 2; i++)
        {
            Post(new PostedObstacle(tile, Directions.North, dash));
            designer.Send(new CompletedLevelTransformer());
        }
        Post(new PostedLevel(true, new() { obstacles = designer.Course.GetPieces().obstacles }));
        Assert.True(tool.DoTranslationLevel(East));
        designer.Send(new CompletedLevelTransformer());
        Assert.Equal([24, 25, 24, 25], designer.Course.GetPieces().obstacles.Select(obstacle => obstacle.point.x));

        Post(new PostedLevel(true, Lands(3)));
        Assert.False(tool.SafeDoExtrudeLand(-1));
        Assert.Equal(22, Enumerable.Range(0, 23).Count(_ => tool.SafeDoExtrudeLand(1)));

        (int[] Before, int Extend, int[] After)[] lines =
            [([3, 4, 5, 6], 1, [3, 4, 5, 6, 7]), ([2, 3, 6], -1, [2, 6]), ([3], -1, [3]), ([46], 1, [46])];
        foreach (var (before, extend, after) in lines)
        {
            Post(new PostedLevel(true, Lands(before)));
            tool.ExtendLands(extend, East);
            Assert.Equal(after, workspace.GetPieces().lands.Select(land => land.point.x));
        }
        var flat = Lands(46).lands[0];
        Post(new PostedLevel(true, new() { lands = [flat with { point = new(9, 0, 4) }, flat] }));
        Assert.True(!tool.ExtendLands(1, East) && workspace.GetPieces().count == 2);
        Post(new PostedLand(tile, ShapeTypes.Slope, Directions.West, 2, 5));
        Assert.True(tool.ExtendLands(1, East) && tool.ExtendLands(1, -East));
        Assert.Equal([5, 5, 7], workspace.GetPieces().lands.Select(land => land.height));

        var pinch = new LevelExtendPointer();
        pinch.Initialize(null, workspace.gameplay_parameter, null, null, null);
        Assert.Equal([0, 1, 1, 0, 0, -1], ((double[])[0, 2, 4, 4.5, 2.5, 2]).Select(spread =>
        {
            pinch.End();
            pinch.Track(new(3 + spread, 0, 0));
            return pinch.Begin() ? pinch.extend : 0;
        }));

        uint Id(string name) => designer.Get<ObstacleSelector>(COMs.UIObstacleSelector).rows.First(row => row.name == name).id;

        void Post(Command posting)
        {
            designer.Send(new CanceledLevelTransformer(undo: false));
            designer.Send(posting);
        }
    }

    [Fact]
    public void A_course_without_a_start_opens_for_editing_and_is_played_once_it_has_one()
    {
        using var designer = Designer.StartEditing();
        var player = designer.Player;
        var start = designer.Course.GetPieces().targets.Single(
            target => target.target_id == designer.Get<TargetSelector>(COMs.UITargetSelector).rows[0].id);
        designer.Send(new PostedLevel(duplicate: false, new() { targets = [start] }));
        LevelFolder.Write("no-start.bytes", designer.Bytes());

        player.StartAgain(() => EditorLauncher.Open("no-start"));
        player.Reaches(scene.IDs.kTessarunvaldForEdit);
        player.Sees("A course needs a start");
        player.Wait(1);
        Assert.True(Screen.SafeArea.Contains(designer.Tile(start.point.x, start.point.z)));
        designer.Send(new PostedTarget(start.point, Directions.North, start.target_id, default));
        player.Tap("ok");
        designer.Choose("play");
        player.Pull(degrees: 0, power: 0.6f);
        IsIn(com.tessarunvald.game.FSM.States.Simulate);

        // Without rings a lost ball returns, too.
        designer.Send(new ModeSelection(rna.tessarunvald.GameplayParameter.Modes.Edit));
        var rings = designer.Course.GetPieces().targets.Where(target => target.target_id != start.target_id);
        designer.Send(new RemovedLevel(new() { targets = [.. rings] }));
        designer.Choose("play");
        player.Pull(degrees: 90, power: 0.9f);
        IsIn(com.tessarunvald.game.FSM.States.OB);
        IsIn(com.tessarunvald.game.FSM.States.Aiming);
        designer.Get<com.tessarunvald.simulation.Ball>(COMs.SimulationBall).GetPositionForActive(out Vector3 place);
        Assert.True(place.y > 2.5);

        void IsIn(com.tessarunvald.game.FSM.States state) => player.Until(() => designer.Get<com.tessarunvald.game.FSM>(COMs.GameFSM).state == state);
    }

    [Fact]
    public void A_shipped_course_saves_as_it_came_and_camera_dial_and_viewer_have_their_measures()
    {
        using var designer = Designer.StartEditing("sorting_office");
        var player = designer.Player;
        var camera = designer.Camera;
        // This course has lands lower than 5 rows. If they were lifted, its example play would no longer fit.
        Assert.Equal(Content.CourseFiles.Read("sorting_office"), designer.Bytes());
        camera.Play(Vector3.zero, Vector3.zero);
        player.Wait(4);
        camera.GetActiveTransform(out var position, out var target, out _, out _);
        Assert.InRange(Vector3.Distance(position, new(48, 35.36, 83.36)) + Vector3.Distance(target, new(48, 0, 48)), 0, 0.05);
        player.Tap(new Vec2(10, 568));
        camera.GetActiveDistance(out var distance);
        Assert.Equal(105, distance, precision: 2);
        // Turned further than to the top, or at once far past the horizon, the view would face the other way.
        for (var i = 0; i < 20; i++) camera.PlayRotation(0.1, 0, 0);
        player.Step(2);
        camera.GetActiveDirection(out var down);
        Assert.True(down.y < -0.999 && down.z < 0);
        camera.PlayRotation(-3.5, 0, 0);
        player.Step(2);
        camera.GetActiveDirection(out var level);
        Assert.True(level.y > -0.11 && level.z < 0);

        var dial = designer.Get<Dial>(COMs.UIDialLevelEdit);
        dial.SetEnableIcon("file", false);
        Assert.True(dial.In());
        player.Step(4);
        Assert.Equal([(-1.299, -0.75), (-1.494, 0.129), (-1.151, 0.962)],
            dial.icons.Take(3).Select(icon => (Math.Round(icon.Position.X, 3), Math.Round(icon.Position.Y, 3))));
        dial.Out();
        player.Step(2);
        Assert.True(dial.is_open);
        player.Step(2);
        Assert.False(dial.is_open);

        foreach (var key in (string[])["a/b.bytes", "d.bytes", "x.bytes", "y.bytes"]) Assert.True(LevelFolder.Write(key, Content.TestHole.Make()));
        foreach (var key in (string[])["../a.bytes", "a/../../a.bytes", "/a.bytes", "a b.bytes", ".bytes", "a.txt"])
            Assert.False(LevelFolder.Write(key, [1]), key);
        var viewer = designer.Get<LevelViewer>(COMs.UILevelViewer);
        designer.Send(new RequestOpenLevelViewer());
        viewer.MergeCloudPaths(["level/x.bytes", "level/z.bytes", "level/../e.bytes"]);
        viewer.MergeCloudPaths(["level/z.bytes"]);
        var keys = viewer.GetFilenames();
        Assert.Equal("a/b carousel d first pinball x y z", string.Join(' ', keys).Replace(".bytes", ""));
        foreach (var (z, shown) in new[] { (120, 0..5), (350, 5..8), (-10, 0..3) })
        {
            designer.Send(new LevelViewerRequestCameraTarget(new(0, 0, z)));
            player.Until(() => viewer.shown_levels.SequenceEqual(keys[shown]));
        }
        // Drags lead to the last course, and no further.
        camera.SetEnable(true);
        for (var i = 0; i < 8; i++) designer.Drag(new(320, 900), new(320, 300));
        camera.GetActiveTarget(out var reached);
        Assert.InRange(Vector3.Distance(viewer.end, reached), 0, 0.5);
    }

    [Theory]
    [InlineData(1, false, 2.33, 0.4)]
    [InlineData(0.3, true, 1.63, 0.9)]
    public void A_control_fades_in_rests_and_fades_out(double rest, bool recovers, double gone, double afterLateTouch)
    {
        Fading fading = new(rest, recovers);
        fading.Appear();
        Assert.Equal(1, Run(1.02));
        Assert.Equal(0.4, Run(rest + 0.18), tolerance: 0.01);
        fading.Appear();
        Assert.Equal(afterLateTouch, Run(0.5), tolerance: 0.01);

        fading.Stop();
        fading.Appear();
        Assert.True(Run(gone - 0.01) > 0 && Run(0.02) == 0 && !fading.is_running);

        double Run(double seconds)
        {
            for (var i = 0; i < seconds * 1000; i++) fading.Step(0.001);
            return fading.opacity;
        }
    }

    static PieceSet Lands(params int[] columns) => new()
    {
        lands = [.. columns.Select(x => new Land { point = new(x, 0, 5), top_shape = new(ShapeTypes.Flat, 1, Directions.North), height = 5 })],
    };
}
