using Zarvo.Engine;

namespace Zarvo.Content;

/// <summary>Closed flat outlines around zero, for <see cref="Shaper.Slab"/>. Those that have a direction point along y.</summary>
static class Contour
{
    /// <summary>An outline from pairs of coordinates.</summary>
    public static Vec2[] Of(params float[] xy) => [.. xy.Chunk(2).Select(pair => new Vec2(pair[0], pair[1]))];

    /// <summary>An outline from the radius at each angle. Angles are in radians, starting at y.</summary>
    public static Vec2[] Polar(int count, Func<float, float> radius) =>
        [.. Enumerable.Range(0, count).Select(i => i * MathF.Tau / count).Select(turn => new Vec2(MathF.Sin(turn), MathF.Cos(turn)) * radius(turn))];

    public static Vec2[] Circle(float radius, int count = 20) => Polar(count, _ => radius);

    public static Vec2[] Star(float radius, int points = 5, float inner = 0.52f) =>
        Polar(points * 2, turn => MathF.Cos(turn * points) > 0 ? radius : radius * inner);

    public static Vec2[] Gear(float radius, int teeth) => Polar(teeth * 4, turn => MathF.Sin(turn * teeth + 0.7f) > 0 ? radius : radius * 0.78f);

    /// <summary>A square with round corners and a wavy edge, for sand and water.</summary>
    public static Vec2[] Blob(float radius, float waves) => Polar(40, turn =>
        radius * (1 + waves * MathF.Sin(turn * 5 + 1) + waves * 0.6f * MathF.Sin(turn * 3))
        / MathF.Pow(MathF.Pow(MathF.Abs(MathF.Sin(turn)), 4) + MathF.Pow(MathF.Abs(MathF.Cos(turn)), 4), 0.25f));

    public static Vec2[] Heart(float radius) =>
    [
        .. Enumerable.Range(0, 24).Select(i => (i + 0.5f) * MathF.Tau / 24).Select(t => radius / 16 * new Vec2(
            16 * MathF.Sin(t) * MathF.Pow(MathF.Abs(MathF.Sin(t)), 1.3f), 2 + 13 * MathF.Cos(t) - 5 * MathF.Cos(2 * t) - 2 * MathF.Cos(3 * t))),
    ];

    public static Vec2[] Rounded(float width, float depth, float round, int steps = 4) =>
    [
        .. from corner in Enumerable.Range(0, 4)
           from step in Enumerable.Range(0, steps + 1)
           let turn = (corner + (float)step / steps) * MathF.PI / 2
           select new Vec2(
               (corner < 2 ? 1 : -1) * (width / 2 - round) + MathF.Sin(turn) * round,
               (corner is 0 or 3 ? 1 : -1) * (depth / 2 - round) + MathF.Cos(turn) * round),
    ];

    public static Vec2[] Chevron(float width, float thickness)
    {
        float x = width / 2, y = width * 0.17f, t = thickness / 2;
        return Of(0, y + t, x, t - y, x, -t - y, 0, y - t, -x, -t - y, -x, t - y);
    }

    public static Vec2[] Arrow(float width, float length)
    {
        float x = width / 2, y = length / 2, neck = y - width * 0.62f;
        return Of(0, y, x, neck, x * 0.42f, neck, x * 0.42f, -y, -x * 0.42f, -y, -x * 0.42f, neck, -x, neck);
    }

    /// <summary>A band along a path. Path and width are functions from 0 to 1.</summary>
    public static Vec2[] Band(Func<float, Vec2> path, Func<float, float> width, int steps = 14)
    {
        var along = Enumerable.Range(0, steps + 1).Select(step => (float)step / steps).ToArray();
        return [.. along.Select(t => Edge(t, 1)), .. Enumerable.Reverse(along).Select(t => Edge(t, -1))];

        Vec2 Edge(float t, int side) => path(t) + Outward(path(t + 0.01f) - path(t - 0.01f)) * (side * width(t) / 2);
    }

    /// <summary>One arm of a spiral, from the middle outwards.</summary>
    public static Vec2[] Spiral(float radius, float turns, float width) => Band(
        t => new Vec2(MathF.Sin(t * turns * MathF.Tau), MathF.Cos(t * turns * MathF.Tau)) * (radius * (0.15f + 0.85f * t)),
        t => width * (0.12f + MathF.Sin(MathF.PI * t * t)), 18);

    /// <summary>Twice the area of an outline. It is negative when the corners run from y towards x.</summary>
    public static float Area(Vec2[] corners) => corners.Select((corner, i) => Cross(corner, corners[(i + 1) % corners.Length])).Sum();

    /// <summary>Moves every side inwards. The <see cref="Area"/> of the outline must be negative.</summary>
    public static Vec2[] Inset(Vec2[] corners, float by) =>
    [
        .. corners.Select((corner, i) =>
        {
            Vec2 before = Outward(corner - corners[(i + corners.Length - 1) % corners.Length]),
                after = Outward(corners[(i + 1) % corners.Length] - corner);
            return corner - (before + after) * (by / MathF.Max(1 + before.X * after.X + before.Y * after.Y, 0.5f));
        }),
    ];

    /// <summary>Splits an outline into triangles by cutting off one corner after the other. With y used as z, they face up.</summary>
    public static IEnumerable<(int, int, int)> Triangles(Vec2[] corners)
    {
        var left = Enumerable.Range(0, corners.Length).ToList();
        if (Area(corners) > 0) left.Reverse();
        while (left.Count > 2)
        {
            var ear = Enumerable.Range(0, left.Count).FirstOrDefault(IsEar);
            yield return Around(ear);
            left.RemoveAt(ear);
        }

        (int, int, int) Around(int i) => (left[(i + left.Count - 1) % left.Count], left[i], left[(i + 1) % left.Count]);

        bool IsEar(int i)
        {
            var (a, b, c) = Around(i);
            return IsRightOf(a, b, c) && !left.Exists(other => IsRightOf(a, b, other) && IsRightOf(b, c, other) && IsRightOf(c, a, other));
        }

        bool IsRightOf(int from, int to, int point) => Cross(corners[to] - corners[from], corners[point] - corners[from]) < -1e-9f;
    }

    static float Cross(Vec2 a, Vec2 b) => a.X * b.Y - a.Y * b.X;
    static Vec2 Outward(Vec2 along) => new Vec2(-along.Y, along.X) * (1 / MathF.Max(along.Length, 1e-6f));
}
