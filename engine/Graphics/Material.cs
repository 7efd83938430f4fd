namespace Zarvo.Engine;

/// <summary>When a material is drawn: the groups follow each other in this order.</summary>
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

/// <summary>How a surface looks. A change to a loaded material shows on everything that uses it; <see cref="Copy"/> makes a separate one.</summary>
public sealed class Material : Asset
{
    public Material(Shader shader) => Shader = shader;

    public Shader Shader { get; set; }
    public MaterialGroup Group { get; set; } = MaterialGroup.Solid;
    public Blend Blend { get; set; }
    public Cull Cull { get; set; }
    public Compare DepthTest { get; set; } = Compare.LessOrEqual;
    public bool DepthWrite { get; set; } = true;
    /// <summary>Shifts the depth; negative values come nearer to the camera, for decals on the ground.</summary>
    public float DepthBias { get; set; }
    public ColourMask Writes { get; set; } = ColourMask.All;
    public Stencil? Stencil { get; set; }

    /// <summary>The shader's value "_Color".</summary>
    public Colour Colour
    {
        get => Has(Shader.MainColour) && Vector(Shader.MainColour) is var c ? new(c.X, c.Y, c.Z, c.W) : Colour.White;
        set => Set(Shader.MainColour, value);
    }

    /// <summary>The shader's texture "_MainTex".</summary>
    public Texture? Texture { get => TextureOf(Shader.MainTexture); set => Set(Shader.MainTexture, value); }

    // A material has only a few of them, so a search from the start is the fastest.
    internal List<MaterialValue> Values { get; } = [];
    internal List<MaterialTexture> Textures { get; } = [];

    // Values are found by name or by the id from Shader.Id. A value set here wins over the engine's own.
    public bool Has(int id) => Find(id) >= 0 || TextureOf(id) is not null;

    public void Set(int id, float value) => Set(id, new Vec4(value, 0, 0, 0));

    public void Set(int id, Vec4 value)
    {
        var i = Find(id);
        if (i >= 0) Values[i] = new(id, value);
        else Values.Add(new(id, value));
    }

    public void Set(int id, Texture? value) => Of(id).Texture = value;

    public void Set(string name, float value) => Set(Shader.Id(name), value);
    public void Set(string name, Vec4 value) => Set(Shader.Id(name), value);
    public void Set(string name, Texture? value) => Set(Shader.Id(name), value);

    public float Number(int id) => Vector(id).X;
    public Vec4 Vector(int id) => Find(id) is >= 0 and var i ? Values[i].Value : default;

    public Texture? TextureOf(int id)
    {
        foreach (var t in Textures)
            if (t.Id == id) return t.Texture;
        return null;
    }

    public void SetOffset(string texture, Vec2 offset) => Of(Shader.Id(texture)).Offset = offset;
    public void SetScale(string texture, Vec2 scale) => Of(Shader.Id(texture)).Scale = scale;

    /// <summary>Takes over the values and textures of another material, except its main colour and main texture.</summary>
    public void SetValuesOf(Material other)
    {
        foreach (var value in other.Values)
            if (value.Id != Shader.MainColour) Set(value.Id, value.Value);
        foreach (var texture in other.Textures)
        {
            if (texture.Id == Shader.MainTexture) continue;
            var own = Of(texture.Id);
            own.Texture = texture.Texture;
            own.Offset = texture.Offset;
            own.Scale = texture.Scale;
        }
    }

    public Material Copy()
    {
        Material copy = new(Shader)
        {
            Name = Name, IsStandIn = IsStandIn, Group = Group, Blend = Blend, Cull = Cull, DepthTest = DepthTest, DepthWrite = DepthWrite,
            DepthBias = DepthBias, Writes = Writes, Stencil = Stencil,
        };
        copy.Values.AddRange(Values);
        foreach (var t in Textures) copy.Textures.Add(new(t.Id) { Texture = t.Texture, Offset = t.Offset, Scale = t.Scale });
        return copy;
    }

    int Find(int id)
    {
        for (var i = 0; i < Values.Count; i++)
            if (Values[i].Id == id) return i;
        return -1;
    }

    MaterialTexture Of(int id)
    {
        foreach (var t in Textures)
            if (t.Id == id) return t;
        MaterialTexture added = new(id);
        Textures.Add(added);
        return added;
    }
}

readonly record struct MaterialValue(int Id, Vec4 Value);

sealed class MaterialTexture(int id)
{
    public int Id => id;
    public Texture? Texture;
    public Vec2 Offset;
    public Vec2 Scale = Vec2.One;
}
