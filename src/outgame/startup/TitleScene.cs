/*
 * Runs the title screen from loading until the way home is open. SceneBaseBeforeLoad puts a server
 * status component and the title canvas into comSet_, loading ends when both and the select sound
 * are ready, and SceneBaseAfterLoad connects the canvas's callbacks. A tap enters OnTapStart,
 * which shows one missing agreement at a time and runs again after each acceptance; with none
 * missing, OnReplaceSceneHome requests the server status. Its CompletedEvent replaces the scene,
 * its FailedEvent opens a popup. The remaining buttons lead to popups for cache, language, account
 * and support mail.
 */
using apinetwork;
using apinetwork.serverstatus.v1;
using com.datamining;
using com.gui;
using com.hud.popup;
using com.popup.terms;
using kx.gameplay.com;
using kx.gameplay.language;
using Zarvo.Engine;
using static com.applicationtext.ApplicationText;
using static kx.gameplay.language.MessageDefine;
using static kx.gameplay.language.MessageDefine.TypeDefine;

namespace scene;

/// <summary>The first screen that can be touched. A tap asks once for the terms, then for the server's status, and leads home.</summary>
public class Title : outgame.Base
{
    /// <summary>
    /// The order of the rows is the order in which the texts are shown, since OnTapStart takes the
    /// first row whose Bit is missing. A further agreement needs a row here and its own power of
    /// two in TermsProgress.
    /// </summary>
    static readonly (TermsProgress Bit, TypeOption Title, TypeOption Text, MarkType Mark)[] kAgreements =
    [
        (TermsProgress.TermsOfServcice, TypeOption.e_TermsOfServiceTitle, TypeOption.e_TermsOfServiceTextAndroid, MarkType.TermOfServiceAgree),
        (TermsProgress.PrivacyPolicy, TypeOption.e_PrivacyPolicyTitle, TypeOption.e_PrivacyPolicyTextAndroid, MarkType.PrivacyPolicyAgree),
    ];

    readonly Set<COMType> comSet_ = new();
    com.outgame.title.UI ui_ = null!;
    ServerStatus serverStatus_ = null!;
    /// <summary>
    /// The preload callback sets soundLoadFinish_, for which SceneBaseWaitLoading waits. Only a
    /// completed status request sets leadsHome_, so PlayOut can tell the way home from another
    /// change of scene.
    /// </summary>
    bool soundLoadFinish_, leadsHome_;

    /// <summary>What the player has accepted; saved as bits.</summary>
    [Flags]
    public enum TermsProgress { TermsOfServcice = 1, PrivacyPolicy = 2 }

    /// <summary>
    /// Max is the size handed to comSet_.Init, so it has to stay last.
    /// </summary>
    public enum COMType { ServerStatus, UI, Max }

    protected override bool SceneBaseBeforeLoad()
    {
        camera?.Background = StartingLogo.kSky;
        comSet_.Init((int)COMType.Max);
        serverStatus_ = comSet_.Add<ServerStatus>(COMType.ServerStatus, true)!;
        ui_ = comSet_.Add<com.outgame.title.UI>(COMType.UI, true)!;
        ui_.SetRenderModeScreenSpaceCamera(camera, rna.OutGame.Priority.StartContents, 10, "Default");
        kx.gameplay.apinetwork.Manager.GetInstance().IsReview = false;
        return true;
    }

    protected override bool LoadRequest()
    {
        kernel.Global.soundmanager!.SE.PreLoad([kx.frontend.gui.GuiUtility.SelectSound], () => soundLoadFinish_ = true);
        return true;
    }

    protected override bool SceneBaseWaitLoading()
    {
        // The components are driven here while the scene loads, as Process does later; without it
        // their initialization would get no turns from this scene.
        comSet_.Process();
        return soundLoadFinish_ && comSet_.IsAllComponentsInitialized();
    }

    protected override bool SceneBaseAfterLoad()
    {
        ui_.onTapStart = OnTapStart;
        ui_.onCacheClear = OnCacheClear;
        ui_.onSendMail = OnSendMail;
        ui_.onChangeLanguage = com.popup.language.List.Open;
        ui_.onAccountLinkage = OnAccountLinkage;
        serverStatus_.CompletedEvent += _ =>
        {
            // Set before the scene change is requested, so that PlayOut already finds it true.
            leadsHome_ = true;
            RequestReplaceScene(IDs.kHome, (int)Home.HomeState.eGameStart);
        };
        serverStatus_.FailedEvent += OnFailedGetServerStatus;
        WebRequest.ConnectEarly(Define.createApiUrl(Define.kAPIServerStatus));
        return true;
    }

    // The background of the other screens would show for a moment if it came before the title, which covers it.
    protected override void PlayIn(Action? onCompleted) => ui_.PlayIn(() =>
    {
        _bg.PlayIn();
        onCompleted?.Invoke();
    });

    // Not earlier, because popups are closed just before: one that reports a failure must stay.
    protected override void PlayOut(Action? onCompleted)
    {
        if (leadsHome_) kernel.Global.statesystem?.home.LogInEarly();
        onCompleted?.Invoke();
    }

    protected override void Process() => comSet_.Process();
    protected override void SceneBaseTerm() => comSet_.Term();

    protected override bool HandleBackKeyForScene(out bool handled)
    {
        Ask(TypeCommon.e_CommonConfirm, TypeCommon.e_CommonEndTheGame, () => kernel.Global.entrypoint?.RequestShutdown());
        // The assignment is also the return value, so the key is reported as handled at once,
        // whatever the player answers in the dialog.
        return handled = true;
    }

    /// <summary>Shows the first text that the player has not accepted yet; when there is none, the game starts.</summary>
    void OnTapStart()
    {
        var accepted = (TermsProgress)ActiveSession.User.GetUserTermsProgress();
        // FindIndex gives -1 when nothing is missing; that fails the pattern and starts the game.
        // With a progress of 1 the first row is skipped and next is 1, the privacy policy; with 3
        // both bits are set and the result is -1.
        if (Array.FindIndex(kAgreements, agreement => !accepted.HasFlag(agreement.Bit)) is not (>= 0 and var next))
        {
            OnReplaceSceneHome();
            return;
        }
        var (bit, title, text, mark) = kAgreements[next];
        Terms? shown = null;
        kernel.Popup.RequestPlayIn<Terms>(FrameType.Simple, HeaderType.Simple, (popup, terms) =>
        {
            popup.Frame!.SetEnableCancelButton(false);
            popup.Header!.SetTitle(title);
            terms.MakeRoomFor(e_Option, (int)text);
            // Carries the content from this callback to the second one, which fills in the
            // message; the shown! there relies on this one having run first.
            shown = terms;
            terms.OnPressedYes = Accept;
            // A no stores nothing, so the next tap shows the same text again.
            terms.OnPressedNo = () => kernel.Popup.RequestPlayOut();
        }, () => shown!.SetMessage(e_Option, (int)text));

        void Accept()
        {
            // The bit must be stored before OnTapStart reads the progress again, or the same text
            // would come back. Each round adds one bit, so the rounds end after the last row of
            // kAgreements.
            ActiveSession.User.AddUserTermsProgress((int)bit);
            kernel.DataMining.Mark(mark);
            kernel.Popup.RequestPlayOut();
            OnTapStart();
        }
    }

    void OnReplaceSceneHome()
    {
        // False means that the request did not start, so the buttons are given back for another
        // tap. Once started, the answer arrives through the events connected in
        // SceneBaseAfterLoad.
        if (!serverStatus_.RequestGetStatus())
        {
            kx.Log.Error(dna.LogChannel.kScene, "failed to request");
            ResetButtonControl();
        }
        if (kernel.COM.TryGetCOM<com.notification.PushNotificationManager>(rna.GlobalCOM.Type.PushNotificationManager, out var push))
            push.TrackGameStartEvent();
    }

    /// <summary>
    /// The causes are tested from the most specific to the general one, and only the first that
    /// applies is shown. The full disk and the silent server leave the player on the title; the
    /// general error requests a restart from its popup.
    /// </summary>
    void OnFailedGetServerStatus()
    {
        kx.Log.Error(dna.LogChannel.kScene, "failed to get server");
        if (serverStatus_.found_full_disk)
        {
            PopupMessage.Open(TypeError.e_Full_Disk_Title, NetworkErrorResponse.FullDiskText);
            return;
        }
        if (com.error.Handler.SilentServerText is { } message)
        {
            PopupMessage.Open(TypeError.e_Silent_Server_Title, message);
            return;
        }
        PopupMessage.Open(TypeError.e_ResourcesErrorTitle, TypeError.e_ResourcesErrorText1,
            () => kernel.Global.entrypoint?.RequestRestart());
    }

    /// <summary>
    /// Nothing is deleted before the player says yes; the closing message opens after
    /// ResetOfflineData has returned.
    /// </summary>
    static void OnCacheClear() => Ask(TypeTitle.e_CacheClearTitle, TypeTitle.e_CacheClearText, () =>
    {
        ResetOfflineData();
        PopupMessage.Open(TypeCommon.e_CommonConfirm, TypeTitle.e_TitleClearCache);
    });

    /// <summary>Makes the next start fetch bundles, tables and texts again.</summary>
    static void ResetOfflineData()
    {
        downloader.DLObject.CleanCacheAll();
        ActiveSession.System.serverVer.SetData(new() { masterVersion = global::state.ServerVersion.kAllDownloadVer });
        // This covers the language in use; versions of other languages are not passed here.
        new apinetwork.logic.LanguageUpdate().ResetLanguageVersion(AppText.GetLanguage());
        ActiveSession.System.single.ClearData();
    }

    // Another account could not finish the play that is pending. A login without a session cannot either: the server has refused it.
    static void OnAccountLinkage()
    {
        // The order of the tests matters: without a joined server the session is not looked at.
        // Since && binds before ||, an empty session id is enough to open the choice of methods,
        // and the play state is read only when there is a session id.
        if (Define.JoinedServer == null) com.popup.accountlinkage.ProgressFolder.Open();
        else if (ActiveSession.Auth.GetData().sessionId == ""
            || ActiveSession.Config.GetUserPlayState(out var play) && play == dna.ingame.UserPlayState.Unknown)
            com.popup.accountlinkage.AccountLinkageMethodSelect.Open();
        else PopupMessage.Open(
            TypeEtc.e_AccountLinkageDialogKTitle, TypeEtc.e_AccountLinkageFailureWithRejoinDataText);
    }

    // The log leaves the device only after the player has been told where it lies.
    void OnSendMail()
    {
        // An address text without an @ cannot be mailed to, so the log folder is offered instead.
        // With compressed logs the player is asked first and the mail carries them; when there are
        // none, the mail is composed at once without attachment.
        if (!AppText.GetText(TypeCommon.e_CommonInquiriesMailAddress).Contains('@')) OfferLog();
        else if (Vyl.Logger.LoggerManager.CompressLogFiles() is { } logs)
            Ask(TypeTitle.e_TitleSupportBtn, new(TypeTitle.e_SupportLogText, logs), () => ComposeMail([logs]));
        else
        {
            ComposeMail(null);
            // This path can end without any popup, so the buttons are given back here.
            ResetButtonControl();
        }
    }

    static void ComposeMail(string[]? attachments)
    {
        var text = new TextMessage(
            TypeCommon.e_CommonInquiriesText, global::state.User.GetUserId(), Platform.Processor, Platform.Version, Platform.System);
        // When the composer reports false, the player is offered the folder with the logs, to send
        // them by other means.
        if (!NativeMailManager.ShowMailComposer(
            $"{new TextMessage(TypeCommon.e_CommonInquiriesMailAddress)}", $"{new TextMessage(TypeCommon.e_CommonInquiriesTitle)}", $"{text}", "",
            attachments)) OfferLog();
    }

    static void OfferLog() => Ask(TypeTitle.e_TitleSupportBtn, TypeTitle.e_SupportFolderText, () =>
    {
        // Only the folder is needed, so the list is left unsorted and its first file will do. If
        // the list is null or empty, log is null, GetDirectoryName returns null for it, and the
        // persistent folder is shown.
        var log = Vyl.Logger.LoggerManager.GetLogFileList(needSort: false, isAsc: false)?.FirstOrDefault();
        com.popup.PopupOpener.ShowFolder(TypeTitle.e_TitleSupportBtn, Path.GetDirectoryName(log) ?? Folders.Persistent);
    });

    static void Ask(TextMessage title, TextMessage message, Action onPressedYes) =>
        kernel.Popup.RequestPlayInDialog(title, message, com.popup.Dialog.Options.None, onPressedYes, null);
}
