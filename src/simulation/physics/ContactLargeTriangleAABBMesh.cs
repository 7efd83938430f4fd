using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using kx.core.math;

namespace kx.physics.baselevel.collision;

// A sphere moves on a straight way through one step. For each triangle near it we ask when it first touches the face,
// and, when the face is missed, when it first touches one of the three edges.
//
// Flat edges are what lets a ball roll over a course made of tiles: such an edge lies inside a plane surface, and a hit on
// it counts as a hit on the face. Without that the ball would trip over seams that nobody can see.
//
// Only a triangle whose widened box holds the centre at the start of the step is asked at all. So a ball that flies farther
// than 1 in one step can pass through; speeds are limited so that it doesn't in play.
//
// All of those triangles must be found. The cells within 1 of the centre come first, in an order that recorded games depend
// on, but they are not enough: the tiles of a course stand across the cells, and on the way up a slope the ball touches the
// next tile before its centre is there.

public static class ContactLargeTriangleAABBMesh
{
    /// <summary>A ball this deep in an edge has sunk into it. It is the gap that a contact leaves.</summary>
    const double kSunken = 0.001f;

    /// <summary>The different cells around one sphere, in the order in which they are met.</summary>
    [InlineArray(kCapacity)]
    public struct AabbIndices
    {
        public const int kCapacity = 9;
        int first;
    }

    /// <summary>Adds every contact of the sphere with the mesh to <paramref name="contact"/>.</summary>
    public static void Detect(
        LargeTriangleAABBMesh triangles, Sphere sphere, Vector3 position, Vector3 velocity, int mask, ContactManifold contact)
    {
        AabbIndices cells = default;
        var count = 0;
        foreach (var offset in LargeTriangleAABBMesh.GetAABBOffset())
        {
            var cell = triangles.GetAABBIndex(position.x + offset[0], position.y + offset[1], position.z + offset[2]);
            if (cell >= 0 && !cells[..count].Contains(cell)) cells[count++] = cell;
        }
        foreach (var cell in cells[..count]) DetectCell(triangles, cell, sphere, position, velocity, mask, contact);

        var around = triangles.GetCellsAround(position.x, position.z, 1);
        for (var i = around.i0; i <= around.i1; i++)
            for (var j = around.j0; j <= around.j1; j++)
            {
                var cell = i * LargeTriangleAABBMesh.kCapacitySize + j;
                if (!cells[..count].Contains(cell)) DetectCell(triangles, cell, sphere, position, velocity, mask, contact);
            }
    }

    static void DetectCell(
        LargeTriangleAABBMesh triangles, int cell, Sphere sphere, in Vector3 position, in Vector3 velocity, int mask, ContactManifold contact)
    {
        if (!triangles.GetTriangleList(cell, out var list)) return;
        foreach (var index in CollectionsMarshal.AsSpan(list))
        {
            if ((triangles.attributes[index] & mask) != 0) continue;
            double t = 0;
            Vector3 point = default, normal = default;
            ref readonly var triangle = ref triangles.triangles[index];
            if (DetectTriangle(triangle, position, velocity, sphere.radius, ref t, ref point, ref normal) == 0 &&
                !(triangles.KnowsSeams && IsInEdge(triangle, position, velocity, sphere.radius, ref t, ref point, ref normal))) continue;

            t = Scalar.ToRoundDown(t);
            var distance = Scalar.ToRoundDown(Vector3.Distance(position + velocity * t, point));
            contact.AddContactPoint(
                triangles, sphere, triangles.attributes[index], position, point, normal, t, distance, sphere.radius - distance);
        }
    }

    // The tests of a triangle answer 0 for no contact, 1 for the face, 2 for a face that is touched from the start, and 3, 4
    // or 5 for an edge.

    public static int DetectTriangle(
        in Triangle triangle, in Vector3 center, in Vector3 velocity, double radius, ref double t, ref Vector3 hit_point, ref Vector3 hit_normal) =>
        TestAABB(triangle.min, triangle.max, center)
            ? IntersectMoveSphereTriangle(radius, center, velocity, triangle, ref t, ref hit_point, ref hit_normal)
            : 0;

    public static bool TestAABB(in Vector3 min, in Vector3 max, in Vector3 position) =>
        min.x <= position.x && position.x <= max.x && min.z <= position.z && position.z <= max.z
        && min.y <= position.y && position.y <= max.y;

    public static int IntersectMoveSphereTriangle(
        double sphere_radius, in Vector3 sphere_center, in Vector3 sphere_velocity, in Triangle plane,
        ref double t, ref Vector3 hit_point, ref Vector3 hit_normal)
    {
        var distance = Vector3.Dot(plane.n, sphere_center) - plane.d;
        if (Scalar.Abs(distance) < sphere_radius)
        {
            t = 0;
            ClosestPointPlane(sphere_center, plane, ref hit_point);
            if (IsInside(plane, hit_point))
            {
                hit_normal = plane.n;
                return 2;
            }
        }
        else
        {
            var approach = Vector3.Dot(plane.n, sphere_velocity);
            if (distance * approach < 0)
            {
                t = ((distance > 0 ? sphere_radius : -sphere_radius) - distance) / approach;
                if (!(t is >= 0 and <= 1)) return 0;
                ClosestPointPlane(sphere_center + sphere_velocity * t, plane, ref hit_point);
                if (IsInside(plane, hit_point))
                {
                    hit_normal = plane.n;
                    return 1;
                }
            }
        }
        return TriangleEdgeDetect(sphere_radius, sphere_center, sphere_velocity, plane, ref t, ref hit_point, ref hit_normal);
    }

    public static int TriangleEdgeDetect(
        double sphere_radius, in Vector3 sphere_center, in Vector3 sphere_velocity, in Triangle plane,
        ref double t, ref Vector3 hit_point, ref Vector3 hit_normal)
    {
        t = double.PositiveInfinity;
        var result = Vector3.Length(sphere_velocity) < 0.001f
            ? RestingEdgeDetect(sphere_radius, sphere_center, plane, ref t, ref hit_point, ref hit_normal)
            : MovingEdgeDetect(sphere_radius, sphere_center, sphere_velocity, plane, ref t, ref hit_point, ref hit_normal);
        // Without a hit t is still endless.
        Morsk.Assert(result == 0 || t is >= 0 and <= 1);
        return result;
    }

    /// <summary>Tests the edges at the start of the step. The last one that reaches into the sphere counts, and t is the place along it.</summary>
    static int RestingEdgeDetect(
        double radius, in Vector3 center, in Triangle plane, ref double t, ref Vector3 hit_point, ref Vector3 hit_normal)
    {
        var result = 0;
        var flat = false;
        for (var k = 0; k < 3; k++)
        {
            ref readonly var edge = ref EdgeOf(plane, k);
            double along = 0;
            Vector3 point = default;
            if (!IntersectRaySphere.Detect(edge.from, edge.direction, center, radius, ref along, ref point)) continue;
            result = 3 + k;
            t = along;
            hit_point = point;
            flat = edge.type == Edge.Types.Flat;
        }
        if (result == 0) return 0;
        hit_normal = flat ? plane.n : center - hit_point;
        return flat || hit_normal.SafeNormalize() ? result : 0;
    }

    /// <summary>Tests the edges during the step. The one that is touched first counts, and the earlier one of two at the same time.</summary>
    static int MovingEdgeDetect(
        double radius, in Vector3 center, in Vector3 velocity, in Triangle plane, ref double t, ref Vector3 hit_point, ref Vector3 hit_normal)
    {
        var result = 0;
        var end = center + velocity;
        for (var k = 0; k < 3; k++)
        {
            ref readonly var edge = ref EdgeOf(plane, k);
            double time = 0;
            if (IntersectLineCylinder.Detect(center, end, edge.from, edge.to, radius, ref time) && time is >= 0 and <= 1 && time < t)
            {
                result = 3 + k;
                t = time;
            }
        }
        if (result == 0) return 0;

        ref readonly var hit = ref EdgeOf(plane, result - 3);
        var impact = center + velocity * t;
        if (hit.type == Edge.Types.Flat)
        {
            hit_normal = plane.n;
            ClosestPointPlane(impact, plane, ref hit_point);
            return result;
        }
        double along = 0;
        SegmentSqrDistance(hit.from, hit.to, impact, radius, ref along, ref hit_point);
        var away = center - hit_point;
        var length = away.Length();
        if (length < Scalar.kEpsilon)
        {
            // The centre stands on the edge: no direction leads away from it.
            Log.Fatal("fatal!!!!!!!!!");
            return 0;
        }
        hit_normal = away / length;
        return result;
    }

    /// <summary>
    /// What three passes leave of a way can end inside an edge. The tests above see only what comes from outside, and the ball would
    /// fall on into the ground. So the nearest edge holds it, unless it is on its way out.
    /// </summary>
    static bool IsInEdge(
        in Triangle plane, in Vector3 center, in Vector3 velocity, double radius, ref double t, ref Vector3 hit_point, ref Vector3 hit_normal)
    {
        if (!(Scalar.Abs(Vector3.Dot(plane.n, center) - plane.d) < radius)) return false;
        var holds = false;
        var reach = radius - kSunken;
        for (var k = 0; k < 3; k++)
        {
            ref readonly var edge = ref EdgeOf(plane, k);
            double along = 0;
            Vector3 point = default;
            if (edge.type == Edge.Types.Flat || !SegmentSqrDistance(edge.from, edge.to, center, reach, ref along, ref point)) continue;
            var away = center - point;
            reach = away.Length();
            holds = Vector3.Dot(velocity, away) < 0 && away.SafeNormalize();
            if (holds)
            {
                t = 0;
                hit_point = point;
                hit_normal = away;
            }
        }
        return holds;
    }

    static ref readonly Edge EdgeOf(in Triangle triangle, int index)
    {
        if (index == 0) return ref triangle.edge0;
        if (index == 1) return ref triangle.edge1;
        return ref triangle.edge2;
    }

    /// <summary>The point of a segment nearest to p, and whether it is within the radius.</summary>
    public static bool SegmentSqrDistance(in Vector3 from, in Vector3 to, in Vector3 p, double radius, ref double t, ref Vector3 nearest)
    {
        Vector3 v = to - from, w = p - from;
        double s = Vector3.Dot(v, w), vv = Vector3.Dot(v, v);
        if (s <= 0)
        {
            t = 0;
        }
        else if (s < vv)
        {
            t = s / vv;
            w -= v * t;
        }
        else
        {
            t = 1;
            w -= v;
        }
        nearest = from + v * t;
        return t is >= 0 and <= 1 && Vector3.Dot(w, w) < radius * radius;
    }

    public static void ClosestPointPlane(in Vector3 p1, in Triangle plane, ref Vector3 p0) =>
        p0 = p1 - plane.n * (Vector3.Dot(plane.n, p1) - plane.d);

    /// <summary>For a point in the plane of the corners, whichever way round they run.</summary>
    public static bool PointInTriangle(Vector3 a, Vector3 b, Vector3 c, Vector3 normal, Vector3 p)
    {
        Vector3.Cross(b - a, normal, out var ab);
        Vector3.Cross(c - b, normal, out var bc);
        Vector3.Cross(a - c, normal, out var ca);
        ab.Normalize();
        bc.Normalize();
        ca.Normalize();
        return SameSign(Vector3.Dot(ab, p - a), Vector3.Dot(bc, p - b), Vector3.Dot(ca, p - c));
    }

    /// <summary><see cref="PointInTriangle"/> for p2, p1, p0, with the directions that the triangle keeps.</summary>
    static bool IsInside(in Triangle triangle, in Vector3 p) => SameSign(
        Vector3.Dot(triangle.side0, p - triangle.p2), Vector3.Dot(triangle.side1, p - triangle.p1), Vector3.Dot(triangle.side2, p - triangle.p0));

    static bool SameSign(double a, double b, double c) => a >= 0 && b >= 0 && c >= 0 || a <= 0 && b <= 0 && c <= 0;
}
