/*
 * Plays through buying and packing items and through getting lives back, in the stage list and in
 * the game. Tests begin with OpenBag or OpenWhenLivesCount, or open a StageList themselves, and
 * compare gems and item counts before and after. The field ahead is read by the ServerClock
 * through a lambda, so changing it moves the server's time in the middle of a test. Hold delays
 * the answer to one kind of call, which lets a test tap or move the clock while a request is under
 * way.
 */
using System.Runtime.CompilerServices;
using apinetwork;
using scene;
using view;
using Zarvo.Engine;
using Zarvo.Tests.game;
using Zarvo.Tests.journeys;
using Zarvo.Tests.net;
using static Zarvo.Tests.outgame.StageList;

namespace Zarvo.Tests.outgame;

public class ItemAndLifeTests
{
    /// <summary>
    /// Paths of nodes on the screen. Tapping Guide or BigCup buys the item when none is left and
    /// packs it otherwise. CountOf takes just the first part, such as "item_3".
    /// </summary>
    const string Play = "ButtonCenter", Guide = "item_3/ButtonCell", BigCup = "item_2/ButtonCell";

    /// <summary>How far the server's clock has been moved.</summary>
    TimeSpan ahead;

    static int Gems
    {
        get
        {
            User.GetGem(out var gems, out _, out _);
            return gems;
        }
    }

    [Fact]
    public void Items_are_bought_packed_and_taken_into_the_game()
    {
        using var list = new StageList();
        var player = OpenBag(list);
        // Nothing on the first stage moves the ball.
        Assert.False(player.IsShown("item_1"));
        var gems = Gems;
        player.Tap("ButtonHelp");
        player.Sees("A cup that is hard to miss.");
        player.Wait(2);
        player.Photograph("help");
        player.Key(KeyCode.Escape);
        Buy(player, Guide, 2);
        Buy(player, BigCup, 1);
        // Two Guides at 10 gems and one BigCup at 20 make 40.
        Assert.Equal(gems - 40, Gems);

        foreach (var item in (string[])[Guide, BigCup, Guide]) player.Tap(item);
        // When the bag is full, an item that has run out is not offered for sale either.
        player.Tap(Guide);
        player.Tap("RectTransformSelectItemCell1/CellAnimator/ButtonCell");
        // Two Guides and one cup were packed and the first Guide was taken out again, so one Guide
        // and no cup are left over. The bag then holds the cup before the second Guide, which
        // gives the order 2, 3 below.
        Assert.Equal(("1", "0"), (CountOf("item_3"), CountOf("item_2")));
        player.Tap("GO!");
        player.Reaches(IDs.kTessarunvald);
        Assert.Equal([2, 3], ActiveSession.System.ingame_gameplay.user_taken_item_id![0].Where(id => id != 0));
    }

    [Fact]
    public void A_held_plus_repeats_and_a_refused_purchase_leaves_the_popup_usable()
    {
        using var list = new StageList();
        var player = OpenBag(list);
        player.Tap(Guide);
        player.Tap("ButtonPlus");
        var shop = World.All<OutGamePopupItemPurchaseView>().Single();
        var plus = shop.ButtonPlus.Node.WorldPosition.Xy;
        // A drag from the button to itself is a long press. The callback runs while the button is
        // still held: the count began at 1, the tap made it 2 and the press 3.
        player.Drag(plus, plus, steps: 0, restingSteps: 10, () =>
        {
            Assert.Equal("3", shop.TextItemPurchaseCount.Content);
            player.Wait(0.8f);
        });
        player.Wait(1);
        // How many repeats fit into the press depends on timing, hence a range. The second of
        // waiting before would reveal a count that goes on after the release.
        Assert.InRange(int.Parse(shop.TextItemPurchaseCount.Content), 14, 16);
        // A Guide costs 10 gems, so the price is the count with a 0 behind it: 15 pieces cost 150.
        Assert.Equal(shop.TextItemPurchaseCount.Content + "0", shop.TextGemCount.Content);

        var gems = Gems;
        player.Tap("Yes, please");
        player.Sees("You need a few more gems for this.");
        Assert.False(player.IsShown("20103"));
        player.Key(KeyCode.Escape);
        player.SeesNo("You need a few more gems for this.");
        // After the error the popup about gems is shown.
        player.Tap("CancelButton");
        player.Tap("Not now");
        player.SeesNo("Not now");
        Assert.Equal((gems, "0"), (Gems, CountOf("item_3")));
    }

    [Fact]
    public void What_was_paid_for_is_in_the_bag_even_when_the_player_wants_to_leave_before_the_answer()
    {
        using var list = new StageList();
        var player = OpenBag(list);
        player.Expect("");
        list.Online.Disturb = call => call.Path == Define.kAPIItemShopPurchase ? Online.Unreachable : null;
        player.Tap(BigCup);
        player.Tap("Yes, please");
        player.Sees("Oops!");
        // Takes the place of the Disturb above, so the repeated purchase does reach the server but
        // its answer is kept back. It has to come after the error has been seen.
        var answers = Hold(list, Define.kAPIItemShopPurchase);
        player.Tap("CancelButton");
        player.Until(IsRequesting);
        // Tapped while the purchase is under way. The item must arrive although the player has
        // already asked to leave.
        player.Tap("Not now");
        player.Wait(1);
        answers.Set();
        player.SeesNo("Not now");
        Assert.Equal("1", CountOf("item_2"));
    }

    [Fact]
    public void A_retry_offers_the_bag_again_without_what_was_used()
    {
        using var list = new StageList();
        var player = OpenBag(list);
        Buy(player, BigCup, 2);
        player.Tap(BigCup);
        player.Tap("GO!");
        var golfer = new Golfer(player);
        golfer.Aims();
        golfer.UseItems(0);
        player.Wait(6);
        player.Key(KeyCode.Escape);
        player.Tap("retry_btn");
        player.Tap("Yes");
        player.Sees("Pack your bag");
        // Two were bought and one was used before the retry, so one is left.
        Assert.Equal("1", CountOf("item_2"));
        player.Tap(BigCup);
        player.Tap("GO!");
        player.Until(() => list.Online.CallsOf("/solo/playData/save") == 1);
        Assert.Contains(2, golfer.Ball.gameplay_parameter.user.retry_taken_item_ids!);
    }

    [Fact]
    public void One_life_too_few_offers_a_refill_each_time_and_enough_lives_play()
    {
        using var clock = new ServerClock(() => ahead);
        using var list = OpenWhenLivesCount();
        var player = list.Player;
        var gems = Gems;
        // The same stage object is changed throughout the test, which sets the price of a play
        // without needing a stage that costs this much.
        var stage = StageList.Single.SelectStageInfo!.mSoloStage;
        for (var round = 1; round <= 2; round++)
        {
            // Clearing costs one life here. Raising the price to the maximum afterwards leaves the
            // player exactly one life short.
            stage.useLife = 1;
            list.HasCleared(1);
            stage.useLife = ActiveSession.Config.GetUserMaxLife();
            // The server takes two plays with the same second for one play, so this one starts later.
            ahead += TimeSpan.FromSeconds(5);
            player.Tap(Play);
            player.Tap("Refill all");
            player.SeesNo("Refill all");
            Assert.Equal(gems - round * ActiveSession.Config.GetAmountOfGemForFullLifeRecovery(), Gems);
        }
        // After the refill the lives equal the price, which is enough to play.
        player.Tap(Play);
        player.Reaches(IDs.kTessarunvald);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Lives_are_no_longer_for_sale_once_the_missing_one_has_come_back_but_a_purchase_under_way_is_seen_to_its_end(bool hasBought)
    {
        using var clock = new ServerClock(() => ahead);
        using var list = OpenWhenLivesCount();
        var player = list.Player;
        var gems = Gems;
        list.HasCleared(1);
        StageList.Single.SelectStageInfo!.mSoloStage.useLife = ActiveSession.Config.GetUserMaxLife();
        player.Tap(Play);
        player.Sees("Refill all");
        var answers = Hold(list, Define.kAPIUserLifeFullrecover);
        if (hasBought) player.Tap("Refill all");
        var interval = ActiveSession.Config.GetIntervalSecondForLifeRecovery();
        // The server's clock and the game's own clock are moved by the same interval, so both
        // agree that one life has come back.
        ahead += TimeSpan.FromSeconds(interval);
        kx.gameplay.unixtime.Manager.GetInstance().SetNowTimeServer(ActiveSession.Now + interval);
        ActiveSession.User.RequestLifeUpdate();
        player.Wait(1);
        player.Photograph("a life is back");
        // Without a purchase the offer goes away by itself. With one it stays until the answer
        // comes, since the gems are being spent.
        Assert.Equal(hasBought, player.IsShown("Refill all"));
        answers.Set();
        player.SeesNo("Refill all");
        Assert.Equal(hasBought ? gems - ActiveSession.Config.GetAmountOfGemForFullLifeRecovery() : gems, Gems);
    }

    [Fact]
    public void A_life_for_a_video_closes_no_popup_that_was_opened_while_the_server_was_silent()
    {
        using var clock = new ServerClock(() => ahead);
        using var list = OpenWhenLivesCount();
        var player = list.Player;
        // More than the maximum, so one more life cannot make the play possible.
        StageList.Single.SelectStageInfo!.mSoloStage.useLife = ActiveSession.Config.GetUserMaxLife() + 1;
        player.Tap(Play);
        player.Tap("ButtonWatchCM");
        var answers = Hold(list, Define.kAPIBonusNumberLimitRewardReceive);
        player.Tap("Yes");
        player.Until(IsRequesting);
        // The popup that asked for the life is closed before its answer comes. When the answer
        // arrives, the scoreboard is on top and must stay there.
        player.Tap("CancelButton");
        player.SeesNo("ButtonWatchCM");
        player.Tap("Scores");
        player.Wait(1);
        answers.Set();
        player.Until(() => !IsRequesting());
        player.Wait(2);
        Assert.True(kernel.Popup.Top?.Content is com.outgame.scoreboard.PopupScoreboard, player.Describe());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_gets_a_heart_for_a_video_does_not_pay_for_others_and_plays_on(bool isAnsweredFirst)
    {
        using var list = new StageList();
        var player = list.Player;
        list.Open();
        player.Tap(Play);
        player.Reaches(IDs.kTessarunvald);
        var golfer = new Golfer(player);
        while (golfer.Aims()) golfer.Shoot(kx.core.math.Vector3.front, 0.05);
        var gems = Gems;
        player.Expect("");
        list.Online.Disturb = call => call.Path == Define.kAPIBonusNumberLimitRewardReceive ? Online.Unreachable : null;
        player.Tap("recovery_one");
        player.Sees("Oops!");
        var answers = Hold(list, Define.kAPIBonusNumberLimitRewardReceive);
        player.Tap("CancelButton");
        player.Until(IsRequesting);
        // The full refill is asked for while the heart for the video is still on its way. The two
        // cases let the answer arrive before or after the refill is confirmed.
        player.Tap("recovery_all");
        player.Sees("PositiveButton");
        if (isAnsweredFirst) Answer();
        player.Tap("PositiveButton");
        player.Wait(1);
        if (!isAnsweredFirst) Answer();
        player.Until(() => !kernel.Popup.HasOpenPopup);
        player.Wait(1);
        // The one heart is enough to go on, so the game is back at aiming and the refill has cost
        // nothing.
        Assert.Equal((com.tessarunvald.game.FSM.States.Aiming, gems), (golfer.State, Gems));

        void Answer()
        {
            answers.Set();
            player.Until(() => !IsRequesting());
            player.Wait(1);
        }
    }

    /// <summary>
    /// True only if the manager could tell its state and that state is busy.
    /// </summary>
    static bool IsRequesting() => kx.gameplay.apinetwork.Manager.GetInstance().IsRequesting(out var isRequesting) && isRequesting;

    /// <summary>The server keeps its answers at this path back until the event is set. As with a window, the game goes on meanwhile.</summary>
    static ManualResetEventSlim Hold(StageList list, string path)
    {
        ManualResetEventSlim answers = new();
        list.Online.Disturb = call =>
        {
            // The limit of 30 seconds keeps a test that fails before Set from hanging for good.
            // Returning null afterwards leaves the call to the server's usual answer.
            if (call.Path == path) answers.Wait(TimeSpan.FromSeconds(30));
            return null;
        };
        // With immediate work the wait above would stop the game as well. The short sleep after
        // each step gives the waiting call real time to finish.
        Worker.IsImmediate = false;
        list.Player.AfterStep = () => Thread.Sleep(1);
        return answers;
    }

    /// <summary>Opens the list some days after the first log-in, since a new player's lives are free at first.</summary>
    StageList OpenWhenLivesCount([CallerMemberName] string name = "")
    {
        StageList list = new(name);
        // The list is made first and the clock is moved afterwards, so the second log-in falls
        // three days after the first. The calling test must already hold a ServerClock that reads
        // ahead, or the change has no effect.
        ahead = TimeSpan.FromDays(3);
        list.Online.LogIn();
        list.Open();
        return list;
    }

    static Journey OpenBag(StageList list)
    {
        // With skipping switched on, the play button could pass over the bag that the callers
        // need.
        User.SetItemSelectSkip(false);
        list.Open();
        list.Player.Tap(Play);
        return list.Player;
    }

    static void Buy(Journey player, string item, int count)
    {
        player.Tap(item);
        // The popup starts at one piece, so buying 2 takes one tap on plus. The item must have run
        // out before, as a tap on one in stock packs it.
        for (var i = 1; i < count; i++) player.Tap("ButtonPlus");
        player.Tap("Yes, please");
        player.SeesNo("Yes, please");
    }

    static string CountOf(string cell) =>
        World.All<OutGamePopupItemSelectCellView>().Single(view => view.Node.Name == cell).TextCount!.Content;
}
