/*
 * Rebuilds a document from the tagged elements of a level file in two stages. ImportWithBinary
 * checks the header, then lets BinaryImporter hand the elements to OnReadElementForCurrent, which
 * only stores them by tag in values_ and chains_. CreateDocument runs after that, so columns may
 * come in any order, though a chain count must precede its chains. Column compares lengths with
 * the counts before any record is built. Both dictionaries belong to the import in progress, so
 * one instance must not run two imports at once.
 */
using com.file;
using com.tessarunvald.level.collision;
using dna.tessarunvald.level;
using kx.core;
using kx.core.math;

namespace com.tessarunvald.level.file;

/// <summary>
/// Reads a level file into a document. Files may come from outside, so a column that doesn't fit its count, an unknown
/// shape or a coordinate that isn't a number refuses the whole file.
/// </summary>
public sealed class Importer
{
    public enum Formats { Unknown, Legacy, Current }

    /// <summary>
    /// Single values and whole columns by tag; a repeated tag replaces the earlier value. The type
    /// stored must be exactly the one that Value asks for, since a boxed short can't be cast to
    /// int.
    /// </summary>
    readonly Dictionary<Tags, object> values_ = [];
    /// <summary>
    /// For each points or segments tag, one array per chain in the order of the file.
    /// </summary>
    readonly Dictionary<Tags, List<float[]>> chains_ = [];

    /// <summary>
    /// The document is assigned only when it is complete, so a failure at any stage leaves it null
    /// and the result false.
    /// </summary>
    public bool ImportWithBinary(byte[]? binary, out dna.tessarunvald.level.Document? dna_document)
    {
        dna_document = null;
        if (!GetFormat(binary, out var format) || format == Formats.Legacy)
            return false;
        // Without this, a column missing from this file could be filled by one from an earlier
        // import.
        values_.Clear();
        chains_.Clear();
        try
        {
            if (new BinaryImporter().ImportBinary(Format.kCurrent, binary!, OnReadElementForCurrent))
                dna_document = CreateDocument();
        }
        catch (Exception error)
        {
            kx.Log.Error(dna.LogChannel.kCOM, "failed to import level: " + error.Message);
        }
        return dna_document != null;
    }

    /// <summary>
    /// Decides by the header alone and says nothing about the rest of the data. A legacy file gives
    /// true here, and it is ImportWithBinary that turns it down.
    /// </summary>
    public bool GetFormat(byte[]? binary, out Formats format)
    {
        format = Formats.Unknown;
        try
        {
            var container = new BinaryImporter();
            format = container.CheckImportHeader(binary, Format.kLegacy) ? Formats.Legacy
                : container.CheckImportHeader(binary, Format.kCurrent) ? Formats.Current : Formats.Unknown;
        }
        catch (Exception)
        {
            // The data is shorter than a header.
        }
        if (format == Formats.Unknown)
            kx.Log.Error(dna.LogChannel.kCOM, "not support binary");
        return format != Formats.Unknown;
    }

    /// <summary>
    /// Called for the elements of the file while it is read. A tag that no case names is passed
    /// over without taking its data, and the result is still true.
    /// </summary>
    public bool OnReadElementForCurrent(short tag, BinaryStream stream)
    {
        switch ((Tags)tag)
        {
            case Tags.DocumentBumperCount or Tags.DocumentConveyorCount or Tags.DocumentWayCount:
                // The chains that follow belong to this count.
                var points = (Tags)tag switch
                {
                    Tags.DocumentBumperCount => Tags.BumperPoints,
                    Tags.DocumentConveyorCount => Tags.ConveyorPoints,
                    _ => Tags.WayPoints,
                };
                // Relies on each segments tag being numbered directly after its points tag. A
                // repeated count starts both lists afresh.
                chains_[points] = [];
                chains_[points + 1] = [];
                values_[(Tags)tag] = stream.TakeInt32();
                break;
            case Tags.DocumentLandCount or Tags.DocumentObstacleCount or Tags.DocumentTargetCount:
                values_[(Tags)tag] = stream.TakeInt32();
                break;
            case Tags.LandTopShapeType or Tags.LandTopShapeDirection or Tags.ObstacleDirection
                or Tags.MeshLandMesh or Tags.MeshLandCollision or Tags.MeshWayMesh or Tags.ReplayExampleBinary:
                values_[(Tags)tag] = stream.TakeByteArray();
                break;
            case Tags.LandTopShapeStep or Tags.LandHeight or Tags.LandPoint or Tags.ObstaclePoint or Tags.ObstacleLocalRotate
                or Tags.ObstacleStageScale or Tags.TargetPoint or Tags.TargetTargetAttribute:
                values_[(Tags)tag] = stream.TakeInt32Array();
                break;
            case Tags.ObstacleObstacleId or Tags.TargetTargetId:
                values_[(Tags)tag] = stream.TakeUInt32Array();
                break;
            case Tags.ObstacleWorld or Tags.ObstacleUp or Tags.TargetWorld:
                values_[(Tags)tag] = TakeFinite(stream);
                break;
            case Tags.BumperPoints or Tags.BumperSegments or Tags.ConveyorPoints or Tags.ConveyorSegments or Tags.WayPoints or Tags.WaySegments:
                // The list exists only once the count of its kind was read; a chain before its
                // count throws, and the import fails.
                chains_[(Tags)tag].Add(TakeFinite(stream));
                break;
            // Stands before the range below, so that the id is taken as 32 bits even where its tag
            // falls within that range.
            case Tags.ShootSimulateFirstShootBallAbilityId:
                values_[(Tags)tag] = stream.TakeUInt32();
                break;
            // Depends on the numbering of the tags: whatever lies between these two and has no
            // case above is read as a 16-bit value.
            case >= Tags.ShootSimulateFirstDefaultBallAngle and <= Tags.ShootSimulateFirstShootBallHorizontalSpin:
                values_[(Tags)tag] = stream.TakeInt16();
                break;
        }
        return true;
    }

    /// <summary>
    /// Lands, obstacles, targets and chains must match their counts, but meshes, shot values and
    /// the replay may be missing and then become null or 0.
    /// </summary>
    dna.tessarunvald.level.Document CreateDocument()
    {
        var lands = CreateDocumentLands();
        var obstacles = CreateDocumentObstacles();
        var targets = CreateDocumentTargets();
        var bumpers = CreateDocumentChains<DocumentBumper>(Tags.DocumentBumperCount, Tags.BumperPoints, Tags.BumperSegments);
        var conveyors = CreateDocumentChains<DocumentConveyor>(Tags.DocumentConveyorCount, Tags.ConveyorPoints, Tags.ConveyorSegments);
        var ways = CreateDocumentChains<DocumentWay>(Tags.DocumentWayCount, Tags.WayPoints, Tags.WaySegments);
        return new()
        {
            format = dna.tessarunvald.level.Document.Formats.Current,
            land_count = lands.Length, lands = lands,
            obstacle_count = obstacles.Length, obstacles = obstacles,
            target_count = targets.Length, targets = targets,
            bumper_count = bumpers.Length, bumpers = bumpers,
            conveyor_count = conveyors.Length, conveyors = conveyors,
            way_count = ways.Length, ways = ways,
            mesh = new()
            {
                land_mesh = Value<byte[]>(Tags.MeshLandMesh), land_collision = Value<byte[]>(Tags.MeshLandCollision),
                way_mesh = Value<byte[]>(Tags.MeshWayMesh),
            },
            shoot_simulate = new()
            {
                first_default_ball_angle = Value<short>(Tags.ShootSimulateFirstDefaultBallAngle),
                first_shoot_ball_angle = Value<short>(Tags.ShootSimulateFirstShootBallAngle),
                first_shoot_ball_ability_id = Value<uint>(Tags.ShootSimulateFirstShootBallAbilityId),
                first_shoot_ball_vertical_spin = Value<short>(Tags.ShootSimulateFirstShootBallVerticalSpin),
                first_shoot_ball_horizontal_spin = Value<short>(Tags.ShootSimulateFirstShootBallHorizontalSpin),
            },
            replay = new() { example = Value<byte[]>(Tags.ReplayExampleBinary) },
        };
    }

    DocumentLand[] CreateDocumentLands()
    {
        var n = Value<int>(Tags.DocumentLandCount);
        var types = Column<byte>(Tags.LandTopShapeType, n);
        var steps = Column<int>(Tags.LandTopShapeStep, n);
        var directions = Column<byte>(Tags.LandTopShapeDirection, n);
        var heights = Column<int>(Tags.LandHeight, n);
        var points = Column<int>(Tags.LandPoint, n, 3);
        // The type later serves as an index into the tables of Shape, so Unknown, Gimmick and
        // numbers beyond the enum are refused here.
        Morsk.Assert(!types.AsSpan().ContainsAnyExceptInRange((byte)ShapeTypes.Wall, (byte)ShapeTypes.Convex), "invalid shape");
        Morsk.Assert(!directions.AsSpan().ContainsAnyExceptInRange((byte)Directions.North, (byte)Directions.West), "invalid direction");
        // The points hold all x, then all y, then all z. With n = 4, land 1 has its x at 1, y at 5
        // and z at 9.
        return Rows(n, i => new DocumentLand
        {
            top_shape_type = types[i], top_shape_step = steps[i], top_shape_direction = directions[i], height = heights[i],
            point_x = points[i], point_y = points[n + i], point_z = points[2 * n + i],
        });
    }

    DocumentObstacle[] CreateDocumentObstacles()
    {
        var n = Value<int>(Tags.DocumentObstacleCount);
        var directions = Column<byte>(Tags.ObstacleDirection, n);
        var turns = Column<int>(Tags.ObstacleLocalRotate, n);
        var ids = Column<uint>(Tags.ObstacleObstacleId, n);
        var scales = Column<int>(Tags.ObstacleStageScale, n);
        var points = Column<int>(Tags.ObstaclePoint, n, 3);
        var worlds = Column<float>(Tags.ObstacleWorld, n, 3);
        var ups = Column<float>(Tags.ObstacleUp, n, 3);
        return Rows(n, i => new DocumentObstacle
        {
            direction = directions[i], local_rotate = turns[i], obstacle_id = ids[i], stage_scale = scales[i],
            point_x = points[i], point_y = points[n + i], point_z = points[2 * n + i],
            world_x = worlds[i], world_y = worlds[n + i], world_z = worlds[2 * n + i],
            up_x = ups[i], up_y = ups[n + i], up_z = ups[2 * n + i],
        });
    }

    DocumentTarget[] CreateDocumentTargets()
    {
        var n = Value<int>(Tags.DocumentTargetCount);
        var ids = Column<uint>(Tags.TargetTargetId, n);
        var points = Column<int>(Tags.TargetPoint, n, 3);
        var worlds = Column<float>(Tags.TargetWorld, n, 3);
        // This column alone may be missing among those of the targets, and the attributes are then
        // Unknown. If it is there, its length must fit like that of the others.
        var attributes = values_.ContainsKey(Tags.TargetTargetAttribute) ? Column<int>(Tags.TargetTargetAttribute, n) : new int[n];
        return Rows(n, i => new DocumentTarget
        {
            target_id = ids[i], attribute = (TargetAttributes)attributes[i],
            point_x = points[i], point_y = points[n + i], point_z = points[2 * n + i],
            world_x = worlds[i], world_y = worlds[n + i], world_z = worlds[2 * n + i],
        });
    }

    T[] CreateDocumentChains<T>(Tags count_tag, Tags points_tag, Tags segments_tag) where T : DocumentChain, new()
    {
        var n = Value<int>(count_tag);
        // Returns before the lists are looked up, because a file without this count never made
        // them.
        if (n == 0)
            return [];
        var points = chains_[points_tag];
        var segments = chains_[segments_tag];
        // Points and segments are paired by position, so both lists must have one array for each
        // chain.
        Morsk.Assert(points.Count == n && segments.Count == n, "invalid count");
        // A chain needs at least one segment fewer than it has points, and may have more. Twelve
        // floats are 4 points and need 3 segments, which is 18 floats; a chain without points
        // needs none.
        Morsk.Assert(points.Zip(segments).All(chain => chain.Second.Length / Segment.kFieldCount >= chain.First.Length / 3 - 1), "invalid chain");
        return Rows(n, i => new T
        {
            point_count = points[i].Length / 3,
            points = Rows(points[i].Length / 3, j => Vector(points[i], points[i].Length / 3, j)),
            segment_count = segments[i].Length / Segment.kFieldCount,
            segments = Rows(segments[i].Length / Segment.kFieldCount, j =>
            {
                // Six blocks of s values: x, y and z of the starts, then of the ends. Adding 3 * s
                // to the index moves Vector to the ends: with s = 2, the end of segment 1 is at 7,
                // 9 and 11.
                var s = segments[i].Length / Segment.kFieldCount;
                return new Segment(Vector(segments[i], s, j), Vector(segments[i], s, 3 * s + j));
            }),
        });
    }

    /// <summary>
    /// A missing tag gives null for an array and 0 for a number, so a missing count means no
    /// elements.
    /// </summary>
    T? Value<T>(Tags tag) => values_.TryGetValue(tag, out var value) ? (T)value : default;

    /// <summary>Takes an array that must have this many values for each element.</summary>
    T[] Column<T>(Tags tag, int count, int fields = 1)
    {
        // With count 0 the column may be missing, and one that is present is ignored.
        if (count == 0)
            return [];
        var column = Value<T[]>(tag);
        // Multiplied as long, because an int could wrap to a small length: 1431655766 * 3 would
        // become 2. A negative count fails too, since no length equals it.
        Morsk.Assert(column != null && column.Length == (long)count * fields, "invalid column");
        return column;
    }

    /// <summary>
    /// For lands, obstacles and targets the columns are checked before this runs, so the count that
    /// sizes the array is backed by data really read.
    /// </summary>
    static T[] Rows<T>(int count, Func<int, T> row)
    {
        var rows = new T[count];
        for (var i = 0; i < count; i++)
            rows[i] = row(i);
        return rows;
    }

    /// <summary>
    /// Undoes the exporter's layout: count is the length of one block, and i the place within it.
    /// </summary>
    static Vector3 Vector(float[] blocks, int count, int i) => new(blocks[i], blocks[count + i], blocks[2 * count + i]);

    /// <summary>
    /// Refuses NaN and both infinities as the floats are read, so that coordinates in the finished
    /// records are finite numbers.
    /// </summary>
    static float[] TakeFinite(BinaryStream stream)
    {
        var values = stream.TakeFloatArray();
        Morsk.Assert(values.All(float.IsFinite), "invalid coordinate");
        return values;
    }
}
