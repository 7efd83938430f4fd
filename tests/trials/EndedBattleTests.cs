using Xunit.Abstractions;
using Zarvo.Tests.battle;
using Zarvo.Tests.server;

namespace Zarvo.Tests.trials;

/// <summary>Battles between two programs of which one or both end in the middle, and are started again at once.</summary>
public sealed class EndedBattleTests(ITestOutputHelper output)
{
    /// <summary>
    /// Who ends, after which moment, how many steps later, and how. While a program halts, the server restarts. A line that is cut fails for
    /// longer than a program tries to return by itself.
    /// </summary>
    static readonly string[] endings =
    [
        "1 loses 0 kill", "0 wins 0 kill", "0 wins 4 close", "both met 1 kill", "0 met 3 kill", "1 matched 1 close", "0 enters 20 kill",
        "both aims 5 kill", "0 rolls 40 close", "1 watches 50 kill", "0 rolls 60 kill", "0 wins 2 kill", "1 loses 4 close",
        "0 result 0 kill", "1 result 2 kill", "0 leaves 0 close", "0 wins 20 halt", "1 loses 1 halt", "both waits 2 close",
        "both wins 1 kill", "both leaves 3 kill", "1 rolls 15 kill", "0 rolls 45 cut",
    ];

    public static TheoryData<int> Seeds => Soak.Seeds(slice: 1, atLength: endings.Length);

    [Theory]
    [MemberData(nameof(Seeds))]
    public async Task Whose_ball_is_in_the_cup_has_won_and_both_are_paid_once(int seed)
    {
        var ending = endings[seed - 1].Split(' ', 2);
        output.WriteLine(endings[seed - 1]);
        using TestServer server = new(options => options with { Time = TimeProvider.System });
        using TemporaryFolder data = new();
        using CancellationTokenSource limit = new(TimeSpan.FromMinutes(4));
        Assert.Equal(["1 1 1020 100", "1 0 980 30"], await Task.WhenAll(Play(0, "1", "your opponent wins"), Play(1, "0.05", "you win")));

        async Task<string> Play(int number, string skill, string wrong)
        {
            List<string> falseNews = ["Nobody wins", wrong];
            // Whose opponent goes with the ball in the cup must not hope.
            if (ending[1].StartsWith("wins")) falseNews.Add("Not back soon");
            using SlowLine line = new(server.Address);
            for (var moment = ending[0] == "both" || ending[0] == $"{number}" ? ending[1] : ""; ; moment = "")
            {
                using var program = Child.Start("contender", line.Address, Path.Combine(data.Path, $"{number}"), skill, moment);
                using var input = program.StandardInput;
                using var end = limit.Token.Register(program.Kill);
                var errors = program.StandardError.ReadToEndAsync();
                while (await program.StandardOutput.ReadLineAsync() is { } news)
                {
                    output.WriteLine($"{number}: {news}");
                    Assert.DoesNotContain(falseNews, text => news.Contains(text, StringComparison.OrdinalIgnoreCase));
                    if (moment.EndsWith("halt") && moment.StartsWith(news)) server.Start();
                    if (news == "cut") _ = FailForLong(line);
                    if (news.Split(' ', 2) is not ["record", var record]) continue;
                    if (!record.StartsWith("0 ")) return record;
                    input.WriteLine("play");
                }
                Assert.True(moment != "", await errors);
            }
        }

        static async Task FailForLong(SlowLine line)
        {
            line.IsCut = true;
            await Task.Delay(TimeSpan.FromSeconds(40));
            line.IsCut = false;
        }
    }
}
