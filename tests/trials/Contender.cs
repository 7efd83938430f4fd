using com.outgame.basic;
using com.outgame.battle;
using com.outgame.battle.common;
using com.tessarunvald;
using com.tessarunvald.game;
using scene;
using Zarvo.Engine;
using Zarvo.Tests.game;
using Zarvo.Tests.journeys;

namespace Zarvo.Tests.trials;

/// <summary>
/// Plays ranked battles in a process of its own, which ends some steps after a chosen moment. It prints the name of each moment, what is said
/// about the battle, and its record when it comes to the screen of the battles. There a line on its standard input sends it into the next one.
/// </summary>
/// <param name="share">How much of the power that would reach the next ring goes into a shot.</param>
sealed class Contender(Journey player, double share)
{
    /// <summary>Far more than a battle takes, in steps.</summary>
    const int Patience = 3600 * Time.Rate;

    static readonly string[] answers =
        ["Return", "Click to tee off!", "Accept", "Look again", "OK", "PositiveButton", "CancelButton", "NegativeButton"];
    static readonly string[] news =
        ["still on", "Not back soon", "Nobody wins", "so you win", "so your opponent wins", "away. You win", "away. Your opponent wins"];

    readonly HashSet<string> told = [];
    Golfer? golfer;
    object? game;
    bool hasLevel;

    static state.ingame.GamePlay Battle => Golfer.Session.ingame_gameplay;
    static IDs? Scene => kernel.Global.scenemanager is { IsIdle: true } scenes && scenes.GetBusyReason() == null ? scenes.active_scene_id : null;

    bool IsActive => golfer!.Get<Turnbase>(COMs.GameTurnbase).manager?.active == true;

    /// <param name="ending">
    /// The moment, the number of steps after it, and "kill", "close", which closes the window, "halt", which stops the program for some seconds,
    /// or "cut", which is only printed.
    /// </param>
    public static int Live(string server, string folder, string share, string ending)
    {
        Game.JoinedServer = server;
        using var player = Journey.StartIn(folder, Journey.OpenTitle);
        // Lost connections are logged.
        player.ExpectAllButExceptions();
        player.Patience = 120;
        var (moment, steps, deed) = ending.Split(' ') is [var first, var second, var third] ? (first, int.Parse(second), third) : ("", 0, "");
        Contender contender = new(player, double.Parse(share, System.Globalization.CultureInfo.InvariantCulture));
        player.AfterStep = () =>
        {
            contender.Watch();
            if (!contender.told.Contains(moment) || steps-- != 0) return;
            if (deed == "kill") System.Diagnostics.Process.GetCurrentProcess().Kill();
            if (deed == "close") throw new OperationCanceledException();
            if (deed == "halt") Thread.Sleep(5000);
            else Console.WriteLine(deed);
        };
        try { contender.Run(); }
        catch (OperationCanceledException) { player.AfterStep = null; }
        return 0;
    }

    void Run()
    {
        for (var quiet = 0; ; player.Step(8))
        {
            quiet = Act() || Scene is not (IDs.kHome or IDs.kBattleTop) ? 0 : quiet + 1;
            if (quiet < 4) continue;
            quiet = 0;
            if (Scene == IDs.kHome)
            {
                kernel.SceneManager.RequestReplaceScene(IDs.kBattlePreLoad);
                continue;
            }
            Console.WriteLine($"record {string.Join(' ', ((string[])["battle_num", "win_num", "trophy_num", "CoinNumber"])
                .Select(name => World.Find(name)!.Get<Text>().Content))}");
            if (Console.ReadLine() == null) return;
            player.Tap(LegacyFooter.PlayButton);
            player.Until(() => Scene is not (null or IDs.kBattleTop));
        }
    }

    /// <summary>Shoots, or answers what is asked; false when there is nothing to do.</summary>
    bool Act()
    {
        if (golfer is not { State: FSM.States.Aiming } || !IsActive || !player.IsShown(Journey.Ball))
            return Scene != IDs.kBattleTop && player.TryTap(answers);
        var (way, power) = golfer.FindNextTarget(Battle.mine_user_index);
        var view = kernel.Global.scenemanager!.active_scene!.camera!.Node.Forward;
        player.Pull(float.RadiansToDegrees((float)System.Math.Atan2(way.x, way.z) - MathF.Atan2(view.X, view.Z)), (float)(share * power));
        return true;
    }

    void Watch()
    {
        if (player.App.Steps > Patience) player.Fail("The battle does not end.");
        var scene = kernel.Global.scenemanager?.active_scene;
        // On this level shots straight at the rings lead to the cup.
        if (Utility.GetBattleResultInfo() == null) hasLevel = false;
        else if (!hasLevel && scene is not HostScene) hasLevel = Battle.InitStage("level/first");
        if ((scene as HostScene)?.game.root is { subject: not null } root && root != game && root.IsInitialized())
        {
            game = root;
            golfer = new(player);
        }

        if (Multiplay.GetPlayerData()?.Count(one => one.userid_ != 0) is > 0 and var count) Tell(count == 1 ? "waits" : "met");
        if (Utility.GetBattleResultInfo() != null) Tell("matched");
        if (scene is HostScene) Tell("enters");
        if (golfer?.State == FSM.States.Aiming && IsActive) Tell("aims");
        if (golfer?.State == FSM.States.Simulate) Tell(IsActive ? "rolls" : "watches");
        if (golfer != null && Battle.clear_user_id >= 0) Tell(Battle.clear_user_id == state.User.GetUserId() ? "wins" : "loses");
        if (scene is BattleResult) Tell("result");
        else if (told.Contains("result")) Tell("leaves");
        foreach (var text in news.Where(text => !told.Contains(text) && player.IsShown(text))) Tell(text);
    }

    void Tell(string what)
    {
        if (told.Add(what)) Console.WriteLine(what);
    }
}
