using apinetwork;
using Xunit.Abstractions;
using Zarvo.Engine;
using Zarvo.Tests.journeys;

namespace Zarvo.Tests.trials;

/// <summary>A player who plays the first stage again and again, in a process that is killed at random moments.</summary>
public sealed class KilledProgramTests(ITestOutputHelper output)
{
    /// <summary>The longest time until a kill, in steps: a little more than from the title through one hole and into the next.</summary>
    const int LongestLife = 1800;
    const int CoinsForAClear = 20, Hour = 3600 * Time.Rate;

    public static TheoryData<int> Seeds => Soak.Seeds(slice: 1, atLength: 10);

    [Theory]
    [MemberData(nameof(Seeds))]
    public async Task No_finished_play_star_or_coin_is_lost(int seed)
    {
        Random random = new(seed);
        using var data = new TemporaryFolder();
        HashSet<long> holed = [];
        (int Stars, int Coins) shown = default;
        var kills = Soak.Pick(2, 20);
        for (var life = 0; life < kills; life++)
        {
            using var child = Child.Start("regular", data.Path, $"{life}");
            var errors = child.StandardError.ReadToEndAsync();
            // The first process lives long enough to earn something.
            for (var left = life == 0 ? LongestLife : random.Next(1, LongestLife); child.StandardOutput.ReadLine() is { } line;)
            {
                Note(line);
                if (--left == 0) child.Kill();
            }
            child.WaitForExit();
            Assert.True(child.ExitCode is 137 or -1, $"Life {life} ended by itself: {await errors}");
        }

        using var clock = new StepClock(seed) { Steps = kills * Hour };
        using var player = Journey.StartIn(data.Path, Journey.OpenTitle);
        var before = shown;
        player.AfterStep = () => Note(Report());
        Regular.GoesHome(player);
        var stored = Regular.OnServer(data.Path)!;
        output.WriteLine($"{kills} kills, {holed.Count} plays holed, {stored.RecentPlays.Count} counted, {stored.Money.coin} coins");
        Assert.NotEmpty(holed);
        Assert.Subset(stored.RecentPlays.Select(play => play.Time).ToHashSet(), holed);
        Assert.Equal(CoinsForAClear * holed.Count, stored.Money.coin);
        Assert.True(shown.Stars >= before.Stars && shown.Coins == stored.Money.coin, $"{before} before, {shown} now");

        void Note(string line)
        {
            if (line.Split(' ').Select(long.Parse).ToArray() is not [var time, var stars, var coins]) return;
            if (time != 0) holed.Add(time);
            if (coins < 0) return;
            Assert.True(stars >= shown.Stars && coins >= shown.Coins, $"The player had {shown}, and now has {stars} stars and {coins} coins.");
            shown = ((int)stars, (int)coins);
        }
    }

    /// <summary>Runs in the process that will be killed. It prints a report after every step.</summary>
    internal static int Live(string folder, int life)
    {
        // The clock goes on by an hour between two processes, which refills the player's lives.
        using var clock = new StepClock(life) { Steps = life * Hour };
        using var player = Journey.StartIn(folder, Journey.OpenTitle);
        player.AfterStep = () =>
        {
            clock.Steps++;
            Console.WriteLine(Report());
        };
        while (true) Regular.PlaysOn(player);
    }

    /// <summary>The start time of a play that is noted as won, or 0. Then the stars and coins that a menu shows, or −1.</summary>
    static string Report()
    {
        if (kernel.Global.scenemanager is not { IsIdle: true } scenes) return "0 -1 -1";
        var single = ActiveSession.System.single;
        if (scenes.active_scene is scene.HostScene)
            return $"{(kernel.Global.statesystem!.config.GetGameResult(out var result) && result.clearFlg ? result.playDateTime : 0)} -1 -1";
        return scenes.active_scene_id is scene.IDs.kHome or scene.IDs.kSingleStageSelect
            ? $"0 {single.GetAreaInfo()[0].iUserSoloAreaResult?.totalStarCount ?? 0} {ActiveSession.User.GetCoin()}" : "0 -1 -1";
    }
}
