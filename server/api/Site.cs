namespace Zarvo.Server;

/// <summary>What all requests to one server share: its options, tables, database and relay.</summary>
sealed class Site(ServerOptions options, Rulebook book, Store store)
{
    public ServerOptions Options => options;
    public Rulebook Book => book;
    public Store Store => store;
    public RateLimits Limits { get; } = new(options.Time, areOn: options.Name != null);

    public Relay Relay => LazyInitializer.EnsureInitialized(ref field, () => new(options.Time, room => Battles.Settle(this, room)));

    /// <summary>The version of the master tables. It rises whenever a date in them changes.</summary>
    public int MasterVersion { get; set; }

    public long Now => options.Time.GetUtcNow().ToUnixTimeSeconds();
}
