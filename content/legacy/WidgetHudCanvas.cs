/*
 * Builds a canvas of widgets as a node tree with sixteen animator layers on its root, so that
 * parts can appear, fade and shift independently. The paths in Layers have to match the names and
 * the nesting that the area methods give. Buttons and the spark of the shot have states of their
 * own inside the tree. The spark is reached through an event: a clip on the root raises it, and
 * ClipTrigger passes it to the spark's animator.
 */
using kx.frontend.gui;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;
using static Zarvo.Content.HudKit;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>The canvas that the widgets of the older HUD share. Each widget has its own layer of the animator.</summary>
public static class WidgetHudCanvas
{
    public const string Path = "gui_prefab/ingame/widget_hud";
    /// <summary>
    /// Used both as the node's name in Handle and as the start of animator paths, so the two can't
    /// drift apart.
    /// </summary>
    const string Wheel = "footer_hundle_root";
    /// <summary>
    /// The track of the gauge is 55 of these, or 495 units. Fill and Fill_Hint start one segment
    /// wide.
    /// </summary>
    const float SegmentWidth = 9;

    /// <summary>
    /// The names become part of node names and of the paths in the spin layer. The degrees tilt an
    /// arm that is laid out pointing up.
    /// </summary>
    static readonly (string Name, float Degrees)[] spinSides = [("Fr", 0), ("L", 90), ("B", 180), ("R", 270)];

    [Template(Path)]
    public static Node Make()
    {
        // The spark rests at scale 0, so it can't be seen. The burst grows it to full size in 0.1
        // seconds, shrinks it to nothing by 0.4 and returns to rest.
        var effect = Area("shot_effect", 0, 0).WithChildren(Drawing("spark", "sparkle", 110)).WithStates(
            new("rest", new Clip().Hold("spark", Animated.Scale, 0)),
            new("burst", new Clip(0.4f).Move("spark", Animated.Scale, (0, 0), (0.1f, 1, Ease.Out), (0.4f, 0, Ease.In))) { Next = "rest" });
        // The node given to Gauge and the target of ClipTrigger must be the same effect. The
        // trigger's text "burst" has to match both the state above and the event in the effect
        // layer.
        return CanvasRoot(Header(), Wind(), Zoom(), Handle(), Buttons(), ItemButton(), Slots(), Steering(), Yell(), Gauge(effect), Stroke())
            .WithLayers(Layers())
            .With(new RootCanvasBase(), new kx.frontend.asm.ASM(), new ClipTrigger { Target = effect.Get<Animator>(), Trigger = "burst" });
    }

    // The code listens to the footer on layer 3 and to the gauge on layer 8.
    static AnimatorLayer[] Layers()
    {
        // These arrows are visible in button_out and hidden in button_in, the reverse of what the
        // names suggest.
        string[] nudges = [$"{Wheel}/controller_L_root", $"{Wheel}/controller_R_root"];
        // Kept in a variable because it needs one more state than Comes makes.
        var gauge = Comes("gauge", ["shot_ui_in"], ["shot_ui_out"], "shot_root");
        // Does the same as ui_out, but answers to another trigger.
        gauge.Add(new("ui_out_h", Fades(1, 0, "shot_root")) { Triggers = ["shot_ui_out_h"], Next = "hidden" });
        // The order fixes the layer numbers, counted from 0, so a new layer belongs at the end.
        // Both hand layers write the same two positions. The state position_ui_R_out has no clip,
        // so there the right hand's layer writes nothing over the left hand's values.
        return
        [
            new() { new("rest") },
            new("left hand") { new("position_ui_L_out", Shift(wheel: 0, slots: 0)), new("position_ui_L_in", Shift(wheel: -240, slots: 830)) },
            new("right hand") { new("position_ui_R_out"), new("position_ui_R_in", Shift(wheel: 240, slots: 150)) },
            Comes("footer", "footer_buttom_root"),
            Comes("header", "header_root"),
            Comes("handle_only", Wheel),
            Comes("side_item", "side_root"),
            new("nudges") { new("button_out", Alphas(1, nudges)), new("button_in", Alphas(0, nudges)) },
            gauge,
            new("effect") { new("rest"), new("shot_effect_in", new Clip(0.1f).AddEvent(0, "burst")) { Next = "rest" } },
            Comes("spin", [.. spinSides.Select(side => $"{Wheel}/controller_guide/controller_spin_btn_{side.Name}_root")]),
            Comes("ability", ["ability_ui_in", "ability_ui_in_h"], ["ability_ui_back", "ability_ui_back_h"], "ability_buttom_root"),
            Comes("ability_control", "abi_controller"),
            Comes("yale", "mat_root"),
            Comes("zoom", "camera_zoom_slider"),
            new("stroke")
            {
                new("hidden", Alphas(0, "shotcount_base_root")),
                new("shot_number_ui_in", new Clip(1.2f).Move("shotcount_base_root", Animated.GroupAlpha, (0, 0), (0.15f, 1), (1, 1), (1.2f, 0))
                    .Move("shotcount_base_root", Animated.Scale, (0, 0.6f), (0.3f, 1, Ease.Back))) { Next = "hidden" },
            },
        ];

        // Longer than one step, so that the left hand's layer still sets the values after the right hand's has stopped.
        static Clip Shift(float wheel, float slots) =>
            new Clip(0.1f).Hold(Wheel, Animated.AnchoredX, wheel).Hold("ability_buttom_root/ability_buttom", Animated.AnchoredX, slots);
    }

    /// <summary>A layer that fades these nodes in with "NAME_ui_in" and out with "NAME_ui_out".</summary>
    static AnimatorLayer Comes(string name, params string[] paths) => Comes(name, [$"{name}_ui_in"], [$"{name}_ui_out"], paths);

    /// <summary>
    /// The state names repeat from layer to layer, so the triggers tell the layers apart: for
    /// footer they are footer_ui_in and footer_ui_out. The state shown has no clip and sets no
    /// opacity itself. The arrays allow several triggers for one fade, as the ability layer needs.
    /// </summary>
    static AnimatorLayer Comes(string name, string[] comes, string[] goes, params string[] paths) => new(name)
    {
        new("hidden", Alphas(0, paths)),
        new("shown"),
        new("ui_in", Fades(0, 1, paths)) { Triggers = comes, Next = "shown" },
        new("ui_out", Fades(1, 0, paths)) { Triggers = goes, Next = "hidden" },
    };

    /// <summary>
    /// The four dim hearts stay in place at x 254, 312, 370 and 428. Each has a bright heart as its
    /// child, sutamina_on_01 to sutamina_on_04, with a layer of its own. The goal flag takes the
    /// same place as the target number.
    /// </summary>
    static RectNode Header() => Stretch("header_root").WithChildren([
        InkPill("", 200, 56).At(Margin, 16).WithChildren(Label("header_pt_base_number", "00000000", Heavy(30).White, 184)),
        InkPill("", 124, 56).At(Margin, 84).WithChildren(
            Drawing("", "ring", 40).AtLeft(12),
            Label("header_target_base_number", "00", Heavy(30).White, 56).AtRight(10),
            Picture("header_target_base_goal", Art.StickerOnPlate("flag-pennant", Palette.Stop), 56, 56).AtRight(10).WithLayers(Grows("goal", ""))),
        .. Enumerable.Range(1, 4).Select(pip => Picture("", Art.Drawing("heart"), 52, 52, Glass).At(196 + 58 * pip, 18)
            .WithChildren(Treasure($"sutamina_on_{pip:D2}", "heart", 52).WithLayers(Grows("pip", "")))),
        Button("header_btn_stop", 64, Icon("", "pause-fill", Palette.Ink, 30)).AtTopRight(14, 12)]);

    static RectNode Wind() => InkPill("wind_root", 72, 40).AtTopRight(10, 168).WithChildren(Label("wind_raw_txt", "0M", Heavy(26).White, 68));

    /// <summary>
    /// This name is also the path that the zoom layer fades.
    /// </summary>
    static RectNode Zoom() => Progress("camera_zoom_slider", 280).AtTop(100);

    // The models of the character and of the abilities are drawn behind the canvas, so wheel and slots have a hole in the middle.
    static RectNode Handle() => Area(Wheel, 340, 340).AtBottom(Margin).WithChildren(
        LegacyPieces.SteeringWheel("controller_guide", 340).WithChildren([Area("controller_guide_character", 76, 76), .. spinSides.Select(SpinSide)]),
        Nudge("L", "arrow-counter-clockwise", -136), Nudge("R", "arrow-clockwise", 136));

    /// <summary>
    /// The nudges layer fades the outer root, while the states of the button set the button's own
    /// opacity. Without the separate root, both would write the same value.
    /// </summary>
    static RectNode Nudge(string side, string icon, float x) => Area($"controller_{side}_root", x: x, y: 168).WithChildren(
        Area($"controller_{side}").WithChildren(Button($"controller_{side}_btn", 72, Icon("", icon, Palette.Sea))));

    /// <summary>
    /// Lamps 1 to 6 widen from 28 to 48 units outwards. The dim pill stays, and a lit pill of the
    /// same size lies on it, named for example controller_spin_on_L_03.
    /// </summary>
    static RectNode SpinSide((string Name, float Degrees) side) => Area($"controller_spin_btn_{side.Name}_root").Tilted(side.Degrees).WithChildren([
        .. Enumerable.Range(1, 6).Select(lamp => Pill("", 24 + 4 * lamp, 7, Glass).Shifted(down: -46 - 10 * lamp)
            .WithChildren(Pill($"controller_spin_on_{side.Name}_{lamp:D2}", 24 + 4 * lamp, 7, Palette.Attention))),
        Button($"controller_spin_btn_{side.Name}", 56, Triangle("", Palette.Sea, 0, 26)).Shifted(down: -142)]);

    /// <summary>
    /// Both halves are under one root, so the footer layer fades all four tiles together.
    /// </summary>
    static RectNode Buttons() => Stretch("footer_buttom_root").WithChildren(
        Stretch("footer_root_left").WithChildren(
            Tile("shot", Sticker("", "golf", Palette.Go, 52), TypeIngame.e_InGameShot).AtBottomLeft(Margin, Margin),
            Tile("spin", Drawing("", "spin_ball", 50), TypeIngame.e_InGameSpin).AtBottomLeft(Margin, 148)),
        Stretch("footer_root_right").WithChildren(
            Tile("golo", Drawing("", "shot_roll", 64), TypeIngame.e_InGameRoll).AtBottomRight(Margin, Margin),
            Tile("fly", Drawing("", "shot_fly", 64), TypeIngame.e_InGameFly).AtBottomRight(Margin, 148)));

    /// <summary>
    /// The picture sits 16 units above the middle to leave room for the caption at the bottom.
    /// </summary>
    static RectNode Tile(string name, RectNode picture, Words caption) => Area($"controller_btn_{name}_root", 108, 108).WithChildren(
        Button($"controller_btn_{name}", 108, picture.Shifted(down: -16), Label("", caption, Heavy(22), 100).AtBottom(8)));

    static RectNode ItemButton() => Area("side_root", 108, 88).AtBottomRight(Margin, 276).WithChildren(
        Button("side_btn_item", 96, Label("side_btn_item_number", "0", Heavy(36), 80).Shifted(down: -16),
            Label("side_btn_item_txt", "", Heavy(22), 92).AtBottom(10)));

    /// <summary>
    /// The outer root is faded by the ability layer, and ability_buttom inside it is shifted by the
    /// hand layers. The slots are placed at y 110, 0 and -110. Node names below a slot's root
    /// repeat in all three, so a search has to start from a root such as abilitylist_02_root.
    /// </summary>
    static RectNode Slots() => Area("ability_buttom_root").AtLeft(Margin).Shifted(down: -60).WithChildren(Area("ability_buttom").WithChildren([
        .. Enumerable.Range(1, 3).Select(slot => Area($"abilitylist_{slot:D2}_root", y: 110 * (2 - slot)).WithChildren(
            Area("abilitylist").WithChildren(
                Area("abilitylist_L").WithChildren(Disc("abilitylist_btn", 100, Colour.Clear, 8).Touchable()),
                Area("abilitylist_row").WithChildren(
                    Disc("raw", 56, Glass),
                    Area("abilitylist_txt", x: 160).WithChildren(Label("txt", "", Heavy(22).Outlined.Left, 200)))))
            .WithLayers(Grows("slot", "abilitylist")))]));

    /// <summary>
    /// The icon starts without a picture. The same triangle is turned by 90 degrees for left and by
    /// -90 for right.
    /// </summary>
    static RectNode Steering() => Row("abi_controller", 24,
        Button("abi_controller_L_btn", 108, Triangle("", Palette.Sea, 90, 44)),
        Picture("abi_controller_icon", null, 88, 88),
        Button("abi_controller_R_btn", 108, Triangle("", Palette.Sea, -90, 44))).AtBottom(64);

    /// <summary>
    /// A bare tile without the states of Button, which would set the same node's opacity as the
    /// yale layer does.
    /// </summary>
    static RectNode Yell() => WhiteTile("mat_root", 132).Touchable().WithChildren(Sticker("", "megaphone", Palette.Heart, 80)).AtBottom(210);

    /// <summary>
    /// The plate is 523 wide, the track of 495 plus 14 at either end. The effect is a child of
    /// Fill, so it moves along with it.
    /// </summary>
    static RectNode Gauge(RectNode effect) => Area("shot_root", 540, 220).AtBottom(64).WithChildren(
        Plate("", 55 * SegmentWidth + 28, 68, 20, Glass).AtTop(0).WithChildren(Area("", 55 * SegmentWidth, 44).WithChildren(
            FromLeftEnd(Plate("Fill", SegmentWidth, 44, 3, Palette.Attention)).WithChildren(effect),
            FromLeftEnd(Plate("Fill_Hint", SegmentWidth, 84, 4, Palette.Stop)))),
        Button("controller_btn_back", 108, Icon("", "arrow-u-up-left", Palette.Sea, 52)).AtBottomLeft(8, 12),
        Button("controller_btn_go", 132, Sticker("", "golf", Palette.Go, 84)).AtBottom(0));

    /// <summary>
    /// With the pivot on the left edge, a change of width moves the right end alone. It changes the
    /// given node and returns it.
    /// </summary>
    static RectNode FromLeftEnd(RectNode node)
    {
        node.Pivot = new(0, 0.5f);
        return node.AtLeft(0);
    }

    /// <summary>
    /// The stroke layer shows this for 1.2 seconds: it fades in by 0.15, starts to fade out at 1,
    /// and grows from 0.6 to full size in the first 0.3.
    /// </summary>
    static RectNode Stroke() => InkPill("shotcount_base_root", 260, 96).Shifted(down: -200).WithChildren(
        Label("shotcount_txt", TypeIngame.e_InGameShot, Heavy(36).White, 130).AtLeft(20),
        Label("shotcount_number", "1", Heavy(64).Shining, 100).AtRight(16));

    /// <summary>A white tile with the states that the widgets play. In the state "Pressed" it has a gold ring.</summary>
    static RectNode Button(string name, float size, params Node[] face) =>
        WhiteTile(name, size).Touchable().WithChildren([SelectionRing("selected", MathF.Min(size / 4 + 4, 32)), .. face]).WithStates(
            new("Normal", Look(new(), selected: false, 1)),
            new("Pressed", Look(new(), selected: true, 1)),
            new("Disabled", Look(new(), selected: false, 0.4f)),
            new("PointerUp", Look(new Clip(0.15f).Scales(0.9f, 1, ""), selected: false, 1)) { Next = "Normal" });

    /// <summary>
    /// Sets ring and opacity in every state, so that none keeps what the state before it left, such
    /// as the 0.4 of Disabled.
    /// </summary>
    static Clip Look(Clip clip, bool selected, float brightness)
    {
        clip.Hold("selected", Animated.Active, selected ? 1 : 0).Hold("", Animated.GroupAlpha, brightness);
        // PointerUp has a length and already animates the scale from 0.9 to 1. The other states
        // have length 0, so they hold the scale at 1 here.
        return clip.Length > 0 ? clip : clip.Hold("", Animated.Scale, 1);
    }

    /// <summary>
    /// Passes a clip event on to another animator as a trigger. No clip can reach that animator by path, because code moves its node.
    /// </summary>
    sealed class ClipTrigger : Behaviour
    {
        /// <summary>
        /// While this is null, a matching event is dropped without an error.
        /// </summary>
        public Animator? Target { get; set; }
        /// <summary>
        /// Serves both as the name of the event to wait for and as the trigger to send.
        /// </summary>
        public string Trigger { get; set; } = "";

        /// <summary>
        /// When shot_effect_in plays, its event "burst" arrives here at time 0 and starts the
        /// spark. Events with other names are ignored, so other clips on this node can raise their
        /// own.
        /// </summary>
        protected override void OnClipEvent(ClipEvent e)
        {
            if (e.Name == Trigger) Target?.Trigger(Trigger);
        }
    }
}
