namespace apinetwork.rules;

/// <summary>The ranking of tours, for client and server alike.</summary>
public static class TourRules
{
    /// <summary>The place of a day's result among others, of which the lowest is the best: fewer shots count, then more points.</summary>
    public static (int, int) Order(int shots, int points) => (shots, -points);
}
