using Vyl.Logger;
using Zarvo.Content;
using Zarvo.Engine;

namespace Zarvo;

/// <summary>Puts the game together: content, server and entry point.</summary>
public static class Game
{
    /// <summary>Scheme, host and port of the server to play on. Without one the program runs its own.</summary>
    public static string? JoinedServer { get; set; }

    /// <summary>Opens the window and plays until the player quits; the result is the exit code.</summary>
    public static int Run(StartOptions options, Action? requestFirstScene = null)
    {
        WarmUp();
        return App.Run(options, () => Start(requestFirstScene));
    }

    /// <summary>Starts the game in the running app. The player and the journeys of the tests both come through here.</summary>
    /// <param name="requestFirstScene">Asks for the scene that follows the start-up, in place of the logo.</param>
    /// <param name="hasTutorials">Unless given, a start from the logo has them, and a start elsewhere skips them.</param>
    public static void Start(Action? requestFirstScene = null, bool? hasTutorials = null)
    {
        // Before everything else, so that no line is lost.
        World.Add(new Node("logger").With(new LoggerManager { Config = new() { RsaPublicKey = kx.core.Settings.Get("log: public key") } }));
        GameContent.Add();
        Platform.SetIcon(Assets.LoadNow<Texture>("texture/icon"));
        apinetwork.Define.AppVersion = ShippedRules.Version;
        apinetwork.Define.ServerAddress = JoinedServer ?? BuiltInServer.Start();
        var skipsTutorials = !(hasTutorials ?? requestFirstScene == null);
        World.Add(new Node("entry point").With(new EntryPoint { RequestFirstScene = requestFirstScene, SkipsTutorials = skipsTutorials }));
    }

    /// <summary>Lets other cores load the slowest libraries while the window opens. What fails here fails again at its real use.</summary>
    static void WarmUp()
    {
        Task.Run(() => Sprite.FromSvg("""<svg xmlns="http://www.w3.org/2000/svg" width="2" height="2"><path d="M0 0H2V2Z" fill="#fff"/></svg>"""u8));
        Task.Run(() => (kx.core.Settings.Get("log: public key"), ShippedRules.Version, Font.Default));
    }
}
