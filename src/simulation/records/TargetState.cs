/*
 * Holds the state of one target and the target counts of the course, each with a table that says
 * what goes into its snapshot. Of a Target only the state flags are saved; of Targets, all four
 * counts. Reading a Target therefore leaves its other fields, such as the position, as the caller
 * had them.
 */
using dna.tessarunvald.level;
using kx.core.math;

namespace rna.tessarunvald.simulation;

/// <summary>A target on the course, with what has become of it.</summary>
public struct Target
{
    public const short kVersion = 1;
    public const string kFormat = "INGAME-TARGET";
    public const int kInvalidId = -1;

    /// <summary>
    /// Flags combine by bits: Idle with Cup is 2 + 16 = 18, saved as one 32-bit integer. Changing a
    /// value changes the meaning of saved snapshots.
    /// </summary>
    [Flags]
    public enum States
    {
        Unknown = 0, Appearance = 1, Idle = 2, Catcing = 4, Caught = 8, Cup = 16, HasTerritory = 32, Omit = 64, PreOccupied = 128,
    }

    static readonly Snapshot<Target> kSnapshot = new Snapshot<Target>().Add(0, (ref t) => ref t.state);

    public bool use;
    public int tile_point_index;
    public States state;
    public Vector3 position;
    public rna.ingame.database.gimmick.Target? rna_target;
    /// <summary>How many territories it counts for: 1, or 0 for a target without one.</summary>
    public int catcing_volume;
    public TargetAttributes attribute;

    public readonly bool ToBinary(short version, out byte[] binary) => kSnapshot.ToBinary(kFormat, version, this, out binary);
    public static bool FromBinary(byte[]? binary, ref Target target) => kSnapshot.FromBinary(kFormat, binary, ref target);
}

public struct Targets
{
    public const short kVersion = 1;
    public const string kFormat = "INGAME-TARGETS";

    /// <summary>
    /// All four values are ints, so swapping two tags would load older snapshots into the wrong
    /// counts without an error.
    /// </summary>
    static readonly Snapshot<Targets> kSnapshot = new Snapshot<Targets>()
        .Add(0, (ref t) => ref t.total_target_count)
        .Add(1, (ref t) => ref t.should_be_taken_count)
        .Add(2, (ref t) => ref t.catcing_territory_count)
        .Add(3, (ref t) => ref t.catcing_target_count);

    public int total_target_count;
    /// <summary>The number of territories on the course.</summary>
    public int should_be_taken_count;
    public int catcing_territory_count, catcing_target_count;

    public readonly bool ToBinary(short version, out byte[] binary) => kSnapshot.ToBinary(kFormat, version, this, out binary);
    public static bool FromBinary(byte[]? binary, ref Targets targets) => kSnapshot.FromBinary(kFormat, binary, ref targets);
}
