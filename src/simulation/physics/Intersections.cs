/*
 * Answers whether, and mostly also when and where, points, segments and moving spheres meet boxes,
 * cylinders, planes, triangles and other spheres. The methods keep no state: they write results
 * through ref parameters, which a caller should read only after a positive answer, since some are
 * left half worked out on a miss. The tests against round shapes solve a quadratic and take its
 * smaller root, the moment of entry. ContactLargeTriangleAABBMesh uses the ray and sphere test for
 * the edges near a resting ball and the cylinder test for those near a moving one.
 */
using System.Runtime.CompilerServices;
using kx.core.math;

namespace kx.physics.baselevel.collision;

// Tests between two shapes, each in a class of its own. A segment runs from its start to start + direction; its t counts
// from 0 to 1. Touching counts as meeting. The order of every sum is part of recorded games.

public static class Common
{
    /// <summary>
    /// Measures unlike things: a component of a direction, a squared length and a share of a
    /// triangle's side. It is a float widened to double, so writing it without the f would shift
    /// results slightly.
    /// </summary>
    public const double kIntersectEpsilon = 1e-5f;

    /// <summary>Where the line from outside a box enters it; t is not limited.</summary>
    public static bool IntersectRayAABB(
        Vector3 ray_start_position, Vector3 ray_direction, Vector3 aabb_min, Vector3 aabb_max, ref double variable, ref Vector3 normal)
    {
        variable = 0;
        normal = default;
        Vector3 start = ray_start_position, min = aabb_min, max = aabb_max;
        // Only a start strictly inside is turned away here; one that lies on a face goes on to the
        // slabs.
        if (start.x > min.x && start.x < max.x && start.y > min.y && start.y < max.y && start.z > min.z && start.z < max.z) return false;

        Vector3 sign = new(Sign(ray_direction.x), Sign(ray_direction.y), Sign(ray_direction.z));
        // The direction is this method's own copy, so the caller's stays as it was. The slope
        // given to a flat component keeps the divisions below finite.
        if (!Slope(ref ray_direction.x, sign.x, start.x, min.x, max.x) || !Slope(ref ray_direction.y, sign.y, start.y, min.y, max.y)
            || !Slope(ref ray_direction.z, sign.z, start.z, min.z, max.z)) return false;

        // Each axis gives the times at which the line enters and leaves its slab. For a slab from
        // 0 to 1, a start at -2 and a direction of 4 these are 0.5 and 0.75. The line meets the
        // box only if the last entry comes no later than the first exit.
        Vector3 t1 = (min - start) / ray_direction, t2 = (max - start) / ray_direction;
        Vector3.MinPerElement(t1, t2, out var enter);
        Vector3.MaxPerElement(t1, t2, out var leave);
        if (enter.MaxElement() > leave.MinElement()) return false;

        // The axis entered last names the face that is hit. On a tie the later axis wins, so an
        // edge shared by x and y counts as y.
        if (enter.x > enter.y && enter.x > enter.z)
        {
            variable = enter.x;
            normal.x = -sign.x;
        }
        else if (enter.y > enter.z)
        {
            variable = enter.y;
            normal.y = -sign.y;
        }
        else
        {
            variable = enter.z;
            normal.z = -sign.z;
        }
        return true;

        // Zero counts as positive, so neither the slope nor the normal can come out as zero.
        static double Sign(double x) => x < 0 ? -1 : 1;

        // A line alongside two faces either never meets the box or gets the slightest slope.
        static bool Slope(ref double direction, double sign, double start, double min, double max)
        {
            if (!(Scalar.Abs(direction) < kIntersectEpsilon)) return true;
            direction = sign * kIntersectEpsilon;
            return start >= min && start <= max;
        }
    }
}

public static class Intersect
{
    /// <summary>
    /// The normal must have length 1, and d is the plane's distance from the origin along it.
    /// </summary>
    public static void ClosestptPointPlane(Vector3 point, Vector3 normal, double d, ref Vector3 closestpt) =>
        closestpt = point - normal * (Vector3.Dot(normal, point) - d);
}

/// <summary>A segment against a cylinder with flat ends.</summary>
public static class IntersectLineCylinder
{
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static bool Detect(in Vector3 sa, in Vector3 sb, in Vector3 p, in Vector3 q, double r, ref double t) =>
        Detect(q - p, sa - p, sb - sa, r, ref t);

    /// <summary>
    /// Like the one above, for a point that moves by <paramref name="distance"/>. It also gives the point of the axis nearest to it.
    /// </summary>
    public static int Detect(Vector3 from, Vector3 to, Vector3 d, Vector3 center, Vector3 distance, double radius, ref double t, ref Vector3 nearest)
    {
        var m = center - from;
        // Measured from where the point starts, not from where it hits. It is set without a hit
        // too, and may lie beyond the ends of the axis.
        nearest = from + d * (Vector3.Dot(m, d) / Vector3.Dot(d, d));
        return Detect(d, m, distance, radius, ref t) ? 1 : 0;
    }

    static bool Detect(in Vector3 d, in Vector3 m, in Vector3 n, double r, ref double t)
    {
        // Here d is the axis, m the start seen from its first end, and n the movement. Places
        // along the axis stay multiplied by dd, which saves a division: 0 is the first end and dd
        // the other.
        t = 0;
        double md = Vector3.Dot(m, d), nd = Vector3.Dot(n, d), dd = Vector3.Dot(d, d);
        // A movement that stays beyond one end cannot hit. What passes and starts beyond an end
        // must reach that end's plane within the step, which keeps the cap times below between 0
        // and 1.
        if (md < 0 && md + nd < 0 || md > dd && md + nd > dd) return false;

        double nn = Vector3.Dot(n, n), mn = Vector3.Dot(m, n);
        var a = dd * nn - nd * nd;
        var k = Vector3.Dot(m, m) - r * r;
        var c = dd * k - md * md;
        // The movement runs almost along the axis or hardly exists, so dividing by a would be
        // useless. Inside the radius only the caps matter: with an axis from 0 to 2, a start at -1
        // and a movement of 4, t is 4 / 16 = 0.25. A start between the ends gives 0.
        if (Scalar.Abs(a) <= 0.001f)
        {
            if (c > 0) return false;
            t = md < 0 ? -mn / nn : md > dd ? (nd - mn) / nn : 0;
            return true;
        }
        var b = dd * mn - nd * md;
        var discriminant = b * b - a * c;
        if (discriminant < 0) return false;
        // The smaller root is the entry into the endless tube. For a start already inside the tube
        // it is negative, and the answer is false.
        t = (-b - Scalar.Sqrt(discriminant)) / a;
        if (t is < 0 or > 1) return false;

        // The tube is entered before the first end, so only the flat cap can still be hit. t moves
        // to the cap's plane, and the last line asks whether the point there is within the radius.
        // The block after this does the same for the other end.
        if (md + t * nd < 0)
        {
            if (nd <= 0) return false;
            t = -md / nd;
            return k + 2 * t * (mn + t * nn) <= 0;
        }
        if (md + t * nd > dd)
        {
            if (nd >= 0) return false;
            t = (dd - md) / nd;
            return k + dd - 2 * md + t * (2 * (mn - nd) + t * nn) <= 0;
        }
        return true;
    }
}

/// <summary>A whole line, on both sides of the start and of the end, against a plane or a triangle.</summary>
public static class IntersectLinePlane
{
    public static int Detect(
        Vector3 start, Vector3 end, Vector3 m, Vector3 n, double d, Vector3 p0, Vector3 p1, Vector3 p2, ref double t, ref Vector3 hit_point)
    {
        // u points backwards, from end to start, so t comes out with the wrong sign and is turned
        // round after a hit. From height 3 to height 1 over a plane at 0, t is -1.5, the point is
        // 3 - 3 = 0, and the caller gets 1.5.
        var u = start - end;
        var s = Vector3.Dot(n, u);
        if (s == 0)
        {
            t = 0;
            hit_point = default;
            return 0;
        }
        t = (d - Vector3.Dot(n, start)) / s;
        hit_point = start + u * t;
        if (!ContactLargeTriangleAABBMesh.PointInTriangle(p0, p1, p2, n, hit_point)) return 0;
        t = -t;
        return 1;
    }

    /// <summary>For a line parallel to the plane, t is not finite.</summary>
    public static int Detect(Vector3 start, Vector3 end, double d, Vector3 n, ref double t, ref Vector3 hit_point)
    {
        // The answer is 1 whatever t is; a caller that wants only the stretch between start and
        // end must check for 0 to 1 itself.
        var v = end - start;
        t = (d - Vector3.Dot(n, start)) / Vector3.Dot(n, v);
        hit_point = start + v * t;
        return 1;
    }

    public static int Detect(Vector3 start, Vector3 end, Plane plane, ref double t, ref Vector3 hit_point) =>
        Detect(start, end, plane.d, plane.n, ref t, ref hit_point);
}

public static class IntersectRaySphere
{
    /// <summary>False also for a start inside the sphere.</summary>
    public static bool Detect(Vector3 ray_start, Vector3 ray_direction, Vector3 center, double radius, ref double t, ref Vector3 contact_point)
    {
        t = 0;
        contact_point = default;
        var m = ray_start - center;
        double a = Vector3.Dot(ray_direction, ray_direction), b = Vector3.Dot(m, ray_direction);
        var c = Vector3.Dot(m, m) - radius * radius;
        if (c < 0) return false;
        // With a start 5 before the centre, a direction of length 10 and radius 1, a is 100, b -50
        // and c 24, so the entry is (50 - 10) / 100 = 0.4. A sphere behind the start gives a
        // negative entry.
        var discriminant = b * b - a * c;
        if (discriminant < 0 || Scalar.Abs(a) < Common.kIntersectEpsilon) return false;
        var entry = (-b - Scalar.Sqrt(discriminant)) / a;
        if (entry is < 0 or > 1) return false;
        t = entry;
        contact_point = ray_start + ray_direction * t;
        return true;
    }

    public static bool Detect(Ray ray, Sphere sphere, ref double t, ref Vector3 contact_point) =>
        Detect(ray.start_position, ray.direction, sphere.center, sphere.radius, ref t, ref contact_point);
}

public static class IntersectRayTriangle
{
    /// <summary>A segment against a triangle, from either side. The normal faces the start; its length is twice the area of the triangle.</summary>
    public static bool Intersect(
        Vector3 ray_start_position, Vector3 ray_direction, in Triangle triangle, ref double variable, ref Vector3 contact_normal)
    {
        variable = 0;
        contact_normal = default;
        Vector3 ab = triangle.p1 - triangle.p0, ac = triangle.p2 - triangle.p0, back = -ray_direction;
        Vector3.Cross(ab, ac, out var normal);
        // Positive when the segment comes from the side the normal points to. Near zero, the
        // segment runs along the plane or the triangle has no area.
        var denominator = Vector3.Dot(back, normal);
        if (Scalar.Abs(denominator) < Scalar.kEpsilon) return false;

        var ap = ray_start_position - triangle.p0;
        var t = Vector3.Dot(ap, normal) / denominator;
        if (t is < 0 or > 1) return false;

        // v and w are the weights of p1 and p2 at the hit; p0 has the rest. Dividing by the signed
        // denominator makes them right from both sides, and the small tolerance lets a segment
        // through a seam hit.
        Vector3.Cross(back, ap, out var e);
        var v = Vector3.Dot(ac, e) / denominator;
        if (v < -Common.kIntersectEpsilon || v > 1 + Common.kIntersectEpsilon) return false;
        var w = -Vector3.Dot(ab, e) / denominator;
        if (w < -Common.kIntersectEpsilon || v + w > 1 + Common.kIntersectEpsilon) return false;

        variable = t;
        contact_normal = denominator > 0 ? normal : -normal;
        return true;
    }
}

public static class IntersectSphereSphere
{
    /// <summary>Two spheres that move by their velocities during the step. Those that overlap already meet at 0.</summary>
    public static bool Detect(
        Vector3 center_a, double radius_a, Vector3 velocity_a, Vector3 center_b, double radius_b, Vector3 velocity_b, ref double t)
    {
        t = 0;
        // The second sphere is seen from the first, and both radii go to one of them. With centres
        // 10 apart, radii of 1 and a closing way of 16, t is (160 - 32) / 256 = 0.5, when the
        // centres are 2 apart.
        Vector3 s = center_b - center_a, v = velocity_b - velocity_a;
        var c = Vector3.Dot(s, s) - (radius_a + radius_b) * (radius_a + radius_b);
        if (c < 0) return true;
        double a = Vector3.Dot(v, v), b = Vector3.Dot(v, s);
        // Without relative movement, or when they move apart, spheres that do not overlap cannot
        // meet.
        if (a < Scalar.kEpsilon || b >= 0) return false;
        var discriminant = b * b - a * c;
        if (discriminant < 0) return false;
        t = (-b - Scalar.Sqrt(discriminant)) / a;
        return t is >= 0 and <= 1;
    }
}

public static class TestSphereAABB
{
    public static bool Test(Vector3 min, Vector3 max, Vector3 sphere_center, double sphere_radius) =>
        SqDistPointAABB(sphere_center, min, max) <= sphere_radius * sphere_radius;

    public static bool Test(AABB aabb, Vector3 sphere_center, double sphere_radius) =>
        Test(aabb.min, aabb.max, sphere_center, sphere_radius);

    /// <summary>
    /// The squares of the three axes add up: for a box from 0 to 1 and the point (4, 5, 0.5) that
    /// is 9 + 16 + 0 = 25, just in reach of a radius of 5.
    /// </summary>
    public static double SqDistPointAABB(Vector3 point, Vector3 min, Vector3 max) =>
        DistPerElement(point.x, min.x, max.x) + DistPerElement(point.y, min.y, max.y) + DistPerElement(point.z, min.z, max.z);

    /// <summary>
    /// A point inside the box comes back unchanged.
    /// </summary>
    public static void ClosestPtPointAABB(Vector3 point, Vector3 min, Vector3 max, ref Vector3 closest_point) =>
        closest_point = new(PerElement(point.x, min.x, max.x), PerElement(point.y, min.y, max.y), PerElement(point.z, min.z, max.z));

    public static double PerElement(double point, double min, double max) => Scalar.Min(Scalar.Max(point, min), max);

    /// <summary>
    /// Already squared, so that Test can compare with the squared radius and needs no root.
    /// </summary>
    public static double DistPerElement(double point, double min, double max) =>
        point < min ? (min - point) * (min - point) : point > max ? (point - max) * (point - max) : 0;
}

public static class TestSphereSphere
{
    public static bool Test(Vector3 center_a, double radius_a, Vector3 center_b, double radius_b) =>
        Vector3.Length2(center_a - center_b) <= (radius_a + radius_b) * (radius_a + radius_b);
}

public static class AABBAABB
{
    /// <summary>
    /// The boxes are apart as soon as one axis shows a gap between them.
    /// </summary>
    public static bool Test(Vector3 min0, Vector3 max0, Vector3 min1, Vector3 max1) =>
        !(max0.x < min1.x || max0.y < min1.y || max0.z < min1.z || min0.x > max1.x || min0.y > max1.y || min0.z > max1.z);
}
