using Zarvo.Engine;

namespace Zarvo.Content;

/// <summary>
/// A sea that ends in waterfalls: two on each side, "fall1" to "fall8", each with its "splash". The game enlarges one unit to
/// the distance between the middles of opposite stands. The sea reaches so far that no aim shows its edge.
/// </summary>
static class Waterfall
{
    const float Half = 4, Depth = 0.24f, Lip = 0.012f;

    public static void Add() => Assets.Add("model/tessarunvald/sea_water_fall", () =>
    {
        var root = new Node().WithChildren(Part("sea1", "waterhazard", Rows(1, 1, (u, v) => new((2 * v - 1) * Half, 0, (2 * u - 1) * Half))));
        for (var i = 0; i < 8; i++)
        {
            // Each fall is half as wide as a side, and begins or ends in its middle.
            var side = Quaternion.Euler(0, i / 2 * 90, 0);
            // A little longer than the side, so that the corners are closed.
            float Along(float u) => i % 2 == 0 ? (Half + Lip) * (1 - u) : (Half + Lip) * -u;
            root.WithChildren(
                Part($"fall{i + 1}", "waterfall", Rows(4, 12, (u, v) =>
                {
                    // First over a rounded edge, then straight down.
                    var turn = MathF.Min(v * 6, 1) * MathF.PI / 2;
                    var height = Lip * (MathF.Cos(turn) - 1) - MathF.Max(0, v - 1 / 6f) * 1.2f * Depth;
                    return side * new Vec3(Along(u), height, -Half - Lip * MathF.Sin(turn));
                })),
                Part($"splash{i + 1}", "watersplash", Rows(4, 1, (u, v) =>
                    side * new Vec3(Along(u), -Depth + 0.012f - v * 0.03f, -Half - Lip * 0.5f - v * 0.075f))));
        }
        return new Template(root);
    });

    static Node Part(string name, string material, Mesh mesh) =>
        new Node(name).With(new MeshDrawer { Mesh = mesh, Material = Assets.LoadNow<Material>("Material/tessarunvald/fix/" + material) });

    static Mesh Rows(int columns, int rows, Func<float, float, Vec3> at) =>
        new Shaper().Rows(rows + 1, columns + 1, (row, column) => (at(column / (float)columns, row / (float)rows), Colour.White)).Build();
}
