/*
 * Copies the pieces of a level that are in use into flat records that the exporter can write.
 * Records filters and converts each kind with a Write method of its own, and the counts are then
 * taken from the finished arrays. World positions shrink to float on the way, as the file's
 * columns hold floats.
 */
using dna.tessarunvald.level;

namespace com.tessarunvald.level.file;

/// <summary>Turns the pieces of a level into the records of its document.</summary>
public sealed class Document
{
    /// <summary>The extension of level files.</summary>
    public const string kExtension = ".bytes";

    public bool CreateDocumentWithLevel(Land[]? lands, Obstacle[]? obstacles, Target[]? targets,
        Bumper[]? bumpers, Conveyor[]? conveyors, Way[]? ways,
        byte[]? land_mesh, byte[]? land_collision, DocumentShootSimulate shoot_simulate,
            byte[]? example_replay_binary, out dna.tessarunvald.level.Document document)
    {
        // The format stays Unknown, because this document wasn't read from a file. An empty replay
        // becomes null, the same as no replay.
        document = new()
        {
            lands = Records(lands, land => land.use, WriteLand),
            obstacles = Records(obstacles, obstacle => obstacle.use, WriteObstacle),
            targets = Records(targets, target => target.use, WriteTarget),
            bumpers = Records(bumpers, chain => chain.use, WriteChain<DocumentBumper>),
            conveyors = Records(conveyors, chain => chain.use, WriteChain<DocumentConveyor>),
            ways = Records(ways, chain => chain.use, WriteChain<DocumentWay>),
            mesh = new() { land_mesh = land_mesh, land_collision = land_collision },
            shoot_simulate = shoot_simulate,
            replay = new() { example = example_replay_binary is { Length: > 0 } ? example_replay_binary : null },
        };
        // Counted after the unused slots are gone, so each count fits its array; a kind given as
        // null counts 0.
        document.land_count = document.lands?.Length ?? 0;
        document.obstacle_count = document.obstacles?.Length ?? 0;
        document.target_count = document.targets?.Length ?? 0;
        document.bumper_count = document.bumpers?.Length ?? 0;
        document.conveyor_count = document.conveyors?.Length ?? 0;
        document.way_count = document.ways?.Length ?? 0;
        return true;
    }

    /// <summary>
    /// Filters before converting, so write never sees an unused slot. The order stays but the
    /// numbering doesn't: if only slots 1 and 4 of five are in use, they become records 0 and 1. A
    /// null array stays null.
    /// </summary>
    static R[]? Records<T, R>(T[]? slots, Func<T, bool> use, Converter<T, R> write) =>
        slots == null ? null : Array.ConvertAll(Array.FindAll(slots, slot => use(slot)), write);

    /// <summary>
    /// Type and direction must fit a byte, and the importer accepts only types from Wall to Convex
    /// and directions from North to West.
    /// </summary>
    static DocumentLand WriteLand(Land land) => new()
    {
        top_shape_type = (byte)land.top_shape.type, top_shape_step = land.top_shape.step, top_shape_direction = (byte)land.top_shape.direction,
        height = land.height, point_x = land.point.x, point_y = land.point.y, point_z = land.point.z,
    };

    static DocumentObstacle WriteObstacle(Obstacle obstacle) => new()
    {
        direction = (byte)obstacle.direction, local_rotate = obstacle.local_rotate,
        obstacle_id = obstacle.obstacle_id, stage_scale = obstacle.stage_scale,
        point_x = obstacle.point.x, point_y = obstacle.point.y, point_z = obstacle.point.z,
        world_x = (float)obstacle.world_position.x, world_y = (float)obstacle.world_position.y, world_z = (float)obstacle.world_position.z,
        up_x = (float)obstacle.up.x, up_y = (float)obstacle.up.y, up_z = (float)obstacle.up.z,
    };

    static DocumentTarget WriteTarget(Target target) => new()
    {
        target_id = target.target_id, attribute = target.attribute, point_x = target.point.x, point_y = target.point.y, point_z = target.point.z,
        world_x = (float)target.world_position.x, world_y = (float)target.world_position.y, world_z = (float)target.world_position.z,
    };

    /// <summary>
    /// The arrays of a chain may be longer than the part in use, so only that part is copied. A
    /// chain in use needs both arrays, even when its counts are 0.
    /// </summary>
    static T WriteChain<T>(Chain chain) where T : DocumentChain, new() => new()
    {
        point_count = chain.point_count, points = chain.points![..chain.point_count],
        segment_count = chain.GetSegmentCount(), segments = chain.segments![..chain.GetSegmentCount()],
    };
}
