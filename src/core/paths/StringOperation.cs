using System.Globalization;

namespace kx.core;

/// <summary>Takes names, paths and numbers apart. The result is null for an empty text, and for one without the part asked for.</summary>
public static class StringOperation
{
    const int Seconds60 = 60;

    public static string[] GetSeparateString(string str, string separat) => str.Split(separat, StringSplitOptions.RemoveEmptyEntries);

    public static bool ParseInt(string? str, out int get) =>
        int.TryParse(str, NumberStyles.Integer, CultureInfo.InvariantCulture, out get);

    public static string? GetDirectoryName(string? path) => path?.LastIndexOf('/') is { } end and >= 0 ? path[..end] : null;

    public static string? GetFileName(string? path) => path?.Split('/', StringSplitOptions.RemoveEmptyEntries).LastOrDefault();

    /// <summary>The name without its last extension.</summary>
    public static string? GetName(string? file) =>
        file?.Split('.', StringSplitOptions.RemoveEmptyEntries) is { Length: > 1 } parts ? string.Join('.', parts[..^1]) : null;

    /// <param name="extension">With its dot.</param>
    public static string? CreateNewName(string? path, string extension) =>
        path?.LastIndexOf('.') is { } end and >= 0 ? path[..end] + extension : null;

    /// <summary>Looks for the old texts in their order, and replaces only the first that occurs, wherever it does.</summary>
    public static string? Replace(string? str, string[] old_str, string new_str)
    {
        if (string.IsNullOrEmpty(str)) return null;
        return old_str.Select(old => str.Replace(old, new_str, StringComparison.Ordinal)).FirstOrDefault(changed => changed != str, str);
    }

    /// <summary>
    /// The digits of a number as texts, the last digit first, and then a minus sign when asked for. 0 has the text "0", but counts no
    /// digits.
    /// </summary>
    public static string[] GetSeparateNumber(int number, out int digits, bool minus_sign)
    {
        List<string> texts = [];
        for (var rest = Math.Abs((long)number); rest > 0; rest /= 10) texts.Add((rest % 10).ToString(CultureInfo.InvariantCulture));
        digits = texts.Count;
        if (number == 0) texts.Add("0");
        if (number < 0 && minus_sign) texts.Add("-");
        return [.. texts];
    }

    /// <summary>Minutes and seconds as "mm:ss". The minutes stop at 99, while the seconds go on.</summary>
    public static string CreateTime(int seconds) => $"{Math.Min(seconds / Seconds60, 99):00}:{seconds % Seconds60:00}";
}
