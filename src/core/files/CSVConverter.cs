using System.Globalization;
using System.Reflection;

namespace kx.core;

/// <summary>
/// Reads objects from a text: the first line names the members, and each further line is an object. A comma always separates; there are no quotes.
/// </summary>
public class CSVConverter<T> where T : new()
{
    protected List<T>? masters;

    /// <summary>The rows that the last <see cref="Load"/> read.</summary>
    public IReadOnlyList<T>? All => masters;

    /// <summary>Throws when a text cannot be converted to the type of its member; the rows before it stay.</summary>
    public void Load(string text)
    {
        var lines = text.Trim().Replace("\r", "").Split('\n');
        var columns = lines[0].Split(',');
        if (columns.Distinct().Count() < columns.Length) throw new FormatException($"A column comes twice: {lines[0]}");
        var setters = Array.ConvertAll(columns, FindSetter);
        masters = [];
        foreach (var line in lines.Skip(1))
        {
            var fields = line.Split(',');
            if (fields.Length == 1) continue;
            if (fields.Length != columns.Length)
            {
                Zarvo.Engine.Log.Warning($"can't load: {line}");
                continue;
            }
            object row = new T();
            for (var i = 0; i < fields.Length; i++)
            {
                try { setters[i]?.Invoke(row, fields[i]); }
                catch (Exception e) when (e is FormatException or OverflowException)
                {
                    throw new FormatException($"\"{fields[i]}\" is no value of {columns[i]} in the line {line}", e);
                }
            }
            masters.Add((T)row);
        }
    }

    /// <summary>Null when the column has no member, or one whose type cannot be read from text.</summary>
    static Action<object, string>? FindSetter(string name)
    {
        if (typeof(T).GetField(name) is { } field)
            return FindParser("FieldType", field.FieldType) is { } parse ? (row, text) => field.SetValue(row, parse(text)) : null;
        if (typeof(T).GetProperty(name, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic) is { } property)
            return FindParser("PropertyType", property.PropertyType) is { } parse ? (row, text) => property.SetValue(row, parse(text)) : null;
        return null;
    }

    static Func<string, object>? FindParser(string kind, Type type)
    {
        var culture = CultureInfo.InvariantCulture;
        if (type == typeof(string)) return text => text;
        if (type == typeof(int)) return text => int.Parse(text, culture);
        if (type == typeof(uint)) return text => uint.Parse(text, culture);
        if (type == typeof(long)) return text => long.Parse(text, culture);
        if (type == typeof(ulong)) return text => ulong.Parse(text, culture);
        if (type == typeof(float)) return text => float.Parse(text, culture);
        if (type == typeof(double)) return text => double.Parse(text, culture);
        if (type == typeof(bool)) return text => bool.Parse(text);
        Zarvo.Engine.Log.Warning($"{kind} Error:{type}");
        return null;
    }
}
