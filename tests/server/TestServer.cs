using Zarvo.Content;
using Zarvo.Server;

namespace Zarvo.Tests.server;

/// <summary>A real server on this machine, with the game's rules, an empty folder and a clock that the test moves.</summary>
sealed class TestServer : TimeProvider, IDisposable
{
    /// <summary>The time at the start, in Unix seconds: noon on a Wednesday in the middle of a month.</summary>
    public const long Beginning = 1_799_841_600, Day = 86_400;

    static readonly Lazy<apinetwork.rules.Rulebook> book = new(ShippedRules.Make);

    readonly TemporaryFolder folder = new();
    readonly Func<ServerOptions, ServerOptions>? adjust;
    readonly apinetwork.rules.Rulebook? rules;
    readonly List<string> faults = [];
    GameServer? server;
    int port;

    /// <param name="rules">Rules to use instead of the game's own, which all tests share.</param>
    public TestServer(Func<ServerOptions, ServerOptions>? adjust = null, apinetwork.rules.Rulebook? rules = null)
    {
        this.adjust = adjust;
        this.rules = rules;
        Start();
    }

    public static apinetwork.rules.Rulebook Book => book.Value;

    /// <summary>The time of the server, in Unix seconds.</summary>
    public long Now { get; set; } = Beginning;
    public string Folder => folder.Path;
    public string Address => server!.Address;

    public override DateTimeOffset GetUtcNow() => DateTimeOffset.FromUnixTimeSeconds(Now);

    /// <summary>Starts the server, or restarts it on the same port and folder. Returns its warning.</summary>
    public string? Start()
    {
        Stop();
        ServerOptions options = new(Folder) { Port = port, Time = this, Random = new(1), Log = line => { lock (faults) faults.Add(line); } };
        server = new(adjust?.Invoke(options) ?? options, () => rules ?? Book);
        port = new Uri(server.Address).Port;
        return server.Started.GetAwaiter().GetResult();
    }

    public void Stop() => server?.Dispose();

    /// <summary>Registers a new player, who is then logged in.</summary>
    public Client Join() => new Client(Address).Register();

    /// <summary>Changes a stored player directly, when getting there by playing would take too long.</summary>
    public void Change(Client client, Action<Player> change)
    {
        using Sql sql = new(Path.Combine(Folder, "server.db"));
        var player = Players.Find(sql, client.Id)!;
        change(player);
        Players.Save(sql, player);
    }

    public void Dispose()
    {
        Stop();
        folder.Dispose();
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }
}
