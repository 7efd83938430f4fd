using kx.core.math;

namespace rna.tessarunvald.simulation;

/// <summary>The wind that blows. Each step it adds power × ratio × time to a flying ball, up to its own speed.</summary>
public struct Wind
{
    public const short kVersion = 1;
    public const string kFormat = "INGAME-WIND";
    public const int kInvalidId = -1;

    static readonly Snapshot<Wind> kSnapshot = new Snapshot<Wind>()
        .Add(0, (ref w) => ref w.direction)
        .Add(1, (ref w) => ref w.power)
        .Add(2, (ref w) => ref w.ratio)
        .Add(3, (ref w) => ref w.max_power);

    public Vector3 direction;
    public double power, ratio, max_power;

    public readonly bool ToBinary(short version, out byte[] binary) => kSnapshot.ToBinary(kFormat, version, this, out binary);
    public static bool FromBinary(byte[]? binary, ref Wind wind) => kSnapshot.FromBinary(kFormat, binary, ref wind);
}
