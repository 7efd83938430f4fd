/*
 * Measures the game server over HTTP: its cold start, then its speed while 32 clients save plays
 * or read a ranking without pausing. The cold start uses a server of its own that is gone
 * afterwards, whereas the load cases share one crowd, built on first use and kept until the
 * process ends. Load runs a given request on all clients for two seconds and derives both figures
 * from the waits. Client carries the session and the token from one request to the next.
 */
using System.Diagnostics;
using apinetwork;
using apinetwork.enums;
using kx.gameplay.apinetwork;
using Zarvo.Content;
using Zarvo.Server;
using HttpClient = System.Net.Http.HttpClient;

namespace Zarvo.Benchmarks;

/// <summary>A real server on this machine, with 10,000 ranked players. Its 32 clients share the machine with it.</summary>
static class ServerCases
{
    const int PlayerCount = 10_000, ClientCount = 32, Seconds = 2;

    static readonly HttpClient http = new(new SocketsHttpHandler { UseProxy = false });
    /// <summary>
    /// Building the crowd registers 10,000 players, so it is put off until a load case needs it.
    /// The cold start cases come earlier in the list and are measured before that server exists.
    /// </summary>
    static readonly Lazy<Crowd> crowd = new(() => new());
    // Measured once and kept, because only the first start in a process is a cold start.
    static readonly Lazy<(double Milliseconds, double Megabytes)> coldStart = new(StartCold);

    public static IEnumerable<Case> All =>
    [
        new("server", "cold start to the first answer", 600, "ms", () => coldStart.Value.Milliseconds),
        new("server", "cold start, memory added", 60, "MB", () => coldStart.Value.Megabytes),
        .. RelayCases.Cases,
        new("server", "a saved play, 32 clients (2 ms is 500 a second)", 2, "ms", () => Load(Save).Each),
        new("server", "a saved play, 32 clients, p99 of the wait", 150, "ms", () => Load(Save).P99),
        new("server", "a ranking of 100 rows, 32 clients (1 ms is 1,000 a second)", 1, "ms", () => Load(Rank).Each),
        new("server", "a ranking of 100 rows, 32 clients, p99 of the wait", 100, "ms", () => Load(Rank).P99),
    ];

    static (double, double) StartCold()
    {
        var folder = Directory.CreateTempSubdirectory("zarvo-bench-");
        try
        {
            // The server runs inside this process, so the growth of the process's own working set
            // stands for its memory.
            var memory = Environment.WorkingSet;
            var begin = Stopwatch.GetTimestamp();
            using GameServer server = new(new(folder.FullName) { IsBuiltIn = true }, ShippedRules.Make);
            // The start counts as finished only when a registration has been answered, not when
            // the constructor returns.
            Client.Register(server.Address).Wait();
            return (Stopwatch.GetElapsedTime(begin).TotalMilliseconds, (Environment.WorkingSet - memory) / 1e6);
        }
        finally { folder.Delete(recursive: true); }
    }

    static Task Save(Client client)
    {
        // The same value goes into the play's total and into its only detail, so the two agree.
        var points = new Integer(Random.Shared.Next(100, 5000)).GetRaw();
        return client.Ask(new APISoloPlayDataSave(), new()
        {
            savePlayDataInfo = new()
            {
                playDateTime = ++client.LastPlayTime, soloStageId = 1, shotCount = 2, charaId = 1001, playResultType = (int)PlayResultType.eSuccess,
                technicalPoint = points, technicalPointDetailList = [new() { technicalPointId = 1, achieveNum = 1, totalTechnicalPoint = points }],
            },
        });
    }

    /// <summary>
    /// Offsets from 0 to 999 with 100 rows reach at most row 1,099 of 10,000, so a full page is
    /// there to be read.
    /// </summary>
    static Task Rank(Client client) => client.Ask(new APIRankingScoreRankingListGet(),
        new() { functionId = 1, rankingFunctionType = (int)RankingFunctionType.eSoloCourse, offset = Random.Shared.Next(1000), limit = 100 });

    /// <summary>
    /// Lets all clients send requests without a pause. Returns the average time between two answers, and the time within which 99 %
    /// came, in milliseconds.
    /// </summary>
    static (double Each, double P99) Load(Func<Client, Task> ask)
    {
        // Fetched before the clock starts, since the first access builds the whole crowd.
        var clients = crowd.Value.Clients;
        var begin = Stopwatch.GetTimestamp();
        var waits = Task.WhenAll(clients.Select(client => Task.Run(async () =>
        {
            List<double> own = [];
            // The time is checked only between requests, so a client finishes the one it has begun
            // and the run lasts a little over two seconds. The average therefore uses the time
            // that really passed.
            while (Stopwatch.GetElapsedTime(begin).TotalSeconds < Seconds)
            {
                var start = Stopwatch.GetTimestamp();
                await ask(client);
                own.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            }
            return own;
        }))).Result.SelectMany(own => own).Order().ToArray();
        // With 1,000 answers in 2,000 ms, the average between answers is 2 ms, while each of the
        // 32 clients waits about 64 ms for its own. The 99 % value is then the one at index 990 of
        // the sorted waits.
        return (Stopwatch.GetElapsedTime(begin).TotalMilliseconds / waits.Length, waits[waits.Length * 99 / 100]);
    }

    /// <summary>The server and the clients that keep it busy. They run until the process ends.</summary>
    sealed class Crowd
    {
        public Crowd()
        {
            var folder = Directory.CreateTempSubdirectory("zarvo-bench-");
            GameServer server = new(new(folder.FullName), ShippedRules.Make);
            // No case disposes the crowd, so the end of the process does: first the server, then
            // the folder with its database.
            AppDomain.CurrentDomain.ProcessExit += (_, _) =>
            {
                server.Dispose();
                folder.Delete(recursive: true);
            };
            var all = new Client[PlayerCount];
            Parallel.ForAsync(0, PlayerCount, new ParallelOptions { MaxDegreeOfParallelism = ClientCount },
                async (i, _) => all[i] = await Client.Register(server.Address)).Wait();

            using Sql sql = new(Path.Combine(folder.FullName, "server.db"));
            Leaderboard board = new(sql, RankingFunctionType.eSoloCourse, 1);
            // One transaction holds all 10,000 rows, which saves a commit for each of them.
            // IMMEDIATE takes the write lock at once, as the running server has the same file in
            // use.
            sql.Run("BEGIN IMMEDIATE");
            foreach (var client in all) board.Put(client.Id, Random.Shared.Next(4, 40), Random.Shared.Next(20_000), 0);
            sql.Run("COMMIT");
            // The remaining players only fill the ranking and send nothing more.
            Clients = all[..ClientCount];
        }

        public Client[] Clients { get; }
    }

    /// <summary>
    /// A player's session. The common part goes into each request and takes its token from each
    /// answer, so one client must not have two requests under way.
    /// </summary>
    internal sealed class Client(string address)
    {
        readonly CommonRequest common = new() { sessionId = "", token = "", languageId = 1 };

        public int Id => common.userId;
        public string Session => common.sessionId!;
        /// <summary>
        /// Save adds one before each request, so the plays of a client have different times.
        /// Starting 100,000 seconds back leaves room for that many plays before the times pass the
        /// client's creation.
        /// </summary>
        public long LastPlayTime { get; set; } = DateTimeOffset.UtcNow.ToUnixTimeSeconds() - 100_000;

        public static async Task<Client> Register(string address)
        {
            Client client = new(address);
            var login = await client.Ask(new APIUserRegister(), new());
            client.common.userId = login.userId;
            client.common.sessionId = login.sessionId;
            return client;
        }

        public async Task<TResponse> Ask<TRequest, TResponse>(Endpoint<TRequest, TResponse> endpoint, TRequest request)
            where TRequest : RequestBase, new() where TResponse : ResponseBase
        {
            request.common = common;
            // Only endpoints that validate a token get an encrypted body. Registration runs
            // through this method too, with the empty session and token set at the start.
            var body = endpoint.TokenControl == TokenControlType.Validate ? Define.GetEncript().Encrypt(Wire.Pack(request)) : Wire.Pack(request);
            using var reply = await http.PostAsync(address + endpoint.kApiPath_, new ByteArrayContent(body));
            var answer = Wire.Unpack<TResponse>(await reply.EnsureSuccessStatusCode().Content.ReadAsByteArrayAsync());
            // A refusal can arrive with a successful HTTP status, so the status inside the answer
            // is checked as well. Throwing keeps refused requests out of the measured waits.
            if (answer.common!.status != 0) throw new InvalidOperationException($"{endpoint.kApiPath_} was refused with {answer.common.status}.");
            // An answer without a token leaves the last one in force.
            common.token = answer.common.token ?? common.token;
            return answer;
        }
    }
}
