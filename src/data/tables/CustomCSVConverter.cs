using System.Globalization;
using System.Reflection;
using kx.core;

namespace kx.gameplay.database;

/// <summary>Writes rows in the form that the base class reads. Binaries have no text and are not read back.</summary>
public sealed class CustomCSVConverter<T> : CSVConverter<T> where T : CommonInfo, new()
{
    public static string CsvStringFromMasters(List<T> masters)
    {
        if (masters.Count == 0) return "";
        var fields = typeof(T).GetFields(BindingFlags.Instance | BindingFlags.Public).OrderBy(field => field.MetadataToken).ToArray();
        var lines = masters.Select(row => fields.Select(field => Convert.ToString(field.GetValue(row), CultureInfo.InvariantCulture)));
        return string.Concat(lines.Prepend(fields.Select(field => field.Name)).Select(values => string.Join(',', values) + "\n"));
    }
}
