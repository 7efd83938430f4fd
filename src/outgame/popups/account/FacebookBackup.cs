using apinetwork;
using Qon.Library.Platform;
using static kx.gameplay.language.MessageDefine.TypeDefine;

namespace com.popup.accountbackup;

/// <summary>Backs the player's account up by linking it to a Facebook user.</summary>
public static class FacebookBackup
{
    public enum Step { Link, AskToOverwrite, AlreadyLinked, LinkedElsewhere }

    /// <summary>Asks the player; yes closes all popups and signs in.</summary>
    public static void Ask() =>
        PopupOpener.Ask(new(e_Etc, 313), new(e_Etc, 323), new(e_Common, 66), () => kernel.Popup.RequestPlayOutAll(OpenAccountBackupService));

    /// <param name="linkedUser">The game account to which the Facebook user is linked.</param>
    /// <param name="hasLink">Whether the player's account is linked to any Facebook user.</param>
    public static Step Decide(ConnectionUserInfo? linkedUser, bool hasLink, int ownUserId) =>
        linkedUser != null && linkedUser.userId != ownUserId ? Step.LinkedElsewhere
        : !hasLink ? Step.Link
        : linkedUser == null ? Step.AskToOverwrite : Step.AlreadyLinked;

    static void OpenAccountBackupService() => LoadingCover.Show(() => SocialSignIn.CheckFacebookUser(
        (token, user, hasLink) => LoadingCover.Hide(() => Act(token, user, hasLink)),
        () => LoadingCover.Hide(() => PopupOpener.Tell(new(e_Etc, 319), new(e_Etc, 320)))));

    static void Act(string token, ConnectionUserInfo? user, bool hasLink)
    {
        switch (Decide(user, hasLink, state.User.GetUserId()))
        {
            case Step.Link: Link(token); break;
            case Step.AskToOverwrite: PopupOpener.Ask(new(e_Etc, 333), new(e_Etc, 334), new(e_Common, 71), () => Link(token)); break;
            case Step.AlreadyLinked: TellOfUser(313, 314); break;
            default: SocialSignIn.SignOut(ServiceType.Facebook, () => TellOfUser(321, 322)); break;
        }

        void TellOfUser(int title, int body) =>
            PopupOpener.Tell(new(e_Etc, title),
                new(e_Etc, body, user!.userName, PopupTimes.Format(user.lastLoginDatetime, PopupTimes.kDateTimeFormat)));
    }

    static void Link(string token) => LoadingCover.Show(() => new AccountBackupStore().ConnectToFacebook(
        token, () => LoadingCover.Hide(() => PopupOpener.Tell(new(e_Etc, 329), new(e_Etc, 330))), _ => LoadingCover.Hide()));
}
