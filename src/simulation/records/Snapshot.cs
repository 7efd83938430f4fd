/*
 * Turns a record struct into tagged binary elements and back, driven by a table that its owner
 * fills through chained Add calls. Writing walks the table and picks the exporter call from the
 * runtime type of each value. Reading goes from a tag to its row, whose declared type picks the
 * stream call, so Write and Take must agree on how each type is stored. FromBinary works on a
 * copy, so a refused binary leaves the caller's record as it was.
 */
using com.file;
using kx.core;
using kx.core.math;

namespace rna.tessarunvald.simulation;

/// <summary>
/// How the values of a record lie in its snapshot, in the order in which they are written. One list serves writing and reading. An
/// element does not tell its kind, so the type of a field is part of the format. Empty lists are left out.
/// </summary>
sealed class Snapshot<T> where T : struct
{
    public delegate ref V Field<V>(ref T of);
    delegate object? Get(ref T of);
    delegate void Set(ref T of, object value);

    /// <summary>
    /// Rows are written in this order but read by tag. Tags must be unique, because Take stops at
    /// the first match and a second row with the same tag would never be set.
    /// </summary>
    readonly List<(short tag, Type type, Get get, Set set)> values = [];

    public Snapshot<T> Add<V>(Enum tag, Field<V> field) => Add(Convert.ToInt16(tag), field);

    public Snapshot<T> Add<V>(short tag, Field<V> field)
    {
        // One ref accessor serves both directions: the getter boxes the field, the setter assigns
        // through the reference. The cast unboxes, so Take must deliver the field's own type; a
        // boxed short would throw for an sbyte field.
        values.Add((tag, typeof(V), (ref of) => field(ref of), (ref of, value) => field(ref of) = (V)value));
        return this;
    }

    public void Write(BinaryExporter file, T record)
    {
        foreach (var (tag, _, get, _) in values)
            switch (get(ref record))
            {
                case bool value: file.AddBool(tag, value); break;
                case sbyte value: file.AddS16(tag, value); break;
                case int value: file.AddS32(tag, value); break;
                case uint value: file.AddU32(tag, value); break;
                case float value: file.AddFloat(tag, value); break;
                case double value: file.AddDouble(tag, value); break;
                case Vector3 value: file.AddVector3WithDouble(tag, value); break;
                case Quat value: file.AddQuatWithDouble(tag, value); break;
                case bool[] value: file.AddBoolArray(tag, value); break;
                case int[] value: file.AddS32Array(tag, value); break;
                case uint[] value: file.AddU32Array(tag, value); break;
                case List<int> value: if (value.Count > 0) file.AddS32Array(tag, [.. value]); break;
                case List<string> value: if (value.Count > 0) file.AddStringArray(tag, [.. value]); break;
                // Keeps the low 32 bits, so 0x80000000 in an enum over uint is written as
                // -2147483648 instead of overflowing, and Enum.ToObject restores it on reading.
                case Enum value: file.AddS32(tag, unchecked((int)Convert.ToInt64(value))); break;
                // A null field matches no case and throws here too, so lists and arrays must be
                // set before writing.
                default: throw new InvalidOperationException($"{typeof(T)} has no value for tag {tag}");
            }
    }

    /// <summary>Reads one element. False for a tag of something else, and for a number that is not finite.</summary>
    public bool Take(short tag, BinaryStream stream, ref T record)
    {
        foreach (var value in values)
        {
            if (value.tag != tag) continue;
            var taken = Take(value.type, stream);
            if (!IsFinite(taken)) return false;
            value.set(ref record, taken);
            return true;
        }
        return false;
    }

    /// <summary>
    /// One sum checks all components: NaN or an infinity in any of them carries through, and
    /// opposite infinities give NaN. Types without a case count as 0 and pass.
    /// </summary>
    static bool IsFinite(object value) => double.IsFinite(value switch
    {
        float number => number,
        double number => number,
        Vector3 v => v.x + v.y + v.z,
        Quat q => q.x + q.y + q.z + q.w,
        _ => 0,
    });

    static object Take(Type type, BinaryStream stream) =>
        type == typeof(bool) ? stream.TakeBool() :
        type == typeof(sbyte) ? (sbyte)stream.TakeInt16() :
        type == typeof(int) ? stream.TakeInt32() :
        type == typeof(uint) ? stream.TakeUInt32() :
        type == typeof(float) ? stream.TakeFloat() :
        type == typeof(double) ? stream.TakeDouble() :
        type == typeof(Vector3) ? new Vector3(stream.TakeDouble(), stream.TakeDouble(), stream.TakeDouble()) :
        type == typeof(Quat) ? new Quat(stream.TakeDouble(), stream.TakeDouble(), stream.TakeDouble(), stream.TakeDouble()) :
        type == typeof(bool[]) ? stream.TakeBoolArray() :
        type == typeof(int[]) ? stream.TakeInt32Array() :
        type == typeof(uint[]) ? stream.TakeUInt32Array() :
        type == typeof(List<int>) ? new List<int>(stream.TakeInt32Array()) :
        type == typeof(List<string>) ? new List<string>(stream.TakeStringArray()) :
        Enum.ToObject(type, stream.TakeInt32());

    public static bool ToBinary(string format, short version, out byte[] binary, Action<BinaryExporter> write)
    {
        BinaryExporter file = new();
        file.Init();
        file.SetHeader(format, version);
        write(file);
        return file.CreateBinary(out binary);
    }

    public bool ToBinary(string format, short version, T record, out byte[] binary) =>
        ToBinary(format, version, out binary, file => Write(file, record));

    /// <summary>Reads a whole record. It changes only when every element is known.</summary>
    public bool FromBinary(string format, byte[]? binary, ref T record)
    {
        // Fields without an element in the binary keep the caller's values. The local is also
        // needed because a lambda cannot capture a ref parameter.
        var read = record;
        if (!BinaryImporter.TryImport(format, binary, (tag, stream) => Take(tag, stream, ref read))) return false;
        record = read;
        return true;
    }
}
