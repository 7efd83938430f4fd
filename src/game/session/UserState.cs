/*
 * Holds the state of one ball in open fields, without methods of its own. User is a class and is
 * shared by reference, while groups such as Physical, Aim and Ability are structs stored inside
 * it. Copying a group therefore takes a snapshot of its plain values, but arrays and database
 * records in it remain shared with the source. Behaviour is plugged in through the two phase
 * delegates, which are handed the User they work on.
 */
using kx.core.math;
using Zarvo.Engine;

namespace state.ingame;

/// <summary>The record of a player's ball, as the older in-game objects keep it.</summary>
public class User
{
    public const int kFlyingDuration = 0, kGroundDuration = 2;

    [Flags]
    public enum States
    {
        /// <summary>
        /// Each name is one bit, except Unknown, which is 0, and EndAbility, which shares 1024 with
        /// CancelAbility, so that clearing one clears the other. ContactUser with
        /// ContactMineTeamUser is 4096 + 16384 = 20480. The next free bit is 524288.
        /// </summary>
        Unknown = 0, Appearance = 1, SleepMotion = 2, PlayMotion = 4, Skipped = 8, Return = 16, OB = 32, CupIn = 64, TouchedCup = 128,
        HasGroundSpin = 256, HasBoundSpin = 512, CancelAbility = 1024, EndAbility = CancelAbility, ActingToMovingPoint = 2048,
        ContactUser = 4096, HasBeenContactUserTested = 8192, ContactMineTeamUser = 16384, ContactEnemyTeamUser = 32768,
        ObstacleDestroyer = 65536, ContactWarp = 131072, RecvWind = 262144,
    }

    /// <summary>How a ball touches the course.</summary>
    [Flags]
    public enum PhysicalState { Unknown = 0, Impact = 1, Ground = 2, Air = 4 }

    /// <summary>
    /// Count is 3, the number of names before it; a new ability must go in front of it to keep that
    /// true.
    /// </summary>
    public enum BaseAbility { Cancel, Ability1, Ability2, Count }
    public enum AbilityStates { Unknown, UpdateDirectionToActivate }
    public enum ModelMotions { Unknown, Damage }

    public int life, index, physics_id;
    /// <summary>
    /// Assigning now_physical to prev_physical copies the whole snapshot, and later writes to
    /// now_physical leave the copy as it was.
    /// </summary>
    public Physical start_physical, prev_physical, now_physical;
    public Contact contact;
    /// <summary>
    /// Null until a step is assigned. Assign with = to change the step, since += would run the old
    /// one as well.
    /// </summary>
    public Action<User>? phase;
    public float calc_time, tot_time;
    public Aim aim;
    public Ability ability;
    /// <summary>
    /// Obstacle and Character mean the structs nested below, which hide the classes of the same
    /// names in this namespace.
    /// </summary>
    public Obstacle obstacle;
    public Yale yale;
    public Character character;
    public Item item;
    public int turn, stroke_count, point;
    /// <summary>
    /// Neither is computed from the other, so set both together: a radius of 0.5 goes with a
    /// diameter of 1.
    /// </summary>
    public float radius, diameter;
    public ModelMotions model_motion;
    public bool[]? occupied_territory;
    public uint last_occupied_territory;
    public bool[]? acquired_target;
    public int combo_territory;
    public Acting acting;
    public bool success_cup;
    public int continue_count, continue_with_ad_count;
    public bool power_up;
    public List<string>? continue_id;

    public struct Physical
    {
        public States state;
        public Vector3 position;
        public Quat orientation;
        public Vector3 front, right, up, linear_velocity, external_linear_velocity, horizontal_velocity;
        /// <summary>
        /// Length and direction are not recomputed when horizontal_velocity changes, so write all
        /// three together: (3, 0, 4) goes with 5 and (0.6, 0, 0.8).
        /// </summary>
        public float horizontal_velocity_length;
        public Vector3 horizontal_direction;
        public int duration;
        public float brake_power;
        public int user_contact_count;
        public Vector3 contact_user_velocity;
        public PhysicalState physical_state;
        public float restitution_ratio;
        public Vector3 brake_velocity;
        /// <summary>
        /// An sbyte holds -128 to 127, and an unchecked cast wraps 128 to -128, so clamp before
        /// casting.
        /// </summary>
        public sbyte horizontal_spin_power, vertical_spin_power;
    }

    public struct Contact
    {
        public int count;
        /// <summary>
        /// Null until allocated, and shared by copies of this struct, whereas count is copied and
        /// can then differ between them.
        /// </summary>
        public int[]? id_a, id_b, attribute;
        public Vector3[]? point, normal;
    }

    public struct Aim
    {
        public Vector3 direction, front, right, up;
        public Quat start_orientation, target_orientation, orientation;
        public sbyte horizontal_spin, vertical_spin;
        public uint ability_id;
        /// <summary>
        /// A whole set of flags, not a single one: writing it back to a state also drops the bits
        /// set since.
        /// </summary>
        public States before_aim_state;
    }

    public struct Ability
    {
        public uint[]? base_ability, has_ability_id;
        public int[]? has_ability_order;
        public int ability_order;
        public uint latest_ability_id;
        public float step_time;
        public rna.ingame.database.ability.Parameter? active;
        public sbyte horizontal_spin_power, vertical_spin_power;
        public float real_horizontal_spin_power, real_vertical_spin_power, ground_spin_power, bound_straight_power, bound_side_power;
        public float first_ground_spin_power, first_bound_straight_power, first_bound_side_power;
        public bool operating;
        public Vector3 touched_world_position;
        public bool touched, has_operation, is_left_operation;
        public Action<User>? phase;
        /// <summary>
        /// use_phase is separate from the delegate, so a set flag does not prove that phase is
        /// non-null.
        /// </summary>
        public bool use_phase, use_character_ability;
        public Vector3 direction_to_activate;
        public AbilityStates state;
    }

    public struct Obstacle
    {
        public bool force_physical, force_character_orientation;
        public rna.ingame.database.ability.Orientations obstacle_character_orientation;
        public uint last_contact_obstacle_index;
        public rna.ingame.database.gimmick.ObstacleTypes last_contact_obstacle_type;
        public Vector3 after_contact_point;
        public uint sample_contact_obstacle;
    }

    public struct Yale
    {
        public float interval, expiration;
        /// <summary>
        /// Flag sets, so one trigger can name several contacts: Impact with Ground is 1 + 2 = 3.
        /// </summary>
        public PhysicalState trigger, invoked_trigger;
        public rna.ingame.database.yale.Parameter? parameter;
    }

    public struct Character
    {
        public rna.ingame.database.character.Character? database;
        public Vector3 offset_position;
        public Quat offset_orientation;
        public float character_scale;
        public Vector3 target_position;
        public float target_scale;
        public Vector3 target_offset_position;
        public Quat target_offset_orientation;
        public Node[]? contact;
        public Node? ground, center;
    }

    public struct Item
    {
        public uint ability_id;
        public bool used;
    }

    public struct Acting
    {
        public Quat start_orientation, target_orientation;
        public Vector3 start_point, target_point;
    }
}
