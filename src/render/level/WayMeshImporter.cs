/*
 * Turns a binary made by WayMeshExporter back into mesh arrays. ImportBinary hands OnReadElement
 * to BinaryImporter, which calls it with a tag and a stream, and each call fills count_ or one
 * array of mesh_. The fields are never reset, so a second file read with the same object could
 * keep arrays from the first.
 */
using com.file;
using kx.core;
using Zarvo.Engine;

namespace com.tessarunvald.renderer.level;

/// <summary>Reads what is painted on a course. One for each file.</summary>
public sealed class WayMeshImporter
{
    int count_;
    MeshStrip mesh_;

    /// <summary>Reads the mesh. strip_count is the number of vertices that the file tells.</summary>
    public bool ImportBinary(byte[]? binary, out int strip_count, out Vec3[]? vertices, out Vec2[]? uvs, out Colour[]? colors, out int[]? triangles)
    {
        var success = BinaryImporter.TryImport(WayMeshExporter.kHeader, binary, OnReadElement);
        // An element missing from the file leaves its array null, so a readable file can still
        // fail here.
        if (success && !(mesh_ is { vertices: not null, uvs: not null, colors: not null, triangles: not null } && mesh_.IsValid()))
        {
            kx.Log.Error(dna.LogChannel.kCOM, "failed to import binary");
            success = false;
        }
        // After a failure the caller gets null arrays and a count of 0, not the part that was
        // read.
        var mesh = success ? mesh_ : default;
        strip_count = success ? count_ : 0;
        vertices = mesh.vertices;
        uvs = mesh.uvs;
        colors = mesh.colors;
        triangles = mesh.triangles;
        return success;
    }

    bool OnReadElement(short tag, BinaryStream stream)
    {
        switch ((WayMeshFileTags)tag)
        {
            case WayMeshFileTags.Count:
                count_ = stream.TakeInt32();
                return true;
            case WayMeshFileTags.Vertices:
                return MeshStrip.Take(stream, out mesh_.vertices);
            case WayMeshFileTags.UVs:
                return MeshStrip.Take(stream, out mesh_.uvs);
            case WayMeshFileTags.Colors:
                return MeshStrip.Take(stream, out mesh_.colors);
            case WayMeshFileTags.Triangles:
                mesh_.triangles = stream.TakeInt32Array();
                return true;
            default:
                kx.Log.Fatal(dna.LogChannel.kCOM, "not support:" + (WayMeshFileTags)tag);
                return false;
        }
    }
}
