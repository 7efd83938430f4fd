/*
 * Drives the turn managers frame by frame and checks which turns run, which commands come in them
 * and which batches go out. `Game` wraps a manager, records its turns and item commands, and moves
 * on only through `Run`. `Peer` adds a relay host: `Receive` feeds packed messages in, and what
 * the client sends is parsed back into `Sent`, so one peer's output can be handed to another.
 * Managers need a start message before they run turns. `Local` records into a logger, `Replay`
 * plays one back, and `Client` either leads or follows the batches of the client whose turn it is.
 */
using com.ingame.command;
using kx.core;
using kx.multiplay.gamemanagement;
using kx.multiplay.relay;
using multiplay.matchmake.replication.network;
using multiplay.matchmake.replication.network.message;
using multiplay.matchmake.replication.network.message.fix;
using multiplay.turnmanager.fix.turnbased;
using Zarvo.Tests.trials;
using Batch = multiplay.matchmake.replication.network.message.fix.SimulationMessage;
using ClientWorker = multiplay.turnmanager.fix.ClientWorker;

namespace Zarvo.Tests.game;

public class TurnManagerTests(Xunit.Abstractions.ITestOutputHelper output)
{
    [Fact]
    public void A_command_runs_in_the_turn_after_the_counter_and_batches_leave_every_sixty_turns()
    {
        // Without the set-game message the frames pass but no turn runs, which the first three
        // frames show.
        var game = new Game<Local>(new());
        game.Run(3);
        Assert.Empty(game.Turns);

        game.Manager.PostSetGameMessage();
        game.Run(4);
        // Four turns have run, so the counter stands at 5 and the command goes into turn 6. With
        // the 116 frames that follow, 120 turns are run, exactly two full batches.
        game.Manager.PostCommand(new PlayItemCommand(1));
        game.Run(116);
        Assert.Equal([(6u, 1)], game.Items);
        Assert.Equal([(1u, 60u), (61u, 120u)], game.Manager.logger.batches.Select(batch => (batch.turn, batch.end_turn)));
    }

    [Fact]
    public void A_replay_runs_the_same_turns_with_the_same_commands_and_takes_none_of_its_own()
    {
        var live = new Game<Local>(new());
        Play(live, 1);
        // The grant skips turn 71, and with it the command that was meant for that turn.
        Assert.DoesNotContain(71u, live.Turns);
        // Each command lands two turns after the last one run: 10 frames give turn 12, and 69 give
        // turn 71. The grant after turn 70 moves the counter to 72, so the third command lands in
        // 73.
        Assert.Equal([(12u, 1), (73u, 3)], live.Items);

        // The replay reads the same logger object that the live game filled, so the live game has
        // to be played to its end first.
        var replay = new Game<Replay>(new(live.Manager.logger));
        // Items 5 to 7 are posted here, yet the recorded items 1 and 3 have to come out, which
        // shows that a replay ignores commands of its own.
        Play(replay, 5);
        Assert.Equal(live.Items, replay.Items);
        // The replay stops one turn before the end of the log, so the last live turn is left out
        // of the comparison.
        Assert.Equal(live.Turns[..^1], replay.Turns);

        static void Play<T>(Game<T> game, int item) where T : Manager
        {
            game.Manager.PostSetGameMessage();
            game.Run(10);
            game.Manager.PostCommand(new PlayItemCommand(item));
            game.Run(59);
            game.Manager.PostCommand(new PlayItemCommand(item + 1));
            game.Run(1);
            game.Manager.PostEndATurnMessage();
            game.Manager.PostCommand(new PlayItemCommand(item + 2));
            game.Run(20);
            // Batches leave by themselves only after sixty turns. This pushes the shorter rest,
            // with the command of turn 73, into the log so that a replay can read it.
            game.Manager.ForceDispatchActiveClientCommands();
        }
    }

    [Fact]
    public void A_resumed_game_that_is_retried_takes_commands_from_its_first_turn_on()
    {
        var game = new Game<Local>(new());
        var saved = new Logger();
        saved.Init();
        // The saved game reaches to turn 250, and while it is being caught up the manager refuses
        // commands.
        saved.AddMessage(new Batch { end_turn = 250 });
        game.Manager.SetupRejoin(saved);
        Assert.False(game.Manager.PostCommand(new PlayItemCommand(1)));

        // `Retry` has to forget both the saved batches and the mark at turn 250; otherwise the
        // command below would still be refused.
        game.Manager.Retry();
        game.Manager.PostSetGameMessage();
        Assert.True(game.Manager.PostCommand(new PlayItemCommand(1)));
        Assert.Empty(game.Manager.logger.batches);
    }

    [Fact]
    public void The_other_client_of_a_battle_follows_batch_by_batch_and_can_take_over()
    {
        Peer first = new(1), second = new(2);
        // Both peers hear that client 1 has the turn, so the first leads and the second may only
        // watch.
        foreach (var peer in (Peer[])[first, second]) peer.Receive(new StartATurn { clientid = 1, turn = 1 });
        Assert.False(second.Manager.PostCommand(new PlayItemCommand(9)));
        // Far more commands than one batch usually holds.
        for (var i = 0; i < 50; i++) first.Manager.PostCommand(new PlayItemCommand(i));
        first.Run(70);
        second.Receive([.. first.Sent]);
        Assert.True(second.Manager.has_more_to_watch);
        second.Run(70);
        Assert.False(second.Manager.has_more_to_watch);
        Assert.Equal(first.Items, second.Items);
        // A watcher holds back the last turn that it knows of: with batches up to turn 60 it stops
        // after 59.
        Assert.Equal(59u, second.Turns[^1]);

        // Turn 60 has not run here yet, so the new leader starts with it, and its first batch of
        // sixty turns covers 60 to 119.
        second.Receive(new Takeover { last_turn = 60 });
        second.Run(62);
        Assert.True(second.Manager.active);
        // The list pattern matches only if exactly one message was sent and it is a batch;
        // anything else gives the default tuple and fails.
        Assert.Equal((2, 60u, 119u), second.Sent is [Batch batch] ? (batch.clientid, batch.turn, batch.end_turn) : default);
    }

    [Fact]
    public void A_returning_client_plays_the_history_as_it_arrives_and_then_goes_on_itself()
    {
        var peer = new Peer(2);
        // A loading game tries out the saving before its first turn.
        peer.Manager.ForceDispatchActiveClientCommands();
        // A command posted in turn 37 is meant for turn 39, which the history up to 40 already
        // covers, so it is dropped. One posted in turn 39 is meant for 41 and has to run.
        peer.Manager.UpdateNextStepEvent += _ =>
        {
            // Of what follows from these turns, only the latter is not in the history yet.
            if (peer.Manager.running_turn is 37 or 39) peer.Manager.PostCommand(new PlayItemCommand((int)peer.Manager.running_turn));
        };
        peer.Receive(new StartRejoinSimulation { end_turn = 40 }, History(new StartATurn { clientid = 1, turn = 1 }, BatchOf(1, 101, 1, 20, 5)));
        // This live grant arrives while the history is still incomplete. It must not start the
        // client early: turns stop at 19 until the rest of the history comes.
        peer.Receive(new StartATurn { clientid = 2, turn = 0 });
        peer.Run(50);
        Assert.Equal(19u, peer.Turns[^1]);

        peer.Receive(History(new StartATurn { clientid = 2, turn = 21 }, BatchOf(2, 102, 21, 40, 30)));
        // Frames 1 to 25 run turns 20 to 44, which passes the end of the history at 40 and reaches
        // the command in turn 41.
        peer.Run(25);
        Assert.Equal([(5u, 5), (30u, 30), (41u, 39)], peer.Items);
        Assert.IsType<EndARejoin>(Assert.Single(peer.Sent));
        Assert.True(peer.Manager.active);

        // Ending the turn sends the batch that is still open. It becomes `Sent[1]`, after the
        // `EndARejoin`, and has to be playable by a peer that starts at turn 40.
        peer.Manager.PostEndATurnMessage();
        var other = new Peer(1);
        other.Receive(new StartATurn { clientid = 2, turn = 40 }, peer.Sent[1]);
        other.Run(10);
        Assert.Equal([(41u, 39)], other.Items);

        // Packs messages back to back as the payload of one history message. The length field is a
        // `ushort`, so the total must stay within 65,535 bytes.
        static RejoinSimulationMessage History(params Message[] messages)
        {
            byte[] bytes = [.. messages.SelectMany(message => message.ToBinary())];
            return new() { binary = bytes, binary_message_length = (ushort)bytes.Length };
        }
    }

    [Fact]
    public void Damaged_frames_from_the_relay_are_dropped_or_played_and_throw_nothing()
    {
        using var log = new LogLines();
        // A fixed seed makes the same damage come back in each run with the same count.
        Random random = new(1);
        byte[] packet = [.. new StartATurn { clientid = 1, turn = 1 }.ToBinary(), .. BatchOf(1, 101, 1, 60, 5).ToBinary()];
        var frame = SerializeIF<RelayFrame>.Serialize(new() { kind = RelayFrame.Kinds.CustomEvent, number = 1, actor = 1, data = packet })!;
        var count = Soak.Pick(500, 10_000);
        var played = 0;
        for (var i = 0; i < count; i++)
        {
            // A new peer for each frame keeps the effects of one damaged frame from reaching the
            // next.
            var peer = new Peer(2);
            if (SerializeIF<RelayFrame>.Deserialize(random.Damaged(frame))?.data is { } data) peer.Host.NotifyRecvPacket(data, data.Length);
            // The undamaged command is due in turn 5, so ten frames are enough to play it.
            peer.Run(10);
            played += peer.Items.Count;
        }
        output.WriteLine($"{count} relay frames, {played} played");
        // At least one frame has to survive its damage and not all may, or the test would have
        // exercised only one of the two outcomes.
        Assert.InRange(played, 1, count - 1);
    }

    [Fact]
    public void A_bad_packet_is_logged_and_changes_nothing()
    {
        using var log = new LogLines();
        var good = BatchOf(1, 101, 1, 60, 5).ToBinary();
        // Client 1 with user 101 is expected to start at turn 1. The first three batches break one
        // of these each: the client, the user, the start turn.
        byte[][] packets =
        [
            BatchOf(2, 102, 1, 60, 5).ToBinary(), BatchOf(1, 102, 1, 60, 5).ToBinary(), BatchOf(1, 101, 10, 60, 5).ToBinary(),
            new Batch { clientid = 1, userid = 101, end_turn = 60, command_binary = [14, 0, 0, 0] }.ToBinary(),
            new StartATurn { turn = 0 }.ToBinary(), new Chat().ToBinary(), new GameStart().ToBinary(), new byte[8], good[..^1],
        ];
        var peer = new Peer(2);
        peer.Receive(new StartATurn { clientid = 1, turn = 1 });
        foreach (var packet in packets)
        {
            peer.Host.NotifyRecvPacket(packet, packet.Length);
            peer.Run(10);
            // The same peer takes all the packets, and each must leave exactly one log line and
            // run no turn.
            Assert.Contains("dropped", Assert.Single(log.Take()));
            Assert.Empty(peer.Turns);
        }
        // The correct batch is still accepted as the one that starts at turn 1, so the dropped
        // packets did not move the state on.
        peer.Host.NotifyRecvPacket(good, good.Length);
        peer.Run(10);
        Assert.Equal([(5u, 5)], peer.Items);
    }

    [Fact]
    public void An_offline_lobby_answers_in_the_second_frame_and_the_room_comes_first()
    {
        var network = new Multiplayer();
        var heard = new List<string>();
        network.Init(Multiplayer.TNetworkMode.kOffline);
        var lobby = network.CreateLobby(null);
        lobby.logined_lobby_event = () => heard.Add("lobby");
        Assert.True(lobby.RequestLogin() && lobby.CreateRoom(1, null));
        // The matchmaker is fetched after `CreateRoom`, and its handler is set before the first
        // `Process`, so that no answer is missed.
        lobby.GetMatchMaker()!.logined_room_event = () => heard.Add("room");
        network.Process();
        Assert.Empty(heard);
        network.Process();
        // One frame more than needed: the exact list below would fail if an answer were given
        // twice.
        network.Process();
        Assert.Equal(["room", "lobby"], heard);
        Assert.True(network.CreateLobby(null).RequestLogin());
    }

    /// <summary>A batch with one item command. The item's id is the number of the turn.</summary>
    static Batch BatchOf(long client, long user, uint start, uint end, uint turn) => new()
    {
        clientid = client, userid = user, turn = start, end_turn = end,
        command_binary = TurnWireTests.Bytes(new PlayItemCommand((int)turn) { clientid = client, userid = user, turn = turn }),
    };

    /// <summary>A game that only records which turns it ran, and which item commands came in them.</summary>
    class Game<T> where T : Manager
    {
        public readonly T Manager;
        public readonly List<uint> Turns = [];
        public readonly List<(uint turn, int id)> Items = [];

        public Game(T manager, long client = 0)
        {
            Manager = manager;
            // The simulation system calls back once per turn, and that is where the turn number is
            // recorded.
            Assert.True(manager.Init(new com.tessarunvald.game.TurnbaseSimulationSystem(() => Turns.Add(manager.running_turn)),
                new Generator(), 200, client));
            // Gives clients 1 and 2 the users 101 and 102, matching the assignments that `Peer`
            // receives.
            manager.userid = 100 + client;
            // The event passes null for a turn without commands, which counts as an empty list
            // here.
            manager.UpdateNextStepEvent += commands =>
                Items.AddRange((commands ?? []).OfType<PlayItemCommand>().Select(item => (manager.running_turn, item.item_id)));
        }

        public void Run(int frames)
        {
            // Each update runs at most one turn, so the number of frames is the upper limit of the
            // turns.
            for (var i = 0; i < frames; i++) Manager.Update(1 / 30f, 1);
        }
    }

    /// <summary>The client 1 or 2, whose user is 101 or 102, in a room whose game has started.</summary>
    sealed class Peer : Game<Client>
    {
        public readonly Host Host;
        public readonly List<Message> Sent = [];

        public Peer(long client) : this(client, CreateWorker()) { }

        /// <summary>
        /// The base class needs the worker's manager and this class its host, so the public
        /// constructor creates one worker and passes it here for both.
        /// </summary>
        Peer(long client, ClientWorker worker) : base(worker.client_turnmanager!, client)
        {
            Host = worker.networkhost!;
            // Set before the first `Receive`, so that replies to the opening messages would be
            // recorded too.
            Host.SendBinary = (binary, _) =>
            {
                var reader = new BinaryStream();
                reader.SetBinary(binary);
                Sent.Add(Message.CreateMessage(reader)!);
            };
            Receive(new UserAssignment { clientid = 1, userid = 101 }, new UserAssignment { clientid = 2, userid = 102 }, new GameStart());
        }

        public void Receive(params Message[] messages)
        {
            byte[] packet = [.. messages.SelectMany(message => message.ToBinary())];
            Host.NotifyRecvPacket(packet, packet.Length);
        }

        static ClientWorker CreateWorker()
        {
            var host = new Host();
            var worker = new ClientWorker();
            // The host has to be initialized before the worker that is attached to it, and the
            // worker's `Init` comes before its manager is read.
            Assert.True(host.Init() && worker.Init(host));
            return worker;
        }
    }
}
