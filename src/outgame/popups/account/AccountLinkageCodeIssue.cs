using apinetwork;
using com.data;
using view;
using static kx.gameplay.language.MessageDefine;

namespace com.popup.accountlinkage;

/// <summary>Takes a password from the player and gets a transfer code for it from the server.</summary>
public sealed class AccountLinkageCodeIssue() : ViewContent<PopupAccountLinkageCodeIssueView>(PrefabName)
{
    public const string PrefabName = "ui/popup/content/option/content_backup_self_code";

    public override void NotifyClickPositiveButton() => CodeGet(_view.UserInputCode.Content);
    public override void NotifyClickNegativeButton() => kernel.Popup.RequestPlayOut();

    protected override void InitializeView(PopupAccountLinkageCodeIssueView view) =>
        view.UserInputCode.Submitted += _ => NotifyClickPositiveButton();

    static void CodeGet(string userCode)
    {
        var tour = new com.data.tour.Result();
        if (userCode == "") AccountLinkageCode.TellOfEmptyField();
        // What the server does not have yet would stay behind on this device.
        else LoadingCover.Show(() => SoloResultStore.RequestSync(false, result =>
        {
            if (result != SoloResultStore.ResultType.Success) LoadingCover.Hide();
            else if (tour.HasLocalData()) tour.SaveInGameResultFromLocalData(GetCode, _ => GetCode(), maintenanceFunctionToHome: false);
            else GetCode();
        }));

        // A result that the server refuses for good is gone by now. Any other still waits, and the code with it.
        void GetCode()
        {
            if (tour.HasLocalData()) LoadingCover.Hide();
            else new APIAccountlinkCodeGet().Send(new() { userCode = userCode }, ShowCode, _ => LoadingCover.Hide());
        }

        void ShowCode(APIAccountlinkCodeGetResponse response)
        {
            PopupOpener.Cute<AccountLinkageCodeIssueResult>(
                TypeEtc.e_InheritanceCodeIssueDialogTitle, TypeOption.e_HandoverCopyBtn, TypeCommon.e_Common_Screen_Close,
                (_, result) => result.SetCodeResult(response.accountLinkCode, userCode));
            LoadingCover.Hide();
        }
    }
}
