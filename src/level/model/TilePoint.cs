/*
 * Does whole-number arithmetic on grid cells, axis by axis. The operators hold the logic: those
 * with a plain number first spread it over x, y and z through the one-number constructor, and the
 * static methods with an out result call the operators. Set, Normalize and NormalToTilePoint
 * overwrite the point itself, so on a readonly field they would change only a copy. The last two
 * share Round to get from fractions back to cells.
 */
using kx.core.math;

namespace com.tessarunvald.level;

/// <summary>A cell of the tile grid: x to the east, y upwards, z to the north.</summary>
public struct TilePoint(int x, int y, int z)
{
    public const int kInvalidIndex = -1;
    public const int kBottom = 0;
    public const int kFieldCount = 3;

    public static readonly TilePoint zero = new(0, 0, 0);
    public static readonly TilePoint right = new(1, 0, 0);
    public static readonly TilePoint up = new(0, 1, 0);
    public static readonly TilePoint front = new(0, 0, 1);

    /// <summary>The neighbour on each side, by <see cref="Directions"/>.</summary>
    public static readonly TilePoint[] directions =
        [new(0, 0, 1), new(1, 0, 0), new(0, 0, -1), new(-1, 0, 0), new(0, 1, 0), new(0, -1, 0)];

    /// <summary>A column and its eight neighbours. Ground queries take the first hit in this order.</summary>
    public static readonly TilePoint[] rounds =
        [new(-1, 0, 1), new(0, 0, 1), new(1, 0, 1), new(-1, 0, 0), new(0, 0, 0), new(1, 0, 0), new(-1, 0, -1), new(0, 0, -1), new(1, 0, -1)];

    public int x = x;
    public int y = y;
    public int z = z;

    public TilePoint(int f) : this(f, f, f) { }
    /// <summary>
    /// Needs at least three entries, in the order x, y, z; a shorter array throws, and further
    /// entries are ignored.
    /// </summary>
    public TilePoint(int[] f) : this(f[0], f[1], f[2]) { }

    public static TilePoint operator +(TilePoint a, TilePoint b) => new(a.x + b.x, a.y + b.y, a.z + b.z);
    public static TilePoint operator +(TilePoint a, int s) => a + new TilePoint(s);
    public static TilePoint operator +(int s, TilePoint a) => new TilePoint(s) + a;
    public static TilePoint operator -(TilePoint a, TilePoint b) => new(a.x - b.x, a.y - b.y, a.z - b.z);
    public static TilePoint operator -(TilePoint a, int s) => a - new TilePoint(s);
    public static TilePoint operator -(int s, TilePoint a) => new TilePoint(s) - a;
    public static TilePoint operator -(TilePoint a) => new(-a.x, -a.y, -a.z);
    public static TilePoint operator *(TilePoint a, TilePoint b) => new(a.x * b.x, a.y * b.y, a.z * b.z);
    public static TilePoint operator *(TilePoint a, int s) => a * new TilePoint(s);
    public static TilePoint operator *(int s, TilePoint a) => new TilePoint(s) * a;
    /// <summary>
    /// Integer division cuts towards zero, so -3 / 2 gives -1. A zero on any axis of the divisor
    /// throws.
    /// </summary>
    public static TilePoint operator /(TilePoint a, TilePoint b) => new(a.x / b.x, a.y / b.y, a.z / b.z);
    public static TilePoint operator /(TilePoint a, int s) => a / new TilePoint(s);
    public static TilePoint operator /(int s, TilePoint a) => new TilePoint(s) / a;

    public static void Set(int x, int y, int z, out TilePoint dst) => dst = new(x, y, z);
    public static void Set(int[] f, out TilePoint dst) => dst = new(f);
    public static void Add(TilePoint v1, TilePoint v2, out TilePoint dst) => dst = v1 + v2;
    public static void Sub(TilePoint v1, TilePoint v2, out TilePoint dst) => dst = v1 - v2;
    public static void Mul(TilePoint v1, TilePoint v2, out TilePoint dst) => dst = v1 * v2;
    public static void Div(TilePoint v1, TilePoint v2, out TilePoint dst) => dst = v1 / v2;
    public static void Scale(TilePoint v1, int scale, out TilePoint dst) => dst = v1 * scale;

    /// <summary>
    /// Picks each axis on its own, so the result may be neither input: (1, 5, 0) and (3, 2, 0) give
    /// (1, 2, 0).
    /// </summary>
    public static void MinPerElement(TilePoint p0, TilePoint p1, out TilePoint min) =>
        min = new(Math.Min(p0.x, p1.x), Math.Min(p0.y, p1.y), Math.Min(p0.z, p1.z));

    public static void MaxPerElement(TilePoint p0, TilePoint p1, out TilePoint max) =>
        max = new(Math.Max(p0.x, p1.x), Math.Max(p0.y, p1.y), Math.Max(p0.z, p1.z));

    public void Set(int x, int y, int z) => this = new(x, y, z);
    public readonly bool Equal(TilePoint point) => x == point.x && y == point.y && z == point.z;
    public readonly int Length2() => x * x + y * y + z * z;
    /// <summary>
    /// Widens before multiplying, so a product such as 65535 * 65535 does not wrap round as an int
    /// would.
    /// </summary>
    public readonly double Dot(TilePoint point) => (double)x * point.x + (double)y * point.y + (double)z * point.z;

    public bool Normalize()
    {
        var length = Scalar.Sqrt(Length2());
        if (length < 1e-4)
            return false;
        // Diagonals survive: (1, 0, 1) becomes 0.707 on two axes and rounds back to (1, 0, 1),
        // while (3, 0, 1) becomes (1, 0, 0).
        this = Round(new(x / length, y / length, z / length));
        return true;
    }

    public bool NormalToTilePoint(Vector3 normal)
    {
        // A vector that is too short leaves the point as it was.
        if (normal.Length() < 0.6f)
            return false;
        // Rounds without scaling to length one first: (0, 0.9, 0.3) gives (0, 1, 0), but (0, 2, 0)
        // stays (0, 2, 0).
        this = Round(normal);
        return true;
    }

    public override readonly string ToString() => $"({x}, {y}, {z})";

    /// <summary>
    /// Rounding comes before the cast because the cast alone drops the fraction and would turn 0.9
    /// into 0.
    /// </summary>
    static TilePoint Round(Vector3 v) => new((int)Scalar.Round(v.x), (int)Scalar.Round(v.y), (int)Scalar.Round(v.z));
}
