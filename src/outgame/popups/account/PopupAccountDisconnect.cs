/*
 * Offers a sign-out from Twitter and the removal of the Facebook link, with a button only for a
 * configured service. A click stores the next question and closes this popup; the question opens
 * when the closing is complete, and yes starts the work. The Facebook path signs in first to learn
 * whose link it is, and after a successful check it ends in a sign-out whether or not the link was
 * removed.
 */
using apinetwork;
using com.popup.accountbackup;
using Qon.Library.Platform;
using view;
using static kx.gameplay.language.MessageDefine;

namespace com.popup.share;

/// <summary>Lets the player sign out of Twitter on this device, or remove the account's link to Facebook.</summary>
public sealed class PopupAccountDisconnect() : ViewContent<PopupAccountDisconnectView>(PrefabName)
{
    public const string PrefabName = "ui/popup/content/option/content_account_disconnect";

    /// <summary>
    /// Stays null until a service button is clicked, so closing by the negative button alone opens
    /// nothing.
    /// </summary>
    Action? _afterClosing;

    /// <summary>Whether there is any network from which the player could sign out.</summary>
    public static bool IsUseful => ServiceCreator.IsConfigured(ServiceType.Facebook) || ServiceCreator.IsConfigured(ServiceType.Twitter);

    public static void Open() => PopupOpener.Cute<PopupAccountDisconnect>(TypeOption.e_AccountCooperationCancellation, null, PopupOpener.Cancel);

    public override void NotifyClickNegativeButton() => kernel.Popup.RequestPlayOut();
    public override void NotifyCompletedPlayOut() => _afterClosing?.Invoke();

    protected override void InitializeView(PopupAccountDisconnectView view)
    {
        view.BtnTwitter.Node.Active = ServiceCreator.IsConfigured(ServiceType.Twitter);
        view.BtnFacebook.Node.Active = ServiceCreator.IsConfigured(ServiceType.Facebook);
        view.BtnTwitter.Clicked += () => CloseAndAsk(TypeEtc.e_Twitter, TypeEtc.e_TwitterSignOutText, TwitterLogout);
        view.BtnFacebook.Clicked += () => CloseAndAsk(TypeEtc.e_Facebook, TypeEtc.e_FacebookUnlinkText, FacebookLogin);
    }

    void CloseAndAsk(TypeEtc title, TypeEtc question, Action onYes)
    {
        // Set before the closing is requested, because NotifyCompletedPlayOut reads it.
        _afterClosing = () => PopupOpener.Ask(title, question, PopupOpener.Ok, onYes);
        kernel.Popup.RequestPlayOut();
    }

    static void TwitterLogout() => SocialSignIn.SignOut(ServiceType.Twitter, () => PopupOpener.Tell(TypeEtc.e_Twitter, TypeEtc.e_TwitterSignedOut));

    /// <summary>
    /// This cover stays up through check, removal and sign-out. Finish hides it, or the failure
    /// action if the check fails.
    /// </summary>
    static void FacebookLogin() => LoadingCover.Show(() => SocialSignIn.CheckFacebookUser(
        DisconnectToFacebook, () => LoadingCover.Hide(() => PopupOpener.Tell(TypeCommon.e_CommonSorry, TypeEtc.e_FacebookUnreachable))));

    // Only the player's own link is ever removed.
    static void DisconnectToFacebook(string token, ConnectionUserInfo? user, bool hasLink)
    {
        // A null user gives a null id, which never equals the player's. For player 7, a Facebook
        // user of account 9 is left linked and the text says so.
        if (!hasLink || user?.userId != state.User.GetUserId()) Finish(isUnlinked: false);
        else new AccountBackupStore().DisconnectToFacebook(token, () => Finish(isUnlinked: true), _ => Finish(isUnlinked: false));

        static void Finish(bool isUnlinked) => SocialSignIn.SignOut(
            ServiceType.Facebook, () => LoadingCover.Hide(() => PopupOpener.Tell(
                TypeEtc.e_Facebook, isUnlinked ? TypeEtc.e_FacebookUnlinked : TypeEtc.e_FacebookStillLinked)));
    }
}
