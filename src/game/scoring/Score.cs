using com.tessarunvald.game.result;
using database.table;

namespace com.tessarunvald.game;

/// <summary>Keeps the score of every user. It is told of whatever can score, and evaluates the rules that listen to it.</summary>
public partial class Score : COM
{
    public const int kDefaultScore = 0, kCapacityQueueScore = 128;
    public const double kDefaultRate = 1;

    /// <summary>The rules of each kind of event, in the order of the table.</summary>
    readonly List<ScoreCalculator>[] score_calculators_ = [.. Enumerable.Range(0, (int)ScoreTargets.Max).Select(_ => new List<ScoreCalculator>())];
    /// <summary>The rules that have scored in the current event.</summary>
    readonly List<ScoreCalculator> queued_scores_ = new(kCapacityQueueScore);
    User[] users_ = [];
    AddScoreStatus add_score_status_;
    simulation.Ball? simulation_ball_;
    simulation.Target? simulation_target_;
    Turnbase? turnbase_;
    PlayCollection? game_result_play_collection_;

    public enum AddScoreStatus { Accept, Reject }

    /// <summary>The index of a user, the new total and the points that were added.</summary>
    public event Action<int, int, int>? UpdateScoreEvent;

    IEnumerable<ScoreCalculator> calculators => score_calculators_.SelectMany(slot => slot);

    public bool GetScore(int user_index, out int score)
    {
        score = CheckUserIndex(user_index) ? users_[user_index].score.GetComposite() : 0;
        return CheckUserIndex(user_index);
    }

    public bool SetScore(int user_index, Integer score, Integer add_score)
    {
        if (!CheckUserIndex(user_index)) return false;
        var total = users_[user_index].score = score + add_score;
        UpdateScoreEvent?.Invoke(user_index, total.GetComposite(), add_score.GetComposite());
        return true;
    }

    /// <summary>Adds points to a user's total; false once the game is completed.</summary>
    /// <param name="immediately">False holds the points back for <see cref="SettleScore"/>.</param>
    public bool AddScore(int user_index, Integer score, bool immediately)
    {
        if (!CheckUserIndex(user_index) || add_score_status_ == AddScoreStatus.Reject) return false;
        if (immediately) return SetScore(user_index, users_[user_index].score, score);
        users_[user_index].queued_score += score;
        return true;
    }

    /// <summary>Adds a rule to those of the table. False, with a line in the log, for one that could never be evaluated.</summary>
    public bool AddTechnicalPoint(TechnicalPoint point)
    {
        if (!ScoreTarget.GetTargetId(point.target, out var target)) return false;
        if (!Enum.IsDefined(point.method))
        {
            kx.Log.Error(dna.LogChannel.kCOM, $"Technical point {point.point_id} has an unknown method");
            return false;
        }
        score_calculators_[(int)target].Add(new(point));
        return true;
    }

    public override bool InitialState()
    {
        add_score_status_ = AddScoreStatus.Accept;
        for (var i = 0; i < users_.Length; i++) users_[i] = new();
        foreach (var calculator in calculators) calculator.Reset();
        return true;
    }

    protected override bool SetupPhase() =>
        AddPhase(PhaseCategories.Initialize, WaitForInitializationPhase) && AddPhase(PhaseCategories.Initialize, SetupTechnicalPointPhase);

    protected override void Shutdown()
    {
        UpdateScoreEvent = null;
        simulation_ball_ = null;
        simulation_target_ = null;
        turnbase_ = null;
        game_result_play_collection_ = null;
        users_ = [];
    }

    bool WaitForInitializationPhase(double time_step, out bool completed) => completed =
        coms.TryGet(COMs.SimulationBall, out simulation_ball_) && coms.TryGet(COMs.SimulationTarget, out simulation_target_) &&
        coms.TryGet(COMs.GameTurnbase, out turnbase_) && coms.TryGet(COMs.GameResultPlayCollection, out game_result_play_collection_);

    bool SetupTechnicalPointPhase(double time_step, out bool completed)
    {
        users_ = new User[gameplay_parameter.user.user_count];
        // A bad row is left out: the server's table must not be able to stop every game.
        foreach (var row in MTechnicalPointData.GetMTechnicalPointData().GetDNAInfoDict().Values) AddTechnicalPoint(TechnicalPoint.FromRow(row));
        ScoreToPlayingResultAdapter.SetupScoreToPlayResult(calculators, game_result_play_collection_!);
        return completed = InitialState();
    }

    bool CheckUserIndex(int user_index) => (uint)user_index < users_.Length;

    /// <summary>The figures of one user.</summary>
    sealed class User
    {
        public Integer score = new(kDefaultScore), queued_score = new(0);
        public double rate = kDefaultRate;
        /// <summary>The sums of points, by the kinds of the fixed table.</summary>
        public readonly Integer[] technical_point = [.. Enumerable.Repeat(new Integer(0), (int)rna.TechnicalPoints.Max)];
    }
}
