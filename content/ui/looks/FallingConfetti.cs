using Zarvo.Engine;

namespace Zarvo.Content;

/// <summary>Lets the children of its node flutter down through it, again and again.</summary>
public sealed class FallingConfetti : Behaviour
{
    float time;

    protected override void LateStep()
    {
        time += Time.Step;
        var area = ((RectNode)Node).Area;
        for (var i = 0; i < Node.Children.Count; i++)
        {
            // Multiples of irrational numbers spread the pieces evenly without random numbers.
            var piece = (RectNode)Node.Children[i];
            var across = i * 0.618f % 1;
            var down = i * 0.414f % 1;
            var pace = 0.7f + i * 0.732f % 1;
            var fall = (down + time * pace * 0.12f) % 1;
            piece.Anchored = new((across - 0.5f) * area.Width + 18 * MathF.Sin(time * pace * 2 + i), (0.5f - fall) * area.Height);
            piece.Angles = new(0, 0, i * 47 + time * pace * 110);
            piece.Scale = new(1, 0.65f + 0.35f * MathF.Sin(time * pace * 6 + i), 1);
        }
    }
}
