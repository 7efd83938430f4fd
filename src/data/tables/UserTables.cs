/*
 * Stores the rows about players: account, money, items, results, gifts, friends and battle
 * records. The user id is part of nearly every key, so rows of different players can stand side by
 * side in one table. Some tables add a short GetDNAInfo that fills in the id from state.User;
 * elsewhere the caller builds the whole key. Rows are shared objects, not copies: after changing
 * one, pass it to WriteData, which saves the file and raises UpdateTableData. Ask the getter again
 * after Manager reloads, because tables held from before are emptied.
 */
using dna.database;
using kx.gameplay.database;

namespace database.table;

// Where one number is enough to find a row, it is the row of the player who is logged in.

public sealed class IUserData() : TableBase<IUser, IUserInfoKey>(row => new(row.userId))
{
    public static IUserData GetIUserData() => Get<IUserData>();
}

public sealed class IUserLoginData() : TableBase<IUserLogin, IUserLoginInfoKey>(row => new(row.userId))
{
    public static IUserLoginData GetIUserLoginData() => Get<IUserLoginData>();
}

/// <summary>
/// The user id is the whole key, so a player has one row, and writing another for the same id
/// replaces it.
/// </summary>
public sealed class IUserStatusData() : TableBase<IUserStatus, IUserStatusInfoKey>(row => new(row.userId))
{
    public static IUserStatusData GetIUserStatusData() => Get<IUserStatusData>();
}

public sealed class IUserMoneyData() : TableBase<IUserMoney, IUserMoneyInfoKey>(row => new(row.userId))
{
    public static IUserMoneyData GetIUserMoneyData() => Get<IUserMoneyData>();
}

/// <summary>
/// Unlike IUserMoneyData with its single row for a player, this has one row for each osType, and a
/// lookup must name both.
/// </summary>
public sealed class IUserMoneyOsSpecificData() : TableBase<IUserMoneyOsSpecific, IUserMoneyOsSpecificInfoKey>(
    row => new(row.userId, row.osType))
{
    public static IUserMoneyOsSpecificData GetIUserMoneyOsSpecificData() => Get<IUserMoneyOsSpecificData>();
}

public sealed class IUserPurchaseCountData() : TableBase<IUserPurchaseCount, IUserPurchaseCountInfoKey>(
    row => new(row.userId, row.productItemId))
{
    public static IUserPurchaseCountData GetIUserPurchaseCountData() => Get<IUserPurchaseCountData>();
}

/// <summary>
/// Keep key fields unchanged in a stored row. If itemId were altered in place, WriteData would file
/// the row under the new key and leave the old entry pointing to the same object.
/// </summary>
public sealed class IUserItemData() : TableBase<IUserItem, IUserItemInfoKey>(row => new(row.userId, row.itemId))
{
    public static IUserItemData GetIUserItemData() => Get<IUserItemData>();
    /// <summary>
    /// Null when the player has no row for the item, which differs from a row with a count of zero.
    /// The key type is written out because a bare new(...) would make the compiler choose this int
    /// overload again instead of the one in TableBase.
    /// </summary>
    public IUserItem? GetDNAInfo(int itemId) => GetDNAInfo(new IUserItemInfoKey(state.User.GetUserId(), itemId));
}

public sealed class IUserCharacterData() : TableBase<IUserCharacter, IUserCharacterInfoKey>(row => new(row.userId, row.charaId))
{
    public static IUserCharacterData GetIUserCharacterData() => Get<IUserCharacterData>();
}

public sealed class IUserSoloAreaResultData() : TableBase<IUserSoloAreaResult, IUserSoloAreaResultInfoKey>(
    row => new(row.userId, row.soloAreaId))
{
    public static IUserSoloAreaResultData GetIUserSoloAreaResultData() => Get<IUserSoloAreaResultData>();
    /// <summary>
    /// Reads the user id at each call, so after a change of player the same area id looks for the
    /// new player's row.
    /// </summary>
    public IUserSoloAreaResult? GetDNAInfo(int areaId) => GetDNAInfo(new IUserSoloAreaResultInfoKey(state.User.GetUserId(), areaId));
}

public sealed class IUserSoloCourseResultData() : TableBase<IUserSoloCourseResult, IUserSoloCourseResultInfoKey>(
    row => new(row.userId, row.soloCourseId))
{
    public static IUserSoloCourseResultData GetIUserSoloCourseResultData() => Get<IUserSoloCourseResultData>();
    /// <summary>
    /// Null until a row for this course is stored, so callers must allow for a course without a
    /// result.
    /// </summary>
    public IUserSoloCourseResult? GetDNAInfo(int courseId) => GetDNAInfo(new IUserSoloCourseResultInfoKey(state.User.GetUserId(), courseId));
}

public sealed class IUserSoloStageResultData() : TableBase<IUserSoloStageResult, IUserSoloStageResultInfoKey>(
    row => new(row.userId, row.soloStageId))
{
    public static IUserSoloStageResultData GetIUserSoloStageResultData() => Get<IUserSoloStageResultData>();
    /// <summary>
    /// The argument takes the place of soloStageId in the key, so it must be an id from
    /// MSoloStageData, not a stageId from MStageData.
    /// </summary>
    public IUserSoloStageResult? GetDNAInfo(int singleStageId) => GetDNAInfo(new IUserSoloStageResultInfoKey(state.User.GetUserId(), singleStageId));
}

/// <summary>
/// Keyed by the reward's type, whereas MIntervalRewardData is keyed by intervalRewardId, so an id
/// from there cannot be used to find a status here.
/// </summary>
public sealed class IUserIntervalRewardStatusData() : TableBase<IUserIntervalRewardStatus, IUserIntervalRewardStatusInfoKey>(
    row => new(row.userId, row.intervalRewardType))
{
    public static IUserIntervalRewardStatusData GetIUserIntervalRewardStatusData() => Get<IUserIntervalRewardStatusData>();
}

/// <summary>
/// Here too the key holds a type, not the numberLimitRewardId that MNumberLimitRewardData uses.
/// </summary>
public sealed class IUserNumberLimitRewardStatusData() : TableBase<IUserNumberLimitRewardStatus, IUserNumberLimitRewardStatusInfoKey>(
    row => new(row.userId, row.numberLimitRewardType))
{
    public static IUserNumberLimitRewardStatusData GetIUserNumberLimitRewardStatusData() => Get<IUserNumberLimitRewardStatusData>();
}

/// <summary>
/// Has the same form of key as IUserUnlimitedGiftData but its own map, so one userGiftId may occur
/// in both; a caller has to know which table to ask.
/// </summary>
public sealed class IUserLimitedGiftData() : TableBase<IUserLimitedGift, IUserLimitedGiftInfoKey>(
    row => new(row.userId, row.userGiftId))
{
    public static IUserLimitedGiftData GetIUserLimitedGiftData() => Get<IUserLimitedGiftData>();
}

public sealed class IUserUnlimitedGiftData() : TableBase<IUserUnlimitedGift, IUserUnlimitedGiftInfoKey>(
    row => new(row.userId, row.userGiftId))
{
    public static IUserUnlimitedGiftData GetIUserUnlimitedGiftData() => Get<IUserUnlimitedGiftData>();
}

public sealed class IUserGiftDistributionData() : TableBase<IUserGiftDistribution, IUserGiftDistributionInfoKey>(
    row => new(row.userId, row.giftDistributionId))
{
    public static IUserGiftDistributionData GetIUserGiftDistributionData() => Get<IUserGiftDistributionData>();
}

/// <summary>
/// The compensation comes first in this key and the user second, the reverse of the other tables
/// here. Keep that order when building a key, or the lookup asks for a different row.
/// </summary>
public sealed class TUserGiftCompensationReceivedData() : TableBase<TUserGiftCompensationReceived, TUserGiftCompensationReceivedInfoKey>(
    row => new(row.giftCompensationId, row.userId))
{
    public static TUserGiftCompensationReceivedData GetTUserGiftCompensationReceivedData() => Get<TUserGiftCompensationReceivedData>();
}

/// <summary>
/// The key has a direction: the row (1, 2) is not found by asking for (2, 1).
/// </summary>
public sealed class IUserFriendData() : TableBase<IUserFriend, IUserFriendInfoKey>(row => new(row.userId, row.friendUserId))
{
    public static IUserFriendData GetIUserFriendData() => Get<IUserFriendData>();
}

/// <summary>
/// Sender first, receiver second. Requests from 1 to 2 and from 2 to 1 are two rows, so finding all
/// requests that concern a player means checking both fields.
/// </summary>
public sealed class IUserFriendRequestData() : TableBase<IUserFriendRequest, IUserFriendRequestInfoKey>(
    row => new(row.sendUserId, row.receiveUserId))
{
    public static IUserFriendRequestData GetIUserFriendRequestData() => Get<IUserFriendRequestData>();
}

public sealed class IUserBlockData() : TableBase<IUserBlock, IUserBlockInfoKey>(row => new(row.userId, row.blockUserId))
{
    public static IUserBlockData GetIUserBlockData() => Get<IUserBlockData>();
}

/// <summary>
/// Three values make the key: a player with 2 battle modes and 3 matching types can have up to 6
/// rows.
/// </summary>
public sealed class IUserBattleModeRecordData() : TableBase<IUserBattleModeRecord, IUserBattleModeRecordInfoKey>(
    row => new(row.userId, row.battleModeId, row.matchingType))
{
    public static IUserBattleModeRecordData GetIUserBattleModeRecordData() => Get<IUserBattleModeRecordData>();
}

/// <summary>
/// Leaves out the battle mode, so the same player has at most 3 rows here. They are stored as
/// received, not summed from IUserBattleModeRecordData, so writing one table does not update the
/// other.
/// </summary>
public sealed class IUserBattleTotalRecordData() : TableBase<IUserBattleTotalRecord, IUserBattleTotalRecordInfoKey>(
    row => new(row.userId, row.matchingType))
{
    public static IUserBattleTotalRecordData GetIUserBattleTotalRecordData() => Get<IUserBattleTotalRecordData>();
}
