/*
 * Takes the capture factory from a request to its answer, once with real drawing in a hidden
 * window and once without a window, where the recording is made to fail. The factory needs
 * InitializeComponent and UpdateCOM before it gets a request, and LateUpdate in every step after
 * that. Late makes that call in the first test, and the loops make it by hand in the second.
 */
using com.capture;
using SkiaSharp;
using Zarvo.Engine;

namespace Zarvo.Tests.render_base;

public class CaptureTests
{
    [Fact]
    public void A_play_becomes_a_gif_with_its_overlay_on_every_frame()
    {
        using var layers = new Layered();
        // Filled inside App.Run and checked after it, since Run returns only once the callback has
        // called App.Quit.
        List<(bool Success, byte[]? Gif)> answers = [];
        App.Run(new() { Hidden = true, Fast = true }, () =>
        {
            var loading = Loading.Start();
            // The green dot must cover the centre of the picture but not its corner, so that pixel
            // (32, 32) shows the overlay and pixel (2, 2) the frame beneath it.
            Assets.Add("logo", () => new Template(new RectNode("", 0, 0).With(new Canvas { Mode = CanvasMode.Camera, Distance = 10 })
                .WithChildren(new RectNode("dot", 300, 300).With(new Image { Colour = new(0, 1, 0) }))));
            RenderTarget[] frames = [.. Enumerable.Range(0, 3).Select(_ => new RenderTarget(64, 64, 24))];
            for (var i = 0; i < 3; i++)
            {
                // The first one has no blue, which must not keep it from the others.
                Graphics.Target = frames[i];
                Graphics.Clear(new(1, 0, 0));
                if (i == 0) continue;
                // The quad spans y from 0 to 1, the half in which pixel (2, 2) is read later. That
                // pixel is red in frame 0 and blue in the others.
                Graphics.DrawQuad(new(Shader.Flat) { Colour = new(0, 0, 1), DepthTest = Compare.Always }, new(-1, 0, 2, 1), Rectangle.Unit);
            }
            Graphics.Target = null;
            var factory = new Factory();
            factory.InitializeComponent();
            factory.UpdateCOM();
            // Missing frames are refused without blocking the factory, whereas a running recording
            // blocks the next request.
            Assert.False(factory.RequestCreateGifAnimation("logo", null));
            Assert.True(factory.RequestCreateGifAnimation("logo", frames));
            Assert.False(factory.RequestCreateGifAnimation("logo", frames));
            factory.CompletedCreateGifAnimationCallback = (success, gif) =>
            {
                answers.Add((success, gif));
                // The next recording starts from within the callback, so the factory must already
                // be free when it calls. If it refuses, the app quits with one answer and the test
                // fails instead of hanging.
                if (answers.Count == 1 && factory.RequestCreateGifAnimation("", frames)) return;
                loading.Dispose();
                App.Quit();
            };
            World.Add(new Node("late")).Add(new Late(factory));
        });
        Assert.Equal([true, true], answers.Select(answer => answer.Success));
        using var codec = SKCodec.Create(new MemoryStream(answers[0].Gif!));
        Assert.Equal(3, codec.FrameCount);
        for (var i = 0; i < 3; i++)
        {
            using var bitmap = new SKBitmap(new SKImageInfo(64, 64, SKColorType.Rgba8888, SKAlphaType.Unpremul));
            codec.GetPixels(bitmap.Info, bitmap.GetPixels(), new(i));
            Near(new(0, 255, 0), bitmap.GetPixel(32, 32));
            Near(i == 0 ? new(255, 0, 0) : new(0, 0, 255), bitmap.GetPixel(2, 2));
        }
    }

    [Fact]
    public void A_request_that_fails_is_answered_and_makes_room_for_the_next()
    {
        using var layers = new Layered();
        using var app = App.WithoutWindow();
        using var loading = Loading.Start();
        var factory = new Factory();
        factory.InitializeComponent();
        factory.UpdateCOM();
        List<bool> answers = [];
        RenderTarget[] frames = [new(8, 8)];
        Assert.True(factory.RequestCreateGifAnimation(null, frames));
        factory.CompletedCreateGifAnimationCallback = (success, _) => answers.Add(success);
        factory.LateUpdate();
        // Destroying the factory's node interrupts the recording. The callback must then come once
        // with false, not once for each of the five steps.
        World.Find("capture-factory")!.Destroy();
        for (var i = 0; i < 5; i++)
        {
            app.Step();
            factory.LateUpdate();
        }
        Assert.Equal([false], answers);

        // The recording ends even when there is no callback.
        factory.CompletedCreateGifAnimationCallback = null;
        Assert.True(factory.RequestCreateGifAnimation(null, frames));
        for (var i = 0; i < 20; i++)
        {
            app.Step();
            factory.LateUpdate();
        }
        // Being accepted again is the only sign here that the recording without a callback has
        // ended.
        Assert.True(factory.RequestCreateGifAnimation(null, frames));
        factory.Shutdown();
    }

    /// <summary>
    /// Adds up the differences of the three channels and allows less than 40, since a GIF's palette
    /// can't hold colours exactly.
    /// </summary>
    static void Near(SKColor expected, SKColor actual) => Assert.True(
        Math.Abs(expected.Red - actual.Red) + Math.Abs(expected.Green - actual.Green) + Math.Abs(expected.Blue - actual.Blue) < 40,
            $"{expected} is not {actual}");

    sealed class Late(Factory factory) : Behaviour
    {
        protected override void LateStep() => factory.LateUpdate();
    }
}
