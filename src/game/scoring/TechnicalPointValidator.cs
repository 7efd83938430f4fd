namespace com.technicalpoint;

/// <summary>Checks the technical points of a play. The game asks before it builds a result, and the server again when it gets one.</summary>
public static class Validator
{
    /// <summary>The most points that a rule may give or take in one game.</summary>
    public const int kMaxPoint = 1_000_000;

    /// <summary>Checks that the lines are as many as claimed, each within bounds, and add up to the total; 0 when they do not.</summary>
    /// <param name="totalTechnicalPoint">Masked, as <see cref="Integer.GetRaw"/> gives it.</param>
    /// <param name="technicalPoints">The points of each line, masked too.</param>
    public static int ValidationTechnicalPoint(int totalTechnicalPoint, int technicalPointCount, int[]? technicalPoints)
    {
        if (technicalPoints?.Length != technicalPointCount) return 0;
        var points = Array.ConvertAll(technicalPoints, Unmask);
        return Array.TrueForAll(points, point => Math.Abs(point) <= kMaxPoint) && points.Sum() == Unmask(totalTechnicalPoint) ? 1 : 0;
    }

    static long Unmask(int raw)
    {
        var value = new Integer();
        value.SetRaw(raw);
        return value.GetComposite();
    }
}
