using apinetwork;

namespace multiplay;

/// <summary>A battle mode that the server offers.</summary>
public sealed class BattleInfo
{
    public int mode_, rule_;
    public Time time_;
    public List<MatchingInfo>? info_;
    public List<Stage>? stage_;

    /// <summary>When the mode opens, stops matching, ends and is closed, in Unix seconds.</summary>
    public readonly record struct Time(long start_, long acceptend_, long end_, long close_);
    /// <param name="leavetime_">Seconds for which the player must stay in a room.</param>
    public sealed record MatchingInfo(MathcingType id_, int leavetime_, string lobbyname_, Cost cost_);
    /// <param name="gem_">The price in gems, which may be paid instead.</param>
    public sealed record Cost(BattleConsumptionType type_, int value_, int gem_)
    {
        /// <summary>The price in coins; 0 for a cost of another kind.</summary>
        public int coins => type_ == BattleConsumptionType.eCoin ? value_ : 0;
    }

    /// <param name="path_">The path of the level file; null for a stage that the game does not know.</param>
    public readonly record struct Stage(int id_, string? path_, int textid_);

    public BattleInfo Set(BattleMode bm)
    {
        mode_ = bm.battleModeId;
        rule_ = bm.battleRuleParameterId;
        time_ = new(bm.startDatetime, bm.endAcceptingDatetime, bm.endDatetime, bm.closeDatetime);
        info_ = bm.matchingInfoList?.ConvertAll(way => new MatchingInfo((MathcingType)way.battleMatchingType, way.waitSecond, way.lobbyName,
            new((BattleConsumptionType)way.consumptionType, way.consumptionValue, way.numConsumptionGem)));
        stage_ = bm.stageList?.ConvertAll(stage => new Stage(stage.stageId, com.data.Stage.GetFileName(stage.stageId), stage.battleStageNameTextId));
        return this;
    }

    public MatchingInfo? GetMatchingInfo(MathcingType id) => info_?.Find(way => way.id_ == id);
}

/// <summary>The rule by which a battle mode is played.</summary>
public sealed class BattleRuleInfo
{
    public int id_;
    public BattleRule rule_;
    public BattleRuleUI ui_;

    /// <summary>The kind of rule, and the numbers of teams, players and turns.</summary>
    public readonly record struct BattleRule(int id_, int team_, int max_, int turn_);
    /// <summary>The rule's description and picture.</summary>
    public readonly record struct BattleRuleUI(int textid_, string? path_);

    public BattleRuleInfo Set(BattleRuleParameter param)
    {
        id_ = param.battleRuleParameterId;
        rule_ = new(param.battleRuleType, param.numTeam, param.numParticipant, param.numMaxTurn);
        ui_ = new(param.descriptionTextId, param.resourcePath);
        return this;
    }
}
