using kx.core.math;

namespace rna.ingame;

/// <summary>Refuses numbers in a table file that are infinite or far too large: they would send a ball to nowhere.</summary>
static class TableNumber
{
    const float kLargest = 1e6f;

    /// <summary>Throws for such a number; values of other types pass.</summary>
    public static V Checked<V>(V value, bool mayBeInfinite = false)
    {
        Morsk.Assert(value switch
        {
            float number => Math.Abs(number) <= kLargest || mayBeInfinite && float.IsPositiveInfinity(number),
            Vector3 vector => vector.Length() <= kLargest,
            _ => true,
        }, "a number without meaning");
        return value;
    }
}
