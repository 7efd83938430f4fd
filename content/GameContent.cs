using Zarvo.Engine;
using static gpu.Layers;

namespace Zarvo.Content;

/// <summary>Registers the pictures, models, tables and screens of the game under the paths by which it loads them.</summary>
public static class GameContent
{
    /// <summary>Registers everything. Each thing is made when it is first loaded.</summary>
    public static void Add()
    {
        Layers.Define(
            kLayerNameDefault, kLayerNameTransparentFX, kLayerNameIgnoreRaycast, kLayerNameGame, kLayerNamePlayer, kLayerNameWater, kLayerNameUI,
            kLayerNameShadowMap, kLayerNameOffScreen, kLayerNameOverlay, kLayerNameUIOrtho, kLayerNameOutGame00, kLayerNameOutGame01);
        Assets.AddFolder(Path.Combine(Folders.Package, "assets"));
        com.thumbnail.RenderScene.ContentVersion = VersionOf(typeof(GameContent), typeof(com.thumbnail.RenderScene), typeof(Assets));
        IngameTables.Add();
        Cups.Add();
        Obstacles.Add();
        Scenery.Add();
        Targets.Add();
        Breezes.Add();
        ItemModels.Add();
        Characters.Add();
        RewardModels.Add();
        Flags.Add();
        Effects.Add();
        Sequences.Add();
        MasterTables.Add();
        GameMaterials.Add();
        CourseMaterials.Add();
        CourseFiles.Add();
        Texts.Add();
        TemplateAttribute.AddAll();
    }

    /// <summary>A number from 1 on for the builds of the assemblies to which these types belong. The compiler marks every different one.</summary>
    static int VersionOf(params Type[] types) =>
        Math.Max(types.Aggregate(0, (sum, type) => sum * 31 + BitConverter.ToInt32(type.Module.ModuleVersionId.ToByteArray())) & int.MaxValue, 1);
}
