/*
 * Drives the course editor, and the game around it, in the running program through taps, drags,
 * keys and typed text, and checks what a user would get. A test starts a Designer, or a Journey
 * where a plain round comes first, lets steps pass, and then compares screen text, camera, pieces
 * or the course as bytes. Some tests send commands such as PostedLand directly, which puts a piece
 * into the Workspace without a palette. A piece belongs to the Workspace until "ok" hands it to
 * the Course or "cancel" drops it, so the order of post, drag and confirm matters. Local functions
 * hold the repeated dialogs and gestures.
 */
using com.tessarunvald;
using com.tessarunvald.command;
using com.tessarunvald.level;
using com.tessarunvald.ui;
using rna.ingame.database.gimmick;
using Zarvo.Engine;
using Zarvo.Tests.journeys;
using IDs = scene.IDs;
using Vector3 = kx.core.math.Vector3;

namespace Zarvo.Tests.editor;

/// <summary>The editor in the real program, used by touch.</summary>
public sealed class EditorJourneys
{
    /// <summary>
    /// Positions in the rows of a palette, not ids. Flat and Slope count in the land palette, Start
    /// and Ring in the target palette, so equal numbers mean different pieces. Where a command
    /// needs an id, it is looked up as rows[Ring].id.
    /// </summary>
    const int Flat = 0, Slope = 1, Start = 0, Ring = 1;

    /// <summary>
    /// Expected values of designer.Switches. Idle holds when editing with nothing open, InTool
    /// while a tool has the gestures. Going back to Idle after a close or a cancel shows that the
    /// editor was not left stuck in a tool.
    /// </summary>
    static readonly (bool, bool, bool) Idle = (true, false, true), InTool = (false, false, false);

    [Fact]
    public void A_course_is_built_from_nothing_saved_and_won_in_the_real_game()
    {
        using var designer = Designer.Start();
        var player = designer.Player;
        var course = designer.Course;
        designer.Choose("edit");
        player.Tap(new Vec2(10, 568 - 160 + 320 * 0.3f));
        player.Wait(1);

        // Clearing the course goes through Undoable as well, so the removal itself must be undone
        // and redone. The redo comes last, which is why the course is empty on the next line.
        Undoable(() =>
        {
            designer.Choose("select");
            designer.Drag(new(60, 260), new(630, 890));
            player.Tap("remove");
            player.Key(KeyCode.Escape);
        });
        Assert.True(course.IsEmpty());
        player.Sees("A course needs a start");
        designer.Choose("play");
        Assert.Equal(Idle, designer.Switches);

        // The shape callback runs between the drop and "ok", so dropping, widening and lengthening
        // count together as one undo step.
        Place("land", COMs.UILandSelector, Flat, 23, 20, () =>
        {
            designer.Extend(TilePoint.right, 1);
            player.App.Touches.Turn(designer.Tile(24, 20), 10);
            player.Wait(0.5f);
            player.App.Touches.Turn(designer.Tile(24, 20), -8);
            player.Wait(1);
            designer.Extend(TilePoint.front, 8);
        });
        // Four columns by nine rows make 36 lands. The nine rows are the one that was dropped and
        // the eight added towards the front.
        Assert.Equal(4 * 9, course.GetPieces().lands.Length);
        // The slope is drawn out from row 22 to row 24 and then turned. Finding a land at row 24
        // proves the drag, and its direction East proves the turn.
        Place("land", COMs.UILandSelector, Slope, 22, 22, () =>
        {
            designer.Drag(designer.Tile(22, 22), designer.Tile(22, 24), steps: 4);
            designer.Choose("rotate");
            player.Tap("clockwise");
            player.Tap("close");
        });
        Assert.True(course.GetLand(new TilePoint(22, 0, 24), out var slope) && slope.top_shape.direction == Directions.East);
        // The bumper is posted on tile 25, 21. A tile is two world units wide, so its rail starts
        // at x 50, z 42, and its free end is taken hold of at z 44.
        Place("obstacle", COMs.UIObstacleSelector, Sample(row => row.type.HasFlag(ObstacleTypes.Bumper)), 25, 21, () =>
        {
            designer.Choose("bumper");
            designer.Drag(designer.At(50, 2.5, 44), designer.At(50, 2.5, 48.4));
            player.Tap("close");
            // A tool can be opened again after it was closed.
            designer.Choose("bumper");
            player.Tap("close");
        });
        // The finger let go at z 48.4 and the rail ends on the whole unit 48, while its start
        // stays at 21 * 2 = 42. The last point is found through point_count and not through the
        // length of the array.
        Assert.Equal((42, 48), (course.bumpers[0].points![0].z, course.bumpers[0].points![course.bumpers[0].point_count - 1].z));
        Place("obstacle", COMs.UIObstacleSelector, Sample(row => row.type.HasFlag(ObstacleTypes.Conveyor)), 23, 21);
        Place("obstacle", COMs.UIObstacleSelector, Sample(row => row.type.HasFlag(ObstacleTypes.Way)), 23, 25);
        Place("obstacle", COMs.UIObstacleSelector, Sample(row => row.name == "newtree"), 25, 27);
        Place("target", COMs.UITargetSelector, Start, 24, 21);
        // The message seen on the empty course must go as soon as a start stands there, even
        // before there is a ring.
        player.SeesNo("A course needs a start");
        Place("target", COMs.UITargetSelector, Ring, 24, 24);
        Place("target", COMs.UITargetSelector, Ring, 24, 27);

        designer.Choose("file");
        player.Tap("InputField");
        player.Type("my-hole");
        player.Tap("save_local");
        player.Tap("yes");
        player.Sees("Saved.");
        var file = LevelFolder.Read("my-hole.bytes")!;
        // Reading the saved bytes back with the game's own importer shows that the file is
        // complete, including the mesh built for the way.
        Assert.True(new com.tessarunvald.level.file.Importer().ImportWithBinary(file, out var document) && document!.mesh.way_mesh != null);

        // The program starts anew and its stage is filled from the saved file, so nothing held in
        // the editor's memory can help the course to work. One straight pull must then reach the
        // last ring, hence a single stroke.
        player.StartAgain(() =>
        {
            StageLauncher.Open(1);
            kernel.Global.statesystem!.ingame_gameplay.InitStage(LevelFolder.Read("my-hole.bytes"));
        });
        player.Pull(degrees: 0, power: 0.6f);
        player.Reaches(IDs.kSingleStageSelect);
        player.Sees("Cup in! Strokes: 1,");

        // Looks up a palette position by a property of the row, so the test does not depend on the
        // order of the obstacles. First throws when no row fits, which fails the test at this
        // point.
        int Sample(Func<rna.ingame.database.gimmick.Obstacle, bool> which) =>
            designer.Get<ObstacleSelector>(COMs.UIObstacleSelector).rows.Index().First(row => which(row.Item)).Index;

        // Puts one piece on a tile the way a user does: open the palette, drop, shape if asked,
        // confirm. It all runs inside Undoable, so a single undo has to take back the whole
        // placement.
        void Place(string icon, COMs palette, int sample, int x, int z, Action? shape = null) => Undoable(() =>
        {
            designer.Choose(icon);
            designer.Drop(palette, sample, x, z);
            shape?.Invoke();
            player.Tap("ok");
        });

        // Compares the course as bytes around an edit: the edit must change them, undo must
        // restore the old ones exactly, and redo the new ones. Since it ends with the redo, the
        // edit stays in force and later placements build on it.
        void Undoable(Action edit)
        {
            var before = designer.Bytes();
            edit();
            var after = designer.Bytes();
            Assert.NotEqual(before, after);
            designer.Choose("undo");
            Assert.Equal(before, designer.Bytes());
            player.Tap("redo");
            Assert.Equal(after, designer.Bytes());
        }
    }

    [Fact]
    public void A_play_becomes_the_example_and_a_course_from_the_viewer_replaces_the_edited_one()
    {
        using var designer = Designer.Start();
        var player = designer.Player;
        player.Pull(degrees: 0, power: 0.6f);
        // The replay of the shot must exist before the test goes on, because "update_replay"
        // further down makes an example out of it.
        player.Until(() => designer.Get<com.tessarunvald.game.BackupReplay>(COMs.GameBackupReplay).GetBackupReplayBinary(out _));
        player.Sees("pull/circle");
        player.Key(KeyCode.Escape);
        player.Sees("continue_btn");
        player.Key(KeyCode.Escape);
        player.SeesNo("continue_btn");
        player.Wait(1);
        designer.Choose("edit");
        Assert.Equal(Idle, designer.Switches);
        // Playing and switching to the editor change nothing in the course, so the window may
        // close without a question. After the land below is confirmed, the same call has to refuse
        // and ask.
        Assert.True(Platform.MayClose!());

        designer.Choose("land");
        designer.Drop(COMs.UILandSelector, Flat, 24, 19);
        player.Tap("ok");
        Assert.False(Platform.MayClose!());
        player.Sees("changes that are not saved");
        player.Tap("NegativeButton");
        player.SeesNo("changes that are not saved");
        player.Wait(1);
        designer.Choose("file");
        Assert.Equal((false, false, true), designer.Switches);
        Ask("update_replay", "is the example now");
        // Tapped directly and not through Ask: with no name typed yet, the complaint comes at once
        // and there is no question to answer with "yes".
        player.Tap("save_cloud");
        player.Sees("A name has letters");
        player.Tap("InputField");
        player.Type("z");
        Ask("load_local", "There is no such course.");
        Ask("save_cloud", "No cloud storage");
        Ask("save_local", "Saved.");
        // Only the local save wrote the course. The failed load and the failed cloud save before
        // it do not count, so this turns true because of "Saved.".
        Assert.True(Platform.MayClose!());
        Assert.True(new com.tessarunvald.level.file.Importer().ImportWithBinary(LevelFolder.Read("z.bytes"), out var saved));
        Assert.Equal((28, true), (saved!.land_count, saved.replay.example is { Length: > 0 }));

        // Remembers the camera before the viewer opens. The viewer flies to a place of its own
        // above the courses, and closing it must bring the camera back to within half a unit of
        // this position.
        designer.Camera.GetActiveTransform(out var view, out _, out _, out _);
        player.Tap("viewer");
        player.Wait(3);
        designer.Camera.GetActiveTransform(out var overview, out _, out _, out _);
        Assert.InRange(Vector3.Distance(overview, new(0, 100, -100)), 0, 0.5);
        player.Tap(designer.At(0, 0, 0));
        player.Tap("update");
        player.Sees("No cloud storage");
        player.Tap("craft");
        player.Sees("Loaded.");
        // The latest play was on another course.
        Ask("update_replay", EditorText.NoExample.ToText());
        player.Tap("close");
        player.Wait(3);
        designer.Camera.GetActiveTransform(out var back, out _, out _, out _);
        Assert.InRange(Vector3.Distance(view, back), 0, 0.5);
        Assert.True(designer.Course.GetPieces().conveyors.Length > 0);
        // Loading another course empties the history. If an undo were still possible here, it
        // would apply a step of the old course to the new one.
        Assert.False(designer.Messages.Undo());

        designer.Choose("play");
        player.Sees("pull/circle");
        Assert.Equal((false, false), (designer.Switches.Item1, designer.Switches.Item2));
        player.Tap("pause_button/button_root/button");
        player.Sees("carousel");

        // Presses a button that asks for confirmation, agrees, and waits for the outcome. It suits
        // only buttons that do ask, since the tap on "yes" needs an open question.
        void Ask(string button, string outcome)
        {
            player.Tap(button);
            player.Tap("yes");
            player.Sees(outcome);
        }
    }

    [Fact]
    public void Nothing_replaces_unsaved_work_or_another_course_without_asking()
    {
        using var designer = Designer.StartEditing("carousel");
        var player = designer.Player;
        player.Wait(1);
        // With duplicate false the pieces are taken out of the course into the workspace and not
        // copied. The course is therefore empty at this moment, and closing the program now would
        // lose everything.
        designer.Send(new PostedLevel(duplicate: false, designer.Course.GetPieces()));
        Assert.True(designer.Course.IsEmpty());
        // A double click asks once.
        Assert.False(Platform.MayClose!());
        Assert.False(Platform.MayClose!());
        player.Sees("changes that are not saved");
        player.Tap("NegativeButton");
        player.SeesNo("changes that are not saved");
        // Moves the lifted pieces by one tile before confirming them, so the course really differs
        // from its file. The bytes kept in moved are the unsaved work that the refusals below must
        // leave alone.
        designer.Transformer.DoTranslationLevel(TilePoint.right);
        player.Tap("ok");
        var moved = designer.Bytes();

        designer.Choose("file");
        Ask("load_local", "Unsaved changes will be lost.", "no");
        player.Tap("viewer");
        player.Wait(3);
        player.Tap(designer.At(0, 0, 0));
        Ask("craft", "Unsaved changes will be lost.", "no");
        // Both ways to replace the course, loading a file and taking one from the viewer, were
        // answered with "no", so not a byte may differ.
        Assert.Equal(moved, designer.Bytes());

        var pinball = LevelFolder.Read("pinball.bytes");
        var name = World.Find("InputField")!.Get<TextField>();
        Assert.Equal("carousel", name.Content);
        name.Content = "pinball";
        // The course was opened as "carousel", so saving under the name of a different existing
        // course needs its own warning. After "no", that other file must be unchanged.
        Ask("save_local", "\"pinball\" is another course.", "no");
        Assert.Equal(pinball, LevelFolder.Read("pinball.bytes"));
        name.Content = "carousel";
        Ask("save_local", EditorText.AskSave.ToText(), "yes");
        Assert.Equal(moved, LevelFolder.Read("carousel.bytes"));
        // The save just before has cleared the unsaved state, so the plain question about loading
        // appears here and not the warning about lost changes.
        Ask("load_local", EditorText.AskLoad.ToText(), "yes");

        void Ask(string button, string question, string answer)
        {
            player.Tap(button);
            player.Sees(question);
            player.Tap(answer);
        }
    }

    [Fact]
    public void Gestures_go_to_one_tool_at_a_time_and_the_ball_tools_set_the_first_shot()
    {
        using var designer = Designer.StartEditing();
        var player = designer.Player;
        var ball = designer.Get<com.tessarunvald.simulation.Ball>(COMs.SimulationBall);
        player.Wait(3);
        var ground = designer.At(48, 0, 44);
        // A drag on free ground moves the view. The same world point, projected again afterwards,
        // must lie where the finger stopped, with three units of screen distance allowed.
        designer.Drag(ground, ground + new Vec2(-60, -90));
        Assert.InRange(Vec2.Distance(designer.At(48, 0, 44), ground + new Vec2(-60, -90)), 0, 3);

        // The callback checks the switches while the palette is still open. Opening a palette and
        // using its tool are two different states, and the line after this one checks the second.
        designer.Choose("target", whileOpen: () => Assert.Equal((true, false, false), designer.Switches));
        Assert.Equal(InTool, designer.Switches);
        player.Tap("close");
        Assert.Equal(Idle, designer.Switches);

        // Dropping something beside the grid, or copying nothing, must not leave the editor stuck.
        designer.Send(new RequestOpenLandSelector());
        designer.Get<LandSelector>(COMs.UILandSelector).Out();
        designer.Send(new PostedLand(new(60, 0, 5), com.tessarunvald.level.collision.ShapeTypes.Flat, Directions.North, 1, 5));
        Assert.Equal(Idle, designer.Switches);
        designer.Choose("select");
        player.Tap("duplicate");
        player.Tap("close");

        designer.Choose("ball");
        Assert.Equal((false, true, false), designer.Switches);
        // The ball tools lie one level below "ball". Closing one of them leads back to the ball's
        // own state, not to Idle, which comes only after "edit" at the end.
        designer.Choose("translation");
        Assert.Equal(InTool, designer.Switches);
        designer.Drag(designer.At(48, 2.5, 43), designer.At(47, 2.5, 45));
        player.Tap("close");
        Assert.Equal((false, true, true), designer.Switches);
        designer.Choose("rotation");
        designer.Drag(designer.At(48, 2.5, 44), designer.At(49, 2.5, 47));
        player.Tap("clockwise");
        player.Tap("close");
        player.Tap("Roll");
        designer.Choose("first_default");
        designer.Choose("first_shoot");
        // Angle and ability are read from the course itself, which shows that the tools changed
        // the data and not only the picture. The ability is compared with the id that the ball
        // gives for Ability2.
        designer.Course.GetFirstShootBallTransform(out short angle, out var ability, out _, out _);
        ball.BaseAbilityToAbilityId(0, rna.tessarunvald.simulation.Ball.BaseAbility.Ability2, out var fly);
        Assert.InRange(angle, 44, 47);
        Assert.Equal(fly, ability);
        Assert.True(designer.Course.CreateDocument(out var document));
        // The course hands out the angle in whole degrees as a short, while the document may keep
        // a fraction. For an angle of 45, anything from 45 to 46 is therefore accepted.
        Assert.InRange(document!.shoot_simulate.first_default_ball_angle, angle, angle + 1);
        designer.Choose("long_guide");
        designer.Choose("gimmick_guide");
        designer.Choose("edit");
        Assert.Equal(Idle, designer.Switches);
    }

    [Fact]
    public void A_play_in_the_editor_leaves_an_interrupted_round_as_it_is()
    {
        using var player = Journey.Start(() => StageLauncher.Open(1));
        player.Sees("pull/circle");
        // Quitting in the middle of the round leaves it interrupted. The files are read only after
        // the program has ended, both here and after the play in the editor.
        player.Quit();
        var saves = Saves();
        Assert.Equal(2, saves.Count);

        player.StartAgain(() => EditorLauncher.Open());
        player.Pull(degrees: 0, power: 0.6f);
        player.Until(() => kernel.Global.scenemanager!.active_scene is scene.TessarunvaldForEdit { game.root: { } root }
            && root.Find<com.tessarunvald.game.BackupReplay>(COMs.GameBackupReplay)!.GetBackupReplayBinary(out _));
        player.Sees("pull/circle");
        player.Quit();
        // Maps path to content as hex text, so this comparison notices a changed byte as well as a
        // file that was added or removed. Files ending in ~ are left out by the filter.
        Assert.Equal(saves, Saves());

        // The record of the round, and the file from which it goes on.
        Dictionary<string, string> Saves() => Directory.GetFiles(player.DataFolder, "*", SearchOption.AllDirectories)
            .Where(file => !file.EndsWith('~'))
            .Where(file => file.Contains("rejoin") || Path.GetFileName(file).StartsWith(new rna.localdata.UserPlay().GetFileName()))
            .ToDictionary(file => file, file => Convert.ToHexString(File.ReadAllBytes(file)));
    }

    [Fact]
    public void A_slow_pull_shoots_and_opens_no_dial()
    {
        using var designer = Designer.Start();
        var ball = Pointer.MiddleOf("circle")!.Value;
        // Sixty steps for one short pull make the finger rest almost still on the ball, which
        // could be taken for a long press. The pull must win, and the state Simulate proves that
        // the shot was made.
        designer.Player.Drag(ball, ball - new Vec2(0, 150), steps: 60);
        designer.Player.Until(() => designer.Get<com.tessarunvald.game.FSM>(COMs.GameFSM).state == com.tessarunvald.game.FSM.States.Simulate);
    }

    [Fact]
    public void Who_plays_anew_before_the_shot_finds_no_button_of_the_turn_before()
    {
        using var designer = Designer.Start();
        designer.Player.Sees("select_abilities_root/button");
        // Starting the turn again must take the ability button away at once. The command sent
        // afterwards acts as a late press from the old turn, and the button must still come back
        // and work in the new one.
        designer.Choose("play");
        Assert.False(designer.Player.CanPress("select_abilities_root/button"));
        // The same press could still be on its way.
        designer.Send(new SimulationBallSelectedAimingAbility(rna.tessarunvald.simulation.Ball.BaseAbility.Ability2));
        designer.Player.Tap("select_abilities_root/button");
    }

    [Fact]
    public void A_ring_and_a_start_from_the_palette_stand_on_the_ground_and_a_slow_drag_moves_them()
    {
        using var designer = Designer.StartEditing();
        designer.Player.Wait(1);
        foreach (var sample in (int[])[Start, Ring])
        {
            designer.Choose("target");
            // The sample number also shifts the row, so the start lands on row 21 and the ring on
            // row 22 and they do not get in each other's way.
            designer.Drop(COMs.UITargetSelector, sample, 23, 21 + sample);
            designer.Drag(designer.Tile(23, 21 + sample), designer.Tile(25, 21 + sample), steps: 60, over: designer.Tile(25, 60));
            designer.Player.Tap("ok");
        }
        // Only targets in column 25 are compared, which leaves out those the course already had.
        // The 1 is the height level: both must stand on top of the ground after the drag, not
        // inside it.
        Assert.Equal([(1, 21), (1, 22)],
            designer.Course.GetPieces().targets.Where(target => target.point.x == 25).Select(target => (target.point.y, target.point.z)));
    }

    [Fact]
    public void What_is_dragged_stays_under_the_finger_on_ground_of_any_height()
    {
        using var designer = Designer.StartEditing();
        var player = designer.Player;
        player.Wait(1);
        Look(down: 0.5);

        designer.Send(new PostedLand(new(28, 0, 18), com.tessarunvald.level.collision.ShapeTypes.Flat, Directions.North, 1, 20));
        // The land on tile 28, 18 is taken hold of a little beside its middle, at x 55.1 and not
        // 56. Eight world units are four tiles, so row 18 becomes 22, and the column must not jump
        // because of the uneven grip.
        designer.Drag(designer.At(55.1, 10, 36), designer.At(55.1, 10, 44));
        Assert.Equal((28, 22), (designer.Workspace.GetPieces().lands[0].point.x, designer.Workspace.GetPieces().lands[0].point.z));
        player.Tap("ok");

        designer.Send(new PostedTarget(new(28, 0, 18), Directions.North, designer.Get<TargetSelector>(COMs.UITargetSelector).rows[Ring].id, default));
        // The land confirmed above now stands on row 22, so the target has to climb while it
        // moves. That is why the end of the drag is ten units higher than its beginning.
        designer.Drag(designer.At(56, 1, 36), designer.At(56, 11, 44));
        Assert.Equal((28, 22), (designer.Workspace.GetPieces().targets[0].point.x, designer.Workspace.GetPieces().targets[0].point.z));
        player.Tap("ok");

        // From the open grid past the side of the small hole the place under the finger comes nearer. The rail leads there without a detour,
        // and then round a corner.
        Look(down: 1);
        designer.Send(new PostedBumper(new(20, 0, 22)));
        designer.Choose("bumper");
        LeadRoundCorner(new(40, 0, 46));
        var rail = designer.Workspace.GetPieces().bumpers[0].points!;
        // The rail has a point at each whole unit: two at x 40 before the corner row, then x 40 to
        // 49 along that row, then eleven at x 50 from z 46 to 56. A detour would show up as extra
        // points.
        Assert.Equal([40, 40, .. Enumerable.Range(40, 10), .. Enumerable.Repeat(50, 11)], rail.Select(point => (int)Math.Round(point.x)));
        Assert.Equal(56, rail[^1].z, tolerance: 0.1);
        player.Key(KeyCode.Escape);
        player.Tap("cancel");

        // A way is drawn by whole tiles, and turns only there, also when its end is dragged back and aside. This one ends with half a tile, as
        // those of the game's own courses.
        Vector3[] short_way = [new(40, 0, 44), new(40, 0, 45), new(40, 0, 46), new(40, 0, 47)];
        // Four points one unit apart make three units, a tile and a half. The first argument posts
        // the way as a copy, so nothing has to be taken out of the course.
        designer.Send(new PostedLevel(true, new() { ways = [new() { point_count = short_way.Length, points = short_way }] }));
        designer.Choose("way");
        LeadRoundCorner(designer.Workspace.GetPieces().ways[0].points![^1]);
        var last = designer.Workspace.GetPieces().ways[0].points![^1];
        designer.Drag(designer.At(last.x, 0, last.z), designer.At(last.x - 3, 0, last.z - 5), steps: 40);
        var way = designer.Workspace.GetPieces().ways[0].points!;
        // A tile takes two steps between points, so whole tiles give an odd number of points, for
        // example 17 points for eight tiles. An even number would mean that half a tile was left
        // over.
        Assert.True(way.Length > 15 && way.Length % 2 == 1);
        // Odd positions lie on the border between two tiles. The step into such a point and the
        // step out of it must be equal, so the way can bend only at even positions, the middles of
        // tiles.
        for (var i = 1; i < way.Length; i += 2) Assert.True(Vector3.FuzzyEqual(way[i] - way[i - 1], way[i + 1] - way[i], 0.1));

        // Leads one finger from the end of a piece to a corner and on to a second place, in 40
        // small moves for each leg. The start is projected at ground height, the other two at 2.5,
        // the top of the land there.
        void LeadRoundCorner(Vector3 start)
        {
            Vec2 from = designer.At(start.x, 0, start.z), corner = designer.At(50, 2.5, 46), end = designer.At(50, 2.5, 56);
            Follow(TouchPhase.Began, from);
            for (var i = 1; i <= 40; i++) Follow(TouchPhase.Moved, Vec2.Lerp(from, corner, i / 40f));
            for (var i = 1; i <= 40; i++) Follow(TouchPhase.Moved, Vec2.Lerp(corner, end, i / 40f));
            // The finger stays at the end for one more step before it lifts, so that the last
            // place has been dealt with before the touch ends.
            Follow(TouchPhase.Moved, end);
            Follow(TouchPhase.Ended, end);
        }

        // Sends one touch and lets one step pass, so the program sees the finger at every place
        // between and not only at the last one.
        void Follow(TouchPhase phase, Vec2 at)
        {
            player.App.Touch(0, phase, at);
            player.Step();
        }

        // Looks along z and downwards: 1 gives 45 degrees, 0.5 about 27. The steps afterwards let
        // the camera take its place, because designer.At converts world places with the camera as
        // it is at that moment.
        void Look(double down)
        {
            Vector3.Normalize(new(0, -down, 1), out var direction);
            designer.Camera.PlayTargetAndDirection(new(50, 0, 44), direction, 60, 0);
            player.Step(3);
        }
    }

    [Fact]
    public void What_stands_hidden_behind_a_land_is_led_to_the_tile_under_the_finger()
    {
        using var designer = Designer.StartEditing();
        designer.Player.Wait(1);
        TilePoint from = new(24, 0, 21);
        // Builds a wall of five high lands on row 19, between the camera and the tile on row 21,
        // so that the finger touches the picture of the wall and not the piece itself.
        for (var x = 22; x <= 26; x++)
        {
            designer.Send(new PostedLand(new(x, 0, 19), com.tessarunvald.level.collision.ShapeTypes.Flat, Directions.North, 1, 14));
            designer.Player.Tap("ok");
        }
        var ring = designer.Get<TargetSelector>(COMs.UITargetSelector).rows[Ring].id;
        var tree = designer.Get<ObstacleSelector>(COMs.UIObstacleSelector).rows.First(row => row.name == "newtree").id;
        PostedTarget target = new(from, Directions.North, ring, default);
        foreach (var (aside, down, posting) in ((double, double, Command)[])
        [
            (0, 0.6, target), (0.3, 0.7, target), (0, 0.6, new PostedObstacle(from, Directions.North, tree)),
            (0, 0.6, new PostedBumper(from)), (-0.3, 0.7, new PostedConveyor(from)), (0, 0.6, new PostedWay(from)),
        ])
        {
            Vector3.Normalize(new(aside, -down, 1), out var direction);
            designer.Camera.PlayTargetAndDirection(new(48, 0, 46), direction, 60, 0);
            designer.Player.Step(3);
            designer.Send(posting);
            // Leads the piece from tile 24, 21 to tile 23, 25. In world units that is x 48 to 46
            // and z 42 to 50, which are the numbers expected below.
            designer.Drag(designer.At(48, 2.8, 42), designer.At(46, 2.8, 50), steps: 10);
            var pieces = designer.Workspace.GetPieces();
            // Bumpers, conveyors and ways are chains and are judged by their first point, targets
            // and obstacles by their position. Single also makes sure that the workspace holds
            // nothing but the posted piece.
            Vector3 place = pieces.chains.FirstOrDefault()?.points![0]
                ?? pieces.targets.Select(piece => piece.world_position).Concat(pieces.obstacles.Select(piece => piece.world_position)).Single();
            Assert.Equal((46, 50), (place.x, place.z));
            designer.Player.Tap("cancel");
        }
    }

    [Fact]
    public void Both_markers_of_a_belt_that_goes_past_the_rim_are_at_its_height()
    {
        using var designer = Designer.StartEditing();
        designer.Player.Wait(1);
        // Takes the land with the smallest x, at the rim of the course, and turns the belt three
        // times by 1.57, a quarter turn in radians. The belt then points out over the rim, where
        // no land gives its end a height.
        designer.Send(new PostedConveyor(designer.Course.GetPieces().lands.MinBy(land => land.point.x).point with { y = 0 }));
        for (var turns = 0; turns < 3; turns++) designer.Transformer.SafeDoRotationLevel(default, 1.57);
        designer.Choose("conveyor");
        designer.Player.Step();
        Assert.Equal([2.5f, 2.5f, 2.5f], World.Find("pivot_conveyor")!.Children.Select(marker => marker.Position.Y));
    }

    [Fact]
    public void A_turned_belt_or_path_lies_on_its_tile_and_both_ends_can_be_led_on()
    {
        using var designer = Designer.StartEditing();
        designer.Player.Wait(1);
        // An almost upright view keeps tiles from hiding each other and makes a difference in
        // height matter little on the screen. The small z part keeps the direction from being
        // exactly vertical.
        Vector3.Normalize(new(0, -1, 0.1), out var down);
        designer.Camera.PlayTargetAndDirection(new(48, 0, 46), down, 60, 0);
        designer.Player.Step(3);
        TilePoint tile = new(24, 0, 23);
        Vector3 middle = new(48, 2.5, 46);
        foreach (var (icon, posting) in ((string, Command)[])[("conveyor", new PostedConveyor(tile)), ("way", new PostedWay(tile))])
            for (var turns = 0; turns < 4; turns++)
            {
                designer.Send(posting);
                // The rotation mode alternates with i, so two or more turns go through both modes.
                // A turn about the wrong point would move the first point off the middle of its
                // tile, which the next check notices.
                for (var i = 0; i < turns; i++) Assert.True(designer.Transformer.SafeDoRotationLevel((LevelRotation.Modes)(i % 2), 1.57));
                Assert.True(Vector3.FuzzyEqual(middle with { y = 0 }, Points()[0], 0.01));
                var ahead = Points()[^1] - Points()[0];
                designer.Choose(icon);
                Drag(middle + ahead, middle + ahead * 3);
                Drag(middle, middle - ahead);
                // The new piece reaches one tile from the middle. The far end is led on to three
                // tiles and the near end back by one, four tiles in all, with two points for each
                // and one to close.
                Assert.Equal(2 * 4 + 1, Points().Length);
                // Round a corner, with whole tiles.
                Vector3 aside = new(ahead.z, 0, -ahead.x);
                Drag(middle + ahead * 3, middle + ahead * 3 + aside * 2);
                Assert.True(Vector3.FuzzyEqual((middle + ahead * 3 + aside * 2) with { y = 0 }, Points()[^1], 0.01));
                designer.Player.Key(KeyCode.Escape);
                designer.Player.Tap("cancel");
            }

        Vector3[] Points() => designer.Workspace.GetPieces().chains.Single().points!;

        void Drag(Vector3 from, Vector3 to)
        {
            // Pulls a tenth too far on purpose. A drag from 2 to 6 ends at 6.4 and must still
            // settle on the tile at 6, so the checks also cover snapping.
            var beyond = to + (to - from) * 0.1;
            designer.Drag(designer.At(from.x, from.y, from.z), designer.At(beyond.x, beyond.y, beyond.z), steps: 20);
        }
    }

    [Fact]
    public void Editing_begins_with_the_course_in_the_picture_also_during_the_opening_and_after_a_lost_ball()
    {
        using var designer = Designer.Start();
        var player = designer.Player;
        player.Pull(degrees: 90, power: 1);
        // The ball must really be lost before editing starts, as the camera has followed it away
        // from the course. The second call of Edits comes 20 steps into a new game, while the
        // opening still moves the camera.
        player.Until(() => designer.Get<com.tessarunvald.game.FSM>(COMs.GameFSM).state == com.tessarunvald.game.FSM.States.OB);
        Edits();
        designer.Send(new ModeSelection(rna.tessarunvald.GameplayParameter.Modes.Game));
        player.Step(20);
        Edits();

        void Edits()
        {
            designer.Send(new ModeSelection(rna.tessarunvald.GameplayParameter.Modes.Edit));
            player.Wait(2);
            // Stands for the whole course being in view: every target, projected to the screen,
            // must lie within the safe area.
            foreach (var target in designer.Course.GetPieces().targets)
                Assert.True(Screen.SafeArea.Contains(designer.Tile(target.point.x, target.point.z)));
        }
    }

    [Fact]
    public void A_frame_toggles_the_visible_pieces_and_a_cancelled_move_leaves_no_trace()
    {
        using var designer = Designer.StartEditing();
        var player = designer.Player;
        var course = designer.Course;
        player.Wait(1);
        var tree = designer.Get<ObstacleSelector>(COMs.UIObstacleSelector).rows.First(row => row.name == "newtree").id;
        designer.Send(new PostedObstacle(new(25, 0, 22), Directions.North, tree));
        player.Tap("ok");
        var before = designer.Bytes();
        designer.Choose("select");

        // World 50, 44 is tile 25, 22, where the tree was just placed, so the frame catches one
        // land and one obstacle.
        Frame(50, 44);
        Assert.Equal((1, 1), Selected());
        // A tap elsewhere must not clear the selection. The next frame adds a second land and
        // keeps the first pair, which gives two lands and one obstacle.
        player.Tap(new Vec2(320, 300));
        Frame(46, 44);
        Assert.Equal((2, 1), Selected());
        // Switches the lands off, so the frame over a selected land changes nothing. After they
        // are switched on again, the same frame takes that land out of the selection.
        player.Tap("land");
        Frame(46, 44);
        Assert.Equal((2, 1), Selected());
        player.Tap("land");
        Frame(46, 44);
        Assert.Equal((1, 1), Selected());

        player.Tap("transformer");
        // Lifting the selected pieces counts as a second undo step after the tree. An Undo sent
        // while they are in the tool must be ignored, so lands and switches stay as they are.
        Assert.Equal((26, 2), (course.GetPieces().lands.Length, designer.Messages.undo_count));
        designer.Send(new Undo());
        Assert.Equal((26, InTool), (course.GetPieces().lands.Length, designer.Switches));
        player.Key(KeyCode.Escape);
        player.Step(4);
        // Cancelling removes the step of the lift altogether. It must not turn into something to
        // redo, or the user could redo a move that was never made.
        Assert.Equal((1, 0), (designer.Messages.undo_count, designer.Messages.redo_count));
        Assert.Equal(before, designer.Bytes());

        designer.Choose("select");
        // Hiding the obstacles this way, unlike the land button above, does not keep them out of
        // the frame: the tree is still selected and released together with its land.
        course.SetHideObstacles(true);
        Frame(50, 44);
        Assert.Equal((1, 1), Selected());
        Frame(50, 44);
        Assert.Equal((0, 0), Selected());
        course.SetHideObstacles(false);
        course.SetFilterTarget(course.GetPieces().targets[1].id, Filters.Selected, true);
        player.Tap("goal");
        player.Tap("cancel");
        // "goal" marks only the target that was selected, the second of three. The cancel
        // afterwards ends the selection but keeps the mark.
        Assert.Equal([false, true, false], course.GetPieces().targets.Select(target => target.attribute != default));
        Assert.Equal(0, course.GetPieces(Filters.Selected).count);

        (int, int) Selected() => (course.GetPieces(Filters.Selected).lands.Length, course.GetPieces(Filters.Selected).obstacles.Length);
        // Draws a box of 24 by 24 screen units around a world place at height 2.5, small enough to
        // catch the pieces of one tile.
        void Frame(double x, double z) => designer.Drag(designer.At(x, 2.5, z) - new Vec2(12, 12), designer.At(x, 2.5, z) + new Vec2(12, 12));
    }
}
