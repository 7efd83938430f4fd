/*
 * Wires four buttons of a developer page to debug aids and shows a frame rate on it. OnStart
 * prepares the aids before it registers their listeners, OnUpdate feeds the counter one frame per
 * call, and OnTerm shuts down the safe area display and the score board's static values. A touch
 * session runs on a node of its own in the world, so OnTerm does not end it.
 */
using com.debug;
using Zarvo.Engine;

namespace debug;

/// <summary>The page of the developer menu on which the debug aids can be switched on.</summary>
public sealed class DebugAids : sample.DebugBehaviourBase
{
    public const string kPrefabName = "work/sample/DebugAids/debug_aids";

    readonly SafeAreaVisualizer safe_area_ = new();
    readonly FrameRateCounter counter_ = new();
    readonly DebugMenuContainer container_ = new();
    Text? rate_text_;

    public override string GetPrefabName() => kPrefabName;

    protected override void OnStart()
    {
        Create();
        // DestroyChildren empties the container's whole node, so the container sits apart from the
        // page's own children.
        Node.WithChildren(new Node("overlays").With(container_));
        safe_area_.InitializeComponent();
        safe_area_.UpdateCOM();
        counter_.Init();
        rate_text_ = GetTextComponent("frame_rate");
        AddListener("safe_area", () => safe_area_.PlayToggle());
        AddListener("score_board", ToggleScoreBoard);
        AddListener("resource_list", LogResourceList);
        AddListener("auto_touch", AutoTouchSession.Start);
    }

    protected override void OnUpdate()
    {
        counter_.Process();
        rate_text_?.Content = $"{counter_.frame_rate} steps a second";
    }

    protected override void OnTerm()
    {
        safe_area_.Shutdown();
        MultiplayScoreBoard.Shutdown();
    }

    static void LogResourceList()
    {
        var list = new ResourcesDatabase();
        list.Init();
        foreach (var folder in list.files!.GroupBy(file => file.Split('/')[0]))
        {
            // The lookup takes no extension: "effect/outgame/flash.asm" is asked for as
            // "effect/outgame/flash".
            var shipped = folder.Count(file => Assets.Has<Template>(Path.ChangeExtension(file, null)));
            Log.Info($"{folder.Key}: {folder.Count()} paths, {shipped} of them shipped");
        }
    }

    /// <summary>Shows an empty board for two users; no game is running that could fill it.</summary>
    void ToggleScoreBoard()
    {
        if (container_.CheckExists<MultiplayScoreBoard>())
        {
            container_.DestroyChildren();
            return;
        }
        // Each showing starts from fresh arrays, because hiding the board leaves its old values in
        // the static properties.
        MultiplayScoreBoard.Init(2);
        container_.AddChild(World.Add(new Node("score_board").With(new MultiplayScoreBoard())));
    }
}
