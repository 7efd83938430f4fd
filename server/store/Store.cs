using System.Collections.Concurrent;

namespace Zarvo.Server;

// One thread writes. It takes all work that waits, runs each piece under a savepoint of its own, and commits them together: the disk is
// flushed once for many requests, each of them is still all or nothing, and none is answered before its commit. Readers have
// connections of their own and see the last commit.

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
        var sql = new Sql(file);
        sql.Run("PRAGMA synchronous = FULL");
        writer = new(() => WriteAll(sql)) { Name = "server store", IsBackground = true };
        writer.Start();
    }

    /// <summary>Runs on the writing thread and ends after the commit. What throws changes nothing.</summary>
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

    /// <summary>Runs on the caller's thread, and sees one state of the database throughout.</summary>
    public T Read<T>(Func<Sql, T> read)
    {
        if (!readers.TryTake(out var sql))
        {
            sql = new(file);
            sql.Run("PRAGMA query_only = 1");
        }
        sql.Run("BEGIN");
        try { return read(sql); }
        finally
        {
            sql.Run("ROLLBACK");
            readers.Add(sql);
        }
    }

    /// <summary>Finishes the work that waits.</summary>
    public void Dispose()
    {
        while (readers.TryTake(out var sql)) sql.Dispose();
        waiting.CompleteAdding();
        writer.Join();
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
            // After a full disk SQLite has rolled back by itself, and then refuses this.
            try { sql.Run("ROLLBACK"); }
            catch (Microsoft.Data.Sqlite.SqliteException) { }
        }
    }
}
