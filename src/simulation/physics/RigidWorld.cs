using kx.core.math;
using kx.physics.baselevel.collision;
using kx.physics.baselevel.rigidbody;

namespace kx.physics.highlevel;

// A recorded game holds the shots and nothing else, so the same calls must lead to the same positions to the last bit, on
// every machine. What that rests on:
//
// - Bodies are worked through in the order of their slots, pairs of bodies j < k likewise. A slot is the lowest free one
//   when a body is added, so bodies must be added in the same order on every machine, however long their files load.
// - Planned ways, times of contact and positions after a contact are cut after the sixth decimal. Free movement is not.
// - Sums, products and roots keep the order and the precision in which they are written (see Scalar).
//
// A step plans each ball's way, looks three times for what it touches on that way, answers the earliest contact each time,
// and moves the ball by what is left. The manifolds of one pass stay until the next but one: a contact that goes on is
// told from a new one by them, also from step to step.

public partial class World
{
    public const int kContactManifoldSwapCount = 2;
    public const int kMaxContactPairCount = 128;

    const int kContactPassCount = 3;

    public readonly record struct TContactPair(Vector3 normal, int id_a, int id_b, int attribute_a, int attribute_b);

    /// <summary>Two bodies that can touch, and how to find out.</summary>
    readonly record struct Pair(int a, int b, DetectCollision.TDetectCollisionFunc detect);

    // One entry for each slot; a slot without a body is free.
    Shape?[] shapes_ = [];
    RigidBody?[] rigidbodies_ = [];
    RigidState?[] rigidstates_ = [];
    int max_rigidbody_count_;

    readonly DetectCollision detect_collision_ = new();
    readonly List<Pair> pairs_ = [];

    // The slots of the spheres: only they ever have something in their manifolds.
    readonly List<int> spheres_ = [];

    // For each slot what it touches in this pass and what it touched in the one before; they change places.
    readonly ContactManifold[][] contact_manifolds_ = new ContactManifold[kContactManifoldSwapCount][];
    int swap_contact_;
    readonly ContactManifold contact_manifold_ = new();

    readonly TContactPair[] contact_pairs_ = new TContactPair[kMaxContactPairCount];
    int contact_pair_count_, contact_pair_index_;

    // x limits the horizontal speed, y rising, z falling.
    Vector3 max_linear_velocity_;

    public Shape?[] Shapes => shapes_;
    public RigidBody?[] RigidBodies => rigidbodies_;
    public RigidState?[] RigidStates => rigidstates_;
    public int MaxRigidBodyCount => max_rigidbody_count_;

    /// <param name="world_extent">The world has no end; nothing depends on it.</param>
    /// <param name="max_linear_velocity">Three limits: x for the horizontal speed, y for rising, z for falling.</param>
    public bool CreateWorld(double world_extent, int rigidbody_count, Vector3 max_linear_velocity)
    {
        max_rigidbody_count_ = rigidbody_count;
        shapes_ = new Shape?[rigidbody_count];
        rigidbodies_ = new RigidBody?[rigidbody_count];
        rigidstates_ = new RigidState?[rigidbody_count];
        detect_collision_.Create();
        for (var set = 0; set < kContactManifoldSwapCount; set++)
        {
            contact_manifolds_[set] = new ContactManifold[rigidbody_count];
            for (var i = 0; i < rigidbody_count; i++) (contact_manifolds_[set][i] = new()).Create();
        }
        contact_manifold_.Create();
        max_linear_velocity_ = max_linear_velocity;
        return true;
    }

    public void DisposeWorld()
    {
        contact_manifold_.Dispose();
        Array.Clear(contact_manifolds_);
        detect_collision_.Dispose();
        pairs_.Clear();
        spheres_.Clear();
        contact_pair_count_ = 0;
        foreach (var state in rigidstates_) state?.Term();
        foreach (var shape in shapes_) shape?.Dispose();
        shapes_ = [];
        rigidbodies_ = [];
        rigidstates_ = [];
        max_rigidbody_count_ = 0;
    }

    // Adding and removing. The answer is the slot of the new body, the lowest free one from first_slot on, or −1.

    public int AddSphereShape(double radius, Vector3 position, int first_slot = 0) => Add(new Sphere(radius), position, "sphere", first_slot);

    public int AddConvexMesh(
        double[] vertices, int vertex_count, ushort[] triangles, int triangle_count, int[]? attributes, Matrix44 world, bool used_aabb,
        int first_slot = 0)
    {
        LargeTriangleAABBMesh mesh = new();
        return mesh.CreateLargeTriangleAABBMesh(vertices, vertex_count, triangles, triangle_count, attributes, world, used_aabb)
            ? Add(mesh, Vector3.zero, null, first_slot)
            : -1;
    }

    public int AddLargeMesh(double[] vertices, int vertex_count, ushort[] triangles, int triangle_count, string userdata, Matrix44 world)
    {
        var id = AddConvexMesh(vertices, vertex_count, triangles, triangle_count, null, world, true);
        if (id >= 0) State(id).Userdata = userdata;
        return id;
    }

    int Add(Shape shape, Vector3 position, string? userdata, int first_slot)
    {
        RigidBody body = new();
        body.Reset();
        RigidState state = new();
        state.Init();
        state.Reset();
        state.Position = position;
        return AddRigidBody(body, state, shape, userdata, first_slot);
    }

    public int AddRigidBody(RigidBody rigidbody, RigidState rigidstate, Shape shape, string? userdata, int first_slot = 0)
    {
        var id = Array.IndexOf(rigidbodies_, null, first_slot);
        if (id < 0) return -1;
        shape.id = rigidstate.RigidBodyId = id;
        rigidstate.Userdata = userdata;
        shapes_[id] = shape;
        rigidbodies_[id] = rigidbody;
        rigidstates_[id] = rigidstate;
        // A new body has touched nothing yet.
        foreach (var set in contact_manifolds_) set[id].Reset();
        PairUp();
        return id;
    }

    public bool RecreateLargeMesh(
        int id, int triangle_count, List<com.tessarunvald.level.collision.Triangle>?[]? triangles, Matrix44 world) =>
        shapes_[id] is LargeTriangleAABBMesh mesh && mesh.RecreateLargeTriangleAABBMesh(triangle_count, triangles, world);

    public bool RemoveRigidBody(int rigidbody_id)
    {
        if (rigidbodies_.Length == 0) return false;
        shapes_[rigidbody_id] = null;
        rigidbodies_[rigidbody_id] = null;
        rigidstates_[rigidbody_id] = null;
        PairUp();
        return true;
    }

    /// <summary>Most pairs can never touch; the step walks only over those that can, in the order of the slots.</summary>
    void PairUp()
    {
        pairs_.Clear();
        spheres_.Clear();
        for (var j = 0; j < max_rigidbody_count_; j++)
        {
            if (shapes_[j] is Sphere) spheres_.Add(j);
            for (var k = j + 1; k < max_rigidbody_count_; k++)
            {
                if (shapes_[j] is not { } a || shapes_[k] is not { } b) continue;
                var detect = detect_collision_.GetDetectCollisionFunc(a.shape, b.shape);
                if (detect != DetectCollision.DetectCollisionDummy) pairs_.Add(new(j, k, detect));
            }
        }
    }

    /// <summary>Gives the bodies in the same slots of another world the motion and material of these.</summary>
    public bool CopyFrom(World world)
    {
        for (var i = 0; i < max_rigidbody_count_; i++)
        {
            if (world.rigidstates_[i] is not { } state) continue;
            state.CopyFrom(State(i));
            world.Body(i).CopyFrom(Body(i));
        }
        return true;
    }

    // The step.

    public bool DoPhysicsSimulate(double delta_time)
    {
        Broadphase(delta_time);
        for (var pass = 0; pass < kContactPassCount; pass++)
        {
            Collision(pass > 0);
            Solver(pass == 0);
            swap_contact_ = 1 - swap_contact_;
        }
        Integrate();
        return true;
    }

    void Broadphase(double delta_time)
    {
        contact_pair_count_ = 0;
        foreach (var state in rigidstates_)
        {
            if (state == null) continue;
            state.ResetTimeStepVelocity();
            state.timestep_linear_velocity_ = (state.linear_velocity_ * delta_time).ToRoundDown();
            state.ResetContact();
        }
    }

    void Collision(bool again)
    {
        var current = contact_manifolds_[swap_contact_];
        var previous = contact_manifolds_[1 - swap_contact_];
        foreach (var i in spheres_) current[i].Reset();
        foreach (var (j, k, detect) in pairs_)
        {
            RigidState a = State(j), b = State(k);
            if (a.omit || b.omit) continue;
            // A ball that touched nothing in the pass before has not changed since and will touch nothing now.
            if (again && previous[j].contact_point_count == 0 && previous[k].contact_point_count == 0) continue;

            contact_manifold_.Reset();
            detect(contact_manifold_, shapes_[j]!, a.position_, a.timestep_linear_velocity_,
                shapes_[k]!, b.position_, b.timestep_linear_velocity_, a, b);
            if (contact_manifold_.contact_point_count == 0) continue;
            if (shapes_[j] is Sphere) current[j].AddContactManifold(contact_manifold_);
            if (shapes_[k] is Sphere) current[k].AddContactManifold(contact_manifold_);
        }
    }

    void Solver(bool calc_duration)
    {
        foreach (var i in spheres_)
        {
            var manifold = contact_manifolds_[swap_contact_][i];
            if (manifold.contact_point_count == 0) continue;
            var state = State(i);
            manifold.SetDuration(contact_manifolds_[1 - swap_contact_][i]);
            ConstraintSolverSingle.ContactConstraint(Body(i), state, manifold, max_linear_velocity_, calc_duration);

            Shape mesh = manifold.shape_a!, sphere = manifold.shape_b!;
            AddContactPair(mesh, sphere, manifold.attributes[0], manifold.contact_normals[0]);
            for (var p = 0; p < manifold.contact_point_count; p++)
                state.AddContact(mesh.id, sphere.id, manifold.contact_points[p], manifold.contact_normals[p],
                    manifold.contact_depths[p], manifold.attributes[p]);
        }
    }

    bool AddContactPair(Shape shape_a, Shape shape_b, int attribute, Vector3 normal)
    {
        Morsk.Assert(contact_pair_count_ < kMaxContactPairCount);
        contact_pairs_[contact_pair_count_++] = new(normal, shape_a.id, shape_b.id, attribute, attribute);
        return true;
    }

    void Integrate()
    {
        foreach (var state in rigidstates_)
        {
            if (state == null) continue;
            if (state.IsCalcSleep) Move(state);
            Turn(state);
        }
    }

    static void Move(RigidState state)
    {
        var on_flat_ground = false;
        if (state.contact_count == 0) state.Duration = 0;
        else on_flat_ground = Vector3.FuzzyEqual(state.contacts[0].normal, Vector3.up, Scalar.kEpsilon);

        // A ball sleeps after 21 slow steps on flat ground. On a slope it never does by itself.
        var way = state.timestep_linear_velocity_.Length();
        if (way < 0.03f && (on_flat_ground || state.IsASleep))
        {
            if (++state.SleepCount > 20) state.IsASleep = true;
        }
        else if (way > 0)
        {
            state.SleepCount = 0;
            state.IsASleep = false;
        }
        if (state.IsASleep) return;
        state.position_ += state.timestep_linear_velocity_;
        state.ResetTimeStepVelocity();
    }

    /// <summary>Turns the body about the axes of the world, after the turns it has made.</summary>
    static void Turn(RigidState state)
    {
        var angle = state.angular_velocity_.Length();
        if (!(angle > Scalar.kEpsilon)) return;
        Matrix44.RotateAxis(state.angular_velocity_, angle, out var turn);
        turn.ToQuat(out var q);
        q.ToMatrix(out turn);
        state.orientation_.ToMatrix(out var orientation);
        Matrix44.Mul(turn, orientation, out orientation);
        orientation.ToQuat(out q);
        // On its way through the matrix a small error of length can double, step after step.
        Quat.Normalize(q, out state.orientation_);
    }

    // Looking ahead. A preview moves the real body and must leave no trace in it.

    /// <summary>A body as it was: its motion, its material, its filters and what it touched last.</summary>
    public class Snapshot
    {
        internal readonly RigidBody body = new();
        internal readonly RigidState state = new();
        internal int contact_point_count, contact_duration;

        public Snapshot() => state.Init();
    }

    public void Save(int id, Snapshot snapshot)
    {
        snapshot.body.CopyFrom(Body(id));
        snapshot.state.CopyAllFrom(State(id));
        var last = contact_manifolds_[1 - swap_contact_][id];
        snapshot.contact_point_count = last.contact_point_count;
        snapshot.contact_duration = last.duration;
    }

    public void Restore(int id, Snapshot snapshot)
    {
        Body(id).CopyFrom(snapshot.body);
        State(id).CopyAllFrom(snapshot.state);
        // The next step only asks whether there was a contact and for how long.
        var last = contact_manifolds_[1 - swap_contact_][id];
        last.contact_point_count = snapshot.contact_point_count;
        last.duration = snapshot.contact_duration;
    }

    /// <summary>One number for the motion of all balls. It shows in which step two games begin to differ.</summary>
    public ulong CalcHash()
    {
        StateHash hash = new();
        foreach (var i in spheres_)
        {
            var state = State(i);
            hash.Mix(i);
            hash.Mix(state.IsASleep ? 1 : 0);
            hash.Mix(state.position_);
            hash.Mix(state.linear_velocity_);
            hash.Mix(state.angular_velocity_);
            hash.Mix(state.orientation_.x);
            hash.Mix(state.orientation_.y);
            hash.Mix(state.orientation_.z);
            hash.Mix(state.orientation_.w);
        }
        return hash.value;
    }
}
