using apinetwork;
using com.gui;
using Qon.Library.Platform;
using static apinetwork.enums.StatusDefines;

namespace com.popup.accountbackup;

/// <summary>Signing in and out for the flows that only need to know who the player is.</summary>
static class SocialSignIn
{
    /// <summary>The action gets the access token.</summary>
    public static void ToFacebook(Action<string> onSignedIn, Action onFailed) => ServiceCreator.Create(ServiceType.Facebook)!.Connect(
        [Permission.PublicProfile], session => onSignedIn(((Qon.Library.Platform.Session.Facebook)session).AccessToken.TokenString), error =>
        {
            Log("sign-in", ServiceType.Facebook, error);
            onFailed();
        });

    /// <summary>Signs in and asks the server whom the Facebook user belongs to. A token that the server rejects is replaced once.</summary>
    /// <param name="onChecked">Gets the token, the linked game account, and whether the player's account has a link.</param>
    public static void CheckFacebookUser(Action<string, ConnectionUserInfo?, bool> onChecked, Action onFailed, bool mayRepeat = true) => ToFacebook(
        token => new AccountBackupStore().CheckFacebookUserInfo(token, (user, isLinked) => onChecked(token, user, isLinked), status =>
        {
            if (!mayRepeat || status != (int)StatusCodeType.EXTERNAL_INVALID_ACCESS_AUTH) onFailed();
            else SignOut(ServiceType.Facebook, () => CheckFacebookUser(onChecked, onFailed, mayRepeat: false));
        }),
        onFailed);

    /// <summary>Signs out on this device. The action runs in any case, so that no cover is left standing.</summary>
    public static void SignOut(ServiceType service, Action then) => ServiceCreator.Create(service)!.Disconnect(then, error =>
    {
        Log("sign-out", service, error);
        then();
    });

    // The message of an error may hold a token or an address.
    static void Log(string step, ServiceType service, Exception error) => UiLog.Error($"{service} {step} failed: {error.GetType().Name}");
}
