using Zarvo.Engine;

namespace Zarvo.Content;

/// <summary>Builds a mesh out of painted surfaces. Normals are averaged between neighbouring triangles, so that round things look round.</summary>
sealed partial class Shaper
{
    readonly List<Vec3> points = [], normals = [];
    readonly List<Vec2> uvs = [];
    readonly List<Colour> colours = [];
    readonly List<int> triangles = [];

    /// <summary>
    /// Adds a surface between rows of equal length. It is visible from the side to which (along the row) × (to the next row) points. Its
    /// texture reaches from the first point to the last.
    /// </summary>
    public Shaper Rows(int rows, int length, Func<int, int, (Vec3 Point, Colour Colour)> at)
    {
        var first = points.Count;
        for (var row = 0; row < rows; row++)
            for (var i = 0; i < length; i++)
            {
                var (point, colour) = at(row, i);
                points.Add(Placed(point));
                normals.Add(default);
                uvs.Add(new(i / (length - 1f), row / (rows - 1f)));
                colours.Add(colour);
            }
        for (var row = 0; row + 1 < rows; row++)
            for (var i = 0; i + 1 < length; i++)
            {
                var a = first + row * length + i;
                Triangle(a, a + 1, a + length + 1);
                Triangle(a, a + length + 1, a + length);
            }
        return this;
    }

    /// <summary>
    /// Adds the surface that a line of radii and heights makes when it turns around the z axis. A line upwards makes a post, downwards a
    /// hole, inwards a lid. The same point twice makes a sharp edge.
    /// </summary>
    public Shaper Round(int around, params (float Radius, float Height, Colour Colour)[] line)
    {
        var start = 0;
        for (var end = 1; end <= line.Length; end++)
        {
            if (end < line.Length && (line[end].Radius, line[end].Height) != (line[end - 1].Radius, line[end - 1].Height)) continue;
            var part = line[start..end];
            var first = points.Count;
            Rows(part.Length, around + 1, (row, i) =>
            {
                // Balls roll against some of these surfaces, so the functions must give the same result on every machine.
                var angle = i % around * MathF.Tau / around;
                return (new(Elementary.Cos(angle) * part[row].Radius, Elementary.Sin(angle) * part[row].Radius, part[row].Height), part[row].Colour);
            });
            // The first and the last column are at the same place, so they share their normals.
            for (var row = 0; row < part.Length; row++)
            {
                int a = first + row * (around + 1), b = a + around;
                normals[a] = normals[b] = normals[a] + normals[b];
            }
            start = end;
        }
        return this;
    }

    /// <summary>Adds a stretched ball that is cut off flat at the lowest height.</summary>
    public Shaper Ball(Vec3 middle, Vec3 radii, int around, Func<Vec3, Vec3, Colour> paint, float lowest = float.MinValue) =>
        Rows(around / 2 + 1, around + 1, (row, i) =>
        {
            float turn = i * MathF.Tau / around, rise = (row * 2f / around - 0.5f) * MathF.PI;
            Vec3 normal = new(MathF.Cos(rise) * MathF.Sin(turn), MathF.Sin(rise), MathF.Cos(rise) * MathF.Cos(turn));
            var point = middle + normal * radii;
            point = point with { Y = MathF.Max(point.Y, lowest) };
            return (point, paint(point, normal));
        });

    public Mesh Build()
    {
        Mesh mesh = new()
        {
            Positions = points.ToArray(), Normals = normals.ConvertAll(normal => normal.Normalized).ToArray(),
            Colours = colours.ToArray(), Uvs = uvs.ToArray(),
        };
        mesh.SetIndices(0, triangles.ToArray());
        return mesh;
    }

    void Triangle(int a, int b, int c)
    {
        var normal = Vec3.Cross(points[b] - points[a], points[c] - points[a]);
        if (normal == Vec3.Zero) return;
        triangles.AddRange([a, b, c]);
        foreach (var index in (ReadOnlySpan<int>)[a, b, c]) normals[index] += normal;
    }
}
