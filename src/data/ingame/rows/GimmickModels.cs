namespace rna.ingame.database.gimmick;

public sealed class TargetModel : UniqueObject
{
    /// <summary>The file's name with its extension.</summary>
    public string? filename;

    public bool Init() => true;
    public override bool Term() => true;
    public override bool Valid() => true;
}

public sealed class ObstacleModel : UniqueObject
{
    /// <summary>The file's name with its extension.</summary>
    public string? filename;

    public bool Init() => true;
    public override bool Term() => true;
    public override bool Valid() => true;
}
