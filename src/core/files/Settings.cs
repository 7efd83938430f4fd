using System.Text.Json;
using Zarvo.Engine;

namespace kx.core;

/// <summary>Values that an installation may set for itself, in settings.json beside the program.</summary>
public static class Settings
{
    static readonly Dictionary<string, string> values =
        JsonSerializer.Deserialize<Dictionary<string, string>>(File.ReadAllBytes(System.IO.Path.Combine(Folders.Package, "settings.json")))!;

    public static string Get(string name) =>
        values.TryGetValue(name, out var value) ? value : throw new KeyNotFoundException($"settings.json has no \"{name}\".");
}
