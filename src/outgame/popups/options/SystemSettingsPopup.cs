/*
 * Edits the device settings and leads on to profile, language and bulk download. Slider and toggle
 * handlers change the one systemSettings object, which TermContent saves. The download path runs
 * through static methods: OnDownloadData checks for missing data under a loading cover, a yes
 * opens the progress popup, and OnDownLoadComplete closes that and tells the outcome.
 */
using com.applicationtext;
using com.gui;
using downloader;
using kx.gameplay.language;
using view.popup.option;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;
using static kx.gameplay.language.MessageDefine.TypeDefine;
using static kx.gameplay.language.MessageDefine.TypeCommon;

namespace com.popup.option;

/// <summary>The settings of this device. Changes act at once, and are saved when the popup is gone, however it was closed.</summary>
public sealed class SystemSettings() : ViewContent<PopupConfigView>(PrefabName)
{
    public const string PrefabName = "ui/popup/content/option/content_config";

    /// <summary>At the end of the program the session is gone before the popup.</summary>
    readonly state.SystemSettings store = apinetwork.ActiveSession.System.systemSettings;
    readonly dna.localdata.SystemSettings systemSettings = apinetwork.ActiveSession.System.systemSettings.Load();

    /// <summary>
    /// Brings the toggle's animation in line with the loaded setting, as a later tap does through
    /// the same method.
    /// </summary>
    public override void NotifyCompletedLoadContent() => ReflectPushNotiSettings();

    protected override void InitializeView(PopupConfigView view)
    {
        view.PopupCommonLbtn.Clicked += () => ProfileSettings.Open(isTutorial: false);
        view.PopupCommonRbtn.Clicked += OnDownloadData;
        view.PopupPushToggleBtn.Clicked += OnLocalPushSettingTap;
        view.BtnLanguage.Clicked += language.List.Open;
        view.NotificationRoot.Active = kx.notification.LocalPush.Instance.IsVisible;
        // With an empty download list there is nothing to fetch, so the button is hidden.
        view.PopupCommonRbtn.Node.Active = DLList.GetDict().Count > 0;
        Bind(view.BGMBase, systemSettings.bgmVolume, ChangeBGMVolume);
        Bind(view.SeBase, systemSettings.seVolume, ChangeSEVolume);
        view.ObjLanguage.All<ApplicationText>()[0].SetTextId(e_Language, AppText.GetLanguage());
    }

    protected override void TermContent() => store.Save(systemSettings);

    static void Bind(Node holder, float value, Action<float> onChanged)
    {
        var slider = holder.All<Slider>()[0];
        // The value is set before the handler is attached, so showing the stored volume does not
        // count as a change by the player.
        slider.Value = value;
        slider.Changed += onChanged;
    }

    void ChangeBGMVolume(float value)
    {
        systemSettings.bgmVolume = value;
        // The new volume is kept in the settings even when there is no sound manager to apply it
        // to.
        kernel.Global.soundmanager?.BGM.ChangeMasterVolume(value);
    }

    void ChangeSEVolume(float value)
    {
        systemSettings.seVolume = value;
        kernel.Global.soundmanager?.SE.ChangeMasterVolume(value);
    }

    void OnLocalPushSettingTap()
    {
        systemSettings.isActiveLocalPush = !systemSettings.isActiveLocalPush;
        ReflectPushNotiSettings();
        // The tap opens no popup, so the handler itself resets the buttons.
        kernel.SceneManager.ResetButtonControl();
    }

    void ReflectPushNotiSettings() => _view.NotificationBtnRoot.Trigger(systemSettings.isActiveLocalPush ? "ui_in" : "ui_out");

    static void OnDownloadData()
    {
        // One loader serves the whole path: Check looks for missing data, and the same instance is
        // passed on to the download.
        var loader = new AssetBundleAllLoad();
        // The question or message opens from the callback of Hide, so that it does not come up
        // under the cover.
        LoadingCover.Show(() => loader.Check(isMissing => LoadingCover.Hide(() =>
        {
            if (!isMissing) PopupOpener.Tell(TypeOption.e_DataDLDialogTitle, TypeOption.e_DataDLDialogText3);
            else PopupOpener.Ask(
                TypeOption.e_Option_DataDL_Title, TypeOption.e_Option_DataDL_Message, e_YesBtn, () =>
                    ShowBulkDownloadPopup(loader), e_NoBtn);
        })));
    }

    static void ShowBulkDownloadPopup(AssetBundleAllLoad loader) =>
        PopupOpener.Cute<COMPopupBulkLoad>(TypeOption.e_Option_DataDL_Title, null, PopupOpener.Cancel, (_, progress) =>
        {
            // The back key is turned off before the download starts; the cancel button remains.
            progress.SetSupportBackKey(false);
            progress.StartDownload(loader, isError => OnDownLoadComplete(progress, isError));
        });

    static void OnDownLoadComplete(COMPopupBulkLoad progress, bool isError)
    {
        kernel.Popup.RequestPlayOut(progress);
        if (isError) PopupOpener.Tell(TypeError.e_ErrorTitle, TypeError.e_ErrorText);
        else PopupOpener.Tell(TypeOption.e_DataDLFinishTitle, TypeOption.e_DataDLFinishText);
    }
}
