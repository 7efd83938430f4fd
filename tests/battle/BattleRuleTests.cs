/*
 * Checks single rules of the battle screens on inputs chosen for their limits: costs, the stages
 * in the carousel, places in a row, the ribbon of names, the locked back button and the list of
 * users in a room. The first four tests call static methods and start no app. The ribbon test
 * makes an app without a window and steps the ribbon itself. The last two begin with StartCanvas,
 * which brings a player to the ranked matching scene, sets the lock going and returns the player
 * for the test to dispose.
 */
using apinetwork;
using com.outgame.battle.common;
using com.outgame.battle.top;
using multiplay;
using scene;
using Zarvo.Engine;
using Zarvo.Tests.journeys;
using Zarvo.Tests.shell;
using static apinetwork.BattleConsumptionType;

namespace Zarvo.Tests.battle;

/// <summary>The parts of the battle screens, in cases that do not occur with the game's own battle mode.</summary>
public class BattleRuleTests
{
    /// <summary>
    /// Two costs of the same type are refused even when their values agree, as with one life each,
    /// while one life beside one coin passes. A type of eCoin with the value 0 is refused as well.
    /// </summary>
    [Theory]
    [InlineData(eCoin, 0, eNoConsumption, 0, false)]
    [InlineData(eNoConsumption, 0, eCoin, 3, true)]
    [InlineData(eLife, 1, eCoin, 1, true)]
    [InlineData(eLife, 1, eLife, 1, false)]
    public void Battles_are_offered_only_at_sound_costs(
        BattleConsumptionType free, int freeValue, BattleConsumptionType rank, int value, bool isValid) =>
        Assert.Equal(isValid, BattlePreLoad.IsCostValid(new(free, freeValue, 0), new(rank, value, 0)));

    /// <summary>
    /// The purse holds 4 coins and 1 life, so the rows stand on both sides of each limit: 4 coins
    /// pass and 5 do not, 1 life passes and 2 do not. When coins are short, the gems decide which
    /// popup comes: 0 leads to NotNext, 2 to VirtualCurrency.
    /// </summary>
    [Theory]
    [InlineData(eCoin, 4, 0, BattleTop.PopupState.None)]
    [InlineData(eCoin, 5, 0, BattleTop.PopupState.NotNext)]
    [InlineData(eCoin, 5, 2, BattleTop.PopupState.VirtualCurrency)]
    [InlineData(eLife, 1, 0, BattleTop.PopupState.None)]
    [InlineData(eLife, 2, 0, BattleTop.PopupState.NotNext)]
    public void A_player_with_four_coins_and_a_life_may_join_what_costs_no_more(
        BattleConsumptionType type, int value, int gems, BattleTop.PopupState shortage) =>
        Assert.Equal(shortage, BattleTop.CheckCost(new(type, value, gems), coins: 4, lives: 1));

    /// <summary>
    /// Two stages are shown twice over, "ab" as "abab", one or three stay as they are, and of five
    /// the first four are kept.
    /// </summary>
    [Theory, InlineData("a", "a"), InlineData("ab", "abab"), InlineData("abc", "abc"), InlineData("abcde", "abcd")]
    public void Any_number_of_stages_fits_the_carousel(string stages, string shown) =>
        Assert.Equal(shown, new(BattlePreLoad.SelectShownStages(stages.ToCharArray())));

    /// <summary>
    /// Panel and model get opposite signs: the left one of three has its panel at -192 and its
    /// model at 1.6. A single entry and the middle one of three stand at 0.
    /// </summary>
    [Theory, InlineData(0, 1, 0, 0), InlineData(0, 2, -128, 1), InlineData(0, 3, -192, 1.6f), InlineData(1, 3, 0, 0), InlineData(2, 3, 192, -1.6f)]
    public void Models_stand_opposite_to_their_panels(int index, int rowLength, float panel, float model) =>
        Assert.Equal((panel, model), UserInfoSystem.GetPlace(index, rowLength));

    [Fact]
    public void Three_names_go_round_in_four_slots()
    {
        using var app = App.WithoutWindow();
        Text[] slots = [.. Enumerable.Range(0, 4).Select(i => Content.Kit.Area("", x: i * 100).With(new CustomOutline()).Add<Text>())];
        StageNameRibbon ribbon = new(slots, ["a", "b", "c"]);
        for (var step = 0; step < 2.5 * Time.Rate; step++) ribbon.Step(haste: 1);
        // The scales are the same from both ends, so the run has stopped while the ribbon is
        // halfway between two places.
        Assert.Equal([0.6625f, 0.8875f, 0.8875f, 0.6625f], slots.Select(slot => MathF.Round(slot.Rect.Scale.X, 4)));
        for (var step = 0; step < 9 * Time.Rate; step++) ribbon.Step(haste: 1);
        // The slots change places as they go round, so they are sorted by position before they are
        // read. With four slots for three names, "c" stands at both ends, and a move_rate of 0
        // means that the ribbon rests.
        Assert.Equal(("cabc", 0), (string.Concat(slots.OrderBy(slot => slot.Rect.Anchored.X).Select(slot => slot.Content)), ribbon.move_rate));
    }

    /// <summary>
    /// The count has two digits: 5 already reads "04" when the lock begins, and 120 is cut to "99".
    /// </summary>
    [Theory, InlineData(0, "00"), InlineData(5, "04"), InlineData(120, "99")]
    public void The_back_button_is_locked_for_a_second_longer_than_its_count(int seconds, string shown)
    {
        using var player = StartCanvas(out var canvas, seconds);
        Assert.Equal(shown, World.Find("button_lock_text")!.Get<Text>().Content);
        // The lock must open between 0.8 and 1.2 seconds after the count, so for a count of 5
        // between 5.8 and 6.2 seconds.
        player.Wait(seconds + 0.8f);
        Assert.True(canvas.is_lock_count);
        player.Wait(0.4f);
        Assert.False(canvas.is_lock_count);
    }

    [Fact]
    public void An_opponent_who_is_replaced_within_one_step_gets_panel_and_model()
    {
        using var player = StartCanvas(out var canvas, 0);
        var model = kernel.COM.Add<UserModel>(rna.GlobalCOM.Type.OutGameMenu, true)!;
        model.CreateModelList(2);
        UserJoin join = new();
        join.Setup(canvas, model);
        join.InitUserList([Member(11, team: 0), Member(12, team: 1)]);
        player.Sees("12");
        // Number 13 takes the place of 12 before the game has made a step in between. The third
        // entry has neither name nor character, and the models below show that it gets none.
        join.SetUserList([Member(11, team: 0), Member(13, team: 1), new() { id_ = 9 }]);
        player.Sees("13");
        player.Until(() => model.unit_list.All(unit => unit.is_shown));
        Assert.Equal([11, 13], model.unit_list.Select(unit => unit.ids_.id_));
        Assert.False(player.IsShown("12"));

        join.SetUserList([Member(11, team: 0)]);
        player.Sees("Waiting...");

        static RoomInfo.PlayerData Member(int id, int team) =>
            new() { name_ = $"Name {id}", userid_ = id, teamid_ = team, characterid_ = 1001, rating_ = (short)id };
    }

    /// <summary>
    /// Returns once the lock counts, so that a caller can measure time from here.
    /// </summary>
    static Journey StartCanvas(out Base canvas, int lockSeconds)
    {
        var player = PlainScene.Start(IDs.kBattleMatchingRank);
        player.Reaches(IDs.kBattleMatchingRank);
        // A lambda cannot capture an out parameter, so the wait below needs this local variable.
        var made = canvas = kernel.COM.Add<com.outgame.battle.matching.Rank>(rna.GlobalCOM.Type.PopupSmall, true)!;
        made.SetBaseType(Base.Type.RankMatch, 2);
        made.SetBaseLockCount(lockSeconds);
        player.Until(() => made.is_lock_count);
        return player;
    }
}
