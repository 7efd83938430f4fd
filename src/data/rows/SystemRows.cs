using kx.gameplay.database;

namespace dna.database;

// What the program needs around the game: settings, languages, addresses, notifications, tips and tutorials.

/// <summary>Configuration entries by key.</summary>
public class MConfig : CommonInfo
{
    public string configKeyType = "";
    public bool clientUseFlg;
    public string value = "";
}

public readonly record struct MConfigInfoKey(string configKeyType);

/// <summary>Message texts by key.</summary>
public class MMessage : CommonInfo
{
    public string messageKeyType = "", message = "";
}

public readonly record struct MMessageInfoKey(string messageKeyType);

/// <summary>The selectable languages.</summary>
public class MLanguage : CommonInfo
{
    public int languageId;
    public string name = "";
}

public readonly record struct MLanguageInfoKey(int languageId);

/// <summary>Versions of the text files per language and text type.</summary>
public class MLanguageVersion : CommonInfo
{
    public int languageId, textType, version;
}

public readonly record struct MLanguageVersionInfoKey(int languageId, int textType)
{
    public override int GetHashCode() => languageId ^ textType;
}

/// <summary>Countries and their flags.</summary>
public class MCountry : CommonInfo
{
    public int countryId, nameTextId;
    public string resourcePath = "";
}

public readonly record struct MCountryInfoKey(int countryId);

/// <summary>Base addresses of the storage the game downloads from.</summary>
public class MBaseUrl : CommonInfo
{
    public int baseUrlType;
    public string protocol = "", domain = "", bucket = "", directory = "";
}

public readonly record struct MBaseUrlInfoKey(int baseUrlType);

/// <summary>Local notifications.</summary>
public class MLocalNotificationSchedules : CommonInfo
{
    public int notificationId, scheduleType;
    public bool repeatFlg;
    public int intervalSecond, titleTextId, bodyTextId;
}

public readonly record struct MLocalNotificationSchedulesInfoKey(int notificationId);

/// <summary>Tips shown on the loading screen.</summary>
public class MTips : CommonInfo
{
    public int tipsId, tipsType, titleTextId, contentTextId;
    public string resourcePath = "";
}

public readonly record struct MTipsInfoKey(int tipsId);

/// <summary>Tutorials.</summary>
public class MTutorial : CommonInfo
{
    public int tutorialId, sceneId, priority;
    public string resourcePath = "", tutorialParameter = "";
    public int nextTutorialId, commonRewardId;
    public string tutorialCondition = "";
    public bool deleteFlg;
}

public readonly record struct MTutorialInfoKey(int tutorialId);

/// <summary>Resource downloads per game function.</summary>
public class MResourceFunction : CommonInfo
{
    public int functionType;
    public string resourceDownloadPath = "";
    public int version;
}

public readonly record struct MResourceFunctionInfoKey(int functionType);

/// <summary>Versions of the master tables.</summary>
public class MMasterDataVersion : CommonInfo
{
    public string masterTableName = "";
    public int version;
}

public readonly record struct MMasterDataVersionInfoKey(string masterTableName);

/// <summary>The battle master data version.</summary>
public class MBattleMasterVersion : CommonInfo
{
    public int battleMasterVersion;
}

public readonly record struct MBattleMasterVersionInfoKey(int battleMasterVersion);
