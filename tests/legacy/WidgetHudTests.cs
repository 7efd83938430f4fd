/*
 * Tests the HUD that is put together from separate widgets on a shared canvas: handle, buttons,
 * gauge, spin pad, header, slots, steering, yell, zoom and wind. SetUp builds it over several
 * frames and has to finish before hud is used; a test then attaches handlers, lets a widget
 * appear, steps until it is in place and taps it by node name. Several tests also shut a widget
 * down and set it up again, to show that nothing is left behind or doubled. The failing wind, the
 * model mapper and the debug panel are tested without SetUp.
 */
using com.ingame.hud;
using Zarvo.Engine;
using Zarvo.Gallery;
using Limit = state.ingame.GamePlay.OperationLimit;
using Motions = dna.ingame.Avatar.Motions;

namespace Zarvo.Tests.legacy;

public class WidgetHudTests : OnStage
{
    WidgetHud hud = null!;

    /// <summary>
    /// Can be read only after SetUp, since the canvas and its animator are created there.
    /// </summary>
    Animator Animator => hud.Canvas.canvas!.animator!.animator!;

    void SetUp(Limit limit = Limit.None)
    {
        hud = new(stage);
        // The set-up is an iterator that goes on only when it is asked to. A frame runs after each
        // part, so that work it waits for can get done.
        for (var steps = hud.SetUp(limit); steps.MoveNext();) app.Step();
    }

    /// <summary>
    /// Looks at the alpha of this group alone, and a group that is still fading counts as shown.
    /// Tests therefore step past the fade before they ask for a hidden one.
    /// </summary>
    bool IsShown(string group) => Named<WidgetGroup>(group).Alpha > 0;

    [Fact]
    public void The_first_update_of_the_orientation_applies_it_and_the_hand_counts_only_in_landscape()
    {
        SetUp();
        // Landscape comes first on purpose: a canvas that compared the request only with its
        // initial value could skip it. The sign is the side of the handle: 1 for the right hand,
        // -1 for the left and 0 in the upright layout, whichever hand is set.
        foreach (var (vertical, left, side) in new[] { (false, false, 1), (true, true, 0), (false, true, -1), (true, false, 0) })
        {
            hud.Canvas.SetDominantHand(left, false);
            Assert.True(hud.Canvas.SetCanvasOrientation(vertical, true));
            app.Step(5);
            Assert.Equal(side, Math.Sign(Named<RectNode>("footer_hundle_root").Anchored.X));
            Assert.Equal(vertical ? 640 : 1136, hud.Canvas.canvas!.root_canvas!.GetReferenceResolution().X);
        }
    }

    [Fact]
    public void The_handle_follows_drags_and_buttons_and_can_be_set_up_again()
    {
        SetUp();
        hud.Handle.Shutdown();
        // The character of the guide is gone only after a frame has run.
        app.Step();
        Assert.Empty(Named<Node>("controller_guide_character").Children);
        Assert.True(hud.InitHandle() && hud.Handle.AttachEvent() && hud.Handle.PlayAppear());
        List<float> angles = [];
        hud.Handle.UpdateHandleRotationEvent += angles.Add;
        // Handle and camera directions are a quarter turn apart, so the wheel starts at 90
        // degrees. The drag below adds another 90, and the node ends at 180 while the reported
        // angle is only the handle's own 90.
        hud.Handle.SetHandleDirection(new(0, 0, 1));
        hud.Handle.SetCameraDirection(new(1, 0, 0));
        app.Step(10);

        Drag("controller_guide", new(100, 0), new(0, 100));
        Assert.Equal(Math.PI / 2, angles[^1], 0.01);
        Assert.Equal(180, Named<Node>("controller_guide").Angles.Z, 0.5);
        Tap("controller_L_btn");
        // A tap on the button turns by one degree, from 90 to 91.
        Assert.Equal(91, angles[^1] * 180 / Math.PI, 0.2);
        // When the finger crosses the lowest point, the angle jumps by a full turn.
        Drag("controller_guide", new(-100, -100), new(100, -100));
        // Angles run from -90 to 270 degrees round the wheel, with the seam at the lowest point.
        // The finger goes from 225 to -45, a change of -270, although it moved only 90 degrees on
        // the circle.
        Assert.Equal(91 - 270, angles[^1] * 180 / Math.PI, 0.5);

        // A wheel that is switched off under the finger ends the drag.
        List<string> drags = [];
        hud.Handle.StartAdjustEvent += () => drags.Add("start");
        hud.Handle.EndAdjustEvent += () => drags.Add("end");
        Touch(TouchPhase.Began, "controller_guide");
        Touch(TouchPhase.Moved, Pointer.MiddleOf("controller_guide")!.Value + new Vec2(100, 0));
        // Switching the wheel off raises the end at once. Lifting the finger afterwards must not
        // raise a second one.
        hud.Handle.SetEnabled(false);
        Touch(TouchPhase.Ended, "controller_guide");
        Assert.Equal(["start", "end"], drags);
    }

    /// <summary>
    /// Golo is chosen at the start, so the first tap on it is silent. FlySpin silences the spin
    /// button while fly is chosen, GoloSpin does so for golo. FlyShoot silences the fly button, so
    /// golo stays chosen and the last tap has nothing to change. Spin only for the horizontal part
    /// leaves the buttons as they are without a limit.
    /// </summary>
    [Theory]
    [InlineData(Limit.None, "True Fly False True Golo")]
    [InlineData(Limit.HorizontalSpinForFlyShoot, "True Fly False True Golo")]
    [InlineData(Limit.FlySpin, "True Fly Golo")]
    [InlineData(Limit.GoloSpin, "Fly True False Golo")]
    [InlineData(Limit.FlyShoot, "True False True")]
    public void The_buttons_keep_to_the_limits(Limit limit, string expected)
    {
        SetUp(limit);
        List<object> heard = [];
        hud.Buttons.ClickSpinButtonEvent += isOn => heard.Add(isOn);
        hud.Buttons.ClickShotTypeButtonEvent += type => heard.Add(type);
        hud.Footer.PlayAppear(() => heard.Add("in"));
        // The buttons are tapped only after the footer has come in. Its callback is the first
        // entry, which is why the expected text begins with it.
        Until(() => heard.Count > 0);
        Tap([.. "golo spin fly spin spin golo".Split(' ').Select(name => "controller_btn_" + name)]);
        Assert.Equal("in " + expected, string.Join(' ', heard));
    }

    [Fact]
    public void The_gauge_swings_in_110_steps_and_can_be_set_up_again_after_a_shot()
    {
        SetUp();
        List<float> decided = [];
        hud.Gauge.DecideShotGaugeEvent += decided.Add;
        hud.Gauge.CancelShotOperationEvent += () => decided.Add(-1);
        hud.Gauge.RequestShowGaugeHint(10 / 55f);
        hud.Gauge.PlayAppear();
        hud.Gauge.StartGauge();
        var hint = Named<Image>("Fill_Hint");
        // Only enabled clones are counted, because the hint hangs under the same parent. Index i
        // is the state after step i + 1: 55 bars at step 55, none at step 110 and one at step 111,
        // with no pause at the bottom.
        var fills = Watch(111, () => hint.Node.Parent!.All<Image>().Count(image => image is { Enabled: true, Node.Name: "Fill(Clone)" }));
        Assert.Equal([55, 54, 0, 1], [fills[54], fills[55], fills[109], fills[110]]);
        // The mark for 10 / 55 stands ten times its own width along the gauge.
        Assert.Equal((true, 10 * hint.Rect.Size.X), (hint.Enabled, hint.Rect.Anchored.X));

        app.Step(20);
        Tap("controller_btn_go", "controller_btn_go", "controller_btn_back");
        // 111 and 20 steps make 131, which is 21 steps into the second swing. Single also proves
        // that the second tap on go and the tap on back did nothing once the power was decided.
        Assert.InRange(Assert.Single(decided), 21 / 55f, 22 / 55f);
        Assert.False(hint.Enabled);
        app.Step(2);
        Assert.True(Named<Node>("spark").Scale.X > 0);

        // The mark of a shot that was called off does not come back with the next one.
        hud.Gauge.RequestShowGaugeHint(0.5f);
        hud.Gauge.PlayAppear();
        Until(() => hint.Enabled);
        hud.Gauge.InitialState();
        hud.Gauge.PlayAppear();
        app.Step(20);
        Assert.False(hint.Enabled);

        stage.Remove(hud.Gauge);
        app.Step();
        Assert.True(stage.Add<Shot>().Init(hud.Canvas));
        // The two extra children are not clones, and one of them is the hint. A larger number
        // would mean that bars of the removed gauge were still there.
        Assert.Equal(55 + 2, hint.Node.Parent!.Children.Count(child => child.Name.StartsWith("Fill")));
    }

    [Fact]
    public void Spin_moves_by_steps_and_each_shot_type_keeps_its_own()
    {
        SetUp();
        List<(int, int)> heard = [];
        hud.Spin.UpdateSpinGaugeEvent += (horizontal, vertical) => heard.Add((horizontal, vertical));
        hud.Handle.PlayAppear();
        hud.Spin.PlayAppear();
        app.Step(10);
        // From 5 the first step right reaches 6 and the second is held there, though the event
        // still comes. The step back lowers the vertical part from 2 to 1, so only the first
        // forward bar stays lit.
        hud.Spin.SetSpin(5, 2, Motions.Fly);
        Tap("controller_spin_btn_R", "controller_spin_btn_R", "controller_spin_btn_B");
        Assert.Equal([true, false], [Named<Image>("controller_spin_on_Fr_01").Enabled, Named<Image>("controller_spin_on_Fr_02").Enabled]);
        // Golo starts from its own 0,0 and takes the step left but not the one forward. The tap
        // while disabled raises nothing, the unknown type is refused, and the change back to fly
        // brings 6,1 again.
        hud.Spin.ChangeShotType(Motions.Golo);
        Tap("controller_spin_btn_L", "controller_spin_btn_Fr");
        hud.Spin.SetOneTimeDisabled(true);
        Tap("controller_spin_btn_L");
        Assert.False(hud.Spin.ChangeShotType(Motions.Unknown));
        hud.Spin.ChangeShotType(Motions.Fly);
        Assert.Equal([(5, 2), (6, 2), (6, 2), (6, 1), (0, 0), (-1, 0), (-1, 0), (6, 1)], heard);
    }

    /// <summary>
    /// The spin asked for is 3,2. A limit on the whole spin clears both parts and the pad fades
    /// out; the horizontal limit clears only the 3, so the pad is still of use and stays.
    /// </summary>
    [Theory]
    [InlineData(Limit.GoloSpin, Motions.Golo, 0, 0, false)]
    [InlineData(Limit.HorizontalSpinForFlyShoot, Motions.Fly, 0, 2, true)]
    [InlineData(Limit.FlySpin, Motions.Fly, 0, 0, false)]
    public void Forbidden_spin_is_cleared_and_a_pad_without_use_leaves(Limit limit, Motions type, int horizontal, int vertical, bool stays)
    {
        SetUp(limit);
        (int, int)? heard = null;
        hud.Spin.UpdateSpinGaugeEvent += (h, v) => heard = (h, v);
        hud.Spin.PlayAppear();
        hud.Spin.SetSpin(3, 2, type);
        app.Step(15);
        Assert.Equal(((horizontal, vertical), stays), (heard!.Value, IsShown("controller_spin_btn_L_root")));
    }

    [Fact]
    public void The_header_rolls_its_score_and_shows_the_goal_with_one_target_left()
    {
        SetUp();
        hud.Header.PlayAppear();
        hud.Header.AddScore(45);
        // The first frame still shows the old score. After that it rolls by 20 per step, and the
        // last step is cut to 5.
        Assert.Equal(["00000000", "00000020", "00000040", "00000045"], Watch(4, () => Named<Text>("header_pt_base_number").Content));

        var goal = Named<Image>("header_target_base_goal");
        Assert.True(hud.Header.SetMaxTarget(5) && hud.Header.SetPickUpTarget(3) && !hud.Header.SetPickUpTarget(6));
        // The number shown is what remains: 5 - 3 gives 02. Picking up 6 of 5 is refused and
        // changes nothing, and with 4 picked up one is left, so the goal appears.
        Assert.Equal(("02", false), (Named<Text>("header_target_base_number").Content, goal.Enabled));
        Assert.True(hud.Header.SetPickUpTarget(4) && goal.Enabled);

        Assert.True(hud.Header.SetStamina(3) && hud.Header.SetStamina(2) && !hud.Header.SetStamina(5));
        // The third pip was lit by the first call and needs these steps to fade out.
        app.Step(12);
        Assert.Equal([true, true, false, false], Enumerable.Range(1, 4).Select(pip => IsShown($"sutamina_on_0{pip}")));
        var pauses = 0;
        hud.Header.ClickPauseButtonEvent = () => pauses++;
        Tap("header_btn_stop");
        // The tap after the shutdown must not count. The first tap adds 1 and the one after the
        // new set-up adds 10, which makes 11.
        hud.Header.Shutdown();
        Tap("header_btn_stop");
        Assert.True(hud.Header.Init(hud.Canvas) && hud.Header.AttachEvent());
        hud.Header.ClickPauseButtonEvent = () => pauses += 10;
        Tap("header_btn_stop");
        Assert.Equal(11, pauses);
    }

    [Fact]
    public void A_slot_is_spent_once_and_keeps_its_ability_when_another_cannot_be_shown()
    {
        // Two abilities that name the same file.
        var rocket = stage.AbilityNamed("rocket");
        var hammer = stage.AbilityNamed("hammer");
        var rows = stage.Abilities.parameters!.table!;
        // With a shared file, dropping the picture of one ability must not take it from the other.
        // The row is changed before SetUp so that the widgets work with it from the start.
        rows[hammer].asm_thumbnail = rows[rocket].asm_thumbnail;
        SetUp();
        List<(uint, int)> spent = [];
        hud.Slots.SelectSlotEvent += (id, order) => spent.Add((id, order));
        Assert.True(hud.Slots.PlayAppear() && hud.Slots.SetAbility(0, rocket, 7) && hud.Slots.SetAbility(1, rocket, 8));
        Assert.True(hud.Slots.SetAbility(2, rocket, 1) && hud.Slots.SetAbility(2, hammer, 9));
        // Golo cannot be shown, so slot 2 has to keep hammer with order 9; index 3 lies behind the
        // last slot. Both calls must be refused for this to be false.
        Assert.False(hud.Slots.SetAbility(2, stage.AbilityNamed("golo"), 10) || hud.Slots.SetAbility(3, rocket, 10));
        app.Step(10);
        // Slots 0 to 2 hold one model each. A fourth would be the rocket that hammer replaced in
        // slot 2.
        Assert.Equal(3, World.All<ModelRenderRectMapper>().Count(mapper => mapper.Node.Parent!.Name == "raw"));

        Tap("abilitylist_03_root", "abilitylist_03_root");
        // Rocket lies in slots 0 and 1, and a call by id spends only the first, with order 7. Slot
        // 1 is then emptied without an event, so invoking it fails.
        Assert.True(hud.Slots.InvokeAbilityByAbilityId(rocket) && hud.Slots.ClearAllAbility() && !hud.Slots.InvokeAbility(1));
        Assert.Equal([(hammer, 9), (rocket, 7)], spent);
    }

    [Fact]
    public void Steering_repeats_while_it_is_held_and_the_yell_counts_only_while_it_is_shown()
    {
        SetUp();
        List<string> heard = [];
        hud.Steering.ClickButtonEvent += isLeft => heard.Add(isLeft ? "left" : "right");
        hud.Yell.ClickEvent += () => heard.Add("yell");
        Assert.True(hud.Steering.SetAbilityAndAppear(stage.AbilityNamed("fly")) && hud.Yell.PlayAppear());
        app.Step(10);
        Touch(TouchPhase.Began, "abi_controller_L_btn");
        // Steering repeats from the first frame: one event in the step of the touch and two here.
        // Lifting the finger adds none.
        app.Step(2);
        Touch(TouchPhase.Ended, "abi_controller_L_btn");
        // The place is read while the yell is still shown, so that the later touch goes to the
        // same point after it has begun to leave.
        var yell = Pointer.MiddleOf("mat_root")!.Value;
        Tap("mat_root");
        hud.Yell.PlayLeave();
        Touch(TouchPhase.Began, yell);
        Assert.Equal(["left", "left", "left", "yell"], heard);
        Touch(TouchPhase.Ended, yell);

        // The panel leaves while its button is held.
        Touch(TouchPhase.Began, "abi_controller_R_btn");
        Assert.False(hud.Steering.SetAbilityAndAppear(stage.AbilityNamed("cancel")));
        // The touch itself has already steered to the right, so the list is cleared here. The
        // finger stays down, and an empty list after ten frames shows that the hold ended with the
        // panel.
        heard.Clear();
        app.Step(10);
        Assert.False(IsShown("abi_controller"));
        Assert.Empty(heard);
    }

    [Fact]
    public void The_zoom_stays_two_seconds_after_its_last_change()
    {
        SetUp();
        hud.Zoom.SetZoomRatioAndAppear(0.5);
        app.Step(45);
        hud.Zoom.SetZoomRatioAndAppear(1.5);
        var layer = Animator.LayerOf("zoom");
        // The steps are counted from the second change. Without a new start of the time the slider
        // would leave after about 15, as 45 of its 60 steps had passed.
        Assert.InRange(Watch(70, () => Animator.State(layer).Is("ui_out")).IndexOf(true), 59, 61);
        Assert.Equal(1, Named<Slider>("camera_zoom_slider").Value);

        hud.Zoom.SetZoomRatioAndAppear(0.5);
        hud.Zoom.PlayLeave();
        app.Step(10);
        // The new ratio comes while the slider has already been told to leave, and must bring it
        // back.
        hud.Zoom.SetZoomRatioAndAppear(0.6);
        app.Step(10);
        Assert.True(IsShown("camera_zoom_slider"));
    }

    [Fact]
    public void The_wind_stands_near_the_upper_right_corner_and_its_offset_stays_small()
    {
        SetUp();
        Assert.True(hud.Wind.SetActive(true) && hud.Wind.SetPower(8) && !hud.Wind.SetPower(9));
        var arrow = World.Find("ingame_ui_wind")!;
        var offsets = Watch(30, () => TextureOffset(arrow));
        Assert.Equal(("8M", 0.375f), (Named<Text>("wind_raw_txt").Content, offsets[^1].X));
        Assert.Equal(0.1, offsets[1].Y - offsets[2].Y, 0.0001);
        // At power 8 the offset falls by 0.1 per step, three whole units over 30 steps, so it has
        // to wrap round to stay in this range.
        Assert.All(offsets, offset => Assert.InRange(offset.Y, 0, 1));
        Assert.Equal(0.93 * 640, Named<Camera>("OrthoRenderSystem").WorldToScreen(arrow.WorldPosition).X, 0.5);
    }

    [Fact]
    public void A_wind_that_cannot_be_built_fails_once_and_leaves_nothing()
    {
        var wind = stage.Add<Wind>();
        Until(wind.IsFailed);
        // The further frames would log the error again if the set-up were tried once more.
        app.Step(5);
        Assert.Single(TakeErrors(), line => line.Contains("failed to set camera"));
        // The search for the camera runs only when the arrow is not found, so null means that both
        // are gone.
        Assert.Null(World.Find("ingame_ui_wind") ?? World.Find("OrthoRenderSystem"));
    }

    [Theory]
    [InlineData(CanvasMode.Overlay, 1, 200)]
    [InlineData(CanvasMode.Overlay, 2, 100)]
    [InlineData(CanvasMode.Camera, 2, 25)]
    public void A_model_fills_the_height_of_its_rectangle(CanvasMode mode, float unit, float scale)
    {
        // One unit of this view is 4 pixels. The rectangle is 50 units high.
        stage.HudCamera.HalfHeight = Screen.Height / 8f;
        var mapper = World.Add(new Node()).Add<ModelRenderRectMapper>();
        // In camera mode the height is divided by the size of the model: 50 / 2 = 25. In overlay
        // mode the 4 pixels per unit come in as well: 50 * 4 / 2 = 100.
        Assert.True(mapper.Init(stage.HudCamera, World.Add(new RectNode("", 10, 50)), mode, unit) && mapper.CalcModelScale());
        Assert.Equal(scale, mapper.Node.Scale.Y, 0.01);
        // The model is also moved along Z by half its scale, so one of scale 100 stands at 50.
        Assert.Equal(scale / 2, mapper.Node.Position.Z, 0.01);
    }

    [Fact]
    public void The_debug_panel_plays_the_chosen_ability_and_each_guide_once()
    {
        var template = stage.Load<Node>(Content.LegacyPieces.DebugPanelPath);
        var panel = stage.Add<com.ingame.debug.HUD>();
        WaitUntilReady();
        // The canvas has to exist before the list can be filled, and the && keeps that order.
        Assert.True(panel.CreateCanvas(template.CreateGenericInstance(), stage.Camera, null) && panel.CreateAbilityList(stage.Abilities));
        List<object> heard = [];
        panel.PlayAbilityEvent += id => heard.Add(id);
        panel.PlayLongGuideEvent += () => heard.Add("long");
        Named<Dropdown>("ability_list").Value = 1;
        // The panel gets a frame to take over the new choice before the button is tapped.
        app.Step();
        Tap("play_ability", "long_guide");
        Assert.Equal([stage.AbilityNamed("fly"), "long"], heard);
        // Using the guide removes its button from the scene, which is what keeps it to one use.
        // InitialState puts it back.
        Assert.Null(World.Find("long_guide"));
        Assert.True(panel.InitialState() && World.Find("long_guide") != null);
    }
}
