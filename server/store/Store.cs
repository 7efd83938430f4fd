using System.Collections.Concurrent;
using Microsoft.Data.Sqlite;

namespace Zarvo.Server;

// One thread writes. It takes all work that waits, runs each piece under its own savepoint and commits them together. So the disk is
// flushed once for many requests. Each request is still done completely or not at all, and is only answered after the commit. Readers have
// their own connections and see the last commit.

/// <summary>The server's database.</summary>
sealed class Store : IDisposable
{
    const int MostInOneCommit = 64;
    static readonly TimeSpan untilNextTry = TimeSpan.FromSeconds(1);

    readonly string file;
    readonly BlockingCollection<Work> waiting = [];
    readonly ConcurrentBag<Sql> readers = [];
    readonly Thread writer;

    sealed record Work(Func<Sql, object?> Run, bool MayWait)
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
    /// <param name="mayWait">
    /// For a change that nobody would ask for again: while nothing can be written, as on a full disk, it is tried again before all later changes.
    /// </param>
    public async Task<T> Write<T>(Func<Sql, T> change, bool mayWait = false)
    {
        Work work = new(sql => change(sql), mayWait);
        waiting.Add(work);
        return (T)(await work.Done.Task)!;
    }

    public Task Write(Action<Sql> change, bool mayWait = false) => Write(sql =>
    {
        change(sql);
        return true;
    }, mayWait);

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

    /// <summary>Finishes the waiting work, then closes the database. What cannot be written is tried once more, and then lost.</summary>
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
        List<Work> unwritten = [];
        using (sql)
            while (waiting.TryTake(out var first, unwritten.Count > 0 ? untilNextTry : Timeout.InfiniteTimeSpan) || unwritten.Count > 0)
            {
                // These have a commit of their own, since a change that finds no room may undo all others with it.
                unwritten = Finish(unwritten);
                if (first == null) continue;
                List<Work> batch = [first];
                while (batch.Count < MostInOneCommit && waiting.TryTake(out var next)) batch.Add(next);
                unwritten.AddRange(Finish(batch));
            }

        // Returns those that have to wait.
        List<Work> Finish(List<Work> batch)
        {
            if (batch.Count > 0) Commit(sql, batch);
            List<Work> waits = [];
            foreach (var work in batch)
                if (work.Failure == null) work.Done.SetResult(work.Result);
                else if (work.MayWait && DatabaseFile.MayPass(work.Failure) && !waiting.IsCompleted) waits.Add(work);
                else work.Done.SetException(work.Failure);
            return waits;
        }
    }

    static void Commit(Sql sql, List<Work> batch)
    {
        try
        {
            sql.Run("BEGIN IMMEDIATE");
            foreach (var work in batch)
            {
                work.Failure = null;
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
        catch (SqliteException e)
        {
            // When the disk was full, SQLite may have rolled back by itself. Then this is only about the missing savepoint, and the rollback fails.
            var reason = batch.Find(work => work.Failure != null && DatabaseFile.IsFull(work.Failure))?.Failure ?? e;
            foreach (var work in batch) work.Failure = reason;
            try { sql.Run("ROLLBACK"); }
            catch (SqliteException) { }
        }
    }
}
