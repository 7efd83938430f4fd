/// <summary>The number that names a command, a component, a level or an object.</summary>
public readonly struct ID(int value) : IEquatable<ID>
{
    /// <summary>
    /// A default ID holds 0, which is not kInvalidId.
    /// </summary>
    public readonly int value = value;

    /// <summary>
    /// An ordinary number to the operators: kInvalidId + 1 is 100000000 and no longer compares as
    /// invalid.
    /// </summary>
    public static readonly ID kInvalidId = new(99999999);

    public static explicit operator ID(int value) => new(value);
    public int GetValue() => value;

    public static ID operator +(ID u, ID v) => new(u.value + v.value);
    public static ID operator +(int u, ID v) => new(u + v.value);
    public static ID operator +(ID u, int v) => new(u.value + v);
    public static ID operator -(ID u, ID v) => new(u.value - v.value);
    public static ID operator -(int u, ID v) => new(u - v.value);
    public static ID operator -(ID u, int v) => new(u.value - v);
    public static ID operator *(ID u, ID v) => new(u.value * v.value);
    public static ID operator *(int u, ID v) => new(u * v.value);
    public static ID operator *(ID u, int v) => new(u.value * v);
    /// <summary>
    /// Whole-number division cuts towards zero, so 7 / 2 gives 3, and a divisor of 0 throws.
    /// </summary>
    public static ID operator /(ID u, ID v) => new(u.value / v.value);
    public static ID operator /(int u, ID v) => new(u / v.value);
    public static ID operator /(ID u, int v) => new(u.value / v);

    public static bool operator ==(ID u, ID v) => u.value == v.value;
    public static bool operator !=(ID u, ID v) => u.value != v.value;
    public static bool operator ==(int u, ID v) => u == v.value;
    public static bool operator !=(int u, ID v) => u != v.value;
    public static bool operator ==(ID u, int v) => u.value == v;
    public static bool operator !=(ID u, int v) => u.value != v;

    public bool Equals(ID other) => value == other.value;
    /// <summary>
    /// A boxed int is not equal here, although the == operators accept an int.
    /// </summary>
    public override bool Equals(object? obj) => obj is ID other && Equals(other);
    public override int GetHashCode() => value;
    public override string ToString() => value.ToString();

    /// <summary>Some tables store their ids in this form. Scrambling twice gives the id back.</summary>
    public static uint ScrambleID(uint id)
    {
        // Stored rows depend on the factor; the second one is its inverse modulo 2^32.
        const uint factor = 0x9E3779B1, inverse = 0x0E8B2F51;
        // The product wraps at 32 bits. No information is lost, because the factor is odd and so
        // has an inverse.
        var a = id * factor;
        // These five steps swap neighbouring bits, pairs, groups of four, bytes and halves, which
        // reverses the order of all 32 bits. For id 1, 0x9E3779B1 becomes 0x8D9EEC79. In a second
        // pass the factor cancels the inverse, the reversal undoes itself, and the last product
        // removes the first factor.
        a = (a >> 1) & 0x55555555 | (a & 0x55555555) << 1;
        a = (a >> 2) & 0x33333333 | (a & 0x33333333) << 2;
        a = (a >> 4) & 0x0F0F0F0F | (a & 0x0F0F0F0F) << 4;
        a = (a >> 8) & 0x00FF00FF | (a & 0x00FF00FF) << 8;
        return (a >> 16 | a << 16) * inverse;
    }

    /// <summary>
    /// The word with all bits set is not unscrambled but stands for -1.
    /// </summary>
    public static int UnScrambleID(uint id) => id == 0xFFFFFFFF ? -1 : (int)ScrambleID(id);
}
