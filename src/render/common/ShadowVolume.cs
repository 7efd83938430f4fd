using Zarvo.Engine;

namespace com.tessarunvald.renderer;

/// <summary>The closed cylinder, 1 wide and 1 high, that hangs below the origin of a round stencil shadow. It is inside out.</summary>
public static class ShadowVolume
{
    const int kSides = 16;

    /// <summary>The paths of the materials that draw any stencil shadow, in the order of their passes.</summary>
    public static readonly string[] kPassMaterials = [.. Enumerable.Range(0, 3).Select(pass => $"Material/tessarunvald/stencil_shadow_pass{pass}")];

    public static readonly Vec3[] positions =
        [.. Enumerable.Range(0, 2 * kSides).Select(i => new Vec3(MathF.Cos(Angle(i)) / 2, -(i / kSides), MathF.Sin(Angle(i)) / 2))];

    public static readonly int[] triangles =
    [
        .. Enumerable.Range(0, kSides).SelectMany(k => Side(k, (k + 1) % kSides)),
        .. Enumerable.Range(0, kSides - 2).SelectMany(m => new[] { 0, m + 1, m + 2, kSides, kSides + m + 2, kSides + m + 1 }),
    ];

    static float Angle(int i) => i % kSides * MathF.Tau / kSides;
    static int[] Side(int k, int next) => [k, k + kSides, next, next + kSides, next, k + kSides];
}
