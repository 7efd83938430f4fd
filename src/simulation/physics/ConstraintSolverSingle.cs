using kx.core.math;
using kx.physics.baselevel.rigidbody;

namespace kx.physics.baselevel.collision;

// One contact of one sphere with a surface that does not give way: the sphere goes to where it touches, a hair off the
// surface, bounces or slides, and plans the rest of its step with the new velocity. Only the earliest point of a pass is
// answered; the next pass finds what comes after it.
//
// The rest of a step always counts as a part of 1/30 s, also in halved steps, and friction acts once for each pass. Both
// shape every recorded path.

public static class ConstraintSolverSingle
{
    /// <summary>The gap that a contact leaves.</summary>
    const double kMinRestitution = 0.001f;

    const double kStep = 1.0 / 30;

    // Spin is reckoned for a ball of this size, whatever its radius.
    const double kCircumference = 3.2986721364664713;

    /// <summary>Does nothing: a single contact needs no preparation.</summary>
    public static void SetupContactConstraint() { }

    public static void ContactConstraint(
        RigidBody body_a, RigidState state_a, ContactManifold contact, Vector3 max_linear_velocity, bool calc_duration)
    {
        if (calc_duration) state_a.Duration++;
        double t = contact.contact_t[0], depth = contact.contact_depths[0];
        var normal = contact.contact_normals[0];
        var wall = contact.walls[0];
        var way = state_a.timestep_linear_velocity_;
        Morsk.Assert(t is >= 0 and <= 1);

        // Walls always give back speed, a floor only at first touch.
        var restitution = contact.contact_restitutions[0] * 0.5 * body_a.Restitution;
        if (!wall && (contact.duration >= 2 || state_a.Duration >= 2)) restitution = 0;

        if (depth >= 0) state_a.extrusion += normal * depth;
        var gap = depth > 0 ? depth + kMinRestitution : kMinRestitution;
        state_a.position_ = (state_a.position_ + way * t + normal * gap).ToRoundDown();

        Vector3 velocity = default;
        CalculateClampRestitutionVelocity(state_a.linear_velocity_, restitution, normal, wall, ref velocity);
        ClampLinearVelocity(velocity * body_a.Friction, max_linear_velocity, ref velocity);
        state_a.linear_velocity_ = velocity;
        state_a.timestep_linear_velocity_ = (velocity * kStep * (1 - t)).ToRoundDown();

        var distance = way.Length();
        if (distance > 0.02f)
        {
            Vector3.Cross(normal, way, out var axis);
            if (axis.SafeNormalize()) state_a.angular_velocity_ = axis * (distance / kCircumference * Scalar.k2PI);
        }
    }

    public static void CalculateRestitutionVelocity(
        Vector3 linear_velocity, double restitution, Vector3 contact_normal, ref Vector3 restitution_velocity) =>
        restitution_velocity = linear_velocity - contact_normal * ((1 + restitution) * Vector3.Dot(contact_normal, linear_velocity));

    /// <summary>A slow or grazing contact with anything but a wall slides instead of bouncing.</summary>
    public static void CalculateClampRestitutionVelocity(
        Vector3 linear_velocity, double restitution, Vector3 contact_normal, bool wall, ref Vector3 restitution_velocity)
    {
        CalculateRestitutionVelocity(linear_velocity, restitution, contact_normal, ref restitution_velocity);
        var speed = restitution_velocity.Length();
        if (wall || speed <= Scalar.kEpsilon) return;
        var steepness = Scalar.Abs(Vector3.Dot(contact_normal, restitution_velocity / speed));
        if (steepness >= 0.15f && linear_velocity.Length() >= 3.5) return;
        restitution_velocity -= contact_normal * Vector3.Dot(contact_normal, restitution_velocity);
    }

    /// <param name="max_linear_velocity">Three limits: x for the horizontal speed, y for rising, z for falling.</param>
    public static void ClampLinearVelocity(Vector3 linear_velocity, Vector3 max_linear_velocity, ref Vector3 dst_linear_velocity)
    {
        var v = linear_velocity;
        var max = max_linear_velocity;
        Vector3 horizontal = new(v.x, 0, v.z);
        if (horizontal.Length() > max.x)
        {
            horizontal.Normalize();
            v.x = horizontal.x * max.x;
            v.z = horizontal.z * max.x;
        }
        if (v.y > 0 && v.y > max.y) v.y = max.y;
        else if (v.y < 0 && Scalar.Abs(v.y) > max.z) v.y = -max.z;
        dst_linear_velocity = v;
    }

    /// <summary>Two vectors at right angles to each other and to the unit vector <paramref name="n"/>.</summary>
    public static void GetPlaneSpace(Vector3 n, ref Vector3 fptr, ref Vector3 q)
    {
        if (Scalar.Abs(n.z) > 0.707f)
        {
            var length = Scalar.Sqrt(n.y * n.y + n.z * n.z);
            fptr = new Vector3(0, -n.z, n.y) / length;
            q = new(length, -n.x * fptr.z, n.x * fptr.y);
        }
        else
        {
            var length = Scalar.Sqrt(n.x * n.x + n.y * n.y);
            fptr = new Vector3(-n.y, n.x, 0) / length;
            q = new(-n.z * fptr.y, n.z * fptr.x, length);
        }
    }

    /// <summary>The part of the velocity that runs along the surface.</summary>
    public static void ScratchVector(Vector3 velocity, Vector3 normal, ref Vector3 scrach)
    {
        normal.Normalize();
        scrach = velocity - normal * Vector3.Dot(velocity, normal);
    }
}
