using Zarvo.Engine;

namespace Zarvo.Benchmarks;

static class CoreCases
{
    public static IEnumerable<Case> All =>
    [
        new("core", "A sine", 20, "ns", () => Measure.Milliseconds(Sines) * 1e6 / 10_000),
    ];

    static float sum;

    static void Sines()
    {
        var total = 0f;
        for (var i = 0; i < 10_000; i++) total += Elementary.Sin(i * 0.37f);
        sum = total;
    }
}
