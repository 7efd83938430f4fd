namespace Zarvo.Engine;

/// <summary>A plane: all points p with Dot(Normal, p) + Distance = 0.</summary>
/// <param name="Normal">The direction that the plane faces, with length 1.</param>
public readonly record struct Plane(Vec3 Normal, float Distance)
{
    public Plane(Vec3 normal, Vec3 point) : this(normal, -Vec3.Dot(normal, point)) { }

    public float DistanceTo(Vec3 point) => Vec3.Dot(Normal, point) + Distance;

    /// <summary>Finds how far along the ray the plane is. False, with distance 0, when the ray runs alongside the plane or away from it.</summary>
    public bool Hit(Ray ray, out float distance)
    {
        var approach = -Vec3.Dot(Normal, ray.Direction);
        distance = approach == 0 ? 0 : DistanceTo(ray.Origin) / approach;
        if (distance > 0) return true;
        distance = 0;
        return false;
    }
}
