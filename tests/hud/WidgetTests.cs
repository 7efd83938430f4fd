/*
 * Drives widgets of the game's HUD directly, through notify calls and simulated touches, and
 * checks the events that they raise and the state of the nodes. A test fetches a component from
 * hud by its COMs id, tells it what has happened, and lets time pass with hud.Step or the steps of
 * a touch before it looks at anything animated. Event handlers write short strings to heard, so
 * that one comparison checks the values, order and number of events together. Where a test changes
 * the match as well, it does so before the notification that reports it.
 */
using com.tessarunvald;
using com.tessarunvald.ui.game;
using com.tessarunvald.ui.game.hud01;
using kx.core.math;
using Zarvo.Engine;
using static Zarvo.Fixtures.HudRig;
using Animator = Zarvo.Engine.Animator;
using BaseAbility = rna.tessarunvald.simulation.Ball.BaseAbility;
using Shared = com.tessarunvald.ui.game.hud00;

namespace Zarvo.Tests.hud;

public sealed class WidgetTests() : OnHud(version: 1)
{
    [Theory]
    [InlineData(3, 0.6f)]
    [InlineData(30, 0)]
    public void Hiding_begins_at_the_pose_that_showing_has_reached(int steps, float time)
    {
        var stroke = hud.Get<Stroke>(COMs.UIGameHUDStroke);
        var animator = hud.Find<Animator>("");
        stroke.In();
        hud.Step(steps);
        // No step follows before the state is read, so this sees where ui_out starts and not how
        // far it has run. After 30 steps of showing it starts at 0; after only 3 it starts at 0.6,
        // because there is less to hide.
        stroke.Out();
        var state = animator.State(animator.LayerOf("shot_count"));
        Assert.True(state.Is("ui_out"));
        Assert.Equal(time, state.Time, 0.01);
    }

    [Theory]
    [InlineData(BaseAbility.Ability1, "3 0")]
    [InlineData(BaseAbility.Ability2, "3 -2")]
    public void The_spin_glides_by_as_many_steps_as_the_finger_moves(BaseAbility shot, string second)
    {
        var spin = hud.Get<Spin>(COMs.UIGameHUD01Spin);
        spin.NotifyStartAiming();
        spin.NotifySelectedAimingAbility(shot);
        spin.RequestUpdateSpinPowerEvent = (horizontal, vertical) => heard.Add($"{horizontal} {vertical}");
        var start = PlaceOf("spin/bg") + new Vec2(-26, 26);
        hud.Touch(TouchPhase.Began, start);
        // A drag of 39 gives 3 and one of 26 gives 2, so one step of spin is 13 wide. The value
        // glides after the finger, which is why 2 is reported on the way to 3.
        hud.Touch(TouchPhase.Moved, start + new Vec2(39, 0), steps: 3);
        hud.Touch(TouchPhase.Ended, start + new Vec2(39, 0), steps: 10);
        Assert.Equal(["2 0", "3 0"], heard);
        Assert.Equal("3", hud.Find<Text>("spin/bg/spin_balloon/ground_plus_number").Content);

        hud.Touch(TouchPhase.Began, start);
        // This drag starts at the same point as the first, yet the horizontal 3 stays, so a new
        // touch continues from the spin that is set. Ability1 takes no vertical spin and ends with
        // "3 0", Ability2 with "3 -2".
        hud.Touch(TouchPhase.Moved, start + new Vec2(0, -26), steps: 10);
        Assert.Equal(second, heard[^1]);
    }

    [Fact]
    public void The_shot_button_switches_to_and_fro_unless_it_is_locked_or_hidden()
    {
        var controller = hud.Get<Shared.Controller>(COMs.UIGameHUD00Controller);
        hud.Get<SelectAbilities>(COMs.UIGameHUD01SelectAbilities).SelectedAbilityEvent += ability => heard.Add($"{ability}");
        // Of the four taps the first and the third are heard. An ignored tap must not switch
        // silently either: if the second did, the third would report Ability2 again.
        Tap("select_abilities");
        controller.NotifyRequestPlaySelectedItem();
        Tap("select_abilities");
        controller.NotifyFinishedUseAllItem();
        Tap("select_abilities");
        controller.NotifyStartSimulate();
        Tap("select_abilities");
        Assert.Equal(["Ability2", "Ability1"], heard);
    }

    /// <summary>
    /// The speed is the power in eighths, as in 4 / 8 = 0.5, and the column is the horizontal
    /// offset in the texture. Power 9 is not shown at all: In returns false and the arrow stays
    /// hidden.
    /// </summary>
    [Theory]
    [InlineData(1, 0, 0.125f, true)]
    [InlineData(4, 0.125f, 0.5f, true)]
    [InlineData(8, 0.375f, 1, true)]
    [InlineData(9, 0, 0, false)]
    public void The_wind_shows_its_power_by_column_and_speed(short power, float column, float speed, bool shows)
    {
        var wind = hud.Get<Shared.Wind>(COMs.UIGameHUD00Wind);
        wind.NotifyPlayWind(Vector3.right, power, true);
        Assert.Equal(shows, wind.In());
        hud.Step(15);
        var arrow = hud.Find<MeshDrawer>("wind/wind_root/wind_position/rotation/wind");
        Assert.Equal(column, arrow.OwnMaterial!.Textures[0].Offset.X);
        // After 15 steps the texture has moved by half its speed, so power 8 gives -0.5.
        Assert.Equal(-speed / 2, arrow.OwnMaterial.Textures[0].Offset.Y, 0.001);
        Assert.Equal(shows, arrow.Node.ActiveInTree);

        // A wind that has died down leaves with the rest of the HUD.
        wind.NotifyPlayWind(Vector3.right, 0, true);
        // Out has to return true for power 9 too, although In was refused there.
        Assert.True(wind.Out());
        hud.Step(15);
        Assert.False(arrow.Node.ActiveInTree);
    }

    [Fact]
    public void The_last_full_heart_has_the_frame_and_the_lost_one_is_empty_and_is_heard_once()
    {
        var row = hud.Get<Stamina>(COMs.UIGameHUDStamina);
        row.BeganOutCallback += () => heard.Add("lost");
        row.NotifyUpdateBallLife(0, 3);
        Assert.True(match.Ball.AddLife(0, -1));
        // Going from 3 to 2 is one loss. The repeated 2 changes nothing and must not raise the
        // callback again.
        row.NotifyUpdateBallLife(0, 2);
        row.NotifyUpdateBallLife(0, 2);
        Assert.Equal(["lost"], heard);
        hud.Step(3);
        var hearts = hud.Find<Node>("shotcount/shotcount_root/stamina_locale").Children;
        Assert.Equal([1, 1, 0], hearts.Select(heart => heart.Find("frame/content")!.Get<WidgetGroup>().Alpha));
        Assert.Equal([0, 1, 0], hearts.Select(heart => heart.Find("frame/use")!.Get<WidgetGroup>().Alpha));

        // The other player of a battle has one heart less; showing that is no loss.
        Assert.True(match.Ball.AddBall(1) && match.Ball.AddLife(1, -2) && match.Ball.ActivateBall(1));
        // A comparison of the numbers alone, 2 and then 1, would report a loss here, so the index
        // of the ball has to count as well.
        row.NotifyUpdateBallLife(1, 1);
        Assert.Equal(["lost"], heard);
    }

    [Fact]
    public void The_points_count_up_by_what_was_added()
    {
        var score = hud.Get<Score>(COMs.UIGameHUDScore);
        var text = hud.Find<Text>("pt_bar/pt_bar_root/header_pt_base_number");
        score.NotifyUpdateBallScore(0, 9999, 300);
        hud.Step(15);
        Assert.Equal("150", text.Content);
        // This gain arrives while 150 is shown. The end must be 300 + 100 = 400 and not 150 + 100
        // = 250, so the rest of the first gain may not be lost. The 9999 must not appear in the
        // text.
        score.NotifyUpdateBallScore(0, 9999, 100);
        hud.Step(31);
        Assert.Equal("400", text.Content);
    }

    [Fact]
    public void A_slot_asks_for_its_ability_while_that_is_active_and_until_it_was_played()
    {
        const string slot = "ability_button_root/ability_button/abilitylist_02_root";
        var slots = hud.Get<Shared.Ability>(COMs.UIGameHUD00Ability);
        match.AddAbility(7, 1, 1);
        slots.RequestPlayAbilityEvent += (id, order) => heard.Add($"{id} {order}");
        // Both entries are ability 7 and differ only in their order, 4 and 5, so the slots have to
        // be told apart by the order.
        slots.NotifyAddAbility(0, 7, 4);
        slots.NotifyAddAbility(1, 7, 5);
        slots.NotifyStartSimulate();
        hud.Step(15);
        Tap(slot);
        slots.NotifyUpdateActiveAbility(0, 7, 5, true);
        Assert.NotEqual(0, hud.Find<WidgetGroup>(slot + "/grey").Alpha);
        hud.Step(10);
        Assert.Equal(0, hud.Find<WidgetGroup>(slot + "/grey").Alpha);
        // Playing order 4 must leave the entry with order 5 usable; playing 5 ends it. The tap
        // between these two calls is the one that is meant to be heard.
        slots.NotifyPlayAbility(7, 4);
        Tap(slot);
        slots.NotifyPlayAbility(7, 5);
        Tap(slot);

        // A replay plays an ability without a tap on its slot, and the ball does not hold it any more.
        slots.NotifyAddAbility(1, 7, 6);
        slots.NotifyUpdateActiveAbility(0, 7, 6, true);
        slots.NotifyStartAiming();
        slots.NotifyStartSimulate();
        hud.Step(15);
        Tap(slot);
        Assert.Equal(["7 5"], heard);
    }

    [Fact]
    public void Only_a_steerable_ability_is_steered_and_yelled_on_and_never_by_a_stick_at_rest()
    {
        var pad = hud.Get<SlidePad>(COMs.UIGameSlidePad);
        match.AddAbility(7, 1, 1, rna.ingame.database.ability.Motions.Operation).physical_operation_rotate_speed = 3;
        // The third part of the number format also takes values that round to zero, so a tiny
        // negative one reads 0.0 and not -0.0.
        pad.AbilityOperationEvent = (direction, touched) =>
            heard.Add(touched ? $"steer {direction.X:0.0;-0.0;0.0} {direction.Z:0.0;-0.0;0.0}" : "release");
        pad.RequestYaleEvent = () => heard.Add("yell");
        pad.NotifyStartSimulate();
        foreach (var ability in (uint[])[simulation.Match.Roll, 7])
        {
            pad.NotifyPlayAbility(100, ability);
            hud.Touch(TouchPhase.Began, Middle);
            hud.Touch(TouchPhase.Moved, Middle + Centimetres(0, 0.8f), steps: 2);
            hud.Touch(TouchPhase.Moved, Middle + Centimetres(0.8f, 0), steps: 2);
            hud.Touch(TouchPhase.Ended, Middle + Centimetres(0.8f, 0));
            Tap("shotcount");
        }
        // Steering may be reported in many steps of a drag, so repeats are dropped and the first
        // occurrences compared in order. Up on the screen becomes Z and right becomes X. A "steer
        // 0.0 0.0" in the list would mean that a resting stick steers.
        Assert.Equal(["steer 0.0 0.9", "steer 0.9 0.0", "release", "yell"], heard.Distinct());
    }

    [Fact]
    public void A_plain_shot_hears_taps_and_shows_no_stick_that_would_not_steer()
    {
        var pad = hud.Get<SlidePad>(COMs.UIGameSlidePad);
        match.AddAbility(7, 1, 1, rna.ingame.database.ability.Motions.Operation);
        pad.AbilityOperationEvent = (_, _) => heard.Add("steer");
        pad.RequestYaleEvent = () => heard.Add("yell");
        pad.NotifyStartSimulate();
        pad.NotifyPlayAbility(100, 7);
        hud.Touch(TouchPhase.Began, Middle);
        hud.Touch(TouchPhase.Moved, Middle + Centimetres(0, 0.8f), steps: 10);
        Assert.Equal(0, hud.Find<WidgetGroup>("slidepad").Alpha);
        hud.Touch(TouchPhase.Ended, Middle + Centimetres(0, 0.8f));
        Tap("shotcount");
        Assert.Equal(["yell"], heard);
    }

    [Fact]
    public void The_parts_glide_to_their_places_when_the_screen_turns()
    {
        var hearts = hud.Find<RectNode>("shotcount");
        hud.Get<Locale>(COMs.UIGameHUD00Locale).UpdateScreenRotate(ScreenOrientation.Portrait, ScreenOrientation.Landscape);
        hud.Step();
        var half = hearts.AnchorMin.X;
        hud.Step(30);
        // If nothing moved, the next check would still pass, as (0.5 + 0.5) / 2 is 0.5 too. That
        // check wants the first step to cover half the way from 0.5: an end at 0.1 would need 0.3
        // here.
        Assert.NotEqual(0.5f, half);
        Assert.Equal((0.5 + hearts.AnchorMin.X) / 2, half, 0.001);
    }

    void Tap(string path)
    {
        hud.Touch(TouchPhase.Began, PlaceOf(path));
        hud.Touch(TouchPhase.Ended, PlaceOf(path));
    }
}
