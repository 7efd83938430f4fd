/*
 * Keeps one mesh for each way id and changes it when the level reports a change. SetLevel
 * subscribes to the level's events, whose handlers go through AttachMesh, DetachMesh, SetFilter
 * and Clear. DoAttachMesh turns segments into tile middles, marks their columns in exist_table_,
 * works out neighbour masks in table_, then copies ground triangles and picks texture coordinates
 * by mask. The ways share both tables, so attaching marks columns and detaching frees them.
 * AttachBinaryWays bypasses all this with a separate preview mesh, and ExportBinary joins the
 * stored vertices of the ways into one mesh.
 */
using com.tessarunvald.level;
using dna.tessarunvald.level;
using kx.core.math;
using kx.resource;
using resource;
using Zarvo.Engine;
using Level = com.tessarunvald.level.System;
using Mesh = kx.lowlevelrender.Mesh;

namespace com.tessarunvald.renderer.level;

using Material = Zarvo.Engine.Material;

/// <summary>
/// Paints ways on the ground. Each of their tiles shows a copy of its own ground a little higher, so a way follows every
/// slope, with a picture that joins those of its neighbours.
/// </summary>
public sealed class WayRender : COM
{
    public enum Resources { MaterialWay, Max }

    /// <summary>Asks the owner for <see cref="SetLevel"/>.</summary>
    public event Action? RequestSetLevelEvent;

    /// <summary>
    /// vertices and uvs run in parallel, entry i of one belonging to entry i of the other. They
    /// stay after the mesh is made because ExportBinary reads them; lands is kept so that
    /// DoDetachMesh knows which columns to free.
    /// </summary>
    sealed class WayModel
    {
        public int[] lands = [];
        public Mesh? mesh;
        public readonly List<Vec3> vertices = [];
        public readonly List<Vec2> uvs = [];
    }

    Level? level_;
    Set<Resources>? resources_;
    Node? root_way_;
    WayModel[] way_models_ = [];
    FilterMaterials? material_;
    // For each column whether a way covers it, and the row of its picture.
    bool[] exist_table_ = [];
    byte[] table_ = [];
    LandMeshCreator? land_mesh_creator_;
    Mesh? preview_mesh_;

    /// <summary>Follows the ways of the level from now on.</summary>
    public void SetLevel(Level? level)
    {
        Unsubscribe();
        level_ = level;
        if (level == null)
            return;
        level.ClearWayEvent += OnClearWay;
        level.FilterWayEvent += OnFilterWay;
        level.AttachWayEvent += OnAttachWay;
        level.DetachWayEvent += OnDetachWay;
        // Before CreateRootPhase there is no root_way_ to move, and that phase then asks level_
        // for the parent itself.
        if (level.GetRootLevel(out var parent))
            root_way_?.SetParent(parent, keepWorld: false);
    }

    /// <summary>Sets the creator of the ground that the ways copy.</summary>
    public void SetLandMeshCreator(LandMeshCreator? land_mesh_creator) => land_mesh_creator_ = land_mesh_creator;

    public bool AttachMesh(int id, Way way) => DoAttachMesh(id, way.GetSegmentCount(), way.segments!, way.filter);

    public bool DetachMesh(int id)
    {
        // The cast makes a negative id huge, so one comparison covers both ends: -1 becomes
        // 4294967295. An unknown id counts as detached already.
        if ((uint)id < (uint)way_models_.Length)
            DoDetachMesh(way_models_[id]);
        return true;
    }

    public bool SetFilter(int id, Filters filter)
    {
        if ((uint)id >= (uint)way_models_.Length || way_models_[id].mesh is not { } mesh || !GetMaterial(filter, out var material))
            return false;
        mesh.SetMaterial(material);
        return true;
    }

    public bool Clear()
    {
        foreach (var way in way_models_)
            DoDetachMesh(way);
        return IsInitialized();
    }

    /// <summary>
    /// A null array gives false even for way_count 0, as null equals no number. The position in the
    /// array becomes the way id, and All stops at the first failure with the ways before it still
    /// attached.
    /// </summary>
    public bool AttachDocumentWays(int way_count, DocumentWay[]? document_ways) =>
        document_ways?.Length == way_count && document_ways.Index().All(way => AttachDocumentWay(way.Index, way.Item));

    public bool AttachDocumentWay(int id, DocumentWay document_way) =>
        document_way.segments?.Length == document_way.segment_count
        && (document_way.segment_count < 1 || DoAttachMesh(id, document_way.segment_count, document_way.segments, Filters.Unknown));

    /// <summary>Shows the ways of a level file, without their level.</summary>
    public bool AttachBinaryWays(byte[]? binary)
    {
        if (!IsInitialized() || !new WayMeshImporter().ImportBinary(binary, out _, out var vertices, out var uvs, out _, out var triangles))
            return false;
        // Replaced only after the import has succeeded, so a bad file leaves the former preview
        // standing.
        preview_mesh_?.Dispose();
        preview_mesh_ = CreateMesh(material_!.unknown);
        preview_mesh_.SetVertices(vertices, uvs, null, triangles, MeshShape.Triangles);
        return true;
    }

    /// <summary>All ways as one mesh; no binary for a course without any.</summary>
    public bool ExportBinary(out byte[]? binary)
    {
        binary = null;
        if (!IsInitialized())
            return false;
        Vec3[] vertices = [.. way_models_.SelectMany(way => way.vertices)];
        // Vertices are not shared between triangles, so the indices merely count up: two flat
        // tiles give 12 vertices and the indices 0 to 11.
        return vertices.Length == 0 || new WayMeshExporter().CreateBinary(vertices, [.. way_models_.SelectMany(way => way.uvs)],
            [.. vertices.Select(_ => Colour.White)], [.. Enumerable.Range(0, vertices.Length)], out binary, out _);
    }

    public bool GetMaterial(Filters filter, out Material? material)
    {
        material = material_?.Get(filter);
        return true;
    }

    protected override bool SetupPhase() =>
        AddPhase(PhaseCategories.Initialize, RequestLoadResourcePhase)
        && AddPhase(PhaseCategories.Initialize, WaitLoadResourcePhase)
        && AddPhase(PhaseCategories.Initialize, CreateRootPhase)
        && AddPhase(PhaseCategories.Initialize, CreateMaterialPhase)
        && AddPhase(PhaseCategories.Initialize, CreateWaysPhase)
        && AddPhase(PhaseCategories.Initialize, CreateTablePhase);

    protected override void Shutdown()
    {
        RequestSetLevelEvent = null;
        Unsubscribe();
        preview_mesh_?.Dispose();
        // Needs way_models_ to find the meshes and the tables to free their columns, so the arrays
        // are emptied only afterwards.
        Clear();
        material_?.Destroy();
        DisposeGameObject(root_way_);
        resources_?.Term();
        way_models_ = [];
        exist_table_ = [];
        table_ = [];
        level_ = null;
        land_mesh_creator_ = null;
        preview_mesh_ = null;
        root_way_ = null;
        resources_ = null;
        material_ = null;
    }

    bool RequestLoadResourcePhase(double time_step, out bool completed)
    {
        completed = true;
        resources_ = new();
        return resources_.Init((int)Resources.Max)
            && resources_.Add<Material>(Resources.MaterialWay, $"Material/tessarunvald/way{gameplay_parameter.level.motif.value:D8}",
                ResourceErrorAction.Title) != null;
    }

    bool WaitLoadResourcePhase(double time_step, out bool completed)
    {
        resources_!.Process();
        completed = !resources_.IsLoading();
        return true;
    }

    bool CreateRootPhase(double time_step, out bool completed)
    {
        completed = CreateGameObject("way", gpu.Layers.game, out root_way_);
        // Raised once root_way_ exists, so that SetLevel, called in answer, can place it at once
        // and level_ is set for the lines below.
        RequestSetLevelEvent?.Invoke();
        Node? parent = null;
        if (level_?.GetRootLevel(out parent) != true)
            parent = root;
        if (parent.Exists())
            root_way_!.SetParent(parent, keepWorld: false);
        root_way_!.Position = new(0, (float)HeightOffset.kWay, 0);
        return completed;
    }

    bool CreateMaterialPhase(double time_step, out bool completed)
    {
        material_ = resources_!.TryGet<Material>(Resources.MaterialWay, out var way) ? FilterMaterials.Tint(way.GetAsset()) : null;
        return completed = material_ != null;
    }

    bool CreateWaysPhase(double time_step, out bool completed)
    {
        completed = true;
        way_models_ = [.. Enumerable.Range(0, Math.Max(gameplay_parameter.level.capacity_way, 0)).Select(_ => new WayModel())];
        return true;
    }

    bool CreateTablePhase(double time_step, out bool completed)
    {
        completed = true;
        var size = gameplay_parameter.level.tile_size;
        // One entry for each x and z; height has no part in it, as TryGetLand sets y to 0. A 10 by
        // 20 grid takes 200 entries.
        exist_table_ = new bool[size.x * size.z];
        table_ = new byte[exist_table_.Length];
        return true;
    }

    void OnClearWay()
    {
        // The subscription can begin in CreateRootPhase, before material_, way_models_ and the
        // tables are made; here and in the three handlers below, events that come too early are
        // dropped.
        if (IsInitialized())
            Clear();
    }

    void OnFilterWay(int id, Filters filter)
    {
        if (IsInitialized())
            SetFilter(id, filter);
    }

    void OnAttachWay(int id, Way way)
    {
        if (IsInitialized())
            AttachMesh(id, way);
    }

    void OnDetachWay(int id)
    {
        if (IsInitialized())
            DetachMesh(id);
    }

    void Unsubscribe()
    {
        if (level_ == null)
            return;
        level_.ClearWayEvent -= OnClearWay;
        level_.FilterWayEvent -= OnFilterWay;
        level_.AttachWayEvent -= OnAttachWay;
        level_.DetachWayEvent -= OnDetachWay;
    }

    Mesh CreateMesh(Material? material)
    {
        var mesh = new Mesh();
        mesh.Create("mesh", gpu.Layers.game, material);
        mesh.gameobject!.SetParent(root_way_, keepWorld: false);
        return mesh;
    }

    /// <summary>
    /// Makes the tiles of a way. It goes on by half a tile with each segment, so every other one begins in the middle of a new tile.
    /// </summary>
    bool DoAttachMesh(int id, int segment_count, Segment[] segments, Filters filter)
    {
        if (!IsInitialized() || (uint)id >= (uint)way_models_.Length)
            return false;
        var way = way_models_[id];
        // Frees the columns of the mesh that this id had before, so they do not count as
        // neighbours of the new one.
        DoDetachMesh(way);
        GetMaterial(filter, out var material);
        way.mesh = CreateMesh(material);
        // Takes the start of segments 0, 2, 4 and so on; five segments give two tiles, from
        // segments 0 and 2, and a last odd one adds none.
        var middles = Enumerable.Range(0, segment_count / 2).Select(tile => segments[2 * tile].start).ToArray();
        if (middles.Length == 0)
            return true;
        // way.lands is filled before UpdateTable marks the columns, so DoDetachMesh can unmark
        // them if a later step fails. The masks must be ready before AddTile, which reads them for
        // the texture coordinates.
        if (!TryGetLands(middles, out way.lands) || !UpdateTable(way.lands)
            || !middles.Zip(way.lands).All(tile => AddTile(way, tile.First, tile.Second)))
        {
            DoDetachMesh(way);
            return false;
        }
        way.mesh.SetVertices([.. way.vertices], [.. way.uvs], null, [.. Enumerable.Range(0, way.vertices.Count)], MeshShape.Triangles);
        return true;
    }

    void DoDetachMesh(WayModel way)
    {
        foreach (var land in way.lands)
        {
            exist_table_[land] = false;
            table_[land] = 0;
        }
        way.lands = [];
        way.mesh?.Dispose();
        way.mesh = null;
        way.vertices.Clear();
        way.uvs.Clear();
    }

    bool TryGetLands(Vector3[] middles, out int[] lands)
    {
        lands = new int[middles.Length];
        for (var i = 0; i < middles.Length; i++)
        {
            Level.WorldPointToTilePoint(middles[i], gameplay_parameter.level.tile_scale, out var point);
            if (TryGetLand(point, out lands[i]))
                continue;
            lands = [];
            return false;
        }
        return true;
    }

    bool TryGetLand(TilePoint point, out int land) =>
        Level.TilePointToTileIndex(new(point.x, 0, point.z), gameplay_parameter.level.tile_size, out land);

    /// <summary>Chooses the pictures of a way's tiles. Those of the ways beside it change, too.</summary>
    bool UpdateTable(int[] lands)
    {
        // Marks the whole way before any mask is made; otherwise a tile would miss the neighbours
        // that come after it in lands.
        foreach (var land in lands)
            exist_table_[land] = true;
        foreach (var land in lands)
        {
            Level.TileIndexToTilePoint(land, gameplay_parameter.level.tile_size, out var point);
            // Neighbours get new masks too, as this tile is now next to them. A neighbour for
            // which TryGetLand finds no index makes the whole way fail.
            if (!AttachWay(point) || !WayTable.rounds.All(offset => AttachWay(point + offset)))
                return false;
        }
        return true;
    }

    bool AttachWay(TilePoint point)
    {
        if (!TryGetLand(point, out var land))
            return false;
        var mask = 0;
        // Bit i stands for the neighbour at rounds[i]: ways at rounds[0] and rounds[2] give 1 + 4
        // = 5. A neighbour without an index counts as empty.
        for (var i = 0; i < WayTable.rounds.Length; i++)
            if (TryGetLand(point + WayTable.rounds[i], out var neighbour) && exist_table_[neighbour])
                mask |= 1 << i;
        table_[land] = (byte)mask;
        return true;
    }

    bool AddTile(WayModel way, Vector3 middle, int land)
    {
        // Without a creator from SetLandMeshCreator no tile can be made, so it has to be set
        // before ways attach.
        if (land_mesh_creator_ == null || !land_mesh_creator_.ExistLandMesh(land, out var exist))
            return false;
        Level.TileIndexToTilePoint(land, gameplay_parameter.level.tile_size, out var point);
        Vec3[]? vertices;
        if (!exist)
        {
            // No ground mesh to copy: two flat triangles at height 0, reaching 1 to each side of
            // the middle. A middle at x 3, z 5 spans x 2 to 4 and z 4 to 6.
            Vec3 a = Corner(-1, 1), b = Corner(1, 1), c = Corner(-1, -1), d = Corner(1, -1);
            vertices = [a, b, c, c, b, d];
        }
        else if (!land_mesh_creator_.GetGroundVertices(point, out vertices))
            return false;
        foreach (var vertex in vertices!)
        {
            way.vertices.Add(vertex);
            way.uvs.Add(GetUv(table_[land], vertex.X - middle.x, vertex.Z - middle.z));
        }
        return true;

        Vec3 Corner(int x, int z) => new((float)(middle.x + x), 0, (float)(middle.z + z));
    }

    /// <summary>The texture coordinates of one of the tile's four corners.</summary>
    static Vec2 GetUv(int mask, double x, double z)
    {
        // A vertex on a middle line of the tile is no corner and gets 0, 0.
        if (x == 0 || z == 0)
            return Vec2.Zero;
        // Corners count from 0 at low x and high z: x 1, z -1 gives 2 + 1 = 3, so the pair is read
        // from entries 6 and 7 of the mask's row.
        var corner = (z > 0 ? 0 : 2) + (x > 0 ? 1 : 0);
        return new((float)WayTable.UV[mask][2 * corner], (float)WayTable.UV[mask][2 * corner + 1]);
    }
}
