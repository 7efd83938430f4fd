using System.Globalization;
using kx.core.math;
using rna.tessarunvald;
using Zarvo.Engine;
using Sequence = kx.frontend.asm.ASM;

namespace com.tessarunvald.renderer.scene;

/// <summary>
/// Plays the cinematic scenes of a game. A scene is one sequence that is placed in the world and flies the game camera. Its end is
/// counted in late updates, so that it comes in the same turn in every replay.
/// </summary>
public sealed partial class Player : AssetRender<Player.Scenes>
{
    public const float kNoneInterpolationTime = 0, kInterpolationTime = 0.5f;

    // The paths of the scenes, in the order of Scenes.
    static readonly string[] kPaths =
    [
        "", "asm/ingame/asm_game_start", "asm/character/mayo/asm_first_appear_for_character", "asm/ingame/asm_aim", "asm/ingame/asm_shoot",
        "asm/ingame/asm_game_over", "asm/ingame/asm_appear_for_cup", "asm/ingame/asm_cup_in", "asm/ingame/asm_hole_in_one",
        "asm/ingame/asm_target_introduction",
    ];

    readonly asm.Player?[] scene_players_ = new asm.Player?[(int)Scenes.Max];
    readonly asm.CameraPlayer camera_player_ = new();
    Camera? camera_;
    game.Fade? render_game_fade_;
    game.RenderCup? render_game_cup_;
    level.TargetRender? render_level_target_render_;
    RenderBall? render_ball_;
    tessarunvald.game.AppearCup? game_appear_cup_;
    Scenes calc_active_scene_;
    float calc_time_;
    /// <summary>The camera stays on the scene after its end, until the game says that it may go.</summary>
    bool undetach_camera_player_;
    asm.Player? detach_camera_player_;

    public enum Scenes { Unknown, GameStart, FirstAppearCharacter, Aim, Shoot, Gameover, AppearCup, CupIn, HoleInOne, TargetIntroduction, Max }
    public enum EventFades { Unknown, In, Out }

    public event Action? CompletedGameStartEvent, CompletedFirstAppearCharacterEvent, CompletedGameoverEvent, CompletedAppearCupEvent;
    /// <summary>The cup-in or the hole-in-one has ended.</summary>
    public event Action? CompletedCupInEvent;
    public event Action? CompletedTargetIntroductionEvent, RequestGoalInCupScaleEvent;
    public event Action<int, bool>? UpdateBallVisibleEvent;

    public Scenes active_scene => calc_active_scene_;

    /// <summary>The editor stops all scenes; a game begins with its opening.</summary>
    public bool PlayMode(GameplayParameter.Modes mode)
    {
        if (!IsInitialized()) return false;
        if (!mode.HasFlag(GameplayParameter.Modes.Edit)) return !mode.HasFlag(GameplayParameter.Modes.Game) || PlayGameStart();
        foreach (var player in Players) asmmanager_!.StopPlayASM(player.id);
        return true;
    }

    public void NotifyCompletedAppearedCup() => ReleaseHeldCamera();
    public void NotifyCompletedTargetIntroductionMessage() => ReleaseHeldCamera();

    /// <summary>Scenes go on and end on time, but leave the view to the replay's camera.</summary>
    public void NotifyRequestPlayReplayCamera() => camera_player_.SetEnabled(false);
    public void NotifyRequestResetReplayCamera() => camera_player_.SetEnabled(true);

    public void NotifyChangedPlayRate(double play_rate)
    {
        foreach (var player in Players) player.asms[0].SetPlaySpeed((float)play_rate);
    }

    /// <summary>Sets the camera that the scenes fly; without it they take the game's.</summary>
    public bool InitCamera(Camera? camera)
    {
        camera_ = camera;
        foreach (var player in Players) SetupCanvases(player.asms[0]);
        return true;
    }

    public bool GetCameraPosition(out Vec3 position)
    {
        position = camera_?.Node.WorldPosition ?? Vec3.Zero;
        return camera_ != null;
    }

    public bool IsCompletedScene() => calc_time_ <= 0;

    public void DoCompletedTargetIntroductionEvent() => CompletedTargetIntroductionEvent?.Invoke();

    /// <summary>The fade that the text of an event asks for, such as "fade=out:time=0.5". A time that is no number is 0.</summary>
    public static (EventFades Fade, double Time) ReadFade(string text)
    {
        var fade = EventFades.Unknown;
        var time = 0.0;
        foreach (var token in text.Split(':'))
        {
            if (token.Contains("fade=")) fade = token[5..] switch { "in" => EventFades.In, "out" => EventFades.Out, _ => fade };
            else if (token.Contains("time=")) time = double.TryParse(token[5..], CultureInfo.InvariantCulture, out var seconds) ? seconds : 0;
        }
        return (fade, time);
    }

    public override bool InitialState()
    {
        undetach_camera_player_ = false;
        FinishActiveScene();
        calc_active_scene_ = Scenes.Unknown;
        camera_player_.DetachPlayers();
        camera_player_.SetEnabled(true);
        return true;
    }

    protected override bool SetupPhase() =>
        AddInitializePhases(WaitForASMManagerPhase, WaitForInitializationPhase) && AddLoadPhases() && AddInitializePhases(CreateASMPhase) &&
        AddPhase(PhaseCategories.LateUpdate, SceneProcessPhase) && AddPhase(PhaseCategories.TurnbaseIndependentLateUpdate, CameraPlayerPhase);

    protected override bool RequestResources() => AllScenes.All(scene => LoadASM(scene, kPaths[(int)scene]));

    protected override void Shutdown()
    {
        CompletedGameStartEvent = CompletedFirstAppearCharacterEvent = CompletedGameoverEvent = CompletedAppearCupEvent = null;
        CompletedCupInEvent = CompletedTargetIntroductionEvent = RequestGoalInCupScaleEvent = null;
        UpdateBallVisibleEvent = null;
        camera_player_.Shutdown();
        Array.Clear(scene_players_);
        base.Shutdown();
    }

    static IEnumerable<Scenes> AllScenes => Enum.GetValues<Scenes>().Where(scene => scene is > Scenes.Unknown and < Scenes.Max);
    IEnumerable<asm.Player> Players => scene_players_.OfType<asm.Player>();

    bool WaitForInitializationPhase(double time_step, out bool completed)
    {
        completed = coms.TryGet(COMs.GameAppearCup, out game_appear_cup_) && coms.TryGet(COMs.RendererGameFade, out render_game_fade_) &&
            coms.TryGet(COMs.RenderCup, out render_game_cup_) && coms.TryGet(COMs.RenderBall, out render_ball_) &&
            coms.TryGet(COMs.RendererLevelTarget, out render_level_target_render_);
        return true;
    }

    bool CreateASMPhase(double time_step, out bool completed)
    {
        completed = camera_player_.Initialize(camera_ ??= game_camera);
        foreach (var scene in AllScenes.Where(scene => GetAsset<Sequence>(scene) != null))
        {
            if (CreatePlayer(CreateASM(scene)) is not { } player) return false;
            SetupCanvases(player.asms[0]);
            player.PlayEventEvent += OnPlayEvent;
            player.SettingVisibleCharacterEvent = (ball_index, visible) => UpdateBallVisibleEvent?.Invoke(ball_index, visible);
            scene_players_[(int)scene] = player;
        }
        return true;
    }

    /// <summary>The words of a scene are seen through the HUD's camera, just behind its near plane.</summary>
    void SetupCanvases(Sequence sequence)
    {
        sequence.SetCanvasPlaneDistance((camera_?.Near ?? 1) + 0.5f);
        sequence.SetCanvasScale(ui.game.hud.ScaleFactor.GetUprightScale(), 96, kx.core.Display.GetDpi());
        sequence.SetCanvasCamera(hud_camera);
        sequence.SetCanvasLayer(gpu.Layers.ui);
    }

    void OnPlayEvent(asm.Player player, Sequence sequence, string text)
    {
        if (text == "cup=leave") RequestGoalInCupScaleEvent?.Invoke();
        if (text == "camera=leave") ReleaseCamera(player);
        var (fade, time) = ReadFade(text);
        if (fade == EventFades.In) render_game_fade_!.PlayFadeIn(time);
        if (fade == EventFades.Out) render_game_fade_!.PlayFadeOut(time);
    }

    bool SceneProcessPhase(double time_step, out bool completed)
    {
        completed = true;
        scene_players_[(int)calc_active_scene_]?.LateUpdate();
        calc_time_ -= (float)time_step;
        if (calc_time_ > 0 || calc_active_scene_ == Scenes.Unknown) return true;
        FinishActiveScene();
        var ended = calc_active_scene_ switch
        {
            Scenes.GameStart => CompletedGameStartEvent,
            Scenes.FirstAppearCharacter => CompletedFirstAppearCharacterEvent,
            Scenes.Gameover => CompletedGameoverEvent,
            Scenes.AppearCup => CompletedAppearCupEvent,
            Scenes.CupIn or Scenes.HoleInOne => CompletedCupInEvent,
            Scenes.TargetIntroduction => CompletedTargetIntroductionEvent,
            _ => null,
        };
        calc_active_scene_ = Scenes.Unknown;
        ended?.Invoke();
        return true;
    }

    bool CameraPlayerPhase(double time_step, out bool completed) => completed = camera_player_.LateUpdate((float)time_step);

    void FinishActiveScene()
    {
        if (scene_players_[(int)calc_active_scene_] is not { } player) return;
        if (undetach_camera_player_) detach_camera_player_ = player;
        else ReleaseCamera(player);
        // A ball that stayed attached could not be moved in a retry.
        player.DetachAll();
        player.asms[0].SetActive(false);
    }

    void ReleaseHeldCamera()
    {
        undetach_camera_player_ = false;
        ReleaseCamera(detach_camera_player_);
    }

    /// <summary>Gives the camera back, if the player still has it. The aiming camera goes on from where it stands.</summary>
    void ReleaseCamera(asm.Player? player)
    {
        if (camera_player_.DetachPlayer(player) && coms.TryGet<tessarunvald.game.CameraWorkAim>(COMs.GameCameraWorkAim, out var aim)) aim.TakeOver();
    }
}
