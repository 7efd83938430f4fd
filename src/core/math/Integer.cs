/// <summary>
/// A score or count that never stands in memory as it is, so that it cannot be searched for there. The default value is
/// not zero: its plain value is the mask.
/// </summary>
public struct Integer(int value) : IEquatable<Integer>
{
    // Saved files and the game server hold masked words. Never change it.
    const int kMask = 0x5A7C39E1;

    /// <summary>
    /// Holds the masked word: 0 is stored as 0x5A7C39E1 and 1 as 0x5A7C39E0.
    /// </summary>
    int raw = XOR(value);

    public static readonly Integer kInvalid = new(99999999);

    public static explicit operator Integer(int value) => new(value);
    /// <summary>Makes a number from its masked form.</summary>
    public static Integer FromRaw(int raw) => new() { raw = raw };
    /// <summary>
    /// The plain value. Masking a second time removes the mask, so 0x5A7C39E0 gives 1.
    /// </summary>
    public readonly int GetComposite() => XOR(raw);
    /// <summary>
    /// Still masked. The word belongs in SetRaw or FromRaw, not in the constructor, which would
    /// mask it again.
    /// </summary>
    public readonly int GetRaw() => raw;
    /// <summary>
    /// Expects a masked word; a plain 0 passed here would read back as the mask.
    /// </summary>
    public void SetRaw(int raw) => this.raw = raw;
    static int XOR(int value) => value ^ kMask;

    /// <summary>
    /// The operators unmask, calculate on plain ints and let the constructor mask the result.
    /// Calculating on the masked words themselves would give wrong numbers.
    /// </summary>
    public static Integer operator +(Integer u, Integer v) => new(XOR(u.raw) + XOR(v.raw));
    public static Integer operator +(int u, Integer v) => new(u + XOR(v.raw));
    public static Integer operator +(Integer u, int v) => new(XOR(u.raw) + v);
    public static Integer operator -(Integer u, Integer v) => new(XOR(u.raw) - XOR(v.raw));
    public static Integer operator -(int u, Integer v) => new(u - XOR(v.raw));
    public static Integer operator -(Integer u, int v) => new(XOR(u.raw) - v);
    public static Integer operator *(Integer u, Integer v) => new(XOR(u.raw) * XOR(v.raw));
    public static Integer operator *(int u, Integer v) => new(u * XOR(v.raw));
    public static Integer operator *(Integer u, int v) => new(XOR(u.raw) * v);
    /// <summary>
    /// The divisor is tested in its plain form: a plain 0 throws, whereas a raw 0 stands for the
    /// mask. Fractions are cut off.
    /// </summary>
    public static Integer operator /(Integer u, Integer v) => new(XOR(u.raw) / XOR(v.raw));
    public static Integer operator /(int u, Integer v) => new(u / XOR(v.raw));
    public static Integer operator /(Integer u, int v) => new(XOR(u.raw) / v);

    /// <summary>
    /// Both sides carry the same mask, so equal words mean equal values and nothing needs
    /// unmasking.
    /// </summary>
    public static bool operator ==(Integer u, Integer v) => u.raw == v.raw;
    public static bool operator !=(Integer u, Integer v) => u.raw != v.raw;
    public static bool operator ==(int u, Integer v) => u == XOR(v.raw);
    public static bool operator !=(int u, Integer v) => u != XOR(v.raw);
    public static bool operator ==(Integer u, int v) => XOR(u.raw) == v;
    public static bool operator !=(Integer u, int v) => XOR(u.raw) != v;
    /// <summary>
    /// Masking does not keep the order, so both sides must be unmasked: the word of 0 ends in E1
    /// and that of 1 in E0, which is smaller.
    /// </summary>
    public static bool operator <=(Integer u, Integer v) => XOR(u.raw) <= XOR(v.raw);
    public static bool operator >=(Integer u, Integer v) => XOR(u.raw) >= XOR(v.raw);
    public static bool operator <=(int u, Integer v) => u <= XOR(v.raw);
    public static bool operator >=(int u, Integer v) => u >= XOR(v.raw);
    public static bool operator <=(Integer u, int v) => XOR(u.raw) <= v;
    public static bool operator >=(Integer u, int v) => XOR(u.raw) >= v;

    public readonly bool Equals(Integer other) => raw == other.raw;
    public override readonly bool Equals(object? obj) => obj is Integer other && Equals(other);
    /// <summary>
    /// Agrees with Equals, which compares the masked words too.
    /// </summary>
    public override readonly int GetHashCode() => raw;
}
