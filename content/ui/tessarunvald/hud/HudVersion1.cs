/*
 * Builds the HUD for the pull and its places for both orientations. Make joins parts from HudParts
 * with the spin pad, the stroke counter and the button for the kind of shot, and its layers
 * animate them by path. Things with two looks, such as the button's faces or the small and large
 * spin pad, are both present the whole time, and clips switch between them through alpha.
 * VerticalSpin and Turn make such clips, and their paths depend on names given in SpinPad and
 * ShotType.
 */
using com.tessarunvald.ui.game.hud01;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;
using static Zarvo.Content.HudKit;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>The HUD around the pull: points, hearts and rings at the top, spin, abilities and the kind of shot at the bottom.</summary>
static class HudVersion1
{
    public static readonly Words
        Spin = TypeIngame.e_InGameSpin, Roll = TypeIngame.e_InGameRoll, Fly = TypeIngame.e_InGameFly, Shot = TypeIngame.e_InGameShot;

    /// <summary>
    /// Paths from the canvas root. The last step of ShotButton is not named in ShotType, so it
    /// depends on TileButton calling its node "button".
    /// </summary>
    const string Strokes = "shotcount/shotcount_root", ShotButton = "select_abilities/select_abilities_root/button", Pad = "spin/bg";

    /// <summary>
    /// Stroke count and hearts share one root but have a layer each, so that either can come and go
    /// without the other. The layer "pull" is given no path to move.
    /// </summary>
    [Template("ui/tessarunvald/hud/hud_game01")]
    public static Node Make() => HudCanvas(
            CancelFrame(), HudParts.SlidePad(), HudParts.Abilities(), HudParts.Item().AtBottomRight(Margin, 160), HudParts.Pause(),
            HudParts.TargetBar(), HudParts.Wind(), SpinPad(), StrokeCounter(), ShotType(),
            Area("pt_bar", 192, 56).At(Margin, 36).WithChildren(Stretch("pt_bar_root").WithChildren(HudParts.Points())))
        .WithLayers(
        [
            .. HudParts.Layers("pt_bar/pt_bar_root"), Slides("tp_bar", FromLeft, "pt_bar/pt_bar_root"), Slides("pull", default),
            Slides("select_ability", FromBottom, "select_abilities/select_abilities_root"),
            Grows("shot_count", Strokes + "/stroke", Strokes + "/number"), Grows("stamina", Strokes + "/bar", Strokes + "/stamina_locale"),
            SpinLayer(), Grows("spin_number", Pad + "/spin_balloon"),
            new("spin_mode") { new("spin_ground_mode", VerticalSpin(0)), new("spin_fly_mode", VerticalSpin(1)) },
            new("shot_type") { new("fly_to_ground", Turn("fly", "ground")), new("ground_to_fly", Turn("ground", "fly")) },
        ]);

    // The corners suit both orientations. In landscape the hearts are next to the points, so that they do not cover the course.
    [Template("ui/tessarunvald/hud/locale_portrait01", 0.5f)]
    [Template("ui/tessarunvald/hud/locale_landscape01", 0.282f)]
    public static Node Places(float hearts) => Layout(
        ("ability_button_root", 0.5f, 0), ("item", 1, 0), ("pause_btn", 1, 1), ("target_bar", 0, 1), ("wind", 1, 1), ("spin", 0, 0),
        ("shotcount", hearts, 1), ("select_abilities", 1, 0), ("pt_bar", 0, 1));

    /// <summary>
    /// The hearts' bar is 48 high and the strokes stand 56 lower, which leaves a gap of 8. The
    /// outer area has no width, so the counter is centred on the place it gets from Places.
    /// </summary>
    static RectNode StrokeCounter() => Area("shotcount", 0, 48).AtTop(40).WithChildren(Area("shotcount_root", 145, 48).WithChildren(
        InkPill("bar", 0, 0).Inset(), Area("stamina_locale", 0, 0).AtLeft(12.5f),
        InkPill("stroke", 124, 48).Shifted(down: 56).WithChildren(Label("", Shot, Heavy(22).White, 72).AtLeft(8)),
        Label("number", "1", Heavy(34).In("#FFEFB8"), 48).Shifted(33, 56)));

    /// <summary>
    /// Both faces fill the same tile, one over the other. The names "ground" and "fly" are the ones
    /// that Make passes to Turn.
    /// </summary>
    static RectNode ShotType()
    {
        return Area("select_abilities", 120, 120).AtBottomRight(Margin, Margin).WithChildren(Stretch("select_abilities_root").WithChildren(
            TileButton(120, Face("ground", "shot_roll", Roll), Face("fly", "shot_fly", Fly))));

        static RectNode Face(string name, string drawing, Words caption) =>
            Stretch(name).WithChildren(Drawing("", drawing, 88).AtTop(10), Caption(caption));
    }

    static RectNode Caption(Words words) => Label("", words, Heavy(24), 112).AtBottom(11);

    /// <summary>
    /// The old face vanishes at once and only the new one grows, from 0.6 to 1, so the two are not
    /// seen through each other.
    /// </summary>
    static Clip Turn(string from, string to) =>
        new Clip(0.2f).Alphas(0, $"{ShotButton}/{from}").Alphas(1, $"{ShotButton}/{to}").Scales(0.6f, 1, $"{ShotButton}/{to}");

    /// <summary>
    /// The pad for spin. A small tile opens it. The area that takes touches keeps its size meanwhile, so that no movement of the finger is lost.
    /// </summary>
    static RectNode SpinPad()
    {
        // Made before the small tile, because the white dot there is given this very node as its
        // Original.
        var cursor = Picture("cursor", Circle(36, Colour.White, Palette.Ink, 4), 36, 36);
        var rest = WhiteTile("rest", 120).AtBottomLeft(0, 0).WithChildren(
            Drawing("", "spin_ball", 58).AtTop(11).WithChildren(
                Pill("", 40, 10, "#D86F25"), Pill("upright", 10, 40, "#D86F25"),
                Disc("", 14, Colour.White).With(new SmallCopyOfPlace { Original = cursor, Factor = 0.22f }),
                Triangle("", Palette.Go, 90).Shifted(right: -43), Triangle("", Palette.Go, -90).Shifted(right: 43)),
            Caption(Spin));
        // VerticalSpin looks for "rest/ball/upright". The ball has to stay the first child of the
        // tile, or another node would get the name.
        rest.Children[0].Name = "ball";
        // The same axis drawing twice, one lying and one turned by 90 degrees. Only the turned one
        // has a name, as it is the one that VerticalSpin hides.
        var pad = WhiteTile("pad", 182).WithChildren(
            Drawing("", "spin_ball", 164), Drawing("", "spin_axis", 152), Drawing("upright", "spin_axis", 152).Tilted(90));
        // Stands 185 above the middle of the pad. The triangle at 77 is just past the lower edge,
        // which is at 70, and points to the pad.
        var balloon = Plate("spin_balloon", 182, 140, 28, Glass).Shifted(down: -185).WithChildren(
            [Triangle("", Glass, 180, 30).Shifted(down: 77), .. SpinFigures(Heavy(30).White, "#FF8F3F")]);
        // The touch area "bg" fills the 182 pixels all the time, also while only the tile of 120
        // is visible.
        return Area("spin", 182, 182).AtBottomLeft(Margin, Margin).WithChildren(
            Stretch("bg").With(TouchArea(), new ImageSpin()).WithChildren(rest, pad, cursor, balloon));
    }

    /// <summary>
    /// Slides the pad in and out, and changes between the small tile and the large pad.
    /// </summary>
    static AnimatorLayer SpinLayer()
    {
        string[] small = [Pad + "/rest"], large = [Pad + "/pad", Pad + "/cursor"];
        var layer = Slides("spin", FromBottom, Pad);
        // Makes the pad come in small. It counts on Slides putting the state for coming in second,
        // and on that state having a clip.
        layer.States[1].Clip!.Alphas(1, small).Alphas(0, large);
        layer.Add(new("fade_in", Shown().Fades(0, 1, large).Scales(0.66f, 1, large).Fades(1, 0, small)));
        layer.Add(new("fade_out", Shown().Fades(1, 0, large).Scales(1, 0.66f, large).Fades(0, 1, small)));
        return layer;

        // Puts the whole pad in its place at full alpha, so that a slide that was cut short does
        // not leave it halfway.
        static Clip Shown() => new Clip(0.13f).Alphas(1, Pad).Hold(Pad, Animated.Anchored, 0);
    }

    /// <summary>
    /// With 0 the upright axes and the numbers for flying are gone, but front and back stay faintly
    /// visible at 0.25. With 1 all of them are fully shown.
    /// </summary>
    static Clip VerticalSpin(float alpha) => Alphas(alpha, Pad + "/rest/ball/upright", Pad + "/pad/upright")
        .Alphas(alpha, Pad + "/spin_balloon/fly_plus_number", Pad + "/spin_balloon/fly_minus_number")
        .Alphas(MathF.Max(alpha, 0.25f), Pad + "/spin_balloon/front", Pad + "/spin_balloon/back");

    /// <summary>The red glow along the edges of the screen. A pull that ends there is cancelled.</summary>
    static RectNode CancelFrame()
    {
        // Two borders of 96 and a middle of 4, which makes a side of 196. The middle stays
        // unpainted, so the sliced picture is clear inside however far it is stretched.
        const int depth = 96, side = 2 * depth + 4;
        // Draws 48 frames, each 2 wide, from the outside in: the first is 194 wide, the last 6.
        // The outer four, 8 pixels together, are solid. Then the opacity falls with the square,
        // from about 0.71 at step 4 to almost nothing. Invariant formatting is needed, since a
        // decimal comma would spoil the SVG.
        var glow = string.Concat(Enumerable.Range(0, depth / 2).Select(step => FormattableString.Invariant($"""
            <rect x="{2 * step + 1}" y="{2 * step + 1}" width="{side - 4 * step - 2}" height="{side - 4 * step - 2}" fill="none" stroke="#FF5E5B"
                  stroke-width="2" stroke-opacity="{(step < 4 ? 1 : 0.85f * MathF.Pow(1 - step * 2f / depth, 2))}"/>
            """)));
        // Starts hidden and lets touches through, so that it does not take the finger away from
        // the pull it warns about. The cross and the words are placed at 17 percent of the
        // screen's height.
        return Stretch("cancel").With(IgnoreTouches(Sliced(Shapes.Sliced(glow, side, side, new(depth, depth, depth, depth)), Colour.White))).Hidden()
            .WithChildren(new RectNode("", 0, 0) { AnchorMin = new(0.5f, 0.17f), AnchorMax = new(0.5f, 0.17f) }.WithChildren(
                Disc("", 80, Palette.Stop).Shifted(down: -80).WithChildren(Icon("", "x", Colour.White, 40)),
                Label("", TypeIngame.e_InGameLetGoToCancel, Heavy(44).Outlined, 560)));
    }
}
