using System.Diagnostics;
using apinetwork.rules;
using Zarvo.Tests.server;

namespace Zarvo.Tests.battle;

/// <summary>Two real programs that are played through their screens, with a real server and over TLS.</summary>
public sealed class BattleTests : IDisposable
{
    /// <summary>The order to play on the level "first", where shots straight at the rings lead to the cup.</summary>
    const string Play = "play first";

    readonly Rulebook rules = Content.ShippedRules.Make();
    readonly TestServer server;
    readonly TemporaryFolder data = new();
    readonly SlowLine line;
    readonly Process[] rivals;

    public BattleTests()
    {
        server = new(options => options with { Name = "localhost", Time = TimeProvider.System }, rules);
        line = new(server.Address);
        rivals = [StartRival(0), StartRival(1)];
    }

    public void Dispose()
    {
        foreach (var rival in rivals)
        {
            rival.StandardInput.Close();
            if (!rival.WaitForExit(5000)) rival.Kill();
            rival.Dispose();
        }
        line.Dispose();
        server.Dispose();
        data.Dispose();
    }

    [Fact]
    public void A_ranked_battle_and_then_one_among_friends_look_the_same_to_both_despite_a_cheat_and_a_bad_line()
    {
        Assert.All(Order("rank", "rank"), scene => Assert.Equal("kBattleMatchingRank", scene));
        AssertSameResult($"{Play} well", $"{Play} cheat");
        Assert.Equal(["1 0 980 30", "1 1 1020 100"], Order("record", "record").Order());

        Assert.Equal("kBattleMatchingFree", Order(null, $"visit {Order("invite")[0]}")[1]);
        line.LongestDelay = 60;
        AssertSameResult($"{Play} cut", $"{Play} cut");
        Assert.All(Order("record", "record"), record => Assert.StartsWith("1 ", record));
    }

    [Fact]
    public async Task A_program_that_is_killed_in_its_turn_catches_up_and_one_that_leaves_sets_the_other_free()
    {
        Order("rank", "rank");
        // The other player dawdles too, and reads that this one is missing.
        var other = Ask(1, $"{Play} miss");
        Assert.Equal("aiming", await Ask(0, $"{Play} stop"));
        using (var killed = rivals[0])
        {
            killed.Kill();
            killed.WaitForExit();
        }
        rivals[0] = StartRival(0);
        AssertSameResult(Collect(Ask(0, $"{Play} return"), other));

        Order("rank", "rank");
        Assert.Equal(["lost", "told"], Order($"{Play} leave", $"{Play} dawdle"));
        Assert.Equal(["2 1 1000 130", "2 1 1000 130"], Order("record", "record"));
    }

    [Fact]
    public void Who_gives_up_while_waiting_or_runs_out_of_lives_has_lost()
    {
        Order("rank", "rank");
        Assert.Equal(["lost", "told"], Order($"{Play} impatient", $"{Play} dawdle"));
        Assert.Equal(["1 0 980 30", "1 1 1020 100"], Order("record", "record"));

        rules.Rows<BattleModeRow>().Single().coins = 20;
        Assert.Equal(["20", "20"], Order("price", "price"));
        Order("rank", "rank");
        var ends = Order($"{Play} dawdle", $"{Play} dawdle");
        Assert.Equal(["lost", "told"], ends.Order());
        Assert.Equal(ends[0] == "lost" ? "2 0 960 40" : "2 1 1000 110", Order("record")[0]);
    }

    [Fact]
    public void The_stages_of_the_battles_can_be_won_in_a_room_that_is_open_to_anyone()
    {
        string[] levels = ["back_door", "tug_of_war", "carousel", "ice_bowl"];
        foreach (var level in Environment.GetEnvironmentVariable("ZARVO_SOAK") == null ? levels[..1] : levels)
        {
            Order("invite anyone");
            Assert.Equal("kBattleMatchingFree", Order(null, "anyone")[1]);
            AssertSameResult($"play {level} solve", $"play {level} dawdle");
        }
    }

    /// <summary>Checks that both players saw the same winner, and the same movements of the balls to the last bit.</summary>
    static void AssertSameResult(string[] results)
    {
        Assert.Matches(@"^\d+ \d{3,} \w{64}$", results[0]);
        Assert.Equal(results[0], results[1]);
    }

    static string[] Collect(params Task<string>[] answers)
    {
        // Awaits the first answer alone, because a player who fails leaves the other one waiting.
        _ = Task.WhenAny(answers).Result.Result;
        return Task.WhenAll(answers).Result;
    }

    void AssertSameResult(string first, string second) => AssertSameResult(Order(first, second));

    Process StartRival(int number) => Child.Start(
        "rival", $"rival {number}", line.Address, Zarvo.Server.Certificates.PublicFile(server.Folder), Path.Combine(data.Path, $"{number}"));

    string[] Order(params string?[] orders) => Collect([.. orders.Select((order, i) => order == null ? Task.FromResult("") : Ask(i, order))]);

    Task<string> Ask(int number, string order) => Task.Run(() =>
    {
        var rival = rivals[number];
        rival.StandardInput.WriteLine(order);
        return rival.StandardOutput.ReadLine() ?? throw new InvalidOperationException($"\"{order}\": {rival.StandardError.ReadToEnd()}");
    }).WaitAsync(TimeSpan.FromMinutes(2));
}
