namespace rna;

/// <summary>
/// Rows by id, in the order in which they were added. New ids are counted up and scrambled; stored tables hold such ids,
/// so the count goes on after the highest one that is there when the first id is asked for.
/// </summary>
public sealed class UniqueObjectList<T> where T : UniqueObject, new()
{
    const uint kUnset = 0xFFFFFFFF;

    OrderedDictionary<uint, T>? table_;
    uint id_ = kUnset;

    public OrderedDictionary<uint, T>? table => table_;

    public bool Init()
    {
        Morsk.Assert(table_ == null, "do already initialized");
        table_ = [];
        return true;
    }

    /// <summary>Empties the list. After another <see cref="Init"/> new ids are still different from the earlier ones.</summary>
    public void Term()
    {
        DeleteAllObject();
        table_ = null;
    }

    public void Clear() => Term();

    public bool CreateObject(out T create_object)
    {
        Morsk.Assert(table_ != null, "not initialized");
        create_object = new();
        return AddPublished(create_object);
    }

    public bool AddObject(T add_object, out uint add_id)
    {
        Morsk.Assert(add_object != null && add_object.Valid(), "invalid variables");
        Morsk.Assert(table_ != null, "not initialized");
        AddPublished(add_object);
        add_id = add_object.id;
        return true;
    }

    /// <summary>Adds a row under the id that it has already.</summary>
    public bool AddObject(T add_object)
    {
        Morsk.Assert(add_object != null && add_object.Valid(), "invalid variables");
        Morsk.Assert(table_ != null, "not initialized");
        Morsk.Assert(table_.TryAdd(add_object.id, add_object), "exist ID");
        return true;
    }

    public bool RemoveObject(uint id)
    {
        Morsk.Assert(table_ != null, "not initialized");
        return table_.Remove(id);
    }

    public bool RemoveAllObject()
    {
        table_?.Clear();
        return table_ != null;
    }

    public bool DeleteObject(uint id)
    {
        Morsk.Assert(table_ != null, "not initialized");
        if (table_.TryGetValue(id, out var row))
            row.Term();
        return table_.Remove(id);
    }

    public bool DeleteAllObject()
    {
        foreach (var row in table_?.Values ?? Enumerable.Empty<T>())
            row.Term();
        return RemoveAllObject();
    }

    bool AddPublished(T row)
    {
        if (id_ == kUnset)
            id_ = table_!.Keys.Select(ID.ScrambleID).DefaultIfEmpty().Max();
        row.id = ID.ScrambleID(++id_);
        Morsk.Assert(row.id != UniqueObject.kInvalidID, "fatal!!!!!!!!!");
        Morsk.Assert(table_!.TryAdd(row.id, row), "failed to publish ID");
        return true;
    }
}
