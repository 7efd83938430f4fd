/*
 * Shows and hides a dark layer on a canvas of its own, loaded from a template. InitializeView
 * binds the canvas, the animator and the state events; after that PlayIn and PlayOut start a
 * motion, and OnStateExit reports its end through the completion events. The field _playedIn
 * remembers the direction last asked for, so a repeated request does not restart the animation.
 * Before the view is bound and after Term, playing and the canvas settings return false.
 */
using kx.frontend.gui;
using Zarvo.Engine;

namespace com.hud.popup;

/// <summary>Darkens what lies below the top popup and takes the touches meant for it.</summary>
public class Filter : TemplatePiece
{
    public const string ResourcePath = "ui/popup/popup_filter";

    Zarvo.Engine.Canvas? _canvas;
    Animator? _animator;
    Image? _image;
    bool _playedIn;

    public Action? CompletedPlayInEvent { get; set; }
    public Action? CompletedPlayOutEvent { get; set; }

    // Both complete at once when there is nothing to play.
    public bool PlayIn() => Play(true, "ui_in", CompletedPlayInEvent);
    public bool PlayOut() => Play(false, "ui_out", CompletedPlayOutEvent);

    public bool SetSortingOrder(int sortingOrder)
    {
        _canvas?.Order = sortingOrder;
        return _canvas != null;
    }

    public void SetDimming(float alpha) => _image?.Colour = _image.Colour.WithAlpha(alpha);

    public bool SetRenderModeAsOverlay() => SetRenderModeAsCameraSpace(null);

    public bool SetRenderModeAsCameraSpace(Camera? camera)
    {
        // No camera means overlay mode, which is how SetRenderModeAsOverlay gets its result.
        _canvas?.Mode = camera == null ? CanvasMode.Overlay : CanvasMode.Camera;
        _canvas?.Camera = camera;
        return _canvas != null;
    }

    /// <summary>Whether it takes touches.</summary>
    public bool SetEnabled(bool enabled)
    {
        _canvas?.TakesTouches = enabled;
        return _canvas != null;
    }

    public bool GetRoot([NotNullWhen(true)] out Node? root) => (root = _root) != null;

    private protected override string TemplatePath => ResourcePath;

    private protected override bool InitializeView(Node root)
    {
        if (!Require(out _canvas, "failed to get canvas component") || !Require(out _animator, "failed to get animator component")
            || !Require<StateMachineBase>(out var states, "failed to get state machin component")) return false;
        // The image is optional: without one the filter still loads, and SetDimming does nothing.
        _image = root.All<Image>().FirstOrDefault();
        states.on_state_exit_ += OnStateExit;
        return SetRenderModeAsOverlay() && SetEnabled(false);
    }

    protected override void Term()
    {
        _canvas = null;
        _animator = null;
        _image = null;
        CompletedPlayInEvent = null;
        CompletedPlayOutEvent = null;
        base.Term();
    }

    bool Play(bool isIn, string trigger, Action? completed)
    {
        if (_animator == null) return false;
        // No state exit would follow here, so the handler is called directly. A second PlayIn
        // during "ui_in" therefore completes at once, before the first motion has ended.
        if (isIn == _playedIn) completed?.Invoke();
        else
        {
            _playedIn = isIn;
            // Touches switch when the motion starts: they are taken throughout "ui_in" and let go
            // as soon as "ui_out" begins.
            SetEnabled(isIn);
            _animator.Trigger(trigger);
        }
        return true;
    }

    void OnStateExit(Animator animator, StateInfo state, int layer)
    {
        // The event is read when the state ends, so a handler set during the motion is the one
        // called.
        if (state.Is("ui_in")) CompletedPlayInEvent?.Invoke();
        else if (state.Is("ui_out")) CompletedPlayOutEvent?.Invoke();
    }
}
