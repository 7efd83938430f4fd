using com.tutorial;
using Zarvo.Engine;

namespace com;

/// <summary>Shows a gesture on an element of another canvas. It looks for the element until it exists, and then follows it.</summary>
public class Finger() : GuideWidget(FingerResourcePath)
{
    public const string FingerResourcePath = "ui/tutorial/finger/finger",
        FingerIconPath = "finger_position/finger_range/vector_slide/finger_slide/finger_icon",
        TapInMotion = "tap_in", TapOutMotion = "tap_out", RotationInMotion = "rotation_in", RotationOutMotion = "rotation_out",
        SlideInMotion = "slide_in", SlideOutMotion = "slide_out", SpinInMotion = "spin_tap_motion", SpinOutMotion = "spin_tap_motion_out";

    RectNode _fingerTransform = null!;
    Node _fingerPosition = null!, _fingerIcon = null!;
    Animator _animator = null!;
    /// <summary>The gesture that waits for its target; null while there is no search.</summary>
    (string canvasName, string targetName, string motion, float degree)? _request;
    /// <summary>What the finger follows.</summary>
    (Canvas canvas, Node node)? _target;

    /// <summary>The angles of the finger for a gesture. A tap on the right half of the screen is mirrored.</summary>
    /// <param name="x">The finger's distance to the right of the screen's middle.</param>
    public static Vec3 GetAngles(string motion, float degree, float x) => motion switch
    {
        TapInMotion => x > 0 ? new(0, 180, degree) : new(0, 0, -degree),
        SlideInMotion => new(0, 0, -90 - degree),
        _ => Vec3.Zero,
    };

    public bool TapIn(string canvasName, string targetName, float degree) => In(canvasName, targetName, TapInMotion, degree);
    /// <param name="degree">Clockwise from straight up.</param>
    public bool SlideIn(string canvasName, string targetName, float degree) => In(canvasName, targetName, SlideInMotion, degree);
    public bool RotationIn(string canvasName, string targetName) => In(canvasName, targetName, RotationInMotion, 0);
    public bool SpinIn(string canvasName, string targetName) => In(canvasName, targetName, SpinInMotion, 0);

    public bool TapOut() => Out(TapOutMotion);
    public bool SlideOut() => Out(SlideOutMotion);
    public bool RotationOut() => Out(RotationOutMotion);
    public bool SpinOut() => Out(SpinOutMotion);

    protected override bool FindParts() =>
        Find("", out _fingerTransform) && Find("", out _animator) && Find("finger_position", out _fingerPosition)
        && Find(FingerIconPath, out _fingerIcon);

    protected override void Step()
    {
        if (_request is var (canvasName, targetName, motion, degree) && Canvas.Find(canvasName) is { } canvas)
        {
            if (canvas.Node.Find(targetName) is { } node) Start(canvas, node, motion, degree);
            else TutorialLog.Fail("not found target object: " + targetName);
        }
        Follow();
    }

    bool In(string canvasName, string targetName, string motion, float degree)
    {
        if (IsInitialized())
        {
            _request = (canvasName, targetName, motion, degree);
            _target = null;
        }
        return IsInitialized();
    }

    bool Out(string motion)
    {
        _request = null;
        _target = null;
        if (IsInitialized()) _animator.Trigger(motion);
        return IsInitialized();
    }

    void Start(Canvas canvas, Node node, string motion, float degree)
    {
        _request = null;
        _target = (canvas, node);
        root.Active = true;
        Follow();
        _fingerPosition.WorldAngles = GetAngles(motion, degree, _fingerPosition.Position.X);
        // Only the way of a slide turns; the hand stays upright.
        if (motion == SlideInMotion) _fingerIcon.WorldAngles = Vec3.Zero;
        else _fingerIcon.Angles = Vec3.Zero;
        _animator.Trigger(motion);
    }

    void Follow()
    {
        if (_target is not var (canvas, node) || !node.Exists()) return;
        var onScreen = canvas.Viewer?.WorldToScreen(node.WorldPosition) ?? node.WorldPosition;
        _fingerTransform.ScreenToWorld(onScreen.Xy, root.Get<Canvas>().Viewer, out var position);
        _fingerPosition.WorldPosition = position;
    }
}
