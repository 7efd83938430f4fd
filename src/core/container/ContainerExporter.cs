/*
 * Collects tagged values and turns them into one byte array. Begin, or Init and SetHeader,
 * prepares an instance; the Add methods then wrap a value with its size rule and writer in an
 * Element and append it to elements_. CreateBinary has the header add up the sizes, allocate the
 * array and run the writers in the order of the Add calls. No kind is stored beside a tag, so tag
 * and layout must match what the reader of the format expects.
 */
using kx.core;
using kx.core.file;
using kx.core.file.element;

namespace com.file;

/// <summary>
/// Writes the tagged containers in which levels, tables, replays and snapshots are stored. Values are kept by reference until
/// the bytes are made.
/// </summary>
public sealed partial class BinaryExporter
{
    readonly Header header_ = new();
    List<IElement>? elements_;

    /// <summary>A writer that has its head and is ready for elements.</summary>
    public static BinaryExporter Begin(string format, short version)
    {
        var exporter = new BinaryExporter();
        exporter.Init();
        exporter.SetHeader(format, version);
        return exporter;
    }

    /// <summary>
    /// Needs a fresh or terminated instance: while elements_ holds a list, even an empty one, the
    /// assertion fails.
    /// </summary>
    public bool Init()
    {
        Morsk.Assert(elements_ == null, "do already initialized");
        elements_ = [];
        return true;
    }

    /// <summary>
    /// Only the elements go; format and version stay in header_ for the next Init unless SetHeader
    /// replaces them.
    /// </summary>
    public void Term() => elements_ = null;

    public bool SetHeader(string format, short version)
    {
        header_.format = format;
        header_.version = version;
        return true;
    }

    /// <summary>
    /// Leaves the elements in place, so a later call writes them again along with what was added
    /// since. The format LEVEL and one AddS32 give 6 + 2 * 5 bytes for the head and 2 + 4 for the
    /// element, 22 in all.
    /// </summary>
    public bool CreateBinary(out byte[] binary)
    {
        Morsk.Assert(elements_ != null && header_.format != null, "not initialized");
        // False from the header means that an element holds null, which shows up here and not in
        // the Add call that brought it.
        Morsk.Assert(header_.CreateBinary(elements_, out var whole), "not initialized");
        binary = whole;
        return true;
    }

    public bool AddByte(short tag, byte value) => Add(tag, value, 1, (stream, v) => stream.WriteByte(v));
    public bool AddBool(short tag, bool value) => Add(tag, value, 1, (stream, v) => stream.WriteBool(v));
    public bool AddChar(short tag, char value) => Add(tag, value, 2, (stream, v) => stream.WriteChar(v));
    public bool AddS16(short tag, short value) => Add(tag, value, 2, (stream, v) => stream.WriteInt16(v));
    public bool AddU16(short tag, ushort value) => Add(tag, value, 2, (stream, v) => stream.WriteUInt16(v));
    public bool AddS32(short tag, int value) => Add(tag, value, 4, (stream, v) => stream.WriteInt32(v));
    public bool AddU32(short tag, uint value) => Add(tag, value, 4, (stream, v) => stream.WriteUInt32(v));
    public bool AddS64(short tag, long value) => Add(tag, value, 8, (stream, v) => stream.WriteInt64(v));
    public bool AddU64(short tag, ulong value) => Add(tag, value, 8, (stream, v) => stream.WriteUInt64(v));
    public bool AddFloat(short tag, float value) => Add(tag, value, 4, (stream, v) => stream.WriteFloat(v));
    public bool AddDouble(short tag, double value) => Add(tag, value, 8, (stream, v) => stream.WriteDouble(v));

    public bool AddByteArray(short tag, byte[] value) => Add(tag, value, v => 4 + v.Length, (stream, v) => stream.WriteByte(v));
    /// <summary>
    /// ConvertAll makes a new array at once: later changes to value don't reach the container, as
    /// they would with the other arrays here, and null throws in this call.
    /// </summary>
    public bool AddBoolArray(short tag, bool[] value) => AddByteArray(tag, Array.ConvertAll(value, v => v ? (byte)1 : (byte)0));
    public bool AddCharArray(short tag, char[] value) => Add(tag, value, v => 4 + 2 * v.Length, (stream, v) => stream.WriteChar(v));
    public bool AddS16Array(short tag, short[] value) => Add(tag, value, v => 4 + 2 * v.Length, (stream, v) => stream.WriteInt16(v));
    public bool AddU16Array(short tag, ushort[] value) => Add(tag, value, v => 4 + 2 * v.Length, (stream, v) => stream.WriteUInt16(v));
    public bool AddS32Array(short tag, int[] value) => Add(tag, value, v => 4 + 4 * v.Length, (stream, v) => stream.WriteInt32(v));
    public bool AddU32Array(short tag, uint[] value) => Add(tag, value, v => 4 + 4 * v.Length, (stream, v) => stream.WriteUInt32(v));
    public bool AddS64Array(short tag, long[] value) => Add(tag, value, v => 4 + 8 * v.Length, (stream, v) => stream.WriteInt64(v));
    public bool AddU64Array(short tag, ulong[] value) => Add(tag, value, v => 4 + 8 * v.Length, (stream, v) => stream.WriteUInt64(v));
    public bool AddFloatArray(short tag, float[] value) => Add(tag, value, v => 4 + 4 * v.Length, (stream, v) => stream.WriteFloat(v));
    public bool AddDoubleArray(short tag, double[] value) => Add(tag, value, v => 4 + 8 * v.Length, (stream, v) => stream.WriteDouble(v));

    /// <summary>
    /// A missing inner array is sized like an empty one: [[1, 2], null] takes 4 + (4 + 8) + 4 = 20
    /// bytes.
    /// </summary>
    public bool AddS32DoubleArray(short tag, int[]?[] value) =>
        Add(tag, value, v => 4 + v.Sum(inner => 4 + 4 * (inner?.Length ?? 0)), (stream, v) => stream.WriteInt32(v));

    public bool AddU32DoubleArray(short tag, uint[]?[] value) =>
        Add(tag, value, v => 4 + v.Sum(inner => 4 + 4 * (inner?.Length ?? 0)), (stream, v) => stream.WriteUInt32(v));

    public bool AddString(short tag, string value) => Add(tag, value, v => 4 + 2 * v.Length, (stream, v) => stream.WriteString(v));

    /// <summary>
    /// Unlike an inner array above, a text must not be null: text.Length would throw while
    /// CreateBinary adds up the sizes.
    /// </summary>
    public bool AddStringArray(short tag, string[] value) =>
        Add(tag, value, v => 4 + v.Sum(text => 4 + 2 * text.Length), (stream, v) => stream.WriteString(v));

    /// <summary>
    /// For values of fixed width. The struct constraint rules out null, so such an element always
    /// has a size.
    /// </summary>
    bool Add<T>(short tag, T value, int size, Action<BinaryStream, T> write) where T : struct => Add(tag, value, _ => size, write);

    /// <summary>
    /// Doesn't compare tags, so using one twice writes two elements. The size rule covers the
    /// payload only; Element adds the 2 bytes of the tag.
    /// </summary>
    bool Add<T>(short tag, T value, Func<T, int> size, Action<BinaryStream, T> write)
    {
        Morsk.Assert(elements_ != null, "not initialized");
        elements_.Add(new Element<T>(tag, value, size, write));
        return true;
    }
}
