/*
 * Keeps the course's obstacles in an array of slots, from placing through breaking to a resumed
 * game. InitializePhase waits for the physics world and makes the slots; after that AddObstacle
 * fills one through Attach, which works out the boxes, line or wall that later questions use. A
 * broken obstacle keeps its slot: NotifyDestroy sets its Destroy flag and omits its wall, and
 * InitialState undoes both. Callers name an obstacle by slot index or by tile point, which Find
 * turns into a slot.
 */
using kx.core.math;
using kx.physics.baselevel.collision;
using rna.ingame.database.gimmick;
using rna.tessarunvald.level;
using rna.tessarunvald.simulation;
using Record = rna.tessarunvald.simulation.Obstacle;
using Row = rna.ingame.database.gimmick.Obstacle;
using States = rna.tessarunvald.simulation.Obstacle.States;
using Tests = rna.tessarunvald.simulation.Obstacle.Tests;

namespace com.tessarunvald.simulation;

/// <summary>
/// The obstacles of the course: where they stand, who touches them and where they push. An obstacle index is a slot, and the first
/// that fits wins. The course itself speaks of tile points.
/// </summary>
public partial class Obstacle : COM
{
    /// <summary>
    /// Stretches a direction of length 1 into a long ray, for asking where a line leads rather than
    /// where one step ends.
    /// </summary>
    const double kRayLength = 10000;

    /// <summary>
    /// Its length is the level's capacity. Records are not moved between slots, so removing one
    /// obstacle leaves the indices of the others valid.
    /// </summary>
    Record[] obstacles_ = [];
    /// <summary>No slot from here on is in use.</summary>
    int end_;
    PhysicsWorld? simulation_physics_world_;

    /// <summary>Raised with the tile point of the obstacle that was destroyed.</summary>
    public event Action<int>? DestroyEvent;

    // Placing.

    public bool AddObstacle(int tile_point_index, uint obstacle_id, Vector3 world_position, Vector3 front, Vector3 up, int stage_scale)
    {
        if (!IsInitialized()) return false;
        for (var i = 0; i < obstacles_.Length; i++)
        {
            if (!obstacles_[i].use)
            {
                // Lowered just by Clear and Shutdown. With slots 0 to 2 filled and 1 removed, the
                // next obstacle goes into slot 1 and end_ stays 3, so loops up to end_ have to
                // check use.
                end_ = System.Math.Max(end_, i + 1);
                return Attach(ref obstacles_[i], tile_point_index, obstacle_id, world_position, front, up, stage_scale);
            }
            // Refuses a tile point that it meets before the first free slot. A full array ends in
            // false too.
            if (obstacles_[i].tile_point_index == tile_point_index) return false;
        }
        return false;
    }

    public bool RemoveObstacle(int tile_point_index)
    {
        if (!Find(tile_point_index, out var index)) return false;
        Detach(ref obstacles_[index]);
        return true;
    }

    public bool Clear()
    {
        foreach (ref var obstacle in obstacles_.AsSpan())
            if (obstacle.use) Detach(ref obstacle);
        end_ = 0;
        return IsInitialized();
    }

    bool Attach(
        ref Record obstacle, int tile_point_index, uint obstacle_id, Vector3 world_position, Vector3 front, Vector3 up, int stage_scale)
    {
        // Wipes the slot first, so that an unknown obstacle_id leaves it free, without the former
        // row or wall id.
        obstacle = new() { rigidbody_id = PhysicsWorld.kInvalidRigidBodyID };
        if (gameplay_parameter.database.obstacle?.table is not { } table || !table.TryGetValue(obstacle_id, out var row)) return false;
        Vector3.Cross(up, front, out var right);
        Math.DirectionToOrientation(front, out var orientation);
        obstacle = new()
        {
            use = true, tile_point_index = tile_point_index, state = States.Idle, position = world_position,
            right = right, up = up, front = front, orientation = orientation, stage_scale = stage_scale, scale = new(stage_scale),
            rigidbody_id = PhysicsWorld.kInvalidRigidBodyID, rna_obstacle = row,
            test = (row.type & ObstacleTypes.PassingOfLine) != 0 ? Tests.PassingOfLine
                : (row.type & ObstacleTypes.ContactGround) != 0 ? Tests.Ground : Tests.Aabb,
        };
        var yaw = Math.DirectionToRadians(front);
        MakeBox(row.aabb_size * obstacle.scale, yaw,
            out obstacle.half_size_for_in, out obstacle.min_for_in, out obstacle.max_for_in, out obstacle.ground_for_in);
        MakeBox(row.aabb_size_for_out * obstacle.scale, yaw,
            out obstacle.half_size_for_out, out obstacle.min_for_out, out obstacle.max_for_out, out obstacle.ground_for_out);
        if (obstacle.test == Tests.PassingOfLine)
        {
            // The product is taken per element: with front (0, 0, 1) and a half depth of 2, the
            // line runs from z - 2 to z + 2. The two triangles make an upright strip on it, 1 unit
            // high and in world coordinates, unlike the boxes.
            Vector3 half = front * obstacle.half_size_for_in, a = world_position + half, b = world_position - half;
            obstacle.shape_triangles =
                [new() { p0 = a, p1 = b, p2 = b + Vector3.up }, new() { p0 = a, p1 = a + Vector3.up, p2 = b + Vector3.up }];
        }
        if ((row.type & ObstacleTypes.MeshCollision) != 0) AddWall(ref obstacle);
        row.GetEffect((uint)gameplay_parameter.level.motif.GetValue(), out obstacle.effect);
        return true;
    }

    /// <summary>Makes the box of an obstacle. It stands on its base and is turned with the obstacle; the bounds round it are not turned.</summary>
    static void MakeBox(Vector3 size, double yaw, out Vector3 half, out Vector3 min, out Vector3 max, out GroundTest ground)
    {
        // The results are relative to the obstacle's position. A size of (2, 1, 2) turned by 45
        // degrees gives bounds of about -1.414 to 1.414 in x and z. The height has to be set
        // apart, to the full 1, because the four corners lie on the base.
        half = size * 0.5;
        Math.Turn(new(-half.x, 0, -half.z), yaw, out var a);
        Math.Turn(new(half.x, 0, -half.z), yaw, out var b);
        Math.Turn(new(half.x, 0, half.z), yaw, out var c);
        Math.Turn(new(-half.x, 0, half.z), yaw, out var d);
        ground = new(a, b, c, d);
        ground.GetBounds(out min, out max);
        max.y = size.y;
    }

    // A breakable wall is half a unit wide and deep and stands on its base. Its faces, in turn, with four corners each.
    const double kWallHeight = 1.065f;
    static readonly double[] kWallVertices =
    [
        .25, 0, .25, .25, 1, .25, -.25, 1, .25, -.25, 0, .25,
        .25, 1, .25, .25, 1, -.25, -.25, 1, -.25, -.25, 1, .25,
        .25, 1, -.25, .25, 0, -.25, -.25, 0, -.25, -.25, 1, -.25,
        .25, 0, -.25, .25, 0, .25, -.25, 0, .25, -.25, 0, -.25,
        -.25, 0, .25, -.25, 1, .25, -.25, 1, -.25, -.25, 0, -.25,
        .25, 0, -.25, .25, 1, -.25, .25, 1, .25, .25, 0, .25,
    ];
    /// <summary>
    /// Cuts each face into two triangles along a diagonal: face 1 has the corners 4 to 7 and gives
    /// 4, 5, 6 and 4, 6, 7.
    /// </summary>
    static readonly ushort[] kWallTriangles =
        [.. Enumerable.Range(0, 6).SelectMany(face => new[] { 0, 1, 2, 0, 2, 3 }.Select(corner => (ushort)(4 * face + corner)))];

    /// <summary>
    /// The corners are put into world coordinates here, hence the identity matrix. Front plays no
    /// part: the wall stands along the world's axes, and its square base is the same after a
    /// quarter turn. With a stage_scale of 2 and a position at height 0, it reaches up to 2.13.
    /// </summary>
    void AddWall(ref Record obstacle)
    {
        var vertices = new double[kWallVertices.Length];
        for (var i = 0; i < vertices.Length; i += 3)
        {
            vertices[i] = obstacle.stage_scale * kWallVertices[i] + obstacle.position.x;
            vertices[i + 1] = obstacle.stage_scale * (kWallVertices[i + 1] * kWallHeight) + obstacle.position.y;
            vertices[i + 2] = obstacle.stage_scale * kWallVertices[i + 2] + obstacle.position.z;
        }
        var attributes = new int[kWallTriangles.Length / 3];
        Array.Fill(attributes, (int)Attributes.BrittleWall);
        simulation_physics_world_!.AddShapeWithLargeMesh(
            vertices, vertices.Length, kWallTriangles, kWallTriangles.Length, attributes, attributes.Length, Matrix44.identity, false,
            out obstacle.rigidbody_id, PhysicsWorld.Roles.Wall);
    }

    /// <summary>
    /// Frees the slot for AddObstacle. The wall is taken out of the physics world, not just omitted
    /// as in NotifyDestroy, and its id is reset so that it is not removed twice.
    /// </summary>
    void Detach(ref Record obstacle)
    {
        obstacle.use = false;
        if (obstacle.rigidbody_id != PhysicsWorld.kInvalidRigidBodyID) simulation_physics_world_!.RemoveShape(obstacle.rigidbody_id);
        obstacle.rigidbody_id = PhysicsWorld.kInvalidRigidBodyID;
    }

    // Questions.

    /// <summary>Finds the exit of a warp: the first other warp of the same kind.</summary>
    public bool GetWarpPosition(int warp_index, out int warp_obstacle_index, out Vector3 warp_position)
    {
        warp_obstacle_index = -1;
        warp_position = Vector3.zero;
        if (!GetObstacleDNA(warp_index, out var entrance)) return false;
        // With like warps in slots 2, 5 and 7, the one in 2 leads to 5, and those in 5 and 7 lead
        // to 2. Both id and type must match; without a partner the answer is false and -1.
        for (var i = 0; i < end_; i++)
        {
            ref readonly var exit = ref obstacles_[i];
            if (i == warp_index || !exit.use || (exit.state & States.Idle) == 0) continue;
            var row = exit.rna_obstacle!;
            if (row.id != entrance.id || (row.type & ObstacleTypes.Warp) == 0 || row.type != entrance.type) continue;
            warp_obstacle_index = i;
            warp_position = exit.position;
            return true;
        }
        return false;
    }

    /// <summary>
    /// The index must lie within the slots: once initialised, -1 throws. The same holds for
    /// GetOrientation.
    /// </summary>
    public bool GetPosition(int obstacle_index, out Vector3 position)
    {
        position = IsInitialized() ? obstacles_[obstacle_index].position : Vector3.zero;
        return IsInitialized();
    }

    public bool GetOrientation(int obstacle_index, out Quat orientation)
    {
        orientation = IsInitialized() ? obstacles_[obstacle_index].orientation : Quat.identity;
        return IsInitialized();
    }

    /// <summary>
    /// The cast to uint turns -1 into a huge number, so one comparison covers both ends. True means
    /// that the slot has a row, not that it is in use, as Detach leaves the row in place.
    /// </summary>
    public bool GetObstacleDNA(int obstacle_index, [NotNullWhen(true)] out Row? obstacle)
    {
        obstacle = IsInitialized() && (uint)obstacle_index < (uint)obstacles_.Length ? obstacles_[obstacle_index].rna_obstacle : null;
        return obstacle != null;
    }

    public bool GetTilePointIndex(int obstacle_index, out int tile_point_index)
    {
        var found = IsInitialized() && (uint)obstacle_index < (uint)obstacles_.Length;
        tile_point_index = found ? obstacles_[obstacle_index].tile_point_index : -1;
        return found;
    }

    public bool GetObstacleTilePointIndex(int obstacle_index, out int tile_point_index) => GetTilePointIndex(obstacle_index, out tile_point_index);

    /// <summary>The row of the obstacle on a tile. For a tile without one it is null, but the result true.</summary>
    public bool GetObstacleRNA(int tile_point_index, out Row? rna_obstacle)
    {
        rna_obstacle = Find(tile_point_index, out var index) ? obstacles_[index].rna_obstacle : null;
        return IsInitialized();
    }

    // Breaking.

    public bool NotifyDestroy(int obstacle_index)
    {
        if (!IsInitialized()) return false;
        ref var obstacle = ref obstacles_[obstacle_index];
        obstacle.state |= States.Destroy;
        // The wall is omitted, not removed, so InitialState can bring it back. The event comes
        // last, so a listener that asks IsDestroyObstacle already gets the new state.
        OmitWall(obstacle, true);
        DestroyEvent?.Invoke(obstacle.tile_point_index);
        return true;
    }

    public bool NotifyDestroyEffect(int obstacle_index)
    {
        if (!IsInitialized()) return false;
        // The flag alone takes the obstacle out of Test; the wall and DestroyEvent are left alone.
        if (obstacles_[obstacle_index].effect == ObstacleEffects.Broken) obstacles_[obstacle_index].state |= States.Destroy;
        return true;
    }

    /// <summary>
    /// The result tells whether an obstacle is on the tile; destroy is false when there is none.
    /// </summary>
    public bool IsDestroyObstacle(int tile_point_index, out bool destroy)
    {
        destroy = Find(tile_point_index, out var index) && (obstacles_[index].state & States.Destroy) != 0;
        return index >= 0;
    }

    /// <summary>The row of the standing obstacle at which a line from above points. Lines graze others on their way.</summary>
    public bool TestHintObstacles(Vector3 position, Vector3 direction, out uint test_obstacle_id)
    {
        test_obstacle_id = rna.UniqueObject.kInvalidID;
        double t = 0, nearest = double.PositiveInfinity;
        Vector3 point = default;
        foreach (ref readonly var obstacle in obstacles_.AsSpan(0, end_))
        {
            if (!obstacle.use || (obstacle.state & States.Destroy) != 0) continue;
            if (!IntersectRaySphere.Detect(position, direction * kRayLength, obstacle.position, 1, ref t, ref point)) continue;
            // The place where the line reaches the obstacle's own height. From height 10 with
            // direction (0.6, -0.8, 0) to an obstacle at height 2, the factor is -8 / -0.8 = 10,
            // so foot lies 6 units along x.
            var foot = position + direction * ((obstacle.position.y - position.y) / direction.y);
            var aside = Vector3.Distance(foot, obstacle.position);
            // Written with a negation so that NaN is skipped as well: a level direction divides by
            // zero, and the distance is then NaN or infinite. On a tie the lower slot stays.
            if (!(aside < nearest)) continue;
            nearest = aside;
            test_obstacle_id = obstacle.rna_obstacle!.id;
        }
        return test_obstacle_id != rna.UniqueObject.kInvalidID;
    }

    public bool CreateObstacleBinary(out int obstacle_count, out byte[][]? binary)
    {
        obstacle_count = 0;
        binary = null;
        if (!IsInitialized() || obstacles_.Length == 0) return false;
        binary = new byte[obstacles_.Length][];
        // Empty slots are written too, because InitialLatestTurnState refuses a number of
        // snapshots that differs from the number of slots.
        for (var i = 0; i < binary.Length; i++) obstacles_[i].ToBinary(Record.kVersion, out binary[i]);
        obstacle_count = binary.Length;
        return true;
    }

    public override bool InitialState()
    {
        foreach (ref var obstacle in obstacles_.AsSpan(0, end_))
        {
            if (!obstacle.use) continue;
            obstacle.state &= ~States.Destroy;
            OmitWall(obstacle, false);
        }
        return true;
    }

    public override bool InitialLatestTurnState()
    {
        if (gameplay_parameter.dna_rajoin?.latest_turn.obstacles is not { } snapshots || snapshots.Length != obstacles_.Length) return false;
        // Reads into a copy, so one bad snapshot leaves the present array in force. end_ is not
        // restored, so the obstacles must be placed before. The walls are left to
        // ResetLatestTurnState.
        Record[] read = [.. obstacles_];
        for (var i = 0; i < read.Length; i++)
            if (!Record.FromBinary(snapshots[i], ref read[i])) return false;
        obstacles_ = read;
        return true;
    }

    /// <summary>
    /// Carries the Destroy flags read by InitialLatestTurnState over to the walls, so it has to
    /// come after it. It does not bring back a wall that is already omitted.
    /// </summary>
    public override bool ResetLatestTurnState()
    {
        foreach (ref readonly var obstacle in obstacles_.AsSpan(0, end_))
            if (obstacle.use && (obstacle.state & States.Destroy) != 0) OmitWall(obstacle, true);
        return true;
    }

    void OmitWall(in Record obstacle, bool omit)
    {
        if (obstacle.rigidbody_id != PhysicsWorld.kInvalidRigidBodyID) simulation_physics_world_!.SetRigidStateOmit(obstacle.rigidbody_id, omit);
    }

    bool Find(int tile_point_index, out int index)
    {
        // use is checked because an emptied slot keeps its old tile point.
        index = Array.FindIndex(obstacles_, obstacle => obstacle.use && obstacle.tile_point_index == tile_point_index);
        return index >= 0;
    }

    protected override bool SetupPhase() => AddPhase(PhaseCategories.Initialize, InitializePhase);

    protected override void Shutdown()
    {
        DestroyEvent = null;
        obstacles_ = [];
        end_ = 0;
        simulation_physics_world_ = null;
    }

    /// <summary>
    /// completed stays false until the physics world is ready, since AddWall needs it, and the
    /// result is true while waiting as well. The new slots start with use false.
    /// </summary>
    bool InitializePhase(double time_step, out bool completed)
    {
        completed = coms.TryGet(COMs.SimulationPhysicsWorld, out simulation_physics_world_) && simulation_physics_world_.IsInitialized();
        if (completed) obstacles_ = new Record[gameplay_parameter.level.capacity_obstacle];
        return true;
    }
}
