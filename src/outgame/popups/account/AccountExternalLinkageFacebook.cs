/*
 * Sends a Facebook token to the server and acts on the account that comes back. Without one,
 * Facebook is signed out and the player is told. If it is the account in use, its credentials are
 * stored again and nothing else changes. Another account is taken over only after the player
 * agrees: credentials first, then the offline data, then the finish in AccountLinkageUserAuth.
 */
using apinetwork;
using com.popup.accountbackup;
using Qon.Library.Platform;
using static kx.gameplay.language.MessageDefine;

namespace com.popup.accountlinkage;

/// <summary>Takes over the game account that is linked to a Facebook user.</summary>
public sealed class AccountExternalLinkageFacebook
{
    /// <param name="onDone">Runs once the server has answered or failed, before the player has decided.</param>
    public void ConnectToFacebookAfterAction(string token, Action onDone) => new AccountBackupStore().SwitchUserByFacebook(token, response =>
    {
        if (response.userSwitchLoginInfo is not { } login) NotExistLinkageAccount();
        else if (login.userId == state.User.GetUserId()) LinkedAccount(login);
        else ExistLinkageAccount(login);
        // Comes after the branch, so the callback finds the dialog already requested or the
        // sign-out begun. A failed request shows nothing here and only reaches the callback.
        onDone();
    }, _ => onDone());

    static void NotExistLinkageAccount() => SocialSignIn.SignOut(
        ServiceType.Facebook, () => PopupOpener.Tell(TypeEtc.e_AccountLinkageNotFoundTitle, TypeEtc.e_AccountLinkageNotFoundText));

    static void LinkedAccount(UserSwitchLoginInfo login)
    {
        SetUserAuth(login);
        PopupOpener.Tell(TypeEtc.e_AccountLinkageOwnTitle, TypeEtc.e_AccountLinkageOwnText);
    }

    static void ExistLinkageAccount(UserSwitchLoginInfo login) => PopupOpener.Ask(
        TypeEtc.e_AccountLinkageFoundTitle,
        new(TypeEtc.e_AccountLinkageFoundText, login.userName, PopupTimes.Format(login.lastLoginDatetime, PopupTimes.kDateTimeFormat)),
            PopupOpener.Ok, () =>
        {
            // Ask runs this after a yes and once the dialog has closed. Declining therefore leaves
            // the stored credentials and the offline data as they are.
            SetUserAuth(login);
            ResetOfflineData();
            AccountLinkageUserAuth.FinishTakeover(TypeEtc.e_AccountLinkageWelcomeBackBySignIn);
        });

    static void SetUserAuth(UserSwitchLoginInfo login)
    {
        var auth = ActiveSession.Auth.GetData();
        auth.userId = login.userId;
        auth.userUuId = login.userUuid;
        auth.signature = login.signature;
        auth.deviceId = login.deviceId;
        auth.sessionId = login.sessionId;
        auth.sessionExpireDateTime = login.sessionExpireDatetime;
        auth.token = login.token;
        AccountLinkageUserAuth.RefreshUserAuth(auth, login.tutorialStatus);
    }

    static void ResetOfflineData()
    {
        // The cached downloads and the versions recorded for them are reset together, so that no
        // old version number stands for files that have been deleted.
        downloader.DLObject.CleanCacheAll();
        ActiveSession.System.serverVer.SetData(new() { masterVersion = state.ServerVersion.kAllDownloadVer });
        new apinetwork.logic.LanguageUpdate().ResetLanguageVersion(kx.gameplay.language.AppText.GetLanguage());
    }
}
