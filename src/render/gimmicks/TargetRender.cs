using com.tessarunvald.level;
using dna.tessarunvald.level;
using kx.core.math;
using kx.lowlevelrender;
using rna.ingame.database.gimmick;
using Zarvo.Engine;
using Level = com.tessarunvald.level.System;
using Row = rna.ingame.database.gimmick.Target;
using Sequence = kx.frontend.asm.ASM;

namespace com.tessarunvald.renderer.level;

using Material = Zarvo.Engine.Material;
using RenderModel = kx.lowlevelrender.Model;

/// <summary>
/// Draws the targets of a course, with the hoop (territory), the shadow and the column of dots of those that a ball can take. Targets are
/// kept by tile point index; a target index is the number that the simulation gives one. Assets are kept by path.
/// </summary>
public sealed partial class TargetRender() : LevelRender<string>("targets")
{
    public const string kTerritoryIdleMotions = "idle_loop", kTerritoryPreContact = "pre_contact_loop";
    public const int kCapacityASMTerritory = 8;

    const string kHoop = "model/gimmick/hoop/hoop", kHoopController = "model/gimmick/hoop/controller", kGuide = "model/ingame/guide";

    [Flags]
    public enum Options { Unknown = 0, ASM = 1 }
    public enum Motions { Appear, Idle, Disappear, PreOccupied }

    /// <param name="path">The path of its model; null when the row names none.</param>
    /// <param name="asm_paths">The path of the sequence for each motion; null where the row names none.</param>
    sealed class Target(Row rna_target, string? path, string?[] asm_paths)
    {
        public readonly Row rna_target = rna_target;
        public readonly string? path = path;
        public readonly string?[] asm_paths = asm_paths;

        public Vector3 world_position, front, up;
        public Filters filter;
        /// <summary>The next step of making the model; null when that is done.</summary>
        public Action<Target>? process;

        public RenderModel? model, territory;
        public ModelMotion? territory_motion;
        /// <summary>The child "trans" of the model, which the hoop follows.</summary>
        public Node? parent_target_transform;
        /// <summary>How fast the hoop turns, in degrees a second.</summary>
        public float rotate_speed;
        public string? latest_motion;
        public gpu.StencilShadow? shadow;
        public readonly List<RenderModel> guides = [];
        public bool guides_visible;
        public Sequence?[] motions = [];
        public asm.Player? player;
    }

    Options option_ = Options.ASM;
    readonly OrderedDictionary<int, Target> targets_ = [];
    FilterMaterials? material_;

    /// <summary>Call it before the component has started.</summary>
    public void SetOption(Options option) => option_ = option;

    /// <summary>Starts loading a target into an empty tile.</summary>
    public bool AddTarget(int tile_point_index, uint target_id, Vector3 world_position, Vector3 front, Vector3 up)
    {
        if (!IsTileIndex(tile_point_index) || targets_.ContainsKey(tile_point_index)) return false;
        var game = gameplay_parameter;
        if (game.database.target?.table?.GetValueOrDefault(target_id) is not { } row) return Error("not found target");
        uint[] asm_ids = option_.HasFlag(Options.ASM) && IsInPlay(row)
            ? [row.asm_appearance, row.asm_idle, row.asm_disappear, row.asm_preoccupied] : [];
        targets_.Add(tile_point_index,
            new(row, AssetPath.OfTargetModel(game, row.model), Array.ConvertAll(asm_ids, id => AssetPath.OfSequence(game, id)))
            {
                world_position = world_position, front = front, up = up, process = TargetLoadRequestProcess,
            });
        return true;
    }

    public bool AttachDocumentTargets(int target_count, DocumentTarget[]? document_targets) =>
        document_targets?.Length == target_count && document_targets.All(AttachDocumentTarget);

    public bool AttachDocumentTarget(DocumentTarget target) =>
        TryGetTileIndex(target.point_x, target.point_y, target.point_z, out var index)
        && AddTarget(index, target.target_id, new(target.world_x, target.world_y, target.world_z), Vector3.front, Vector3.up);

    public bool RemoveTarget(int tile_point_index)
    {
        if (!targets_.Remove(tile_point_index, out var target)) return false;
        Dispose(target);
        return true;
    }

    /// <summary>False while the target has no model; it takes the place, at scale 1, when it gets one.</summary>
    public bool SetTransformTarget(int tile_point_index, Vector3 world_position, Vector3 front, Vector3 up, double scale)
    {
        if (!targets_.TryGetValue(tile_point_index, out var target)) return false;
        target.world_position = world_position;
        target.front = front;
        target.up = up;
        if (target.model == null) return false;
        // Looking for the ground has the simulation rebuild an edited course, which is done once for the several updates of an edit.
        if (gameplay_parameter.IsEditMode()) target.process = _ => PlaceOnce(target, (float)scale);
        else Place(target, (float)scale);
        return true;
    }

    public bool SetFilter(int tile_point_index, Filters filter)
    {
        if (!targets_.TryGetValue(tile_point_index, out var target)) return true;
        target.filter = filter;
        target.model?.SetMaterial(material_!.Get(filter));
        target.territory?.SetMaterial(material_!.Get(filter));
        return true;
    }

    public bool Clear()
    {
        foreach (var target in targets_.Values) Dispose(target);
        targets_.Clear();
        return gameplay_parameter != null;
    }

    /// <summary>Whether every target is shown, or has failed to load.</summary>
    public bool IsInitializeTargets() => targets_.Values.All(target => target.process == null);

    // What the simulation reports, by target index.

    public bool PlayPreOccupiedTarget(int target_index) =>
        Play(target_index, Motions.PreOccupied, target => PlayTerritoryMotion(kTerritoryPreContact, target));

    public bool PlayCancelPreOccupiedTarget(int target_index) =>
        Play(target_index, Motions.Idle, target => PlayTerritoryMotion(kTerritoryIdleMotions, target));

    public bool PlayAcquiredTarget(int target_index) => Play(target_index, Motions.Disappear, target =>
    {
        SetVisible(target, false);
        PlayTerritory(target.territory);
    });

    public bool PlayChangeCupTarget(int target_index) => Play(target_index, Motions.Disappear, target => SetVisible(target, false));

    /// <summary>Changes nothing: targets are hidden when they are taken.</summary>
    public bool UpdateVisibleTarget(int target_index, bool visible) => IsInitialized();

    public bool PlayMotion(int target_index, Motions motion) => Play(target_index, motion, null);

    public bool GetModelWithTilePointIndex(int tile_point_index, [NotNullWhen(true)] out RenderModel? model) =>
        (model = targets_.GetValueOrDefault(tile_point_index)?.model) != null;

    public bool GetHintGoalTargetModel([NotNullWhen(true)] out RenderModel? model)
    {
        model = null;
        return simulation_target is { } simulated && simulated.GetGoalTilePointIndex(out var tile) && GetModelWithTilePointIndex(tile, out model);
    }

    /// <summary>The start point with the lowest tile index. Its model is null while it loads.</summary>
    public bool GetStartPointModel(out RenderModel? model)
    {
        var start = targets_.OrderBy(pair => pair.Key).Select(pair => pair.Value)
            .FirstOrDefault(target => (target.rna_target.type & TargetTypes.StartPoint) != 0);
        model = start?.model;
        return IsInitialized() && start != null;
    }

    public bool GetSceneObject(int targetIndex, [NotNullWhen(true)] out Node? scene_object) =>
        (scene_object = Find(targetIndex)?.model?.model) != null;

    public override bool InitialState()
    {
        foreach (var slot in asm_territories_) Free(slot);
        foreach (var target in targets_.Values)
        {
            StopASM(ref target.player);
            target.latest_motion = null;
            target.territory?.model!.SetParent(level_root, keepWorld: false);
            PlayTerritoryMotion(kTerritoryIdleMotions, target);
            PlayModelIdle(target);
            SetVisible(target, true);
        }
        return true;
    }

    public override bool ResetLatestTurnState()
    {
        if (simulation_target is not { } simulated) return false;
        foreach (var (tile, target) in targets_)
            if (simulated.IsOmitTarget(tile, out var omit)) SetVisible(target, !omit);
        return true;
    }

    protected override bool SetupPhase() =>
        AddLoadPhases() && AddInitializePhases(CreateMaterialPhase, CreateRootPhase, CreateASMTerritoryPhase, CreateShadowMaterialPhase)
        && AddPhase(PhaseCategories.TurnbaseIndependentUpdate, TargetProcessPhase)
        && AddPhase(PhaseCategories.TurnbaseIndependentUpdate, ModelProcessPhase)
        && AddPhase(PhaseCategories.TurnbaseIndependentUpdate, TerritoryProcessPhase)
        && (!gameplay_parameter.IsEditMode() || AddPhase(PhaseCategories.TurnbaseIndependentLateUpdate, ShowAtOncePhase));

    protected override bool RequestResources() =>
        ShadowVolume.kPassMaterials.Append(MaterialPath("gimmick")).All(path => Load<Material>(path, path))
        && Load<Node>(kHoop, kHoop) && Load<AnimatorController>(kHoopController, kHoopController) && Load<Node>(kGuide, kGuide)
        && (!option_.HasFlag(Options.ASM) || LoadASM(kHoopDisappear, kHoopDisappear) && LoadASM(kHoopGet, kHoopGet));

    protected override void Shutdown()
    {
        Clear();
        asm_territories_.Clear();
        material_?.Destroy();
        material_ = null;
        material_shadow_pass_ = [];
        base.Shutdown();
    }

    protected override void Subscribe(Level level)
    {
        level.ClearTargetEvent += OnClearTarget;
        level.AddTargetEvent += OnAddTarget;
        level.RemoveTargetEvent += OnRemoveTarget;
        level.SetFilterTargetEvent += OnSetFilterTarget;
        level.SetTransformTargetEvent += OnSetTransformTarget;
    }

    protected override void Unsubscribe(Level level)
    {
        level.ClearTargetEvent -= OnClearTarget;
        level.AddTargetEvent -= OnAddTarget;
        level.RemoveTargetEvent -= OnRemoveTarget;
        level.SetFilterTargetEvent -= OnSetFilterTarget;
        level.SetTransformTargetEvent -= OnSetTransformTarget;
    }

    void OnClearTarget() => Clear();
    void OnAddTarget(int tile, uint id, TargetAttributes attribute, Vector3 position, Vector3 front, Vector3 up) =>
        AddTarget(tile, id, position, front, up);
    void OnRemoveTarget(int tile) => RemoveTarget(tile);
    void OnSetFilterTarget(int tile, Filters filter) => SetFilter(tile, filter);
    void OnSetTransformTarget(int tile, Vector3 position, Vector3 front, Vector3 up, double scale) =>
        SetTransformTarget(tile, position, front, up, scale);

    simulation.Target? simulation_target =>
        coms != null && coms.TryGet<simulation.Target>(COMs.SimulationTarget, out var simulated) ? simulated : null;

    /// <summary>Whether a ball can take the target. False for the points where balls start, return and end.</summary>
    static bool IsInPlay(Row row) => (row.type & Row.kRemoveFromGamePlay) == 0;

    Target? Find(int target_index) =>
        simulation_target is { } simulated && simulated.GetTargetTilePointIndex(target_index, out var tile) ? targets_.GetValueOrDefault(tile) : null;

    /// <summary>Changes a target and plays one of its sequences. Without a simulation there is nothing to do, which counts as success.</summary>
    bool Play(int target_index, Motions motion, Action<Target>? change)
    {
        if (!IsInitialized()) return false;
        if (Find(target_index) is not { } target) return simulation_target == null;
        change?.Invoke(target);
        StopASM(ref target.player);
        if (target.model == null || target.motions.ElementAtOrDefault((int)motion) is not { } sequence) return false;
        // Nothing else brings the sequence of a target to its place.
        Place(sequence, target.model.model!.WorldPosition, target.model.model.WorldRotation);
        return (target.player = PlayASM(BindTarget(target.model), sequence)) != null;
    }

    bool CreateMaterialPhase(double time_step, out bool completed)
    {
        completed = !SharedMaterial.IsLoading;
        if (!completed) return true;
        material_ = CreateGimmickMaterials(GetAsset<Material>(MaterialPath("gimmick")));
        return material_ != null;
    }
}
