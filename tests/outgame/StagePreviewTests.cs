/*
 * Drives the preview camera and the stage viewers on a plain scene, without a stage list around
 * them. A test first calls Start, because Eye reads the camera of the active scene. It then adds
 * the component under test with Add, hands it resource paths from PathOf and steps the journey
 * until a callback or a flag tells that loading is over. The results are read from the world
 * itself: Shown finds the active root nodes named "preview-map".
 */
using com.outgame.stagepreview;
using Zarvo.Engine;
using Zarvo.Tests.journeys;
using Zarvo.Tests.shell;

namespace Zarvo.Tests.outgame;

public class StagePreviewTests
{
    static Camera Eye => kernel.Global.scenemanager!.active_scene!.camera!;
    static Node[] Shown => [.. World.Roots.Where(root => root is { Name: "preview-map", Active: true })];

    /// <summary>
    /// The camera stands at the framed distance of 40. A pinch of 0.8 leaves it at 40, so a pinch
    /// that goes too far is ignored and not cut down to the limit, which would give 10.
    /// </summary>
    [Theory]
    [InlineData(0.5f, 20), InlineData(0.8f, 40), InlineData(-0.1f, 40)]
    public void A_pinch_zooms_only_between_a_quarter_and_the_whole_of_the_framed_distance(float pinch, float distance)
    {
        using var player = Start();
        Eye.Node.Position = new(0, 0, -40);
        PreviewCamera.Zoom(Eye, Eye.Node.Position, pinch);
        Assert.Equal(-distance, Eye.Node.Position.Z);
    }

    [Theory]
    [InlineData(1), InlineData(3), InlineData(16)]
    public void A_stage_just_fits_between_the_margins(int stageId)
    {
        using var player = Start();
        var viewer = Add<StageViewer>();
        var isShown = false;
        viewer.Margins = new(Left: 20, Bottom: 444, Right: 144, Top: 296);
        viewer.SetupStageViewer(Eye, [PathOf(stageId)], [stageId]);
        viewer.ShowSingleStage(0, () => isShown = true);
        player.Until(() => isShown);
        var seen = (from drawer in Assert.Single(Shown).All<MeshDrawer>()
                    from point in drawer.Mesh?.Positions.ToArray() ?? []
                    select Eye.WorldToScreen(drawer.Node.ToWorld.Point(point))).ToArray();
        // These are the gaps between the outermost drawn points and the margins on a screen of 640
        // by 1136, with Y counted from the bottom. The margins leave a window of 476 by 396.
        var left = seen.Min(point => point.X) - 20;
        var bottom = seen.Min(point => point.Y) - 444;
        var right = 640 - 144 - seen.Max(point => point.X);
        var top = 1136 - 296 - seen.Max(point => point.Y);
        // A model that keeps its proportions fills the window in one direction only, so just the
        // smaller sum of opposite gaps has to be 0.
        Assert.Equal(0, MathF.Min(left + right, bottom + top), 1f);
        // The margins differ a little, because the trees sway.
        Assert.Equal(left, right, 12f);
        Assert.Equal(bottom, top, 12f);
    }

    [Fact]
    public void The_model_of_another_stage_is_shown_two_steps_after_the_tap()
    {
        using var player = Start();
        var viewer = Add<StageViewer>();
        var shown = 0;
        viewer.SetupStageViewer(Eye, [PathOf(1), PathOf(2)], [1, 2]);
        viewer.ShowSingleStage(0, () => shown++);
        // The first stage must be finished before the steps are counted, or its loading would be
        // counted too.
        player.Until(() => shown == 1);
        var tapped = Time.Steps;
        viewer.ShowSingleStage(1, () => shown++);
        player.Until(() => shown == 2);
        Assert.InRange(Time.Steps - tapped, 1, 2);
    }

    [Fact]
    public void A_level_that_cannot_be_loaded_is_reported_and_shows_no_model()
    {
        using var player = Start();
        player.Expect("nowhere");
        var viewer = Add<StageViewer>();
        var reports = 0;
        viewer.SetupStageViewer(Eye, [PathOf(1), "nowhere", null], [1, 2, 3]);
        // The callback comes for a failed path and for null as well, so a caller never waits in
        // vain. The count of 0 also shows that the model of stage 1 has gone.
        foreach (var (index, models) in (ReadOnlySpan<(int, int)>)[(0, 1), (1, 0), (2, 0)])
        {
            viewer.ShowSingleStage(index, () => reports++);
            player.Until(() => reports == index + 1);
            Assert.Equal(models, Shown.Length);
        }
    }

    [Fact]
    public void The_battle_carousel_slides_each_stage_into_the_middle_in_turn()
    {
        using var player = Start();
        var carousel = Add<com.outgame.stagepreview.battle.Base>();
        Assert.False(carousel.SetStagePathList([PathOf(1), PathOf(2)]));
        Assert.True(carousel.SetStagePathList([PathOf(1), PathOf(2), PathOf(3)]));
        player.Until(() => carousel.init_stage);
        Assert.True(carousel.Start(Eye));
        // The numbers are places in Shown, which is read anew each time and relies on the order of
        // the roots. At rate 1 the slide is over; after the swap, rate 0 must put the same model
        // in the middle at the same size, so that nothing jumps.
        foreach (var featured in (int[])[2, 0, 1])
        {
            carousel.move_rate = 1;
            player.Step();
            var slid = Shown[featured].Scale;
            carousel.OnStageSwap();
            carousel.move_rate = 0;
            player.Step();
            Assert.Equal((Vec3.Zero, slid), (Shown[featured].Position, Shown[featured].Scale));
        }
    }

    [Fact]
    public void The_turning_viewer_reports_its_loading_and_turns_two_degrees_a_second()
    {
        using var player = Start();
        var viewer = Add<Base>();
        List<bool> loading = [];
        viewer.camera = Eye;
        viewer.stage_visible = true;
        viewer.load_indicator_event_ = loading.Add;
        Assert.True(viewer.SetStagePathList([.. Enumerable.Repeat(PathOf(1), Base.MaxPreview)]) && viewer.ChangeStage(2));
        player.Until(() => loading is [true, false]);
        player.Wait(5);
        // The model starts at -45 degrees, which reads as 315. Five seconds at 2 degrees each add
        // 10, which makes 325.
        Assert.Equal(360 - 45 + 10, Assert.Single(Shown).Angles.Y, 0.2f);
    }

    static Journey Start()
    {
        var player = PlainScene.Start(scene.IDs.kTitle);
        player.Reaches(scene.IDs.kTitle);
        return player;
    }

    static T Add<T>() where T : com.Component, new() => kernel.COM.Add<T>(rna.GlobalCOM.Type.PopupSmall, true)!;
    static string PathOf(int stageId) => database.table.MStageData.GetMStageData().GetDNAInfo(new(stageId))!.resourcePath;
}
