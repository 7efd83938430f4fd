using kx.core;
using Zarvo.Engine;
using DatabaseType = state.ingame.Database.DatabaseType;
using Path = kx.core.Path;

namespace com.ingame;

/// <summary>
/// Fills the game's own tables from their files, all at once. A file in the cache goes before the one that came with the game;
/// a damaged one gives way to it.
/// </summary>
public class Database : Component
{
    /// <summary>Raised once for each request; true when every table was filled.</summary>
    public event Action<bool>? FinishLoadingEvent;

    readonly Dictionary<DatabaseType, string> filepath_ = [];
    readonly List<Worker> worker_ = [];
    state.ingame.Database? database_;
    bool finished_ = true;

    public bool Init(state.ingame.Database database)
    {
        Morsk.Assert(database != null, "invalid variables");
        database_ = database;
        foreach (var type in Enum.GetValues<DatabaseType>())
            if (dna.ingame.database.Files.kPaths[(int)type] is { Length: > 0 } path) filepath_[type] = path;
        return true;
    }

    public bool RequestLoading()
    {
        Morsk.Assert(database_?.database != null, "not initialized");
        finished_ = false;
        foreach (var (type, table) in database_.database)
            if (filepath_.TryGetValue(type, out var path)) worker_.Add(new(table, path));
        return true;
    }

    public bool ValidateAll()
    {
        Morsk.Assert(database_?.database != null, "not initialized");
        foreach (var table in database_.database.Values) Morsk.Assert(table.Valid(), "invalid database");
        return true;
    }

    /// <summary>Saves all tables to the cache, which the next start reads first.</summary>
    public bool SaveAll()
    {
        if (!ValidateAll()) return false;
        foreach (var (type, table) in database_!.database!)
        {
            Morsk.Assert(table.ToBinary(out var binary), "failed to get binary");
            if (filepath_.TryGetValue(type, out var path))
                Morsk.Assert(new CacheFile().WriteAsync(Path.PathType.eTemporaryCache, path, binary, null), "failed to write");
        }
        return true;
    }

    protected override void Process()
    {
        if (finished_ || worker_.Exists(worker => worker.is_loading)) return;
        finished_ = true;
        var isWhole = worker_.TrueForAll(worker => worker.is_filled);
        worker_.Clear();
        FinishLoadingEvent?.Invoke(isWhole);
    }

    protected override void Term()
    {
        filepath_.Clear();
        worker_.Clear();
        database_ = null;
    }

    /// <summary>Fills one table, from the cache or else from the file that came with the game.</summary>
    sealed class Worker
    {
        readonly rna.ingame.Database table;
        readonly string path;

        public bool is_loading { get; private set; } = true;
        public bool is_filled { get; private set; }

        public Worker(rna.ingame.Database table, string path)
        {
            this.table = table;
            this.path = path;
            new CacheFile().ReadAsync(Path.PathType.eTemporaryCache, path, OnComplete);
        }

        void OnComplete(byte[]? bytes)
        {
            is_filled = Fill(bytes);
            if (!is_filled && Assets.ReadNow(System.IO.Path.ChangeExtension(path, null)) is { } builtIn && builtIn != bytes)
                is_filled = Fill(builtIn);
            is_loading = false;
        }

        bool Fill(byte[]? bytes)
        {
            var reason = "";
            try
            {
                if (table.Init(bytes) && table.IsPlayable())
                {
                    table.SetVersion(bytes!);
                    return true;
                }
            }
            catch (Exception e)
            {
                reason = ": " + e.Message.Split('\n')[0];
            }
            kx.Log.Error(dna.LogChannel.kDatabase, $"failed to init database {path}{reason}");
            return false;
        }
    }
}
