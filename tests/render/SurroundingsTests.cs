/*
 * Checks the scenery and screen effects around a course: the ring of background tiles, stands,
 * sea, sky, wind and fades. The tile test drives a locator directly with made-up level bounds,
 * while the others open the showground, step it and inspect the nodes that were created. Failures
 * of mere decoration are covered too: they must be logged without failing the component set.
 */
using com.tessarunvald;
using com.tessarunvald.renderer.game;
using kx.core.math;
using Zarvo.Content;
using Zarvo.Engine;
using static com.tessarunvald.renderer.game.BackgroundLocator;

namespace Zarvo.Tests.render;

public class SurroundingsTests : OnShowground
{
    /// <summary>
    /// The expected counts fit the size divided by 20, rounded up, plus one tile at either end: 100
    /// gives 5 + 2 = 7, 40.5 gives 3 + 2 = 5, and an empty level still gets 2 by 2.
    /// </summary>
    [Theory, InlineData(100, 60, 7, 5), InlineData(40, 40.5, 4, 5), InlineData(0, 0, 2, 2)]
    public void A_ring_of_tiles_lies_around_the_level(double width, double depth, int columns, int rows)
    {
        var game = new rna.tessarunvald.GameplayParameter();
        game.level.max = new(width, 0, depth);
        game.level.center = new(width / 2, 7, depth / 2);
        var locator = new BackgroundLocator();
        locator.Initialize(null, game, null, null, null);
        locator.GetTileSize(out var across, out var along);
        Assert.Equal((columns, rows), (across, along));
        var types = Enumerable.Range(0, across * along).Select(tile => locator.GetTileType(tile, out var type) ? type : default).ToList();
        // Tiles inside the ring have no type: for 7 by 5 tiles that is 5 * 3 = 15, and for 2 by 2
        // it is none, as all four are corners.
        Assert.Equal((4, (columns - 2) * (rows - 2)),
            (types.Count(type => type == TileTypes.Corner), types.Count(type => type == TileTypes.Unknown)));
        locator.GetWorldTileAABB(out var first, out var last);
        // The ring is centred on the level in x and z but lies at height 0, although the level's
        // centre was given height 7.
        Assert.Equal(new((float)width / 2, 0, (float)depth / 2), (first + last) / 2);
    }

    [Fact]
    public void Stands_face_the_course_and_show_one_pose_of_their_crowd_at_a_time()
    {
        Open(motif: 3);
        Assert.Equal([0, 90, -90, 180], Copies("straight").Select(stand => stand.Angles.Y));
        // A corner stand looks along its diagonal, so forward and right are added before the sum
        // is compared with the direction to the middle of the course.
        Assert.All(Copies("corner"), stand => Assert.True(Vec3.Dot(stand.Forward + stand.Right, new Vec3(48, 0, 48) - stand.Position) > 39));
        Assert.All(Copies("straight"), stand => Assert.True(IsDrawn(stand.Child("motif00000003")!) && !IsDrawn(stand.Child("motif00000001")!)));
        Assert.Equal((4, 0), Poses());
        // This change only brings the test to the start of a pose. The next wait is the measured
        // one, as it runs from one change to the other.
        Until(() => Poses() == (0, 4));
        Assert.InRange(Until(() => Poses() == (4, 0)), 30, 31);

        static (int, int) Poses() => (Copies("straight00").Count(IsDrawn), Copies("straight01").Count(IsDrawn));
    }

    [Fact]
    public void Sea_and_sky_take_the_colours_of_the_motif_and_the_sea_fits_the_course()
    {
        Open(motif: 2);
        var sea = Assert.Single(Copies("sea_plane"));
        Assert.Equal((new Vec3(48, 0, 48), new Vec3(45, 45, 45)), (sea.Position, sea.Scale));
        Assert.Equal(Motif.ClockworkHarbour.Sea, sea.Get<MeshDrawer>().Material!.Vector(Shader.Id("_Sea")));
        Assert.Equal(Motif.ClockworkHarbour.SkyTop, Copies("background")[0].All<MeshDrawer>(true).Single().Material!.Vector(Shader.Id("_SkyTop")));
    }

    [Fact]
    public void A_breeze_starts_upwind_of_the_course()
    {
        Open();
        Stage.Game.level.min = Vector3.zero;
        Stage.Game.level.max = new(40, 0, 30);
        Stage.Game.level.center = new(20, 0, 15);
        var wind = Get<Wind>(COMs.RendererGameWind);
        Assert.True(wind.PlayWind(3, Vector3.right));
        Step(2);
        var breeze = Assert.Single(Copies("breeze_mid"), IsDrawn);
        // The wind blows towards positive x, so the breeze starts 5 before the level's smallest x,
        // at the middle of its depth.
        Assert.True(breeze.Position == new Vec3(-5, 0, 15) && breeze.Forward.X > 0.999f);
        // Strength 0 is an accepted request that hides the breeze, not a refused one.
        Assert.True(wind.PlayWind(0, Vector3.right));
        Assert.False(IsDrawn(breeze));
    }

    [Fact]
    public void What_only_decorates_does_not_hold_up_a_game_when_it_fails()
    {
        using var log = new LogLines();
        // The stands and the sea do not load without the preview.
        Open(prepare: stage => stage.Set.Delete(COMs.LevelPreview));
        Assert.False(Stage.Set.IsFailed(out _));
        Assert.Contains(log, line => line.Contains(nameof(BackgroundLocator)));
        // The sea never got ready, so moving it is refused with false instead of throwing.
        Assert.False(Get<WaterHazard>(COMs.RenderWaterHazard).UpdateTransform());
    }

    [Fact]
    public void A_fade_out_stays_until_a_fade_in_has_finished()
    {
        Open(prepare: stage => stage.Set.Add<Fade>(COMs.RendererGameFade));
        var fade = Get<Fade>(COMs.RendererGameFade);
        var fadeIn = Copies("asm_fade_in").Single();
        var fadeOut = Copies("asm_fade_out").Single();
        fade.PlayFadeOut(9);
        Until(() => fade.active_player == Fade.Players.Unknown);
        // No player is active any more, yet the fade-out node stays, which keeps the screen
        // covered until a fade-in takes over.
        Assert.Equal((false, true), (fadeIn.Active, fadeOut.Active));

        // The fade-in begins during the fade-out, so the fade-out ends while the fade-in still plays.
        fade.PlayFadeOut(0);
        Step(6);
        fade.PlayFadeIn(0);
        Step(7);
        // The end of the fade-out must neither hide the fade-in nor clear active_player, which by
        // now belongs to the fade-in.
        Assert.Equal((true, Fade.Players.FadeIn), (fadeIn.Active, fade.active_player));
        Until(() => !fadeIn.Active && !fadeOut.Active);
    }
}
