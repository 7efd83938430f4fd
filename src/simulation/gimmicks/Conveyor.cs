/*
 * Stores conveyor belts as flat strips in a grid of columns and answers whether a point lies on
 * one and with what velocity it is carried. InitializePhase must first find the conveyor row of
 * the obstacle table and make the grid, because Add takes the speed of the belts from that row.
 * Belts come in through AddConveyor or AttachConveyor, and Add turns each segment into a piece.
 * TestConveyors reads the pieces and GetFriction the row.
 */
using dna.tessarunvald.level;
using kx.core.math;
using rna.ingame.database.gimmick;
using rna.tessarunvald.simulation;

namespace com.tessarunvald.simulation;

/// <summary>Belts that carry the ball. Each piece is a strip of ground, one unit wide, that reaches back under the piece before it.</summary>
public class Conveyor : COM
{
    /// <summary>
    /// The f keeps the rounding of a float, so the double is about 0.1000000015. It raises only the
    /// bounds, and with them the point that TestConveyors returns.
    /// </summary>
    const double kRaised = 0.1f;

    readonly record struct AABB(int conveyor_id, GroundTest ground, Vector3 min, Vector3 max, Vector3 linear_velocity);

    rna.ingame.database.gimmick.Obstacle? database_obstacle_;
    Columns<AABB>? tiles_;

    /// <summary>Adds belts. False at the first piece outside the course; those before it stay.</summary>
    public bool AddConveyor(int conveyor_count, DocumentConveyor[]? conveyors)
    {
        if (!IsInitialized() || conveyors == null) return false;
        for (var i = 0; i < conveyor_count; i++)
            if (!Add(i, conveyors[i].segments.AsSpan(0, conveyors[i].segment_count))) return false;
        return true;
    }

    public bool AttachConveyor(int conveyor_id, level.Conveyor conveyor) =>
        IsInitialized() && Add(conveyor_id, conveyor.segments.AsSpan(0, conveyor.GetSegmentCount()));

    public bool Clear()
    {
        tiles_?.Clear();
        return IsInitialized();
    }

    bool Add(int conveyor_id, ReadOnlySpan<Segment> segments)
    {
        var half = gameplay_parameter.level.half_tile_scale;
        var reach = new Vector3(half.x, 0, half.z).Length();
        foreach (var segment in segments)
        {
            Vector3 start = segment.start, end = segment.end, direction = end - start;
            // Needs the full direction, so it is taken before SafeNormalize and before start moves
            // back. It decides where in the grid the piece is stored.
            var middle = start + direction * 0.5;
            if (!direction.SafeNormalize()) continue;
            // With half tiles of 0.5 by 0.5 the reach is about 0.707: a piece from z 0 to z 1 then
            // covers z -0.707 to 1.
            start -= direction * reach;
            Vector3.Cross(Vector3.up, direction, out var side);
            side = new Vector3(side.x, 0, side.z) * 0.5;

            Vector3 up = new(0, kRaised, 0), a = start - side, b = start + side, c = end + side, d = end - side;
            new GroundTest(a + up, b + up, c + up, d + up).GetBounds(out var min, out var max);
            // Done after the bounds are taken, because from here on the height is kept only in min
            // and max.
            a.y = b.y = c.y = d.y = 0;
            if (!tiles_!.Add(middle, new AABB(conveyor_id, new(a, b, c, d), min, max, direction * database_obstacle_!.horizontal_power)))
                return false;
        }
        return true;
    }

    /// <param name="move_point">The middle of the belt's piece.</param>
    public bool TestConveyors(Vector3 world_point, out bool contact, out Vector3 move_point, out Vector3 velocity)
    {
        contact = false;
        move_point = Vector3.zero;
        velocity = Vector3.zero;
        if (!IsInitialized() || tiles_!.IsEmpty) return IsInitialized();
        Span<int> columns = stackalloc int[Columns<AABB>.kAround];
        foreach (var column in columns[..tiles_.Around(world_point, columns)])
            foreach (ref readonly var piece in tiles_[column])
            {
                // Pieces overlap, so a point can lie on several. The first one found wins, which
                // makes the order of the search part of the result.
                if (!piece.ground.Contains(world_point)) continue;
                contact = true;
                move_point = piece.min + (piece.max - piece.min) * 0.5;
                velocity = piece.linear_velocity;
                return true;
            }
        return true;
    }

    public bool GetFriction(out double friction)
    {
        friction = IsInitialized() ? database_obstacle_!.friction : 1;
        return IsInitialized();
    }

    protected override bool SetupPhase() => AddPhase(PhaseCategories.Initialize, InitializePhase);

    protected override void Shutdown()
    {
        database_obstacle_ = null;
        tiles_ = null;
    }

    bool InitializePhase(double time_step, out bool completed)
    {
        database_obstacle_ = gameplay_parameter.database.obstacle?.table?.Values.FirstOrDefault(row => (row.type & ObstacleTypes.Conveyor) != 0);
        tiles_ = new(gameplay_parameter.level);
        // Without a conveyor row the phase fails, since Add and GetFriction both read from it.
        return completed = database_obstacle_ != null;
    }
}
