using kx.gameplay.apinetwork;
using kx.gameplay.database;
using static apinetwork.enums.StatusDefines.StatusCodeType;
using static kx.gameplay.apinetwork.TokenControlType;

namespace apinetwork;

/// <summary>Registers a new player and saves the login.</summary>
public sealed class APIUserRegister() : Endpoint<APIUserRegisterRequest, APIUserRegisterResponse>(
    Define.kAPIUserRegister, Refresh, Traits.NeedsNoSession, Fatal(USER_CREATE_ERROR))
{
    protected override void Apply(APIUserRegisterResponse response) => ActiveSession.ChangeLogin(login =>
    {
        login.userId = response.userId;
        login.userUuId = response.userUuid;
        login.signature = response.signature;
        login.sessionId = response.sessionId;
        login.sessionExpireDateTime = response.sessionExpireDatetime;
        login.deviceId = response.deviceId;
    });
}

/// <summary>Opens a session for a registered player and saves it.</summary>
public sealed class APIUserAuth() : Endpoint<APIUserAuthRequest, APIUserAuthResponse>(
    Define.kAPIUserAuth, Refresh, Traits.NeedsNoSession, Fatal(AUTH_BAD_SIGNATURE), Fatal(AUTH_NO_SUCH_USER_AUTH))
{
    protected override void Apply(APIUserAuthResponse response) => ActiveSession.ChangeLogin(login =>
    {
        login.sessionId = response.sessionId;
        login.sessionExpireDateTime = response.sessionExpireDatetime;
    });
}

/// <summary>Announces the start of play. The rows in its answer come again with the user tables, so it saves only the device id.</summary>
public sealed class APIUserGameStart() : Endpoint<APIUserGameStartRequest, APIUserGameStartResponse>(
    Define.kAPIUserGameStart, Refresh, Traits.NeedsNoSession)
{
    protected override void Apply(APIUserGameStartResponse response) => ActiveSession.ChangeLogin(login => login.deviceId = response.deviceId);
}

/// <summary>Reads what the home screen shows.</summary>
public sealed class APIUserHomeGet() : Endpoint<APIUserHomeGetRequest, APIUserHomeGetResponse>(Define.kAPIUserHomeGet, Validate);

/// <summary>Refills the lives for gems and writes the changed rows.</summary>
public sealed class APIUserLifeFullrecover() : Endpoint<APIUserLifeFullrecoverRequest, APIUserLifeFullrecoverResponse>(
    Define.kAPIUserLifeFullrecover, Validate, NeedsGems(GEM_SHORTAGE_ERROR), Fatal(GEM_COUNT_MISMATCH), Fatal(LIFE_FULL_RECOVERY_GEM_ERROR))
{
    protected override void Apply(APIUserLifeFullrecoverResponse response) =>
        UserRows.Write(response.iUserStatus, response.iUserMoney, response.iUserMoneyOsSpecific);
}

/// <summary>Downloads one user table.</summary>
public sealed class APIUserDataGet() : Endpoint<APIUserDataGetRequest, CommonInfoForNetwork>(Define.kAPIUserDataGet, None, Traits.PartOfLogin)
{
    public override ResponseBase? UnPackResponse(byte[] bytes) => UnPackTable(LatestRequest?.tableName, bytes, "tableName_ is null");
}

/// <summary>Lists the user tables to download.</summary>
public sealed class APIUserDatanameGet() : Endpoint<APIUserDatanameGetRequest, APIUserDatanameGetResponse>(
    Define.kAPIUserDatanameGet, None, Traits.PartOfLogin);

/// <summary>Changes the player's name and country.</summary>
public sealed class APIUserProfileUpdate() : Endpoint<APIUserProfileUpdateRequest, APIUserProfileUpdateResponse>(
    Define.kAPIUserProfileUpdate, Validate, Error(USER_NAME_LENGTH_OVERFLOW), Error(WRAPPED_NG_WORD), Error(COUNTRY_NOT_EXISTS),
    Fatal(LANGUAGE_NOT_EXISTS));

/// <summary>Makes a character the player's favourite.</summary>
public sealed class APIUserCharaFavoriteUpdate() : Endpoint<APIUserCharaFavoriteUpdateRequest, APIUserCharaFavoriteUpdateResponse>(
    Define.kAPIUserCharaFavoriteUpdate, Validate, Error(CHARA_NOT_EXISTS), Error(CHARA_NOT_ACQUIRED));

/// <summary>Tells the server that the player is active.</summary>
public sealed class APIUserRegularly() : Endpoint<APIUserRegularlyRequest, APIUserRegularlyResponse>(
    Define.kAPIUserRegularly, Validate, Traits.PartOfLogin);

/// <summary>Reads the public profiles of several players.</summary>
public sealed class APIUserUserBasicInfoListGet() : Endpoint<APIUserUserBasicInfoListGetRequest, APIUserUserBasicInfoListGetResponse>(
    Define.kAPIUserUserBasicInfoListGet, None, Fatal(GET_USER_BASIC_BEAN_LIMIT));

/// <summary>Reads one player's profile, with areas and tour ranks.</summary>
public sealed class APIUserUserDetailInfoGet() : Endpoint<APIUserUserDetailInfoGetRequest, APIUserUserDetailInfoGetResponse>(
    Define.kAPIUserUserDetailInfoGet, None, Fatal(USER_NOT_EXISTS));

/// <summary>Stores the tutorial progress that the common block carries.</summary>
public sealed class APITutorialProgressUpdate() : Endpoint<APITutorialProgressUpdateRequest, APITutorialProgressUpdateResponse>(
    Define.kAPITutorialProgressUpdate, Validate, Fatal(TUTORIAL_STATUS_ERROR));
