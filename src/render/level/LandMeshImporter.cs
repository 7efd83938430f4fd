/*
 * Turns the bytes of a level mesh back into arrays for each strip. BinaryImporter gets
 * OnReadElement as its callback, which picks the ground or wall Strips by the tag and appends the
 * values to the matching Column. Strips are checked as a whole after reading, because their
 * columns arrive as separate elements. Ground and walls succeed or fail together: on failure the
 * caller gets counts of 0 and null arrays.
 */
using com.file;
using kx.core;
using Zarvo.Engine;

namespace com.tessarunvald.renderer.level;

/// <summary>Reads the ground and walls of a course. One for each file.</summary>
public sealed class LandMeshImporter
{
    readonly Strips ground_ = new(), wall_ = new();

    public bool ImportBinary(byte[]? binary,
        out int ground_strip_count, out Vec3[]?[]? ground_vertices, out Vec2[]?[]? ground_uvs,
        out Colour[]?[]? ground_colors, out int[]?[]? ground_triangles,
        out int wall_strip_count, out Vec3[]?[]? wall_vertices, out Vec2[]?[]? wall_uvs, out Colour[]?[]? wall_colors, out int[]?[]? wall_triangles)
    {
        var success = BinaryImporter.TryImport(LandMeshExporter.kHeader, binary, OnReadElement);
        // Both groups need a count element, even if it is 0, since IsValid is false as long as no
        // room was made.
        if (success && !(ground_.IsValid() && wall_.IsValid()))
        {
            kx.Log.Error(dna.LogChannel.kCOM, "failed to import binary");
            success = false;
        }
        (success ? ground_ : new()).Give(out ground_strip_count, out ground_vertices, out ground_uvs, out ground_colors, out ground_triangles);
        (success ? wall_ : new()).Give(out wall_strip_count, out wall_vertices, out wall_uvs, out wall_colors, out wall_triangles);
        return success;
    }

    bool OnReadElement(short tag, BinaryStream stream)
    {
        // EntryWall is 512, so tag 514 goes to the walls and 258 to the ground.
        var strips = tag < (short)MeshFileTags.EntryWall ? ground_ : wall_;
        switch ((MeshFileTags)tag)
        {
            case MeshFileTags.GroundCount or MeshFileTags.WallCount:
                // A negative count is refused too: -1 as uint is 4294967295, which is above the
                // length of any array.
                return strips.Start(stream.TakeInt32(), stream.binary!.Length);
            case MeshFileTags.GroundVertices or MeshFileTags.WallVertices:
                return MeshStrip.Take(stream, out Vec3[]? vertices) && strips.vertices.Add(vertices);
            case MeshFileTags.GroundUVs or MeshFileTags.WallUVs:
                return MeshStrip.Take(stream, out Vec2[]? uvs) && strips.uvs.Add(uvs);
            case MeshFileTags.GroundColors or MeshFileTags.WallColors:
                return MeshStrip.Take(stream, out Colour[]? colors) && strips.colors.Add(colors);
            case MeshFileTags.GroundTriangles or MeshFileTags.WallTriangles:
                // Indices are stored unchecked, as the vertices they name may not have been read
                // yet; IsValid compares them at the end.
                return strips.triangles.Add(stream.TakeInt32Array());
            default:
                kx.Log.Fatal(dna.LogChannel.kCOM, "not support:" + (MeshFileTags)tag);
                return false;
        }
    }

    /// <summary>Each kind of value fills the strips on its own, in whatever order they come.</summary>
    sealed class Strips
    {
        public readonly Column<Vec3> vertices = new();
        public readonly Column<Vec2> uvs = new();
        public readonly Column<Colour> colors = new();
        public readonly Column<int> triangles = new();

        /// <summary>Makes room for the strips. It works only once, and for no more strips than the file has bytes.</summary>
        public bool Start(int count, int limit) => vertices.strips == null &&
            (uint)count <= (uint)limit && vertices.Start(count) && uvs.Start(count) && colors.Start(count) && triangles.Start(count);

        /// <summary>
        /// Start gives all four columns the same length, so one index fits them all. A strip for
        /// which nothing came has 0 vertices and passes; one with 3 uvs but no vertices fails.
        /// </summary>
        public bool IsValid() => vertices.strips != null && Enumerable.Range(0, vertices.strips.Length).All(i => new MeshStrip
        {
            vertices = vertices.strips[i], uvs = uvs.strips![i], colors = colors.strips![i], triangles = triangles.strips![i],
        }.IsValid());

        public void Give(out int count, out Vec3[]?[]? all_vertices, out Vec2[]?[]? all_uvs, out Colour[]?[]? all_colors, out int[]?[]? all_triangles)
        {
            count = vertices.strips?.Length ?? 0;
            all_vertices = vertices.strips;
            all_uvs = uvs.strips;
            all_colors = colors.strips;
            all_triangles = triangles.strips;
        }
    }

    sealed class Column<T>
    {
        /// <summary>
        /// Place of the next strip in this column. Each column counts for itself, so the second uvs
        /// belong to the second vertices, whatever stands between them.
        /// </summary>
        int next_;

        public T[]?[]? strips { get; private set; }

        public bool Start(int count)
        {
            strips = new T[count][];
            next_ = 0;
            return true;
        }

        public bool Add(T[] values)
        {
            // Before the count has been read there is no array, which counts as length 0, so early
            // values are refused. After a count of 2, the third Add fails.
            if (next_ >= (strips?.Length ?? 0))
                return false;
            strips![next_++] = values;
            return true;
        }
    }
}
