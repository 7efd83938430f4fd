/*
 * Checks that the tables, models, sequences and solid shapes of a course fit together. Two tests
 * load content while a log is recorded and fail on any complaint in it, because a clip that misses
 * its node need not throw. The others compare the drawn obstacles with the land that the
 * simulation uses, and count the pictures of the shadow map.
 */
using com.tessarunvald;
using com.tessarunvald.level;
using com.tessarunvald.renderer;
using com.tessarunvald.renderer.level;
using rna.tessarunvald;
using Zarvo.Content;
using Zarvo.Engine;

namespace Zarvo.Tests.render;

public class CourseContentTests : OnShowground
{
    [Fact]
    public void Every_row_has_its_models_and_sequences_and_every_clip_finds_its_nodes()
    {
        // The log must be listening before anything is loaded, or early complaints would be
        // missed.
        using var log = new LogLines();
        var game = new GameplayParameter();
        IngameTables.ReferGimmicks(ref game.database);
        var tables = game.database;
        Assert.All(tables.obstacle!.table!.Values, row => Assert.NotNull(AssetPath.OfSequence(game, row.asm_hint)));
        foreach (var file in tables.obstacle_model!.table!.Values.Select(row => row.filename)
            .Concat(tables.target_model!.table!.Values.Select(row => row.filename)))
        {
            var path = AssetPath.FromFilename(file)!;
            var animator = Assets.LoadNow<Template>(path).Create()
                .Add(new Animator { Controller = Assets.LoadNow<AnimatorController>(path + "/controller") });
            // Both triggers are only set here. The animators act on them during the steps below,
            // so the log may be read only after those.
            animator.Trigger("action");
            animator.Trigger("ability_action");
        }
        foreach (var row in tables.asm!.parameters!.table!.Values)
            Assets.LoadNow<Template>(AssetPath.FromFilename(row.filepath)!).Create().Get<Animator>().Trigger("play");
        // These steps serve the models and the sequences together, since all of them are in the
        // world by now.
        Step(3);
        Assert.DoesNotContain(log, IsComplaint);
    }

    [Theory, InlineData(1), InlineData(2), InlineData(3), InlineData(20001)]
    public void Every_motif_dresses_a_full_course(int motif)
    {
        using var log = new LogLines();
        Open(Gallery.GimmickScenes.Fair, motif: motif);
        Assert.DoesNotContain(log, IsComplaint);
    }

    [Theory]
    [InlineData("ramp", Directions.North, 1), InlineData("ramp", Directions.East, 2), InlineData("ramp", Directions.South, 3)]
    [InlineData("hut", Directions.West, 2), InlineData("mound", Directions.North, 1)]
    public void A_solid_obstacle_is_drawn_where_the_ball_meets_it(string name, Directions front, int size)
    {
        Open(ground => Lawn(ground).Obstacle(name, 24, 24, front, size));
        Assert.True(Get<ObstacleRender>(COMs.RendererLevelObstacle).GetSceneObject(0, out var model));
        var land = Get<com.tessarunvald.simulation.Level>(COMs.SimulationLevel);
        // Points slightly inside the edges, along the middle lines of the model's own tiles.
        (float X, float Z, float Height)[] points = name switch
        {
            "ramp" => [(-1, -0.2f, 0.1f), (-0.1f, -1.8f, 0.9f), (-1.9f, -1, 0.5f)],
            "hut" => [(-0.2f, -0.2f, 1.15f), (-0.9f, -1.8f, 1.675f), (-1.8f, -1, 1.15f)],
            _ => [(0.1f, 0.1f, 1.5f), (2, 0.1f, 0.75f), (0.1f, -2.6f, 0.3f)],
        };
        foreach (var (x, z, height) in points)
        {
            // The point is turned and moved with the model, then a ray falls on it from a height
            // of 20. On the ramp the height is half the distance along negative z, so 0.2 gives
            // 0.1 and 1.8 gives 0.9, whatever x is. The simulated land must agree within 0.02 for
            // each direction and size.
            var drawn = model.PointToWorld(new(x, height, z));
            Assert.True(land.IntersectRayToLand(new(drawn.X, 20, drawn.Z), new(0, -1, 0), out _, out var met, out _));
            Assert.Equal(drawn.Y, met.y, 0.02);
        }
    }

    [Fact]
    public void The_shadow_map_takes_one_picture_for_each_request()
    {
        var map = World.Add(new Node("shadow map")).Add<com.map.RendererShadowMap>();
        var taken = 0;
        map.TakedEvent += _ => taken++;
        Step(2);
        Assert.True(map.Take(new(10, 0, 10), 20));
        Step(3);
        // One picture in all means that the steps before the request took none, and that the
        // request was not served again in the steps after it.
        Assert.Equal(1, taken);
        Assert.Equal(-130, map.light_view.Point(new(10, 0, 10)).Z, 1e-3f);
    }
}
