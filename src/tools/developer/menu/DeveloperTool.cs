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
        Scene<DebugEmpty>("Empty scene", "square", IDs.kReserve1),
    ];

    /// <summary>Whether the last lines of the log are shown below it.</summary>
    public bool HasConsole { get; init; }

    static DeveloperTool Scene<T>(string title, string icon, IDs id) where T : kx.gameplay.scene.Scene, new() =>
        new(title, icon, id, _ => DeveloperMenu.RequestScene<T>(id));

    public static DeveloperTool Page<T>(string title, string icon, bool hasConsole = true) where T : Behaviour, new() =>
        new(title, icon, DeveloperMenu.kSceneId, page => page.Add<T>()) { HasConsole = hasConsole };
}
