using dna.database;
using kx.gameplay.language;
using scene;
using scene.transition;
using static com.tutorial.TutorialLog;
using static scene.transition.Parameter;
using Map = System.Collections.Generic.Dictionary<string, string>;

namespace com.tutorial;

// An interrupted tutorial is resumed from home. Its scene may need a selected area or stage, or a whole game, which the row's
// parameter describes: "tutorialPlay=1;stageId=101;stageOptionId=5;backScene=sceneId:15,singleStageId:1;isFreePlay=true".
public partial class Manager
{
    const string kAreaKey = "singleAreaId", kStageKey = ParameterForSingleStageSelect.kKeyForSingleStageId, kPlayKey = "tutorialPlay";
    const int kAreaText = 1, kCourseText = 2, kStageText = 3;

    bool has_failed_preparation_;

    static State.System Session => apinetwork.ActiveSession.System;

    public static bool ParseTutorialParameter(string? text, [NotNullWhen(true)] out Map? map) => new StringParameterParser().Parse(text, out map);

    /// <summary>Whether the row's script steers a game that is set up for it, and no ordinary play.</summary>
    public static bool HasOwnGame(MTutorial tutorial) => ParseTutorialParameter(tutorial.tutorialParameter, out var map) && map.ContainsKey(kPlayKey);

    /// <summary>Prepares the session for the scene of a tutorial. What was prepared before a failure stays.</summary>
    public bool SetState(IDs active_scene_id, MTutorial? tutorial)
    {
        if (!IsInitialized() || tutorial == null) return false;
        KeepResult();
        has_failed_preparation_ = !Prepare(tutorial);
        return !has_failed_preparation_;
    }

    /// <summary>Drops the mark of an interrupted tutorial whose scene could not be prepared; it would hold back all others.</summary>
    public void NotifyLeaveScene()
    {
        if (has_failed_preparation_) user_save_.FlushInterruptedTutorial();
        has_failed_preparation_ = false;
    }

    /// <param name="back">The scene to which the game returns.</param>
    public static bool PrepareTutorialGame(int stage_id, int stage_option_id, bool is_free_play, Parameter back)
    {
        if (!Session.ingame_gameplay.InitTutorial(stage_id, stage_option_id, back.SceneId)) return false;
        Session.ingame_gameplay.InitPlacement(Text(kAreaText), Text(kCourseText), Text(kStageText));
        if (back is ParameterForSingleStageSelect list) Session.single.InitSingleStage(list.SingleStageId);
        if (is_free_play) Session.ingame_gameplay.ActivateTutorialFreePlay();
        return true;

        static string Text(int id) => AppText.GetText(MessageDefine.TypeDefine.e_Tutorial, id);
    }

    /// <summary>The play in which the tutorial was interrupted may have been over by then. Its result must not give way to the next play.</summary>
    static void KeepResult()
    {
        var config = Session.config;
        if (!config.GetUserPlayState(out var play) || play != dna.ingame.UserPlayState.Completed) return;
        if (config.GetGameRule(out var rule) && rule == state.ingame.GamePlay.Rules.SingleTour && config.GetGameResult(out var result))
            data.SoloResultStore.SavePlayData(
                new() { playData = Session.single.PlayInfoFromIngameResult(result), replayData = result.replayData }, forceSave: false);
    }

    static bool Prepare(MTutorial tutorial) => !ParseTutorialParameter(tutorial.tutorialParameter, out var map) ? Fail("failed to parse")
        : (IDs)tutorial.sceneId switch
        {
            IDs.kSingleCourseSelect => Number(map, kAreaKey, out var area) && (Session.single.InitCourse(area) || Fail("failed init state")),
            IDs.kSingleStageSelect => Number(map, kStageKey, out var stage) && (Session.single.InitSingleStage(stage) || Fail("failed init state")),
            IDs.kTessarunvald => map.ContainsKey(kPlayKey) ? PrepareTutorialGame(map)
                : Number(map, kStageKey, out var stage) && PrepareSingleGame(stage),
            _ => true,
        };

    static bool PrepareSingleGame(int stage)
    {
        var single = Session.single;
        var game = Session.ingame_gameplay;
        if (!single.InitSingleStage(stage) || !game.InitSingle(stage, [])) return false;
        game.InitResultSceneId(IDs.kSingleStageSelect);
        RunningPlay.Prepare(stage, []);
        single.PlayStart(single.SelectStageInfo);
        return true;
    }

    static bool PrepareTutorialGame(Map map)
    {
        if (!Number(map, "stageId", out var stage) || !Number(map, "stageOptionId", out var option)) return false;
        if (!map.TryGetValue("backScene", out var back_scene) || !map.TryGetValue("isFreePlay", out var free_play))
            return Fail("required value not set");
        if (!bool.TryParse(free_play, out var is_free_play)) return Fail("invalid value: isFreePlay");
        StringParameterParser nested = new();
        nested.SetDelimiter(',', ':');
        if (!nested.Parse(back_scene, out var back_map)) return Fail(" Failed to parse parameter");
        if (!new ParameterBuilder().Build(back_map, out var back)) return Fatal("Failed to parse backscene");
        return PrepareTutorialGame(stage, option, is_free_play, back) || Fail("failed init state");
    }

    static bool Number(Map map, string key, out int number) =>
        TryGetNumber(map, key, out number) || Fail(map.ContainsKey(key) ? "invalid value: " + key : "required value not set");
}
