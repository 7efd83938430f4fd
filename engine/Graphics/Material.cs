namespace Zarvo.Engine;

/// <summary>The order in which the world is drawn.</summary>
public enum MaterialGroup { Background, Solid, Decal, Shadow, Silhouette, Character, SeeThrough }

public enum Blend { None, Alpha, Add, Multiply, Premultiplied }
public enum Cull { Back, Front, None }
public enum Compare { Always, Never, Less, LessOrEqual, Equal, NotEqual, GreaterOrEqual, Greater }
public enum StencilChange { Keep, Zero, Replace, Increase, Decrease, IncreaseWrap, DecreaseWrap, Invert }

public readonly record struct Stencil(
    Compare Compare = Compare.Always, byte Reference = 0, byte ReadMask = 255, byte WriteMask = 255,
    StencilChange Pass = StencilChange.Keep, StencilChange Fail = StencilChange.Keep, StencilChange DepthFail = StencilChange.Keep);

[Flags]
public enum ColourMask { None, Red = 1, Green = 2, Blue = 4, Alpha = 8, All = 15 }

/// <summary>How a surface looks. A change to a loaded material shows everywhere; <see cref="Copy"/> makes an own one.</summary>
public sealed class Material : Asset
{
    public Material(Shader shader) => Shader = shader;

    public Shader Shader { get; set; }
    public MaterialGroup Group { get; set; } = MaterialGroup.Solid;
    public Blend Blend { get; set; }
    public Cull Cull { get; set; }
    public Compare DepthTest { get; set; } = Compare.LessOrEqual;
    public bool DepthWrite { get; set; } = true;
    /// <summary>Negative comes nearer; for decals on the ground.</summary>
    public float DepthBias { get; set; }
    public ColourMask Writes { get; set; } = ColourMask.All;
    public Stencil? Stencil { get; set; }

    /// <summary>"_Color".</summary>
    public Colour Colour { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    /// <summary>"_MainTex".</summary>
    public Texture? Texture { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    // Values by name or by the id of Shader.Id. One set here wins over the engine's.
    public bool Has(int id) => throw new NotImplementedException();
    public void Set(int id, float value) => throw new NotImplementedException();
    public void Set(int id, Vec4 value) => throw new NotImplementedException();
    public void Set(int id, Texture? value) => throw new NotImplementedException();
    public void Set(string name, float value) => Set(Shader.Id(name), value);
    public void Set(string name, Vec4 value) => Set(Shader.Id(name), value);
    public void Set(string name, Texture? value) => Set(Shader.Id(name), value);
    public float Number(int id) => throw new NotImplementedException();
    public Vec4 Vector(int id) => throw new NotImplementedException();
    public Texture? TextureOf(int id) => throw new NotImplementedException();
    public void SetOffset(string texture, Vec2 offset) => throw new NotImplementedException();
    public void SetScale(string texture, Vec2 scale) => throw new NotImplementedException();

    public Material Copy() => throw new NotImplementedException();
}
