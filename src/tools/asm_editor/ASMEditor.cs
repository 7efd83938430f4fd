/*
 * Runs the editor as a chain of phases, each of which requests the next. Setup collects the
 * sequences and requests the first phase; Process then leads through data, resource component,
 * loading and the remaining components to an empty last phase, which is what IsReady looks for.
 * Every Process call also updates the component sets and then the camera player. Events of the
 * sequence manager attach players to the camera player and detach them. Shutdown undoes all this
 * and allows a new Setup.
 */
using act.asmeditor;
using com.asmeditor;
using com.asmeditor.hud;
using kx.frontend.asm;
using kx.gameplay;
using Zarvo.Engine;
using Component = kx.gameplay.com.Component;

namespace cinematic;

/// <summary>Previews the animation sequences of a scene on any character, obstacle and target, without a course.</summary>
public sealed partial class ASMEditor : FSM
{
    const int kComponentCapacity = 256;

    readonly kx.gameplay.com.Set<int> com_set_ = new();
    readonly kx.gameplay.com.Set<Acts> actset_ = new();
    readonly asm.CameraPlayer asm_camera_player_ = new();
    Phase? phase_;
    Node? root_;
    ASM[] asms_ = [];
    Zarvo.Engine.Camera? camera_;
    asm.Manager? asmmanager_;
    Resource com_resource_ = null!;
    com.asmeditor.Camera? com_camera_;

    /// <summary>Whether everything is loaded and the controls answer.</summary>
    public bool IsReady => phase_?.IsPhase(EditorProcessPhase) ?? false;

    /// <summary>Starts the set-up, which goes on in <see cref="Process"/>.</summary>
    /// <param name="scene_root">Holds the sequences, in the order in which they are played.</param>
    public bool Setup(Zarvo.Engine.Camera? camera, Node scene_root)
    {
        // A phase_ that is set marks a set-up as begun. It is set only after the checks below, so
        // a call refused for its camera can be repeated, while a second set-up needs Shutdown
        // first.
        if (phase_ != null) return Refuse("Do already initialized");
        asms_ = [.. scene_root.All<ASM>()];
        Morsk.Assert(asms_.Length > 0, "ASM not found");
        if (camera == null) return Refuse("Invalid variables");
        camera_ = camera;
        phase_ = new();
        phase_.RequestPhase(CreateFirstSetupPhase);
        return Init();
    }

    public void Process()
    {
        try { phase_?.Process(); }
        catch
        {
            // Run again, the step would fail for another reason and hide this one.
            phase_?.RequestPhase(ErrorPhase);
            throw;
        }
        // The sets are processed during set-up too, while the wait phases ask whether their
        // components are initialized.
        com_set_.Process();
        actset_.Process();
        com_set_.LateProcess();
        // Before SetupCOM there is no camera component, and the camera player stays disabled. Its
        // update comes after LateProcess, so it has the last word on the camera in this call.
        asm_camera_player_.SetEnabled(com_camera_?.IsASMCameraMode ?? false);
        asm_camera_player_.LateUpdate(Component.kFPS);
    }

    public void ActSetFixedProcess() => actset_.FixedProcess();

    /// <summary>Gives back all that was made, loaded or registered, however far the set-up has come.</summary>
    public void Shutdown()
    {
        // The manager comes from kernel.ASM and is not ended here, so it would go on calling the
        // handlers of an editor that has been shut down.
        asmmanager_?.PlayedASMEvent -= OnPlayedASM;
        asmmanager_?.StopedASMEvent -= OnStopedASM;
        asm_camera_player_.Shutdown();
        actset_.Term();
        // The camera's component ends before the player's, which destroys the sequence that the camera may hang in.
        com_set_.Term();
        // The renderers were given these sets and resources, so the sets end only after the
        // components.
        ShutdownRNA();
        root_?.Destroy();
        TermFSM();
        phase_ = null;
        root_ = null;
        camera_ = null;
        asmmanager_ = null;
        com_camera_ = null;
    }

    static bool Refuse(string message)
    {
        kx.Log.Error(dna.LogChannel.kScene, message);
        return false;
    }

    static void EditorProcessPhase() { }
    /// <summary>
    /// Requests no further phase: after a failure IsReady stays false until Shutdown and a new
    /// Setup.
    /// </summary>
    static void ErrorPhase() { }

    void CreateFirstSetupPhase()
    {
        Morsk.Assert(SetupRNA(), "failed to setup rna");
        root_ = World.Add(new Node("asm-editor"));
        Morsk.Assert(com_set_.Init(kComponentCapacity), "failed to setup com");
        Morsk.Assert(actset_.Init(0) && SetupCameraPlayer(), "failed to setup act");
        phase_!.RequestPhase(CreateAheadComponentsPhase);
    }

    /// <summary>
    /// The resource component is created ahead of the others because the loads go through it, and
    /// the others are given what it has loaded.
    /// </summary>
    void CreateAheadComponentsPhase()
    {
        com_resource_ = COMAdd<Resource>(process: true);
        com_resource_.CreateResourceSet();
        phase_!.RequestPhase(WaitCreateAheadComponentsPhase);
    }

    /// <summary>
    /// Runs again with each Process call until the condition holds; the other wait phases work the
    /// same way.
    /// </summary>
    void WaitCreateAheadComponentsPhase()
    {
        if (com_set_.IsAllComponentsInitialized()) phase_!.RequestPhase(RequestLoadResourcePhase);
    }

    void RequestLoadResourcePhase()
    {
        RequestLoadResource();
        phase_!.RequestPhase(WaitLoadResourcePhase);
    }

    void WaitLoadResourcePhase()
    {
        if (com_resource_.IsLoaded()) phase_!.RequestPhase(AfterLoadResourcePhase);
    }

    void AfterLoadResourcePhase()
    {
        AfterLoadResource();
        phase_!.RequestPhase(CreateComponentsPhase);
    }

    void CreateComponentsPhase()
    {
        Morsk.Assert(SetupCOM(), "fatal error");
        phase_!.RequestPhase(WaitCreateComponentsPhase);
    }

    void WaitCreateComponentsPhase()
    {
        if (com_set_.IsAllComponentsInitialized() && actset_.IsAllComponentsInitialized()) phase_!.RequestPhase(EditorProcessPhase);
    }

    /// <summary>
    /// The number of components so far becomes the id, so ids follow the order of adding: Resource
    /// gets 0, CharacterRender 1 and Camera 2. Removing a component in between could make an id
    /// repeat.
    /// </summary>
    T COMAdd<T>(bool process) where T : Component, new() => com_set_.Add<T>(com_set_.coms.Count, process)!;

    bool SetupCOM()
    {
        var character_render = COMAdd<com.ingame.CharacterRender>(process: true);
        com_camera_ = COMAdd<com.asmeditor.Camera>(process: true);
        // Processed, the obstacles' renderer would undo in every frame what a play has placed.
        var target_render = COMAdd<com.gimmick.Render>(process: false);
        var obstacle_render = COMAdd<com.gimmick.Render>(process: false);
        var player = COMAdd<ASMPlayer>(process: true);
        var base_box = COMAdd<BaseBox>(process: true);
        var operation = COMAdd<Operation>(process: true);

        var loaded = resourceset_;
        var materials = materialset_;
        state.ingame.Character[] state_character = [.. userset_.user_id!.Select(_ => new state.ingame.Character())];
        // The state refers to the obstacle by its row id, not by the block id that CreateBlocks
        // counted across targets and obstacles.
        state.ingame.Obstacle[] state_obstacle = [.. GetObstacleBlocks().Select(block => new state.ingame.Obstacle { rna_id = block.obstacle_id })];
        // The first step that fails skips the rest and makes the result false. The HUD operation
        // comes last because it works with the renderers, player, camera, box and operation set up
        // before it.
        return character_render.CreateCharacterRender(userset_, state_character, loaded.character_models!, loaded.character_motions!, loaded.asm,
                materials.character, materials.character_silhouette, materials.shadow, root_) &&
            target_render.InitRender(loaded.target_models, loaded.target_motions, materials.gimmick, null, root_) &&
            target_render.CreateTargetRender(map_tile_, mapset_, gimmick_.target!) && target_render.SetAllVisible(false) &&
            obstacle_render.InitRender(loaded.obstacle_models, loaded.obstacle_motions, materials.gimmick, null, root_) &&
            obstacle_render.CreateObstacleRender(map_tile_, mapset_, gimmick_.obstacle!) && obstacle_render.SetAllVisible(false) &&
            com_camera_.SetCamera(camera_!, asms_[0]) &&
            player.Init(asms_, camera_) &&
            base_box.Init(root_!, character_, com_resource_) &&
            operation.Init(root_, camera_!, com_resource_, obstacle_render, target_render, character_) &&
            actset_.Add<ObserverHUDOperation>(Acts.ObserverHUDOperation, process: false)!
                .Init(state_obstacle, gimmick_.obstacle!, target_render, obstacle_render, player, com_camera_, base_box, operation);
    }

    bool SetupCameraPlayer()
    {
        if (!asm_camera_player_.Initialize(camera_) || !kernel.ASM.GetManager(out asmmanager_)) return false;
        asmmanager_.PlayedASMEvent += OnPlayedASM;
        asmmanager_.StopedASMEvent += OnStopedASM;
        return true;
    }

    /// <summary>The camera follows one player at a time: while an earlier one plays, it stays with that.</summary>
    void OnPlayedASM(asm.Player player)
    {
        // Only a player that was accepted is watched for its completion.
        if (asm_camera_player_.AttachPlayer(player)) player.CompletedPlayEvent += OnStopedASM;
    }

    void OnStopedASM(asm.Player player)
    {
        // Reached through the manager's stop event or the player's own completion. Unsubscribing a
        // handler that was not subscribed does nothing, so this also holds for a player that was
        // never attached.
        player.CompletedPlayEvent -= OnStopedASM;
        asm_camera_player_.DetachPlayer(player);
    }
}
