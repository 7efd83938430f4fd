using com.tessarunvald.level.collision;
using com.tessarunvald.renderer.level;

namespace com.tessarunvald.level;

// What can be seen of the ground follows the tiles column by column.
public sealed partial class System
{
    LandMeshCreator? land_mesh_creator_;
    LandMeshRender? land_mesh_render_;
    /// <summary>A column or its tint has changed since the strips were made.</summary>
    bool update_land_mesh_ = true;

    public LandMeshCreator? land_mesh_creator => land_mesh_creator_;

    public bool UpdateTileMesh()
    {
        if (!IsSetuped() || land_mesh_creator_ == null)
            return false;
        update_land_mesh_ |= update_tile_meshes_.Count > 0;
        var tiles = new Tile[parameter_.tile_size.y];
        foreach (var land_index in update_tile_meshes_)
        {
            tiles_![land_index].state &= ~Tile.States.UpdateRenderMesh;
            var height = CopyColumn(land_index, tiles);
            if (height > 0 && GetLand(land_index, out var land))
                land_mesh_creator_.AddLandMesh(tiles, height, land.filter);
            else
                land_mesh_creator_.RemoveLandMesh(land_index);
        }
        update_tile_meshes_.Clear();
        return true;
    }

    public bool UpdateLandMesh()
    {
        if (!IsSetuped() || land_mesh_creator_ is not { } creator)
            return false;
        if (!update_land_mesh_)
            return true;
        update_land_mesh_ = false;
        return creator.CreateOptimizedMesh() && land_mesh_render_!.RecreateMeshes(
            creator.wall_strip_count, creator.wall_vertices, creator.wall_uvs, creator.wall_colors, creator.wall_triangles,
            creator.ground_strip_count, creator.ground_vertices, creator.ground_uvs,
                creator.ground_colors, creator.ground_triangles, gpu.Layers.game);
    }

    public bool CreateLandMeshBinary([NotNullWhen(true)] out byte[]? binary)
    {
        binary = null;
        return land_mesh_creator_ is { } creator && new LandMeshExporter().CreateBinary(
            creator.ground_strip_count, creator.ground_vertices, creator.ground_uvs, creator.ground_colors, creator.ground_triangles,
            creator.wall_strip_count, creator.wall_vertices, creator.wall_uvs, creator.wall_colors, creator.wall_triangles, out binary, out _)
                && binary != null;
    }

    void ClearLandMesh()
    {
        land_mesh_creator_?.Clear();
        update_land_mesh_ = true;
        UpdateLandMesh();
    }

    /// <summary>
    /// Copies the walls and the top piece of a column for drawing. What an obstacle stands on looks flat, whatever it is to the ball.
    /// </summary>
    int CopyColumn(int land_index, Tile[] column)
    {
        var layer = parameter_.tile_size.x * parameter_.tile_size.z;
        for (var height = 0; height < column.Length; height++)
        {
            var tile = tiles_![land_index + height * layer];
            // A footprint that reaches into a higher land leaves its walls standing.
            if (tile.shape_obstacle.type != ShapeTypes.Unknown && tile.shape_land.type == ShapeTypes.Wall)
            {
                tile.shape_obstacle = default;
                tile.reference_shape_step = 0;
                tile.omit = 0;
                AttachTileShapeMesh(ref tile, parameter_.tile_scale);
            }
            if (tile.shape_obstacle.type != ShapeTypes.Unknown)
            {
                tile.use = true;
                tile.type |= ElementTypes.Land;
                tile.shape_land = new(ShapeTypes.Flat, Shape.GetMinStep(ShapeTypes.Flat), Directions.North);
                tile.shape_obstacle = default;
                AttachTileShapeMesh(ref tile, parameter_.tile_scale);
                column[height] = tile;
                return height + 1;
            }
            if (!tile.is_origin)
                return height;
            column[height] = tile;
        }
        return column.Length;
    }
}
