using com.gui;
using kx.core;
using Zarvo.Engine;

namespace com.hud;

/// <summary>Draws the anchors of its rectangle towards the middle of the screen by as much as the safe area is smaller than the screen.</summary>
public class SafeAreaCoordinateTransformer : Behaviour
{
    static readonly Vec2 kOffset = new(0.5f, 0.5f);

    RectNode? _transform;
    Vec2 _originalAnchorMin, _originalAnchorMax;

    /// <summary>Sets the anchors for a safe area of this size, in pixels.</summary>
    public void Fit(Vec2 safeSize)
    {
        var share = safeSize / new Vec2(Screen.Width, Screen.Height);
        _transform?.AnchorMin = (_originalAnchorMin - kOffset) * share + kOffset;
        _transform?.AnchorMax = (_originalAnchorMax - kOffset) * share + kOffset;
    }

    protected override void OnEnabled()
    {
        if (_transform == null)
        {
            if (!TryGet(out _transform))
            {
                UiLog.Error("recttransform not found");
                return;
            }
            _originalAnchorMin = _transform.AnchorMin;
            _originalAnchorMax = _transform.AnchorMax;
        }
        Display.UpdateScreenOrientationEvent += OnUpdateScreenOrientation;
        Calculate();
    }

    protected override void OnDisabled()
    {
        Display.UpdateScreenOrientationEvent -= OnUpdateScreenOrientation;
        _transform?.AnchorMin = _originalAnchorMin;
        _transform?.AnchorMax = _originalAnchorMax;
    }

    void OnUpdateScreenOrientation(ScreenOrientation previous, ScreenOrientation current) => Calculate();

    void Calculate()
    {
        if (Display.GetScreenSafeArea(out var safe)) Fit(safe.Size);
        else UiLog.Error("failed to get safearea");
    }
}
