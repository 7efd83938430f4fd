namespace Zarvo.Tests.trials;

/// <summary>
/// Decides how long the trials run: a short part in "./test", all in "./test soak". ZARVO_SEEDS chooses seeds of the long run: 5-8 the fifth to
/// the eighth, 1/4 the first of four shares of them all.
/// </summary>
static class Soak
{
    public static bool IsOn { get; } = Environment.GetEnvironmentVariable("ZARVO_SOAK") == "1";

    public static int Pick(int slice, int atLength) => IsOn ? atLength : slice;

    public static TheoryData<int> Seeds(int slice, int atLength)
    {
        var chosen = Environment.GetEnvironmentVariable("ZARVO_SEEDS") ?? $"1-{Pick(slice, atLength)}";
        var numbers = chosen.Split('-', '/').Select(int.Parse).ToArray();
        return chosen.Contains('/') ? Range((numbers[0] - 1) * atLength / numbers[1] + 1, numbers[0] * atLength / numbers[1])
            : Range(numbers[0], numbers[^1]);

        static TheoryData<int> Range(int first, int last) => [.. Enumerable.Range(first, last - first + 1)];
    }

    public static T OneOf<T>(this Random random, IReadOnlyList<T> things) => things[random.Next(things.Count)];

    public static bool Chance(this Random random, double probability) => random.NextDouble() < probability;
}

/// <summary>A trial that only makes sense at its full length.</summary>
sealed class SoakFactAttribute : FactAttribute
{
    public SoakFactAttribute() => Skip = Soak.IsOn ? null : "It runs in \"./test soak\".";
}
