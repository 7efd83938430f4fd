using System.Buffers.Binary;
using System.Security.Cryptography;
using com.file;

namespace rna.ingame;

/// <summary>One of the game's own tables: what a play is made of and how it is tuned.</summary>
public abstract class Database
{
    /// <summary>The version of a table that is not there.</summary>
    public const int kInvalidVersion = -1;

    /// <summary>
    /// A number that follows from the content of the table's file; 0 for one that is not filled. A recorded game is played again only with
    /// the same tables, or its balls would go other ways.
    /// </summary>
    public int version { get; private set; }

    public void SetVersion(byte[] file) => version = BinaryPrimitives.ReadInt32LittleEndian(SHA1.HashData(file)) & int.MaxValue;

    /// <summary>Fills the table from its file.</summary>
    public abstract bool Init(byte[]? binary);
    public abstract bool ToBinary(out byte[] binary);

    /// <summary>Called after the master data has changed.</summary>
    public virtual bool Reload() => true;
    public abstract bool Valid();

    /// <summary>False for a table that was read whole, but with which no shot could be played to its end.</summary>
    public virtual bool IsPlayable() => true;

    private protected static bool Read(string format, byte[]? binary, BinaryImporter.OnReadElement read)
    {
        Morsk.Assert(binary != null, "invalid variables");
        return new BinaryImporter().ImportBinary(format, binary, read);
    }

    /// <summary>Stops the reading of a file at an unknown element.</summary>
    private protected static bool Refuse(string message)
    {
        Morsk.Assert(false, message);
        return false;
    }

    private protected static bool Exist<T>(UniqueObjectList<T>? list, uint id, out bool exist) where T : UniqueObject, new()
    {
        Morsk.Assert(list?.table != null, "not initialized");
        exist = list.table.ContainsKey(id);
        return true;
    }

    /// <summary>Whether some row has this name or file.</summary>
    private protected static bool Exist<T>(UniqueObjectList<T>? list, Func<T, string?> text, string wanted, out bool exist)
        where T : UniqueObject, new()
    {
        Morsk.Assert(wanted != null, "invalid variables");
        Morsk.Assert(list?.table != null, "not initialized");
        exist = list.table.Values.Any(row => text(row) == wanted);
        return true;
    }

    /// <summary>Adds a row with this name. False when the name is taken.</summary>
    /// <param name="id">Null for a new one.</param>
    private protected static bool AddNamed<T>(UniqueObjectList<T>? list, uint? id, string name, [NotNullWhen(true)] out T? row)
        where T : UniqueObject, new()
    {
        row = null;
        Exist(list, row => row.name, name, out var exist);
        if (exist) return false;
        row = new() { id = id ?? 0, name = name };
        return id == null ? list!.AddObject(row, out _) : list!.AddObject(row);
    }

    private protected static bool Write(string format, out byte[] binary, Action<BinaryExporter> add)
    {
        var file = new BinaryExporter();
        file.Init();
        file.SetHeader(format, 0);
        add(file);
        return file.CreateBinary(out binary);
    }
}
