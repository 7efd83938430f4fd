namespace rna;

/// <summary>One row of the in-game database.</summary>
public abstract class UniqueObject
{
    public const uint kInvalidID = 0xFFFFFFFF;

    public uint id { get; set; }
    public string? name { get; set; }

    /// <summary>Releases what the row holds.</summary>
    public abstract bool Term();
    /// <summary>Whether the row is complete enough to be listed.</summary>
    public abstract bool Valid();
}
