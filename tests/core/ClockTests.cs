using kx.gameplay.unixtime;

namespace Zarvo.Tests.core;

public class ClockTests
{
    sealed class Watch : TimeProvider
    {
        public long Now = 1_700_000_000;
        public override DateTimeOffset GetUtcNow() => DateTimeOffset.FromUnixTimeSeconds(Now);
    }

    [Fact]
    public void Follows_the_latest_answer_of_the_server_even_backwards()
    {
        var watch = new Watch();
        var clock = new Manager(watch);
        Assert.Equal(watch.Now, clock.GetNowTime());
        clock.SetNowTimeServer(5000);
        watch.Now += 10;
        Assert.Equal(5010, clock.GetNowTime());
        clock.SetNowTimeServer(4000);
        Assert.Equal(4000, clock.GetNowTime());
        Assert.Equal([true, false], new[] { clock.IsBetweenNowTime(4000, 4001), clock.IsBetweenNowTime(3999, 4000) });
        Assert.Equal([false, true], new[] { clock.IsAfterNowTime(4000), clock.IsAfterNowTime(4001) });
    }

    [Theory]
    [InlineData(3_725, "01:02:05")]
    [InlineData(30 * 3600, "30:00:00")]
    [InlineData(90_061, "25:01:01")]
    public void Writes_lengths_of_time(long seconds, string expected)
    {
        var clock = new Manager();
        Assert.Equal(expected, clock.GetHHmmss(clock.FromUnixTime(seconds)));
    }

    [Theory]
    [InlineData(900, 0)]
    [InlineData(-500, 0)]
    [InlineData(-1500, -1)]
    public void Cuts_fractions_off_towards_1970(int milliseconds, long expected) =>
        Assert.Equal(expected, new Manager().ToUnixTime(DateTime.UnixEpoch.AddMilliseconds(milliseconds)));
}
