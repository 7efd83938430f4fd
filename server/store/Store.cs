using System.Collections.Concurrent;

namespace Zarvo.Server;

// One thread writes. It takes all work that waits, runs each piece under its own savepoint and commits them together. So the disk is
// flushed once for many requests. Each request is still done completely or not at all, and is only answered after the commit. Readers have
// their own connections and see the last commit.

/// <summary>The server's database.</summary>
sealed class Store : IDisposable
{
    const int MostInOneCommit = 64;

    readonly string file;
    readonly BlockingCollection<Work> waiting = [];
    readonly ConcurrentBag<Sql> readers = [];
    readonly Thread writer;

    sealed record Work(Func<Sql, object?> Run)
    {
        public readonly TaskCompletionSource<object?> Done = new(TaskCreationOptions.RunContinuationsAsynchronously);
        public object? Result;
        public Exception? Failure;
    }

    public Store(string file)
    {
        this.file = file;
        var sql = Connect("PRAGMA synchronous = FULL");
        writer = new(() => WriteAll(sql)) { Name = "server store", IsBackground = true };
        writer.Start();
    }

    /// <summary>Makes a change on the writing thread. The task ends after the commit. When the function throws, nothing is changed.</summary>
    public async Task<T> Write<T>(Func<Sql, T> change)
    {
        Work work = new(sql => change(sql));
        waiting.Add(work);
        return (T)(await work.Done.Task)!;
    }

    public Task Write(Action<Sql> change) => Write(sql =>
    {
        change(sql);
        return true;
    });

    /// <summary>Reads on the caller's thread. The function sees the same state of the database throughout.</summary>
    public T Read<T>(Func<Sql, T> read)
    {
        if (!readers.TryTake(out var sql)) sql = Connect("PRAGMA query_only = 1");
        sql.Run("BEGIN");
        try { return read(sql); }
        finally
        {
            sql.Run("ROLLBACK");
            readers.Add(sql);
        }
    }

    /// <summary>Finishes the waiting work, then closes the database.</summary>
    public void Dispose()
    {
        while (readers.TryTake(out var sql)) sql.Dispose();
        waiting.CompleteAdding();
        writer.Join();
    }

    Sql Connect(string setting)
    {
        Sql sql = new(file);
        sql.Run(setting);
        // The system keeps the file in memory already, so no connection needs a large cache of its own (in KB).
        sql.Run("PRAGMA cache_size = -256");
        return sql;
    }

    void WriteAll(Sql sql)
    {
        using (sql)
            foreach (var first in waiting.GetConsumingEnumerable())
            {
                List<Work> batch = [first];
                while (batch.Count < MostInOneCommit && waiting.TryTake(out var next)) batch.Add(next);
                Commit(sql, batch);
                foreach (var work in batch)
                    if (work.Failure == null) work.Done.SetResult(work.Result);
                    else work.Done.SetException(work.Failure);
            }
    }

    static void Commit(Sql sql, List<Work> batch)
    {
        try
        {
            sql.Run("BEGIN IMMEDIATE");
            foreach (var work in batch)
            {
                sql.Run("SAVEPOINT work");
                try { work.Result = work.Run(sql); }
                catch (Exception e)
                {
                    work.Failure = e;
                    sql.Run("ROLLBACK TO work");
                }
                sql.Run("RELEASE work");
            }
            sql.Run("COMMIT");
        }
        catch (Microsoft.Data.Sqlite.SqliteException e)
        {
            foreach (var work in batch) work.Failure = e;
            // When the disk was full, SQLite has already rolled back by itself, and this fails.
            try { sql.Run("ROLLBACK"); }
            catch (Microsoft.Data.Sqlite.SqliteException) { }
        }
    }
}
