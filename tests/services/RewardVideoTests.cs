using com.advertisement;
using scene;
using Zarvo.Tests.shell;

namespace Zarvo.Tests.services;

public sealed class RewardVideoTests
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void OnlyAWholeVideoIsRewarded(bool waits)
    {
        using var player = PlainScene.Start(IDs.kHome);
        player.Reaches(IDs.kHome);
        player.Expect("再生中です");
        var (movie, limit, outcome) = (new Movie(), new OnceADay(), "");
        movie.InitializeAdsMovie();
        movie.AddLimits(new LimitRewardData(limit, LimitType.NumberLimit));
        (movie.OnReceivedSuccess, movie.OnReceivedFail) = (id => outcome += id, () => outcome += "nothing");

        Assert.True(movie.PlayAdMovie());
        Assert.False(movie.PlayAdMovie());
        player.Until(() => player.IsShown("A short break"));
        player.Wait(2);
        player.Photograph("card");
        if (!waits) player.Tap("CloseBtn");
        player.Until(() => outcome != "");
        player.SeesNo("A short break");

        Assert.Equal(waits ? "7" : "nothing", outcome);
        Assert.Equal(!waits, movie.PlayAdMovie());
        if (waits) player.Sees("News from the caddie");
        movie.Term();
    }

    sealed class OnceADay : LimitReward
    {
        bool isReceived;

        public override bool IsAvailable() => !isReceived;

        public override void RequestRewardReceive(Action<int>? onSuccess, Action? onFail)
        {
            isReceived = true;
            onSuccess?.Invoke(7);
        }
    }
}
