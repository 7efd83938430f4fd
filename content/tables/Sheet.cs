using System.Globalization;
using System.Reflection;
using kx.core.math;
using rna;

namespace Zarvo.Content;

/// <summary>
/// Rows as a person writes them. "[name]" begins a row and "field = value" fills it; what stands before the first row holds for
/// all, and what is left out stays as in a new row. "#" begins a comment. Flags are named, with commas between; vectors and lists
/// have spaces. "scrambled 3" is how rows store the server's id 3, and "none" stands for no row.
/// The file of a sequence, "asm/…", stands for its row.
/// </summary>
sealed record Sheet(string Name, List<(string Field, string Value)> Values)
{
    /// <param name="name">Of a file in this folder, without its extension.</param>
    public static List<Sheet> Read(string name)
    {
        List<Sheet> rows = [];
        List<(string, string)> shared = [], values = shared;
        foreach (var line in Source.Read($"tables/{name}.txt").Split('\n', StringSplitOptions.TrimEntries))
        {
            if (line is "" or ['#', ..]) continue;
            if (line is ['[', .. var title, ']']) rows.Add(new(title, values = [.. shared]));
            else if (line.Split('=', 2, StringSplitOptions.TrimEntries) is [var field, var value]) values.Add((field, value));
            else throw new FormatException($"{name}: \"{line}\" is neither a row nor a field.");
        }
        return rows;
    }

    /// <param name="find">Gives the id of a row in another table that a field names.</param>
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

    /// <summary>A value that belongs to no field of the row.</summary>
    public string Take(string name)
    {
        var value = Values.Find(value => value.Field == name);
        if (!Values.Remove(value)) throw new FormatException($"[{Name}]: there is no {name}.");
        return value.Value;
    }

    public static bool IsSequence(string value) => value.StartsWith("asm/", StringComparison.Ordinal);

    /// <summary>The id of a sequence's row follows from its file, so that each table can be made on its own.</summary>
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
