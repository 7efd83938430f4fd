using Zarvo.Engine;

namespace Zarvo.Content;

/// <summary>Gives the fill of a progress bar another sprite when the bar is full, and keeps a short fill round.</summary>
public sealed class ProgressLook : Behaviour
{
    public Sprite? Full { get; set; }

    protected override void LateStep()
    {
        var slider = Get<Slider>();
        var fill = slider.Fill!;
        var bar = ((RectNode)Node).Area;
        fill.Get<Image>().Override = slider.Normalized >= 1 ? Full : null;
        var missing = slider.Normalized > 0 ? MathF.Max(0, bar.Height - slider.Normalized * bar.Width) : 0;
        if (fill.OffsetMax.X != missing) fill.OffsetMax = new(missing, 0);
    }
}
