/*
 * The chained setters only store delegates, which the start runs together, so a setter called
 * after that changes nothing.
 */
using Zarvo.Engine;

/// <summary>Sets margins, scale and depth of its rectangle once, when it starts, and then removes itself.</summary>
public class RectTransformInitializer : Behaviour
{
    Action<RectNode>? _setScale, _setAnchor, _setPositionZ;

    public RectTransformInitializer SetAnchor(float left, float top, float right, float bottom)
    {
        _setAnchor = rect =>
        {
            // Margins count inwards, hence the negated upper corner: 10, 20, 30, 40 gives (10, 40)
            // and (-30, -20).
            rect.OffsetMin = new(left, bottom);
            rect.OffsetMax = new(-right, -top);
        };
        return this;
    }

    public RectTransformInitializer SetScale(Vec3 scale)
    {
        _setScale = rect => rect.Scale = scale;
        return this;
    }

    public RectTransformInitializer SetLocalPositionZ(float z)
    {
        _setPositionZ = rect => rect.Position = rect.Position with { Z = z };
        return this;
    }

    protected override void OnStarted()
    {
        // Unset delegates drop out of the sum, which is null when none was set.
        if (Node is RectNode rect) (_setScale + _setAnchor + _setPositionZ)?.Invoke(rect);
        Destroy();
    }
}
