using kx.gameplay.apinetwork;
using static apinetwork.enums.StatusDefines.StatusCodeType;
using static kx.gameplay.apinetwork.TokenControlType;

namespace apinetwork;

// Without an answer the first two report an error instead of going again after the popup: the player's form is still open.

/// <summary>Issues a code with which another device can take over the account.</summary>
public sealed class APIAccountlinkCodeGet() : Endpoint<APIAccountlinkCodeGetRequest, APIAccountlinkCodeGetResponse>(
    Define.kAPIAccountlinkCodeGet, Validate, Error(ACCOUNTLINK_USER_CODE_IS_INVALID), Error(NETWORK_ERROR));

/// <summary>Takes over the account of a code. It needs no session.</summary>
public sealed class APIAccountlinkCodePut() : Endpoint<APIAccountlinkCodePutRequest, APIAccountlinkCodePutResponse>(
    Define.kAPIAccountlinkCodePut, Refresh, Traits.NeedsNoSession, Error(ACCOUNTLINK_FROM_USER_NOT_FOUND), Error(ACCOUNTLINK_CODE_NOT_FOUND),
    Error(ACCOUNTLINK_CODE_EXPIRED), Error(ACCOUNTLINK_CODE_IS_INVALID), Error(ACCOUNTLINK_USER_CODE_IS_INVALID), Error(NETWORK_ERROR));

/// <summary>Confirms that an account was taken over.</summary>
public sealed class APIAccountlinkResultPut() : Endpoint<APIAccountlinkResultPutRequest, APIAccountlinkResultPutResponse>(
    Define.kAPIAccountlinkResultPut, Validate, Error(ACCOUNTLINK_ERROR), Error(ACCOUNTLINK_DATA_NOT_FOUND));

/// <summary>Asks which player a Facebook account is linked to.</summary>
public sealed class APIExternalFacebookUserCheck() : Endpoint<APIExternalFacebookUserCheckRequest, APIExternalFacebookUserCheckResponse>(
    Define.kAPIExternalFacebookUserCheck, Validate, Quiet(EXTERNAL_INVALID_ACCESS_AUTH))
{
    public Action<APIExternalFacebookUserCheckResponse?>? OnDone { get; set; }

    /// <summary>Calls <see cref="OnDone"/>; for callers that bind it as their success callback.</summary>
    public void FinishAPI(HttpParam param) => OnDone?.Invoke(param.responseParam as APIExternalFacebookUserCheckResponse);
}

/// <summary>Links a Facebook account to the player.</summary>
public sealed class APIExternalFacebookUserConnect() : Endpoint<APIExternalFacebookUserConnectRequest, APIExternalFacebookUserConnectResponse>(
    Define.kAPIExternalFacebookUserConnect, Validate);

/// <summary>Removes the link to a Facebook account.</summary>
public sealed class APIExternalFacebookUserDisconnect()
    : Endpoint<APIExternalFacebookUserDisconnectRequest, APIExternalFacebookUserDisconnectResponse>(
    Define.kAPIExternalFacebookUserDisconnect, Validate);

/// <summary>Fetches the login of the player whom a Facebook account is linked to.</summary>
public sealed class APIExternalFacebookUserSwitch() : Endpoint<APIExternalFacebookUserSwitchRequest, APIExternalFacebookUserSwitchResponse>(
    Define.kAPIExternalFacebookUserSwitch, None, Traits.NeedsNoSession);

/// <summary>Links a Google account to the player.</summary>
public sealed class APIExternalGoogleUserConnect() : Endpoint<APIExternalGoogleUserConnectRequest, APIExternalGoogleUserConnectResponse>(
    Define.kAPIExternalGoogleUserConnect, Validate);

/// <summary>Removes the link to a Google account.</summary>
public sealed class APIExternalGoogleUserDisconnect() : Endpoint<APIExternalGoogleUserDisconnectRequest, APIExternalGoogleUserDisconnectResponse>(
    Define.kAPIExternalGoogleUserDisconnect, Validate);

/// <summary>Fetches the login of the player whom a Google account is linked to.</summary>
public sealed class APIExternalGoogleUserSwitch() : Endpoint<APIExternalGoogleUserSwitchRequest, APIExternalGoogleUserSwitchResponse>(
    Define.kAPIExternalGoogleUserSwitch, None);

/// <summary>Links a Twitter account to the player.</summary>
public sealed class APIExternalTwitterUserConnect() : Endpoint<APIExternalTwitterUserConnectRequest, APIExternalTwitterUserConnectResponse>(
    Define.kAPIExternalTwitterUserConnect, Validate);

/// <summary>Removes the link to a Twitter account.</summary>
public sealed class APIExternalTwitterUserDisconnect() : Endpoint<APIExternalTwitterUserDisconnectRequest, APIExternalTwitterUserDisconnectResponse>(
    Define.kAPIExternalTwitterUserDisconnect, Validate);

/// <summary>Fetches the login of the player whom a Twitter account is linked to.</summary>
public sealed class APIExternalTwitterUserSwitch() : Endpoint<APIExternalTwitterUserSwitchRequest, APIExternalTwitterUserSwitchResponse>(
    Define.kAPIExternalTwitterUserSwitch, None);
