/*
 * Owns a node, its drawer and one mesh, and fills the mesh from spans of vertices and indices.
 * Every Create overload that takes materials ends in CreateMesh, which makes the node, sets the
 * materials and attaches an empty mesh, and then in SetVertices. Refill writes the vertex data and
 * the number of parts, after which SetVertices gives each part its indices. The part count comes
 * from the last SetMaterials call, so materials go before geometry. Dispose returns the object to
 * its empty state, ready for another Create.
 */
using Zarvo.Engine;
using kx.resource;

namespace kx.lowlevelrender;

/// <summary>
/// A node that draws computed shapes. There is one part of the mesh for each material; with a single array of indices every part
/// gets the same shapes, so that they are drawn once with each material.
/// </summary>
public sealed class Mesh
{
    Node? gameobject_;
    MeshDrawer? mesh_renderer_;
    Zarvo.Engine.Mesh? mesh_;
    /// <summary>
    /// Changed by SetMaterials but applied to the mesh only in Refill, so a new number of materials
    /// needs a SetVertices call to take effect.
    /// </summary>
    int material_count_;

    public Node? gameobject => gameobject_;
    public MeshDrawer? mesh_renderer => mesh_renderer_;
    public Zarvo.Engine.Mesh? mesh => mesh_;

    /// <summary>
    /// Leaves the mesh null, so SetVertices asserts if only this overload has run.
    /// </summary>
    public bool Create(string name, int layer)
    {
        Morsk.Assert(name != null, "Invalid variables");
        Morsk.Assert(gameobject_ == null, "Do already initialized");
        mesh_renderer_ = new();
        // The drawer is attached before the node enters the world.
        gameobject_ = World.Add(new Node(name) { Layer = layer }.With(mesh_renderer_));
        return true;
    }

    /// <summary>Creates an empty mesh. Without a material nothing is ever drawn.</summary>
    public bool Create(string name, int layer, Material? material) => Create(name, layer, material, [], null, null, [], MeshShape.Triangles);

    public bool Create(string name, int layer, Material? material, Vec3[] vertices, int[] triangles, MeshShape mesh_topology) =>
        Create(name, layer, material, vertices, null, null, triangles, mesh_topology);

    public bool Create(string name, int layer, Material[] materials, Vec3[] vertices, int[] triangles, MeshShape mesh_topology) =>
        Create(name, layer, materials, vertices, null, null, triangles, mesh_topology);

    /// <summary>
    /// A null material becomes an empty array, which means 0 parts: the vertices are stored but no
    /// indices are set.
    /// </summary>
    public bool Create(
        string name, int layer, Material? material, Vec3[] vertices, Vec2[]? uvs, Colour[]? colors, int[] triangles, MeshShape mesh_topology) =>
        Create(name, layer, material == null ? [] : [material], vertices, uvs, colors, triangles, mesh_topology);

    public bool Create(
        string name, int layer, Material[] materials, Vec3[] vertices, Vec2[]? uvs, Colour[]? colors, int[] triangles, MeshShape mesh_topology)
    {
        CreateMesh(name, layer, materials);
        // Null arrays for uvs or colors turn into empty spans in this call.
        SetVertices(vertices, uvs, colors, triangles, mesh_topology);
        return true;
    }

    public bool Create(
        string name, int layer, Material[] materials, Vec3[] vertices, Vec2[]? uvs, Colour[]? colors, int[][] triangles, MeshShape mesh_topology)
    {
        CreateMesh(name, layer, materials);
        SetVertices(vertices, uvs, colors, triangles, mesh_topology);
        return true;
    }

    public void SetMaterial(Material? material)
    {
        Morsk.Assert(mesh_renderer_ != null, "Not initialized");
        // Null keeps the materials set earlier instead of removing them.
        if (material != null) SetMaterials([material]);
    }

    public void SetMaterials(Material[] materials)
    {
        Morsk.Assert(mesh_renderer_ != null, "Not initialized");
        Morsk.Assert(materials != null, "Invalid variables");
        mesh_renderer_.Materials = materials;
        material_count_ = materials.Length;
    }

    public void SetVertices(ReadOnlySpan<Vec3> vertices, ReadOnlySpan<Vec2> uvs, ReadOnlySpan<Colour> colors,
        ReadOnlySpan<int> triangles, MeshShape mesh_topology)
    {
        Refill(vertices, uvs, colors);
        // With 3 materials the same indices go to parts 0, 1 and 2, so the shape is drawn three
        // times.
        for (var i = 0; i < material_count_; i++) mesh_.SetIndices(i, triangles, mesh_topology);
        // Has to follow the indices, because normals are derived from the triangles; other
        // topologies keep the empty normals from Refill.
        if (mesh_topology == MeshShape.Triangles) mesh_.MakeNormals();
    }

    /// <summary>Sets the shapes, with indices of its own for each part.</summary>
    public void SetVertices(ReadOnlySpan<Vec3> vertices, ReadOnlySpan<Vec2> uvs,
        ReadOnlySpan<Colour> colors, int[][] triangles, MeshShape mesh_topology)
    {
        Morsk.Assert(triangles != null, "Invalid variables");
        Refill(vertices, uvs, colors);
        // The array needs an entry for each material. Extra entries are ignored, and too few throw
        // an index exception after the vertices have been replaced.
        for (var i = 0; i < material_count_; i++) mesh_.SetIndices(i, triangles[i], mesh_topology);
        if (mesh_topology == MeshShape.Triangles) mesh_.MakeNormals();
    }

    public void SetVisible(bool visible)
    {
        if (mesh_renderer_ != null) mesh_renderer_.Enabled = visible;
    }

    public void Dispose()
    {
        // Mesh and node are destroyed one by one; the materials belong to the caller and are not
        // touched.
        Api.BehaviourDestroy(mesh_);
        Api.BehaviourDestroy(gameobject_);
        mesh_ = null;
        // Create asserts that this field is null, so clearing it allows the object to be used
        // again.
        gameobject_ = null;
        mesh_renderer_ = null;
        material_count_ = 0;
    }

    void CreateMesh(string name, int layer, Material[] materials)
    {
        Create(name, layer);
        SetMaterials(materials);
        // The drawer keeps this same object, so SetVertices changes what is drawn without
        // assigning it again.
        mesh_renderer_!.Mesh = mesh_ = new();
    }

    /// <summary>
    /// Lets both SetVertices methods use the mesh after this call without a null check of their
    /// own.
    /// </summary>
    [MemberNotNull(nameof(mesh_))]
    void Refill(ReadOnlySpan<Vec3> vertices, ReadOnlySpan<Vec2> uvs, ReadOnlySpan<Colour> colors)
    {
        Morsk.Assert(mesh_ != null, "Not initialized");
        // Not cleared, so that the parts keep their arrays of indices.
        mesh_.Normals = [];
        mesh_.Positions = vertices;
        mesh_.Uvs = uvs;
        mesh_.Colours = colors;
        // Set before the callers' loops, which address the parts by index up to this count.
        mesh_.Parts = material_count_;
    }
}
