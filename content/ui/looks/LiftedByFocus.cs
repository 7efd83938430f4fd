using Zarvo.Engine;

namespace Zarvo.Content;

/// <summary>Lifts its node a little while a mark is switched on.</summary>
public sealed class LiftedByFocus : Behaviour
{
    const float Lift = 12;

    public Image? Mark { get; set; }

    protected override void LateStep()
    {
        var node = (RectNode)Node;
        var target = Mark is { Enabled: true } ? Lift : 0;
        var way = target - node.Anchored.Y;
        if (way != 0) node.Anchored = node.Anchored with { Y = MathF.Abs(way) < 0.5f ? target : node.Anchored.Y + way * 0.45f };
    }
}
