/*
 * Flattens the per-tile triangle lists of a course into parallel columns, where one row index
 * stands for one triangle, and hands each column to a BinaryExporter under its own tag.
 * CreateBinary counts the triangles in a first pass, fills the columns in a second, then writes
 * the header and the columns. CollisionImporter finds the columns again by the same tags, so the
 * two must change together.
 */
using com.file;
using com.tessarunvald.level.collision;
using kx.core.math;

namespace com.tessarunvald.level;

/// <summary>
/// The values go into the data and also serve in index arithmetic: P0 to N and Edge0Type to
/// Edge2End must stay unbroken runs in this order.
/// </summary>
public enum CollisionFileTags
{
    P0,
    P1,
    P2,
    M,
    N,
    D,
    Edge0Type,
    Edge0Start,
    Edge0End,
    Edge1Type,
    Edge1Start,
    Edge1End,
    Edge2Type,
    Edge2Start,
    Edge2End,
    Userdata,
}

/// <summary>Writes the collision triangles of a course, one column for each of their fields.</summary>
public sealed class CollisionExporter
{
    public const string kHeader = "LEVEL_COLLISION";
    public const short kVersion = 0;

    /// <summary>The triangles keep the order of the tiles and of their lists; a course without any is a failure.</summary>
    public bool CreateBinary(List<Triangle>?[]? triangles, int triangles_count, out byte[]? binary, out int binary_length)
    {
        binary = null;
        binary_length = 0;
        // A null list counts as zero here and is dropped by OfType below, so the rows filled match
        // the column length.
        var count = triangles?.Sum(list => list?.Count ?? 0) ?? 0;
        if (triangles_count < 1 || count == 0)
            return false;

        var vectors = NewColumns<Vector3>(5, count);
        var distances = new float[count];
        var edges = NewColumns<byte>(9, count);
        var userdata = new int[count];
        var row = 0;
        foreach (var list in triangles!.OfType<List<Triangle>>())
            foreach (var triangle in list)
            {
                vectors[0][row] = triangle.p0;
                vectors[1][row] = triangle.p1;
                vectors[2][row] = triangle.p2;
                vectors[3][row] = triangle.m;
                vectors[4][row] = triangle.n;
                distances[row] = (float)triangle.d;
                for (var i = 0; i < Triangle.kEdgeCount; i++)
                {
                    // Edge i fills columns 3i to 3i + 2: the start of edge 1 lands in column 4 and
                    // is written under tag 6 + 4 = 10, Edge1Start.
                    triangle.GetEdge(i, out var edge);
                    edges[3 * i][row] = (byte)edge.type;
                    edges[3 * i + 1][row] = (byte)edge.start;
                    edges[3 * i + 2][row] = (byte)edge.end;
                }
                userdata[row++] = triangle.userdata;
            }

        var exporter = new BinaryExporter();
        exporter.Init();
        exporter.SetHeader(kHeader, kVersion);
        for (var i = 0; i < vectors.Length; i++)
            exporter.AddVector3Array((short)((int)CollisionFileTags.P0 + i), vectors[i]);
        exporter.AddFloatArray((short)CollisionFileTags.D, distances);
        for (var i = 0; i < edges.Length; i++)
            exporter.AddByteArray((short)((int)CollisionFileTags.Edge0Type + i), edges[i]);
        exporter.AddS32Array((short)CollisionFileTags.Userdata, userdata);
        exporter.CreateBinary(out binary);
        binary_length = binary.Length;
        return true;
    }

    static T[][] NewColumns<T>(int columns, int count) => [.. Enumerable.Range(0, columns).Select(_ => new T[count])];
}
