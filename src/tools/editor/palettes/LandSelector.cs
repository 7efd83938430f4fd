/*
 * Builds one sample of land for each shape and posts the shape that is selected, with its tile.
 * Setup initializes the mesh creator and one renderer per shape, waits until they have started,
 * then builds a column of tiles for each shape and hands its mesh to the renderer. The creator is
 * shared, so the meshes are made one after another. Shapes, renderers and the palette's objects
 * are matched by index, which also turns a selection back into its shape.
 */
using com.tessarunvald.level;
using com.tessarunvald.level.collision;
using com.tessarunvald.renderer.level;

namespace com.tessarunvald.ui;

/// <summary>The palette of the eight shapes of land.</summary>
public sealed class LandSelector : ObjectsSelector
{
    /// <summary>How many tiles high a sample is, and the row of its shaped top, which is also the height of a new land.</summary>
    public const int kTileHeight = 6, kGroundTileHeight = 5;
    const int kGroundStep = 1;

    static readonly ShapeTypes[] kShapes =
    [
        ShapeTypes.Flat, ShapeTypes.Slope, ShapeTypes.HalfSlope, ShapeTypes.Concave, ShapeTypes.SingleConvex, ShapeTypes.LooseHill,
        ShapeTypes.SteepHill, ShapeTypes.Convex,
    ];

    readonly LandMeshCreator land_mesh_creator_ = new();
    readonly LandMeshRender[] renders_ = Array.ConvertAll(kShapes, _ => new LandMeshRender());

    /// <summary>The tile, the shape, its step, the land's height and its direction.</summary>
    public event Action<TilePoint, ShapeTypes, int, int, Directions>? PostedLandEvent;

    /// <summary>
    /// A new array on each read, but of the same instances, so the wait and the shutdown handle the
    /// same helpers.
    /// </summary>
    COM[] helpers => [land_mesh_creator_, .. renders_];

    protected override bool SetupObjectPhase() => AddSetup(InitializeHelpers) && AddWait(StartHelpers)
        && AddSetup(() => kShapes.Zip(renders_).All(land => CreateMesh(land.First, land.Second)));

    protected override void ShutdownObject()
    {
        foreach (var helper in helpers) helper.Terminate();
    }

    protected override void NotifySelectedObject(int selected_object_index, TilePoint tile_point) =>
        PostedLandEvent?.Invoke(tile_point, kShapes[selected_object_index], kGroundStep, kGroundTileHeight, Directions.North);

    bool InitializeHelpers() =>
        CreateObjects(kShapes.Length) && land_mesh_creator_.Initialize(null, gameplay_parameter, root, hud_camera, game_camera)
        && renders_.Zip(objects).All(land => land.First.Initialize(null, gameplay_parameter, land.Second, hud_camera, game_camera));

    /// <summary>Lets the helpers start; true once each has started or failed.</summary>
    bool StartHelpers()
    {
        foreach (var helper in helpers) helper.Process(0);
        // A failed helper ends the wait too; CreateMesh then returns false for a renderer that is
        // not initialized.
        return helpers.All(helper => helper.IsInitialized() || helper.IsFailed());
    }

    bool CreateMesh(ShapeTypes shape, LandMeshRender render)
    {
        // Rows 0 to 4 are walls and row 5 has the shape, six tiles in all.
        Tile[] column = [.. Enumerable.Range(0, kTileHeight).Select(row => CreateTile(row, row < kGroundTileHeight ? ShapeTypes.Wall : shape))];
        var made = land_mesh_creator_;
        // The order matters: the creator's arrays are read only after the optimized mesh is made,
        // and the land is removed last, so that the next shape starts without it.
        return render.IsInitialized() && made.AddLandMesh(column, kTileHeight, Filters.Unknown) && made.CreateOptimizedMesh()
            && render.RecreateMeshes(made.wall_strip_count, made.wall_vertices, made.wall_uvs, made.wall_colors, made.wall_triangles,
                made.ground_strip_count, made.ground_vertices, made.ground_uvs, made.ground_colors, made.ground_triangles, gpu.Layers.ui)
            && made.RemoveLandMesh(0);
    }

    Tile CreateTile(int row, ShapeTypes shape)
    {
        var scale = gameplay_parameter.level.tile_scale;
        level.System.SetupTileDefault(row, Tile.States.Unknown, new(1, kTileHeight, 1), scale, out var tile);
        tile.use = true;
        tile.type = ElementTypes.Land;
        tile.reference_shape_step = 0;
        tile.omit = 0;
        // The step is 1 unless the shape's least step is greater: a least step of 2 would give 2.
        tile.shape_land = new(shape, Math.Max(kGroundStep, Shape.GetMinStep(shape)), Directions.North);
        level.System.AttachTileShapeMesh(ref tile, scale);
        return tile;
    }
}
