/*
 * Offers two ways to take over an account. The Facebook button is shown only where that service is
 * configured; it asks first, then signs in and hands the access token to the takeover step. The
 * other button opens the popup for a transfer code.
 */
using com.gui;
using com.popup.accountbackup;
using Qon.Library.Platform;
using view;
using static kx.gameplay.language.MessageDefine;

namespace com.popup.accountlinkage;

/// <summary>Lets the player take over an account through Facebook or with a transfer code.</summary>
public sealed class AccountLinkageMethodSelect() : ViewContent<PopupAccountLinkageMethodSelectView>(PrefabName)
{
    public const string PrefabName = "ui/popup/content/option/content_account";

    public static void Open() => PopupOpener.Simple<AccountLinkageMethodSelect>(TypeEtc.e_AccountLinkageDialogATitle);

    protected override void InitializeView(PopupAccountLinkageMethodSelectView view)
    {
        view.BtnFacebook.Node.Active = ServiceCreator.IsConfigured(ServiceType.Facebook);
        view.BtnFacebook.Clicked += () => PopupOpener.Ask(
            TypeEtc.e_AccountLinkageDialogATitle, TypeEtc.e_AccountLinkageSignInText, TypeCommon.e_CommonSignIn, ConnectToFacebook);
        view.BtnInputTakeOver.Clicked += () => PopupOpener.Cute<AccountLinkageCode>(
            TypeEtc.e_AccountLinkageDialogATitle, TypeCommon.e_CommonSignIn, PopupOpener.Cancel);
    }

    /// <summary>
    /// The loading cover spans the whole sign-in. After success, hiding it is left to the action
    /// passed on with the token; after a failure it goes first and the message opens next, with an
    /// action that closes all popups.
    /// </summary>
    static void ConnectToFacebook() => LoadingCover.Show(() => SocialSignIn.ToFacebook(
        token => new AccountExternalLinkageFacebook().ConnectToFacebookAfterAction(token, () => LoadingCover.Hide()),
        () => LoadingCover.Hide(() => PopupOpener.Tell(
            TypeEtc.e_AccountLinkageDialogKTitle, TypeEtc.e_AccountLinkageDialogKText, () => kernel.Popup.RequestPlayOutAll(null)))));
}
