using Vyl.Logger;
using Zarvo.Content;
using Zarvo.Engine;

namespace Zarvo;

/// <summary>Puts the game together: content, server and entry point.</summary>
public static class Game
{
    /// <summary>What starts the program in a terminal of this system.</summary>
    public static string Command => OperatingSystem.IsWindows() ? @".\play" : "./play";

    /// <summary>The address of the server to play on: scheme, host and port. Without one the program runs its own server.</summary>
    public static string? JoinedServer { get; set; }

    /// <summary>Opens the window and runs the game until the player quits. Returns the exit code.</summary>
    public static int Run(StartOptions options, Action? requestFirstScene = null)
    {
        WarmUp();
        return App.Run(options, () => Start(requestFirstScene));
    }

    /// <summary>Starts the game in the running app, for players as well as for tests.</summary>
    /// <param name="requestFirstScene">Asks for the scene that follows the start-up, instead of the logo.</param>
    /// <param name="hasTutorials">Whether tutorials are shown. Unless given, they are after a start from the logo, and not after any other.</param>
    public static void Start(Action? requestFirstScene = null, bool? hasTutorials = null)
    {
        // The logger comes first, so that it gets every line.
        World.Add(new Node("logger").With(new LoggerManager
        {
            Config = new() { RsaPublicKey = kx.core.Settings.Get("log: public key"), TimezoneType = TimezoneType.Local },
        }));
        GameContent.Add();
        Platform.SetIcon(Assets.LoadNow<Texture>("texture/icon"));
        apinetwork.Define.AppVersion = ShippedRules.Version;
        apinetwork.Define.JoinedServer = JoinedServer;
        apinetwork.Define.ServerAddress = JoinedServer ?? BuiltInServer.Start();
        var skipsTutorials = !(hasTutorials ?? requestFirstScene == null);
        World.Add(new Node("entry point").With(new EntryPoint { RequestFirstScene = requestFirstScene, SkipsTutorials = skipsTutorials }));
    }

    /// <summary>
    /// Loads the slowest libraries on other threads while the window opens. An exception here is ignored, since it comes again at the real use.
    /// </summary>
    static void WarmUp()
    {
        Task.Run(() => Sprite.FromSvg("""<svg xmlns="http://www.w3.org/2000/svg" width="2" height="2"><path d="M0 0H2V2Z" fill="#fff"/></svg>"""u8));
        Task.Run(() => (kx.core.Settings.Get("log: public key"), ShippedRules.Version, Font.Default));
    }
}
