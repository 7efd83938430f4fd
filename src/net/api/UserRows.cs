/*
 * Sorts the user rows of a server answer into their tables by the runtime type of each value, so
 * callers hand over whatever members an answer has without checking them first. WriteReward only
 * unpacks a reward and passes its parts to Write, which does the dispatch; a null reward becomes
 * five nulls and changes nothing. Each table is reached through its own static getter, and no
 * state is kept here.
 */
using database.table;
using dna.database;

namespace apinetwork;

/// <summary>Puts the user rows that an answer carries into their tables.</summary>
public static class UserRows
{
    /// <summary>Writes what a received reward has changed.</summary>
    public static void WriteReward(ReceivedIntervalRewardResultInfo? reward) =>
        Write(reward?.iUserItemList, reward?.iUserCharacterList, reward?.iUserMoney, reward?.iUserMoneyOsSpecific, reward?.iUserStatus);

    /// <summary>Writes rows and lists of rows in the order given, each with one save of its table. Null and empty ones are skipped.</summary>
    public static void Write(params ReadOnlySpan<object?> members)
    {
        // Members are written one by one with no rollback: if the third of four throws, the first
        // two stay written and the fourth is not reached.
        foreach (var member in members)
        {
            switch (member)
            {
                // Must stay ahead of the typed cases, or an empty list would reach its table's
                // WriteListData. It also lets an empty list of a type without a case pass instead
                // of throwing.
                case null or System.Collections.ICollection { Count: 0 }: break;
                case IUser row: IUserData.GetIUserData().WriteData(row); break;
                case IUserStatus row: IUserStatusData.GetIUserStatusData().WriteData(row); break;
                case IUserMoney row: IUserMoneyData.GetIUserMoneyData().WriteData(row); break;
                case IUserMoneyOsSpecific row: IUserMoneyOsSpecificData.GetIUserMoneyOsSpecificData().WriteData(row); break;
                case IUserCharacter row: IUserCharacterData.GetIUserCharacterData().WriteData(row); break;
                case List<IUserCharacter> rows: IUserCharacterData.GetIUserCharacterData().WriteListData(rows); break;
                // Items are matched only as a list; a single IUserItem falls through to the
                // exception.
                case List<IUserItem> rows: IUserItemData.GetIUserItemData().WriteListData(rows); break;
                case IUserSoloAreaResult row: IUserSoloAreaResultData.GetIUserSoloAreaResultData().WriteData(row); break;
                case List<IUserSoloAreaResult> rows: IUserSoloAreaResultData.GetIUserSoloAreaResultData().WriteListData(rows); break;
                case IUserSoloCourseResult row: IUserSoloCourseResultData.GetIUserSoloCourseResultData().WriteData(row); break;
                case List<IUserSoloCourseResult> rows: IUserSoloCourseResultData.GetIUserSoloCourseResultData().WriteListData(rows); break;
                case IUserSoloStageResult row: IUserSoloStageResultData.GetIUserSoloStageResultData().WriteData(row); break;
                case List<IUserSoloStageResult> rows: IUserSoloStageResultData.GetIUserSoloStageResultData().WriteListData(rows); break;
                case IUserIntervalRewardStatus row: IUserIntervalRewardStatusData.GetIUserIntervalRewardStatusData().WriteData(row); break;
                case IUserNumberLimitRewardStatus row: IUserNumberLimitRewardStatusData.GetIUserNumberLimitRewardStatusData().WriteData(row); break;
                case IUserBattleModeRecord row: IUserBattleModeRecordData.GetIUserBattleModeRecordData().WriteData(row); break;
                case IUserBattleTotalRecord row: IUserBattleTotalRecordData.GetIUserBattleTotalRecordData().WriteData(row); break;
                // A new kind of row needs its own case above, and a second one if it also comes as
                // a list, since List<T> matches only its exact element type.
                default: throw new ArgumentException($"{member.GetType()} is no user row that answers carry.");
            }
        }
    }
}
