namespace Zarvo.Engine;

/// <summary>Draws straight lines from point to point, in the units of its node. Corners are not rounded.</summary>
public sealed class Polyline : Widget
{
    Vec3[] points = [];
    float width = 1;

    public Vec3[] Points { get => points; set => Set(ref points, value); }
    public float Width { get => width; set => Set(ref width, value); }

    protected internal override void Build(List<UiVertex> triangles)
    {
        for (var i = 1; i < points.Length; i++)
        {
            Vec2 from = points[i - 1].Xy, to = points[i].Xy, along = (to - from).Normalized * (width / 2), left = new(-along.Y, along.X);
            AddQuad(triangles, Colour, from - left, from + left, to + left, to - left, default, default, default, default);
        }
    }
}
