/*
 * Checks how targets are drawn on a course and how they vanish, along with the arrows and hints
 * that point at them and the ability a ball wears. Most tests open the showground with a small
 * lawn, act on one renderer and step until its sequences have run. They then judge by the nodes in
 * the world: how many copies exist, whether they are drawn, and where they hang. Ground
 * coordinates are half of world coordinates, so a target at 24 stands at 48.
 */
using com.tessarunvald;
using com.tessarunvald.renderer.game;
using com.tessarunvald.renderer.level;
using kx.core.math;
using Zarvo.Content;
using Zarvo.Engine;

namespace Zarvo.Tests.render;

public class TargetRenderTests : OnShowground
{
    const uint Spare = 6, Rocket = 7;

    TargetRender Render => Get<TargetRender>(COMs.RendererLevelTarget);

    /// <summary>
    /// The render methods that move or remove a target want its tile point, not its number in the
    /// course; -1 stands for a target without one.
    /// </summary>
    int TileOf(int target) =>
        Get<com.tessarunvald.simulation.Target>(COMs.SimulationTarget).GetTargetTilePointIndex(target, out var tile) ? tile : -1;

    /// <summary>
    /// The start point gets neither, the ring both, and the spare, which can be taken but is no
    /// ring, only the shadow.
    /// </summary>
    [Theory, InlineData(Ground.Start, 0, 0), InlineData(Ground.Ring, 1, 1), InlineData(Spare, 0, 1)]
    public void Only_rings_have_a_hoop_and_only_what_can_be_taken_a_shadow(uint kind, int hoops, int shadows)
    {
        Open(ground => Lawn(ground).Target(kind, 24, 24));
        Assert.Equal((hoops, shadows), (Copies("hoop").Count, World.Find("target_shadow") == null ? 0 : 1));
    }

    [Fact]
    public void Dots_lead_from_a_target_down_to_the_ground()
    {
        Open(ground => Lawn(ground).Target(Ground.Ring, 24, 24));
        // From height 9 there is room for more dots than from 4, so the second call must also hide
        // the surplus ones.
        Assert.True(Render.SetTransformTarget(TileOf(0), new(48, 9, 48), Vector3.front, Vector3.up, 1));
        Assert.True(Render.SetTransformTarget(TileOf(0), new(48, 4, 48), Vector3.front, Vector3.up, 1));
        // Depths below the target: the first dot at 0.5, then one each 0.4. The shadow lies at
        // 2.1, that is 1.9 below the target, so a fifth dot at 2.1 below would be under it and is
        // not drawn.
        Assert.Equal([0.5f, 0.9f, 1.3f, 1.7f], Copies("guide").Where(IsDrawn).Select(dot => MathF.Round(4 - dot.Position.Y, 3)));
        Assert.Equal(2.1f, World.Find("target_shadow")!.Position.Y, 1e-4f);
    }

    [Fact]
    public void Eight_hoops_burst_in_each_attempt()
    {
        Open(ground => Enumerable.Range(0, 9).Aggregate(Lawn(ground), (course, i) => course.Target(Ground.Ring, 20 + i, 24)));
        for (var attempt = 0; attempt < 2; attempt++)
        {
            Assert.Equal(9, Copies("hoop").Count(IsDrawn));
            // Nine requests for eight bursts: the ninth is accepted as well, and its hoop
            // disappears without a burst.
            for (var target = 0; target < 9; target++) Assert.True(Render.PlayAcquiredTarget(target));
            Step(5);
            Assert.DoesNotContain(Copies("hoop"), IsDrawn);
            // A hoop that bursts is hung under a node named trans; the ninth stays outside.
            Assert.Equal(8, Copies("hoop").Count(hoop => hoop.Parent!.Name == "trans"));
            // Gives the borrowed hoops back. Without that, the second attempt would not begin with
            // nine drawn hoops.
            Render.InitialState();
            Assert.DoesNotContain(Copies("get_hoop"), IsDrawn);
        }
    }

    [Fact]
    public void A_removed_target_leaves_nothing_behind()
    {
        Open(ground => Lawn(ground).Target(Ground.Start, 22, 22).Target(Ground.Ring, 24, 24));
        // The loop that marks the ring before contact is started here, so that removal has a
        // running sequence to clear up as well.
        Assert.True(Render.GetStartPointModel(out var start) && start != null && Render.PlayPreOccupiedTarget(1));
        Assert.True(Render.RemoveTarget(TileOf(0)) && Render.RemoveTarget(TileOf(1)));
        // The nodes are looked for only after a step, which lets the removal take effect in the
        // world.
        Step();
        Assert.False(Render.GetStartPointModel(out _));
        Assert.Empty(Copies("asm_target_pre_contact_loop"));
        Assert.Empty(Copies("hoop"));
    }

    [Fact]
    public void The_tutorial_points_at_rings_and_a_refused_request_holds_up_no_other()
    {
        Open(ground => Lawn(ground).Target(Ground.Start, 22, 22).Target(Ground.Ring, 24, 24).Target(Ground.Ring, 26, 26),
            stage => stage.Set.Add<SupportGadgetGimmickPoint>(COMs.RendererGameSupportGadgetGimmickPoint));
        var arrows = Get<SupportGadgetGimmickPoint>(COMs.RendererGameSupportGadgetGimmickPoint);
        // Target 0 is the start point and is refused; ring 1 is asked for twice but gets one
        // arrow. Two arrows are left, for the rings at 24 and 26.
        foreach (var target in new[] { 0, 1, 1, 2 }) arrows.AddPoint(TileOf(target), (Vector3)Stage.TargetPlaces[target]);
        Step(2);
        Assert.Empty(Shown());
        arrows.PlayInAll();
        Step(15);
        Assert.Equal([new(48, 4.5f, 48), new Vec3(52, 4.5f, 52)], Shown());
        arrows.PlayOutAll();
        Step(15);
        Assert.Empty(Shown());

        // An arrow counts as shown by the scale of its show node, because arrows that have not
        // come in, or have gone out, still exist as copies.
        static Vec3[] Shown() =>
            [.. Copies("gimmick_point").Where(arrow => arrow.Child("show")!.Scale.X > 0.9f).Select(arrow => arrow.WorldPosition)];
    }

    [Fact]
    public void Hints_show_the_abilities_that_have_a_target_and_mark_the_goal()
    {
        Open(ground => Lawn(ground).Target(Ground.Ring, 24, 24, isGoal: true), stage =>
        {
            // The two lists run in parallel: entry 1 of the abilities belongs to point 1. The id
            // 12345 has no target, so it must be skipped together with its point, leaving the
            // rocket at (1, 2, 3).
            stage.Game.hint.ability_used_in_simulated = [[12345, ID.ScrambleID(5)]];
            stage.Game.hint.ability_point_in_simulated = [[Vector3.zero, new(1, 2, 3)]];
            stage.Set.Add<com.tessarunvald.renderer.HintAbility>(COMs.RendererHintAbility);
            stage.Set.Add<com.tessarunvald.renderer.HintGoalTarget>(COMs.RendererHintGoalTarget);
        });
        var rocket = Assert.Single(Copies("ability_rocket"));
        Assert.False(IsDrawn(rocket));
        Assert.True(Get<com.tessarunvald.renderer.HintAbility>(COMs.RendererHintAbility).Play() && IsDrawn(rocket));
        Assert.Equal((new Vec3(1, 2, 3), 0.3f), (rocket.WorldPosition, rocket.All<MeshDrawer>()[0].Material!.Colour.A));

        var goal = Get<com.tessarunvald.renderer.HintGoalTarget>(COMs.RendererHintGoalTarget);
        var ends = 0;
        goal.CompletedHintGoalTargetEvent = () => ends++;
        Assert.True(goal.Play());
        Assert.InRange(Until(() => ends > 0), 30, 31);
        // Well past the end of the sequence, the mark still idles at the goal and the end has been
        // told just once.
        Step(40);
        Assert.Equal((1, Stage.TargetPlaces[0]), (ends, Assert.Single(Copies("asm_item_idle_loop"), IsDrawn).WorldPosition));
        goal.InitialState();
        Assert.DoesNotContain(Copies("asm_item_idle_loop"), IsDrawn);
        // Restore brings the mark back without playing its entry as a new hint, so the count of
        // ends stays at 1.
        goal.Restore();
        Step(40);
        Assert.Equal(1, ends);
        Assert.Single(Copies("asm_item_idle_loop"), IsDrawn);
    }

    [Fact]
    public void A_ball_wears_the_target_of_its_ability_until_that_stops()
    {
        Open();
        // The resources are keyed by the scrambled target id 7, whereas PlayAbility and
        // StopAbility take the scrambled ability id 5; the two must not be swapped.
        var row = ID.ScrambleID(Rocket);
        var tables = Stage.Game.database;
        var model = "model/gimmick/target/ability_rocket";
        // The position in this list becomes the Motion value, so the order must match that enum:
        // appearance 0, idle_loop 1, disappear 2.
        var sequences = new[] { "appearance", "idle_loop", "disappear" }.Index().ToDictionary(
            moment => (com.ingame.TargetAbilityRender.Motion)moment.Index,
            moment => Load<kx.frontend.asm.ASM>("asm/gimmick/target/rocket/asm_ability_" + moment.Item));
        var render = new com.ingame.TargetAbilityRender();
        var ended = new List<int>();
        // Room for two users, each with a dictionary of sequences of its own; the test uses user 1
        // to tell it apart from the default 0.
        Assert.True(render.InitRender(2, tables.gimmick!, new(), new Dictionary<uint, resource.Resource<Node>> { [row] = Load<Node>(model) },
            new Dictionary<uint, resource.Resource<AnimatorController>> { [row] = Load<AnimatorController>(model + "/controller") },
            [new() { [row] = sequences }, new() { [row] = sequences }], new(Shader.Lit), null));
        render.CompleteFinishPlayASMEvent += (user, _) => ended.Add(user);
        render.InitialState();

        Assert.False(render.PlayAbility(1, 12345));
        Assert.True(render.PlayAbility(1, ID.ScrambleID(5)));
        Step(20);
        var worn = Assert.Single(Copies("ability_rocket"), IsDrawn);
        // The model has two forms, and only the worn one may have a size while the ability is
        // active.
        Assert.Equal((1, 0), (worn.Child("worn")!.Scale.X, worn.Child("trans")!.Scale.X));
        Assert.True(render.StopAbility(1, ID.ScrambleID(5)));
        // The pattern asks for exactly one report, by user 1; a second one would keep the wait
        // from ending.
        Until(() => ended is [1]);
        // Once stopped, the model hangs under the gimmick node again, off the ball, with its worn
        // form shrunk to nothing.
        Assert.Equal(("gimmick", 0), (worn.Parent!.Name, worn.Child("worn")!.Scale.X));
        render.Shutdown();

        // Steps the showground until the asset has arrived, so it can be used only after Open.
        resource.Resource<T> Load<T>(string path) where T : class
        {
            var asset = new resource.Resource<T>();
            asset.LoadRequest(path, kx.resource.ResourceErrorAction.Title);
            Until(() => !asset.IsLoading());
            return asset;
        }
    }
}
