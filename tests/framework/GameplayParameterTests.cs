using rna.ingame.database.rule;
using rna.tessarunvald;
using rna.tessarunvald.level;

namespace Zarvo.Tests.framework;

public class GameplayParameterTests
{
    [Theory]
    [InlineData(1, 0, 0, true), InlineData(0, 0, 0, false), InlineData(1, -1, 0, false), InlineData(1, 0, -1, false)]
    public void A_game_needs_a_ball_but_no_targets_or_obstacles(int balls, int targets, int obstacles, bool valid)
    {
        var game = new GameplayParameter { capacity_ball = balls, capacity_target = targets, capacity_obstacle = obstacles };
        Assert.False(game.Valid());
        SystemParameter.SetupDefault(out game.level);
        Assert.Equal(valid, game.Valid());
    }

    [Fact]
    public void Only_a_rule_with_retry_allows_one()
    {
        var game = new GameplayParameter();
        Assert.False(game.ShouldRetry());
        game.rna_rule = new() { user = UserRules.RandomStartPoint };
        Assert.False(game.ShouldRetry());
        game.rna_rule.user |= UserRules.WithRetry;
        Assert.True(game.ShouldRetry());
    }
}
