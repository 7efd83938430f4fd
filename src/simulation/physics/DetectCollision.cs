/*
 * Picks the contact test for two kinds of shape from a square table of delegates, indexed by the
 * kind of each side. Create fills the table and must run before GetDetectCollisionFunc; after
 * Dispose a lookup throws until Create runs again. The test for a sphere and a mesh adds its
 * points to the manifold that the caller passes in, while the other pairs get one that adds
 * nothing.
 */
using kx.core.math;
using kx.physics.baselevel.rigidbody;

namespace kx.physics.baselevel.collision;

/// <summary>Which test two kinds of shape need. Only spheres and meshes touch; balls pass through each other.</summary>
public class DetectCollision
{
    /// <param name="world_transform_a">The position of the body.</param>
    /// <param name="linear_velocity_a">Its way during the step.</param>
    public delegate void TDetectCollisionFunc(
        ContactManifold contact,
        Shape shape_a, Vector3 world_transform_a, Vector3 linear_velocity_a,
        Shape shape_b, Vector3 world_transform_b, Vector3 linear_velocity_b,
        RigidState rigidstate_a, RigidState rigidstate_b);

    TDetectCollisionFunc[,]? detect_collision_funcs_;

    public bool Create()
    {
        var table = new TDetectCollisionFunc[(int)Shapes.Count, (int)Shapes.Count];
        // Each pair gets the empty test first, so a caller can invoke what it looks up without
        // asking for null.
        for (var a = Shapes.Sphere; a < Shapes.Count; a++)
            for (var b = Shapes.Sphere; b < Shapes.Count; b++)
                table[(int)a, (int)b] = DetectCollisionDummy;
        // Both orders are entered because the lookup does not sort its two kinds.
        table[(int)Shapes.Sphere, (int)Shapes.LargeTriangleAABBMesh] = DetectCollisionLargeTriangleAABBMesh;
        table[(int)Shapes.LargeTriangleAABBMesh, (int)Shapes.Sphere] = DetectCollisionLargeTriangleAABBMesh;
        detect_collision_funcs_ = table;
        return true;
    }

    public void Dispose() => detect_collision_funcs_ = null;

    public TDetectCollisionFunc GetDetectCollisionFunc(Shapes shape_a, Shapes shape_b) =>
        detect_collision_funcs_![(int)shape_a, (int)shape_b];

    public static void DetectCollisionDummy(
        ContactManifold contact,
        Shape shape_a, Vector3 world_transform_a, Vector3 linear_velocity_a,
        Shape shape_b, Vector3 world_transform_b, Vector3 linear_velocity_b,
        RigidState rigidstate_a, RigidState rigidstate_b)
    {
    }

    public static void DetectCollisionLargeTriangleAABBMesh(
        ContactManifold contact,
        Shape shape_a, Vector3 world_transform_a, Vector3 linear_velocity_a,
        Shape shape_b, Vector3 world_transform_b, Vector3 linear_velocity_b,
        RigidState rigidstate_a, RigidState rigidstate_b)
    {
        // Position, way and mask come from whichever side is the sphere. The transform and
        // velocity of the mesh are not read, so its triangles must already stand in world
        // coordinates.
        if (shape_a is LargeTriangleAABBMesh first)
            ContactLargeTriangleAABBMesh.Detect(first, (Sphere)shape_b, world_transform_b, linear_velocity_b, rigidstate_b.Mask, contact);
        else if (shape_b is LargeTriangleAABBMesh second)
            ContactLargeTriangleAABBMesh.Detect(second, (Sphere)shape_a, world_transform_a, linear_velocity_a, rigidstate_a.Mask, contact);
    }
}
