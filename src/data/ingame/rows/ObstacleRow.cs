/*
 * Describes one kind of obstacle: flags for how it acts on the ball, the numbers behind that
 * action, and the ids of its models, effects and animations. Three arrays of equal length run in
 * parallel, so the slot where model_for_motif_id holds a motif also selects the entry in
 * model_for_motif and in effects. Init gives a row its starting values but leaves these arrays
 * alone. The lookups search the slots by motif id; SafeGetModelId falls back to motif 1, while
 * GetEffect falls back to slot 0.
 */
using kx.core.math;
using rna.ingame.database.ability;
using com.tessarunvald.level.collision;

namespace rna.ingame.database.gimmick;

[Flags]
public enum ObstacleTypes
{
    Unknown = 0,
    ExternalVelocity = 1,
    ForceVelocity = 1 << 1,
    ForcePhysical = 1 << 2,
    ChangeOfDirection = 1 << 3,
    Warp = 1 << 4,
    RejectGroundDuration = 1 << 5,
    Damage = 1 << 6,
    ForceCharacterOrientation = 1 << 7,
    OnceOnly = 1 << 8,
    OnceType = 1 << 9,
    CancelSpinGround = 1 << 10,
    CancelAbility = 1 << 11,
    MeshCollision = 1 << 12,
    HasAction = 1 << 13,
    AttachGround = 1 << 14,
    Bumper = 1 << 15,
    AttachGroundScaleFrontAndBack = 1 << 16,
    Reserve = 1 << 17,
    ContactGround = 1 << 18,
    PassingOfLine = 1 << 19,
    ActingToMovingPoint = 1 << 20,
    ExclusionGravity = 1 << 21,
    AttachRenderRotationSpeed = 1 << 22,
    BreakDown = 1 << 23,
    HasTileCollision = 1 << 24,
    WithoutCharacterDirectionToActivate = 1 << 25,
    CancelSpinBound = 1 << 26,
    MaxVelocity = 1 << 27,
    Conveyor = 1 << 28,
    Way = 1 << 29,
    /// <summary>
    /// The enum rests on int, so this is the highest bit below the sign bit; one more flag would
    /// make combined values negative.
    /// </summary>
    FaceVelocity = 1 << 30,
}

[Flags]
public enum ObstacleVelocityDirections
{
    Unknown = 0, Right = 1, Left = 2, Up = 4, Front = 8, Back = 16, Center = 32, Rotation = 64, UserDirection = 128,
}

/// <summary>
/// Rests on uint to match the effects array, whose numbers GetEffect casts without a range check.
/// </summary>
public enum ObstacleEffects : uint { Unknown, Broken, Rotate }

/// <summary>A kind of thing on a course that acts on the ball. It can look different on each motif.</summary>
public sealed class Obstacle : UniqueObject
{
    public const ObstacleTypes kOnceTypeDefine = ObstacleTypes.Warp;
    /// <summary>The part of a model that is drawn like the ground.</summary>
    public const string kTileMeshName = "__tile";

    /// <summary>
    /// Sizes all three motif arrays alike, so a slot found in one is a valid index in the others.
    /// </summary>
    internal const int kMotifCapacity = 8;
    const uint kDefaultMotif = 1;

    public ObstacleTypes type;
    // One slot for each motif that the obstacle knows.
    public uint[] model_for_motif_id = new uint[kMotifCapacity];
    /// <summary>
    /// Read at the slot found in model_for_motif_id: if that array holds motif 5 at slot 2, the
    /// model is model_for_motif[2].
    /// </summary>
    public uint[] model_for_motif = new uint[kMotifCapacity];
    public uint[] effects = new uint[kMotifCapacity];
    public Vector3 aabb_size;
    public Vector3 aabb_size_for_out;
    public float scale;
    public ObstacleVelocityDirections velocity_direction;
    public float horizontal_power;
    public float vertical_power;
    public float max_velocity;
    public float friction;
    public float restitution;
    public float brake_power;
    public float rotate_speed;
    public Orientations character_orientation;
    public float min_horizontal_velocity;
    public uint idle_effect;
    public uint action_effect;
    public float action_effect_min_life_time;
    public uint bound_effect;
    public uint asm_appearance;
    public uint asm_idle;
    public uint asm_action;
    public uint asm_hint;
    public float face_velocity_power;
    public ShapeTypes tile_collision_shape;
    public int tile_collision_step;
    /// <summary>The number of the set of tiles that the obstacle covers; −1 for none.</summary>
    public int collision_id;
    public Vector3 render_offset;

    /// <summary>
    /// Leaves max_velocity, face_velocity_power, tile_collision_step, the motif arrays and the
    /// appearance, idle and action sequences as they are, which is zero in a new object.
    /// </summary>
    public bool Init()
    {
        type = ObstacleTypes.Unknown;
        aabb_size = aabb_size_for_out = Vector3.one;
        scale = restitution = 2;
        velocity_direction = ObstacleVelocityDirections.Unknown;
        horizontal_power = vertical_power = min_horizontal_velocity = 0;
        friction = brake_power = rotate_speed = 1;
        character_orientation = Orientations.LinearRoll;
        idle_effect = action_effect = bound_effect = asm_hint = kInvalidID;
        action_effect_min_life_time = 3;
        tile_collision_shape = ShapeTypes.Unknown;
        // Needed because a new object holds 0 here, which is not the mark for no tile set.
        collision_id = ShapeObstacle.kInvalidCollisionId;
        render_offset = Vector3.zero;
        return true;
    }

    public override bool Term() => true;
    public override bool Valid() => true;

    public bool GetModelIdWithMotifId(uint motif_id, out uint model_id)
    {
        // The first match counts if a motif stands in two slots. A miss gives −1, which becomes
        // kInvalidID and false below.
        var slot = Array.IndexOf(model_for_motif_id, motif_id);
        model_id = slot < 0 ? kInvalidID : model_for_motif[slot];
        return slot >= 0;
    }

    public bool GetModelIdForDefaultMotifId(out uint model_id) => GetModelIdWithMotifId(kDefaultMotif, out model_id);

    /// <summary>The model for a motif, or else the one of the default motif.</summary>
    public bool SafeGetModelId(uint motif_id, out uint model_id)
    {
        // The second lookup runs only if the first fails, and overwrites model_id. If both fail,
        // the caller gets kInvalidID, false and a log entry.
        if (GetModelIdWithMotifId(motif_id, out model_id) || GetModelIdForDefaultMotifId(out model_id))
            return true;
        kx.Log.Error(dna.LogChannel.kAct, "not fournd motif model");
        return false;
    }

    public bool GetEffect(uint motif_id, out ObstacleEffects effect)
    {
        // IndexOf gives −1 for an unknown motif and Max turns that into 0, so the effect of the
        // first slot is used, whichever motif that slot holds. The result is therefore true in
        // either case.
        effect = (ObstacleEffects)effects[Math.Max(Array.IndexOf(model_for_motif_id, motif_id), 0)];
        return true;
    }
}
