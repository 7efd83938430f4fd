/*
 * Ties scene ids to the classes that the manager makes for them, then names kStartup as the first
 * scene. Each row goes through AddSceneCreator, which passes it on to manager. Manager.Request
 * checks HasSceneCreator before it accepts a change of scene, so a new scene needs both an id in
 * IDs and a row here.
 */
using scene;

namespace kernel;

public static partial class SceneManager
{
    /// <summary>Registers the class of every scene and starts the first. A request for an id that has no row here is refused.</summary>
    public static void SetupSceneCreators()
    {
        AddSceneCreator<BattleMatchingFree>(IDs.kBattleMatchingFree);
        AddSceneCreator<BattleMatchingRank>(IDs.kBattleMatchingRank);
        AddSceneCreator<BattlePreLoad>(IDs.kBattlePreLoad);
        AddSceneCreator<BattleResult>(IDs.kBattleResult);
        AddSceneCreator<BattleTop>(IDs.kBattleTop);
        AddSceneCreator<Home>(IDs.kHome);
        AddSceneCreator<Title>(IDs.kTitle);
        AddSceneCreator<CharaSelect>(IDs.kCharaSelect);
        AddSceneCreator<SceneRoulette>(IDs.kRoulette);
        AddSceneCreator<Maintenance>(IDs.kMaintenance);
        AddSceneCreator<SingleStageSelect>(IDs.kSingleStageSelect);
        AddSceneCreator<SingleAreaSelect>(IDs.kSingleAreaSelect);
        AddSceneCreator<SingleCourseSelect>(IDs.kSingleCourseSelect);
        AddSceneCreator<SingleRanking>(IDs.kSingleRanking);
        AddSceneCreator<TourRanking>(IDs.kTourRanking);
        AddSceneCreator<TourTop>(IDs.kTourTop);
        AddSceneCreator<TourStageList>(IDs.kTourList);
        AddSceneCreator<StartingLogo>(IDs.kStartingLogo);
        AddSceneCreator<Startup>(IDs.kStartup);
        AddSceneCreator<SuperPlayList>(IDs.kSuperPlayList);
        AddSceneCreator<scene.Tessarunvald>(IDs.kTessarunvald);
        AddSceneCreator<TessarunvaldForEdit>(IDs.kTessarunvaldForEdit);
        AddSceneCreator<TessarunvaldForReplay>(IDs.kTessarunvaldForReplay);
        AddSceneCreator<TessarunvaldForExample>(IDs.kTessarunvaldForExample);
        // Stands after the rows because kStartup is itself one of the ids registered there.
        SetupFirstScene(IDs.kStartup);
    }

    /// <summary>
    /// While manager is null this does nothing and reports nothing, so manager has to be set before
    /// the rows run.
    /// </summary>
    static void AddSceneCreator<T>(IDs scene_id) where T : kx.gameplay.scene.Scene, new() => manager?.AddSceneCreator<T>(scene_id);
}
