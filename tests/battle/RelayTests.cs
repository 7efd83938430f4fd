/*
 * Checks how the relay fills rooms, passes on turns and decides battles, mostly by handing it
 * frames directly. The class is the relay's clock as well: Wait moves the time and lets the relay
 * tick, so no deadline passes unless a test wants it. Member stands for one connection and keeps
 * the last answer, the messages it received and whether it was closed, while outcomes holds what
 * the relay has settled. Play leads two members into the first turn, and many tests start from
 * there. A few tests use a TestServer for its database or for real sockets.
 */
using System.Net;
using System.Net.WebSockets;
using apinetwork;
using apinetwork.enums;
using apinetwork.rules;
using com.ingame.command;
using kx.multiplay.relay;
using multiplay.matchmake.replication.network;
using multiplay.matchmake.replication.network.message;
using multiplay.matchmake.replication.network.message.fix;
using Zarvo.Server;
using Zarvo.Tests.server;
using static kx.multiplay.relay.RelayCodes;
using Batch = multiplay.matchmake.replication.network.message.fix.SimulationMessage;
using ClientWorker = multiplay.turnmanager.fix.ClientWorker;
using Kinds = kx.multiplay.relay.RelayFrame.Kinds;

namespace Zarvo.Tests.battle;

/// <summary>The relay without sockets, which the test steps by hand.</summary>
public sealed class RelayTests : TimeProvider
{
    const int First = 11, Second = 22;

    /// <summary>
    /// Makes new commands on each access, because ToBinary writes the sender into them and some
    /// tests change their turns.
    /// </summary>
    static Command[] WholeShot => [new UserShotCommand { type = (int)Commands.StartUserShot }, new Command(Commands.EndUserShot)];

    readonly Relay relay;
    readonly List<Outcome> outcomes = [];
    /// <summary>
    /// Seconds, which move only through the tests.
    /// </summary>
    long now;

    /// <summary>
    /// The callback notes the outcome and is done at once, so here a settlement never stays
    /// pending.
    /// </summary>
    public RelayTests() => relay = new(this, room =>
    {
        outcomes.Add(room.Outcome!);
        return Task.CompletedTask;
    });

    /// <summary>
    /// Scaled by the frequency, so that the relay measures a difference of 1 as one second.
    /// </summary>
    public override long GetTimestamp() => now * TimestampFrequency;

    /// <summary>
    /// An error sends the first one off to open a room, while null keeps the second waiting.
    /// Creating the room then answers the second one, who has asked nothing further, and gives them
    /// the place of actor 2.
    /// </summary>
    [Fact]
    public void Two_who_look_for_a_ranked_room_at_once_meet_in_one()
    {
        Member a = new(relay, First), b = new(relay, Second);
        Assert.Equal(kNoRandomMatch, a.Ask(new() { kind = Kinds.JoinRandom })!.error);
        Assert.Null(b.Ask(new() { kind = Kinds.JoinRandom }));
        var name = a.Create();
        Assert.Equal((name, 2), (b.Answer!.name, b.Answer.actor));
    }

    [Fact]
    public void Who_is_to_open_a_ranked_room_and_asks_again_instead_leaves_that_to_the_next_who_waits()
    {
        Member greedy = new(relay, First), keen = new(relay, Second);
        RelayFrame request = new() { kind = Kinds.JoinRandom };
        Assert.Equal(kNoRandomMatch, greedy.Ask(request)!.error);
        Assert.Null(keen.Ask(request));
        // The second request puts this member among those who wait. In the same moment the duty to
        // open a room passes to the other, who hears of it by kNoRandomMatch.
        Assert.Null(greedy.Ask(request));
        Assert.Equal(kNoRandomMatch, keen.Answer!.error);
        var name = keen.Create();
        Assert.Equal((name, 2), (greedy.Answer!.name, greedy.Answer.actor));
    }

    [Fact]
    public void Nobody_waits_long_for_the_room_of_others_however_many_never_open_one()
    {
        RelayFrame request = new() { kind = Kinds.JoinRandom };
        // Ten members ask before the keen one does, and none of them ever creates a room.
        for (var greedy = 100; greedy < 110; greedy++) new Member(relay, greedy).Ask(request);
        Member keen = new(relay, First);
        Assert.Null(keen.Ask(request));
        // The seconds pass singly, so the relay gets ten ticks to pass the duty on. A single
        // Wait(10) would give it one.
        for (var second = 0; second < 10; second++) Wait(1);
        Assert.Equal(kNoRandomMatch, keen.Answer!.error);
    }

    [Fact]
    public void Who_looks_for_anyone_among_friends_gets_into_no_ranked_room()
    {
        Member friend = new(relay, First, Battles.FriendLobby);
        new Member(relay, Second, Battles.FriendLobby).Create();
        // There is a room in this lobby, but it is a ranked one, so the search comes back empty.
        // The room made for friends below is found.
        Assert.Equal(kNoRandomMatch, friend.Ask(new() { kind = Kinds.JoinRandom })!.error);
        var name = new Member(relay, 33, Battles.FriendLobby).Create(MatchingType.eFriend);
        Assert.Equal(name, friend.Ask(new() { kind = Kinds.JoinRandom })!.name);
    }

    [Fact]
    public void A_guest_cannot_hide_the_room_of_whoever_waits()
    {
        Member waiting = new(relay, First), guest = new(relay, 33);
        var name = waiting.Create();
        guest.Join(name);
        // The search at the end still finds the room, so the request to hide it had no effect.
        guest.Ask(new() { kind = Kinds.SetVisible, number = 1, visible = false });
        guest.Ask(new() { kind = Kinds.Leave });
        Assert.Equal(name, new Member(relay, Second).Ask(new() { kind = Kinds.JoinRandom })!.name);
    }

    [Fact]
    public void Strangers_get_neither_a_room_nor_a_place()
    {
        Member a = new(relay, First), b = new(relay, Second), stranger = new(relay, 33);
        // A room can be created only under a name that the relay has planned, as Member.Create has
        // it do.
        Assert.Equal(kNotAllowed, stranger.Ask(new() { kind = Kinds.Create, name = "made up" })!.error);
        Assert.Equal(kRoomDoesNotExist, stranger.Join("made up"));
        var name = a.Create();
        // The left side of the tuple comes first, so b has taken the second place before the
        // stranger tries.
        Assert.Equal((0, kRoomFull), (b.Join(name), stranger.Join(name)));
        Begin(a, b);
        relay.Disconnect(b.Peer);
        // Once the battle has begun, an empty place is kept for its owner. The stranger is refused
        // despite giving the right actor number, and a new connection of the same player gets it
        // back.
        Assert.Equal(kRoomClosed, stranger.Join(name, actor: 2));
        Assert.Equal(0, new Member(relay, Second).Join(name, actor: 2));
    }

    [Fact]
    public void Who_never_gets_ready_is_put_out_and_stays_out_even_when_they_leave_in_between()
    {
        Member idle = new(relay, First), keen = new(relay, Second);
        var name = idle.Create();
        keen.Join(name);
        // Only one of the two gets ready, so the battle cannot begin.
        Begin(keen);
        Wait(1);
        // LongestAbsence seconds have now passed, and the idle one still gets in after leaving.
        // That does not restart the limit, for the next second puts them out.
        Wait(Room.LongestAbsence - 1);
        idle.Ask(new() { kind = Kinds.Leave });
        Assert.Equal(0, idle.Join(name));
        Wait(1);
        Assert.Equal((true, false), (idle.IsClosed, keen.IsClosed));
        // The room is closed only to the one who was put out. Somebody else can still take the
        // free place.
        Assert.Equal((kRoomClosed, 0), (new Member(relay, First).Join(name), new Member(relay, 33).Join(name)));
    }

    [Fact]
    public void Whose_computer_has_slept_finds_the_opponent_who_came_meanwhile_and_still_waits()
    {
        Member asleep = new(relay, First), keen = new(relay, Second);
        var name = asleep.Create();
        // The profile is sent but no Ready follows, as from a computer that falls asleep at this
        // point.
        asleep.Send(new UserAssignment());
        keen.Join(name);
        Begin(keen);
        // The relay notices it only after some seconds.
        for (var second = 0; second < 10; second++) Wait(1);
        relay.Disconnect(asleep.Peer);
        for (var second = 0; second < Room.LongestAbsence; second++) Wait(1);
        // The search leads back to the old room, which has outlasted the absence because the
        // opponent is still in it.
        Assert.Equal(name, new Member(relay, First).Ask(new() { kind = Kinds.JoinRandom })!.name);
    }

    [Fact]
    public void A_profile_names_the_player_who_connected_and_a_character_that_they_own_and_boasts_of_nothing()
    {
        Member a = new(relay, First);
        a.Create();
        // Nearly everything in this profile is false: another player's number, a foreign place and
        // character, high ratings and a name of 20,000 control characters.
        a.Send(new UserAssignment
        {
            userid = Second, clientid = 7, teamid = 1, characterid = 1006, name = new('\u202E', 20_000), rating = 9999, grade = 6,
        });
        Assert.IsType<RoomInformation>(a.Messages[0]);
        var profile = Assert.IsType<UserAssignment>(a.Messages[1]);
        // The relay puts in what it knows itself: the number of the connection's player, the actor
        // 1 and the character 1001, which Member gives its user.
        Assert.Equal((First, 1, 0, 1001), (profile.userid, profile.clientid, profile.teamid, profile.characterid));
        // The name is built from the actor number, while rating and grade fall back to the lowest
        // values.
        Assert.Equal(("Name 1", 0, 1), (profile.name, profile.rating, profile.grade));
    }

    [Fact]
    public void Only_sound_batches_of_the_active_player_pass_and_the_next_turn_waits_for_everybody()
    {
        var (active, other) = Play();
        // First a batch from the one whose turn it is not, then one from the active player in the
        // other's name, then bytes that form no message, and last a grant that is for the relay to
        // give.
        other.Send(other.Batch(50));
        active.Send(other.Batch(50));
        active.Send([1, 2, 3]);
        active.Send(new StartATurn());
        // No game could read the first of these, nor return to a battle with it in its history. The second moves for the other player.
        foreach (var commands in (byte[][])[[14, 0, 0, 0], other.Batch(60, new UseComeOnCommand()).command_binary])
        {
            var batch = active.Batch(60);
            batch.command_binary = commands;
            active.Send(batch);
        }
        active.Send(active.Batch(62));
        // Of all that is sent, this batch alone arrives. The one that ends at 62 is refused before
        // it, and the one that ends at 59 after it.
        active.Send(active.Batch(60, WholeShot));
        active.Send(active.Batch(59));
        active.Send(new EndATurn());
        Assert.Equal(60u, Assert.IsType<Batch>(Assert.Single(other.Messages)).end_turn);
        // The active player has ended the turn, but no grant comes until the other one has done so
        // too.
        Assert.Empty(active.Messages);

        other.Send(new EndATurn());
        var grant = Assert.IsType<StartATurn>(Assert.Single(active.Messages));
        // The turn passes to the other player and begins one after the end of the last batch, at
        // 60 + 1.
        Assert.Equal((other.Answer!.actor, 61u), (grant.clientid, grant.turn));
    }

    [Theory]
    [InlineData("leaves", 0)]
    [InlineData("is away", Room.LongestAbsence)]
    [InlineData("dawdles", Room.LongestWait)]
    public void Who_leaves_stays_away_or_dawdles_has_lost(string fault, int seconds)
    {
        var (active, other) = Play();
        if (fault == "is away") relay.Disconnect(active.Peer);
        // In the row "leaves" this is -1: the clock goes back by a second and Wait(1) returns it
        // to the start, so the loss needs no time at all. The other rows stop one second before
        // their limit.
        Wait(seconds - 1);
        Assert.Empty(outcomes);
        if (fault == "leaves") active.Ask(new() { kind = Kinds.Leave });
        Wait(1);
        // The winner is the one who did nothing wrong, and the battle counts as cut short.
        Assert.Equal([new(other.Peer.PlayerId, IsCutShort: true)], outcomes);
        Assert.True(other.IsClosed);
    }

    /// <summary>
    /// None of these may win: no command, a shot that misses the cup, and a cup without the start
    /// of a shot.
    /// </summary>
    public static TheoryData<string, Command[]> Claims => new()
    {
        { "nothing", [] },
        { "a shot", [new UserShotCommand { type = (int)Commands.StartUserShot }, new CompletedUserShot(completed_game: false)] },
        { "the cup without a shot", [new CompletedUserShot(completed_game: true)] },
    };

    [Theory]
    [MemberData(nameof(Claims))]
    public void Only_a_shot_into_the_cup_wins_and_it_does_so_at_once(string _, Command[] commands)
    {
        var (active, other) = Play();
        active.Send(active.Batch(60, commands));
        Assert.Empty(outcomes);
        active.HoleOut();
        // The loser leaves first. If the cup had not counted, the active player would win by that,
        // with IsCutShort true. The leave of the winner adds no second outcome.
        foreach (var player in (Member[])[other, active]) player.Ask(new() { kind = Kinds.Leave });
        Assert.Equal([new(active.Peer.PlayerId, IsCutShort: false)], outcomes);
    }

    [Fact]
    public void Whose_line_fails_as_the_ball_drops_returns_and_sees_it_though_the_winner_has_gone()
    {
        var (winner, loser) = Play();
        relay.Disconnect(loser.Peer);
        winner.HoleOut();
        winner.Ask(new() { kind = Kinds.Leave });
        // The room outlives both its players for nearly the whole absence allowed, so that the
        // loser can still see the end.
        Wait(Room.LongestAbsence - 1);
        Member back = new(relay, loser.Peer.PlayerId);
        RelayFrame request = new() { kind = Kinds.Join, name = loser.Answer!.name, actor = loser.Answer.actor, continues = true };
        Assert.Equal(0, back.Ask(request)!.error);
        var batches = back.Messages.OfType<Batch>().ToList();
        Assert.Equal(60u, batches[0].end_turn);
        // The winner sent just one batch. The second comes from the relay and reaches far beyond
        // 60, which gives the program of the loser turns enough to let the ball roll out.
        Assert.True(batches[1].end_turn > 1000);
    }

    [Fact]
    public void Ending_a_turn_that_the_other_cannot_follow_wins_nothing()
    {
        var (active, _) = Play();
        // The turn is ended one second before the limit. The wait for the other player then gets a
        // full limit of its own, of which the next wait uses all but the last second.
        Wait(Room.LongestWait - 1);
        active.Send(active.Batch(60, WholeShot));
        active.Send(new EndATurn());
        Wait(Room.LongestWait - 1);
        Assert.Empty(outcomes);
        Wait(1);
        // The active player did their part, and yet the battle has no winner.
        Assert.Equal([new(Winner: null, IsCutShort: true)], outcomes);
    }

    /// <summary>
    /// The shot goes out in two batches, its start up to turn 30 and its end up to turn 60. Each
    /// row spoils one part, and the loss follows only when the turn is ended as if all had arrived.
    /// </summary>
    [Theory]
    [InlineData("the shot")]
    [InlineData("its end")]
    [InlineData("the batch after its end")]
    public void Who_ends_a_turn_of_which_the_relay_has_refused_a_part_has_lost_at_once(string refused)
    {
        var (active, other) = Play();
        foreach (var command in WholeShot)
        {
            var isShot = command.type == (int)Commands.StartUserShot;
            var end = isShot ? 30u : 60u;
            // The others run only the turns below the end of a batch.
            if (refused == "the batch after its end") command.turn = end;
            var batch = active.Batch(end, command);
            // A starting turn of uint.MaxValue makes the relay refuse the whole batch.
            if (refused == (isShot ? "the shot" : "its end")) batch.turn = uint.MaxValue;
            active.Send(batch);
        }
        // A command that lies in the end turn of its batch does not stop the batch, so both
        // arrive. In the other rows one of the two is missing.
        Assert.Equal(refused == "the batch after its end" ? 2 : 1, other.Messages.Count);
        Assert.Empty(outcomes);
        active.Send(new EndATurn());
        Assert.Equal([new(other.Peer.PlayerId, IsCutShort: true)], outcomes);
    }

    [Fact]
    public void Whose_program_is_restarted_during_a_shot_ends_the_turn_as_if_nothing_had_happened()
    {
        var (active, other) = Play();
        // The start of the shot goes out over the old connection and its end over the new one. The
        // relay must count them as one shot, or ending the turn would lose the battle.
        active.Send(active.Batch(30, WholeShot[0]));
        relay.Disconnect(active.Peer);
        // A new Member numbers its messages from 1 again, like a program that has been restarted.
        Member back = new(relay, active.Peer.PlayerId);
        back.Join(active.Answer!.name!, active.Answer.actor);
        // SetGame and StartARejoin come first, since the relay takes part in the catching up
        // before the turn can go on.
        foreach (var message in (Message[])[new SetGame(), new StartARejoin(), back.Batch(60, WholeShot[1]), new EndATurn()]) back.Send(message);
        other.Send(new EndATurn());
        Assert.Equal(61u, Assert.IsType<StartATurn>(back.Messages[^1]).turn);
        Assert.Empty(outcomes);
    }

    [Fact]
    public void Whose_program_ends_between_the_end_of_the_shot_and_that_of_the_turn_ends_the_turn_after_the_return()
    {
        var (active, other) = Play();
        var shot = WholeShot;
        // The end of the shot lies in turn 60 and the batch ends at 61, so the others do run the
        // command.
        shot[1].turn = 60;
        active.Send(active.Batch(61, shot));
        other.Send(new EndATurn());
        relay.Disconnect(active.Peer);
        Member back = new(relay, active.Peer.PlayerId);
        back.Join(active.Answer!.name!, active.Answer.actor);
        foreach (var message in (Message[])[new SetGame(), new StartARejoin()]) back.Send(message);

        // From here on the game's own worker and turn manager play the returned player, and what
        // they send reaches the relay through the new member.
        Host host = new() { SendBinary = (bytes, _) => back.Send(bytes) };
        ClientWorker worker = new();
        Assert.True(host.Init() && worker.Init(host));
        var manager = worker.client_turnmanager!;
        manager.Init(new com.tessarunvald.game.TurnbaseSimulationSystem(() => { }), new Generator(), 200, active.Answer.actor);
        manager.userid = back.Peer.PlayerId;
        var hasEndedShot = false;
        // The commands may be null, which counts as a step without the end of a shot.
        manager.UpdateNextStepEvent += commands => hasEndedShot = commands?.Exists(command => command.type == (int)Commands.EndUserShot) == true;
        // A message may make the worker answer and the relay send more, which would change the
        // list during the loop. The copy prevents that.
        foreach (var message in back.Messages.ToList()) host.NotifyRecvPacket(message.ToBinary(), message.ToBinary().Length);
        // Ends when the other player is granted a turn, and after 100 rounds at the latest, so a
        // failure shows in the assertion and not as an endless loop.
        for (var turn = 0; turn < 100 && other.Messages[^1] is not StartATurn; turn++)
        {
            if (hasEndedShot) manager.PostEndATurnMessage();
            manager.Update(1 / 30f, 1);
        }
        // The last batch ended at 61, so the next turn is 62.
        Assert.Equal(62u, Assert.IsType<StartATurn>(other.Messages[^1]).turn);
        Assert.Empty(outcomes);
    }

    [Fact]
    public void A_loser_who_stays_in_the_room_is_put_out_and_one_whose_program_has_to_catch_up_at_once()
    {
        var (winner, loser) = Play();
        winner.HoleOut();
        Wait(Room.LongestWait - 1);
        Assert.False(loser.IsClosed);
        Wait(1);
        Assert.True(loser.IsClosed);

        (winner, loser) = Play();
        var place = loser.Answer!;
        loser = new(relay, loser.Peer.PlayerId);
        // The loser is back but has not caught up, so this program cannot show the end in the
        // room. It is put out as soon as the cup falls, without the wait of the first case.
        Assert.Equal(0, loser.Join(place.name!, place.actor));
        winner.HoleOut();
        Assert.True(loser.IsClosed);
        Assert.Equal(kRoomClosed, new Member(relay, loser.Peer.PlayerId).Join(place.name!, place.actor));
        Assert.Equal(2, outcomes.Count);
    }

    /// <summary>A limit for the file stands for the full disk, and a trigger gives each player more than it has room for.</summary>
    [Fact]
    public async Task Battles_that_end_while_nothing_can_be_written_are_settled_later_once_and_in_their_order()
    {
        using TestServer server = new();
        int[] players = [server.Join().Id, server.Join().Id];
        // The store below opens the same file, so the server has to let go of it first.
        server.Stop();
        var file = Path.Combine(server.Folder, "server.db");
        using (Store store = new(file))
        {
            Site site = new(new(server.Folder), TestServer.Book, store);
            // Every update of a player now also writes 2,000,000 bytes. The ten pages left by the
            // limit below cannot hold them, so no battle can be settled.
            await store.Write(sql => sql.Run(
                "CREATE TRIGGER growth BEFORE UPDATE ON players BEGIN INSERT INTO facts VALUES ('', zeroblob(2000000)); END"));
            await store.Write(sql => sql.Run($"PRAGMA max_page_count = {sql.Number("PRAGMA page_count") + 10}"));
            // Each player loses one battle by giving up, the first player before the second. Both
            // settlements are held up at the same time.
            foreach (var loser in players)
            {
                Member[] members = [.. players.Select(id => new Member(site.Relay, id))];
                members[1].Join(members[0].Create());
                Begin(members);
                site.Relay.NoteGivingUp(loser);
                members[Array.IndexOf(players, loser)].Ask(new() { kind = Kinds.Leave });
            }
            // Writing works again from here, and the held-up battles are settled before the file
            // is read below.
            await store.Write(sql => sql.Run("DROP TRIGGER growth"));
        }
        using Sql sql = new(file);
        var stored = players.Select(id => Players.Find(sql, id)!).ToList();
        // Both have two battles and one win, so neither battle was lost or counted twice. The last
        // result is a victory for the first player, which proves the order: the battle that the
        // second gave up was settled second.
        Assert.Equal([(2, 1, BattleRewardType.eVictory), (2, 1, BattleRewardType.eDefeat)], stored
            .Select(player => (player.BattleTotals[0].numBattle, player.BattleTotals[0].numVictory, (BattleRewardType)player.LastBattle.RewardType)));
        // Who gave up the battle before must still hear of a win.
        Assert.Equal([false, true], stored.Select(player => player.LastBattle.IsKnown));
    }

    [Fact]
    public void Who_gives_up_while_the_line_has_failed_and_is_led_back_is_told_how_the_battle_ends()
    {
        var (active, _) = Play();
        // The note is taken and can be seen in the seat. Joining again over a new connection wipes
        // it out, so the player will be told of the result.
        Assert.True(relay.NoteGivingUp(active.Peer.PlayerId) && HasGivenUp());
        relay.Disconnect(active.Peer);
        new Member(relay, active.Peer.PlayerId).Join(active.Answer!.name!, active.Answer.actor);
        Assert.False(HasGivenUp());

        bool HasGivenUp() => relay.Inspect(active.Peer.PlayerId, (_, seat) => seat.HasGivenUp);
    }

    [Fact]
    public void Who_floods_a_battle_loses_it_even_when_the_others_frame_would_fill_the_room()
    {
        var (honest, flooder) = Play();
        // The flooder sends 100 frames of 20,000 bytes, 2,000,000 in all, and the battle goes on.
        // Ten more, another 200,000, go over the limit. The small frames in between check that the
        // blame falls on the one who sent the most.
        for (var i = 0; i < 100; i++)
        {
            flooder.Send(new byte[20_000]);
            honest.Send(new byte[100]);
        }
        Assert.Empty(outcomes);
        for (var i = 0; i < 10; i++) flooder.Send(new byte[20_000]);
        Assert.Equal([new(honest.Peer.PlayerId, IsCutShort: true)], outcomes);
    }

    [Fact]
    public void Endless_coming_and_going_ends_a_room_only_when_many_do_it()
    {
        Member host = new(relay, First);
        var name = host.Create();
        // A single guest is shut out at some point, while the host keeps the room.
        Assert.Equal(kRoomClosed, ComeAndGo(Second));
        Assert.False(host.IsClosed);
        for (var id = 100; id < 200 && !host.IsClosed; id++) ComeAndGo(id);
        Assert.True(host.IsClosed);

        int ComeAndGo(int id)
        {
            Member guest = new(relay, id);
            // Stops at the first join that is refused, so the answer read below is the refusal.
            // The bound of 1000 keeps the loop finite if none comes.
            for (var i = 0; i < 1000 && guest.Join(name) == 0; i++) guest.Ask(new() { kind = Kinds.Leave });
            return guest.Answer!.error;
        }
    }

    /// <summary>Four players do random things in a random order.</summary>
    [Fact]
    public void Nonsense_throws_nothing_settles_no_battle_twice_and_leaves_no_room_behind()
    {
        // A fixed seed makes a failing run repeatable.
        Random random = new(1);
        HashSet<Room> settled = [];
        Relay tried = new(this, room =>
        {
            // Add returns false for a room that is already in the set, so a second settlement of
            // the same battle fails here.
            Assert.True(settled.Add(room));
            return Task.CompletedTask;
        });
        var members = Enumerable.Range(1, 4).Select(id => new Member(tried, id)).ToArray();
        for (var step = 0; step < 50_000; step++)
        {
            var id = random.Next(1, 5);
            var member = members[id - 1];
            // For somebody without a room the result is the default, with a Name of null and
            // numbers of 0.
            var seat = tried.Inspect(id, (room, seat) => (room.Plan.Name, seat.Actor, seat.Ledger.received));
            Message[] messages =
            [
                new UserAssignment(), new Ready(), new SetGame(), new EndATurn(), new StartARejoin(),
                new Batch { clientid = seat.Actor, userid = id, end_turn = (uint)step },
            ];
            // Of the 60 numbers, 0 to 6 stand for rare events such as leaving or a new connection.
            // Those from 7 to 14 search for a room, if the player has none, and otherwise send a
            // message like the rest. Battles thus get far enough to be decided.
            switch (random.Next(60))
            {
                case 0: member.Create(); break;
                case 1: member.Ask(new() { kind = Kinds.Leave }); break;
                case 2: tried.Forget(id); break;
                case 3: _ = tried.WaitForSettlement(id); break;
                case 4 or 5:
                    members[id - 1] = new(tried, id);
                    members[id - 1].Ask(new() { kind = Kinds.Join, name = seat.Name, actor = seat.Actor, continues = step % 2 == 0 });
                    break;
                case 6:
                    now += random.Next(Room.LongestWait);
                    tried.Tick();
                    break;
                case < 15 when seat.Name == null: member.Ask(new() { kind = Kinds.JoinRandom }); break;
                default:
                    // Numbered as the next one the relay expects, so that the message is judged by
                    // its content.
                    member.Ask(new() { kind = Kinds.CustomEvent, number = seat.received + 1, data = messages[random.Next(6)].ToBinary() });
                    break;
            }
        }
        foreach (var member in members) tried.Disconnect(member.Peer);
        now += Room.LongestWait;
        tried.Tick();
        // Guards against a run in which hardly anything happens and which would pass for that
        // reason.
        Assert.True(settled.Count > 20, $"Only {settled.Count} battles were decided.");
        Assert.All(settled, room => Assert.True(room.IsOver));
        // When everybody is gone and the longest wait has passed, no player has a seat any more.
        Assert.All(members, member => Assert.Null(tried.Inspect(member.Peer.PlayerId, (room, _) => room)));
    }

    [Fact]
    public void A_socket_that_is_not_read_holds_only_so_many_bytes()
    {
        Backlog backlog = new();
        var frame = new byte[60_000];
        // Far more bytes than the limit go through while each frame is read at once, so only what
        // is held counts and not the sum.
        for (var i = 0; i < 1000; i++)
        {
            backlog.Add(frame);
            Assert.True(backlog.Reader.TryRead(out _));
        }
        for (var i = 0; i < 1000; i++) backlog.Add(frame);
        // As many whole frames are kept as fit into MostBytes. The one that would go beyond it
        // ends the backlog, so the reader completes once it is empty.
        Assert.Equal(Backlog.MostBytes / frame.Length, backlog.Reader.Count);
        while (backlog.Reader.TryRead(out _)) { }
        Assert.True(backlog.Reader.Completion.IsCompleted);
    }

    [Fact]
    public async Task The_socket_is_refused_without_a_session()
    {
        using TestServer server = new();
        using HttpRequestMessage request = new(HttpMethod.Get, server.Address + RelayFrame.kPath);
        var player = server.Join();
        // The number is that of a real player, so the refusal is due to the session alone.
        request.Headers.Add(RelayFrame.kUserHeader, $"{player.Id}");
        request.Headers.Add(RelayFrame.kSessionHeader, "guessed");
        Assert.Equal(HttpStatusCode.Unauthorized, (await player.Http.SendAsync(request)).StatusCode);
    }

    [Fact]
    public async Task A_message_may_come_in_pieces_but_not_in_endless_ones()
    {
        using TestServer server = new();
        using var socket = await server.Join().ConnectToRelay();
        Assert.Equal(Kinds.Connected, await Receive());
        var message = Wire.Pack(new RelayFrame { kind = Kinds.JoinLobby, name = Battles.RankLobby });
        // Each byte goes out as a piece of its own, and the last one marks the end of the message.
        for (var i = 0; i < message.Length; i++) await Send(message.AsMemory(i, 1), isLast: i == message.Length - 1);
        Assert.Equal(Kinds.JoinedLobby, await Receive());
        // The pieces are empty and none is the last, so a limit on bytes alone would not stop
        // them. The relay must break off, which makes sending throw, within 30 seconds.
        await Assert.ThrowsAnyAsync<Exception>(async () => { while (true) await Send(default, isLast: false); }).WaitAsync(TimeSpan.FromSeconds(30));

        async Task Send(ReadOnlyMemory<byte> piece, bool isLast) => await socket.SendAsync(piece, WebSocketMessageType.Binary, isLast, default);

        async Task<Kinds> Receive()
        {
            var answer = new byte[1000];
            var length = (await socket.ReceiveAsync(answer, default).WaitAsync(TimeSpan.FromSeconds(30))).Count;
            return Wire.Unpack<RelayFrame>(answer[..length]).kind;
        }
    }

    [Fact]
    public async Task A_search_may_name_only_so_many_properties()
    {
        using TestServer server = new();
        using var socket = await server.Join().ConnectToRelay();
        // The first search is just at the limit and gets an answer. The second has one property
        // more, and the relay closes the connection.
        foreach (var count in (int[])[Wire.LongestList, Wire.LongestList + 1])
        {
            RelayFrame search = new() { kind = Kinds.JoinRandom, properties = [.. Enumerable.Repeat(new MatchingProperty(), count)] };
            await socket.SendAsync(Wire.Pack(search), WebSocketMessageType.Binary, endOfMessage: true, default);
        }

        // The relay's greeting, the answer to the first search, and the end.
        foreach (var type in (WebSocketMessageType[])[WebSocketMessageType.Binary, WebSocketMessageType.Binary, WebSocketMessageType.Close])
            Assert.Equal(type, (await socket.ReceiveAsync(new byte[1000], default)).MessageType);
    }

    /// <summary>
    /// The relay ticks once per call, however many seconds pass. Tests that need ticks in between
    /// call this in a loop.
    /// </summary>
    void Wait(int seconds)
    {
        now += seconds;
        relay.Tick();
    }

    /// <summary>Starts a battle, and returns its players in the first turn.</summary>
    (Member Active, Member Other) Play()
    {
        Member a = new(relay, First), b = new(relay, Second);
        b.Join(a.Create());
        Begin(a, b);
        // The last message after the start is the grant of the first turn. Its clientid is 1 if
        // the turn belongs to a, who opened the room and so is actor 1.
        var isFirst = Assert.IsType<StartATurn>(a.Messages[^1]).clientid == 1;
        // Emptied so that a test finds only what the relay sends from the first turn on.
        a.Messages.Clear();
        b.Messages.Clear();
        return isFirst ? (a, b) : (b, a);
    }

    static void Begin(params Member[] members)
    {
        // The messages form the outer loop, so both profiles are in before anybody is ready, and
        // all are ready before a game is set.
        foreach (var message in (Message[])[new UserAssignment(), new Ready(), new SetGame()])
            foreach (var member in members) member.Send(message);
    }

    /// <summary>
    /// Writes the commands one after the other into an array of exactly their total length. It sets
    /// the sender in the commands it is given, so they are changed for the caller too.
    /// </summary>
    internal static byte[] ToBinary(int actor, int playerId, params Command[] commands)
    {
        var binary = new byte[commands.Sum(command => command.GetBinaryLength())];
        var writer = new kx.core.BinaryStream();
        writer.SetBinary(binary);
        foreach (var command in commands)
        {
            command.clientid = actor;
            command.userid = playerId;
            command.WriteBinary(writer);
        }
        return binary;
    }

    /// <summary>
    /// One connection of a player to the relay. A second Member with the same id stands for the
    /// same player on a new line.
    /// </summary>
    sealed class Member
    {
        readonly Relay relay;
        /// <summary>
        /// The number of the last message sent. It belongs to this connection, so a new Member
        /// starts again from 1.
        /// </summary>
        int sent;

        public Member(Relay relay, int id, string lobby = Battles.RankLobby)
        {
            this.relay = relay;
            Peer = new(new() { User = { userId = id, charaId = 1001 } }, Take, () => IsClosed = true);
            relay.Connect(Peer);
            relay.Take(Peer, new() { kind = Kinds.JoinLobby, name = lobby });
        }

        public Peer Peer { get; }
        public bool IsClosed { get; private set; }
        public RelayFrame? Answer { get; private set; }
        public List<Message> Messages { get; } = [];

        /// <summary>
        /// The relay answers within the call, so null means that it has not answered yet. A later
        /// answer still arrives in Answer, as it does for those who wait for a room.
        /// </summary>
        public RelayFrame? Ask(RelayFrame request)
        {
            Answer = null;
            relay.Take(Peer, request);
            return Answer;
        }

        public string Create(MatchingType type = MatchingType.eRank)
        {
            // The plan makes the name known to the relay for this player, without which the
            // request below would be refused.
            var plan = relay.Plan(Peer.PlayerId, TestServer.Book.Rows<BattleModeRow>()[0], type, 201);
            return Ask(new() { kind = Kinds.Create, name = plan.Name, visible = true })!.name!;
        }

        public int Join(string name, int actor = 0) => Ask(new() { kind = Kinds.Join, name = name, actor = actor })!.error;

        /// <summary>
        /// Takes the actor number from the last answer, so the member must have created or joined a
        /// room and must not have asked for anything else since.
        /// </summary>
        public Batch Batch(uint endTurn, params Command[] commands) => new()
        {
            clientid = Answer!.actor, userid = Peer.PlayerId, end_turn = endTurn, command_binary = ToBinary(Answer.actor, Peer.PlayerId, commands),
        };

        public void HoleOut() =>
            Send(Batch(60, new UserShotCommand { type = (int)Commands.StartUserShot }, new CompletedUserShot(completed_game: true)));

        public void Send(Message message) => Send(message.ToBinary());
        public void Send(byte[] bytes) => relay.Take(Peer, new() { kind = Kinds.CustomEvent, number = ++sent, data = bytes });

        void Take(RelayFrame frame)
        {
            // A frame may bring an answer, a message or both. Without data there is nothing to
            // unpack, and the frame ends here.
            if (frame.kind == Kinds.Answer) Answer = frame;
            if (frame.data == null) return;
            var reader = new kx.core.BinaryStream();
            reader.SetBinary(frame.data);
            Messages.Add(Message.CreateMessage(reader)!);
        }
    }
}
