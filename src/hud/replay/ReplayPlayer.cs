/*
 * Builds the replay's interface from one canvas and joins its parts to the game. The setup drives
 * the legacy components until they run, loads the canvas, and gives it to the controls and the
 * balloon together with the turn manager and the converted commands. Subscribe then links the
 * parts' events to the events of this class, and In shows the controls. From then on the update
 * drives only act_control_, which moves the bar.
 */
using com.ingame.replay;
using com.ingame.replay.hud;
using Vec2 = Zarvo.Engine.Vec2;
using Node = Zarvo.Engine.Node;
using Turnbase = com.tessarunvald.game.Turnbase;

namespace com.tessarunvald.ui.replay;

/// <summary>Puts the controls of a replay over the game, feeds them the replay's commands, and passes on what the player does with them.</summary>
public sealed class Player : HudCOM
{
    /// <summary>Above the game's own HUD, whose pause button the close button covers.</summary>
    const int kSortingOrder = 10;

    readonly resource.Set<Resources> resources_ = new();
    readonly com.hud.Canvas hud_canvas_ = new();
    readonly Control hud_control_ = new();
    readonly CommandConverter command_converter_ = new();
    readonly act.ingame.replay.hud.Controls act_control_ = new();
    // Components of the kind that the menus have: no registry drives them, so this one does.
    readonly com.Component[] legacy_coms_;
    Turnbase game_turnbase_ = null!;
    ShotInfoBallon shot_info_balloon_ = null!;

    public Player() => legacy_coms_ = [hud_canvas_, hud_control_, act_control_, command_converter_];

    enum Resources { Canvas }

    public event Action? PlayEvent, PauseEvent, ResumeEvent, CloseEvent, ShareScreenEvent, ResetCameraEvent;
    public event Action<double>? ChangeRateEvent;
    public event Action<int>? ChangeSeekStatusEvent;

    public bool In() => IsInitialized() && act_control_.PlayAppear();
    /// <summary>
    /// The position is not used: the controls have their place in the canvas.
    /// </summary>
    public bool In(Vec2 position) => In();

    /// <summary>Does nothing: the controls hide by themselves, shortly before the replay ends.</summary>
    public bool Out() => true;

    public void NotifyStartAiming() => act_control_.UnlockPlaySpeed();
    public void NotifyRequestPlayReplayCamera() => hud_control_.DisplayCameraEvent(true);
    public void NotifyRequestResetReplayCamera() => hud_control_.DisplayCameraEvent(false);
    public void NotifyPlayExample() => SetEnableShareButton(false);
    public void SetEnableShareButton(bool enabled) => hud_control_.SetEnableShareButton(enabled);

    public override bool InitialState()
    {
        // Reaches the Control only once act_control_ has been given it; before that, the Control's
        // own flag, which starts as locked, has the same effect. NotifyStartAiming unlocks it.
        act_control_.LockPlaySpeed();
        return true;
    }

    protected override bool SetupPhase() =>
        AddWait(FindNeighbours)
            && AddLoad(resources_, () => Request<Resources, Node>(resources_, Resources.Canvas, "ui/tessarunvald/replay/ingame_replay")) &&
        AddSetup(CreateControls, Subscribe) && AddUpdate(PhaseCategories.RealtimeUpdate, _ => act_control_.Update());

    protected override void Shutdown()
    {
        foreach (var part in legacy_coms_) part.Shutdown();
        resources_.Term();
    }

    bool FindNeighbours()
    {
        // Called here because these parts must reach the Process condition before CreateControls
        // uses them.
        foreach (var part in legacy_coms_) part.UpdateCOM();
        if (!Array.TrueForAll(legacy_coms_, part => part.condition == com.Component.Conditions.Process)) return false;
        game_turnbase_ = Ready<Turnbase>(COMs.GameTurnbase)!;
        // The balloon is only fetched, not required to be initialised: its own setup waits for the
        // canvas that CreateControls hands it, so each would wait for the other.
        return game_turnbase_ != null && coms.TryGet(COMs.UIReplayShotInfoBalloon, out shot_info_balloon_!);
    }

    bool CreateControls()
    {
        // The turn manager must be the one of a replay, since the end and the current turn are
        // read from it. Any other manager makes this step return false.
        if (game_turnbase_.manager is not multiplay.turnmanager.fix.turnbased.Replay turns ||
            !command_converter_.Initialize(game_turnbase_.commandgen, game_turnbase_.logger) ||
            !command_converter_.GetCommand<com.ingame.command.Command>(out var commands) ||
            !resources_.TryGet<Node>(Resources.Canvas, out var template) || !hud_canvas_.Initialize(template, null)) return false;
        hud_canvas_.root!.SetLayer(gpu.Layers.ui, all: true);
        // The order is needed: the canvas comes first, then the two parts that take it, then
        // act_control_, whose SetCommandList places marks on the initialised Control and needs the
        // end turn from SetTurnManager.
        return hud_canvas_.SetupCamera(hud_camera, (float)CameraPlaneDistance.ReplayHUD, kSortingOrder) &&
            hud_control_.Initialize(hud_canvas_) && shot_info_balloon_.Initialize(hud_canvas_) &&
            act_control_.Initialize(hud_control_, shot_info_balloon_) && act_control_.SetTurnManager(turns) && act_control_.SetCommandList(commands);
    }

    /// <summary>
    /// Must run before In, because act_control_ hands on only the listeners it has when PlayAppear
    /// attaches them. The lambdas look up this class's own events when they fire, so listeners
    /// added to those later are still heard.
    /// </summary>
    bool Subscribe()
    {
        act_control_.PlayEvent += () => PlayEvent?.Invoke();
        act_control_.PauseEvent += () => PauseEvent?.Invoke();
        act_control_.ResumeEvent += () => ResumeEvent?.Invoke();
        act_control_.ChangeSpeedEvent += speed => ChangeRateEvent?.Invoke(speed);
        act_control_.ChangeSeekStatusEvent += index => ChangeSeekStatusEvent?.Invoke(index);
        // This event and the two below come straight from the Control, and so do not depend on
        // AttachEvent.
        hud_control_.CloseEvent += () => CloseEvent?.Invoke();
        hud_control_.ShareScreenEvent += () => ShareScreenEvent?.Invoke();
        hud_control_.ResetCameraEvent += () => ResetCameraEvent?.Invoke();
        return true;
    }
}
