using Zarvo.Engine;

/// <summary>Scales the children of a canvas by the ratio of its design width to its design height, or gives them their own scale back.</summary>
public class SameSizeUI : Behaviour
{
    (RectNode Child, Vec3 Scale)[]? origin_scale_list_;

    public float rate { get; private set; }
    public Canvas? canvas_scaler => TryGet<Canvas>(out var canvas) ? canvas : null;

    /// <summary>Works only on a canvas that follows the width or the height of the screen.</summary>
    public void UpdateScale(bool is_scale)
    {
        if (canvas_scaler is not { Scaling: CanvasScale.Match, Reference: var design }) return;
        rate = is_scale ? design.X / design.Y : 1;
        origin_scale_list_ ??= [.. Node.Children.OfType<RectNode>().Select(child => (child, child.Scale))];
        foreach (var (child, scale) in origin_scale_list_) child.Scale = is_scale ? new(scale.X * rate, scale.Y * rate, 1) : scale;
    }
}
