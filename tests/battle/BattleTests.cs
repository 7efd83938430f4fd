/*
 * Lets two rival players carry out orders written as text, and compares what they report. Order
 * hands one order to each and returns the answers by player, where null leaves a player out; Ask
 * gives an order to one of them and can be awaited later. The pair is a fixture shared by the
 * tests of the class, so the constructor prepares it anew before each test, and a test that
 * changes the price sets it back.
 */
namespace Zarvo.Tests.battle;

public sealed class BattleTests : IClassFixture<RivalPair>
{
    /// <summary>The order to play on the level "first", where shots straight at the rings lead to the cup.</summary>
    const string Play = "play first";

    readonly RivalPair rivals;

    public BattleTests(RivalPair rivals)
    {
        this.rivals = rivals;
        rivals.Prepare();
    }

    [Fact]
    public void A_ranked_battle_and_then_one_among_friends_look_the_same_to_both_despite_a_cheat_and_a_bad_line()
    {
        Assert.All(rivals.Order("rank", "rank"), scene => Assert.Equal("kBattleMatchingRank", scene));
        AssertSameResult($"{Play} well", $"{Play} cheat");
        // The lines are sorted because either player may have won.
        Assert.Equal(["1 0 -20 30", "1 1 20 100"], rivals.Gains().Order());

        // The invitation is carried out first, as the text of the second order needs its answer.
        Assert.Equal("kBattleMatchingFree", rivals.Order(null, $"visit {rivals.Order("invite")[0]}")[1]);
        rivals.Line.LongestDelay = 60;
        AssertSameResult($"{Play} cut", $"{Play} cut");
        // The space at the end matters: it makes the third figure exactly 0 and not just a number
        // that begins with it.
        Assert.All(rivals.Gains(), gain => Assert.StartsWith("0 0 0 ", gain));
    }

    [Fact]
    public async Task A_program_that_is_killed_in_its_turn_or_closed_after_a_shot_catches_up_and_one_that_leaves_sets_the_other_free()
    {
        foreach (var closesWindow in new[] { false, true })
        {
            // The shot counts, so the ball rolls on.
            var (deed, state, way) = closesWindow ? ("shoot", "shot", "follow") : ("stop", "aiming", "return");
            rivals.Order("rank", "rank");
            // The other player dawdles too, and reads that this one is missing.
            var other = rivals.Ask(1, $"{Play} miss");
            Assert.Equal(state, await rivals.Ask(0, $"{Play} {deed}"));
            rivals.RestartFirst(closesWindow);
            // The order to the other player has been running since before the restart, so its task
            // is collected together with the new one.
            AssertSameResult(RivalPair.Collect(rivals.Ask(0, $"{Play} {way}"), other));
        }

        rivals.Order("rank", "rank");
        Assert.Equal(["lost", "told"], rivals.Order($"{Play} leave", $"{Play} dawdle"));
        // The figures add up over three battles, where a win brings "1 1 20 100" and a defeat "1 0
        // -20 30". Two wins and a defeat make "3 2 20 230", one win and two defeats "3 1 -20 160".
        Assert.Equal(["3 2 20 230", "3 1 -20 160"], rivals.Gains());
    }

    [Fact]
    public void Who_gives_up_while_waiting_or_runs_out_of_lives_has_lost()
    {
        rivals.Order("rank", "rank");
        Assert.Equal(["lost", "told"], rivals.Order($"{Play} impatient", $"{Play} dawdle"));
        Assert.Equal(["1 0 -20 30", "1 1 20 100"], rivals.Gains());

        rivals.Price = 20;
        Assert.Equal(["20", "20"], rivals.Order("price", "price"));
        rivals.Order("rank", "rank");
        var ends = rivals.Order($"{Play} dawdle", $"{Play} dawdle");
        Assert.Equal(["lost", "told"], ends.Order());
        // Compared with the battle before, the price of 20 is missing from the last figure on both
        // sides: 30 becomes 10, and 100 becomes 80.
        Assert.Equal(["1 0 -20 10", "1 1 20 80"], rivals.Gains().Order());
        rivals.Price = 0;
        rivals.Order("price", "price");
    }

    [Fact]
    public void The_stages_of_the_battles_can_be_won_in_a_room_that_is_open_to_anyone()
    {
        string[] levels = ["back_door", "tug_of_war", "carousel", "ice_bowl"];
        // Only "back_door" is played unless the variable ZARVO_SOAK is set.
        foreach (var level in Environment.GetEnvironmentVariable("ZARVO_SOAK") == null ? levels[..1] : levels)
        {
            rivals.Order("invite anyone");
            Assert.Equal("kBattleMatchingFree", rivals.Order(null, "anyone")[1]);
            AssertSameResult($"play {level} solve", $"play {level} dawdle");
        }
    }

    /// <summary>Checks that both players saw the same winner, and the same movements of the balls to the last bit.</summary>
    static void AssertSameResult(string[] results)
    {
        // The pattern keeps answers such as "lost" from passing merely because both are alike.
        Assert.Matches(@"^\d+ \d{3,}$", results[0]);
        Assert.Equal(results[0], results[1]);
    }

    void AssertSameResult(string first, string second) => AssertSameResult(rivals.Order(first, second));
}
