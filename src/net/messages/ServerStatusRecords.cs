namespace apinetwork.serverstatus.v1;

/// <summary>The question for the server's status. It has no common block.</summary>
public class Request
{
    public string userAppVersion = "";
    public int userOsType, userLanguage, userId;
}

/// <summary>The server's status. It has no common block.</summary>
public class Response
{
    /// <summary>0 for a usable answer.</summary>
    public int statusCodeType;
    public long responseDateTime;
    public UserAppVersionStatusInfo? userAppVersionStatusInfo;
    public LatestVersionInfo? latestVersionInfo;
    /// <summary>Present during a total maintenance.</summary>
    public AllMaintenanceInfo? allMaintenanceInfo;
    public List<BaseUrl>? baseUrlList;
    /// <summary>Whether this client is to use the review host.</summary>
    public bool reviewFlag;

    public class UserAppVersionStatusInfo
    {
        public int appVersionStatusType;
        public string latestAppVersion = "";
    }

    public class LatestVersionInfo
    {
        public int latestMasterVersion, latestLanguageVersion, latestBattleVersion;
    }

    public class AllMaintenanceInfo
    {
        public int outlineTextId, descriptionTextId;
        public long endDatetime;
    }

    public class BaseUrl
    {
        public int baseUrlType;
        public string protocol = "", domain = "", bucket = "", directory = "";
    }
}
