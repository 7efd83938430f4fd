namespace Qon.Library.Platform.Util;

/// <summary>Percent-escaping as OAuth 1.0a wants it.</summary>
public static class Uri
{
    public static string EscapeDataStringByRfc3986(string? val) => System.Uri.EscapeDataString(val ?? "");

    /// <summary>The same, but brackets and stars stay.</summary>
    public static string EscapeDataStringByRfc3986ForTwitterParameterSignature(string? val) =>
        EscapeDataStringByRfc3986(val).Replace("%28", "(").Replace("%29", ")").Replace("%2A", "*");
}
