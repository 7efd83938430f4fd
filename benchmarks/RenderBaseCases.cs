/*
 * Measures two jobs of the rendering base: requesting and releasing loaded assets, and encoding 30
 * pictures as a GIF while the app keeps stepping. Both run in a windowless app. The GIF run yields
 * two figures, the longest single step and the whole duration, and each case runs the encoding
 * again and picks one of them.
 */
using System.Diagnostics;
using kx.resource;
using Zarvo.Engine;

namespace Zarvo.Benchmarks;

static class RenderBaseCases
{
    public static IEnumerable<Case> All =>
    [
        new("render_base", "asking for one of 500 loaded assets, and back", 1, "µs", Request),
        new("render_base", "GIF of 30 frames of 320 × 320: longest step", 33, "ms", () => Gif().LongestStep),
        new("render_base", "GIF of 30 frames of 320 × 320: until it is there", 1000, "ms", () => Gif().Whole),
    ];

    static double Request()
    {
        using var app = App.WithoutWindow();
        Manager.CreateResourceManager(512);
        string[] paths = [.. Enumerable.Range(0, 500).Select(i => $"Material/tessarunvald/fix/number_{i}")];
        foreach (var path in paths)
        {
            Assets.Add(path, () => new Bytes([]));
            // These first requests are not disposed, so the timed pairs of request and release
            // below work on assets that are already in use.
            Api.LoadRequest<Bytes>(path, default, null);
        }
        app.Step(3);
        var time = Measure.Milliseconds(() =>
        {
            foreach (var path in paths) Api.DisposeInstance(Api.LoadRequest<Bytes>(path, default, null));
            Manager.GetInstance()!.Process();
        });
        Manager.DisposeResourceManager();
        // Milliseconds for all 500 paths become microseconds for one: 0.5 ms gives 1 µs.
        return time * 1000 / paths.Length;
    }

    static (double LongestStep, double Whole) Gif()
    {
        using var app = App.WithoutWindow();
        Worker.IsImmediate = false; // as with a window
        Texture[] frames = [.. Enumerable.Range(0, 30).Select(Frame)];
        (double LongestStep, double Whole) result = default;
        // The first round only warms up.
        for (var round = 0; round < 2; round++)
        {
            result = default;
            var isDone = false;
            var start = Stopwatch.GetTimestamp();
            // The first step counts from the same moment as the whole, so it also includes the
            // call that starts the encoding.
            var step = start;
            new gpu.GifEncoder().RenderTextureToGif(frames, (_, _) => isDone = true);
            while (true)
            {
                app.Step();
                result.LongestStep = Math.Max(result.LongestStep, Stopwatch.GetElapsedTime(step).TotalMilliseconds);
                if (isDone) break;
                Thread.Sleep(1);
                // The clock restarts after the sleep, so the longest step leaves the pause out,
                // while the whole duration includes it.
                step = Stopwatch.GetTimestamp();
            }
            result.Whole = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        return result;
    }

    /// <summary>A picture with a sky, striped turf and a moving ball, which has as many colours as a real game.</summary>
    static Texture Frame(int number)
    {
        const int size = 320;
        var texture = new Texture(size, size);
        for (var i = 0; i < size * size; i++)
        {
            // The ball's centre moves 10 pixels to the right with each picture, at a height of
            // 100. Its radius is 30, as 900 is 30 squared.
            int x = i % size, y = i / size, dx = x - number * 10, dy = y - 100;
            // The shade lies between 0 and 15 and changes from pixel to pixel. In picture 0, x =
            // 45 and y = 8 give 339 % 16 = 3, and the second stripe adds 12, so red is 115, green
            // 181 and blue 69. All three branches stay within 0 to 255.
            var shade = (x * 7 + y * 3 + number) % 16;
            var (red, green, blue) = dx * dx + dy * dy < 900 ? (250 - shade, 90 + dy, 120 + dx)
                : y > 200 ? (140 + (y - 200) / 2, 215, 255 - shade)
                : (100 + x / 40 % 2 * 12 + shade, 180 + y / 8, 66 + shade);
            texture[i] = new(red / 255f, green / 255f, blue / 255f);
        }
        return texture;
    }
}
