/*
 * Defines the plain data of the collision shapes, each tagged with its kind by the constructor,
 * and a plane worked out from three points.
 */
using kx.core.math;

namespace kx.physics.baselevel.collision;

/// <summary>
/// Count stands last, so its value is the number of kinds before it, 8.
/// </summary>
public enum Shapes { Sphere, Box, Capsule, Cylinder, ConvexMesh, LargeTriangleAABBMesh, AABB, Ray, Count }

public class Shape(Shapes shape)
{
    public Shapes shape = shape;

    /// <summary>The body that has this shape.</summary>
    public int id;

    public virtual void UpdateWorld(Matrix44 world) { }
    public virtual void Dispose() { }
}

/// <summary>Stands around the position of its body.</summary>
public class Sphere(double radius) : Shape(Shapes.Sphere)
{
    public double radius = radius;
    public Vector3 center;
}

public class AABB() : Shape(Shapes.AABB)
{
    public Vector3 min, max;

    public AABB(Vector3 min, Vector3 max) : this()
    {
        this.min = min;
        this.max = max;
    }
}

public class Box(Vector3 min, Vector3 max) : Shape(Shapes.Box)
{
    public Vector3 min = min, max = max;
}

public class Ray() : Shape(Shapes.Ray)
{
    public Vector3 start_position, direction;

    public Ray(Vector3 direction, Vector3 start_position) : this()
    {
        this.direction = direction;
        this.start_position = start_position;
    }
}

/// <summary>All points p with n · p = d.</summary>
public class Plane
{
    /// <summary>
    /// The three corners, their unscaled normal m, and the unit normal n.
    /// </summary>
    public Vector3 p0, p1, p2, m, n;
    public double d;

    public void AttachPoints(Vector3 p0, Vector3 p1, Vector3 p2)
    {
        this.p0 = p0;
        this.p1 = p1;
        this.p2 = p2;
        // The order of the corners decides the side n points to. (0, 0, 2), (1, 0, 2) and (0, 1,
        // 2) give n = (0, 0, 1) and d = 2; swapping the last two negates both.
        Vector3.Cross(p1 - p0, p2 - p0, out m);
        Vector3.Normalize(m, out n);
        d = Vector3.Dot(n, p0);
    }

    public void UpdateVertices(Vector3 p0, Vector3 p1, Vector3 p2) => AttachPoints(p0, p1, p2);
}
