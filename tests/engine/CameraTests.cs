/*
 * Checks how cameras turn world points into screen points and rays and back, how the virtual
 * screen is fitted into a window, how notices around a drawing are paired, and which boxes the
 * view leaves out. The tests run without a window on a screen of 640 by 1136, unless they call
 * Screen.Resize, so the middle is (320, 568). Screen points carry the distance from the camera as
 * their third number. Near compares points with a tolerance of 0.01.
 */
using Zarvo.Engine;

namespace Zarvo.Tests.engine;

public class CameraTests
{
    [Fact]
    public void A_point_straight_ahead_is_in_the_middle_of_the_screen()
    {
        using var app = App.WithoutWindow();
        var camera = World.Add(new Node("camera")).Add<Camera>();
        Near(new(320, 568, 10), camera.WorldToScreen(new(0, 0, 10)));
        Near(new(0, 0, 10), camera.ScreenToWorld(new(320, 568, 10)));
    }

    [Fact]
    public void A_projection_of_its_own_stays_whatever_is_set_later()
    {
        using var app = App.WithoutWindow();
        var camera = World.Add(new Node("camera")).Add<Camera>();
        float w = 640 / 4096f, h = 1136 / 4096f;
        camera.SetProjection(new(2 / w, 0, 0, 0, 0, 2 / h, 0, 0, 0, 0, -101 / 99f, -1, 0, 0, -200 / 99f, 0));
        Assert.Equal(1136, camera.WorldToScreen(new(0, 2.8014f, 10)).Y, 0.1f);
        // Has no effect while the camera has its own projection, but is remembered and counts
        // after ResetProjection.
        camera.FieldOfView = 90;
        Assert.Equal(1136, camera.WorldToScreen(new(0, 2.8014f, 10)).Y, 0.1f);
        Near(new(0.3f, 2, 7), camera.ScreenToWorld(camera.WorldToScreen(new(0.3f, 2, 7))));
        camera.ResetProjection();
        // With the angle of 90 set above, half the view is 10 high at distance 10. A height of
        // 2.8014 is thus 0.28014 of the way from the middle to the top, about 727.
        Assert.Equal(568 + 568 * 0.28014f, camera.WorldToScreen(new(0, 2.8014f, 10)).Y, 0.1f);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Rays_start_on_the_near_plane_and_hit_what_is_seen(bool isParallel)
    {
        using var app = App.WithoutWindow();
        var camera = World.Add(new Node("camera") { Position = new(3, 4, -5), Angles = new(20, 30, 0) })
            .Add(new Camera { Near = 2, IsParallel = isParallel, Viewport = new(0, 0.5f, 1, 0.5f) });
        Vec3 seen = new(4, 3, 6);
        var ray = camera.RayThrough(camera.WorldToScreen(seen).Xy);
        Assert.Equal(1, ray.Direction.Length, 1e-5f);
        // Only the part along Forward equals Near, 2. A ray's origin may lie beside the camera's
        // axis, so its plain distance from the camera can be greater.
        Assert.Equal(2, Vec3.Dot(ray.Origin - camera.Node.WorldPosition, camera.Node.Forward), 1e-3f);
        // Walking the full distance from the origin reaches the point only if the ray aims exactly
        // at it, whether the view is parallel or not.
        Near(seen, ray.At(Vec3.Distance(seen, ray.Origin)));
    }

    [Fact]
    public void The_virtual_screen_lies_in_the_middle_of_a_wider_window()
    {
        using var app = App.WithoutWindow();
        Screen.Resize(800, 1136);
        // The 640 wide screen leaves 80 on each side of the 800, so 400 becomes 320. Window rows
        // count downwards and screen rows upwards, so 284 becomes 1136 − 284 = 852.
        Assert.Equal(new(320, 852), Screen.FromWindow(new(400, 284)));
        Screen.Resize(2000, 1000);
        // The height of 1000 is the limit here: 1000 × 640 / 1136 is about 563 real pixels across,
        // while the virtual width stays 640.
        Assert.Equal((640, 563), (Screen.Width, Screen.RealWidth));
    }

    /// <summary>
    /// The virtual screen keeps the window's proportions and is the smallest that is at least 640
    /// by 1136 upright, or 1136 by 640 lying. For 540 × 1200 the width decides: 640 × 1200 / 540
    /// gives 1422. For 3840 × 2400 it gives 1136 × 2400 / 3840 = 710.
    /// </summary>
    [Theory]
    [InlineData(640, 1136, 640, 1136), InlineData(540, 1200, 640, 1422), InlineData(1000, 1000, 1136, 1136)]
    [InlineData(1136, 640, 1136, 640), InlineData(1913, 1040, 1177, 640), InlineData(3840, 2400, 1136, 710)]
    public void A_screen_that_turns_freely_fills_the_window(int windowWidth, int windowHeight, int width, int height)
    {
        using var app = App.WithoutWindow();
        Screen.AutoRotates = true;
        Screen.Resize(windowWidth, windowHeight);
        Assert.Equal((width, height), (Screen.Width, Screen.Height));
        Assert.Equal(new(0, 0, windowWidth, windowHeight), Screen.Frame);
    }

    [Fact]
    public void Each_notice_before_a_drawing_has_its_notice_after_it_whatever_the_first_one_does()
    {
        using var log = new LogLines();
        using var app = App.WithoutWindow();
        List<string> told = [];
        var node = World.Add(new Node("camera"));
        var camera = node.Add<Camera>();
        node.Add(new Listener(told));
        app.Step();
        camera.Render();
        // Step draws once and Render draws again. The second pair appears only if the first
        // "after" arrived, because that notice enables the listener again.
        Assert.Equal(["before", "after", "before", "after"], told);
    }

    /// <summary>
    /// Writes to the test's own list. Its first notice both disables it and throws, the two things
    /// that could make a renderer skip the matching second notice.
    /// </summary>
    sealed class Listener(List<string> told) : Behaviour
    {
        protected override void BeforeRender(Camera camera)
        {
            told.Add("before");
            Enabled = false;
            throw new InvalidOperationException("On purpose.");
        }

        protected override void AfterRender(Camera camera)
        {
            told.Add("after");
            Enabled = true;
        }
    }

    static void Near(Vec3 expected, Vec3 actual) => Assert.True(Vec3.Distance(expected, actual) < 0.01f, $"{expected} is not {actual}");

    [Theory]
    [InlineData(-1, 5, 1, 6, false), InlineData(50, 5, 51, 6, true), InlineData(-51, 5, -50, 6, true), InlineData(-1, -6, 1, -5, true)]
    [InlineData(-100, -1, 100, 1, false), InlineData(-1, 5000, 1, 5001, false)]
    public void Only_what_lies_wholly_beside_or_behind_the_view_is_left_out(float left, float near, float right, float far, bool isMissed)
    {
        using var app = App.WithoutWindow();
        var camera = World.Add(new Node("camera")).Add<Camera>();
        ViewVolume view = new(camera.Projection * camera.View);
        // A box from −100 to 100 around the camera reaches out on both sides but is not wholly on
        // one, so it is kept. The box 5000 ahead is kept too: distance alone leaves nothing out.
        Assert.Equal(isMissed, view.Misses((new(left, -1, near), new(right, 1, far))));
    }
}
