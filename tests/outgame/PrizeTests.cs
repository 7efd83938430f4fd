/*
 * Plays through missions and the roulette, from collecting a reward to spending it, with the real
 * map, home and roulette screens. Start picks a day in March 2030, and that day decides whether
 * the event with its own roulette and missions is running. Enter then opens a screen, and the
 * tests tap through it and compare coins and gems with the values from before. Alter and Disturb
 * change or refuse single answers of the server, and moving the game's clock lets offers and
 * missions run out. A few tests skip the screens and call the code that sorts missions or turns
 * rewards into gifts.
 */
using System.Runtime.CompilerServices;
using apinetwork;
using apinetwork.enums;
using apinetwork.logic;
using com.outgame.popup.mission;
using scene;
using Zarvo.Engine;
using Zarvo.Tests.net;
using static kx.gameplay.language.MessageDefine;
using MissionStore = com.outgame.popup.mission.Store;

namespace Zarvo.Tests.outgame;

public class PrizeTests
{
    const string Spin = "ButtonCenter", Purchase = "/roulette/shop/purchase";

    static state.User User => ActiveSession.User;

    static int Gems
    {
        get
        {
            User.GetGem(out var gems, out _, out _);
            return gems;
        }
    }

    [Fact]
    public void Missions_pay_singly_and_all_at_once_and_a_spin_is_paid_with_the_coins_that_server_and_header_agree_on()
    {
        using var game = Start(day: 20);
        var player = game.Player;
        // This leaves the last play open, as the stage list would, so it is ended by hand before
        // home is opened.
        game.ClearUpTo(9);
        Online.Single.ResultEnd();
        Enter(game, IDs.kHome);
        var coins = User.GetCoin();
        var gems = Gems;
        player.Tap("Missions");
        player.Sees("Try this!");
        Photograph(game, "missions");
        player.Tap("Details");
        player.Sees("This mission");
        Photograph(game, "detail");
        player.Key(KeyCode.Escape);
        player.Tap("Collect");
        player.Sees("For you!");
        Photograph(game, "receipt");
        Assert.Equal(gems + 10, Gems);
        player.Tap("OK");
        player.Tap("TabCenter");
        player.Sees("Play 3 stages today");
        Photograph(game, "daily");
        player.Tap("ButtonBulkReceive");
        player.Sees("For you!");
        Assert.True(User.GetCoin() > coins);
        AssertCoinsAgree(game);
        player.Tap("OK");
        player.Wait(1);
        // The collected coins may be enough to bring up the offer of a spin, which would cover the
        // tabs.
        if (player.IsShown("Spin")) player.Key(KeyCode.Escape);
        player.Tap("TabRight");
        player.Sees("No missions here");
        Photograph(game, "none");
        player.Tap("ButtonBulkReceive");
        player.Sees("Nothing to collect");
        // The first Escape closes the message and the second one the missions. The pause lets the
        // first popup go before the next key.
        player.Key(KeyCode.Escape);
        player.Wait(0.5f);
        player.Key(KeyCode.Escape);

        // Read again, since the rewards have changed the balance. A spin costs 200 coins, so
        // winning 150 lowers it by just 50.
        coins = User.GetCoin();
        Enter(game, IDs.kRoulette);
        Photograph(game, "roulette");
        player.Tap("Prizes");
        player.Sees("What you can win");
        Photograph(game, "prizes");
        player.Key(KeyCode.Escape);
        player.Tap(Spin);
        // The balance changes when the purchase is answered, so the pictures that follow show the
        // wheel turning.
        player.Until(() => User.GetCoin() != coins);
        player.Wait(0.8f);
        player.Photograph("spinning");
        player.Wait(0.9f);
        player.Photograph("spinning");
        // Sent in the middle of the spin without waiting. It must not skip the prize, which still
        // has to be confirmed with OK.
        player.Key(KeyCode.Escape, waits: false);
        player.Sees("OK");
        Photograph(game, "prize");
        player.Tap("OK");
        player.Sees("Prizes");
        Photograph(game, "after");
        Assert.Equal(1, game.CallsOf(Purchase));
        // The prize may be 150 coins, so two results are possible.
        Assert.Contains(coins - User.GetCoin(), (int[])[200, 50]);
        AssertCoinsAgree(game);
    }

    [Fact]
    public void A_sale_holds_for_its_one_spin_and_a_player_without_coins_can_earn_some_with_a_video()
    {
        using var game = Start(day: 3);
        var player = game.Player;
        Enter(game, IDs.kRoulette, state: 2);
        player.Sees("Days left");
        Photograph(game, "sale");
        var gems = Gems;
        player.Tap(Spin);
        player.Sees("Show your friends");
        Photograph(game, "friend");
        player.Tap("Show your friends");
        player.Sees("came as a present");
        Photograph(game, "share");
        player.Key(KeyCode.Escape);
        player.Tap("OK");
        player.Wait(1);
        // The sale price was 30 gems. It holds for one spin, so the SALE sign is gone afterwards.
        Assert.Equal(gems - 30, Gems);
        Assert.False(player.IsShown("SALE"));

        player.Tap("ArrowRightBtn");
        Photograph(game, "changed");
        player.Tap(Spin);
        player.Sees("Not enough");
        Photograph(game, "shortage");
        player.Tap("Watch a video");
        // The player starts without coins and one video pays 50, which is still too little for a
        // spin. The next tap therefore offers another video.
        player.Until(() => User.GetCoin() == 50);
        AssertCoinsAgree(game);
        player.Tap(Spin);
        player.Tap("Watch a video");
        player.Sees("you can watch 4 more today");
        // The shortage is noticed before the server is asked, so the spin on sale remains the one
        // purchase.
        Assert.Equal(1, game.CallsOf(Purchase));
    }

    [Theory]
    [InlineData(51101, 20200, "PositiveButton")]
    [InlineData(999, 0, "Something went wrong")]
    public void A_prize_that_is_owned_already_or_cannot_be_shown_ends_with_the_screen_ready_again(int prize, int substitute, string dialog)
    {
        using var game = Start(day: 3);
        var player = game.Player;
        // A substitute of 0 marks the prize that cannot be shown. That case ends in an error,
        // while the other one is an ordinary result.
        if (substitute == 0) player.Expect("");
        game.Alter<APIRouletteShopPurchaseResponse>(Purchase, answer =>
        {
            answer.rouletteRewardId = prize;
            answer.subRouletteRewardFlag = substitute != 0;
            answer.subRouletteRewardId = substitute;
        });
        Enter(game, IDs.kRoulette, state: 2);
        player.Tap(Spin);
        player.Sees(dialog);
        Photograph(game, "dialog");
        player.Key(KeyCode.Escape);
        // With a substitute there is one more popup to confirm. After the error the screen is
        // ready at once.
        if (substitute != 0) player.Tap("OKBtn");
        // The gems of a new player last for one spin.
        player.Tap(Spin);
        // Being told about the shortage proves that the button reacts again after the first spin.
        player.Sees("Not enough for a spin");
    }

    [Fact]
    public void A_sale_that_ends_during_a_spin_waits_for_the_prize_and_a_screen_without_roulettes_can_be_left()
    {
        using var game = Start(day: 3);
        var player = game.Player;
        const string list = Define.kAPIRouletteShopListGet;
        Enter(game, IDs.kRoulette, state: 2);
        player.Tap(Spin);
        // Gems below 50 mean that the spin has been paid. Only then does the list become empty and
        // the time move on.
        player.Until(() => Gems < 50);
        game.Alter<APIRouletteShopListGetResponse>(list, answer => answer.userRouletteInfoList = []);
        var clock = kx.gameplay.unixtime.Manager.GetInstance();
        // Ten days later the event of the first week is over while the wheel still turns.
        clock.SetNowTimeServer(clock.GetNowTime() + 10 * 24 * 3600);
        player.Sees("OKBtn");
        player.Wait(2);
        // One call means that the list has not been fetched again yet, although the sale has
        // ended. That waits until the prize is confirmed.
        Assert.Equal(1, game.CallsOf(list));
        player.Tap("OKBtn");
        player.Tap("CancelButton");
        player.Sees(kx.gameplay.language.AppText.GetText(TypeRoulette.e_RouletteClosed));
        player.Tap("CancelButton");
        player.Tap("ButtonBack");
        player.Until(() => kernel.Global.scenemanager!.active_scene_id != IDs.kRoulette);
    }

    [Fact]
    public void Without_the_list_of_roulettes_the_screen_says_so_and_leads_home()
    {
        using var game = Start(day: 20);
        game.Player.Expect("");
        game.Disturb = call => call.Path == Define.kAPIRouletteShopListGet
            ? ScriptedServer.Reply.Common(kx.gameplay.apinetwork.HttpParam.MAINTENANCE_FUNCTION_ERROR) : null;
        // Enter is not used, because the server's message has to be closed before the roulette is
        // reached.
        kernel.SceneManager.RequestReplaceScene(IDs.kRoulette);
        // The message from the server comes first.
        game.Player.Tap("CancelButton");
        game.Player.Reaches(IDs.kRoulette);
        game.Player.Tap("CancelButton");
        game.Player.Reaches(IDs.kHome);
    }

    [Fact]
    public void A_tab_whose_fetch_failed_is_fetched_by_the_next_tap()
    {
        using var game = Start(day: 20);
        var player = game.Player;
        PopupMission.Open(enableRecommendation: false, null);
        player.Sees("Clear 5 stages");
        player.Expect("");
        game.Disturb = call => call.Path == Define.kAPIMissionDailyListGet
            ? ScriptedServer.Reply.Common(kx.gameplay.apinetwork.HttpParam.MAINTENANCE_FUNCTION_ERROR) : null;
        player.Tap("TabCenter");
        player.Until(() => game.CallsOf(Define.kAPIMissionDailyListGet) > 0);
        player.Wait(0.5f);
        player.Tap("CancelButton");
        // After the failed fetch the selection goes back to the left tab, so the next tap on the
        // centre one is a real change and fetches again.
        player.Until(() => World.Find("TabLeft")!.Get<Toggle>().IsOn);
        game.Disturb = null;
        player.Tap("TabCenter");
        player.Sees("Play 3 stages today");
    }

    [Fact]
    public void Daily_missions_say_when_they_end_and_a_tap_after_that_brings_the_new_ones()
    {
        using var game = Start(day: 20);
        var player = game.Player;
        PopupMission.Open(enableRecommendation: false, null);
        player.Tap("TabCenter");
        player.Sees("Collect your rewards first!");
        Photograph(game, "end");
        var clock = kx.gameplay.unixtime.Manager.GetInstance();
        clock.SetNowTimeServer(clock.GetNowTime() + 24 * 3600);
        player.Tap("ButtonBulkReceive");
        player.Sees("The day is over");
        Photograph(game, "over");
        player.Tap("CancelButton");
        // One fetch when the tab was opened and one after the day had ended.
        Assert.Equal(2, game.CallsOf(Define.kAPIMissionDailyListGet));
    }

    [Theory]
    [InlineData(3, "The last day for these rewards is {0:M/d}.")]
    [InlineData(7, "These end at {1:H:mm}.")]
    public void Missions_of_an_event_say_until_which_day_they_pay_and_on_that_day_until_when(int day, string text)
    {
        using var game = Start(day);
        PopupMission.Open(enableRecommendation: false, null);
        game.Player.Tap("TabRight");
        // The event ends as the 8th begins, so its last day is found one second earlier. In UTC
        // that gives 3/7 for the first text and 0:00 for the second. Both are turned into local
        // time, so the expected text follows the time zone of the machine.
        DateTimeOffset end = new(2030, 3, 8, 0, 0, 0, default);
        game.Player.Sees(string.Format(text, end.AddSeconds(-1).LocalDateTime, end.LocalDateTime));
        Photograph(game, "end");
    }

    [Fact]
    public void A_friend_who_is_won_again_is_shown_as_what_was_paid_in_her_place()
    {
        using var game = Start(day: 20);
        // The reward 51006 is passed twice. The first one gives the avatar 1006 and the second,
        // now a repeat within the same list, 60 gems.
        var gifts = com.data.Reward.GetPaidGifts([60003, 51006, 51006], [1004]);
        var texts = gifts.Select(gift => $"{(APIGiftListGet.GiftType)gift.giftType}:{gift.giftId}:{gift.count}");
        Assert.Equal("kCoin:0:400 kGem:0:10 kAvatar:1006:1 kGem:0:60", string.Join(' ', texts));
    }

    [Fact]
    public void The_missions_of_a_tour_have_no_tabs()
    {
        using var game = Start(day: 3);
        var player = game.Player;
        Enter(game, IDs.kHome);
        // The id of the running tour is taken from fresh home data, as the popup has to be told
        // which tour it shows.
        var tourId = game.Await<APIUserHomeGetResponse?>(done => new com.data.HomeStore().RequestHomeData(true, done))!.latestTourBasicInfo!.tourId;
        com.popup.PopupOpener.Simple<PopupTourMission>(com.popup.PopupOpener.Ok, (_, missions) => missions.SetTourId(tourId));
        player.Sees("Tour days played: 3");
        player.Sees("The last day for these rewards is ");
        Assert.False(player.IsShown("Daily"));
        Photograph(game, "tour");
    }

    [Fact]
    public void The_event_that_ends_first_leads_and_within_it_ready_rewards_come_before_open_and_received_ones()
    {
        using var game = Start(day: 20);
        var list = MissionStore.MergePeriods([Period(2000, (1, 2)), Period(1000, (5, 3), (7, 1), (12, 2), (6, 2))], (int)MissionType.eLimitedTime);
        // The period ending at 1000 comes first. Within it status 2 leads, ordered by id (6, 12),
        // then status 1 (7) and status 3 (5). Mission 1 has status 2 as well but stands last,
        // because its period ends at 2000.
        Assert.Equal([6, 12, 7, 5, 1], list.MissionList!.Select(mission => mission.DetailInfo!.missionId));
        Assert.Equal(1000, list.PickupMissionDetail!.EndDateTime);
        Assert.True(list.IsValid());

        static MissionInfo Period(long end, params (int Id, int Status)[] missions) => new()
        {
            missionEndDateTime = end, missionConditionInfoList = [new()], pickupMissionDetailInfo = new(),
            missionDetailInfoList = [.. missions.Select(each => new MissionDetailInfo { missionId = each.Id, userMissionStatus = each.Status })],
        };
    }

    [Theory]
    [InlineData("../secret")]
    [InlineData("/ui/roulette/roulette_1")]
    [InlineData("")]
    public void A_roulette_whose_template_lies_outside_the_assets_is_refused(string path)
    {
        using var log = new LogLines();
        // A refusal is told by the return value and not by an exception, so a caller has to look
        // at it.
        Assert.False(new com.outgame.roulette.Content().InitializeContent([], new() { resourcePath = path }, null, false));
    }

    /// <summary>
    /// Starts on a day of the month. During the first seven days there is an event, "Windy Week", with its own roulette and missions.
    /// </summary>
    static Online Start(int day, [CallerMemberName] string name = "")
    {
        // The name is passed on explicitly, or the game would be named after this method instead
        // of the test.
        var game = MapPlayer.Start(new(2030, 3, day, 12, 0, 0, default), name);
        kernel.Global.scenemanager!.AddSceneCreator<Home>(IDs.kHome);
        kernel.Global.scenemanager.AddSceneCreator<SceneRoulette>(IDs.kRoulette);
        return game;
    }

    static void Enter(Online game, IDs scene, int state = -1)
    {
        kernel.SceneManager.RequestReplaceScene(scene, state);
        game.Player.Reaches(scene);
    }

    static void Photograph(Online game, string title)
    {
        // Gives popups and screens time to finish moving, so that the picture shows them at rest.
        // The pictures of the spinning wheel are taken without this helper.
        game.Player.Wait(0.8f);
        game.Player.Photograph(title);
    }

    static void AssertCoinsAgree(Online game)
    {
        // This one value is compared with both sides: first the header has to show it, then the
        // user data is fetched anew and must still contain it. A failed fetch fails the test, as
        // the old local value would otherwise match itself.
        var coins = User.GetCoin();
        game.Player.Until(() => World.Find("CoinNumber")!.Get<Text>().Content == $"{coins}");
        Assert.True(game.Await<bool>(done => new UserDataUpdate().RequestNewUserData(success => done(success))));
        Assert.Equal(coins, User.GetCoin());
    }
}
