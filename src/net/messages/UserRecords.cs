namespace apinetwork;

/// <summary>A user's public profile.</summary>
public class UserBasicInfo
{
    public int userId;
    public string userName = "";
    public int charaId, countryId, teamId;
    public string teamName = "";
}

/// <summary>One row of a score ranking.</summary>
public class ScoreRankingInfo
{
    public int userId, ranking, shotCount, technicalPoint;
}

/// <summary>The credentials of the account that a device switches to through a linked external account.</summary>
public class UserSwitchLoginInfo
{
    public int deviceId;
    public string signature = "";
    public int userId;
    public string userUuid = "", sessionId = "";
    public long sessionExpireDatetime;
    public string token = "", userName = "";
    public long lastLoginDatetime;
    public int tutorialStatus;
}

/// <summary>The account that an external account is already linked to.</summary>
public class ConnectionUserInfo
{
    public int userId;
    public string userName = "";
    public long lastLoginDatetime;
}
