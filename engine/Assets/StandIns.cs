/*
 * Maps asset types to functions that build a simple replacement in code, without reading a file.
 * Visible ones share a checkerboard, and a template becomes a framed panel that shows the path it
 * was asked for.
 */
namespace Zarvo.Engine;

/// <summary>What is shown and heard in place of missing assets, so that nobody waits for ever.</summary>
static class StandIns
{
    /// <summary>
    /// Each access builds a new table, and each call of an entry a new asset, so changing one
    /// replacement leaves the others alone.
    /// </summary>
    public static Dictionary<Type, Func<string, Asset>> All => new()
    {
        [typeof(Texture)] = _ => Checkerboard(),
        [typeof(Sprite)] = _ => new Sprite(Checkerboard()),
        [typeof(Material)] = _ => Checked(),
        [typeof(Shader)] = _ => new Shader(Shader.Flat.Source),
        [typeof(Mesh)] = _ => new Mesh(),
        [typeof(Font)] = _ => new Font(Font.Default),
        [typeof(AudioClip)] = _ => new AudioClip(new float[Audio.SampleRate / 10 * 2]),
        [typeof(AnimatorController)] = _ => Controller(),
        [typeof(Template)] = path => new Template(Frame(path)),
    };

    /// <summary>An empty controller. Because it is a stand-in, animators act as if it had every trigger and state, each 0.3 s long.</summary>
    static AnimatorController Controller() => new() { IsStandIn = true, Layers = { new("Base Layer") { new("start") } } };

    /// <summary>
    /// The inner panel is 8 smaller each way, which leaves a rim of the outer colour. The animator
    /// is there for code that expects one on the template's root.
    /// </summary>
    static RectNode Frame(string path) => new RectNode("", 320, 110)
        .With(new Image { Colour = "#7B8AA3" }, new Animator { Controller = Controller() })
        .WithChildren(
            new RectNode("panel", 312, 102).With(new Image { Colour = "#FFFFFF" }),
            new RectNode("path", 296, 90).With(new Text { Content = path, Size = 24, Colour = "#22304A", Align = TextAlign.Middle, Wrap = true }));

    static Material Checked()
    {
        var material = new Material(Shader.Flat) { Texture = Checkerboard() };
        // The texture has 4 squares a side, so repeating it 4 times shows 16. This relies on the
        // repeat wrap that Checkerboard sets.
        material.SetScale("_MainTex", new(4, 4));
        return material;
    }

    static Texture Checkerboard()
    {
        const int size = 16;
        var texture = new Texture(size, size) { Filter = TextureFilter.Sharp, Wrap = TextureWrap.Repeat };
        var pixels = new byte[size * size * 4];
        for (var i = 0; i < size * size; i++)
        {
            // Column and row are each divided into squares of 4 pixels, and an even sum is dark.
            // Pixel 70 is column 6, row 4: 1 + 1 = 2, dark. Pixel 4 gives 1 + 0, white.
            var isDark = (i % size / 4 + i / size / 4) % 2 == 0;
            ReadOnlySpan<byte> colour = isDark ? [0x8F, 0x6B, 0xFF, 255] : [255, 255, 255, 255];
            colour.CopyTo(pixels.AsSpan(i * 4));
        }
        texture.SetPixels(pixels);
        return texture;
    }
}
