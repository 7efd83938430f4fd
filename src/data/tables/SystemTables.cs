/*
 * Holds settings, languages, notices and version rows, each table keyed by the value its callers
 * look up. The rows come from the table's own file when Manager first builds it, and from the
 * server when WriteMasterData hands over an update. A key without a row gives null from
 * GetDNAInfo, so callers have to handle a missing setting.
 */
using dna.database;
using kx.gameplay.database;

namespace database.table;

public sealed class MConfigData() : TableBase<MConfig, MConfigInfoKey>(row => new(row.configKeyType))
{
    public static MConfigData GetMConfigData() => Get<MConfigData>();
}

/// <summary>
/// AppText does not read these rows: it takes its texts from separate language files.
/// </summary>
public sealed class MMessageData() : TableBase<MMessage, MMessageInfoKey>(row => new(row.messageKeyType))
{
    public static MMessageData GetMMessageData() => Get<MMessageData>();
}

public sealed class MLanguageData() : TableBase<MLanguage, MLanguageInfoKey>(row => new(row.languageId))
{
    public static MLanguageData GetMLanguageData() => Get<MLanguageData>();
}

/// <summary>
/// Versions are kept per language and kind of text, so one language with three text types has three
/// rows.
/// </summary>
public sealed class MLanguageVersionData() : TableBase<MLanguageVersion, MLanguageVersionInfoKey>(
    row => new(row.languageId, row.textType))
{
    public static MLanguageVersionData GetMLanguageVersionData() => Get<MLanguageVersionData>();
}

public sealed class MCountryData() : TableBase<MCountry, MCountryInfoKey>(row => new(row.countryId))
{
    public static MCountryData GetMCountryData() => Get<MCountryData>();
}

public sealed class MBaseUrlData() : TableBase<MBaseUrl, MBaseUrlInfoKey>(row => new(row.baseUrlType))
{
    public static MBaseUrlData GetMBaseUrlData() => Get<MBaseUrlData>();
}

public sealed class MLocalNotificationSchedulesData() : TableBase<MLocalNotificationSchedules, MLocalNotificationSchedulesInfoKey>(
    row => new(row.notificationId))
{
    public static MLocalNotificationSchedulesData GetMLocalNotificationSchedulesData() => Get<MLocalNotificationSchedulesData>();
}

public sealed class MTipsData() : TableBase<MTips, MTipsInfoKey>(row => new(row.tipsId))
{
    public static MTipsData GetMTipsData() => Get<MTipsData>();
}

public sealed class MTutorialData() : TableBase<MTutorial, MTutorialInfoKey>(row => new(row.tutorialId))
{
    public static MTutorialData GetMTutorialData() => Get<MTutorialData>();
}

public sealed class MResourceFunctionData() : TableBase<MResourceFunction, MResourceFunctionInfoKey>(row => new(row.functionType))
{
    public static MResourceFunctionData GetMResourceFunctionData() => Get<MResourceFunctionData>();
}

/// <summary>
/// Keyed by table name, one row for each. Manager.MasterVersion does not come from here but from
/// rna.ServerVersion and the version of an unsaved update.
/// </summary>
public sealed class MMasterDataVersionData() : TableBase<MMasterDataVersion, MMasterDataVersionInfoKey>(
    row => new(row.masterTableName))
{
    public static MMasterDataVersionData GetMMasterDataVersionData() => Get<MMasterDataVersionData>();
}

/// <summary>
/// The version is itself the key, so WriteData with a new version adds a row beside the old one,
/// while a full update from the server replaces them all.
/// </summary>
public sealed class MBattleMasterVersionData() : TableBase<MBattleMasterVersion, MBattleMasterVersionInfoKey>(
    row => new(row.battleMasterVersion))
{
    public static MBattleMasterVersionData GetMBattleMasterVersionData() => Get<MBattleMasterVersionData>();
}
