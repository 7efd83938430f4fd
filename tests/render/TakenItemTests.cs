/*
 * Checks how items taken into a match are shown, first by ItemAppearance, which plays their entry
 * and reports its end, then by ItemEquipment, which keeps them on show until the shot or the cup.
 * The constructor builds the components in a match without a scene and drives them until they are
 * initialized. The tests then advance or notify them by hand.
 */
using com.tessarunvald;
using com.tessarunvald.renderer;
using Zarvo.Engine;
using Zarvo.Tests.simulation;

namespace Zarvo.Tests.render;

public sealed class TakenItemTests : IDisposable
{
    const int Radar = 1, BigCup = 2, Finder = 7;

    /// <summary>
    /// One user, number 0, with three items; a user or item outside this list is refused by Play.
    /// </summary>
    readonly Match match = new(prepare: match => match.Game.user.taken_item_ids = [[Radar, BigCup, Finder]]);
    readonly ItemAppearance appearance;
    readonly ItemEquipment equipment;

    public TakenItemTests()
    {
        (kernel.Global.asmmanager = new()).Init();
        match.Set.Add<com.tessarunvald.game.ItemFactory>(COMs.GameItemFactory);
        match.Set.Add<ItemModel>(COMs.RendererItemModel);
        appearance = match.Set.Add<ItemAppearance>(COMs.RendererItemAppearance)!;
        equipment = match.Set.Add<ItemEquipment>(COMs.RendererItemEquipment)!;
        // Each round steps both the application and the component set, since the components' setup
        // may wait for work that only the application's step completes.
        for (var i = 0; i < 10; i++)
        {
            App.Current.Step();
            match.Set.Process(Match.Step);
        }
        Assert.True(match.Set.IsAllInitialized());
    }

    /// <summary>
    /// The components go first, while the animation manager and the match they use still exist.
    /// </summary>
    public void Dispose()
    {
        match.Set.Terminate();
        kernel.ASM.DisposeActiveManager();
        match.Dispose();
    }

    [Fact]
    public void Every_appearance_reports_its_end()
    {
        List<int> ended = [];
        appearance.FinishedPlayEvent += (_, item) => ended.Add(item);
        Assert.False(appearance.Play(0, 9) || appearance.Play(1, Radar));
        Assert.True(appearance.Play(0, Finder) && appearance.Play(0, Radar) && appearance.Play(0, BigCup));
        // All three were requested at once, but their ends are spread out and come in the order of
        // the requests: two within 29 turns, the third by turn 31.
        for (var turn = 0; turn < 29; turn++) appearance.RealtimeUpdate(Match.Step);
        Assert.Equal([Finder, Radar], ended);
        for (var turn = 0; turn < 2; turn++) appearance.RealtimeUpdate(Match.Step);
        Assert.Equal([Finder, Radar, BigCup], ended);
    }

    [Fact]
    public void Guides_leave_with_the_shot_and_cup_items_with_the_cup()
    {
        // The finder is a taken item too, but it has nothing to arm, so only two items ride along.
        // The radar leaves at the shot, the big cup when the cup appears.
        Assert.True(equipment.Arm(0, Radar) && equipment.Arm(0, BigCup) && !equipment.Arm(0, Finder));
        Assert.Equal(2, Riding());
        equipment.NotifyStartUserShot();
        Assert.Equal(1, Riding());
        equipment.NotifyStartAppearCup();
        Assert.Equal(0, Riding());

        // Counts the active children of the animation manager's node, so it needs the manager made
        // in the constructor.
        static int Riding() => World.Find("asm-manager")!.Children.Count(node => node.Active);
    }
}
