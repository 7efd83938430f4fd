/*
 * Registers, under fixed asset paths, the functions that make the shared materials, a texture and
 * two shaders. Add is the single entry: it passes each path with its settings to a helper, which
 * wraps them in a function for Assets. The helpers tie the render state together, so that
 * blending, depth writing and material group follow from a few arguments. The water materials load
 * their texture by its path, so they depend on that registration too.
 */
using Zarvo.Engine;

namespace Zarvo.Content;

/// <summary>The materials that all courses share: those of balls, toys, shadows and falling water.</summary>
static class GameMaterials
{
    public static void Add()
    {
        Ball("Material/character/fix/ball_skin", shine: 0.22f, sharpness: 24, mirror: 0);
        Ball("Material/character/fix/ball_iron", shine: 0.45f, sharpness: 60, mirror: 0.14f);
        Ball("Material/character/fix/ball_metal", shine: 0.9f, sharpness: 160, mirror: 0.42f);
        Ball("Material/character/zarvo_character", shine: 0.22f, sharpness: 24, mirror: 0);
        Assets.Add("Material/audience/character", () => Motif.SunnyIsle.Paint(new(Source.MotifShader("materials/crowd"))));
        // Drawn before the balls, and only where something hides them.
        Assets.Add("Material/character/silhouette", () => new Material(ShaderOf("silhouette"))
        {
            Group = MaterialGroup.Silhouette, Colour = "#C9B6FF", DepthTest = Compare.Greater, DepthWrite = false,
        });

        Gimmick("Material/tessarunvald/fix/gimmick_high", shine: 1);
        Gimmick("Material/tessarunvald/fix/gimmick_nonhigh", shine: 0);
        Gimmick("Material/tessarunvald/gimmick", shine: 0.25f);
        Gimmick("Material/tessarunvald/gimmick_tile", shine: 0);
        Gimmick("Material/tessarunvald/gimmick_for_edit", shine: 0, canDim: true);
        Gimmick("Material/tessarunvald/gimmick_tile_for_edit", shine: 0, canDim: true);
        Gimmick("Material/item/item_vc", shine: 0.8f, group: MaterialGroup.Character);
        Assets.Add("Material/tessarunvald/gimmick_burn", () => new Material(ShaderOf("burn")) { Cull = Cull.None });
        Assets.Add("Material/tessarunvald/gui/guideline_for_simulate_ball", () => new Material(ShaderOf("guide"))
        {
            Texture = Chevrons(), Group = MaterialGroup.SeeThrough, Blend = Blend.Alpha, Cull = Cull.None, DepthWrite = false,
        });
        Gimmick("Material/tessarunvald/fix/gimmick_transparent", shine: 1, alpha: 0.55f);
        Assets.Add("Material/tessarunvald/fix/gimmick_nonlight", () => new Material(Shader.Flat));

        // Everything inside a shadow's mesh is darkened. The first two passes count how often the view enters and leaves the mesh before it
        // meets a surface. The third darkens the pixels whose count is not 0, and resets it.
        Shadow(0, Cull.Back, new(Pass: StencilChange.IncreaseWrap));
        // With the surface inside the mesh, only the front face passes the depth test and the
        // count stays 1; with the surface behind it, the back face passes too and 1 − 1 gives 0.
        // Wrapping keeps the difference right where many meshes overlap.
        Shadow(1, Cull.Front, new(Pass: StencilChange.DecreaseWrap));
        // Zeroing the count at the first hit also keeps a second back face on the same pixel from
        // darkening it again.
        Shadow(2, Cull.Front, new(Compare.NotEqual, Pass: StencilChange.Zero));

        Assets.Add("Material/tessarunvald/drops", Drops);
        Water("Material/tessarunvald/fix/waterfall", "fall", Blend.None);
        Water("Material/tessarunvald/fix/watersplash", "splash", Blend.Alpha);

        Assets.Add("zarvo/shadowmap", () => ShaderOf("shadowmap"));
        Assets.Add("tessarunvald/combine_record", () => ShaderOf("combine"));
    }

    static Shader ShaderOf(string name) => Source.Shader("materials/" + name);

    static void Ball(string path, float shine, float sharpness, float mirror) => Assets.Add(path, () =>
    {
        var material = new Material(ShaderOf("character")) { Group = MaterialGroup.Character };
        material.Set("_Shine", shine);
        material.Set("_Sharpness", sharpness);
        material.Set("_Mirror", mirror);
        return material;
    });

    static void Gimmick(string path, float shine, float alpha = 1, bool canDim = false, MaterialGroup group = MaterialGroup.Solid) =>
        Assets.Add(path, () =>
    {
        var material = new Material(ShaderOf("gimmick")) { Colour = Colour.White.WithAlpha(alpha), Group = group };
        material.Set("_Shine", shine);
        // Either case replaces the group that the caller passed.
        if (alpha < 1 || canDim)
        {
            material.Group = MaterialGroup.SeeThrough;
            material.Blend = Blend.Alpha;
            // A material that can dim starts at alpha 1 and must still hide what is behind it; one
            // that is always translucent must not.
            material.DepthWrite = canDim;
        }
        return material;
    });

    /// <summary>
    /// The counting passes write no colour, only the stencil. The last one ignores depth because
    /// the count already holds the result. None writes depth, which would upset the counting of
    /// later shadows.
    /// </summary>
    static void Shadow(int pass, Cull cull, Stencil stencil) =>
        Assets.Add($"Material/tessarunvald/stencil_shadow_pass{pass}", () => new Material(Shader.Flat)
        {
            Group = MaterialGroup.Shadow, Cull = cull, Stencil = stencil, DepthWrite = false,
            Blend = Blend.Alpha, Colour = new(0.13f, 0.19f, 0.29f, 0.4f),
            DepthTest = pass == 2 ? Compare.Always : Compare.LessOrEqual, Writes = pass == 2 ? ColourMask.All : ColourMask.None,
        });

    /// <summary>
    /// Without blending the water counts as solid and writes depth; with it, it does neither.
    /// </summary>
    static void Water(string path, string shader, Blend blend) =>
        Assets.Add(path, () => Motif.SunnyIsle.Paint(new(Source.MotifShader("materials/" + shader))
        {
            Texture = Assets.LoadNow<Texture>("Material/tessarunvald/drops"), Blend = blend, DepthWrite = blend == Blend.None, Cull = Cull.None,
            Group = blend == Blend.None ? MaterialGroup.Solid : MaterialGroup.SeeThrough,
        }));

    /// <summary>The guide line: white chevrons on blue that point along v, with a light border.</summary>
    static Texture Chevrons()
    {
        const int width = 32, height = 128;
        Texture texture = new(width, height) { Wrap = TextureWrap.Repeat, HasMipMaps = true };
        for (var i = 0; i < width * height; i++)
        {
            // The side runs from 0 in the middle to almost 1 at both edges. It shifts the pattern,
            // so the band's centre lies at v = 0.5 in the middle but near 0.08 at the edges, which
            // makes the tip.
            float side = MathF.Abs((i % width + 0.5f) / width * 2 - 1), along = ((i / width + 0.5f) / height + side * 0.42f) % 1;
            // White covers 0.4 of the length and stops at side 0.86. The factors 40 and 16 only
            // set how soft the rims are.
            var white = Math.Clamp((0.2f - MathF.Abs(along - 0.5f)) * 40, 0, 1) * Math.Clamp((0.86f - side) * 16, 0, 1);
            // Opaque up to side 0.92, then fading to 0.375 in the outermost pixel.
            texture[i] = Colour.Lerp("#0E86D4", Colour.White, white).WithAlpha(Math.Clamp((1 - side) * 12, 0, 1));
        }
        return texture;
    }

    /// <summary>A texture that repeats, with soft drops in its alpha that are longer than wide.</summary>
    static Texture Drops()
    {
        const int size = 128;
        Texture texture = new(size, size) { Wrap = TextureWrap.Repeat, HasMipMaps = true };
        for (var i = 0; i < size * size; i++)
        {
            float x = i % size / (float)size, y = i / size / (float)size, sum = 0;
            // The grids are 12 × 4, 24 × 8 and 48 × 16, so each cell is three times as long as
            // wide. The weights 0.55, 0.275 and 0.1375 add up to 0.9625, which keeps the alpha
            // below 1 without a clamp.
            for (var octave = 0; octave < 3; octave++) sum += Noise.Soft(x, y, 12 << octave, 4 << octave, octave) * (0.55f / (1 << octave));
            texture[i] = Colour.White.WithAlpha(sum);
        }
        return texture;
    }
}
