/*
 * Supplies the templates of the older HUD: the screen itself, the places of its parts for both
 * orientations, and the gauge, menu slices, icons and materials that are separate assets. Make
 * puts the tree together from HudParts and Dial, then adds layers that find their nodes by path.
 * Names set in Dial and Slider thus have to agree with the paths in Make and SliderLayers. The
 * sliders differ from the other animations: their position clip stands still and serves as a scale
 * from time to height.
 */
using com.tessarunvald.ui.game.hud00;
using Zarvo.Engine;
using static Zarvo.Content.HudKit;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>The older HUD: a dial to aim with, a round menu in its middle, two spin sliders and a swinging power gauge.</summary>
static class HudVersion0
{
    /// <summary>
    /// Folder is used in attributes and so must stay a constant. Guide and Points are paths from
    /// the canvas root, and Points holds only as long as HudParts.TargetBar puts the area it is
    /// given under target_bar_root.
    /// </summary>
    const string Folder = "ui/tessarunvald/hud/", Guide = "handle/controller_guide", Points = "target_bar/target_bar_root/pt_bar";
    const float DialSize = 280, SliderHeight = 216;

    /// <summary>
    /// Builds the tree and its layers. The areas "camera", "gauge_locale" and "stamina_locale" are
    /// empty here and only mark a place. In handle_shot the guide dims to 0.4 for the shot, and
    /// both ways out of it lead back to 1. SliderLayers gives two layers for each slider, hence the
    /// spreads.
    /// </summary>
    [Template(Folder + "hud_game00")]
    public static Node Make() => HudCanvas(
            HudParts.SlidePad(), Area("camera", 0, 0), Area("gauge", 0, 0).WithChildren(Area("gauge_locale", 0, 0)), HudParts.Abilities(),
            HudParts.Item().AtBottomRight(Margin, Margin), HudParts.Pause(), HudParts.Wind(), Dial(),
            HudParts.TargetBar(Area("pt_bar", 192, 56).At(0, -84).WithChildren(HudParts.Points())),
            Area("stamina_bar", 0, 48).AtTop(40).WithChildren(
                InkPill("stamina_bar_root", 145, 48).WithChildren(Area("stamina_locale", 0, 0).AtLeft(12.5f))))
        .WithLayers(
        [
            .. HudParts.Layers(Points), Grows("tp_bar", Points), Slides("stamina", FromTop, "stamina_bar/stamina_bar_root"),
            Grows("handle", "handle"), Grows("pizza", "handle/pizza_root"), .. SliderLayers("front_spin"), .. SliderLayers("side_spin"),
            new("handle_shot")
            {
                new("idle", Alphas(1, Guide)),
                new("handle_to_shot", Fades(1, 0.4f, Guide)), new("shot_to_handle", Fades(0.4f, 1, Guide)), new("shot_to_out", Fades(0.4f, 1, Guide)),
            },
            new("shot_effect") { new("idle"), new("shot_effect", Pop("handle/frame")) { Next = "idle" } },
        ]);

    // In landscape the dial is moved to the left, so that it does not cover the ball.
    [Template(Folder + "locale_portrait", 0.5f, 0.5f)]
    [Template(Folder + "locale_landscape", 0.235f, 0.282f)]
    public static Node Places(float dial, float hearts) => Layout(
        ("ability_button_root", 0.5f, 0), ("camera", 0.5f, 0.5f), ("gauge", 0.5f, 0.5f), ("handle", dial, 0), ("item", 1, 0), ("pause_btn", 1, 1),
        ("stamina_bar", hearts, 1), ("target_bar", 0, 1), ("wind", 1, 1));

    /// <summary>The power gauge, a bar that starts in front of the ball.</summary>
    [Template(Folder + "gauge")]
    public static Node Gauge()
    {
        // As wide as its parent but without height, fixed at the bottom edge. Any height it is
        // given therefore grows upwards.
        var fill = new RectNode("fill", 0, 0) { AnchorMin = Vec2.Zero, AnchorMax = new(1, 0), Pivot = new(0.5f, 0) };
        var layer = Grows("Base Layer", "rotation");
        layer.Add(new("ui_decision", new Clip(0.35f).Fades(1, 0, "rotation").Scales(1, 1.15f, "rotation")));
        // The bar hangs 170 below the middle of "rotation", so turning that node swings the bar
        // around the middle instead of on the spot. The glass plate is 8 larger than the bar on
        // every side.
        return Area("", 0, 0).WithLayers(layer).WithChildren(Area("rotation", 0, 0).WithChildren(
            Area("gauge_root", 36, PowerGauge.kBarHeight).Shifted(down: -170).WithChildren(
                Plate("", 0, 0, 14, Glass).Inset(-8), fill.With(new Image { Material = SeeThrough("gauge_fill"), TakesTouches = false }))));
    }

    /// <summary>
    /// One slice of the round menu, in two sizes: 104 wide at 172 from the middle, or 124 wide at
    /// 150.
    /// </summary>
    [Template(Folder + "piece_small", 104f, 172f)]
    [Template(Folder + "piece_big", 124f, 150f)]
    public static Node Slice(float size, float distance)
    {
        // Both paths repeat the nesting of the nodes below. Scale and alpha are set on
        // btn_position, the mark is the ring inside it.
        const string path = "rotation/position/btn_position", mark = path + "/btn_rotation/focus";
        var layer = InOut("Base Layer", Sized(0.4f, 1).Fades(0, 1, path), Sized(1, 0.4f).Fades(1, 0, path), path);
        // Both kinds of focus look the same and differ only in the names of their states.
        foreach (var state in new[] { "piece_focus", "piece_shot_focus" })
        {
            // Sized hides the mark, so the alpha of 1 has to come after it in the chain.
            layer.Add(new(state, Sized(1, 1.2f).Alphas(1, path, mark)));
            layer.Add(new(state + "_out", Sized(1.2f, 1).Alphas(1, path)));
        }
        layer.Add(new("piece_lock", Alphas(0.4f, path)));
        // Starts at 1.2, where the focus states end, so that a focused slice grows on to 1.4
        // without a jump.
        layer.Add(new("piece_select", Sized(1.2f, 1.4f).Alphas(1, path, mark)));
        // "position" is moved out by the distance inside "rotation", so a turn of "rotation"
        // carries the slice along a circle.
        return Area("", 0, 0).WithLayers(layer).WithChildren(Area("rotation", 0, 0).WithChildren(Area("position", 0, 0, y: distance).WithChildren(
            Area("btn_position", 0, 0).WithChildren(Picture("btn_rotation", Circle(size, Colour.White, Tone.White.Edge, 4), size, size).WithChildren(
                Picture("focus", Circle(size, Colour.Clear, Palette.Attention, 8), size, size), Area("icon").WithChildren(Area("locale")))))));

        // Every change of size takes 0.12 s and switches the mark off, unless the caller switches
        // it on again.
        static Clip Sized(float from, float to) => new Clip(0.12f).Scales(from, to, path).Alphas(0, mark);
    }

    [Template(Folder + "icon_goro", "shot_roll")]
    [Template(Folder + "icon_fly", "shot_fly")]
    public static Node ShotIcon(string drawing) => Drawing("", drawing, 74);

    [Template(Folder + "icon_shot")]
    public static Node ShootIcon() => Sticker("", "golf", Palette.Go, 80);

    [Template("Material/ingame/zarvo_ingame_ui_overlay_for_handle")]
    public static Material Grid() => SeeThrough("dial_grid");

    /// <summary>
    /// Works on a copy, so that the ball's own skin material is not the one handed out.
    /// </summary>
    [Template("Material/ingame/zarvo_ingame_ui_model_overlay")]
    public static Material Figure() => Assets.LoadNow<Material>("Material/character/fix/ball_skin").Copy();

    /// <summary>
    /// The dial, its round menu and the two sliders. The 23 ticks stand 15 degrees apart, from 15
    /// to 345, and the red triangle takes the place at 0. They sit 126 from the middle, which is
    /// half the dial's 280 less half the ring's width of 28.
    /// </summary>
    static RectNode Dial() => Area("handle", DialSize, DialSize).AtBottom(110).WithChildren(
        Stretch("handle_root").WithChildren(Stretch("grid_root").WithChildren(Stretch("controller_guide_base", 12).With(IgnoreTouches(new Image())))),
        Picture("frame", Circle(DialSize, Colour.Clear, Colour.White, 28), DialSize, DialSize).WithShadow(),
        Stretch("controller_guide_for_hint").With(new ImageHandle()).WithChildren(HintArrow()),
        Stretch("controller_guide").With(TouchArea(), new ImageHandle()).WithChildren(
        [
            .. Enumerable.Range(1, 23).Select(i => Area("", 0, 0).Tilted(15 * i).WithChildren(Pill("", 4, 14, Tone.White.Edge).Shifted(down: -126))),
            Triangle("", Palette.Stop, 0, 44).Shifted(down: -128),
            Area("open_pizza", 116, 116).With(TouchArea(), new ImagePizza()).WithChildren(Disc("", 116, Colour.White.WithAlpha(0.35f))),
            new Node("controller_guide_character_base"),
        ]),
        Stretch("button_root").WithChildren(
            Triangle("handle_adjust_L_root", Colour.White, 90, 28).Shifted(right: -86),
            Triangle("handle_adjust_R_root", Colour.White, -90, 28).Shifted(right: 86),
            Slider("side_spin", "arrows-horizontal").Shifted(right: -204), Slider("front_spin", "arrows-vertical").Shifted(right: 204)),
        Stretch("pizza_root").WithChildren(Area("piece_locale", 0, 0)));

    /// <summary>
    /// Starts switched off. It is 166 from the middle, so outside the dial's radius of 140, and it
    /// turns with its parent.
    /// </summary>
    static RectNode HintArrow() => Drawing("arrow_for_hint", "pointer", 52).Shifted(down: -166).SwitchedOff();

    /// <summary>
    /// The chain bar, point_root, point is the path that SliderLayers animates. The dark pill is 28
    /// longer than the touch area, 14 at each end, so it still shows behind the knob's middle at
    /// the ends of its travel. The button has no sprite: it is an 88 wide frame around a disc of
    /// 60.
    /// </summary>
    static RectNode Slider(string name, string icon) => Area(name + "_bar", 88, SliderHeight).WithChildren(
        InkPill("", 28, SliderHeight + 28), Pill("", 44, 4, Colour.White),
        Stretch("bar").With(TouchArea(), new ImageSlider()).WithChildren(Area("point_root", 0, 0).WithChildren(Area("point", 0, 0).WithChildren(
            Picture("button", null, 88, 88).WithChildren(Disc("", 60, Colour.White).WithShadow().WithChildren(Icon("", icon, Palette.Ink)))))));

    static AnimatorLayer[] SliderLayers(string name)
    {
        var bar = $"handle/button_root/{name}_bar";
        // With Speed 0 the clip does not run by itself, and the time set on the state is the
        // knob's place. Time 0 is -108, 0.25 is -54 and 1 is 108. The easing has to be linear, or
        // the knob would not move evenly with the value.
        var knob = new Clip(1).Move(bar + "/bar/point_root/point", Animated.AnchoredY, (0, -SliderHeight / 2), (1, SliderHeight / 2, Ease.Linear));
        return [Grows(name, bar), new(name + "_position") { new(name + "_button_position", knob) { Speed = 0 } }];
    }
}
