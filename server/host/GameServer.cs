using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Server.Kestrel.Core;
using Microsoft.Data.Sqlite;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;
using Zarvo.Engine;

namespace Zarvo.Server;

/// <summary>
/// A running server. Its port is opened in the constructor, so its address is known at once. The rest starts on another thread, and
/// early requests wait for it.
/// </summary>
public sealed class GameServer : IDisposable
{
    const int MostSocketsOfOneAddress = 32;

    readonly ServerOptions options;
    readonly Socket listener;
    readonly ConcurrentDictionary<IPAddress, int> sockets = [];
    FolderLock? folderLock;
    Store? store;
    WebApplication? web;
    Timer? relayClock;

    /// <summary>Opens the port. Throws <see cref="ServerStartException"/> when it is taken.</summary>
    public GameServer(ServerOptions options, Func<Rulebook> makeRulebook)
    {
        this.options = options;
        listener = options.Name == null
            ? new(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp) : new(SocketType.Stream, ProtocolType.Tcp);
        try
        {
            var everywhere = listener.AddressFamily == AddressFamily.InterNetwork ? IPAddress.Any : IPAddress.IPv6Any;
            listener.Bind(new IPEndPoint(options.Name == null ? IPAddress.Loopback : everywhere, options.Port));
            listener.Listen();
        }
        catch (SocketException e)
        {
            listener.Dispose();
            throw new ServerStartException($"The server cannot listen on port {options.Port}: {e.Message}");
        }
        var port = ((IPEndPoint)listener.LocalEndPoint!).Port;
        Address = options.Name == null ? $"http://127.0.0.1:{port}" : $"https://{options.Name}:{port}";
        Started = Task.Run(() => Start(makeRulebook));
    }

    /// <summary>The address of the server: scheme, host and port.</summary>
    public string Address { get; }

    /// <summary>
    /// Ends when the server is ready. The result is a warning for the player, or null. Fails with <see cref="ServerStartException"/>.
    /// </summary>
    public Task<string?> Started { get; }

    /// <summary>The file that friends need to trust this server; null when it has not made its own certificate.</summary>
    public string? CertificateToShare => options is { Name: not null, CertificateFile: null } ? Certificates.PublicFile(options.Folder) : null;

    /// <summary>Finishes the present requests, then closes the database.</summary>
    public void Dispose() => Task.Run(async () =>
    {
        await ((Task)Started).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
        if (relayClock != null) await relayClock.DisposeAsync();
        if (web != null)
        {
            using CancellationTokenSource patience = new(TimeSpan.FromSeconds(2));
            await web.StopAsync(patience.Token);
            await web.DisposeAsync();
        }
        listener.Dispose();
        store?.Dispose();
        folderLock?.Dispose();
        web = null;
        store = null;
        relayClock = null;
    }).Wait();

    async Task<string?> Start(Func<Rulebook> makeRulebook)
    {
        var file = Path.Combine(options.Folder, "server.db");
        try
        {
            var book = makeRulebook();
            if (book.FindBrokenReferences().FirstOrDefault() is { } broken) throw new ServerStartException($"The game's tables are broken. {broken}");
            Directory.CreateDirectory(options.Folder);
            folderLock = new(options.Folder);
            var warning = DatabaseFile.Prepare(file);
            store = new(file);
            web = BuildHost(out var certificateWarning);
            Site site = new(options, book, store);
            web.UseWebSockets();
            web.Run(new HttpFront(site, web.Lifetime.ApplicationStopping).Serve);
            relayClock = new(_ => Tick(site.Relay), null, TimeSpan.FromSeconds(1), TimeSpan.FromSeconds(1));
            await web.StartAsync();
            return warning == null ? certificateWarning : $"{warning} {certificateWarning}".TrimEnd();
        }
        catch (Exception e)
        {
            // Closing the port tells waiting clients at once that nobody will answer.
            listener.Dispose();
            if (e is FolderInUseException) throw new ServerStartException(e.Message);
            if (e is IOException or UnauthorizedAccessException or SqliteException)
                throw new ServerStartException($"The server cannot use {file}: {DatabaseFile.Explain(e)}");
            throw;
        }
    }

    /// <summary>Checks the relay's deadlines. It must not throw, since an exception in a timer ends the whole program.</summary>
    void Tick(Relay relay)
    {
        try { relay.Tick(); }
        catch (Exception e) { options.Log($"The relay failed to check its deadlines: {e}"); }
    }

    WebApplication BuildHost(out string? warning)
    {
        warning = null;
        var https = options.Name == null ? null : Certificates.Load(options, out warning);
        var builder = WebApplication.CreateEmptyBuilder(new() { ContentRootPath = AppContext.BaseDirectory });
        builder.Services.AddSingleton<IHostLifetime, EndedByOwner>();
        builder.WebHost.UseKestrelCore().UseSockets(transport => transport.CreateBoundListenSocket = _ => listener).ConfigureKestrel(kestrel =>
        {
            kestrel.AddServerHeader = false;
            kestrel.Listen(listener.LocalEndPoint!, listen =>
            {
                listen.Protocols = HttpProtocols.Http1;
                if (https == null) return;
                listen.Use(LimitSockets);
                listen.UseHttps(https);
            });
        });
        return builder.Build();
    }

    ConnectionDelegate LimitSockets(ConnectionDelegate next) => async connection =>
    {
        var address = Caller.HouseholdOf(((IPEndPoint)connection.RemoteEndPoint!).Address);
        try
        {
            if (sockets.AddOrUpdate(address, 1, (_, count) => count + 1) <= MostSocketsOfOneAddress) await next(connection);
        }
        finally
        {
            sockets.AddOrUpdate(address, 0, (_, count) => count - 1);
            sockets.TryRemove(KeyValuePair.Create(address, 0));
        }
    };

    /// <summary>Keeps the web host from reacting to Ctrl+C: the program decides when its server ends.</summary>
    sealed class EndedByOwner : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken cancellation) => Task.CompletedTask;
        public Task StopAsync(CancellationToken cancellation) => Task.CompletedTask;
    }
}
