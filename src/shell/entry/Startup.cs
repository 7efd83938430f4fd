using System.Runtime.CompilerServices;
using kernel;

namespace scene;

/// <summary>The first scene. It shows nothing: it creates the services of a session, one after the other, and asks for the logo.</summary>
public class Startup : Scene
{
    com.ingame.Database? _database;
    /// <summary>Whether the tables of the game could be loaded; null while they load.</summary>
    bool? _isDatabaseLoaded;
    bool _requestReplaceScene;

    public override bool IsSupportedBackKey() => false;

    protected override bool SetupPhase()
    {
        Phase[] phases =
        [
            Once(InitializeStateSystem),
            Once(InitializeApiNetwork),
            Once(kx.frontend.gui.System.CreateInstance),
            Once(InitializeASMManager),
            Once(InitializeFadeManager),
            Once(InitializeCOM),
            WaitInitializedCOMPhase,
            Once(() => _requestReplaceScene = Global.scenemanager?.InitSubSystem() ?? false),
            WaitForSetupScenePhase,
            Once(() => DataMining.Mark(com.datamining.MarkType.LaunchedApplication)),
        ];
        return phases.All(phase => AddPhase(PhaseCategories.Initialize, phase)) && AddPhase(PhaseCategories.RealtimeUpdate, RequestReplaceScenePhase);
    }

    /// <summary>A phase that is done in one go. The log names the service that fails.</summary>
    static Phase Once(Func<bool> work, [CallerArgumentExpression(nameof(work))] string service = "") => (float _, out bool completed) =>
    {
        completed = work();
        if (!completed) kx.Log.Error(dna.LogChannel.kKernel, $"The program cannot start: {service} has failed");
        return completed;
    };

    static bool InitializeStateSystem() => new global::State.System() is var system && system.Init() && kernel.State.SetSystem(system);

    static bool InitializeApiNetwork()
    {
        if (!kernel.State.GetSystem(out var system)) return false;
        var requests = kx.gameplay.apinetwork.Manager.GetInstance();
        requests.SetCommonInterface(apinetwork.Common.Create(system));
        requests.OfflineMode = apinetwork.Define.ServerAddress == null;
        return true;
    }

    static bool InitializeASMManager() => new asm.Manager() is var manager && manager.Init() && ASM.SetManager(manager);

    static bool InitializeFadeManager() => new com.fade.Manager() is var manager && manager.Init() && Fade.SetManager(manager);

    bool InitializeCOM()
    {
        if (!COM.FirstSetup() || !COM.TryGetCOM(rna.GlobalCOM.Type.InGameDatabase, out _database)) return false;
        _database.FinishLoadingEvent += NotifyCompletedLoadForTessarunvaldDatabase;
        return true;
    }

    void NotifyCompletedLoadForTessarunvaldDatabase(bool result)
    {
        _database!.FinishLoadingEvent -= NotifyCompletedLoadForTessarunvaldDatabase;
        _isDatabaseLoaded = result;
    }

    bool WaitInitializedCOMPhase(float time_step, out bool completed)
    {
        _database!.UpdateCOM();
        completed = _isDatabaseLoaded == true;
        return _isDatabaseLoaded != false;
    }

    // The first change of scene may need a fade already, and the first scene a popup.
    static bool WaitForSetupScenePhase(float time_step, out bool completed)
    {
        completed = Global.scenemanager!.IsInitialized() && Global.fademanager!.IsCompletedInitialization() && Popup.IsWaiting(out _);
        return !Global.fademanager!.HasFailedFade && COM.TryGetCOM<com.hud.popup.Manager>(rna.GlobalCOM.Type.PopupManager, out var popups)
            && !popups.IsFailed();
    }

    bool RequestReplaceScenePhase(float time_step, out bool completed)
    {
        completed = true;
        if (!_requestReplaceScene) return true;
        _requestReplaceScene = false;
        if (Global.entrypoint?.RequestFirstScene is { } request) request();
        else SceneManager.RequestReplaceScene(IDs.kStartingLogo);
        return true;
    }
}
