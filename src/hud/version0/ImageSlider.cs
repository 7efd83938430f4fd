/*
 * Turns a drag on the knob into a ratio from 0 to 1 along one axis of the bar, and reports it as a
 * ratio and, if asked, as a step. Presses, drags and SetRatio meet in UpdateRatio, and Update
 * poses the knob from the stored ratio.
 */
using kx.core.math;
using Zarvo.Engine;

namespace com.tessarunvald.ui.game.hud00;

/// <summary>A slider that is dragged by its knob. The knob's place is a state of an animator, held at the slider's ratio.</summary>
public sealed class ImageSlider : Behaviour, IDragPrepared, IDrag, IDragEnd
{
    Types _type;
    Zarvo.Engine.Camera? _camera;
    RectNode? _bar, _point;
    Animator? _animator;
    int _layer_index, _state_hash, _digit_division;
    double _point_ratio;
    bool _drag_point, _interactable = true;

    public enum Types { Unknown, Horizontal, Vertical }

    public event Action<double>? UpdateRatioEvent;
    /// <summary>Raised at every movement with the nearest step, even if that has not changed.</summary>
    public event Action<int>? UpdateDigitRatioEvent;

    /// <summary>The ratio at the latest press.</summary>
    public double start_ratio { get; private set; }

    public bool InitializeSlider(
        Types type, Zarvo.Engine.Camera? camera, RectNode? bar, RectNode? point, Animator? animator, string layer_name, string state_name)
    {
        // Checked before anything is stored, so a refused call leaves the slider as it was.
        if (camera == null || bar == null || point == null || animator == null || layer_name == "" || state_name == "") return false;
        _type = type;
        _camera = camera;
        _bar = bar;
        _point = point;
        _animator = animator;
        _layer_index = animator.LayerOf(layer_name);
        _state_hash = Animator.Hash(state_name);
        // The ratio is unchanged, so only the step is reported, and only if SetupDigit came first.
        UpdateRatio(_point_ratio);
        return true;
    }

    public bool SetupDigit(int division)
    {
        if (division >= 1) _digit_division = division;
        return division >= 1;
    }

    public bool SetRatio(double ratio)
    {
        // Written as a negated range so that NaN is refused too.
        if (ratio is not (>= 0 and <= 1)) return false;
        UpdateRatio(ratio);
        return true;
    }

    public void UpdateRatio(double ratio)
    {
        var changed = ratio != _point_ratio;
        _point_ratio = ratio;
        if (changed) UpdateRatioEvent?.Invoke(ratio);
        // With 4 divisions a ratio of 0.6 gives 2.4, so step 2; the steps run from 0 to 4.
        if (_digit_division > 0) UpdateDigitRatioEvent?.Invoke((int)Scalar.Round(ratio * _digit_division));
    }

    public void SetInteractable(bool interactable) => _interactable = interactable;

    public void OnDragPrepared(PointerEvent e)
    {
        _drag_point = _interactable && _point != null && _point.Contains(e.Position, _camera);
        if (_drag_point)
        {
            start_ratio = RatioAt(e.Position);
            UpdateRatio(start_ratio);
        }
    }

    public void OnDrag(PointerEvent e)
    {
        if (_interactable && _drag_point) UpdateRatio(RatioAt(e.Position));
    }

    public void OnDragEnd(PointerEvent e) => _drag_point = false;

    /// <summary>
    /// Playing the state anew at the ratio as its normalized time keeps the animation from running
    /// on.
    /// </summary>
    protected override void Update() => _animator?.Play(_state_hash, _layer_index, (float)_point_ratio);

    double RatioAt(Vec2 touch)
    {
        _bar!.ScreenToLocal(touch, _camera, out var local);
        // With a bar from -100 to 100, a touch at 50 gives 150 / 200 = 0.75. Touches beyond the
        // ends are clamped.
        var ratio = (local - _bar.Area.Min) / _bar.Area.Size;
        return Math.Clamp(_type switch { Types.Horizontal => ratio.X, Types.Vertical => ratio.Y, _ => 0 }, 0, 1);
    }
}
