using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;
using kx.core;
using Zarvo.Engine;

namespace com.services;

/// <summary>Writes the small JSON objects that outside services take.</summary>
public static class Json
{
    /// <summary>An object of texts in the order given, without blanks other than those of <paramref name="colon"/>.</summary>
    public static string Object(IEnumerable<(string Name, string? Value)> members, string colon = ":") =>
        $"{{{string.Join(',', members.Select(member => Quote(member.Name) + colon + Quote(member.Value)))}}}";

    public static string Quote(string? text) => $"\"{JsonEncodedText.Encode(text ?? "", JavaScriptEncoder.UnsafeRelaxedJsonEscaping)}\"";
}

/// <summary>The desktop's way to a service that has no library for it: each call is one JSON post. Without an address nothing is sent.</summary>
/// <param name="setting">The name of the setting that holds the address.</param>
sealed class ServiceChannel(string setting)
{
    readonly string address = Settings.Get(setting);

    public void Post(string call, params (string Name, string? Value)[] members)
    {
        if (address.Length > 0) WebRequest.Post(address, Encoding.UTF8.GetBytes(Json.Object([("call", call), .. members])), "application/json");
    }
}
