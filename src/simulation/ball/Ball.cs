/*
 * Keeps one record per ball slot, builds the records and their rigid bodies, and offers the calls
 * that add, remove, omit and reset balls. The Initialize phases build on one another: the other
 * components are looked up, the records filled and the physics world found, and only then does
 * AddBall give each user's record a body. From then on the record refers to its body through
 * rigidbody_id, which outlives both DeleteBall and a retry. NotifyStartSimulation switches on the
 * passing on of transforms for a played shot, and InitialState takes the users' balls back to the
 * beginning. Changes are announced through events.
 */
using com.tessarunvald.renderer.game;
using kx.core.math;
using kx.physics.highlevel;
using Record = rna.tessarunvald.simulation.Ball;
using States = rna.tessarunvald.simulation.Ball.States;

namespace com.tessarunvald.simulation;

// All balls of a game. A ball and its user have the same index.
//
//   Step        what a step does to each ball, and in which order
//   Contacts    ground, walls and the cup; spin; how the ball is turned
//   Gimmicks    obstacles, warps, conveyors, bumpers
//   Forces      brake, wind and yell
//   Shot        how a shot or an ability starts and ends
//   Abilities   which abilities a ball holds, and when it may play them
//   Preview     looking ahead while the player aims, without a trace
//   Aim, Acts, Items, Queries, Snapshot: between the shots
//
// Every player computes each shot for himself, and so does a recorded game. Nothing here may depend on time, chance, pictures or
// on how often somebody aimed. Sums and products keep the order in which they are written.
//
// What is given to a handler as ball_id is the number of the user; indices have other names.

public partial class Ball : COM
{
    public const int kInvalidIndex = -1;
    public const double kMaxSpinPower = 6;

    /// <summary>An aim stands this much above the place of the ball, so that it starts clear of the ground.</summary>
    const double kAimHeight = 0.001f;

    /// <summary>
    /// Marks an empty ability slot. InitBall writes it into each slot instead of relying on the
    /// zeros of a new array.
    /// </summary>
    const uint kNoAbility = rna.UniqueObject.kInvalidID;

    /// <summary>
    /// Slots of the child components. Max is their number, here 1, and GetCapacityChild returns it.
    /// </summary>
    public enum Childs { DramaTimer, Max }

    /// <summary>
    /// Has capacity_ball slots, of which the users' balls fill those below user_count. It is empty
    /// before InitBallPhase and after Shutdown, and then ValidBallIndex refuses every index.
    /// </summary>
    Record[] balls_ = [];
    /// <summary>The bodies as they were made, for a retry.</summary>
    World.Snapshot[] new_bodies_ = [];
    /// <summary>
    /// ActivateBall stores what it is given, so this may be kInvalidIndex and has to be checked
    /// before it is used as an index.
    /// </summary>
    int active_ball_index_ = kInvalidIndex;
    // The ids and indices of the users, in the order of play.
    int[] sort_user_order_ids_ = [], sort_user_order_indices_ = [];
    /// <summary>
    /// Whatever their types say, these components are null until the Initialize phases have found
    /// them, and again after Shutdown.
    /// </summary>
    Bumper simulation_bumper_ = null!;
    Conveyor simulation_conveyor_ = null!;
    Obstacle simulation_obstacle_ = null!;
    PhysicsWorld? physics_world_;
    Wind simulation_wind_ = null!;
    Target simulation_target_ = null!;
    Level simulation_level_ = null!;
    RenderCup render_cup_ = null!;
    DramaTimer drama_timer_ = null!;
    /// <summary>
    /// While this is false, UpdateTransformPhase passes on no transforms. NotifyStartSimulation
    /// turns it on.
    /// </summary>
    bool update_transform_;
    /// <summary>Whether the next ball in the cup ends the shot.</summary>
    bool check_everyone_stopped_;
    /// <summary>Called once, when all balls rest.</summary>
    Action? everyone_stopped_event_;

    public event Action<Record>? AddBallEvent;
    public event Action<int>? DeleteBallEvent, AppearBallEvent, WakeupBallEvent;
    public event Action<int, Vector3, Quat, Quat, Vector3>? UpdateTransformBallEvent;
    public event Action<int, Quat, bool, bool, int>? GuideTurnBallEvent;
    public event Action<int>? WasDamagedEvent, SampleContactObstacleEvent;
    /// <summary>Raised with the ball and the tile point of the obstacle.</summary>
    public event Action<int, int>? ContactObstacleEvent;
    public event Action<int>? EndContactObstacleEvent;
    /// <summary>Raised with place and velocity of the ball, then the obstacle and its tile point.</summary>
    public event Action<Vector3, Vector3, int, int>? ContactEffectObstacleEvent;
    public event Action<int>? CupInEvent, StartActingToMovingPointEvent;
    public event Action? BeginShootSimulateEvent;
    public event Action<int>? EndShootSimulateEvent, AfterSimulateEvent, OBBallEvent;
    public event Action? EveryoneStoppedAimingEvent, EveryoneStoppedEvent;
    public event Action<int, uint, int, int>? AddAbilityEvent;
    public event Action<int, uint>? AddCharacterAbilityEvent;
    public event Action<int>? UpdateSpinPowerEvent;
    public event Action<int, Vector3, double, bool, bool, int>? UpdateAimingDirectionEvent;
    public event Action<int, uint, sbyte, sbyte>? PlayAbilityEvent;
    public event Action<int, uint>? StopAbilityEvent, EndAbilityEvent, CancelAbilityEvent;
    public event Action<int, uint, Vector3, Vector3, sbyte, sbyte, double>? StartShootEvent, ShootEvent;
    public event Action<int, Vector3, Quat>? PlayAppearEvent;
    public event Action? CompletedFirstAppearEvent, CompletedAppearEvent, CompletedWakeupEvent;
    public event Action<int, int>? UpdateStrokeCountEvent, UpdateLifeEvent;
    public event Action<int>? CompletedLoseEvent, CompletedRetireEvent, PlayLoseEvent, UpdateAimingPointEvent;
    public event Action<int>? RequestPlayFirstAppearEvent, ContinueRecoverEvent, CancelSpinEvent;
    public event Action<int, int>? AcquiredTargetEvent;
    public event Action<int, uint>? DestroyObstacleEvent, ActivateObstacleEvent;
    public event Action<int>? ContactBumperEvent;
    public event Action<Vector3>? SaveFirstDefaultBallTransformEvent;
    public event Action<Vector3, uint, sbyte, sbyte>? SaveFirstShootBallTransformEvent;
    public event Action<int>? OBReturnEvent;
    public event Action<int, Record.PhysicalStates>? PlayYaleEvent;
    public event Action<int, uint, int, bool>? UpdateActiveAbilityEvent;
    public event Action<int>? BeganImpactCallback, BeganInWarpCallback, BeganInConveyorCallback, BeganOutConveyorCallback;
    public event Action<int, rna.tessarunvald.level.Attributes>? ContactAttributeCallback;
    public event Action<int>? OccurredStrongVelocityCallback, ResetVelocityCallback;

    int user_count => gameplay_parameter.user.user_count;

    /// <summary>
    /// Answers false for an index out of range, for a ball that is already in, and as long as the
    /// physics world has not been found. AddUserPhase therefore has to come after InitBallPhase and
    /// CreatePhysicalPhase.
    /// </summary>
    public bool AddBall(int ball_index)
    {
        if (!ValidBallIndex(ball_index) || balls_[ball_index].Valid() || physics_world_ == null) return false;
        ref var ball = ref balls_[ball_index];
        // A ball that was deleted and comes back still has its body.
        if (ball.rigidbody_id == PhysicsWorld.kInvalidRigidBodyID)
        {
            if (!physics_world_.AddShapeWithSphere(ball.radius, Vector3.zero, out ball.rigidbody_id)) return false;
            // Saved before the body is omitted or moved, because InitialBallState restores exactly
            // this state on a retry.
            physics_world_.world!.Save(ball.rigidbody_id, new_bodies_[ball_index]);
        }
        // It takes part only after an act has placed it.
        physics_world_.SetRigidStateOmit(ball.rigidbody_id, true);
        ball.state |= States.Enabled;
        AddBallEvent?.Invoke(ball);
        return true;
    }

    public bool DeleteBall(int ball_index)
    {
        if (!ValidBallIndex(ball_index) || !balls_[ball_index].Valid()) return false;
        // Only state and pose are cleared. The body stays in the physics world and is merely
        // omitted, so rigidbody_id remains good for a later AddBall. Listeners are told last and
        // find the record already cleared.
        ClearBall(ref balls_[ball_index]);
        physics_world_!.SetRigidStateOmit(balls_[ball_index].rigidbody_id, true);
        DeleteBallEvent?.Invoke(ball_index);
        return true;
    }

    public bool OmitSimulationBall(int ball_index, bool omit)
    {
        if (!ValidBallIndex(ball_index) || !balls_[ball_index].Valid()) return false;
        ref var ball = ref balls_[ball_index];
        ball.state = omit ? ball.state | States.Omit : ball.state & ~States.Omit;
        return physics_world_!.SetRigidStateOmit(ball.rigidbody_id, omit);
    }

    /// <summary>
    /// Raises AddBallEvent again for the balls in play, for listeners that subscribed after
    /// AddUserPhase. Those that heard it the first time hear it twice.
    /// </summary>
    public bool NotifyAgainAddBalls()
    {
        if (!IsInitialized()) return false;
        foreach (var ball in balls_)
            if (ball.Valid()) AddBallEvent?.Invoke(ball);
        return true;
    }

    public bool ExistBallCount(out int count)
    {
        count = IsInitialized() ? balls_.Count(ball => ball.Valid()) : 0;
        return IsInitialized();
    }

    public bool ActivateBall(int ball_index)
    {
        if (IsInitialized()) active_ball_index_ = ball_index;
        return IsInitialized();
    }

    /// <summary>
    /// The cast turns a negative index into a huge number, -1 into 4294967295, so one comparison
    /// covers both ends. The limit is the capacity, not user_count: a slot without a user passes
    /// too.
    /// </summary>
    public bool ValidBallIndex(int ball_index) => (uint)ball_index < (uint)balls_.Length;

    public bool AddLife(int ball_index, int add_value)
    {
        if (!ValidBallIndex(ball_index) || !IsInitialized()) return false;
        ref var ball = ref balls_[ball_index];
        // The value may be negative. The sum is clamped afterwards: with a capacity of 3, a life
        // of 2 plus 5 becomes 7 and then 3. The event is raised even if the life ends up
        // unchanged.
        ball.life += add_value;
        Scalar.Clamp(Record.kEmptyLife, gameplay_parameter.user.capacity_life, ref ball.life);
        UpdateLifeEvent?.Invoke(ball_index, ball.life);
        return true;
    }

    /// <summary>Starts a shot that is played, not previewed. Its end will be reported.</summary>
    public bool NotifyStartSimulation()
    {
        if (!IsInitialized()) return false;
        update_transform_ = check_everyone_stopped_ = true;
        // A delegate does not change once it is made, so this holds the listeners of this moment.
        // One that subscribes during the shot is not called at its end.
        everyone_stopped_event_ = EveryoneStoppedEvent;
        return true;
    }

    public override bool InitialState()
    {
        EndPreview();
        requested_.Clear();
        stop_place_ = null;
        // Otherwise the act that was running would end later and call back into a ball that has
        // already been reset. The timer is still null if this is called before AddChildPhase.
        drama_timer_?.Stop();
        // user_count comes from the parameters and may already be set while balls_ is still empty,
        // so both limits are needed.
        for (var i = 0; i < user_count && i < balls_.Length; i++) InitialBallState(ref balls_[i]);
        return true;
    }

    protected override int GetCapacityChild() => (int)Childs.Max;
    protected override bool AddChildPhase() => (drama_timer_ = AddChild<DramaTimer>((int)Childs.DramaTimer)!) != null;

    protected override bool SetupPhase()
    {
        // The order follows the needs of AddBall: records from InitBallPhase, then the physics
        // world from CreatePhysicalPhase, and only then the users.
        AddPhase(PhaseCategories.Initialize, WaitForInitializationPhase);
        AddPhase(PhaseCategories.Initialize, SortOrderBallIndexPhase);
        AddPhase(PhaseCategories.Initialize, InitBallPhase);
        AddPhase(PhaseCategories.Initialize, CreatePhysicalPhase);
        AddPhase(PhaseCategories.Initialize, AddUserPhase);
        AddPhase(PhaseCategories.RealtimeUpdate, UpdateTransformPhase);
        AddPhase(PhaseCategories.RealtimeUpdate, AbilityProcessPhase);
        AddPhase(PhaseCategories.TurnbaseIndependentUpdate, UpdateHUDPhase);
        return true;
    }

    protected override void Shutdown()
    {
        everyone_stopped_event_ = null;
        // With no records left, InitBallPhase can run again, as it accepts only an empty array.
        balls_ = [];
        physics_world_ = null;
        simulation_bumper_ = null!;
        simulation_conveyor_ = null!;
        simulation_obstacle_ = null!;
        simulation_wind_ = null!;
        simulation_target_ = null!;
        simulation_level_ = null!;
        render_cup_ = null!;
        drama_timer_ = null!;
    }

    bool WaitForInitializationPhase(double time_step, out bool completed)
    {
        // A missing component only leaves completed false. The phase still returns true, so
        // waiting is not reported as a failure.
        completed = coms.TryGet(COMs.SimulationTarget, out simulation_target_!) &&
            coms.TryGet(COMs.SimulationLevel, out simulation_level_!) && coms.TryGet(COMs.RenderCup, out render_cup_!);
        return true;
    }

    bool SortOrderBallIndexPhase(double time_step, out bool completed)
    {
        var user = gameplay_parameter.user;
        var capacity = gameplay_parameter.capacity_ball;
        // Sized by capacity, but only the first user_count entries are filled. The rest stay 0,
        // which looks like a real index, so readers have to stop at user_count.
        sort_user_order_ids_ = new int[capacity];
        sort_user_order_indices_ = new int[capacity];
        for (var i = 0; i < user.user_count; i++)
        {
            var index = Array.LastIndexOf(user.orders!, user.orders![i], user.user_count - 1);
            sort_user_order_ids_[i] = user.user_ids![index];
            sort_user_order_indices_[i] = Array.LastIndexOf(user.user_ids!, user.user_ids![index], user.user_count - 1);
        }
        return completed = true;
    }

    bool InitBallPhase(double time_step, out bool completed)
    {
        // Records that are already there must not be replaced, since the ids of their bodies would
        // be lost. A second run without Shutdown in between therefore fails.
        completed = balls_.Length == 0;
        if (!completed) return false;
        balls_ = new Record[gameplay_parameter.capacity_ball];
        places_ = new (Vector3, int)[balls_.Length];
        new_bodies_ = [.. balls_.Select(_ => new World.Snapshot())];
        for (var i = 0; i < balls_.Length; i++) InitBall(i, ref balls_[i]);
        return true;
    }

    bool CreatePhysicalPhase(double time_step, out bool completed)
    {
        // The physics world must be initialized as well as found, because AddUserPhase makes
        // bodies in it next. The chain stops at the first component that is missing, so the fields
        // can be relied on only once completed is true.
        completed = coms.TryGet(COMs.SimulationPhysicsWorld, out physics_world_) && physics_world_.IsInitialized() &&
            coms.TryGet(COMs.SimulationObstacle, out simulation_obstacle_!) && coms.TryGet(COMs.SimulationWind, out simulation_wind_!) &&
            coms.TryGet(COMs.SimulationBumper, out simulation_bumper_!) && coms.TryGet(COMs.SimulationConveyor, out simulation_conveyor_!);
        return true;
    }

    bool AddUserPhase(double time_step, out bool completed)
    {
        completed = true;
        // The &= does not short-circuit: after a failure the remaining balls are still added, and
        // the phase then reports false.
        for (var i = 0; i < user_count; i++) completed &= AddBall(i);
        return completed;
    }

    bool UpdateTransformPhase(double time_step, out bool completed)
    {
        completed = true;
        if (!update_transform_) return true;
        for (var i = 0; i < user_count; i++)
        {
            ref var ball = ref balls_[i];
            // In the step in which a scripted move begins, the record already holds the place where it ends.
            var leaps = ball.now_physical.Has(States.ActingToMovingPoint) && ball.calc_time == 0;
            // A ball in the cup is left out and keeps the transform that was last passed on.
            if (!leaps && !ball.now_physical.Has(States.CupIn))
                SetTransform(ref ball, ball.now_physical.position, ball.now_physical.orientation, ball.radius);
        }
        return true;
    }

    bool UpdateHUDPhase(double time_step, out bool completed)
    {
        completed = true;
        if (game_camera is not { } camera) return true;
        for (var i = 0; i < user_count; i++)
        {
            // Projects the place of the aim, not that of the ball. Without a camera the last
            // screen position stays.
            Vector3.Copy(balls_[i].aim.position, out Zarvo.Engine.Vec3 place);
            var point = camera.WorldToScreen(place);
            balls_[i].game.screen_position = new(point.X, point.Y);
        }
        return true;
    }

    void InitBall(int index, ref Record ball)
    {
        var ids = gameplay_parameter.user.character_ids!;
        var table = gameplay_parameter.database.character!;
        // A ball beyond the end of the ids takes the first one: with ids 7 and 9, ball 2 gets 7.
        // The ids must therefore not be empty. An id without a row falls back to the default
        // character.
        var row = table.GetCharacterByServerId((int)(index < ids.Length ? ids[index] : ids[0]), out var found) ? found
            : table.character?.table?.GetValueOrDefault(table.default_character);
        Morsk.Assert(row != null, "default character not found");
        rna.ingame.database.yale.Parameter? yell = null;
        gameplay_parameter.database.yale?.TryGetYale(row.yale, out yell);

        // Doubling and halving are exact in binary floating point, so a radius of 0.05 gives a
        // diameter of 0.1 and comes back as 0.05.
        double diameter = 2 * row.radius;
        // The orientations are set by hand because a quaternion of zeros is not a rotation.
        Record.Physical still = new() { orientation = Quat.identity, horizontal_orientation = Quat.identity };
        // Replaces the whole record, including the id of the body, so a caller has to save
        // beforehand what it wants to keep. The ability ids are written out slot by slot, while
        // the arrays beside them take their length from kAbilityCapacity: a new capacity has to be
        // followed here too.
        ball = new()
        {
            index = index,
            life = gameplay_parameter.user.capacity_life,
            diameter = diameter,
            radius = diameter * 0.5,
            character = new() { database = row, offset_orientation = Quat.identity, target_offset_orientation = Quat.identity },
            ability = new()
            {
                base_ability = [row.cancel_ability, row.base_ability_1, row.base_ability_2],
                has_ability_id = [kNoAbility, kNoAbility, kNoAbility],
                has_ability_order = new int[Record.kAbilityCapacity],
                active_ability = new bool[Record.kAbilityCapacity],
                character_ability_id = kNoAbility, first_ability_id = kNoAbility, latest_ability_id = kNoAbility, current_ability_id = kNoAbility,
            },
            start_physical = still, prev_physical = still, now_physical = still,
            rigidbody_id = PhysicsWorld.kInvalidRigidBodyID,
            contact = new()
            {
                id_a = new int[Record.kContactCapacity], id_b = new int[Record.kContactCapacity],
                attribute = new rna.tessarunvald.level.Attributes[Record.kContactCapacity],
                point = new Vector3[Record.kContactCapacity], normal = new Vector3[Record.kContactCapacity],
                depth = new double[Record.kContactCapacity],
            },
            obstacle = kNoObstacle,
            yale = new() { parameter = yell },
            aim = new() { selected_base_ability = Record.BaseAbility.Ability1 },
            acting = new() { start_orientation = Quat.identity, target_orientation = Quat.identity },
            item = new() { ability_id = kNoAbility, used_item_ids = [], active_item_ids = [], active_item_turns = [] },
            game = new() { continue_ids = [], continue_token = [] },
            occupied_territory = new bool[gameplay_parameter.capacity_target],
            last_occupied_territory = rna.UniqueObject.kInvalidID,
            acquired_target = new bool[gameplay_parameter.capacity_target],
            continue_id = [],
        };
        // Comes before the direction is set, because it overwrites the orientation and the axes of
        // now_physical.
        ClearBall(ref ball);
        SetPhysicalHorizontalDirection(ref ball, -Vector3.front);
    }

    /// <summary>
    /// Uses -1 for none, since 0 is the index of a real obstacle.
    /// </summary>
    static readonly Record.Obstacle kNoObstacle = new()
    {
        last_contact_obstacle_index = -1, sample_contact_obstacle = -1, contact_warp_index = -1, next_warp_index = -1,
    };

    /// <summary>
    /// Leaves life, abilities and rigidbody_id alone. DeleteBall depends on that to keep the body
    /// for a later AddBall.
    /// </summary>
    static void ClearBall(ref Record ball)
    {
        ball.state = States.Unknown;
        ref var now = ref ball.now_physical;
        now.position = Vector3.zero;
        now.orientation = Quat.identity;
        now.right = Vector3.right;
        now.up = Vector3.up;
        now.front = Vector3.front;
    }

    /// <summary>Resets a ball for a retry, which begins like a new game, and so like its own replay. Only the slot of its body is kept.</summary>
    void InitialBallState(ref Record ball)
    {
        // Read before InitBall, which overwrites all three.
        var index = ball.index;
        var state = ball.state;
        var body = ball.rigidbody_id;
        InitBall(index, ref ball);
        // Whether the ball is in the game and whether it is omitted outlast the retry. Every other
        // flag of the record is dropped.
        ball.state = state & (States.Enabled | States.Omit);
        ball.rigidbody_id = body;
        ball.now_physical.over_ground = true;
        // Copied after over_ground is set, so that the first step sees no change between the
        // previous state and the present one.
        ball.prev_physical = ball.start_physical = ball.now_physical;
        ball.game.only_ability_id = kNoAbility;

        // A ball that was never added has no body, and then resetting the record is enough.
        if (physics_world_?.world is not { } world || body == PhysicsWorld.kInvalidRigidBodyID) return;
        // Comes before the calls below, so that they act on the restored body and are not undone
        // by the snapshot.
        world.Restore(body, new_bodies_[index]);
        ResetPhysical(ref ball);
        physics_world_.SetRigidBodySleepCalc(body, false);
        physics_world_.SetRigidStateOmit(body, false);
    }
}
