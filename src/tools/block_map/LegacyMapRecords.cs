using kx.core.math;

namespace dna.legacy_map;

// The records of the oldest map format, which nothing reads or writes any more. A record's own Tags number its fields.

public enum Tags : byte { ObjectSet, GroundSet, ObstacleSet, TargetSet, Object, Ground, Obstacle, Target }

/// <summary>The start of a file.</summary>
public sealed class Header
{
    public char[]? format;
    public byte version;
    public int filesize;
}

/// <summary>The kind and length of the chunk that follows.</summary>
public sealed class Tag
{
    public Tags tag;
    public short length;
}

/// <summary>The number of objects that follow.</summary>
public sealed class ObjectSet
{
    public enum Tags : byte { ObjectCount }

    public short object_count;
}

/// <summary>Something placed on a cell.</summary>
public sealed class Object
{
    public enum Tags : byte { TilePosition, Yaw, Attribute, CharacterID }

    public Vector3 tile_position;
    public float yaw;
    public byte attribute;
    public short character_id;
}

/// <summary>The number of grounds that follow.</summary>
public sealed class GroundSet
{
    public enum Tags : byte { GroundCount }

    public short ground_count;
}

/// <summary>The heights of a ground's corners, each named after the two vertices of <see cref="rna.map.Tile"/> that it joins.</summary>
public sealed class Ground
{
    public enum Tags : byte { Height02, Height13, Height46, Height57 }

    public byte height02, height13, height46, height57;
}

/// <summary>The number of gimmicks that follow.</summary>
public sealed class GimmickSet
{
    public enum Tags : byte { GimmickCount }

    public short gimmick_count;
}

/// <summary>An obstacle or a target.</summary>
public sealed class Gimmick
{
    public enum Tags : byte { ResourceID, Parame0 }

    public uint resource_id;
    public int param0;
}
