/*
 * Keeps the meshes of a course's land under one node, with one material for walls and one for
 * ground. The setup phases wait for the gameplay parameters, load the materials, copy them and
 * create the node. CreateMesh then imports a binary and passes the strips to RecreateMeshes, which
 * can also be called directly with arrays. That refills both mesh lists through Fill, bakes the
 * shade if there is one, and hangs the land under the root. Shutdown releases all of it.
 */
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
    /// <summary>
    /// Copies made in CreateMaterialPhase and destroyed in Shutdown, so setting the shade on them
    /// leaves the loaded materials as they were.
    /// </summary>
    Material? wall_material_, ground_material_;
    Texture? shade_;
    Node? land_root_;
    readonly List<Mesh> wall_mesh_ = [], ground_mesh_ = [];

    /// <summary>Holds the colours of the motif and the shade of this course, which the sea shows too.</summary>
    public Material? ground_material => ground_material_;

    /// <summary>
    /// The import comes first, so a binary that fails there leaves the present meshes untouched.
    /// Note the order: ImportBinary gives the ground first, RecreateMeshes takes the walls first,
    /// and as their types match, a swap would still compile.
    /// </summary>
    public bool CreateMesh(byte[]? binary, int layer) =>
        IsInitialized()
        && new LandMeshImporter()
            .ImportBinary(binary, out var ground_count, out var ground_vertices, out var ground_uvs, out var ground_colors, out var ground_triangles,
            out var wall_count, out var wall_vertices, out var wall_uvs, out var wall_colors, out var wall_triangles)
        && RecreateMeshes(wall_count, wall_vertices, wall_uvs, wall_colors, wall_triangles, ground_count,
            ground_vertices, ground_uvs, ground_colors, ground_triangles, layer);

    public bool RecreateMeshes(
        int wall_strip_count, Vec3[]?[]? wall_vertices, Vec2[]?[]? wall_uvs, Colour[]?[]? wall_colors, int[]?[]? wall_triangles,
        int ground_strip_count, Vec3[]?[]? ground_vertices, Vec2[]?[]? ground_uvs, Colour[]?[]? ground_colors, int[]?[]? ground_triangles, int layer)
    {
        // A failure is not rolled back: if the ground fails, the walls already have their new
        // strips, and the shade is not baked.
        if (!Fill(wall_mesh_, "wall", wall_material_, wall_strip_count, wall_vertices, wall_uvs, wall_colors, wall_triangles, layer)
            || !Fill(ground_mesh_, "ground", ground_material_, ground_strip_count, ground_vertices,
                ground_uvs, ground_colors, ground_triangles, layer))
            return false;
        // The editor's materials have no shade, so edits don't wait for it.
        if (shade_ != null)
        {
            // Fill has refused null arrays by now, so ground_vertices is set. The Y of these Vec2
            // holds the z axis. A tile scale of 2 and a tile size of 30 give a grid 60 units long.
            var level = gameplay_parameter.level;
            Vec2 tile = new((float)level.tile_scale.x, (float)level.tile_scale.z);
            LandShade.Bake(shade_, ground_vertices!, new(tile.X * level.tile_size.x, tile.Y * level.tile_size.z), tile);
        }
        return SetParent(root);
    }

    /// <summary>
    /// The node, the materials and the shade stay, so RecreateMeshes can fill the lists again.
    /// </summary>
    public void DisposeMeshes()
    {
        Trim(wall_mesh_, 0);
        Trim(ground_mesh_, 0);
    }

    /// <summary>
    /// Returns whether the land has a node: before CreateRootPhase and after Shutdown it does
    /// nothing and gives false.
    /// </summary>
    public bool SetParent(Node? parent)
    {
        land_root_?.SetParent(parent, keepWorld: true);
        return land_root_ != null;
    }

    /// <summary>
    /// The order matters: the copies need the loaded resources, and the paths of those need the
    /// gameplay parameters.
    /// </summary>
    protected override bool SetupPhase() =>
        AddPhase(PhaseCategories.Initialize, RequestLoadResourcePhase)
        && AddPhase(PhaseCategories.Initialize, WaitLoadResourcePhase)
        && AddPhase(PhaseCategories.Initialize, CreateMaterialPhase)
        && AddPhase(PhaseCategories.Initialize, CreateRootPhase);

    protected override void Shutdown()
    {
        // Meshes go first, since their nodes hang under land_root_ and they draw with the
        // materials destroyed below.
        DisposeMeshes();
        DisposeGameObject(land_root_);
        ground_material_?.Destroy();
        wall_material_?.Destroy();
        shade_?.Destroy();
        resources_?.Term();
        land_root_ = null;
        ground_material_ = null;
        wall_material_ = null;
        shade_ = null;
        resources_ = null;
    }

    bool RequestLoadResourcePhase(double time_step, out bool completed)
    {
        // Returning true without completed means waiting, not failure. The motif and the edit mode
        // below are read from this parameter.
        completed = gameplay_parameter != null;
        if (!completed)
            return true;
        resources_ = new();
        resources_.Init((int)Resources.Max);
        // The motif is padded to eight digits: 12 gives "wall00000012", and
        // "wall00000012_for_edit" in edit mode.
        var motif = $"{gameplay_parameter!.level.motif.value:D8}{(gameplay_parameter.IsEditMode() ? "_for_edit" : "")}";
        resources_.Add<Material>(Resources.WallMaterial, "Material/tessarunvald/wall" + motif, ResourceErrorAction.Title);
        resources_.Add<Material>(Resources.GroundMaterial, "Material/tessarunvald/block" + motif, ResourceErrorAction.Title);
        return true;
    }

    bool WaitLoadResourcePhase(double time_step, out bool completed)
    {
        // A material that could not be loaded is not reported here; CreateMaterialPhase returns
        // false when it finds none.
        resources_!.Process();
        completed = !resources_.IsLoading();
        return true;
    }

    bool CreateMaterialPhase(double time_step, out bool completed)
    {
        completed = true;
        wall_material_ = Copy(Resources.WallMaterial);
        ground_material_ = Copy(Resources.GroundMaterial);
        if (wall_material_ == null || ground_material_ == null)
            return false;
        // The texture that comes with the material only tells the size. Without one, shade_ stays
        // null and nothing is baked.
        if (ground_material_.TextureOf(LandShade.Id) is { } blank)
        {
            // Several courses can be seen at once, so each bakes a picture of its own.
            shade_ = new(blank.Width, blank.Height);
            ground_material_.Set(LandShade.Id, shade_);
            wall_material_.Set(LandShade.Id, shade_);
        }
        return true;

        Material? Copy(Resources key) => resources_!.TryGet<Material>(key, out var material) ? material.CreateGenericInstance() : null;
    }

    bool CreateRootPhase(double time_step, out bool completed)
    {
        // If the root does not exist yet, the land is attached later, when RecreateMeshes calls
        // SetParent.
        completed = CreateGameObject("land", gpu.Layers.game, out land_root_);
        if (root.Exists())
            SetParent(root);
        return completed;
    }

    /// <summary>Refills the meshes that are there: new ones cost more than the rest of an edit. Ends at a strip that the file has left out.</summary>
    bool Fill(List<Mesh> meshes, string name, Material? material, int count, Vec3[]?[]? vertices,
        Vec2[]?[]? uvs, Colour[]?[]? colors, int[]?[]? triangles, int layer)
    {
        if (vertices == null || uvs == null || colors == null || triangles == null)
            return false;
        var filled = 0;
        // Only missing vertices or triangles end the loop; uvs and colours of a strip may be null.
        // With a count of 3 and nothing in the second strip, one mesh is filled, the rest are
        // trimmed and the result is false. A count of 0 removes every mesh and succeeds.
        for (; filled < count && vertices[filled] is { } points && triangles[filled] is { } indices; filled++)
        {
            // Here filled is at most meshes.Count, so equality means that no old mesh is left to
            // reuse. Name, material and parent are set just once, on creation.
            if (filled == meshes.Count)
            {
                meshes.Add(new());
                meshes[filled].Create(name, layer, material);
                meshes[filled].gameobject!.SetParent(land_root_, keepWorld: true);
            }
            // Set on reused meshes too, since each call may bring another layer.
            meshes[filled].gameobject!.Layer = layer;
            meshes[filled].SetVertices(points, uvs[filled], colors[filled], indices, MeshShape.Triangles);
        }
        Trim(meshes, filled);
        return filled == count;
    }

    static void Trim(List<Mesh> meshes, int count)
    {
        // Disposes the tail before the list forgets it: of 5 meshes and a count of 3, the last 2
        // go. The count must not exceed the list's length, or RemoveRange throws.
        foreach (var mesh in meshes.Skip(count))
            mesh.Dispose();
        meshes.RemoveRange(count, meshes.Count - count);
    }
}
