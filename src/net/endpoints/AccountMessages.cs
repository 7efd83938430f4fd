/*
 * Holds the bodies of the calls that move an account to another device or link it to Facebook,
 * Google or Twitter. Each request and response pair is bound as type arguments to one endpoint,
 * which packs the request by its type and unpacks the answer into the response. These endpoints
 * override neither Check nor Apply, so a field the caller leaves unset goes out with its default,
 * and the values of an answer are left to the callbacks.
 */
using kx.gameplay.apinetwork;

namespace apinetwork;

// Shared with the server. The order of the fields is the form on the wire: append new ones, never move any.

public class APIAccountlinkCodeGetRequest : RequestBase
{
    public string userCode = "";
}

public class APIAccountlinkCodeGetResponse : ResponseBase
{
    public string accountLinkCode = "";
    public long expireDatetime;
}

public class APIAccountlinkCodePutRequest : RequestBase
{
    /// <summary>
    /// Names declared on one line count from left to right, so reordering them here changes the
    /// wire form as much as moving a line does. All four are strings, so the compiler would not
    /// notice a swap.
    /// </summary>
    public string accountLinkCode = "", userCode = "", osVersion = "", deviceName = "";
}

public class APIAccountlinkCodePutResponse : ResponseBase
{
    /// <summary>
    /// The call itself needs no session; the answer brings one, along with the identity it belongs
    /// to. The endpoint stores none of it, so the success callback has to take the values over.
    /// </summary>
    public int deviceId;
    public string signature = "";
    public int userId;
    public string userUuid = "", sessionId = "";
    public long sessionExpireDatetime;
}

public class APIAccountlinkResultPutRequest : RequestBase
{
    public int accountLinkResultType;
}

/// <summary>
/// Adds no fields, yet the type still counts: Listen tests the answer against it and reports a
/// missing answer to onError as NETWORK_ERROR.
/// </summary>
public class APIAccountlinkResultPutResponse : ResponseBase;

public class APIExternalFacebookUserCheckRequest : RequestBase
{
    public string facebookAccessToken = "";
}

public class APIExternalFacebookUserCheckResponse : ResponseBase
{
    /// <summary>
    /// May be null, so test it before reading. A refused access token arrives through the error
    /// callback without a popup, not as an empty answer here.
    /// </summary>
    public ConnectionUserInfo? connectionUserInfo;
    public bool loginUserConnectionFlag;
}

public class APIExternalFacebookUserConnectRequest : RequestBase
{
    public string facebookAccessToken = "";
}

public class APIExternalFacebookUserConnectResponse : ResponseBase;

public class APIExternalFacebookUserDisconnectRequest : RequestBase
{
    public string facebookAccessToken = "";
}

public class APIExternalFacebookUserDisconnectResponse : ResponseBase;

public class APIExternalFacebookUserSwitchRequest : RequestBase
{
    public string facebookAccessToken = "", osVersion = "", deviceName = "";
}

public class APIExternalFacebookUserSwitchResponse : ResponseBase
{
    /// <summary>
    /// The Google and Twitter switch answers use the same type, so a change to UserSwitchLoginInfo
    /// alters the wire form of all three.
    /// </summary>
    public UserSwitchLoginInfo? userSwitchLoginInfo;
}

public class APIExternalGoogleUserConnectRequest : RequestBase
{
    public string idToken = "";
}

public class APIExternalGoogleUserConnectResponse : ResponseBase;

public class APIExternalGoogleUserDisconnectRequest : RequestBase
{
    public string idToken = "";
}

public class APIExternalGoogleUserDisconnectResponse : ResponseBase;

public class APIExternalGoogleUserSwitchRequest : RequestBase
{
    public string idToken = "", osVersion = "", deviceName = "";
}

public class APIExternalGoogleUserSwitchResponse : ResponseBase
{
    public UserSwitchLoginInfo? userSwitchLoginInfo;
}

public class APIExternalTwitterUserConnectRequest : RequestBase
{
    public string authToken = "", authTokenSecret = "", twitterUserId = "";
}

public class APIExternalTwitterUserConnectResponse : ResponseBase;

public class APIExternalTwitterUserDisconnectRequest : RequestBase
{
    public string authToken = "", authTokenSecret = "", twitterUserId = "";
}

public class APIExternalTwitterUserDisconnectResponse : ResponseBase;

public class APIExternalTwitterUserSwitchRequest : RequestBase
{
    /// <summary>
    /// Starts with the same three fields as the connect and disconnect requests, then adds the two
    /// device fields that the other switch requests also end with.
    /// </summary>
    public string authToken = "", authTokenSecret = "", twitterUserId = "", osVersion = "", deviceName = "";
}

public class APIExternalTwitterUserSwitchResponse : ResponseBase
{
    public UserSwitchLoginInfo? userSwitchLoginInfo;
}
