/*
 * Fills one cell of the course list and plays its animations. Initialize connects the buttons and
 * binds the three animators; only if all of them bind does it go on to SetCourseInfo, which writes
 * the texts and badges and ends in SetState, where the look of the cell is chosen. SetCourseInfo
 * can be called again to show other data in the same cell. A press hands the course held in
 * _courseInfo to the callback, so it follows the latest data.
 */
using apinetwork;
using apinetwork.enums;
using apinetwork.rules;
using com.outgame.gui;
using com.outgame.ranking;
using kx.frontend.gui;
using view.outgame.single.courseselect;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;
using static state.Single;

namespace com.outgame.single.courseselect;

/// <summary>One course in the course list: its number, scores and state, or what opens it.</summary>
public class CellView : Component
{
    public const string AnimationTriggerStateLock = "state_lock", AnimationTriggerStateNormal = "state_normal";
    public const string AnimationTriggerStateClear = "state_clear", AnimationTriggerStateComplete = "state_complete";
    public const string AnimationTriggerStateRelease = "ui_release", AnimationTriggerFocusOn = "ui_push";
    public const string AnimationTriggerStageNumberStar = "course_star", AnimationTriggerStageNumberNormal = "course_normal";
    public const string AnimationTriggerStageNumberExtra = "course_ex";
    public const string ReleaseCourseSE = "sound/se/single/se_release_course", CourseNumberFormat = "texture/solo/coursenum_{0}";

    readonly AnimationPlayer _animationPlayerCellState = new(), _animationPlayerCourseNumber = new();
    readonly UIAnimationPlayer _uiAnimationPlayerFocusEffect = new();
    Action<SingleCourseInfo?>? _onPressedButtonCell, _onPressedButtonRanking;
    OutGameSingleCourseSelectCellView? _ui;
    SingleCourseInfo? _courseInfo;

    /// <param name="isUnlockedCourse">The last play has opened it: it looks locked until <see cref="PlayUnlockAnimation"/>.</param>
    public void Initialize(OutGameSingleCourseSelectCellView? ui, StageInAreaInfo? stageInAreaInfo, bool isUnlockedCourse)
    {
        if (ui == null || stageInAreaInfo == null) return;
        _ui = ui;
        GuiUtility.AddButtonClickEvent(ui.ButtonCell, () => _onPressedButtonCell?.Invoke(_courseInfo));
        GuiUtility.AddButtonClickEvent(ui.ButtonRanking, () => _onPressedButtonRanking?.Invoke(_courseInfo));
        // The first animator that fails ends the chain, and the texts are then not filled. The
        // buttons have been connected already.
        if (_animationPlayerCellState.SetAnimator(ui.AnimatorCellState) && _uiAnimationPlayerFocusEffect.Initialize(ui.AnimatorFocusEffect)
            && _animationPlayerCourseNumber.SetAnimator(ui.AnimatorCourseNumber))
            SetCourseInfo(stageInAreaInfo, isUnlockedCourse);
    }

    public void SetCourseInfo(StageInAreaInfo stageInAreaInfo, bool isUnlockedCourse)
    {
        if (_ui == null) return;
        // Stored before the null check, so that a cell without a course hands null to the
        // callbacks rather than the course it held before.
        _courseInfo = stageInAreaInfo.courseInfo;
        if (_courseInfo is not { } course) return;
        _ui.TextYourScore.Content = ScoreText.Of(course.iUserSoloCourseResult);
        _ui.TextWorldRecord.Content = ScoreText.Of(course.worldRecord);
        _ui.TextRanking.Content = ScoreText.Of(course.rank);
        _ui.TextStarCount.Content = $"{course.iUserSoloCourseResult?.subtotalStarCount ?? 0}";
        // It may still wait for stars.
        if (stageInAreaInfo.infoList?.Find(stage => !SoloRules.IsCleared(stage.iUserSoloStageResult)) is { } next)
            _ui.TextNextStageNumber.Content = $"{next.mSoloStage.orderNo}";
        _ui.ImageBadgeTour.Node.Active = course.tour;
        _ui.ImageBadgeSuperPlay.Node.Active = course.newReplay;

        var number = course.mSoloCourse.orderNo;
        var isStar = course.mSoloCourse.courseType == (int)SoloCourseType.eStarCourse;
        // The first ordinary course has none before it in its area, so its lock text points to the
        // last area. Later ones name the course before: course 4 shows 3.
        var isFirst = number == 1 && !isStar;
        _ui.TextCourseName.SetTextId(isStar ? TypeSingle.e_StarCourse : TypeSingle.e_CourseNumber, number);
        _ui.TextUnlockConditionFront.SetText(isFirst ? TypeSingle.e_CourseLockedByLastArea : TypeCommon.e_CommonCourse);
        _ui.TextUnlockConditionTargetValue.Content = isFirst ? "" : $"{number - 1}";
        // A star course gets a word instead of a number picture. Otherwise course 7, for example,
        // loads texture/solo/coursenum_7.
        if (isStar) _ui.TextStarModeCourse.SetTextId(TypeCommon.e_CommonCourse);
        else _ui.ImageCourseNumber.Sprite = Assets.LoadNow<Sprite>(string.Format(CourseNumberFormat, number));
        var isExtra = stageInAreaInfo.areaInfo?.mSoloArea.areaType == (int)SoloAreaType.eExtraArea;
        // Star wins over extra, so a star course in an extra area gets the star look. Without area
        // info the course does not count as extra.
        _animationPlayerCourseNumber.Play(
            isStar ? AnimationTriggerStageNumberStar : isExtra ? AnimationTriggerStageNumberExtra : AnimationTriggerStageNumberNormal);
        SetState(course, isUnlockedCourse);
    }

    public void SetState(SingleCourseInfo courseInfo, bool isUnlockedCourse)
    {
        var stages = ActiveSession.System.single.GetMSoloStage(courseInfo.mSoloCourse.soloCourseId).Count;
        _animationPlayerCellState.Play(isUnlockedCourse ? AnimationTriggerStateLock : GetStateTrigger(courseInfo, stages));
    }

    /// <summary>
    /// The order matters: a lock wins over any result, and full stars are tested before a plain
    /// clear. With 5 stages, full means 5 times kStarsPerStage. Without a result the star count is
    /// null, which equals no number, so the course is not complete.
    /// </summary>
    public static string GetStateTrigger(SingleCourseInfo course, int stageCount) =>
        course.state == CourseState.eLock ? AnimationTriggerStateLock
        : course.iUserSoloCourseResult?.subtotalStarCount == kStarsPerStage * stageCount ? AnimationTriggerStateComplete
        : course.clear ? AnimationTriggerStateClear
        : AnimationTriggerStateNormal;

    public void PlaySelectAnimation(bool isSelected, Action? onCompleted) => _uiAnimationPlayerFocusEffect.Play(isSelected, onCompleted);

    /// <summary>
    /// If there is no animation player, nothing plays and onComplete is not called.
    /// </summary>
    public void PlayDecisionAnimation(Action? onComplete) =>
        _uiAnimationPlayerFocusEffect.GetAnimationPlayer()?.Play(AnimationTriggerFocusOn, onComplete);

    /// <summary>
    /// Ends the locked look that SetState gives a newly opened course. The sound is started right
    /// after the animation, and is left out when there is no sound manager.
    /// </summary>
    public void PlayUnlockAnimation(Action? onComplete)
    {
        _animationPlayerCellState.Play(AnimationTriggerStateRelease, onComplete);
        kernel.Global.soundmanager?.SE.Play(ReleaseCourseSE);
    }

    public void OnPressedCell(Action<SingleCourseInfo?>? onPressed) => _onPressedButtonCell = onPressed;
    public void OnPressedButtonRanking(Action<SingleCourseInfo?>? onPressed) => _onPressedButtonRanking = onPressed;
}
