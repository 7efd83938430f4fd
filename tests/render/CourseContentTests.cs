using com.tessarunvald.renderer;
using rna.tessarunvald;
using Zarvo.Content;
using Zarvo.Engine;

namespace Zarvo.Tests.render;

public class CourseContentTests : OnShowground
{
    [Fact]
    public void Every_row_has_its_models_and_sequences_and_every_clip_finds_its_nodes()
    {
        using var log = new LogLines();
        var game = new GameplayParameter();
        IngameTables.ReferGimmicks(ref game.database);
        var tables = game.database;
        Assert.All(tables.obstacle!.table!.Values, row => Assert.NotNull(AssetPath.OfSequence(game, row.asm_hint)));
        foreach (var file in tables.obstacle_model!.table!.Values.Select(row => row.filename).Concat(tables.target_model!.table!.Values.Select(row => row.filename)))
        {
            var path = AssetPath.FromFilename(file)!;
            var animator = Assets.LoadNow<Template>(path).Create().Add(new Animator { Controller = Assets.LoadNow<AnimatorController>(path + "/controller") });
            animator.Trigger("action");
            animator.Trigger("ability_action");
        }
        foreach (var row in tables.asm!.parameters!.table!.Values)
            Assets.LoadNow<Template>(AssetPath.FromFilename(row.filepath)!).Create().Get<Animator>().Trigger("play");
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

    [Fact]
    public void The_shadow_map_takes_one_picture_for_each_request()
    {
        var (map, taken) = (World.Add(new Node("shadow map")).Add<com.map.RendererShadowMap>(), 0);
        map.TakedEvent += _ => taken++;
        Step(2);
        Assert.True(map.Take(new(10, 0, 10), 20));
        Step(3);
        Assert.Equal(1, taken);
        Assert.Equal(-130, map.light_view.Point(new(10, 0, 10)).Z, 1e-3f);
    }
}
