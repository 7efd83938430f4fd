/*
 * Creates models under one root node, then places, shows and animates them by gimmick index.
 * InitRender has to come first, because it takes the asset tables and creates the dictionaries
 * that AddGimmick fills. The two methods for block maps pass each block to AddGimmick; the one for
 * obstacles also records a pose in params_. Process turns these poses and advances the motions,
 * and Term ends the motions and disposes the models and the root.
 */
using kx.core.math;
using kx.lowlevelrender;
using resource;
using rna.ingame.database.gimmick;
using Zarvo.Engine;
using Kind = rna.map.Block.Attributes;

namespace com.gimmick;

/// <summary>Places models of obstacles and targets outside a game's registry, from assets that the caller has loaded.</summary>
public sealed class Render : Component
{
    IReadOnlyDictionary<uint, Resource<Node>>? model_resources_;
    IReadOnlyDictionary<uint, Resource<AnimatorController>>? motion_resources_;
    Material? gimmick_material_, gimmick_tile_material_;
    Dictionary<uint, Model>? models_;
    Dictionary<uint, ModelMotion>? motions_;
    Dictionary<uint, GimmickParam>? params_;
    uint model_id_;

    /// <summary>How the model of a block map's obstacle stands.</summary>
    sealed class GimmickParam
    {
        public Vector3 world_position, up, scale;
        public Quat orientation;
        /// <summary>Degrees about <see cref="up"/> in each update.</summary>
        public float rotation_speed;
    }

    public Node? root { get; private set; }
    // Both are by gimmick index.
    public IReadOnlyDictionary<uint, Model>? models => models_;
    public IReadOnlyDictionary<uint, ModelMotion>? motions => motions_;

    /// <summary>Takes the loaded assets by resource id. Both tables stay with the caller.</summary>
    public bool InitRender(
        IReadOnlyDictionary<uint, Resource<Node>>? model_resources, IReadOnlyDictionary<uint, Resource<AnimatorController>>? motion_resources,
        Material? gimmick_material, Material? gimmick_tile_material, Node? parent)
    {
        // Only the models and the gimmick material are required. Without a motion table the models
        // get no animator controller, and without a tile material the tile mesh keeps the gimmick
        // material.
        Morsk.Assert(model_resources != null && gimmick_material != null, "invalid variables");
        Morsk.Assert(model_resources_ == null, "do already initialized");
        model_resources_ = model_resources;
        motion_resources_ = motion_resources;
        gimmick_material_ = gimmick_material;
        gimmick_tile_material_ = gimmick_tile_material;
        models_ = [];
        motions_ = [];
        model_id_ = 0;
        return CreateRoot(parent);
    }

    public bool CreateRoot(Node? parent)
    {
        Morsk.Assert(root == null, "invalid variables");
        root = World.Add(new Node("gimmick"));
        // With keepWorld false the root takes its place relative to the parent; without a parent
        // it stays directly in the world.
        if (parent != null) root.SetParent(parent, keepWorld: false);
        return true;
    }

    /// <param name="gimmick_index">Not used: the model gets <paramref name="add_id"/>.</param>
    /// <param name="yaw">Degrees.</param>
    /// <param name="force_id">Keeps the model under its resource id instead of the next number.</param>
    public bool AddGimmick(uint gimmick_index, uint resource_id, Vector3 world_position, float yaw, float scale, bool force_id, out uint add_id)
    {
        Morsk.Assert(models_ != null, "not initialized");
        Morsk.Assert(model_resources_!.TryGetValue(resource_id, out var template), $"resource not found: {resource_id}");
        // With a motion table, each resource used must have a controller in it, or the assertion
        // below fails. Without a table a null controller is accepted.
        var controller = motion_resources_?.GetValueOrDefault(resource_id)?.GetGenericResource();
        Morsk.Assert(template?.GetGenericResource() != null && (motion_resources_ == null || controller != null),
            $"failed to gimmick resource: {resource_id}");
        var model = new Model();
        Morsk.Assert(model.CreateModelWithResource(template.GetGenericResource(), controller, 0), "failed to create gimmick model");
        model.CreateNodes();
        var node = model.model!;
        node.SetParent(root, keepWorld: false);
        node.Position = world_position.ToEngine();
        node.WorldAngles = new(0, yaw, 0);
        // A model that is scaled to several tiles grows from its own corner.
        if (GetRoot(model) is { } scaled)
        {
            scaled.Scale = Vec3.One * scale;
            // At a scale of 3 the child moves by 1 - 3 = -2 along x and z; at a scale of 1 it
            // stays at zero.
            scaled.Position = new(1 - scale, 0, 1 - scale);
        }
        tessarunvald.renderer.level.Model.HideDevelopmentNodes(node);
        model.SetMaterial(gimmick_material_!);
        // Has to follow the general material above, which would otherwise replace the tile mesh's
        // own.
        if (gimmick_tile_material_ != null) model.SetMaterial(Obstacle.kTileMeshName, gimmick_tile_material_);

        add_id = force_id ? resource_id : model_id_;
        // The number moves on after a forced id too: if the first model is forced, the next
        // numbered one gets 1. Dictionary.Add throws when an index is already taken, for instance
        // if the same resource is forced twice.
        model_id_++;
        models_.Add(add_id, model);
        motions_!.Add(add_id, new());
        return motions_[add_id].Init(node);
    }

    /// <summary>Adds a model for every obstacle of a block map, in the map's order.</summary>
    public bool CreateObstacleRender(rna.map.Tile tile, rna.map.Set mapset, rna.UniqueObjectList<Obstacle> database_obstacles)
    {
        Morsk.Assert(tile != null && mapset != null && database_obstacles?.table != null, "invalid variables");
        // Starts an empty table, so Process turns only the obstacles of the map read last.
        params_ = [];
        foreach (var block in mapset.GetBlocks<rna.map.Obstacle>(Kind.Obstacle))
        {
            AddGimmick(0, block.obstacle_id, block.world_position, block.yaw, block.obstacle_scale, false, out var index);
            // An obstacle without a row in the table, or without this flag, gets a speed of 0 and
            // keeps its first orientation.
            var is_turning = database_obstacles.table.TryGetValue(block.obstacle_id, out var row) &&
                row.type.HasFlag(ObstacleTypes.AttachRenderRotationSpeed);
            var param = params_[index] = new()
            {
                world_position = block.world_position, up = block.up, scale = block.scale * block.obstacle_scale,
                orientation = GetOrientation(block), rotation_speed = is_turning ? row!.rotate_speed : 0,
            };
            // Replaces the plain yaw and the uniform scale that AddGimmick has set: the
            // orientation now follows the block's up vector, and the scale is the block's own
            // times the obstacle's.
            SetTransform(index, param.world_position, param.orientation, param.scale);
            // Replaces the corner offset from AddGimmick as well. An obstacle with tile collision
            // and a scale of 2 gets -1 on x and z; one without tile collision goes back to zero.
            var shift = block.database_obstacle?.type.HasFlag(ObstacleTypes.HasTileCollision) == true ? 1 - block.obstacle_scale : 0;
            SetObstacleOffset(index, new(shift, 0, shift));
        }
        return true;
    }

    /// <summary>Adds a model for every target of a block map, in the map's order.</summary>
    public bool CreateTargetRender(rna.map.Tile tile, rna.map.Set mapset, rna.UniqueObjectList<Target> database_targets)
    {
        Morsk.Assert(tile != null && mapset != null && database_targets != null, "invalid variables");
        // A scale of 1 leaves the corner offset at zero. Targets get no entry in params_, so
        // Process advances their motions but does not turn them.
        foreach (var block in mapset.GetBlocks<rna.map.Target>(Kind.Target))
            AddGimmick(0, block.target_id, block.world_position, block.yaw, 1, false, out _);
        return true;
    }

    /// <param name="scale">The scale of the child "root".</param>
    public bool SetTransform(uint gimmick_index, Vector3 position, Quat orientation, Vector3 scale)
    {
        if (Find(gimmick_index) is not { } model) return false;
        model.model!.Position = position.ToEngine();
        model.model.Rotation = orientation.ToEngine();
        GetRoot(model)?.Scale = scale.ToEngine();
        return true;
    }

    /// <summary>Like <see cref="SetOffset"/>, but also true for a model without the child "root".</summary>
    public bool SetObstacleOffset(uint gimmick_index, Vector3 offset) => SetOffset(gimmick_index, offset) || Find(gimmick_index) != null;

    public bool SetOffset(uint gimmick_index, Vector3 offset)
    {
        // GetRoot passes null through, so an unknown index and a model without the child "root"
        // both end in false.
        var scaled = GetRoot(Find(gimmick_index));
        scaled?.Position = offset.ToEngine();
        return scaled != null;
    }

    public bool SetScale(uint gimmick_index, float scale)
    {
        var scaled = GetRoot(Find(gimmick_index));
        scaled?.Scale = Vec3.One * scale;
        return scaled != null;
    }

    public bool SetVisible(uint gimmick_index, bool visible)
    {
        // Reads the table directly instead of through Find, so a call before InitRender or after
        // Term returns false without an assertion.
        var model = models_?.GetValueOrDefault(gimmick_index);
        model?.model!.Active = visible;
        return model != null;
    }

    /// <summary>
    /// False before InitRender, but true when the table exists and holds no models.
    /// </summary>
    public bool SetAllVisible(bool visible) => models_ != null && models_.Keys.All(index => SetVisible(index, visible));

    /// <summary>Enables the renderers of every model.</summary>
    public void Reset()
    {
        foreach (var (_, model) in models_ ?? []) model.SetVisible(true);
    }

    public bool PlayMotion(uint gimmick_index, string trigger)
    {
        if (Find(gimmick_index) == null) return false;
        // AddGimmick stores model and motion under the same index, so a model that was found has a
        // motion too.
        motions_![gimmick_index].PlayMotion(trigger);
        return true;
    }

    /// <summary>Plays the motions one after the other; the last one loops.</summary>
    public bool PlayMotion(uint gimmick_index, string[] motions)
    {
        if (Find(gimmick_index) == null) return false;
        motions_![gimmick_index].PlayMotions(motions);
        return true;
    }

    public bool NotifyDestroy(uint obstacle_index)
    {
        // The result is dropped, so an unknown index also counts as handled. The model is only
        // hidden and can be shown again.
        SetVisible(obstacle_index, false);
        return true;
    }

    protected override void Process()
    {
        if (motions_ == null) return;
        // Obstacles are turned before the motions advance; this table stays null until
        // CreateObstacleRender has run.
        if (params_ != null)
            foreach (var (index, param) in params_) Turn(index, param);
        foreach (var motion in motions_.Values) motion.Process();
    }

    protected override void Term()
    {
        // The motions were set up on the models' nodes, so they end before those models are
        // disposed.
        foreach (var (_, motion) in motions_ ?? []) motion.Term();
        foreach (var (_, model) in models_ ?? []) model.DisposeModel();
        kx.resource.Api.BehaviourDestroy(root);
        params_ = null;
        motions_ = null;
        models_ = null;
        root = null;
        gimmick_material_ = null;
        gimmick_tile_material_ = null;
    }

    static Node? GetRoot(Model? model) => model?.model?.Child("root");

    /// <summary>
    /// Turns the front vector by the yaw, then uses two cross products to remove the part of the
    /// heading that points along up. On a tilted block the front thus lies in the block's own
    /// plane, at a right angle to up. A heading parallel to up would leave a zero vector.
    /// </summary>
    static Quat GetOrientation(rna.map.Block block)
    {
        Matrix44.RotateY(Scalar.Radians(block.yaw), out var turn);
        Matrix44.ApplyRotation(turn, Vector3.front, out var heading);
        Vector3.Cross(block.up, heading, out var right);
        Vector3.Cross(right, block.up, out var front);
        Quat.VectorToQuat(front, block.up, out var orientation);
        return orientation;
    }

    void Turn(uint gimmick_index, GimmickParam param)
    {
        var axis = param.up;
        // Adds one fixed turn per call, whatever time has passed: a speed of 2 completes a circle
        // in 180 updates. The result is stored in param, so the next call continues from it.
        param.orientation *= Quat.MakeRotational(Scalar.Radians(param.rotation_speed), ref axis);
        SetTransform(gimmick_index, param.world_position, param.orientation, param.scale);
    }

    Model? Find(uint gimmick_index)
    {
        Morsk.Assert(models_ != null, "not initialized");
        // An index that is not in the table gives null, which callers turn into false.
        return models_.GetValueOrDefault(gimmick_index);
    }
}
