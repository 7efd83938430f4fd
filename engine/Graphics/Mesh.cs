namespace Zarvo.Engine;

public enum MeshShape { Triangles, Quads, Lines, LineStrip, Points }

public readonly record struct BoneWeights(int Bone0, int Bone1, int Bone2, int Bone3, Vec4 Weights);

/// <summary>
/// Points, and the triangles, quads or lines between them. A triangle is seen from the side to which (p1 − p0) × (p2 − p0) points: +y for a
/// floor. A mesh may be refilled at any time, and its bounds follow.
/// </summary>
public sealed class Mesh : Asset
{
    Store<Vec3> positions = new(), normals = new();
    Store<Vec2> uvs = new();
    Store<Colour> colours = new();
    Store<BoneWeights> weights = new();
    readonly List<MeshPart> parts = [];
    (Vec3 Min, Vec3 Max)? bounds;

    public ReadOnlySpan<Vec3> Positions
    {
        get => positions.Span;
        set
        {
            positions.Set(value);
            bounds = null;
            Version++;
        }
    }

    // Each of these is either empty or as long as the positions.
    public ReadOnlySpan<Vec3> Normals { get => normals.Span; set => Fill(ref normals, value); }
    public ReadOnlySpan<Vec2> Uvs { get => uvs.Span; set => Fill(ref uvs, value); }
    public ReadOnlySpan<Colour> Colours { get => colours.Span; set => Fill(ref colours, value); }
    public ReadOnlySpan<BoneWeights> Weights { get => weights.Span; set => Fill(ref weights, value); }

    internal GpuMesh? Gpu { get; set; }
    /// <summary>Changes with the points and with the indices.</summary>
    internal int Version { get; private set; }

    /// <summary>The number of parts. Part i has its own indices, and is drawn with material i.</summary>
    public int Parts
    {
        get => parts.Count;
        set
        {
            while (parts.Count > value) parts.RemoveAt(parts.Count - 1);
            while (parts.Count < value) parts.Add(new());
            Version++;
        }
    }

    public ReadOnlySpan<int> Indices(int part) => parts[part].Indices.Span;
    public MeshShape Shape(int part) => parts[part].Shape;

    public void SetIndices(int part, ReadOnlySpan<int> indices, MeshShape shape = MeshShape.Triangles)
    {
        if (part >= Parts) Parts = part + 1;
        parts[part].Indices.Set(indices);
        parts[part].Shape = shape;
        Version++;
    }

    /// <summary>For each bone, the inverse of its matrix at rest.</summary>
    public Matrix[] BindPoses { get; set; } = [];

    public (Vec3 Min, Vec3 Max) Bounds => bounds ??= Measure();

    /// <summary>Works out the normals from the triangles and quads around each point. Larger ones count more.</summary>
    public void MakeNormals()
    {
        var points = Positions;
        var sums = normals.Room(points.Length);
        sums.Clear();
        foreach (var part in parts)
        {
            var corners = part.Shape switch { MeshShape.Triangles => 3, MeshShape.Quads => 4, _ => 0 };
            if (corners == 0) continue;
            var indices = part.Indices.Span;
            for (var i = 0; i + corners <= indices.Length; i += corners)
            {
                var shape = indices.Slice(i, corners);
                // A quad's normal comes from its diagonals, a triangle's from two of its sides.
                var normal = corners == 3
                    ? Vec3.Cross(points[shape[1]] - points[shape[0]], points[shape[2]] - points[shape[0]])
                    : Vec3.Cross(points[shape[2]] - points[shape[0]], points[shape[3]] - points[shape[1]]);
                foreach (var index in shape) sums[index] += normal;
            }
        }
        foreach (ref var normal in sums) normal = normal.Normalized;
        Version++;
    }

    /// <summary>Whether one of its triangles or quads lies between two points.</summary>
    public bool IsBetween(Vec3 from, Vec3 to)
    {
        var way = to - from;
        if (!LeadsThroughBounds(from, way)) return false;
        var points = Positions;
        foreach (var part in parts)
        {
            var corners = part.Shape switch { MeshShape.Triangles => 3, MeshShape.Quads => 4, _ => 0 };
            var indices = part.Indices.Span;
            for (var i = 0; corners > 0 && i + corners <= indices.Length; i += corners)
                for (var k = 2; k < corners; k++)
                    if (Crosses(from, way, points[indices[i]], points[indices[i + k - 1]], points[indices[i + k]])) return true;
        }
        return false;
    }

    public void Clear()
    {
        positions.Set([]);
        normals.Set([]);
        uvs.Set([]);
        colours.Set([]);
        weights.Set([]);
        parts.Clear();
        bounds = null;
        Version++;
    }

    public Mesh Copy()
    {
        Mesh copy = new()
        {
            Name = Name, Positions = Positions, Normals = Normals, Uvs = Uvs, Colours = Colours, Weights = Weights, BindPoses = [.. BindPoses],
        };
        for (var i = 0; i < Parts; i++) copy.SetIndices(i, Indices(i), Shape(i));
        return copy;
    }

    protected override void Free()
    {
        Clear();
        Gpu?.Delete();
        Gpu = null;
    }

    void Fill<T>(ref Store<T> store, ReadOnlySpan<T> value)
    {
        store.Set(value);
        Version++;
    }

    bool LeadsThroughBounds(Vec3 from, Vec3 way)
    {
        Vec3 a = Share(Bounds.Min - from), b = Share(Bounds.Max - from), enter = Vec3.Min(a, b), leave = Vec3.Max(a, b);
        return MathF.Max(MathF.Max(enter.X, enter.Y), MathF.Max(enter.Z, 0)) <= MathF.Min(MathF.Min(leave.X, leave.Y), MathF.Min(leave.Z, 1));

        Vec3 Share(Vec3 part) => new(part.X / way.X, part.Y / way.Y, part.Z / way.Z);
    }

    /// <summary>Whether a way meets the triangle a, b, c.</summary>
    static bool Crosses(Vec3 from, Vec3 way, Vec3 a, Vec3 b, Vec3 c)
    {
        Vec3 ab = b - a, ac = c - a, offset = from - a, across = Vec3.Cross(way, ac), turned = Vec3.Cross(offset, ab);
        var volume = Vec3.Dot(ab, across);
        // Where it meets the plane, as shares of the two sides and of the way. All are infinite for a way along the plane.
        float u = Vec3.Dot(offset, across) / volume, v = Vec3.Dot(way, turned) / volume, share = Vec3.Dot(ac, turned) / volume;
        return u >= 0 && v >= 0 && u + v <= 1 && share is > 0 and < 1;
    }

    (Vec3, Vec3) Measure()
    {
        if (positions.Count == 0) return default;
        var min = Positions[0];
        var max = Positions[0];
        foreach (var p in Positions)
        {
            min = Vec3.Min(min, p);
            max = Vec3.Max(max, p);
        }
        return (min, max);
    }

    sealed class MeshPart
    {
        public Store<int> Indices = new();
        public MeshShape Shape;
    }

    // Keeps its array when it is refilled with as many values or fewer.
    struct Store<T>()
    {
        T[] items = [];

        public int Count { get; private set; }
        public readonly ReadOnlySpan<T> Span => items.AsSpan(0, Count);

        public void Set(ReadOnlySpan<T> values) => values.CopyTo(Room(values.Length));

        public Span<T> Room(int count)
        {
            if (items.Length < count) items = new T[count];
            Count = count;
            return items.AsSpan(0, count);
        }
    }
}
