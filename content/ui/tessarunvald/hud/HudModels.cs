using Zarvo.Engine;
using static Zarvo.Content.HudKit;

namespace Zarvo.Content;

/// <summary>The flat arrows and marks of the HUD. They lie in the horizontal plane; arrows point along their forward axis.</summary>
static class HudModels
{
    /// <summary>The height of the pull's arrow above the ground, at which it is level with the middle of the ball.</summary>
    const float Height = 0.45f;
    const float ShaftLength = 1.15f, Rim = 0.09f;

    /// <summary>
    /// The shaft of the pull's arrow, which the game stretches from 0 to 2 times its length with the power. It glows at full power.
    /// </summary>
    [Template("model/tessarunvald/gui/arrow")]
    public static Node Shaft()
    {
        var mesh = new Shaper().Strip(0.2f, 0, 0.4f, ShaftLength, Colour.White).Strip(0.2f - Rim, 0, 0.4f - Rim, ShaftLength, Colour.Black);
        return new Node().WithChildren(
                new Node("body") { Position = new(0, Height, 0) }.WithChildren(
                    Painted("light", mesh, 0, 0.55f, order: 3), new Node("head_locale") { Position = new(0, 0, ShaftLength) }))
            .With(Appears(new Clip().MoveMaterial("body/light", "_Glow", (0, 1)), new Clip().MoveMaterial("body/light", "_Glow", (0, 0))));
    }

    [Template("model/tessarunvald/gui/arrow_head")]
    public static Node Head()
    {
        var mesh = new Shaper().Strip(0.95f, -0.14f, 0, 2, Colour.White).Strip(0.95f - 2 * Rim, 0, 0, 1.72f, Colour.Black);
        return new Node().WithChildren(Painted("head", mesh, 0.55f, 1, order: 2))
            .With(Appears(new Clip(0.15f).Scales(0.6f, 1, "head"), new Clip(0.1f).Scales(1, 0.6f, "head")));
    }

    /// <summary>The mark where a flight lands: a target that lies on the ground.</summary>
    [Template("model/tessarunvald/gui/landing")]
    public static Node Landing()
    {
        Colour rim = Colour.White, paint = "#FF6B00";
        var mesh = new Shaper().Annulus(0.44f, 0.8f, rim).Annulus(0.52f, 0.72f, paint).Annulus(0, 0.26f, rim).Annulus(0, 0.18f, paint).Build();
        return new Node().With(new MeshDrawer { Mesh = mesh, Material = SeeThrough(null), Order = 1 });
    }

    /// <summary>The wind arrow, in canvas units. Chevrons move along its shaft.</summary>
    public static Node WindArrow()
    {
        var mesh = new Shaper().Strip(13, -27, 13, 4, Palette.Ink).Strip(25, 2, 0, 32, Palette.Ink)
            .Strip(10, -24, 10, 6, Colour.White).Strip(18.5f, 5, 0, 27, Colour.White).Strip(8, -22, 8, 8, Colour.White).Build();
        // Only the last strip shows the chevrons. The others use the plain half of the texture, whichever column is chosen for the wind.
        mesh.Uvs = [.. Enumerable.Repeat(new Vec2(0.56f, 0), mesh.Positions.Length - 4),
            new(0.005f, 0), new(0.12f, 0), new(0.005f, 1), new(0.12f, 1)];
        var material = SeeThrough("wind");
        material.Texture = WindTexture();
        return new Node("wind").With(new MeshDrawer { Mesh = mesh, Material = material });
    }

    /// <summary>
    /// The texture of the wind arrow. It has eight columns; the first four have chevrons, from pale ones for a breeze to red ones for a storm.
    /// </summary>
    static Texture WindTexture()
    {
        const int column = 32, height = 64;
        Colour[] strengths = ["#8FD8FF", Palette.Shallows, Palette.Coin, Palette.Stop];
        Texture texture = new(8 * column, height) { Wrap = TextureWrap.Repeat };
        for (var i = 0; i < texture.Width * height; i++)
        {
            int x = i % texture.Width, y = i / texture.Width;
            var along = (y + MathF.Abs(x % column - column / 2f)) % (height / 2);
            var cover = Math.Clamp((7 - MathF.Abs(along - height / 4)) / 2, 0, 1);
            texture[i] = x / column < strengths.Length ? Colour.Lerp(Colour.White, strengths[x / column], cover) : Colour.White;
        }
        return texture;
    }

    static Shaper Annulus(this Shaper shaper, float from, float to, Colour colour) => shaper.Lathe(32, (from, 0, colour), (to, 0, colour));

    /// <summary>Adds a flat trapezium along the forward axis. Each end is given by half its width and its position.</summary>
    static Shaper Strip(this Shaper shaper, float tailWidth, float tail, float tipWidth, float tip, Colour colour) =>
        shaper.Rows(2, 2, (row, side) => (row == 0 ? new Vec3((2 * side - 1) * tailWidth, 0, tail) : new((2 * side - 1) * tipWidth, 0, tip), colour));

    /// <summary>A part of the pull's arrow that shows this section of the gradient. White strips are its rim.</summary>
    static Node Painted(string name, Shaper shape, float from, float to, int order)
    {
        var mesh = shape.Build();
        mesh.Uvs = Array.ConvertAll(mesh.Uvs.ToArray(), uv => uv with { Y = float.Lerp(from, to, uv.Y) });
        return new Node(name).With(new MeshDrawer { Mesh = mesh, Material = SeeThrough("pull_arrow"), Order = order });
    }

    static Animator Appears(Clip comes, Clip goes) =>
        new() { Controller = new() { Layers = { new AnimatorLayer { new("disappear", goes), new("appearance", comes) } } } };
}
