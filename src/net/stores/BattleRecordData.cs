/*
 * Looks up the player's stored rows twice, for the ranked and for the friend matching type, and
 * pairs the results. Both public methods give Read a lookup of their own, which differs in table,
 * key and rating column.
 */
using apinetwork.enums;
using database.table;
using BattleGreadType = apinetwork.BattleGreadType;

namespace com.data.battle;

/// <summary>Reads the player's battle results, separately for ranked battles and those with friends.</summary>
public static class RecordData
{
    /// <summary>Battles, victories, rating and grade; all 0 without a record.</summary>
    public record struct Data(int num_, int win_, int rating_, BattleGreadType rank_);

    /// <summary>
    /// Here rank_ holds the ranked battles, whereas rank_ in Data is a grade.
    /// </summary>
    public record struct Record(Data rank_, Data free_);

    public static Record GetBattleTotalRecord() => Read(type =>
        IUserBattleTotalRecordData.GetIUserBattleTotalRecordData().GetDNAInfo(new(state.User.GetUserId(), type)) is { } row
            ? new(row.numBattle, row.numVictory, row.worldRatingPoint, BattleGreadType.eEGrade)
            : default);

    /// <summary>
    /// The rating is the one of this mode, not the world rating that the total record reports.
    /// </summary>
    public static Record GetBattleModeRecord(int battleModeId) => Read(type =>
        IUserBattleModeRecordData.GetIUserBattleModeRecordData().GetDNAInfo(new(state.User.GetUserId(), battleModeId, type)) is { } row
            ? new(row.numBattle, row.numVictory, row.ratingPoint, BattleGreadType.eEGrade)
            : default);

    static Record Read(Func<int, Data> ofMatchingType) => new(ofMatchingType((int)MatchingType.eRank), ofMatchingType((int)MatchingType.eFriend));
}
