namespace rna.tessarunvald.level;

/// <summary>What a surface does to the ball.</summary>
public enum Attributes
{
    Unknown = 0,
    Ground = 1,
    Wall00 = 2,
    BrittleWall = 4,
    Wall02 = 8,
    CancelSpin = Wall00 | BrittleWall | Wall02,
    Cup = 16,
    Bumper = 32,
    Arrow = 64,
    Goal = 128,
}

/// <summary>The names that the collision nodes of models have for each attribute, such as "col_ground".</summary>
public sealed class Attribute
{
    Dictionary<string, Attributes>? attributes_;

    public bool Setup()
    {
        if (attributes_ != null)
            return false;
        attributes_ = Enum.GetValues<Attributes>().ToDictionary(value => "col_" + value.ToString().ToLowerInvariant());
        return true;
    }

    public void Shutdown() => attributes_ = null;

    public bool GetAttribute(string? attributename, out Attributes attribute)
    {
        attribute = Attributes.Unknown;
        if (string.IsNullOrEmpty(attributename))
            return false;
        if (attributes_ != null && attributes_.TryGetValue(attributename, out attribute))
            return true;
        kx.Log.Error(dna.LogChannel.kRNA, "not found attribute");
        return false;
    }
}
