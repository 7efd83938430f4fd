namespace rna.map;

/// <summary>A cup of a block map.</summary>
public sealed class Cup : UniqueObject
{
    public float radius = 0.5f;

    public override bool Term() => true;
    public override bool Valid() => true;
}
