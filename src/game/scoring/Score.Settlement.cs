using rna;

namespace com.tessarunvald.game;

// Scoring by the fixed table of feats, with points held back and paid at a rate. The game's own events use the rules instead.

public partial class Score
{
    /// <summary>The latest turns in which an aim still counts as quick, and a first shot as early.</summary>
    const uint kFastestShootTurn = 3029, kFirstShootTurn = 479;

    static readonly rna.TechnicalPoint rna_technical_point_ = CreateFixedTable();

    public bool SetRate(int user_index, double rate)
    {
        if (CheckUserIndex(user_index)) users_[user_index].rate = rate;
        return CheckUserIndex(user_index);
    }

    /// <summary>Pays every user the points held back, times the user's rate.</summary>
    public bool SettleScore()
    {
        for (var i = 0; i < users_.Length; i++)
        {
            var user = users_[i];
            AddScore(i, new((int)Math.Floor(user.rate * user.queued_score.GetComposite())), true);
            user.rate = kDefaultRate;
            user.queued_score = new(0);
        }
        return IsInitialized();
    }

    /// <summary>Adds the points to the total and to the sum of their kind.</summary>
    public bool AddScore(int user_index, TechnicalPoints technical_point, Integer score, bool immediately)
    {
        if (!AddScore(user_index, score, immediately)) return false;
        users_[user_index].technical_point[(int)technical_point] += score;
        return true;
    }

    public static bool GetTechnicalPointScore(TechnicalPoints kind, out Integer score) =>
        rna_technical_point_.GetPoint(kind, out _, out _, out score);

    public bool AddTechnicalPointScore(int user_index, TechnicalPoints kind, bool immediately) =>
        AddTechnicalPointMulScore(user_index, kind, 1, immediately);

    public bool AddTechnicalPointMulScore(int user_index, TechnicalPoints kind, int mul, bool immediately) =>
        GetTechnicalPointScore(kind, out var score) && AddScore(user_index, kind, score * mul, immediately);

    /// <summary>Rewards a quick aim; false for a slow one.</summary>
    public bool AddShotScore(int user_index, uint aiming_turn) =>
        aiming_turn <= kFastestShootTurn && AddTechnicalPointScore(user_index, TechnicalPoints.FastestShoot, true);

    /// <summary>Rewards an early first shot.</summary>
    public bool CheckAddFirstShootScore(int user_index, uint turn) =>
        IsInitialized() && ball.GetStrokeCount(user_index, out var strokes) &&
        (strokes > 1 || turn > kFirstShootTurn || AddTechnicalPointScore(user_index, TechnicalPoints.FirstShootTime, true));

    static rna.TechnicalPoint CreateFixedTable()
    {
        var table = new rna.TechnicalPoint();
        table.InitializeDummyTechnicalPoint();
        return table;
    }
}
