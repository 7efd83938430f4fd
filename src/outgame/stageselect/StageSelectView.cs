/*
 * Drives the widgets of the stage list and turns button presses into callbacks that the scene
 * assigns. Initialize has to succeed before the other methods are used, as they work on its
 * widgets and cells. The scene then sets area, stages and course, and calls
 * UpdateSelectedStageInfo whenever the selection changes. Cells are filled by list position but
 * focused and unlocked by orderNo, so the stages must be sorted and numbered from 1 without gaps.
 */
using apinetwork;
using apinetwork.enums;
using com.gui;
using com.outgame.gui;
using com.outgame.ranking;
using kx.frontend.gui;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;
using static kx.gameplay.language.MessageDefine.TypeDefine;
using static state.Single;

namespace com.outgame.single.stageselect;

/// <summary>Fills the stage list with a course, its stages and the records of the selected one, and reports its buttons.</summary>
public class View : Component
{
    /// <summary>
    /// State names played on AnimatorStarCourseMode, so they have to match the states of that
    /// animator.
    /// </summary>
    public const string kCourseModeNormal = "state_normal", kCourseModeStar = "state_star", kCourseModeExtra = "state_extra";

    readonly UIAnimationPlayer _uiAnimationPlayer = new(), _uiAnimationPlayerTourBadge = new();
    readonly UIAnimationPlayer _uiAnimationPlayerWorldRecordStage = new(), _uiAnimationPlayerItemSelect = new();
    /// <summary>
    /// In the order of the widgets: the cell at index 0 stands for the stage with orderNo 1.
    /// </summary>
    readonly List<CellView> _sortedCellViews = [];
    OutGameSingleStageSelectView _ui = null!;

    public Action<SingleStageInfo>? OnPressedCell { get; set; }
    public Action? OnPressedButtonRanking { get; set; }
    public Action? OnPressedButtonScoreboard { get; set; }
    public Action? OnPressedButtonSuperPlayList { get; set; }
    public Action? OnPressedButtonTour { get; set; }
    /// <summary>Called when the switch has moved; the setting is saved by then.</summary>
    public Action? OnPressedButtonItemSelectToggle { get; set; }

    /// <summary>False once its screen is gone, for answers that come late.</summary>
    public bool IsAlive => _ui.Exists();

    public bool Initialize(OutGameSingleStageSelectView ui)
    {
        if (_ui != null) return false;
        _ui = ui;
        // The animators are checked before any button is wired, so a failure here leaves no click
        // events behind.
        if (!_uiAnimationPlayer.Initialize(ui.AnimatorScene) || !_uiAnimationPlayerTourBadge.Initialize(ui.AnimatorBadgeTour)
            || !_uiAnimationPlayerWorldRecordStage.Initialize(ui.AnimatorWorldRecordStage)
            || !_uiAnimationPlayerItemSelect.Initialize(ui.AnimatorItemSelectOnOff)) return UiLog.Fail("Invalid animator.");

        // The handlers read the properties at the moment of the press, so the scene can assign its
        // callbacks after Initialize.
        GuiUtility.AddButtonClickEvent(ui.ButtonRanking, () => OnPressedButtonRanking?.Invoke());
        GuiUtility.AddButtonClickEvent(ui.ButtonScoreboard, () => OnPressedButtonScoreboard?.Invoke());
        GuiUtility.AddButtonClickEvent(ui.ButtonSuperPlayList, () => OnPressedButtonSuperPlayList?.Invoke());
        GuiUtility.AddButtonClickEvent(ui.ButtonTour, () => OnPressedButtonTour?.Invoke());
        GuiUtility.AddButtonClickEvent(ui.ButtonItemSelectOnOff, ToggleItemSelect);
        foreach (var widgets in ui.CellViews)
        {
            CellView cell = new();
            // Added before it is initialized, so that Term also shuts down a cell whose setup
            // failed.
            _sortedCellViews.Add(cell);
            if (!cell.Initialize(widgets)) return false;
            cell.OnPressedCell(stage => OnPressedCell?.Invoke(stage));
        }
        // Brings the switch to the saved setting: it plays in when item selection is not skipped.
        _uiAnimationPlayerItemSelect.Play(is_in: !ActiveSession.User.IsItemSelectSkip());
        return true;
    }

    public void EnableInteraction(bool enable) => _ui.CanvasGroupRoot.TakesTouches = enable;
    public void PlayIn(Action? onCompleted) => _uiAnimationPlayer.PlayIn(onCompleted);
    public void PlayOut(Action? onCompleted) => _uiAnimationPlayer.PlayOut(onCompleted);

    public void SetRenderModeScreenSpaceCamera(Camera? camera, int sortingOrder, float planeDistance)
    {
        _ui.Canvas.Camera = camera;
        _ui.Canvas.Mode = CanvasMode.Camera;
        _ui.Canvas.Distance = planeDistance;
        _ui.Canvas.Order = sortingOrder;
    }

    public void SetAreaInfo(SingleAreaInfo area)
    {
        _ui.TextSceneTitle.SetTextId(e_Single, area.mSoloArea.nameTextId);
        _ui.ImageExtraAreaIcon.Enabled = area.mSoloArea.areaType == (int)SoloAreaType.eExtraArea;
    }

    public void SetCourseInfo(SingleCourseInfo course, SoloAreaType areaType)
    {
        var isStar = course.mSoloCourse.courseType == (int)SoloCourseType.eStarCourse;
        _ui.TextYourScore.Content = ScoreText.Of(course.iUserSoloCourseResult);
        // The star course is tested first, so a star course in an extra area gets state_star, not
        // state_extra.
        _ui.AnimatorStarCourseMode.Play(isStar ? kCourseModeStar : areaType == SoloAreaType.eExtraArea ? kCourseModeExtra : kCourseModeNormal);
        _ui.TextCourse.SetText(isStar ? TypeSingle.e_StarCourse : TypeCommon.e_CommonCourse);
        _ui.TextWorldRecordCourseScore.Content = ScoreText.Of(course.worldRecord);
        _ui.TextButtonRanking.Content = ScoreText.Of(course.rank);
        // Course numbers start at 1 and the array at 0, so course 3 takes index 2. A number of 0
        // or one past the array gives null, which is logged and leaves the picture unchanged.
        if (_ui.SpriteCourseNumbers.ElementAtOrDefault(course.mSoloCourse.orderNo - 1) is not { } number)
        {
            UiLog.Error("orderNo out of range.");
        }
        else
        {
            _ui.ImageCourseNumber.Sprite = number;
            _ui.ImageCourseNumber.Enabled = !isStar;
        }
    }

    /// <param name="unlocked">The stage that the last play has opened, if any.</param>
    public void SetStageInfos(List<SingleStageInfo> stages, SingleStageInfo? unlocked)
    {
        // Runs over the cells, not the stages. With 12 cells and 9 stages, the cells at index 9 to
        // 11 are hidden; stages beyond the last cell are not shown.
        for (var i = 0; i < _sortedCellViews.Count; i++)
        {
            // With no unlocked stage the right side is null, which equals no id, so each lock
            // shows the stage's real state.
            if (i >= stages.Count) _sortedCellViews[i].SetActive(false);
            else _sortedCellViews[i].SetStageInfo(stages[i], stages[i].mSoloStage.soloStageId == unlocked?.mSoloStage.soloStageId);
        }
    }

    public void UpdateSelectedStageInfo(SingleStageInfo info)
    {
        var stage = info.mSoloStage;
        // Visits all cells so that the former focus goes out as the new one lights up. For orderNo
        // 3 the cell at index 2 is focused.
        for (var i = 0; i < _sortedCellViews.Count; i++) _sortedCellViews[i].SetSelected(i + 1 == stage.orderNo);
        _ui.TextWorldRecordStageNumber.Content = _ui.TextTargetRecordStageNumber.Content = $"{stage.orderNo}";
        _ui.TextWorldRecordStageScore.Content = ScoreText.Of(info.worldRecord);
        _ui.TextTargetRecordStageScore.Content = ScoreText.Of(stage.defaultStageBestShot);
        _uiAnimationPlayerWorldRecordStage.PlayIn(force_play: true);
        _uiAnimationPlayerTourBadge.Play(is_in: info.tour);
        _ui.ImageBadgeSuperPlay.Node.Active = info.newReplay;
    }

    public void PlayUnlockAnimation(int orderNo, Action onCompleted)
    {
        // Without a cell for this number the callback runs at once, because the scene waits for it
        // before giving control back.
        if (_sortedCellViews.ElementAtOrDefault(orderNo - 1) is { } cell) cell.PlayUnlockAnimation(onCompleted);
        else onCompleted();
    }

    protected override void Term()
    {
        foreach (var cell in _sortedCellViews) cell.Shutdown();
        _sortedCellViews.Clear();
        _uiAnimationPlayer.Shutdown();
        _uiAnimationPlayerTourBadge.Shutdown();
        _uiAnimationPlayerWorldRecordStage.Shutdown();
        _uiAnimationPlayerItemSelect.Shutdown();
    }

    void ToggleItemSelect()
    {
        // The old value is kept because skipping and showing are opposites. If selection was
        // skipped, false is saved and the switch plays in with is_in true; the callback follows
        // the animation.
        var wasSkipped = ActiveSession.User.IsItemSelectSkip();
        ActiveSession.User.SetItemSelectSkip(!wasSkipped);
        _uiAnimationPlayerItemSelect.Play(is_in: wasSkipped, OnPressedButtonItemSelectToggle);
    }
}
