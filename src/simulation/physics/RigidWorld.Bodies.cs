using kx.core.math;
using kx.physics.baselevel.collision;
using kx.physics.baselevel.rigidbody;

namespace kx.physics.highlevel;

// What the game asks the world and tells it, one body at a time. The id must be that of a body in the world.
public partial class World
{
    RigidState State(int id) => rigidstates_[id]!;
    RigidBody Body(int id) => rigidbodies_[id]!;

    /// <summary>Adds force × inverse mass to the velocity; a torque turns nothing.</summary>
    public bool ApplyExternalForceToRigidBody(int id, Vector3 force, Vector3 torque)
    {
        var state = State(id);
        state.angular_velocity_ *= state.AngularDamping;
        return SetRigidBodyLinearVelocity(id, state.linear_velocity_ + force * Body(id).MassInv);
    }

    public bool SetRigidBodyLinearVelocity(int id, Vector3 linearvelocity)
    {
        ConstraintSolverSingle.ClampLinearVelocity(linearvelocity, max_linear_velocity_, ref State(id).linear_velocity_);
        return true;
    }

    public bool GetRigidBodyLinearVelocity(int id, out Vector3 linearvelocity) => Get(State(id).linear_velocity_, out linearvelocity);

    public bool SetRigidBodyPosition(int id, Vector3 position) => Set(out State(id).position_, position);
    public bool GetRigidBodyPosition(int id, out Vector3 position) => Get(State(id).position_, out position);
    public bool SetRigidBodyOrientation(int id, Quat orientation) => Set(out State(id).orientation_, orientation);
    public bool GetRigidBodyWorldOrientation(int id, out Quat orientation) => Get(State(id).orientation_, out orientation);

    /// <summary>The position goes into the last of four entries; the other three become zero.</summary>
    public bool GetRigidBodyWorldTransform(int id, Vector3[] transform)
    {
        transform.AsSpan(0, 3).Clear();
        return Get(State(id).position_, out transform[3]);
    }

    public bool SetRigidBodyShapeWorld(int id, Matrix44 world)
    {
        shapes_[id]!.UpdateWorld(world);
        return true;
    }

    public bool SetRigidBodyAngularVelocity(int id, Vector3 angularvelocity) => Set(out State(id).angular_velocity_, angularvelocity);

    /// <summary>Always zero: the spin of a body is no business of the game.</summary>
    public bool GetRigidBodyAngularVelocity(int id, out Vector3 angularvelocity) => Get(Vector3.zero, out angularvelocity);

    public bool SetRigidBodyLinearDamping(int id, double damping)
    {
        State(id).LinearDamping = damping;
        return true;
    }

    public bool GetRigidBodyLinearDamping(int id, out double damping) => Get(State(id).LinearDamping, out damping);

    public bool SetRigidBodyAngularDamping(int id, double damping)
    {
        State(id).AngularDamping = damping;
        return true;
    }

    public bool GetRigidBodyAngularDamping(int id, out double damping) => Get(State(id).AngularDamping, out damping);

    public bool SetRigidBodyRestitution(int id, double restitution)
    {
        Body(id).Restitution = restitution;
        return true;
    }

    public bool GetRigidBodyRestitution(int id, out double restitution) => Get(Body(id).Restitution, out restitution);

    public bool SetRigidBodyFriction(int id, double friction)
    {
        Body(id).Friction = friction;
        return true;
    }

    public bool GetRigidBodyFriction(int id, out double friction) => Get(Body(id).Friction, out friction);

    // Every body has a mass of 1 and no inertia: these three accept their arguments and change nothing.
    public bool SetRigidBodyMass(int id, double mass) => true;
    public bool GetRigidBodyMass(int id, ref double mass) => true;
    public bool SetRigidBodyInertia(int id, double x, double y) => true;

    public bool GetRigidBodyDuration(int id, out int duration) => Get(State(id).Duration, out duration);
    public bool GetRigidBodyContactCount(int id, out int count) => Get(State(id).contact_count, out count);

    /// <summary>The contacts of the last step, as many as <see cref="GetRigidBodyContactCount"/> says.</summary>
    public bool GetRigidBodyContacts(int id, out RigidState.Contact[] contacts) => Get(State(id).contacts, out contacts);

    public bool SetRigidBodySleepCalc(int id, bool calc)
    {
        State(id).IsCalcSleep = calc;
        return true;
    }

    public bool SetRigidStateMask(int id, int mask)
    {
        State(id).Mask = mask;
        return true;
    }

    public bool SetRigidStateOmit(int id, bool omit)
    {
        State(id).omit = omit;
        return true;
    }

    public bool SetRigidBodySleeping(int id, bool is_a_sleep)
    {
        State(id).IsASleep = is_a_sleep;
        State(id).SleepCount = 0;
        return true;
    }

    public bool IsRigidBodySleeping(int id, out bool sleeping) => Get(State(id).IsASleep, out sleeping);

    static bool Get<T>(T value, out T result)
    {
        result = value;
        return true;
    }

    static bool Set<T>(out T field, T value)
    {
        field = value;
        return true;
    }

    // Queries.

    /// <summary>
    /// The triangle of a mesh that the line through start and end meets first, counted from start (0) to end (1). The whole
    /// line counts, also before the start and beyond the end, unless <paramref name="between"/> limits it to the two.
    /// </summary>
    public bool DetectSegment(
        int id, Vector3 start, Vector3 end, ref double contact_variable, ref Vector3 contact_point, ref Vector3 contact_normal,
        bool between = false)
    {
        contact_variable = 0;
        contact_point = contact_normal = default;
        return shapes_[id] is LargeTriangleAABBMesh mesh
            && mesh.DetectSegment(start, end, between, ref contact_variable, ref contact_point, ref contact_normal);
    }

    public bool DetectSegment(int id, Vector3 start, Vector3 end, ref Vector3 contact_point, ref Vector3 contact_normal)
    {
        double variable = 0;
        return DetectSegment(id, start, end, ref variable, ref contact_point, ref contact_normal);
    }

    /// <summary>Whether the mesh has triangles in the cell of a position.</summary>
    public bool ExistShapeCollision(int id, Vector3 position, out bool exist)
    {
        exist = false;
        return shapes_[id] is LargeTriangleAABBMesh mesh && mesh.IsExistTriangles(position, out exist);
    }

    public bool StartContact()
    {
        contact_pair_index_ = 0;
        return true;
    }

    /// <summary>Hands out the contacts of the last step one by one into the first entry, which must hold room for a normal.</summary>
    public bool GetContacts(out int contact_count, ref physics.TContactPair[] contacts)
    {
        contact_count = 0;
        if (contact_pair_index_ >= contact_pair_count_) return false;
        var pair = contact_pairs_[contact_pair_index_++];
        var normal = contacts[0].normal;
        normal[0] = pair.normal.x;
        normal[1] = pair.normal.y;
        normal[2] = pair.normal.z;
        contacts[0] = new(normal, pair.id_a, pair.id_b, pair.attribute_a, pair.attribute_b);
        contact_count = 1;
        return true;
    }
}
