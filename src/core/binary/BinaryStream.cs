/*
 * Moves one cursor through a fixed byte array, for writing and reading alike. SetBinary has to
 * come first, since it supplies the array and puts the cursor at its start. Write methods get
 * their bytes from Room and Take methods from Next, and both advance the cursor, so values must be
 * taken in the order and with the widths in which they were written. Arrays and strings go through
 * WriteSpan on the way in and through TakeCount on the way out, which keeps the count and the
 * elements in step. The array never grows, so the caller must make it large enough beforehand.
 */
using System.Buffers.Binary;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using multiplay.debug;

namespace kx.core;

/// <summary>
/// A cursor over bytes that the caller supplies. Everything is little-endian; an array is an int32 count and its elements, a
/// string an int32 count of UTF-16 units and the units. What is read may be forged, so every count is checked against the
/// bytes left before anything is allocated.
/// </summary>
public sealed class BinaryStream
{
    public enum SeekOrigins { Begin, Current, End }

    /// <summary>
    /// Held by reference, not copied: writes land in the caller's own array.
    /// </summary>
    byte[]? binary_;
    int position_;

    public byte[]? binary => binary_;
    public int position => position_;

    /// <summary>
    /// Also makes a used stream ready for another array. The bytes already in the array are left as
    /// they are.
    /// </summary>
    public void SetBinary(byte[] bytes)
    {
        binary_ = bytes;
        position_ = 0;
    }

    public bool Seek(int offset, SeekOrigins origin)
    {
        if (binary_ == null) return false;
        // The 0L makes the sum a long, so a large offset cannot wrap round into the valid range.
        var target = offset + origin switch { SeekOrigins.Begin => 0L, SeekOrigins.Current => position_, _ => binary_.Length };
        // The end itself is refused, and a refused seek leaves the cursor where it was. With 10
        // bytes, -4 from End gives 6, but 0 from End gives 10 and returns false.
        if (target < 0 || target >= binary_.Length) return false;
        position_ = (int)target;
        return true;
    }

    public void WriteBool(bool value) => Room(1)[0] = value ? (byte)1 : (byte)0;
    public void WriteByte(byte value) => Room(1)[0] = value;
    public void WriteChar(char value) => BinaryPrimitives.WriteUInt16LittleEndian(Room(2), value);
    public void WriteInt16(short value) => BinaryPrimitives.WriteInt16LittleEndian(Room(2), value);
    public void WriteUInt16(ushort value) => BinaryPrimitives.WriteUInt16LittleEndian(Room(2), value);
    public void WriteInt32(int value) => BinaryPrimitives.WriteInt32LittleEndian(Room(4), value);
    public void WriteUInt32(uint value) => BinaryPrimitives.WriteUInt32LittleEndian(Room(4), value);
    public void WriteInt64(long value) => BinaryPrimitives.WriteInt64LittleEndian(Room(8), value);
    public void WriteUInt64(ulong value) => BinaryPrimitives.WriteUInt64LittleEndian(Room(8), value);
    public void WriteFloat(float value) => BinaryPrimitives.WriteSingleLittleEndian(Room(4), value);
    public void WriteDouble(double value) => BinaryPrimitives.WriteDoubleLittleEndian(Room(8), value);

    /// <summary>
    /// Unlike the single-value overloads, these put a count in front: three bytes take 4 + 3 = 7
    /// bytes.
    /// </summary>
    public void WriteByte(byte[] values) => WriteArray(values);
    public void WriteChar(char[] values) => WriteArray(values);
    public void WriteInt16(short[] values) => WriteArray(values);
    public void WriteUInt16(ushort[] values) => WriteArray(values);
    public void WriteInt32(int[] values) => WriteArray(values);
    public void WriteUInt32(uint[] values) => WriteArray(values);
    public void WriteInt64(long[] values) => WriteArray(values);
    public void WriteUInt64(ulong[] values) => WriteArray(values);
    public void WriteFloat(float[] values) => WriteArray(values);
    public void WriteDouble(double[] values) => WriteArray(values);
    public void WriteInt32(int[]?[] values) => WriteJagged(values);
    public void WriteUInt32(uint[]?[] values) => WriteJagged(values);

    /// <summary>
    /// The count written is length, not the size of the array, so a partly filled buffer can be
    /// passed.
    /// </summary>
    public void WriteByte(byte[] values, int length)
    {
        Debug.Assert(values != null && length >= 0 && length <= values.Length, "invalid variables");
        WriteSpan<byte>(values.AsSpan(0, length));
    }

    public void WriteString(string value)
    {
        Debug.Assert(value != null, "invalid variables");
        // The count is in UTF-16 units, not bytes: "ab" is written as the count 2 and 4 bytes, 8
        // in all.
        WriteSpan<char>(value);
    }

    public void WriteString(string[] values)
    {
        Debug.Assert(values != null, "invalid variables");
        WriteInt32(values.Length);
        foreach (var value in values) WriteString(value);
    }

    public bool TakeBool() => Next(1)[0] != 0;
    public byte TakeByte() => Next(1)[0];
    public char TakeChar() => (char)BinaryPrimitives.ReadUInt16LittleEndian(Next(2));
    public short TakeInt16() => BinaryPrimitives.ReadInt16LittleEndian(Next(2));
    public ushort TakeUInt16() => BinaryPrimitives.ReadUInt16LittleEndian(Next(2));
    public int TakeInt32() => BinaryPrimitives.ReadInt32LittleEndian(Next(4));
    public uint TakeUInt32() => BinaryPrimitives.ReadUInt32LittleEndian(Next(4));
    public long TakeInt64() => BinaryPrimitives.ReadInt64LittleEndian(Next(8));
    public float TakeFloat() => BinaryPrimitives.ReadSingleLittleEndian(Next(4));
    public double TakeDouble() => BinaryPrimitives.ReadDoubleLittleEndian(Next(8));

    public byte[] TakeByteArray() => TakeArray<byte>();
    public int[] TakeInt32Array() => TakeArray<int>();
    public uint[] TakeUInt32Array() => TakeArray<uint>();
    public long[] TakeInt64Array() => TakeArray<long>();
    public float[] TakeFloatArray() => TakeArray<float>();
    /// <summary>Like <see cref="TakeFloatArray"/> without a copy, for long arrays that are converted at once.</summary>
    internal ReadOnlySpan<float> TakeFloats() =>
        BitConverter.IsLittleEndian ? MemoryMarshal.Cast<byte, float>(Next(sizeof(float) * TakeCount(sizeof(float)))) : TakeFloatArray();

    public bool[] TakeBoolArray()
    {
        var values = new bool[TakeCount(1)];
        var bytes = Next(values.Length);
        // Converted one by one, because a byte such as 2 copied straight into a bool would not be
        // a normal true.
        for (var i = 0; i < values.Length; i++) values[i] = bytes[i] != 0;
        return values;
    }

    /// <summary>
    /// TakeCount runs first and moves the cursor to the units, which Fill then reads straight into
    /// the new string.
    /// </summary>
    public string TakeString() => string.Create(TakeCount(2), this, (units, stream) => stream.Fill(units));

    public string[] TakeStringArray()
    {
        // Even an empty string takes 4 bytes for its count, so 40 bytes left allow at most 10
        // strings.
        var values = new string[TakeCount(4)];
        for (var i = 0; i < values.Length; i++) values[i] = TakeString();
        return values;
    }

    Span<byte> Room(int width)
    {
        Debug.Assert(binary_ != null && width <= binary_.Length - position_, "not initialized");
        position_ += width;
        return binary_.AsSpan(position_ - width, width);
    }

    ReadOnlySpan<byte> Next(int width)
    {
        Debug.Assert(binary_ != null && width <= binary_.Length - position_, "fatal!!!!!!!!!");
        position_ += width;
        return binary_.AsSpan(position_ - width, width);
    }

    void WriteArray<T>(T[]? values) where T : unmanaged
    {
        Debug.Assert(values != null, "invalid variables");
        WriteSpan<T>(values);
    }

    void WriteJagged<T>(T[]?[]? values) where T : unmanaged
    {
        Debug.Assert(values != null, "invalid variables");
        WriteInt32(values.Length);
        // A null inner array becomes an empty span and is written as count 0, so a reader cannot
        // tell it from an empty one.
        foreach (var inner in values) WriteSpan<T>(inner);
    }

    // Elements before the first one that does not fit stay written.
    void WriteSpan<T>(ReadOnlySpan<T> values) where T : unmanaged
    {
        WriteInt32(values.Length);
        var width = Unsafe.SizeOf<T>();
        // Only whole elements count: with 10 bytes left and a width of 4, two fit and 2 bytes stay
        // unused.
        var fitting = Math.Min(values.Length, (binary_!.Length - position_) / width);
        var room = Room(fitting * width);
        MemoryMarshal.AsBytes(values[..fitting]).CopyTo(room);
        // Swaps the copy in the stream, so the caller's values stay untouched.
        if (!BitConverter.IsLittleEndian) SwapBytes(room, width);
        Debug.Assert(fitting == values.Length, "not initialized");
    }

    int TakeCount(int width)
    {
        var count = TakeInt32();
        // Divides instead of multiplying, since count * width could overflow: 1073741824 * 4 wraps
        // to 0 as an int and would pass.
        Debug.Assert(count >= 0 && count <= (binary_!.Length - position_) / width, "fatal!!!!!!!!!");
        return count;
    }

    T[] TakeArray<T>() where T : unmanaged
    {
        var values = new T[TakeCount(Unsafe.SizeOf<T>())];
        Fill(values.AsSpan());
        return values;
    }

    /// <summary>
    /// Reads no count itself: the caller sizes the span from TakeCount beforehand.
    /// </summary>
    void Fill<T>(Span<T> values) where T : unmanaged
    {
        var bytes = MemoryMarshal.AsBytes(values);
        Next(bytes.Length).CopyTo(bytes);
        if (!BitConverter.IsLittleEndian) SwapBytes(bytes, Unsafe.SizeOf<T>());
    }

    static void SwapBytes(Span<byte> bytes, int width)
    {
        // Reverses each element by itself, so 01 02 03 04 with width 2 becomes 02 01 04 03. The
        // length must be a multiple of the width, which holds as both callers pass whole elements.
        for (var i = 0; i < bytes.Length; i += width) bytes.Slice(i, width).Reverse();
    }
}
