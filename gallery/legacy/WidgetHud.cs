/*
 * Puts the widgets of one HUD on a LegacyStage and brings them to their initial state.
 * Construction adds the first components to the stage and starts to load the resources they share.
 * SetUp must then be enumerated to its end: it waits for the stage, initializes the widgets
 * against the canvas, waits again and resets them. The stage has to keep stepping between two
 * moves of the enumerator, because loading and the components' conditions only advance in its
 * updates.
 */
using System.Collections;
using com.ingame.hud;
using Zarvo.Content;
using Zarvo.Engine;
using Button = com.ingame.hud.Button;
using Canvas = com.ingame.hud.Canvas;
using OperationLimit = state.ingame.GamePlay.OperationLimit;

namespace Zarvo.Gallery;

/// <summary>All widgets of the older widget HUD on their canvas. They are set up but still hidden.</summary>
public sealed class WidgetHud(LegacyStage stage)
{
    /// <summary>
    /// Field initializers run from top to bottom, so the stage updates the canvas before these
    /// widgets and, going backwards, shuts it down after them.
    /// </summary>
    public readonly Canvas Canvas = stage.Add<Canvas>();
    public readonly Header Header = stage.Add<Header>();
    public readonly Footer Footer = stage.Add<Footer>();
    public readonly Handle Handle = stage.Add<Handle>();
    public readonly Button Buttons = stage.Add<Button>();
    public readonly Spin Spin = stage.Add<Spin>();
    public readonly Shot Gauge = stage.Add<Shot>();
    public readonly AbilityController Steering = stage.Add<AbilityController>();
    public readonly Yale Yell = stage.Add<Yale>();
    public readonly StrokeCutIn Stroke = stage.Add<StrokeCutIn>();
    public readonly CameraZoom Zoom = stage.Add<CameraZoom>();

    readonly resource.Resource<Node> template = stage.Load<Node>(WidgetHudCanvas.Path), model = stage.Load<Node>("model/character/0001001");
    readonly resource.Resource<AnimatorController> motion = stage.Load<AnimatorController>("motion/character/0000001/controller");
    readonly resource.Resource<Material> skin = stage.Load<Material>("Material/character/fix/ball_skin");

    // These two start to load by themselves, so they are only made when they can be set up.
    public AbilitySlot Slots { get; private set; } = null!;
    public Wind Wind { get; private set; } = null!;

    public bool InitHandle() => Handle.Init(Canvas, stage.HudCamera, model, motion, skin);

    /// <summary>Sets up all widgets. This takes several steps.</summary>
    public IEnumerator SetUp(OperationLimit limit = OperationLimit.None)
    {
        while (!stage.IsReady) yield return null;
        Slots = stage.Add<AbilitySlot>();
        Wind = stage.Add<Wind>();
        // The chain stops at the first Init that returns false. The canvas has to come first,
        // since the others receive it and Zoom reads its inner canvas.
        Morsk.Assert(
            Canvas.Init(template, stage.HudCamera, null) && Header.Init(Canvas) && Footer.Init(Canvas) && InitHandle() &&
            Buttons.Init(Canvas, limit) && Spin.Init(Canvas, limit) && Gauge.Init(Canvas) && Steering.Init(stage.Abilities, Canvas) &&
            Yell.Init(Canvas) && Stroke.Init(Canvas) && Zoom.Init(Canvas.canvas!.root_canvas, Canvas.canvas.animator!.animator) &&
            Slots.Init(stage.Abilities, stage.Sequences, Canvas) && Wind.Init(Canvas, stage.Camera));
        while (!stage.IsReady) yield return null;
        // The canvas itself is not reset here. Header attaches its events only after every widget
        // has accepted its initial state.
        com.Component[] widgets = [Header, Footer, Handle, Buttons, Spin, Gauge, Steering, Yell, Stroke, Zoom, Slots, Wind];
        Morsk.Assert(widgets.All(widget => widget.InitialState()) && Header.AttachEvent());
    }
}
