/*
 * Prepares the data and assets that the editor shows. SetupRNA fills the map, block, user and
 * character sets from the database tables. RequestLoadResource reads the model and motion paths
 * out of those sets and asks the resource component for them, so it needs both the filled sets and
 * that component. Once the loads have ended, AfterLoadResource takes out the materials, and
 * ShutdownRNA ends the sets.
 */
using resource;
using rna.ingame.database;
using Zarvo.Engine;
using AssetPath = com.tessarunvald.renderer.AssetPath;
using DatabaseType = state.ingame.Database.DatabaseType;
using Kind = rna.map.Block.Attributes;
using ShadowVolume = com.tessarunvald.renderer.ShadowVolume;

namespace cinematic;

// What the editor can show: a user for every character, and a block for every target and obstacle that has a model.
public sealed partial class ASMEditor
{
    readonly rna.map.Tile map_tile_ = new();
    readonly rna.map.Set mapset_ = new();
    readonly rna.ingame.UserSet userset_ = new();
    readonly rna.CharacterSet characterset_ = new();
    rna.ingame.ResourceSet resourceset_;
    rna.ingame.MaterialSet materialset_;
    /// <summary>
    /// Both tables are null until SetupRNA has found them.
    /// </summary>
    Gimmick gimmick_ = null!;
    Character character_ = null!;

    /// <summary>
    /// Fails when the database, the gimmick table or the character table is missing. The gameplay
    /// table may be missing: the map set is then given null. The map comes before the blocks, which
    /// are initialized on its tiles and added to its set.
    /// </summary>
    bool SetupRNA()
    {
        if (kernel.Global.statesystem?.ingame_database is not { database: { } tables } ||
            tables.GetValueOrDefault(DatabaseType.Gimmick) is not Gimmick gimmick ||
            tables.GetValueOrDefault(DatabaseType.Character) is not Character character) return false;
        gimmick_ = gimmick;
        character_ = character;
        return map_tile_.Init(2, 0.5f, 2) && mapset_.Init(1024, 1024, 128, 128, 128, tables.GetValueOrDefault(DatabaseType.GamePlay) as GamePlay) &&
            CreateBlocks() && CreateUsers();
    }

    /// <summary>
    /// Goes in the reverse of the order of filling. Shutdown also calls this after a set-up that
    /// stopped early, so the sets may be ended without having been filled.
    /// </summary>
    void ShutdownRNA()
    {
        materialset_.Shutdown();
        resourceset_.Shutdown();
        characterset_.Term();
        userset_.Term();
        mapset_.Term();
    }

    /// <summary>The ids count from 0: first the targets, then the obstacles.</summary>
    bool CreateBlocks()
    {
        // Rows without a model path are left out here, and RequestLoadResource relies on that when
        // it takes the path of each block as not null.
        rna.map.Block[] blocks =
        [
            .. from row in gimmick_.target!.table!.Values
               where GetModelPath(row) != null
               select new rna.map.Target { target_id = row.id, database_target = row },
            .. from row in gimmick_.obstacle!.table!.Values
               where GetModelPath(row) != null
               select new rna.map.Obstacle { obstacle_id = row.id, database_obstacle = row },
        ];
        // With 3 targets and 2 obstacles the targets get 0 to 2 and the obstacles 3 and 4. The row
        // ids stay apart in target_id and obstacle_id, and the resources are keyed by those.
        foreach (var (index, block) in blocks.Index()) block.id = (uint)index;
        return blocks.All(block => block.Init(map_tile_) && mapset_.AddBlock(block));
    }

    bool CreateUsers()
    {
        var rows = character_.character!.table!.Values;
        if (!userset_.Init(rows.Count) || !characterset_.Init(rows.Count)) return false;
        // One index serves both sets, so a user and its character stand at the same place.
        foreach (var (index, row) in rows.Index())
        {
            // A character without a model of its own gets the default one. If that yields no path
            // either, the whole set-up fails, whereas a block without a model is merely skipped.
            if (!character_.GetModelByServerId(row.server_id, out var model)) character_.GetDefaultCharacterModel(out model);
            if (AssetPath.FromFilename(model?.filepath) is not { } model_path) return false;
            userset_.InitUser(index, row.server_id, row.name ?? "", row.server_id, 0, 0);
            characterset_.InitCharacter(index, row.server_id, model_path, row.GetControllerFilepath(), 0);
        }
        return true;
    }

    IEnumerable<rna.map.Obstacle> GetObstacleBlocks() => mapset_.GetBlocks<rna.map.Obstacle>(Kind.Obstacle);

    // The two paths of a model are null when the row names no row of the model table.

    string? GetModelPath(rna.ingame.database.gimmick.Target row) =>
        AssetPath.FromFilename(gimmick_.targetmodel!.table!.GetValueOrDefault(row.model)?.filename);

    /// <summary>
    /// An obstacle names its model through its default motif; without one the path is null and
    /// CreateBlocks skips the row.
    /// </summary>
    string? GetModelPath(rna.ingame.database.gimmick.Obstacle row) => !row.GetModelIdForDefaultMotifId(out var model_id) ? null
        : AssetPath.FromFilename(gimmick_.obstaclemodel!.table!.GetValueOrDefault(model_id)?.filename);

    Resource<T> AddResource<T>(string filename) where T : class => com_resource_.AddResource<T>(filename)!;

    void RequestLoadResource()
    {
        resourceset_.material = new()
        {
            character = AddResource<Material>("Material/character/zarvo_character"),
            character_silhouette = AddResource<Material>("Material/character/silhouette"),
            shadow_pass0 = AddResource<Material>(ShadowVolume.kPassMaterials[0]),
            shadow_pass1 = AddResource<Material>(ShadowVolume.kPassMaterials[1]),
            shadow_pass2 = AddResource<Material>(ShadowVolume.kPassMaterials[2]),
            gimmick = AddResource<Material>("Material/gimmick/gimmick"),
        };
        // ConvertAll keeps the order, so each resource stands at the index of its file name.
        resourceset_.character_models = Array.ConvertAll(characterset_.model_filename!, AddResource<Node>);
        resourceset_.character_motions = Array.ConvertAll(characterset_.motion_filename!, AddResource<AnimatorController>);
        (resourceset_.target_models, resourceset_.target_motions) = AddGimmickResources(
            mapset_.GetBlocks<rna.map.Target>(Kind.Target).ToDictionary(block => block.target_id, block => GetModelPath(block.database_target!)!));
        (resourceset_.obstacle_models, resourceset_.obstacle_motions) = AddGimmickResources(
            GetObstacleBlocks().ToDictionary(block => block.obstacle_id, block => GetModelPath(block.database_obstacle!)!));
    }

    /// <param name="paths">The paths of the models, by row id.</param>
    (Dictionary<uint, Resource<Node>>, Dictionary<uint, Resource<AnimatorController>>) AddGimmickResources(Dictionary<uint, string> paths) => (
        paths.ToDictionary(path => path.Key, path => AddResource<Node>(path.Value)),
        paths.ToDictionary(path => path.Key, path => AddResource<AnimatorController>(AssetPath.Controller(path.Value))));

    /// <summary>
    /// Runs only after IsLoaded has answered true. Just the materials are unwrapped here; models
    /// and motions stay resources, and SetupCOM hands them to the renderers in that form.
    /// </summary>
    void AfterLoadResource()
    {
        var loaded = resourceset_.material;
        materialset_ = new()
        {
            character = loaded.character!.GetAsset(),
            character_silhouette = loaded.character_silhouette!.GetAsset(),
            shadow = [loaded.shadow_pass0!.GetAsset()!, loaded.shadow_pass1!.GetAsset()!, loaded.shadow_pass2!.GetAsset()!],
            gimmick = loaded.gimmick!.GetAsset(),
        };
    }
}
