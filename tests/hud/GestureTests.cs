/*
 * Plays strokes of one finger, and once a turn of the wheel, to a gesture manager and checks which
 * gestures answer. The constructor lets five gestures write into one list, so its order is the
 * order of their events. Stroke places the touch and Step runs the app before the manager, once
 * for each point of the way.
 */
using hid.touch;
using Zarvo.Engine;
using static Zarvo.Fixtures.HudRig;

namespace Zarvo.Tests.hud;

public sealed class GestureTests : IDisposable
{
    readonly App app = App.WithoutWindow();
    readonly Manager manager = new();
    readonly List<string> heard = [];

    public GestureTests()
    {
        GesturePan slide = new(0.5f, 1, 1);
        GestureWaitPan wait = new(0.3f, 1, 1, 0.5f);
        GestureTap tap = new(1, 0.3f, 0.5f);
        GestureSwipe swipe = new(1, 1, 1, 0.3f);
        GestureLongTap hold = new(1);
        slide.BeganEvent += _ => heard.Add("slide");
        wait.BeganEvent += _ => heard.Add("wait");
        tap.RecognizedEvent += _ => heard.Add("tap");
        swipe.RecognizedEvent += gesture => heard.Add($"{gesture.recognized_direction}");
        hold.EndedEvent += _ => heard.Add("hold");
        manager.Init(2);
        // The cast gives the five different classes one element type, which foreach cannot infer
        // from a bare collection expression.
        foreach (var gesture in (Gesture[])[slide, wait, tap, swipe, hold]) manager.AddGesture(gesture);
    }

    public void Dispose() => app.Dispose();

    [Theory]
    [InlineData(0, 0, 9, "tap")]
    [InlineData(0, 0, 10, "")]
    [InlineData(0, 0, 35, "wait hold")]
    [InlineData(0.7f, 0, 5, "slide")]
    [InlineData(1.2f, 0.4f, 9, "slide Right")]
    [InlineData(1.2f, 0.4f, 11, "slide")]
    [InlineData(0, 1.2f, 5, "slide Down")]
    public void A_stroke_is_told_by_its_way_and_its_time(float right, float up, int steps, string gestures)
    {
        Stroke(Centimetres(right, up), steps);
        Assert.Equal(gestures, string.Join(' ', heard));
    }

    [Fact]
    public void A_flick_that_was_too_short_does_not_cost_the_next_swipe()
    {
        Stroke(Centimetres(0.4f, 0), 3);
        // Thirty steps without a touch separate the strokes. Only the last entry is compared,
        // because a stroke can be heard as a slide before it is a swipe.
        Step(30);
        Stroke(Centimetres(-1.2f, 0), 5);
        Assert.Equal("Left", heard[^1]);
    }

    [Fact]
    public void A_touch_that_begins_on_a_widget_counts_only_when_that_is_allowed()
    {
        World.Add(new RectNode("screen").With(new Canvas()).WithChildren(new RectNode("button").With(new Image())));
        Stroke(Centimetres(1.2f, 0), 5);
        Assert.Empty(heard);
        // The same stroke is repeated with only this setting changed. Since the list was still
        // empty, both entries belong to the second stroke.
        manager.SetGUIOver(false);
        Stroke(Centimetres(1.2f, 0), 5);
        Assert.Equal(["slide", "Right"], heard);
    }

    [Fact]
    public void One_notch_of_the_wheel_is_a_pinch_of_a_tenth()
    {
        GesturePinch pinch = new(0.1f);
        var scale = 0f;
        pinch.RecognizingEvent += gesture => scale += gesture.delta_scale;
        manager.AddGesture(pinch);
        app.Touches.Turn(Middle, 1);
        Step(20);
        // The changes are summed over 20 steps, as one notch may be spread over several events;
        // 0.104 to 0.124 is accepted.
        Assert.Equal(0.114, scale, 0.01);
    }

    /// <summary>
    /// Places steps + 1 touches. With steps 0 the only touch would be Began, and the finger would
    /// never lift.
    /// </summary>
    void Stroke(Vec2 way, int steps)
    {
        for (var i = 0; i <= steps; i++)
        {
            app.Touch(0, i == 0 ? TouchPhase.Began : i == steps ? TouchPhase.Ended : TouchPhase.Moved, Middle + way * i / steps);
            Step(1);
        }
    }

    void Step(int steps)
    {
        for (var i = 0; i < steps; i++)
        {
            app.Step();
            manager.Process();
        }
    }
}
