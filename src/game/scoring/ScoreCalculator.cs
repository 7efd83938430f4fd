namespace com.tessarunvald.game;

/// <summary>Keeps the figures of one scoring rule through a game. It counts the events of all balls.</summary>
public sealed class ScoreCalculator(TechnicalPoint point)
{
    /// <summary>The condition is met, with these measured values; even when the rule is used up.</summary>
    public event Action<double, double, double>? ScoreCalculationPass;
    /// <summary>The rule scores, with these measured values.</summary>
    public event Action<double, double, double>? SuccessScoreCalculation;

    public TechnicalPoint point { get; } = point;
    /// <summary>How often it has scored.</summary>
    public Integer decision_count { get; private set; } = new(0);
    public Integer total_point { get; private set; } = new(0);
    public Integer latest_point { get; private set; } = new(0);
    public bool latest_success_calculate { get; private set; }

    /// <summary>Evaluates one event; true when it scores.</summary>
    public bool CalculateScore(Integer now_score, double value1, double value2, double value3)
    {
        latest_success_calculate = false;
        if (point.Calculate(now_score.GetComposite(), value1, value2) is not { } points) return false;
        ScoreCalculationPass?.Invoke(value1, value2, value3);
        if (decision_count >= point.pass_count) return false;
        SuccessScoreCalculation?.Invoke(value1, value2, value3);
        ResetCalculator(decision_count + 1, total_point + points, new(points), true);
        return true;
    }

    public void Reset() => ResetCalculator(new(0), new(0), new(0), false);

    public void ResetCalculator(Integer decision_count, Integer total_point, Integer latest_point, bool latest_success)
    {
        this.decision_count = decision_count;
        this.total_point = total_point;
        this.latest_point = latest_point;
        latest_success_calculate = latest_success;
    }
}
