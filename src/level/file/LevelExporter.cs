/*
 * Turns a document into the tagged elements of a level file through a BinaryExporter.
 * DocumentToBinary writes the header and the counts first, then the columns of lands, obstacles
 * and targets, the chains, the prebuilt meshes, the first shot and the example replay. Column lays
 * out the fields of the records one after another, and the importer reads them back by the same
 * arithmetic. A change of layout, tag or value type must therefore be made on both sides.
 */
using com.file;
using dna.tessarunvald.level;
using kx.core.math;

namespace com.tessarunvald.level.file;

/// <summary>
/// Writes a document as a level file. Fields are columns: one array for all elements of a kind, points and vectors as all
/// x, then all y, then all z. Each bumper, conveyor and way has two arrays of its own.
/// </summary>
public sealed class Exporter
{
    /// <summary>
    /// False for a null document; otherwise the result is that of CreateBinary.
    /// </summary>
    public bool DocumentToBinary(dna.tessarunvald.level.Document? document, out byte[]? binary)
    {
        binary = null;
        if (document == null)
            return false;
        var writer = new BinaryExporter();
        writer.Init();
        writer.SetHeader(Format.kCurrent, Format.kVersion);
        // Counts must come before the chains: the importer opens the lists for points and segments
        // when it meets a chain count, and has nowhere to put an array that comes earlier.
        writer.AddS32((short)Tags.DocumentLandCount, document.land_count);
        writer.AddS32((short)Tags.DocumentObstacleCount, document.obstacle_count);
        writer.AddS32((short)Tags.DocumentTargetCount, document.target_count);
        writer.AddS32((short)Tags.DocumentBumperCount, document.bumper_count);
        writer.AddS32((short)Tags.DocumentConveyorCount, document.conveyor_count);
        writer.AddS32((short)Tags.DocumentWayCount, document.way_count);
        // A kind with count 0 writes no columns, and its array may then be null. The importer asks
        // for no column when the count is 0.
        if (document.land_count > 0)
            AddLands(writer, document.lands!);
        if (document.obstacle_count > 0)
            AddObstacles(writer, document.obstacles!);
        if (document.target_count > 0)
            AddTargets(writer, document.targets!);
        // The chains go by their arrays, not by the counts written above, so the two must agree or
        // the importer refuses the file.
        AddChains(writer, Tags.BumperPoints, Tags.BumperSegments, document.bumpers);
        AddChains(writer, Tags.ConveyorPoints, Tags.ConveyorSegments, document.conveyors);
        AddChains(writer, Tags.WayPoints, Tags.WaySegments, document.ways);
        // A mesh that is null leaves no element behind, and the importer gives null for it again.
        if (document.mesh.land_mesh != null)
            writer.AddByteArray((short)Tags.MeshLandMesh, document.mesh.land_mesh);
        if (document.mesh.land_collision != null)
            writer.AddByteArray((short)Tags.MeshLandCollision, document.mesh.land_collision);
        if (document.mesh.way_mesh != null)
            writer.AddByteArray((short)Tags.MeshWayMesh, document.mesh.way_mesh);
        AddFirstShot(writer, document.shoot_simulate);
        if (document.replay.example is { Length: > 0 } example)
            writer.AddByteArray((short)Tags.ReplayExampleBinary, example);
        return writer.CreateBinary(out binary);
    }

    /// <summary>
    /// Each tag fixes the type of its values: the importer takes shape types and directions as
    /// bytes, the other land columns as 32-bit integers.
    /// </summary>
    static void AddLands(BinaryExporter writer, DocumentLand[] lands)
    {
        writer.AddS32Array((short)Tags.LandTopShapeStep, Column(lands, land => land.top_shape_step));
        writer.AddS32Array((short)Tags.LandHeight, Column(lands, land => land.height));
        writer.AddS32Array((short)Tags.LandPoint, Column(lands, land => land.point_x, land => land.point_y, land => land.point_z));
        writer.AddByteArray((short)Tags.LandTopShapeType, Column(lands, land => land.top_shape_type));
        writer.AddByteArray((short)Tags.LandTopShapeDirection, Column(lands, land => land.top_shape_direction));
    }

    static void AddObstacles(BinaryExporter writer, DocumentObstacle[] obstacles)
    {
        writer.AddS32Array((short)Tags.ObstacleLocalRotate, Column(obstacles, obstacle => obstacle.local_rotate));
        writer.AddS32Array((short)Tags.ObstacleStageScale, Column(obstacles, obstacle => obstacle.stage_scale));
        writer.AddU32Array((short)Tags.ObstacleObstacleId, Column(obstacles, obstacle => obstacle.obstacle_id));
        writer.AddS32Array((short)Tags.ObstaclePoint, Column(obstacles, o => o.point_x, o => o.point_y, o => o.point_z));
        writer.AddFloatArray((short)Tags.ObstacleWorld, Column(obstacles, o => o.world_x, o => o.world_y, o => o.world_z));
        writer.AddFloatArray((short)Tags.ObstacleUp, Column(obstacles, o => o.up_x, o => o.up_y, o => o.up_z));
        writer.AddByteArray((short)Tags.ObstacleDirection, Column(obstacles, obstacle => obstacle.direction));
    }

    static void AddTargets(BinaryExporter writer, DocumentTarget[] targets)
    {
        writer.AddU32Array((short)Tags.TargetTargetId, Column(targets, target => target.target_id));
        writer.AddS32Array((short)Tags.TargetPoint, Column(targets, target => target.point_x, target => target.point_y, target => target.point_z));
        writer.AddFloatArray((short)Tags.TargetWorld, Column(targets, target => target.world_x, target => target.world_y, target => target.world_z));
        writer.AddS32Array((short)Tags.TargetTargetAttribute, Column(targets, target => (int)target.attribute));
    }

    /// <summary>
    /// The importer pairs the first points array with the first segments array, the second with the
    /// second, and so on. So a chain without points or segments still writes an empty array;
    /// leaving it out would shift the chains after it.
    /// </summary>
    static void AddChains(BinaryExporter writer, Tags points_tag, Tags segments_tag, DocumentChain[]? chains)
    {
        foreach (var chain in chains ?? [])
            writer.AddFloatArray((short)points_tag, Vectors(chain.points ?? [], point => point));
        foreach (var chain in chains ?? [])
            writer.AddFloatArray((short)segments_tag,
                [.. Vectors(chain.segments ?? [], segment => segment.start), .. Vectors(chain.segments ?? [], segment => segment.end)]);
    }

    /// <summary>
    /// Written even when all values are 0. The importer takes the ability id as 32 bits and the
    /// angles and spins as 16 bits, so the widths here must stay as they are.
    /// </summary>
    static void AddFirstShot(BinaryExporter writer, DocumentShootSimulate shot)
    {
        writer.AddS16((short)Tags.ShootSimulateFirstDefaultBallAngle, shot.first_default_ball_angle);
        writer.AddS16((short)Tags.ShootSimulateFirstShootBallAngle, shot.first_shoot_ball_angle);
        writer.AddU32((short)Tags.ShootSimulateFirstShootBallAbilityId, shot.first_shoot_ball_ability_id);
        writer.AddS16((short)Tags.ShootSimulateFirstShootBallVerticalSpin, shot.first_shoot_ball_vertical_spin);
        writer.AddS16((short)Tags.ShootSimulateFirstShootBallHorizontalSpin, shot.first_shoot_ball_horizontal_spin);
    }

    /// <summary>
    /// Gives three blocks, x, y and z, each as long as rows. Segments join two such results: with 2
    /// segments the starts fill indices 0 to 5 and the ends 6 to 11.
    /// </summary>
    static float[] Vectors<T>(T[] rows, Func<T, Vector3> vector) =>
        Column(rows, row => (float)vector(row).x, row => (float)vector(row).y, row => (float)vector(row).z);

    /// <summary>
    /// Value row of a field lands at field * rows.Length + row. Two points (1,2,3) and (4,5,6)
    /// become 1, 4, 2, 5, 3, 6, with the second y at 1 * 2 + 1 = 3.
    /// </summary>
    static V[] Column<T, V>(T[] rows, params ReadOnlySpan<Func<T, V>> fields)
    {
        var column = new V[fields.Length * rows.Length];
        for (var field = 0; field < fields.Length; field++)
            for (var row = 0; row < rows.Length; row++)
                column[field * rows.Length + row] = fields[field](rows[row]);
        return column;
    }
}
