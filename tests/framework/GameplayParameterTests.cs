/*
 * Checks when a GameplayParameter accepts a game: its counts, its rule, and the data it takes from
 * the session. The last test needs shared state and builds it in order: an App, a State.System
 * made current through kernel.State.SetSystem, then rows in its tables and in the stage data. Only
 * then can a rule be looked up or a Rejoin be turned into a game. The finally block takes the
 * shared state down again.
 */
using database.table;
using rna.ingame.database;
using rna.ingame.database.rule;
using rna.tessarunvald;
using rna.tessarunvald.level;
using Zarvo.Engine;
using DatabaseType = state.ingame.Database.DatabaseType;

namespace Zarvo.Tests.framework;

public class GameplayParameterTests
{
    [Theory]
    [InlineData(1, 0, 0, true), InlineData(0, 0, 0, false), InlineData(1, -1, 0, false), InlineData(1, 0, -1, false)]
    public void A_game_needs_a_ball_but_no_targets_or_obstacles(int balls, int targets, int obstacles, bool valid)
    {
        var game = new GameplayParameter { capacity_ball = balls, capacity_target = targets, capacity_obstacle = obstacles };
        // Without a level the game is refused whatever the counts are.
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

    [Fact]
    public void Games_refer_to_the_tables_of_the_session()
    {
        var game = new GameplayParameter();
        // With no session set, both calls return false, and the second is reached only because the
        // first did.
        Assert.False(game.CreateDefaultForEdit() || game.InitRule(GameplayParameter.Rules.SingleTour));
        Assert.Equal(6, game.capacity_ball);

        using var app = App.WithoutWindow();
        using var log = new LogLines();
        var session = new State.System();
        session.Init();
        kernel.State.SetSystem(session);
        try
        {
            var tables = session.ingame_database!;
            tables.GetDatabase<GamePlay>(DatabaseType.GamePlay)!.Init();
            var rules = tables.GetDatabase<Rule>(DatabaseType.Rule)!;
            rules.Init();
            rules.AddRuleParameter("single tour", out var single);
            // Stage 5 is what the Rejoin below names; its path must come back as
            // game.level.file_path.
            MStageData.GetMStageData().WriteData(new() { stageId = 5, resourcePath = "level/five" });

            Assert.True(game.CreateDefaultForEdit() && game.Valid());
            Assert.Equal(0.65f, game.cup.radius);
            // The tutorial uses the rules of a single tour, in a copy of the row.
            Assert.True(game.InitRule((GameplayParameter.Rules)4) && game.rna_rule != single && game.rna_rule!.name == single!.name);
            Assert.False(game.InitRule(GameplayParameter.Rules.ScoreBattle) || game.InitRule((GameplayParameter.Rules)5));

            var rejoin = new dna.tessarunvald.game.Rejoin
            {
                level = new() { stage_id = 5 },
                gameplay = new()
                {
                    rule = 1, rule_user_life_condition = 8, user_id = [7, 8], client_id = [1, 2], user_character_id = [1001, 1002],
                    user_name = ["a", "b"], user_team_id = [0, 1], user_order = [1, 0], taken_item_id = [[], [3]],
                },
            };
            Assert.True(game.Initialize(rejoin));
            Assert.Equal(("level/five", 1, 2, 1002u),
                (game.level.file_path, game.level.motif.value, game.user.ads_continue_count!.Length, game.user.character_ids![1]));
            // The rejoin asked for life condition 8, yet the table row is unchanged, so the
            // settings must not be written into the shared row.
            Assert.False(single!.IsDecreaseLifeWhenShoot());
            // One name for two user ids is refused, and so is null.
            rejoin.gameplay.user_name = ["a"];
            Assert.False(game.Initialize(rejoin) || game.Initialize(null));
        }
        finally
        {
            // Runs even when an assertion fails, since both are static and outlive this test.
            kernel.State.DisposeActiveSystem();
            database.Manager.Dispose();
        }
    }
}
