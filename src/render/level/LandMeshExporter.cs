/*
 * Packs the strips of ground and walls into one binary under a common header. CreateBinary returns
 * false if a column is null; otherwise its local Add runs for the ground and then for the walls on
 * one exporter, so the order of calls is the order in the file. LandMeshImporter reads it back by
 * the same header text and tags.
 */
using com.file;
using Zarvo.Engine;

namespace com.tessarunvald.renderer.level;

/// <summary>Writes the strips of a course's ground and walls, so that play can draw it without its tiles.</summary>
public sealed class LandMeshExporter
{
    public const string kHeader = "LEVEL_MESH";
    public const short kVersion = 0;

    public bool CreateBinary(
        int ground_strip_count, Vec3[][]? ground_vertices, Vec2[][]? ground_uvs, Colour[][]? ground_colors, int[][]? ground_triangles,
        int wall_strip_count, Vec3[][]? wall_vertices, Vec2[][]? wall_uvs, Colour[][]? wall_colors, int[][]? wall_triangles,
        out byte[]? binary, out int binary_length)
    {
        binary = null;
        binary_length = 0;
        if (ground_vertices == null || ground_uvs == null || ground_colors == null || ground_triangles == null
            || wall_vertices == null || wall_uvs == null || wall_colors == null || wall_triangles == null)
            return false;
        var exporter = new BinaryExporter();
        exporter.Init();
        exporter.SetHeader(kHeader, kVersion);
        Add(MeshFileTags.GroundCount, ground_vertices, ground_uvs, ground_colors, ground_triangles);
        Add(MeshFileTags.WallCount, wall_vertices, wall_uvs, wall_colors, wall_triangles);
        exporter.CreateBinary(out binary);
        binary_length = binary.Length;
        return true;

        void Add(MeshFileTags count, Vec3[][] vertices, Vec2[][] uvs, Colour[][] colors, int[][] triangles)
        {
            // The count goes before its strips, because the reader makes room from it and refuses
            // values that come earlier.
            exporter.AddS32((short)count, vertices.Length);
            // The four tags of a strip follow the count's: GroundCount is 257, so ground strips
            // use 258 to 261, and walls 514 to 517.
            for (var i = 0; i < vertices.Length; i++)
                new MeshStrip { vertices = vertices[i], uvs = uvs[i], colors = colors[i], triangles = triangles[i] }.Write(exporter, (int)count + 1);
        }
    }
}
