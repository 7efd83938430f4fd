/*
 * Wraps the rigid-body world as a component, so that the rest of the game reaches bodies by number
 * only. The initialize phase creates the world from the physical table, and shutdown disposes of
 * it. The add methods hand out an id, which the other operations take to move, tune, read or
 * remove that body. Nearly all calls pass through the same readiness test and then go straight to
 * the world. ShootSimulator advances it one step at a time, before it steps the balls.
 */
using kx.core.math;
using kx.physics.baselevel.rigidbody;
using kx.physics.highlevel;

namespace com.tessarunvald.simulation;

/// <summary>
/// The world of rigid bodies of one game. Before the component is ready, every operation answers false and a neutral value.
/// </summary>
public class PhysicsWorld : COM
{
    /// <summary>
    /// Serves both as the id given out before the component is ready and as the answer by which
    /// Added recognises that the world refused a body.
    /// </summary>
    public const int kInvalidRigidBodyID = -1;

    const double kWorldExtent = 5000;
    const int kRigidBodyCount = 64;

    /// <summary>
    /// What a body is. Contacts are worked through in the order of the bodies, so each kind has its own places, and a model that
    /// loads slowly changes nothing. Walls follow the balls.
    /// </summary>
    public enum Roles { Course, Cup, Ball, Wall }

    /// <summary>
    /// Null until the creating phase has run, and null again after Shutdown.
    /// </summary>
    World? world_;

    /// <summary>
    /// Skips the readiness test: it can be non-null while the component is still initializing. A
    /// reference kept past Shutdown points to a disposed world.
    /// </summary>
    public World? world => world_;

    /// <summary>
    /// The role's number, 2, goes along as the place for balls.
    /// </summary>
    public bool AddShapeWithSphere(double radius, Vector3 position, out int id)
    {
        id = kInvalidRigidBodyID;
        if (!IsReady) return false;
        id = world_.AddSphereShape(radius, position, (int)Roles.Ball);
        return Added(id);
    }

    /// <param name="vertex_count">How many numbers there are: three for each vertex.</param>
    /// <param name="triangle_count">How many indices there are: three for each triangle.</param>
    /// <param name="used_aabb">Whether triangles are found by place, as those of a course are.</param>
    public bool AddShapeWithLargeMesh(
        double[] vertices, int vertex_count, ushort[] triangles, int triangle_count, int[] attributes, int attribute_count,
        Matrix44 world, bool used_aabb, out int id, Roles role = Roles.Cup)
    {
        id = kInvalidRigidBodyID;
        if (!IsReady) return false;
        // Walls can't use their own number, 3, because a second ball would stand there. They start
        // after one place for each user: with four users, 2 + 4 = 6. The count is read at the time
        // of the call, so it must be settled before walls are added.
        var first = role == Roles.Wall ? (int)Roles.Ball + gameplay_parameter.user.user_count : (int)role;
        id = world_.AddConvexMesh(vertices, vertex_count, triangles, triangle_count, attributes, world, used_aabb, first);
        return Added(id);
    }

    /// <summary>
    /// No new id comes back; the caller goes on using the one it passed in.
    /// </summary>
    public bool RecreateShapeWithLargeMesh(int id, int triangle_count, List<level.collision.Triangle>?[] triangles, Matrix44 world) =>
        IsReady && world_.RecreateLargeMesh(id, triangle_count, triangles, world);

    public bool RemoveShape(int id) => IsReady && world_.RemoveRigidBody(id);
    public bool SetRigidBodyShapeWorld(int id, Matrix44 world) => IsReady && world_.SetRigidBodyShapeWorld(id, world);

    public bool ApplyRigidBodyExternalForce(int id, Vector3 force) =>
        IsReady && world_.ApplyExternalForceToRigidBody(id, force, Vector3.zero);

    public bool SetRigidBodyLinearVelocity(int id, Vector3 velocity) => IsReady && world_.SetRigidBodyLinearVelocity(id, velocity);
    public bool SetRigidBodyPosition(int id, Vector3 position) => IsReady && world_.SetRigidBodyPosition(id, position);
    public bool SetRigidBodyOrientation(int id, Quat orientation) => IsReady && world_.SetRigidBodyOrientation(id, orientation);
    public bool SetRigidBodyDamping(int id, double damping) => IsReady && world_.SetRigidBodyLinearDamping(id, damping);
    public bool SetRigidBodyRestitution(int id, double restitution) => IsReady && world_.SetRigidBodyRestitution(id, restitution);
    public bool SetRigidBodyFriction(int id, double friction) => IsReady && world_.SetRigidBodyFriction(id, friction);
    public bool SetRigidBodySleepCalc(int id, bool calc) => IsReady && world_.SetRigidBodySleepCalc(id, calc);
    public bool SetRigidBodySleeping(int id, bool is_a_sleep) => IsReady && world_.SetRigidBodySleeping(id, is_a_sleep);
    public bool SetRigidStateMask(int id, int mask) => IsReady && world_.SetRigidStateMask(id, mask);
    /// <summary>An omitted body touches nothing.</summary>
    public bool SetRigidStateOmit(int id, bool omit) => IsReady && world_.SetRigidStateOmit(id, omit);

    public bool GetRigidBodyLinearVelocity(int id, out Vector3 velocity)
    {
        // Set first because the && skips the world's call when the component isn't ready. Once it
        // is ready, the world's own value overwrites this one, even if it answers false.
        velocity = default;
        return IsReady && world_.GetRigidBodyLinearVelocity(id, out velocity);
    }

    public bool GetRigidBodyPosition(int id, out Vector3 position)
    {
        position = default;
        return IsReady && world_.GetRigidBodyPosition(id, out position);
    }

    public bool GetRigidBodyOrientation(int id, out Quat orientation)
    {
        // Identity stands for no rotation, whereas a quaternion of zeros is no rotation at all.
        orientation = Quat.identity;
        return IsReady && world_.GetRigidBodyWorldOrientation(id, out orientation);
    }

    /// <summary>
    /// The caller owns the array, which stays untouched before the component is ready.
    /// </summary>
    public bool GetRigidBodyWorldTransform(int id, Vector3[] transform) => IsReady && world_.GetRigidBodyWorldTransform(id, transform);

    public bool GetRigidBodyDamping(int id, out double damping)
    {
        damping = 0;
        return IsReady && world_.GetRigidBodyLinearDamping(id, out damping);
    }

    public bool GetRigidBodyRestitution(int id, out double restitution)
    {
        restitution = 0;
        return IsReady && world_.GetRigidBodyRestitution(id, out restitution);
    }

    public bool GetRigidBodyFriction(int id, out double friction)
    {
        friction = 0;
        return IsReady && world_.GetRigidBodyFriction(id, out friction);
    }

    public bool GetRigidBodyContactCount(int id, out int count)
    {
        count = 0;
        return IsReady && world_.GetRigidBodyContactCount(id, out count);
    }

    public bool GetRigidBodyContacts(int id, [NotNullWhen(true)] out RigidState.Contact[]? contacts)
    {
        contacts = null;
        return IsReady && world_.GetRigidBodyContacts(id, out contacts);
    }

    public bool IsRigidBodySleeping(int id, out bool sleeping)
    {
        sleeping = false;
        return IsReady && world_.IsRigidBodySleeping(id, out sleeping);
    }

    /// <summary>
    /// Takes the length from the caller: ShootSimulator passes half a step near the cup during a
    /// shot, and the whole step in the preview.
    /// </summary>
    public bool Simulate(double time_step) => IsReady && world_.DoPhysicsSimulate(time_step);
    public bool StepSimulate(double time_step) => Simulate(time_step);

    /// <summary>
    /// Both tests count: the world already exists while its phase is still running. The attribute
    /// lets callers use world_ after a true answer without a null check of their own.
    /// </summary>
    [MemberNotNullWhen(true, nameof(world_))]
    bool IsReady => world_ != null && IsInitialized();

    static bool Added(int id) => id != kInvalidRigidBodyID;

    protected override bool SetupPhase() => AddPhase(PhaseCategories.Initialize, CreatePhysicsWorldPhase);

    protected override void Shutdown()
    {
        world_?.DisposeWorld();
        // Clearing the field makes later calls answer false and lets the creating phase run again,
        // since that refuses to replace an existing world.
        world_ = null;
    }

    bool CreatePhysicsWorldPhase(double time_step, out bool completed)
    {
        completed = false;
        // Without the physical table there are no speed limits to build with, so the phase fails
        // instead of using defaults.
        if (world_ != null || gameplay_parameter.database.physical is not { } physical) return false;
        world_ = new();
        // One result serves as both completion and success. Upward and downward speed have
        // separate limits.
        return completed = world_.CreateWorld(
            kWorldExtent, kRigidBodyCount, new(physical.max_horizontal_velocity, physical.max_up_velocity, physical.max_down_velocity));
    }
}
