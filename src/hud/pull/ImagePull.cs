/*
 * Measures a finger's offset from the middle of its node and reports it as a shot direction and
 * power. Preparing a drag clears the PullDrag and takes a first sample, each move takes another,
 * and the end raises DecisionEvent if the pull counts as real, then clears again. Listeners hear
 * of a sample only when PullDrag says that it changed something.
 */
using kx.core;
using Zarvo.Engine;

namespace com.tessarunvald.ui.game.hud00;

/// <summary>A surface that reports a pull away from its centre. The pull control aims through the gesture hub instead.</summary>
public sealed class ImagePull : Behaviour, IDragPrepared, IDrag, IDragEnd, IPointerUp
{
    readonly PullDrag _drag = new();
    Zarvo.Engine.Camera? _camera;
    /// <summary>
    /// _dragging is set by the first move, so a drag that was merely prepared cannot end in a
    /// decision.
    /// </summary>
    bool _dragging, _interactable = true, _camera_operate;
    Vec2 _touch_position;

    public enum UpdateDirectionStates { Pre, Really }

    /// <param name="update_radians">The direction of the shot in the world.</param>
    /// <param name="camera_operate">The finger is near an edge of the screen, and the power is not full.</param>
    public delegate void UpdateDirectionDelegate(
        UpdateDirectionStates state, double update_radians, bool drag_cancel, double drag_power, bool first_update_direction,
        Vec2 touch_position, bool camera_operate);

    public event Action? StartDragEvent, ExitDragEvent, DecisionEvent;
    public event UpdateDirectionDelegate? UpdateDirectionEvent;

    public void SetCamera(Zarvo.Engine.Camera? camera) => _camera = camera;
    /// <summary>
    /// While this is off the pointer handlers return at once, and a measurement in progress stays
    /// as it is until the next reset.
    /// </summary>
    public void SetInteractable(bool interactable) => _interactable = interactable;

    /// <summary>Ends a drag; the pull always starts from angle 0.</summary>
    public void SetPullRadians(double rotation)
    {
        _drag.Reset();
        _dragging = false;
    }

    /// <summary>
    /// Reports straight after the reset, so that listeners drop the old direction without waiting
    /// for a touch.
    /// </summary>
    public void SetPullRadiansWithGame(double game_rotation)
    {
        SetPullRadians(game_rotation);
        _touch_position = Vec2.Zero;
        Report();
    }

    public void OnDragPrepared(PointerEvent e)
    {
        if (!_interactable) return;
        _drag.Reset();
        Sample(e.Position);
        StartDragEvent?.Invoke();
    }

    public void OnDrag(PointerEvent e)
    {
        if (!_interactable) return;
        _dragging = true;
        Sample(e.Position);
    }

    public void OnDragEnd(PointerEvent e)
    {
        if (!_interactable || !_dragging) return;
        // The decision comes before the reset, which would wipe the measurement it depends on.
        if (_drag.really) DecisionEvent?.Invoke();
        SetPullRadians(0);
    }

    public void OnPointerUp(PointerEvent e)
    {
        if (_interactable) ExitDragEvent?.Invoke();
    }

    /// <summary>
    /// Divides the screen's pixels by the HUD's scale: a length of 160 pixels at scale 2 gives 80.
    /// </summary>
    static float Pixels(float centimeters) => Display.GetCentimetersToPixels(centimeters) / hud.ScaleFactor.GetResolutionScale();

    void Sample(Vec2 point)
    {
        if (_camera == null) return;
        var changed = _drag.Sample(point - _camera.WorldToScreen(Node.WorldPosition).Xy, new(Pixels(0.5f), Pixels(1), Pixels(1)));
        // Until the first update is over, neither the touch position nor the edge flag is taken
        // over, and nothing is reported.
        if (_drag.first_update) return;
        _touch_position = point;
        _camera_operate = _drag.power < 1 && ScreenAngles.IsNearEdge(point, Pixels(0.5f));
        if (changed) Report();
    }

    /// <summary>
    /// The drag's angle is relative to the screen, so the camera's heading is added to get one in
    /// the world. For example, 3π/2 on the screen with a heading of π makes 5π/2, which wraps to
    /// π/2.
    /// </summary>
    void Report() => UpdateDirectionEvent?.Invoke(
        _drag.really ? UpdateDirectionStates.Really : UpdateDirectionStates.Pre, ScreenAngles.Wrap(_drag.rotation + ScreenAngles.Heading(_camera)),
        _drag.cancel, _drag.power, _drag.first_update_direction, _touch_position, _camera_operate);
}
