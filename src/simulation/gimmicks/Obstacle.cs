using kx.core.math;
using kx.physics.baselevel.collision;
using rna.ingame.database.gimmick;
using rna.tessarunvald.level;
using rna.tessarunvald.simulation;
using PhysicalStates = rna.tessarunvald.simulation.Ball.PhysicalStates;
using Record = rna.tessarunvald.simulation.Obstacle;
using Row = rna.ingame.database.gimmick.Obstacle;
using States = rna.tessarunvald.simulation.Obstacle.States;
using Tests = rna.tessarunvald.simulation.Obstacle.Tests;

namespace com.tessarunvald.simulation;

/// <summary>
/// The obstacles of the course: where they stand, who touches them and where they push. An obstacle index is a slot, and the first
/// that fits wins. The course itself speaks of tile points.
/// </summary>
public class Obstacle : COM
{
    /// <summary>Only these kinds act on a ball that touches them.</summary>
    const ObstacleTypes kTested =
        ObstacleTypes.ExternalVelocity | ObstacleTypes.ForceVelocity | ObstacleTypes.ForcePhysical | ObstacleTypes.ChangeOfDirection |
        ObstacleTypes.Warp | ObstacleTypes.Damage | ObstacleTypes.ForceCharacterOrientation | ObstacleTypes.CancelSpinGround |
        ObstacleTypes.CancelAbility | ObstacleTypes.MeshCollision | ObstacleTypes.Bumper | ObstacleTypes.ContactGround |
        ObstacleTypes.PassingOfLine | ObstacleTypes.ActingToMovingPoint | ObstacleTypes.BreakDown |
        ObstacleTypes.WithoutCharacterDirectionToActivate | ObstacleTypes.CancelSpinBound;

    const double kRayLength = 10000;
    const double kLineTolerance = 0.001;

    Record[] obstacles_ = [];
    /// <summary>No slot from here on is in use.</summary>
    int end_;
    PhysicsWorld? simulation_physics_world_;

    /// <summary>With the tile point.</summary>
    public event Action<int>? DestroyEvent;

    // Placing.

    public bool AddObstacle(int tile_point_index, uint obstacle_id, Vector3 world_position, Vector3 front, Vector3 up, int stage_scale)
    {
        if (!IsInitialized()) return false;
        for (var i = 0; i < obstacles_.Length; i++)
        {
            if (!obstacles_[i].use)
            {
                end_ = System.Math.Max(end_, i + 1);
                return Attach(ref obstacles_[i], tile_point_index, obstacle_id, world_position, front, up, stage_scale);
            }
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
            Vector3 half = front * obstacle.half_size_for_in, a = world_position + half, b = world_position - half;
            obstacle.shape_triangles =
                [new() { p0 = a, p1 = b, p2 = b + Vector3.up }, new() { p0 = a, p1 = a + Vector3.up, p2 = b + Vector3.up }];
        }
        if ((row.type & ObstacleTypes.MeshCollision) != 0) AddWall(ref obstacle);
        row.GetEffect((uint)gameplay_parameter.level.motif.GetValue(), out obstacle.effect);
        return true;
    }

    /// <summary>It stands on its base and is turned with the obstacle; the bounds round it are not turned.</summary>
    static void MakeBox(Vector3 size, double yaw, out Vector3 half, out Vector3 min, out Vector3 max, out GroundTest ground)
    {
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
    static readonly ushort[] kWallTriangles =
        [.. Enumerable.Range(0, 6).SelectMany(face => new[] { 0, 1, 2, 0, 2, 3 }.Select(corner => (ushort)(4 * face + corner)))];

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

    void Detach(ref Record obstacle)
    {
        obstacle.use = false;
        if (obstacle.rigidbody_id != PhysicsWorld.kInvalidRigidBodyID) simulation_physics_world_!.RemoveShape(obstacle.rigidbody_id);
        obstacle.rigidbody_id = PhysicsWorld.kInvalidRigidBodyID;
    }

    // Touching.

    /// <param name="prev_contact_obstacle_index">Touched in the step before. The ball leaves it only with its outer box.</param>
    /// <param name="user_ground_point">Where the ball touches the ground.</param>
    /// <param name="effect_test_index">An obstacle that does something to itself when a ball comes near.</param>
    public bool Test(
        int prev_contact_obstacle_index, Vector3 center, double radius, Attributes user_contact_map_attribute, PhysicalStates user_physical_state,
        Vector3 user_ground_point, Vector3 timestep_user_velocity, out int test_index, out int test_tile_point_index,
        out int effect_test_index, out int effect_test_tile_point_index, out Vector3 after_contact_point)
    {
        (test_index, test_tile_point_index, effect_test_index, effect_test_tile_point_index) = (-1, -1, -1, -1);
        after_contact_point = Vector3.zero;
        if (!IsInitialized()) return false;
        var on_ground = (user_contact_map_attribute & Attributes.Ground) != 0;
        var in_air = (user_physical_state & PhysicalStates.Air) != 0;

        for (var i = (uint)prev_contact_obstacle_index < (uint)end_ ? -1 : 0; i < end_; i++)
        {
            var index = i < 0 ? prev_contact_obstacle_index : i;
            ref readonly var obstacle = ref obstacles_[index];
            if (!obstacle.use || (obstacle.rna_obstacle!.type & kTested) == 0 && obstacle.effect == ObstacleEffects.Unknown) continue;
            if (obstacle.effect != ObstacleEffects.Unknown && (obstacle.state & States.Destroy) == 0 &&
                Touches(obstacle, obstacle.min_for_out, obstacle.max_for_out, center, radius))
            {
                (effect_test_index, effect_test_tile_point_index) = (index, obstacle.tile_point_index);
                continue;
            }
            if ((obstacle.state & (States.Idle | States.Destroy)) != States.Idle) continue;
            if (!(i < 0 ? Touches(obstacle, obstacle.min_for_out, obstacle.max_for_out, center, radius)
                : Touches(obstacle, obstacle.min_for_in, obstacle.max_for_in, center, radius))) continue;
            var hit = obstacle.test switch
            {
                Tests.Ground => on_ground && obstacle.ground_for_in.Contains(user_ground_point - obstacle.position),
                Tests.PassingOfLine => TestLine(obstacle, center, timestep_user_velocity, on_ground, in_air, user_ground_point, out after_contact_point),
                _ => true,
            };
            if (!hit) continue;
            (test_index, test_tile_point_index) = (index, obstacle.tile_point_index);
            return true;
        }
        return false;
    }

    static bool Touches(in Record obstacle, Vector3 min, Vector3 max, Vector3 center, double radius) =>
        TestSphereAABB.Test(obstacle.position + min, obstacle.position + max, center, radius);

    static bool TestLine(
        in Record obstacle, Vector3 center, Vector3 way, bool on_ground, bool in_air, Vector3 ground_point, out Vector3 after_contact_point)
    {
        after_contact_point = Vector3.zero;
        if (Crosses(obstacle, center, way, out var t))
        {
            after_contact_point = center + way * t;
            return true;
        }
        var hit = on_ground && obstacle.ground_for_in.Contains(ground_point - obstacle.position);
        var to_line = obstacle.position - center;
        if (to_line.SafeNormalize())
        {
            // Positive away from the line, negative towards it.
            var speed = Vector3.Dot(way, Vector3.Dot(to_line, obstacle.right) < 0 ? obstacle.right : -obstacle.right);
            if (speed > 0 || Scalar.Abs(speed) <= kLineTolerance)
            {
                if (in_air) hit = obstacle.ground_for_in.Contains(center - obstacle.position);
            }
            else hit = hit && way.SafeNormalize() && !Crosses(obstacle, center, way * kRayLength, out _);
        }
        if (hit) after_contact_point = center;
        return hit;
    }

    static bool Crosses(in Record obstacle, Vector3 start, Vector3 way, out double t)
    {
        t = 0;
        Vector3 normal = default;
        foreach (ref readonly var triangle in obstacle.shape_triangles.AsSpan())
            if (IntersectRayTriangle.Intersect(start, way, triangle, ref t, ref normal)) return true;
        return false;
    }

    // Pushing.

    public bool GetVelocity(
        int obstacle_index, Vector3 position, Vector3 user_horizontal_direction, Vector3 user_horizontal_velocity, out Vector3 velocity)
    {
        velocity = Vector3.zero;
        if (!GetObstacleDNA(obstacle_index, out var row)) return false;
        GetDirections(obstacles_[obstacle_index], position, user_horizontal_direction, out var horizontal, out var vertical);
        if (!GetFaceVelocity(row, horizontal, user_horizontal_direction, user_horizontal_velocity, out velocity))
            velocity = horizontal * row.horizontal_power + vertical * row.vertical_power;
        return true;
    }

    /// <summary>The velocity turned towards the direction of the obstacle, at most by its speed of turning.</summary>
    public bool GetChangeOfDirection(
        int obstacle_index, Vector3 position, Vector3 horizontal_direction_for_user, Vector3 velocity, Vector3 horizontal_velocity_for_user,
        out Vector3 change_of_direction)
    {
        change_of_direction = Vector3.zero;
        if (!GetObstacleDNA(obstacle_index, out var row)) return false;
        GetDirections(obstacles_[obstacle_index], position, horizontal_direction_for_user, out var horizontal, out var vertical);
        if (GetFaceVelocity(row, horizontal, horizontal_direction_for_user, horizontal_velocity_for_user, out var face))
        {
            change_of_direction = velocity + face;
            return true;
        }

        var across = velocity - vertical * Vector3.Dot(vertical, velocity);
        if (!across.SafeNormalize())
        {
            across = horizontal + vertical;
            if (!across.SafeNormalize()) across = Vector3.front;
        }
        var cosine = Vector3.Dot(across, horizontal);
        Scalar.Clamp(-1, 1, ref cosine);
        double limit = Scalar.Radians(row.rotate_speed), angle = Scalar.Acos(cosine);
        var turn = Scalar.Abs(limit) > Scalar.Abs(angle) ? angle : limit;
        Vector3.Cross(vertical, horizontal, out var side);
        Matrix44.RotateAxis(vertical, Vector3.Dot(across, side) > 0 ? -turn : turn, out var rotation);
        Matrix44.ApplyRotation(rotation, velocity, out change_of_direction);
        return true;
    }

    static void GetDirections(in Record obstacle, Vector3 position, Vector3 user_direction, out Vector3 horizontal, out Vector3 vertical)
    {
        var directions = obstacle.rna_obstacle!.velocity_direction;
        horizontal = Vector3.zero;
        vertical = obstacle.up;
        if (Has(ObstacleVelocityDirections.Right)) horizontal += obstacle.right;
        if (Has(ObstacleVelocityDirections.Left)) horizontal -= obstacle.right;
        if (Has(ObstacleVelocityDirections.Front)) horizontal += obstacle.front;
        if (Has(ObstacleVelocityDirections.Back)) horizontal -= obstacle.front;
        if (Has(ObstacleVelocityDirections.Up)) vertical += obstacle.up;
        if (Has(ObstacleVelocityDirections.Rotation))
        {
            var away = position - obstacle.position;
            away.y = 0;
            if (!away.SafeNormalize()) away = Vector3.front;
            Vector3.Cross(away, Vector3.up, out var tangent);
            horizontal = TurnTowards(user_direction, tangent, obstacle.rna_obstacle.rotate_speed / 360.0);
        }
        if (Has(ObstacleVelocityDirections.UserDirection)) horizontal += user_direction;
        if (Has(ObstacleVelocityDirections.Center))
        {
            var away = position - obstacle.position;
            if (away.SafeNormalize()) horizontal += away;
        }
        if (!horizontal.SafeNormalize()) horizontal = Vector3.front;
        if (!vertical.SafeNormalize()) vertical = Vector3.up;

        bool Has(ObstacleVelocityDirections any) => (directions & any) != 0;
    }

    /// <summary>A part of the way between two directions. Between parallel ones there is none: then it is the second.</summary>
    static Vector3 TurnTowards(Vector3 start, Vector3 end, double part)
    {
        if (!start.SafeNormalize() || !end.SafeNormalize()) return end;
        var cosine = Vector3.Dot(start, end);
        Scalar.Clamp(-1, 1, ref cosine);
        var angle = Scalar.Acos(cosine);
        var sine = Scalar.Sin(angle);
        return sine < Scalar.kEpsilon ? end : (start * Scalar.Sin((1 - part) * angle) + end * Scalar.Sin(part * angle)) / sine;
    }

    /// <summary>For a ball that runs straight against the push.</summary>
    static bool GetFaceVelocity(Row row, Vector3 horizontal, Vector3 user_direction, Vector3 user_velocity, out Vector3 velocity)
    {
        velocity = user_velocity * row.face_velocity_power;
        return (row.type & ObstacleTypes.FaceVelocity) != 0 && Scalar.FuzzyEqual(Vector3.Dot(user_direction, horizontal), -1, Scalar.kEpsilon);
    }

    /// <summary>The exit is the first other warp of the same kind.</summary>
    public bool GetWarpPosition(int warp_index, out int warp_obstacle_index, out Vector3 warp_position)
    {
        (warp_obstacle_index, warp_position) = (-1, Vector3.zero);
        if (!GetObstacleDNA(warp_index, out var entrance)) return false;
        for (var i = 0; i < end_; i++)
        {
            ref readonly var exit = ref obstacles_[i];
            if (i == warp_index || !exit.use || (exit.state & States.Idle) == 0) continue;
            var row = exit.rna_obstacle!;
            if (row.id != entrance.id || (row.type & ObstacleTypes.Warp) == 0 || row.type != entrance.type) continue;
            (warp_obstacle_index, warp_position) = (i, exit.position);
            return true;
        }
        return false;
    }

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

    /// <summary>Null, and true, for a tile without one.</summary>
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
        OmitWall(obstacle, true);
        DestroyEvent?.Invoke(obstacle.tile_point_index);
        return true;
    }

    public bool NotifyDestroyEffect(int obstacle_index)
    {
        if (!IsInitialized()) return false;
        if (obstacles_[obstacle_index].effect == ObstacleEffects.Broken) obstacles_[obstacle_index].state |= States.Destroy;
        return true;
    }

    public bool IsDestroyObstacle(int tile_point_index, out bool destroy)
    {
        destroy = Find(tile_point_index, out var index) && (obstacles_[index].state & States.Destroy) != 0;
        return index >= 0;
    }

    /// <summary>The row of the first obstacle that a line from the ball meets.</summary>
    public bool TestHintObstacles(Vector3 position, Vector3 direction, out uint test_obstacle_id)
    {
        test_obstacle_id = rna.UniqueObject.kInvalidID;
        double t = 0;
        Vector3 point = default;
        foreach (ref readonly var obstacle in obstacles_.AsSpan(0, end_))
        {
            if (!obstacle.use || !IntersectRaySphere.Detect(position, direction * kRayLength, obstacle.position, 1, ref t, ref point)) continue;
            test_obstacle_id = obstacle.rna_obstacle!.id;
            return true;
        }
        return false;
    }

    public bool CreateObstacleBinary(out int obstacle_count, out byte[][]? binary)
    {
        (obstacle_count, binary) = (0, null);
        if (!IsInitialized() || obstacles_.Length == 0) return false;
        binary = new byte[obstacles_.Length][];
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
        Record[] read = [.. obstacles_];
        for (var i = 0; i < read.Length; i++)
            if (!Record.FromBinary(snapshots[i], ref read[i])) return false;
        obstacles_ = read;
        return true;
    }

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
        index = Array.FindIndex(obstacles_, obstacle => obstacle.use && obstacle.tile_point_index == tile_point_index);
        return index >= 0;
    }

    protected override bool SetupPhase() => AddPhase(PhaseCategories.Initialize, InitializePhase);

    protected override void Shutdown()
    {
        DestroyEvent = null;
        (obstacles_, end_) = ([], 0);
        simulation_physics_world_ = null;
    }

    bool InitializePhase(double time_step, out bool completed)
    {
        completed = coms.TryGet(COMs.SimulationPhysicsWorld, out simulation_physics_world_) && simulation_physics_world_.IsInitialized();
        if (completed) obstacles_ = new Record[gameplay_parameter.level.capacity_obstacle];
        return true;
    }
}
