/*
 * Builds the controls of a replay as one template: Make puts the balloon, the bar and the top
 * buttons on a canvas with one animator for entry and exit. Parts that also move by themselves,
 * such as the share button or the balloon, sit in a root with an animation layer of their own.
 * Texts start empty or with a sample, and whatever drives the replay has to address nodes and
 * states by the names given here.
 */
using kx.frontend.gui;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;
using static Zarvo.Content.HudKit;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>The controls of a replay: the bar with its marks, the balloon that explains a mark, and the buttons at the top.</summary>
static class ReplayHud
{
    [Template("ui/tessarunvald/replay/ingame_replay")]
    public static Node Make() => HudCanvas(
            Balloon(), Bar(),
            Stretch("btn_root").WithChildren(
                Square("replay_close_btn", 88, Icon("", "x", Palette.Ink, 40)).AtTopRight(Margin, Margin),
                Area("ss_root", 88, 88).AtTopRight(128, Margin).WithLayers(Grows("Base Layer", "")).WithChildren(
                    Square("ss_btn", 88, Icon("", "share-fat-fill", Palette.Ink, 36).Shifted(down: -14)),
                    Label("txt", TypeIngame.e_InGameShareBtn, Heavy(22), 84).AtBottom(11)),
                Area("reset_root", 88, 88).AtTopRight(Margin, 198).WithLayers(Grows("Base Layer", "")).WithChildren(
                    Square("reset_btn", 88, Icon("", "arrow-counter-clockwise", Palette.Go, 70), Icon("", "video-camera-fill", Palette.Ink, 28)))))
        .WithAnimator(Motions.InOut()).With(new RootCanvasBase());

    static RectNode Square(string name, float size, params RectNode[] face) => BlankButton(name, Tone.White, size, size, 24, face).WithoutLock();

    static RectNode Bar()
    {
        // The two icons lie on the same spot and the states swap them. Each state sets the alpha
        // of both, so the result doesn't depend on which state ran before.
        var pause = BlankButton("pause_btn", Tone.Green, 88, 88, 24, Icon("pause", "pause-fill", Colour.White, 40),
            Icon("play", "play-fill", Colour.White, 40))
            .WithoutLock()
                .WithStates(new("play_to_pause", Alphas(1, "pause").Alphas(0, "play")), new("pause_to_play", Alphas(0, "pause").Alphas(1, "play")));
        var speed = BlankButton("speed_btn", Tone.OnCard, 88, 88, 24, Label("speed_number", "×1", Heavy(32), 80))
            .WithoutLock().WithStates(new("Normal"), new("PointerUp", Pop("speed_number")) { Next = "Normal" });
        // Across the card's 592, the pause button covers 12 to 100, the gauge 124 to 400, the time
        // 406 to 486 and the speed button 492 to 580, so a wider part needs its neighbours moved.
        return Card("footer_root", 592, 116, Tone.White).AtBottom(Margin).WithChildren(
            Area("pause_position", 88, 88).At(12, 11).WithChildren(pause), Progress().At(124, 60),
            Label("dl_percent_txt", "0:00", Heavy(26), 80).At(406, 50), speed.AtTopRight(12, 11));
    }

    static RectNode Progress()
    {
        var fill = Pill("", 0, 0, Palette.Go).Inset();
        var ball = Drawing("handle_slide_area", "spin_ball", 36).WithChildren(
            Pill("", 5, 9, Palette.Ink).Shifted(-6, -2), Pill("", 5, 9, Palette.Ink).Shifted(6, -2));
        var focus = Disc("focus_ef", 56, Palette.Sea.WithAlpha(0.25f), 0).WithStates(
            new("ui_standby", Alphas(0, "")), new("ui_in", Fades(0, 1, "").Scales(0.4f, 1, "")));
        var pin = Icon("mark_img", "map-pin-fill", Palette.Muted, 38).WithChildren(focus);
        // A picture of 38 is small for a finger, so the pin takes touches over at least 56, the
        // diameter of its halo.
        pin.Get<Image>().TakesTouches = true;
        pin.Get<Image>().MinTouchSize = 56;
        // The marks' root is stretched over the gauge, and the pin hangs 36 above a point without
        // size. The x of that point is thus the mark's place along the 276: 138 is the middle.
        var gauge = Pill("gauge", 276, 18, "#D3DEEC").WithChildren(
            fill, ball, Stretch("shot_mark_root").WithChildren(Area("mark_position", 0, 0).AtLeft(0).Shifted(down: -36).WithChildren(pin)));
        // Not interactable: the slider moves the fill and the ball to its value, but can't be
        // dragged.
        return gauge.With(new Slider { Fill = fill, Handle = ball, Interactable = false });
    }

    /// <summary>
    /// The balloon that explains a mark. It stays at the right edge: in portrait it is as wide as the bar, in landscape it is beside the ball.
    /// </summary>
    static RectNode Balloon() => Area("popup_root", 592, 172).AtBottomRight(Margin, 158).WithLayers(Grows("Base Layer", "")).WithChildren(
        Card("popup_position", 432, 172, Tone.White).WithChildren(
            Triangle("", Colour.White, 180, 44).AtBottom(-26), ShotView(),
            Stretch("abilitylist").WithChildren(
                Picture("thumbnail", null, 112, 112).AtLeft(24), Label("ability_txt", "", Heavy(32).Left, 256, lines: 2).AtLeft(152)),
            Stretch("continue").WithChildren(Treasure("", "heart", 80).AtLeft(40), Label("continue_txt", "", Heavy(32).Left, 256).AtLeft(152)),
            RoundButton("info_close_btn", "x", 56, Tone.Coral).WithoutLock().AtTopRight(-20, -24)),
        Pager("back", "caret-left").AtLeft(0), Pager("next", "caret-right").AtRight(0));

    /// <summary>
    /// Three nested nodes keep place, animation and press apart: back_root, back_scale and
    /// back_btn, for example. With 64 taken at either side of the balloon's 592, the card of 432
    /// keeps a gap of 16 to each.
    /// </summary>
    static RectNode Pager(string name, string icon) => Area(name + "_root", 64, 88).WithChildren(
        Stretch(name + "_scale").WithLayers(Grows("Base Layer", "")).WithChildren(
            BlankButton(name + "_btn", Tone.White, 64, 88, 24, Icon("", icon, Palette.Ink, 32)).WithoutLock()));

    static RectNode ShotView()
    {
        // The arrow in a box of 150 by 52, symmetric about y = 26, with its tip at x = 148. Both
        // drawings use this outline, so their edges coincide.
        const string outline = "M2 15L112 12V2L148 26L112 50V40L2 37Z";
        var fades = Shapes.Draw($"""
            <linearGradient id="g"><stop stop-color="#FFFFFF" stop-opacity="0"/><stop offset="1" stop-color="#FFFFFF"/></linearGradient>
            <path d="{outline}" fill="url(#g)"/>
            """, 150, 52);
        // The width runs evenly from 30 to 166 over the clip, so a point in time stands for a
        // length: halfway through, the arrow is 98 wide.
        var arrow = Area("arrow", 166, 52)
            .With(IgnoreTouches(new Image { Sprite = Shapes.Draw($"""<path d="{outline}" fill="#FFFFFF"/>""", 150, 52) }))
            .WithChildren(Stretch("gradation").With(IgnoreTouches(new Image { Sprite = fades })))
            .WithStates(new AnimatorState("arrow_scale", new Clip(1).Move("", Animated.Width, (0, 30), (1, 166, Ease.Linear))));
        // With the pivot on the left edge, the tail stays put while the tip moves right. At full
        // width, 12 of the 190 remain free on either side.
        arrow.Pivot = new(0, 0.5f);
        return Stretch("shot").WithChildren(
            Label("shot_txt", "", Heavy(36).Left, 190).At(28, 16),
            Pill("arrow_root", 190, 48, Tone.OnCard.Face).At(28, 86).WithChildren(arrow.AtLeft(12)),
            Area("spin_root", 170, 150).At(242, 8).WithChildren(Stretch("spin_balloon").WithChildren(SpinFigures(Heavy(30), Palette.Go))));
    }
}
