using kernel;

/// <summary>
/// Fixes three orders: in which the managers are created, in which they run within a frame, and in which they are released. Those
/// that need a session are created by <see cref="scene.Startup"/>.
/// </summary>
public class ApplicationEntryPoint : kx.platform.ApplicationEntryPoint
{
    const int kMaxResourceObject = 512;

    public ApplicationEntryPoint() => kx.core.Display.InitScreenOrientation();

    /// <summary>Asks for the scene that follows the start-up; null leads to the logo.</summary>
    public Action? RequestFirstScene { get; init; }
    /// <summary>Lets the player pass as one who has seen every tutorial.</summary>
    public bool SkipsTutorials { get; init; }

    public bool IsInitialized() => Global.scenemanager?.IsInitialized() ?? false;

    protected override bool DoSetup()
    {
        Morsk.Assert(Global.entrypoint == null, "Do already initialized");
        if (!(gpu.Layers.Init()
            && kx.resource.Manager.CreateResourceManager(kMaxResourceObject)
            && CreateFileSystem()
            && CreateMultiplayer()
            && CreateSoundManager()
            && CreateSceneManager())) return false;
        Global.entrypoint = this;
        return true;
    }

    protected override void Process(float delta_time)
    {
        kx.resource.Manager.GetInstance()?.Process();
        SceneManager.Process(delta_time);
        if (!IsInitialized()) return;
        Global.multiplayer?.Process();
        COM.Process();
        Global.file?.Update();
        kernel.State.Process();
        ASM.Process();
        Fade.Process();
    }

    protected override void FixedProcess(float delta_time)
    {
        if (!IsInitialized()) return;
        SceneManager.FixedProcess(delta_time);
        COM.FixedProcess();
        ASM.FixedProcess();
    }

    protected override void LateProcess()
    {
        if (!IsInitialized()) return;
        COM.LateProcess();
        SceneManager.LateProcess();
        ASM.Process();
        ASM.LateProcess();
    }

    /// <summary>Releases what exists, so it may follow a failed set-up or another shutdown. Exceptions are thrown after the last step.</summary>
    protected override void DoShutdown()
    {
        List<Exception> failures = [];
        // First, because a game that ends leaves its room, and who leaves a battle has lost it.
        Release(() => Global.multiplayer?.Term());
        Release(SceneManager.ApplicationShutdown);
        Global.scenemanager = null;
        Release(Fade.DisposeActiveManager);
        Release(ASM.DisposeActiveManager);
        kx.frontend.gui.System.DisposeInstance();
        Release(() => kx.gameplay.apinetwork.Manager.Dispose());
        Release(MultiplayClientWorker.DisposeClientWorker);
        Global.multiplayer = null;
        Release(kernel.State.DisposeActiveSystem);
        // After the session, whose services give their clips back.
        Global.soundmanager?.Term();
        Global.soundmanager = null;
        Release(kx.gameplay.sound.Settings.Dispose);
        Release(() => Global.file?.Shutdown());
        Global.file = null;
        database.Manager.Dispose();
        if (kx.resource.Manager.GetInstance() != null) Release(() => kx.resource.Manager.DisposeResourceManager());
        Global.entrypoint = null;
        if (failures.Count > 0) throw new AggregateException(failures);

        void Release(Action step)
        {
            try { step(); }
            catch (Exception e) { failures.Add(e); }
        }
    }

    protected override void DoDidEnterBackground()
    {
        COM.ApplicationDidEnterBackground();
        SceneManager.ApplicationDidEnterBackground();
        DataMining.Mark(com.datamining.MarkType.SuspendApplication);
    }

    protected override void DoWillEnterForeground()
    {
        COM.ApplicationWillEnterForeground();
        SceneManager.ApplicationWillEnterForeground();
        DataMining.Mark(com.datamining.MarkType.ResumeApplication);
    }

    protected override void DoNotifyPushBackKey() => SceneManager.NotifyPushBackKey();

    static bool CreateFileSystem()
    {
        var file = Global.file = new();
        if (!file.InitializeComponent()) return false;
        file.UpdateCOM();
        return true;
    }

    static bool CreateMultiplayer() => (Global.multiplayer = new()).Init(kx.multiplay.gamemanagement.Multiplayer.TNetworkMode.kUnknown);

    static bool CreateSoundManager()
    {
        kx.gameplay.sound.Settings.Init();
        return (Global.soundmanager = new()).CreateSoundManager();
    }

    static bool CreateSceneManager()
    {
        Global.scenemanager = new();
        if (!Global.scenemanager.Init()) return false;
        SceneManager.SetupSceneCreators();
        return true;
    }
}
