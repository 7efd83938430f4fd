/*
 * Operates the dial, the shot menu, the gauge and the spin slider of HUD version 0, each on its
 * own. A test connects the callbacks of one control to the inherited list, moves a finger with
 * Drag or calls the control, and compares the list.
 */
using com.tessarunvald;
using com.tessarunvald.ui.game.hud00;
using Zarvo.Engine;

namespace Zarvo.Tests.hud;

public sealed class Version0Tests() : OnHud(version: 0)
{
    /// <summary>
    /// Null asks for no angle. With 90 asked, the way from 80 to 95 stops at 90 and 120 is then
    /// ignored, while a leap from 60 to 120 passes over it unnoticed.
    /// </summary>
    [Theory]
    [InlineData(null, "10", 10.4f)]
    [InlineData(90, "80, selected, 90", 80f, 95f, 120f)]
    [InlineData(90, "60, 120", 60f, 120f)]
    public void The_dial_aims_in_whole_degrees_and_stops_at_the_tutorials_angle(int? asked, string aims, params float[] stops)
    {
        var handle = hud.Get<Handle>(COMs.UIGameHUD00Handle);
        handle.UpdateDirectionEvent = (direction, _) => heard.Add($"{double.RadiansToDegrees(Math.Atan2(direction.x, direction.z)):0}");
        handle.SelectedAngleEvent = () => heard.Add("selected");
        if (asked is { } angle) handle.NotifyRequestSelectAngle(angle);
        Drag(Around(0, 120), [.. stops.Select(degrees => Around(degrees, 120))]);
        Assert.Equal(aims, string.Join(", ", heard));
    }

    [Theory]
    [InlineData("Ability1", 45f)]
    [InlineData("", 100f)]
    [InlineData("start, shoot", 180f)]
    [InlineData("start, cancel, Ability2", 180f, -45f)]
    public void The_menu_chooses_the_slice_on_which_the_finger_lifts(string events, params float[] stops)
    {
        var menu = hud.Get<Piece>(COMs.UIGameHUD00Piece);
        menu.SelectedAbilityEvent += ability => heard.Add($"{ability}");
        menu.StartShootEvent += () => heard.Add("start");
        menu.CancelShootEvent += () => heard.Add("cancel");
        menu.DecisionShootEvent += () => heard.Add("shoot");
        // Starts in the centre of the dial, and the angles count clockwise from up: 180 is
        // straight down and starts a shot, and 100 meets no slice.
        Drag(Around(0, 0), [.. stops.Select(degrees => Around(degrees, 150))]);
        Assert.Equal(events, string.Join(", ", heard));
    }

    [Fact]
    public void The_gauge_swings_up_and_down_and_shoots_with_the_tiles_that_it_has()
    {
        var gauge = hud.Get<Gauge>(COMs.UIGameHUD00Gauge);
        gauge.BeganUpCallback = () => heard.Add("up");
        gauge.BeganDownCallback = () => heard.Add("down");
        gauge.DecisionShootCallback = ratio => heard.Add($"{ratio * 15:0}");
        Assert.True(gauge.PlayStart());
        hud.Step(30);
        // A second start is refused while the gauge swings, so the decision still belongs to the
        // first: 10 of 15 after 30 steps.
        Assert.False(gauge.PlayStart());
        gauge.PlayDecision();
        Assert.Equal(["up", "down", "10"], heard);
    }

    [Fact]
    public void A_slider_moves_by_its_knob_only_and_reports_each_step_once()
    {
        var spin = hud.Get<ShootSpin>(COMs.UIGameHUD00ShootSpin);
        spin.NotifyStartAiming();
        spin.UpdateSpinPowerEvent = (horizontal, vertical) => heard.Add($"{horizontal} {vertical}");
        hud.Step();
        var knob = PlaceOf("handle/button_root/side_spin_bar/bar/point_root/point");
        // Begins 90 below the knob and ends on it, and must report nothing.
        Drag(knob + new Vec2(0, -90), knob);
        // The offsets 15 and 20 lead to a single report of 1, and 300 to one of 6.
        Drag(knob, knob + new Vec2(0, 15), knob + new Vec2(0, 20), knob + new Vec2(0, 300));
        Assert.Equal(["1 0", "6 0"], heard);
    }

    Vec2 Around(float degrees, float radius) =>
        PlaceOf("handle") + new Vec2(MathF.Sin(float.DegreesToRadians(degrees)), MathF.Cos(float.DegreesToRadians(degrees))) * radius;

    /// <summary>
    /// The finger rests for 12 steps before it moves. At least one stop is needed, since it lifts
    /// at the last.
    /// </summary>
    void Drag(Vec2 from, params Vec2[] stops)
    {
        hud.Touch(TouchPhase.Began, from, steps: 12);
        foreach (var stop in stops) hud.Touch(TouchPhase.Moved, stop);
        hud.Touch(TouchPhase.Ended, stops[^1]);
    }
}
