/*
 * Starts the game server as a separate process, fills it with 1,000 two-player battles, and
 * measures how long command batches take from one player to the other and how much memory the
 * server uses. BeginBattle takes two members through room creation and the start of the game, and
 * returns the one whose turn it is first. PlayAll then runs all rooms at once, first to warm up
 * and then to measure, always with the same members and connections. Both cases read one lazily
 * made result, so the whole load runs once.
 */
using System.Diagnostics;
using System.Net.WebSockets;
using System.Runtime;
using System.Threading.Channels;
using apinetwork;
using apinetwork.enums;
using com.ingame.command;
using kx.multiplay.relay;
using multiplay.matchmake.replication.network.message;
using multiplay.matchmake.replication.network.message.fix;
using Zarvo.Engine;
using Zarvo.Server;
using Batch = multiplay.matchmake.replication.network.message.fix.SimulationMessage;
using Kinds = kx.multiplay.relay.RelayFrame.Kinds;

namespace Zarvo.Benchmarks;

/// <summary>A thousand battles on one relay on this machine. The server has its own process; the 2,000 clients share this one.</summary>
static class RelayCases
{
    /// <summary>
    /// The garbage budget is 150 &lt;&lt; 20, or 157,286,400 bytes, and has to cover what all
    /// clients allocate during the measured batches.
    /// </summary>
    const int RoomCount = 1000, WarmUpBatches = 8, MeasuredBatches = 20, ClientsGarbage = 150 << 20;
    static readonly TimeSpan betweenBatches = TimeSpan.FromSeconds(0.5), patience = TimeSpan.FromMinutes(1);
    /// <summary>
    /// Reading Value blocks until the run has ended. Repeated measurements return the same figures,
    /// so their median is that one run.
    /// </summary>
    static readonly Lazy<(double P99, double Megabytes)> load = new(() => Run().Result);

    /// <summary>The cases. They are listed with those of the server, after the cold start.</summary>
    public static IEnumerable<Case> Cases =>
    [
        new("server", "1,000 rooms, two batches a second each, p99 of the delay", 20, "ms", () => load.Value.P99),
        new("server", "1,000 rooms, memory of the server's process", 150, "MB", () => load.Value.Megabytes),
    ];

    /// <summary>
    /// Fills a buffer of exactly count times the command's length with copies of one command, back
    /// to back. The length is asked for after the ids are set.
    /// </summary>
    static byte[] MakeCommands(Member member, int count)
    {
        UseComeOnCommand command = new() { clientid = member.Actor, userid = member.Client.Id };
        var binary = new byte[count * command.GetBinaryLength()];
        var writer = new kx.core.BinaryStream();
        writer.SetBinary(binary);
        for (var i = 0; i < count; i++) command.WriteBinary(writer);
        return binary;
    }

    static async Task<(double, double)> Run()
    {
        var folder = Directory.CreateTempSubdirectory("zarvo-bench-");
        // Port 0 lets the system choose a free port, so the address must be read from the server's
        // output.
        string[] words = ["server", "--data", folder.FullName, "--port", "0"];
        using var server = Process.Start(new ProcessStartInfo("./play", words) { RedirectStandardOutput = true })!;
        try
        {
            // The first line is skipped. The address is the last word of the second, and reading
            // it also waits until the server has printed it.
            server.StandardOutput.ReadLine();
            var address = server.StandardOutput.ReadLine()!.Split(' ')[^1];
            var rooms = new (Member Active, Member Other)[RoomCount];
            // At most 32 battles begin at once, and each task writes only its own index of the
            // array. The time limit turns a battle that hangs into an exception.
            await Parallel.ForAsync(0, RoomCount, new ParallelOptions { MaxDegreeOfParallelism = 32 },
                async (i, _) => rooms[i] = await BeginBattle(address).WaitAsync(patience));
            // A server that has run for a while has already compiled the code that runs often, so this one is warmed up too.
            await PlayAll(rooms, WarmUpBatches);
            // A garbage collection here would stop all clients at once, and look like a delay of the relay.
            GC.TryStartNoGCRegion(ClientsGarbage);
            var delays = await PlayAll(rooms, MeasuredBatches);
            // The runtime leaves the region by itself when the clients allocate more than the
            // budget, and ending it then would throw. The mode tells whether it still holds.
            if (GCSettings.LatencyMode == GCLatencyMode.NoGCRegion) GC.EndNoGCRegion();
            // A Process object keeps the values it has read, so it must be refreshed before the
            // working set is current. The sockets are still open at this point, so the memory is
            // that of a loaded server.
            server.Refresh();
            var memory = server.WorkingSet64;
            foreach (var member in rooms.SelectMany(room => new[] { room.Active, room.Other })) member.Socket.Dispose();
            // The delays are sorted: 1,000 rooms of 20 batches give 20,000 values, and the figure
            // is the one at index 19,800.
            return (delays[delays.Length * 99 / 100], memory / 1e6);
        }
        finally
        {
            // The server has to be gone before its data folder is deleted, so the exit is awaited
            // after the kill.
            server.Kill();
            server.WaitForExit();
            folder.Delete(recursive: true);
        }
    }

    /// <summary>Plays all battles. Returns the delays of all batches in milliseconds, the shortest first.</summary>
    static async Task<double[]> PlayAll((Member Active, Member Other)[] rooms, int batches)
    {
        var delays = await Task.WhenAll(rooms.Select(room => Play(room.Active, room.Other, batches))).WaitAsync(patience);
        return [.. delays.SelectMany(own => own).Order()];
    }

    static async Task<(Member Active, Member Other)> BeginBattle(string address)
    {
        Member[] members = [await Member.Connect(address), await Member.Connect(address)];
        var room = await members[0].Client.Ask(new APIMultiplayRoomCreate(),
            new() { battleModeId = 1, battleMatchingType = (int)MatchingType.eRank });
        foreach (var member in members)
        {
            // The second member joins only after the first has been given an actor number, which
            // shows that the relay has answered the creation. An actor of 0 means that none has
            // been given yet.
            await member.Send(new RelayFrame { kind = member == members[0] ? Kinds.Create : Kinds.Join, name = room.roomName });
            while (member.Actor == 0) member.Actor = (await member.Receive()).actor;
        }
        // The outer loop runs over the messages, so both members have sent their assignment before
        // either reports that it is ready.
        foreach (var message in (Message[])[new UserAssignment(), new Ready()])
            foreach (var member in members) await member.Send(message);
        foreach (var member in members)
        {
            // A member answers only after its own setup has arrived. Await drops whatever comes
            // before the wanted message, so these waits must follow the order in which the
            // messages arrive.
            await member.Await<GameSetup>();
            await member.Send(new SetGame());
        }
        await members[0].Await<StartATurn>();
        // Both members read their own copy of the message, or it would still lie in the queue when
        // the batches start. Its clientid names the actor who has the turn, and that member is
        // returned first.
        return (await members[1].Await<StartATurn>()).clientid == members[0].Actor ? (members[0], members[1]) : (members[1], members[0]);
    }

    /// <summary>Plays one battle. Returns how many milliseconds each batch took from one player to the other.</summary>
    static async Task<List<double>> Play(Member active, Member other, int batches)
    {
        List<double> delays = [];
        var commands = MakeCommands(active, 8);
        // A random wait of up to half a second spreads the rooms out. Otherwise all 1,000 would
        // send together, and the delays would show that burst instead of a steady 2,000 batches a
        // second.
        await Task.Delay(betweenBatches * Random.Shared.NextDouble());
        for (var i = 0; i < batches; i++)
        {
            var start = Stopwatch.GetTimestamp();
            // The turn is kept in the member and goes on from the warm-up: 8 batches end at 480,
            // so the first measured one ends at 540.
            await active.Send(new Batch
            {
                clientid = active.Actor, userid = active.Client.Id, end_turn = active.Turn += 60, command_binary = commands,
            });
            // Sender and receiver share a process, so one clock serves for both. The delay
            // includes packing and unpacking on the client side.
            await other.Await<Batch>();
            delays.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            await Task.Delay(betweenBatches);
        }
        return delays;
    }

    /// <summary>
    /// One player's connection. Two unbounded channels separate the socket from the battle code:
    /// Send only queues bytes, and Receive takes the next frame in order of arrival.
    /// </summary>
    sealed class Member(ServerCases.Client client)
    {
        readonly RelayLedger ledger = new();
        readonly Channel<byte[]> incoming = Channel.CreateUnbounded<byte[]>();
        readonly Channel<byte[]> outgoing = Channel.CreateUnbounded<byte[]>();

        public ServerCases.Client Client => client;
        public ClientWebSocket Socket { get; } = new() { Options = { Proxy = null } };
        public int Actor { get; set; }
        public uint Turn { get; set; }

        public static async Task<Member> Connect(string address)
        {
            Member member = new(await ServerCases.Client.Register(address));
            member.Socket.Options.SetRequestHeader(RelayFrame.kUserHeader, $"{member.Client.Id}");
            member.Socket.Options.SetRequestHeader(RelayFrame.kSessionHeader, member.Client.Session);
            await member.Socket.ConnectAsync(new(address.Replace("http", "ws") + RelayFrame.kPath), default);
            // The exchange is not awaited, as it runs beside the battle for as long as the
            // connection is used. It sends what is in the outgoing channel and puts what arrives
            // into the incoming one.
            _ = member.Socket.Exchange(member.outgoing.Reader, bytes => member.incoming.Writer.TryWrite(bytes), RelayFrame.kLargest, default);
            return member;
        }

        public ValueTask Send(RelayFrame frame) => outgoing.Writer.WriteAsync(Wire.Pack(frame));
        /// <summary>
        /// Messages of the game pass through the ledger, which Receive also informs of frames that
        /// arrive. The other overload bypasses it and serves for creating and joining a room.
        /// </summary>
        public ValueTask Send(Message message) => Send(ledger.Enter(new() { kind = Kinds.CustomEvent, data = message.ToBinary() }));

        /// <summary>The next frame. As in the game, what this member sends confirms it, so the relay need not keep it.</summary>
        public async Task<RelayFrame> Receive()
        {
            var frame = Wire.Unpack<RelayFrame>(await incoming.Reader.ReadAsync());
            ledger.Accept(frame);
            return frame;
        }

        public async Task<T> Await<T>() where T : Message
        {
            while (true)
            {
                // Frames without data, and messages of other types, are read and dropped. The
                // ledger has already accepted them in Receive.
                if ((await Receive()).data is not { } data) continue;
                var reader = new kx.core.BinaryStream();
                reader.SetBinary(data);
                if (Message.CreateMessage(reader) is T wanted) return wanted;
            }
        }
    }
}
