using Zarvo.Engine;
using Level = com.tessarunvald.level.System;

namespace com.tessarunvald.renderer.level;

/// <summary>A renderer of one kind of thing on a course. In the editor it hangs below a level and may follow the level's events.</summary>
public abstract class LevelRender<TKey>(string root_name) : AssetRender<TKey> where TKey : notnull
{
    /// <summary>The steps from an added piece to its model: request, wait, create.</summary>
    protected const int kBuildSteps = 3;

    Level? level_;

    /// <summary>Raised once while it starts; the owner answers by setting the level.</summary>
    public event Action? RequestSetLevelEvent;

    /// <summary>The node of a model below which air streams. One looks through that.</summary>
    const string kAirName = "air";

    /// <summary>The parent of all that it draws. Places are given in its space.</summary>
    protected Node? level_root { get; private set; }

    /// <param name="link">Whether it follows the events of the level.</param>
    public void SetLevel(Level? level, bool link)
    {
        if (level_ != null) Unsubscribe(level_);
        level_ = level;
        if (level == null) return;
        if (link) Subscribe(level);
        SetParentToLevel();
    }

    /// <summary>Whether something that it draws hides one point of the world from another.</summary>
    public bool IsAnyBetween(Vec3 from, Vec3 to) => level_root != null && IsAnyBetween(level_root, from, to);

    protected abstract void Subscribe(Level level);
    protected abstract void Unsubscribe(Level level);

    protected override void Shutdown()
    {
        RequestSetLevelEvent = null;
        SetLevel(null, false);
        base.Shutdown();
        DisposeGameObject(level_root);
        level_root = null;
    }

    protected bool CreateRootPhase(double time_step, out bool completed)
    {
        completed = CreateGameObjectWithGameLayer(root_name, out var made);
        level_root = made;
        if (root.Exists()) made!.SetParent(root, keepWorld: false);
        SetParentToLevel();
        RequestSetLevelEvent?.Invoke();
        return completed;
    }

    /// <summary>
    /// The materials of obstacles and targets: tinted copies of the loaded one in the editor, in play the one that the program shares.
    /// </summary>
    protected FilterMaterials? CreateGimmickMaterials(Zarvo.Engine.Material? loaded) => gameplay_parameter.IsEditMode()
        ? FilterMaterials.Tint(loaded)
        : FilterMaterials.Share(SharedMaterial.Get(render.Materials.GimmickNonHigh) ?? loaded);

    /// <summary>The path of a material of the course, or of its twin for the editor.</summary>
    protected string MaterialPath(string name) => $"Material/tessarunvald/{name}{(gameplay_parameter.IsEditMode() ? "_for_edit" : "")}";

    protected bool TryGetTileIndex(int x, int y, int z, out int index) =>
        Level.TilePointToTileIndex(new(x, y, z), gameplay_parameter.level.tile_size, out index);

    protected bool IsTileIndex(int index) => gameplay_parameter?.level.tile_size is { } size && index >= 0 && index < size.x * size.y * size.z;

    protected static bool IsAnyBetween(Node root, Vec3 from, Vec3 to) => root.All<MeshDrawer>(activeOnly: true).Exists(drawer =>
        drawer is { Enabled: true, Mesh: { } mesh, Node.Parent.Name: not kAirName }
            && mesh.IsBetween(drawer.Node.PointFromWorld(from), drawer.Node.PointFromWorld(to)));

    void SetParentToLevel()
    {
        if (level_ != null && level_.GetRootLevel(out var parent)) level_root?.SetParent(parent, keepWorld: false);
    }
}
