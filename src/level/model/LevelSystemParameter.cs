using com.tessarunvald.level;
using kx.core.math;

namespace rna.tessarunvald.level;

/// <summary>The settings of one course: its grid, where its file comes from, and what is known about it once it is there.</summary>
public struct SystemParameter
{
    public const int kMinLandHeight = 5;
    public const int kInvalidPlacementID = -1;
    public const int kInvalidPlacementStageID = -1;

    public enum FileTypes { Unknown, Binary, Filepath }

    public TilePoint tile_size;
    public Vector3 tile_scale;
    public Vector3 half_tile_scale;
    public int default_wall_height;
    public Attribute? attribute;
    public FileTypes file_type;
    public byte[]? file_binary;
    public string? file_path;
    public ID motif;
    public int level_id;
    public int level_option_id;
    // Obstacles and targets of the physics; the level system has room for one on every tile.
    public int capacity_obstacle;
    public int capacity_target;
    public int capacity_bumper;
    public int capacity_conveyor;
    public int capacity_way;
    /// <summary>Bounds of the lands' tile points, not of their tops: below <see cref="min"/> a ball is lost.</summary>
    public Vector3 center, min, max;
    public Vector3[]? start_points;
    public Target target;
    public Obstacle obstacle;
    public Placement placement;

    /// <summary>The kinds of target that a course uses.</summary>
    public struct Target
    {
        public bool initialized;
        public int use_id_count;
        public uint[]? use_ids;
    }

    /// <summary>The kinds of obstacle that a course uses.</summary>
    public struct Obstacle
    {
        public bool initialized;
        /// <summary>Whether one of them, or a belt, moves the ball.</summary>
        public bool moves_ball;
        public int use_id_count;
        public uint[]? use_ids;
    }

    /// <summary>Where the stage stands in its area or tour.</summary>
    public struct Placement
    {
        public string? area_text, segment_text, stage_text;
        public int placement_id, placement_stage_id;
    }

    public static bool SetupDefault(out SystemParameter parameter)
    {
        parameter = new()
        {
            tile_size = new(48, 32, 48),
            tile_scale = new(2, 0.5, 2),
            half_tile_scale = new(1, 0.25, 1),
            default_wall_height = 4,
            attribute = new(),
            motif = (ID)1,
            capacity_obstacle = 160,
            capacity_target = 128,
            capacity_bumper = 256,
            capacity_conveyor = 16,
            capacity_way = 16,
            placement = new() { placement_id = kInvalidPlacementID, placement_stage_id = kInvalidPlacementStageID },
        };
        return parameter.attribute!.Setup();
    }

    public readonly bool Valid() =>
        tile_size is { x: >= 1, y: >= 1, z: >= 1 } && tile_scale is { x: > 0, y: > 0, z: > 0 } && attribute != null;

    /// <summary>Whether a place lies within the grid, or at most two tiles' widths outside it. False for what is no number.</summary>
    public readonly bool IsNearGrid(Vector3 place)
    {
        var margin = 2 * tile_scale.x;
        return IsNear(place.x, tile_size.x * tile_scale.x) && IsNear(place.z, tile_size.z * tile_scale.z) &&
            // Columns grow upwards from their tile, and rings float above them.
            IsNear(place.y, 4 * tile_size.y * tile_scale.y);

        bool IsNear(double value, double size) => value >= -margin && value <= size + margin;
    }

    public bool SetFileWithBinary(byte[]? binary)
    {
        if (binary == null)
            return false;
        file_type = FileTypes.Binary;
        file_binary = binary;
        return true;
    }

    public bool SetFileWithFilepath(string? filepath)
    {
        if (string.IsNullOrEmpty(filepath))
            return false;
        file_type = FileTypes.Filepath;
        file_path = filepath;
        return true;
    }

    /// <summary>Every kind of the gimmick table counts as used.</summary>
    public bool SetupAllUseGmmickId(UniqueObjectList<ingame.database.gimmick.Obstacle>? database_obstacle,
        UniqueObjectList<ingame.database.gimmick.Target>? database_target)
    {
        if (database_obstacle?.table is not { } obstacles || database_target?.table is not { } targets)
            return false;
        target = new() { initialized = true, use_id_count = targets.Count, use_ids = [.. targets.Values.Select(row => row.id)] };
        obstacle = new() { initialized = true, use_id_count = obstacles.Count, use_ids = [.. obstacles.Values.Select(row => row.id)] };
        return true;
    }
}
