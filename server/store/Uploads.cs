namespace Zarvo.Server;

// A replay is uploaded in three steps: the client asks for an address, sends the file there, and then saves the play, which claims the
// file. Anybody who knows the path of a replay may download it, so paths cannot be guessed.

/// <summary>The table of replay files.</summary>
static class Uploads
{
    const int SecondsToUpload = 10 * 60;
    /// <summary>How many bytes may wait to be claimed: from one address, and together.</summary>
    const int MostOfOneAddress = 8 << 20, MostTogether = 64 << 20;
    /// <summary>How many bytes are kept for good: of one player, from one address, which may register many players, and together.</summary>
    const int MostKeptOfPlayer = 4 << 20, MostKeptOfAddress = 64 << 20, MostKeptTogether = 1 << 30;

    /// <summary>Returns a ticket for uploading the replay of one play. An earlier upload for it that was never claimed is deleted.</summary>
    public static string Allow(Sql sql, int player, string play, long now)
    {
        var ticket = Secret.New();
        sql.Run("DELETE FROM uploads WHERE player = ?1 AND play = ?2 AND NOT is_claimed", player, play);
        sql.Run("INSERT INTO uploads (path, ticket, player, play, time) VALUES (?1, ?2, ?3, ?4, ?5)", Secret.New(), ticket, player, play, now);
        return ticket;
    }

    /// <summary>
    /// Stores an uploaded file. False when the ticket is unknown or too old, or when the play has been saved already. Older files that nobody
    /// has claimed give way.
    /// </summary>
    /// <param name="address">The network address that the file came from.</param>
    public static bool Put(Sql sql, string ticket, byte[] data, string address, long now)
    {
        if (sql.Run("UPDATE uploads SET data = ?2, address = ?3 WHERE ticket = ?1 AND time > ?4 AND NOT is_claimed",
            ticket, data, address, now - SecondsToUpload) == 0) return false;
        while (Bytes(sql, "is_claimed = 0 AND address = ?1", address) > MostOfOneAddress && DeleteOldest(sql, address)) { }
        // Only the address with the most bytes loses files, so that nobody can push out those of all others.
        while (Bytes(sql, "is_claimed = 0") > MostTogether && DeleteOldest(sql, FullestAddress(sql, isClaimed: false))) { }
        return true;
    }

    /// <summary>
    /// Keeps the replay of a play, and returns its path; empty when there is none. Where too much is kept, older replays give way: their plays
    /// stay, but can no longer be watched.
    /// </summary>
    public static string Claim(Sql sql, int player, string play)
    {
        var (path, address) = sql.Rows(
            "UPDATE uploads SET is_claimed = 1 WHERE player = ?1 AND play = ?2 AND data IS NOT NULL RETURNING path, address",
            row => (row.GetString(0), row[1] as string), player, play).FirstOrDefault();
        if (path == null) return "";
        while (Bytes(sql, "is_claimed = 1 AND player = ?1", player) > MostKeptOfPlayer && DeleteOldestKept(sql, player, null)) { }
        // Here too only who has the most bytes loses files: the address, and there the player.
        while (Bytes(sql, "is_claimed = 1 AND address = ?1", address) > MostKeptOfAddress && DeleteOldestKept(sql, address!)) { }
        while (Bytes(sql, "is_claimed = 1") > MostKeptTogether && DeleteOldestKept(sql, FullestAddress(sql, isClaimed: true))) { }
        // A replay of a tour gives way at once where all others are those of stages.
        return sql.Value("SELECT path FROM uploads WHERE path = ?1", path) as string ?? "";
    }

    public static byte[]? Fetch(Sql sql, string path) => (byte[]?)sql.Value("SELECT data FROM uploads WHERE path = ?1 AND is_claimed", path);

    public static void Delete(Sql sql, string path) => sql.Run("DELETE FROM uploads WHERE path = ?1", path);

    public static void DeleteUnclaimed(Sql sql, long before)
    {
        sql.Run("DELETE FROM uploads WHERE NOT is_claimed AND time < ?1", before);
        sql.Run("DELETE FROM upload_sums WHERE bytes = 0");
    }

    static long Bytes(Sql sql, string condition, params ReadOnlySpan<object?> values) =>
        sql.Number($"SELECT sum(bytes) FROM upload_sums WHERE {condition}", values);

    /// <summary>The address with the most bytes; empty for files from before addresses were stored.</summary>
    static string FullestAddress(Sql sql, bool isClaimed) =>
        (string)sql.Value("SELECT address FROM upload_sums WHERE is_claimed = ?1 GROUP BY address ORDER BY sum(bytes) DESC", isClaimed)!;

    /// <summary>Deletes a replay of the player who keeps the most bytes from an address.</summary>
    static bool DeleteOldestKept(Sql sql, string address) => DeleteOldestKept(sql,
        sql.Number("SELECT player FROM upload_sums WHERE is_claimed = 1 AND address = ?1 ORDER BY bytes DESC", address), address);

    /// <summary>Deletes a replay of a tour, which hardly anybody watches once it is over, and without one that of another play.</summary>
    /// <param name="address">Null for files from any address.</param>
    static bool DeleteOldestKept(Sql sql, long player, string? address)
    {
        var path = sql.Value(
            """
            SELECT path FROM uploads WHERE player = ?1 AND is_claimed AND ifnull(address, '') = ifnull(?2, ifnull(address, ''))
            ORDER BY play NOT LIKE 'tour %', time, rowid
            """, player, address) as string;
        if (path == null) return false;
        Delete(sql, path);
        sql.Run("UPDATE best_plays SET path = '' WHERE path = ?1 AND path <> ''", path);
        sql.Run("UPDATE tour_plays SET path = '' WHERE path = ?1 AND path <> ''", path);
        return true;
    }

    static bool DeleteOldest(Sql sql, string address) => sql.Run(
        """
        DELETE FROM uploads WHERE rowid =
            (SELECT rowid FROM uploads WHERE address IS nullif(?1, '') AND NOT is_claimed AND data IS NOT NULL ORDER BY time, rowid)
        """, address) > 0;
}
