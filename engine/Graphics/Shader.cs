namespace Zarvo.Engine;

/// <summary>
/// One GLSL file with both stages: what stands inside <c>#ifdef VERTEX</c> and <c>#ifdef FRAGMENT</c>. A fixed header declares
/// Position, Normal, Uv, Colour, Bones, Weights, the matrices, _Time, the light, and each texture's offset and scale.
/// </summary>
public sealed class Shader : Asset
{
    public Shader(string source) => throw new NotImplementedException();

    /// <summary>What a camera's replacement shader goes by.</summary>
    public string Tag { get; init; } = "";

    /// <summary>A ready-made id for the name of a value.</summary>
    public static int Id(string name) => throw new NotImplementedException();

    /// <summary>Colour and texture, without light.</summary>
    public static Shader Flat => throw new NotImplementedException();
    /// <summary>Colour, texture and vertex colours in the layer's light.</summary>
    public static Shader Lit => throw new NotImplementedException();
}
