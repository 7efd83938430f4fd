/*
 * Wraps one mesh node each for a stencil shadow and for a flat silhouette. Both classes go through
 * the same cycle: CreateMesh builds the node, and DisposeMesh destroys it and clears the field,
 * after which CreateMesh may be called again. Only the shadow can be refilled or hidden in
 * between.
 */
using Zarvo.Engine;
using Mesh = kx.lowlevelrender.Mesh;

namespace gpu;

/// <summary>One mesh drawn three times: it marks the stencil, unmarks it, and darkens what is left.</summary>
public sealed class StencilShadow
{
    Mesh? shadow_mesh_;

    public Mesh? shadow_mesh => shadow_mesh_;

    /// <summary>
    /// The order of the arguments becomes the order of the mesh parts, so pass 0 is part 0.
    /// </summary>
    public bool CreateMesh(string name, int layer, Vec3[] vertices, int[] triangles, Material material_pass0,
        Material material_pass1, Material material_pass2) =>
        CreateMesh(name, layer, vertices, triangles, [material_pass0, material_pass1, material_pass2]);

    /// <param name="materials">One for each pass.</param>
    public bool CreateMesh(string name, int layer, Vec3[] vertices, int[] triangles, Material[] materials)
    {
        Morsk.Assert(shadow_mesh_ == null, "do already initialized");
        shadow_mesh_ = new();
        return shadow_mesh_.Create(name, layer, materials, vertices, triangles, MeshShape.Triangles);
    }

    /// <summary>
    /// Replaces the geometry but keeps node and materials; before CreateMesh it does nothing.
    /// </summary>
    public void UpdateMesh(ReadOnlySpan<Vec3> vertices, ReadOnlySpan<int> triangles) =>
        shadow_mesh_?.SetVertices(vertices, [], [], triangles, MeshShape.Triangles);

    public void SetVisible(bool visible) => shadow_mesh_?.SetVisible(visible);

    public void DisposeMesh()
    {
        shadow_mesh_?.Dispose();
        // CreateMesh asserts that this field is null.
        shadow_mesh_ = null;
    }
}

/// <summary>A mesh in one flat material.</summary>
public sealed class Silhouette
{
    Mesh? silhouette_mesh_;

    public bool CreateMesh(string name, int layer, Vec3[] vertices, int[] triangles, Material material)
    {
        Morsk.Assert(silhouette_mesh_ == null, "do already initialized");
        silhouette_mesh_ = new();
        return silhouette_mesh_.Create(name, layer, material, vertices, triangles, MeshShape.Triangles);
    }

    public void DisposeMesh()
    {
        silhouette_mesh_?.Dispose();
        silhouette_mesh_ = null;
    }
}
