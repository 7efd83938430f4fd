using scene;
using Zarvo.Engine;

namespace sample;

/// <summary>A row of the developer menu: a behaviour that is shown as a page, or a scene of its own.</summary>
/// <param name="Icon">The name of a Phosphor icon.</param>
/// <param name="Open">Gets the node that lives until the developer goes back.</param>
public sealed record DeveloperTool(string Title, string Icon, IDs SceneId, Action<Node> Open)
{
    public static readonly DeveloperTool[] All =
    [
        Scene<ASMEditor>("Animation editor", "film-slate", IDs.kASMEditor),
        Page<debug.DebugAids>("Debug aids", "bug"),
        Page<apitest.OneApiTestCreator>("Endpoints", "plugs"),
        Page<apitest.ApiTestCreator>("Client flows", "flow-arrow"),
        Page<BackupUserCreator>("Backup users", "user-switch"),
        Page<matchingtest.MatchingTest>("Matching", "sword"),
        Page<sampleAB.AssetBundleTestCreator>("Bundles", "package"),
        Page<debugstagedownload.DebugStageDownloadCreator>("Stage download", "download-simple"),
        Page<TutorialTestCreator>("Tutorials", "student"),
        Page<SmallTools>("Small tools", "toolbox"),
        Page<SampleDebugSelectNewInGameAbilityAndItem>("Ability and item", "lightning", hasConsole: false),
        Page<soundtest.SoundTestCreator>("Sound", "speaker-high"),
        Page<NativeMovieCreator>("Movies", "film-strip"),
        Page<stagepreview.SampleStagePreviewMain>("Stage previews", "golf", hasConsole: false),
        Page<charactericon.SampleCharacterIconMain>("Character icons", "smiley", hasConsole: false),
        Page<particle2d.SampleParticle2DMain>("Particles", "sparkle", hasConsole: false),
        Page<particle2devent.SampleParticle2DEventMain>("Particle events", "shooting-star", hasConsole: false),
        Page<scroll.SampleScrollMain>("Recycled lists", "list-numbers", hasConsole: false),
        Page<popup.SamplePopupMain>("Canvas popup", "app-window", hasConsole: false),
        Scene<DebugPop>("Popup manager", "browsers", IDs.kDebugPop),
        Page<TestMain>("Off-screen picture", "cube"),
        Page<SampleWebviewMain>("Web view", "globe"),
        Page<SampleEmptySceneMain>("Empty scene", "square"),
    ];

    /// <summary>Whether the last lines of the log are shown below it.</summary>
    public bool HasConsole { get; init; }

    static DeveloperTool Scene<T>(string title, string icon, IDs id) where T : kx.gameplay.scene.Scene, new() =>
        new(title, icon, id, _ => DeveloperMenu.RequestScene<T>(id));

    static DeveloperTool Page<T>(string title, string icon, bool hasConsole = true) where T : Behaviour, new() =>
        new(title, icon, DeveloperMenu.kSceneId, page => page.Add<T>()) { HasConsole = hasConsole };
}
