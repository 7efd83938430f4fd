using com.tessarunvald.level.collision;
using kx.core.math;

namespace com.tessarunvald.simulation;

/// <summary>The ground of the course as a body of the physics.</summary>
public class Level : COM
{
    const double kRayLength = 1000;

    PhysicsWorld? physics_world_;
    int rigidbody_id_ = PhysicsWorld.kInvalidRigidBodyID;
    /// <summary>Collision data that came before the body was there.</summary>
    byte[]? update_land_collision_binary_;
    (int Count, List<Triangle>?[] Triangles)? edited_;

    public event Action? UpdateLevelCollisionEvent;

    public bool NotifyUpdateLandCollisionWithBinary(byte[]? binary)
    {
        if (binary == null) return false;
        if (IsInitialized()) Rebuild(binary);
        else update_land_collision_binary_ = binary;
        return true;
    }

    /// <summary>Takes the triangles of an editor. One edit sends several; the body is rebuilt when it is next needed.</summary>
    public bool UpdateCollision(int triangles_count, List<Triangle>?[]? triangles)
    {
        if (triangles == null || !IsInitialized()) return false;
        edited_ = (triangles_count, triangles);
        return true;
    }

    /// <summary>Brings the body up to the latest edit. Its triangles are rounded as in a file: a shot must go the same way in play.</summary>
    public void ApplyEdit()
    {
        if (edited_ is not var (count, triangles)) return;
        edited_ = null;
        Rebuild(count, Array.ConvertAll(triangles, list => list?.ConvertAll(ToSingle)));
    }

    /// <summary>
    /// The first point of the ground on the way from the start to 1000 times the direction. <paramref name="contact_variable"/> is its
    /// place on that way, from 0 to 1.
    /// </summary>
    public bool IntersectRayToLand(
        Vector3 ray_start, Vector3 ray_direction, out double contact_variable, out Vector3 contact_point, out Vector3 contact_normal)
    {
        ApplyEdit();
        contact_variable = 0;
        contact_point = Vector3.zero;
        contact_normal = Vector3.up;
        return IsInitialized() && physics_world_?.world is { } world && world.DetectSegment(
            rigidbody_id_, ray_start, ray_start + ray_direction * kRayLength, ref contact_variable, ref contact_point, ref contact_normal,
            between: true);
    }

    /// <summary>Whether a place is above a tile. It is false beside the course, and everywhere in the editor.</summary>
    public bool CheckOverGround(Vector3 position, out bool over_ground)
    {
        over_ground = false;
        // A ball that flies off the grid must go on falling, so what the preview cannot answer is no failure.
        if (IsInitialized() && coms.TryGet<level.Preview>(COMs.LevelPreview, out var preview)) preview.CheckOverGround(position, out over_ground);
        return IsInitialized();
    }

    protected override bool SetupPhase() =>
        AddPhase(PhaseCategories.Initialize, WaitInitializationPhase) && AddPhase(PhaseCategories.Initialize, CreatePhysicalPhase);

    protected override void Shutdown()
    {
        UpdateLevelCollisionEvent = null;
        physics_world_ = null;
        rigidbody_id_ = PhysicsWorld.kInvalidRigidBodyID;
        update_land_collision_binary_ = null;
        edited_ = null;
    }

    bool WaitInitializationPhase(double time_step, out bool completed)
    {
        completed = coms.TryGet(COMs.SimulationPhysicsWorld, out physics_world_) && physics_world_.IsInitialized();
        return true;
    }

    bool CreatePhysicalPhase(double time_step, out bool completed)
    {
        // One triangle keeps the place of the course until its own ones come.
        completed = physics_world_!.AddShapeWithLargeMesh(
            [0, 0, 0, 1, 0, 0, 1, 0, 1], 9, [0, 1, 2], 3, [0], 1, Matrix44.identity, true, out rigidbody_id_, PhysicsWorld.Roles.Course);
        if (completed && update_land_collision_binary_ is { } binary) Rebuild(binary);
        update_land_collision_binary_ = null;
        return completed;
    }

    void Rebuild(byte[] binary)
    {
        if (new level.CollisionImporter().CreateTriangleList(binary, out var triangles)) Rebuild(triangles!.Count, [triangles]);
    }

    void Rebuild(int count, List<Triangle>?[] triangles)
    {
        if (physics_world_!.RecreateShapeWithLargeMesh(rigidbody_id_, count, triangles, Matrix44.identity)) UpdateLevelCollisionEvent?.Invoke();
    }

    static Triangle ToSingle(Triangle triangle)
    {
        triangle.p0 = Math.ToSingle(triangle.p0);
        triangle.p1 = Math.ToSingle(triangle.p1);
        triangle.p2 = Math.ToSingle(triangle.p2);
        triangle.m = Math.ToSingle(triangle.m);
        triangle.n = Math.ToSingle(triangle.n);
        triangle.d = (float)triangle.d;
        return triangle;
    }
}
