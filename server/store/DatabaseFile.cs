using Microsoft.Data.Sqlite;

namespace Zarvo.Server;

/// <summary>
/// Prepares the database file when the server starts: checks it, replaces it by its copy if it is damaged, creates the tables, and makes a new copy.
/// </summary>
static class DatabaseFile
{
    /// <summary>The version of the file. It is raised when older programs could no longer use the file.</summary>
    const int Format = 1;
    const int SqliteBusy = 5, SqliteReadOnly = 8, SqliteIoError = 10, SqliteCorrupt = 11, SqliteFull = 13, SqliteCannotOpen = 14,
        SqliteNotADatabase = 26;

    const string Tables = """
        CREATE TABLE IF NOT EXISTS facts (name TEXT PRIMARY KEY, value) WITHOUT ROWID;
        CREATE TABLE IF NOT EXISTS players (
            id INTEGER PRIMARY KEY AUTOINCREMENT, uuid TEXT UNIQUE, name TEXT, character INT, country INT, record BLOB);
        CREATE TABLE IF NOT EXISTS transfers (player INTEGER PRIMARY KEY, code BLOB UNIQUE, salt BLOB, password BLOB);
        CREATE TABLE IF NOT EXISTS scores (
            kind INT, board INT, player INT, first INT, second INT, time INT, shots INT, points INT, PRIMARY KEY (kind, board, player))
            WITHOUT ROWID;
        CREATE INDEX IF NOT EXISTS ranked ON scores (kind, board, first, second, time, player, shots, points);
        CREATE TABLE IF NOT EXISTS records (kind INT, id INT, shots INT, PRIMARY KEY (kind, id)) WITHOUT ROWID;
        CREATE TABLE IF NOT EXISTS uploads (
            path TEXT PRIMARY KEY, ticket TEXT UNIQUE, player INT, play TEXT, time INT, is_claimed INT DEFAULT 0, data BLOB,
            address TEXT);
        CREATE INDEX IF NOT EXISTS uploads_of_play ON uploads (player, play);
        CREATE INDEX IF NOT EXISTS unclaimed_uploads ON uploads (address, time) WHERE NOT is_claimed;
        -- How many bytes each player has uploaded from each address. Adding up the files themselves would take longer with each of them.
        CREATE TABLE IF NOT EXISTS upload_sums (
            is_claimed INT, address TEXT, player INT, bytes INT, PRIMARY KEY (is_claimed, address, player)) WITHOUT ROWID;
        CREATE TRIGGER IF NOT EXISTS upload_changed AFTER UPDATE OF data, is_claimed ON uploads WHEN new.data IS NOT NULL BEGIN
            UPDATE upload_sums SET bytes = bytes - ifnull(length(old.data), 0)
                WHERE (is_claimed, address, player) = (old.is_claimed, ifnull(old.address, ''), old.player);
            INSERT INTO upload_sums VALUES (new.is_claimed, ifnull(new.address, ''), new.player, length(new.data))
                ON CONFLICT DO UPDATE SET bytes = bytes + excluded.bytes;
        END;
        CREATE TRIGGER IF NOT EXISTS upload_deleted AFTER DELETE ON uploads WHEN old.data IS NOT NULL BEGIN
            UPDATE upload_sums SET bytes = bytes - length(old.data)
                WHERE (is_claimed, address, player) = (old.is_claimed, ifnull(old.address, ''), old.player);
        END;
        INSERT INTO upload_sums SELECT is_claimed, ifnull(address, ''), player, sum(length(data)) FROM uploads
            WHERE data IS NOT NULL AND NOT EXISTS (SELECT 1 FROM upload_sums) GROUP BY 1, 2, 3;
        CREATE TABLE IF NOT EXISTS best_plays (
            stage INT, player INT, points INT, shots INT, character INT, path TEXT, replay_version INT, game_version TEXT, time INT,
            views INT DEFAULT 0, PRIMARY KEY (stage, player)) WITHOUT ROWID;
        CREATE INDEX IF NOT EXISTS super_plays ON best_plays (stage, points DESC, time) WHERE path <> '';
        CREATE INDEX IF NOT EXISTS new_super_plays ON best_plays (stage, time) WHERE path <> '';
        CREATE INDEX IF NOT EXISTS best_plays_by_path ON best_plays (path) WHERE path <> '';
        CREATE TABLE IF NOT EXISTS tours (id INTEGER PRIMARY KEY, is_settled INT DEFAULT 0);
        CREATE TABLE IF NOT EXISTS tour_plays (
            tour INT, player INT, day INT, stage INT, shots INT, points INT, character INT, path TEXT, game_version TEXT, is_cleared INT,
            PRIMARY KEY (tour, player, day, stage)) WITHOUT ROWID;
        CREATE INDEX IF NOT EXISTS tour_plays_by_path ON tour_plays (path) WHERE path <> '';
        """;

    /// <summary>
    /// Prepares the file, and returns a warning for the player or null. When the file is damaged and there is no good copy, it throws
    /// <see cref="ServerStartException"/> instead of starting with an empty database.
    /// </summary>
    public static string? Prepare(string file)
    {
        var copy = file + ".copy";
        string? warning = null;
        // An empty file passes every check as a new database. But if there is a copy, a server has run before, so it is damaged.
        if (File.Exists(file) ? !IsSound(file, mayBeNew: !File.Exists(copy)) : File.Exists(copy))
        {
            if (!File.Exists(copy) || !IsSound(copy, mayBeNew: false))
                throw new ServerStartException($"{file} is damaged, and there is no good copy of it.");
            foreach (var ending in (string[])["", "-wal", "-shm"])
                if (File.Exists(file + ending)) File.Move(file + ending, $"{file}.damaged{ending}", overwrite: true);
            // Moving it needs no room on the disk. A new copy is made below.
            File.Move(copy, file);
            warning = $"{file} was damaged. The copy from the last start takes its place; what was played since then is lost.";
        }

        using var sql = new Sql(file);
        if (sql.Number("PRAGMA user_version") > Format) throw new ServerStartException($"{file} was written by a newer version of the game.");
        HideFromOthers(file);
        sql.Value("PRAGMA journal_mode = WAL");
        AddMissingColumn(sql);
        sql.Run($"BEGIN; {Tables} PRAGMA user_version = {Format}; COMMIT");
        return TryCopy(sql, copy, out var failure) ? warning : $"{warning} {file} could not be copied ({failure}), so there is no new copy.".Trim();
    }

    /// <summary>Whether there was no room for a change. SQLite reports some of these cases, such as an exhausted quota, as an I/O error.</summary>
    public static bool IsFull(Exception e) => e is SqliteException { SqliteErrorCode: SqliteIoError or SqliteFull };

    /// <summary>Whether the same change may succeed later, since nothing could be written just then.</summary>
    public static bool MayPass(Exception e) =>
        IsFull(e) || e is SqliteException { SqliteErrorCode: SqliteBusy or SqliteReadOnly or SqliteCannotOpen };

    /// <summary>Says why the file cannot be used, in words for those who don't know SQLite.</summary>
    public static string Explain(Exception e) => IsFull(e) ? "The disk is full."
        : e is SqliteException { SqliteErrorCode: SqliteReadOnly or SqliteCannotOpen } ? "Nothing can be written there." : e.Message;

    /// <summary>Lets only the user who runs the server read the database and its copies, as with the key of its certificate.</summary>
    static void HideFromOthers(string file)
    {
        if (OperatingSystem.IsWindows()) return;
        foreach (var part in Directory.GetFiles(Path.GetDirectoryName(file)!, Path.GetFileName(file) + "*"))
        {
            try { File.SetUnixFileMode(part, UnixFileMode.UserRead | UnixFileMode.UserWrite); }
            // Some disks, such as memory sticks, know no rights. The game works there too.
            catch (Exception e) when (e is IOException or UnauthorizedAccessException) { }
        }
    }

    /// <summary>Adds the column that databases of older programs lack.</summary>
    static void AddMissingColumn(Sql sql)
    {
        var columns = sql.Rows("SELECT name FROM pragma_table_info('uploads')", row => row.GetString(0));
        if (columns.Count > 0 && !columns.Contains("address")) sql.Run("ALTER TABLE uploads ADD COLUMN address TEXT");
    }

    /// <summary>Replaces the copy of the database. When that fails, as on a full disk, the last copy stays.</summary>
    static bool TryCopy(Sql sql, string copy, out string failure)
    {
        var unfinished = copy + ".new";
        failure = "";
        try
        {
            DeleteUnfinished();
            // An empty file may exist already, so others cannot read the copy even while it is written.
            File.Create(unfinished).Dispose();
            HideFromOthers(unfinished);
            sql.Run("VACUUM INTO ?1", unfinished);
            File.Move(unfinished, copy, overwrite: true);
            return true;
        }
        catch (Exception e) when (e is SqliteException or IOException or UnauthorizedAccessException)
        {
            failure = Explain(e);
            // On Windows another program, such as a virus scanner, may still hold the file. Then the next start deletes it.
            try { DeleteUnfinished(); }
            catch (Exception held) when (held is IOException or UnauthorizedAccessException) { }
            return false;
        }

        void DeleteUnfinished()
        {
            File.Delete(unfinished);
            File.Delete(unfinished + "-journal");
        }
    }

    static bool IsSound(string file, bool mayBeNew)
    {
        try
        {
            using var sql = new Sql(file);
            return sql.Value("PRAGMA quick_check") is "ok" && (mayBeNew || sql.Number("PRAGMA user_version") > 0);
        }
        catch (SqliteException e) when (e.SqliteErrorCode is SqliteCorrupt or SqliteNotADatabase)
        {
            return false;
        }
    }
}
