/*
 * Lists small tools as pairs of a caption and an operation, and OnAwake binds each pair to a
 * button. Operations that need a session go through ToolSupport.AfterLogin, the others run
 * directly. Where an operation has a result to report, its callback writes it to the log.
 */
using sample.apitest;
using Zarvo.Engine;

namespace sample;

/// <summary>A button for each tool that has no screen of its own.</summary>
public sealed class SmallTools : DebugBehaviourBase
{
    public const string kPrefabName = "work/sample/SmallTools/small_tools";

    const int kReplayStageId = 1;

    /// <summary>
    /// The array is built once, so its DatabaseTest is shared by all clicks, while an object
    /// created inside a lambda is new for each click. A download without data is logged as 0 bytes,
    /// and freeing memory does nothing unless the active scene is a DebugEmpty.
    /// </summary>
    public static readonly (string Caption, Action Operation)[] Buttons =
    [
        ("Clear the next stage", () => ToolSupport.AfterLogin(() => new SoloSyncTest().ClearNextStage(_ => { }, resultEndPrev: true))),
        ("Clear an area", () => ToolSupport.AfterLogin(() => new SoloSyncTest().ClearArea(id => Log.Info($"End ClearArea {id}")))),
        ("Publish the replay of stage 1", () => ToolSupport.AfterLogin(() =>
            new SoloSyncTest().PublishReplayDataWithSoloStageId(kReplayStageId, success => Log.Info($"Published: {success}")))),
        ("Fetch the replay of stage 1", () =>
            new SoloSyncTest().DownloadReplayData(kReplayStageId, bytes => Log.Info($"Fetched {bytes?.Length ?? 0} bytes"))),
        ("Buy every item", () => ToolSupport.AfterLogin(new ItemTest().Run)),
        ("Item table test", new DatabaseTest().Run),
        ("Raise the bundle versions", ExportAssetBundleVersion.UpdateAllVersion),
        ("Reset the bundle versions", ExportAssetBundleVersion.Reset),
        ("Warn of low memory", () => new MemoryManager().OnMemoryWarning("")),
        ("Free memory", () => (kernel.Global.scenemanager?.active_scene as scene.DebugEmpty)?.OptimizeMemory()),
        ("Debug popup", () => DebugPopup.Open("A popup that needs no manager.")),
        ("Popup with a long text", () => com.popup.debug.ScrollText.Open(string.Join('\n', apitest.ApiCatalogue.Rows.Keys))),
    ];

    public override string GetPrefabName() => kPrefabName;

    protected override void OnAwake()
    {
        Create();
        // The caption also serves as the name that AddListener gets, so the two cannot be changed
        // apart.
        foreach (var (caption, operation) in Buttons) AddListener(caption, operation);
    }

    /// <summary>
    /// The root of the debug popups is managed by DebugPopup, so it is removed here when the screen
    /// ends.
    /// </summary>
    protected override void OnTerm() => DebugPopup.DestroyRoot();
}
