using Zarvo.Content;
using Zarvo.Engine;
using Zarvo.Server;

namespace Zarvo;

/// <summary>The server that runs inside the program. It starts while the logo is shown, and keeps running when the game restarts.</summary>
public sealed class BuiltInServer : Behaviour
{
    GameServer server = null!;

    /// <summary>Changes the options of the next server. The developer tools turn their storage on with it, and tests move its clock.</summary>
    public static Func<ServerOptions, ServerOptions>? Adjust { get; set; }

    /// <summary>Starts the server, and returns its address.</summary>
    public static string Start()
    {
        ServerOptions options = new(Path.Combine(Folders.Persistent, "server")) { IsBuiltIn = true, Log = line => Log.Error(line) };
        GameServer server = new(Adjust?.Invoke(options) ?? options, ShippedRules.Make);
        Platform.Quit += server.Dispose;
        World.Add(new Node("server").With(new BuiltInServer { server = server }));
        return server.Address;
    }

    protected override void Update()
    {
        if (!server.Started.IsCompleted) return;
        Enabled = false;
        if (server.Started.Exception?.InnerException is { } failure)
        {
            Log.Error(failure is ServerStartException ? failure.Message : failure.ToString());
            Platform.ShowMessage("Zarvo cannot start", failure.Message);
            App.Quit(1);
        }
        else if (server.Started.Result is { } warning)
        {
            Log.Warning(warning);
            Platform.ShowMessage("Zarvo", warning);
        }
    }
}
