using Zarvo.Engine;

/// <summary>Names the scenery of the normal map and of the event map.</summary>
public sealed class COMOutGameSingleAreaSelectMapParams : Behaviour
{
    public string IslandResourceDirectoryPath { get; set; } = "";
    public List<string>? IslandResourceFileNames { get; set; }
    public List<string>? EventIslandResourceFileNames { get; set; }

    [MemberNotNullWhen(true, nameof(IslandResourceFileNames), nameof(EventIslandResourceFileNames))]
    public bool IsValid() => IslandResourceDirectoryPath != "" && IslandResourceFileNames != null && EventIslandResourceFileNames != null;
}

/// <summary>The route that leads to an area, in units of the map.</summary>
public sealed class COMOutGameSingleAreaSelectLineParams : Behaviour
{
    public Polyline? _line_renderer;

    public Vec3[] Positions { get; set; } = [];
    public float DotInterval { get; set; }

    protected override void OnCreated()
    {
        if (Positions.Length > 0) _line_renderer?.Points = Positions;
    }
}

/// <summary>The pictures of an area on the map: its island, and what stands on the island's four quarters.</summary>
public sealed class SingleAreaParams : Behaviour
{
    /// <summary>The child of an area object that marks the area's place on the map.</summary>
    public const string PositionNodeName = "single_area_position";

    public Sprite? SpriteAreaIcon, SpriteUpperLeftObject, SpriteUpperRightObject, SpriteLowerLeftObject, SpriteLowerRightObject;
    /// <summary>Room above the rainbow of a completed area.</summary>
    public float AreaEffectPaddingTop;
}
