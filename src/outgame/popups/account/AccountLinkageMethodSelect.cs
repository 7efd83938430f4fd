using com.gui;
using com.popup.accountbackup;
using view;
using static kx.gameplay.language.MessageDefine.TypeDefine;

namespace com.popup.accountlinkage;

/// <summary>Lets the player take over an account through Facebook or with a transfer code.</summary>
public sealed class AccountLinkageMethodSelect() : ViewContent<PopupAccountLinkageMethodSelectView>(PrefabName)
{
    public const string PrefabName = "ui/popup/content/option/content_account";

    public static void Open() => PopupOpener.Simple<AccountLinkageMethodSelect>(new(e_Etc, 301));

    protected override void InitializeView(PopupAccountLinkageMethodSelectView view)
    {
        view.BtnFacebook.Clicked += () => PopupOpener.Ask(new(e_Etc, 301), new(e_Etc, 302), new(e_Common, 70), ConnectToFacebook);
        view.BtnInputTakeOver.Clicked += () => PopupOpener.Cute<AccountLinkageCode>(new(e_Etc, 301), new(e_Common, 70), PopupOpener.Cancel);
    }

    static void ConnectToFacebook() => LoadingCover.Show(() => SocialSignIn.ToFacebook(
        token => new AccountExternalLinkageFacebook().ConnectToFacebookAfterAction(token, () => LoadingCover.Hide()),
        () => LoadingCover.Hide(() => PopupOpener.Tell(new(e_Etc, 319), new(e_Etc, 320), () => kernel.Popup.RequestPlayOutAll(null)))));
}
