/*
 * Drives the HUD that lives on one canvas, Gui, with taps, touches and counted frames, and checks
 * the events it raises against the template states and widgets it shows. SetUp opens most tests:
 * it leaves the HUD visible in TransitionGuideOpV with heard empty, handlers then write into
 * heard, and one assert compares the whole sequence. The last test does without SetUp because the
 * template must be changed before Gui is added. Frame counts matter here, as Reach, Touch and
 * Watch all step the app.
 */
using com.ingame.hud.legacy;
using Zarvo.Engine;
using static com.ingame.hud.legacy.Gui;
using static com.ingame.hud.legacy.Gui.TransitionType;

namespace Zarvo.Tests.legacy;

public class SingleCanvasTests : OnStage
{
    readonly List<string> heard = [];
    Gui hud = null!;

    static bool IsIn(string state) => Named<Node>("aiming").Parent!.Get<Animator>().State().Is(state);

    /// <summary>
    /// The handler must be attached before InGuideOp is requested, since the HUD reports the end of
    /// that passage while Reach is stepping. Clearing the list afterwards lets a test compare heard
    /// from its first own entry.
    /// </summary>
    void SetUp()
    {
        hud = stage.Add<Gui>();
        WaitUntilReady();
        hud.complete_first_in_event_ += () => heard.Add("in");
        Assert.True(hud.InitialState() && hud.SetStateAbility(stage.Abilities));
        hud.SetVisible(true);
        hud.SetTransition(InGuideOp);
        Reach(TransitionGuideOpV);
        Assert.Equal(["in"], heard);
        heard.Clear();
    }

    /// <summary>Waits until the HUD reports this state.</summary>
    void Reach(string state)
    {
        Until(() => IsIn(state));
        // One more frame runs once the animator is in the state, so that per-frame code has seen
        // it before the test acts.
        app.Step();
    }

    [Fact]
    public void Every_mode_and_passage_is_a_state_of_the_template()
    {
        SetUp();
        // The slice leaves out the last value, which is no mode. InGuideToCameraOpV, for example,
        // becomes in_guide_to_camera_op_v. No frame runs between request and check, so the
        // animator has to switch at once.
        foreach (var type in Enum.GetValues<TransitionType>()[..^1])
            Assert.True(hud.SetTransition(type) && IsIn(System.Text.Json.JsonNamingPolicy.SnakeCaseLower.ConvertName($"{type}")), $"{type}");
        Assert.False(hud.SetTransition(Max));
    }

    [Fact]
    public void A_turn_goes_from_spin_over_a_cancelled_shot_and_a_real_one_to_the_exit()
    {
        SetUp();
        hud.update_touch_disable_event_ += isOff => heard.Add($"disable {isOff}");
        hud.start_shot_operation_ += () => heard.Add("start");
        hud.cancel_shot_operation_ += () => heard.Add("cancel");
        hud.selected_power_event_ += power => heard.Add($"power {MathF.Round(power * 55)}");
        hud.selected_yale_event_ += () => heard.Add("yell");
        hud.complete_exit_event_ += () => heard.Add("exit");
        Tap("spin");
        Reach(TransitionSpinOpV);
        Tap("shoot");
        Reach(TransitionShotOpV);
        Tap("back");
        Reach(TransitionSpinOpV);
        Tap("shoot");
        Reach(TransitionShotOpV);

        // The entry at index i is taken after step i + 1. One bar lights per step up to 55 at step
        // 55, they are gone by step 110, step 111 stays dark and step 112 lights one again. The
        // shot is fired right there, which is why the power heard below rounds to 1.
        var fills = Watch(112, () => Named<Node>("gauge_bg").Children.Count(step => step.Get<Image>().Enabled));
        Assert.Equal([55, 0, 0, 1], [fills[54], fills[109], fills[110], fills[111]]);
        Tap("on_shoot");
        Reach(TransitionOnShotOpV);
        Tap("yale_icon");
        hud.SetTransition(InExitV);
        Reach(TransitionExit);
        Assert.Equal("disable True, start, disable False, cancel, disable True, start, power 1, yell, exit", string.Join(", ", heard));
    }

    [Fact]
    public void Landscape_waits_for_the_end_of_a_passage_and_the_camera_button_for_a_steady_mode()
    {
        SetUp();
        hud.update_camera_mode_event_ += isOn => heard.Add($"{isOn}");
        Tap("camera_mode");
        // The request falls into the passage to the camera mode, so the upright passage plays on
        // and only the mode after it is the landscape one. The second tap falls into the same
        // passage and raises no event: the three taps give just True and False.
        hud.SetScreenOrientation(false);
        Tap("camera_mode");
        Assert.True(IsIn(TransitionInGuideToCameraOpV));
        Reach(TransitionCameraOpH);
        Assert.Equal(new(1136, 640), Named<RectNode>("pause_bg").Size);
        Tap("camera_mode");
        Reach(TransitionGuideOpH);
        Assert.Equal(["True", "False"], heard);
    }

    [Fact]
    public void A_held_guide_button_repeats_from_the_eighth_frame_and_the_wheel_turns_the_pad()
    {
        SetUp();
        hud.adjust_guide_event_ += isLeft => heard.Add(isLeft ? "left" : "right");
        Touch(TouchPhase.Began, "guide_left");
        // Touch has already run the first frame, so index 6 of this list is the eighth frame of
        // the hold. From there one event comes per frame, and lifting the finger adds none.
        Assert.Equal([0, 0, 0, 0, 0, 0, 1, 2, 3], Watch(9, () => heard.Count));
        Touch(TouchPhase.Ended, "guide_left");
        Tap("guide_right");
        // The finger stays down for eleven frames, longer than the repeat needs to begin, but has
        // left the button after the first. Neither a repeat nor a click may follow.
        Drag("guide_right", [Vec2.Zero, .. Enumerable.Repeat(new Vec2(0, 200), 10)]);
        Assert.Equal(["left", "left", "left", "right"], heard);
        // It stops below the pause, and when the finger lifts without a click because the HUD is hidden.
        Touch(TouchPhase.Began, "guide_left");
        hud.SetPause(true);
        app.Step(20);
        Touch(TouchPhase.Ended, "guide_left");
        hud.SetPause(false);
        Touch(TouchPhase.Began, "guide_left");
        hud.SetVisible(false);
        Touch(TouchPhase.Ended, "guide_left");
        app.Step(20);
        hud.SetVisible(true);
        Assert.Equal(4, heard.Count);

        var angle = 0f;
        hud.update_guide_event_ += radians => angle = radians;
        // The finger goes from the right of the centre to a point above it, a quarter turn. The
        // event gives it in radians, the node shows it in degrees.
        Drag("handle", new(100, 0), new(0, 100));
        Assert.Equal(Math.PI / 2, angle, 0.01);
        Assert.Equal(90, Named<Node>("spin_root").Angles.Z, 0.5);
    }

    [Fact]
    public void Spin_moves_by_steps_and_each_shot_type_keeps_its_own()
    {
        SetUp();
        hud.update_spin_event_ += (horizontal, vertical) => heard.Add($"{horizontal},{vertical}");
        Tap("spin");
        Reach(TransitionSpinOpV);
        Tap("spin_left_top", "spin_up_top", "shoot_type_fly");
        // Three steps right reach 3 and four steps left end at -1. These belong to the second shot
        // type, which also takes the step down; the first type had ignored its step up and stayed
        // at -1,0. The last tap on shoot_type_fly returns to that first type and its kept value.
        Tap([.. "right right right left left left left down".Split(' ').Select(side => $"spin_{side}_top")]);
        Assert.Equal([true, false], [Named<Image>("spin_down_gauge_0").Enabled, Named<Image>("spin_down_gauge_1").Enabled]);
        Tap("spin_center", "shoot_type_fly");
        Assert.Equal("-1,0 -1,0 0,0 1,0 2,0 3,0 2,0 1,0 0,0 -1,0 -1,-1 0,0 -1,0", string.Join(' ', heard));
    }

    [Fact]
    public void A_slot_that_is_filled_in_flight_grows_and_is_spent_once()
    {
        SetUp();
        var rocket = stage.AbilityNamed("rocket");
        hud.selected_slot_event_ += (key, order) => heard.Add($"{key} {order}");
        hud.SetTransition(InOnShotOpV);
        Reach(TransitionOnShotOpV);
        Assert.True(hud.SetSlot(2, rocket, 4) && !hud.SetSlot(6, rocket, 4) && !hud.SetSlot(0, 12345, 4));
        // The scale grows by 4/15 per step and is cut off at 1, because the fourth step would give
        // 1.067.
        Assert.Equal([0.267, 0.533, 0.8, 1], Watch(4, () => Math.Round(Named<Node>("slot_2").Scale.X, 3)));
        Tap("slot_2", "slot_2");
        Assert.Equal([$"{rocket} 4"], heard);
        Assert.True(hud.SetShotUIActive(false) && !Named<Node>("slot_2").Active && Named<Node>("slot_3").Active);
    }

    [Fact]
    public void The_header_counts_its_score_and_pauses()
    {
        SetUp();
        hud.update_pause_event_ += isOn => heard.Add($"{isOn}");
        Assert.True(hud.SetScore(100) && hud.AddScore(50) && !hud.AddScore(-200) && hud.SetMaxTarget(9) && !hud.SetStamina(5));
        // SetScore shows 100 at once, while AddScore rolls by 20 per step: 120, 140, then 150
        // instead of 160. The refused -200 leaves the total as it was.
        Assert.Equal(["120", "140", "150", "150"], Watch(4, () => Named<Text>("score_text").Content));
        Assert.Equal("/ 9", Named<Text>("target_base_text").Content);
        // The tap on shoot comes while the pause is open and must not reach the button, so the
        // guide mode still stands afterwards.
        Tap("pause", "shoot", "test_pause_release");
        Assert.Equal(["True", "False"], heard);
        Assert.True(IsIn(TransitionGuideOpV));

        hud.SetCameraZoomSlider(1.5f, true);
        Assert.InRange(Watch(40, () => Named<Node>("camera_zoom_slider").Active).Count(isShown => isShown), 29, 30);
    }

    [Fact]
    public void The_power_of_the_wind_chooses_column_and_speed()
    {
        SetUp();
        Assert.True(hud.SetEngineCamera(stage.Camera) && hud.SetWindVisible(true) && !hud.SetWindPower(9));
        foreach (var (power, column) in new[] { (0, 0), (4, 0.125f), (5, 0.25f), (8, 0.375f) })
        {
            hud.SetWindPower(power);
            var offsets = Watch(2, () => TextureOffset(World.Find(WindModelName)!));
            Assert.Equal(column, offsets[0].X);
            // The offset falls by 0.1 * power / 6 per step and wraps round at 0. Adding 1 before
            // the remainder undoes a wrap: at power 8, going from 0.05 to 0.917 still gives 0.133.
            Assert.Equal(0.1 * power / 6, (offsets[0].Y - offsets[1].Y + 1) % 1, 0.0001);
        }

        // The arrow keeps its place when the window changes its shape.
        Screen.AutoRotates = true;
        Screen.Resize(1136, 640);
        app.Step(2);
        Assert.Equal(0.9 * 640, Named<Camera>("OrthoRenderSystem").WorldToScreen(World.Find(WindModelName)!.WorldPosition).Y, 0.5);
    }

    [Fact]
    public void A_missing_child_is_reported_once_and_nothing_is_set_up_twice()
    {
        var root = Assets.LoadNow<Template>(PrefabPath).Root;
        // Gui builds itself from this same loaded template, so the name has to go before it is
        // added.
        root.FindAny<Node>(kCameraZoomSlider).Name = "";
        hud = stage.Add<Gui>();
        Until(hud.IsFailed);
        // More frames give a failed set-up the chance to run again, which would show as a second
        // error or as twice the bars.
        app.Step(5);
        Assert.False(hud.IsLoaded());
        Assert.Single(TakeErrors(), line => line.Contains(kCameraZoomSlider));
        Assert.Equal(GaugeNum, Named<Node>("gauge_bg").Children.Count);
    }
}
