using System.Text.Json;
using Zarvo.Engine;

namespace kx.core;

/// <summary>Values that an installation may set for itself, in settings.json beside the program.</summary>
public static class Settings
{
    static readonly JsonElement values = JsonElement.Parse(File.ReadAllBytes(System.IO.Path.Combine(Folders.Package, "settings.json")));

    public static string Get(string name) =>
        values.TryGetProperty(name, out var value) ? value.GetString()! : throw new KeyNotFoundException($"settings.json has no \"{name}\".");
}
