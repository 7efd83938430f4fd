/*
 * Keeps named rows by id and moves them to and from a file through kParameters. Calls on a table
 * without rows set up give false instead of failing an assertion. Names are kept filled and
 * distinct both when a file is read and when a row is added, so a name set elsewhere must respect
 * that.
 */
using rna.ingame.database.yale;

namespace rna.ingame.database;

/// <summary>The yells of the characters.</summary>
public sealed class Yale : Database
{
    const string kFormat = "INYALE";

    /// <summary>
    /// The row count must come before the columns. Tags 6 to 8 may be missing and then give 14,
    /// 0.01 and 0; the others are required once there are rows.
    /// </summary>
    static readonly Columns<Parameter> kParameters = new Columns<Parameter>(0)
        .Id(1)
        .Names(2)
        .Add(3, row => ref row.horizontal_ratio)
        .Add(4, row => ref row.up_power)
        .Add(5, row => ref row.restitution_ratio)
        .Add(6, row => ref row.threshold_velocity, 14)
        .Add(7, row => ref row.reference_min_velocity, 0.01f)
        .Add(8, row => ref row.reference_max_velocity, 0);

    public UniqueObjectList<Parameter>? parameters { get; private set; }

    public bool Init()
    {
        if (parameters != null) return false;
        parameters = new();
        return parameters.Init();
    }

    /// <summary>Reads the table from its file. When it has rows already, it only loses them, and has to be read again.</summary>
    public override bool Init(byte[]? binary)
    {
        var read = kParameters.Read();
        // A file that cannot be read or built returns here, before Term, so rows already loaded
        // survive it.
        if (binary == null || !Read(kFormat, binary, read.Take) || !read.Build(out var rows, haveOwnNames: true)) return false;
        // Must be noted before Term, which makes the field null in either case.
        var wasEmpty = parameters == null;
        Term();
        // Build has already refused repeated names; this refuses empty ones, and the table then
        // stays unset.
        if (wasEmpty && rows.table!.Values.All(row => row.name != "")) parameters = rows;
        return parameters != null;
    }

    public void Term()
    {
        parameters?.Term();
        parameters = null;
    }

    public override bool ToBinary(out byte[] binary)
    {
        // Set first because an invalid table skips Write, and the caller still needs an array.
        binary = [];
        return Valid() && Write(kFormat, out binary, file => kParameters.Write(file, parameters));
    }

    public override bool Valid() => parameters != null;

    /// <summary>Adds a yell. False when the name is empty or taken.</summary>
    public bool AddYaleParameter(string yale_name, [NotNullWhen(true)] out Parameter? parameter)
    {
        parameter = null;
        if (parameters?.table == null || string.IsNullOrEmpty(yale_name) || parameters.table.Values.Any(row => row.name == yale_name)) return false;
        // The list assigns the new id. The row is listed before it has its name, so the name had
        // to be checked beforehand.
        parameters.CreateObject(out parameter);
        parameter.name = yale_name;
        return true;
    }

    public bool DeleteYale(uint id) => parameters?.table != null && parameters.DeleteObject(id);

    public bool TryGetYale(uint id, [NotNullWhen(true)] out Parameter? parameter)
    {
        parameter = null;
        return parameters?.table != null && parameters.table.TryGetValue(id, out parameter);
    }
}
