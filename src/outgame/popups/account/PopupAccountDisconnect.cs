using apinetwork;
using com.popup.accountbackup;
using Qon.Library.Platform;
using view;
using static kx.gameplay.language.MessageDefine.TypeDefine;

namespace com.popup.share;

/// <summary>Lets the player sign out of Twitter on this device, or remove the account's link to Facebook.</summary>
public sealed class PopupAccountDisconnect() : ViewContent<PopupAccountDisconnectView>(PrefabName)
{
    public const string PrefabName = "ui/popup/content/option/content_account_disconnect";
    const int kTwitterTitle = 635, kFacebookTitle = 636;

    Action? _afterClosing;

    public static void Open() => PopupOpener.Cute<PopupAccountDisconnect>(new(e_Option, 829), null, PopupOpener.Cancel);

    public override void NotifyClickNegativeButton() => kernel.Popup.RequestPlayOut();
    public override void NotifyCompletedPlayOut() => _afterClosing?.Invoke();

    protected override void InitializeView(PopupAccountDisconnectView view)
    {
        view.BtnTwitter.Clicked += () => CloseAndAsk(kTwitterTitle, 638, TwitterLogout);
        view.BtnFacebook.Clicked += () => CloseAndAsk(kFacebookTitle, 639, FacebookLogin);
    }

    void CloseAndAsk(int title, int question, Action onYes)
    {
        _afterClosing = () => PopupOpener.Ask(new(e_Etc, title), new(e_Etc, question), PopupOpener.Ok, onYes);
        kernel.Popup.RequestPlayOut();
    }

    static void TwitterLogout() => SocialSignIn.SignOut(ServiceType.Twitter, () => PopupOpener.Tell(new(e_Etc, kTwitterTitle), new(e_Etc, 640)));

    static void FacebookLogin() => LoadingCover.Show(() => SocialSignIn.CheckFacebookUser(
        DisconnectToFacebook, () => LoadingCover.Hide(() => PopupOpener.Tell(new(e_Common, 26), new(e_Etc, 620)))));

    // Only the player's own link is ever removed.
    static void DisconnectToFacebook(string token, ConnectionUserInfo? user, bool hasLink)
    {
        if (!hasLink || user?.userId != state.User.GetUserId()) Finish(isUnlinked: false);
        else new AccountBackupStore().DisconnectToFacebook(token, () => Finish(isUnlinked: true), _ => Finish(isUnlinked: false));

        static void Finish(bool isUnlinked) => SocialSignIn.SignOut(
            ServiceType.Facebook, () => LoadingCover.Hide(() => PopupOpener.Tell(new(e_Etc, kFacebookTitle), new(e_Etc, isUnlinked ? 641 : 642))));
    }
}
