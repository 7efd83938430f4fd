using System.Collections;
using downloader;
using sample;
using Zarvo.Engine;

namespace sampleAB;

/// <summary>Clears, loads and checks the downloadable bundles.</summary>
public sealed class AssetBundleTest : Behaviour
{
    public const string kUploadAssetBundleButtonName = "UploadAssetBundleButton", kUploadAllAssetBundleButtonName = "UploadAllAssetBundleButton";
    public const string kUploadHistoryAssetBundleButtonName = "UploadAssetBundleHistoryButton";
    public const string kProgressTextName = "AssetBundleProgressText", kLoadAllLabel = "AssetBundle\nを全てロードする";
    public const string kPrefab1 = "prefab/abtest", kPrefab2 = "prefab/abtest2";

    static readonly string[] kGroups = ["level", "model", "sound", "texture", "ui"];

    Node? prefab1Obj_, prefab2Obj_;
    DLObject? dlObj2_;
    Text text_ = null!;
    AssetBundleAllLoad? all_load_;

    (string Name, Action Operation)[] UploadButtons =>
    [
        (kUploadAssetBundleButtonName, UploadAssetBundle), (kUploadAllAssetBundleButtonName, UploadAllAssetBundle),
        (kUploadHistoryAssetBundleButtonName, UploadAssetBundleFromHistory),
    ];

    /// <summary>Stands in for the server's list of versions.</summary>
    public static Dictionary<string, AssetBundleGroupInfo> GetListNameDictionary() =>
        kGroups.ToDictionary(group => group, group => new AssetBundleGroupInfo { path = group, version = 1 });

    /// <summary>Forgets the versions on this device and fetches the lists of all groups from the development storage.</summary>
    public static void AssetBundleVersionClear(Action<bool>? onDone)
    {
        var resources = kx.resource.Manager.GetInstance()!;
        resources.ResetResourceVersion();
        // The game's server has no bundles. The path holds until the lists are here: any answer of the server asks for those that are missing.
        var usual = kx.core.Path.ResourcePath;
        var storage = ToolSupport.StorageAddress;
        kx.core.Path.ResourcePath = storage;
        resources.CheckAndDLResourceVersion(GetListNameDictionary(), success =>
        {
            if (usual != storage) kx.core.Path.ResourcePath = usual;
            onDone?.Invoke(success);
        });
    }

    public static void CleanCacheAll() => DLObject.CleanCacheAll();
    public static void CacheClear() => CleanCacheAll();
    public static void VersionClear() => AssetBundleVersionClear(null);

    public void Prefab1Test() => prefab1Obj_ = ToggleObject(prefab1Obj_, kPrefab1, (loader, copy) =>
    {
        prefab1Obj_ = copy;
        loader.Term();
    });

    public void Prefab2Test() => prefab2Obj_ = ToggleObject(prefab2Obj_, kPrefab2, (loader, copy) =>
    {
        prefab2Obj_ = copy;
        if (dlObj2_ == null) dlObj2_ = loader;
        else loader.Term();
    });

    public void Prefab2Unload()
    {
        dlObj2_?.Term();
        dlObj2_ = null;
    }

    public void UploadAssetBundle() => Upload(kUploadAssetBundleButtonName, new AssetBundleUpload().UploadAssetBundle);
    public void UploadAllAssetBundle() => Upload(kUploadAllAssetBundleButtonName, new AssetBundleUpload().UploadAllAssetBundle);
    public void UploadAssetBundleFromHistory() => Upload(kUploadHistoryAssetBundleButtonName, new AssetBundleUpload().UploadAssetBundleFromHistory);

    public void LoadAllAssetBundle()
    {
        if (all_load_ is not { is_load_: true }) (all_load_ = new()).Load(_ => text_.Content = kLoadAllLabel);
    }

    /// <summary>Looks for each known bundle in the storage, and writes the outcome to "validation.txt".</summary>
    public static void CheckGroupList()
    {
        var validator = Singleton<CloudStrageValidator>.instance;
        // Without this the validator would serve only the first check.
        validator.Shutdown();
        validator.CompletedInitializedEvent += Report;
        validator.GetCloudStrageFiles(apinetwork.enums.BaseUrlType.eGcsResource, "assetbundle/ios");
    }

    protected override void OnCreated()
    {
        text_ = Node.FindAny<Text>(kProgressTextName);
        Node.BindButtons(CacheClear, VersionClear, Prefab1Test, Prefab2Test, Prefab2Unload, LoadAllAssetBundle, CheckGroupList);
        foreach (var (name, operation) in UploadButtons) Node.FindAny<Button>(name).Clicked += operation;
    }

    protected override void Update()
    {
        if (all_load_ is { is_load_: true }) text_.Content = $"{all_load_.downloaded_num_} / {all_load_.asset_bundle_total_num_}";
    }

    protected override void OnDestroyed()
    {
        all_load_?.Stop();
        Prefab2Unload();
    }

    static void Report(bool success, CloudStrageValidator validator)
    {
        var report = "";
        foreach (var name in DLList.GetDict().Keys)
        {
            var line = !validator.Contains(name, out var exists, out var path) ? $"{name} の呼び出しに失敗しました!"
                : exists ? $"{name} は、GCS上に存在します! ({path})" : $"{name} は、GCS上に存在しません!";
            if (exists) Log.Info(line);
            else Log.Error(line);
            report += line + "\n";
        }
        Log.Info($"Checked {DLList.GetDict().Count} bundles.");
        OutputText.Write("validation.txt", report);
    }

    /// <summary>Destroys the object, or starts to load it when there is none. Either way there is none afterwards.</summary>
    Node? ToggleObject(Node? shown, string path, Action<DLObject, Node?> onLoaded)
    {
        if (shown != null) shown.Destroy();
        else EngineContext.instance.GetBehaviour().Run(Load());
        return null;

        IEnumerator Load()
        {
            var loader = DLObject.LoadResource<Template>(path);
            do yield return null;
            while (!loader.isDone);
            if (this.Exists()) onLoaded(loader, (loader.asset as Template)?.Create(Node));
            else loader.Term();
        }
    }

    void Upload(string buttonName, Action<Action> start)
    {
        var label = Node.FindAny<Node>(buttonName).All<Text>()[0];
        var caption = label.Content;
        Show("アップロード中...", interactable: false);
        start(() => Show(caption, interactable: true));

        void Show(string text, bool interactable)
        {
            label.Content = text;
            foreach (var (name, _) in UploadButtons) Node.FindAny<Button>(name).Interactable = interactable;
        }
    }
}
