namespace rna.ingame;

/// <summary>One of the game's own tables: what a play is made of and how it is tuned.</summary>
public abstract class Database
{
    /// <summary>The version of a table that is not there.</summary>
    public const int kInvalidVersion = -1;

    /// <summary>Replays compare it, and all of them were made with 0.</summary>
    public int version => 0;

    /// <summary>Fills the table from its file.</summary>
    public abstract bool Init(byte[]? binary);
    public abstract bool ToBinary(out byte[] binary);

    /// <summary>After the master data has changed.</summary>
    public virtual bool Reload() => true;
    public abstract bool Valid();
}
