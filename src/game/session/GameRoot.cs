using com.tessarunvald;
using com.tessarunvald.command;
using kx.core;
using rna.tessarunvald;
using Zarvo.Engine;
using Modes = rna.tessarunvald.GameplayParameter.Modes;
using TurnCommand = multiplay.matchmake.replication.network.simulation.Command;

namespace cinematic;

/// <summary>
/// The root of a game. It turns the session into a parameter, builds the components of its mode in a fixed order, and then runs
/// as many turns in each frame as the play rate grants. Its host scene drives it.
/// </summary>
public partial class Tessarunvald : COM
{
    readonly List<ITurnbase> turnbase_coms_ = [];
    readonly List<IDispatchTurnbaseCommand> dispatch_turnbase_command_coms_ = [];
    Camera? camera_;
    bool first_setup_camera_;
    Set? coms_;
    Subject? subject_;
    Node? root_;
    com.tessarunvald.game.Player? game_player_;
    GameplayParameter? gameplay_parameter_;
    state.ingame.GamePlay? state_gameplay_;
    Modes mode_ = Modes.Game;

    /// <summary>The game is over, and the host may leave.</summary>
    public event Action? QuitGameEvent;
    /// <summary>The game cannot go on: its room is lost, or the play before a retry could not be stored.</summary>
    public event Action? FatalErrorEvent;

    /// <summary>The command bus of the game; null before its start and after its end.</summary>
    public Subject? subject => subject_;

    public bool SetupWithGamePlay(state.ingame.GamePlay? gameplay) => (state_gameplay_ = gameplay) != null;
    public bool SetStateGameplay(state.ingame.GamePlay? gameplay) => SetupWithGamePlay(gameplay);
    /// <summary>Sets a finished parameter, which the game then uses instead of the session.</summary>
    public bool SetupWithGameParameter(GameplayParameter? parameter) => (gameplay_parameter_ = parameter) != null;
    public bool SetGameParameter(GameplayParameter? parameter) => SetupWithGameParameter(parameter);

    /// <summary>Makes this camera the one that draws the HUD, over the picture of the game's own.</summary>
    public bool SetCamera(Camera? camera)
    {
        if (camera == null) return false;
        camera_ = camera;
        camera.Node.Layer = gpu.Layers.ui;
        camera.Background = default;
        camera.Clear = CameraClear.Depth;
        camera.LayerMask = 1 << gpu.Layers.ui;
        camera.Depth = 1;
        camera.IsParallel = false;
        camera.Near = 1;
        camera.Far = 100;
        camera.FieldOfView = 45;
        return true;
    }

    public bool SetMode(Modes modes)
    {
        mode_ = modes;
        return true;
    }

    /// <summary>The component under a key; null when the game has none of that class.</summary>
    public T? Find<T>(COMs key) where T : COM => coms_ != null && coms_.TryGet<T>(key, out var found) ? found : null;

    /// <summary>Starts the game again with the same components and everything that is loaded.</summary>
    public override bool Retry()
    {
        if (!IsInitialized() || Fsm is not { } fsm) return false;
        if (fsm.IsInitialized()) subject_!.OnDispatchCommand(new ModeSelection(Modes.Game));
        return true;
    }

    /// <summary>Closes a hint, or hands the back key to the pause button; false while there is neither.</summary>
    public bool PlayBackKey()
    {
        if (Find<com.tessarunvald.ui.game.Hint>(COMs.UIGameHint)?.PlayBackKey() == true) return true;
        var pause = Find<com.tessarunvald.ui.game.hud00.Pause>(COMs.UIGameHUD00Pause);
        if (!IsInitialized() || pause?.IsInitialized() != true) return false;
        pause.NotifyPlayBackKey();
        return true;
    }

    public override void NotifyLowMemoryWarning()
    {
        if (IsInitialized()) coms_?.NotifyLowMemoryWarning();
    }

    public void NotifyBeforePlayTutorial()
    {
        Find<com.tessarunvald.game.Tutorial>(COMs.GameTutorial)?.NotifyBeforePlayTutorial();
        Find<com.tessarunvald.ui.game.hud01.SupportGadgetsFinger>(COMs.UIGameHUD01SupportGadgetsFinger)?.NotifyBeforePlayTutorial();
    }

    public void NotifyPlayExample() => Find<com.tessarunvald.ui.replay.Player>(COMs.UIReplayPlayer)?.NotifyPlayExample();
    public void NotifyEnableUserPlay() => Find<com.tessarunvald.game.Continue>(COMs.GameContinue)?.NotifyEnableUserPlay();

    public bool IsRejoin(out bool rejoin)
    {
        rejoin = false;
        return Turnbase?.IsRejoin(out rejoin) ?? false;
    }

    public void StepSimulateCount() => game_player_?.StepSimulateCount();

    /// <summary>The number of turns in this frame.</summary>
    public bool GetPlaySimulateCount(out int count)
    {
        count = 0;
        return game_player_?.GetSimulateCount(out count) ?? false;
    }

    /// <summary>Runs every component once, whatever the play rate: the start needs that while no turn is simulated.</summary>
    public void COMForceProcess()
    {
        const double kStep = 1.0 / Time.Rate;
        coms_?.Process(kStep);
        coms_?.TurnbaseIndependentUpdate(kStep);
        coms_?.RealtimeUpdate(kStep);
        coms_?.FixedUpdate(kStep);
        coms_?.TurnbaseIndependentLateUpdate(kStep);
        coms_?.LateUpdate(kStep);
    }

    public void COMTurnbaseIndependentUpdate(double time_step) => coms_?.TurnbaseIndependentUpdate(time_step);
    public void COMUpdateScreenOrientation(ScreenOrientation previous, ScreenOrientation current) => coms_?.UpdateScreenRotate(previous, current);

    // The components do these things themselves, by command.
    public bool PlayGame() => IsInitialized();
    public bool PauseGame() => IsInitialized();
    public bool ResumeGame() => IsInitialized();
    public bool SetPlaySpeed(int speed) => IsInitialized();
    public bool PauseCamera() => IsInitialized();
    public bool ResumeCamera() => IsInitialized();
    public bool Retire() => IsInitialized();

    protected override void Shutdown()
    {
        kernel.Global.statesystem?.ingame_gameplay.Term();
        Display.UpdateScreenOrientationEvent -= COMUpdateScreenOrientation;
        Display.SetScreenOrientationPortrait();
        // The camera belongs to the scene, and must not go down with a node of the game.
        if (camera_?.Node is { } camera_node && camera_node.Exists())
        {
            World.Add(camera_node).Layer = gpu.Layers.defaultlayer;
            camera_.Depth = 0;
            camera_.Clear = CameraClear.Colour;
        }
        kernel.UniqueCamera.SetLayer(gpu.Layers.defaultlayers);
        turnbase_coms_.Clear();
        dispatch_turnbase_command_coms_.Clear();
        coms_?.Terminate();
        subject_?.Terminate();
        DisposeGameObject(root_);
        camera_ = null;
        coms_ = null;
        subject_ = null;
        root_ = null;
        game_player_ = null;
        gameplay_parameter_ = null;
    }

    com.tessarunvald.game.FSM? Fsm => Find<com.tessarunvald.game.FSM>(COMs.GameFSM);
    com.tessarunvald.game.Turnbase? Turnbase => Find<com.tessarunvald.game.Turnbase>(COMs.GameTurnbase);

    void OnAddCOM(COM com)
    {
        subject_!.NotifyAddObserver(coms_, com);
        if (com is ITurnbase stepped) turnbase_coms_.Add(stepped);
        if (com is IDispatchTurnbaseCommand listener) dispatch_turnbase_command_coms_.Add(listener);
    }

    void OnDispatchCommands(TurnCommand? command)
    {
        if (command == null) return;
        // The game knows its users by 32 bits; a longer id would pass for another user's.
        if (command.userid != (int)command.userid)
        {
            kx.Log.Error(dna.LogChannel.kCOM, $"A turn command of the unknown user {command.userid} was refused");
            return;
        }
        foreach (var listener in dispatch_turnbase_command_coms_) listener.OnDispatchCommands(command);
    }

    void OnUpdateProcess(double time_step)
    {
        foreach (var stepped in turnbase_coms_) stepped.OnStepTurn(time_step);
    }

    bool COMRealtimeProcess(double time_step, out bool completed)
    {
        Display.ProcessScreenOrientationEvent();
        game_player_?.DoProcess();
        coms_?.TurnbaseIndependentUpdate(time_step);
        StepSimulateCount();
        GetPlaySimulateCount(out var turns);
        for (var i = 0; i < turns; i++)
        {
            coms_?.Process(time_step);
            Turnbase?.RealtimeUpdate(time_step);
        }
        return completed = true;
    }

    bool FirstSetupCameraPhase(double time_step, out bool completed)
    {
        if (camera_ != null && !first_setup_camera_)
        {
            camera_.Clear = CameraClear.Depth;
            first_setup_camera_ = true;
        }
        return completed = true;
    }

    bool UpdateDevelopGameplayParameterPhase(double time_step, out bool completed)
    {
        if (gameplay_parameter_?.database.gameplay is { } table) gameplay_parameter_.simulation.speed = table.game_speed;
        return completed = true;
    }

    bool COMFixedProcess(double time_step, out bool completed)
    {
        coms_?.TurnbaseIndependentFixedUpdate(time_step);
        GetPlaySimulateCount(out var turns);
        for (var i = 0; i < turns; i++) coms_?.FixedUpdate(time_step);
        return completed = true;
    }

    bool COMLateProcess(double time_step, out bool completed)
    {
        coms_?.TurnbaseIndependentLateUpdate(time_step);
        GetPlaySimulateCount(out var turns);
        for (var i = 0; i < turns; i++) coms_?.LateUpdate(time_step);
        return completed = true;
    }
}
