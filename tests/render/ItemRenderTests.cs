/*
 * Exercises the item factory, the cup renderers and the item animations in a world without a
 * window. The cup tests begin with OpenWithCup, which opens the course and makes the cup appear;
 * Step and Until then move time on, and Copies finds the nodes to inspect. The factory test opens
 * no course and needs only the content that the base class registers. The HUD test creates its own
 * animation objects and so has to update and shut them down itself.
 */
using com.item;
using com.tessarunvald;
using com.tessarunvald.renderer;
using com.tessarunvald.renderer.game;
using kx.core.math;
using Zarvo.Engine;
using Item = com.item.Item;

namespace Zarvo.Tests.render;

public class ItemRenderTests : OnShowground
{
    [Fact]
    public void The_factory_knows_the_ids_from_one_to_nine()
    {
        var factory = new Factory();
        Assert.False(factory.CreateItem(1, out _));
        Assert.True(factory.Initialize() && !factory.Initialize());
        Assert.False(factory.CreateItem(0, out _) || factory.CreateItem(10, out _));
        // A failed creation becomes null, so the calls below throw instead of passing over a gap.
        Item[] items = [.. Enumerable.Range(1, 9).Select(id => factory.CreateItem(id, out var item) ? item : null!)];
        Assert.Equal([3, 2, 1, 7, 8, 5, 6, 4, 9], items.Select(item => (int)item.GetItemType()));
        Assert.Equal([0, 8, 0, 0, 4, 9, 11, 9, 8], items.Select(item => (int)item.GetCondition()));
        // A path may be null; OfType drops those, and the remaining ones must name a registered
        // template.
        string?[] paths = [.. items.SelectMany(item => new[]
        {
            item.GetModelPath(), item.GetHUDIdleAnimationPath(), item.GetAppearanceAnimationPath(), item.GetEquipmentAnimationPath(),
        })];
        Assert.All(paths.OfType<string>(), path => Assert.True(Assets.Has<Template>(path), path));
    }

    RenderCup OpenWithCup()
    {
        Open(prepare: stage =>
        {
            stage.Set.Add<Bigcup>(COMs.RendererBigcup);
            stage.Set.Add<VacuumCup>(COMs.RendererVacuumCup);
        });
        var cup = Get<RenderCup>(COMs.RenderCup);
        cup.AppearCup(new(48, 2, 48), Vector3.up);
        return cup;
    }

    /// <summary>
    /// With 3, turns 0, 3, 6 and so on are full steps and the two between them call RealtimeUpdate
    /// directly, so 30 turns are 10 steps and 20 direct updates. Either way the diameter must reach
    /// 1.8 after 30 turns.
    /// </summary>
    [Theory, InlineData(1), InlineData(3)]
    public void The_cup_widens_after_the_same_number_of_turns_at_any_play_rate(int turnsInAFrame)
    {
        var cup = OpenWithCup();
        var big = Get<Bigcup>(COMs.RendererBigcup);
        var turns = 0;
        var ends = 0;
        big.FinishedPlayEvent += () => ends++;
        // A second Play during the first succeeds too, yet the end is announced once.
        Assert.True(big.Play() && big.Play());
        for (; cup.GetCupDiameter(out var diameter) && diameter < 1.8; turns++)
            if (turns % turnsInAFrame == 0) Step();
            else big.RealtimeUpdate(Time.Step);
        Step(40);
        Assert.Equal((30, 1), (turns, ends));
    }

    [Fact]
    public void The_vacuum_cup_takes_the_place_of_the_cup_which_closes_behind_the_ball()
    {
        var cup = OpenWithCup();
        var plain = Copies("cup").Single();
        var vacuum = Copies("vacuumcup").Single();
        Assert.True(Get<VacuumCup>(COMs.RendererVacuumCup).Play());
        Until(() => IsDrawn(vacuum));
        // Checked at the first step that draws the vacuum cup: the plain one is already gone,
        // while the new one is still growing and not yet valid.
        Assert.True(!IsDrawn(plain) && vacuum.Scale.X < 1 && !IsDrawn(vacuum.Child("bb_pass")!) && !cup.valid_vacuumcup);
        Assert.Equal(plain.Position, vacuum.Position);
        Until(() => cup.valid_vacuumcup);
        Step(2);
        Assert.True(IsDrawn(Copies("asm_vacuumcup").Single()));

        var leave = Copies("asm_cup_leave").Single();
        leave.Find("cup/trans")!.Scale = new(1, 2, 3);
        cup.FollowScale(leave.Get<kx.frontend.asm.ASM>());
        // Y and Z change places: (1, 2, 3) becomes (1, 3, 2), and times 1.6 that is (1.6, 4.8,
        // 3.2).
        Assert.Equal(new Vec3(1, 3, 2) * 1.6f, vacuum.Scale);
        cup.NotifyRequestGoalInCupScale();
        Until(() => vacuum.Scale == Vec3.Zero);
    }

    [Fact]
    public void The_HUD_gets_an_idle_for_each_item_and_one_end_of_the_use()
    {
        Open();
        var idle = new HUDIdleAnimation();
        var use = new FirstAnimation();
        var ends = 0;
        Assert.True(!idle.Initialize(null) && idle.Initialize(new com.item.types.LongGuide()) && use.Initialize());
        Until(() =>
        {
            idle.UpdateCOM();
            use.UpdateCOM();
            return idle.IsCompletedInitialization() && use.IsCompletedInitialization();
        });
        var slot = World.Add(new Node("slot"));
        Assert.True(idle.Play(slot) && !IsDrawn(slot) && idle.SetVisible(true) && IsDrawn(slot));
        use.CompletedPlayEvent += () => ends++;
        Assert.True(use.Play() && use.Play());
        Step(30);
        Assert.Equal(1, ends);
        idle.Shutdown();
        use.Shutdown();
    }
}
