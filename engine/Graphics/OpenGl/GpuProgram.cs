/*
 * Builds a linked OpenGL program from a shader's source and feeds it a material for each draw.
 * Make compiles both stages and links them, and only a successful link reaches the constructor,
 * which asks the driver for the active uniforms and sorts them into samplers and plain values. Use
 * then walks those two lists for each draw, without looking anything up by name. The device's GL
 * context must be current whenever Make, Use or Free runs.
 */
using Silk.NET.OpenGL;

namespace Zarvo.Engine;

/// <summary>A compiled shader on the graphics card, with the locations of its values.</summary>
sealed unsafe class GpuProgram : GpuObject
{
    /// <summary>
    /// Names become numbers once here, so that Use only compares integers.
    /// </summary>
    static readonly int
        view = Shader.Id("_View"), projection = Shader.Id("_Projection"), camera = Shader.Id("_CameraPosition"), time = Shader.Id("_Time"),
        lightDirection = Shader.Id("_LightDirection"), lightColour = Shader.Id("_LightColour"), clip = Shader.Id("clipArea"),
        mainIsTarget = Shader.Id("_MainTexIsTarget");

    readonly uint id;
    readonly List<Value> values = [];
    /// <summary>
    /// The index in this list is also the texture unit, as the constructor numbers the samplers in
    /// the same order.
    /// </summary>
    readonly List<Sampler> samplers = [];

    // Start is the value in the shader's source, which counts when a material lacks its own.
    readonly record struct Value(int Id, int Place, UniformType Type, Vec4 Start);
    /// <summary>
    /// Scale is the location of the uniform with the sampler's scale and offset, or -1 when the
    /// shader has none.
    /// </summary>
    readonly record struct Sampler(int Id, int Scale);

    GpuProgram(OpenGlDevice device, uint id) : base(device)
    {
        this.id = id;
        var gl = device.Gl;
        // The Uniform1 calls below act on the program in use, so it is switched on first.
        gl.UseProgram(id);
        var skeleton = gl.GetUniformBlockIndex(id, "Skeleton");
        // MaxValue means that the shader has no such block. Binding 0 is where the device puts its
        // buffer of bones.
        if (skeleton != uint.MaxValue) gl.UniformBlockBinding(id, skeleton, 0);

        // Places are gathered by sampler name and matched after the loop, because the driver may
        // list them before or after their sampler. The uniform _MainTexPlace, less its last five
        // letters, belongs to _MainTex.
        Dictionary<string, int> scales = [];
        List<string> pictures = [];
        gl.GetProgram(id, ProgramPropertyARB.ActiveUniforms, out var count);
        for (uint i = 0; i < count; i++)
        {
            var name = gl.GetActiveUniform(id, i, out _, out UniformType type);
            var place = gl.GetUniformLocation(id, name);
            // Uniforms inside a block are listed as active too, but have no location of their own.
            if (place < 0) continue;
            if (type == UniformType.Sampler2D)
            {
                gl.Uniform1(place, pictures.Count);
                pictures.Add(name);
            }
            else if (name.EndsWith("Place")) scales[name[..^5]] = place;
            else
            {
                // Right after linking, the program holds the initial values from its source, so
                // they can be read back here. Parts that the type lacks stay zero, as do types
                // that are not floats.
                Vec4 start = default;
                if (type is UniformType.Float or UniformType.FloatVec2 or UniformType.FloatVec3 or UniformType.FloatVec4)
                    gl.GetUniform(id, place, (float*)&start);
                values.Add(new(Shader.Id(name), place, type, start));
            }
        }
        foreach (var name in pictures) samplers.Add(new(Shader.Id(name), scales.GetValueOrDefault(name, -1)));
    }

    /// <summary>Compiles a shader. Null when that fails; the log then says why.</summary>
    public static GpuProgram? Make(OpenGlDevice device, Shader shader, bool isSkinned)
    {
        var gl = device.Gl;
        var id = gl.CreateProgram();
        // A stage that does not compile still yields a handle. The link then fails, which leads to
        // the null below.
        var stages = (Compile(gl, shader, ShaderType.VertexShader, isSkinned), Compile(gl, shader, ShaderType.FragmentShader, isSkinned));
        gl.AttachShader(id, stages.Item1);
        gl.AttachShader(id, stages.Item2);
        gl.LinkProgram(id);
        // GL only marks attached shaders for deletion, so they last until the program itself is
        // deleted.
        gl.DeleteShader(stages.Item1);
        gl.DeleteShader(stages.Item2);
        gl.GetProgram(id, ProgramPropertyARB.LinkStatus, out var isLinked);
        if (isLinked != 0) return new(device, id);
        Log.Error($"The shader \"{shader.Name}\" cannot be used. {gl.GetProgramInfoLog(id)}");
        gl.DeleteProgram(id);
        return null;
    }

    /// <summary>Switches to this shader with the values of a material; those that it lacks come from the engine.</summary>
    public void Use(GL gl, Material material, Texture? picture, Vec4 clipArea)
    {
        gl.UseProgram(id);
        for (var unit = 0; unit < samplers.Count; unit++)
        {
            var sampler = samplers[unit];
            Texture? texture = null;
            // Scale 1 and offset 0 count when the material has no entry for this sampler.
            Vec4 place = new(1, 1, 0, 0);
            foreach (var own in material.Textures)
            {
                if (own.Id != sampler.Id) continue;
                texture = own.Texture;
                place = new(own.Scale.X, own.Scale.Y, own.Offset.X, own.Offset.Y);
            }
            // The given picture replaces only the texture; scale and offset still come from the
            // material's entry.
            if (sampler.Id == Shader.MainTexture && picture is not null) texture = picture;
            Device.Bind(unit, texture ?? Texture.White);
            if (sampler.Scale >= 0) gl.Uniform4(sampler.Scale, 1, (float*)&place);
        }

        // Uniforms keep their values between draws, so all are set again, or those of the previous
        // material would remain. The material's own value goes before the engine's, and the one
        // from the source comes last.
        foreach (var value in values)
        {
            if (Find(material, value.Id, out var own)) Set(gl, value, own);
            else if (value.Id == view) Set(gl, value, Device.View);
            else if (value.Id == projection) Set(gl, value, Device.Projection);
            else if (value.Id == camera) Set(gl, value, new Vec4(Device.CameraPosition, 1));
            else if (value.Id == time) Set(gl, value, new Vec4(Device.Seconds, 0, 0, 0));
            else if (value.Id == lightDirection) Set(gl, value, new Vec4(Device.LightDirection, 0));
            else if (value.Id == lightColour) Set(gl, value, Device.LightColour);
            else if (value.Id == Shader.MainColour) Set(gl, value, Colour.White);
            else if (value.Id == clip) Set(gl, value, clipArea);
            else if (value.Id == mainIsTarget) Set(gl, value, new Vec4((picture ?? material.Texture) is RenderTarget ? 1 : 0, 0, 0, 0));
            else Set(gl, value, value.Start);
        }
    }

    internal override void Free(GL gl) => gl.DeleteProgram(id);

    static bool Find(Material material, int id, out Vec4 found)
    {
        foreach (var value in material.Values)
        {
            if (value.Id != id) continue;
            found = value.Value;
            return true;
        }
        found = default;
        return false;
    }

    /// <summary>
    /// The matrix lies in memory row by row, so GL is told to transpose it.
    /// </summary>
    static void Set(GL gl, in Value value, Matrix matrix) => gl.UniformMatrix4(value.Place, 1, true, (float*)&matrix);

    static void Set(GL gl, in Value value, Vec4 v)
    {
        // The uniform's type decides how many parts count, so a vec2 drops Z and W. For whole
        // numbers X is cut, so 1.9 becomes 1. A type without a case, such as a matrix, is left as
        // it is.
        switch (value.Type)
        {
            case UniformType.Float: gl.Uniform1(value.Place, v.X); break;
            case UniformType.FloatVec2: gl.Uniform2(value.Place, v.X, v.Y); break;
            case UniformType.FloatVec3: gl.Uniform3(value.Place, v.X, v.Y, v.Z); break;
            case UniformType.FloatVec4: gl.Uniform4(value.Place, v.X, v.Y, v.Z, v.W); break;
            case UniformType.Int or UniformType.Bool: gl.Uniform1(value.Place, (int)v.X); break;
        }
    }

    static uint Compile(GL gl, Shader shader, ShaderType type, bool isSkinned)
    {
        var id = gl.CreateShader(type);
        // A source that tests for VERTEX serves both stages. Any other goes into the fragment
        // stage only, and both stages then get the embedded "usual" text.
        var bringsBoth = shader.Source.Contains("#ifdef VERTEX");
        // The version must stand before all other code. The #line restarts the count, so that
        // errors in the log name lines of the shader's own source.
        gl.ShaderSource(id, $"""
            #version 410 core
            #define {(type == ShaderType.VertexShader ? "VERTEX" : "FRAGMENT")}
            {(isSkinned ? "#define BONES" : "")}
            {Shader.Embedded("header")}
            {(bringsBoth ? "" : Shader.Embedded("usual"))}
            #line 1
            {(bringsBoth || type == ShaderType.FragmentShader ? shader.Source : "")}
            {Shader.Embedded("footer")}
            """);
        gl.CompileShader(id);
        gl.GetShader(id, ShaderParameterName.CompileStatus, out var isCompiled);
        if (isCompiled == 0) Log.Error($"The {type} of \"{shader.Name}\" does not compile: {gl.GetShaderInfoLog(id)}");
        return id;
    }
}
