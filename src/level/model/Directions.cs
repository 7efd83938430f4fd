/*
 * Converts between tile sides, radians and tile offsets, and turns or reverses sides by arithmetic
 * on the enum's numbers, so the order of Directions has to agree with kReverseDirections and
 * TilePoint.directions.
 */
using kx.core.math;

namespace com.tessarunvald.level;

/// <summary>The sides of a tile. The first four are also the facings of a shape, in quarter turns.</summary>
public enum Directions : sbyte
{
    Unknown = -1,
    North = 0,
    East,
    South,
    West,
    Top,
    Bottom,
    Max,
    Default = North,
}

public static class Direction
{
    /// <summary>
    /// Indexed by the enum's value, North to Bottom; Unknown (-1) and Max (6) lie outside and
    /// throw.
    /// </summary>
    public static readonly Directions[] kReverseDirections =
        [Directions.South, Directions.West, Directions.North, Directions.East, Directions.Bottom, Directions.Top];

    public static double DirectionToAngle(Directions direction) =>
        direction is >= Directions.North and <= Directions.West ? Scalar.Radians((int)direction * 90) : 0;

    public static Directions AngleToDirection(double radian)
    {
        // The cast drops the fraction: 350.7 becomes 350, 350 / 90 rounds to 4, and % 4 brings
        // that back to North.
        var degrees = (int)Scalar.Degrees(radian);
        while (degrees < 0)
            degrees += 360;
        return (Directions)((int)Scalar.Round((float)degrees / 90) % 4);
    }

    /// <summary>
    /// FindIndex gives -1 for an offset that isn't in the list, which is Unknown.
    /// </summary>
    public static Directions DirectionToDirections(TilePoint direction) =>
        (Directions)Array.FindIndex(TilePoint.directions, direction.Equal);

    public static Directions AddDirection(Directions direction1, Directions direction2)
    {
        // Quarter turns wrap: West (3) plus South (2) is 5, which gives East (1).
        if (direction1 <= Directions.West && direction2 <= Directions.West)
            return (Directions)(((int)direction1 + (int)direction2) % 4);
        kx.Log.Fatal(dna.LogChannel.kCOM, "invalid variables");
        return Directions.Unknown;
    }

    public static Directions ReverseDirections(Directions direction) => kReverseDirections[(int)direction];

    public static bool IsReverseDirection(Directions front, Directions back) => back == ReverseDirections(front);
}
