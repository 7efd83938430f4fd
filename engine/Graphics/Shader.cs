using System.Collections.Concurrent;

namespace Zarvo.Engine;

/// <summary>
/// One GLSL file: the fragment stage alone, or both inside <c>#ifdef VERTEX</c> and <c>#ifdef FRAGMENT</c>, each with a main. A fixed
/// header (Shaders/header.glsl) declares Position, Normal, Uv, Colour, Bones, Weights, the matrices, _Time, the light, and _MainTex
/// with its offset and scale. What the usual vertex stage hands on is in Shaders/usual.glsl.
/// </summary>
public sealed class Shader : Asset
{
    static readonly ConcurrentDictionary<string, int> ids = new();

    public Shader(string source) => Source = source;

    internal string Source { get; }
    /// <summary>The compiled programs: for meshes without bones, and for those with bones.</summary>
    internal GpuProgram?[] Gpu { get; } = new GpuProgram?[2];
    /// <summary>Whether it does not compile. What it should draw is then shown in magenta.</summary>
    internal bool IsBroken { get; set; }

    /// <summary>A camera's <see cref="Camera.Replacement"/> only draws materials whose shader has the same tag.</summary>
    public string Tag { get; init; } = "";

    /// <summary>The id for the name of a value. Looking a value up by id is faster.</summary>
    public static int Id(string name) => ids.GetOrAdd(name, static _ => Interlocked.Increment(ref lastId));
    static int lastId;

    internal static readonly int MainTexture = Id("_MainTex"), MainColour = Id("_Color");

    /// <summary>Shows colour and texture, without light.</summary>
    public static Shader Flat { get; } = Own("flat");
    /// <summary>Shows colour, texture and vertex colours in the light of the node's layer.</summary>
    public static Shader Lit { get; } = Own("lit");

    protected override void Free()
    {
        foreach (ref var program in Gpu.AsSpan())
        {
            program?.Delete();
            program = null;
        }
    }

    static Shader Own(string name) => new(Embedded(name)) { Name = name, IsShared = true };

    internal static string Embedded(string name)
    {
        using var file = typeof(Shader).Assembly.GetManifestResourceStream($"{name}.glsl")!;
        using StreamReader reader = new(file);
        return reader.ReadToEnd();
    }
}
