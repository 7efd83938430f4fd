using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Zarvo.Engine;

/// <summary>
/// A mesh on the graphics card. One buffer holds all positions, then all normals and so on; another one the indices of all parts. Large parts
/// are cut into pieces, because of a sky or a long wall only a small part is in view, and without a graphics card each point costs time.
/// </summary>
sealed unsafe class GpuMesh : GpuObject
{
    /// <summary>The number of indices in a piece.</summary>
    const int PieceLength = 3 * 128;

    static readonly List<int> all = [];
    // The pieces that are in view, as OpenGL wants them. Neighbours are joined.
    static readonly List<uint> seenCounts = [];
    static readonly List<nint> seenStarts = [];

    readonly uint array, points, indices;
    readonly List<Part> parts = [];
    int version = -1;

    readonly record struct Part(PrimitiveType Shape, int First, int Count, (Vec3 Min, Vec3 Max)[] Pieces);

    public GpuMesh(OpenGlDevice device) : base(device)
    {
        var gl = device.Gl;
        array = gl.GenVertexArray();
        points = gl.GenBuffer();
        indices = gl.GenBuffer();
    }

    /// <summary>Binds the mesh with its newest points. False when this part has nothing to draw.</summary>
    public bool Bind(GL gl, Mesh mesh, int part)
    {
        gl.BindVertexArray(array);
        if (version != mesh.Version) Fill(gl, mesh);
        return part < parts.Count && parts[part].Count > 0;
    }

    /// <summary>Draws a part as often as there are places.</summary>
    public void Draw(GL gl, int part, int places)
    {
        var (shape, first, count, _) = parts[part];
        gl.DrawElementsInstanced(shape, (uint)count, DrawElementsType.UnsignedInt, (void*)(first * sizeof(int)), (uint)places);
    }

    /// <summary>Draws what is in view of a part that has one place and no bones.</summary>
    public void Draw(GL gl, int part, in ViewVolume view)
    {
        var (shape, first, count, pieces) = parts[part];
        if (pieces.Length == 0)
        {
            Draw(gl, part, places: 1);
            return;
        }
        seenCounts.Clear();
        seenStarts.Clear();
        var wasSeen = false;
        for (var i = 0; i < pieces.Length; i++)
        {
            var isSeen = !view.Misses(pieces[i]);
            var start = i * PieceLength;
            var length = (uint)Math.Min(PieceLength, count - start);
            if (isSeen && wasSeen) seenCounts[^1] += length;
            else if (isSeen)
            {
                seenCounts.Add(length);
                seenStarts.Add((first + start) * sizeof(int));
            }
            wasSeen = isSeen;
        }
        fixed (uint* counts = CollectionsMarshal.AsSpan(seenCounts))
        fixed (nint* starts = CollectionsMarshal.AsSpan(seenStarts))
            if (seenCounts.Count > 0) gl.MultiDrawElements(shape, counts, DrawElementsType.UnsignedInt, (void**)starts, (uint)seenCounts.Count);
    }

    internal override void Free(GL gl)
    {
        gl.DeleteVertexArray(array);
        gl.DeleteBuffer(points);
        gl.DeleteBuffer(indices);
    }

    void Fill(GL gl, Mesh mesh)
    {
        version = mesh.Version;
        FillIndices(gl, mesh);
        var count = mesh.Positions.Length;
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, points);
        // A new buffer is allocated each time, since the card may still draw from the old one.
        gl.BufferData(BufferTargetARB.ArrayBuffer, (nuint)(count * (12 + 12 + 8 + 16 + 32)), null, BufferUsageARB.DynamicDraw);
        nint offset = 0;
        Put(0, 3, mesh.Positions);
        Put(1, 3, mesh.Normals);
        Put(2, 2, mesh.Uvs);
        Put(3, 4, mesh.Colours);
        var bones = offset;
        Put(5, 4, mesh.Weights, start: 16);
        if (mesh.Weights.Length == count)
        {
            gl.EnableVertexAttribArray(4);
            gl.VertexAttribIPointer(4, 4, VertexAttribIType.Int, (uint)sizeof(BoneWeights), (void*)bones);
        }
        else gl.DisableVertexAttribArray(4);

        void Put<T>(uint attribute, int parts, ReadOnlySpan<T> values, int start = 0) where T : unmanaged
        {
            // An attribute that is absent, or not yet as long as the positions, has one value for all points.
            if (values.Length != count || count == 0)
            {
                gl.DisableVertexAttribArray(attribute);
                return;
            }
            gl.BufferSubData(BufferTargetARB.ArrayBuffer, offset, values);
            gl.EnableVertexAttribArray(attribute);
            gl.VertexAttribPointer(attribute, parts, VertexAttribPointerType.Float, false, (uint)sizeof(T), (void*)(offset + start));
            offset += values.Length * sizeof(T);
        }
    }

    void FillIndices(GL gl, Mesh mesh)
    {
        ReadOnlySpan<int> twoTriangles = [0, 1, 2, 0, 2, 3];
        var count = mesh.Positions.Length;
        parts.Clear();
        all.Clear();
        for (var part = 0; part < mesh.Parts; part++)
        {
            var first = all.Count;
            var own = mesh.Indices(part);
            var shape = mesh.Shape(part);
            // Some drivers crash on an index beyond the points.
            foreach (var index in own)
            {
                if ((uint)index < (uint)count) continue;
                Log.Error($"Part {part} of the mesh \"{mesh.Name}\" names point {index} of {count}.");
                own = [];
                break;
            }
            if (shape == MeshShape.Quads)
                for (var i = 0; i + 4 <= own.Length; i += 4)
                    foreach (var corner in twoTriangles) all.Add(own[i + corner]);
            else all.AddRange(own);
            parts.Add(new(shape switch
            {
                MeshShape.Lines => PrimitiveType.Lines,
                MeshShape.LineStrip => PrimitiveType.LineStrip,
                MeshShape.Points => PrimitiveType.Points,
                _ => PrimitiveType.Triangles,
            }, first, all.Count - first, shape is MeshShape.Triangles or MeshShape.Quads ? Cut(mesh, CollectionsMarshal.AsSpan(all)[first..]) : []));
        }
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, indices);
        gl.BufferData<int>(BufferTargetARB.ElementArrayBuffer, CollectionsMarshal.AsSpan(all), BufferUsageARB.DynamicDraw);
    }

    /// <summary>The bounds of each piece. A mesh of few pieces stays whole, and so does one that bones move.</summary>
    static (Vec3 Min, Vec3 Max)[] Cut(Mesh mesh, ReadOnlySpan<int> indices)
    {
        if (indices.Length < 4 * PieceLength || mesh.Weights.Length > 0) return [];
        var points = mesh.Positions;
        var pieces = new (Vec3 Min, Vec3 Max)[(indices.Length + PieceLength - 1) / PieceLength];
        for (var i = 0; i < pieces.Length; i++)
        {
            var piece = indices[(i * PieceLength)..Math.Min(indices.Length, (i + 1) * PieceLength)];
            var min = points[piece[0]];
            var max = min;
            foreach (var index in piece)
            {
                min = Vec3.Min(min, points[index]);
                max = Vec3.Max(max, points[index]);
            }
            pieces[i] = (min, max);
        }
        return pieces;
    }
}
