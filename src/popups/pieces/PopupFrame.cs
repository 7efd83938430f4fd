using com.gui;
using kx.frontend.gui;
using Zarvo.Engine;

namespace com.hud.popup;

/// <summary>The view on the root of a frame's template. Any button may be absent, and so may the footer's place.</summary>
public class PopupFrame : Behaviour
{
    Vec2 canvasSize = new(640, 1136);
    float margin;

    public Button? PositiveButton { get; set; }
    public Button? NegativeButton { get; set; }
    public Button? CancelButton { get; set; }
    public RectNode? ContentLocale { get; set; }
    public RectNode? HeaderLocale { get; set; }
    public RectNode? FooterLocale { get; set; }
    public RectNode? FilterLocale { get; set; }

    public Zarvo.Engine.Canvas Canvas => Get<Zarvo.Engine.Canvas>();
    public Animator Animator => Get<Animator>();
    public StateMachineBase StateMachine => Get<StateMachineBase>();

    /// <summary>Checks that the root has all that a frame needs, and logs what it lacks.</summary>
    public bool Initialize() =>
        (TryGet<Zarvo.Engine.Canvas>(out _) || UiLog.Fail("a canvas component not found in popup frame"))
        && (TryGet<Animator>(out _) || UiLog.Fail("an animator component not found in popup frame"))
        && (TryGet<StateMachineBase>(out _) || UiLog.Fail("a statemachinebase not found in the layers"))
        && (Animator.Controller != null || UiLog.Fail("animation controller not found in the animator"))
        && (Animator.Controller!.Clips.Count > 0 || UiLog.Fail("animation clip not found"));

    /// <summary>Sets the size of the canvas. It grows, which makes the popup smaller, when that would not fit.</summary>
    /// <param name="margin">How much higher than the popup the canvas is at least.</param>
    public void SetCanvasSize(Vec2 size, float margin)
    {
        canvasSize = size;
        this.margin = margin;
        FitCanvas();
    }

    // The height of the popup is known only after its content has been laid out, and may change.
    protected override void LateStep() => FitCanvas();

    void FitCanvas()
    {
        var height = Node.Child("frame") is RectNode panel ? panel.Area.Height + margin : 0;
        Canvas.Reference = canvasSize * MathF.Max(1, height / canvasSize.Y);
    }
}
