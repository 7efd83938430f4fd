/*
 * Subscribes play counters to the events of the scoring rules. Run it once, after the rules are
 * loaded: a second run would subscribe the counters again and count double.
 */
namespace com.tessarunvald.game.result;

/// <summary>Lets the scoring rules feed the counters of a play.</summary>
public static class ScoreToPlayingResultAdapter
{
    public static void SetupScoreToPlayResult(IEnumerable<ScoreCalculator> calculators, PlayCollection collection)
    {
        foreach (var calculator in calculators)
            foreach (var row in PlayDataFactory.kRows)
            {
                if (!collection.GetPlayData(row.id, out var counter)) continue;
                if (row.awards?.Contains(calculator.point.point_id) == true) calculator.SuccessScoreCalculation += counter.CalculateCount;
                // Passes go on after a rule is used up: with a pass_count of 1 and three met
                // conditions, awards count 1 and passes 3.
                if (row.passes?.Contains(calculator.point.point_id) == true) calculator.ScoreCalculationPass += counter.CalculateCount;
            }
    }
}
