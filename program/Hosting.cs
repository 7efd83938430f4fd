using System.Runtime.InteropServices;
using Zarvo.Content;
using Zarvo.Engine;
using Zarvo.Server;

namespace Zarvo;

/// <summary>Starts the program for playing with friends: as a server without a window, or as a game that joins one.</summary>
static class Hosting
{
    /// <summary>
    /// Handles the option --server. There is a data folder for each server, so that no server gets the login for another one. Throws
    /// <see cref="ArgumentException"/> when the address is not allowed.
    /// </summary>
    public static StartOptions Join(StartOptions options)
    {
        options = options.Take("--server", out var address);
        if (address == null) return options;
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || !(uri.Scheme == "https" || uri.Scheme == "http" && uri.IsLoopback))
            throw new ArgumentException("--server needs an address like https://HOST:7840.");
        Game.JoinedServer = uri.GetLeftPart(UriPartial.Authority);
        return options with { Data = Path.Combine(options.Data ?? Folders.UsualData, "joined", $"{Uri.EscapeDataString(uri.IdnHost)}_{uri.Port}") };
    }

    /// <summary>Runs a server until Ctrl+C. Returns the exit code.</summary>
    public static int RunServer(StartOptions options)
    {
        try
        {
            using GameServer server = new(ReadOptions(options), ShippedRules.Make);
            using ManualResetEventSlim ended = new();
            using PosixSignalRegistration interrupt = EndAt(PosixSignal.SIGINT, ended), terminate = EndAt(PosixSignal.SIGTERM, ended);
            if (server.Started.GetAwaiter().GetResult() is { } warning) Console.Error.WriteLine(warning);
            // Whoever pastes this line may stand in any folder.
            var play = Quote(Environment.GetEnvironmentVariable("ZARVO_PLAY") ?? Game.Command);
            // PowerShell takes a quoted path for a text unless this sign stands before it.
            if (play.StartsWith('"')) play = $"& {play}";
            var certificate = server.CertificateToShare;
            Console.WriteLine("Join with:");
            Console.WriteLine($"{play} --server {server.Address}{(certificate == null ? "" : $" --trust {Quote(certificate)}")}");
            if (certificate != null)
                Console.WriteLine("On another machine begin with ./play, on Windows with .\\play, and name a copy of that certificate there.");
            ended.Wait();
            return 0;
        }
        catch (Exception e) when (e is ServerStartException or ArgumentException)
        {
            Console.Error.WriteLine(e.Message);
            return e is ArgumentException ? 2 : 1;
        }
    }

    /// <summary>Writes a path as one word of a command line: of PowerShell on Windows, and of the usual shells elsewhere.</summary>
    static string Quote(string path)
    {
        if (path.All(sign => char.IsLetterOrDigit(sign) || sign == Path.DirectorySeparatorChar || ":._-".Contains(sign))) return path;
        return OperatingSystem.IsWindows() ? $"\"{path}\"" : $"'{path.Replace("'", @"'\''")}'";
    }

    static ServerOptions ReadOptions(StartOptions options)
    {
        options = options.Take("--name", out var name).Take("--port", out var portText).Take("--certificate", out var certificate);
        if (options.Rest is [_, var unknown, ..]) throw new ArgumentException($"The server knows no \"{unknown}\".");
        if (name != null && Uri.CheckHostName(name) is not (UriHostNameType.Dns or UriHostNameType.IPv4))
            throw new ArgumentException("--name needs a host name or an IPv4 address.");
        if (certificate != null && name == null) throw new ArgumentException("--certificate needs --name.");
        return new(Path.GetFullPath(Path.Combine(options.Data ?? Folders.UsualData, "host")))
        {
            Name = name, CertificateFile = certificate,
            Port = portText == null ? ServerOptions.UsualPort
                : ushort.TryParse(portText, out var port) ? port : throw new ArgumentException("--port needs a number."),
        };
    }

    static PosixSignalRegistration EndAt(PosixSignal signal, ManualResetEventSlim ended) => PosixSignalRegistration.Create(signal, context =>
    {
        context.Cancel = true;
        ended.Set();
    });
}
