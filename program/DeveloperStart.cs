using Zarvo.Content;
using Zarvo.Engine;
using Zarvo.Server;

namespace Zarvo;

/// <summary>Opens the developer tools. They save made-up results and replace the login, so they get their own data folder and server.</summary>
public static class DeveloperStart
{
    public static int Run(StartOptions options)
    {
        if (Game.JoinedServer is { } address && !new Uri(address).IsLoopback)
        {
            Console.Error.WriteLine("The developer tools work only against a server on this machine.");
            return 2;
        }
        BuiltInServer.Adjust = WithStorage;
        return Game.Run(options with { Data = Path.Combine(options.Data ?? Folders.UsualData, "developer") }, sample.DeveloperMenu.Start);
    }

    public static ServerOptions WithStorage(ServerOptions server)
    {
        DeveloperStorage.Fill(server.DeveloperFolder);
        return server with { HasDeveloperStorage = true };
    }
}
