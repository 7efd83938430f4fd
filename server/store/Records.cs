namespace Zarvo.Server;

/// <summary>The fewest strokes that anybody on this server has needed for a stage or a course.</summary>
static class Records
{
    public enum Kind { Stage, Course }

    public static Dictionary<int, int> All(Sql sql, Kind kind) =>
        sql.Rows("SELECT id, shots FROM records WHERE kind = ?1", row => (row.GetInt32(0), row.GetInt32(1)), (int)kind).ToDictionary();

    /// <summary>True when these strokes are the new record.</summary>
    public static bool Offer(Sql sql, Kind kind, int id, int shots) =>
        sql.Run("INSERT INTO records VALUES (?1, ?2, ?3) ON CONFLICT DO UPDATE SET shots = ?3 WHERE shots > ?3", (int)kind, id, shots) > 0;
}
