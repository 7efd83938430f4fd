/*
 * Finds the obstacle that a ball touches in one step and works out what it does to the ball's
 * velocity. Test goes through the slots filled by AddObstacle and answers with a slot index, which
 * can then be handed to GetVelocity or GetChangeOfDirection. Both read the obstacle's row through
 * GetObstacleDNA, and share GetDirections for the axes of the push and GetFaceVelocity for a ball
 * that comes head-on. Nothing here changes a record.
 */
using kx.core.math;
using kx.physics.baselevel.collision;
using rna.ingame.database.gimmick;
using rna.tessarunvald.level;
using PhysicalStates = rna.tessarunvald.simulation.Ball.PhysicalStates;
using Record = rna.tessarunvald.simulation.Obstacle;
using Row = rna.ingame.database.gimmick.Obstacle;
using States = rna.tessarunvald.simulation.Obstacle.States;
using Tests = rna.tessarunvald.simulation.Obstacle.Tests;

namespace com.tessarunvald.simulation;

// Which obstacle a ball touches, and where that one pushes it.
public partial class Obstacle
{
    /// <summary>Only these kinds act on a ball that touches them.</summary>
    public const ObstacleTypes kTested =
        ObstacleTypes.ExternalVelocity | ObstacleTypes.ForceVelocity | ObstacleTypes.ForcePhysical | ObstacleTypes.ChangeOfDirection |
        ObstacleTypes.Warp | ObstacleTypes.Damage | ObstacleTypes.ForceCharacterOrientation | ObstacleTypes.CancelSpinGround |
        ObstacleTypes.CancelAbility | ObstacleTypes.MeshCollision | ObstacleTypes.Bumper | ObstacleTypes.ContactGround |
        ObstacleTypes.PassingOfLine | ObstacleTypes.ActingToMovingPoint | ObstacleTypes.BreakDown |
        ObstacleTypes.WithoutCharacterDirectionToActivate | ObstacleTypes.CancelSpinBound;

    /// <summary>
    /// Compared with the part of one step's way that lies across the line: -0.0005 still counts as
    /// running along it, -0.002 as running towards it.
    /// </summary>
    const double kLineTolerance = 0.001;

    /// <param name="prev_contact_obstacle_index">The obstacle touched in the step before. The ball leaves it only with its outer box.</param>
    /// <param name="user_ground_point">Where the ball touches the ground.</param>
    /// <param name="effect_test_index">An obstacle that does something to itself when a ball comes near.</param>
    public bool Test(
        int prev_contact_obstacle_index, Vector3 center, double radius, Attributes user_contact_map_attribute, PhysicalStates user_physical_state,
        Vector3 user_ground_point, Vector3 timestep_user_velocity, out int test_index, out int test_tile_point_index,
        out int effect_test_index, out int effect_test_tile_point_index, out Vector3 after_contact_point)
    {
        test_index = -1;
        test_tile_point_index = -1;
        effect_test_index = -1;
        effect_test_tile_point_index = -1;
        after_contact_point = Vector3.zero;
        if (!IsInitialized()) return false;
        var on_ground = (user_contact_map_attribute & Attributes.Ground) != 0;
        var in_air = (user_physical_state & PhysicalStates.Air) != 0;

        // Starts at -1 when the index of the step before is below end_, which gives that obstacle
        // a first turn with its outer box. For an index of -1 the cast to uint makes a huge
        // number, and the loop starts at 0. The same obstacle comes up again in its own slot, then
        // with its inner box.
        for (var i = (uint)prev_contact_obstacle_index < (uint)end_ ? -1 : 0; i < end_; i++)
        {
            var index = i < 0 ? prev_contact_obstacle_index : i;
            ref readonly var obstacle = ref obstacles_[index];
            if (!obstacle.use || (obstacle.rna_obstacle!.type & kTested) == 0 && obstacle.effect == ObstacleEffects.Unknown) continue;
            // An obstacle with an effect is no contact while the ball is inside its outer box. The
            // search goes on, so a later one replaces an earlier one, and the effect index can be
            // set even when the method returns false.
            if (obstacle.effect != ObstacleEffects.Unknown && (obstacle.state & States.Destroy) == 0 &&
                Touches(obstacle, obstacle.min_for_out, obstacle.max_for_out, center, radius))
            {
                effect_test_index = index;
                effect_test_tile_point_index = obstacle.tile_point_index;
                continue;
            }
            // Idle must be set and Destroy must not: NotifyDestroy adds Destroy and leaves Idle as
            // it is.
            if ((obstacle.state & (States.Idle | States.Destroy)) != States.Idle) continue;
            if (!(i < 0 ? Touches(obstacle, obstacle.min_for_out, obstacle.max_for_out, center, radius)
                : Touches(obstacle, obstacle.min_for_in, obstacle.max_for_in, center, radius))) continue;
            // Touching the box is enough for Tests.Aabb. The other two look closer, with points
            // made relative to the obstacle because ground_for_in is kept round the origin.
            var hit = obstacle.test switch
            {
                Tests.Ground => on_ground && obstacle.ground_for_in.Contains(user_ground_point - obstacle.position),
                Tests.PassingOfLine =>
                    TestLine(obstacle, center, timestep_user_velocity, on_ground, in_air, user_ground_point, out after_contact_point),
                _ => true,
            };
            if (!hit) continue;
            test_index = index;
            test_tile_point_index = obstacle.tile_point_index;
            return true;
        }
        return false;
    }

    static bool Touches(in Record obstacle, Vector3 min, Vector3 max, Vector3 center, double radius) =>
        TestSphereAABB.Test(obstacle.position + min, obstacle.position + max, center, radius);

    /// <summary>
    /// Looks first for a crossing of the line within this step, which gives the exact point.
    /// Without one, the ball can still touch by being over the obstacle's ground area, and the
    /// point is then its own centre. On a miss the point stays zero.
    /// </summary>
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
            // The speed away from the line; negative towards it.
            var speed = Vector3.Dot(way, Vector3.Dot(to_line, obstacle.right) < 0 ? obstacle.right : -obstacle.right);
            // Moving away from the line or along it, a ball in the air is judged by its centre,
            // and one on the ground keeps the answer from its ground point. Moving towards it, a
            // ball on the ground area touches if its way, drawn out by kRayLength, misses the
            // line; otherwise the contact waits for the crossing.
            if (speed > 0 || Scalar.Abs(speed) <= kLineTolerance)
            {
                if (in_air) hit = obstacle.ground_for_in.Contains(center - obstacle.position);
            }
            else hit = hit && way.SafeNormalize() && !Crosses(obstacle, center, way * kRayLength, out _);
        }
        if (hit) after_contact_point = center;
        return hit;
    }

    /// <summary>
    /// Both triangles lie in one plane, so whichever is hit first gives the same t, counted in
    /// lengths of way.
    /// </summary>
    static bool Crosses(in Record obstacle, Vector3 start, Vector3 way, out double t)
    {
        t = 0;
        Vector3 normal = default;
        foreach (ref readonly var triangle in obstacle.shape_triangles.AsSpan())
            if (IntersectRayTriangle.Intersect(start, way, triangle, ref t, ref normal)) return true;
        return false;
    }

    /// <summary>
    /// A ball that runs head-on into the push gets its own horizontal velocity times
    /// face_velocity_power instead of the obstacle's push. False, with a zero velocity, when the
    /// slot has no row.
    /// </summary>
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

        // The angle is measured at right angles to vertical. If nothing of the velocity is left
        // there, the fallback keeps the numbers finite, and the turn round vertical leaves the
        // velocity as it was.
        var across = velocity - vertical * Vector3.Dot(vertical, velocity);
        if (!across.SafeNormalize())
        {
            across = horizontal + vertical;
            if (!across.SafeNormalize()) across = Vector3.front;
        }
        var cosine = Vector3.Dot(across, horizontal);
        Scalar.Clamp(-1, 1, ref cosine);
        double limit = Scalar.Radians(row.rotate_speed), angle = Scalar.Acos(cosine);
        // With a rotate_speed of 5, a ball 90 degrees off turns by 5 and one 3 degrees off by 3,
        // so it does not swing past the direction.
        var turn = Scalar.Abs(limit) > Scalar.Abs(angle) ? angle : limit;
        Vector3.Cross(vertical, horizontal, out var side);
        // The sign of across along side tells from which side to turn back. Turning the whole
        // velocity keeps its speed.
        Matrix44.RotateAxis(vertical, Vector3.Dot(across, side) > 0 ? -turn : turn, out var rotation);
        Matrix44.ApplyRotation(rotation, velocity, out change_of_direction);
        return true;
    }

    /// <summary>
    /// Adds up the directions whose flags are set and brings the sum to length 1, so Right with
    /// Front gives the diagonal. The order counts: Rotation replaces what the four before it gave,
    /// while UserDirection and Center add to it. A sum that cancels out, as Right with Left,
    /// becomes Vector3.front.
    /// </summary>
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
            // A rotate_speed of 90 goes a quarter of the way from the user's direction to the
            // tangent.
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

    /// <summary>Turns one direction a part of the way towards another. When they are parallel, it gives the second one.</summary>
    static Vector3 TurnTowards(Vector3 start, Vector3 end, double part)
    {
        if (!start.SafeNormalize() || !end.SafeNormalize()) return end;
        var cosine = Vector3.Dot(start, end);
        Scalar.Clamp(-1, 1, ref cosine);
        var angle = Scalar.Acos(cosine);
        var sine = Scalar.Sin(angle);
        // At 90 degrees and a part of 0.25 the weights are sin 67.5 = 0.924 and sin 22.5 = 0.383,
        // which gives a direction 22.5 degrees from start. The check keeps a sine near 0 out of
        // the division, for opposite directions too.
        return sine < Scalar.kEpsilon ? end : (start * Scalar.Sin((1 - part) * angle) + end * Scalar.Sin(part * angle)) / sine;
    }

    /// <summary>The velocity of a ball that runs straight against the push. False when this does not apply.</summary>
    static bool GetFaceVelocity(Row row, Vector3 horizontal, Vector3 user_direction, Vector3 user_velocity, out Vector3 velocity)
    {
        // Set even when the answer is false, so callers must look at the result first. The
        // comparison with -1 expects user_direction at length 1.
        velocity = user_velocity * row.face_velocity_power;
        return (row.type & ObstacleTypes.FaceVelocity) != 0 && Scalar.FuzzyEqual(Vector3.Dot(user_direction, horizontal), -1, Scalar.kEpsilon);
    }
}
