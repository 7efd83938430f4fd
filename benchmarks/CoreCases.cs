/*
 * Measures a sine and the binary container, neither of which needs a running app. Write packs two
 * arrays under the tags 1 and 2, and WriteAndRead takes them out again by tag.
 */
using Zarvo.Engine;

namespace Zarvo.Benchmarks;

static class CoreCases
{
    /// <summary>
    /// Sines makes 10,000 values, so 0.1 ms for a call is 100,000 ns, or 10 ns for one sine. The
    /// garbage case takes 1024 KB off for the container itself.
    /// </summary>
    public static IEnumerable<Case> All =>
    [
        new("core", "a sine", 20, "ns", () => Measure.Milliseconds(Sines) * 1e6 / 10_000),
        new("core", "a container of 1 MB written and read", 3, "ms", () => Measure.Milliseconds(WriteAndRead)),
        new("core", "garbage of writing it, besides the container", 100, "KB", () => Measure.Garbage(() => Write()) / 1024 - 1024),
    ];

    /// <summary>
    /// Keeps the total reachable, so that the loop in Sines can't be dropped as work without a
    /// result.
    /// </summary>
    internal static float sum;

    static void Sines()
    {
        var total = 0f;
        for (var i = 0; i < 10_000; i++) total += Elementary.Sin(i * 0.37f);
        sum = total;
    }

    // As many numbers as 40,000 triangles have, like a large course.
    static readonly kx.core.math.Vector3[] points = new kx.core.math.Vector3[40_000];
    /// <summary>
    /// 568,000 bytes, which with three floats for each point (480,000 bytes) come close to 1 MB.
    /// </summary>
    static readonly int[] indices = new int[142_000];

    static byte[] Write()
    {
        var exporter = new com.file.BinaryExporter();
        exporter.Init();
        exporter.SetHeader("BENCH", 0);
        exporter.AddVector3Array(1, points);
        exporter.AddS32Array(2, indices);
        exporter.CreateBinary(out var bytes);
        return bytes;
    }

    static void WriteAndRead() => new com.file.BinaryImporter().ImportBinary("BENCH", Write(), (tag, stream) =>
        tag == 1 ? com.file.BinaryImporter.TakeVector3(stream, out _) : stream.TakeInt32Array().Length > 0);
}
