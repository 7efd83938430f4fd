/*
 * Holds the data of the calls for login, user tables, home screen, profile and tutorial.
 * Registration yields the userUuid and signature that a later APIUserAuthRequest sends to open a
 * session. APIUserDatanameGet then lists the tables, and APIUserDataGet fetches them one by one.
 * That last request has no response class here, since its endpoint unpacks the answer by table
 * name.
 */
using dna.database;
using kx.gameplay.apinetwork;

namespace apinetwork;

// Shared with the server. The order of the fields is the form on the wire: append new ones, never move any.

public class APIUserRegisterRequest : RequestBase
{
    public string osVersion = "", deviceName = "";
    public long gamestartDatetime;
}

public class APIUserRegisterResponse : ResponseBase
{
    /// <summary>
    /// Apply of APIUserRegister copies all the fields of this class into the saved login, so a new
    /// field is not kept until Apply copies it too.
    /// </summary>
    public int deviceId;
    public string signature = "";
    public int userId;
    public string userUuid = "", sessionId = "";
    public long sessionExpireDatetime;
}

public class APIUserAuthRequest : RequestBase
{
    public string userUuid = "", signature = "";
}

public class APIUserAuthResponse : ResponseBase
{
    /// <summary>
    /// Apply replaces only the session id and its expiry, so the user id, signature and device id
    /// in the login stay as they were.
    /// </summary>
    public string sessionId = "";
    public long sessionExpireDatetime;
}

public class APIUserGameStartRequest : RequestBase
{
    public string osVersion = "", deviceName = "";
}

public class APIUserGameStartResponse : ResponseBase
{
    public int deviceId;
    public IUser? iUser;
    public IUserMoney? iUserMoney;
    public IUserMoneyOsSpecific? iUserMoneyOsSpecific;
    public IUserStatus? iUserStatus;
}

public class APIUserHomeGetRequest : RequestBase;

public class APIUserHomeGetResponse : ResponseBase
{
    public long todaysEndDateTime;
    public TourBasicInfo? latestTourBasicInfo;
    public Dictionary<int, int>? courseBestShotMap;
    public List<SoloStageInfo>? soloStageInfoList;
    public int unopenedGiftCount;
    public List<MissionBadgeInfo>? missionBadgeInfoList;
    public bool tourRewardBadge;
    public long informationUpdateDatetime;
}

public class APIUserLifeFullrecoverRequest : RequestBase
{
    /// <summary>
    /// The endpoint treats a mismatch with the server's gem count as fatal, so a stale price ends
    /// worse than a shortage.
    /// </summary>
    public int useGem;
}

public class APIUserLifeFullrecoverResponse : ResponseBase
{
    public IUserMoney? iUserMoney;
    public IUserMoneyOsSpecific? iUserMoneyOsSpecific;
    public IUserStatus? iUserStatus;
}

public class APIUserDataGetRequest : RequestBase
{
    /// <summary>
    /// Also decides how the answer is unpacked: the endpoint reads it from its latest request when
    /// the bytes arrive.
    /// </summary>
    public string tableName = "";
}

public class APIUserDatanameGetRequest : RequestBase;

public class APIUserDatanameGetResponse : ResponseBase
{
    /// <summary>
    /// A list despite its name, so the type does not rule out duplicates.
    /// </summary>
    public List<string>? tableNameSet;
}

public class APIUserProfileUpdateRequest : RequestBase
{
    public string name = "";
    public int countryId;
}

public class APIUserProfileUpdateResponse : ResponseBase
{
    /// <summary>
    /// The endpoint does not override Apply to write this row, so the caller has to deal with it.
    /// </summary>
    public IUser? iUser;
}

public class APIUserCharaFavoriteUpdateRequest : RequestBase
{
    public int charaId;
}

public class APIUserCharaFavoriteUpdateResponse : ResponseBase
{
    public IUser? iUser;
}

public class APIUserRegularlyRequest : RequestBase;

public class APIUserRegularlyResponse : ResponseBase;

public class APIUserUserBasicInfoListGetRequest : RequestBase
{
    /// <summary>
    /// Too many ids bring GET_USER_BASIC_BEAN_LIMIT, which the endpoint treats as fatal, so split
    /// long lists beforehand.
    /// </summary>
    public List<int>? userIdList;
}

public class APIUserUserBasicInfoListGetResponse : ResponseBase
{
    public List<UserBasicInfo>? userBasicInfoList;
}

public class APIUserUserDetailInfoGetRequest : RequestBase
{
    public int userId;
}

public class APIUserUserDetailInfoGetResponse : ResponseBase
{
    public UserBasicInfo? userBasicInfo;
    public List<UserSoloAreaResultInfo>? userSoloAreaResultList, userSoloAreaExResultList;
    public List<UserTourRankingRangeInfo>? userTourRankingRangeList;
}

/// <summary>
/// Adds no fields because the progress travels in the common block, which must hold the new value
/// before the request is packed.
/// </summary>
public class APITutorialProgressUpdateRequest : RequestBase;

public class APITutorialProgressUpdateResponse : ResponseBase;
