using com.hud;
using com.tessarunvald.ui.game.hud00;
using Zarvo.Engine;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>The pieces and animations for the templates of a game. White pieces can be pressed; dark ones only show something.</summary>
static class HudKit
{
    public const float Margin = 24;
    const float InSeconds = 0.25f, OutSeconds = 0.15f;

    // The offsets from which widgets slide in.
    public static readonly Vec2 FromLeft = new(-24, 0), FromRight = new(24, 0), FromTop = new(0, 24), FromBottom = new(0, -24);

    public static readonly Colour Glass = Palette.Ink.WithAlpha(0.72f);

    /// <summary>A canvas in front of a camera, which the game sets.</summary>
    public static RectNode HudCanvas(params Node[] children) =>
        new RectNode("", 640, 1136).With(new Zarvo.Engine.Canvas { Mode = CanvasMode.Camera }).WithChildren(children);

    public static RectNode WithLayers(this RectNode node, params AnimatorLayer[] layers) => node.WithAnimator(new() { Layers = [.. layers] });

    public static RectNode InkPill(string name, float width, float height) => Pill(name, width, height, Glass);

    /// <summary>A disc with a white rim.</summary>
    public static RectNode Disc(string name, float size, Colour colour, float rim = 4) =>
        Picture(name, Circle(size, colour, Colour.White, rim), size, size);

    public static Sprite Circle(float size, Colour fill, Colour line, float rim) => Shapes.Draw(FormattableString.Invariant($"""
        <circle cx="{size / 2}" cy="{size / 2}" r="{(size - rim) / 2}" fill="{Shapes.Hex(fill)}" fill-opacity="{fill.A}"
                stroke="{Shapes.Hex(line)}" stroke-width="{rim}"/>
        """), size, size);

    /// <summary>A small triangle that points up, rotated anticlockwise by this angle.</summary>
    public static RectNode Triangle(string name, Colour colour, float degrees, float size = 20) => Picture(name, Shapes.Draw(
        """<path d="M10 4L18 16H2Z" fill="#FFFFFF" stroke="#FFFFFF" stroke-width="3" stroke-linejoin="round"/>""", 20, 20), size, size, colour)
        .Tilted(degrees);

    public static RectNode WhiteTile(string name, float size) =>
        Area(name, size, size).With(IgnoreTouches(Sliced(Shapes.Slab(Tone.White, MathF.Min(size / 4 + 4, 32), 6), Colour.White))).WithShadow(4);

    /// <summary>A white tile called "button" that reports clicks to a widget.</summary>
    public static RectNode TileButton(float size, params Node[] face) =>
        Area("button", size, size).With(TouchArea(), new ImageButton(), new HudPress(), new ButtonAttribute())
            .WithChildren([WhiteTile("", size), .. face]);

    /// <summary>Four small arrows with the four values of a spin.</summary>
    public static Node[] SpinFigures(TextStyle style, Colour arrows) =>
    [
        Triangle("front", arrows, 0).Shifted(down: -15), Triangle("back", arrows, 180).Shifted(down: 15),
        Triangle("left", arrows, 90).Shifted(right: -15), Triangle("right", arrows, -90).Shifted(right: 15),
        Figure("ground_minus_number", style).Shifted(right: -54), Figure("ground_plus_number", style).Shifted(right: 54),
        Figure("fly_plus_number", style).Shifted(down: -45), Figure("fly_minus_number", style).Shifted(down: 45),
    ];

    /// <summary>A transparent material for an image or a flat model, with a shader of this folder if one is named.</summary>
    public static Material SeeThrough(string? shader) => new(shader == null ? Shader.Flat : Source.Shader("ui/tessarunvald/hud/" + shader))
    {
        Group = MaterialGroup.SeeThrough, Blend = Blend.Alpha, Cull = Cull.None, DepthWrite = false, DepthTest = Compare.Always,
    };

    /// <summary>
    /// A layer of an animator that starts hidden and has "ui_in" and "ui_out". Both keep their last pose, so that either can follow
    /// the other at any time.
    /// </summary>
    /// <param name="paths">The nodes. They must be in the middle of their parents, or fill them.</param>
    public static AnimatorLayer Slides(string layer, Vec2 from, params string[] paths)
    {
        Clip comes = Fades(0, 1, paths), goes = Fades(1, 0, paths);
        foreach (var path in paths)
        {
            comes.Move(path, Animated.Anchored, (0, from), (InSeconds, Vec2.Zero, Ease.Back));
            goes.Move(path, Animated.Anchored, (0, Vec2.Zero), (OutSeconds, from, Ease.In));
        }
        return InOut(layer, comes, goes, paths);
    }

    /// <summary>Like <see cref="Slides"/>, but the nodes grow in their place.</summary>
    public static AnimatorLayer Grows(string layer, params string[] paths) =>
        InOut(layer, Fades(0, 1, paths).Scales(0.7f, 1, paths), Fades(1, 0, paths).Scales(1, 0.7f, paths), paths);

    public static AnimatorLayer InOut(string layer, Clip comes, Clip goes, params string[] paths) =>
        new(layer) { new("hidden", Alphas(0, paths)), new("ui_in", comes), new("ui_out", goes) };

    /// <summary>A still pose that gives these nodes, with all below them, one alpha. They take touches unless it is 0.</summary>
    public static Clip Alphas(float alpha, params string[] paths) => new Clip().Alphas(alpha, paths);

    public static Clip Alphas(this Clip clip, float alpha, params string[] paths)
    {
        foreach (var path in paths) clip.Hold(path, Animated.GroupAlpha, alpha).Hold(path, Animated.GroupTouches, alpha > 0 ? 1 : 0);
        return clip;
    }

    public static Clip Fades(float from, float to, params string[] paths) => new Clip(to > from ? InSeconds : OutSeconds).Fades(from, to, paths);

    public static Clip Fades(this Clip clip, float from, float to, params string[] paths)
    {
        foreach (var path in paths)
            clip.Move(path, Animated.GroupAlpha, (0, from), (clip.Length, to, to > from ? Ease.Out : Ease.In))
                .Hold(path, Animated.GroupTouches, to > 0 ? 1 : 0);
        return clip;
    }

    /// <summary>Scales nodes over the whole length of the clip. When they grow, they overshoot once.</summary>
    public static Clip Scales(this Clip clip, float from, float to, params string[] paths)
    {
        foreach (var path in paths) clip.Move(path, Animated.Scale, (0, from), (clip.Length, to, to > from ? Ease.Back : Ease.In));
        return clip;
    }

    /// <summary>Lets nodes swell for a moment, to show that a number has changed.</summary>
    public static Clip Pop(params string[] paths)
    {
        Clip clip = new(0.3f);
        foreach (var path in paths) clip.Move(path, Animated.Scale, (0, 1), (0.1f, 1.15f, Ease.Out), (0.3f, 1, Ease.Back));
        return clip;
    }

    /// <summary>Placeholders for the parts of a HUD. Each only sets where a part is anchored.</summary>
    public static RectNode Layout(params (string Name, float X, float Y)[] places) => Area("").WithChildren(
        [.. places.Select(place => new RectNode(place.Name + "_locale") { AnchorMin = new(place.X, place.Y), AnchorMax = new(place.X, place.Y) })]);

    static RectNode Figure(string name, TextStyle style) => Label(name, "0", style, 56).With(new FaintZero());
}
