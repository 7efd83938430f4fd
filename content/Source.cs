using System.Globalization;
using Zarvo.Engine;

namespace Zarvo.Content;

/// <summary>Reads the files of this folder from which content is made. They are embedded in the program.</summary>
static class Source
{
    public static IEnumerable<string> Names => typeof(Source).Assembly.GetManifestResourceNames();

    /// <param name="name">The path from this folder, such as "tables/ability.txt".</param>
    public static string Read(string name)
    {
        using var reader = new StreamReader(Open(name));
        return reader.ReadToEnd();
    }

    /// <summary>Loads a shader, which can use the colours of the <see cref="Palette"/> by their names.</summary>
    /// <param name="name">The path without its extension, such as "course/sea".</param>
    public static Shader Shader(string name) => new(shades + Read($"{name}.glsl"));

    /// <summary>Loads a shader that can also use the colours of a <see cref="Motif"/>, as values of its material: "_Turf" and so on.</summary>
    public static Shader MotifShader(string name) =>
        new(string.Concat(Motif.Colours.Select(colour => $"uniform vec4 _{colour.Name}; ")) + shades + Read($"{name}.glsl"));

    // All in one line, so that the line numbers in the compiler's messages are right.
    static readonly string shades = string.Concat(typeof(Palette).GetFields().Select(field =>
    {
        var shade = (Colour)field.GetValue(null)!;
        return string.Create(CultureInfo.InvariantCulture, $"const vec3 {field.Name} = vec3({shade.R}, {shade.G}, {shade.B}); ");
    }));

    public static byte[] ReadBytes(string name)
    {
        using var stream = Open(name);
        var bytes = new byte[stream.Length];
        stream.ReadExactly(bytes);
        return bytes;
    }

    static Stream Open(string name) =>
        typeof(Source).Assembly.GetManifestResourceStream(name) ?? throw new FileNotFoundException($"There is no content/{name}.");
}
