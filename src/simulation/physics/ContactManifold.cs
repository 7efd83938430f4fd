using kx.core.math;

namespace kx.physics.baselevel.collision;

/// <summary>
/// What one sphere touches in one pass: at most four points, the earliest first, one for each direction. The points are
/// arrays side by side; only those below <see cref="contact_point_count"/> count.
/// </summary>
public class ContactManifold
{
    public const int kCapacityContact = 4;
    public const int kInvalidNearestId = -1;

    // The factor by which a contact gives back speed, before the body's own and a half that goes to each side.
    const double kWallRestitution = 2, kFloorRestitution = 1.36f;

    /// <summary>The mesh and the sphere of the last point taken.</summary>
    public Shape? shape_a, shape_b;
    public int contact_point_count;
    public int[] attributes = [];
    public Vector3[] contact_normals = [], contact_points = [], object_points = [];

    /// <summary>Times of impact, from 0 at the start of the step to 1 at its end.</summary>
    public double[] contact_t = [];
    public double[] contact_distances = [], contact_depths = [], contact_restitutions = [];
    public bool[] walls = [];

    /// <summary>How many passes in a row had a contact, across steps.</summary>
    public int duration;

    public bool Create()
    {
        attributes = new int[kCapacityContact];
        contact_normals = new Vector3[kCapacityContact];
        contact_points = new Vector3[kCapacityContact];
        object_points = new Vector3[kCapacityContact];
        contact_t = new double[kCapacityContact];
        contact_distances = new double[kCapacityContact];
        contact_depths = new double[kCapacityContact];
        contact_restitutions = new double[kCapacityContact];
        walls = new bool[kCapacityContact];
        return true;
    }

    public void Dispose()
    {
        contact_point_count = 0;
        attributes = [];
        contact_normals = contact_points = object_points = [];
        contact_t = contact_distances = contact_depths = contact_restitutions = [];
        walls = [];
    }

    public bool Reset()
    {
        contact_point_count = 0;
        duration = 0;
        return true;
    }

    /// <summary>Adds a point. False when an earlier point of the same direction is there already.</summary>
    public bool AddContactPoint(
        Shape? _shape_a, Shape? _shape_b, int attribute, Vector3 object_point, Vector3 contact_point, Vector3 contact_normal,
        double t, double distance, double depth)
    {
        if (!FindNearestId(contact_normal, t, out var id)) return false;
        if (id == kInvalidNearestId)
        {
            if (contact_point_count < kCapacityContact) id = contact_point_count++;
            else SortForContactPoints(contact_point, distance, t, out id);
        }
        shape_a = _shape_a;
        shape_b = _shape_b;
        attributes[id] = attribute;
        object_points[id] = object_point;
        contact_points[id] = contact_point;
        contact_normals[id] = contact_normal;
        contact_t[id] = t;
        contact_distances[id] = distance;
        contact_depths[id] = depth;
        contact_restitutions[id] = CalcRestitution(contact_normal, out walls[id]);
        SortByTime();
        return true;
    }

    /// <summary>Points of the same moment keep their order.</summary>
    void SortByTime()
    {
        for (var end = contact_point_count - 1; end > 0; end--)
            for (var i = 0; i < end; i++)
                if (contact_t[i + 1] < contact_t[i]) Swap(i, i + 1);
    }

    void Swap(int i, int j)
    {
        (attributes[i], attributes[j]) = (attributes[j], attributes[i]);
        (contact_normals[i], contact_normals[j]) = (contact_normals[j], contact_normals[i]);
        (contact_points[i], contact_points[j]) = (contact_points[j], contact_points[i]);
        (object_points[i], object_points[j]) = (object_points[j], object_points[i]);
        (contact_t[i], contact_t[j]) = (contact_t[j], contact_t[i]);
        (contact_distances[i], contact_distances[j]) = (contact_distances[j], contact_distances[i]);
        (contact_depths[i], contact_depths[j]) = (contact_depths[j], contact_depths[i]);
        (contact_restitutions[i], contact_restitutions[j]) = (contact_restitutions[j], contact_restitutions[i]);
        (walls[i], walls[j]) = (walls[j], walls[i]);
    }

    public bool AddContactManifold(ContactManifold? contact_manifold)
    {
        if (contact_manifold == null) return false;
        var other = contact_manifold;
        shape_a = other.shape_a;
        shape_b = other.shape_b;
        for (var i = 0; i < other.contact_point_count; i++)
            AddContactPoint(other.shape_a, other.shape_b, other.attributes[i], other.object_points[i], other.contact_points[i],
                other.contact_normals[i], other.contact_t[i], other.contact_distances[i], other.contact_depths[i]);
        return true;
    }

    /// <summary>Finds the last point with nearly the same normal. False when such a point comes earlier in time.</summary>
    public bool FindNearestId(Vector3 contact_normal, double t, out int id)
    {
        id = kInvalidNearestId;
        for (var i = 0; i < contact_point_count; i++)
        {
            if (!(Vector3.Dot(contact_normal, contact_normals[i]) > 0.99f)) continue;
            if (contact_t[i] < t) return false;
            id = i;
        }
        return true;
    }

    /// <summary>Chooses which of four points a fifth one replaces, so that the four left span the largest area.</summary>
    public bool SortForContactPoints(Vector3 new_contact_point, double new_distance, double new_t, out int id)
    {
        // A point that is both earlier and nearer than the new one stays.
        var keep = kInvalidNearestId;
        for (var i = 0; i < kCapacityContact; i++)
        {
            if (contact_t[i] < new_t && contact_distances[i] < new_distance)
            {
                keep = i;
                new_t = contact_t[i];
                new_distance = contact_distances[i];
            }
        }

        id = 0;
        var p = contact_points;
        var largest = 0.0;
        for (var k = 0; k < kCapacityContact; k++)
        {
            if (k == keep) continue;
            var area = CalcAreaForPoints(new_contact_point, p[k == 0 ? 1 : 0], p[k <= 1 ? 2 : 1], p[k == 3 ? 2 : 3]);
            if (area > largest)
            {
                id = k;
                largest = area;
            }
        }
        return true;
    }

    public static double CalcAreaForPoints(Vector3 p0, Vector3 p1, Vector3 p2, Vector3 p3)
    {
        Vector3.Cross(p0 - p1, p2 - p3, out var a);
        Vector3.Cross(p0 - p2, p1 - p3, out var b);
        Vector3.Cross(p0 - p3, p1 - p2, out var c);
        return Scalar.Max(Scalar.Max(a.Length2(), b.Length2()), c.Length2());
    }

    /// <summary>Counts on from the pass before. A contact with a wall starts the count anew.</summary>
    public void SetDuration(ContactManifold prev_contact_manifold)
    {
        if (prev_contact_manifold.contact_point_count > 0)
            duration = Scalar.Abs(contact_normals[0].y) < 0.1f ? 1 : prev_contact_manifold.duration + 1;
    }

    public static double CalcRestitution(Vector3 normal, out bool wall)
    {
        wall = Scalar.Abs(normal.y) < 0.001f;
        return wall ? kWallRestitution : kFloorRestitution;
    }
}
