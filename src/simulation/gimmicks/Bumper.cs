using dna.tessarunvald.level;
using kx.core.math;
using kx.physics.baselevel.collision;

namespace com.tessarunvald.simulation;

/// <summary>Rails that throw the ball back. Each piece is an upright rectangle, one unit high.</summary>
public class Bumper : COM
{
    // How far the ball is put off the rail after a hit, and then on along its new way.
    const double kStep = 0.000001, kOut = 0.0001f;

    Columns<Triangle>? tiles_;
    /// <summary>The pieces that were hit so far, the nearest last.</summary>
    readonly List<(int column, int triangle)> hits_ = [];

    /// <summary>Adds rails. False at the first piece outside the course; those before it stay.</summary>
    public bool AddBumper(int bumper_count, DocumentBumper[]? bumpers)
    {
        if (!IsInitialized() || bumpers == null) return false;
        for (var i = 0; i < bumper_count; i++)
            if (!Add(bumpers[i].segments.AsSpan(0, bumpers[i].segment_count))) return false;
        return true;
    }

    public bool AttachBumper(int bumper_id, level.Bumper bumper) =>
        IsInitialized() && Add(bumper.segments.AsSpan(0, bumper.GetSegmentCount()));

    public bool Clear()
    {
        tiles_?.Clear();
        return IsInitialized();
    }

    bool Add(ReadOnlySpan<Segment> segments)
    {
        foreach (var segment in segments)
        {
            Vector3 start = segment.start, end = segment.end;
            Triangle lower = new(), upper = new();
            lower.SetVertices(start, end + Vector3.up, end, Matrix44.identity);
            upper.SetVertices(start, start + Vector3.up, end + Vector3.up, Matrix44.identity);
            if (!tiles_!.Add(start + (end - start) * 0.5, lower, upper)) return false;
        }
        return true;
    }

    /// <summary>Throws back a ball that crosses a rail, and once more if it meets another one on its new way.</summary>
    /// <param name="variable">Always 0.</param>
    /// <param name="latest_contact_impact">The way of the step, turned.</param>
    public bool DetectIntersectRay(
        Vector3 ray_start_position, Vector3 ray_direction, Vector3 active_direction, out double variable,
        out Vector3 latest_contact_point, out Vector3 latest_contact_normal, out Vector3 latest_contact_impact)
    {
        variable = 0;
        latest_contact_point = latest_contact_normal = latest_contact_impact = Vector3.zero;
        if (!IsInitialized() || tiles_!.IsEmpty || !active_direction.SafeNormalize()) return false;
        Vector3 start = ray_start_position, way = ray_direction;
        hits_.Clear();
        for (var pass = 0; pass < 2; pass++)
        {
            if (!Detect(ray_start_position, start, way, out var t, out var normal))
            {
                if (pass == 0) return false;
                break;
            }
            Vector3.Reflection(active_direction, normal, out active_direction);
            start = start + way * t + normal * kStep;
            way = active_direction * way.Length();
            latest_contact_normal = normal;
            latest_contact_impact = way;
            hits_.RemoveRange(0, hits_.Count - 1);
        }
        latest_contact_point = start + active_direction * kOut;
        return true;
    }

    bool Detect(Vector3 around, Vector3 start, Vector3 way, out double nearest, out Vector3 normal)
    {
        nearest = double.PositiveInfinity;
        normal = Vector3.zero;
        var known = hits_.Count;
        double t = 0;
        Vector3 hit = default;
        Span<int> columns = stackalloc int[Columns<Triangle>.kAround];
        foreach (var column in columns[..tiles_!.Around(around, columns)])
        {
            var triangles = tiles_[column];
            for (var i = 0; i < triangles.Length; i++)
            {
                if (hits_.Contains((column, i)) || !IntersectRayTriangle.Intersect(start, way, triangles[i], ref t, ref hit) || !(t < nearest))
                    continue;
                nearest = t;
                Vector3.Normalize(hit, out normal);
                hits_.Add((column, i));
            }
        }
        return hits_.Count > known;
    }

    protected override bool SetupPhase() => AddPhase(PhaseCategories.Initialize, CreateTilePhase);

    protected override void Shutdown()
    {
        tiles_ = null;
        hits_.Clear();
    }

    bool CreateTilePhase(double time_step, out bool completed)
    {
        tiles_ = new(gameplay_parameter.level);
        return completed = true;
    }
}
