namespace Zarvo.Server;

/// <summary>Scores are the player's word. They travel masked, and are only checked for being possible.</summary>
static class Scores
{
    const int MostShots = 9999;

    public static int Unmask(int masked)
    {
        Integer value = new();
        value.SetRaw(masked);
        return value.GetComposite();
    }

    /// <summary>For a play that reached the cup.</summary>
    public static bool IsPossible(int shots, int maskedPoints, List<TechnicalPointDetail>? details) =>
        shots is >= 1 and <= MostShots && (details is { Count: > 0 }
            ? com.technicalpoint.Validator.ValidationTechnicalPoint(maskedPoints, details.Count,
                [.. details.Select(one => one.totalTechnicalPoint)]) != 0
            : Unmask(maskedPoints) == 0);
}
