/*
 * Checks the rules of the session's state without a server: what survives a restart, how gems and
 * lives are counted, what stays selected, and which rewards and music follow from the data. Each
 * test starts the program at the title, writes rows or parameters straight into the tables and
 * stores, and reads the outcome through Session. Tables pass changes on to the session, so the
 * order of writing and reading matters.
 */
using apinetwork.enums;
using database.table;
using dna.ingame;
using scene;
using Zarvo.Tests.journeys;
using Zarvo.Tests.shell;

namespace Zarvo.Tests.net;

public sealed class SessionStateTests : IDisposable
{
    readonly Journey player = PlainScene.Start(IDs.kTitle);

    public SessionStateTests() => player.Reaches(IDs.kTitle);

    /// <summary>
    /// Looked up on each use, because a test that restarts the program must not go on with the
    /// system from before.
    /// </summary>
    static State.System Session => kernel.Global.statesystem!;

    public void Dispose() => player.Dispose();

    [Fact]
    public void A_completed_tour_play_can_be_sent_after_a_crash()
    {
        // Without the second argument the preparation fails, and it must leave no parameter
        // behind.
        Assert.False(RunningPlay.Prepare(1, null));
        Assert.False(Session.config.GetGameplayParameter(out _));
        RunningPlay.Prepare(new() { tourInfo = new() { tourId = 4 }, tourStageInfoList = [], userTourInfo = new() });
        Assert.True(Session.config.GetGameplayParameter(out _));
        kernel.UserConfig.SetUserStateAsCompleted(new() { shotCount = 3 });

        // Stands in for the crash: what follows can only come from what was stored.
        player.StartAgain(() => PlainScene.Open(IDs.kTitle));
        player.Reaches(IDs.kTitle);
        Assert.True(Session.config.GetUserPlayState(out var state) && state == UserPlayState.Completed);
        // The general parameter is gone after the restart. The tour has its own, which remains
        // together with the state and the result.
        Assert.False(Session.config.GetGameplayParameter(out _));
        Assert.True(Session.config.GetTourGameplayParameter(out var tour) && tour.tourInfo!.tourId == 4);
        Assert.True(Session.config.GetGameResult(out var result) && result.shotCount == 3);
    }

    [Fact]
    public void Free_gems_count_without_a_row_of_paid_ones_and_listeners_hear_of_them()
    {
        // No real total is negative, so -1 would show that the listener was never called.
        var total = -1;
        Session.user.UpdateMoneyData += () => Session.user.GetGem(out total, out _, out _);
        IUserMoneyData.GetIUserMoneyData().WriteData(new() { freeGem = 150 });
        Assert.Equal(150, total);
        IUserMoneyOsSpecificData.GetIUserMoneyOsSpecificData().WriteData(new() { osType = (int)OsType.eAndroid, paidGem = int.MaxValue });
        // Paid gems are capped before they are added. Without the cap, 150 more than int.MaxValue
        // would not fit an int.
        Assert.Equal(150 + Session.config.GetUserMaxPaidGem(), total);
    }

    [Fact]
    public void An_event_that_ends_during_a_play_stays_selected_so_that_its_screens_lead_back_to_the_map()
    {
        // Without the dates that the server gives it, the event is over.
        Session.single.SetSelectAreaInfo(new() { mSoloArea = MSoloAreaData.GetMSoloAreaData().GetDNAInfo(new(5))! }, skipSelect: true);
        // Ending the result is the step that could drop the area, since the event is already over.
        Session.single.ResultEnd();
        Assert.Equal(5, Session.single.SelectAreaInfo?.mSoloArea.soloAreaId);
    }

    [Fact]
    public void A_play_costs_a_life_unless_lives_are_unlimited()
    {
        var single = Session.single;
        var now = kx.gameplay.unixtime.Manager.GetInstance().GetNowTime();
        var interval = Session.config.GetIntervalSecondForLifeRecovery();
        var stage = new state.Single.SingleStageInfo { mSoloStage = new() { soloStageId = 1, useLife = 1 } };
        single.PlayStart(stage);
        // One life costs one recovery interval. The five seconds allow for the time that passes
        // during the test.
        Assert.InRange(Session.user.GetMaxLifeRecoverySeconds(), interval - 5, interval);
        single.ClearData();

        // All lives are spent when full recovery is the maximum number of intervals away: 5 lives
        // of 600 seconds each would make 3000.
        var empty = now + Session.config.GetUserMaxLife() * interval;
        Session.soloPlayData.SetData(new() { maxLifeRecoveryTime = empty });
        // The user's lives are worked out from the recovery time, so they must be updated after it
        // is set.
        Session.user.RequestLifeUpdate();
        Assert.False(single.CanPlayStart());
        IUserStatusData.GetIUserStatusData().WriteData(new() { infiniteExpirationDatetime = now + 600 });
        Assert.True(single.CanPlayStart());
        single.PlayStart(stage);
        // The recovery time has not moved, so this play cost nothing.
        Assert.Equal(empty, Session.soloPlayData.GetData().maxLifeRecoveryTime);
    }

    [Fact]
    public void An_area_lists_its_rewards_with_the_stars_in_order_and_one_for_all_at_the_end()
    {
        MSoloAreaData.GetMSoloAreaData().WriteAllData([new() { soloAreaId = 9, areaType = 1, areaEndDatetime = int.MaxValue }]);
        MSoloCourseData.GetMSoloCourseData().WriteAllData(
            [new() { soloCourseId = 1, soloAreaId = 9, orderNo = 1 }, new() { soloCourseId = 2, soloAreaId = 9, orderNo = 2 }]);
        // Three stages per course: i = 0 to 2 go to course 1 and 3 to 5 to course 2, each numbered
        // from 1 to 3.
        MSoloStageData.GetMSoloStageData().WriteAllData(Enumerable.Range(0, 6)
            .Select(i => new dna.database.MSoloStage { soloStageId = i + 1, soloCourseId = i / 3 + 1, orderNo = i % 3 + 1, stageId = 1 }).ToList());
        // Written with 10 before 5, so the ascending order in the result must come from the code
        // under test.
        MSoloAreaStarRewardData.GetMSoloAreaStarRewardData().WriteAllData(
            [new() { soloAreaId = 9, conditionStarCount = 10 }, new() { soloAreaId = 9, conditionStarCount = 5 }]);
        Session.single.ClearData();
        // The star rewards come as 5, then 10. The last entry is 8, the number of rewards before
        // it.
        Assert.Equal([6, 12, 3, 1, 3, 1, 5, 10, 8], Session.single.GetRewardList(9)!.Select(reward => reward.maxProgress));
    }

    [Fact]
    public void Stage_select_plays_the_music_of_the_result_only_after_a_success()
    {
        // The state is the same for both cases, so only the result type can make the difference.
        Session.single.PlayResultInfo.state = state.Single.ResultState.ePlayEnd;
        foreach (var (result, music) in (ReadOnlySpan<(PlayResultType, string)>)
            [(PlayResultType.eSuccess, com.bgm.Transition.kResultBGM), (PlayResultType.eFailure, com.data.SoloAreaStore.GetBGM(0))])
        {
            Session.ingame_result.SetData(new() { resultType = result });
            Assert.Equal(music, com.bgm.Transition.GetMusic(IDs.kSingleStageSelect, Session));
        }
    }
}
