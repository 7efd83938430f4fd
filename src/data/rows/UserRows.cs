/*
 * Holds a player's state as plain rows: account, logins, money, items, characters, solo results,
 * rewards, gifts, friends and battle records. Each row class is followed by a read-only key struct
 * that repeats its identifying fields, with the same names and types. Nothing here builds a key
 * from a row, so a change to an identifying field has to be made in both. A key holds copies of
 * the values, so changing a row later leaves a key made from it as it was. Keys of several fields
 * replace the generated hash with an XOR of the parts, while equality still compares each part.
 */
using kx.gameplay.database;

namespace dna.database;

// The player as the server knows them.

public class IUser : CommonInfo
{
    public int userId;
    public string uuid = "", name = "";
    public long birthday, registrationDatetime, gamestartDatetime;
    public int languageId, countryId, charaId;
}

public readonly record struct IUserInfoKey(int userId);

public class IUserLogin : CommonInfo
{
    public int userId, totalLoginCount, continualLoginCount, maxContinualLoginCount;
    public long lastLoginDatetime;
}

public readonly record struct IUserLoginInfoKey(int userId);

public class IUserStatus : CommonInfo
{
    public int userId;
    public long maxLifeRecoveryTime;
    public int additionalLife;
    public long latestPlayDataSyncDatetime;
    public int tutorialStatus;
    public long infiniteExpirationDatetime;
}

public readonly record struct IUserStatusInfoKey(int userId);

/// <summary>
/// Coins and free gems stand once per user here; paid gems are kept apart in IUserMoneyOsSpecific,
/// once per user and osType.
/// </summary>
public class IUserMoney : CommonInfo
{
    public int userId, coin, freeGem, staffPoint;
}

public readonly record struct IUserMoneyInfoKey(int userId);

public class IUserMoneyOsSpecific : CommonInfo
{
    public int userId, osType, paidGem, totalPaidGem, totalPurchaseAmount;
    public long expirationEndDatetime;
    public string storeProductId = "";
}

public readonly record struct IUserMoneyOsSpecificInfoKey(int userId, int osType)
{
    /// <summary>
    /// For userId 1000 and osType 3 this gives 1003, and so does userId 1003 with osType 0. Such a
    /// collision costs a lookup only an extra comparison, because the generated equality separates
    /// the two keys.
    /// </summary>
    public override int GetHashCode() => userId ^ osType;
}

public class IUserPurchaseCount : CommonInfo
{
    public int userId, productItemId, count;
}

public readonly record struct IUserPurchaseCountInfoKey(int userId, int productItemId)
{
    public override int GetHashCode() => userId ^ productItemId;
}

public class IUserItem : CommonInfo
{
    public int userId, itemId, count;
}

public readonly record struct IUserItemInfoKey(int userId, int itemId)
{
    public override int GetHashCode() => userId ^ itemId;
}

public class IUserCharacter : CommonInfo
{
    public int userId, charaId, userCharaStatus;
    public string userGiftId = "";
    public int userGiftMessageTextId;
    public long userGiftLimitDate;
}

public readonly record struct IUserCharacterInfoKey(int userId, int charaId)
{
    public override int GetHashCode() => userId ^ charaId;
}

public class IUserSoloAreaResult : CommonInfo
{
    public int userId, soloAreaId, superPlayCertificationCount, totalStarCount, userAreaStatus;
}

public readonly record struct IUserSoloAreaResultInfoKey(int userId, int soloAreaId)
{
    public override int GetHashCode() => userId ^ soloAreaId;
}

public class IUserSoloCourseResult : CommonInfo
{
    public int userId, soloCourseId, soloAreaId, subtotalStarCount, courseShotCount, courseTechnicalPoint;
    public long worldRecordUpdatedCount;
    public int userCourseStatus;
}

public readonly record struct IUserSoloCourseResultInfoKey(int userId, int soloCourseId)
{
    public override int GetHashCode() => userId ^ soloCourseId;
}

public class IUserSoloStageResult : CommonInfo
{
    public int userId, soloStageId, soloCourseId, stageShotCount, stageTechnicalPoint, starCount, charaId;
    public long worldRecordUpdatedCount;
    public int userStageStatus;
}

/// <summary>
/// The row also names its course, but the key does not: a stage has one result per user, whatever
/// soloCourseId says.
/// </summary>
public readonly record struct IUserSoloStageResultInfoKey(int userId, int soloStageId)
{
    public override int GetHashCode() => userId ^ soloStageId;
}

public class IUserIntervalRewardStatus : CommonInfo
{
    public int userId, intervalRewardType, intervalRewardId;
    public long nextAvailableTime;
}

/// <summary>
/// The key takes the type, not the reward: a row that names another intervalRewardId of the same
/// type has an equal key, so a user has one status per type.
/// </summary>
public readonly record struct IUserIntervalRewardStatusInfoKey(int userId, int intervalRewardType)
{
    public override int GetHashCode() => userId ^ intervalRewardType;
}

public class IUserNumberLimitRewardStatus : CommonInfo
{
    public int userId, numberLimitRewardType, numberLimitRewardId, count;
    public long resetDatetime;
}

/// <summary>
/// As with interval rewards, the type identifies the row, and numberLimitRewardId, count and
/// resetDatetime are its contents.
/// </summary>
public readonly record struct IUserNumberLimitRewardStatusInfoKey(int userId, int numberLimitRewardType)
{
    public override int GetHashCode() => userId ^ numberLimitRewardType;
}

public class IUserLimitedGift : CommonInfo
{
    public int userId;
    public string userGiftId = "";
    public int giftType, giftId, giftMessageTextId, count;
    public long limitDatetime, sendDatetime;
}

public readonly record struct IUserLimitedGiftInfoKey(int userId, string userGiftId)
{
    /// <summary>
    /// userGiftId must not be null, or this throws; a default key has a null there, unlike a new
    /// row. String hashes can differ between runs of the program, so the result must not be stored.
    /// Equality compares the text ordinally, so "a1" and "A1" are different gifts.
    /// </summary>
    public override int GetHashCode() => userId ^ userGiftId.GetHashCode();
}

public class IUserUnlimitedGift : CommonInfo
{
    public int userId;
    public string userGiftId = "";
    public int giftType, giftId, giftMessageTextId, count;
    public long sendDatetime;
}

/// <summary>
/// Has the same two fields as the key of a limited gift but is a type of its own, so the two kinds
/// never compare equal. The same null rule holds for its hash.
/// </summary>
public readonly record struct IUserUnlimitedGiftInfoKey(int userId, string userGiftId)
{
    public override int GetHashCode() => userId ^ userGiftId.GetHashCode();
}

public class IUserGiftDistribution : CommonInfo
{
    public int userId, giftDistributionId;
    public long lastDistributeDatetime;
}

public readonly record struct IUserGiftDistributionInfoKey(int userId, int giftDistributionId)
{
    public override int GetHashCode() => userId ^ giftDistributionId;
}

public class TUserGiftCompensationReceived : CommonInfo
{
    public int giftCompensationId, userId, giftType, giftId, giftMessageTextId, count;
}

/// <summary>
/// Here the user comes second, while the other keys with a userId put it first. Both parts are int,
/// so swapped arguments compile, and XOR even gives them the same hash, but the key is a different
/// one.
/// </summary>
public readonly record struct TUserGiftCompensationReceivedInfoKey(int giftCompensationId, int userId)
{
    public override int GetHashCode() => giftCompensationId ^ userId;
}

public class IUserFriend : CommonInfo
{
    public int userId, friendUserId;
}

/// <summary>
/// The pair has a direction: (1, 2) and (2, 1) share the hash 3 but are different keys, so finding
/// a friendship from the other side takes the swapped key.
/// </summary>
public readonly record struct IUserFriendInfoKey(int userId, int friendUserId)
{
    public override int GetHashCode() => userId ^ friendUserId;
}

public class IUserFriendRequest : CommonInfo
{
    public int sendUserId, receiveUserId;
}

/// <summary>
/// The sender comes first; a request in the opposite direction has its own key with the same hash.
/// </summary>
public readonly record struct IUserFriendRequestInfoKey(int sendUserId, int receiveUserId)
{
    public override int GetHashCode() => sendUserId ^ receiveUserId;
}

public class IUserBlock : CommonInfo
{
    public int userId, blockUserId;
}

public readonly record struct IUserBlockInfoKey(int userId, int blockUserId)
{
    public override int GetHashCode() => userId ^ blockUserId;
}

public class IUserBattleModeRecord : CommonInfo
{
    public int userId, battleModeId, matchingType, numBattle, numVictory, numDefeat, numDraws, ratingPoint, maxRatingPoint;
}

public readonly record struct IUserBattleModeRecordInfoKey(int userId, int battleModeId, int matchingType)
{
    /// <summary>
    /// XOR ignores the order of the three parts: (7, 2, 1) and (7, 1, 2) both give 4, and equality
    /// tells them apart.
    /// </summary>
    public override int GetHashCode() => userId ^ battleModeId ^ matchingType;
}

public class IUserBattleTotalRecord : CommonInfo
{
    public int userId, matchingType, numBattle, numVictory, numDefeat, numDraws, worldRatingPoint, maxWorldRatingPoint;
}

/// <summary>
/// Leaves out the battle mode that IUserBattleModeRecordInfoKey has, so there is one total per user
/// and matching type.
/// </summary>
public readonly record struct IUserBattleTotalRecordInfoKey(int userId, int matchingType)
{
    public override int GetHashCode() => userId ^ matchingType;
}
