/*
 * Holds one scroll position and changes it in two ways: directly while a finger drags, and by a
 * tween when a drag ends or an arrow is used. _phase decides which of the two may write, and
 * ScrollTo starts only from None. A movement is reported as one began call, any number of position
 * calls, then the index and the ended call. Initialize must come before any scrolling, since the
 * limits and the viewport are set there.
 */
using hid.touch;
using Zarvo.Engine;

namespace com.outgame.charaselect;

/// <summary>Turns drags and arrow steps into the position of the character carousel, which is measured in slots.</summary>
public sealed class CharaScrollInputManager : Component
{
    const float kSnapSeconds = 0.4f, kStepSeconds = 0.6f, kRubberBand = 0.9f;

    readonly hid.touch.Manager _touchManager = new();
    readonly Tween _tween = new();
    Action<float>? _onChangedPosition;
    Action<int>? _onChangedIndex;
    Action? _onBeganScroll, _onEndedScroll;
    int _maxIndex, _maxVisibleCount, _currentIndex;
    float _currentScrollPosition, _contentStartPosition, _deltaPosition;
    bool _nowMoving;
    RectNode? _viewport;
    Camera? _camera;
    ControlPhase _phase = ControlPhase.None;

    public enum ControlPhase { AutoScrolling, Scrolling, None }

    int Count => _maxIndex + 1;

    /// <param name="maxVisibleCount">A drag across the viewport moves one slot less than this.</param>
    public void Initialize(RectNode viewport, Camera? camera, int maxCount, int maxVisibleCount, int initialDisplayIndex)
    {
        _viewport = viewport;
        _camera = camera;
        _maxIndex = maxCount - 1;
        _maxVisibleCount = maxVisibleCount;
        // No callback is invoked here, so the caller has to display the initial slot itself.
        _currentScrollPosition = _currentIndex = initialDisplayIndex;
        GesturePan pan = new();
        pan.BeganEvent += OnBeganPan;
        pan.RecognizingEvent += OnRecognizingPan;
        pan.EndedEvent += OnEndedPan;
        _touchManager.Init(2);
        _touchManager.AddGesture(pan);
    }

    public void OnChangedScrollPosition(Action<float>? callback) => _onChangedPosition = callback;
    /// <summary>The callback gets the slot at which the carousel has come to rest.</summary>
    public void OnChangedDisplayIndex(Action<int>? callback) => _onChangedIndex = callback;
    public void OnBeganScroll(Action? callback) => _onBeganScroll = callback;
    public void OnEndedScroll(Action? callback) => _onEndedScroll = callback;

    // Ignored while the carousel moves.
    public void ScrollToNextIndex() => ScrollTo(_currentIndex + 1, kStepSeconds);
    public void ScrollToPrevIndex() => ScrollTo(_currentIndex - 1, kStepSeconds);

    protected override void Process()
    {
        _tween.UpdateCOM();
        _touchManager.Process();
    }

    protected override void Term()
    {
        _tween.Shutdown();
        _touchManager.Term();
    }

    void OnBeganPan(GesturePan pan)
    {
        // A drag that begins during a glide is ignored to its end, because the other pan handlers
        // act only in the Scrolling phase.
        if (_phase != ControlPhase.None) return;
        _phase = ControlPhase.Scrolling;
        _contentStartPosition = _currentScrollPosition;
        _deltaPosition = 0;
        BeginMoving();
    }

    void OnRecognizingPan(GesturePan pan)
    {
        // The movement is the difference of two points, so it does not matter where in the window the viewport lies.
        if (_phase != ControlPhase.Scrolling || !_viewport!.ScreenToLocal(Vec2.Zero, _camera, out var from) ||
            !_viewport.ScreenToLocal(pan.delta_translation, _camera, out var to)) return;
        // Each event adds its own movement. With a viewport 400 wide and four visible slots, a
        // drag of 100 to the left adds 100 / 400 * 3 = 0.75 slots.
        _deltaPosition -= (to.X - from.X) / _viewport.Area.Width * (_maxVisibleCount - 1);
        var wanted = _contentStartPosition + _deltaPosition;
        var inside = Math.Clamp(wanted, 0, _maxIndex);
        var beyond = wanted - inside;
        // Beyond an end the position lags behind the finger and never gets a full _maxIndex away.
        // With _maxIndex 10, one slot beyond gives (1 - 1 / 1.09) * 10, about 0.83. A single slot
        // would divide by zero, so it does not stretch.
        var stretch = _maxIndex == 0 ? 0 : (1 - 1 / (MathF.Abs(beyond) * kRubberBand / _maxIndex + 1)) * _maxIndex;
        UpdateScrollPosition(inside + MathF.CopySign(stretch, beyond));
    }

    void OnEndedPan(GesturePan pan)
    {
        if (_phase != ControlPhase.Scrolling) return;
        // ScrollTo refuses to start in any other phase, so this has to come first.
        _phase = ControlPhase.None;
        // A stretched position can round to a slot past the end: with _maxIndex 10, 10.83 becomes
        // 11 and the glide ends at slot 0, while 10.3 springs back to 10.
        ScrollTo((int)MathF.Round(_currentScrollPosition), kSnapSeconds);
    }

    /// <param name="index">May lie beyond either end: the carousel is a ring, and glides across its seam.</param>
    void ScrollTo(int index, float duration)
    {
        if (_phase != ControlPhase.None) return;
        _phase = ControlPhase.AutoScrolling;
        var from = _currentScrollPosition;
        _tween.Start01(duration, t => UpdateScrollPosition(float.Lerp(from, index, 1 - MathF.Pow(1 - t, 4))), () =>
        {
            // The remainder is negative for a negative index, hence the second addition: with five
            // slots, -1 gives 4 and 5 gives 0. The position jumps by a whole turn here without a
            // position callback, so the receiver of the index must place the content anew.
            _currentScrollPosition = _currentIndex = (index % Count + Count) % Count;
            // The state is reset before the callbacks, so that they can start the next movement.
            _phase = ControlPhase.None;
            _nowMoving = false;
            _onChangedIndex?.Invoke(_currentIndex);
            _onEndedScroll?.Invoke();
        });
    }

    void UpdateScrollPosition(float position)
    {
        _currentScrollPosition = position;
        BeginMoving();
        _onChangedPosition?.Invoke(position);
    }

    void BeginMoving()
    {
        // A drag and the glide that follows it count as one movement, because only the end of the
        // glide clears the flag.
        if (_nowMoving) return;
        _nowMoving = true;
        _onBeganScroll?.Invoke();
    }
}
