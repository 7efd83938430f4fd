using kx.core.math;

namespace kx.physics.baselevel.rigidbody;

/// <summary>How a body moves, sleeps and touches.</summary>
public class RigidState
{
    public enum TMotionType { kFixed = 0, kActive = 0, kKeyFrame = 0, kOneWay = 0, kTrigger = 0, kCount = 1 }

    /// <param name="id_a">The mesh.</param>
    /// <param name="id_b">The sphere.</param>
    /// <param name="normal">That of the triangle when its face is touched; from the edge to the sphere's centre when an edge is.</param>
    /// <param name="depth">Radius minus the distance between centre and point at the time of impact.</param>
    public readonly record struct Contact(int id_a, int id_b, Vector3 point, Vector3 normal, double depth, int attribute);

    public const int kContactCapacity = 16;

    /// <summary>How far the contacts of this step have pushed the body out.</summary>
    public Vector3 extrusion;

    // The step works on the fields themselves.
    internal Vector3 position_, linear_velocity_, angular_velocity_, timestep_linear_velocity_, timestep_angular_velocity_;
    internal Quat orientation_;

    public Vector3 Position { get => position_; set => position_ = value; }
    public Quat Orientation { get => orientation_; set => orientation_ = value; }
    public Vector3 LinearVelocity { get => linear_velocity_; set => linear_velocity_ = value; }

    /// <summary>A turn for each step, whatever its time: the direction is the axis, the length the angle.</summary>
    public Vector3 AngularVelocity { get => angular_velocity_; set => angular_velocity_ = value; }

    /// <summary>The movement planned for this step. Each contact plans the rest of it anew.</summary>
    public Vector3 TimeStepLinearVelocity { get => timestep_linear_velocity_; set => timestep_linear_velocity_ = value; }
    public Vector3 TimeStepAngularVelocity { get => timestep_angular_velocity_; set => timestep_angular_velocity_ = value; }
    public double LinearDamping { get; set; }
    public double AngularDamping { get; set; }
    public int RigidBodyId { get; set; } = -1;
    public TMotionType MotionType { get; set; }

    /// <summary>Steps in a row in which the body was slow enough to fall asleep.</summary>
    public int SleepCount { get; set; }
    public bool IsASleep { get; set; }

    /// <summary>Whether the world moves the body and lets it sleep. Without this it still turns.</summary>
    public bool IsCalcSleep { get; set; } = true;

    /// <summary>Triangles whose attribute shares a bit with the mask do not exist for this body.</summary>
    public int Mask { get; set; }

    /// <summary>Steps in a row with a contact.</summary>
    public int Duration { get; set; }
    public string? Userdata { get; set; }
    public int contact_count { get; private set; }
    public Contact[] contacts { get; private set; } = [];

    /// <summary>Whether the body is kept from touching anything.</summary>
    public bool omit { get; set; }

    public void Init()
    {
        contacts = new Contact[kContactCapacity];
        contact_count = 0;
    }

    public void Term() => contacts = [];

    public void Reset()
    {
        RigidBodyId = 0;
        MotionType = TMotionType.kFixed;
        position_ = linear_velocity_ = angular_velocity_ = default;
        orientation_ = Quat.identity;
        LinearDamping = 1;
        AngularDamping = 0.99f;
        Duration = 0;
    }

    /// <summary>Takes over the motion, not the filters and contacts.</summary>
    public void CopyFrom(RigidState rigidstate)
    {
        position_ = rigidstate.position_;
        orientation_ = rigidstate.orientation_;
        linear_velocity_ = rigidstate.linear_velocity_;
        angular_velocity_ = rigidstate.angular_velocity_;
        LinearDamping = rigidstate.LinearDamping;
        AngularDamping = rigidstate.AngularDamping;
        MotionType = rigidstate.MotionType;
        SleepCount = rigidstate.SleepCount;
        IsASleep = rigidstate.IsASleep;
        Duration = rigidstate.Duration;
    }

    /// <summary>Takes over everything but the name and the place in the world.</summary>
    internal void CopyAllFrom(RigidState rigidstate)
    {
        CopyFrom(rigidstate);
        timestep_linear_velocity_ = rigidstate.timestep_linear_velocity_;
        timestep_angular_velocity_ = rigidstate.timestep_angular_velocity_;
        extrusion = rigidstate.extrusion;
        IsCalcSleep = rigidstate.IsCalcSleep;
        Mask = rigidstate.Mask;
        omit = rigidstate.omit;
        contact_count = rigidstate.contact_count;
        rigidstate.contacts.AsSpan(0, contact_count).CopyTo(contacts);
    }

    public void ResetTimeStepVelocity() => timestep_linear_velocity_ = timestep_angular_velocity_ = extrusion = default;
    public void ResetContact() => contact_count = 0;

    public void AddContact(int id_a, int id_b, Vector3 point, Vector3 normal, double depth, int attribute)
    {
        Morsk.Assert(contact_count < kContactCapacity, "out of range");
        contacts[contact_count++] = new(id_a, id_b, point, normal, depth, attribute);
    }
}
