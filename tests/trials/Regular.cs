using com.outgame.basic;
using scene;
using Zarvo.Engine;
using Zarvo.Server;
using Zarvo.Tests.journeys;

namespace Zarvo.Tests.trials;

/// <summary>A player who knows the game: looks at what the screen shows, and does what leads on.</summary>
static class Regular
{
    public const string Play = "ButtonCenter";

    const int Patience = 180 * Time.Rate, Glance = 8;

    /// <summary>The buttons that are pressed whenever they are visible. The first in the list is preferred.</summary>
    static readonly string[] answers =
        ["Accept", "Look again", "Yes", "OK", "OKBtn", "Click to go on", "prompt/start", "CancelButton", "negative_btn", "NegativeButton"];

    static readonly string[] waysOutOfABattle = ["popup_common_btn_yes", "Give up", "retire_btn", "pause_button/button_root/button"];

    static IDs? Scene => kernel.Global.scenemanager is { IsIdle: true } scenes && scenes.GetBusyReason() == null ? scenes.active_scene_id : null;

    /// <summary>Finishes a running game, closes what is open, and goes back until nothing has happened at home for a second.</summary>
    public static void GoesHome(Journey player)
    {
        for (int steps = 0, quiet = 0; quiet < Time.Rate; steps += Glance)
        {
            if (steps > Patience) player.Fail("The player finds no way home.");
            var isBusy = Answers(player);
            quiet = !isBusy && Scene == IDs.kHome && player.CanPress(Play) ? quiet + Glance : 0;
            if (!isBusy && quiet == 0 && Scene is not (null or IDs.kTitle or IDs.kTessarunvald)) player.Key(KeyCode.Escape, waits: false);
            player.Step(Glance);
        }
    }

    /// <summary>Acts until the condition holds.</summary>
    public static void PlaysUntil(Journey player, Func<bool> condition)
    {
        for (var steps = 0; !condition(); steps += Glance)
        {
            if (steps > Patience) player.Fail("The player does not get on.");
            PlaysOn(player);
        }
    }

    /// <summary>Does one thing on the way to the first stage or through it. Called again and again, it plays that stage over and over.</summary>
    public static void PlaysOn(Journey player)
    {
        if (!Answers(player) && Scene is not (null or IDs.kTitle or IDs.kTessarunvald))
            player.TryTap(Scene switch
            {
                IDs.kSingleAreaSelect => "Level 1",
                IDs.kSingleStageSelect when apinetwork.ActiveSession.System.single.SelectStageId != 1 => "CellViews1/ButtonRoot",
                _ => Play,
            });
        player.Step(Glance);
    }

    /// <summary>Does one thing on the way into a ranked battle or through it. Called again and again, it plays one battle after the other.</summary>
    public static void BattlesOn(Journey player)
    {
        if (player.Choices().Find(choice => choice.Name == Journey.Ball) is { } ball)
            player.Drag(ball.Point, ball.Point - new Vec2(0, 150), restingSteps: Time.Rate);
        else if (!player.TryTap(answers) && !player.TryTap(LegacyFooter.PlayButton) && Scene == IDs.kHome)
            kernel.SceneManager.RequestReplaceScene(IDs.kBattlePreLoad);
        player.Step(Glance);
    }

    /// <summary>The first player in the built-in server's database, after the change if one is given; null before the registration.</summary>
    public static Player? OnServer(string dataFolder, Action<Player>? change = null)
    {
        var file = Directory.GetFiles(dataFolder, "server.db", SearchOption.AllDirectories).Single();
        using Sql sql = new(file);
        if (Players.Find(sql, (int)sql.Number("SELECT coalesce(min(id), 0) FROM players")) is not { } player) return null;
        change?.Invoke(player);
        if (change != null) Players.Save(sql, player);
        return player;
    }

    static bool Answers(Journey player)
    {
        if (Journey.IsOnRelay && kernel.Global.scenemanager?.active_scene is HostScene && player.TryTap(waysOutOfABattle)) return true;
        if (player.TryTap(answers)) return true;
        if (!player.IsShown(Journey.Ball)) return false;
        player.Pull(degrees: 0, power: 0.6f);
        return true;
    }
}
