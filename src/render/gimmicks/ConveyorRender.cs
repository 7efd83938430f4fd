/*
 * Keeps a list of models for each conveyor id, filled on attach and disposed on detach. Loading
 * first looks for a conveyor row in the obstacle table, because its model id leads to the model
 * and the animator controller to request. Level events and direct callers then meet in
 * DoAttachMesh, which creates what is missing, applies the filter and places each model. Once the
 * last initialize phase has run, every slot holds a list, and an empty list stands for a conveyor
 * without models.
 */
using com.tessarunvald.level;
using dna.tessarunvald.level;
using kx.core.math;
using kx.physics.baselevel.collision;
using rna.ingame.database.gimmick;
using Zarvo.Engine;
using Level = com.tessarunvald.level.System;
using Row = rna.ingame.database.gimmick.Obstacle;

namespace com.tessarunvald.renderer.level;

using Material = Zarvo.Engine.Material;

/// <summary>Draws the conveyors of a course as rows of running belts, one model for every two segments.</summary>
public sealed class ConveyorRender() : LevelRender<ConveyorRender.Resources>("conveyor")
{
    const float kModelScale = 2;
    const double kHintRadius = 1, kHintRayLength = 10000;

    public enum Resources { MaterialConveyor, ModelConveyor, AnimatorConveyor, Max }

    /// <summary>The models of each conveyor, by its id. An empty slot has none.</summary>
    List<kx.lowlevelrender.Model>[] conveyor_models_ = [];
    FilterMaterials? material_;

    /// <summary>The row of the obstacle table that all conveyors share.</summary>
    public Row? rna_obstacle { get; private set; }

    public void SetLevel(Level? level) => SetLevel(level, link: true);

    public bool AttachDocumentConveyors(int conveyor_count, DocumentConveyor[]? document_conveyors) =>
        document_conveyors?.Length == conveyor_count && document_conveyors.Index().All(belt => AttachDocumentConveyor(belt.Index, belt.Item));

    public bool AttachMesh(int id, Conveyor conveyor) => DoAttachMesh(id, conveyor.GetSegmentCount(), conveyor.segments!, conveyor.filter);

    public bool DetachMesh(int id)
    {
        if (conveyor_models_.ElementAtOrDefault(id) is not { } models) return true;
        foreach (var model in models) model.DisposeModel();
        // The list must be emptied too, or the next attach would count the disposed models as ones
        // it can keep.
        models.Clear();
        return true;
    }

    public bool Clear()
    {
        for (var id = 0; id < conveyor_models_.Length; id++) DetachMesh(id);
        return IsInitialized();
    }

    public bool SetFilter(int id, Filters filter)
    {
        // Fails for a conveyor without models as well as for an id out of range.
        if (conveyor_models_.ElementAtOrDefault(id) is not { Count: > 0 } models) return false;
        foreach (var model in models) model.SetMaterial(material_!.Get(filter));
        return true;
    }

    public bool GetMaterial(Filters filter, out Material? material)
    {
        material = material_?.Get(filter);
        return true;
    }

    /// <summary>Whether a ray meets a belt.</summary>
    public bool TestHintConveyors(Vector3 position, Vector3 direction, out bool test)
    {
        var t = 0.0;
        var contact = Vector3.zero;
        // Each model counts as a sphere of radius 1 around its position, whatever its shape. The
        // direction is multiplied by 10000, so a unit vector reaches that far. The first hit ends
        // the search, and the values of t and contact are not passed on.
        foreach (var models in conveyor_models_)
            foreach (var model in models)
                if (IntersectRaySphere.Detect(position, direction * kHintRayLength, (Vector3)model.model!.Position, kHintRadius, ref t, ref contact))
                    return test = true;
        test = false;
        return IsInitialized();
    }

    protected override bool SetupPhase() => AddLoadPhases() && AddInitializePhases(CreateRootPhase, CreateMaterialPhase, CreateConveyorsPhase);

    protected override bool RequestResources()
    {
        // The first row with the conveyor bit serves for the whole course; without one, loading
        // fails before anything is requested.
        rna_obstacle = gameplay_parameter.database.obstacle?.table?.Values.FirstOrDefault(row => (row.type & ObstacleTypes.Conveyor) != 0);
        if (rna_obstacle == null) return Error("not found conveyor database");
        rna_obstacle.SafeGetModelId(0, out var model_id);
        if (AssetPath.OfObstacleModel(gameplay_parameter, model_id) is not { } path) return Error($"not found obstacle model: {model_id}");
        return Load<Material>(Resources.MaterialConveyor, MaterialPath("gimmick"))
            && Load<Node>(Resources.ModelConveyor, path)
            && Load<AnimatorController>(Resources.AnimatorConveyor, AssetPath.Controller(path));
    }

    protected override void Shutdown()
    {
        // Has to run before the table is replaced below, since it walks the slots to dispose their
        // models.
        Clear();
        material_?.Destroy();
        conveyor_models_ = [];
        material_ = null;
        rna_obstacle = null;
        base.Shutdown();
    }

    protected override void Subscribe(Level level)
    {
        level.ClearConveyorEvent += OnClearConveyor;
        level.FilterConveyorEvent += OnFilterConveyor;
        level.AttachConveyorEvent += OnAttachConveyor;
        level.DetachConveyorEvent += OnDetachConveyor;
    }

    protected override void Unsubscribe(Level level)
    {
        level.ClearConveyorEvent -= OnClearConveyor;
        level.FilterConveyorEvent -= OnFilterConveyor;
        level.AttachConveyorEvent -= OnAttachConveyor;
        level.DetachConveyorEvent -= OnDetachConveyor;
    }

    void OnClearConveyor() => Clear();
    void OnFilterConveyor(int conveyor_id, Filters filter) => SetFilter(conveyor_id, filter);
    void OnAttachConveyor(int conveyor_id, Conveyor conveyor) => AttachMesh(conveyor_id, conveyor);
    void OnDetachConveyor(int conveyor_id) => DetachMesh(conveyor_id);

    bool CreateMaterialPhase(double time_step, out bool completed) =>
        completed = (material_ = FilterMaterials.Tint(GetAsset<Material>(Resources.MaterialConveyor))) != null;

    bool CreateConveyorsPhase(double time_step, out bool completed)
    {
        conveyor_models_ = new List<kx.lowlevelrender.Model>[Math.Max(gameplay_parameter.level.capacity_conveyor, 0)];
        // A new array holds only nulls, while attaching and the ray test use the lists without a
        // check, so each slot gets an empty list of its own.
        foreach (ref var models in conveyor_models_.AsSpan()) models = [];
        return completed = true;
    }

    /// <summary>
    /// The array's length must equal the stated count, so a null array fails even with a count of
    /// 0. A belt without segments succeeds and leaves its slot as it is.
    /// </summary>
    bool AttachDocumentConveyor(int id, DocumentConveyor belt) =>
        belt.segments?.Length == belt.segment_count
        && (belt.segment_count < 1 || DoAttachMesh(id, belt.segment_count, belt.segments, Filters.Unknown));

    bool DoAttachMesh(int id, int segment_count, Segment[] segments, Filters filter)
    {
        if ((uint)id >= (uint)conveyor_models_.Length) return false;
        // The editor attaches every belt anew with each update; one of the same length keeps its models.
        var models = conveyor_models_[id];
        // Integer division ignores an odd last segment: five segments give two models, placed at
        // segments 0 and 2. If the count differs, all old models go and the loop below builds the
        // full number again.
        if (models.Count != segment_count / 2) DetachMesh(id);
        while (models.Count < segment_count / 2)
        {
            if (CreateModel(Resources.ModelConveyor, level_root, GetResource<AnimatorController>(Resources.AnimatorConveyor)) is not { } model)
            {
                // Removes the models made so far, so that a failure leaves no half-built belt.
                DetachMesh(id);
                return Error("not found obstacle model");
            }
            models.Add(model);
            // Only new models are triggered, so a belt that keeps its models is not told to start
            // its loop again at each attach.
            model.animator?.Trigger("idle_loop");
        }
        // Comes after the loop so that new models get the material as well. The result is ignored,
        // because a belt of fewer than two segments has no models, for which SetFilter returns
        // false although the attach succeeds.
        SetFilter(id, filter);
        for (var i = 0; i < models.Count; i++)
        {
            var segment = segments[2 * i];
            var node = models[i].model!;
            node.Position = segment.start.ToEngine();
            // Position and heading come from the first segment of each pair; the second one is not
            // read.
            node.Rotation = Quaternion.Look((segment.end - segment.start).ToEngine());
            node.Scale = Vec3.One * kModelScale;
        }
        return true;
    }
}
