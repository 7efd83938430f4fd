namespace Zarvo.Tests.trials;

/// <summary>Decides how long the trials run: a short part in "./test", all in "./test soak". ZARVO_SEEDS=5-8 chooses seeds of the long run.</summary>
static class Soak
{
    public static bool IsOn { get; } = Environment.GetEnvironmentVariable("ZARVO_SOAK") == "1";

    public static int Pick(int slice, int atLength) => IsOn ? atLength : slice;

    public static TheoryData<int> Seeds(int slice, int atLength)
    {
        var range = Environment.GetEnvironmentVariable("ZARVO_SEEDS")?.Split('-').Select(int.Parse).ToArray() ?? [1, Pick(slice, atLength)];
        return [.. Enumerable.Range(range[0], range[^1] - range[0] + 1)];
    }

    public static T OneOf<T>(this Random random, IReadOnlyList<T> things) => things[random.Next(things.Count)];

    public static bool Chance(this Random random, double probability) => random.NextDouble() < probability;
}

/// <summary>A trial that only makes sense at its full length.</summary>
sealed class SoakFactAttribute : FactAttribute
{
    public SoakFactAttribute() => Skip = Soak.IsOn ? null : "It runs in \"./test soak\".";
}
