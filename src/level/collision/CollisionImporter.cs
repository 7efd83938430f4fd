/*
 * Turns tagged columns back into triangles in two stages. CreateTriangleList passes OnReadElement
 * to BinaryImporter, and that callback puts each element into the column field its tag selects.
 * Only after IsValid has checked the columns against each other are the rows joined into
 * triangles. The fields carry the columns between these stages, so one importer can serve only one
 * import at a time.
 */
using com.file;
using com.tessarunvald.level.collision;
using kx.core;
using kx.core.math;

namespace com.tessarunvald.level;

/// <summary>
/// Reads the collision triangles of a course as one list, in the order in which they were written. The data may come from
/// outside, so it is taken whole or not at all.
/// </summary>
public sealed class CollisionImporter
{
    readonly Vector3[]?[] vectors_ = new Vector3[5][];
    readonly byte[]?[] edges_ = new byte[9][];
    float[]? d_;
    int[]? userdata_;

    public bool CreateTriangleList(byte[]? binary, out List<Triangle>? triangles)
    {
        triangles = null;
        // Columns of an earlier call must go first, or an element missing from this binary would
        // pass as present with the old data.
        Array.Clear(vectors_);
        Array.Clear(edges_);
        d_ = null;
        userdata_ = null;
        if (!BinaryImporter.TryImport(CollisionExporter.kHeader, binary, OnReadElement))
            return false;
        if (!IsValid())
        {
            kx.Log.Error(dna.LogChannel.kCOM, "failed to import binary");
            return false;
        }
        triangles = new(vectors_[0]!.Length);
        for (var row = 0; row < vectors_[0]!.Length; row++)
            triangles.Add(new()
            {
                p0 = vectors_[0]![row], p1 = vectors_[1]![row], p2 = vectors_[2]![row],
                m = vectors_[3]![row], n = vectors_[4]![row], d = d_![row],
                edge0 = Edge(0, row), edge1 = Edge(1, row), edge2 = Edge(2, row),
                userdata = userdata_![row],
            });
        return true;
    }

    public bool OnReadElement(short tag, BinaryStream stream)
    {
        switch ((CollisionFileTags)tag)
        {
            // P0 is 0, so the tag itself is the index: N, tag 4, fills vectors_[4].
            case >= CollisionFileTags.P0 and <= CollisionFileTags.N:
                return TakeStreamVector3(stream, out vectors_[tag]);
            case CollisionFileTags.D:
                d_ = stream.TakeFloatArray();
                return true;
            case >= CollisionFileTags.Edge0Type and <= CollisionFileTags.Edge2End:
                edges_[tag - (int)CollisionFileTags.Edge0Type] = stream.TakeByteArray();
                return true;
            case CollisionFileTags.Userdata:
                userdata_ = stream.TakeInt32Array();
                return true;
            default:
                kx.Log.Fatal(dna.LogChannel.kCOM, "not support");
                return false;
        }
    }

    public bool TakeStreamVector3(BinaryStream stream, out Vector3[]? vec)
    {
        // The coordinates follow one another as three whole arrays, not point by point. If their
        // lengths differ the column is left null, which IsValid rejects as well.
        var x = stream.TakeFloatArray();
        var y = stream.TakeFloatArray();
        var z = stream.TakeFloatArray();
        vec = null;
        if (y.Length != x.Length || z.Length != x.Length)
            return false;
        vec = new Vector3[x.Length];
        for (var i = 0; i < vec.Length; i++)
            vec[i] = new(x[i], y[i], z[i]);
        return true;
    }

    /// <summary>Whether no column is shorter than the first, nothing is infinite, and every edge names a class and points of its triangle.</summary>
    bool IsValid()
    {
        // Without a first column the count is int.MaxValue, which no array reaches, and comparing
        // a null length gives false, so a missing column fails. Surplus rows of longer columns are
        // ignored; an empty first column gives an empty list and success.
        var count = vectors_[0]?.Length ?? int.MaxValue;
        return d_?.Length >= count && userdata_?.Length >= count && d_.All(float.IsFinite)
            && vectors_.All(column => column?.Length >= count
                && column.All(v => double.IsFinite(v.x) && double.IsFinite(v.y) && double.IsFinite(v.z)))
            && edges_.All(column => column?.Length >= count && !column.AsSpan().ContainsAnyExceptInRange((byte)0, (byte)2));
    }

    /// <summary>
    /// The cast yields a defined class because IsValid has limited these bytes to 0 to 2, which is
    /// also the range of the point numbers.
    /// </summary>
    Triangle.Edge Edge(int index, int row) =>
        new((Triangle.Edge.Types)edges_[3 * index]![row], edges_[3 * index + 1]![row], edges_[3 * index + 2]![row]);
}
