using kx.core.math;
using rna.ingame.database.ability;
using rna.ingame.database.gimmick;
using rna.tessarunvald.level;

namespace rna.tessarunvald.simulation;

/// <summary>
/// All that is known about the ball of one user. The balls lie in one array and are changed in place; nothing here is made anew
/// during a shot.
/// </summary>
public partial struct Ball
{
    public const short kVersion = 1;
    public const string kFormat = "INGAME-BALL";
    public const int kEmptyLife = 0;
    public const int kAbilityCapacity = 3;
    public const int kContactCapacity = 16;
    public const int kHoleInOneStrokeCount = 1;
    public const int kCharacterAbilityOrder = -1;
    /// <summary>A ball in any of these states is not stepped.</summary>
    public const States kExcludedFromProcessing = States.CupIn | States.ActingToMovingPoint | States.WaitCompletedBound;

    // Steps with contact since the last flight.
    public const int kFlyingDuration = 0, kBoundDuration = 1, kGroundDuration = 2;

    /// <summary>Both the ball and each <see cref="Physical"/> have a set of these.</summary>
    [Flags]
    public enum States : uint
    {
        Unknown = 0,
        /// <summary>Without any bit, a ball has never been on the course.</summary>
        FirstAppeared = 1,
        Appearance = 1 << 1,
        SleepMotion = 1 << 2,
        PlayMotion = 1 << 3,
        Skipped = 1 << 4,
        Return = 1 << 5,
        OB = 1 << 6,
        CupIn = 1 << 7,
        TouchedCup = 1 << 8,
        HasGroundSpin = 1 << 9,
        HasBoundSpin = 1 << 10,
        /// <summary>Set only while a shot starts, to tell it from an ability in flight.</summary>
        StartAbility = 1 << 11,
        CancelAbility = 1 << 12,
        /// <summary>The game moves the ball, not its velocity.</summary>
        ActingToMovingPoint = 1 << 13,
        ContactUser = 1 << 14,
        HasBeenContactUserTested = 1 << 15,
        ContactMineTeamUser = 1 << 16,
        ContactEnemyTeamUser = 1 << 17,
        ObstacleDestroyer = 1 << 18,
        ContactWarp = 1 << 19,
        RecvWind = 1 << 20,
        TouchConveyor = 1 << 21,
        /// <summary>A hard landing holds the ball for a moment.</summary>
        WaitCompletedBound = 1 << 22,
        ContactWall = 1 << 23,
        CancelSpinWithWall = 1 << 24,

        // The ball itself has these.
        Aim = 1 << 29,
        Omit = 1 << 30,
        Enabled = 1u << 31,
    }

    [Flags]
    public enum PhysicalStates { Unknown = 0, Impact = 1, Ground = 2, Air = 4 }

    /// <summary>The shot types: rolling along the ground, and flying.</summary>
    public enum BaseAbility { Cancel, Ability1, Ability2, Count }

    public enum Physicals { Start, Prev, Now }

    [Flags]
    public enum AbilityStates { Unknown = 0, UpdateDirectionToActivate = 1 }

    /// <summary>A routine that moves the ball by itself, or waits for the end of its ability. False ends it.</summary>
    public delegate bool Phase(double time_step, ref Ball ball);

    public int index;
    public int life;
    public double diameter, radius;
    public States state;
    public Character character;
    public Ability ability;
    /// <summary>The motion at the start of the aim, in the step before, and now.</summary>
    public Physical start_physical, prev_physical, now_physical;
    public int rigidbody_id;
    public Contact contact;
    public Obstacle obstacle;
    public Yale yale;
    public Aim aim;
    public bool success_cup;
    /// <summary>A routine that runs first in each step.</summary>
    public Phase? phase;
    /// <summary>Seconds that <see cref="phase"/> has run, and that it takes.</summary>
    public double calc_time, tot_time;
    public Acting acting;
    public Item item;
    public Game game;
    public bool[] occupied_territory;
    public uint last_occupied_territory;
    public bool[] acquired_target;
    /// <summary>Targets taken in this turn.</summary>
    public int combo_territory;
    public int continue_count, continue_with_ad_count;
    public List<string> continue_id;
    /// <summary>The one of the three that a snapshot is about to fill.</summary>
    public Physicals active_physical_id;

    public readonly bool Valid() => (state & States.Enabled) != 0;

    public struct Character
    {
        public rna.ingame.database.character.Character database;
        public Vector3 offset_position;
        public Quat offset_orientation;
        public double character_scale;
        public Vector3 target_position;
        public double target_scale;
        public Vector3 target_offset_position;
        public Quat target_offset_orientation;
    }

    public struct Physical
    {
        public States state;
        /// <summary>One of the three in each step, and none in between.</summary>
        public PhysicalStates physical_state;
        public Vector3 position;
        public Quat orientation;
        public Vector3 front, right, up;
        public Vector3 linear_velocity;
        public double linear_velocity_length;
        /// <summary>The sum of all that changes the velocity in this step.</summary>
        public Vector3 external_linear_velocity;
        public Vector3 horizontal_velocity;
        public double horizontal_velocity_length;
        public Vector3 horizontal_direction;
        public Quat horizontal_orientation;
        public int duration;
        public double brake_power;
        public Vector3 brake_velocity;
        /// <summary>Scales each bounce of this step, off ground, walls and bumpers. 1, unless the player has yelled.</summary>
        public double restitution_ratio;
        public Spin spin;
        public UserContact contact;
        public bool over_ground;
        public double climbing_height_as_reference, climbing_height;

        public readonly bool Has(States any) => (state & any) != 0;
        public readonly bool Is(PhysicalStates any) => (physical_state & any) != 0;
        public void Set(States states) => state |= states;
        public void Clear(States states) => state &= ~states;

        public struct Spin
        {
            public sbyte horizontal_power, vertical_power;
        }

        public struct UserContact
        {
            public int user_count;
            public Vector3 user_impact;
            public Attributes attribute;
        }
    }

    public struct Ability
    {
        /// <summary>The ids of the base abilities, by <see cref="BaseAbility"/>.</summary>
        public uint[] base_ability;
        // The slots for abilities. The later an ability was taken, the higher its order.
        public uint[] has_ability_id;
        public int[] has_ability_order;
        public bool[] active_ability;
        public uint character_ability_id;
        public bool active_character_ability;
        /// <summary>The order that the next ability gets.</summary>
        public int ability_order;
        public uint first_ability_id, latest_ability_id, current_ability_id;
        /// <summary>Time since the ability started, in seconds of the game, whatever the ball does.</summary>
        public double current_ability_time;
        /// <summary>Time since the ability started, in seconds of the player, while the ball is stepped.</summary>
        public double time_step;
        public rna.ingame.database.ability.Parameter? active;
        public double horizontal_power, vertical_power;
        public sbyte horizontal_spin_power, vertical_spin_power;
        public double real_horizontal_spin_power, real_vertical_spin_power;
        public double ground_spin_power, bound_straight_power, bound_side_power;
        public sbyte first_horizontal_spin, first_vertical_spin;
        public double first_ground_spin_power, first_bound_straight_power, first_bound_side_power;
        public bool operating;
        public Vector3 touched_world_position;
        public bool touched, has_operation, is_left_operation;
        public Phase? phase;
        public bool use_phase, use_character_ability;
        /// <summary>Where an ability in flight sends the ball.</summary>
        public Vector3 direction_to_activate;
        public AbilityStates state;
        /// <summary>The surfaces that the ball flies through.</summary>
        public Attributes mask;

        public readonly bool Has(Motions any) => active != null && (active.physical_motion & any) != 0;
    }

    /// <summary>What the ball touched in this step.</summary>
    public struct Contact
    {
        public int count;
        public int[] id_a, id_b;
        public Attributes[] attribute;
        public Vector3[] point, normal;
        public double[] depth;
        /// <summary>Whether one of them was a wall.</summary>
        public bool check_occurred;
        public bool request_bound;
        public bool enable_depth;
        /// <summary>The contact of a hard landing, with <see cref="enable_depth"/>.</summary>
        public int active_depth_index;
    }

    public struct Obstacle
    {
        public bool force_physical, force_character_orientation;
        public Orientations obstacle_character_orientation;
        public int last_contact_obstacle_index;
        /// <summary>The ball passes over obstacles that share a bit with this type.</summary>
        public ObstacleTypes last_contact_obstacle_type;
        public Vector3 after_contact_point;
        public int sample_contact_obstacle;
        public bool exclusion_gravity;
        public int contact_warp_index, next_warp_index;
        public Vector3 contact_warp_position, next_warp_position, warp_velocity;
    }

    public struct Yale
    {
        /// <summary>Seconds until the next yell is heard, and until this one is forgotten.</summary>
        public double interval, expiration;
        public PhysicalStates trigger, invoked_trigger;
        public rna.ingame.database.yale.Parameter? parameter;
    }

    public struct Aim
    {
        public Vector3 position, direction;
        public BaseAbility selected_base_ability;
        public sbyte horizontal_spin, vertical_spin;
        public float power;
    }

    public struct Acting
    {
        public Quat start_orientation, target_orientation;
        public Vector3 start_point, target_point;
    }

    public struct Item
    {
        public uint ability_id;
        public bool used;
        /// <summary>Whether this turn's shot is stronger.</summary>
        public bool cheat_power;
        public List<int> used_item_ids;
        // The items of this turn; the two lists run side by side.
        public List<int> active_item_ids, active_item_turns;
    }

    /// <summary>Counters for the score. Those named current belong to one shot.</summary>
    public struct Game
    {
        public int turn, stroke_count;
        public int contact_bumper_count, contact_ground_count, contact_bound_count;
        /// <summary>The upward speed after the latest landing of this shot.</summary>
        public double last_rebound;
        public int continue_count;
        public List<string> continue_ids, continue_token;
        public int continue_advertisement_count;
        public int current_play_ability_count, total_play_ability_count;
        public int current_ground_yale_count, current_air_yale_count, current_bound_yale_count;
        public int current_acquired_target_count, total_acquired_target_count;
        public bool all_acquired_target;
        public int current_destroy_obstacle_count;
        public uint latest_activate_obstacle_id;
        public int air_activate_obstacle_combo_count;
        public PhysicalStates now_physical_state, prev_physical_state;
        public uint cupin_ability_id, latest_ability_id;
        public bool only_ability;
        public uint only_ability_id;
        public int strongest_side_spin_stroke_count, weak_shoot_stroke_count;
        public double current_moving_distance, total_moving_distance, current_ground_spin_distance;
        /// <summary>Whether the ball flew over a gap and back.</summary>
        public bool jump_ob;
        public int jump_ob_count;
        public double height_as_reference;
        public Vector3 ob_point;
        public double total_bound_time, calculate_bound_time;
        public int played_grounder_count, played_top_or_back_spin_count, played_side_spin_count;
        public Vector2 screen_position;
    }
}
