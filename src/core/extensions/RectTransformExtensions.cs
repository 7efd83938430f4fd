/*
 * Sets or shifts the anchored position, size, scale and pivot of a RectNode, whole or by one axis.
 * The node's properties are assigned as whole vectors, so a one-axis method reads the present
 * value, swaps one component and writes the result back. The Translate methods all go through
 * GetTranslatedPosition, and the scale methods through the two-axis SetScale.
 */
using Zarvo.Engine;

namespace kx.engineextensions;

public static class RectTransformExtensions
{
    public static void SetAnchoredPositionX(this RectNode t, float x) => t.Anchored = t.Anchored with { X = x };
    public static void SetAnchoredPositionY(this RectNode t, float y) => t.Anchored = t.Anchored with { Y = y };
    public static void SetAnchoredPosition(this RectNode t, float x, float y) => t.Anchored = new(x, y);

    public static void TranslateX(this RectNode t, float x) => t.Translate(x, 0);
    public static void TranslateY(this RectNode t, float y) => t.Translate(0, y);
    public static void Translate(this RectNode t, float x, float y) => t.Anchored = t.GetTranslatedPosition(x, y);
    /// <summary>
    /// Only computes: the node stays where it is until Translate assigns the result.
    /// </summary>
    public static Vec2 GetTranslatedPosition(this RectNode t, float x, float y) => t.Anchored + new Vec2(x, y);

    public static void SetWidth(this RectNode t, float x) => t.Size = t.Size with { X = x };
    public static void SetHeight(this RectNode t, float y) => t.Size = t.Size with { Y = y };
    public static void SetSize(this RectNode t, float x, float y) => t.Size = new(x, y);

    // Depth is never scaled.
    public static void SetScaleX(this RectNode t, float x) => t.SetScale(x, t.Scale.Y);
    public static void SetScaleY(this RectNode t, float y) => t.SetScale(t.Scale.X, y);
    /// <summary>
    /// Z becomes 1 whatever it was: from a scale of (2, 3, 4), SetScaleX(5) leads to (5, 3, 1).
    /// </summary>
    public static void SetScale(this RectNode t, float x, float y) => t.Scale = new(x, y, 1);

    public static void SetPivotX(this RectNode t, float x) => t.Pivot = t.Pivot with { X = x };
    public static void SetPivotY(this RectNode t, float y) => t.Pivot = t.Pivot with { Y = y };
    public static void SetPivot(this RectNode t, float x, float y) => t.Pivot = new(x, y);
}
