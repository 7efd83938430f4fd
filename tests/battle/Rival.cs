using com.outgame.battle;
using com.tessarunvald;
using com.tessarunvald.game;
using kx.core.math;
using kx.multiplay.matchmake;
using scene;
using Zarvo.Tests.game;
using Zarvo.Tests.journeys;
using Reply = com.outgame.battle.Multiplay.NotificationType;

namespace Zarvo.Tests.battle;

/// <summary>
/// One side of a battle: the real program in a process of its own, because a process holds one game. It takes orders from its
/// standard input, one in a line, and answers each with one line.
/// </summary>
sealed class Rival(Journey player)
{
    /// <summary>A level on which rolling straight at the rings reaches the cup.</summary>
    const string EasyLevel = "level/first";

    readonly SortedDictionary<uint, string> positions = [];
    Reply reply;
    bool hasBegunAiming;

    public static int Serve(string server, string certificate)
    {
        (Game.JoinedServer, Journey.Trust) = (server, certificate);
        var answers = Console.Out;
        Console.SetOut(TextWriter.Null);
        using var player = Journey.StartAtHome();
        // Steps do not wait for the clock, but the other process has to be waited for.
        player.Patience = 600;
        Rival rival = new(player);
        while (Console.ReadLine() is { } order) answers.WriteLine(rival.Obey(order.Split(' ')));
        return 0;
    }

    string Obey(string[] order)
    {
        if (order[0] != "play") Assert.Equal(Reply.OK, Ask(Multiplay.BattleModeStart));
        var joined = order switch
        {
            ["rank"] => Ask(done => Multiplay.JoinMatch(Multiplay.JoinType.RANK_MATCH, false, done)),
            ["invite"] => Ask(done => Multiplay.JoinMatch(Multiplay.JoinType.FREE_MATCH_CREATE, false, done)),
            ["visit", var passcode] => Ask(done => Multiplay.RoomSeachAndJoin(false, int.Parse(passcode), done)),
            _ => Reply.NONE,
        };
        return order is ["play", var trouble] ? Play(trouble) : $"{joined} {Multiplay.GetRoomPass()}";
    }

    Reply Ask(Action<Multiplay.Notification> request)
    {
        reply = Reply.NONE;
        request((type, _) => reply = type);
        Await(() =>
        {
            Multiplay.Update();
            return reply != Reply.NONE;
        });
        return reply;
    }

    void Await(Func<bool> condition) => player.Until(() =>
    {
        Thread.Sleep(1);
        return condition();
    }, "the other side");

    /// <summary>Returns the scene that follows, the winner, the own rating, and a hash of all balls in all turns of all shots.</summary>
    /// <param name="trouble">What happens at the second own shot.</param>
    string Play(string trouble)
    {
        positions.Clear();
        Assert.Equal(Reply.GAMESTART, Ask(done => Multiplay.InRoomNotification(done, null)));
        var (golfer, hadTrouble) = (EnterGame(), false);
        for (var shots = 0; WaitsForOwnAim(golfer); shots++)
        {
            if (shots == 1 && trouble == "leave" && kernel.Global.multiplayer!.DisposeLobby()) return "left";
            if (shots == 1 && trouble == "restart")
            {
                (golfer, hadTrouble) = (StartAgain(), true);
                continue;
            }
            player.Step(12);
            if (trouble == "cut") CutConnection();
            // Soft shots first, so that nobody holes out before the other has had a second turn.
            golfer.ShootAtNextTarget(Golfer.Session.ingame_gameplay.mine_user_index, shots <= (trouble == "restart" ? 2 : 1) ? 0.3 : 1);
            if (trouble == "cut") CutConnection();
            hadTrouble |= trouble == "cut";
        }
        Assert.True(hadTrouble || trouble == "well", "The battle was over before the trouble.");
        if (player.IsShown("The battle has ended.")) player.Tap("CancelButton");
        Await(() => kernel.Global.scenemanager!.active_scene is AfterBattle);
        var record = com.data.battle.RecordData.GetBattleTotalRecord();
        var hash = System.Security.Cryptography.SHA256.HashData(System.Text.Encoding.UTF8.GetBytes(string.Join('\n', positions)));
        return $"{kernel.Global.scenemanager!.active_scene_id} {Golfer.Session.ingame_gameplay.clear_user_id} {positions.Count} " +
            $"{Convert.ToHexString(hash)} {record.rank_.rating_} {record.free_.num_}";
    }

    Golfer EnterGame()
    {
        Multiplay.Term();
        Golfer.Session.ingame_gameplay.InitStage(EasyLevel);
        foreach (var id in (IDs[])[IDs.kBattleResult, IDs.kBattlePreLoad]) kernel.Global.scenemanager!.AddSceneCreator<AfterBattle>(id);
        player.Until(() => kernel.Global.scenemanager!.GetBusyReason() == null && Golfer.Enter(IDs.kTessarunvald));
        var golfer = new Golfer(player);
        var (ball, manager) = (golfer.Ball, golfer.Get<Turnbase>(COMs.GameTurnbase).manager!);
        golfer.Get<FSM>(COMs.GameFSM).StartAimingEvent += () => hasBegunAiming = true;
        golfer.Get<FSM>(COMs.GameFSM).StartSimulateEvent += () => hasBegunAiming = false;
        hasBegunAiming = false;
        manager.UpdateNextStepEvent += _ =>
        {
            if (golfer.State == FSM.States.Simulate && ball.GetPosition(0, out Vector3 a) && ball.GetPosition(1, out Vector3 b))
                positions[manager.running_turn] = $"{a.x:R} {a.y:R} {a.z:R} {b.x:R} {b.y:R} {b.z:R}";
        };
        return golfer;
    }

    Golfer StartAgain()
    {
        // As if it were killed: a window that is closed leaves the room first.
        CutConnection();
        player.StartAgain(() => Golfer.Enter(IDs.kHome));
        player.Reaches(IDs.kHome);
        positions.Clear();
        Assert.Equal(Reply.REJOIN_INGAME, Ask(Multiplay.BattleModeStart));
        return EnterGame();
    }

    /// <summary>False when the battle is over instead.</summary>
    bool WaitsForOwnAim(Golfer golfer)
    {
        var manager = golfer.Get<Turnbase>(COMs.GameTurnbase).manager!;
        Await(() => golfer.State is null or FSM.States.Cupin || hasBegunAiming && manager.active);
        if (golfer.State == null) player.Sees("The battle has ended.");
        return golfer.State == FSM.States.Aiming;
    }

    static void CutConnection()
    {
        ((RealtimeMatchMaker)kernel.Global.multiplayer!.GetLobby()!.GetMatchMaker()!).client.Abort();
        Thread.Sleep(100);
    }

    sealed class AfterBattle : Scene;
}
