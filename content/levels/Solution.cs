namespace Zarvo.Content;

/// <summary>The strokes that solve a course: one line of solutions.txt. The cases are explained at the top of that file.</summary>
public sealed record Solution(string Course, string Case, PlannedStroke[] Strokes)
{
    public const string Par = "par", Ace = "ace", Safe = "safe", Compass = "compass", SecondStart = "second start", Wind = "wind";

    public static IReadOnlyList<Solution> Shipped => field ??= ParseAll(Source.Read("levels/solutions.txt"));

    public static List<Solution> ParseAll(string text) =>
    [
        .. from line in text.Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries)
           where !line.StartsWith('#')
           let fields = line.Split([',', ':'], StringSplitOptions.TrimEntries)
           select new Solution(fields[0], fields[1], [.. fields[2].Split(';').Select(PlannedStroke.Parse)]),
    ];

    public override string ToString() => $"{Course}, {Case}: {string.Join("; ", Strokes)}";
}
