/*
 * Supplies the canvas for the ranked waiting room; its base type must match the match type passed
 * to the base constructor.
 */
using com.outgame.battle;
using com.outgame.battle.common;

namespace scene;

/// <summary>The waiting room of a ranked match.</summary>
public class BattleMatchingRank() : BattleMatching(Multiplay.MatchType.RANK_MATCH)
{
    protected override Base CreateCanvas(int player_count)
    {
        com.outgame.battle.matching.Rank rank = new();
        rank.SetBaseType(Base.Type.RankMatch, player_count);
        return rank;
    }
}
