/*
 * Checks the render framework, its camera, the frame capture, the surrounding materials and the
 * editor's tints without opening a course. The constructor prepares an app, the loading and an
 * empty set of components; a test adds what it needs, mostly through Start. Step then runs the set
 * before the app, so a component's work is done when the frame is drawn. Dispose takes everything
 * down in the reverse order.
 */
using com.tessarunvald;
using com.tessarunvald.level;
using com.tessarunvald.renderer;
using com.tessarunvald.renderer.effect;
using com.tessarunvald.renderer.framework;
using rna.tessarunvald;
using Zarvo.Engine;
using Framework = com.tessarunvald.renderer.framework.Framework;

namespace Zarvo.Tests.render;

public class RendererTests : IDisposable
{
    readonly App app = App.WithoutWindow(Zarvo.Content.GameContent.Add);
    readonly Loading loading = Loading.Start();
    readonly Set game = new();

    public RendererTests() => game.Initialize(new GameplayParameter(), null, null, null, null);

    public void Dispose()
    {
        game.Terminate();
        loading.Dispose();
        app.Dispose();
    }

    void Step(int count = 1)
    {
        for (var i = 0; i < count; i++)
        {
            game.Process(Time.Step);
            app.Step();
        }
    }

    com.tessarunvald.renderer.Framework Start()
    {
        var renderer = game.Add<com.tessarunvald.renderer.Framework>(COMs.RenderFramework)!;
        // The framework is initialized by the first Process, so without it the check below would
        // fail.
        game.Process(Time.Step);
        Assert.True(renderer.IsInitialized());
        return renderer;
    }

    /// <summary>
    /// The tangent of half the angle grows with the pixels. For 1136 rows it is tan(15.65°) =
    /// 0.280; times 1920 / 1136 that is 0.473, the tangent of 25.35°, half of 50.7°.
    /// </summary>
    [Theory]
    [InlineData(640, 1136, 17.9, 31.3)]
    [InlineData(1080, 1920, 29.8, 50.7)]
    public void The_view_widens_with_the_screen(float width, float height, double across, double up)
    {
        Assert.True(Framework.CalcProjection(width, height, out var projection));
        // These are the depth terms for a near plane at 1 and a far plane at 100: (100 + 1) / 99
        // and 2 * 100 * 1 / 99.
        Assert.Equal(new(0, 0, -101f / 99, -1), projection.Row(2));
        Assert.Equal(new(0, 0, -200f / 99, 0), projection.Row(3));
        Assert.Equal(across, Angle(projection.M00), 0.05);
        Assert.Equal(up, Angle(projection.M11), 0.05);
        Assert.False(Framework.CalcProjection(0, height, out _));

        double Angle(float scale) => 2 * Math.Atan(-projection.M32 / scale) * 180 / Math.PI;
    }

    [Fact]
    public void The_camera_keeps_its_view_and_hands_its_pictures_on()
    {
        var renderer = Start();
        Assert.True(renderer.GetCamera(out var camera));
        var path = camera.Node.Get<Low>();
        // Before the first frame the call succeeds but there is no picture yet.
        Assert.True(path.GetColorBuffer(out var color) && color == null);
        List<int> told = [];
        // Registered in the wrong order on purpose: callbacks before rendering run by ascending
        // number, so 5 comes before 20.
        path.AddCallbackPreRender(() => told.Add(20), 20);
        path.AddCallbackPreRender(() => told.Add(5), 5);
        path.AddCallbackPostRender(() => told.Add(0));
        Step();
        Assert.Equal([5, 20, 0], told);
        Assert.True(path.GetColorBuffer(out color));
        Assert.Equal((640, 1136), (color!.Width, color.Height));
        // The field of view may change, but the projection must stay the one calculated from the
        // size of the screen.
        camera.FieldOfView = 60;
        Framework.CalcProjection(640, 1136, out var expected);
        Assert.Equal(expected, camera.Projection);
        // The camera's movements are made for a field of view of 30 degrees.
        var middle = camera.WorldToScreen(camera.Node.WorldPosition + camera.Node.Forward * 10);
        Assert.True(Vec2.Distance(middle.Xy, new(320, 568)) < 0.01f);
    }

    [Fact]
    public void The_last_frames_of_a_game_are_kept_until_memory_runs_low()
    {
        var renderer = Start();
        Assert.True(renderer.IsSupportCapture() && renderer.GetEffect<Capture>(out _));
        renderer.GetEffect<Capture>(out var capture);
        // The order of the slots before recording, against which the rotation is measured. The
        // three steps that follow must not fill any.
        Assert.True(capture!.CreateFrames(out var untouched));
        Step(3);
        Assert.True(capture.StartCapture());
        // Every second picture is recorded, beginning with the first.
        Step(5);
        Assert.True(capture.StopCapture());
        Assert.True(capture.CreateFrames(out var frames));
        // Steps 1, 3 and 5 were recorded into the first three slots. The frames come back oldest
        // first, so those three move to the end.
        Assert.Equal([.. untouched![3..], .. untouched[..3]], frames);

        renderer.NotifyLowMemoryWarning();
        Step();
        Assert.False(renderer.IsSupportCapture() || renderer.GetEffect<Capture>(out _));
        // A second warning finds nothing left to release and must not throw.
        renderer.NotifyLowMemoryWarning();
    }

    [Fact]
    public void A_developer_can_show_the_recording_and_have_it_written()
    {
        Assert.True(Start().GetEffect<Capture>(out var capture));
        capture!.CreateFrames(out var slots);
        capture._show = capture._enable_capture = true;
        Step();
        // The switch works once and resets itself when the recording is taken over.
        Assert.False(capture._enable_capture);
        var cells = World.Find("capture_overlay")!.All<TextureImage>().ToArray();
        Assert.Equal(slots, cells.Select(cell => cell.Texture));
        // Cells are 32 wide and eight to a row, so cell 10 is in column 2 of row 1, at (64, -32).
        Assert.Equal((new Vec2(64, -32), new Vec2(32, 32)), (cells[10].Rect.Anchored, cells[10].Rect.Size));

        // The overlay disappears together with the pictures, but the file is still written.
        capture.ReleaseResource();
        Step();
        Assert.Null(World.Find("capture_overlay"));
        var path = kx.core.Path.GetRootPath(kx.core.Path.PathType.eTemporaryCache) + "capture.gif";
        // Writing takes an unknown number of frames, so the world is stepped until the file
        // exists, for at most a minute.
        Assert.True(SpinWait.SpinUntil(() =>
        {
            Step();
            return File.Exists(path);
        }, TimeSpan.FromSeconds(60)));
        using var film = SkiaSharp.SKCodec.Create(path);
        Assert.Equal((30, 320, 320), (film.FrameCount, film.Info.Width, film.Info.Height));
    }

    /// <summary>
    /// The area is given in fractions of the picture. For 640 x 1136 the square takes 640 / 1136 =
    /// 0.563 of the height, and half of the rest, 0.218, lies on either side.
    /// </summary>
    [Theory]
    [InlineData(640, 1136, 0, 0.218, 1, 0.563)]
    [InlineData(1136, 640, 0.218, 0, 0.563, 1)]
    [InlineData(500, 500, 0, 0, 1, 1)]
    public void The_middle_of_a_picture_is_kept(float width, float height, double x, double y, double across, double up)
    {
        var area = Capture.MiddleSquare(width, height);
        Assert.Equal([x, y, across, up], new double[] { area.X, area.Y, area.Width, area.Height }, (a, b) => Math.Abs(a - b) < 0.001);
    }

    [Fact]
    public void What_surrounds_a_course_has_materials_of_its_own()
    {
        var materials = game.Add<com.tessarunvald.renderer.Material>(COMs.RenderMaterial)!;
        Assert.False(materials.GetMaterial(Materials.Background, out _));
        Step(4);
        Assert.True(materials.GetMaterial(Materials.Background, out var background));
        // The renderer must hold a copy, so that changes to it don't reach the shared asset.
        Assert.NotSame(Assets.LoadNow<Zarvo.Engine.Material>("Material/tessarunvald/fix/background"), background);
    }

    /// <summary>
    /// Another wins over Selected when both are set, which is why the first case has the pale
    /// colour and not the yellow one.
    /// </summary>
    [Fact]
    public void The_editor_tints_what_is_selected_or_belongs_elsewhere()
    {
        (Filters filter, Colour colour)[] cases =
        [
            (Filters.Another | Filters.Selected, new(1, 1, 1, 0.8f)), (Filters.Selected, new(1, 0.8f, 0)), (Filters.Hide, new(1, 1, 1, 0.8f)),
            (Filters.Unknown, Colour.White),
        ];
        foreach (var (filter, colour) in cases)
        {
            Assert.True(Filter.GetColor(filter, out var found));
            Assert.Equal(colour, found);
        }
    }
}
