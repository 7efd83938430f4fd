/*
 * Keeps one record for each occupied tile and turns level events and notifications into changes to
 * it. Adding only stores the record with its first step; the frame phase registered in SetupPhase
 * then runs the steps that load, build, move and burn the model. Setters store their values even
 * before a model exists, whereas motions, effects and burns need one. Calls that take an obstacle
 * index are first translated to a tile through the simulation. InitialState brings back every
 * built obstacle, and ResetLatestTurnState follows what the simulation says was destroyed.
 */
using com.tessarunvald.level;
using dna.tessarunvald.level;
using kx.core.math;
using rna.ingame.database.gimmick;
using Zarvo.Engine;
using Level = com.tessarunvald.level.System;
using Row = rna.ingame.database.gimmick.Obstacle;
using Sequence = kx.frontend.asm.ASM;

namespace com.tessarunvald.renderer.level;

using Material = Zarvo.Engine.Material;

/// <summary>
/// Draws the obstacles of a course: loads their models, plays their sequences and contact effects, and burns away those that a ball
/// destroys. Obstacles are kept by tile index; an obstacle index is the number that the simulation gives one. Assets are kept by path.
/// </summary>
public sealed partial class ObstacleRender() : LevelRender<string>("obstacles")
{
    /// <summary>
    /// The number of burn sequences that can run at once. Further obstacles can still burn, but
    /// without one.
    /// </summary>
    public const int kCapacityBurn = 8;

    const string kBurnSequence = "asm/ingame/effect/burn", kBurnMaterial = "Material/tessarunvald/gimmick_burn";

    [Flags]
    public enum Options { Unknown = 0, ASM = 1 }
    /// <summary>
    /// The values index asm_paths and motions, so their order must match the array built in
    /// AddObstacle.
    /// </summary>
    public enum Motions { Appear, Idle, Action }
    /// <summary>
    /// Max is the number of child slots, as returned by GetCapacityChild.
    /// </summary>
    public enum Childs { GuideForContactObstacle, Max }

    /// <param name="asm_paths">The path of the sequence for each motion; null where the row names none.</param>
    sealed class ObstacleModel(Row row, string path, string?[] asm_paths, ObstacleEffects effect_id)
    {
        public readonly Row row = row;
        public readonly string path = path;
        public readonly string?[] asm_paths = asm_paths;
        public readonly ObstacleEffects effect_id = effect_id;

        /// <summary>
        /// Kept apart from the model so that it can be placed when loading ends, and again whenever
        /// it turns.
        /// </summary>
        public Vector3 world_position, front, up;
        public double stage_scale;
        /// <summary>How far it has turned about its up axis, in radians.</summary>
        public double rotate;
        /// <summary>
        /// Remembered so that Restore can pick the right materials after a burn or after loading.
        /// </summary>
        public Filters filter;

        /// <summary>What it does in each frame; null for nothing.</summary>
        public Action<ObstacleModel, double>? process;
        /// <summary>Whether the model is still to be made.</summary>
        public bool pending = true;
        /// <summary>
        /// Null until it is made, and for good if that fails; pending tells the two apart.
        /// </summary>
        public kx.lowlevelrender.Model? model;
        public ObstacleEffect? effect;
        /// <summary>
        /// Indexed by Motions. Empty until the model is made, and also without Options.ASM.
        /// </summary>
        public Sequence?[] motions = [];
        public asm.Player? player;

        /// <summary>
        /// This obstacle's own copy, destroyed in Dispose; null if it cannot burn visibly.
        /// </summary>
        public Material? material_burn;
        /// <summary>
        /// A slot borrowed from burns_, or null. FreeBurn gives it back.
        /// </summary>
        public Burn? burn;
        /// <summary>The time since it began to burn, in seconds.</summary>
        public double calc_time;
    }

    Options option_ = Options.ASM;
    /// <summary>The obstacles by tile index, in the order in which they were added.</summary>
    readonly OrderedDictionary<int, ObstacleModel> obstacles_ = [];
    /// <summary>
    /// Made in CreateMaterialPhase and destroyed in Shutdown. ApplyMaterials must not run before
    /// they exist.
    /// </summary>
    FilterMaterials? material_, material_for_tile_;
    GuideForContactObstacle? guide_for_contact_obstacle_;

    /// <summary>Call it before the component has started.</summary>
    public void SetOption(Options option) => option_ = option;
    public Options GetOption() => option_;

    /// <summary>Starts loading an obstacle into an empty tile.</summary>
    public bool AddObstacle(int tile_point_index, uint obstacle_id, Vector3 world_position, Vector3 front, Vector3 up, double stage_scale)
    {
        // An occupied tile is refused rather than replaced, so remove the old obstacle first.
        if (!IsTileIndex(tile_point_index) || obstacles_.ContainsKey(tile_point_index)) return false;
        var game = gameplay_parameter;
        var motif = (uint)game.level.motif.GetValue();
        // The motif selects the model. Nothing is stored if the row, its model or the path is
        // missing.
        if (game.database.obstacle?.table?.GetValueOrDefault(obstacle_id) is not { } row || !row.SafeGetModelId(motif, out var model_id)
            || AssetPath.OfObstacleModel(game, model_id) is not { } path) return false;
        row.GetEffect(motif, out var effect_id);
        // In the order of Motions. Without Options.ASM the array is empty, so no sequences are
        // loaded and PlayMotion returns false.
        uint[] asm_ids = option_.HasFlag(Options.ASM) ? [row.asm_appearance, row.asm_idle, row.asm_action] : [];
        obstacles_.Add(tile_point_index, new(row, path, Array.ConvertAll(asm_ids, id => AssetPath.OfSequence(game, id)), effect_id)
        {
            // Loading does not start here but when the frame phase first runs this step.
            world_position = world_position, front = front, up = up, stage_scale = stage_scale, process = ObstacleLoadRequestProcess,
        });
        return true;
    }

    public bool RemoveObstacle(int tile_point_index)
    {
        // Taking it out of the dictionary ends its steps, even in the middle of loading, and frees
        // the tile for a new obstacle.
        if (!obstacles_.Remove(tile_point_index, out var obstacle)) return false;
        Dispose(obstacle);
        return true;
    }

    /// <summary>False while the obstacle has no model; it takes the place when it gets one.</summary>
    public bool SetTransformObstacle(int tile_point_index, Vector3 world_position, Vector3 front, Vector3 up, double stage_scale)
    {
        if (!obstacles_.TryGetValue(tile_point_index, out var obstacle)) return false;
        // Stored before the model is checked, because ObstacleCreateModelProcess reads these
        // values when it places the new model.
        obstacle.world_position = world_position;
        obstacle.front = front;
        obstacle.up = up;
        obstacle.stage_scale = stage_scale;
        if (obstacle.model != null) DoTransform(obstacle);
        return obstacle.model != null;
    }

    /// <summary>Scales the model only, until it is placed again.</summary>
    public bool SetStageScale(int tile_point_index, double stage_scale)
    {
        // The stored stage_scale stays as it was, so the next DoTransform undoes this. The result
        // tells only whether the index is valid, not whether anything was scaled.
        if (TryGetShown(tile_point_index, out var obstacle)) DoStageScale(obstacle, stage_scale);
        return IsTileIndex(tile_point_index);
    }

    public bool SetFilter(int tile_point_index, Filters filter)
    {
        if (!obstacles_.TryGetValue(tile_point_index, out var obstacle)) return false;
        // Before there is a model, storing is enough: Restore applies the filter once it is made.
        obstacle.filter = filter;
        if (obstacle.model != null) ApplyMaterials(obstacle);
        return obstacle.model != null;
    }

    public bool Clear()
    {
        // Disposes first, since that returns burn slots and stops players; the dictionary is
        // emptied afterwards. The result reports whether the component is initialized, not whether
        // there was anything to clear.
        foreach (var obstacle in obstacles_.Values) Dispose(obstacle);
        obstacles_.Clear();
        return IsInitialized();
    }

    /// <summary>
    /// A null array or a different length gives false with nothing added. All stops at the first
    /// obstacle that fails, and those added before it stay.
    /// </summary>
    public bool AttachDocumentObstacles(int obstacle_count, DocumentObstacle[]? obstacles) =>
        obstacles?.Length == obstacle_count && obstacles.All(AttachDocumentObstacle);

    public bool AttachDocumentObstacle(DocumentObstacle obstacle)
    {
        if (!TryGetTileIndex(obstacle.point_x, obstacle.point_y, obstacle.point_z, out var index)) return false;
        var up = new Vector3(obstacle.up_x, obstacle.up_y, obstacle.up_z);
        // Quarter turns plus a free angle in degrees: direction 1 with a local_rotate of 15 gives
        // 105. A direction beyond West counts as 0.
        var degrees = (obstacle.direction <= (byte)Directions.West ? obstacle.direction * 90 : 0) + obstacle.local_rotate;
        simulation.Math.RadiansToDirection(Scalar.Radians(degrees), out Vector3 ahead);
        // The two cross products remove from ahead its part along up, so front lies at a right
        // angle to up even on a tilted tile. With up (0, 1, 0) and ahead (1, 0, 0), front is (1,
        // 0, 0) again. The two must not be parallel, or front would be zero.
        Vector3.Cross(up, ahead, out var right);
        Vector3.Cross(right, up, out var front);
        return AddObstacle(index, obstacle.obstacle_id, new(obstacle.world_x, obstacle.world_y, obstacle.world_z), front, up, obstacle.stage_scale);
    }

    /// <summary>Whether every obstacle is shown, or has failed to load.</summary>
    public bool IsInitializeObstacles() => !obstacles_.Values.Any(obstacle => obstacle.pending);

    /// <summary>Marks an obstacle that the predicted path touches.</summary>
    public bool NotifySampleContactBall(int obstacle_index)
    {
        // The result tells whether the component is initialized, not whether a marker was added.
        if (IsInitialized()) guide_for_contact_obstacle_?.AddPoint(obstacle_index);
        return IsInitialized();
    }

    public bool NotifyClearSampleContactBall() => IsInitialized() && guide_for_contact_obstacle_?.Clear() == true;

    public bool NotifyContactBall(int tile_point_index) => PlayMotion(tile_point_index, Motions.Action);

    public void NotifyContactEffectObstacle(Vector3 impact_point, Vector3 impact_direction, int obstacle_tile_point_index)
    {
        // Does nothing without a model or an effect. A hit during a running effect is ignored by
        // Play.
        if (TryGetShown(obstacle_tile_point_index, out var obstacle)) obstacle.effect?.Play(impact_point, impact_direction);
    }

    public bool NotifyDestroyObstacle(int obstacle_tile_point_index)
    {
        if (!TryGetShown(obstacle_tile_point_index, out var obstacle)) return false;
        // Replaces the resting step, so spinning or effect updates stop; the burn begins when the
        // frame phase next runs. The obstacle stays in obstacles_ and its tile stays occupied,
        // which lets a reset bring it back.
        obstacle.process = StartBurnProcess;
        // Clears the markers, or one would stay where the obstacle was.
        NotifyClearSampleContactBall();
        return true;
    }

    public bool PlayMotion(int tile_point_index, Motions motion) => TryGetShown(tile_point_index, out var obstacle) && PlayMotion(obstacle, motion);

    /// <summary>
    /// On failure the outputs are a zero position, the identity rotation and a zero scale, so check
    /// the result before using them.
    /// </summary>
    public bool GetTransform(int obstacle_index, out Vec3 position, out Quaternion orientation, out Vec3 scale)
    {
        (position, orientation, scale) = GetSceneObject(obstacle_index, out var node)
            ? (node.Position, node.WorldRotation, node.Scale) : (Vec3.Zero, Quaternion.Identity, Vec3.Zero);
        return node != null;
    }

    public bool GetSceneObject(int obstacleIndex, [NotNullWhen(true)] out Node? scene_object)
    {
        // Goes from obstacle index to tile to model. Null if the simulation is absent, does not
        // know the index, or the model is not made.
        scene_object = simulation_obstacle is { } simulated && simulated.GetObstacleTilePointIndex(obstacleIndex, out var tile)
            && TryGetShown(tile, out var obstacle) ? obstacle.model!.model : null;
        return scene_object != null;
    }

    /// <summary>Hides the obstacles that stand between two points of the world, until the game is reset.</summary>
    public void HideBetween(Vec3 from, Vec3 to)
    {
        // Changes visibility only: steps go on running, and a later Restore shows the model again.
        // Obstacles still loading are passed over and appear when they are made.
        foreach (var obstacle in obstacles_.Values)
            if (obstacle.model is { model: { } node } model && IsAnyBetween(node, from, to)) model.SetVisible(false);
    }

    public override bool InitialState()
    {
        foreach (var obstacle in obstacles_.Values)
        {
            // One without a model has nothing to restore; if it is still loading, its steps carry
            // on.
            if (obstacle.model == null) continue;
            // Must come before Restore, which chooses materials by the filter.
            obstacle.filter = Filters.Unknown;
            Restore(obstacle, visible: true);
            // Puts the moved pieces back and lets the effect be played again at once.
            obstacle.effect?.InitialState();
        }
        return true;
    }

    public override bool ResetLatestTurnState()
    {
        if (simulation_obstacle is not { } simulated) return false;
        // Obstacles for which the simulation gives no answer are left alone. For the others
        // Restore also cuts a running burn short, then shows or hides the model.
        foreach (var (tile, obstacle) in obstacles_)
            if (obstacle.model != null && simulated.IsDestroyObstacle(tile, out var destroyed)) Restore(obstacle, !destroyed);
        return true;
    }

    protected override int GetCapacityChild() => (int)Childs.Max;

    protected override bool AddChildPhase() =>
        (guide_for_contact_obstacle_ = AddChild<GuideForContactObstacle>((int)Childs.GuideForContactObstacle)) != null;

    /// <summary>
    /// The chain stops at the first phase that cannot be added. In edit mode the late phase
    /// finishes obstacles added earlier in the same frame, if their assets are ready.
    /// </summary>
    protected override bool SetupPhase() =>
        AddLoadPhases() && AddInitializePhases(CreateMaterialPhase, CreateRootPhase, CreateASMBurnPhase)
        && AddPhase(PhaseCategories.TurnbaseIndependentUpdate, ObstacleProcessPhase)
        && (!gameplay_parameter.IsEditMode() || AddPhase(PhaseCategories.TurnbaseIndependentLateUpdate, ShowAtOncePhase));

    /// <summary>
    /// The path serves as both key and location, so the same path finds the asset later. The burn
    /// sequence is needed only with Options.ASM.
    /// </summary>
    protected override bool RequestResources() =>
        Load<Material>(MaterialPath("gimmick"), MaterialPath("gimmick"))
        && Load<Material>(MaterialPath("gimmick_tile"), MaterialPath("gimmick_tile"))
        && Load<Material>(kBurnMaterial, kBurnMaterial)
        && (!option_.HasFlag(Options.ASM) || LoadASM(kBurnSequence, kBurnSequence));

    protected override void Shutdown()
    {
        // Comes first, because disposing of the obstacles still needs their burn slots, players
        // and materials.
        Clear();
        burns_.Clear();
        material_?.Destroy();
        material_for_tile_?.Destroy();
        material_ = null;
        material_for_tile_ = null;
        guide_for_contact_obstacle_ = null;
        base.Shutdown();
    }

    /// <summary>
    /// Keep this list in step with Unsubscribe: a handler missing there would go on receiving
    /// events and keep this object alive.
    /// </summary>
    protected override void Subscribe(Level level)
    {
        level.ClearObstacleEvent += OnClear;
        level.AddObstacleEvent += OnAdd;
        level.RemoveObstacleEvent += OnRemove;
        level.SetStageScaleObstacleEvent += OnSetStageScale;
        level.SetFilterObstacleEvent += OnSetFilter;
        level.SetTransformObstacleEvent += OnSetTransform;
    }

    protected override void Unsubscribe(Level level)
    {
        level.ClearObstacleEvent -= OnClear;
        level.AddObstacleEvent -= OnAdd;
        level.RemoveObstacleEvent -= OnRemove;
        level.SetStageScaleObstacleEvent -= OnSetStageScale;
        level.SetFilterObstacleEvent -= OnSetFilter;
        level.SetTransformObstacleEvent -= OnSetTransform;
    }

    /// <summary>
    /// These handlers drop the results of the public methods. Being named methods, they can be
    /// removed again by Unsubscribe, which a fresh lambda could not.
    /// </summary>
    void OnClear() => Clear();
    void OnAdd(int tile, uint id, Vector3 position, Vector3 front, Vector3 up, double scale) => AddObstacle(tile, id, position, front, up, scale);
    void OnRemove(int tile) => RemoveObstacle(tile);
    void OnSetStageScale(int tile, double scale) => SetStageScale(tile, scale);
    void OnSetFilter(int tile, Filters filter) => SetFilter(tile, filter);
    void OnSetTransform(int tile, Vector3 position, Vector3 front, Vector3 up, double scale) =>
        SetTransformObstacle(tile, position, front, up, scale);

    /// <summary>
    /// Looked up on each use instead of being kept; null while there are no components or no
    /// simulation obstacle among them.
    /// </summary>
    simulation.Obstacle? simulation_obstacle =>
        coms != null && coms.TryGet<simulation.Obstacle>(COMs.SimulationObstacle, out var simulated) ? simulated : null;

    /// <summary>
    /// Shown means that a model exists, even if it is hidden or burnt away. When this is false,
    /// obstacle can still be set to one that is loading.
    /// </summary>
    bool TryGetShown(int tile_point_index, [NotNullWhen(true)] out ObstacleModel? obstacle) =>
        obstacles_.TryGetValue(tile_point_index, out obstacle) && obstacle.model != null;

    bool CreateMaterialPhase(double time_step, out bool completed)
    {
        // Returning true with completed false means waiting, not failure. A false result is kept
        // for materials that could not be made.
        completed = !SharedMaterial.IsLoading;
        if (!completed) return true;
        var tile = GetAsset<Material>(MaterialPath("gimmick_tile"));
        material_ = CreateGimmickMaterials(GetAsset<Material>(MaterialPath("gimmick")));
        // Edit mode asks for tinted tile materials, normal play for shared ones.
        material_for_tile_ = gameplay_parameter.IsEditMode() ? FilterMaterials.Tint(tile) : FilterMaterials.Share(tile);
        return material_ != null && material_for_tile_ != null;
    }
}
