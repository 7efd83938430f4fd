using kx.core.math;

namespace rna.ingame.database.ability;

/// <summary>Who carries an ability.</summary>
public enum Types { Target, Character, Item }

[Flags]
public enum Motions
{
    Unknown = 0,
    HasGroundSpin = 1,
    HasBoundSpin = 1 << 1,
    Operation = 1 << 2,
    NoneEndAbility = 1 << 3,
    NotObstacleCanceled = 1 << 4,
    ObstacleDestroyer = 1 << 5,
    CancelWithContactGround = 1 << 6,
    NoneCancelSpin = 1 << 7,
    OnceAgainSpin = 1 << 8,
    LatestHasAbility = 1 << 9,
    WithoutWind = 1 << 10,
    FixedGravity = 1 << 11,
    ShootDirectionHorizontalVelocity = 1 << 12,
    ImpactCancelRenderAbilty = 1 << 13,
    WithoutUpdateDirection = 1 << 14,
    WithYell = 1 << 15,
}

/// <summary>Where a ball must be, or what it must have, for an ability to start.</summary>
[Flags]
public enum Activation { Unknown = 0, Ground = 1, Impact = 2, Air = 4, HasSpin = 8, HasLatestAbility = 16 }

/// <summary>The direction that an ability or an obstacle gives the character.</summary>
public enum Orientations
{
    LinearRoll,
    LinearDirection,
    HorizontalDirection,
    HorizontalRotation,
    VerticalRotation,
    Spin,
    AbilityDirection,
}

/// <summary>What a ball can do, from the plain rolling shot to a tornado. Seconds, degrees and world units.</summary>
public sealed class Parameter : UniqueObject
{
    public int name_id;
    public uint thumbnail_id;
    public Types type;

    public Motions physical_motion;
    public Activation physical_activation;
    public Orientations physical_orientation;
    public float physical_horizontal_power, physical_vertical_power;
    public bool physical_external_power;
    /// <summary>For this time after its start, an ability multiplies gravity.</summary>
    public float physical_mul_gravity_time, physical_mul_gravity_power_ratio;
    public float physical_ground_spin_angular_power;
    public float physical_bound_top_spin_distance, physical_bound_back_spin_distance, physical_bound_side_spin_distance;
    public float physical_ability_life_time;
    // The ball has these properties while the ability lasts.
    public float physical_brake_power, physical_restitution, physical_friction;
    // How fast and how far the player can turn the ball while steering it.
    public float physical_operation_rotate_speed, physical_operation_fan_degrees;

    public Vector3 character_character_offset_position;
    public float character_character_scale;
    public Vector3 character_target_offset_position;
    public float character_target_scale;
    /// <summary>The character repeats its motion as long as the ability lasts.</summary>
    public bool character_loop_action;
    public uint character_action_effect, character_idle_effect;

    /// <summary>Rows of the animation sequences.</summary>
    public uint asm_physical_impact, asm_thumbnail;

    /// <summary>The values of a new ability; only for a row without a name.</summary>
    public bool Init()
    {
        Morsk.Assert(name == null, "invalid variables");
        name = "";
        thumbnail_id = character_action_effect = character_idle_effect = asm_physical_impact = asm_thumbnail = kInvalidID;
        type = Types.Target;
        physical_motion = Motions.Unknown;
        physical_activation = Activation.Unknown;
        physical_orientation = Orientations.LinearRoll;
        physical_horizontal_power = physical_vertical_power = 0;
        physical_external_power = true;
        physical_mul_gravity_time = physical_mul_gravity_power_ratio = 0;
        physical_ground_spin_angular_power = 120;
        physical_bound_top_spin_distance = 4;
        physical_bound_back_spin_distance = 6;
        physical_bound_side_spin_distance = 5;
        physical_ability_life_time = float.PositiveInfinity;
        physical_brake_power = physical_restitution = physical_friction = 1;
        physical_operation_rotate_speed = physical_operation_fan_degrees = 0;
        character_character_offset_position = character_target_offset_position = Vector3.zero;
        character_character_scale = character_target_scale = 0;
        character_loop_action = true;
        return true;
    }

    public bool IsOperationMotion() => (physical_motion & Motions.Operation) != 0;

    public override bool Term() => true;
    public override bool Valid() => true;
}

/// <summary>The picture of an ability.</summary>
public sealed class Thumbnail : UniqueObject
{
    public string? filename;
    /// <summary>Kept by the HUD when it first shows the picture.</summary>
    public resource.Resource<Zarvo.Engine.Sprite>? sprite;
    /// <summary>The sequence of the picture, once it has been loaded.</summary>
    public resource.Resource<kx.frontend.asm.ASM>? asm;

    public override bool Term()
    {
        filename = null;
        sprite = null;
        asm = null;
        return true;
    }

    public override bool Valid() => true;
}
