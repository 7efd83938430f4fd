using kx.core.math;
using rna.tessarunvald.simulation;

namespace rna.tessarunvald.game;

/// <summary>The cup of a game.</summary>
public struct Cup
{
    public const short kVersion = 1;
    public const string kFormat = "INGAME-CUP";

    const double kLeastRadius = 0.01, kMostRadius = 100, kMostDistance = 10000;

    static readonly Snapshot<Cup> kSnapshot = new Snapshot<Cup>()
        .Add(0, (ref c) => ref c.appeared)
        .Add(1, (ref c) => ref c.valid_vacuumcup)
        .Add(2, (ref c) => ref c.valid_bigcup)
        .Add(3, (ref c) => ref c.radius)
        .Add(4, (ref c) => ref c.position)
        .Add(5, (ref c) => ref c.normal);

    public bool appeared, valid_vacuumcup, valid_bigcup;
    public double radius;
    // These two are written only when a snapshot is taken.
    public Vector3 position, normal;

    public readonly bool ToBinary(short version, out byte[] binary) => kSnapshot.ToBinary(kFormat, version, this, out binary);

    /// <summary>Refuses a cup that could not be placed, and then changes nothing.</summary>
    public static bool FromBinary(byte[]? binary, ref Cup cup)
    {
        var read = cup;
        if (!kSnapshot.FromBinary(kFormat, binary, ref read) || read.radius is < kLeastRadius or > kMostRadius) return false;
        if (read.appeared && (Scalar.Abs(read.normal.Length() - 1) > 0.001 || read.position.Length() > kMostDistance)) return false;
        cup = read;
        return true;
    }
}
