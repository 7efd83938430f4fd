/*
 * Links the player's game account to a Facebook user in steps joined by callbacks. Ask gets
 * consent and closes the popups. The sign-in check then yields a token, the game account linked to
 * that Facebook user, and whether the player's own account has a link. Decide turns these into one
 * Step, and Act carries it out. Link sends the token, either at once or after a second question.
 */
using apinetwork;
using Qon.Library.Platform;
using static kx.gameplay.language.MessageDefine;

namespace com.popup.accountbackup;

/// <summary>Backs the player's account up by linking it to a Facebook user.</summary>
public static class FacebookBackup
{
    public enum Step { Link, AskToOverwrite, AlreadyLinked, LinkedElsewhere }

    /// <summary>Asks the player; yes closes all popups and signs in.</summary>
    public static void Ask() => PopupOpener.Ask(
        TypeEtc.e_AccountLinkageDialogHTitle, TypeEtc.e_AccountLinkageDialogEText, TypeCommon.e_CommonLinkage1,
        () => kernel.Popup.RequestPlayOutAll(OpenAccountBackupService));

    /// <param name="linkedUser">The game account to which the Facebook user is linked.</param>
    /// <param name="hasLink">Whether the player's account is linked to any Facebook user.</param>
    public static Step Decide(ConnectionUserInfo? linkedUser, bool hasLink, int ownUserId) =>
        linkedUser != null && linkedUser.userId != ownUserId ? Step.LinkedElsewhere
        : !hasLink ? Step.Link
        : linkedUser == null ? Step.AskToOverwrite : Step.AlreadyLinked;

    static void OpenAccountBackupService() => LoadingCover.Show(() => SocialSignIn.CheckFacebookUser(
        (token, user, hasLink) => LoadingCover.Hide(() => Act(token, user, hasLink)),
        () => LoadingCover.Hide(() => PopupOpener.Tell(TypeEtc.e_AccountLinkageDialogKTitle, TypeEtc.e_AccountLinkageDialogKText))));

    static void Act(string token, ConnectionUserInfo? user, bool hasLink)
    {
        // With own id 7, a Facebook user linked to account 9 gives LinkedElsewhere, whatever
        // hasLink says. No linked account gives Link, or AskToOverwrite if the player has a link
        // already.
        switch (Decide(user, hasLink, state.User.GetUserId()))
        {
            case Step.Link: Link(token); break;
            case Step.AskToOverwrite:
                PopupOpener.Ask(
                    TypeEtc.e_AccountLinkageDialogQTitle, TypeEtc.e_AccountLinkageDialogQText, TypeCommon.e_CommonOverwrite, () => Link(token));
                break;
            case Step.AlreadyLinked: TellOfUser(TypeEtc.e_AccountLinkageDialogHTitle, TypeEtc.e_AccountLinkageDialogHText); break;
            default:
                // Reached for LinkedElsewhere. SignOut runs its action after an error too, so the
                // player gets the message either way.
                SocialSignIn.SignOut(
                    ServiceType.Facebook, () => TellOfUser(TypeEtc.e_AccountLinkageDialogLTitle, TypeEtc.e_AccountLinkageDialogLText));
                break;
        }

        // Both callers have a user: Decide returns AlreadyLinked and LinkedElsewhere only when
        // linkedUser is not null.
        void TellOfUser(TypeEtc title, TypeEtc body) =>
            PopupOpener.Tell(title,
                new(body, user!.userName, PopupTimes.Format(user.lastLoginDatetime, PopupTimes.kDateTimeFormat)));
    }

    static void Link(string token) => LoadingCover.Show(() => new AccountBackupStore().ConnectToFacebook(
        token, () => LoadingCover.Hide(() => PopupOpener.Tell(TypeEtc.e_AccountLinkageDialogOTitle, TypeEtc.e_AccountLinkageDialogOText)),
        _ => LoadingCover.Hide()));
}
