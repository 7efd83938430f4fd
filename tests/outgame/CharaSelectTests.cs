using scene;
using view.outgame.charaselect;
using Zarvo.Engine;
using Zarvo.Server;
using Zarvo.Tests.journeys;
using Zarvo.Tests.shell;
using GameStart = apinetwork.logic.GameStart;
using GiftType = apinetwork.APIGiftListGet.GiftType;
using Player = Zarvo.Server.Player;

namespace Zarvo.Tests.outgame;

public class CharaSelectTests
{
    static state.User User => kernel.Global.statesystem!.user;

    [Fact]
    public void A_friend_is_bought_made_the_favourite_and_chosen()
    {
        using var player = Journey.StartAtHome();
        Change(stored => stored.Money.freeGem = 140);
        var isUpdated = false;
        new apinetwork.logic.UserDataUpdate().RequestNewUserData(success => isUpdated = success);
        player.Until(() => isUpdated);
        player.Tap("ButtonCharacter");
        player.Reaches(IDs.kCharaSelect);
        player.Sees("Hop");
        Assert.Equal(3, World.All<CharaSelectSkinTableViewCell>(activeOnly: true).Count);
        player.Tap("ButtonArrowLeft");
        player.Sees("Zipper");
        player.Tap("Unlock");
        player.Tap("Get for gems");
        player.Sees("A new friend!");
        player.Key(KeyCode.Escape);
        User.GetGem(out var gems, out _, out _);
        Assert.Equal(20, gems);

        player.Tap("ButtonFavorite");
        player.Sees("Your favourite?");
        player.Key(KeyCode.Escape);
        player.Tap("ButtonFavorite");
        player.Tap("Yes");
        player.Until(() => User.GetFavoriteCharaId() == 1006);
        player.Tap("Choose");
        player.Tap("No");
        Assert.Equal(1001, User.PlayCharacterId);
        player.Tap("Choose");
        player.Tap("Yes");
        player.Reaches(IDs.kHome);
        Assert.Equal(1006, User.PlayCharacterId);

        player.Tap("ButtonCharacter");
        player.Sees("Echo");
    }

    [Fact]
    public void A_locked_friend_tells_its_price_and_where_it_is_earned()
    {
        using var player = Open();
        // A drag a little longer than the distance between two islands.
        player.Drag(new Vec2(500, 700), new(170, 700), steps: 10);
        player.Sees("Gorongbo");
        player.Tap("Unlock");
        player.Tap("Get for coins");
        player.Sees("Not enough coins");
        player.Key(KeyCode.Escape);
        player.Key(KeyCode.Escape);
        foreach (var (next, way) in new[] { ("Mayo", "Clear Course 2"), ("Paste", "MissionProgressBar") })
        {
            player.Tap("ButtonArrowRight");
            player.Sees(next);
            player.Tap("Unlock");
            player.Sees(way);
            player.Tap("CancelButton");
        }
        player.Tap("ButtonArrowLeft");
        player.Sees("Mayo");
        player.Tap("Unlock");
        player.Tap("To the islands");
        player.Reaches(IDs.kSingleAreaSelect);
        Assert.Equal(1, kernel.Global.statesystem!.single.SelectAreaId);
    }

    [Fact]
    public void A_skin_of_the_roulette_leads_there()
    {
        using var player = Open();
        // Taps the second skin.
        player.Tap(new Vec2(408, 286));
        player.Sees("Sunset Bobongo");
        player.SeesNo("ButtonFavorite");
        player.Tap("Unlock");
        player.Tap("Spin the roulette");
        player.Reaches(IDs.kRoulette);
    }

    [Fact]
    public void A_skin_of_a_tour_leads_there()
    {
        using var player = Open();
        foreach (var next in new[] { "Gorongbo", "Mayo", "Paste", "Scheevoon" })
        {
            player.Tap("ButtonArrowRight");
            player.Sees(next);
        }
        // Taps the third skin.
        player.Tap(new Vec2(533, 286));
        player.Sees("Aurora Scheevoon");
        player.Tap("Unlock");
        player.Sees("Tour: reach the top ranks");
        player.Tap("To the tour");
        player.Reaches(IDs.kTourTop);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_friend_who_waits_in_a_gift_or_an_achieved_mission_is_only_received(bool isGift)
    {
        using var player = Open(stored =>
        {
            if (isGift) Gifts.Send(stored, GiftType.kAvatar, 1004, 1, 0, 1);
            stored.Goals.RemoveAll(goal => goal.GoalId == 1);
            if (!isGift) stored.Goals.Add(new() { GoalId = 1, Value = 20, PaidMissions = [1] });
        }, $"A_receive {isGift}");
        foreach (var next in new[] { "Gorongbo", "Mayo", "Paste" })
        {
            player.Tap("ButtonArrowRight");
            player.Sees(next);
        }
        player.Tap("Unlock");
        player.Sees("Receive");
        Assert.False(player.IsShown("Get for coins"));
        player.Tap("Receive");
        player.Sees("A new friend!");
        player.Key(KeyCode.Escape);
        player.Sees("Choose");
        Assert.Contains(database.table.IUserCharacterData.GetIUserCharacterData().GetDNAInfoDict().Values, row => row.charaId == 1004);
    }

    [Fact]
    public void Without_the_list_the_screen_says_so_and_leads_home()
    {
        using var player = Open(_ => kx.gameplay.apinetwork.Manager.GetInstance().OfflineMode = true);
        player.Sees("could not be loaded");
        player.Key(KeyCode.Escape);
        player.Reaches(IDs.kHome);
    }

    [Fact]
    public void The_carousel_lays_slots_out_across_its_seam_and_loads_only_those_nearby()
    {
        using var player = PlainScene.Start(IDs.kHome);
        player.Reaches(IDs.kHome);
        var screen = player.App.Create<CharaSelectUIComponent>(CharaSelect.kPrefabName);
        var carousel = screen.CharacterScrollPresenter;
        carousel.Initialize(5, [1001, 1002, 1003, 1004, 1005, 1006, 1101, 1102, 1103, 1104]);
        carousel.UpdateScrollPosition(2.001f);
        carousel.UpdateDisplayIndex(0);
        player.Step(10);
        Assert.Equal([1, 1, 1, 1, 1, 1, 0, 0, 0, 0], carousel.Slots.Select(slot => slot.Holder.IsActive ? 1 : 0));
        Assert.Equal([5, 4, 3, 2, 1, 0], carousel.Slots.Take(6).Select(slot => MathF.Round(slot.View.AnimatorScroll!.State().Time * 6)));
        Assert.Equal([1, 1, 1, 1, 1, 1, 0, 0, 0, 1], carousel.Slots.Select(HasModel));

        carousel.UpdateDisplayIndex(8);
        player.Step(20);
        carousel.UpdateDisplayIndex(7);
        player.Step(20);
        Assert.Equal([0, 0, 1, 1, 1, 1, 1, 1, 1, 1], carousel.Slots.Select(HasModel));
        screen.Node.Destroy();
        player.Step();

        static int HasModel((CharacterView View, Character Holder) slot) => slot.View.TransformModelContainer.Children.Count;
    }

    /// <summary>Changes the player as stored by the server.</summary>
    static void Change(Action<Player> change)
    {
        using Sql sql = new(Path.Combine(Folders.Persistent, "server", "server.db"));
        var stored = Players.Find(sql, state.User.GetUserId())!;
        change(stored);
        Players.Save(sql, stored);
    }

    /// <summary>Logs a new player in, and goes from an empty home screen to the selection of characters.</summary>
    static Journey Open(Action<Player>? change = null, [System.Runtime.CompilerServices.CallerMemberName] string name = "")
    {
        var player = PlainScene.Start(IDs.kHome, name);
        player.Reaches(IDs.kHome);
        GameStart.GameStartStatus? status = null;
        new GameStart().GameStartCheck(outcome => status = outcome);
        player.Until(() => status == GameStart.GameStartStatus.eSuccess);
        if (change != null) Change(change);
        kernel.Global.scenemanager!.AddSceneCreator<CharaSelect>(IDs.kCharaSelect);
        kernel.SceneManager.RequestReplaceScene(IDs.kCharaSelect);
        player.Reaches(IDs.kCharaSelect);
        return player;
    }
}
