using scene;
using Zarvo.Engine;

namespace sample;

/// <summary>
/// The list of the developer tools, and the way back from each. Only the developer start makes it, and only it registers their scenes,
/// so a player reaches none.
/// </summary>
public sealed class DeveloperMenu : Behaviour, com.backkey.IHandler
{
    public const string kPrefabName = "work/sample/Menu/developer_menu";
    /// <summary>The empty scene in which the list and the pages stand.</summary>
    public const IDs kSceneId = IDs.kReserve0;

    const string kTitle = "Developer tools";
    const int kBackKeyPriority = 499;

    Node? page_;
    /// <summary>The scene manager of this session; a restart makes another.</summary>
    Manager? scenes_;

    public Node List { get; set; } = null!;
    public Node Bar { get; set; } = null!;
    public ConsoleView Console { get; set; } = null!;
    public Button Back { get; set; } = null!;
    public Text TitleText { get; set; } = null!;

    /// <summary>The tool that is open.</summary>
    public DeveloperTool? Current { get; private set; }

    /// <summary>Asks for the list as the first scene of a session.</summary>
    public static void Start()
    {
        Assets.LoadNow<Template>(kPrefabName).Create();
        RequestScene<DebugEmpty>(kSceneId);
    }

    public static void RequestScene<T>(IDs id) where T : kx.gameplay.scene.Scene, new()
    {
        kernel.Global.scenemanager!.AddSceneCreator<T>(id);
        kernel.SceneManager.RequestReplaceScene(id);
    }

    public void Open(DeveloperTool tool)
    {
        if (Current != null) return;
        Current = tool;
        page_ = World.Add(new Node(tool.Title));
        Console.Restart(listens: tool.HasConsole);
        tool.Open(page_);
    }

    /// <summary>Goes back to the list. Its scene is loaded anew, which closes popups and resets the camera.</summary>
    public void Close()
    {
        EndTool();
        kernel.SceneManager.RequestReplaceScene(kSceneId);
    }

    public int GetBackKeyHandlerPriority() => kBackKeyPriority;

    public bool HandleBackKey(out bool handled)
    {
        handled = Current != null;
        if (handled) Close();
        return true;
    }

    protected override void OnStarted()
    {
        scenes_ = kernel.Global.scenemanager;
        if (scenes_ == null) return;
        kernel.DebugMenu.SetObject(Node);
        scenes_.AddBackkeyHandler(this);
        Back.Clicked += Close;
        foreach (var tool in DeveloperTool.All) List.FindAny<Button>(tool.Title).Clicked += () => Open(tool);
    }

    protected override void Update()
    {
        if (scenes_ == null) return;
        if (scenes_ != kernel.Global.scenemanager)
        {
            Node.Destroy();
            return;
        }
        // A tool may lead into the game.
        if (Current != null && scenes_.active_scene_id != kSceneId && scenes_.active_scene_id != Current.SceneId) EndTool();

        // The tools are drawn above the game's popups, so they make way for them.
        var isCovered = kernel.Popup.HasOpenPopup || DebugPopup.IsOpen;
        List.Active = !isCovered && Current == null && scenes_.IsIdle && scenes_.active_scene_id == kSceneId;
        Bar.Active = !isCovered && (List.Active || Current != null);
        Console.Node.Active = !isCovered && Current is { HasConsole: true };
        Back.Node.Active = Current != null;
        TitleText.Content = Current?.Title ?? kTitle;
        if (page_ != null && page_.TryGet<DebugBehaviourBase>(out var page)) page.SetActive(!isCovered);
    }

    protected override void OnDestroyed()
    {
        EndTool();
        if (kernel.Global.debug_menu == Node) kernel.DebugMenu.SetObject(null);
    }

    void EndTool()
    {
        Console.Restart(listens: false);
        page_?.Destroy();
        Current = null;
        page_ = null;
    }
}
