namespace com.tessarunvald.level;

/// <summary>Something that stands in a slot of the grid.</summary>
interface IPiece
{
    int id { get; }
    TilePoint point { get; set; }
    Filters filter { get; set; }
}

/// <summary>
/// The pieces of one kind in the order of their slots. A slot is a column or a tile, so nearly all of them are free: only
/// those in use take memory and time.
/// </summary>
sealed class Pieces<T>(int slots) where T : struct, IPiece
{
    readonly SortedList<int, T> used_ = [];

    public int capacity => slots;
    public IList<T> used => used_.Values;

    public bool IsSlot(int slot) => (uint)slot < (uint)slots;
    public bool Exist(int slot) => used_.ContainsKey(slot);
    public bool Get(int slot, out T piece) => used_.TryGetValue(slot, out piece);
    public void Set(int slot, T piece) => used_[slot] = piece;
    public bool Remove(int slot) => used_.Remove(slot);
    public void Clear() => used_.Clear();

    /// <summary>A copy, which may be changed, and is safe to walk while pieces come and go.</summary>
    public T[] Copy() => [.. used_.Values];
    public T[] Selected() => [.. used_.Values.Where(piece => (piece.filter & Filters.Selected) != 0)];

    public bool SetFilter(int slot, Filters filter, bool enabled, out Filters changed)
    {
        changed = Filters.Unknown;
        if (!Get(slot, out var piece))
            return false;
        changed = enabled ? piece.filter | filter : piece.filter & ~filter;
        piece.filter = changed;
        Set(slot, piece);
        return true;
    }
}
