namespace Zarvo.Server;

/// <summary>Checks scores. The client reports them, in a masked form, and the server can only tell whether they are possible.</summary>
static class Scores
{
    const int MostShots = 9999;

    public static int Unmask(int masked)
    {
        Integer value = new();
        value.SetRaw(masked);
        return value.GetComposite();
    }

    /// <summary>Whether strokes and points are possible for a play that reached the cup.</summary>
    public static bool IsPossible(int shots, int maskedPoints, List<TechnicalPointDetail>? details) =>
        shots is >= 1 and <= MostShots && (details is { Count: > 0 }
            ? com.technicalpoint.Validator.ValidationTechnicalPoint(maskedPoints, details.Count,
                [.. details.Select(one => one.totalTechnicalPoint)]) != 0
            : Unmask(maskedPoints) == 0);
}
