using kx.gameplay.apinetwork;
using kx.gameplay.database;
using static apinetwork.enums.StatusDefines.StatusCodeType;
using static kx.gameplay.apinetwork.TokenControlType;

namespace apinetwork;

/// <summary>Reads the list of notices.</summary>
public sealed class APIInformationGet() : Endpoint<APIInformationGetRequest, APIInformationGetResponse>(Define.kAPIInformationGet, None);

/// <summary>Reads one notice.</summary>
public sealed class APIInformationDetailGet() : Endpoint<APIInformationDetailGetRequest, APIInformationDetailGetResponse>(
    Define.kAPIInformationDetailGet, None);

/// <summary>Lists the master tables that are newer than a version.</summary>
public sealed class APIGetMasterName() : Endpoint<APIGetMasterNameRequest, APIGetMasterNameResponse>(
    Define.kAPIGetMasterName, Refresh, Traits.UpdatesVersions, Fatal(USER_NOT_EXISTS));

/// <summary>Downloads one master table.</summary>
public sealed class APIMasterdataGet() : Endpoint<APIMasterdataGetRequest, CommonInfoForNetwork>(
    Define.kAPIMasterdataGet, Refresh, Traits.UpdatesVersions, Fatal(USER_NOT_EXISTS))
{
    public void RequestAPI(string masterName, bool isErrorRecoveryRequest = false) =>
        RequestAPI(new APIMasterdataGetRequest { tableName = masterName }, isErrorRecoveryRequest);

    public override ResponseBase? UnPackResponse(byte[] bytes) => UnPackTable(LatestRequest?.tableName, bytes, "masterName_ is null");
}

/// <summary>Lists the text categories that are newer than a version.</summary>
public sealed class APILanguageVersionUpList() : Endpoint<APILanguageVersionUpListRequest, APILanguageVersionUpListResponse>(
    Define.kAPILanguageVersionUpList, None, Traits.UpdatesVersions, Fatal(USER_NOT_EXISTS));

/// <summary>Downloads the texts of one category in the current language.</summary>
public sealed class APILanguageDownload() : Endpoint<APILanguageDownloadRequest, APILanguageDownloadResponse>(
    Define.kAPILanguageDownload, None, Traits.UpdatesVersions, Fatal(USER_NOT_EXISTS));

/// <summary>Publishes a stored file for developers.</summary>
public sealed class APIDebugGcsBlobPublish() : Endpoint<APIDebugGcsBlobPublishRequest, APIDebugGcsBlobPublishResponse>(
    Define.kAPIDebugGcsBlobPublish, None);
