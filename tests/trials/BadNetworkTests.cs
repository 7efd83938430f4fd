using System.Text.RegularExpressions;
using apinetwork;
using kx.gameplay.apinetwork;
using scene;
using Xunit.Abstractions;
using Zarvo.Engine;
using Zarvo.Server;
using Zarvo.Tests.journeys;
using Zarvo.Tests.net;
using Zarvo.Tests.server;
using static apinetwork.APIGiftListGet;
using static apinetwork.enums.StatusDefines;
using static Zarvo.Tests.net.ScriptedServer;

namespace Zarvo.Tests.trials;

/// <summary>
/// Runs every errand once without faults. Then it runs it again for each endpoint that it has used and for each way in which that can fail.
/// </summary>
public sealed partial class BadNetworkTests(ITestOutputHelper output)
{
    /// <summary>How many steps a broken connection stays broken. This is longer than a request is repeated.</summary>
    const int Outage = 20;

    static readonly string[] messages = ["Oops!", "The greens are being mown", "Something is missing", "Let's start again", "No answer"];

    /// <summary>The paths that are requested on every way to the home screen. The next start tests them.</summary>
    static readonly string[] routine =
    [
        Define.kAPIServerStatus, Define.kAPIUserAuth, Define.kAPIUserGameStart, Define.kAPIUserDatanameGet, Define.kAPIUserDataGet,
        Define.kAPIUserRegularly, Define.kAPIUserHomeGet,
    ];

    /// <summary>The paths that earlier errands have tested.</summary>
    static readonly HashSet<string> met = [];
    /// <summary>The address of the running program's server itself, without the line in between.</summary>
    internal static string Server { get; set; } = "";

    public enum Fault { Refused, NoAnswer, AnswerLost, Nonsense, FunctionClosed, Maintenance, SessionDead }

    /// <summary>The numbers of the errands to run.</summary>
    public static TheoryData<int> Seeds => Soak.Seeds(slice: 1, atLength: errands.Count);

    [Theory]
    [MemberData(nameof(Seeds))]
    public void The_player_is_told_finds_the_way_home_and_pays_or_earns_nothing_twice(int seed)
    {
        var errand = errands.Keys.ElementAt(seed - 1);
        using var clock = new StepClock(1);
        // Only a shared server shows the notice that leads to the battles.
        var adjust = BuiltInServer.Adjust!;
        BuiltInServer.Adjust = options => adjust(options) with { IsBuiltIn = false };
        using var saves = new TemporaryFolder();
        if (errand != FirstStart) Prepare(saves.Path);
        // The server identifies a play by its start time, so two in the same second would count as one.
        clock.Steps = 3600 * Time.Rate;

        Run peace = new(errand, saves.Path, null, default, errands[errand]);
        HashSet<string> possible = [.. peace.Belongings];
        if (otherEnds.TryGetValue(errand, out var otherEnd)) possible.UnionWith(new Run(errand, saves.Path, null, default, otherEnd).Belongings);
        var cases = peace.Met.Where(path => !met.Contains(path) && (errand == NextStart || !routine.Contains(path)))
            .SelectMany(_ => Enum.GetValues<Fault>(), (path, fault) => (path, fault)).ToList();
        if (Soak.IsOn) met.UnionWith(peace.Met);
        else cases = [.. cases.Where(one => one is (Define.kAPIRouletteShopPurchase, Fault.AnswerLost or Fault.Refused))];
        Assert.True(Soak.IsOn || cases.Count > 0);
        List<string> failures = [];
        foreach (var (path, fault) in cases)
        {
            try
            {
                Run run = new(errand, saves.Path, path, fault, errands[errand]);
                Assert.True(run.WasTold || fault == Fault.SessionDead || unnoticed.Contains(path), "There was no message.");
                Assert.Contains(run.Belongings[^1], possible);
            }
            catch (Xunit.Sdk.XunitException e) { failures.Add($"{path}, {fault}: {e.Message}"); }
        }
        output.WriteLine($"{errand}: {cases.Count} cases at {string.Join(' ', peace.Met)}");
        Assert.True(failures.Count == 0, string.Join("\n\n", failures));
    }

    /// <summary>Makes the saved data of a player who has won a hole, and has something to collect and to spend.</summary>
    internal static void Prepare(string folder)
    {
        using var player = Journey.StartIn(folder, Journey.OpenTitle);
        Regular.GoesHome(player);
        PlaysAHole(player);
        Regular.GoesHome(player);
        Regular.OnServer(folder, stored =>
        {
            stored.Money.coin = 5000;
            stored.Money.freeGem = 1000;
            stored.Goals.ForEach(goal => goal.Value = 5);
            foreach (var end in new[] { 0, TestServer.Beginning + TestServer.Day })
                Gifts.Send(stored, GiftType.kCoin, 0, 10, 202, TestServer.Beginning, expiresAt: end);
        });
    }

    [GeneratedRegex("^/(replays|uploads)/.*")]
    private static partial Regex StoredFile();

    /// <summary>Runs one errand on a copy of the saved data. After the fault the player gives up and goes home.</summary>
    sealed class Run
    {
        readonly Line line = new();
        readonly Journey player;
        readonly (string? Path, Fault Fault) trouble;
        bool isOnErrand;
        long? struckAt;

        public Run(string errand, string saves, string? path, Fault fault, Action<Journey> runErrand)
        {
            trouble = (path, fault);
            using var _ = line;
            using var data = new TemporaryFolder();
            data.CopyFrom(saves);
            using var journey = player = Journey.StartIn(data.Path, () =>
            {
                line.PlugIn();
                Server = line.Server;
                Define.JoinedServer = line.Server;
                kernel.SceneManager.RequestReplaceScene(errand == NextStart ? IDs.kStartingLogo : IDs.kTitle);
            }, $"{errand} {path?.Replace('/', '-')} {fault}");
            line.Disturb = Answer;
            if (errand is not (FirstStart or NextStart)) Regular.GoesHome(player);
            isOnErrand = true;
            player.AfterStep = () => { if (struckAt != null) throw new OperationCanceledException(); };
            try
            {
                runErrand(player);
                Regular.GoesHome(player);
                Assert.Null(path);
            }
            catch (OperationCanceledException)
            {
                player.AfterStep = () => WasTold = WasTold || player.App.Steps % 4 == 0 && Array.Exists(messages, player.IsShown);
                Regular.GoesHome(player);
            }
            NoteBelongings();
        }

        /// <summary>The paths that the errand has requested, each listed once.</summary>
        public List<string> Met { get; } = [];

        /// <summary>What the server has stored for the player before each call and at the end.</summary>
        public List<string> Belongings { get; } = [];

        public bool WasTold { get; private set; }

        Reply? Answer(ScriptedServer.Call call)
        {
            if (!isOnErrand) return null;
            var path = StoredFile().Replace(call.Path, "/$1");
            if (!Met.Contains(path)) Met.Add(path);
            if (trouble.Path == null && path != Define.kAPIServerStatus) NoteBelongings();
            var isRepeated = struckAt != null;
            if (path != trouble.Path || player.App.Steps > struckAt + Outage) return null;
            if (!isRepeated) player.ExpectAllButExceptions();
            struckAt ??= player.App.Steps;
            if (trouble.Fault == Fault.AnswerLost) line.Forward(call);
            return trouble.Fault switch
            {
                Fault.NoAnswer or Fault.AnswerLost => Online.Unreachable,
                Fault.Nonsense => "<html>Welcome to our hotel's network</html>",
                _ when isRepeated && Routes.ByPath.ContainsKey(path) => null,
                Fault.Refused => Refusal(path, StatusCodeType.INVALID_PARAMETER),
                Fault.FunctionClosed => Refusal(path, StatusCodeType.MAINTENANCE_FUNCTION),
                Fault.Maintenance => Refusal(path, StatusCodeType.MAINTENANCE_ALL),
                _ => Refusal(path, StatusCodeType.SESSION_TIMEOUT),
            };
        }

        /// <summary>The answer to a refused request. The status request and the storage only use the status codes of HTTP.</summary>
        static Reply Refusal(string path, StatusCodeType status)
        {
            if (Routes.ByPath.GetValueOrDefault(path) is not { Response: var type }) return new([], 403);
            var answer = type.IsAbstract ? new ResponseBase() : (ResponseBase)Activator.CreateInstance(type)!;
            answer.common = new()
            {
                status = (int)status, titleTextId = 101, messageTextId = 102,
                maintenanceInfo = new() { outlineTextId = 101, descriptionTextId = 104 },
            };
            return new(Wire.Pack(answer));
        }

        void NoteBelongings()
        {
            if (Regular.OnServer(player.DataFolder) is not { } stored) return;
            Belongings.Add($"{stored.Money.coin} coins, {stored.Money.freeGem} gems, {stored.Items.Sum(item => item.count)} items, " +
                $"{stored.Characters.Count} friends");
        }
    }
}
