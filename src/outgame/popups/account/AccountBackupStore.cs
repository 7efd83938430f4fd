using apinetwork;
using Zarvo.Engine;

namespace com.popup.accountbackup;

/// <summary>The four requests about the link between a game account and a Facebook user. Error actions get the status.</summary>
public sealed class AccountBackupStore
{
    public static APIExternalFacebookUserSwitchRequest CreateExternalFacebookUserSwitchRequest(string token) =>
        new() { facebookAccessToken = token, osVersion = Platform.System, deviceName = Platform.Device };

    public void ConnectToFacebook(string token, Action? onDone, Action<int>? onError) =>
        new APIExternalFacebookUserConnect().Send(new() { facebookAccessToken = token }, _ => onDone?.Invoke(), onError);

    public void DisconnectToFacebook(string token, Action? onDone, Action<int>? onError) =>
        new APIExternalFacebookUserDisconnect().Send(new() { facebookAccessToken = token }, _ => onDone?.Invoke(), onError);

    public void SwitchUserByFacebook(string token, Action<APIExternalFacebookUserSwitchResponse>? onDone, Action<int>? onError) =>
        new APIExternalFacebookUserSwitch().Send(CreateExternalFacebookUserSwitchRequest(token), onDone, onError);

    /// <param name="onDone">Gets the game account that this Facebook user is linked to, and whether the player's account has a link.</param>
    public void CheckFacebookUserInfo(string token, Action<ConnectionUserInfo?, bool>? onDone, Action<int>? onError) =>
        new APIExternalFacebookUserCheck().Send(
            new() { facebookAccessToken = token }, response =>
                onDone?.Invoke(response.connectionUserInfo, response.loginUserConnectionFlag), onError);
}
