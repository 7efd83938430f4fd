/*
 * Loads courses into one Preview, one after the other, including two attempts that fail. Every
 * load that was accepted needs UpdateCOM calls until its state is Completed or Failed, which the
 * local Settle makes while the journey runs on.
 */
using Zarvo.Engine;
using Zarvo.Tests.journeys;
using static act.map.Preview.States;

namespace Zarvo.Tests.sequences;

public sealed class MapPreviewTests
{
    [Fact]
    public void A_course_is_built_around_the_root_and_one_that_cannot_be_fails_without_holding_up_the_next()
    {
        using var player = Journey.Start();
        player.Reaches(scene.IDs.kStartingLogo);
        var map = new act.map.Preview();
        // An empty name is refused at once, without any update.
        Assert.Equal((false, Failed), (map.RequestLoadMap(""), map.preview_state));

        // Both messages are announced before the call that causes them.
        player.Expect("not support binary");
        player.Expect("can't be played");
        map.CreatePreviewWithBinary([1, 2, 3]);
        Settle();
        Assert.Equal((Failed, false), (map.preview_state, map.created_map));

        Assert.True(map.RequestLoadMap(com.data.Stage.GetFileName(1), 2));
        Settle();
        Assert.Equal((Completed, true), (map.preview_state, map.created_map));
        Assert.True(map.GetMapRadius(out var radius) && radius > 5);
        // The mesh with the most vertices is taken for the course itself. Half the sum of its
        // corners is its centre: from -10 to 12 on one axis gives 1, and it must lie within half
        // the radius of the origin.
        var (min, max) = map.root!.All<MeshDrawer>().Where(drawer => drawer.Mesh?.Positions.Length > 0)
            .MaxBy(drawer => drawer.Mesh!.Positions.Length)!.WorldBounds;
        Assert.True((min + max).Length / 2 < radius / 2);
        Assert.False(map.has_gimmicks);
        map.RequestLoadMap("level/island");
        Settle();
        Assert.False(map.has_gimmicks);
        map.RequestLoadMap("level/drop");
        Settle();
        // The same Preview answered false for the two courses before, so the flag follows the
        // course that is loaded.
        Assert.True(map.has_gimmicks);
        map.Shutdown();

        void Settle() => player.Until(() =>
        {
            map.UpdateCOM();
            return map.preview_state is Completed or Failed;
        });
    }
}
