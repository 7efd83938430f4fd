using hid.touch;
using Zarvo.Engine;

namespace com.outgame.single.areaselect;

/// <summary>
/// Moves and zooms the world map: it follows a drag, coasts, springs back from beyond its edges, and travels to a given point.
/// The content needs its anchor and pivot in the middle. Distances are units of the viewport.
/// </summary>
public class ScrollView : Component
{
    const float kMinScale = 0.5f, kMaxScale = 1.3f, kRubberStiffness = 0.55f, kRestingSpeed = 1, kSpeedFollowRate = 10;
    /// <summary>Smoothing time of the return from beyond an edge, in seconds.</summary>
    const float _elasticity = 0.1f;
    /// <summary>The part of the speed that is left after coasting for a second.</summary>
    const float _deceleration_rate = 0.335f;

    readonly Tween _tween = new();
    Action<float>? _on_changed_scale;
    RectNode? _content, _viewport;
    Camera? _camera;
    hid.touch.Manager? _touch_manager;
    bool _is_enabled;
    ControlMode _mode = ControlMode.None;
    Vec2 _pointer_delta_position, _content_start_position, _prev_position, _velocity;

    public enum ControlMode { AutoDragging, Dragging, Pinching, None }

    /// <summary>The map takes touches also through the widgets above it, but not through a popup.</summary>
    bool CanBeMoved => _is_enabled && !kernel.Popup.HasOpenPopup;

    /// <summary>Names what the map consists of. Only the first complete call counts.</summary>
    public void Initialize(RectNode? viewport, RectNode? content, Camera? camera)
    {
        if (_content != null || viewport == null || content == null || camera == null) return;
        _viewport = viewport;
        _content = content;
        _camera = camera;
        _is_enabled = true;
    }

    /// <summary>Lets fingers move the map from now on.</summary>
    public void InitializeTouchManager()
    {
        var pan = new GesturePan();
        var pinch = new GesturePinch();
        pan.BeganEvent += OnBeganPan;
        pan.RecognizingEvent += OnRecognizingPan;
        pan.EndedEvent += _ => EndGesture(ControlMode.Dragging);
        pinch.RecognizingEvent += OnRecognizingPinch;
        pinch.EndedEvent += _ => EndGesture(ControlMode.Pinching);

        _touch_manager = new();
        _touch_manager.Init(2);
        _touch_manager.SetGUIOver(false);
        _touch_manager.AddGesture(pinch);
        _touch_manager.AddGesture(pan);
    }

    /// <summary>A disabled map ignores fingers, but still settles and travels.</summary>
    public bool SetEnable(bool enabled)
    {
        _is_enabled = enabled;
        return true;
    }

    public void SetPosition(Vec2 position) => _content?.Anchored = position;
    public Vec2 GetPosition() => _content?.Anchored ?? Vec2.Zero;
    public float GetScale() => _content?.Scale.X ?? 0;
    public void SetOnChangedScaleEventListener(Action<float>? listener) => _on_changed_scale = listener;
    public bool IsControllingMap() => _mode != ControlMode.None;

    /// <summary>Travels as near to a position as the edges allow. A move that is running is not cancelled.</summary>
    public void MoveToLocalPosition(Vec2 localPosition, float duration, Action? onCompleted)
    {
        if (_content == null)
        {
            onCompleted?.Invoke();
            return;
        }
        _mode = ControlMode.AutoDragging;
        var start = GetPosition();
        var target = localPosition + CalculateOffset(localPosition);
        _tween.Start01(duration, t => SetPosition(Vec2.Lerp(start, target, 1 - MathF.Pow(1 - t, 4))), () =>
        {
            _mode = ControlMode.None;
            _velocity = Vec2.Zero;
            onCompleted?.Invoke();
        });
    }

    /// <summary>Brings a point of the map to the middle of the screen.</summary>
    public void MoveToWorldPosition(Vec3 worldPosition, float duration, Action? onCompleted)
    {
        if (_content != null) MoveToLocalPosition(-_content.PointFromWorld(worldPosition).Xy * GetScale(), duration, onCompleted);
    }

    protected override bool AfterLoad()
    {
        _tween.UpdateCOM();
        return true;
    }

    protected override void Process()
    {
        if (_content == null) return;
        _tween.Update();
        _touch_manager?.Process();
    }

    protected override void LateProcess()
    {
        if (_content == null) return;
        var position = GetPosition();
        if (_mode == ControlMode.Dragging)
            _velocity = Vec2.Lerp(_velocity, (position - _prev_position) / Time.Step, MathF.Min(1, Time.Step * kSpeedFollowRate));
        else if (_mode != ControlMode.AutoDragging)
        {
            var offset = CalculateOffset(position);
            var (x, speedX) = Settle(position.X, offset.X, _velocity.X);
            var (y, speedY) = Settle(position.Y, offset.Y, _velocity.Y);
            _velocity = new(speedX, speedY);
            SetPosition(new(x, y));
        }
        _prev_position = GetPosition();
    }

    protected override void Term()
    {
        _tween.Shutdown();
        _touch_manager?.RemAllGesture();
        _touch_manager?.Term();
        _content = null;
        _touch_manager = null;
    }

    void OnBeganPan(GesturePan pan)
    {
        if (!CanBeMoved || _mode != ControlMode.None) return;
        _mode = ControlMode.Dragging;
        _pointer_delta_position = Vec2.Zero;
        _content_start_position = GetPosition();
    }

    void OnRecognizingPan(GesturePan pan)
    {
        if (!_is_enabled || _mode != ControlMode.Dragging || _viewport == null) return;
        _viewport.ScreenToLocal(pan.start_position, _camera, out var from);
        _viewport.ScreenToLocal(pan.start_position + pan.delta_translation, _camera, out var to);
        _pointer_delta_position += to - from;

        var position = _content_start_position + _pointer_delta_position;
        var offset = CalculateOffset(position);
        var view = _viewport.Area.Size;
        SetPosition(position + offset - new Vec2(RubberDelta(offset.X, view.X), RubberDelta(offset.Y, view.Y)));
    }

    void OnRecognizingPinch(GesturePinch pinch)
    {
        if (!CanBeMoved || _content == null || _viewport == null) return;
        _mode = ControlMode.Pinching;
        var before = GetScale();
        var scale = Math.Clamp(before * (1 + pinch.delta_scale), kMinScale, kMaxScale);
        _content.Scale = Vec3.One * scale;
        // What lies between the fingers stays there.
        _viewport.ScreenToLocal(pinch.middle, _camera, out var held);
        held -= _viewport.Area.Centre;
        SetPosition(held + (GetPosition() - held) * (scale / before));
        _on_changed_scale?.Invoke(scale);
    }

    // Done even when the map was disabled meanwhile: one that stayed in this mode would ignore all taps.
    void EndGesture(ControlMode mode)
    {
        if (_mode == mode) _mode = ControlMode.None;
    }

    /// <summary>The way from a position to the nearest at which the map covers the view. A map smaller than the view is centred.</summary>
    Vec2 CalculateOffset(Vec2 position)
    {
        var room = Vec2.Max(Vec2.Zero, _content!.Area.Size * GetScale() - _viewport!.Area.Size) / 2;
        return Vec2.Max(-room, Vec2.Min(room, position)) - position;
    }

    /// <summary>One step along one axis while no finger holds the map.</summary>
    (float Position, float Speed) Settle(float position, float offset, float speed)
    {
        if (offset != 0) return SmoothDamp(position, position + offset, speed);
        speed = _mode == ControlMode.None ? speed * MathF.Pow(_deceleration_rate, Time.Step) : 0;
        return MathF.Abs(speed) < kRestingSpeed ? (position, 0) : (position + speed * Time.Step, speed);
    }

    /// <summary>How far the map follows a finger that is so far beyond an edge; never further than the view is large.</summary>
    static float RubberDelta(float over, float viewSize) =>
        MathF.Sign(over) * (1 - 1 / (MathF.Abs(over) * kRubberStiffness / viewSize + 1)) * viewSize;

    /// <summary>One step of a critically damped spring, which never passes its goal.</summary>
    static (float Position, float Speed) SmoothDamp(float current, float goal, float speed)
    {
        const float omega = 2 / _elasticity, x = omega * Time.Step, decay = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
        var distance = current - goal;
        var change = (speed + omega * distance) * Time.Step;
        var rest = (distance + change) * decay;
        return rest * distance < 0 ? (goal, 0) : (goal + rest, (speed - omega * change) * decay);
    }
}
