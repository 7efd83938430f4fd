using apinetwork;
using apinetwork.enums;
using apinetwork.rules;
using com.data;
using dna.database;
using scene;
using Zarvo.Tests.outgame;
using Zarvo.Tests.shell;

namespace Zarvo.Tests.net;

public sealed class LivesAndLocksTests
{
    [Theory]
    [InlineData(0, 20, 0)]
    [InlineData(301, 18, 1)]
    [InlineData(600, 18, 300)]
    [InlineData(6000, 0, 300)]
    [InlineData(6001, -1, 1)]
    public void Lives_follow_from_the_seconds_until_they_are_full(long seconds, int lives, int next) =>
        Assert.Equal((lives, next), (new LifeRule(20, 300).Count(seconds), new LifeRule(20, 300).SecondsToNext(seconds)));

    [Theory]
    [InlineData(0, false, 3, 0)]
    [InlineData(2, false, 0, 1)]
    [InlineData(2, true, 0, 2)]
    public void A_play_takes_an_additional_life_first_and_none_while_they_are_unlimited(int additional, bool isUnlimited, int taken, int left)
    {
        using var player = PlainScene.Start(IDs.kTitle);
        player.Reaches(IDs.kTitle);
        UserRows.Write(new IUserStatus { additionalLife = additional, infiniteExpirationDatetime = isUnlimited ? long.MaxValue : 0 });
        var now = ActiveSession.SoloPlayData.OfflinePlayStart(3);
        var fullAt = ActiveSession.SoloPlayData.GetData().maxLifeRecoveryTime;
        Assert.Equal(taken == 0 ? 0 : now + taken * ActiveSession.Config.GetIntervalSecondForLifeRecovery(), fullAt);
        Assert.Equal(left, ActiveSession.User.GetAdditionalLife());
    }

    [Theory]
    [InlineData(10)]
    [InlineData(23 * 60)]
    public void Neither_lives_nor_the_daily_present_are_further_away_when_a_clock_that_was_ahead_is_put_right_during_the_game(int minutes)
    {
        // A friend's server, whose clock is right while that of this machine is ahead.
        var ahead = TimeSpan.FromDays(-8);
        using ServerClock clock = new(() => ahead);
        using var game = new Online();
        // The free hours of a new player are over.
        ahead += TimeSpan.FromDays(4);
        game.LogIn();
        Online.Clear(1);
        Assert.True(game.SendResult());
        game.Await<int>(done => new IntervalRewardStore(IntervalRewardType.eRandomReward).RequestRewardReceive(done, null));
        Assert.Equal(29, Lives());
        game.StartAgain();
        game.LogIn();
        Assert.Equal(29, Lives());
        // A clock that runs ahead only after the play lends a life, and takes it back.
        MoveClock(60);
        Assert.Equal(30, Lives());
        MoveClock(-60);
        Assert.Equal(29, Lives());

        MoveClock(-minutes);
        Assert.Equal((29, false), (Lives(), ActiveSession.User.IsLifeZero()));
        Assert.InRange(new IntervalRewardStore(IntervalRewardType.eRandomReward).GetAvailableTime(), 1, 20 * 60 * 60);

        void MoveClock(int minutes)
        {
            ahead += TimeSpan.FromMinutes(minutes);
            game.Await<APIUserHomeGetResponse?>(done => new HomeStore().RequestHomeData(skipGameStart: true, done));
        }

        static int Lives()
        {
            ActiveSession.User.RequestLifeUpdate();
            ActiveSession.User.GetLifeInfo(out var lives, out _);
            return lives;
        }
    }

    [Theory]
    [InlineData(5, SoloUserStageStatus.eCompleted, false)]
    [InlineData(4, SoloUserStageStatus.eCompleted, true)]
    [InlineData(5, SoloUserStageStatus.ePlayable, true)]
    public void A_stage_waits_for_its_stars_and_for_the_one_before(int stars, SoloUserStageStatus before, bool isLocked) => Assert.Equal(
        isLocked, SoloRules.IsStageLocked(new() { unlockStarCount = 5 }, null, stars, true, new() { userStageStatus = (int)before }));
}
