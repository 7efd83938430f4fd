using kx.resource;
using resource;
using Zarvo.Engine;
using Mesh = kx.lowlevelrender.Mesh;

namespace com.tessarunvald.renderer.level;

using Material = Zarvo.Engine.Material;

/// <summary>
/// Shows the ground and the walls of a course: in play as the level file has them, in the editor as the tiles have just been
/// rebuilt. However long the course, it has two materials.
/// </summary>
public sealed class LandMeshRender : COM
{
    public enum Resources { WallMaterial, GroundMaterial, Max }

    Set<Resources>? resources_;
    Material? wall_material_, ground_material_;
    Node? land_root_;
    Mesh[] wall_mesh_ = [], ground_mesh_ = [];

    /// <summary>Once for each component: a second file doesn't replace the first.</summary>
    public bool CreateMesh(byte[]? binary, int layer) =>
        IsInitialized()
        && new LandMeshImporter().ImportBinary(binary, out var ground_count, out var ground_vertices, out var ground_uvs, out var ground_colors, out var ground_triangles,
            out var wall_count, out var wall_vertices, out var wall_uvs, out var wall_colors, out var wall_triangles)
        && CreateMeshes(wall_count, wall_vertices, wall_uvs, wall_colors, wall_triangles, ground_count, ground_vertices, ground_uvs, ground_colors, ground_triangles, layer);

    public bool RecreateMeshes(
        int wall_strip_count, Vec3[]?[]? wall_vertices, Vec2[]?[]? wall_uvs, Colour[]?[]? wall_colors, int[]?[]? wall_triangles,
        int ground_strip_count, Vec3[]?[]? ground_vertices, Vec2[]?[]? ground_uvs, Colour[]?[]? ground_colors, int[]?[]? ground_triangles, int layer)
    {
        DisposeMeshes();
        return CreateMeshes(wall_strip_count, wall_vertices, wall_uvs, wall_colors, wall_triangles,
            ground_strip_count, ground_vertices, ground_uvs, ground_colors, ground_triangles, layer);
    }

    public void DisposeMeshes()
    {
        foreach (var mesh in (ReadOnlySpan<Mesh>)[.. wall_mesh_, .. ground_mesh_])
            mesh.Dispose();
        wall_mesh_ = ground_mesh_ = [];
    }

    public bool SetParent(Node? parent)
    {
        land_root_?.SetParent(parent, keepWorld: true);
        return land_root_ != null;
    }

    protected override bool SetupPhase() =>
        AddPhase(PhaseCategories.Initialize, RequestLoadResourcePhase)
        && AddPhase(PhaseCategories.Initialize, WaitLoadResourcePhase)
        && AddPhase(PhaseCategories.Initialize, CreateMaterialPhase)
        && AddPhase(PhaseCategories.Initialize, CreateRootPhase);

    protected override void Shutdown()
    {
        DisposeMeshes();
        DisposeGameObject(land_root_);
        ground_material_?.Destroy();
        wall_material_?.Destroy();
        resources_?.Term();
        (land_root_, ground_material_, wall_material_, resources_) = (null, null, null, null);
    }

    bool RequestLoadResourcePhase(double time_step, out bool completed)
    {
        completed = gameplay_parameter != null;
        if (!completed)
            return true;
        resources_ = new();
        resources_.Init((int)Resources.Max);
        var motif = $"{gameplay_parameter!.level.motif.value:D8}{(gameplay_parameter.IsEditMode() ? "_for_edit" : "")}";
        resources_.Add<Material>(Resources.WallMaterial, "Material/tessarunvald/wall" + motif, ResourceErrorAction.Title);
        resources_.Add<Material>(Resources.GroundMaterial, "Material/tessarunvald/block" + motif, ResourceErrorAction.Title);
        return true;
    }

    bool WaitLoadResourcePhase(double time_step, out bool completed)
    {
        resources_!.Process();
        completed = !resources_.IsLoading();
        return true;
    }

    bool CreateMaterialPhase(double time_step, out bool completed)
    {
        completed = true;
        wall_material_ = Copy(Resources.WallMaterial);
        ground_material_ = Copy(Resources.GroundMaterial);
        return wall_material_ != null && ground_material_ != null;

        Material? Copy(Resources key) => resources_!.TryGet<Material>(key, out var material) ? material.CreateGenericInstance() : null;
    }

    bool CreateRootPhase(double time_step, out bool completed)
    {
        completed = CreateGameObject("land", gpu.Layers.game, out land_root_);
        if (root.Exists())
            SetParent(root);
        return completed;
    }

    bool CreateMeshes(
        int wall_count, Vec3[]?[]? wall_vertices, Vec2[]?[]? wall_uvs, Colour[]?[]? wall_colors, int[]?[]? wall_triangles,
        int ground_count, Vec3[]?[]? ground_vertices, Vec2[]?[]? ground_uvs, Colour[]?[]? ground_colors, int[]?[]? ground_triangles, int layer) =>
        Create("wall", wall_material_, wall_count, wall_vertices, wall_uvs, wall_colors, wall_triangles, layer, out wall_mesh_)
        && Create("ground", ground_material_, ground_count, ground_vertices, ground_uvs, ground_colors, ground_triangles, layer, out ground_mesh_)
        && BakeShade(ground_vertices!)
        && SetParent(root);

    /// <summary>The editor's materials have no shade, so edits don't wait for it.</summary>
    bool BakeShade(Vec3[]?[] ground_vertices)
    {
        var level = gameplay_parameter.level;
        Vec2 tile = new((float)level.tile_scale.x, (float)level.tile_scale.z);
        if (ground_material_!.TextureOf(LandShade.Id) is { } picture)
            LandShade.Bake(picture, ground_vertices, new(tile.X * level.tile_size.x, tile.Y * level.tile_size.z), tile);
        return true;
    }

    /// <summary>Stops at a strip that the file has left out.</summary>
    bool Create(string name, Material? material, int count, Vec3[]?[]? vertices, Vec2[]?[]? uvs, Colour[]?[]? colors, int[]?[]? triangles, int layer, out Mesh[] meshes)
    {
        meshes = [];
        if (vertices == null || uvs == null || colors == null || triangles == null)
            return false;
        for (var i = 0; i < count; i++)
        {
            if (vertices[i] is not { } strip || triangles[i] is not { } indices)
                return false;
            var mesh = new Mesh();
            meshes = [.. meshes, mesh];
            mesh.Create(name, layer, material, strip, uvs[i], colors[i], indices, MeshShape.Triangles);
            mesh.gameobject!.SetParent(land_root_, keepWorld: true);
        }
        return true;
    }
}
