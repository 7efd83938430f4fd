using System.Text.Encodings.Web;
using System.Text.Json;

namespace com.services;

/// <summary>Writes the small JSON objects that outside services take.</summary>
public static class Json
{
    /// <summary>An object of texts in the order given, without blanks other than those of <paramref name="colon"/>.</summary>
    public static string Object(IEnumerable<(string Name, string? Value)> members, string colon = ":") =>
        $"{{{string.Join(',', members.Select(member => Quote(member.Name) + colon + Quote(member.Value)))}}}";

    public static string Quote(string? text) => $"\"{JsonEncodedText.Encode(text ?? "", JavaScriptEncoder.UnsafeRelaxedJsonEscaping)}\"";
}
