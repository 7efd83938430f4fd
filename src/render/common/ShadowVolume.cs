using Zarvo.Engine;

namespace com.tessarunvald.renderer;

/// <summary>The closed cylinder, 1 wide and 1 high, that hangs below the origin of a round stencil shadow. It is inside out.</summary>
public static class ShadowVolume
{
    const int kSides = 16;

    /// <summary>The paths of the materials that draw any stencil shadow, in the order of their passes.</summary>
    public static readonly string[] kPassMaterials = [.. Enumerable.Range(0, 3).Select(pass => $"Material/tessarunvald/stencil_shadow_pass{pass}")];

    public static readonly Vec3[] positions = MakePositions(kSides, radius: 0.5f, height: 1);
    public static readonly int[] triangles = MakeTriangles(kSides);

    /// <summary>The upper ring, then the lower one.</summary>
    public static Vec3[] MakePositions(int sides, float radius, float height) =>
    [
        .. from i in Enumerable.Range(0, 2 * sides)
           let angle = i % sides * MathF.Tau / sides
           select new Vec3(MathF.Cos(angle) * radius, -(i / sides) * height, MathF.Sin(angle) * radius),
    ];

    /// <summary>The wall, then both lids.</summary>
    public static int[] MakeTriangles(int sides) =>
    [
        .. Enumerable.Range(0, sides).SelectMany(k => Side(k, (k + 1) % sides, sides)),
        .. Enumerable.Range(0, sides - 2).SelectMany(m => new[] { 0, m + 1, m + 2, sides, sides + m + 2, sides + m + 1 }),
    ];

    static int[] Side(int k, int next, int sides) => [k, k + sides, next, next + sides, next, k + sides];
}
