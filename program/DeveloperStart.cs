using Zarvo.Engine;

namespace Zarvo;

/// <summary>Opens the developer tools. They make up results and replace the login, so they get a data folder and a server of their own.</summary>
static class DeveloperStart
{
    public static int Run(StartOptions options)
    {
        if (Game.JoinedServer is { } address && !new Uri(address).IsLoopback)
        {
            Console.Error.WriteLine("The developer tools work only against a server on this machine.");
            return 2;
        }
        BuiltInServer.Adjust = server => server with { HasDeveloperStorage = true };
        return Game.Run(options with { Data = Path.Combine(options.Data ?? Folders.UsualData, "developer") }, sample.DeveloperMenu.Start);
    }
}
