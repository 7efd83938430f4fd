/*
 * Links the table names used by the server with the classes that hold the rows. Manager asks for a
 * type by name when an update arrives, and for all names when it reloads everything. TableBase.Get
 * takes the opposite way, from class to name, through NameOf. Both ways use GetName, so a table
 * requested by class and one addressed by the server are the same cached object.
 */
using System.Text.RegularExpressions;
using database.table;

namespace database;

/// <summary>The tables that the server may send. A table's name follows from its class: MSoloAreaData holds "m_solo_area".</summary>
public static partial class Define
{
    /// <summary>
    /// A new table class belongs in this list. Without it the getter still works, but LoadAllData
    /// passes the table over, and an update reaches it only if it is already in Manager's cache.
    /// Two classes that give the same name make this constructor throw. The order here is the order
    /// in which LoadAllData builds the tables.
    /// </summary>
    static readonly OrderedDictionary<string, Type> dbTypeDict_ = new(((Type[])
    [
        typeof(MCharacterData), typeof(MCharacterGroupData), typeof(MAbilityData), typeof(MIngameAbilityParameterData),
        typeof(MIngameCharacterGroupParameterData), typeof(MIngameCharacterParameterData), typeof(MIngameEffectData),
        typeof(MIngameEffectConfigData), typeof(MIngameGamePlayConfigData), typeof(MIngameGimmickObstacleData),
        typeof(MIngameGimmickObstacleParameterData), typeof(MIngameGimmickTargetData), typeof(MIngameMasterDataVersionData),
        typeof(MIngamePhysicalConfigData), typeof(MIngameRuleData), typeof(MIngameRuleParameterData),
        typeof(MIngameStageWindDirectionData), typeof(MIngameStageWindPowerData), typeof(MStageWindData), typeof(MItemData),
        typeof(MProductItemData), typeof(MProductItemContentData), typeof(MCountryData), typeof(MLanguageData),
        typeof(MBaseUrlData), typeof(MConfigData), typeof(MLocalNotificationSchedulesData), typeof(MMessageData),
        typeof(MTipsData), typeof(MAndroidStoreProductData), typeof(MIosStoreProductData), typeof(MSubscriptionGrantStatusData),
        typeof(MResourceFunctionData), typeof(MCommonRewardData), typeof(MCommonRewardDetailData), typeof(MIntervalRewardData),
        typeof(MIntervalRewardProbabilityData), typeof(MNumberLimitRewardData), typeof(MNumberLimitRewardProbabilityData),
        typeof(MRouletteAppealData), typeof(MSoloAreaData), typeof(MSoloAreaStarRewardData), typeof(MSoloCourseData),
        typeof(MSoloReviewPromoteData), typeof(MSoloStageData), typeof(MStageData), typeof(MStageMotifData),
        typeof(MStageOptionData), typeof(MTechnicalPointData), typeof(MTutorialData), typeof(MBattleMasterVersionData),
        typeof(MLanguageVersionData), typeof(MMasterDataVersionData), typeof(IUserCharacterData), typeof(IUserBlockData),
        typeof(IUserFriendData), typeof(IUserFriendRequestData), typeof(IUserGiftDistributionData), typeof(IUserLimitedGiftData),
        typeof(IUserUnlimitedGiftData), typeof(IUserItemData), typeof(IUserPurchaseCountData), typeof(IUserBattleModeRecordData),
        typeof(IUserBattleTotalRecordData), typeof(IUserIntervalRewardStatusData), typeof(IUserNumberLimitRewardStatusData),
        typeof(IUserSoloAreaResultData), typeof(IUserSoloCourseResultData), typeof(IUserSoloStageResultData), typeof(IUserData),
        typeof(IUserLoginData), typeof(IUserMoneyData), typeof(IUserMoneyOsSpecificData), typeof(IUserStatusData),
        typeof(TUserGiftCompensationReceivedData),
    ]).Select(type => KeyValuePair.Create(GetName(type), type)));

    /// <summary>
    /// Returns a new list, so callers may change it without touching the map.
    /// </summary>
    public static List<string> GetAllDBName() => [.. dbTypeDict_.Keys];
    /// <summary>
    /// Null for an unknown name, which Manager logs and skips. The type found is built with
    /// Activator, so each class listed needs a public constructor without parameters.
    /// </summary>
    public static Type? GetType(string dbName) => dbTypeDict_.GetValueOrDefault(dbName);

    /// <summary>
    /// Only the last four letters are cut, without checking that they are "Data":
    /// MIngameMasterDataVersionData becomes "m_ingame_master_data_version", and IUserData becomes
    /// "i_user". Lower-casing is invariant because under a Turkish culture "I" would become a
    /// dotless letter and the name would no longer match.
    /// </summary>
    internal static string GetName(Type table) => WordStart().Replace(table.Name[..^"Data".Length], "_$0").ToLowerInvariant();

    /// <summary>
    /// Matches each capital except one at the very start, which would otherwise give
    /// "_m_solo_area".
    /// </summary>
    [GeneratedRegex("(?<!^)[A-Z]")]
    private static partial Regex WordStart();

    /// <summary>A table's name, worked out once: some tables are asked for in every frame.</summary>
    internal static class NameOf<TTable>
    {
        /// <summary>
        /// The runtime keeps one such field for each TTable, so later requests need neither the
        /// regex nor a new string.
        /// </summary>
        public static readonly string Value = GetName(typeof(TTable));
    }
}
