/*
 * Checks how a movie pays out its reward when its video is watched, closed early or fails to load.
 * Callbacks of the movie append to a text, so that one string shows which of them ran and in what
 * order. A small limit class hands out the reward 7 and allows two of them, and a failing network
 * can take the place of the real one.
 */
using com.advertisement;
using Korvexal.Library.Advertisement;
using scene;
using Zarvo.Tests.shell;

namespace Zarvo.Tests.services;

public sealed class RewardVideoTests
{
    [Fact]
    public void Only_a_whole_video_is_rewarded()
    {
        using var player = PlainScene.Start(IDs.kHome);
        player.Reaches(IDs.kHome);
        player.Expect("再生中です");
        var movie = new Movie();
        var outcome = "";
        movie.InitializeAdsMovie();
        movie.AddLimits(new LimitRewardData(new TwiceADay(), LimitType.NumberLimit));
        movie.OnReceivedSuccess = id => outcome += id;
        movie.OnReceivedFail = () => outcome += "nothing";

        // The second value is the whole text so far: a full video adds 7, a closed one adds
        // "nothing". The closed one uses up no reward, so the third round still pays.
        foreach (var (waits, soFar) in new[] { (true, "7"), (false, "7nothing"), (true, "7nothing7") })
        {
            Assert.True(movie.PlayAdMovie());
            Assert.False(movie.PlayAdMovie());
            player.Until(() => player.IsShown("A short break"));
            player.Wait(2);
            if (!waits) player.Tap("CloseBtn");
            // Waiting for the length and not for the text lets a wrong outcome reach the
            // comparison below, which shows both texts.
            player.Until(() => outcome.Length >= soFar.Length);
            player.SeesNo("A short break");
            Assert.Equal(soFar, outcome);
        }
        // Two rewards were received, so the limit refuses a third video.
        Assert.False(movie.PlayAdMovie());
        player.Sees("News from the caddie");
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
        movie.AddLimits(new LimitRewardData(new TwiceADay(), LimitType.NumberLimit));
        movie.OnReceivedSuccess = id => outcome += id;
        movie.OnLoadAdFailed = () => outcome += "failed ";
        // This movie is initialised last but never played; the reward must still go to the one
        // that starts the video.
        new Movie().InitializeAdsMovie();

        // The network is shared by all movies, so it is put back even if the test fails here, and
        // the second attempt needs it.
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

    sealed class TwiceADay : LimitReward
    {
        int received;

        public override bool IsAvailable() => received < 2;

        public override void RequestRewardReceive(Action<int>? onSuccess, Action? onFail)
        {
            // Counting before the callback lets a caller that asks IsAvailable inside it see the
            // new number.
            received++;
            onSuccess?.Invoke(7);
        }
    }
}
