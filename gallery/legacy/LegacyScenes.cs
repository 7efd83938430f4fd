/*
 * Runs the older HUDs as small endless games, without a real course or ball. Play opens a stage,
 * adds a caption and runs one of three iterators, which get the stage and a function that replaces
 * the caption. The iterators connect the HUD events first. In Widgets and SingleCanvas a loop then
 * sets up each turn and waits until a handler sets isFlying; DebugPanel has no turns and only
 * reacts to its events.
 */
using System.Collections;
using com.ingame.hud.legacy;
using kx.core.math;
using Zarvo.Content;
using Zarvo.Engine;
using static com.ingame.hud.legacy.Gui.TransitionType;

namespace Zarvo.Gallery;

/// <summary>The two older HUDs. Each can be played: aim, set the gauge, watch the ball fly. A caption shows what the HUD has last reported.</summary>
static class LegacyScenes
{
    /// <summary>
    /// The length of a flight, counted in steps of the iterator: each yield uses up one.
    /// </summary>
    const int FlightSteps = 5 * Time.Rate;

    static readonly string[] abilities = ["rocket", "parasol", "hammer"];

    public static IEnumerable<Scene> All =>
    [
        Play("legacy widgets", Widgets),
        Play("legacy canvas", SingleCanvas),
        Play("legacy panel", DebugPanel),
    ];

    /// <summary>
    /// The call to owner only creates the iterator. Its body starts when the stage advances it, by
    /// which time the surroundings and the caption exist.
    /// </summary>
    static Scene Play(string name, Func<LegacyStage, Action<string>, IEnumerator> owner) => new(name, () =>
    {
        var stage = LegacyStage.Open();
        Surroundings.PlaceBehind(stage.Camera, Colour.White);
        var caption = Kit.Label("caption", "", Kit.Heavy(28).Outlined, 600).AtTop(220);
        World.Add(Kit.CanvasRoot(caption));
        stage.Run(owner(stage, text => caption.Get<Text>().Content = text));
    }, PictureStep: 60);

    static IEnumerator Widgets(LegacyStage stage, Action<string> tell)
    {
        WidgetHud hud = new(stage);
        // The set-up is an iterator too and is advanced by hand, one step per yield. The events
        // are connected only when it has finished.
        for (var setUp = hud.SetUp(); setUp.MoveNext();) yield return null;
        // Shared by the handlers and the loop below: the decided gauge sets it, and the end of the
        // flight clears it.
        var isFlying = false;
        hud.Header.ClickPauseButtonEvent = () => tell("pause");
        hud.Handle.UpdateHandleRotationEvent += angle => tell($"direction {Scalar.Degrees(angle):0}°");
        hud.Spin.UpdateSpinGaugeEvent += (horizontal, vertical) => tell($"spin {horizontal}, {vertical}");
        // The discard turns the choice between two calls into a statement; their results are not
        // needed.
        hud.Buttons.ClickSpinButtonEvent += isOn => _ = isOn ? hud.Spin.PlayAppear() : hud.Spin.PlayLeave();
        hud.Buttons.ClickShotTypeButtonEvent += type => hud.Spin.ChangeShotType(type);
        hud.Buttons.ClickItemButtonEvent += () => tell("item");
        // The steps are chained by callbacks: the footer leaves, then the gauge appears, and only
        // then does it start to run.
        hud.Buttons.ClickShotButtonEvent += () =>
        {
            hud.Handle.PlayLeave();
            hud.Buttons.PlayLeaveItemButton();
            hud.Footer.PlayLeave(() => hud.Gauge.PlayAppear(() => hud.Gauge.StartGauge()));
        };
        // Cancelling goes back to aiming within the same turn. The loop notices nothing, since
        // isFlying is still false.
        hud.Gauge.CancelShotOperationEvent += () => hud.Gauge.PlayLeave(Aim);
        hud.Gauge.DecideShotGaugeEvent += power =>
        {
            tell($"power {power:0.00}");
            isFlying = true;
        };
        hud.Slots.SelectSlotEvent += (id, _) => tell(stage.Abilities.parameters!.table![id].name!);
        hud.Steering.ClickButtonEvent += isLeft => tell(isLeft ? "steer left" : "steer right");
        hud.Yell.ClickEvent += () => tell("yell");

        hud.Handle.SetHandleDirection(Vector3.front);
        hud.Handle.SetCameraDirection(Vector3.front);
        hud.Header.PlayAppear();
        hud.Header.SetMaxTarget(4);
        hud.Wind.SetActive(true);
        hud.Slots.PlayAppear();
        // The turn number drives all displays so that they change visibly. Stamina goes 4, 3, 2, 1
        // and the targets 0, 1, 2, 3, while the wind power 5, 7, 0, 2, 4, 6, 8, 1, 3 passes
        // through all values from 0 to 8 before it repeats.
        for (var turn = 0; ; turn++)
        {
            hud.Header.SetStamina(4 - turn % 4);
            hud.Header.SetPickUpTarget(turn % 4);
            hud.Wind.SetPower((5 + turn * 2) % 9);
            hud.Wind.SetDirection(WindOf(turn));
            hud.Zoom.SetZoomRatioAndAppear(0.6);
            hud.Stroke.SetStroke(turn + 1);
            hud.Stroke.PlayAppear();
            hud.Gauge.RequestShowGaugeHint(0.7f);
            foreach (var (slot, name) in abilities.Index()) hud.Slots.SetAbility(slot, stage.AbilityNamed(name), slot);
            Aim();
            while (!isFlying) yield return null;
            // The gauge stays for a moment after the decision, so that the chosen power can be
            // seen before it leaves.
            for (var step = 0; step < Time.Rate / 2; step++) yield return null;

            hud.Gauge.PlayLeave();
            hud.Header.AddScore(1250);
            hud.Yell.PlayAppear();
            hud.Steering.SetAbilityAndAppear(stage.AbilityNamed("fly"));
            for (var step = 0; step < FlightSteps; step++) yield return null;
            hud.Yell.PlayLeave();
            hud.Steering.PlayLeave();
            // Cleared only after the flight, so that the next turn waits for a new decision.
            isFlying = false;
        }

        // Brings back all that the shot button has sent away. It serves both the start of a turn
        // and a cancelled shot, so it resets the gauge as well.
        void Aim()
        {
            hud.Gauge.ResetGauge();
            hud.Footer.PlayAppear(null);
            hud.Handle.PlayAppear();
            hud.Buttons.PlayAppearItemButton(2);
        }
    }

    static IEnumerator SingleCanvas(LegacyStage stage, Action<string> tell)
    {
        var hud = stage.Add<Gui>();
        while (!stage.IsReady) yield return null;
        var isFlying = false;
        var degrees = 0.0;
        // The assignment inside the text also stores the angle, so that the buttons for fine
        // adjustment continue from where the handle was left.
        hud.update_guide_event_ += angle => tell($"direction {degrees = Scalar.Degrees(angle):0}°");
        hud.adjust_guide_event_ += isLeft =>
        {
            degrees += isLeft ? 1 : -1;
            tell($"direction {degrees:0}°");
            // Converts the angle to a direction on the ground: 0° gives (0, 0, 1) and 90° gives
            // (−1, 0, 0). A press on the left button therefore adds a degree. The handle is set
            // here because the HUD only reports the press.
            hud.SetHandleDirection(new(-Scalar.Sin(Scalar.Radians(degrees)), 0, Scalar.Cos(Scalar.Radians(degrees))));
        };
        hud.update_spin_event_ += (horizontal, vertical) => tell($"spin {horizontal}, {vertical}");
        hud.update_camera_mode_event_ += isOn => hud.SetCameraZoomSlider(0.6f, isOn);
        hud.update_pause_event_ += isOn => tell(isOn ? "pause" : "");
        hud.selected_slot_event_ += (id, _) => tell(stage.Abilities.parameters!.table![id].name!);
        hud.selected_yale_event_ += () => tell("yell");
        hud.selected_power_event_ += power =>
        {
            tell($"power {power:0.00}");
            isFlying = true;
        };

        hud.InitialState();
        hud.SetStateAbility(stage.Abilities);
        hud.SetEngineCamera(stage.Camera);
        hud.SetWindVisible(true);
        hud.SetMaxTarget(4);
        hud.SetVisible(true);
        for (var turn = 0; ; turn++)
        {
            foreach (var (slot, name) in abilities.Index()) hud.SetSlot(slot, stage.AbilityNamed(name), slot);
            // The first turn has nothing to leave, so it starts directly with aiming. Later turns
            // come from the exit transition at the end of the loop.
            hud.SetTransition(turn == 0 ? InGuideOp : InExitToGuideOpV);
            hud.SetStamina(4 - turn % 4);
            hud.SetPickUpTarget(turn % 4);
            hud.SetStroke(turn + 1);
            hud.SetWindPower((5 + turn * 2) % 9);
            hud.SetWindDirection(WindOf(turn));
            while (!isFlying) yield return null;

            hud.AddScore(1250);
            for (var step = 0; step < FlightSteps; step++) yield return null;
            // The HUD leaves after the flight and gets half of Time.Rate in steps for it, before
            // the next turn asks for another transition.
            hud.SetTransition(InExitV);
            for (var step = 0; step < Time.Rate / 2; step++) yield return null;
            isFlying = false;
        }
    }

    /// <summary>
    /// Ends after connecting the events; from then on the handlers alone respond to the buttons.
    /// </summary>
    static IEnumerator DebugPanel(LegacyStage stage, Action<string> tell)
    {
        // The template is requested before the wait and instantiated after it, when the stage is
        // ready.
        var template = stage.Load<Node>(LegacyPieces.DebugPanelPath);
        var panel = stage.Add<com.ingame.debug.HUD>();
        var ending = stage.Add<com.ingame.GameCompleted>();
        ending.Init(stage.HudCamera);
        while (!stage.IsReady) yield return null;
        panel.CreateCanvas(template.CreateGenericInstance(), stage.Camera, null);
        panel.CreateAbilityList(stage.Abilities);
        panel.PlayAbilityEvent += id => tell($"ability {id}");
        // The left and right buttons show the two variants of the ending, which reports when its
        // banner is over.
        panel.PlayLeftEvent += () => ending.PlayAppear(false);
        panel.PlayRightEvent += () => ending.PlayAppear(true);
        panel.PlayRetireEvent += () => tell("retire");
        panel.PlayRetryEvent += () => panel.InitialState();
        ending.CompletedGameCompletedEvent += () => tell("banner over");
    }

    /// <summary>
    /// Turns the wind by a quarter each time, from 45° over 135° and 225° to 315°, so it always
    /// blows diagonally and repeats after four turns.
    /// </summary>
    static Vec3 WindOf(int turn) => Quaternion.Euler(0, 45 + 90 * turn, 0) * Vec3.Forward;
}
