using kx.core.math;

namespace com.tessarunvald.renderer.game;

/// <summary>What the ball asks the cup in each step: is it over the opening, and does the cup pull.</summary>
public partial class RenderCup : COM
{
    rna.tessarunvald.game.Cup rna_cup_;
    /// <summary>The third column is the axis of the cup, the fourth its place.</summary>
    Matrix44 world_matrix_ = Matrix44.identity;
    /// <summary>By ball, the seconds for which it was pulled since the last aim.</summary>
    double[]? limit_times_;

    /// <summary>True inside a sphere as wide as the cup, now and after the step.</summary>
    public bool TestCirclePass(Vector3 position, Vector3 velocity, out bool test)
    {
        var reach = rna_cup_.radius * rna_cup_.radius;
        var center = world_matrix_.col3.Xyz;
        test = IsInitialized() && rna_cup_.appeared &&
            Vector3.Length2(center - position) <= reach && Vector3.Length2(center - (position + velocity)) <= reach;
        return IsInitialized();
    }

    /// <summary>The pull of a vacuum cup, towards a point below its opening.</summary>
    public bool CalcAbsorption(int ball_index, double time_step, Vector3 position, Vector3 velocity, out Vector3 absorption)
    {
        absorption = Vector3.zero;
        if (!IsInitialized()) return false;
        if (!rna_cup_.appeared || !rna_cup_.valid_vacuumcup) return true;
        if (!ValidLimitTime(ball_index)) return false;
        var gameplay = gameplay_parameter.database.gameplay!;
        var center = world_matrix_.col3.Xyz;
        if (Vector3.Distance(position, center) > gameplay.vacuum_radius) return true;
        var way = center - world_matrix_.col2.Xyz - position;
        var length = way.Length();
        if (length <= Scalar.kEpsilon) return true;
        absorption = way * (1 / length) * gameplay.vacuum_velocity;
        StepLimitTime(ball_index, time_step);
        return true;
    }

    public bool ValidLimitTime(int ball_index) =>
        limit_times_ != null && limit_times_[ball_index] < gameplay_parameter.database.gameplay!.cup_absorption_time;

    public void StepLimitTime(int ball_index, double time_step) => limit_times_![ball_index] += time_step;
    public void ResetLimitTimes() => Array.Clear(limit_times_ ?? []);

    public override bool InitialState()
    {
        rna_cup_.radius = gameplay_parameter.cup.radius;
        rna_cup_.appeared = rna_cup_.valid_vacuumcup = false;
        return true;
    }

    protected override bool SetupPhase() => AddPhase(PhaseCategories.Initialize, CreateTimeLimitPhase);

    bool CreateTimeLimitPhase(double time_step, out bool completed)
    {
        limit_times_ = new double[gameplay_parameter.capacity_ball];
        return completed = true;
    }
}
