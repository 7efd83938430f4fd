using com.hud;
using Zarvo.Engine;

namespace Zarvo.Content;

public static partial class Kit
{
    const int ConfettiPieces = 36;

    /// <summary>Covers the whole screen in dark blue, around a glow with turning rays.</summary>
    /// <param name="up">How far the glow is above the middle, in canvas units.</param>
    public static RectNode Spotlight(float up) => Dimmer("", 1).WithChildren(
        Picture("", Shapes.Draw("""
            <radialGradient id="glow">
              <stop stop-color="#A6E2FF"/><stop offset="0.4" stop-color="#4E9FDC" stop-opacity="0.8"/>
              <stop offset="1" stop-color="#2A6DB0" stop-opacity="0"/>
            </radialGradient>
            <circle cx="64" cy="64" r="64" fill="url(#glow)"/>
            """, 128, 128), 1300, 1300).Shifted(down: -up),
        Area("").Shifted(down: -up).With(new WidgetGroup { Alpha = 0.5f }).WithChildren(Rays("", 1400)));

    /// <summary>Confetti that flutters down over the whole parent.</summary>
    public static RectNode Confetti(string name = "")
    {
        Colour[] colours = [Palette.Heart, Palette.Attention, Palette.Turf, Palette.Gem, Palette.Shallows, Colour.White];
        return Stretch(name, -20).With(new FallingConfetti())
            .WithChildren([.. Enumerable.Range(0, ConfettiPieces).Select(i => Plate("", 18, 11, 3, colours[i % colours.Length]))]);
    }

    /// <summary>A sparkle that pops up this many seconds after the start of "ui_in". Its position is relative to the middle of the parent.</summary>
    public static RectNode Sparkle(float x, float y, float size, float delay) =>
        Area("", size, size, x, y).Enters(Entrance.Pop, delay).WithChildren(Drawing("", "sparkle", size).Idles(Idle.Swell));

    /// <summary>An invisible piece that makes "ui_in" last this many seconds, for cut-ins that leave when it ends.</summary>
    public static RectNode Lasts(float seconds) => Area("").Enters(Entrance.Rise, seconds - Motions.InSeconds);

    /// <summary>Makes the whole screen one button that does not lock the others. Taps on its children count too.</summary>
    public static RectNode TapAnywhere(string name, params Node[] children) => Stretch(name)
        .With(TouchArea(), new Button { PressedTint = Colour.White, DisabledTint = Colour.White }, new ButtonAttribute()).WithChildren(children);
}
