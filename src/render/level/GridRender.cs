/*
 * Draws the borders of a level's tiles as one line mesh that hangs on a node of its own. During
 * the start, the tile counts and sizes come from the gameplay parameters first, then the node, the
 * material and the mesh are made, since the mesh needs what the earlier steps left in the fields.
 * Afterwards showing and hiding touch just the node, and new sizes from SetupTile don't alter a
 * mesh that is already built.
 */
using rna.tessarunvald;
using Zarvo.Engine;

namespace com.tessarunvald.renderer.level;

/// <summary>The borders of the tiles, for the editor.</summary>
public sealed class Grid : PlainMesh
{
    Node? root_grid_;
    int w_count_, d_count_;
    double w_size_, d_size_;
    bool setuped_tile_;

    /// <summary>Shown for editing, hidden for play; a mode with both hides it.</summary>
    public bool PlayMode(GameplayParameter.Modes mode)
    {
        if ((mode & GameplayParameter.Modes.Edit) != 0)
            SetVisible(true);
        if ((mode & GameplayParameter.Modes.Game) != 0)
            SetVisible(false);
        return true;
    }

    /// <summary>
    /// The mesh is a child of this node, so switching the node is enough. False means that there is
    /// no node at the moment.
    /// </summary>
    public bool SetVisible(bool visible)
    {
        if (root_grid_ != null)
            root_grid_.Active = visible;
        return root_grid_ != null;
    }

    public bool GetRootGrid([NotNullWhen(true)] out Node? root_grid) => (root_grid = root_grid_) != null;

    public bool SetupTile(int w_count, int d_count, double w_size, double d_size)
    {
        // The negated comparisons refuse NaN too. A refused call leaves the earlier values in
        // place.
        if (w_count < 1 || d_count < 1 || !(w_size > 0) || !(d_size > 0))
            return false;
        w_count_ = w_count;
        d_count_ = d_count;
        w_size_ = w_size;
        d_size_ = d_size;
        setuped_tile_ = true;
        return true;
    }

    protected override bool SetupPhase() =>
        AddPhase(PhaseCategories.Initialize, SetupTilePhase)
        && AddPhase(PhaseCategories.Initialize, CreateRootPhase)
        && AddMaterialPhases()
        && AddPhase(PhaseCategories.Initialize, CreateMeshPhase);

    protected override void Shutdown()
    {
        base.Shutdown();
        DisposeGameObject(root_grid_);
        root_grid_ = null;
        w_count_ = d_count_ = 0;
        w_size_ = d_size_ = 0;
        setuped_tile_ = false;
    }

    bool SetupTilePhase(double time_step, out bool completed)
    {
        // True without completion means wait; false, from counts or sizes that SetupTile refuses,
        // is a failure.
        completed = gameplay_parameter != null;
        return !completed || gameplay_parameter!.level is var level
            && SetupTile(level.tile_size.x, level.tile_size.z, level.tile_scale.x, level.tile_scale.z);
    }

    bool CreateRootPhase(double time_step, out bool completed)
    {
        completed = CreateGameObject("grid", gpu.Layers.game, out root_grid_);
        if (root.Exists())
            root_grid_!.SetParent(root, keepWorld: true);
        return completed;
    }

    bool CreateMeshPhase(double time_step, out bool completed)
    {
        completed = setuped_tile_;
        if (!completed)
            return true;
        var vertices = CreateLines();
        mesh_ = new();
        mesh_.Create("grid", gpu.Layers.game, material, vertices, [.. Enumerable.Range(0, vertices.Length)], MeshShape.Lines);
        // Tiles lie around their points.
        mesh_.gameobject!.SetParent(root_grid_, keepWorld: false);
        // Half a tile back: with tiles of size 1, the first lies around 0 and its borders at -0.5
        // and 0.5.
        mesh_.gameobject.Position = new((float)(-w_size_ / 2), 0, (float)(-d_size_ / 2));
        return true;
    }

    /// <summary>The ends of all lines: first those along z, then those along x.</summary>
    Vec3[] CreateLines()
    {
        // One line more than tiles each way: 3 by 2 tiles give 4 + 3 lines, thus 14 vertices.
        float width = (float)(w_count_ * w_size_), depth = (float)(d_count_ * d_size_);
        return
        [
            .. Enumerable.Range(0, w_count_ + 1).Select(i => (float)(i * w_size_)).SelectMany(x => (Vec3[])[new(x, 0, 0), new(x, 0, depth)]),
            .. Enumerable.Range(0, d_count_ + 1).Select(i => (float)(i * d_size_)).SelectMany(z => (Vec3[])[new(0, 0, z), new(width, 0, z)]),
        ];
    }
}
