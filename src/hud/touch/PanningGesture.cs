/*
 * Measures the movement of the fingers' common centre for its subclasses. They set _beganTime and
 * _prevCenter, ask IsWaitOver and then call Move, which fills the public deltas; adding these to
 * tot_translate_distance is left to them.
 */
using Zarvo.Engine;

namespace hid.touch;

/// <summary>What both pans share: they follow the centre of their fingers.</summary>
public abstract class PanningGesture : Gesture
{
    protected readonly float _distanceToRecognize;
    protected readonly int _minTouchCount, _maxTouchCount;
    protected float _startTime;
    protected double _beganTime;
    /// <summary>
    /// Must be set again when a finger joins or leaves: with fingers at x 100 and 300 the centre is
    /// 200, and it jumps to 100 when the second lifts.
    /// </summary>
    protected Vec2 _prevCenter;

    protected PanningGesture(float distanceToRecognize, int minTouchCount, int maxTouchCount, float startTime)
    {
        Morsk.Assert(distanceToRecognize >= 0 && minTouchCount >= 0 && maxTouchCount >= minTouchCount, "Invalid variables");
        _distanceToRecognize = distanceToRecognize;
        _minTouchCount = minTouchCount;
        _maxTouchCount = maxTouchCount;
        _startTime = startTime;
    }

    /// <summary>The centre before the latest movement, in pixels.</summary>
    public Vec2 start_position { get; protected set; }
    /// <summary>The latest movement, in pixels.</summary>
    public Vec2 delta_translation { get; protected set; }
    /// <summary>The way travelled, in centimetres.</summary>
    public float tot_translate_distance { get; protected set; }
    public float delta_translate_distance { get; protected set; }

    protected bool IsWaitOver => Now >= _beganTime + _startTime;

    protected Vec2 Center
    {
        get
        {
            var sum = Vec2.Zero;
            foreach (var touch in tracking) sum += touch.position;
            return tracking.Count == 0 ? sum : sum / tracking.Count;
        }
    }

    /// <summary>
    /// The deltas are taken before _prevCenter moves on, so a second call in the same frame yields
    /// a movement of 0.
    /// </summary>
    protected void Move()
    {
        var center = Center;
        delta_translate_distance = Centimeters(_prevCenter, center);
        delta_translation = center - _prevCenter;
        start_position = _prevCenter;
        _prevCenter = center;
    }
}
