using kx.core.math;
using Zarvo.Engine;

namespace com.tessarunvald.renderer.level;

/// <summary>The collision triangles of a level, for developers. Hidden until somebody wants to see them.</summary>
public sealed class Collision : PlainMesh
{
    // Shapes that came before there was a mesh.
    Vec3[]? vertices_;
    int[]? triangles_;

    public bool is_visible => mesh_?.gameobject?.Active ?? false;

    /// <summary>Sets the triangles. Before there is a mesh, they are kept, but their colours are dropped.</summary>
    public bool SetVertices(Vector3[]? vertices, Colour[]? colors, int[]? triangles)
    {
        if (vertices == null || colors == null || triangles == null)
            return false;
        var converted = Array.ConvertAll(vertices, vertex =>
        {
            Vector3.Copy(vertex, out Vec3 point);
            return point;
        });
        if (mesh_ == null)
        {
            vertices_ = converted;
            triangles_ = triangles;
        }
        else
        {
            mesh_.SetVertices(converted, null, colors, triangles, MeshShape.Triangles);
        }
        return true;
    }

    public bool SetVisible(bool visible)
    {
        if (mesh_ != null)
            mesh_.gameobject!.Active = visible;
        return mesh_ != null;
    }

    protected override bool SetupPhase() => AddMaterialPhases() && AddPhase(PhaseCategories.Initialize, CreateMeshPhase);

    protected override void Shutdown()
    {
        base.Shutdown();
        vertices_ = null;
        triangles_ = null;
    }

    bool CreateMeshPhase(double time_step, out bool completed)
    {
        completed = true;
        mesh_ = new();
        mesh_.Create("tile_collision", gpu.Layers.game, material);
        if (vertices_ != null)
            mesh_.SetVertices(vertices_, null, null, triangles_, MeshShape.Triangles);
        vertices_ = null;
        triangles_ = null;
        mesh_.gameobject!.Active = false;
        if (root.Exists())
            mesh_.gameobject.SetParent(root, keepWorld: true);
        return true;
    }
}
