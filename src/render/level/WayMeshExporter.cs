/*
 * Packs a mesh's vertices, texture coordinates, colours and triangle indices into a binary under
 * kHeader, the header that WayMeshImporter asks for, with the vertex count as an element of its
 * own ahead of the arrays.
 */
using com.file;
using Zarvo.Engine;

namespace com.tessarunvald.renderer.level;

/// <summary>Writes everything that is painted on a course as one mesh.</summary>
public sealed class WayMeshExporter
{
    public const string kHeader = "LEVEL_WAY_MESH";
    public const short kVersion = 0;

    public bool CreateBinary(Vec3[]? vertices, Vec2[]? uvs, Colour[]? colors, int[]? triangles, out byte[]? binary, out int binary_length)
    {
        binary = null;
        binary_length = 0;
        // An empty array passes this test; only null is refused, with binary null and length 0.
        if (vertices == null || uvs == null || colors == null || triangles == null)
            return false;
        var exporter = new BinaryExporter();
        exporter.Init();
        exporter.SetHeader(kHeader, kVersion);
        exporter.AddS32((short)WayMeshFileTags.Count, vertices.Length);
        new MeshStrip { vertices = vertices, uvs = uvs, colors = colors, triangles = triangles }.Write(exporter, (int)WayMeshFileTags.Vertices);
        exporter.CreateBinary(out binary);
        binary_length = binary.Length;
        return true;
    }
}
