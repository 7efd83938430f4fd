using Zarvo.Engine;

namespace kx.frontend.gui;

/// <summary>Lets a function decide which points of the screen hit the widget on its node.</summary>
public class CanvasRaycastFilterBase : Behaviour, IHitFilter
{
    public Func<Vec2, Camera?, bool>? is_raycast_;

    public bool IsRaycastLocationValid(Vec2 sp, Camera? eventCamera) => is_raycast_?.Invoke(sp, eventCamera) ?? true;

    bool IHitFilter.Hits(Vec2 screenPoint, Camera? camera) => IsRaycastLocationValid(screenPoint, camera);

    protected override void OnDestroyed() => is_raycast_ = null;
}
