using System.Globalization;
using apinetwork.enums;
using dna.database;
using scene;
using Rules = state.ingame.GamePlay.Rules;

namespace com.tutorial;

/// <summary>Decides whether a tutorial is due, by its condition text: "clearedSingleAreaId=1;clearedSingleAreaId=2".</summary>
public class Condition : Component
{
    static state.Single? single => kernel.Global.statesystem?.single;
    static state.ingame.GamePlay? game => kernel.Global.statesystem?.ingame_gameplay;

    /// <summary>False when there is no row, or its condition text is broken.</summary>
    public bool CheckPlayable(MTutorial? tutorial, Trigger trigger, out bool playable)
    {
        playable = false;
        if (tutorial == null || !CheckCondition(tutorial, out playable)) return false;
        // In any other game its script would wait for things that never come.
        playable &= !Manager.HasOwnGame(tutorial) || game?.rule == Rules.Tutorial;
        return true;
    }

    /// <summary>All conditions must hold; those behind the first that doesn't are not read.</summary>
    public bool CheckCondition(MTutorial tutorial, out bool playable)
    {
        playable = false;
        foreach (var entry in tutorial.tutorialCondition.Split(';'))
        {
            if (entry.Split('=') is not [var name, var value]) continue;
            Func<MTutorial, int, bool>? holds = name switch
            {
                "playingSingleStageId" => CheckConditionForPlayingSingleStageId,
                "clearedSingleStageId" => CheckConditionForClearedSingleStage,
                "clearedSingleCourseId" => CheckConditionForClearedSingleCourse,
                "clearedSingleAreaId" => CheckConditionForClearedSingleArea,
                _ => null,
            };
            if (holds == null || !int.TryParse(value, CultureInfo.InvariantCulture, out var id))
            {
                kx.Log.Error(dna.LogChannel.kCOM, $"{(holds == null ? name : entry)} is not supported condition");
                return false;
            }
            if (!holds(tutorial, id)) return true;
        }
        return playable = true;
    }

    // Each holds only for a tutorial of the scene in which its list is shown.

    public bool CheckConditionForClearedSingleArea(MTutorial tutorial, int id) =>
        tutorial.sceneId == (int)IDs.kSingleAreaSelect && single != null && single.GetAreaInfo().Exists(area =>
            area.mSoloArea.soloAreaId == id && area.iUserSoloAreaResult?.userAreaStatus >= (int)SoloUserAreaStatus.eCompleted);

    public bool CheckConditionForClearedSingleCourse(MTutorial tutorial, int id) =>
        tutorial.sceneId == (int)IDs.kSingleCourseSelect && single != null && single.GetCourseInfo(single.SelectAreaId).infoList.Exists(course =>
            course.mSoloCourse.soloCourseId == id && course.iUserSoloCourseResult?.userCourseStatus >= (int)SoloUserCourseStatus.eCompleted);

    public bool CheckConditionForClearedSingleStage(MTutorial tutorial, int id) =>
        tutorial.sceneId == (int)IDs.kSingleStageSelect && single?.SelectStageInAreaInfo.infoList is { } stages && stages.Exists(stage =>
            stage.mSoloStage.soloStageId == id && stage.iUserSoloStageResult?.userStageStatus >= (int)SoloUserStageStatus.eCompleted);

    /// <summary>A stage stays selected during tours and battles; it counts only in a single play that starts from the tee.</summary>
    public bool CheckConditionForPlayingSingleStageId(MTutorial tutorial, int id) =>
        tutorial.sceneId == (int)IDs.kTessarunvald && single?.SelectStageId == id && game is { rule: Rules.SingleTour, rejoin_data: null };
}
