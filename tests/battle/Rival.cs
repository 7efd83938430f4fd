using com.outgame.basic;
using com.tessarunvald;
using com.tessarunvald.game;
using kx.core.math;
using kx.multiplay.matchmake;
using multiplay.matchmake.replication.network.message;
using scene;
using Zarvo.Content;
using Zarvo.Engine;
using Zarvo.Tests.game;
using Zarvo.Tests.journeys;
using Zarvo.Tests.trials;

namespace Zarvo.Tests.battle;

/// <summary>
/// One player of a battle: the real program in its own process, because a process can hold only one game. It reads orders from its standard
/// input, one in each line, carries them out by touch, and answers each with one line. Lines that begin with "turn" come in between.
/// </summary>
sealed class Rival(Journey player, TextWriter answers)
{
    const int kFirstRating = 1000;

    readonly HashSet<uint> turns = [];
    bool hasBegunAiming, hasReadOfLoss;

    static IDs Scene => kernel.Global.scenemanager!.active_scene_id;
    static state.ingame.GamePlay Battle => Golfer.Session.ingame_gameplay;
    static RealtimeMatchMaker? Room => kernel.Global.multiplayer!.GetLobby()?.GetMatchMaker() as RealtimeMatchMaker;

    public static int Serve(string name, string server, string certificate, string dataFolder)
    {
        Game.JoinedServer = server;
        Journey.Trust = certificate == "" ? null : certificate;
        var answers = Console.Out;
        var wasKilled = Directory.Exists(dataFolder);
        Console.SetOut(TextWriter.Null);
        using var player = Journey.StartIn(dataFolder, Journey.OpenTitle, name);
        player.GoesHomeFromTitle();
        player.Patience = 1800;
        if (wasKilled) ReturnToBattle(player);
        else player.GoesToBattlesFromHome();
        Rival rival = new(player, answers);
        while (Console.ReadLine() is { } order) answers.WriteLine(rival.Obey(order.Split(' ')));
        return 0;
    }

    static void ReturnToBattle(Journey player)
    {
        player.Sees("Your battle is still on");
        player.Tap("Return");
    }

    /// <summary>What the panels of both players show.</summary>
    static List<string> Trophies =>
        [.. World.All<Text>().Where(text => text is { IsRunning: true, Node.Name: "user_info_text" }).Select(text => text.Content)];

    static string TextOf(string name) => World.Find(name)!.Get<Text>().Content;

    public string Obey(params string[] order)
    {
        if (order is ["play", var level, var trouble]) return Play(level, trouble, new());
        if (order is ["play", var course, "random", var seed]) return Play(course, "random", new(int.Parse(seed)));
        player.Until(() => Scene == IDs.kBattleTop);
        if (order is ["record"]) return Record();
        if (order is ["price"]) return FetchPrice();
        if (order is ["rank", var friend]) Golfer.Session.user.SavePlayCharacterId(int.Parse(friend));
        player.Tap(order is ["rank", ..] ? LegacyFooter.PlayButton : "Free match");
        if (order is ["invite", ..]) player.Tap("Make a room");
        if (order is ["anyone"]) player.Tap("Meet anyone");
        if (order is ["visit", var passcode])
        {
            player.Tap("Enter a number");
            player.Type(passcode);
            player.Tap("Join");
        }
        player.Until(() => Scene != IDs.kBattleTop && kernel.Global.scenemanager!.IsIdle);
        if (order is ["invite", "anyone"])
        {
            player.Tap("Let anyone in");
            player.Tap("OK");
            player.Sees("Open to anyone");
        }
        return order is ["invite"] ? string.Concat(com.outgame.battle.matching.Free.Digits.Reverse().Select(TextOf)) : $"{Scene}";
    }

    /// <summary>The numbers of ranked battles, wins, trophies and coins that the battle top screen shows.</summary>
    string Record()
    {
        player.Reaches(IDs.kBattleTop);
        // Neither the next start nor another device tells what is known.
        Assert.False(kernel.Global.statesystem!.user.MayBeInBattle());
        apinetwork.BattleRewardType? news = null;
        multiplay.BattleReport.FetchOutcome(outcome => news = outcome);
        player.Until(() => news != null);
        Assert.Equal(apinetwork.BattleRewardType.eNone, news);
        return $"{TextOf("battle_num")} {TextOf("win_num")} {TextOf("trophy_num")} {TextOf("CoinNumber")}";
    }

    /// <summary>Goes home and back, so that the server's present price is shown.</summary>
    string FetchPrice()
    {
        player.Tap(LegacyFooter.BackButton);
        player.GoesToBattlesFromHome();
        player.Reaches(IDs.kBattleTop);
        return TextOf(LegacyFooter.PlayButtonNumText);
    }

    /// <summary>
    /// Plays a battle, and tells in each turn of a shot where both balls are and a hash of all that moves them. Returns how it ended and,
    /// after a result, the winner and the number of these turns.
    /// </summary>
    /// <param name="level">The level to play instead of the one that the server has drawn.</param>
    string Play(string level, string trouble, Random random)
    {
        var golfer = EnterGame(level);
        if (trouble is "return" or "follow") CatchUp(golfer, isBallRolling: trouble == "follow");
        for (var shots = 0; WaitsForOwnAim(golfer, trouble); shots++)
        {
            if (shots == 1 && trouble == "stop") return "aiming";
            if (shots == 1 && trouble == "leave") return GiveUp("pause_button/button_root/button", "retire_btn");
            if (trouble == "solve") Solve(golfer, level, shots);
            else if (trouble == "random") PlayAtRandom(golfer, random);
            // The first shot is soft, so that nobody reaches the cup before the other has had a second turn.
            else Shoot(golfer, trouble is "dawdle" or "miss" || shots == 0 && trouble != "return" ? 0.05 : 1);
            if (trouble == "impatient") return GiveUp("Give up");
            if (shots == 1 && trouble == "shoot")
            {
                player.Wait(0.5f);
                return "shot";
            }
        }
        if (trouble == "miss") Assert.True(hasReadOfLoss);
        if (Scene != IDs.kTessarunvald) return "lost";
        if (golfer.State == null)
        {
            player.Sees("Your opponent is out, so you win!");
            player.Tap("PositiveButton");
            player.Sees("win_n");
            Assert.False(player.IsShown("Cup in!"));
            player.Wait(1);
            player.Tap("OK");
            return "told";
        }
        player.Until(() => Scene == IDs.kBattleResult);
        player.Sees("finish_h");
        player.Sees("Cup in!");
        player.Sees("win_n");
        player.Wait(1);
        player.Photograph("result");
        Assert.Contains($"{com.data.battle.RecordData.GetBattleTotalRecord().rank_.rating_}", Trophies);
        Assert.Equal(2 * kFirstRating, Trophies.Sum(int.Parse));
        player.Tap("OK");
        return $"{Battle.clear_user_id} {turns.Count}";
    }

    Golfer EnterGame(string level)
    {
        player.Until(() => Utility.GetBattleResultInfo() != null);
        Battle.InitStage($"level/{level}");
        if (Scene != IDs.kBattlePreLoad)
        {
            player.Wait(1);
            player.Photograph("matched");
        }
        var golfer = new Golfer(player);
        var ball = golfer.Ball;
        var manager = golfer.Get<Turnbase>(COMs.GameTurnbase).manager!;
        // Soon enough to come in a wrong turn.
        ball.gameplay_parameter.database.gameplay!.support_gadgets_finger_interval = 0.3f;
        golfer.Get<FSM>(COMs.GameFSM).StartAimingEvent += () => hasBegunAiming = true;
        golfer.Get<FSM>(COMs.GameFSM).StartSimulateEvent += () => hasBegunAiming = false;
        hasBegunAiming = false;
        turns.Clear();
        manager.UpdateNextStepEvent += _ =>
        {
            if (golfer.State is not (FSM.States.Simulate or FSM.States.PauseSimulate or FSM.States.OB)) return;
            ball.GetPosition(0, out Vector3 a);
            ball.GetPosition(1, out Vector3 b);
            turns.Add(manager.running_turn);
            answers.WriteLine($"turn {manager.running_turn} {a.x:R} {a.y:R} {a.z:R}, {b.x:R} {b.y:R} {b.z:R}, {ball.CalcHash():x}");
        };
        return golfer;
    }

    void CatchUp(Golfer golfer, bool isBallRolling)
    {
        var manager = golfer.Get<Turnbase>(COMs.GameTurnbase).manager!;
        player.Until(() => manager.rejoin);
        var turns = manager.turns_behind;
        var firstStep = player.App.Steps;
        player.Until(() => !manager.rejoin);
        var steps = player.App.Steps - firstStep;
        Assert.True(steps < turns / 4, $"Catching up on {turns} turns took {steps} steps.");
        Assert.Equal(isBallRolling, golfer.State == FSM.States.Simulate);
    }

    /// <summary>Waits until the player may aim; false when the battle has ended instead.</summary>
    bool WaitsForOwnAim(Golfer golfer, string trouble)
    {
        var manager = golfer.Get<Turnbase>(COMs.GameTurnbase).manager!;
        var hasWatched = false;
        player.Until(() =>
        {
            if (trouble == "miss" && !hasReadOfLoss && player.IsShown("Your opponent is gone."))
            {
                hasReadOfLoss = true;
                player.Photograph("gone");
            }
            Assert.True(golfer.State == null || golfer.Ball.IsValidActiveBall() || !player.IsShown("Your opponent's turn"));
            Assert.True(golfer.State == null || golfer.Ball.ActiveUserToMineUser(out var mine) && mine || !player.IsShown("way/finger/hand"));
            if (trouble == "cut" && Random.Shared.Next(400) == 0) Room?.client.Abort();
            if (trouble == "cheat" && !manager.active && golfer.State == FSM.States.Simulate && Random.Shared.Next(20) == 0)
                Cheat(manager.running_turn);
            if (trouble == "cheat" && !manager.active && Random.Shared.Next(10) == 0) Meddle();
            if (!hasWatched)
            {
                hasWatched = !manager.active && golfer.State == FSM.States.Simulate;
                if (hasWatched) player.Photograph("watching");
            }
            return golfer.State is null or FSM.States.Cupin || hasBegunAiming && manager.active && player.IsShown("pull/circle");
        });
        return golfer.State == FSM.States.Aiming;
    }

    /// <summary>Pulls so that the ball rolls towards the nearest ring, or towards the cup.</summary>
    void Shoot(Golfer golfer, double share)
    {
        player.Wait(1);
        var (way, power) = golfer.FindNextTarget(Battle.mine_user_index);
        var view = kernel.Global.scenemanager!.active_scene!.camera!.Node.Forward;
        player.Pull(float.RadiansToDegrees((float)System.Math.Atan2(way.x, way.z) - MathF.Atan2(view.X, view.Z)), (float)(share * power));
        player.Until(() => !hasBegunAiming);
    }

    void PlayAtRandom(Golfer golfer, Random random)
    {
        player.Step(random.Next(30));
        RandomGameTests.Shoot(golfer, random, Battle.mine_user_index);
        RandomGameTests.PressWhileRolling(player, golfer, random);
    }

    /// <summary>Plays a stroke of the solution for the player's own start.</summary>
    void Solve(Golfer golfer, string level, int shots)
    {
        player.Wait(1);
        player.Photograph(level);
        var start = Battle.mine_user_index == 0 ? Solution.Par : Solution.SecondStart;
        golfer.Shoot(Solution.Shipped.First(solution => (solution.Course, solution.Case) == (level, start)).Strokes[shots]);
    }

    /// <summary>Sends bytes that are no message, and then a batch and a grant during the other player's turn.</summary>
    static void Cheat(uint turn)
    {
        var noise = new byte[Random.Shared.Next(1, 200)];
        Random.Shared.NextBytes(noise);
        multiplay.matchmake.replication.network.message.fix.SimulationMessage batch =
            new() { clientid = Battle.mine_client_id, userid = Battle.mine_user_id, turn = turn, end_turn = turn + 500 };
        multiplay.matchmake.replication.network.message.fix.StartATurn grant = new() { clientid = Battle.mine_client_id, turn = turn };
        foreach (var bytes in new[] { noise, batch.ToBinary(), grant.ToBinary(), new GameSetup { order = [7] }.ToBinary() })
            Room?.SendBinary(bytes, bytes.Length);
    }

    /// <summary>Pulls at the other player's ball, or drags somewhere else above the sign.</summary>
    void Meddle()
    {
        var from = Random.Shared.Next(2) == 0 ? new Vec2(320, 568) : new(Random.Shared.Next(640), Random.Shared.Next(160, 1136));
        player.Drag(from, from + new Vec2(30, -150), steps: 2);
    }

    string GiveUp(params string[] buttons)
    {
        foreach (var button in buttons) player.Tap(button);
        player.Sees("Then your opponent wins");
        player.Tap("popup_common_btn_yes");
        player.Until(() => Scene != IDs.kTessarunvald);
        return "lost";
    }
}
