/*
 * Carries notices, the lists of outdated master tables and texts, their downloads, and a
 * publishing call for developers. Updating takes two steps: a request names the version the client
 * has, the answer lists what is newer, and each listed table or text category is then fetched by a
 * request of its own.
 */
using kx.gameplay.apinetwork;

namespace apinetwork;

// Shared with the server. The order of the fields is the form on the wire: append new ones, never move any.

public class APIInformationGetRequest : RequestBase
{
    public List<int>? informationTypeList;
}

public class APIInformationGetResponse : ResponseBase
{
    public Dictionary<int, List<Information>>? informationMap;
    public List<Information>? pickupInformationList;
    public InformationDetail? newInformationDetail;
}

public class APIInformationDetailGetRequest : RequestBase
{
    public int informationId;
}

public class APIInformationDetailGetResponse : ResponseBase
{
    public InformationDetail? informationDetail;
}

public class APIGetMasterNameRequest : RequestBase
{
    public int queryVersion;
}

public class APIGetMasterNameResponse : ResponseBase
{
    public List<string>? tableNameSet;
}

public class APIMasterdataGetRequest : RequestBase
{
    /// <summary>
    /// APIMasterdataGet reads this name back from its latest request to choose the table that
    /// parses the answer, so leave it unchanged while the call runs. A name without a table yields
    /// null.
    /// </summary>
    public string tableName = "";
}

public class APILanguageVersionUpListRequest : RequestBase
{
    public int userLanguageVersion;
}

public class APILanguageVersionUpListResponse : ResponseBase
{
    public int latestLanguageVersion;
    public List<int>? updateTextTypeList;
}

public class APILanguageDownloadRequest : RequestBase
{
    public int textType;
}

public class APILanguageDownloadResponse : ResponseBase
{
    public int languageId, textType;
    public List<TextDataInfo>? textDataList;
}

public class APIDebugGcsBlobPublishRequest : RequestBase
{
    public string path = "";
}

public class APIDebugGcsBlobPublishResponse : ResponseBase
{
    public string url = "";
}
