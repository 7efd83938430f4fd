using System.Globalization;
using System.Reflection;
using kx.core.math;
using rna;

namespace Zarvo.Content;

/// <summary>
/// A row of a table in the game's own text format. "[name]" begins a row and "field = value" sets one of its fields. Fields before the
/// first row hold for all rows, and missing ones keep the value of a new row. "#" begins a comment. Flags are written by name, separated by
/// commas; vectors and lists are separated by spaces. "scrambled 3" is the scrambled form of the id 3, and "none" is no row. The path of a
/// sequence, "asm/…", becomes the id of its row.
/// </summary>
sealed record Sheet(string Name, List<(string Field, string Value)> Values)
{
    /// <param name="name">The name of a file in this folder, without its extension.</param>
    public static List<Sheet> Read(string name)
    {
        List<Sheet> rows = [];
        List<(string, string)> shared = [], values = shared;
        foreach (var line in Source.Read($"tables/{name}.txt").Split('\n', StringSplitOptions.TrimEntries))
        {
            if (line is "" or ['#', ..]) continue;
            if (line is ['[', .. var title, ']'])
            {
                values = [.. shared];
                rows.Add(new(title, values));
            }
            else if (line.Split('=', 2, StringSplitOptions.TrimEntries) is [var field, var value]) values.Add((field, value));
            else throw new FormatException($"{name}: \"{line}\" is neither a row nor a field.");
        }
        return rows;
    }

    /// <param name="find">Returns the id of a row in another table, for fields that name one.</param>
    public T Fill<T>(T row, Func<string, uint>? find = null) where T : class
    {
        foreach (var (name, text) in Values)
        {
            var field = typeof(T).GetField(name);
            var property = typeof(T).GetProperty(name, BindingFlags.Instance | BindingFlags.Public);
            if ((field?.FieldType ?? property?.PropertyType) is not { } type) throw new FormatException($"[{Name}]: there is no field \"{name}\".");
            object value;
            try { value = Parse(text, type, find); }
            catch (Exception e) when (e is FormatException or ArgumentException or OverflowException)
            {
                throw new FormatException($"[{Name}]: \"{text}\" is no value of {name}.", e);
            }
            field?.SetValue(row, value);
            property?.SetValue(row, value);
        }
        return row;
    }

    /// <summary>Removes and returns a value that is not a field of the row.</summary>
    public string Take(string name)
    {
        var value = Values.Find(value => value.Field == name);
        if (!Values.Remove(value)) throw new FormatException($"[{Name}]: there is no {name}.");
        return value.Value;
    }

    public static bool IsSequence(string value) => value.StartsWith("asm/", StringComparison.Ordinal);

    /// <summary>The id of a sequence's row. It is made from the path, so that each table can be built on its own.</summary>
    public static uint SequenceId(string file) => (uint)Zarvo.Engine.Animator.Hash(file);

    static object Parse(string text, Type type, Func<string, uint>? find)
    {
        var culture = CultureInfo.InvariantCulture;
        var parts = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (type == typeof(string)) return text;
        if (type == typeof(Vector3)) return new Vector3(Number(0), Number(1), Number(2));
        if (type == typeof(float[])) return Array.ConvertAll(parts, part => float.Parse(part, culture));
        if (type.IsEnum) return Enum.Parse(type, text);
        if (type == typeof(uint)) return Id();
        if (type == typeof(int)) return text[0] == 's' ? (int)Id() : int.Parse(text, culture);
        if (type == typeof(byte[])) return System.Text.Encoding.ASCII.GetBytes(text);
        return Convert.ChangeType(text, type, culture);

        double Number(int i) => double.Parse(parts[i], culture);

        uint Id() => parts switch
        {
            _ when IsSequence(text) => SequenceId(text),
            ["none"] => UniqueObject.kInvalidID,
            ["scrambled", "none"] => ID.ScrambleID(UniqueObject.kInvalidID),
            ["scrambled", var number] => ID.ScrambleID(uint.Parse(number, culture)),
            _ => uint.TryParse(text, culture, out var id) ? id : find?.Invoke(text) ?? throw new FormatException(),
        };
    }
}
