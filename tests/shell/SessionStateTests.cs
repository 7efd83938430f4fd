/*
 * Tests what the session remembers and tells others: an unfinished play across a restart, the
 * count of gems and the music after a stage. Each test begins on the title screen, which the
 * constructor waits for, and works on the global session. The gem test writes database rows and
 * relies on the session to notify its listeners.
 */
using apinetwork.enums;
using database.table;
using dna.ingame;
using scene;
using Zarvo.Tests.journeys;

namespace Zarvo.Tests.shell;

public sealed class SessionStateTests : IDisposable
{
    readonly Journey player = PlainScene.Start(IDs.kTitle);

    public SessionStateTests() => player.Reaches(IDs.kTitle);

    /// <summary>
    /// The session is looked up at each use, so the lines after StartAgain read the one that is in
    /// place then.
    /// </summary>
    static State.System Session => kernel.Global.statesystem!;

    public void Dispose() => player.Dispose();

    [Fact]
    public void A_completed_tour_play_can_be_sent_after_a_crash()
    {
        // A refused start must leave nothing behind that could be taken for a play in progress.
        Assert.False(Session.config.SetUserPlayStateAsPrePlayingForSingle(1, null));
        Assert.False(Session.config.GetGameplayParameter(out _));
        Session.config.SetUserPlayStateAsPrePlayingForTour(new() { tourInfo = new() { tourId = 4 }, tourStageInfoList = [], userTourInfo = new() });
        Assert.True(Session.config.GetGameplayParameter(out _));
        kernel.UserConfig.SetUserStateAsCompleted(new() { shotCount = 3 });

        player.StartAgain(() => PlainScene.Open(IDs.kTitle));
        player.Reaches(IDs.kTitle);
        Assert.True(Session.config.GetUserPlayState(out var state) && state == UserPlayState.Completed);
        // A completed play can no longer be continued, but its tour and its result must survive
        // the restart so that they can be sent.
        Assert.False(Session.config.GetGameplayParameter(out _));
        Assert.True(Session.config.GetTourGameplayParameter(out var tour) && tour.tourInfo!.tourId == 4);
        Assert.True(Session.config.GetGameResult(out var result) && result.shotCount == 3);
    }

    [Fact]
    public void Free_gems_count_without_a_row_of_paid_ones_and_listeners_hear_of_them()
    {
        // The start value -1 differs from a count of zero, so a listener that is never called is
        // noticed.
        var total = -1;
        Session.user.UpdateMoneyData += () => Session.user.GetGem(out total, out _, out _);
        IUserMoneyData.GetIUserMoneyData().WriteData(new() { freeGem = 150 });
        Assert.Equal(150, total);
        IUserMoneyOsSpecificData.GetIUserMoneyOsSpecificData().WriteData(new() { osType = (int)OsType.eAndroid, paidGem = int.MaxValue });
        // The paid gems are cut to their maximum before the free ones are added. The full
        // int.MaxValue plus 150 would overflow.
        Assert.Equal(150 + Session.config.GetUserMaxPaidGem(), total);
    }

    [Fact]
    public void Stage_select_plays_the_music_of_the_result_only_after_a_success()
    {
        // The state says that a play has just ended, in both rounds. So only the result type
        // decides between the music of the result and that of the area.
        Session.single.PlayResultInfo.state = state.Single.ResultState.ePlayEnd;
        foreach (var (result, music) in (ReadOnlySpan<(PlayResultType, string)>)
            [(PlayResultType.eSuccess, com.bgm.Transition.kResultBGM), (PlayResultType.eFailure, com.data.SoloAreaStore.GetBGM(0))])
        {
            Session.ingame_result.SetData(new() { resultType = result });
            Assert.Equal(music, com.bgm.Transition.GetMusic(IDs.kSingleStageSelect, Session));
        }
    }
}
