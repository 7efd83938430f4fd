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

    public static bool TakeVertices(BinaryStream stream, out Vec3[] vertices) =>
        Take(stream, 3, columns => i => new Vec3(columns[0][i], columns[1][i], columns[2][i]), out vertices);

    public static bool TakeUvs(BinaryStream stream, out Vec2[] uvs) => Take(stream, 2, columns => i => new Vec2(columns[0][i], columns[1][i]), out uvs);

    public static bool TakeColors(BinaryStream stream, out Colour[] colors) =>
        Take(stream, 4, columns => i => new Colour(columns[0][i], columns[1][i], columns[2][i], columns[3][i]), out colors);

    /// <summary>Nothing infinite, and no corner without its vertex.</summary>
    public readonly bool IsValid()
    {
        var count = vertices?.Length ?? 0;
        return (uvs?.Length ?? count) == count && (colors?.Length ?? count) == count && (triangles ?? []).All(index => (uint)index < (uint)count);
    }

    static bool Take<T>(BinaryStream stream, int axes, Func<float[][], Func<int, T>> zip, out T[] values)
    {
        var columns = new float[axes][];
        for (var i = 0; i < axes; i++)
            columns[i] = stream.TakeFloatArray();
        values = [];
        foreach (var column in columns)
            if (column.Length != columns[0].Length || !IsFinite(column))
                return false;
        var value = zip(columns);
        values = new T[columns[0].Length];
        for (var i = 0; i < values.Length; i++)
            values[i] = value(i);
        return true;
    }

    static bool IsFinite(ReadOnlySpan<float> column)
    {
        foreach (var value in column)
            if (!float.IsFinite(value))
                return false;
        return true;
    }

    /// <summary>Walks a mesh file; what can't be read is refused, whatever is wrong with it.</summary>
    public static bool Import(string format, byte[]? binary, BinaryImporter.OnReadElement read)
    {
        if (binary is not { Length: > 0 })
            return false;
        try
        {
            return new BinaryImporter().ImportBinary(format, binary, read);
        }
        catch (Exception error)
        {
            kx.Log.Error(dna.LogChannel.kCOM, "failed to import binary: " + error.Message);
            return false;
        }
    }
}
