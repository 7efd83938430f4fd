using System.Runtime.CompilerServices;
using com.file;
using kx.core;
using kx.core.math;

namespace rna.ingame;

/// <summary>
/// How rows of one kind lie in a table file: their number, then an array for each field, in the order in which they are written. One list
/// serves reading and writing. A file may lack a column only when that has a value for this case.
/// </summary>
/// <param name="isCountFirst">Refuses a column that comes before the number of rows.</param>
sealed class Columns<T>(short countTag, bool isCountFirst = true) where T : UniqueObject, new()
{
    readonly List<Column<T>> columns = [];
    readonly short countTag = countTag;
    readonly bool isCountFirst = isCountFirst;

    public Columns<T> Id(short tag, uint? absent = null) => Add(tag, row => row.id, (row, id) => row.id = id, absent);

    public Columns<T> Add<V>(short tag, Field<T, V> field, V? absent = null, bool mayBeInfinite = false) where V : unmanaged =>
        Add(tag, row => field(row), (row, value) => field(row) = TableNumber.Checked(value, mayBeInfinite), absent);

    public Columns<T> Flags(short tag, Field<T, bool> field) => Add(new ArrayColumn<T, bool>(tag, stream => stream.TakeBoolArray(),
        (file, values) => file.AddBoolArray(tag, values), row => field(row), (row, value) => field(row) = value, isNeeded: false));

    /// <summary>Missing vectors at the end are zero.</summary>
    public Columns<T> Vectors(short tag, Field<T, Vector3> field, Vector3? absent = null) => Add(new ArrayColumn<T, Vector3>(tag,
        stream =>
        {
            BinaryImporter.TakeVector3(stream, out var values);
            return Array.ConvertAll(values, value => TableNumber.Checked(value));
        },
        (file, values) => file.AddVector3Array(tag, values), row => field(row), (row, value) => field(row) = value, absent == null)
    { Absent = absent ?? default, MayBeShort = true });

    public Columns<T> Names(short tag) => Texts(tag, row => row.name, (row, text) => row.name = text);

    public Columns<T> Texts(short tag, Func<T, string?> get, Action<T, string> set, bool isNeeded = true) =>
        Add(new ArrayColumn<T, string>(tag, stream => stream.TakeStringArray(), (file, values) => file.AddStringArray(tag, values),
            row => get(row) ?? "", set, isNeeded));

    public Columns<T> Add(Column<T> column)
    {
        columns.Add(column);
        return this;
    }

    /// <param name="aside">Writes other elements among the columns, behind the one with the tag <paramref name="after"/>.</param>
    public void Write(BinaryExporter file, UniqueObjectList<T>? list, short after = -1, Action? aside = null)
    {
        T[] rows = [.. list!.table!.Values];
        file.AddS32(countTag, rows.Length);
        if (countTag == after) aside?.Invoke();
        foreach (var column in columns)
        {
            column.Write(file, rows);
            if (column.Knows(after)) aside?.Invoke();
        }
    }

    public Reader Read() => new(this);

    Columns<T> Add<V>(short tag, Func<T, V> get, Action<T, V> set, V? absent) where V : unmanaged => Add(new ArrayColumn<T, V>(tag,
        stream => Array.ConvertAll(stream.TakeUInt32Array(), Unsafe.BitCast<uint, V>),
        (file, values) => file.AddU32Array(tag, Array.ConvertAll(values, Unsafe.BitCast<V, uint>)), get, set, absent == null)
    { Absent = absent.GetValueOrDefault() });

    /// <summary>Collects the columns while one file is read.</summary>
    public sealed class Reader(Columns<T> format)
    {
        readonly object?[] taken = new object?[format.columns.Count];
        int count = -1;

        /// <summary>False when the tag belongs to something else.</summary>
        public bool Take(short tag, BinaryStream stream)
        {
            if (tag == format.countTag)
            {
                Morsk.Assert(count < 0, "do already initialized");
                count = stream.TakeInt32();
                Morsk.Assert(count >= 0, "fatal error");
                return true;
            }
            var i = format.columns.FindIndex(column => column.Knows(tag));
            if (i < 0) return false;
            Morsk.Assert(count >= 0 || !format.isCountFirst, "fatal error");
            format.columns[i].Take(tag, stream, ref taken[i]);
            return true;
        }

        /// <summary>
        /// The rows, once the file has been read to its end. False when a column is missing or too short, or when two rows that
        /// must differ have one name.
        /// </summary>
        public bool Build([NotNullWhen(true)] out UniqueObjectList<T>? list, bool haveOwnNames = false)
        {
            list = null;
            // Nothing is made before it is clear that the file has that many rows.
            if (count < 0 || !format.columns.Zip(taken).All(column => column.First.Fits(count, column.Second))) return false;
            var rows = new T[count];
            for (var i = 0; i < count; i++) rows[i] = new();
            for (var i = 0; i < taken.Length; i++) format.columns[i].Fill(rows, taken[i]);
            if (haveOwnNames && rows.DistinctBy(row => row.name).Count() < count) return false;

            list = new();
            list.Init();
            foreach (var row in rows) list.AddObject(row);
            return true;
        }
    }
}

/// <summary>One field of all rows.</summary>
abstract class Column<T>
{
    public abstract bool Knows(short tag);
    /// <param name="taken">What this column got from the file so far.</param>
    public abstract void Take(short tag, BinaryStream stream, ref object? taken);
    public abstract bool Fits(int count, object? taken);
    public abstract void Fill(T[] rows, object? taken);
    public abstract void Write(BinaryExporter file, T[] rows);
}

/// <summary>A column that is one array with a value for each row.</summary>
sealed class ArrayColumn<T, V>(short tag, Func<BinaryStream, V[]> take, Action<BinaryExporter, V[]> add, Func<T, V> get, Action<T, V> set,
    bool isNeeded) : Column<T>
{
    public V? Absent { get; init; }
    public bool MayBeShort { get; init; }

    public override bool Knows(short other) => other == tag;
    public override void Take(short _, BinaryStream stream, ref object? taken) => taken = take(stream);
    public override void Write(BinaryExporter file, T[] rows) => add(file, Array.ConvertAll(rows, row => get(row)));

    public override bool Fits(int count, object? taken) =>
        taken is V[] values ? MayBeShort ? values.Length <= count : values.Length >= count : !isNeeded || count == 0;

    public override void Fill(T[] rows, object? taken)
    {
        var values = taken as V[];
        for (var i = 0; i < rows.Length; i++)
            if (values == null) set(rows[i], Absent!);
            else if (i < values.Length) set(rows[i], values[i]);
    }
}
