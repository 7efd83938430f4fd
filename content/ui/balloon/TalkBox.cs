using Zarvo.Engine;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>
/// The box in which Mayo speaks during a tutorial. A triangle shows that another page follows, a mouse that the last page waits for a click.
/// </summary>
static class TalkBox
{
    const float Width = 608, Height = 192, Margin = 8;
    const int MayoModel = 1003;
    const string Next = "frame/next";

    /// <summary>Whether somebody speaks. The filter is active from the first page until the box closes.</summary>
    public static bool IsOpen => Canvas.Find("balloon(Clone)")?.Node.Find("filter") is { Active: true };

    [Template("ui/balloon/balloon")]
    public static Node Make()
    {
        var filter = Stretch("filter").With(TouchArea()).AsTapArea();
        var text = Label("txt", "", Heavy(30).Left, 384, lines: 4).With(new COMGuiTextMessage());
        var next = Corner("next", HudKit.Triangle("", Palette.Go, 180, 40));
        var click = Corner("click", Sticker("", "mouse-left-click", Palette.Go, 44));
        var frame = Area("frame", Width, Height).With(IgnoreTouches(Sliced(Shapes.Slab(Tone.OnCream, 32, 8), Colour.White))).WithShadow()
            .With(new ClickReminder { TapArea = filter.Get<Image>(), Message = text.Get<COMGuiTextMessage>(), Next = next, Mark = click })
            .WithChildren(
                Plate("", 136, 136, 68, "#DDF1FF").AtLeft(24).Shifted(down: -4).WithChildren(Character(MayoModel, 96, 12).Shifted(down: 4)),
                Area("txt_root", 384, Height).AtLeft(180).Shifted(down: -4).WithChildren(text), next.Unseen(), click);
        return CanvasRoot(filter,
            SafeArea("locale", Place("locale2").AtTop(Margin), Place("locale5"), Place("locale8").AtBottom(Margin)),
            Place("balloon_root").WithChildren(Place("comment").WithChildren(frame).WithLayers(BoxLayer(), NextLayer())));

        static RectNode Place(string name) => Area(name, Width, Height);
        static RectNode Corner(string name, RectNode mark) => Area(name, 44, 44).AtBottomRight(14, 18).WithChildren(mark.Idles(Idle.Bob));
    }

    static AnimatorLayer BoxLayer() =>
    [
        new("hidden", Motions.Hidden),
        new("ui_in", Motions.Fade(0, 1, 0.15f, Motions.InSeconds).Move("frame", Animated.Scale, (0, 0.9f), (Motions.InSeconds, 1, Ease.Back)))
            { Triggers = ["balloon_in"], Next = "ui_wait" },
        new("ui_wait") { Triggers = ["balloon_wait"] },
        new("ui_out", Motions.Fade(1, 0, Motions.OutSeconds)) { Triggers = ["balloon_out"], Next = "hidden" },
    ];

    static AnimatorLayer NextLayer() => new("next")
    {
        new("next_wait", HudKit.Alphas(0, Next)), new("next_in", HudKit.Fades(0, 1, Next)), new("next_out", HudKit.Alphas(0, Next)),
    };

    /// <summary>Shows the mark with the mouse while the last page is complete and waits for a click.</summary>
    sealed class ClickReminder : Behaviour
    {
        public Image? TapArea { get; set; }
        public COMGuiTextMessage? Message { get; set; }
        public Node? Next { get; set; }
        public Node? Mark { get; set; }

        int waited;

        protected override void LateStep()
        {
            var isWaiting = TapArea!.IsRunning && !Message!.messaging && Message.Get<Text>().Content != "" && Next!.Get<WidgetGroup>().Alpha == 0;
            waited = isWaiting ? waited + 1 : 0;
            // It takes a few steps until the triangle appears, so this waits too.
            Mark!.Active = waited > 3;
        }
    }
}
