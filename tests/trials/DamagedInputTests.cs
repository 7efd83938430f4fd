/*
 * Checks that damaged bytes are refused or survived, wherever the game reads them. One test calls
 * the readers directly many thousand times at full length, and the others run the whole game and
 * finish by going home, which proves that the player is not stuck. The seed fixes the random
 * choices of a case. Replays and rejoin data come from one recorded game, while answers and battle
 * messages are spoiled on their way through a line between game and server.
 */
using com.ingame.replay;
using com.outgame.basic;
using com.tessarunvald;
using com.tessarunvald.game;
using scene;
using Xunit.Abstractions;
using Zarvo.Server;
using Zarvo.Tests.battle;
using Zarvo.Tests.game;
using Zarvo.Tests.journeys;
using Zarvo.Tests.net;
using Zarvo.Tests.server;

namespace Zarvo.Tests.trials;

/// <summary>
/// Damaged replays, rejoin files and answers of the server. Very many are given to the functions that read them, and fewer to the
/// whole program, which is slower.
/// </summary>
public sealed class DamagedInputTests(ITestOutputHelper output)
{
    /// <summary>About how many requests a new player makes until the first result is saved.</summary>
    const int CallsToAResult = 32;

    /// <summary>
    /// Static because the test class is created anew for each case, and the recording takes a whole
    /// game. It stays null until the first call of Record.
    /// </summary>
    static (byte[] Replay, byte[] Rejoin)? recorded;

    public static TheoryData<int> Seeds => Soak.Seeds(slice: 1, atLength: 100);

    public static TheoryData<int> Battles => Soak.Seeds(slice: 1, atLength: 20);

    [Fact]
    public void The_readers_refuse_or_read_and_never_throw()
    {
        // Comes first, because Record runs a player of its own and ends it before it returns.
        var (replay, rejoin) = Record();
        using var line = new Line();
        List<(string Path, byte[] Body)> answers = [];
        line.Disturb = call =>
        {
            var reply = line.Forward(call);
            // Keeps only answers with a concrete response type, as these can be unpacked again
            // below.
            if (Routes.ByPath.GetValueOrDefault(call.Path) is { Response.IsAbstract: false }) answers.Add((call.Path, reply.Body));
            return reply;
        };
        // The line is plugged in before the title opens, so that the first requests already pass
        // through it.
        using var player = Journey.Start(line.PlugIn + (Action)Journey.OpenTitle);
        Regular.PlaysUntil(player, () => line.Paths.Contains(apinetwork.Define.kAPISoloPlayDataSave));

        Random random = new(1);
        using var log = new LogLines();
        var count = Soak.Pick(500, 30_000);
        Try("replays", () => new Importer().CreateDNA(random.Damaged(replay), out _) == Importer.Results.Success);
        Try("rejoin files", () => new RejoinImporter().CreateDNA(random.Damaged(rejoin), out _));
        Try("answers", () => random.OneOf(answers) is var (path, body) && Routes.ByPath[path].Endpoint.UnPackResponse(random.Damaged(body)) != null);

        void Try(string kind, Func<bool> read)
        {
            // A reader that throws ends the count and fails the test. Only a result of false is a
            // refusal.
            var refused = Enumerable.Range(0, count).Count(_ => !read());
            output.WriteLine($"{count} {kind}, {refused} refused");
            // With 500 tries, 1 to 499 may be refused. Neither a reader that accepts everything
            // nor one that refuses everything passes.
            Assert.InRange(refused, 1, count - 1);
            log.Take();
        }
    }

    [Theory]
    [MemberData(nameof(Seeds))]
    public void A_replay_is_refused_with_a_message_or_played_to_an_end(int seed)
    {
        var replay = new Random(seed).Damaged(Record().Replay);
        using var player = Journey.StartAtHome();
        player.ExpectAllButExceptions();
        Golfer.Session.replay.Set(replay);
        Golfer.Enter(IDs.kTessarunvaldForReplay);
        // Home must be left first, since the wait below also ends in an idle scene that is not a
        // game.
        player.Until(() => kernel.Global.scenemanager!.active_scene_id != IDs.kHome);
        var hasEnded = false;
        var wasTold = false;
        player.Patience = 120;
        player.Until(() =>
        {
            var root = (kernel.Global.scenemanager?.active_scene as HostScene)?.game.root;
            hasEnded = root?.Find<com.tessarunvald.game.Player>(COMs.GamePlayer) != null && root.Find<FSM>(COMs.GameFSM)?.state == FSM.States.Cupin;
            // Looks for buttons only at every eighth step. The wait ends as soon as this is true,
            // so the value is still right afterwards.
            wasTold = player.App.Steps % 8 == 0 && (player.CanPress("CancelButton") || player.CanPress("OK"));
            return hasEnded || wasTold || kernel.Global.scenemanager is { IsIdle: true, active_scene: not HostScene };
        }, "the end of the replay, or a message");
        output.WriteLine(hasEnded ? "played to the cup" : wasTold ? "refused" : "left");
        Regular.GoesHome(player);
    }

    [Theory]
    [MemberData(nameof(Seeds))]
    public void An_interrupted_play_goes_on_or_is_given_up(int seed)
    {
        using var player = Journey.StartAtHome();
        Regular.PlaysUntil(player, () => kernel.Global.scenemanager!.active_scene_id == IDs.kTessarunvald);
        player.Pull(degrees: 0, power: 0.6f);
        player.SeesNo(Journey.Ball);
        // The ball is shown again when it has come to rest and the next shot can be aimed. Only
        // then is the game broken off.
        player.Sees(Journey.Ball);
        player.Wait(1);
        player.Quit();
        // Fails unless there is exactly one such file, so the test cannot pass without having
        // damaged anything.
        var file = Directory.GetFiles(player.DataFolder, "sample.bytes", SearchOption.AllDirectories).Single();
        File.WriteAllBytes(file, new Random(seed).Damaged(File.ReadAllBytes(file)));

        player.ExpectAllButExceptions();
        player.StartAgain(Journey.OpenTitle);
        Regular.GoesHome(player);
    }

    [Theory]
    [MemberData(nameof(Seeds))]
    public void A_damaged_answer_leaves_a_way_on(int seed)
    {
        Random random = new(seed);
        using var line = new Line();
        using var player = Journey.Start(line.PlugIn + (Action)Journey.OpenTitle);
        player.ExpectAllButExceptions();
        // Picks one of the calls 1 to 31, as the upper bound is excluded.
        var callsLeft = random.Next(1, CallsToAResult);
        line.Disturb = call =>
        {
            // Starting from 3, two calls pass, the third is damaged, and the later ones pass
            // because the counter is negative.
            if (--callsLeft != 0) return null;
            output.WriteLine(call.Path);
            // An empty body has no byte to damage, so such a reply is left alone.
            return line.Forward(call) is { Body.Length: > 0 } reply ? reply with { Body = random.Damaged(reply.Body) } : null;
        };
        Regular.PlaysUntil(player, () => callsLeft <= 0);
        // Gives the game time to take in the damaged answer before the way home is tried.
        player.Wait(1);
        Regular.GoesHome(player);
    }

    [Theory]
    [MemberData(nameof(Battles))]
    public void Battles_with_damaged_messages_go_on_or_end(int seed)
    {
        Random random = new(seed);
        using TestServer server = new(options => options with { Time = new FastClock() });
        using Opponent opponent = new(server.Address);
        using SlowLine line = new(server.Address);
        // Only the game goes through the line. The opponent talks to the server directly.
        Game.JoinedServer = line.Address;
        try
        {
            using var player = Journey.StartAtHome();
            player.ExpectAllButExceptions();
            player.Patience = 1800;
            player.GoesToBattlesFromHome();
            player.Tap(LegacyFooter.PlayButton);
            player.Reaches(IDs.kTessarunvald);
            var damaged = 0;
            // Set only once the battle is on, so that the matching works. About one piece in ten
            // is damaged, and the increment, which always gives more than zero, counts it.
            line.Damage = piece => random.Chance(0.1) && Interlocked.Increment(ref damaged) > 0 ? random.Damaged(piece) : piece;
            var steps = player.App.Steps;
            // The short slice gives the battle up after a while.
            while (kernel.Global.scenemanager!.active_scene is HostScene && player.App.Steps - steps < Soak.Pick(60, 5400) * Engine.Time.Rate)
                Regular.BattlesOn(player);
            // In the long run 5400 seconds must be enough for an end. The short one may stop after
            // 60 in the middle of a battle.
            if (Soak.IsOn && kernel.Global.scenemanager.active_scene is HostScene) player.Fail("The battle does not end.");
            output.WriteLine($"{damaged} messages damaged in {(player.App.Steps - steps) / Engine.Time.Rate} s");
            // The way home is tested with sound messages again.
            line.Damage = null;
            Regular.GoesHome(player);
        }
        finally { Game.JoinedServer = null; }
    }

    /// <summary>Plays a game with an item. Returns its replay, and its rejoin file after the first shot.</summary>
    static (byte[] Replay, byte[] Rejoin) Record()
    {
        if (recorded is { } known) return known;
        using var player = Journey.Start(() => Golfer.Open([2]));
        var golfer = new Golfer(player);
        golfer.Aims();
        golfer.UseItems(0);
        golfer.ShootAtNextTarget();
        golfer.Aims();
        // Taken while the second shot is being aimed, so it holds a game in progress. The replay
        // follows when the cup is reached.
        Assert.True(golfer.Get<Turnbase>(COMs.GameTurnbase).CreateRejoinData(out var rejoin));
        return (recorded = (golfer.PlayToTheCup().replayData!, rejoin!)).Value;
    }

    /// <summary>Runs ten times as fast, so the relay soon ends a battle in which nobody can go on.</summary>
    sealed class FastClock : TimeProvider
    {
        public override long GetTimestamp() => 3 * base.GetTimestamp();
    }
}
