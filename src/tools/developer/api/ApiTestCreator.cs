/*
 * Connects the buttons of a debug prefab to operations that run against the live session, so they
 * change the real state of the client. OnAwake builds the screen, ties each button to its method
 * by name and finds the tour id field. The longer flows are chains of callbacks in which each step
 * starts when the one before reports back. Single requests are borrowed from the ApiTest
 * components on the same screen.
 */
using System.Globalization;
using apinetwork;
using apinetwork.logic;
using kx.gameplay.language;
using sampleAB;
using Zarvo.Engine;

namespace sample.apitest;

/// <summary>The screen whose buttons run whole flows of the client: log-in, updates of tables and texts, lives.</summary>
public sealed class ApiTestCreator : DebugBehaviourBase
{
    public const string kPrefabName = "work/sample/ApiTest/LogicTest/apitest";
    public const string kOnlineButton = "ReSetOnlineButton", kOnlineLabel = "オンライン化\n一括対応";
    public const int kMaxChara = 6;

    /// <summary>
    /// Language ids run from 1 to kLanguages; both the switch and the download loop depend on that.
    /// 32400 seconds are 9 hours, added to the time in the life report.
    /// </summary>
    const int kLanguages = 2, kReportTimeZoneSeconds = 32400;

    /// <summary>Buttons that have no effect, and are shown greyed.</summary>
    public static readonly string[] IdleButtons =
    [
        "OpenPopupFromLocalDataButton", "OpenPopupFromAssetBundleDLListInLocalDataButton", "JsonFromLocalDataButton", "JsonToLocalDataButton",
        "PublishSingleReplayButton", "StageUnlockAll", "SendCoin", "SendGem", "TourPlayDataReset", "SendAllChara", "SendAllItem", "IntervalReset",
        "NumberLimitReset", "RouletteReset", "GiftDistributionReset", "TourStageUnlock",
    ];

    TextField? tourIdField_;

    /// <summary>Where downloaded texts lie.</summary>
    public static string AppDataFilePath => FolderOf("developer: downloaded texts", kx.core.Path.PathType.eTemporaryCache, "languagedata");
    /// <summary>Where the downloaded texts are copied to.</summary>
    public static string ResourceFilePath => FolderOf("developer: copied texts", kx.core.Path.PathType.ePersistentData, "copied_languagedata");

    public override string GetPrefabName() => kPrefabName;

    /// <summary>
    /// Text that is not a whole number, an empty field or a missing one leaves the tour id as it
    /// was.
    /// </summary>
    public void SetTourId()
    {
        if (int.TryParse(tourIdField_?.Content, CultureInfo.InvariantCulture, out var id)) ActiveSession.System.tour.LatestTourId = id;
    }

    /// <summary>Logs in, then fetches tables, texts and the lists of bundles anew.</summary>
    public void ReSetOnlineButton()
    {
        // Blocks a second press while the flow runs. Every way out must release the button again:
        // the failed log-in does so at once, the full run only in its last callback.
        ShowOnlineButton(isBusy: true);
        kx.gameplay.apinetwork.Manager.GetInstance().OfflineMode = false;
        // Has to precede GameStartCheck, so that the check starts from the default master version
        // and not from that of the last download.
        ActiveSession.System.serverVer.SetData(new() { masterVersion = state.ServerVersion.kDefaultVer });
        new GameStart().GameStartCheck(status =>
        {
            if (status != GameStart.GameStartStatus.eSuccess)
            {
                Log.Error("ユーザ登録&マスタDL失敗");
                ShowOnlineButton(isBusy: false);
                return;
            }
            Log.Info("ユーザ登録&マスタDL完了！");
            var texts = new LanguageUpdate();
            var language = AppText.GetLanguage();
            texts.ResetLanguageVersion(language);
            // The result is only logged: the bundle caches are cleared whether or not the texts
            // arrived.
            texts.VersionCheck(language, 0, success =>
            {
                LogMasterUpdate(success);
                AssetBundleTest.CleanCacheAll();
                AssetBundleTest.AssetBundleVersionClear(_ => ShowOnlineButton(isBusy: false));
            });
        });
    }

    /// <summary>
    /// Passes itself as the callback and so repeats until nothing is missing. A new user runs
    /// UserRegister, then UserAuth if still needed, then logs completion. The callback comes only
    /// after a success, so a failed request ends the chain without that line.
    /// </summary>
    public void RegistAndAuthCheck()
    {
        var row = ActiveSession.Auth.IsNeedRegistUser() ? "UserRegister" : ActiveSession.Auth.IsNeedAuthUser() ? "UserAuth" : null;
        if (row == null) Log.Info("ユーザ登録〜認証チェックテスト完了！");
        else Find<ApiTest>(row)?.RunApiWithCallBack(RegistAndAuthCheck);
    }

    public static void MasterUpdateCheck() => new MasterUpdate().CheckAndVersionUpMaster(2, LogMasterUpdate);
    public static void CsvFromDatabase() => database.Manager.GetInstance().SaveCsvData();
    public static void CsvToDatabase() => database.Manager.GetInstance().LoadCsvToData();
    public static void LanguageUpdateCheck() => new LanguageUpdate().VersionCheck(AppText.GetLanguage(), AppText.NewVersion, LogMasterUpdate);
    public static void UserDataUpdateCheck() => new UserDataUpdate().RequestNewUserData(success => Log.Info($"ユーザデータ更新完了!:{success}"));
    public static void LanguageUpdateAndCopy() => UpdateLanguage(1);

    /// <summary>
    /// Steps to the next language and wraps round: 1 % 2 + 1 = 2, and 2 % 2 + 1 = 1. The footer is
    /// redrawn only after a success and if it exists.
    /// </summary>
    public static void LanguageChange() => new LanguageUpdate().ChangeLanguage(AppText.GetLanguage() % kLanguages + 1, success =>
    {
        if (success && kernel.COM.TryGetCOM<com.outgame.basic.LegacyFooter>(rna.GlobalCOM.Type.OutGameLegacyFooter, out var footer))
            footer.UpdateLanguage();
        Log.Info($"言語更新完了！:{success} languageId:{AppText.GetLanguage()}");
    });

    public static void LifeFullRecover()
    {
        Log.Info("LifeFullRecover");
        var user = ActiveSession.User;
        // Subscribed before the request so that an event raised on the way is not missed. The
        // callback unsubscribes on success and failure alike; otherwise each press would add
        // another set of log lines.
        user.UserLifeEventListener += FinishLifeFullRecover;
        user.FullrecoverLife(success =>
        {
            Log.Info($"ライフ全回復完了！:{success}");
            user.UserLifeEventListener -= FinishLifeFullRecover;
        });
    }

    public static void UserLifeCheck()
    {
        Log.Info("UserLifeCheck()");
        if (kernel.Global.statesystem?.user is not { } user) return;
        user.GetLifeInfo(out var life, out var seconds);
        // A negative remainder counts as zero, so the date below is never earlier than now. With
        // 600 seconds left it lies ten minutes ahead.
        var untilFull = Math.Max(0, user.GetMaxLifeRecoverySeconds());
        var full = DateTime.UnixEpoch.AddSeconds(ActiveSession.Now + untilFull + kReportTimeZoneSeconds);
        Log.Info(string.Join('\n',
            $"UserId：{state.User.GetUserId()}", $"UserName：{user.GetUserName()}", $"FavoriteCharaId：{user.GetFavoriteCharaId()}",
            $"life : {life}", $"sec : {seconds}", $"maxLifeRecoverySeconds : {untilFull}",
            $"maxLifeRecoveryDate : {full.ToString("yyyy/MM/dd : HH:mm:ss", CultureInfo.InvariantCulture)}"));
    }

    /// <summary>Logs in first: a log-in on the way would change the order of the answers.</summary>
    public static void APINetworkManagerTest() => ToolSupport.AfterLogin(new APINetworkManagerTest().Run);

    public static void ResetOfflineData()
    {
        ActiveSession.SoloPlayData.ResetData();
        ActiveSession.User.RequestLifeUpdate();
        new rna.localdata.Tutorial().SaveData(new());
    }

    protected override void OnAwake()
    {
        Create();
        (string Button, Action Operation)[] buttons =
        [
            ("SetTourIdButton", SetTourId), (kOnlineButton, ReSetOnlineButton), ("RegistAndAuthButton", RegistAndAuthCheck),
            ("MasterUpdateButton", MasterUpdateCheck), ("CsvFromDatabaseButton", CsvFromDatabase), ("CsvToDatabaseButton", CsvToDatabase),
            ("LanguageUpdateButton", LanguageUpdateCheck), ("LanguageChangeButton", LanguageChange), ("UserDataUpdateButton", UserDataUpdateCheck),
            ("UserLifeFullRecoverButton", LifeFullRecover), ("UserLifeCheckButton", UserLifeCheck),
            ("APINetworkManagerTestButton", APINetworkManagerTest), ("ResetOfflineDataButton", ResetOfflineData),
            ("LanguageUpdateAndCopy", LanguageUpdateAndCopy),
        ];
        foreach (var (button, operation) in buttons) AddListener(button, operation);
        tourIdField_ = Find<TextField>("tourIdField");
    }

    protected override void OnTerm() => kernel.Global.statesystem?.single.ClearData();

    static void LogMasterUpdate(bool success) => Log.Info($"マスタ更新完了！:{success}");

    static void FinishLifeFullRecover(int life, int seconds)
    {
        Log.Info("FinishLifeFullRecover");
        Log.Info($"life : {life} seconds : {seconds}");
    }

    /// <summary>Downloads this language and those after it, then copies all texts.</summary>
    static void UpdateLanguage(int languageId)
    {
        // Downloads one language at a time: 1, then 2, and 3 exceeds kLanguages and leads to the
        // copying. The outcome of a download is ignored, so whatever lies in the folder is copied.
        if (languageId <= kLanguages)
        {
            new LanguageUpdate().UpdateLanguageFile(languageId, _ => UpdateLanguage(languageId + 1));
            return;
        }
        var files = new kx.core.directory.LocalStorage();
        // If the folder cannot be opened or listed, the list is empty and the log reports 0 files.
        var names = files.Open(AppDataFilePath) && files.GetCurrentEntries(out var entries) ? entries : [];
        foreach (var name in names.Select(name => Path.GetFileName(name)))
            FileUtility.SaveFile(File.ReadAllBytes(Path.Combine(AppDataFilePath, name)), Path.Combine(ResourceFilePath, name));
        Log.Info($"Copied {names.Length} files to {ResourceFilePath}");
    }

    /// <summary>
    /// A folder from the settings is used as it stands; a null or empty setting falls back to the
    /// usual name. That name is appended without a separator, so the root path has to end with one.
    /// </summary>
    static string FolderOf(string setting, kx.core.Path.PathType root, string usual) =>
        kx.core.Settings.Get(setting) is { Length: > 0 } folder ? folder : kx.core.Path.GetRootPath(root) + usual;

    /// <summary>
    /// Does nothing if the button is absent. The label is the first Text under the button, which
    /// must have at least one, or the index throws.
    /// </summary>
    void ShowOnlineButton(bool isBusy)
    {
        if (Find<Button>(kOnlineButton) is not { } button) return;
        button.Interactable = !isBusy;
        button.Node.All<Text>()[0].Content = isBusy ? "処理中…" : kOnlineLabel;
    }
}
