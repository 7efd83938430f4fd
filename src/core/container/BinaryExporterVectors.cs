using kx.core.math;

namespace com.file;

public sealed partial class BinaryExporter
{
    /// <summary>In single precision: all x, then all y, then all z.</summary>
    public bool AddVector3Array(short tag, Vector3[] value) => Add(tag, value, v => 12 + 12 * v.Length, (stream, v) =>
    {
        stream.WriteFloat(Array.ConvertAll(v, vector => (float)vector.x));
        stream.WriteFloat(Array.ConvertAll(v, vector => (float)vector.y));
        stream.WriteFloat(Array.ConvertAll(v, vector => (float)vector.z));
    });
}
