using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using com.file;
using kx.core;
using Zarvo.Engine;

namespace com.tessarunvald.renderer.level;

/// <summary>
/// One mesh of a mesh file: four elements with tags in a row, each axis a column of its own. Files come from outside, so
/// what is read is only good for drawing after <see cref="IsValid"/>.
/// </summary>
struct MeshStrip
{
    public Vec3[]? vertices;
    public Vec2[]? uvs;
    public Colour[]? colors;
    public int[]? triangles;

    public readonly void Write(BinaryExporter exporter, int first_tag)
    {
        exporter.AddVector3Array((short)first_tag, vertices);
        exporter.AddVector2Array((short)(first_tag + 1), uvs);
        exporter.AddVector4Array((short)(first_tag + 2), colors);
        exporter.AddS32Array((short)(first_tag + 3), triangles!);
    }

    /// <summary>Whether every column has a value for each vertex, and every index names one.</summary>
    public readonly bool IsValid()
    {
        var count = vertices?.Length ?? 0;
        return (uvs?.Length ?? count) == count && (colors?.Length ?? count) == count && (triangles ?? []).All(index => (uint)index < (uint)count);
    }

    /// <summary>Reads vectors or colours, which consist of floats only: one column for each component.</summary>
    public static bool Take<T>(BinaryStream stream, [NotNullWhen(true)] out T[]? values) where T : unmanaged
    {
        values = null;
        var axes = Unsafe.SizeOf<T>() / sizeof(float);
        for (var axis = 0; axis < axes; axis++)
        {
            var column = stream.TakeFloats();
            values ??= new T[column.Length];
            if (column.Length != values.Length)
                return false;
            var floats = MemoryMarshal.Cast<T, float>(values.AsSpan());
            for (var i = 0; i < column.Length; i++)
            {
                if (!float.IsFinite(column[i]))
                    return false;
                floats[i * axes + axis] = column[i];
            }
        }
        return values != null;
    }
}
