using Silk.NET.OpenGL;

namespace Zarvo.Engine;

/// <summary>Triangles without indices on the graphics card, such as those of a canvas.</summary>
sealed unsafe class GpuTriangles : GpuObject
{
    readonly uint array, buffer;
    int version = -1;

    public GpuTriangles(OpenGlDevice device) : base(device)
    {
        var gl = device.Gl;
        array = gl.GenVertexArray();
        buffer = gl.GenBuffer();
        gl.BindVertexArray(array);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, buffer);
        // Index, count and byte offset of each attribute, as in UiVertex: position, colour, uv.
        Take(0, 3, 0);
        Take(3, 4, 12);
        Take(2, 2, 28);

        void Take(uint attribute, int parts, int offset)
        {
            gl.EnableVertexAttribArray(attribute);
            gl.VertexAttribPointer(attribute, parts, VertexAttribPointerType.Float, false, (uint)sizeof(UiVertex), (void*)offset);
        }
    }

    /// <summary>Binds the triangles, after uploading them when the version has changed.</summary>
    public void Bind(GL gl, ReadOnlySpan<UiVertex> vertices, int newVersion)
    {
        gl.BindVertexArray(array);
        if (version == newVersion) return;
        version = newVersion;
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, buffer);
        gl.BufferData(BufferTargetARB.ArrayBuffer, vertices, BufferUsageARB.DynamicDraw);
    }

    internal override void Free(GL gl)
    {
        gl.DeleteVertexArray(array);
        gl.DeleteBuffer(buffer);
    }
}
