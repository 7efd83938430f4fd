using apinetwork;
using apinetwork.enums;
using com.data;
using scene;
using Zarvo.Tests.game;

namespace Zarvo.Tests.net;

public sealed class StoreTests : IDisposable
{
    readonly Online game = new(name: nameof(StoreTests));

    static int Gems
    {
        get
        {
            ActiveSession.User.GetGem(out var total, out _, out _);
            return total;
        }
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_hole_that_was_really_played_is_taken_with_its_replay()
    {
        game.ConnectDirectly();
        var single = Online.Single;
        single.InitSingleStage(1);
        ActiveSession.System.ingame_gameplay.InitSingle(1, []);
        ActiveSession.System.ingame_gameplay.InitResultSceneId(IDs.kHome);
        single.PlayStart(single.SelectStageInfo);
        RunningPlay.Prepare(1, []);
        kernel.Global.scenemanager!.AddSceneCreator<scene.Tessarunvald>(IDs.kTessarunvald);
        Golfer.Enter(IDs.kTessarunvald);
        var result = new Golfer(game.Player).PlayToTheCup();
        game.Player.Reaches(IDs.kHome);

        Assert.True(single.PlayEnd(result));
        Assert.True(game.SendResult());
        var row = single.PlayResultInfo.recordInfo!.newStageResult!;
        Assert.Equal((result.shotCount, result.technicalPoint.GetComposite()), (row.stageShotCount, row.stageTechnicalPoint));
        Assert.True(single.GetPlayInfo()!.replayUploadFlag);
    }

    [Fact]
    public void The_daily_bonus_comes_once_and_lives_for_videos_as_often_as_their_limit_says()
    {
        var bonus = new IntervalRewardStore(IntervalRewardType.eRandomReward);
        Assert.NotEqual(0, game.Await<int>(done => bonus.RequestRewardReceive(done, null)));
        Assert.False(bonus.IsAvailable());

        var videos = new NumberLimitRewardStore(NumberLimitRewardType.eVideoAdsLifeRecovery);
        var watched = 0;
        for (; videos.IsAvailable(); watched++) game.Await<int>(done => videos.RequestRewardReceive(done, null));
        Assert.Equal(videos._info.mNumberLimitReward!.limitCount, watched);
    }

    [Fact]
    public void Items_and_a_refill_are_paid_with_gems()
    {
        var store = new ItemStore();
        var gems = Gems;
        var item = store.GetItemList()[0];
        var count = item.iUserItem?.count ?? 0;
        // An impossible play that was kept must not block the purchase.
        Online.Outbox.Add(new() { soloStageId = 30, charaId = 1001, playDateTime = 1 });
        game.Player.Expect("UpdateNgSoloPlayData");
        game.Player.Expect("PlayDataSyncResultType");
        Assert.NotNull(game.Await<APIItemShopPurchaseResponse?>(done => store.RequestBuyItemWithSyncCheck(item, 1, done)));
        Assert.True(store.GetItemList()[0].iUserItem!.count > count);
        Assert.Empty(Online.Outbox);
        Assert.True(game.Await<bool>(done => ActiveSession.User.FullrecoverLife(success => done(success))));
        Assert.Equal(gems - item.mProductItem!.priceGem - ActiveSession.Config.GetAmountOfGemForFullLifeRecovery(), Gems);
    }

    [Fact]
    public void The_characters_come_in_their_groups_with_the_own_one_in_use()
    {
        var list = game.Await<CharaSelectDisplayInfo>(done => new CharaSelectStore().FetchCharacterDisplayList(done, null));
        var selected = list.SortedCharaGroupInfos.SelectMany(group => group.SortedCharaInfos).Where(chara => chara.State == CharaState.Used);
        Assert.Equal(ActiveSession.User.PlayCharacterId, Assert.Single(selected).MCharacter.charaId);
    }

    [Fact]
    public void A_tour_result_outlives_the_end_of_the_program()
    {
        game.Player.Expect("responseParam is null");
        var tourId = ActiveSession.System.tour.LatestTourId;
        var today = game.Await<APITourStageDetailGetResponse>(done => new APITourStageDetailGet().Send(new() { tourId = tourId }, done));
        var store = new com.data.tour.Result();
        var stageId = today.userTourInfo!.nextTourStageId;
        game.Disturb = _ => Online.Unreachable;
        store.SaveInGameResult(
            new() { resultType = PlayResultType.eGiveUp, charaId = ActiveSession.User.PlayCharacterId },
            new() { tourId = tourId, tourStageId = stageId, tourDates = today.tourInfo!.todaysTourDates }, null, null, false);
        game.Player.Sees("Oops!");

        game.Disturb = null;
        game.StartAgain();
        // The server refuses a result with a character that the player does not own.
        ActiveSession.User.SavePlayCharacterId(ActiveSession.User.PlayCharacterId + 1);
        var sender = kernel.COM.Add<com.result.TourResult>(rna.GlobalCOM.Type.PopupSmall, true)!;
        game.Player.Until(sender.SetDataFromLocalCache);
        Assert.Equal(0, game.Send(sender));
        Assert.False(store.HasLocalData());
        today = game.Await<APITourStageDetailGetResponse>(done => new APITourStageDetailGet().Send(new() { tourId = tourId }, done));
        Assert.NotEqual(stageId, today.userTourInfo!.nextTourStageId);
    }
}
