namespace Zarvo.Server;

/// <summary>
/// The ranking of a course (most points, then fewest strokes) or of a tour (fewest strokes, then most points). Of two equal scores the
/// earlier one is ranked higher, so no two players have the same rank.
/// </summary>
readonly record struct Leaderboard(Sql Sql, RankingFunctionType Kind, int Id)
{
    /// <summary>Stores the player's score. When it is unchanged, it keeps its time.</summary>
    public void Put(int player, int shots, int points, long time)
    {
        var (first, second) = Kind == RankingFunctionType.eTour ? TourRules.Order(shots, points) : (-points, shots);
        Sql.Run("""
            INSERT INTO scores VALUES (?1, ?2, ?3, ?4, ?5, ?6, ?7, ?8)
            ON CONFLICT DO UPDATE SET first = ?4, second = ?5, time = ?6, shots = ?7, points = ?8 WHERE (first, second) <> (?4, ?5)
            """, (int)Kind, Id, player, first, second, time, shots, points);
    }

    /// <summary>The player's rank, from 1 on; 0 without a score.</summary>
    public int RankOf(int player) => (int)Sql.Number("""
        SELECT count(*) FROM scores AS own JOIN scores AS other USING (kind, board)
        WHERE kind = ?1 AND board = ?2 AND own.player = ?3
            AND (other.first, other.second, other.time, other.player) <= (own.first, own.second, own.time, own.player)
        """, (int)Kind, Id, player);

    public List<ScoreRankingInfo> Page(int skip, int count)
    {
        var rank = skip;
        return Sql.Rows(
            "SELECT player, shots, points FROM scores WHERE kind = ?1 AND board = ?2 ORDER BY first, second, time, player LIMIT ?3 OFFSET ?4",
            row => new ScoreRankingInfo { userId = row.GetInt32(0), ranking = ++rank, shotCount = row.GetInt32(1), technicalPoint = row.GetInt32(2) },
            (int)Kind, Id, count, skip);
    }
}
