/*
 * Builds a node with a drawer and fills its mesh with geometry given as arrays. The longer Create
 * overloads run in a fixed order: node and drawer, empty mesh, materials, then vertices. The
 * number of materials decides how many parts the mesh gets, so materials have to be set before the
 * geometry. Both SetVertices overloads turn their indices into a function from part to array and
 * leave the work to Refill. Dispose resets the state so that Create can be called again.
 */
using Zarvo.Engine;

namespace kx.lowlevelrender;

/// <summary>A node that draws what code has computed: one geometry, once with each of its materials.</summary>
public sealed class Mesh
{
    MeshDrawer? mesh_renderer_;
    Zarvo.Engine.Mesh? mesh_;
    /// <summary>
    /// The length of the last material array, read by Refill as the number of parts.
    /// </summary>
    int material_count_;

    public Node? gameobject { get; private set; }
    public MeshDrawer? mesh_renderer => mesh_renderer_;
    /// <summary>What holds the mesh is also what draws it.</summary>
    public MeshDrawer? mesh_filter => mesh_renderer_;
    public Zarvo.Engine.Mesh? mesh => mesh_;

    /// <summary>
    /// Makes only node and drawer. There is no mesh yet, so SetVertices asserts after this overload
    /// alone.
    /// </summary>
    public bool Create(string? name, int layer)
    {
        Morsk.Assert(name != null, "Invalid variables");
        Morsk.Assert(gameobject == null, "Do already initialized");
        gameobject = World.Add(new Node(name) { Layer = layer });
        mesh_renderer_ = gameobject.Add(new MeshDrawer());
        return true;
    }

    public bool Create(string? name, int layer, Material? material)
    {
        Create(name, layer);
        SetMaterial(material);
        // The drawer and this class hold the same mesh object, so later refills reach the drawer
        // without a new assignment.
        mesh_renderer_!.Mesh = mesh_ = new();
        return true;
    }

    public bool Create(string? name, int layer, Material? material, Vec3[]? vertices, int[]? triangles, MeshShape mesh_topology) =>
        Create(name, layer, material, vertices, null, null, triangles, mesh_topology);

    public bool Create(string? name, int layer, Material[]? materials, Vec3[]? vertices, int[]? triangles, MeshShape mesh_topology) =>
        Create(name, layer, materials, vertices, null, null, triangles, mesh_topology);

    public bool Create(string? name, int layer, Material? material, Vec3[]? vertices, Vec2[]? uvs, Colour[]? colors, int[]? triangles, MeshShape mesh_topology)
    {
        Create(name, layer, material);
        SetVertices(vertices, uvs, colors, triangles, mesh_topology);
        return true;
    }

    public bool Create(string? name, int layer, Material[]? materials, Vec3[]? vertices, Vec2[]? uvs, Colour[]? colors, int[]? triangles, MeshShape mesh_topology)
    {
        // The cast picks the overload with a single material. Null sets no material there but
        // still creates the mesh; the real materials follow on the next line.
        Create(name, layer, (Material?)null);
        SetMaterials(materials);
        SetVertices(vertices, uvs, colors, triangles, mesh_topology);
        return true;
    }

    /// <summary>
    /// Needs at least one index array for each material. With 2 materials, triangles[0] and
    /// triangles[1] are used and further arrays are ignored.
    /// </summary>
    public bool Create(string? name, int layer, Material[]? materials, Vec3[]? vertices, Vec2[]? uvs, Colour[]? colors, int[][]? triangles, MeshShape mesh_topology)
    {
        Create(name, layer, (Material?)null);
        SetMaterials(materials);
        SetVertices(vertices, uvs, colors, triangles, mesh_topology);
        return true;
    }

    /// <summary>No material changes nothing; a mesh that never had one shows nothing.</summary>
    public void SetMaterial(Material? material)
    {
        Morsk.Assert(mesh_renderer_ != null, "Not initialized");
        if (material != null) SetMaterials([material]);
    }

    public void SetMaterials(Material[]? materials)
    {
        Morsk.Assert(mesh_renderer_ != null, "Not initialized");
        Morsk.Assert(materials != null, "Invalid variables");
        mesh_renderer_.Materials = materials;
        // The parts of an existing mesh don't change here; they follow at the next SetVertices.
        material_count_ = materials.Length;
    }

    /// <summary>Every material draws the same triangles.</summary>
    public void SetVertices(Vec3[]? vertices, Vec2[]? uvs, Colour[]? colors, int[]? triangles, MeshShape mesh_topology) =>
        Refill(vertices, uvs, colors, triangles == null ? null : _ => triangles, mesh_topology);

    /// <summary>Each material has triangles of its own.</summary>
    public void SetVertices(Vec3[]? vertices, Vec2[]? uvs, Colour[]? colors, int[][]? triangles, MeshShape mesh_topology) =>
        Refill(vertices, uvs, colors, triangles == null ? null : part => triangles[part], mesh_topology);

    public void SetVisible(bool visible)
    {
        if (mesh_renderer_ != null) mesh_renderer_.Enabled = visible;
    }

    public void Dispose()
    {
        // The mesh is destroyed separately from the node. The materials are left alone, since they
        // come from the caller.
        kx.resource.Api.BehaviourDestroy(mesh_);
        kx.resource.Api.BehaviourDestroy(gameobject);
        (mesh_, gameobject, mesh_renderer_, material_count_) = (null, null, null, 0);
    }

    void Refill(Vec3[]? vertices, Vec2[]? uvs, Colour[]? colors, Func<int, int[]>? triangles, MeshShape mesh_topology)
    {
        Morsk.Assert(mesh_ != null, "Not initialized");
        // Both SetVertices overloads pass a null index array on as a null function, so that it is
        // caught here.
        Morsk.Assert(vertices != null && triangles != null, "Invalid variables");
        mesh_.Clear();
        mesh_.Positions = vertices;
        mesh_.Uvs = uvs;
        mesh_.Colours = colors;
        // The parts must exist before the loop fills them by index. With no materials the count is
        // 0 and no indices are set.
        mesh_.Parts = material_count_;
        for (var part = 0; part < material_count_; part++) mesh_.SetIndices(part, triangles(part), mesh_topology);
        // Normals are computed from the triangles, so this comes after positions and indices;
        // other shapes get none.
        if (mesh_topology == MeshShape.Triangles) mesh_.MakeNormals();
    }
}
