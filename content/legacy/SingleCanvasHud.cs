/*
 * Builds the node tree and the animator of a HUD whose modes are poses of one canvas. Make joins
 * five areas under a root and gives it the states from States: a resting state for a mode and a
 * side, and short passages that fade groups in or out and then go on to a resting state. Pose
 * turns the table of modes into opacities, and Passage adds events at the start or the end. Clips
 * find nodes by name, so the names in groups and in Pose have to match those in the area methods.
 */
using kx.frontend.gui;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;
using static Zarvo.Content.HudKit;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>The older HUD that is a single canvas. Its code switches images one by one, so every button is one picture.</summary>
static class SingleCanvasHud
{
    /// <summary>
    /// The events that a passage sends at its end use this time too, so they move along when it
    /// changes.
    /// </summary>
    const float PassageSeconds = 0.2f;

    /// <summary>
    /// Names of areas directly under the root. Pose walks this list, so a group named in modes
    /// alone would get no opacity. The pause area is not listed, so no state fades it.
    /// </summary>
    static readonly string[] groups = ["header", "aiming", "gauging", "flight"];

    /// <summary>The groups that each mode shows.</summary>
    static readonly Dictionary<string, string[]> modes = new()
    {
        ["exit"] = [],
        ["guide"] = ["header", "aiming"],
        ["spin"] = ["header", "aiming"],
        ["camera"] = ["header"],
        ["shot"] = ["header", "gauging"],
        ["on_shot"] = ["header", "flight"],
    };

    /// <summary>
    /// Pairs that States builds once per side. Camera and shot have no pair, so the way between
    /// them leads through guide or spin. The steps to on_shot and exit are made apart, because
    /// their state names have another form.
    /// </summary>
    static readonly (string From, string To)[] passages =
    [
        ("exit", "guide"), ("guide", "spin"), ("spin", "guide"), ("guide", "camera"), ("spin", "camera"), ("camera", "guide"), ("camera", "spin"),
        ("guide", "shot"), ("spin", "shot"), ("shot", "guide"), ("shot", "spin"),
    ];

    [Template("gui_prefab/ingame/ingame_ui")]
    public static Node Make()
    {
        var root = CanvasRoot(Flight(), Aiming(), Gauging(), Header(), Pause());
        root.Get<Canvas>().Scaling = CanvasScale.Constant;
        return root.WithStates([.. States()]).With(new RootCanvasBase());
    }

    /// <summary>
    /// Yields 38 states: exit, its opening, and for both sides five resting modes, eleven passages,
    /// the shot and the exit. Names are put together from modes and sides, as in
    /// in_guide_to_spin_op_h, so renaming a mode renames its states.
    /// </summary>
    static IEnumerable<AnimatorState> States()
    {
        yield return new("exit", Pose("exit", "exit", 0, 0));
        // The opening exists for v alone and has no side in its name. It ends in guide_op_v.
        yield return Passage("in_guide_op", "exit", "guide", "v");
        foreach (var side in (string[])["v", "h"])
        {
            // With the same mode at both ends nothing fades, so a clip of length 0 is enough to
            // hold the pose.
            foreach (var mode in modes.Keys.Where(mode => mode != "exit"))
                yield return new($"{mode}_op_{side}", Pose(mode, mode, 0, ShiftOf(side)));
            foreach (var (from, to) in passages) yield return Passage($"in_{from}_to_{to}_op_{side}", from, to, side);
            yield return Passage($"in_on_shot_op_{side}", "shot", "on_shot", side);
            yield return Passage($"in_exit_{side}", "on_shot", "exit", side);
        }
    }

    /// <summary>How far the aiming controls are to the right of the middle, in canvas units.</summary>
    static float ShiftOf(string side) => side == "h" ? 248 : 0;

    /// <summary>
    /// The conditions are independent, so one passage can send two events: shot to spin sends
    /// SpinStart at 0 and GaugeEnd at 0.2 seconds. Guide to camera sends none.
    /// </summary>
    static AnimatorState Passage(string name, string from, string to, string side)
    {
        var clip = Pose(from, to, PassageSeconds, ShiftOf(side));
        if (from == "exit") Tell(0, "SpinType");
        if (to == "spin") Tell(0, "SpinStart");
        if (from == "spin") Tell(PassageSeconds, "SpinEnd");
        if (from == "shot") Tell(PassageSeconds, "GaugeEnd");
        // A passage keeps its side, so guide to spin on h ends in spin_op_h. The state exit has no
        // side, so its bare name is used.
        return new(name, clip) { Next = to == "exit" ? to : $"{to}_op_{side}" };

        void Tell(float time, string text) => clip.AddEvent(time, nameof(AnimationEventBase.EventArgumentString), text);
    }

    /// <summary>
    /// From guide to shot, header stays at 1, aiming goes from 1 to 0, gauging from 0 to 1, and
    /// flight stays at 0. Both names must be keys of modes, or the lookup throws.
    /// </summary>
    static Clip Pose(string from, string to, float seconds, float shift)
    {
        // The shift is held through the whole clip, because both ends of a passage are on the same
        // side.
        var clip = new Clip(seconds).Hold("aiming", Animated.AnchoredX, shift);
        foreach (var group in groups)
        {
            float before = modes[from].Contains(group) ? 1 : 0, after = modes[to].Contains(group) ? 1 : 0;
            if (before == after) clip.Alphas(after, group);
            else clip.Fades(before, after, group);
        }
        // The images named "off" are the gold rings, which are on while their mode is the goal.
        // The two gauge buttons look at both ends, so from shot to guide they stay visible while
        // their group fades out, and the resting state then switches them off.
        return clip.Switch<Image>("aiming/spin_off", (0, to == "spin")).Switch<Image>("header/camera_mode_off", (0, to == "camera"))
            .Switch<Image>("gauging/on_shoot", (0, from == "shot" || to == "shot"))
            .Switch<Image>("gauging/back", (0, from == "shot" || to == "shot"));
    }

    /// <summary>
    /// The ring camera_mode_off has the size and place of camera_mode, so both have to be moved
    /// together. The hearts energy_0 to energy_3 stand at x 150, 192, 234 and 276.
    /// </summary>
    static RectNode Header() => Stretch("header").WithChildren([
        Area("", 0, 0).At(0, 0).With(new RepeatUI { direction_ = RepeatUI.Direction.Right })
            .WithChildren(Area("", 160, 64, 80, -32).With(IgnoreTouches(new Image { Colour = Glass }))),
        Label("score_text", "0", Heavy(30).White.Left, 130).At(16, 11),
        .. Enumerable.Range(0, 4).Select(i => Treasure($"energy_{i}", "heart", 40).At(150 + 42 * i, 12)),
        Drawing("", "ring", 36).At(330, 14),
        Label("target_now_text", "0", Heavy(30).White.Right, 40).At(358, 11),
        Label("target_base_text", "/ 0", Heavy(22).White.Left, 50).At(402, 20),
        Icon("", "golf-fill", Colour.White, 32).At(462, 16),
        Label("shoot_text", "0", Heavy(30).White.Left, 48).At(500, 11),
        Face("pause", "pause", Palette.Shallows, 72).AtTopRight(12, 6),
        Face("camera_mode", "video-camera", Palette.Gem, 72).Clickable().AtTopRight(12, 90),
        Selected("camera_mode_off", 72).AtTopRight(12, 90),
        Progress("camera_zoom_slider", 280).AtTop(100)]);

    /// <summary>
    /// Pose sets the horizontal position of this area, so the controls move as one block when the
    /// side changes. The ring spin_off must keep the size and place of spin.
    /// </summary>
    static RectNode Aiming() => Area("aiming", 640, 420).AtBottom(0).WithChildren(
        LegacyPieces.SteeringWheel("handle", 340).AtBottom(Margin),
        Face("handle_shoot", "golf", Palette.Go, 88).AtBottom(150),
        Area("spin_root", 340, 340).AtBottom(Margin).WithChildren(
            Picture("spin_center", Art.StickerOnPlate("prohibit", Palette.Stop), 92, 92).Touchable(),
            SpinDirection("up", 0), SpinDirection("left", 90), SpinDirection("down", 180), SpinDirection("right", 270)),
        Face("guide_left", "arrow-counter-clockwise", Palette.Shallows, 72).Clickable().AtBottomLeft(136, 332),
        Face("guide_right", "arrow-clockwise", Palette.Shallows, 72).Clickable().AtBottomRight(136, 332),
        Face("shoot", "golf", Palette.Go, 108).Clickable().AtBottomLeft(Margin, Margin),
        Face("spin", "spiral", Palette.Attention, 108).Clickable().AtBottomLeft(Margin, 148),
        Selected("spin_off", 108).AtBottomLeft(Margin, 148),
        WhiteTile("", 100).AtBottomRight(30, Margin).WithChildren(
            Picture("shoot_type_fly", Art.Drawing("shot_fly"), 84, 84).Touchable().Clickable(),
            Picture("shoot_type_goro", Art.Drawing("shot_roll"), 84, 84),
            Triangle("shoot_type_left", Colour.White, -90).Shifted(right: -60),
            Triangle("shoot_type_right", Colour.White, 90).Shifted(right: 60)));

    /// <summary>
    /// The arm is laid out pointing up, and the tilt then turns it, so 90 degrees is left. Its six
    /// pills widen from 20 to 40 units towards the arrow.
    /// </summary>
    static RectNode SpinDirection(string name, float degrees) => Area("").Tilted(degrees).WithChildren([
        Plate($"spin_{name}_bg", 52, 68, 10, Colour.White).Shifted(down: -82),
        .. Enumerable.Range(0, 6).Select(i => Pill($"spin_{name}_gauge_{i}", 20 + 4 * i, 7, Palette.Stop).Shifted(down: -57 - 10 * i)),
        Face($"spin_{name}_top", "caret-up", Palette.Attention, 56).Shifted(down: -144)]);

    /// <summary>
    /// The plate is 413 wide: 385 for the scale and 14 at either end.
    /// </summary>
    static RectNode Gauging() => Area("gauging", 540, 220).AtBottom(64).WithChildren(
        Plate("gauge_bg", 55 * 7 + 28, 68, 20, Glass).AtTop(0).WithChildren(Plate("gauge", 5, 44, 2, Palette.Attention).AtLeft(15)),
        Face("back", "arrow-u-up-left", Palette.Shallows, 108).Clickable().AtBottomLeft(8, 12),
        Face("on_shoot", "golf", Palette.Go, 132).AtBottom(0));

    /// <summary>
    /// Six slots of 96 units stand 102 apart. Starting at -255 centres the row, which ends at 255.
    /// Pictures and texts start empty.
    /// </summary>
    static RectNode Flight() => Stretch("flight").WithChildren([
        Area("yale_area", 640, 760).With(TouchArea()).WithChildren(Sticker("yale_icon", "megaphone", Palette.Heart, 110).AtBottom(24)),
        .. Enumerable.Range(0, 6).Select(i => Area("", 96, 96).AtBottom(48).Shifted(right: 102 * i - 255).WithChildren(
            Plate($"slot_bg_{i}", 96, 96, 24, Glass),
            Picture($"slot_{i}", null, 84, 84).Touchable(),
            Label($"slot_text_{i}", "", Heavy(22).Outlined, 100).Shifted(down: 66)))]);

    static RectNode Pause() => Area("pause_bg", 640, 1136).With(new Image { Colour = "#0F3568B3" }).WithChildren(
        Area("test_pause_release", 320, 96).With(Sliced(Shapes.Button(Tone.Green, 96, 24), Colour.White)).Clickable()
            .WithChildren(Label("test_pause_release_text", TypeIngame.e_InGameContinueBtn, Heavy(36).On(Tone.Green), 280).Shifted(down: -4)));

    /// <summary>
    /// Icon and plate are one sprite, so switching a single Image shows or hides the whole button.
    /// It takes touches, but a caller that needs a Button component has to add Clickable.
    /// </summary>
    static RectNode Face(string name, string icon, Colour tint, float size) => Picture(name, Art.StickerOnPlate(icon, tint), size, size).Touchable();

    /// <summary>The gold ring around a button whose mode is on.</summary>
    static RectNode Selected(string name, float size) =>
        Area(name, size, size).With(IgnoreTouches(Sliced(Shapes.Ring(MathF.Round(size * 0.23f), 7), Palette.Attention)));

    static RectNode Clickable(this RectNode node) => node.With(new Button(), new com.hud.ButtonAttribute());
}
