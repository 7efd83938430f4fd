using kx.core.math;
using Zarvo.Engine;

namespace com.tessarunvald.ui.game.hud01;

/// <summary>The surface of the spin pad: it reports by how many cells of its grid the finger moves.</summary>
public sealed class ImageSpin : Behaviour, IDragPrepared, IDrag, IDragEnd, IPointerUp
{
    /// <summary>The width of the rim, in canvas units. All of the rim counts as the last cell of the grid.</summary>
    const float kMargin = 13;

    Camera? _camera;
    RectNode? _bar;
    Vec3 _prev_bar_scale;
    (int horizontal, int vertical) _prev_digits;
    int _digit_division;
    bool _drag_point, _interactable = true;

    public event Action? StartDragEvent, EndDragEvent;
    /// <summary>Gets the column and row of the cell, and then by how many cells each has changed.</summary>
    public event Action<int, int, int, int>? UpdateDigitRatioEvent;

    public bool InitializeSpin(Camera? camera, RectNode? bar, Node? point)
    {
        if (camera == null || bar == null || point == null) return false;
        _camera = camera;
        _bar = bar;
        return true;
    }

    public bool SetupDigit(int division)
    {
        if (division >= 1) _digit_division = division;
        return division >= 1;
    }

    /// <summary>Moves as if the finger were at these fractions of the pad.</summary>
    public bool SetRatio(double horizontal, double vertical)
    {
        if (!Scalar.Range(0, 1, horizontal) || !Scalar.Range(0, 1, vertical)) return false;
        MoveTo((Digit(horizontal), Digit(vertical)));
        return true;
    }

    public void ForceCancel() => _drag_point = false;
    public void SetInteractable(bool interactable) => _interactable = interactable;

    public void OnDragPrepared(PointerEvent e)
    {
        if (!_interactable || _bar == null) return;
        _prev_bar_scale = _bar.Scale;
        _prev_digits = DigitsAt(_bar, e.Position);
        _drag_point = true;
        StartDragEvent?.Invoke();
    }

    public void OnDrag(PointerEvent e)
    {
        if (!_interactable || !_drag_point || _bar == null) return;
        var digits = DigitsAt(_bar, e.Position);
        // A pad that grows under the finger is no movement of the finger.
        if (!Vector3.FuzzyEqual(_bar.Scale, _prev_bar_scale, Scalar.kEpsilon))
        {
            _prev_bar_scale = _bar.Scale;
            _prev_digits = digits;
        }
        MoveTo(digits);
    }

    public void OnPointerUp(PointerEvent e)
    {
        if (_drag_point) EndDragEvent?.Invoke();
    }

    public void OnDragEnd(PointerEvent e)
    {
        if (!_interactable) return;
        OnPointerUp(e);
        _drag_point = false;
    }

    int Digit(double ratio) => (int)Scalar.Round(Math.Clamp(ratio, 0, 1) * _digit_division);

    (int, int) DigitsAt(RectNode bar, Vec2 point)
    {
        bar.ScreenToLocal(point, _camera, out var local);
        Vec2 margin = new(kMargin, kMargin), ratio = (local - bar.Area.Min - margin) / (bar.Area.Size - 2 * margin);
        return (Digit(ratio.X), Digit(ratio.Y));
    }

    void MoveTo((int horizontal, int vertical) digits)
    {
        var before = _prev_digits;
        _prev_digits = digits;
        if (digits != before)
            UpdateDigitRatioEvent?.Invoke(digits.horizontal, digits.vertical,
                digits.horizontal - before.horizontal, digits.vertical - before.vertical);
    }
}
