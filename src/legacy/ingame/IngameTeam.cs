/*
 * Works on an array of team records that the caller shares. InitTeam must come first; InitialState
 * then clears the records. Between steps, scores and territory counts change through methods such
 * as AddScore and SetHasTerritory, and StepTeamProcess ranks the teams and decides afresh who has
 * the cup. New scores leave through UpdateScoreEvent, and several values also go to the score
 * board.
 */
using Board = debug.MultiplayScoreBoard;
using Condition = rna.ingame.database.rule.Parameter.CupAppearanceConditions;
using GamePlay = state.ingame.GamePlay;
using Record = state.ingame.Team;
using Rule = rna.ingame.database.rule.Parameter;

namespace com.ingame;

/// <summary>Keeps the scores and ranks of the teams of a game, and decides which of them have the cup.</summary>
public sealed class Team : Component
{
    const Record.States kCupFlags = Record.States.HasCup | Record.States.CheckLossCup;

    GamePlay? state_gameplay_;
    Record[]? state_team_;

    /// <summary>The team's index and its new score.</summary>
    public event Action<int, int>? UpdateScoreEvent;

    Record[] Teams
    {
        get
        {
            Morsk.Assert(state_team_ != null, "not initialized");
            return state_team_;
        }
    }

    /// <summary>The records stay shared with the caller.</summary>
    public bool InitTeam(GamePlay? state_gameplay, Record[]? state_team)
    {
        Morsk.Assert(state_gameplay != null && state_team != null, "invalid variables");
        // Term alone sets this back to null, so a second InitTeam needs a Term before it.
        Morsk.Assert(state_team_ == null, "do already initialized");
        state_gameplay_ = state_gameplay;
        state_team_ = state_team;
        return true;
    }

    public override bool InitialState()
    {
        // Writes into the shared array itself, so the caller sees the reset. Before InitTeam the
        // span of a null array is empty, and nothing happens.
        foreach (ref var team in state_team_.AsSpan()) team = new() { cup_position = team.cup_position, cup_normal = team.cup_normal };
        return true;
    }

    /// <summary>Ranks the teams, then gives or takes each one's cup.</summary>
    public bool StepTeamProcess(Rule? rule)
    {
        Morsk.Assert(rule != null, "invalid variables");
        // Must come before the loop, because the Winner condition reads the rank.
        CalcTeamRank();
        for (var i = 0; i < Teams.Length; i++)
        {
            ref var flags = ref Teams[i].state;
            ValidCupAppearCondition(rule, i, out var appears);
            // A team that qualifies gains HasCup and keeps its CheckLossCup; one that does not
            // loses both. ChangeCupScale goes either way, so a change noted by SetHasTerritory
            // shows only until the next step.
            flags = (appears ? flags | Record.States.HasCup : flags & ~kCupFlags) & ~Record.States.ChangeCupScale;
            ScoreBoard.Write(Board.team_has_cup, i, appears);
        }
        return true;
    }

    /// <summary>Rank 0 is the first, and both have it in a tie. Only a game of two teams is ranked.</summary>
    public bool CalcTeamRank()
    {
        // Scores of 3 and 5 give ranks 1 and 0. With any other number of teams the ranks stay as
        // they were.
        if (Teams is [var a, var b])
        {
            Teams[0].rank = a.score < b.score ? 1 : 0;
            Teams[1].rank = b.score < a.score ? 1 : 0;
        }
        return true;
    }

    public bool ValidCupAppearCondition(Rule? rule, int team_index, out bool condition)
    {
        var team = Get(team_index);
        Morsk.Assert(rule != null, "invalid variables");
        var asks = rule.cup_apperance_condition;
        // A condition that the rule does not ask for counts as met, so a rule without conditions
        // gives every team the cup. A score equal to its threshold is enough.
        var has_earned_it = !(asks.HasFlag(Condition.Winner) && team.rank > 0) &&
            !(asks.HasFlag(Condition.TerritoryCount) && team.cup_score < Rule.kCupApperanceTerritoryCount) &&
            !(asks.HasFlag(Condition.TeamScore) && team.score < Rule.kCupApperanceTeamScore);
        // LastTerritory holds the cup back, even from a team that has earned or may share it,
        // until the game's state notes a first appearance.
        var is_early = asks.HasFlag(Condition.LastTerritory) && !state_gameplay_!.state.HasFlag(GamePlay.States.CupAppearanceAtLeastOnce);
        condition = !is_early && (has_earned_it || asks.HasFlag(Condition.Shared) && state_gameplay_!.cup_appear_cup);
        return true;
    }

    /// <summary>Gives or takes the cup.</summary>
    public bool HasCup(int team_index, bool has_cup)
    {
        // Leaves CheckLossCup alone, unlike LossCup. The choice lasts until the next
        // StepTeamProcess, which decides again from the rule.
        ref var flags = ref Get(team_index).state;
        flags = has_cup ? flags | Record.States.HasCup : flags & ~Record.States.HasCup;
        return true;
    }

    /// <summary>A score never falls below zero.</summary>
    public bool AddScore(int team_index, int amount)
    {
        ref var team = ref Get(team_index);
        // A score of 2 and an amount of -5 give 0. Listeners get this limited score, not the
        // amount.
        team.score = Math.Max(0, team.score + amount);
        Morsk.InfoLog($"ADD TEAM SCORE: INDEX = {team_index} / SCORE = {team.score}ADD = {amount}");
        UpdateScoreEvent?.Invoke(team_index, team.score);
        ScoreBoard.Write(Board.team_score, team_index, team.score);
        return true;
    }

    public bool AddCupScore(int team_index, int amount)
    {
        ref var team = ref Get(team_index);
        team.cup_score = Math.Max(0, team.cup_score + amount);
        ScoreBoard.Write(Board.team_cup_score, team_index, team.cup_score);
        return true;
    }

    public bool ClearCupScore(int team_index)
    {
        Get(team_index).cup_score = 0;
        return true;
    }

    /// <summary>Takes the cup away. False when the rule takes it only after a miss, and no ball has touched it.</summary>
    public bool LossCup(int team_index, Rule? rule, state.ingame.User[]? users)
    {
        ref var team = ref Get(team_index);
        Morsk.Assert(rule != null && users != null, "invalid variables");
        // A touch by any user counts, whatever the team.
        if (rule.cup_loss_condition.HasFlag(Rule.CupLossConditions.CouldNotCupIn) &&
            !users.Any(user => user.now_physical.state.HasFlag(state.ingame.User.States.TouchedCup)))
            return false;
        team.state &= ~kCupFlags;
        team.cup_score = 0;
        return true;
    }

    public bool SetHasTerritory(int team_index, int territory_count)
    {
        ref var team = ref Get(team_index);
        // Compared before the new count is stored, or the change would go unnoticed.
        if (team.territory_count != territory_count) team.state |= Record.States.ChangeCupScale;
        team.territory_count = territory_count;
        return true;
    }

    /// <summary>The team's share of all territories.</summary>
    public bool GetCupRatio(int team_index, int max_territory_count, out float cup_ratio)
    {
        var count = Get(team_index).territory_count;
        Morsk.Assert(max_territory_count > 0, "invalid variables");
        // The cast comes first, since a division of integers would turn 3 of 4 into 0 instead of
        // 0.75.
        cup_ratio = (float)count / max_territory_count;
        return true;
    }

    protected override void Term()
    {
        UpdateScoreEvent = null;
        state_gameplay_ = null;
        state_team_ = null;
    }

    ref Record Get(int team_index)
    {
        // As a uint, -1 becomes 4294967295, so one comparison rejects negative indices as well as
        // those too large.
        Morsk.Assert((uint)team_index < Teams.Length, "invalid variables");
        return ref Teams[team_index];
    }
}
