using com.advertisement;
using Korvexal.Library.Advertisement;
using scene;
using Zarvo.Tests.shell;

namespace Zarvo.Tests.services;

public sealed class RewardVideoTests
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Only_a_whole_video_is_rewarded(bool waits)
    {
        using var player = PlainScene.Start(IDs.kHome);
        player.Reaches(IDs.kHome);
        player.Expect("再生中です");
        var movie = new Movie();
        var limit = new OnceADay();
        var outcome = "";
        movie.InitializeAdsMovie();
        movie.AddLimits(new LimitRewardData(limit, LimitType.NumberLimit));
        movie.OnReceivedSuccess = id => outcome += id;
        movie.OnReceivedFail = () => outcome += "nothing";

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

    [Fact]
    public void A_video_that_does_not_load_is_told_and_the_movie_that_starts_the_next_gets_its_reward()
    {
        using var player = PlainScene.Start(IDs.kHome);
        player.Reaches(IDs.kHome);
        var movie = new Movie();
        var outcome = "";
        var card = AdVideo.Instance.Network;
        movie.InitializeAdsMovie();
        movie.AddLimits(new LimitRewardData(new OnceADay(), LimitType.NumberLimit));
        movie.OnReceivedSuccess = id => outcome += id;
        movie.OnLoadAdFailed = () => outcome += "failed ";
        new Movie().InitializeAdsMovie();

        AdVideo.Instance.Network = new NoVideos();
        try
        {
            movie.PlayAdMovie();
            player.Sees("Something went wrong");
        }
        finally { AdVideo.Instance.Network = card; }
        player.Key(Zarvo.Engine.KeyCode.Escape);
        player.SeesNo("Something went wrong");
        Assert.True(movie.PlayAdMovie());
        player.Until(() => outcome == "failed 7");
    }

    sealed class NoVideos : IAdNetwork
    {
        public void Load(string zoneId, Action<AdEvent> listener) => listener(AdEvent.FailedToLoad);
        public void Show() { }
        public void DisposeAd() { }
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
