using dna.tessarunvald.level;
using kx.core.math;

namespace com.tessarunvald.level;

/// <summary>
/// Points in a row over the course, and the pieces between them as they lie on the ground. The level system owns the
/// chains in its slots; copies share their arrays, only <see cref="Clone"/> makes new ones.
/// </summary>
public abstract class Chain
{
    public const int kInvalidId = -1;
    public const int kInvalidIndex = -1;
    public const int kMinSegmentCount = 1;
    public const int kRootPointIndex = 0;
    public const int kSegmentStartIndex = 0;

    [Flags]
    public enum States { Unknown = 0, Update = 1 }

    /// <summary>The ends of a chain.</summary>
    public enum Points { Unknown, Start, End }

    public bool use;
    public int id;
    /// <summary>The tile in the middle of the points' bounds.</summary>
    public TilePoint center;
    public int point_count;
    public Vector3[]? points;
    public Segment[]? segments;
    public States state;
    public Filters filter;

    public bool Valid() => use;
    public int GetSegmentCount() => point_count - 1;
    public bool ValidDirection() => point_count > 1;

    /// <summary>Makes a copy with arrays of its own, which has no id yet.</summary>
    public bool Clone<T>(out T clone) where T : Chain
    {
        clone = CopyWith<T>((Vector3[]?)points?.Clone(), (Segment[]?)segments?.Clone());
        return true;
    }

    /// <summary>Makes a copy that shares the arrays.</summary>
    internal T Copy<T>() where T : Chain => (T)MemberwiseClone();

    /// <summary>Makes a copy with other arrays, without what belongs to a slot: use, id, state and marks.</summary>
    internal T CopyWith<T>(Vector3[]? other_points, Segment[]? other_segments) where T : Chain
    {
        var copy = Copy<T>();
        copy.use = false;
        copy.id = kInvalidId;
        copy.state = States.Unknown;
        copy.filter = Filters.Unknown;
        copy.points = other_points;
        copy.segments = other_segments;
        return copy;
    }

    /// <summary>Whether both run through the same points.</summary>
    public bool Same(Chain other, out bool same)
    {
        same = false;
        if (other.points == null)
            return false;
        if (other.point_count != point_count)
            return true;
        for (var i = 0; i < point_count; i++)
            if (!Vector3.FuzzyEqual(points![i], other.points[i], Scalar.kEpsilon))
                return true;
        return same = true;
    }

    public bool GetPoint(Points index, out Vector3 point)
    {
        var found = GetPointIndex(index, out var i) && point_count > 0 && points != null;
        point = found ? points![i] : Vector3.zero;
        return found;
    }

    public bool GetPointIndex(Points index, out int point_index)
    {
        point_index = index switch { Points.Start => 0, Points.End => Math.Max(point_count - 1, 0), _ => kInvalidIndex };
        return point_index != kInvalidIndex;
    }

    /// <summary>The points that tell the direction of an end: end_index is the end itself, start_index its neighbour.</summary>
    public bool GetDirectionIndex(Points index, out int start_index, out int end_index)
    {
        start_index = kInvalidIndex;
        if (!GetPointIndex(index, out end_index))
            return false;
        start_index = Math.Clamp(index == Points.Start ? 1 : end_index - 1, 0, point_count);
        return true;
    }

    /// <summary>The direction of an end, away from the rest of the chain.</summary>
    public bool GetSegmentDirection(Points index, out Vector3 direction)
    {
        direction = Vector3.zero;
        if (!GetPoint(index, out _) || !ValidDirection() || !GetDirectionIndex(index, out var start, out var end))
            return false;
        var outwards = points![end] - points[start];
        if (!outwards.SafeNormalize())
            return false;
        direction = outwards;
        return true;
    }

    public bool CheckAddPoint(out bool valid)
    {
        valid = point_count < points?.Length;
        return points != null;
    }

    public bool AddPoint(Points index, Vector3 add_point)
    {
        if (!CheckPoints() || index is not (Points.Start or Points.End) || point_count >= points!.Length)
            return false;
        if (index == Points.Start)
            Array.Copy(points, 0, points, 1, point_count);
        points[index == Points.Start ? 0 : point_count] = add_point;
        point_count++;
        state |= States.Update;
        return true;
    }

    public bool CheckSubPoint(out bool valid)
    {
        valid = points != null && point_count > 1;
        return points != null;
    }

    public bool SubPoint(Points index)
    {
        if (!CheckPoints() || index is not (Points.Start or Points.End) || point_count < 1)
            return false;
        point_count--;
        if (index == Points.Start)
            Array.Copy(points!, 1, points!, 0, point_count);
        else
            points![point_count] = Vector3.zero;
        state |= States.Update;
        return true;
    }

    /// <summary>Moves every point, in world units. False for a chain that is not in use.</summary>
    internal bool Translate(Vector3 translation)
    {
        if (!use)
            return false;
        for (var i = 0; i < point_count; i++)
            points![i] += translation;
        state |= States.Update;
        return true;
    }

    bool CheckPoints()
    {
        if (points == null)
            kx.Log.Fatal(dna.LogChannel.kCOM, "fatal!!!!!!!!!");
        return points != null;
    }
}

/// <summary>A strip that bounces the ball back.</summary>
public sealed class Bumper : Chain
{
    public const int kCapacityPoint = 256;
    public const int kCapacitySegment = 512;
}

/// <summary>A belt that carries the ball.</summary>
public sealed class Conveyor : Chain;

/// <summary>A path drawn on the ground.</summary>
public sealed class Way : Chain;
