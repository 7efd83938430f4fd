/*
 * Keeps wind rows by id and one ratio that belongs to the table as a whole. A file mixes both, so
 * reading offers each element first to kValues and then to the row columns, and writing puts the
 * ratio among the columns. Blocks handles fields that hold several numbers for each row.
 */
using com.file;
using kx.core;
using rna.ingame.database.wind;

namespace rna.ingame.database;

/// <summary>The winds of the stages, found by the number that a stage names.</summary>
public sealed class Wind : Database
{
    const string kFormat = "INWND";

    static readonly Values<Wind> kValues = new Values<Wind>().Add(1, t => ref t.wind_ratio);

    static readonly Columns<Parameter> kParameters = new Columns<Parameter>(0)
        .Id(2)
        .Add(3, row => ref row.phase)
        .Add(new Blocks(4, Parameter.kDirections, row => ref row.probability_direction, isNeeded: true))
        .Add(new Blocks(5, Parameter.kPowers, row => ref row.probability_power, isNeeded: true))
        .Add(new Blocks(6, Parameter.kPowers, row => ref row.max_power, isNeeded: false));

    public float wind_ratio;
    public UniqueObjectList<Parameter>? parameters { get; private set; }

    /// <summary>Makes the table empty: there is no wind.</summary>
    public bool Init()
    {
        parameters = new();
        return parameters.Init();
    }

    public override bool Init(byte[]? binary)
    {
        // A scratch object takes the ratio, so this table's own ratio changes only when the whole
        // file has been accepted.
        var values = new Wind();
        var read = kParameters.Read();
        // The order matters: a table that has rows fails before anything is read, and Refuse sees
        // only tags that neither list knows.
        var isWhole = !Valid() && Read(kFormat, binary, (tag, stream) =>
            kValues.Take(tag, stream, values) || read.Take(tag, stream) || Refuse("not supported format"));
        UniqueObjectList<Parameter>? rows = null;
        if (!isWhole || !read.Build(out rows))
        {
            // Failure empties the table before the assertion, even if it held rows from an earlier
            // call.
            Term();
            Morsk.Assert(false, "failed to initialize with DNA");
        }
        // The file has no names, so they are made from the ids: id 7 becomes "ID: 7".
        foreach (var row in rows.table!.Values) row.name = $"ID: {row.id}";
        wind_ratio = values.wind_ratio;
        parameters = rows;
        return true;
    }

    public void Term()
    {
        parameters?.Term();
        parameters = null;
    }

    public override bool ToBinary(out byte[] binary)
    {
        Morsk.Assert(Valid(), "invalid database state");
        // Tag 0 is the row count, so the ratio is written right behind it and before the ids.
        return Write(kFormat, out binary, file => kParameters.Write(file, parameters, after: 0, () => kValues.Write(file, this)));
    }

    public bool IsInitialized() => parameters != null;
    public override bool Valid() => IsInitialized();

    /// <summary>A fixed number of values for each row, all rows in one array.</summary>
    sealed class Blocks(short tag, int size, Field<Parameter, float[]> field, bool isNeeded) : Column<Parameter>
    {
        public override bool Knows(short other) => other == tag;
        public override void Take(short _, BinaryStream stream, ref object? taken) => taken = stream.TakeFloatArray();

        /// <summary>
        /// With 3 rows and a size of 4, at least 12 numbers are needed; extra ones are ignored. The
        /// product is taken as long so that a huge count cannot overflow. A missing array passes if
        /// it is optional or there are no rows.
        /// </summary>
        public override bool Fits(int count, object? taken) =>
            taken is float[] values ? values.Length >= (long)count * size : !isNeeded || count == 0;

        public override void Fill(Parameter[] rows, object? taken)
        {
            // With a size of 4, row 2 gets values 8 to 11. The range copies, so each row owns its
            // array; without a column it gets zeros.
            for (var i = 0; i < rows.Length; i++)
                field(rows[i]) = taken is float[] values ? values[(i * size)..((i + 1) * size)] : new float[size];
        }

        /// <summary>
        /// The reverse of Fill. Each row's array must have exactly the block size, or the rows
        /// behind it shift when read back.
        /// </summary>
        public override void Write(BinaryExporter file, Parameter[] rows) =>
            file.AddFloatArray(tag, [.. rows.SelectMany(row => field(row))]);
    }
}
