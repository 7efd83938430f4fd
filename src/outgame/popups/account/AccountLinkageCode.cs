/*
 * Sends the transfer code and password that the player typed, and replaces the stored credentials
 * with those in the answer. Both fields must be filled, and an account that is already registered
 * is overwritten only after a question. The loading cover goes up before the request and stays
 * until the request fails or the takeover ends. TakeOver saves the login, confirms it to the
 * server if it could be written, and goes on to Finish in each case.
 */
using apinetwork;
using com.gui;
using view;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;

namespace com.popup.accountlinkage;

/// <summary>Takes over an account with its transfer code and password.</summary>
public sealed class AccountLinkageCode() : ViewContent<PopupAccountLinkageCodeView>(PrefabName)
{
    public const string PrefabName = "ui/popup/content/option/content_backup_self";
    const int kResultSucceeded = 1;

    public override void NotifyClickNegativeButton() => kernel.Popup.RequestPlayOut();

    public override void NotifyClickPositiveButton()
    {
        // The fields are read once, here. Send captures this request, so what goes out after the
        // question is what was checked for emptiness.
        var request = new APIAccountlinkCodePutRequest
        {
            accountLinkCode = _view.AdministerSentCode.Content, userCode = _view.GuestSettingsCode.Content,
            osVersion = Platform.System, deviceName = Platform.Device,
        };
        if (request.accountLinkCode == "" || request.userCode == "") TellOfEmptyField();
        else if (ActiveSession.Auth.IsNeedRegistUser()) Send();
        else PopupOpener.Ask(TypeEtc.e_AccountLinkageReplaceTitle, TypeEtc.e_AccountLinkageReplaceText, TypeCommon.e_CommonOverwrite, Send);

        // On failure the cover is only lifted and the form stays for another try. On success
        // TakeOver has to lift it.
        void Send() => LoadingCover.Show(() => new APIAccountlinkCodePut().Send(request, TakeOver, _ => LoadingCover.Hide()));
    }

    internal static void TellOfEmptyField() => PopupMessage.Open(TypeError.e_Handover_Input_Title, TypeCommon.e_CommonFillEveryField);

    protected override void InitializeView(PopupAccountLinkageCodeView view)
    {
        view.HelpButton.Clicked += () => help.List.ShowDetailDeialog(help.List.MenuType.AccountLinkage);
        view.AdministerSentCode.Submitted += _ => view.GuestSettingsCode.Focus();
        // Submitting the password acts like the positive button and goes through the same checks.
        view.GuestSettingsCode.Submitted += _ => NotifyClickPositiveButton();
    }

    // Once the credentials are saved, the data in memory is another account's: restart, whatever becomes of the confirmation.
    static void TakeOver(APIAccountlinkCodePutResponse login)
    {
        var auth = ActiveSession.Auth.GetData();
        auth.userId = login.userId;
        auth.userUuId = login.userUuid;
        auth.signature = login.signature;
        auth.deviceId = login.deviceId;
        auth.sessionId = login.sessionId;
        auth.sessionExpireDateTime = login.sessionExpireDatetime;
        // If any link of this chain is null, the tutorial status becomes 0.
        AccountLinkageUserAuth.RefreshUserAuth(auth, login.common?.tutorialResultInfo?.iUserStatus?.tutorialStatus ?? 0);
        // The confirmation voids the code. Until the login is on the disk, that is the only way back to the account.
        if (Files.Finish()) new APIAccountlinkResultPut().Send(new() { accountLinkResultType = kResultSucceeded }, _ => Finish(), _ => Finish());
        else Finish();

        // Handing the last step to Hide makes it run after the cover is gone and the tap lock is
        // released, even if nothing covered the screen.
        static void Finish() => LoadingCover.Hide(() => AccountLinkageUserAuth.FinishTakeover(TypeEtc.e_AccountLinkageWelcomeBackByCode));
    }
}
