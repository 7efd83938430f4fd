using dna.database;
using kx.core.math;

namespace com.tessarunvald.game;

/// <summary>A scoring rule: when an event of its kind meets its condition, it awards points, a limited number of times in a game.</summary>
public sealed class TechnicalPoint
{
    /// <summary>The id of a rule that is not in the table.</summary>
    public const int kInvalidPointId = -1;

    /// <summary>The table counts these from 1.</summary>
    public enum Methods
    {
        Direct, Combo, Over, Less, Just, Ratio, Id, OverAndJust, LessAndJust,
        OverAndId, ComboAndId, IdAndId, OverAndOver, Multiple
    }

    public int point_id { get; init; } = kInvalidPointId;
    /// <summary>A key of <see cref="ScoreTarget"/>.</summary>
    public required string target { get; init; }
    public Methods method { get; init; }
    /// <summary>How often it may score in one game.</summary>
    public int pass_count { get; init; }
    public int point { get; init; }
    public double purpose_value1 { get; init; }
    public double purpose_value2 { get; init; }
    public double purpose_value3 { get; init; }
    public int not_coexist_point_id { get; init; } = kInvalidPointId;
    public int text_id { get; init; }
    public int description_text_id { get; init; }

    public static TechnicalPoint FromRow(MTechnicalPoint row) => new()
    {
        point_id = row.technicalPointId, method = (Methods)(row.method - 1), pass_count = row.passCount, point = row.point,
        target = string.Concat((row.target ?? []).TakeWhile(unit => unit != 0).Select(unit => (char)unit)),
        purpose_value1 = row.purposeValue1, purpose_value2 = row.purposeValue2, purpose_value3 = row.purposeValue3,
        not_coexist_point_id = row.notCoexistPointId, text_id = row.titleTextId, description_text_id = row.descriptionTextId,
    };

    /// <summary>The points for an event with the measured values x and y; null when the condition is not met.</summary>
    /// <param name="now_score">The total of the user whose ball caused the event.</param>
    public int? Calculate(int now_score, double x, double y)
    {
        var p1 = purpose_value1;
        var p2 = purpose_value2;
        return method switch
        {
            Methods.Direct => point,
            Methods.Combo when Combo() >= 0 => point * (Combo() + 1),
            Methods.Over or Methods.Ratio when x >= p1 => point,
            Methods.Less when x <= p1 => point,
            Methods.Just or Methods.Id when Equal(x, p1) => point,
            Methods.OverAndJust or Methods.OverAndId when x >= p1 && Equal(y, p2) => point,
            Methods.LessAndJust when x <= p1 && Equal(y, p2) => point,
            Methods.ComboAndId when Combo() >= 0 && Equal(y, p2) => point,
            Methods.IdAndId when Equal(x, p1) && Equal(y, p2) => point,
            Methods.OverAndOver when x >= p1 && y >= p2 => point,
            Methods.Multiple => (int)((float)now_score * p1 - now_score),
            _ => null,
        };

        int Combo() => (int)Scalar.Round(x) - (int)Scalar.Round(p1);
        static bool Equal(double a, double b) => Scalar.FuzzyEqual(a, b, Scalar.kEpsilon);
    }
}
