namespace Zarvo.Server;

/// <summary>What all requests to one server share: its options, tables, database and relay.</summary>
sealed class Site(ServerOptions options, Rulebook book, Store store)
{
    /// <summary>The minute, counted from 1970, in which the latest line about a failing disk was logged.</summary>
    long loggedMinute;

    public ServerOptions Options => options;
    public Rulebook Book => book;
    public Store Store => store;
    public RateLimits Limits { get; } = new(options.Time, areOn: options.Name != null);

    public Relay Relay => LazyInitializer.EnsureInitialized(ref field, () => new(options.Time, room => Battles.Settle(this, room)));

    /// <summary>The version of the master tables. It rises whenever a date in them changes.</summary>
    public int MasterVersion { get; set; }

    public long Now => options.Time.GetUtcNow().ToUnixTimeSeconds();

    /// <summary>Logs what has failed. A disk that is full or broken gets one line a minute, since it may fail every request.</summary>
    public void LogFailure(string what, Exception e)
    {
        if (!DatabaseFile.IsFull(e)) options.Log($"The server failed {what}: {e}");
        else if (Interlocked.Exchange(ref loggedMinute, Now / 60) != Now / 60) options.Log($"The server cannot write to its disk: {e.Message}");
    }
}
