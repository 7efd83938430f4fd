using com.tessarunvald.game.tutorial;
using Zarvo.Engine;
using static com.tutorial.Player.TalkLocales;
using static kx.gameplay.language.MessageDefine.TypeDefine;
using static Zarvo.Content.Lesson;

namespace Zarvo.Content;

/// <summary>The scripts of the tutorial. tables/m_tutorial.txt says where each one plays, and texts/tutorial.txt has their texts.</summary>
static class Lessons
{
    const string Controls = "pause,item,select_abilities,spin";

    /// <summary>Seconds from the end of a game's opening until the character has come in and the HUD is shown.</summary>
    const float UntilAiming = 2.6f;

    /// <summary>Seconds for which a text stays while the player may already do what it says.</summary>
    const float ReadingTime = 5;

    static readonly Spot
        caption = new("telop", "filter"),
        shotType = new("hud_game01", "select_abilities"),
        spinPad = new("hud_game01", "spin/bg/rest"),
        abilities = new("hud_game01", "ability_button_root/ability_button/abilitylist_chara_root"),
        firstStars = new("single_stage_list", "CanvasGroupRoot/cells/CellViews1/ButtonRoot/stars"),
        target = new("single_stage_list", "CanvasGroupRoot/records/target"),
        playButton = new("out_game_footer", "safe/bar/FooterCenterButton/AnimatorButtonCenter/ButtonCenter_rim/ButtonCenter");

    [Template("lesson/greeting")]
    public static Node Greeting() => Script(
        LockFilter, Talk(Top, 101, 102), CloseTalk, Await("TutorialPlay:101,5,true,sceneId=15;singleStageId=1"));

    [Template("lesson/first_shot")]
    public static Node FirstShot() => Script(
        LockFilter, Await("lock_ui:" + Controls), Await("wait_start"), AwaitClick(caption), LockFilter.ThenWait(0.3f),
        Prompt(Top, 201), UnlockFilter, Await("select_pull:0,15"), CloseTalk,
        Await("start_simulate_for_stopped"), Await("unlock_ui:" + Controls), Await("unlock_gadgets:pull_finger"),
        Prompt(Top, 203).ThenWait(ReadingTime), CloseTalk, Await("start_simulate_for_free"))
        .With(new FreePlayData
        {
            ShortPullTextId = 207,
            TargetIntroductionTextTypes = [e_Tutorial], TargetIntroductionTextIds = [202],
            MessageAppearanceIntervalAtAimingStartForTargetIsZero = 3,
            StartAimingForTargetIsZeroTextTypes = [e_Tutorial], StartAimingForTargetIsZeroTextIds = [204],
            MessageAppearanceIntervalAtAimingStartForHaveTargets = 4,
            StartAimingForHaveTargetsTextTypes = [e_Tutorial], StartAimingForHaveTargetsTextIds = [205],
            MessageAppearanceIntervalAtAimingStartForAppearedCup = 4,
            StartAimingForAppearedCupTextTypes = [e_Tutorial], StartAimingForAppearedCupTextIds = [206],
        });

    [Template("lesson/stars")]
    public static Node Stars() => Script(
        LockFilter, Await("WaitResult"), InArrow(firstStars), Talk(Top, 301), OutArrow(firstStars).ThenWait(0.2f),
        InArrow(target), Talk(Top, 302), OutArrow(target),
        Prompt(Top, 303), InFinger("Tap", playButton, -80), AwaitClick(playButton), OutFinger("Tap"), CloseTalk);

    // When the name is stored, this lesson is already reported as seen. So nothing important may follow that.
    [Template("lesson/name")]
    public static Node Name() => Script(
        LockFilter, Talk(Top, 401), CloseTalk, Await("OpenUserRegistration"), Talk(Top, 402), CloseTalk.ThenWait(0.2f), UnlockFilter);

    [Template("lesson/yell")]
    public static Node Yell() => InStage(Cutin(501, 502), CloseTalk).WithChildren(Pages(TipPictures.HillPage(), TipPictures.YellPage()));

    [Template("lesson/fly")]
    public static Node Fly() => InStage(
        Await("lock_ui:pull,pause,item"), Prompt(Top, 601), InFinger("Tap", shotType, 80), UnlockFilter, Await("select_ability:fly"),
        OutFinger("Tap"), Await("unlock_ui:pull,pause,item"), Prompt(Top, 602).ThenWait(ReadingTime), CloseTalk);

    [Template("lesson/spin")]
    public static Node Spin() => InStage(
        Await("lock_ui:pull,pause,item"), InFinger("Spin", spinPad), Prompt(Top, 701), UnlockFilter.ThenWait(ReadingTime),
        OutFinger("Spin"), Await("unlock_ui:pull,pause,item"), Prompt(Top, 702).ThenWait(ReadingTime), CloseTalk);

    [Template("lesson/obstacle_hint")]
    public static Node ObstacleHint() => Hint("look_at_obstacle_hint:3", 801, 802);

    [Template("lesson/own_ability")]
    public static Node OwnAbility() => InStage(InArrow(abilities), Talk(Top, 901, 902), OutArrow(abilities), CloseTalk);

    [Template("lesson/target_hint")]
    public static Node TargetHint() => Hint("look_at_target_hint:1", 1001, 1002);

    /// <param name="step">Names a gimmick by its index among the obstacles or targets of the level file, so it has to change with
    /// the course.</param>
    static Node Hint(string step, int invitation, int conclusion) => InStage(
        Await($"lock_ui:pull,{Controls}"), Prompt(Top, invitation), UnlockFilter, Await(step),
        Talk(Top, conclusion), CloseTalk, Await($"unlock_ui:pull,{Controls}"));

    /// <summary>A lesson before the first shot of an ordinary stage. It begins while touches are blocked.</summary>
    static Node InStage(params Line[] lines) =>
        Script([LockFilter, Await("wait_start").ThenWait(UntilAiming), .. lines, Await("unlock_gadgets:pull_finger").ThenWait(0.2f), UnlockFilter]);
}
