using System.Runtime.CompilerServices;
using com.file;
using kx.core;

namespace rna.ingame;

/// <summary>Returns a reference to a field, to read it and to write it.</summary>
delegate ref V Field<in T, V>(T of);

/// <summary>
/// The single values of a table file, in the order in which they are written. One list serves reading and writing, and has the value that
/// counts when a file lacks one. Each takes four bytes; flags and small enumerations take one.
/// </summary>
sealed class Values<T>
{
    readonly List<Value> values = [];

    readonly record struct Value(short Tag, Action<T, BinaryStream> Take, Action<T, BinaryExporter>? Add, Action<T, T> Copy, Action<T> Clear);

    public Values<T> Add<V>(short tag, Field<T, V> field, V absent = default) where V : unmanaged
    {
        values.Add(new(tag,
            (table, stream) => field(table) = Take<V>(stream),
            (table, file) =>
            {
                if (Unsafe.SizeOf<V>() == 1) file.AddByte(tag, Unsafe.BitCast<V, byte>(field(table)));
                else file.AddU32(tag, Unsafe.BitCast<V, uint>(field(table)));
            },
            (from, to) => field(to) = field(from),
            table => field(table) = absent));
        return this;
    }

    /// <summary>Skips values of older files that have no meaning any more.</summary>
    public Values<T> Skip(params ReadOnlySpan<short> tags)
    {
        foreach (var tag in tags) values.Add(new(tag, (_, stream) => stream.TakeUInt32(), null, (_, _) => { }, _ => { }));
        return this;
    }

    /// <summary>False when the tag is none of these.</summary>
    public bool Take(short tag, BinaryStream stream, T table)
    {
        foreach (var value in values)
            if (value.Tag == tag)
            {
                value.Take(table, stream);
                return true;
            }
        return false;
    }

    public void Write(BinaryExporter file, T table)
    {
        foreach (var value in values) value.Add?.Invoke(table, file);
    }

    public void Copy(T from, T to)
    {
        foreach (var value in values) value.Copy(from, to);
    }

    /// <summary>Gives every value what it has when a file lacks it.</summary>
    public T Clear(T table)
    {
        foreach (var value in values) value.Clear(table);
        return table;
    }

    static V Take<V>(BinaryStream stream) where V : unmanaged
    {
        if (Unsafe.SizeOf<V>() == 4) return TableNumber.Checked(Unsafe.BitCast<uint, V>(stream.TakeUInt32()));
        var value = stream.TakeByte();
        return Unsafe.BitCast<byte, V>(typeof(V) == typeof(bool) ? Math.Min(value, (byte)1) : value);
    }
}
