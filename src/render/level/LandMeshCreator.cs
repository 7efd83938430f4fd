/*
 * Keeps two meshes per column, one for its walls and one for its ground, in arrays indexed by
 * column, and joins each array into strips on request. The start phase sizes the arrays by the
 * level, so no column can be added before it. Adding, removing and filtering change only the
 * columns; the strips, and the properties that show them, follow at the next CreateOptimizedMesh.
 * A slot's exist flag has to be asked before its arrays are used.
 */
using com.tessarunvald.level;
using Zarvo.Engine;
using Level = com.tessarunvald.level.System;

namespace com.tessarunvald.renderer.level;

/// <summary>
/// Turns the columns of a course into ground and banded walls. Every column has meshes of its own, so that an edit rebuilds
/// only what it changed; they are joined into strips for drawing and saving.
/// </summary>
public sealed partial class LandMeshCreator : COM
{
    /// <summary>The most vertices of a strip. Every triangle has three of its own, so none is cut in two.</summary>
    const int kStripSize = 60_000;

    /// <summary>The indices of a mesh simply count its vertices.</summary>
    public struct LandMesh
    {
        /// <summary>
        /// While false, the arrays below are null.
        /// </summary>
        public bool exist;
        /// <summary>Bounds of the corners of its walls.</summary>
        public Vec3 top, bottom;
        public Vec3[]? vertices;
        public Vec2[]? uvs;
        public Colour[]? colors;
        public int[]? triangles;
        /// <summary>Multiplied into the colours when the strips are made.</summary>
        public Colour filter;
    }

    int land_capacity_;
    LandMesh[] wall_meshes_ = [], ground_meshes_ = [];
    Strips wall_ = Strips.None, ground_ = Strips.None;

    // As of the last CreateOptimizedMesh, which makes new arrays: whoever took these can keep them.
    public int wall_strip_count => wall_.Count;
    /// <summary>
    /// Null before the first join and after shutdown; a join without any mesh gives empty arrays
    /// instead.
    /// </summary>
    public Vec3[][]? wall_vertices => wall_.Vertices;
    public Vec2[][]? wall_uvs => wall_.Uvs;
    public Colour[][]? wall_colors => wall_.Colours;
    public int[][]? wall_triangles => wall_.Triangles;
    public int ground_strip_count => ground_.Count;
    public Vec3[][]? ground_vertices => ground_.Vertices;
    public Vec2[][]? ground_uvs => ground_.Uvs;
    public Colour[][]? ground_colors => ground_.Colours;
    public int[][]? ground_triangles => ground_.Triangles;

    /// <summary>Builds the meshes of a column from its lowest <paramref name="height"/> tiles, given from the bottom up.</summary>
    public bool AddLandMesh(Tile[]? tiles, int height, Filters filter)
    {
        if (!IsInitialized() || !CreateWallMeshVertices(tiles, height, out var wall))
            return false;
        // Ground is built just when the obstacle type of the top tile is Unknown; otherwise its
        // slot stays empty. Both meshes are finished before either is stored, so a failure leaves
        // the column as it was.
        ClearLandMesh(out var ground);
        var top = tiles![height - 1];
        if (top.shape_obstacle.type == com.tessarunvald.level.collision.ShapeTypes.Unknown && !CreateGroundMeshVertices(top, out ground))
            return false;
        Filter.GetColor(filter, out wall.filter);
        ground.filter = wall.filter;
        // The index of the lowest tile is that of the column, and it has to be below
        // land_capacity_.
        wall_meshes_[tiles[0].index] = wall;
        ground_meshes_[tiles[0].index] = ground;
        return true;
    }

    public bool RemoveLandMesh(int land_index)
    {
        if (!HasMesh(land_index))
            return false;
        ClearLandMesh(out wall_meshes_[land_index]);
        ClearLandMesh(out ground_meshes_[land_index]);
        return true;
    }

    /// <summary>
    /// The built colours stay unfiltered, so a new filter replaces the old one instead of
    /// multiplying onto it.
    /// </summary>
    public bool SetFilterLand(int tile_index, Filters filter)
    {
        if (!HasMesh(tile_index))
            return false;
        Filter.GetColor(filter, out var color);
        wall_meshes_[tile_index].filter = ground_meshes_[tile_index].filter = color;
        return true;
    }

    public bool SetAllFilter(Filters filter)
    {
        for (var i = 0; i < land_capacity_; i++)
            SetFilterLand(i, filter);
        return true;
    }

    public bool Clear()
    {
        // Before the start the capacity is 0, so nothing is removed and the result is false.
        for (var i = 0; i < land_capacity_; i++)
            RemoveLandMesh(i);
        return IsInitialized();
    }

    public bool CreateOptimizedMesh()
    {
        if (!IsInitialized())
            return false;
        wall_ = Strips.Join(wall_meshes_);
        ground_ = Strips.Join(ground_meshes_);
        return true;
    }

    public bool ExistLandMesh(Tile tile, out bool exist) => ExistLandMesh(tile.index, out exist);

    /// <summary>
    /// Gives two answers: the result tells whether the index belongs to a column, exist whether
    /// that column has walls or ground.
    /// </summary>
    public bool ExistLandMesh(int tile_index, out bool exist)
    {
        exist = HasMesh(tile_index);
        return CheckLandMeshIndex(tile_index, out var valid) && valid;
    }

    /// <summary>The ground of the column in which the point lies, at any height.</summary>
    public bool GetGroundVertices(TilePoint tile_point, out Vec3[]? vertices)
    {
        vertices = null;
        // The point is moved to height 0 because columns are stored by the index of their lowest
        // tile.
        if (!IsInitialized() || !Level.TilePointToTileIndex(new(tile_point.x, 0, tile_point.z), gameplay_parameter.level.tile_size, out var index)
            || !ground_meshes_[index].exist)
            return false;
        // A copy, so that the caller can change it without touching the column.
        vertices = [.. ground_meshes_[index].vertices!];
        return true;
    }

    public bool CheckLandMeshIndex(int tile_index, out bool valid)
    {
        // As uint a negative index becomes huge, -1 for example 4294967295, so one comparison
        // checks both ends.
        valid = IsInitialized() && (uint)tile_index < (uint)land_capacity_;
        return IsInitialized();
    }

    protected override bool SetupPhase() => AddPhase(PhaseCategories.Initialize, InitializePhase);

    protected override void Shutdown()
    {
        land_capacity_ = 0;
        wall_meshes_ = ground_meshes_ = [];
        wall_ = ground_ = Strips.None;
    }

    bool InitializePhase(double time_step, out bool completed)
    {
        completed = gameplay_parameter != null;
        if (!completed)
            return true;
        var size = gameplay_parameter!.level.tile_size;
        // One slot per column whatever its height: 20 by 30 tiles make 600.
        land_capacity_ = size.x * size.z;
        wall_meshes_ = new LandMesh[land_capacity_];
        ground_meshes_ = new LandMesh[land_capacity_];
        return true;
    }

    bool HasMesh(int land_index) =>
        (uint)land_index < (uint)land_capacity_ && (wall_meshes_[land_index].exist || ground_meshes_[land_index].exist);

    /// <summary>
    /// The bounds start at zero for the maximum and at 65535 for the minimum. White stands for no
    /// filter, and Join skips the tinting for it.
    /// </summary>
    static void ClearLandMesh(out LandMesh mesh) => mesh = new() { bottom = new(65535, 65535, 65535), filter = Colour.White };

    sealed record Strips(int Count, Vec3[][]? Vertices, Vec2[][]? Uvs, Colour[][]? Colours, int[][]? Triangles)
    {
        public static readonly Strips None = new(0, null, null, null, null);

        public static Strips Join(LandMesh[] meshes)
        {
            var total = 0;
            foreach (ref readonly var mesh in meshes.AsSpan())
                total += mesh.exist ? mesh.vertices!.Length : 0;
            // Rounded up: 150,000 vertices make strips of 60,000, 60,000 and 30,000. The indices
            // start again at 0 in each strip.
            var strips = new Strips((total + kStripSize - 1) / kStripSize, New<Vec3>(total), New<Vec2>(total), New<Colour>(total), New<int>(total));
            foreach (var triangles in strips.Triangles!)
                for (var i = 0; i < triangles.Length; i++)
                    triangles[i] = i;
            var start = 0;
            foreach (ref readonly var mesh in meshes.AsSpan())
            {
                if (!mesh.exist)
                    continue;
                Copy(mesh.vertices!, strips.Vertices!, start);
                Copy(mesh.uvs!, strips.Uvs!, start);
                Copy(mesh.filter == Colour.White ? mesh.colors! : Tint(mesh.colors!, mesh.filter), strips.Colours!, start);
                // Moves on only after all three copies, so that a vertex, its UV and its colour
                // land at the same place.
                start += mesh.vertices!.Length;
            }
            return strips;
        }

        static Colour[] Tint(Colour[] colors, Colour filter) => Array.ConvertAll(colors, color => color * filter);

        static T[][] New<T>(int total)
        {
            var strips = new T[(total + kStripSize - 1) / kStripSize][];
            for (var i = 0; i < strips.Length; i++)
                strips[i] = new T[Math.Min(kStripSize, total - i * kStripSize)];
            return strips;
        }

        /// <summary>
        /// Here start counts through all strips. A mesh of 9 vertices at 59,997 puts 3 into the
        /// first strip and 6 into the second. Meshes hold whole triangles and kStripSize is
        /// divisible by 3, so the cut falls between triangles.
        /// </summary>
        static void Copy<T>(T[] mesh, T[][] strips, int start)
        {
            for (ReadOnlySpan<T> from = mesh; from.Length > 0;)
            {
                var to = strips[start / kStripSize].AsSpan(start % kStripSize);
                var count = Math.Min(from.Length, to.Length);
                from[..count].CopyTo(to);
                from = from[count..];
                start += count;
            }
        }
    }
}
