/*
 * Drives the battle screens by taps and keys against a shared server that each test starts for
 * itself. The constructor hands the server a rulebook that tests go on changing while it runs, and
 * points Game.JoinedServer at it; Dispose takes that back before the server stops. Where an
 * opponent is needed, the test joins as a second client and speaks to the relay in frames made by
 * Say, over a line that StayOnRelay keeps alive. Room gives the tests a look at the player's own
 * connection, which they wait for or cut.
 */
using System.Net.WebSockets;
using System.Threading.Channels;
using apinetwork;
using apinetwork.enums;
using apinetwork.rules;
using com.ingame.command;
using com.outgame.basic;
using com.outgame.battle;
using kx.multiplay.matchmake;
using kx.multiplay.relay;
using multiplay.matchmake.replication.network.message;
using multiplay.matchmake.replication.network.message.fix;
using scene;
using Zarvo.Engine;
using Zarvo.Server;
using Zarvo.Tests.journeys;
using Zarvo.Tests.server;
using Batch = multiplay.matchmake.replication.network.message.fix.SimulationMessage;
using Kinds = kx.multiplay.relay.RelayFrame.Kinds;

namespace Zarvo.Tests.battle;

/// <summary>A player who finds no opponent on a shared server.</summary>
public sealed class BattleScreenTests : IDisposable
{
    /// <summary>
    /// The tests keep this object to change stages and prices in the middle of a run. xUnit makes a
    /// new instance of the class for each test, so no change reaches the next one.
    /// </summary>
    readonly Rulebook rules = Content.ShippedRules.Make();
    readonly TestServer server;

    public BattleScreenTests()
    {
        server = new(options => options with { Time = new RelayAtRest() }, rules);
        // The address is static, so it must be set before a journey starts and cleared at the end,
        // or later tests would look for a server that has stopped.
        Game.JoinedServer = server.Address;
    }

    /// <summary>
    /// Null while there is no lobby or no matchmaker of this type, so tests can wait for it to
    /// appear and assert that a search has been given up.
    /// </summary>
    static RealtimeMatchMaker? Room => kernel.Global.multiplayer!.GetLobby()?.GetMatchMaker() as RealtimeMatchMaker;

    public void Dispose()
    {
        Game.JoinedServer = null;
        server.Dispose();
    }

    [Fact]
    public void Every_way_into_a_room_has_a_way_out()
    {
        using var player = Journey.StartAtHome();
        player.Patience = 60;
        player.GoesToBattlesFromHome();
        player.Reaches(IDs.kBattleTop);

        player.Tap("Free match");
        player.Tap("Meet anyone");
        player.Sees("Nobody is waiting");
        player.Tap("OK");
        player.Tap("Free match");
        player.Tap("Enter a number");
        player.Type("00001");
        player.Key(KeyCode.Enter);
        player.Sees("There is no room with that number");
        player.Tap("CancelButton");
        player.Tap("Free match");
        player.Tap("Enter a number");
        player.Sees("room_input_cursor");
        // The cursor is back but no digit is, so the number typed before has not been kept.
        Assert.False(player.IsShown("room_input_0_text"));
        player.Key(KeyCode.Escape);
        player.SeesNo("room_input_cursor");

        player.Tap("Free match");
        player.Tap("Make a room");
        player.Tap("Let anyone in");
        player.Tap("OK");
        player.Sees("Open to anyone");
        player.Key(KeyCode.Escape);
        // Escape has done nothing: the back button is still locked, and the room is still open to
        // others.
        Assert.True(player.IsShown("button_lock") && Multiplay.GetRoomVisible());
        // From here on there is only one stage to play on, so its name does not slide.
        foreach (var stage in rules.Rows<BattleStageRow>().Skip(1)) stage.battleModeId = 0;
        player.Tap("back_button");

        player.Tap(LegacyFooter.PlayButton);
        player.Reaches(IDs.kBattleMatchingRank);
        player.Sees("Waiting...");
        // The rating of somebody without battles is the first rating of the mode. Single throws if
        // the rules hold more than one mode, which would make this expectation ambiguous.
        player.Sees($"{rules.Rows<BattleModeRow>().Single().firstRating}");
        // The first cut is mended by the game, for CutConnection waits at the start of the second
        // round until the room is joined again. The second one ends in the message below.
        for (var cuts = 0; cuts < 2; cuts++) CutConnection(player);
        player.Sees("The connection to the room was lost.");
        player.Tap("OK");

        // Whoever else has come meanwhile waits in another room, so the player does not return to the old one.
        player.Reaches(IDs.kBattleTop);
        player.Tap(LegacyFooter.CharaButton);
        player.Reaches(IDs.kCharaSelect);
        // The price rises while the player is on another screen, so the button reads 5 only if the
        // battle screen fetches it anew on the way back.
        rules.Rows<BattleModeRow>().Single().coins = 5;
        player.Key(KeyCode.Escape);
        player.Tap("5");
        player.Sees("You need a few more coins");
        player.Tap("OK");
        player.Tap("back_button");
        player.Reaches(IDs.kHome);
        Assert.Null(Multiplay.GetBattleInfo());
    }

    [Fact]
    public async Task A_search_without_an_answer_ends_by_the_back_button_by_the_key_and_at_last_by_itself()
    {
        using var player = Journey.StartAtHome();
        player.Patience = 60;
        player.GoesToBattlesFromHome();
        player.Reaches(IDs.kBattleTop);
        // The relay has found a room already, but the game server does not know it yet.
        player.Tap(LegacyFooter.PlayButton);
        // With no room yet the comparison is with null and false, so this waits both for the room
        // and for the relay's consent.
        player.Until(() => Room?.client.state == RelayClient.States.Joined);
        player.Tap(Journey.MiddleOf((RectNode)World.Find("back_button")!));
        // The pointer is disabled while a search runs, as the loop below asserts, so its return is
        // the sign that the search has ended.
        player.Until(() => Pointer.Enabled);
        Assert.Null(Room);

        // Everybody else waits for the room of this player, who never opens one.
        using var greedy = await StayOnRelay(server.Join(),
            new() { kind = Kinds.JoinLobby, name = Battles.RankLobby }, new() { kind = Kinds.JoinRandom });
        // Three seconds without an answer show that the search really hangs before it is broken
        // off, first by the button and then by the key.
        foreach (var goesBack in (Action[])[() => player.Tap("back_button"), () => player.Key(KeyCode.Escape)])
        {
            player.Tap(LegacyFooter.PlayButton);
            player.Wait(3);
            Assert.False(Pointer.Enabled);
            goesBack();
            player.Until(() => Pointer.Enabled);
        }
        player.Tap(LegacyFooter.PlayButton);
        // Nobody goes back this time. The relay's clock stands still, so this end has to come from
        // a limit of the game itself.
        player.Sees("Nobody is waiting");
        player.Tap("OK");
        player.Tap("back_button");
        player.Reaches(IDs.kHome);
    }

    [Fact]
    public void Who_has_lost_a_battle_by_staying_away_is_told_so_once_also_after_a_move_to_another_device()
    {
        const string news = "The battle ended while you were away. Your opponent wins.";
        using var player = Journey.StartAtHome();
        // Writes the result of a lost battle straight into the stored player. IsKnown is left
        // unset, so the news is still due.
        server.Change(new(server.Address) { Id = global::state.User.GetUserId() }, stored =>
        {
            var mode = rules.Rows<BattleModeRow>().Single();
            stored.BattleTotals.Add(Battles.FirstTotal(stored.Id, MatchingType.eRank, mode.firstRating));
            stored.LastBattle = new()
            {
                ModeId = mode.battleModeId, MatchingType = (int)MatchingType.eRank, RewardType = (int)BattleRewardType.eDefeat,
                RewardId = mode.loserRewardId,
            };
        });
        // The first round reads the news and the second must not show it again. The flag below is
        // set in both rounds, so the silence of the second cannot come from the device having
        // forgotten the battle.
        foreach (var isNews in (bool[])[true, false])
        {
            // As on a device to which the player has just moved.
            ActiveSession.User.SetMayBeInBattle(true);
            player.StartAgain(Journey.OpenTitle);
            player.GoesHomeFromTitle();
            if (isNews)
            {
                player.Sees(news);
                player.Tap("OK");
            }
            // The news could still arrive late, so its absence is checked only after two seconds.
            player.Wait(2);
            Assert.False(player.IsShown(news));
        }
    }

    [Fact]
    public async Task Who_waits_alone_meets_somebody_whose_line_was_down_during_the_search()
    {
        var other = server.Join();
        // The server gives out the name under which the relay lets this player open a room. The
        // line that opens it closes at the end of the block, before anybody else searches.
        var name = other.Ask(new APIMultiplayRoomCreate(), new() { battleModeId = 1, battleMatchingType = (int)MathcingType.eRank }).roomName;
        using (var line = await other.ConnectToRelay(new() { kind = Kinds.JoinLobby, name = Battles.RankLobby },
            new() { kind = Kinds.Create, name = name, visible = true }, Say(1, new UserAssignment())))
        {
            // The last of what the relay sends is the player's own profile.
            for (var frames = 0; frames < 6; frames++) await line.ReceiveAsync(new byte[1000], default);
        }

        using var player = Journey.StartAtHome();
        player.Patience = 60;
        player.GoesToBattlesFromHome();
        player.Tap(LegacyFooter.PlayButton);
        player.Reaches(IDs.kBattleMatchingRank);
        player.Sees("Waiting...");
        // The room of the other one has nobody connected in it, so the player has been given a
        // room of their own.
        Assert.NotEqual(name, Room!.GetRoomName());

        // The same actor number and a message number that goes on from 1 to 2 continue the old
        // connection instead of starting a new one.
        using var newLine = await StayOnRelay(other, new() { kind = Kinds.Join, name = name, actor = 1, continues = true }, Say(2, new Ready()));
        // Two running texts of this name are the panels of both players. The player can see them
        // only after moving into the older room, as the next line confirms.
        player.Until(() => World.All<Text>().Count(text => text is { IsRunning: true, Node.Name: "user_info_text" }) == 2);
        Assert.Equal(name, Room.GetRoomName());
        player.Reaches(IDs.kTessarunvald);
    }

    [Fact]
    public async Task Who_returns_while_the_opponent_takes_aim_reads_whose_turn_it_is_and_how_the_battle_ends()
    {
        var other = server.Join();
        var name = other.Ask(new APIMultiplayRoomCreate(), new() { battleModeId = 1, battleMatchingType = (int)MathcingType.eRank }).roomName;
        // Profile and Ready are sent ahead, so the battle can begin as soon as the player joins.
        // Only SetGame is held back until the scene is there.
        using var line = await StayOnRelay(other, new() { kind = Kinds.JoinLobby, name = Battles.RankLobby },
            new() { kind = Kinds.Create, name = name, visible = true }, Say(1, new UserAssignment()), Say(2, new Ready()));
        using var player = Journey.StartAtHome();
        player.Patience = 60;
        player.GoesToBattlesFromHome();
        player.Tap(LegacyFooter.PlayButton);
        player.Reaches(IDs.kTessarunvald);
        // Messages 1 and 2 went out with the connection. Send counts up before use, so SetGame
        // gets 3.
        var said = 2;
        await Send(new SetGame());
        // Either player may be drawn to begin, so both signs end the wait.
        player.Until(() => player.IsShown("Your opponent's turn") || player.IsShown("pull/circle"));
        if (player.IsShown("pull/circle"))
        {
            // The lot has fallen on this player, so the other one comes after a shot.
            await Send(new EndATurn());
            player.Pull(degrees: 0, power: 0);
            player.SeesNo("pull/circle");
            player.Sees("Your opponent's turn");
            player.Wait(3);
        }

        // Read before the restart, because the batch sent later has to name the turn in which the
        // battle stood.
        var turn = kernel.Global.clientworker!.client_turnmanager!.current_turn;
        player.StartAgain(Journey.OpenTitle);
        player.GoesHomeFromTitle();
        player.Sees("Your battle is still on");
        player.Tap("Return");
        player.Sees("Your opponent's turn");
        // The batch holds the start of a shot and its end in the cup. The relay takes the cup for
        // a win only together with a shot.
        await Send(new Batch
        {
            clientid = 1, userid = other.Id, turn = turn, end_turn = turn,
            command_binary = RelayTests.ToBinary(1, other.Id, new UserShotCommand { type = (int)Commands.StartUserShot, turn = turn },
                new CompletedUserShot(completed_game: true) { turn = turn }),
        });
        player.Sees("The battle ended while you were away. Your opponent wins.");

        Task Send(Message message) => line.SendAsync(Wire.Pack(Say(++said, message)), WebSocketMessageType.Binary, endOfMessage: true, default);
    }

    /// <summary>
    /// The number counts the messages of one member, so whoever calls this must keep the sequence
    /// across a continued connection.
    /// </summary>
    static RelayFrame Say(int number, Message message) => new() { kind = Kinds.CustomEvent, number = number, data = message.ToBinary() };

    /// <summary>Connects somebody who says only what the test sends, but reads on: the relay drops whoever leaves its pings unanswered.</summary>
    static async Task<ClientWebSocket> StayOnRelay(Client player, params RelayFrame[] frames)
    {
        var line = await player.ConnectToRelay(frames);
        // The channel stays empty, so nothing is sent by itself. The task is not awaited, since it
        // runs for as long as the line is open.
        _ = line.Exchange(Channel.CreateUnbounded<byte[]>().Reader, _ => { }, RelayFrame.kLargest, default);
        return line;
    }

    /// <summary>
    /// Waiting for Joined first makes sure that a working connection is cut. Waiting for its end
    /// keeps a second call from taking the old state for a new connection.
    /// </summary>
    static void CutConnection(Journey player)
    {
        // The client is held here because Room may become null once the connection is gone.
        var client = Room!.client;
        player.Until(() => client.state == RelayClient.States.Joined);
        client.Abort();
        player.Until(() => client.state != RelayClient.States.Joined);
    }

    /// <summary>The time of day goes on, but no deadline of the relay ever passes.</summary>
    sealed class RelayAtRest : TimeProvider
    {
        /// <summary>
        /// Spans measured between two timestamps come out as zero, while GetUtcNow is still that of
        /// the base class.
        /// </summary>
        public override long GetTimestamp() => 0;
    }
}
