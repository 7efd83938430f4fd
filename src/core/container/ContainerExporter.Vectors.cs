/*
 * Adds vectors, Quat values and colours to the container as tagged elements. Single values go to
 * Add with a fixed size, while the array overloads pass one selector for each component to
 * AddAxes. Size rule and writer are registered together but run only when CreateBinary makes the
 * bytes, and they must agree, since the buffer is allocated from the sizes alone.
 */
using kx.core.math;
using Zarvo.Engine;

namespace com.file;

public sealed partial class BinaryExporter
{
    // Single vectors keep their double precision; arrays are stored as floats: all x, then all y, and so on.

    public bool AddVector3WithDouble(short tag, Vector3 value) => Add(tag, value, 24, (stream, v) =>
    {
        stream.WriteDouble(v.x);
        stream.WriteDouble(v.y);
        stream.WriteDouble(v.z);
    });

    public bool AddVector4WithDouble(short tag, Vector4 value) => Add(tag, value, 32, (stream, v) =>
    {
        stream.WriteDouble(v.x);
        stream.WriteDouble(v.y);
        stream.WriteDouble(v.z);
        stream.WriteDouble(v.w);
    });

    /// <summary>
    /// Stored just like a Vector4, in the order x, y, z, w, so the bytes don't tell the two apart.
    /// </summary>
    public bool AddQuatWithDouble(short tag, Quat value) => AddVector4WithDouble(tag, new(value.x, value.y, value.z, value.w));

    public bool AddVector2Array(short tag, Vector2[] value) => AddAxes(tag, value, v => (float)v.x, v => (float)v.y);
    public bool AddVector3Array(short tag, Vector3[] value) => AddAxes(tag, value, v => (float)v.x, v => (float)v.y, v => (float)v.z);

    public bool AddVector4Array(short tag, Vector4[] value) =>
        AddAxes(tag, value, v => (float)v.x, v => (float)v.y, v => (float)v.z, v => (float)v.w);

    public bool AddQuatArray(short tag, Quat[] value) =>
        AddAxes(tag, value, v => (float)v.x, v => (float)v.y, v => (float)v.z, v => (float)v.w);

    // Vectors of the engine may be missing: then nothing is added.
    public bool AddVector2Array(short tag, Vec2[]? value) => value != null && AddAxes(tag, value, v => v.X, v => v.Y);
    public bool AddVector3Array(short tag, Vec3[]? value) => value != null && AddAxes(tag, value, v => v.X, v => v.Y, v => v.Z);
    public bool AddVector4Array(short tag, Vec4[]? value) => value != null && AddAxes(tag, value, v => v.X, v => v.Y, v => v.Z, v => v.W);
    public bool AddVector4Array(short tag, Colour[]? value) => value != null && AddAxes(tag, value, v => v.R, v => v.G, v => v.B, v => v.A);

    /// <summary>
    /// Each axis gets its own count in front, so a reader can take it as a float array. Three
    /// vectors with three axes need 3 * (4 + 4 * 3) = 48 bytes; an empty array still writes its
    /// three zero counts, 12 bytes.
    /// </summary>
    bool AddAxes<T>(short tag, T[] value, params Func<T, float>[] axes) => Add(tag, value, v => axes.Length * (4 + 4 * v.Length), (stream, v) =>
    {
        foreach (var axis in axes)
        {
            stream.WriteInt32(v.Length);
            foreach (var vector in v) stream.WriteFloat(axis(vector));
        }
    });
}
