namespace Zarvo.Server;

/// <summary>What all requests to one server share.</summary>
sealed class Site(ServerOptions options, Rulebook book, Store store)
{
    public ServerOptions Options => options;
    public Rulebook Book => book;
    public Store Store => store;
    public RateLimits Limits { get; } = new(options.Time, areOn: options.Name != null);

    public Relay Relay => LazyInitializer.EnsureInitialized(ref field, () => new(options.Time, room => Battles.Settle(this, room)));

    /// <summary>Goes up whenever the calendar changes a master table.</summary>
    public int MasterVersion { get; set; }

    public long Now => options.Time.GetUtcNow().ToUnixTimeSeconds();
}
