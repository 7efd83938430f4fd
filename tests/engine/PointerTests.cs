/*
 * Checks which widgets a touch or the wheel reaches and which events they get, in which order. The
 * tests build a screen with Screenful and Box, queue touches with app.Touch and let app.Step
 * deliver them. Ear and Dragged keep a list of what they heard, which is compared as a whole, so
 * an extra or missing event fails too. Wheel turns go through App.Current.Touches.Turn.
 */
using Zarvo.Engine;
using static Zarvo.Tests.engine.Ui;

namespace Zarvo.Tests.engine;

public class PointerTests
{
    /// <summary>Writes down every event that it receives.</summary>
    sealed class Ear : Behaviour, IPointerEnter, IPointerExit, IPointerDown, IPointerUp, IPointerClick
    {
        public readonly List<string> Heard = [];
        /// <summary>
        /// Runs inside OnPointerUp, so a test can change the widget between the up and the click.
        /// </summary>
        public Action? Lifted;

        public void OnPointerEnter(PointerEvent e) => Heard.Add("enter");
        public void OnPointerExit(PointerEvent e) => Heard.Add("exit");
        public void OnPointerDown(PointerEvent e) => Heard.Add("down");

        public void OnPointerUp(PointerEvent e)
        {
            Heard.Add(e.Dragging ? "up while dragging" : "up");
            Lifted?.Invoke();
        }

        public void OnPointerClick(PointerEvent e) => Heard.Add("click");
    }

    sealed class Dragged : Behaviour, IDrag, IPointerClick
    {
        public readonly List<string> Heard = [];
        public void OnDrag(PointerEvent e) => Heard.Add($"drag by {e.Delta.X}");
        public void OnPointerClick(PointerEvent e) => Heard.Add("click");
    }

    [Fact]
    public void What_up_switches_off_still_gets_its_click()
    {
        using var app = App.WithoutWindow();
        var ear = new Ear();
        var button = new Button();
        Screenful(Box("button").With(ear, button));
        var clicks = 0;
        button.Clicked += () => clicks++;
        ear.Lifted = () =>
        {
            button.Enabled = false;
            button.Get<Image>().TakesTouches = false;
        };

        app.Tap("button");
        // The receiver of the click is settled before the up is delivered, so the ear still hears
        // it.
        Assert.Equal(["enter", "down", "up", "click", "exit"], ear.Heard);
        // The button gets no say in this: it is disabled by the time of the click, so Clicked
        // stays silent.
        Assert.Equal(0, clicks);
    }

    [Fact]
    public void A_button_rises_while_the_finger_is_beside_it()
    {
        using var app = App.WithoutWindow();
        var button = new Button();
        Screenful(Box("button").With(button));
        app.Step();
        Vec2 on = Pointer.MiddleOf("button")!.Value, beside = on + new Vec2(300, 0);
        // It is one touch throughout. Leaving the button does not end the press, as coming back
        // presses it again.
        foreach (var (phase, place, state) in new[]
        {
            (TouchPhase.Began, on, ButtonState.Pressed), (TouchPhase.Moved, beside, ButtonState.Normal), (TouchPhase.Moved, on, ButtonState.Pressed),
        })
        {
            app.Touch(0, phase, place);
            app.Step();
            Assert.Equal(state, button.State);
        }
    }

    [Fact]
    public void A_list_takes_the_press_away_when_it_is_dragged_and_obeys_the_wheel()
    {
        using var app = App.WithoutWindow();
        var ear = new Ear();
        // The content's upper edge is 200 above the list's middle and its own middle 500 below
        // that edge. A cell 300 above the content's middle therefore lies right under the finger.
        var content = new RectNode("content", 200, 1000) { AnchorMin = new(0.5f, 1), AnchorMax = new(0.5f, 1), Pivot = new(0.5f, 1) };
        Screenful(Box("list", width: 200, height: 400).With(new ScrollView { Content = content })
            .WithChildren(content.WithChildren(Box("cell", y: 300).With(ear))));

        app.Touch(0, TouchPhase.Began, Middle);
        app.Step();
        for (var y = 1; y <= 4; y++)
        {
            app.Touch(0, TouchPhase.Moved, Middle + new Vec2(0, y * 10));
            app.Step();
        }
        // The content follows the finger one to one: four moves of 10 make 40.
        Assert.Equal(40, content.Anchored.Y, 0.01);
        app.Touch(0, TouchPhase.Ended, Middle + new Vec2(0, 40));
        app.Step(2);
        // The cell gets its up while the finger is still down, because the list takes over the
        // drag. No click follows.
        Assert.Equal(["enter", "down", "up while dragging", "exit"], ear.Heard);
        // After the release the list runs on by itself.
        Assert.True(content.Anchored.Y > 40);

        // The wheel turned towards the user shows what lies further down.
        var before = content.Anchored.Y;
        App.Current.Touches.Turn(Middle, -1);
        // A turn of the wheel moves the list by 80 at once, without a step.
        Assert.Equal(before + 80, content.Anchored.Y, 0.01);
    }

    [Fact]
    public void A_widget_that_is_dragged_itself_keeps_its_click()
    {
        using var app = App.WithoutWindow();
        var dragged = new Dragged();
        Screenful(Box("dial").With(dragged));
        app.Touch(0, TouchPhase.Began, Middle);
        app.Step();
        app.Touch(0, TouchPhase.Moved, Middle + new Vec2(10, 0));
        app.Step();
        app.Touch(0, TouchPhase.Moved, Middle + new Vec2(20, 0));
        app.Step();
        app.Touch(0, TouchPhase.Ended, Middle + new Vec2(20, 0));
        app.Step();
        // Of the two moves by 10 only one is reported as a drag. The click stays, since the widget
        // that was pressed is also the one that is dragged.
        Assert.Equal(["drag by 10", "click"], dragged.Heard);
    }

    [Theory]
    [InlineData("filter")]
    [InlineData("pointer off")]
    [InlineData("canceled")]
    public void A_press_that_is_taken_away_gives_no_click(string how)
    {
        using var app = App.WithoutWindow();
        var ear = new Ear();
        var screen = Screenful(Box("button").With(ear));
        app.Touch(0, TouchPhase.Began, Middle);
        app.Step();
        // Covers the whole screen above the button, so the finger is lifted over another widget
        // than the one it pressed.
        if (how == "filter") Box("filter", width: 640, height: 1136).SetParent(screen, keepWorld: false);
        if (how == "pointer off") Pointer.Enabled = false;
        app.Touch(0, how == "canceled" ? TouchPhase.Canceled : TouchPhase.Ended, Middle);
        app.Step();
        // Here the exit comes before the up. After a tap it comes last, behind the click.
        Assert.Equal(["enter", "down", "exit", "up"], ear.Heard);
    }

    sealed class Circle : Behaviour, IHitFilter
    {
        public bool Hits(Vec2 screenPoint, Camera? camera) =>
            ((RectNode)Node).ScreenToLocal(screenPoint, camera, out var local) && local.Length <= 50;
    }

    [Fact]
    public void The_topmost_widget_that_takes_touches_is_hit()
    {
        using var app = App.WithoutWindow();
        var screen = Screenful(Box("low"), Box("middle"), Box("top"));
        screen.FindAny<Image>("top").TakesTouches = false;
        // Later children lie on top, and the hits are listed from the top down. The image that
        // takes no touches is left out.
        Assert.Equal(["middle", "low"], Names(Middle));

        // A widget may take touches in only a part of its rectangle, and a group or a canvas may let all touches pass.
        screen.FindAny<Image>("middle").Node.Add<Circle>();
        Assert.Equal(["middle", "low"], Names(Middle + new Vec2(0, 49)));
        // (40, 40) is about 56.6 from the middle, outside the circle of 50 but inside the
        // rectangle. (0, 49) is just inside both.
        Assert.Equal(["low"], Names(Middle + new Vec2(40, 40)));
        var above = World.Add(new RectNode("above").With(new Canvas { Order = 1 }).WithChildren(Box("over")));
        Assert.Equal(["over", "middle", "low"], Names(Middle));
        above.Get<Canvas>().TakesTouches = false;
        screen.Add(new WidgetGroup { TakesTouches = false });
        // The canvas setting takes out "over", and the group on the screen node takes out all
        // boxes below it.
        Assert.Empty(Names(Middle));

        static IEnumerable<string> Names(Vec2 point) => Pointer.HitAll(point).Select(w => w.Node.Name);
    }

    [Fact]
    public void The_wheel_is_a_pinch_that_widgets_do_not_feel()
    {
        using var app = App.WithoutWindow();
        var ear = new Ear();
        Screenful(Box("button").With(ear));
        App.Current.Touches.Turn(Middle, 1);
        app.Step();
        Assert.Equal([TouchPhase.Began, TouchPhase.Began], Touches.All.Select(t => t.Phase));
        // The two touches made by the wheel count as being over the button, and yet the ear hears
        // nothing of them.
        Assert.True(Touches.All.All(t => t.FromWheel && Pointer.IsOver(t.Id)));
        var apart = Width();
        app.Step(5);
        // The touches move apart over several steps, as fingers would, and are gone after 25.
        Assert.True(Width() > apart);
        app.Step(20);
        Assert.Empty(Touches.All);
        Assert.Empty(ear.Heard);

        static float Width() => Vec2.Distance(Touches.All[0].Position, Touches.All[1].Position);
    }

    [Fact]
    public void A_touch_shows_all_its_phases()
    {
        using var app = App.WithoutWindow();
        app.Touch(0, TouchPhase.Began, new(10, 10));
        app.Touch(0, TouchPhase.Ended, new(10, 10));
        // Both calls came before the first step, but a step shows one phase, so a quick tap is not
        // lost.
        Assert.Equal("Began, Ended, none", Phases(3));
        app.Touch(0, TouchPhase.Began, new(10, 10));
        Assert.Equal("Began, Stationary", Phases(2));
        app.Touch(0, TouchPhase.Moved, new(20, 10));
        // A single move shows as Moved in two steps before the touch rests.
        Assert.Equal("Moved, Moved, Stationary", Phases(3));

        // The second finger gets the lowest number that is free.
        app.Touch(7, TouchPhase.Began, new(50, 50));
        app.Step();
        Assert.Equal([0, 1], Touches.All.Select(t => t.Id));
        app.Touch(0, TouchPhase.Ended, new(20, 10));
        // The first step shows the end and the second removes the touch. The other finger keeps
        // its number 1 although 0 is free again.
        app.Step(2);
        Assert.Equal([1], Touches.All.Select(t => t.Id));

        // Select is lazy, so the app steps while Join asks for the next phase.
        string Phases(int steps) => string.Join(", ", Enumerable.Range(0, steps).Select(_ =>
        {
            app.Step();
            return Touches.All.Count > 0 ? Touches.All[0].Phase.ToString() : "none";
        }));
    }
}
