using apinetwork.enums;
using scene;
using static scene.IDs;

namespace com.bgm;

/// <summary>Starts the music of each scene when it has loaded. A scene without a rule keeps whatever plays.</summary>
public class Transition : Component, scene.eventhandler.IPostLoadSceneEventHandler
{
    public const string kTitleBGM = "sound/bgm/bgm_title", kHomeBGM = "sound/bgm/bgm_home", kTourBGM = "sound/bgm/bgm_tour_outgame",
        kResultBGM = "sound/bgm/bgm_stage_result";

    public enum BGMType { NoBGM, Title, Home, Single, Tour, StageResult }

    public static BGMType GetRule(IDs scene_id) => scene_id switch
    {
        kTitle or kMaintenance => BGMType.Title,
        kHome or kCharaSelect or kRoulette => BGMType.Home,
        kSingleAreaSelect or kSingleCourseSelect or kSingleStageSelect or kSuperPlayList or kSingleRanking => BGMType.Single,
        kTourTop or kTourList or kTourRanking or kBattleTop or kBattleMatchingRank or kBattleMatchingFree => BGMType.Tour,
        kBattleResult => BGMType.StageResult,
        _ => BGMType.NoBGM,
    };

    /// <summary>The path of a scene's music, or null. Right after a won play it is the result's.</summary>
    public static string? GetMusic(IDs scene_id, State.System session)
    {
        var isWon = session.ingame_result.GetData()?.resultType == PlayResultType.eSuccess;
        return GetRule(scene_id) switch
        {
            BGMType.Title => kTitleBGM,
            BGMType.Home => kHomeBGM,
            BGMType.Single when isWon && session.single.PlayResultInfo.state == state.Single.ResultState.ePlayEnd => kResultBGM,
            BGMType.Single => data.SoloAreaStore.GetBGM(session.single.SelectAreaId),
            BGMType.Tour => isWon && session.tour.HasGameResult ? kResultBGM : kTourBGM,
            BGMType.StageResult => kResultBGM,
            _ => null,
        };
    }

    public bool NotifyPostLoadScene(IDs next, Action onCompleted) => Play(next, onCompleted);

    /// <summary>Starts the music of a scene, without waiting for it to load.</summary>
    public bool Play(IDs requestScene, Action? afterPlay)
    {
        if (kernel.Global.soundmanager is not { BGM: var music } || kernel.Global.statesystem is not { } session)
        {
            kx.Log.Error(dna.LogChannel.kCOM, "do not initialized");
            return false;
        }
        var path = GetMusic(requestScene, session);
        if (path == kTitleBGM) music.PlayIntroLoop(path, stopOther: true);
        else if (!string.IsNullOrEmpty(path)) music.Play(path, stopOther: true);
        afterPlay?.Invoke();
        return true;
    }
}
