using kx.core.math;
using Zarvo.Engine;

namespace com.tessarunvald.ui.game.hud00;

/// <summary>The surface of the dial: a drag around its centre turns it, a tap on either side turns it by a degree.</summary>
public sealed class ImageHandle : Behaviour, IDragPrepared, IDrag, IDragEnd, IPointerClick
{
    const float kTapRadians = 0.017453f;

    Zarvo.Engine.Camera? _camera;
    bool _dragging, _interactable = true;
    // Counterclockwise, so the opposite of the direction that is reported.
    double _rotation, _drag_rotation;
    Vec2 _start_direction;

    /// <summary>The direction in the world, in radians from 0 up to 2π.</summary>
    public event Action<double>? UpdateDirectionEvent;

    public void SetCamera(Zarvo.Engine.Camera? camera) => _camera = camera;
    public void SetInteractable(bool interactable) => _interactable = interactable;

    public void SetHandleRadians(double radians)
    {
        _rotation = radians;
        _drag_rotation = 0;
        _dragging = false;
    }

    /// <summary>Turns the dial to a direction in the world, and reports it.</summary>
    public void SetHandleRadiansWithGame(double radians)
    {
        SetHandleRadians(-radians);
        Report();
    }

    public void OnDragPrepared(PointerEvent e)
    {
        if (_interactable && GetDirection(e.Position, out var direction))
        {
            _drag_rotation = 0;
            _start_direction = direction;
        }
    }

    public void OnDrag(PointerEvent e)
    {
        if (!_interactable || !GetDirection(e.Position, out var direction)) return;
        _dragging = true;
        _drag_rotation = simulation.Math.RoundRadians(ScreenAngles.Of(_start_direction) - ScreenAngles.Of(direction));
        Report();
    }

    public void OnDragEnd(PointerEvent e)
    {
        if (_dragging) SetHandleRadians(_rotation + _drag_rotation);
    }

    public void OnPointerClick(PointerEvent e)
    {
        if (!_interactable || _dragging || !GetDirection(e.Position, out var direction)) return;
        _rotation += direction.X < 0 ? kTapRadians : -kTapRadians;
        Report();
    }

    protected override void LateStep()
    {
        if (_camera.Exists()) Node.Angles = new(0, 0, (float)Scalar.Degrees(ScreenAngles.Heading(_camera) + _rotation + _drag_rotation));
    }

    bool GetDirection(Vec2 touch, out Vec2 direction)
    {
        var offset = _camera == null ? Vec2.Zero : touch - _camera.WorldToScreen(Node.WorldPosition).Xy;
        direction = offset.Normalized;
        return !Scalar.FuzzyZero(offset.Length);
    }

    void Report() => UpdateDirectionEvent?.Invoke(ScreenAngles.Wrap(-(_rotation + _drag_rotation)));
}
