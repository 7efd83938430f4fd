using kx.core.math;
using Zarvo.Engine;

namespace com.tessarunvald.ui.game.hud00;

/// <summary>The surface that opens the round shot menu, and reports where the finger points from its centre.</summary>
public sealed class ImagePizza : Behaviour, IDragPrepared, IDrag, IPointerUp, IPointerClick
{
    /// <summary>Pixels from the centre within which no slice is chosen.</summary>
    const float kCancelRadius = 50;

    Zarvo.Engine.Camera? _camera;
    bool _dragging, _interactable = true;

    public event Action? InEvent, OutEvent, CancelEvent;
    public event Action<Vec2>? UpdateDirectionEvent;

    public void SetCamera(Zarvo.Engine.Camera? camera) => _camera = camera;
    public void SetInteractable(bool interactable) => _interactable = interactable;

    /// <summary>Ends a press, also one that can no longer be used.</summary>
    public void CheckOutEvent()
    {
        if (!_dragging) return;
        _dragging = false;
        OutEvent?.Invoke();
    }

    public void OnDragPrepared(PointerEvent e)
    {
        if (!_interactable) return;
        InEvent?.Invoke();
        _dragging = true;
    }

    public void OnDrag(PointerEvent e)
    {
        if (!_interactable || !_dragging || _camera == null) return;
        var offset = e.Position - _camera.WorldToScreen(Node.WorldPosition).Xy;
        if (Scalar.FuzzyZero(offset.Length)) return;
        UpdateDirectionEvent?.Invoke(offset.Normalized);
        if (offset.Length < kCancelRadius) CancelEvent?.Invoke();
    }

    public void OnPointerUp(PointerEvent e)
    {
        if (_interactable) CheckOutEvent();
    }

    // Taking the click keeps it from the dial below.
    public void OnPointerClick(PointerEvent e) => OnPointerUp(e);
}
