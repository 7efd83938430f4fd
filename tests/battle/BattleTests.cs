using System.Diagnostics;
using Zarvo.Tests.server;

namespace Zarvo.Tests.battle;

/// <summary>Two real programs and a real server, over TLS.</summary>
public sealed class BattleTests : IDisposable
{
    readonly TestServer server = new(options => options with { Name = "localhost", Time = TimeProvider.System });
    readonly Process[] rivals;

    public BattleTests() => rivals = [StartRival(), StartRival()];

    public void Dispose()
    {
        foreach (var rival in rivals)
        {
            rival.StandardInput.Close();
            if (!rival.WaitForExit(5000)) rival.Kill();
            rival.Dispose();
        }
        server.Dispose();
    }

    [Fact]
    public void A_ranked_battle_and_then_one_among_friends_look_the_same_to_both_even_over_a_line_that_breaks()
    {
        Assert.Equal(["JOINROOM 0", "JOINROOM 0"], Order("rank", "rank"));
        Assert.Equal(["1020", "980"], Play("well", "well").Select(result => result[4]).Order());

        var invitation = Order("invite")[0];
        Assert.Matches(@"^JOINROOM \d{5}$", invitation);
        Assert.Equal(invitation, Order(null, $"visit {invitation[^5..]}")[1]);
        Assert.All(Play("cut", "cut"), result => Assert.Equal("1", result[5]));
    }

    [Fact]
    public void A_program_that_is_started_again_catches_up_and_one_that_leaves_sets_the_other_free()
    {
        Order("rank", "rank");
        Play("restart", "restart");

        Order("rank", "rank");
        var ends = Order("play leave", "play well");
        Assert.Equal(("left", "kBattlePreLoad"), (ends[0], ends[1].Split(' ')[0]));
    }

    Process StartRival() => Child.Start("rival", server.Address, Zarvo.Server.Certificates.PublicFile(server.Folder));

    /// <summary>Both must see the same winner, and the same balls to the last bit.</summary>
    string[][] Play(string first, string second)
    {
        var results = Array.ConvertAll(Order($"play {first}", $"play {second}"), line => line.Split(' '));
        Assert.Equal("kBattleResult", results[0][0]);
        Assert.InRange(int.Parse(results[0][2]), 100, 10_000);
        Assert.Equal(results[0][..4], results[1][..4]);
        return results;
    }

    string[] Order(params string?[] orders)
    {
        var answers = orders.Zip(rivals, (order, rival) => Task.Run(() =>
        {
            if (order == null) return "";
            rival.StandardInput.WriteLine(order);
            return rival.StandardOutput.ReadLine() ?? throw new InvalidOperationException($"\"{order}\": {rival.StandardError.ReadToEnd()}");
        })).ToArray();
        // One that fails leaves the other waiting.
        var first = Task.WhenAny(answers).WaitAsync(TimeSpan.FromMinutes(3)).Result;
        _ = first.Result;
        return Task.WhenAll(answers).WaitAsync(TimeSpan.FromMinutes(3)).Result;
    }
}
