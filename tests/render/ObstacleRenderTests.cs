/*
 * Checks how obstacles, conveyors and bumpers are loaded, moved, destroyed, marked and hit by
 * lines of sight on a small course. A test calls Open first, often with an obstacle on the tile
 * (24, 24), and then speaks to the renderer by the obstacle's index or its tile. Step and Until
 * let loading and animation go on, and the scene nodes show the result. The rows reached through
 * Stage are the live tables, so changing one affects what is loaded later.
 */
using com.tessarunvald;
using com.tessarunvald.level;
using com.tessarunvald.renderer.level;
using dna.tessarunvald.level;
using kx.core.math;
using rna.ingame.database.gimmick;
using Zarvo.Engine;
using Row = rna.ingame.database.gimmick.Obstacle;

namespace Zarvo.Tests.render;

public class ObstacleRenderTests : OnShowground
{
    /// <summary>
    /// Looked up at each use, because Stage exists only after Open.
    /// </summary>
    ObstacleRender Render => Get<ObstacleRender>(COMs.RendererLevelObstacle);

    Row RowOf(string name) => Stage.Game.database.obstacle!.table!.Values.First(row => row.name == name);

    /// <summary>
    /// Throws when the index has no model, so a test ends at once instead of inspecting nothing.
    /// </summary>
    Node Model(int index = 0) => Render.GetSceneObject(index, out var model) ? model : throw new KeyNotFoundException();

    [Fact]
    public void An_obstacle_that_fails_or_is_removed_while_it_loads_holds_nothing_up()
    {
        using var log = new LogLines();
        Open();
        Assert.True(Render.AddObstacle(5, RowOf("dash").id, default, Vector3.front, Vector3.up, 1));
        // Index 5 is taken although its model is still loading, so a second obstacle is refused,
        // as is a negative index.
        Assert.False(Render.AddObstacle(5, RowOf("jump").id, default, Vector3.front, Vector3.up, 1));
        Assert.False(Render.AddObstacle(-1, RowOf("jump").id, default, Vector3.front, Vector3.up, 1));
        Assert.False(Render.IsInitializeObstacles());
        // Removing the obstacle also drops its pending load; otherwise the renderer would go on
        // waiting for it.
        Assert.True(Render.RemoveObstacle(5) && Render.IsInitializeObstacles());

        RowOf("jump").SafeGetModelId(1, out var model);
        Stage.Game.database.obstacle_model!.table![model].filename = "../outside.glb";
        // A file name that leads out of the folder is refused at once, and index 5 stays free for
        // the next attempt.
        Assert.False(Render.AddObstacle(5, RowOf("jump").id, default, Vector3.front, Vector3.up, 1));

        Assets.Add<Template>("model/broken", () => throw new InvalidDataException());
        Stage.Game.database.obstacle_model.table![model].filename = "model/broken.glb";
        // The template throws only when it is loaded, so adding succeeds. The failed load must
        // still count as finished, or Until would run out of steps.
        Assert.True(Render.AddObstacle(5, RowOf("jump").id, default, Vector3.front, Vector3.up, 1));
        Until(Render.IsInitializeObstacles);
    }

    [Theory, InlineData("newtree", true), InlineData("air curtain", false), InlineData("jet", true)]
    public void One_looks_through_streams_of_air_but_not_through_a_tree_or_the_fan_of_a_jet(string kind, bool hides)
    {
        Open(ground => Lawn(ground).Obstacle(kind, 24, 24));
        // The line runs through the middle of the tile, one unit above the model's origin and 20
        // units long.
        var middle = new Vec3(48, Model().WorldPosition.Y + 1, 48);
        Assert.Equal(hides, Render.IsAnyBetween(middle - new Vec3(10, 0, 0), middle + new Vec3(10, 0, 0)));
    }

    [Fact]
    public void An_obstacle_spins_quietly_and_goes_on_after_a_burn_and_a_reset()
    {
        using var log = new LogLines();
        // The row is changed in prepare so that the crate already spins when the course is ready.
        Open(ground => Lawn(ground).Obstacle("crate", 24, 24), stage =>
        {
            var crate = stage.Game.database.obstacle!.table!.Values.First(row => row.name == "crate");
            crate.type |= ObstacleTypes.AttachRenderRotationSpeed;
            crate.rotate_speed = 90;
        });
        var tile = Stage.ObstacleTiles[0];
        var crate = Model();
        Assert.True(Render.SetTransformObstacle(tile, new(48, 2, 48), Vector3.front, Vector3.up, 2.7));
        // A scale of 2.7 arrives as 2 on every axis.
        Assert.Equal(Vec3.One * 2, crate.Scale);
        // At a speed of 90 degrees a second, 30 steps are one second and a quarter turn, which
        // brings forward to where left was.
        var left = -crate.Right;
        Step(30);
        Assert.True(Vec3.Distance(left, crate.Forward) < 1e-3);

        Render.NotifyDestroyObstacle(tile);
        Step(16);
        // Fetched during the burn, because the crate wears another material after the reset.
        var burning = crate.All<MeshDrawer>()[0].Material!;
        // Half burnt after 16 steps, hidden after 16 or 17 more; by then the value is back at 0.
        Assert.Equal(0.5f, burning.Number(Shader.Id("_BurnValue")), 0.01f);
        Assert.InRange(Until(() => !IsDrawn(crate)), 16, 17);
        Assert.Equal(0, burning.Number(Shader.Id("_BurnValue")));

        // The second burning is stopped before its end.
        Render.InitialState();
        Render.NotifyDestroyObstacle(tile);
        Step(10);
        Render.InitialState();
        var before = crate.Forward;
        // With the 10 steps before the reset this goes well past the 33 at which the stopped burn
        // would have hidden the crate. The 45 steps also turn it by 135 degrees, so its direction
        // must differ.
        Step(45);
        Assert.True(IsDrawn(crate) && before != crate.Forward && crate.All<MeshDrawer>()[0].Material != burning);
        Assert.DoesNotContain(log, IsComplaint);
    }

    [Fact]
    public void A_contact_plays_the_action_and_what_cannot_burn_is_hidden_at_once()
    {
        Open(ground => Lawn(ground).Obstacle("mushroom", 24, 24));
        Assert.True(Render.NotifyContactBall(Stage.ObstacleTiles[0]));
        Until(() => Model().Child("root")!.Scale.X > 1.2f);
        Render.NotifyDestroyObstacle(Stage.ObstacleTiles[0]);
        // One step is enough here, while the crate takes more than 30 to burn.
        Step();
        Assert.False(IsDrawn(Model()));
    }

    /// <summary>
    /// 93 steps are the three seconds and three steps to spare. Five more must change nothing, and
    /// the reset must restore the exact position and rotation.
    /// </summary>
    [Theory, InlineData("flowers", "flower1"), InlineData("pinwheel", "rotate_head")]
    public void Pieces_move_for_three_seconds_and_a_reset_puts_them_back(string obstacle, string name)
    {
        Open(ground => Lawn(ground).Obstacle(obstacle, 24, 24, Directions.East));
        var piece = Model().Child(name)!;
        var rest = (piece.Position, piece.Rotation);
        Render.NotifyContactEffectObstacle(new(48, 2, 47), Vector3.front * 8, Stage.ObstacleTiles[0]);
        Step(93);
        var end = (piece.Position, piece.Rotation);
        Step(5);
        Assert.True(end != rest && end == (piece.Position, piece.Rotation));
        Render.InitialState();
        Assert.Equal(rest, (piece.Position, piece.Rotation));
    }

    [Fact]
    public void A_pinwheel_that_is_hit_again_turns_on_from_where_it_stands()
    {
        Open(ground => Lawn(ground).Obstacle("pinwheel", 24, 24));
        var head = Model().Child("rotate_head")!;
        Render.NotifyContactEffectObstacle(new(48, 2, 47), Vector3.front, Stage.ObstacleTiles[0]);
        Step(93);
        var end = head.Forward;
        Render.NotifyContactEffectObstacle(new(48, 2, 47), Vector3.front, Stage.ObstacleTiles[0]);
        Step();
        // The arrows have length one, so 0.1 allows about 6 degrees. Starting again from the rest
        // position would show as a jump.
        Assert.True(Vec3.Distance(end, head.Forward) < 0.1f);
    }

    [Fact]
    public void At_most_sixteen_obstacles_on_the_path_are_marked_each_once()
    {
        // Nine obstacles fill a row: number 8 stands on (28, 21), number 9 on (20, 22) and number
        // 16 on (27, 22), all within the lawn.
        Open(ground => Enumerable.Range(0, 17).Aggregate(Lawn(ground), (course, i) => course.Obstacle("dash", 20 + i % 9, 21 + i / 9)));
        // An index of -1 is accepted but marks nothing, and the repeated 0 adds no second mark.
        foreach (var index in new[] { -1, 0, 0 }) Assert.True(Render.NotifySampleContactBall(index));
        Assert.Single(Copies("contact_obstacle"), IsDrawn);
        for (var index = 0; index < 17; index++) Render.NotifySampleContactBall(index);
        Assert.Equal(16, Copies("contact_obstacle").Count(IsDrawn));
        Render.NotifyClearSampleContactBall();
        Assert.DoesNotContain(Copies("contact_obstacle"), IsDrawn);
    }

    /// <summary>
    /// Belts are half the segments rounded down, so a third segment adds none. The rail has 4 * 3 =
    /// 12 vertices for each segment, none of them shared.
    /// </summary>
    [Theory, InlineData(1, 0), InlineData(2, 1), InlineData(3, 1), InlineData(4, 2)]
    public void A_belt_has_a_model_for_every_two_segments_and_a_rail_four_triangles_for_each(int count, int belts)
    {
        Open(prepare: stage =>
        {
            stage.Set.Add<ConveyorRender>(COMs.RendererLevelConveyor);
            stage.Set.Add<BumperRender>(COMs.RendererLevelBumper);
        });
        Segment[] segments = [.. Enumerable.Range(0, count).Select(i => new Segment { start = new(i, 0, 0), end = new(i + 1, 0, 0) })];
        var conveyors = Get<ConveyorRender>(COMs.RendererLevelConveyor);
        Assert.True(conveyors.AttachDocumentConveyors(1, [new() { segment_count = count, segments = segments }]));
        Assert.Equal(belts, Copies("obstacle_conveyor").Count);
        // The return value is true in all four cases; only met tells whether the ray hit, which at
        // X = 2 takes the second belt.
        Assert.True(conveyors.TestHintConveyors(new(2, 5, 0), -Vector3.up, out var met));
        Assert.Equal(belts == 2, met);

        Assert.True(Get<BumperRender>(COMs.RendererLevelBumper).AttachDocumentBumpers(1, [new() { segment_count = count, segments = segments }]));
        var rail = Assert.Single(World.Roots.SelectMany(root => root.All<MeshDrawer>()), drawer => drawer.Node.Name == "bumper").Mesh!;
        Assert.Equal((12 * count, 12 * count), (rail.Positions.Length, rail.Indices(0).Length));
        // The last colour is white for an even number of segments and another for an odd one.
        Assert.Equal(count % 2 == 0, rail.Colours[^1] == Colour.White);
    }

    /// <summary>
    /// The line crosses the bumper at half the height of the eye: at 0.5 it is blocked, at 1.5 it
    /// passes over. X = 4 lies beyond the end of the segment at 2.
    /// </summary>
    [Theory, InlineData(1, 1, true), InlineData(1, 3, false), InlineData(4, 1, false)]
    public void A_bumper_hides_what_lies_low_behind_it(float x, float eyeHeight, bool hides)
    {
        Open(prepare: stage => stage.Set.Add<BumperRender>(COMs.RendererLevelBumper));
        var bumpers = Get<BumperRender>(COMs.RendererLevelBumper);
        Assert.True(bumpers.AttachDocumentBumpers(1, [new() { segment_count = 1, segments = [new(new(0, 0, 0), new(2, 0, 0))] }]));
        Assert.Equal(hides, bumpers.IsAnyBetween(new(x, eyeHeight, -1), new(x, 0, 1)));
        // Detaching must take away the obstruction as well as the mesh.
        Assert.True(bumpers.DetachMesh(0) && !bumpers.IsAnyBetween(new(x, eyeHeight, -1), new(x, 0, 1)));
    }

    [Fact]
    public void Previews_draw_obstacles_and_targets_themselves_and_each_bakes_its_own_shade()
    {
        Open(ground => Lawn(ground).Obstacle("dash", 24, 24).Conveyor((21, 21), (21, 22)).Target(1, 22, 22).Target(2, 26, 26));
        var preview = Stage.Set.Add<com.tessarunvald.level.Preview>(COMs.Level)!;
        preview.RequestCreateLevelWithBinary(Stage.File, 1);
        preview.RequestCreateRenderer();
        preview.EnableAutoRequestCreateRenderer();
        Until(() => preview.created);
        // The stage and the preview show one dash and one hoop each, although the course has two
        // targets.
        Assert.Equal((2, 2), (Copies("obstacle_dash").Count, Copies("hoop").Count));
        Assert.True(preview.TestHintConveyors(new(42, 9, 42), -Vector3.up, out var met) && met);
        var shade = Shader.Id("_Shade");
        Assert.NotSame(Get<com.tessarunvald.level.Preview>(COMs.LevelPreview).ground_material!.TextureOf(shade),
            preview.ground_material!.TextureOf(shade));

        // Emptied first, so the start point found at the end must have been set after this.
        Stage.Game.level.start_points = [];
        Stage.Set.Add<com.tessarunvald.renderer.level.Preview>(COMs.WorkspaceForLevel)!.RequestCreateLevelWithBinary(Stage.File, -1);
        Until(() => Copies("obstacle_dash").Count == 3 && Copies("hoop").Count == 3);
        Assert.Equal(44, Assert.Single(Stage.Game.level.start_points!).x);
    }
}
