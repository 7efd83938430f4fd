/*
 * Drives the pull of HUD version 1 with touches, mouse reports and the wheel, on the match that
 * the base class prepares. The constructor sets the game mode, announces the aiming and connects
 * the callbacks: events go into the inherited list in their order, and the latest direction and
 * power into two fields. Each test of a stroke then compares this record with what the stroke
 * should have caused. The record lasts for the whole test, so a second stroke adds to it unless
 * the list is cleared.
 */
using com.tessarunvald;
using com.tessarunvald.ui.game.hud01;
using Zarvo.Engine;
using static Zarvo.Fixtures.HudRig;

namespace Zarvo.Tests.hud;

public sealed class PullTests : OnHud
{
    readonly Pull pull;
    /// <summary>
    /// Null until a direction has been reported, which keeps "no aim yet" apart from an aim of 0
    /// degrees.
    /// </summary>
    double? degrees, power;

    public PullTests() : base(version: 1)
    {
        pull = hud.Get<Pull>(COMs.UIGameHUD01Pull);
        pull.NotifyPlayMode(rna.tessarunvald.GameplayParameter.Modes.Game);
        pull.NotifyStartAiming();
        pull.UpdateDirectionEvent = (direction, ratio) =>
        {
            degrees = double.RadiansToDegrees(Math.Atan2(direction.x, direction.z));
            power = ratio;
        };
        pull.DecisionEvent = ratio => heard.Add($"shot {ratio:0.00}");
        pull.ReadyShootEvent = () => heard.Add("ready");
        pull.CancelShootEvent = () => heard.Add("unready");
        pull.PreCancelShootEvent = () => heard.Add("cancel");
        pull.SelectedPullEvent = () => heard.Add("selected");
    }

    /// <summary>
    /// Lengths are in centimetres, and the last one decides. The rows that shoot fit (length -
    /// 0.75) / 0.5 with a limit of 1: 0.8 gives 0.10, 1 gives 0.50 and 1.25 gives 1.00. Falling
    /// back to 0.5 takes the readiness away, and going out to 3.05 cancels without that step.
    /// </summary>
    [Theory]
    [InlineData("cancel", 0.2f)]
    [InlineData("cancel", 0.6f)]
    [InlineData("ready, shot 0.10", 0.8f)]
    [InlineData("ready, shot 0.50", 0.8f, 1f)]
    [InlineData("ready, shot 1.00", 1.25f)]
    [InlineData("ready, shot 1.00", 0.3f, 2f)]
    [InlineData("ready, unready, cancel", 1f, 0.5f)]
    [InlineData("ready, cancel", 1f, 3.05f)]
    public void The_length_of_a_straight_pull_is_its_power(string events, params float[] lengths)
    {
        Play([.. lengths.Select(length => Centimetres(0, -length))]);
        Assert.Equal(events, string.Join(", ", heard));
        Assert.Equal(events.Contains("ready") ? 0 : null, degrees);
        // The band fades as it was when the finger let go.
        Assert.Equal(!events.Contains("shot"), World.Find("pivot")!.Find("cross")!.Get<Image>().Enabled);
    }

    [Fact]
    public void A_pull_as_quick_as_a_flick_counts_up_to_where_the_finger_left()
    {
        hud.BeginPull(Middle);
        // No Moved phase comes before the end, so the length has to be taken from the place where
        // the finger lifts.
        hud.Touch(TouchPhase.Ended, Middle + Centimetres(0, -1.25f));
        Assert.Equal(["ready", "shot 1.00"], heard);
        Assert.False(pull.has_ended_short);

        hud.Step(30);
        hud.BeginPull(Middle);
        hud.Touch(TouchPhase.Ended, Middle + Centimetres(0, -0.5f));
        Assert.True(pull.has_ended_short);
    }

    [Fact]
    public void A_pull_down_left_aims_to_the_right_and_the_next_takes_nothing_from_it()
    {
        Play(Centimetres(0, -1), Centimetres(-1, -1));
        // The aim is opposite to the pull: the finger at (-1, -1) aims along (1, 1), which is 45
        // degrees, and the next one at (1, 0) aims at -90. The power of 0.5 belongs to that second
        // pull's 1 cm alone.
        Assert.Equal(45, degrees!.Value, 0.01);
        Play(Centimetres(1, 0));
        Assert.Equal(-90, degrees.Value, 0.01);
        Assert.Equal(0.5, power!.Value, 0.001);
    }

    [Fact]
    public void The_aim_follows_a_turn_smoothly_and_a_jump_to_the_opposite_at_once()
    {
        hud.BeginPull(Middle);
        hud.Touch(TouchPhase.Moved, Middle + Centimetres(0, -1), steps: 5);
        hud.Touch(TouchPhase.Moved, Middle + Centimetres(-1, 0), steps: 2);
        // Going from down to left takes the aim from 0 towards 90, and two steps later it has come
        // to 63. The ten steps that follow let it arrive, so the move to the right is a jump to
        // the opposite side.
        Assert.Equal(63, degrees!.Value, 0.01);
        hud.Step(10);
        hud.Touch(TouchPhase.Moved, Middle + Centimetres(1, 0), steps: 2);
        Assert.Equal(-90, degrees.Value, 0.01);
    }

    [Fact]
    public void A_pull_that_the_tutorial_asked_for_is_its_shot_wherever_the_finger_goes()
    {
        // Has to come before the pull. The finger's way to the right would aim at -90 with 0.50;
        // instead the shot has the 30 degrees asked for, and the 12 comes out as 0.80, which is 12
        // / 15.
        pull.NotifyRequestSelectPull(30, 12);
        Play(Centimetres(1, 0));
        pull.NotifyRequestStartSimulateForStopped();
        Assert.Equal(["ready", "selected", "shot 0.80"], heard);
        Assert.Equal(30, degrees!.Value, 0.01);
    }

    [Fact]
    public void Neither_a_single_touch_beside_the_ball_nor_a_pull_that_was_called_off_shoots()
    {
        hud.Touch(TouchPhase.Began, Middle);
        hud.Touch(TouchPhase.Moved, Middle + Centimetres(0, -1), steps: 10);
        hud.Touch(TouchPhase.Ended, Middle + Centimetres(0, -1));
        Assert.Empty(heard);

        hud.BeginPull(Middle);
        hud.Touch(TouchPhase.Moved, Middle + Centimetres(0, -1), steps: 5);
        // Called off while the finger is still down, so the later release must add neither a shot
        // nor a second cancel.
        pull.NotifyRequestCancelHID();
        hud.Touch(TouchPhase.Ended, Middle + Centimetres(0, -1));
        Assert.Equal(["ready", "cancel"], heard);
    }

    [Fact]
    public void A_pull_whose_release_the_system_has_lost_ends_without_a_shot_and_the_next_press_counts_again()
    {
        Pull();
        // Two reports of a free button are borne, and the release after them still shoots. Ten of
        // them, further down, end the pull with a cancel.
        Report(WindowEventKind.MouseFree, times: 2);
        Report(WindowEventKind.MouseUp);
        Assert.Equal(["ready", "shot 0.50"], heard);

        heard.Clear();
        hud.Step(30);
        Pull();
        Report(WindowEventKind.MouseFree, times: 10);
        Assert.Equal(["ready", "cancel"], heard);
        Report(WindowEventKind.MouseMove);
        Assert.Empty(Touches.All);

        // A held button starts a new touch after the lost one, but as a plain press it must leave
        // the list as it was.
        Report(WindowEventKind.MouseHeld);
        Assert.Equal(TouchPhase.Began, Touches.All.Single().Phase);
        Report(WindowEventKind.MouseUp, times: 2);
        Assert.Empty(Touches.All);
        Assert.Equal(["ready", "cancel"], heard);

        void Pull()
        {
            // A press on the ball becomes a pull only after a first press and release, so the
            // mouse sends down, up and down.
            foreach (var kind in (WindowEventKind[])[WindowEventKind.MouseDown, WindowEventKind.MouseUp, WindowEventKind.MouseDown])
                Report(kind);
            Report(WindowEventKind.MouseMove, Centimetres(0, -1));
            Report(WindowEventKind.MouseHeld, times: 10);
        }

        void Report(WindowEventKind kind, Vec2 way = default, int times = 1)
        {
            for (var i = 0; i < times; i++)
            {
                App.Current.Touches.Take(new(kind, Middle + way));
                hud.Step();
            }
        }
    }

    [Theory]
    [InlineData(1, 1.2f, 1.2f, 1.2f)]
    [InlineData(4, 1.2f, 1.2f, 1.2f)]
    [InlineData(1, 0.07f, 1.2f, 0.2f, 1.2f)]
    [InlineData(4, 0.07f, 1.2f, 0.2f, 1.2f)]
    public void Quick_strokes_beside_the_ball_never_shoot(int steps, params float[] lengths)
    {
        foreach (var length in lengths)
        {
            hud.Touch(TouchPhase.Began, Middle);
            // With steps 1 this loop does not run and the stroke is only a beginning and an end;
            // with 4 it stops at a quarter, a half and three quarters of the way.
            for (var i = 1; i < steps; i++) hud.Touch(TouchPhase.Moved, Middle + Centimetres(0, -length * i / steps));
            hud.Touch(TouchPhase.Ended, Middle + Centimetres(0, -length));
        }
        Assert.Empty(heard);
        Assert.False(pull.IsPulling);
    }

    [Theory]
    [InlineData("")]
    [InlineData("wheel, step")]
    [InlineData("wheel, step, step, step")]
    [InlineData("spin, step, step, step")]
    [InlineData("right down, step", "right up")]
    [InlineData("", "wheel")]
    [InlineData("", "right down, step, step, right up")]
    public void Neither_the_wheel_nor_the_right_button_comes_between_a_press_and_its_shot(string before, string meanwhile = "")
    {
        Do($"left down, left up, {before}, left down, step, step, step, step, step", Middle);
        Do($"move, step, {meanwhile}, step", Middle + Centimetres(0.5f, 0));
        Do("move, step, left up, step, step", Middle + Centimetres(0, -1));
        Assert.Equal(["ready", "shot 0.50"], heard);
        Assert.Equal(0, degrees!.Value, 0.01);
        Assert.Empty(Touches.All);

        void Do(string what, Vec2 place)
        {
            // Words between two steps are delivered within the same step. An empty script leaves
            // an empty entry between two commas, which the split removes.
            foreach (var word in what.Split(", ", StringSplitOptions.RemoveEmptyEntries))
                if (word == "step") hud.Step();
                else if (word is "wheel" or "spin") App.Current.Touches.Turn(place, word == "spin" ? 30 : 1);
                else App.Current.Touches.Take(new(
                    word == "move" ? WindowEventKind.MouseMove : word.EndsWith("down") ? WindowEventKind.MouseDown : WindowEventKind.MouseUp,
                    place, Button: word.StartsWith("right") ? PointerButton.Right : PointerButton.Left));
        }
    }

    [Fact]
    public void The_colour_of_a_power_lies_between_those_of_its_levels()
    {
        Assert.True(PullPower.GetColor(0.5, out var body, out _));
        // The power 0.5 lies halfway between these two levels. For 1.2 the method returns false
        // but still sets the colour, to white.
        Assert.Equal(Colour.Lerp("#00FE2A", "#FFF400", 0.5f), body);
        Assert.False(PullPower.GetColor(1.2, out body, out _));
        Assert.Equal(Colour.White, body);
    }

    /// <summary>
    /// Holds each stop for ten steps and lifts at the last one. At least one stop is needed, as the
    /// last is read by index.
    /// </summary>
    void Play(params Vec2[] stops)
    {
        hud.BeginPull(Middle);
        foreach (var stop in stops) hud.Touch(TouchPhase.Moved, Middle + stop, steps: 10);
        hud.Touch(TouchPhase.Ended, Middle + stops[^1]);
    }
}
