using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Zarvo.Engine;

/// <summary>A mesh on the graphics card. One buffer holds all positions, then all normals and so on; another one the indices of all parts.</summary>
sealed unsafe class GpuMesh : GpuObject
{
    static readonly List<int> all = [];

    readonly uint array, points, indices;
    readonly List<(PrimitiveType Shape, int First, int Count)> parts = [];
    int version = -1;

    public GpuMesh(OpenGlDevice device) : base(device)
    {
        var gl = device.Gl;
        array = gl.GenVertexArray();
        points = gl.GenBuffer();
        indices = gl.GenBuffer();
    }

    /// <summary>Binds the mesh with its newest points. False when this part has nothing to draw.</summary>
    public bool Bind(GL gl, Mesh mesh, int part, out PrimitiveType shape, out int first, out int count)
    {
        gl.BindVertexArray(array);
        if (version != mesh.Version) Fill(gl, mesh);
        (shape, first, count) = part < parts.Count ? parts[part] : default;
        return count > 0;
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
            parts.Add((shape switch
            {
                MeshShape.Lines => PrimitiveType.Lines,
                MeshShape.LineStrip => PrimitiveType.LineStrip,
                MeshShape.Points => PrimitiveType.Points,
                _ => PrimitiveType.Triangles,
            }, first, all.Count - first));
        }
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, indices);
        gl.BufferData<int>(BufferTargetARB.ElementArrayBuffer, CollectionsMarshal.AsSpan(all), BufferUsageARB.DynamicDraw);
    }
}
