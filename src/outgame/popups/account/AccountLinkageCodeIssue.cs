using apinetwork;
using view;
using static kx.gameplay.language.MessageDefine.TypeDefine;

namespace com.popup.accountlinkage;

/// <summary>Takes a password from the player and gets a transfer code for it from the server.</summary>
public sealed class AccountLinkageCodeIssue() : ViewContent<PopupAccountLinkageCodeIssueView>(PrefabName)
{
    public const string PrefabName = "ui/popup/content/option/content_backup_self_code";

    public override void NotifyClickPositiveButton() => CodeGet(_view.UserInputCode.Content);
    public override void NotifyClickNegativeButton() => kernel.Popup.RequestPlayOut();

    static void CodeGet(string userCode)
    {
        if (userCode == "") AccountLinkageCode.TellOfEmptyField();
        else LoadingCover.Show(() => new APIAccountlinkCodeGet().Send(new() { userCode = userCode }, ShowCode, _ => LoadingCover.Hide()));

        void ShowCode(APIAccountlinkCodeGetResponse response)
        {
            PopupOpener.Cute<AccountLinkageCodeIssueResult>(
                new(e_Etc, 829), new(e_Option, 804), new(e_Common, 2), (_, result) => result.SetCodeResult(response.accountLinkCode, userCode));
            LoadingCover.Hide();
        }
    }
}
